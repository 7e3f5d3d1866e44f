/*
 * Plays the life of a piece of equipment on a whole game with a sandbox server: it comes out of
 * the box, waits on it, and is worn or sold, by hand or by the automatic opening. Most scenes
 * start from a hero with known rings, tap or call the model, let game time pass and then compare
 * the client's pieces with the server's. Faults set on the server delay, refuse or swallow the
 * next answer to one command. Three things reach beyond one game and are put back when a test
 * finishes: the rigged roll, a spy on EquipHelper and the network delay.
 */
import { expect, onTestFinished, test, vi } from "vitest";
import { EquipmentGift, Skin } from "../../../sandbox/features/equipment/rows.ts";
import type { Piece } from "../../../sandbox/features/equipment/server/pieces.ts";
import { grantQuietly, item, type Player, Reason } from "../../../sandbox/server/index.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { expectComplaint, type IdleGame, idleGame } from "../../../sandbox/testkit/idleGame.ts";
import { logIn } from "../../../sandbox/tour/launch.ts";
import { BattlePropertyType as Property } from "../../config/enums.ts";
import { EquipPartEnum as Part, GeneralQuality as Quality } from "../../config/openEnums.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { seen } from "../../engine/testing.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { EquipHelper } from "../../game/common/properties/EquipHelper.ts";
import { AutoOpenBoxState } from "../../game/guide/guideModels.ts";
import { DataCache, GameEvent, GeneralItemId as Id, Label, models, RedDef, vemo } from "../../game/kit.ts";
import { GameNetNode } from "../../net/connection/GameNetNode.ts";
import type { EquipmentObtainController } from "./EquipmentObtainWindow.ts";

const { Opening, Pause, Stop } = AutoOpenBoxState;
const OBTAIN = "EquipmentObtainView";
const SELL_LIST = "EquipmentSellListView";

const model = () => models.EquipmentModel;
const isOpen = (window: string): boolean => UIModuleManager.isOpen(window);
const text = (name: string, index = 0) => seen(name, index)?.getComponentInChildren(Label)?.string;
/**
 * Sorted, so that only the set of pieces counts and not its order. The default sort compares ids
 * as text, 10 before 2, which does no harm as both sides go through it.
 */
const ids = (pieces: readonly { id?: bigint }[]) => pieces.map(({ id }) => id).toSorted();

/**
 * Has no id, since the server gives one when the piece is added.
 */
const ring = (attack: number, quality = Quality.BLUE): Omit<Piece, "id"> => ({
  equipPropertyId: 0,
  quality,
  level: 1,
  equipPart: Part.RING,
  propertyMap: new Map([[Property.ATK, attack]]),
  equipHandbookId: 109,
});

/** A hero of level 30 who wears a ring of 50 attack, with the panel shown and rings of these attacks on the box. */
async function withRings(attacks: number[], prepare?: (player: Player) => void): Promise<IdleGame> {
  const game = await idleGame({
    player: (player) => {
      const { equipment, role } = player;
      role.level = 30;
      // Added first, so the worn ring has id 1 and those on the box follow from 2. Several tests
      // below rely on these numbers.
      equipment.putOn(equipment.add(ring(50)).id);
      for (const attack of attacks) equipment.add(ring(attack));
      // Runs last, so pieces that it adds get ids after those of the rings.
      prepare?.(player);
    },
  });
  await game.visitor.closePopUps();
  await game.visitor.tap("menuBtnItemBox");
  return game;
}

async function tapAll({ visitor }: IdleGame, ...names: string[]): Promise<void> {
  for (const name of names) {
    await visitor.tap(name);
    // Gives the answer and any window that it opens time to come before the next tap.
    await visitor.wait(0.3);
  }
}

/** Both sides have the same pieces in the same places. */
function expectSameAsServer({ player: { equipment } }: IdleGame): void {
  expect([ids(model().tempEquipList), ids([...model().equipPardMap.values()])]).toEqual([
    ids(equipment.waiting),
    ids([...equipment.worn.values()]),
  ]);
}

