/*
 * Plays the class, title and rune screens in a whole game with a sandbox server behind it, and
 * checks models, labels, red dots and open windows after taps. A test prepares its player, follows
 * a way of taps, and waits for answers or animations before it asserts. The closing table of cases
 * calls upgradeOffer directly and needs no game. The bare import of index.ts matters, as it hooks
 * the class pages into the role frame through which the ways lead.
 */
import { expect, test, vi } from "vitest";
import { atTitle, completeTitle, wakeAllRunes } from "../../../sandbox/features/classes/fixtures.ts";
import { climb } from "../../../sandbox/features/classes/server/shares.ts";
import { Deed, did } from "../../../sandbox/server/index.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { RunePartEnum } from "../../config/openEnums.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { touches } from "../../engine/input/index.ts";
import { middleOf, seen } from "../../engine/testing.ts";
import { GameEvent, globalParam, isDotLit, models, RedDef, TipsManager, texts, vemo } from "../../game/kit.ts";
import { upgradeOffer } from "./runes/upgradeOffer.ts";
import "./index.ts";

const toClass = ["menuBtnItemRole", "factionToggle"];
const stage = () => models.FactionModel.faction?.awakenId;

/** The events among these that are raised from now on. */
function hearing(...events: string[]): () => string[] {
  // The spy lets events through to their listeners. Calls recorded earlier are cleared, and the
  // returned function filters anew each time, keeping order and repeats.
  const raised = vi.spyOn(vemo.message, "dispatchEvent");
  raised.mockClear();
  return () => raised.mock.calls.map(([event]) => event).filter((event) => events.includes(event));
}

test("a held button raises its property until it is let go, and at most to the cap", async () => {
  const { wait } = await wholeGame({ player: atTitle(2), way: toClass });
  const toast = vi.spyOn(TipsManager, "toastText");
  const hold = async (seconds: number, end: "end" | "cancel"): Promise<number> => {
    // The touch goes down on the second upgrade button and stays there during the wait; the level
    // returned is that of ATK, so index and property must match.
    const { x, y } = middleOf(seen("upgradeBtn", 1)!);
    touches.start(0, x, y);
    await wait(seconds);
    touches[end](0, x, y);
    await wait(1);
    return models.TitleModel.levelOf(Property.ATK);
  };
  // A cancelled touch has to stop the raising just as a lifted one does. The second spent waiting
  // after it would otherwise show up as a level above 2.
  expect(await hold(0.38, "cancel")).toBe(2);
  expect(await hold(3, "end")).toBe(10);
  // Three seconds outlast the way to the cap of 10. Comparing the whole list of calls proves that
  // the toast came once, not again for as long as the button was held.
  expect([text("titleLvLabel"), toast.mock.calls]).toEqual(["10/30", [[900000983]]]);
});

test("missions are claimed on the reward and on the row, and one that is done later is pushed", async () => {
  const { tap, wait, player } = await wholeGame({ player: atTitle(2), way: [...toClass, "evolutionBtn"] });
  // received is turned into a plain boolean so that an absent value compares as false.
  const claimed = () => models.TitleModel.missions.map((mission) => Boolean(mission.received));
  const claim = vi.spyOn(models.TitleModel, "onTitleReceiveMissionReq");
  await tap("propItem[1]");
  await tap("RewardsView");
  await wait(1);
  await tap("descLabel[2]");
  expect([claimed(), isDotLit(RedDef.Red_Title_Reward)]).toEqual([[false, true, true], false]);
  // One request for the claim on the reward and one for the claim on the row; a doubled tap
  // handler would show here.
  expect(claim).toHaveBeenCalledTimes(2);
  // The deed is done on the server's side without a tap in the client, so the dot can only light
  // if the news is pushed.
  did(player, Deed.OPEN_TREASURE_BOX, 50);
  await wait(0.5);
  expect(isDotLit(RedDef.Red_Faction_Evolution)).toBe(true);
});

test("an open mission leads to where it is done", async () => {
  const { tap, until } = await wholeGame({ player: atTitle(2), way: [...toClass, "evolutionBtn"] });
  await tap("descLabel[0]");
  await until("boxLvBtn");
  // Following the mission must close both windows, or they would cover the place it leads to.
  expect([shows("TitleView"), shows("FactionView")]).toEqual([false, false]);
});

