/*
 * Checks which sources the obtain window lists at a given level and where a tap on a row leads. It
 * adds a made-up item with three sources to the sandbox tables, opens the real window and taps its
 * rows. Both ways out of the window write to one log, so a case can tell which was taken, and
 * whether the window had closed by then.
 */
import { expect, test, vi } from "vitest";
import { rows } from "../../../../sandbox/tables/rows.ts";
import { Source } from "../../../../sandbox/tables/world/progress/sources.ts";
import { isShown, openWindow, step, tap, text } from "../../../../sandbox/testkit/windows.ts";
import { gameParts } from "../../../boot/gameParts.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { GeneralItemId as Id } from "../../../config/enums.ts";
import { allSeen } from "../../../engine/testing.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { plugForTest } from "../../../framework/slots/testing.ts";
import { vemo } from "../../../framework/vemo.ts";
import { ProxyMaterialObtain } from "./MaterialObtainWindow.ts";

const [SEED, FARM] = [990_001, 990_002];
rows("ViewConfig", [{ id: FARM, jumpToName: "HomeFarmShopView" }]);
rows("ObtainSource", [{ id: FARM, viewConfigId: FARM, descId: 6111, icon: "shop" }]);
/**
 * The farm is open at both levels tested and the arena is closed at level 1, so the filter has to
 * drop the middle entry and keep the order of the others.
 */
const obtainSourceIds = [FARM, Source.ARENA, Source.TREASURE_BOX];
rows("GeneralItem", [{ id: SEED, nameId: 6112, icon: "icon/gift", quality: 1, obtainSourceIds }]);

test.each([
  [1, [FARM, Source.TREASURE_BOX]],
  [30, obtainSourceIds],
])("at level %i the open sources are listed in the table's order", async (level, listed) => {
  const window = await openWindow(ProxyMaterialObtain, { player: { role: { level } } });
  window.onInitView(Id.DIAMOND);
  // Filling the same window a second time must replace the diamond's rows, not add to them.
  window.onInitView(SEED);
  expect([window.materialList, allSeen("gotoButton").length]).toEqual([listed, listed.length]);
  tap("propItem");
  await step(0.5);
  expect([allSeen("recommendFlag").length, text("countLabel"), isShown("ItemDataDetailsView")]).toEqual([
    1,
    "0",
    false,
  ]);
});

test.each([
  ["the farm's shop only raises its event", 0, false, ["farm"]],
  ["another source is gone to", 1, false, [`${Source.TREASURE_BOX}, open: false`]],
  ["a source without a row leads nowhere", 0, true, []],
])("%s", async (_, row, rowless, expected) => {
  const window = await openWindow(ProxyMaterialObtain);
  const went: string[] = [];
  // Notes whether the window is still open at the moment of the jump: "open: false" proves that it
  // closed first.
  const onGoto = (id: number) => void went.push(`${id}, open: ${ProxyMaterialObtain.IsOpened()}`);
  const instance = {
    Setup() {},
    onShowGuide() {},
    checkGuideShow: () => false,
    onJumpTo() {},
    onMaterialJump() {},
    onGoto,
  };
  plugForTest(gameParts, { GuideManager: { instance } });
  const onFarm = () => void went.push("farm");
  vemo.message.on(GameEvent.HomeFarmOpenShopView, onFarm);
  const lookUp = vi.spyOn(DataCache.tables.TbObtainSource, "get");
  // With the lookup failing, all three ids count as open and row 0 holds no record.
  if (rowless) lookUp.mockReturnValue(undefined);
  window.onInitView(SEED);
  // The table works again before the tap, so the case passes only if the row kept its undefined
  // source.
  lookUp.mockRestore();
  tap("gotoButton", row);
  vemo.message.off(GameEvent.HomeFarmOpenShopView, onFarm);
  expect([went, ProxyMaterialObtain.IsOpened()]).toEqual([expected, false]);
});
