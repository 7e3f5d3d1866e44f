// The whole game with its battles: a new class reaches the idle hero, and a trial is fought for it.
import { expect, test } from "vitest";
import { atTitle, completeTitle } from "../../../sandbox/features/classes/fixtures.ts";
import { type Player, VETERAN } from "../../../sandbox/server/index.ts";
import { HeroClass, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { idleGame } from "../../../sandbox/testkit/idleGame.ts";
import { shows, wholeGame } from "../../../sandbox/testkit/wholeGame.ts";
import { logIn } from "../../../sandbox/tour/launch.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { AppearanceEnum, CopyTypeEnum, EquipPartEnum, WeaponType } from "../../config/openEnums.ts";
import { middleOf } from "../../engine/testing.ts";
import { Button, DataCache, GameEvent, models, vemo } from "../../game/kit.ts";

/**
 * Cards are named after their copy type, so the name is built from the enum and follows it.
 */
const trialCard = `CopyItem${CopyTypeEnum.FACTION_TRANSFER}`;
const toStep = ["menuBtnItemRole", "factionToggle", "evolutionBtn"];

test("the idle hero has the body, weapon and skill of his new class, whatever looks were chosen", async () => {
  const game = await idleGame({
    account: VETERAN,
    player(player) {
      atTitle(1, { complete: true })(player);
      // Chooses the explorer's body and a sword as looks before the transfer. If these choices
      // outlived it, the second check would still find the explorer and the sword.
      const [sword] = player.equipment.handbook.get(EquipPartEnum.WEAPON)!.ids;
      player.worn.chosen.set(AppearanceEnum.FACTION, HeroClass.EXPLORER).set(AppearanceEnum.WEAPON, sword!);
    },
  });
  // Read anew on each call, since the transfer may replace the hero's properties. The figure holds
  // only a weapon id, so its type is looked up in the handbook.
  const hero = () => {
    const { soliderFigure, activeSkills } = game.hero.baseProp;
    const weapon = DataCache.tables.TbEquipHandbook.get(soliderFigure?.weaponId ?? 0);
    return [soliderFigure?.factionId, weapon?.weaponType, activeSkills[0]?.id];
  };
  expect(hero()).toEqual([HeroClass.EXPLORER, WeaponType.SWORD, Skill.ACORN_VOLLEY]);
  for (const name of [...toStep, "factionToggle3", "sureBtn"]) await game.visitor.tap(name);
  await game.visitor.wait(1);
  expect(hero()).toEqual([HeroClass.ARCHER, WeaponType.BOW, Skill.LEAF_ARROWS]);
});

async function beforeTrial(player: (player: Player) => void, account = VETERAN) {
  const game = await wholeGame({ battle: true, account, player });
  // Starts the trial from its card and waits for the view named by the caller, which is how one
  // helper serves both a victory and a defeat.
  const fight = async (until: string): Promise<void> => {
    for (const name of [trialCard, "challengeButton"]) await game.tap(name);
    await game.until(until, 60);
    await game.wait(1.5);
  };
  // Pairs the client's title with the server's level in the trial, so a mismatch between the two
  // sides shows in one comparison.
  const progress = () => [models.TitleModel.getTitleId(), game.player.copies.levelIn(CopyTypeEnum.FACTION_TRANSFER)];
  return { ...game, fight, progress };
}

test("a trial waits for its title; won, it leads to the transfer, which waits also over a new login", async () => {
  const { tap, wait, until, visitor, player, fight, progress } = await beforeTrial(atTitle(3));
  // Jumps to the trial while its title is incomplete. The card can be opened, but the challenge
  // button must not react.
  vemo.message.dispatchEvent(GameEvent.JumpToUncharted, CopyTypeEnum.FACTION_TRANSFER);
  await tap(trialCard);
  await until("challengeButton");
  expect(nodeNamed("challengeButton")?.getComponent(Button)?.interactable).toBe(false);
  await tap("CopyReadyEnterView/exitBtn");

  // Completes the title on the server only; the client finds out through the request that comes
  // with opening the title window.
  completeTitle(player);
  // The title window asks anew, and has the step by then.
  for (const name of [...toStep, "TitleView/evolutionBtn"]) await tap(name);
  await fight("RewardsView");
  // The transfer has opened by itself below the reward. Who taps that away twice chooses nothing there.
  const below = middleOf(nodeNamed("sureBtn")!);
  for (const gap of [0.4, 0.5]) {
    await visitor.tapAt(below, true);
    await wait(gap);
  }
  // Title 4 and trial level 1 are reached, and the choice of classes is still open, so neither tap
  // has confirmed it.
  expect([progress(), shows("PreviewToggle2"), shows("passedNode")]).toEqual([[4, 1], true, true]);

  // Logging out and in again shows that the pending transfer is kept by the server. It is then
  // finished without another fight, as the trial level of 1 at the end confirms.
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await logIn(visitor, VETERAN);
  await visitor.closePopUps();
  for (const name of [...toStep, "PreviewToggle2", "sureBtn"]) await tap(name);
  expect([models.FactionModel.getFactionName(), progress()]).toEqual(["辣椒剑客", [4, 1]]);
});

test("a lost trial changes nothing", async () => {
  const { tap, fight, progress } = await beforeTrial((player) => {
    // A level 20 newcomer has a completed title but is meant to lose, since the fight below waits
    // for the defeat view.
    player.role.level = 20;
    atTitle(3, { complete: true })(player);
  }, "newcomer");
  for (const name of toStep) await tap(name);
  await fight("BattleFailedView");
  // Title 3 and trial level 0 are the values from before the fight, and no transfer window has
  // opened.
  expect([progress(), shows("FactionTransferView")]).toEqual([[3, 0], false]);
});