test("the first title leads to a choice of three, the second to a plain promotion", async () => {
  const { tap, wait, player } = await wholeGame({ player: atTitle(1, { complete: true }), way: toClass });
  // The array is compared in sequence, so this also pins the order in which the three events are
  // raised.
  const order = [GameEvent.FactionInfoUpdate, GameEvent.FactionIdUpdate, GameEvent.FactionIdUpdateAfter];
  const heard = hearing(...order);
  for (const name of ["evolutionBtn", "factionToggle3", "sureBtn"]) await tap(name);
  // Long enough for the transfer's animation to end by itself, as the check for closed windows
  // below requires.
  await wait(6.5);
  expect([heard(), text("factionLabel"), models.TitleModel.getTitleId()]).toEqual([order, "落叶弓手", 2]);
  expect([shows("FactionTransferAnim"), shows("FactionTransferView")]).toEqual([false, false]);
  completeTitle(player);
  // completeTitle changes the server's player only. Asking again brings the finished title to the
  // client before the button is tapped.
  models.TitleModel.onTitleInfoReq();
  await wait(0.5);
  await tap("evolutionBtn");
  // The title moves from 2 to 3 while the stage remains 1: a promotion leaves the class alone.
  expect([models.TitleModel.getTitleId(), stage()]).toEqual([3, 1]);
});

test("a transfer whose answer was lost with the connection shows when that is back, and missions go on being told", async () => {
  const atTrial = { player: atTitle(1, { complete: true }), way: [...toClass, "evolutionBtn"] };
  const { wait, player, cutOff } = await wholeGame(atTrial);
  // While the connection is down, only the server's player gets title 2 and stage 1. The client
  // hears no answer and has to learn of both once it is back.
  await cutOff(() => {
    player.title.begin(2);
    climb(player, 1);
  });
  expect([stage(), models.TitleModel.getTitleId(), shows("FactionTransferView")]).toEqual([1, 2, false]);
  // Shows that pushes arrive over the new connection too, not just the state fetched on return.
  did(player, Deed.OPEN_TREASURE_BOX, 50);
  await wait(0.5);
  expect(isDotLit(RedDef.Red_Title_Reward)).toBe(true);
});

test("a second tap on the title's step chooses no class in the window that the first has opened", async () => {
  const { tap, wait, visitor } = await wholeGame({
    player(player) {
      atTitle(1, { complete: true })(player);
      // Taking back one claim leaves the title a single mission short. The way then claims it, so
      // the title becomes complete with its window already open.
      player.title.claimed.delete(player.title.row.missionIds[0]!);
    },
    way: [...toClass, "evolutionBtn", "descLabel[0]", "RewardsView"],
  });
  // The spot is found once and then tapped twice. The second tap thus lands on whatever the first
  // one has opened there.
  const step = await visitor.reach("TitleView/evolutionBtn");
  for (const gap of [0.5, 1]) {
    await visitor.tapAt(step, true);
    await wait(gap);
  }
  // Stage 0 with the transfer window open means that the second tap was swallowed. The deliberate
  // tap on sureBtn afterwards proves that the window does still react.
  expect([stage(), shows("FactionTransferView")]).toEqual([0, true]);
  await tap("sureBtn");
  expect(stage()).toBe(1);
});

test("the awakening waits for six runes, which are unlocked, raised and paid from the surplus", async () => {
  const { tap, wait, until } = await wholeGame({ way: [...toClass, "evolutionBtn"] });
  const level = () => models.FactionModel.runeOf(RunePartEnum.WAR)?.level;
  expect([shows("sureBtn"), isDotLit(RedDef.Red_Faction_Rune_Awake)]).toEqual([false, true]);
  for (const name of ["goRuneBtn", "randomBtn", "randomBtn", "upgradeBtn"]) {
    await tap(name);
    await wait(0.3);
  }
  // The rune stands at 5 and the label offers 4 more levels; the next tap takes them all, which
  // gives the 9 expected below.
  expect([level(), text("upgradeLabel"), isDotLit(RedDef.Red_Faction_Rune_Transform)]).toEqual([
    5,
    texts.fill(900000943, 4),
    true,
  ]);
  await tap("upgradeMoreBtn");
  expect(level()).toBe(9);
  const heard = hearing(GameEvent.FactionConvertRuneSuccess);
  for (const name of ["transformBtn", "sureButton", "RewardsView"]) await tap(name);
  // A single success event is expected for the whole conversion, whatever number of runes had a
  // surplus.
  expect(heard()).toHaveLength(1);
  for (const name of ["factionToggle", "evolutionBtn", "sureBtn"]) await tap(name);
  await wait(6.5);
  await until("FactionView");
  expect([stage(), isDotLit(RedDef.Red_Faction_Rune)]).toEqual([5, false]);
});

