/*
 * Checks which handler holds a command after registering, first between two services and then
 * against a model's.
 */
import { expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import { GameNetManager } from "../connection/GameNetManager.ts";
import { NetRegisterManager, services } from "./NetRegisterManager.ts";

vi.spyOn(output, "log").mockImplementation(() => {});

test("services register in their own order, once: what a model takes over later stays with it", () => {
  const [early, late, model] = [vi.fn(), vi.fn(), vi.fn()];
  // Plugged in against their order in `SERVICES`, so a registration in the order of this object
  // would leave `early`.
  plugForTest(services, { LimitChargeService: [{ id: 5, hear: late }], LoginService: [{ id: 5, hear: early }] });
  const node = GameNetManager.instance.tryCreate();
  NetRegisterManager.instance.registerCmd();
  expect(node.getNetListenersIndex("5", late)).toBe(0);

  node.setResponeHandler("5", model);
  // The node is the same, so this call returns before it touches the handlers.
  NetRegisterManager.instance.registerCmd();
  expect(node.getNetListenersIndex("5", model)).toBe(0);
});