/** The box gives these pieces next, or rings of these qualities. */
function rig({ player: { equipment } }: IdleGame, ...next: (Quality | Omit<Piece, "id">)[]): void {
  // The spy sits on the prototype, which other players' equipment shares, so it has to be taken
  // off again even when the test fails.
  const roll = vi.spyOn(Object.getPrototypeOf(equipment), "roll");
  roll.mockImplementation(function (this: typeof equipment) {
    // Once the list is used up, each further roll is a white ring, so an automatic opening that
    // looks for gold never finds any.
    const piece = next.shift() ?? Quality.WHITE;
    // A bare quality becomes a ring whose attack grows with it: a quality numbered 2 gives 40. The
    // piece goes through the server's own add and so gets a proper id.
    return this.add(typeof piece === "number" ? ring(piece * 20, piece) : piece);
  });
  onTestFinished(() => roll.mockRestore());
}

test("a new hero's first piece goes from the box to its slot, and into his hand", async () => {
  const game = await idleGame();
  const power = models.LoginModel.fightPower;
  await tapAll(game, "menuBtnItemBox");
  const carrots = Number(text("boxCountLabel"));
  await game.visitor.tap("openBoxBtn");
  // A second touch on the same spot while the first opening is under way. It must not cost another
  // carrot, as the count below shows.
  await game.visitor.tapAt(seen("openBoxBtn")!.worldPosition, true);
  await game.until(() => isOpen(OBTAIN), 1);
  // The first piece can't be sold, so neither the button nor the switch for selling is there.
  expect([Number(text("boxCountLabel")), !!seen("pieceNode"), seen("sellBtn"), seen("autoSell")]).toEqual([
    carrots - 1,
    true,
    undefined,
    undefined,
  ]);

  const dressed = vi.spyOn(game.hero.heroSpineComp!, "onInitSpine");
  // Kept here because the piece leaves the list once it is put on.
  const [weapon] = model().tempEquipList;
  await game.visitor.tap("equipBtn");
  await game.until(() => seen("LightBall"), 1);
  expect([isOpen(OBTAIN), seen("pieceNode"), models.LoginModel.fightPower > power]).toEqual([false, undefined, true]);
  await game.until(() => seen("equipmentPart1/ui_eff_call04"), 2);
  // The hero is dressed with the very piece from the box, and no property is left waiting to be
  // shown.
  expect([dressed.mock.lastCall?.[0]?.weaponId, model().getTempPropertyMap().size]).toEqual([
    weapon!.equipHandbookId,
    0,
  ]);
  await tapAll(game, "equipmentPart1");
  expect(text("EquipmentInfoView/atkNode/numLabel")).toBe(`${weapon!.propertyMap!.get(Property.ATK)}`);
});

test("selling the stronger and wearing the weaker ask first, and a swap can be taken back", async () => {
  const game = await withRings([80]);
  await tapAll(game, "openBoxBtn");
  // The waiting ring against the worn one: 80 against 50 gives +30 and an arrow up.
  const shown = () => [
    text("fightNode/fightingLabel"),
    !!seen("newEquipmentItem/atkNode/upTip"),
    !!seen("newEquipmentItem/atkNode/downTip"),
  ];
  // Neither ring has health, so the row shows 0 and no arrow.
  expect([shown(), text("newEquipmentItem/hpNode/numLabel"), seen("newEquipmentItem/hpNode/upTip")]).toEqual([
    ["+30", true, false],
    "0",
    undefined,
  ]);
  // The sale of the stronger ring asks and is cancelled. Wearing it needs no question, and the two
  // rings change places, so the same window now compares 50 against 80.
  await tapAll(game, "sellBtn", "TipsView/cancelButton", "equipBtn");
  expect(shown()).toEqual(["-30", false, true]);
  await tapAll(game, "equipBtn", "TipsView/sureButton");
  // Ring 1 is worn again and the stronger one is back on the box.
  expect([shown(), model().getOwnEquipByPart(Part.RING)?.id]).toEqual([["+30", true, false], 1n]);
  expectSameAsServer(game);
});

