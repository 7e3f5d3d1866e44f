import { expect, test, vi } from "vitest";
import { output } from "../../engine/base/console.ts";
import { GameNetManager } from "../connection/GameNetManager.ts";
import { NetRegisterManager, plugIn } from "./NetRegisterManager.ts";

vi.spyOn(output, "log").mockImplementation(() => {});

test("services register in their own order, once: what a model takes over later stays with it", () => {
  const [early, late, model] = [vi.fn(), vi.fn(), vi.fn()];
  plugIn("LimitChargeService", [{ id: 5, hear: late }]);
  plugIn("LoginService", [{ id: 5, hear: early }]);
  const node = GameNetManager.instance.tryCreate();
  NetRegisterManager.instance.registerCmd();
  expect(node.getNetListenersIndex("5", late)).toBe(0);

  node.setResponeHandler("5", model);
  NetRegisterManager.instance.registerCmd();
  expect(node.getNetListenersIndex("5", model)).toBe(0);
});
