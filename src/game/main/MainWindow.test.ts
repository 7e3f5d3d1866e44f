/*
 * Plays the main screen inside a running idle battle and checks what a player would see or what
 * stays registered behind it. A test starts its own game with `idleGame`, then acts through taps,
 * dispatched events or overridden battle values, and waits with `until` for the screen to catch
 * up. Results are read from the controller's view, from window names and from `held()`, whose
 * lines name running timers and listeners. The order inside a test matters, since later
 * expectations build on the panel, window or setting that earlier steps left behind.
 */
import { expect, onTestFinished, test } from "vitest";
import { held } from "../../../sandbox/testkit/framework.ts";
import { idleGame } from "../../../sandbox/testkit/idleGame.ts";
import { logIn } from "../../../sandbox/tour/launch.ts";
import { HangUpState } from "../../battle/manager/battleKinds.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { BattlePropertyType, GeneralItemId } from "../../config/enums.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { capture } from "../../engine/core/route.ts";
import { TouchType } from "../../engine/input/TouchEvent.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { find, seen, shows } from "../../engine/testing.ts";
import { Label } from "../../engine/text/Label.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { BASEINFOSETTINGTYPE } from "../common/card/BaseInfoPanelModel.ts";
import { ProxyPowerSaving } from "../powerSaving/PowerSavingWindow.ts";
import type { MainController } from "./MainWindow.ts";
import { mainModels } from "./mainModels.ts";

/**
 * Looks the controller up at each call instead of keeping it, because a logout closes the main
 * window and a login opens it again. The `!` only satisfies the compiler, so the window has to
 * exist by then.
 */
const main = (): MainController => UIModuleManager.GetCtrl<MainController>("MainView")!;
const isOpen = (window: string): boolean => UIModuleManager.isOpen(window);
/**
 * A precision of -1 allows a difference below 10 / 2 = 5 in each direction: 104 matches an
 * expected 100, 105 does not.
 */
const near = ({ x, y }: Vec2) => ({ x: expect.closeTo(x, -1), y: expect.closeTo(y, -1) });
/**
 * Enough attack and life to win fights without waiting long. The test of the lost boss spreads
 * these values and puts the attack to 0.
 */
const strong = { [BattlePropertyType.LAST_ATK]: 1e6, [BattlePropertyType.LAST_HP]: 1e9 };

test("the screen follows the idle battle: loot flies, experience grows, a won boss brings the transition", async () => {
  const game = await idleGame();
  game.override(strong);
  const { view } = main();
  // The first texts are kept because the wait below asks only that both have changed, not by how
  // much, which would depend on the loot.
  const [experience, coins] = [view.userExpLabel.string, find("Label@currencyLabel", view.goldItem)];
  const coinsAtFirst = coins.getComponent(Label)!.string;
  await game.until(() => seen("MainView/UI_FlyCoinItem"));
  await game.until(() => view.userExpLabel.string !== experience && coins.getComponent(Label)!.string !== coinsAtFirst);
  // The mask alone is not enough: exactly one child must stand in `GuochangRolePos` too. A boss
  // has to be reached and beaten before that, hence a limit far above the others.
  await game.until(() => shows(view.GuochangMask) && view.GuochangRolePos.children.length === 1, 300);
  await game.until(() => view.BattleBlackScreen.opacity === 0, 5);
  expect(view.userLvLabel.string).toBe(`Lv.${game.player.role.level}`);
});