test("after a swap that is left by a touch beside the window, its own slot shines, and not that of the next sale", async () => {
  const game = await withRings([80], ({ equipment }) => {
    const gloves = { ...ring(5, Quality.WHITE), equipPart: Part.GLOVES };
    // Puts on one pair of gloves and leaves an equal one on the box. With two pieces waiting,
    // openBoxBtn leads to the list.
    equipment.putOn(equipment.add(gloves).id);
    equipment.add(gloves);
  });
  // The last tap closes the window by its background, with the displaced ring still undecided.
  await tapAll(game, "openBoxBtn", "equipListView/lvLabel", "equipBtn", "EquipmentObtainView/blockBg");
  await game.until(() => seen(`equipmentPart${Part.RING}/ui_eff_call04`), 2);
  // Had the swap been remembered beyond its own window, this sale would send out a LightBall as
  // well.
  await tapAll(game, "equipListView/lvLabel[1]", "sellBtn");
  expect([model().tempEquipList.length, seen("LightBall")]).toEqual([1, undefined]);
});

test("with auto-sell the displaced piece is sold at once, and its worth hops out of the box", async () => {
  const game = await withRings([80]);
  const sales = game.heard(GameEvent.EquipSellSuccess);
  await tapAll(game, "openBoxBtn", "autoSellToggle");
  await game.visitor.tap("equipBtn");
  // Index 9 is the last of ten labels, five for each of the two rewards.
  await game.until(() => seen("itemNumLabel", 9), 1);
  const shares = Array.from({ length: 10 }, (_, index) => Number(text("itemNumLabel", index)));
  const sum = (part: number[]) => BigInt(part.reduce((all, share) => all + share));
  // Each five add up to the whole of their reward, so an amount is split among its labels and not
  // repeated on them. The second five belong to the first reward.
  expect(sales).toMatchObject([
    { reward: [{ itemCount: sum(shares.slice(5)) }, { itemCount: sum(shares.slice(0, 5)) }] },
  ]);
  expect([isOpen(OBTAIN), model().tempEquipList]).toEqual([false, []]);
  expectSameAsServer(game);
});

test("an undecided piece outlasts a failed sale and a logout, and shows in the bar's bubble", async () => {
  const game = await withRings([10]);
  // Announces the error that the fault below provokes.
  expectComplaint(/1002/);
  game.stage.server.faults.next("2-3", { status: 1002 });
  // The ring of 10 is weaker than the worn one, so it is sold without a question. The last tap
  // closes the panel, because the bubble belongs to the bar.
  await tapAll(game, "openBoxBtn", "sellBtn", "menuBtnItemBox");
  expect([isOpen(OBTAIN), !!seen("equipSprite")]).toEqual([false, true]);
  expectSameAsServer(game);
  // The new login has to fetch the piece from the server again, under its old id 2.
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await game.visitor.until(() => !isOpen("MainView"));
  await logIn(game.visitor, "newcomer");
  await game.until(() => seen("equipSprite"), 5);
  expect(ids(model().tempEquipList)).toEqual([2n]);
});

test("a piece that the server refused to put on is not what the next change of power shows", async () => {
  const game = await withRings([80]);
  expectComplaint(/1002/);
  game.stage.server.faults.next("2-2", { status: 1002 });
  await tapAll(game, "openBoxBtn", "equipBtn");
  // A leftover in tempFight would be shown with the next change of power, so the refusal has to
  // clear it.
  expect([model().getOwnEquipByPart(Part.RING)?.id, models.LoginModel.tempFight.size]).toEqual([1n, 0]);
});

test("what is being sold waits no more, neither in the list nor on the box, until a silent server is asked again", async () => {
  const game = await withRings([60, 70, 10]);
  // The delay is static and would slow down the tests that follow.
  onTestFinished(() => void (GameNetNode.TEST_DELAY_NET = 0));
  GameNetNode.TEST_DELAY_NET = 1.5;
  // The answer takes 1.5 seconds and tapAll waits 0.3 after the sale, so the list is looked at
  // while the ring is still being sold.
  await tapAll(game, "openBoxBtn", "equipListView/lvLabel[2]", "sellBtn");
  expect([isOpen(SELL_LIST), !!seen("equipListView/lvLabel", 1), seen("equipListView/lvLabel", 2)]).toEqual([
    true,
    true,
    undefined,
  ]);
  await game.wait(2);
  expectSameAsServer(game);

  const opened = game.heard(GameEvent.EquipOpenSuccess);
  // Sells the rest and taps the box before the answer has come. As nothing waits any more, the tap
  // opens a new piece instead of the list of those being sold.
  await tapAll(game, "sellButton", "TipsView/sureButton", "openBoxBtn");
  await game.until(() => opened.length === 1, 3);
  expectSameAsServer(game);

  await game.until(() => isOpen(OBTAIN), 3);
  GameNetNode.TEST_DELAY_NET = 0;
  game.stage.server.faults.next("2-3", { silent: true });
  // No answer will come. The piece leaves the list at once all the same, and the 14 seconds give
  // the client time to ask again.
  model().onSellReq([model().tempEquipList[0]!.id!]);
  expect(model().tempEquipList).toEqual([]);
  await game.wait(14);
  expectSameAsServer(game);
});

