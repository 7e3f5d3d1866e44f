// The whole game: what is chosen on the screens fights behind them.
import { expect, test, vi } from "vitest";
import { grant, item, type Player } from "../../../sandbox/server/index.ts";
import { cardItem } from "../../../sandbox/tables/world/battle/collections.ts";
import { Partner, Skill } from "../../../sandbox/tables/world/battle/ids.ts";
import { partnerItem } from "../../../sandbox/tables/world/battle/partners.ts";
import { idleGame } from "../../../sandbox/testkit/idleGame.ts";
import { BattleSkillItemController } from "../../battle/view/skillBar/BattleSkillItem.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { models, vemo } from "../../game/kit.ts";

/**
 * Sets up a player who owns one card and one partner but has put on neither, so each test decides
 * when that happens. Role level 5 is what the toast for the first slot asks for.
 */
function collector(player: Player): void {
  player.role.level = 5;
  player.idle.standAt(103);
  grant(player, [item(cardItem(Skill.PINE_CONE), 1), item(partnerItem(Partner.OTTER), 1)]);
}

/**
 * Both skill events are recorded as argument lists with the skill's id in second place.
 */
const isPineCone = (cast: unknown): boolean => Array.isArray(cast) && cast[1] === Skill.PINE_CONE;

test("a card that is put on is cast, and a partner comes, attacks and goes with its plan", async () => {
  const game = await idleGame({ player: collector });
  const { tap } = game.visitor;
  const skills = () => game.hero.baseProp.activeSkills.map(({ id }) => id);
  const partners = () => BSoliderMgr.instance.ATeamSoliderPartnerDic.elements.filter((one) => one.isAlive);
  const casts = game.heard(BattleEvent.SoliderSkillInFullCdEvent);
  for (const name of ["menuBtnItemRole", "skillToggle", "putOnBtn"]) await tap(name);
  expect(skills()).toContain(Skill.PINE_CONE);
  const bar = vemo.gui.root.getComponentsInChildren(BattleSkillItemController);
  expect(bar[1]?.data).toMatchObject({ skillId: Skill.PINE_CONE, isUnlock: true });
  await game.until(() => casts.some(isPineCone), 60);
  // A change of the plan doesn't make it look ready.
  const cooling = game.heard(BattleEvent.SoliderNewSkillInPlayCdEvent);
  // The listener was added after the first cast, so a cooldown heard now comes with the changed
  // plan and isn't the start of that cast.
  await tap("putOnOneKeyBtn");
  expect(cooling.some(isPineCone)).toBe(true);

  for (const name of ["menuBtnItemPartner", "putOnBtn"]) await tap(name);
  await game.until(() => partners().length === 1, 3);
  expect(partners()[0]?.uid).toBe(game.player.partners.idOf(Partner.OTTER));
  const attacks = vi.spyOn(partners()[0]!, "OnAtk");
  await game.until(() => attacks.mock.calls.length > 0, 60);
  // Nothing was put into the second plan, so switching there clears the field; the first plan
  // still has its partner on the way back.
  for (const name of ["PlantDropdownBtn_VButton", "PlantDropdownItem_2"]) await tap(name);
  await game.until(() => partners().length === 0, 3);
  for (const name of ["PlantDropdownBtn_VButton", "PlantDropdownItem_1"]) await tap(name);
  await game.until(() => partners().length === 1, 3);
  await tap("slotOffBtn");
  await game.until(() => partners().length === 0, 3);
});

test("what was put on as the connection broke fights when that is back", async () => {
  const game = await idleGame({ player: collector });
  game.player.town.change(() => {
    game.player.skills.putOnBest();
    game.player.partners.putOnBest();
  });
  // The change comes before the drop and no tap announces it, so the client has to notice it by
  // comparing its slots with the fresh info after reconnecting.
  game.stage.server.drop();
  await game.until(() => BSoliderMgr.instance.ATeamSoliderPartnerDic.size === 1, 8);
  expect(game.hero.baseProp.activeSkills.map(({ id }) => id)).toContain(Skill.PINE_CONE);
});

test("a delay holds the first cast back when the hero is next built", async () => {
  const game = await idleGame({
    player(player) {
      collector(player);
      player.skills.putOnBest();
    },
  });
  const casts = game.heard(BattleEvent.SoliderSkillInFullCdEvent);
  async function secondsToFirstCast(delay: number): Promise<number> {
    const delays = game.hero.baseProp.activeSkills.map(({ id }) => (id === Skill.PINE_CONE ? delay : 0));
    models.SkillSettingModel.setData(1, delays);
    // Taken before the map is disposed, because the wait below needs the old object to tell the
    // new hero from the previous one.
    const before = game.hero.baseProp;
    game.map.Dispose();
    game.map.Init();
    await game.until(() => ![undefined, before].includes(BSoliderMgr.instance.HeroSolider?.baseProp), 20);
    const built = game.seconds;
    // Emptied in place, since the listener keeps adding to this same array; a cast of the old hero
    // would end the wait at once.
    casts.length = 0;
    await game.until(() => casts.some(isPineCone), 60);
    return game.seconds - built;
  }
  expect(await secondsToFirstCast(0)).toBeLessThan(9);
  // The bounds don't overlap: a first cast at 8 seconds passes the check above and fails this one,
  // so the delay must make the difference.
  expect(await secondsToFirstCast(10)).toBeGreaterThan(9.9);
});
