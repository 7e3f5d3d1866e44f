/*
 * Plays the soul feature through the whole game against the sandbox server: drawing, showing,
 * fusing, decomposing and the tower. A journey starts with begin, which enters the game and adds
 * helpers for pressing, logging in again and ending fights. The tests then compare labels on the
 * screen with the model and with the goods held. Most expectations are differences from values
 * read before the action, so those reads have to come first.
 */
import { expect, test, vi } from "vitest";
import { fierceOf, hardyOf } from "../../../sandbox/features/soul/rows.ts";
import { DAY, HOUR, item, type Player, VETERAN, withdraw } from "../../../sandbox/server/index.ts";
import { SoulGoods } from "../../../sandbox/tables/world/items/soulGoods.ts";
import { play } from "../../../sandbox/testkit/journeys.ts";
import { shows, text } from "../../../sandbox/testkit/wholeGame.ts";
import { logIn } from "../../../sandbox/tour/launch.ts";
import type { StopOptions } from "../../../sandbox/tour/stop.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { CopyTypeEnum } from "../../config/openEnums.ts";
import { GameEvent, GeneralItemId as Id, models, ProxyRewards, RedDef, TipsManager, vemo } from "../../game/kit.ts";
import { isDotLit } from "../../game/redDots/dots.ts";
import { soulPool } from "../summon/summonKinds.ts";
import { TOP_OF_THE_TOWER } from "./tower/floors.ts";

const toSouls = ["menuBtnItemBox", "soul"];
const model = () => models.SoulModel;
const held = (itemId: number): number => Number(models.LoginModel.getBackItemById(itemId));

async function begin(options?: StopOptions) {
  const game = await play(options);
  const { tap, wait, until, visitor } = game;
  const press = async (...names: string[]): Promise<void> => {
    for (const name of names) {
      await tap(name);
      // The pause lets a window open or close before the next name is looked up.
      await wait(0.4);
    }
  };
  return {
    ...game,
    press,
    // Drops the session and enters again with the same visitor, so what is seen afterwards has
    // come from the server's state.
    async logInAgain(): Promise<void> {
      vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
      await logIn(visitor, VETERAN);
      await visitor.closePopUps();
    },
    async toTower(): Promise<void> {
      vemo.message.dispatchEvent(GameEvent.JumpToUncharted, CopyTypeEnum.SOULTOWER);
      await wait(0.6);
      await press("CopySoulItem");
    },
    /** Waits for the window that ends a fight, and taps it away. */
    async outcome(window: string, way: string): Promise<void> {
      // A fight takes its time, hence a limit far above that of a plain press.
      await until(window, 60);
      await wait(2);
      await press(`${window}/${way}`);
      // Both windows must be gone, or the next press could meet the copy view while it is still
      // closing.
      await until(() => !shows(window) && !shows("CopyMainView"));
    },
  };
}

test("a ring that an ad has drawn moves the wish bar, and is there", async () => {
  const { get, press } = await begin({ way: ["summonBtn"] });
  // Reports the ad as watched at once, so no real one is needed.
  vi.spyOn(SdkManager.instance, "onAdReward").mockImplementation((_text, onEnd) => onEnd(true));
  // parseInt stops at the slash, so a bar that reads 42/60 gives 42.
  const [owned, wish] = [model().souls.length, Number.parseInt(text("progressLabel[2]")!, 10)];
  await press("advertBtn[2]");
  await get("AdView/sureBtn");
  expect([model().souls.length - owned, text("progressLabel[2]")]).toEqual([1, `${wish + 1}/${soulPool()!.maxWish}`]);
});

test("one and ten are drawn on the card, and the missing candles are bought", async () => {
  const { press, get, player } = await begin({ way: ["summonBtn"] });
  const shown = vi.spyOn(ProxyRewards, "Show");
  const candle = soulPool()!.needItemId;
  // Leaves exactly one candle: enough for the single draw, but not for the ten that follow.
  withdraw(player, [item(candle, held(candle) - 1)]);
  const [owned, diamonds] = [model().souls.length, held(Id.DIAMOND)];
  await get("smallSummonBtn[2]");
  await press("bigSummonBtn[2]");
  // Read while the question is open, since the label goes with the window.
  const price = Number(text("consumeLabel"));
  await get("SpeedUpTipView/sureButton");
  // One call of Show per draw, with one reward in the first and ten in the second; together they
  // make the 11 new souls below.
  expect(shown.mock.calls.map(([rewards]) => rewards.length)).toEqual([1, 10]);
  expect([model().souls.length - owned, model().soulInfo?.wishExp, held(Id.DIAMOND)]).toEqual([
    11,
    53,
    diamonds - price,
  ]);
});