test("answers apply to what was sent, whatever was selected or asked for meanwhile", async () => {
  const game = await withRings([60, 70, 10]);
  const [sixty, seventy, ten] = model().tempEquipList;
  // The swap will be answered after half a second and the sale after 12, so both are open when the
  // next requests are made.
  game.stage.server.faults.next("2-2", { delay: 500 });
  game.stage.server.faults.next("2-3", { delay: 12_000 });
  model().onPutOnReq(1n, sixty!.id!);
  model().onSellReq([ten!.id!]);
  await game.wait(0.3);
  model().currSelectEquip = seventy!;
  // Asks for a second swap while the first has no answer. It must change nothing, while the sale
  // on the next line still goes through.
  model().onPutOnReq(1n, seventy!.id!);
  model().onSellReq([seventy!.id!]);
  expect(ids(model().tempEquipList)).toEqual([sixty!.id]);
  await game.wait(14);
  // The ring of 60 has taken the slot, so ring 1 waits in its place, and the other two are sold.
  // The late answers leave the selection made meanwhile alone.
  expect([ids(model().tempEquipList), model().sellList, model().currSelectEquip]).toEqual([[1n], [], seventy]);
  expectSameAsServer(game);
});

test("auto-open sells what it doesn't keep, waits at a find, and stops with the last carrot", async () => {
  // Nine carrots make three openings of three.
  const game = await withRings([], ({ backpack }) => backpack.items.set(Id.RADISH, 9n));
  const { WHITE, GOLD } = Quality;
  // In threes: all white, then one gold among whites, then gold first. The first lot is sold
  // whole, the second pauses at its find, and the third comes with the last carrots.
  rig(game, WHITE, WHITE, WHITE, WHITE, GOLD, WHITE, GOLD, WHITE, WHITE);
  const opened = game.heard(GameEvent.EquipOpenSuccess);
  const timeUntil = async (condition: () => unknown): Promise<number> => {
    const start = game.seconds;
    await game.until(condition, 5);
    return game.seconds - start;
  };
  // Time advances in steps, so a moment may be met slightly early or late: 1.2 accepts from 1.14
  // up to 1.4.
  const about = (seconds: number) => expect.toSatisfy((time: number) => time >= seconds - 0.06 && time < seconds + 0.2);

  model().onAutoOpenCondition({ quality: GOLD, openCount: 3 });
  await game.until(() => opened.length === 1);
  for (const _ of [1, 2]) grantQuietly(game.player, [item(Id.DIAMOND, 10)], Reason.EQUIP_OPEN_RANDOM_REWARD);
  // The lot lies on the box for about 1.2 seconds before it is sold, and the next opening follows
  // some 0.3 seconds later.
  expect([await timeUntil(() => model().tempEquipList.length === 0), model().autoOpenState]).toEqual([
    about(1.2),
    Opening,
  ]);
  expect(await timeUntil(() => opened.length === 2)).toEqual(about(0.3));

  await game.until(() => isOpen(OBTAIN), 2);
  // The whites of the second lot are gone and the gold one alone is left for the player to decide.
  expect([model().autoOpenState, model().tempEquipList]).toMatchObject([Pause, [{ quality: GOLD }]]);
  // Wearing the find puts the old ring on the box, so something is still undecided and the opening
  // stays paused. The sale further down lets it go on.
  await tapAll(game, "equipBtn");
  expect([model().autoOpenState, opened.length]).toEqual([Pause, 2]);
  // The idle battle has brought carrots meanwhile.
  game.player.backpack.items.set(Id.RADISH, 3n);
  await game.visitor.tap("sellBtn");

  // With the carrots gone, the last lot isn't sold by itself but left to the player in the list.
  // The two gifts of 10 diamonds appear as one reward of 20.
  await game.until(() => isOpen(SELL_LIST), 3);
  expect([model().autoOpenState, text("RewardsView/countLabel"), seen("RewardsView/countLabel", 1)]).toEqual([
    Stop,
    "20",
    undefined,
  ]);
  const sales = game.heard(GameEvent.EquipSellSuccess);
  await tapAll(game, "RewardsView/blockBg");
  // The waiting gold ring has the same attack as the worn one, so nothing is marked as stronger,
  // and the sale below needs no question.
  expect([!!seen("equipListView/upTip"), seen("equipListView/upTip", 1)]).toEqual([false, undefined]);
  await tapAll(game, "sellButton");
  expect([sales.length, isOpen(SELL_LIST), model().tempEquipList]).toEqual([1, false, []]);
  expectSameAsServer(game);
});

