// Whom the units attack on the maps that don't leave that to the map base.
import { IsHeroSolider, IsMonster, IsPartnerSolider, IsSummonerSolider } from "../../rules/unitKinds.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { MonsterSolider } from "../../units/MonsterSolider.ts";
import { BBattleHelper } from "../../world/BBattleHelper.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";

export interface Aiming {
  /** The target of a normal attack, in the place of the usual one. */
  target?(unit: BaseSolider): BaseSolider | null;
  /** Narrows the usual candidates of a skill. */
  skillReaches(caster: BaseSolider, candidate: BaseSolider): boolean;
}

const nearest = BBattleHelper._getMinDisSolider;

const isOthersSummon = (caster: BaseSolider, candidate: BaseSolider): boolean =>
  IsSummonerSolider(candidate) && candidate !== caster && candidate.belong2Solider !== caster;

const aimsAtHero = (caster: BaseSolider, candidate: BaseSolider): boolean =>
  IsMonster(caster) && IsHeroSolider(candidate);

/** Tower, family bosses and class transfer: all take the first monster at any distance, and wait while that one is dying. */
export const atFirstMonster: Aiming = {
  target(unit) {
    const { SoliderMonsterDic, ATeamSoliderSummonerDic, ATeamSoliderHeroDic } = BSoliderMgr.instance;
    if (IsMonster(unit)) return nearest(unit, ATeamSoliderSummonerDic) ?? nearest(unit, ATeamSoliderHeroDic);
    const first = SoliderMonsterDic.elements[0];
    return first?.isAlive ? first : null;
  },
  skillReaches: (caster, candidate) =>
    aimsAtHero(caster, candidate) ? candidate.isAlive && candidate.hp > 0 : !isOthersSummon(caster, candidate),
};

/** The world boss only ever goes for the player. */
export const atPlayerAlone: Aiming = {
  skillReaches: (caster, candidate) =>
    aimsAtHero(caster, candidate) ? candidate.isMine : !isOthersSummon(caster, candidate),
};

const PARTNER_EXTRA_REACH = 60;
const FAR_LEFT = -9_999_999;

const holdsLaneOf = (monster: BaseSolider, hero: BaseSolider): boolean =>
  hero.isAlive && hero.baseProp.counterIndex === monster.baseProp.counterIndex;

/** The guard: a monster knows only the player of its lane, and walks through when there is none. */
export const byLanes: Aiming = {
  target(unit) {
    const { SoliderMonsterDic } = BSoliderMgr.instance;
    if (IsMonster(unit)) return keeperOfLane(unit);
    if (!IsPartnerSolider(unit)) return nearest(unit, SoliderMonsterDic);
    const owner = unit.belong2Solider;
    return owner?.inBattle ? nearest(owner, SoliderMonsterDic, PARTNER_EXTRA_REACH) : null;
  },
  skillReaches: (caster, candidate) => !aimsAtHero(caster, candidate) || holdsLaneOf(caster, candidate),
};

function keeperOfLane(monster: MonsterSolider): BaseSolider | null {
  for (const hero of BSoliderMgr.instance.ATeamSoliderHeroDic.elements) if (holdsLaneOf(monster, hero)) return hero;
  if (monster.isMoveToLastInGuardTeam) return null;
  monster.isMoveToLastInGuardTeam = true;
  monster.AutoSkill = monster.allowSkill = monster.isAutoAttack = monster.isAllowAttack = false;
  BBattleHelper.SetMonsterMoveToTarget(monster, FAR_LEFT);
  return null;
}
