/*
 * Tests the shared item widgets: cells, bubbles, reward windows, currency counters and the check
 * for a shortfall. Before each test a stage is started, and the tables and the bag are replaced by
 * three items and 12,345 coins, from which the expected texts follow. Loading and animation move
 * on with pass, so a test acts, lets time pass and then looks. Where held() is compared before and
 * after, a closed window must leave it as it was.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { contentOf } from "../../../sandbox/content.ts";
import { held, pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { gameParts } from "../../boot/gameParts.ts";
import { plugForTest } from "../../framework/slots/testing.ts";
import "../../boot/login/index.ts";
import { DataCache } from "../../config/DataCache.ts";
import { GeneralItemId, UseLogicType } from "../../config/enums.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { Label } from "../../engine/text/Label.ts";
import { AudioManager } from "../../framework/audio/AudioManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { persistNode } from "../../framework/persist.ts";
import { VPoolManager } from "../../framework/pools/VPoolManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { type CommonRewardController, ProxyCommonReward } from "./CommonReward.ts";
import { Currency2ItemController, CurrencyItemController } from "./CurrencyItem.ts";
import { type ItemDataDetailsController, ProxyItemDataDetails, ProxyItemDataDetails2 } from "./ItemDataDetails.ts";
import { itemOpeners } from "./itemOpeners.ts";
import { ItemTraceEnum } from "./itemTrace.ts";
import "./index.ts";
import { PlayerHelper } from "./PlayerHelper.ts";
import { PropItem2Controller, PropItemController } from "./PropItem.ts";
import { bigPrizes, ProxyRewards, type RewardsController } from "./Rewards.ts";

const { COIN, DIAMOND, NONE } = GeneralItemId;
/**
 * Does nothing by itself; tests spread it into a GuideManager and add the onMaterialJump they want
 * to watch.
 */
const idleGuide = { Setup() {}, onShowGuide() {}, checkGuideShow: () => false, onJumpTo() {}, onGoto() {} };
const SKILL = 500;
/**
 * Left out of the items map below, so a lookup finds no row.
 */
const UNKNOWN = 404;

let stage: Stage;
let parent: Node;
/**
 * A function, so that the model is looked up at each use and not kept from an earlier test.
 */
const bag = () => ModelManager.instance.LoginModel;

beforeEach(() => {
  stage = startFramework();
  stage.assets.fallback = contentOf;
  vemo.audio = persistNode("sounds").addComponent(AudioManager);
  vemo.audio.load();
  // By default an item has no sources. DIAMOND overrides this with [7], which is why a shortfall
  // of diamonds can lead somewhere and one of coins can't.
  const common = { nameId: 1, descId: 2, obtainSourceIds: [] as number[] };
  const items = new Map(
    [
      { ...common, id: COIN, icon: "icon/coin", quality: 4 },
      { ...common, id: DIAMOND, icon: "icon/diamond", quality: 3, obtainSourceIds: [7] },
      {
        ...common,
        id: SKILL,
        icon: "icon/egg",
        quality: 9,
        useLogic: { logic: UseLogicType.PLAYER_SKILL, param: "31" },
      },
    ].map((item) => [item.id as number, item]),
  );
  // One language id has a place for a value; any other reads "text" and its number, so an expected
  // string shows which id was looked up.
  DataCache.tables = {
    TbGeneralItem: items,
    TbLanguage: { get: (id: number) => ({ cn: id === 900010014 ? "%s?" : `text ${id}` }) },
    TbQualityResource: new Map(),
  } as unknown as typeof DataCache.tables;
  // There is no entry for DIAMOND, so checks on it meet an empty purse.
  bag().backpackItemMap = new Map([[COIN, 12_345n]]);
  parent = new Node("parent");
  parent.addComponent(UITransform);
  director.scene.addChild(parent);
});

/** Shows a cell of the kind on a copy of its prefab. */
function cell<C extends PropItemController | PropItem2Controller | CurrencyItemController | Currency2ItemController>(
  kind: new () => C,
  name = kind.name.replace("Controller", ""),
): C {
  let node: Node | null = null;
  // The prefab's name comes from the class: PropItemController gives uiprefab/PropItem. The
  // callback may run later, so the node is used only after pass.
  VPoolManager.instance.get(`uiprefab/${name}`, parent, (made) => (node = made));
  pass(stage);
  const controller = node!.addComponent(kind);
  controller.Setup();
  return controller;
}
const textOf = (controller: { node: Node }): string => controller.node.getComponentInChildren(Label)!.string;