test("the showcase passes over the empty slot, and the shown soul comes to the fighting hero and goes", async () => {
  const { press, until } = await begin({ battle: true, way: [...toSouls, "displayBtn"] });
  // The name, then whether one can go left and right. At the first soul only the right arrow is
  // there, at the last only the left one.
  const state = () => [text("SoulDisplay/nameLabel"), shows("SoulDisplay/leftBtn"), shows("SoulDisplay/rightBtn")];
  // The spy below needs the hero and his spine component, which do not exist until the fight has
  // set him up.
  await until(() => BSoliderMgr.instance.HeroSolider?.isReadyGo);
  const dressed = vi.spyOn(BSoliderMgr.instance.HeroSolider!.heroSpineComp!, "onInitSpine");
  expect(state()).toEqual(["月影魂环", false, true]);
  await press("rightBtn");
  expect(state()).toEqual(["嫩芽魂环", true, false]);
  await press("showButton");
  expect(dressed.mock.lastCall?.[0]?.soulId).toBe(fierceOf(3));
  await press("unShowButton", "leftBtn");
  // Soul id 0 undresses the hero; unShowButton must be pressed while the shown soul is still the
  // one on display.
  expect(dressed.mock.lastCall?.[0]?.soulId).toBe(0);
  expect(state()).toEqual(["月影魂环", false, true]);
});

test("a gift in the list becomes a soul", async () => {
  const { press, get } = await begin({ way: [...toSouls, "setBtn[1]"] });
  const owned = model().souls.length;
  await press("soulBtn");
  await get("GiftOptional/sureButton");
  // One soul more, no casket left and the chooser closed: the gift was used up, not merely opened.
  expect([model().souls.length - owned, held(SoulGoods.CASKET), shows("GiftOptional")]).toEqual([1, 0, false]);
});

test.each([
  ["cancelBtn", false],
  ["replaceBtn", true],
])("a choice that a fusion left open comes back after a login, and %s settles it", async (button, replaces) => {
  // The player keeps his worn souls and gets just two spare ones, so the buttons by number are
  // sure to hit the pair. The first already has an extra property, which is what makes the fusion
  // ask.
  const { press, logInAgain, player } = await begin({
    player({ souls }) {
      souls.list = souls.wornSouls;
      souls.add(1, { extProperty: [46] });
      souls.add(hardyOf(1));
    },
    way: [...toSouls, "composeToggle", "soulBtn[2]", "putInButton", "soulBtn[3]", "putInButton", "composeButton"],
  });
  // Cloned, because settling the choice changes the server's own object and would alter the
  // expected values with it.
  const { extProperty, tempProperty } = structuredClone(player.souls.list.at(-1)!);
  await logInAgain();
  await press(...toSouls, "composeToggle", button, "TipsView/sureButton");
  // Either way the temporary property is emptied; replacing moves it into the place of the old
  // one.
  expect(model().souls.at(-1)).toMatchObject({ extProperty: replaces ? tempProperty : extProperty, tempProperty: [] });
  // Coming back to the tab runs the page's onInitView again, which would reopen the result if the
  // soul were still pending.
  await press("inlayToggle", "composeToggle");
  expect(shows("SoulComposeResult")).toBe(false);
});

test("a wider filter lists a gold soul, which is decomposed only after a question", async () => {
  const { press, get } = await begin({ way: [...toSouls, "decomposeToggle"] });
  const [owned, dust] = [model().souls.length, held(SoulGoods.DUST)];
  // The question is refused at first, which must cost no soul.
  await press("qualityButton", "optionBtn[4]", "allToggle", "decomposeButton", "TipsView/cancelButton");
  expect(model().souls).toHaveLength(owned);
  // The amount promised on the page is kept to be compared with the dust that really arrives.
  const promised = Number(text("propItem/countLabel"));
  await press("decomposeButton");
  await get("TipsView/sureButton");
  expect([model().souls.length, held(SoulGoods.DUST) - dust, shows("noSoul")]).toEqual([2, promised, true]);
});