test("with the panel closed, the bar's bubble shows the piece that was kept", async () => {
  const game = await withRings([]);
  // Good enough by quality but weaker than the worn ring of 50, so fightUp rejects it. Its other
  // equipHandbookId gives it an icon of its own to tell it by.
  const weak = { ...ring(5, Quality.GOLD), equipHandbookId: 108 };
  rig(game, weak, weak, ring(90));
  // The panel was opened by withRings, so this tap closes it.
  await tapAll(game, "menuBtnItemBox");
  model().onAutoOpenCondition({ quality: Quality.WHITE, openCount: 3, fightUp: true });
  await game.until(() => model().autoOpenState === Pause, 2);
  await game.wait(0.5);
  const { icon } = DataCache.tables.TbEquipHandbook.get(109)!;
  // The kept ring of 90 came last of the three. A bubble that took the first piece of the lot
  // would show the icon of a rejected one.
  expect(seen("equipSprite")?.getComponent(Sprite)?.spriteFrame?.path).toContain(icon);
});

test.each([
  ["inside the sale's delay", 0.8],
  ["before the answer", 0],
])("a stop %s leaves the pieces to the player", async (_when, seconds) => {
  const game = await withRings([]);
  // With a wait, both are white and would have been sold about 1.2 seconds after they came, so 0.8
  // falls before that. Without one, the stop precedes the answer, and the lot holds a find as
  // well.
  rig(game, Quality.WHITE, seconds ? Quality.WHITE : Quality.GOLD);
  model().onAutoOpenCondition({ quality: Quality.GOLD, openCount: 2 });
  if (seconds) await game.wait(seconds);
  model().onStopAutoOpenBox();
  // Longer than the sale's delay, so a sale that was not called off would show in the count.
  await game.wait(3);
  expect([model().autoOpenState, model().tempEquipList.length]).toEqual([Stop, 2]);
});

test("the sell list marks what is stronger, follows a swap, and asks before it sells that", async () => {
  const game = await withRings([60, 70, 10]);
  await tapAll(game, "openBoxBtn");
  // Counts the arrows up among the first three rows.
  const marks = () => [0, 1, 2].filter((index) => seen("equipListView/upTip", index)).length;
  expect(marks()).toBe(2);
  // Wears the ring of 60 and sells the displaced one of 50. Of 70 and 10 only the first still
  // beats what is worn, so one mark remains.
  await tapAll(game, "equipListView/lvLabel", "equipBtn", "sellBtn");
  expect([marks(), seen("equipListView/lvLabel", 2)]).toEqual([1, undefined]);
  await tapAll(game, "sellButton", "TipsView/sureButton");
  expect([isOpen(SELL_LIST), game.player.equipment.waiting]).toEqual([false, []]);
});