test("loot starts where it lay and lands on its counter, with the box panel hidden and shown", async () => {
  const game = await idleGame({ account: "veteran" });
  const { view } = main();
  // Sends one loot event by hand and follows the node that it brings: `from` is read as soon as
  // the node is found, `to` after `seconds`, which must be long enough for the landing but end
  // before the node is gone.
  const flight = async (itemId: number, prefab: string, seconds: number) => {
    await game.until(() => !seen(`MainView/${prefab}`));
    const worldPosition = BSoliderMgr.instance.HeroSolider!.node.worldPosition;
    // Nodes that are already children are remembered, so that `arrived` cannot pick one left from
    // an earlier flight with the same name.
    const before = new Set(main().node.children);
    vemo.message.dispatchEvent(GameEvent.BattleItemCollect, { itemId, worldPosition, index: 5, delay: 0.6 });
    const arrived = () => main().node.children.find((node) => node.name === prefab && !before.has(node));
    await game.until(arrived, 1);
    const node = arrived()!;
    const from = node.worldPosition;
    await game.wait(seconds);
    return { from, to: node.worldPosition };
  };
  const hidden = await flight(GeneralItemId.RADISH, "UI_FlyBoxItem", 2.4);
  expect(hidden.to).toMatchObject(near(seen("menuBtnItemBox")!.worldPosition));
  // Precision -2 allows a difference below 50, so a start between 540 and 640 passes.
  expect(hidden.from.y).toBeCloseTo(590, -2);
  // Opens the panel, which changes the target of the same item: `boxKeys` in the controller
  // answers with the tab while the panel is hidden and with the box once it is shown.
  await game.visitor.tap("menuBtnItemBox");
  const shown = await flight(GeneralItemId.RADISH, "UI_FlyBoxItem", 2.4);
  expect(shown.to).toMatchObject(near(view.BoxNode.worldPosition));
  // With the panel open the start must lie 200 higher, here to within 5, so a flight that began at
  // a fixed place would fail.
  expect(shown.from.y).toBeCloseTo(hidden.from.y + 200, -1);
  const diamond = await flight(GeneralItemId.DIAMOND, "UI_FlyCoinItem", 1.5);
  expect(diamond.to).toMatchObject(near(find("Sprite@currencyIcon", view.diamondItem).worldPosition));
});

test("the buttons open their windows, and a tap on the battle closes the box panel", async () => {
  const { visitor } = await idleGame({ account: "veteran" });
  const { view } = main();
  // One of these parts may be a component and another a plain node. A component is measured
  // through its `node`, a node directly.
  const heights = () =>
    [view.missionBtn, view.BattleSkillBackground].map((part) => ("node" in part ? part.node : part).worldPosition.y);
  const atFirst = heights();
  await visitor.tap("menuBtnItemBox");
  expect([main().isShowBottomView, heights()]).toEqual([true, [177, 644]]);
  // This tap must leave the panel open. The next one, at (360, 900), closes it and brings both
  // parts back to the heights they had at first.
  await visitor.tapAt({ x: 14, y: 450 });
  expect(main().isShowBottomView).toBe(true);
  await visitor.tapAt({ x: 360, y: 900 });
  expect([main().isShowBottomView, heights()]).toEqual([false, atFirst]);

  const ways = [
    ["onlineRewardsBtn", "HookView"],
    ["speedBtn", "HookSpeedUpPopup"],
    ["optionalBtn", "OptionalGiftListView"],
    ["goldItem", "MaterialObtainView"],
  ] as const;
  for (const [button, window] of ways) {
    await visitor.tap(button);
    await visitor.until(window, 2);
    // The window has to go before the next round, or it could take the tap meant for the next
    // button.
    await visitor.closePopUps();
  }
});

test("a lost boss brings the dark and the defeat window, and the fight goes on behind it", async () => {
  const game = await idleGame({ player: ({ idle }) => Object.assign(idle, { loops: true }) });
  // The later key wins over the spread, so the attack is 0 while the life stays at 1e9. The boss
  // is thus not beaten before the test itself ends the hero's life.
  game.override({ ...strong, [BattlePropertyType.LAST_ATK]: 0 });
  game.map.ToBoss();
  // Both conditions are needed: taking the hero's life before the boss fight has begun would not
  // count as a loss to the boss.
  await game.until(() => game.progress.IsBoss && game.state === HangUpState.Battle);
  game.hero.hp = 0;
  const { view } = main();
  await game.until(() => view.BattleBlackScreen.opacity === 255, 2);
  await game.visitor.until("BattleFailedView", 2);
  // A defeat uses the black screen without the transition mask that a victory shows.
  expect(shows(view.GuochangMask)).toBe(false);
  await game.until(() => view.BattleBlackScreen.opacity === 0 && game.state === HangUpState.Battle, 10);
  // The window is still open although the battle already runs again, now in a loop, so the fight
  // does not wait for the player to close it.
  expect([game.progress.IsLoop, isOpen("BattleFailedView")]).toEqual([true, true]);

  await game.visitor.closePopUps();
  ProxyPowerSaving.Open();
  await game.until(() => isOpen("PowerSavingView"));
  vemo.message.dispatchEvent(BattleEvent.Long_BattleLoseUIEvent);
  // That a window stays away cannot be awaited, so the test gives it time to appear and then
  // looks. The same holds for the shorter wait below.
  await game.wait(1);
  game.map.ToBoss();
  await game.wait(0.5);
  expect([isOpen("BattleFailedView"), isOpen("BattleVsView")], "over a window that hides the fight").toEqual([
    false,
    false,
  ]);
});