test("a tap on an item tells the owner first, and opens what the item stands for", () => {
  const calls: string[] = [];
  const told = (): void => void calls.push("owner");
  // The opener receives the param of the item's useLogic, "31", which makes the "skill 31"
  // expected below.
  plugForTest(itemOpeners, { [UseLogicType.PLAYER_SKILL]: (skill) => calls.push(`skill ${skill}`) });
  const plain = cell(PropItemController);
  plain.onSetData({ itemId: SKILL, itemCount: 12_345n }, told);
  plain.onClick();
  // splice(0) returns the calls and empties the list, so the next step is checked by itself.
  // PropItemController tells its owner and opens nothing.
  expect([textOf(plain), calls.splice(0)]).toEqual(["12.3K", ["owner"]]);
  const telling = cell(PropItem2Controller);
  telling.onSetData({ itemId: SKILL, itemCount: 0 }, told);
  telling.onClick();
  expect([textOf(telling), calls.splice(0)]).toEqual(["0", ["owner", "skill 31"]]);
  // Without a callback this time: the owner given before must not be told again, so calls stays
  // empty while the details open.
  telling.onSetData({ itemId: COIN, itemCount: 1 });
  telling.onClick();
  pass(stage);
  expect([calls, ProxyItemDataDetails.IsOpened()]).toEqual([[], true]);
});

test("an unknown item shows a plain frame and its count, and opens nothing", () => {
  expectComplaint(/道具表无法找到该数据/);
  const item = cell(PropItem2Controller);
  // The coin goes first, so that the cell has a picture which the unknown item must then hide.
  item.onSetData({ itemId: COIN, itemCount: 1 });
  item.onSetData({ itemId: UNKNOWN, itemCount: 5 });
  pass(stage, 0.1);
  const { iconSprite, borderSprite } = item.view;
  expect([textOf(item), iconSprite.node.active]).toEqual(["5", false]);
  expect(borderSprite.spriteFrame?.path).toContain("icon_border_1");
  item.onClick();
  pass(stage);
  expect(ProxyItemDataDetails.IsOpened()).toBe(false);
});

test("effects that arrive late never land on a cell that shows something else by then", () => {
  const item = cell(PropItemController);
  const coin = { itemId: COIN, itemCount: 1 };
  const skill = { itemId: SKILL, itemCount: 1 };
  const glows = (): number => item.node.children.filter(({ name }) => name === "ui_eff_reward").length;
  item.onSetData(coin);
  // Each change comes after addEff but before any time passes, so the effect arrives at a cell
  // that no longer wants it. The cell is used again after Dispose, which therefore must not block
  // a later addEff.
  for (const change of [() => item.onSetData(skill), () => item.removeEff(), () => item.Dispose()]) {
    item.addEff();
    change();
    pass(stage, 0.2);
    expect([glows(), item.effNode]).toEqual([0, undefined]);
  }
  // Two requests before the first has arrived must still leave a single glow.
  item.addEff();
  item.addEff();
  pass(stage, 0.2);
  expect(glows()).toBe(1);

  const clips = (): (string | undefined)[] => [0, 1].map((track) => item._effect!.getCurrent(track)?.clip.name);
  item.showEffect();
  pass(stage, 0.3);
  // New data 0.3 s after showEffect calls the celebration off: 0.6 s later both tracks are empty,
  // though the next showEffect has its clips playing after the same 0.6 s.
  item.onSetData(coin);
  pass(stage, 0.6);
  expect(clips()).toEqual([undefined, undefined]);
  item.showEffect();
  pass(stage, 0.6);
  expect(clips()).toEqual(["ui_eff_call04", "ui_eff_call04_1"]);
  // Here the effect has already begun, so new data must hide its node at once. The clips then
  // differ with the item: quality 4 gave ui_eff_call04, quality 9 gives ui_eff_call9.
  item.onSetData(skill);
  expect(item._effect!.node.active).toBe(false);
  item.showEffect();
  pass(stage, 0.6);
  expect(clips()).toEqual(["ui_eff_call9", "ui_eff_call9_1"]);
});

