// The whole game: what is put on in the window reaches the idle hero, the dots and the other players.
import { expect, test } from "vitest";
import { post } from "../../../sandbox/features/chat/channels.ts";
import { lookItem } from "../../../sandbox/features/looks/rows.ts";
import { briefOf, figureOf, grant, item, VETERAN } from "../../../sandbox/server/index.ts";
import { patternOf } from "../../../sandbox/tables/world/looks/fashions.ts";
import { Appellation, Artifact, Bubble, Fashion, Wing } from "../../../sandbox/tables/world/looks/ids.ts";
import { dotCount } from "../../../sandbox/testkit/dots.ts";
import { idleGame } from "../../../sandbox/testkit/idleGame.ts";
import { shows, text, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { logIn } from "../../../sandbox/tour/launch.ts";
import { nodeNamed, shownIn } from "../../../sandbox/tour/screen.ts";
import { ChatChannel, ChatType, AppearanceEnum as Slot } from "../../config/openEnums.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { AppearanceHelper } from "../../game/common/looks/AppearanceHelper.ts";
import { DataCache, GameEvent, models, RedDef, vemo } from "../../game/kit.ts";
import { fashionTotals } from "./fashionValues.ts";

/**
 * Taps that lead from the main screen to the looks window.
 */
const toLooks = ["featureBtn", "FeatureView/avatarFrame", "BtnChangeFaction"];
/**
 * Names a cell of the list by its position, counted from 0.
 */
const look = (index: number) => `qualityBorderSprite[${index}]`;

// Follows one fashion from locked to taken off and compares labels, dots and the server's figure
// on the way.
test("a fashion is unlocked, raised, worn and taken off, and the properties sum it", async () => {
  const { tap, wait, player } = await wholeGame({ way: [...toLooks, look(2)] });
  // Adds up the properties, in hundredths of a percent, as the property window would list them.
  const total = () => fashionTotals().reduce((sum, [, value]) => sum + value, 0);
  // Taken while the fashion is locked, when it still adds 0.
  const before = total();
  // 15 patterns are held and 10 are needed, so the fashion can be unlocked and lights one dot.
  expect([text("curValue"), text("countLabel"), dotCount(RedDef.Red_Figure_Appearance_Tab)]).toEqual([
    "1.05%",
    "15/10",
    1,
  ]);
  for (const name of ["unlockBtn", "upgradeBtn", "fasionWearBtn"]) await tap(name);
  // Unlocking and raising use up the 15 patterns. The sum grows by the full 150, which is the 1.5%
  // on the label, and not by the step from 1.05%, since the locked fashion had counted as 0.
  expect([text("curValue"), text("countLabel"), total() - before]).toEqual(["1.5%", "0/10", 150]);
  // Four patterns are short of the ten needed, so the label must follow the backpack while the dot
  // stays dark.
  grant(player, [item(patternOf(Fashion.BERRY), 4)]);
  await wait(0.5);
  expect(text("countLabel")).toBe("4/10");
  expect([figureOf(player).fashionId, dotCount(RedDef.Red_Figure_Appearance_Tab)]).toEqual([Fashion.BERRY, 0]);
  // Cell 0 is the entry with id 0, so wearing it empties the fashion slot.
  for (const name of [look(0), "fasionWearBtn"]) await tap(name);
  // The empty entry counts as worn like any look, and it has no properties to show.
  expect([figureOf(player).fashionId, shows("fashionWearedBtn"), shows("propertyBg")]).toEqual([0, true, false]);
  // A retired fashion is not offered, whatever the backpack holds.
  grant(player, [item(patternOf(Fashion.SNOWMAN), 99)]);
  // Moves to another tab first, then checks that the 99 patterns lit nothing.
  await tap("weaponToggle");
  expect(dotCount(RedDef.Red_Figure_Appearance_Tab)).toBe(0);
});

test("the idle hero wears each look in turn, as others see him, and leaves what may be left", async () => {
  const game = await idleGame({ account: VETERAN });
  // The order matters: a step starts on the screen that the one before left, so a lone
  // unWearButton takes off the look just put on.
  const steps = [
    [["factionToggle", look(0), "wearButton"], { factionId: 1 }],
    [["mountToggle", look(0), "wearButton"], { mountId: 1 }],
    [["unWearButton"], { mountId: 0 }],
    [["weaponToggle", "artifactToggle", look(0), "wearButton"], { artifactId: Artifact.LANTERN }],
    [["unWearButton"], { artifactId: 0 }],
    [["jewelryToggle", "faceToggle", look(1), "wearButton"], { faceId: 0 }],
    [["baseToggle", look(1), "wearButton"], { mountId: 2 }],
    [["unWearButton"], { mountId: 0 }],
    [["backToggle", look(0), "wearButton"], { backId: Wing.DRAGONFLY }],
    [["unWearButton"], { backId: 0 }],
  ] as const;
  // The window is opened once and stays open through the steps.
  for (const name of toLooks) await game.visitor.tap(name);
  for (const [taps, worn] of steps) {
    for (const name of taps) await game.visitor.tap(name);
    // The same partial figure is expected twice, on the idle hero in the client and in what the
    // server gives out. Fields that the step does not name are ignored.
    expect([game.hero.baseProp.soliderFigure, figureOf(game.player)]).toMatchObject([worn, worn]);
  }
  // Weapon and head ids are read from the server instead of being written down here.
  for (const [tab, field] of [
    ["weaponToggle", "weaponId"],
    ["jewelryToggle", "headId"],
  ] as const) {
    // The head list starts with the default and the empty entry, so its first real look is cell 2.
    // The weapon list has no empty entry, so there it is cell 1.
    for (const name of [tab, look(field === "headId" ? 2 : 1), "wearButton"]) await game.visitor.tap(name);
    const id = game.player.worn.chosen.get(field === "headId" ? Slot.HEAD : Slot.WEAPON);
    // The id must be above 0, which rules out the default and the empty entry. These kinds have no
    // takeOff, so the window shows the worn mark and not the take-off button.
    expect([id! > 0, game.hero.baseProp.soliderFigure?.[field], shows("wearedButton")]).toEqual([true, id, true]);
  }
  // A net is no part of the figure that the steps compare, so it is checked through the helper and
  // the server's own record.
  for (const name of ["baseToggle", "magicNetToggle", "wearButton"]) await game.visitor.tap(name);
  expect(AppearanceHelper.getMagicNetId()).toBe(1);
  await game.visitor.tap("unWearButton");
  expect(game.player.magicNet.wornId).toBe(0);

  // Resetting is asked of the model directly, without a tap. The client has to report the default
  // first, and then the server may hold no chosen weapon.
  models.AppearanceModel.reSetWeapon();
  await game.until(() => AppearanceHelper.getUseDefault(Slot.WEAPON), 2);
  expect(game.player.worn.chosen.has(Slot.WEAPON)).toBe(false);
});

test("a look that is put on as the connection breaks is seen on the hero when that is back", async () => {
  const game = await idleGame({ account: VETERAN });
  // The look changes on the server with no tap in the client, and the connection drops straight
  // after, with no wait in between.
  game.player.town.change(() => game.player.looks.wear(Slot.FASHION, Fashion.FROG));
  game.stage.server.drop();
  // Polls the hero, since the fashion can reach him at some moment after the reconnection.
  await game.until(() => game.hero.baseProp.soliderFigure?.fashionId === Fashion.FROG, 8);
});

// Guards the rule that a tab starts from its first list at the worn look.
test("a tab that is shown again acts on the worn look, not on the one that was left selected", async () => {
  const { tap } = await wholeGame({ way: [...toLooks, "baseToggle"] });
  // The name of the worn mount, read before anything else is selected.
  const worn = text("nameLabel");
  // Selects the fifth entry of the wings, leaves for another tab and comes back.
  for (const name of ["backToggle", look(4), "weaponToggle", "baseToggle"]) await tap(name);
  // The take-off button shows only for a worn look, so it proves that the choice moved back
  // together with the name.
  expect([text("nameLabel"), shows("unWearButton")]).toEqual([worn, true]);
});

test("a new frame lights the dots, also after a new login, until it is selected; others see what is worn", async () => {
  const { tap, wait, visitor, player } = await wholeGame({
    account: "newcomer",
    // void drops the value of the assignment, so the callback returns nothing.
    player: ({ role }) => void (role.level = 9),
  });
  // The dot on the tab and the one on the settings are expected to go on and off together.
  const dots = () => [RedDef.Red_Figure_AvatarFrame_Tab, RedDef.Red_Figure_Setting].map(dotCount);
  // One item each for a frame, an appellation and a bubble.
  grant(
    player,
    [5, Appellation.NO_UMBRELLA, Bubble.HONEY].map((id) => item(lookItem(id))),
  );
  await wait(1);
  // Logging out and in again shows that the dots do not depend on what the client remembered.
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await logIn(visitor, "newcomer");
  await visitor.closePopUps();
  expect(dots()).toEqual([1, 1]);
  for (const name of [...toLooks, "personalityToggle", "wearButton", "avatarToggle"]) await tap(name);
  // Opening the list of frames is not enough: it selects the worn frame, and the new one is still
  // unseen.
  expect(dots()).toEqual([1, 1]);
  // Tapping cell 1 selects the new frame, which clears its flag; the rest puts on frame and
  // bubble.
  for (const name of [look(1), "wearButton", "bubbleToggle", look(1), "wearButton"]) await tap(name);
  // The dots are out, and the brief that others receive carries the three new looks.
  expect([dots(), briefOf(player)]).toMatchObject([
    [0, 0],
    { avatarFrameId: 5, appellationId: Appellation.NO_UMBRELLA, chatBubbleId: Bubble.HONEY },
  ]);
  for (const name of ["titleToggle", "unWearButton"]) await tap(name);
  // An appellation may be left, and 0 then stands for none.
  expect(briefOf(player).appellationId).toBe(0);
});

test("another account sees frame, appellation and bubble in the chat", async () => {
  const { wait, visitor, player } = await wholeGame({ way: [...toLooks, "personalityToggle"] });
  // The first wearButton acts on the appellation that the tab opens with; frame and bubble are
  // chosen by cell.
  const dressing = ["wearButton", "avatarToggle", look(2), "wearButton", "bubbleToggle", look(1), "wearButton"];
  for (const name of dressing) await visitor.tap(name);
  // Clears older messages, so the pictures found later cannot come from them.
  player.town.chat.histories.clear();
  player.town.change(() => post(player, ChatChannel.WORLD, ChatType.TEXT, "How do I look?"));
  const { avatarFrameId = 0, appellationId = 0, chatBubbleId = 0 } = briefOf(player);
  // The fallback of 0 would fail here, so a brief that lacks one of the ids cannot pass unnoticed.
  // Ids of 1 are ruled out as well.
  expect(Math.min(avatarFrameId, appellationId, chatBubbleId)).toBeGreaterThan(1);

  // The second account reads the chat in the same client, so the pictures must come from what the
  // server sent about the writer.
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await logIn(visitor, "newcomer");
  await visitor.closePopUps();
  for (const name of ["chatBtn", "menuItem[1]"]) await visitor.tap(name);
  await wait(0.5);
  const { TbAvatarFrame, TbAppellation, TbChatBubble } = DataCache.tables;
  // Nodes without a sprite or a picture give undefined, which the comparison below passes over.
  const pictures = shownIn(nodeNamed("ChatView")!).map((node) => node.getComponent(Sprite)?.spriteFrame?.name);
  // Asks only that the three pictures are among those shown, in whatever order.
  expect(pictures).toEqual(
    expect.arrayContaining([
      TbAvatarFrame.get(avatarFrameId)!.icon,
      TbAppellation.get(appellationId)!.titleIcon,
      TbChatBubble.get(chatBubbleId)!.chatIcon,
    ]),
  );
});

test("the veteran hears of the frame that his last title brought while he was away", async () => {
  await wholeGame();
  // Among these three frames only number 4 still has its mark as new.
  expect([2, 3, 4].map((id) => models.AppearanceModel.checkItemRed(id))).toEqual([false, false, true]);
});