test("the card's switches and a new name take effect at once", async () => {
  const { visitor } = await idleGame({ account: "veteran" });
  // The last entry is turned round: it is true while the activity timer is not running. Switching
  // three sounds and shakes off and power saving on therefore turns all four values from true to
  // false.
  const effects = () => [
    vemo.audio.switchMusic,
    vemo.audio.switchEffect,
    vemo.audio.switch_shake,
    !held().includes("timer: Game.CheckUserIsActive"),
  ];
  expect(effects()).toEqual([true, true, true, true]);
  for (const name of ["featureBtn", "FigureBtn", "ToggleSetting"]) await visitor.tap(name);
  for (const name of ["Music", "MusicEffect", "Shake", "PowerSaving"]) await visitor.tap(`Switch${name}`);
  expect(effects()).toEqual([false, false, false, false]);

  for (const name of ["ToggleRole", "BtnChangeName"]) await visitor.tap(name);
  await visitor.type("InputStr", "Pip");
  await visitor.tap("BtnOK");
  await visitor.until(() => main().view.userNameLabel.string === "Pip", 2);
});

test("a new language reaches what the screen has already written", async () => {
  await idleGame({ account: "veteran" });
  // Registered before the language changes, so Chinese comes back even if an expectation fails.
  // The manager is one shared instance, and later tests would otherwise start in English.
  onTestFinished(() => LocalizationManager.instance.ChangeLanguage("cn"));
  const { missionInfoRichText, FuncPreviewDes, mountNode } = main().view;
  const mount = find("Label@nameLabel", mountNode).getComponent(Label)!;
  // The range covers the common Chinese characters, so true means that a label still holds
  // Chinese. Nothing is tapped or reopened between the two checks: the labels must be rewritten by
  // the change itself.
  const written = () => [missionInfoRichText, FuncPreviewDes, mount].map((label) => /[一-鿿]/.test(label.string));
  expect(written()).toEqual([true, true, true]);
  LocalizationManager.instance.ChangeLanguage("en");
  expect(written()).toEqual([false, false, false]);
});

test("the box looks at what was tapped last, and then away again", async () => {
  const game = await idleGame({ account: "veteran" });
  await game.visitor.tap("menuBtnItemBox");
  // The gaze is read from track 1 of the skeleton. Undefined means that nothing plays there, which
  // is how looking away again shows.
  const gaze = () => find("Skeleton@boxSkeleton", main().node).getComponent(Skeleton)!.getCurrent(1)?.clip.name;
  await game.visitor.tapAt({ x: 14, y: 450 });
  expect(gaze()).toBe("look_left");
  await game.until(() => gaze() === undefined, 3);
});

test("after a forced logout during power saving, the next login starts afresh and hears each event once", async () => {
  const { visitor } = await idleGame({ account: "veteran" });
  // Keeps one line for each listener of the two controllers, so a listener registered twice would
  // show as an extra line when the lists are compared.
  const listeners = () => held().filter((line) => /^listener: (Main|Navigation)Controller/.test(line));
  const atFirst = listeners();
  await visitor.tap("menuBtnItemBox");
  models.BaseInfoPanelModel.changeSetting(BASEINFOSETTINGTYPE.POWERSAVING, true);
  await visitor.tap("featureBtn");
  await visitor.tap("PowerSavingBtn");
  await visitor.until(() => isOpen("PowerSavingView"));
  // The activity timer is dropped while the power saving window is open, so the logout comes at a
  // moment when it is not running.
  expect(held()).not.toContain("timer: Game.CheckUserIsActive");

  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await visitor.until(() => !isOpen("MainView"));
  expect([listeners(), vemo.gui.root.hasListener(capture(TouchType.end))]).toEqual([[], false]);
  await logIn(visitor, "veteran");
  await visitor.answered();
  // Guards the comparison below: if the pattern matched nothing, two empty lists would be equal
  // and prove nothing.
  expect(atFirst.length).toBeGreaterThan(30);
  // The box panel was opened before the logout and must be hidden again, so its state may not
  // outlive the login.
  expect([listeners(), mainModels.EquipmentModel.getMainBoxIsShow()]).toEqual([atFirst, false]);
  expect(held()).toContain("timer: Game.CheckUserIsActive");
});