// The columns are the item's x and y and the expected centre of the bubble. An item at x 30 gets
// its bubble at 210 and one at 700 at 510, so that neither leaves the screen.
test.each([
  ["at the left edge", 30, 600, 210],
  ["in the middle", 360, 600, 310],
  ["at the right edge", 700, 600, 510],
  ["at the top", 360, 1250, 310],
])("the bubble of an item %s stays on the screen and points at it", (_where, x, y, centre) => {
  // At y 600 the bubble stands above the item with its arrow at the bottom; at 1250 it hangs below
  // with its arrow on top.
  const isAbove = y === 600;
  const before = held();
  let bubble!: ItemDataDetailsController;
  ProxyItemDataDetails.Open((opened) => {
    bubble = opened;
    opened.onSetData({ itemId: COIN, itemCount: 1 }, { x, y });
  });
  pass(stage, 0.04);
  const { content, content_UIOpacity: opacity, bottomArrow, topArrow } = bubble.view;
  // Still transparent after 0.04 s, so the bubble isn't seen before it has its place.
  expect(opacity.opacity).toBe(0);
  pass(stage, 0.4);
  expect([opacity.opacity, bottomArrow.active, topArrow.active]).toEqual([255, isAbove, !isAbove]);
  // The content's position is its lower edge, so the height is added to get the upper one. The
  // edge facing the item keeps 65 away: 665 for an item at 600, and 1185 for one at 1250.
  const edge = content.worldPosition.y + (isAbove ? 0 : content.transform!.height);
  expect([content.worldPosition.x, edge]).toEqual([centre, isAbove ? y + 65 : y - 65]);
  // The arrow follows the item, not the bubble: for an item at 30 it stands near 30 although the
  // centre is 210.
  expect((isAbove ? bottomArrow : topArrow).worldPosition.x).toBeCloseTo(x);
  bubble.onBlockBgHandler();
  pass(stage);
  expect(held()).toEqual(before);
});

test.each([
  ["still", false],
  ["shaking", true],
])("rewards: a prize is celebrated in a window that is %s, and a further list is dropped meanwhile", (_how, shakes) => {
  vemo.audio.switch_shake = shakes;
  const { LUCKY_GACHAPON_DRAW } = ItemTraceEnum;
  plugForTest(bigPrizes, { [LUCKY_GACHAPON_DRAW]: ({ itemId }) => itemId === DIAMOND });
  // Of the two diamonds only the first is celebrated, hence _effectIndex 1 and a single active
  // effect below.
  const list = [COIN, DIAMOND, DIAMOND].map((itemId) => ({ itemId, itemCount: 1, traceId: LUCKY_GACHAPON_DRAW }));
  const before = held();
  let rewards!: RewardsController;
  ProxyRewards.Open((window) => {
    rewards = window;
    window.onRewards(list);
  });
  const second = vi.fn<() => void>();
  // Asks again before the first window has appeared, and line by line the same is tried once it is
  // open; neither callback may run.
  ProxyRewards.Open(second);
  pass(stage, 0.1);
  // A tap this early must not close the window: the list is still there 0.5 s later. The same call
  // closes it at the end.
  rewards.onBlockBgHandler();
  ProxyRewards.Open(second);
  pass(stage, 0.5);
  expect([second.mock.calls.length, rewards.rewardDatas, rewards._effectIndex]).toEqual([0, list, 1]);
  const { rewardsNode, rewardsScrollView, rewardsGridView } = rewards.view;
  // The node is away from x 0 only if shaking is switched on; a second later it must be back at
  // the origin in both cases.
  expect(rewardsNode.position.x !== 0).toBe(shakes);
  pass(stage, 1);
  expect(rewardsNode.position).toEqual({ x: 0, y: 0, z: 0 });
  const celebrated = [0, 1, 2].map(
    (index) => rewardsScrollView.itemAt(index)!.getComponent(PropItemController)!._effect!.node.active,
  );
  expect(celebrated).toEqual([false, true, false]);
  // Six items move from the scroll view to the grid, and without a traceId none counts as a big
  // prize, so the index returns to -1.
  rewards.onRewards(Array.from({ length: 6 }, () => ({ itemId: COIN, itemCount: 1 })));
  expect([rewards._effectIndex, rewardsScrollView.node.active, rewardsGridView.node.active]).toEqual([-1, false, true]);
  rewards.onBlockBgHandler();
  pass(stage);
  expect([ProxyRewards.IsOpened(), held()]).toEqual([false, before]);
});

test("a preview that can't be claimed yet is grey, and its button still answers", () => {
  let preview!: CommonRewardController;
  const claim = vi.fn<() => void>();
  ProxyCommonReward.Open((window) => {
    preview = window;
    // The false marks the reward as not yet earned, which greys the label; the button must still
    // run the callback and close the window.
    window.updateView([{ itemId: COIN, itemCount: 1 }], "title", false);
    window.setGetCallBack(claim);
  });
  pass(stage);
  const { sureButtonLabel } = preview.view;
  expect([sureButtonLabel.string, sureButtonLabel.grayscale]).toEqual(["text 900003605", true]);
  preview.onSureButtonHandler();
  expect([claim.mock.calls.length, ProxyCommonReward.IsOpened()]).toEqual([1, false]);
});

