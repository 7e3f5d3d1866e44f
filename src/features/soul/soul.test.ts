/*
 * Plays the soul windows against the sandbox server. A test grants souls or money, presses
 * controls or calls SoulModel, then compares the model, the shown text or the sent commands. The
 * window tests begin with openWith, and a test that calls the model directly has to step before it
 * reads the answer.
 */
import { expect, test, vi } from "vitest";
import { fierceOf, hardyOf, soulItem, TOP_LEVEL } from "../../../sandbox/features/soul/rows.ts";
import { ErrorCode, grant, item, type Player, powerOf } from "../../../sandbox/server/index.ts";
import { SoulGoods } from "../../../sandbox/tables/world/items/soulGoods.ts";
import { useFeatures } from "../../../sandbox/testkit/features.ts";
import {
  enterGame,
  expectComplaint,
  isShown,
  press,
  pressAt,
  sent,
  step,
  text,
} from "../../../sandbox/testkit/windows.ts";
import { GeneralItemId as Id } from "../../config/enums.ts";
import { GameEvent, models, vemo } from "../../game/kit.ts";
import { Soul_Decompose_SubCMD } from "../../net/commands/souls.ts";
import "./index.ts";
import { ProxySoul } from "./SoulWindow.ts";
import { getTowerList, tierState } from "./tower/floors.ts";

await useFeatures("character");

/**
 * The window opens from the answer to the info request, so the souls are granted before it and
 * time must pass after it.
 */
async function openWith(...cfgIds: number[]): Promise<Player> {
  const player = await enterGame();
  grant(player, [item(SoulGoods.DUST, 9000), ...cfgIds.map((id) => item(soulItem(id)))]);
  models.SoulModel.onSoulInfoReq(() => ProxySoul.Open());
  await step(1);
  return player;
}

test("a soul is worn, replaced by one of its set, raised to the top and taken off", async () => {
  const player = await openWith(fierceOf(1), hardyOf(1));
  const bare = powerOf(player);
  await pressAt("slotBtn", 1);
  expect(isShown("InlayNode")).toBe(false);
  await press("slotBtn");
  // Both souls go to the same slot. A single entry in the map afterwards means that the second has
  // replaced the first.
  for (const index of [0, 1]) {
    await pressAt("soulBtn", index);
    await press("wearButton");
  }
  expect([[...models.SoulModel.wearMap], powerOf(player) > bare]).toEqual([[[1n, 1]], true]);

  await press("slotBtn");
  // A new soul has level 1, so this presses once more than the climb needs, and the level must
  // still end at TOP_LEVEL.
  for (let level = 1; level <= TOP_LEVEL; level++) await press("upgradeButton");
  expect([models.SoulModel.soulAt(1)?.level, isShown("maxLvNode")]).toEqual([TOP_LEVEL, true]);
  await press("unWearButton");
  expect([models.SoulModel.wearMap.size, powerOf(player)]).toEqual([0, bare]);
});

test("a soul's open card counts the dust that comes and goes", async () => {
  const player = await openWith(fierceOf(1));
  await press("slotBtn", "soulBtn");
  const before = text("haveLabel");
  grant(player, [item(SoulGoods.DUST, 5)]);
  await step(0.1);
  expect([before, text("haveLabel")]).toEqual(["9000", "9005"]);
});

test("a second fusion leaves a choice between two extra properties", async () => {
  const { souls } = await openWith(fierceOf(1), hardyOf(1), hardyOf(1));
  const fuse = async (): Promise<void> => {
    for (const index of [1, 2]) {
      await pressAt("soulBtn", index);
      await press("putInButton");
    }
    await press("composeButton");
  };
  await press("composeToggle");
  await fuse();
  await press("sureBtn");
  await fuse();
  // A copy, so that nothing done to the server's soul on accepting can change the expected value.
  const rolled = [...souls.list[0]!.tempProperty];
  expect([rolled.length, isShown("replaceBtn"), isShown("sureBtn")]).toEqual([1, true, false]);

  models.SoulModel.onSoulComposeAckReq(souls.list[0]!.id, true);
  await step(1);
  expect(models.SoulModel.souls).toMatchObject([{ cfgId: 1, extProperty: rolled, tempProperty: [] }]);
});

test("decomposing sends what is ticked, also after a break, and the first filter spares gold", async () => {
  await openWith(fierceOf(3), hardyOf(3), fierceOf(7));
  await press("decomposeToggle");
  await press("allToggle");
  await press("soulBtn");
  expect(text("qualityLabel")).toBe("传说以下");
  // The ticks have to outlive this event. Two of three souls passed the filter and one was
  // unticked by hand, so a single id goes out and two souls stay.
  vemo.message.dispatchEvent(GameEvent.CaughtUp, null);
  await press("decomposeButton");
  expect([sent(Soul_Decompose_SubCMD), models.SoulModel.souls.length]).toEqual([[{ values: [1n] }], 2]);
});

test("an answer applies to its own request, not to one that the gate refused", async () => {
  await openWith(fierceOf(1), fierceOf(2));
  models.SoulModel.onSoulUpLevelReq(1n);
  // Sent before the first answer is in, and refused. Soul 1 must rise to level 2 while soul 2
  // stays at 1.
  models.SoulModel.onSoulUpLevelReq(2n);
  await step(1);
  expect(models.SoulModel.souls.map(({ level }) => level)).toEqual([2, 1]);
});

test("below its level nobody draws or climbs", async () => {
  const player = await enterGame();
  grant(player, [item(Id.DIAMOND, 1000)]);
  const refused = vi.fn();
  expectComplaint(new RegExp(`${ErrorCode.notOpen}`));
  models.SoulModel.onSoulDrawReq(1, () => {}, refused);
  models.SoulModel.onSoulChallengeReq(1, () => {}, refused);
  await step(1);
  expect(refused.mock.calls.map(([code]) => code)).toEqual([ErrorCode.notOpen, ErrorCode.notOpen]);
});

test("the strips follow the next floor, up to the cap", async () => {
  await enterGame();
  // The table has 20 floors, so the cap's id is 20 + 100 = 120. From 19 the walk finds 19 and 20
  // and adds two caps; from 21 it finds no floor and gives four.
  expect([6, 19, 21].map((next) => getTowerList(next).map(({ id }) => id))).toEqual([
    [9, 8, 7, 6],
    [120, 120, 20, 19],
    [120, 120, 120, 120],
  ]);
  // With a tier of ten, floor 10 has the remainder 0, which counts as place 10; floor 11 has place
  // 1, so mark 2 is still ahead.
  expect([tierState(10, 10, 10), tierState(9, 10, 10), tierState(2, 11, 10)]).toEqual(["current", "passed", "ahead"]);
});