test("a fixed piece in a letter shows its preview, and waits on the box once it is claimed", async () => {
  // Empties the mailbox first, so that the taps below can meet no other letter.
  const game = await withRings([], ({ mails }) => {
    mails.list = [];
    mails.expired.clear();
    mails.add({ title: "A sword", propParams: new Map([[EquipmentGift.DEWDROP_SWORD, 1]]) });
  });
  await tapAll(game, "featureBtn", "MailBtn", "clickBtn", "MailDetailsView/countLabel");
  const promised = text("EquipmentInfoView/atkNode/numLabel");
  expect([promised, seen("newDressNode")]).toEqual(["64", undefined]);
  await tapAll(game, "EquipmentInfoView/blockBg", "sureButton");
  await game.until(() => isOpen(OBTAIN), 2);
  // The preview was made before the piece existed on the server, yet both must show the same
  // attack.
  expect(text("newEquipmentItem/atkNode/numLabel")).toBe(promised);
  expectSameAsServer(game);
});

test("a gift between two automatic openings pauses them", async () => {
  const game = await withRings([]);
  model().onAutoOpenCondition({ quality: Quality.GOLD, openCount: 1 });
  await game.until(() => model().tempEquipList.length === 1);
  // One piece has come and been sold, and the next opening is not yet due. The gift falls into
  // this gap.
  await game.until(() => model().tempEquipList.length === 0);
  grantQuietly(game.player, [item(EquipmentGift.DEWDROP_SWORD)], Reason.MAIL);
  await game.until(() => isOpen(OBTAIN), 2);
  expect(model().autoOpenState).toBe(Pause);
});

test.each([
  ["an opening", ({ equipment }: Player) => void equipment.roll(Part.RING), [], 2n],
  ["a swap", ({ equipment }: Player) => void equipment.putOn(2n), [80], 1n],
  ["a sale", ({ equipment }: Player) => void equipment.takeWaiting(2n), [80], undefined],
])("%s whose answer was lost with the connection shows when that is back", async (_what, happen, attacks, next) => {
  const game = await withRings(attacks);
  // With no ring waiting, this tap would open a box itself and spoil the case.
  if (attacks.length > 0) await tapAll(game, "openBoxBtn");
  // The change happens on the server alone, and the drop follows before the client hears of it. It
  // has to find out by comparing when it is connected again.
  game.player.town.change(() => happen(game.player));
  game.stage.server.drop();
  await game.wait(5);
  expectSameAsServer(game);
  // The window follows as well: it shows the new piece after an opening, ring 1 after a swap, and
  // nothing after a sale.
  expect(UIModuleManager.GetCtrl<EquipmentObtainController>(OBTAIN)?.currEquip?.id).toBe(next);
});

test("an automatic opening that the server refuses ends", async () => {
  const game = await withRings([]);
  expectComplaint(/1002/);
  game.stage.server.faults.next("2-1", { status: 1002 });
  model().onAutoOpenCondition({ quality: Quality.GOLD, openCount: 1 });
  await game.wait(0.5);
  expect(model().autoOpenState).toBe(Stop);
});

test("an automatic opening outlasts a break of the connection", async () => {
  const game = await withRings([]);
  // Without a list every piece is white, so no find pauses the opening.
  rig(game);
  const opened = game.heard(GameEvent.EquipOpenSuccess);
  model().onAutoOpenCondition({ quality: Quality.GOLD, openCount: 1 });
  await game.until(() => opened.length === 1);
  game.stage.server.drop();
  await game.until(() => opened.length === 3, 8);
});

test.each([
  ["without an answer", { silent: true }],
  ["for 12 s", { delay: 12_000 }],
])("an automatic opening goes on when the server leaves it %s", async (_how, fault) => {
  const game = await withRings([]);
  rig(game);
  const opened = game.heard(GameEvent.EquipOpenSuccess);
  game.stage.server.faults.next("2-1", fault);
  model().onAutoOpenCondition({ quality: Quality.GOLD, openCount: 1 });
  // Four openings need the one that was left unanswered to be overcome and the round to go on
  // after it, all within 22 seconds.
  await game.until(() => opened.length === 4, 22);
  expectSameAsServer(game);
});