test("a won floor moves the tower, pays and opens a slot; a lost one costs only the key", async () => {
  const { press, until, toTower, outcome } = await begin({ battle: true });
  await toTower();
  // Floor, open slots, keys and dust in one list, so each step shows what changed and what did
  // not.
  const state = () => [text("copyFloorLabel"), model().soulInfo?.position, held(Id.SOUL_KEY), held(SoulGoods.DUST)];
  const [keys, dust] = [held(Id.SOUL_KEY), held(SoulGoods.DUST)];
  expect(state()).toEqual(["第7层", 3, keys, dust]);
  await press("challengeBtn");
  await outcome("RewardsView", "blockBg");
  // The win adds one floor, one slot and 120 dust for one key.
  expect(state()).toEqual(["第8层", 4, keys - 1, dust + 120]);

  await press("challengeBtn");
  await until("TimeLimitProgress");
  // Loses the fight by force once its timer shows, instead of waiting for a defeat.
  BSoliderMgr.instance.HeroSolider!.toDie(0);
  await outcome("BattleFailedView", "Bg_Mask");
  // The second key is gone, while floor, slot and dust stay as the win left them.
  expect(state()).toEqual(["第8层", 4, keys - 2, dust + 120]);
});

const withoutKeys = (player: Player): void =>
  withdraw(player, [item(Id.SOUL_KEY, Number(player.backpack.count(Id.SOUL_KEY)))]);

test("without keys a fight is bought, and the question can be silenced", async () => {
  const { press, until, toTower } = await begin({ battle: true, player: withoutKeys });
  await toTower();
  const diamonds = held(Id.DIAMOND);
  // The box is ticked before the purchase is confirmed, so the choice to stay silent is made
  // together with it.
  await press("challengeBtn", "noPrompt", "SpeedUpTipView/sureButton");
  await until("TimeLimitProgress");
  await press("giveUpBtn");
  await until(() => !shows("CopyMainView"));
  await press("challengeBtn");
  // The second fight opens without a question. The 80 diamonds are all that was spent from before
  // the first challenge up to this point.
  expect([shows("CopyMainView"), diamonds - held(Id.DIAMOND)]).toEqual([true, 80]);
});

test("the countdown brings a key, and the next day the daily reward", async () => {
  const { get, skip, toTower } = await begin({ player: withoutKeys });
  // Button and red dot are read together, as both must follow the same state of the daily reward.
  const reward = () => [shows("SoulCopy/rewardBtn"), isDotLit(RedDef.Red_Soul_Copy_Daily_Reward)];
  await toTower();
  // Takes today's reward first, so that its return can be seen the next day.
  await get("SoulCopy/rewardBtn");
  expect(reward()).toEqual([false, false]);
  expect(text("SoulCopy/recoverTimeLabel")).toMatch(/^03:59/);
  // Four hours bring the key, and the extra minute shows that the next countdown is already
  // running: 03:59 has become 03:58.
  await skip(4 * HOUR + 60_000);
  expect([held(Id.SOUL_KEY), text("SoulCopy/recoverTimeLabel")]).toEqual([1, expect.stringMatching(/^03:58/)]);

  await skip(DAY);
  // A day at one key in four hours would bring six more, yet the count ends at 5 and the countdown
  // is empty: keys stop at a limit.
  expect([...reward(), held(Id.SOUL_KEY), text("SoulCopy/recoverTimeLabel") ?? ""]).toEqual([true, true, 5, ""]);
});

test("at the top there is nothing to challenge", async () => {
  // The void keeps the assignment from returning its value, 20, out of the setup function.
  const { press, toTower } = await begin({ player: ({ souls }) => void (souls.floor = 20) });
  // Watched from before the tower opens, so the list below also proves that no other toast came.
  const toast = vi.spyOn(TipsManager, "toastText");
  await toTower();
  await press("challengeBtn");
  expect(toast.mock.calls).toEqual([[TOP_OF_THE_TOWER]]);
});

test("the ranking opens its leader's card", async () => {
  const { press, toTower } = await begin();
  await toTower();
  await press("SoulCopy/rankBtn", "SpineNodeBtn1");
  expect(shows("VisitPlayerDetailView")).toBe(true);
});