test("coins from the battle are counted when they have flown in, all else at once", () => {
  const [coins, diamonds] = [cell(CurrencyItemController), cell(Currency2ItemController)];
  coins.setItemID(COIN, true);
  diamonds.setItemID(DIAMOND, true);
  coins.setNumLimit(60);
  const AbsorbUnderCoin = vi.fn<(from: { x: number; y: number }, withSound: boolean) => void>();
  plugForTest(gameParts, { BattleHudManager: { instance: { AbsorbUnderCoin } } });
  // Gives both items the same new count and returns what the two counters show right after the
  // push.
  const push = (count: bigint, traceId: ItemTraceEnum): string[] => {
    const newData = new Map([COIN, DIAMOND].map((itemId) => [itemId as number, count]));
    bag().onBackpackDataPush({ newData, traceId });
    return [coins, diamonds].map(textOf);
  };
  // The coin counter keeps its old 12.3K while the coins fly, but the diamonds change at once. The
  // limit of 60 is shown after the slash and doesn't cap the count.
  expect(push(20_000n, ItemTraceEnum.HOOK_TOLLGATE_REWARD)).toEqual(["12.3K/60", "20K"]);
  expect(AbsorbUnderCoin.mock.calls).toEqual([[{ x: 100, y: 0 }, true]]);
  // This event reports that the coins have landed; only then does the counter catch up to 20K.
  vemo.message.dispatchEvent(GameEvent.ToChangNumAfterShow, COIN);
  expect(textOf(coins)).toBe("20K/60");
  expect(push(30_000n, ItemTraceEnum.BUY_SHOP)).toEqual(["30K/60", "30K"]);
  // Without the battle's manager nothing can fly in, so the counter mustn't wait for the event.
  plugForTest(gameParts, { BattleHudManager: undefined });
  expect(push(40_000n, ItemTraceEnum.HOOK_TOLLGATE_REWARD)).toEqual(["40K/60", "40K"]);
});

test("a counter leads to the sources of its item, or explains it", () => {
  const onMaterialJump = vi.fn<(itemId: number) => void>();
  plugForTest(gameParts, { GuideManager: { instance: { ...idleGuide, onMaterialJump } } });
  const counter = cell(Currency2ItemController);
  // Returns whether the details opened, and closes them so that the next tap starts from the same
  // state.
  const tap = (itemId: number, onlyDetails = false): boolean => {
    counter.setItemID(itemId, true, onlyDetails);
    counter.onAdd();
    pass(stage);
    const opened = ProxyItemDataDetails2.IsOpened();
    ProxyItemDataDetails2.Close();
    return opened;
  };
  // In order: diamonds have a source and jump there, onlyDetails explains them instead, coins have
  // no source and are explained, and neither NONE nor an unknown item opens anything.
  expect([tap(DIAMOND), tap(DIAMOND, true), tap(COIN), tap(NONE), tap(UNKNOWN)]).toEqual([
    false,
    true,
    true,
    false,
    false,
  ]);
  // Only the first tap jumped. The add button is hidden because the last item set was the unknown
  // one.
  expect([onMaterialJump.mock.calls, counter.view.propertyAdd.active]).toEqual([[[DIAMOND]], false]);
});

test("a shortfall is told, or leads to the sources", () => {
  const toast = vi.spyOn(vemo.gui, "toast").mockImplementation(() => {});
  const onMaterialJump = vi.fn<(itemId: number) => void>();
  plugForTest(gameParts, { GuideManager: { instance: { ...idleGuide, onMaterialJump } } });
  // Taken off PlayerHelper, so it has to work when called on its own.
  const { checkEnough } = PlayerHelper;
  // Holding exactly the 12,345 coins asked for is enough.
  expect([checkEnough(COIN, 12_345), checkEnough(DIAMOND), checkEnough(UNKNOWN, 1n, true)]).toEqual([
    true,
    false,
    false,
  ]);
  // Diamonds have a source, so the jump replaces the toast. The count of 0 also covers the calls
  // before, among them the unknown item.
  expect([checkEnough(DIAMOND, 1, true, true), toast.mock.calls.length]).toEqual([false, 0]);
  // Coins have no source, so the same arguments end in a toast: the item's name, "text 1", put
  // into "%s?".
  expect([checkEnough(COIN, 20_000n, true, true), toast.mock.calls]).toEqual([false, [["text 1?", false]]]);
  expect(onMaterialJump.mock.calls).toEqual([[DIAMOND]]);
  // Shortening begins at 10,000, so 9999 stays whole. 10,000 gives "10K" without a decimal, while
  // a billion keeps it as "1.0B".
  expect([0, 12.5, 9999, 10_000, 12_345n, 1e9].map(PlayerHelper.getNumFormat)).toEqual([
    "0",
    "12.5",
    "9999",
    "10K",
    "12.3K",
    "1.0B",
  ]);
});