test("a reset asks first, and the way back along another branch needs no trial", async () => {
  const { tap, wait, player } = await wholeGame({
    player(player) {
      atTitle(10)(player);
      wakeAllRunes(player);
    },
    way: toClass,
  });
  // At title 10 with an awakened class no step is left, so the button is gone until the reset.
  expect(shows("evolutionBtn")).toBe(false);
  await tap("resetBtn");
  // Still 5 after the tap: the reset button merely asks, and nothing changes before sureButton.
  expect(stage()).toBe(5);
  expect(text("contentLabel")).toContain(`${globalParam().factionResetConsume.itemCount}钻石`);
  await tap("sureButton");
  expect([stage(), shows("resetBtn")]).toEqual([0, false]);
  // Five rounds climb from stage 0 back to 5, one choice each, with a wait for the animation. The
  // title remains 10 throughout, so no missions or trials come between, and the button is hidden
  // again at the end.
  for (const choice of ["factionToggle3", "PreviewToggle2", "PreviewToggle1", "PreviewToggle1", "PreviewToggle1"]) {
    for (const name of ["evolutionBtn", choice, "sureBtn"]) await tap(name);
    await wait(6.5);
  }
  expect([models.FactionModel.getFactionName(), player.title.id, shows("evolutionBtn")]).toEqual([
    "午夜之刺",
    10,
    false,
  ]);
});

test("at the last title nothing waits to be claimed, since its window can't be opened", async () => {
  await wholeGame({
    player(player) {
      player.role.level = 100;
      atTitle(10)(player);
    },
    way: toClass,
  });
  expect([shows("evolutionBtn"), isDotLit(RedDef.Red_Title_Reward)]).toEqual([false, false]);
});

test("the tree lights the hero's own path, and a gender switch changes its stage alone", async () => {
  const { tap, wait } = await wholeGame({ way: [...toClass, "previewBtn"] });
  // Gives the numbers, from 1 to 28, of the cells whose part shows a matching picture. A cell
  // without the part or without a picture counts as an empty path and doesn't match.
  const cellsWith = (part: string, picture: RegExp): number[] =>
    Array.from({ length: 28 }, (_, index) => index + 1).filter((cell) =>
      picture.test(seen(`FactionPreviewItem${cell}/${part}`)?.getComponent(Sprite)?.spriteFrame?.path ?? ""),
    );
  await wait(0.5);
  expect(cellsWith("jiantou0", /bg_jiantou2/)).toEqual([1, 2, 5, 11]);
  await tap("changeGenderToggle");
  expect(cellsWith("showRole", /_woman/)).toEqual([17, 18, 19, 20, 21, 22]);
  // The first toggle is tapped again to undo its switch. Only cells 23 to 28 are left as women, so
  // the two toggles don't affect each other.
  for (const name of ["changeGenderToggle", "changeGenderToggle2"]) await tap(name);
  expect(cellsWith("showRole", /_woman/)).toEqual([23, 24, 25, 26, 27, 28]);
});

// Levels 1 to 4 cost 10, 20, 30 and 0 to leave. From level 1, 30 pays 10 + 20 for two levels; from
// level 2, 999 pays 20 + 30 = 50 and stops at the top. With 9 not even one level is affordable,
// yet the offer still names one level and its price of 10.
test.each([
  ["less than one level costs", 1, 9n, { single: 10, levels: 1, cost: 10 }],
  ["exactly two levels", 1, 30n, { single: 10, levels: 2, cost: 30 }],
  ["more than the top takes", 2, 999n, { single: 20, levels: 2, cost: 50 }],
  ["the top itself", 4, 999n, { single: 0, levels: 1, cost: 0 }],
])("a rune's offer with %s", (_what, level, owned, offer) => {
  const rows = [10, 20, 30, 0].map((needCount, index) => ({ id: index + 1, needCount }));
  expect(upgradeOffer(rows, level, owned)).toEqual(offer);
});