test("the battle's carrots count when they have flown in; without any, a tap leads to their sources", async () => {
  const game = await withRings([], ({ backpack }) => backpack.items.delete(Id.RADISH));
  await tapAll(game, "openBoxBtn");
  expect([text("boxCountLabel"), vemo.gui.checkUiLayerChildren()]).toEqual(["0", true]);
  grantQuietly(game.player, [item(Id.RADISH, 3)], Reason.HOOK_TOLLGATE_REWARD);
  await game.until(() => seen("UI_FlyBoxItem"), 1);
  // The server has given the carrots already, but the label waits until they have arrived.
  expect(text("boxCountLabel")).toBe("0");
  // At least three, since the idle battle may add some of its own.
  await game.until(() => Number(text("boxCountLabel")) >= 3, 4);
});

test("the box's dot leads from buying to starting, and is off during the upgrade", async () => {
  // One segment is missing, so a single purchase turns the dot for buying into the one for
  // starting.
  const game = await idleGame({ account: "veteran", player: ({ box }) => void (box.segments = box.row.count - 1) });
  const dots = () => [RedDef.Red_Box_Exp_Buy, RedDef.Red_Box_Upgrade].map(dotCount);
  expect([dots(), model().checkNext()]).toEqual([[1, 0], true]);
  model().onBuyBoxExpReq();
  await game.wait(0.3);
  expect([dots(), model().checkNext()]).toEqual([[0, 1], false]);
  model().onUpBoxLevelReq();
  await game.wait(0.3);
  expect(dots()).toEqual([0, 0]);
});

test("collected gains float up one after the other, losses don't", async () => {
  const game = await idleGame();
  const tips = vi.spyOn(EquipHelper, "addPropertyTips");
  onTestFinished(() => tips.mockRestore());
  const collected = game.heard(GameEvent.BattleBallCollect);
  // Two gains and a loss in one map: the loss is passed over without a tip.
  model().propertyMap.set(Property.DEF, -2).set(Property.ATK, 5).set(Property.HP, 9);
  EquipHelper.collectProperty();
  // The second call finds nothing left to collect, so the event comes once and no tip is doubled.
  EquipHelper.collectProperty();
  expect([tips.mock.calls, collected.length]).toEqual([[[Property.ATK, 5]], 1]);
  // The first gain shows at once and the second follows within 0.2 seconds.
  await game.wait(0.2);
  expect(tips.mock.calls.slice(1)).toEqual([[Property.HP, 9]]);
});

test("the level rises by itself when the upgrade's time is up, though the server first answers with an error", async () => {
  const game = await withRings([], ({ box }) => {
    box.segments = box.row.count;
    box.startUpgrade();
    // Takes 10 seconds off the upgrade, so that its end falls within the wait below.
    box.speedUp(10_000);
  });
  expect(text("boxLvLabel")).toBe("1");
  expectComplaint(/1002/);
  game.stage.server.faults.next("2-4", { status: 1002 });
  // The request at the countdown's end is refused, so the level can rise only if the client asks
  // again.
  await game.until(() => text("boxLvLabel") === "2", 25);
});

test("of two skins the later stays, and a timed one ends the automatic opening when it runs out", async () => {
  const game = await withRings([], ({ box }) => {
    box.unlock(Skin.MOSS);
    box.unlock(Skin.FROST, 20_000);
  });
  const skin = () => seen("boxSkeleton")!.getComponent(Skeleton)!.skeletonData;
  const wood = skin();
  model().setBoxAppearanceInfo({ curId: Skin.MOSS });
  // The second choice follows before the first skin can have loaded. If that one arrives late, it
  // must not replace the later choice.
  model().setBoxAppearanceInfo({ curId: Skin.WOOD });
  await game.wait(0.5);
  expect(skin()).toBe(wood);

  model().C2SBoxAppearanceChange(Skin.FROST);
  await game.until(() => skin() !== wood, 1);
  model().onAutoOpenCondition({ quality: Quality.GOLD, openCount: 1 });
  await game.wait(0.5);
  // Asked for during the automatic opening. Had it taken lasting effect, the box would not be back
  // to wood when the 20 seconds of the timed skin are over.
  model().C2SBoxAppearanceChange(Skin.MOSS);
  await game.until(() => skin() === wood, 21);
  expect([model().autoOpenState, game.player.box.skinId]).toEqual([Stop, Skin.WOOD]);
});
