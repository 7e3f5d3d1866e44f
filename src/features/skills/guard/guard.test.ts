import { expect, test } from "vitest";
import { Partner } from "../../../../sandbox/tables/world/battle/ids.ts";
import { isShown, openWindow, step, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { modelForTest } from "../../../framework/slots/testing.ts";
import { models, type OnOk } from "../../../game/kit.ts";
import type { BoolValue } from "../../../net/messages/index.ts";
import { ProxySelectPartner } from "./SelectPartnerWindow.ts";

test("the best is chosen by quality and level, a retired one through its details, and a no changes nothing", async () => {
  const levels = new Map([
    [Partner.OWL, 2],
    [Partner.FROG, 9],
    [Partner.TURTLE, 5],
    [Partner.DODO, 1],
  ]);
  (await openWindow(ProxySelectPartner, { player: { partners: { levels } } })).initData();
  const copy = {
    agrees: false,
    guardPartnerId: 0n,
    // Reads agrees at the time of the call, so the test can turn a no into a yes between two taps.
    changePartnerReq: (_id: bigint, onOk: OnOk<BoolValue>) => onOk?.({ value: copy.agrees }),
    changeData_setPartner: (id: bigint) => void (copy.guardPartnerId = id),
  };
  modelForTest("CopyModel", copy);
  const guard = () => models.PartnerModel.byId(copy.guardPartnerId)?.cfgId;
  tap("sureButton");
  expect([guard(), isShown("select"), ProxySelectPartner.IsOpened()]).toEqual([undefined, false, true]);
  copy.agrees = true;
  tap("sureButton");
  // The turtle at level 5 wins over the frog at level 9, so quality is weighed before level.
  expect([guard(), ProxySelectPartner.IsOpened()]).toEqual([Partner.TURTLE, false]);

  (await openWindow(ProxySelectPartner)).initData();
  expect(isShown("select")).toBe(true);
  // The fourth cell holds the dodo, which the best choice would pass over.
  tap("clickBtn", 3);
  await step(0.6);
  expect([text("sureBtn"), isShown("buttons"), isShown("leftBtn")]).toEqual(["设置为护卫同伴", false, false]);
  tap("sureBtn");
  // One agreement closes the details and the list behind them.
  expect([guard(), isShown("sureBtn"), ProxySelectPartner.IsOpened()]).toEqual([Partner.DODO, false, false]);
});
