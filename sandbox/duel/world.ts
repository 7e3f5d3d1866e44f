/**
 * The world in which the sandbox's duels are fought, by the client's own units and rules. These live in singletons, so this
 * file is never imported as it is: `features/arena/duel.ts` runs it apart, with a second instance of all that it imports.
 */
import { BattleConst } from "../../src/battle/manager/BattleConst.ts";
import { SkillTargetType, SoliderTeamType, SoliderType } from "../../src/battle/manager/battleKinds.ts";
import type { PlayerData } from "../../src/battle/manager/records.ts";
import { ConvertBattlePlayerResult } from "../../src/battle/manager/serverRecords.ts";
import type { CastSkill } from "../../src/battle/rules/skills/ASkillPlayer.ts";
import { IsSummonerSolider } from "../../src/battle/rules/unitKinds.ts";
import type { BaseSolider } from "../../src/battle/units/BaseSolider.ts";
import { HeroSolider } from "../../src/battle/units/HeroSolider.ts";
import { soliderClasses } from "../../src/battle/units/soliderClasses.ts";
import { BaseMap } from "../../src/battle/world/BaseMap.ts";
import { BBattleMgr } from "../../src/battle/world/BBattleMgr.ts";
import { BMapMgr } from "../../src/battle/world/BMapMgr.ts";
import { BSoliderMgr } from "../../src/battle/world/BSoliderMgr.ts";
import { faceToFace } from "../../src/battle/world/faceToFace.ts";
import { MapEnum } from "../../src/battle/world/mapKinds.ts";
import { BattlePropertyType } from "../../src/config/enums.ts";
import { AttackActionType, DamageActionType } from "../../src/config/openEnums.ts";
import { borrow } from "../../src/framework/slots/slots.ts";
import { vemo } from "../../src/framework/vemo.ts";
import type { BattlePlayerResult, BattleVideo, BattleVideoPlayerUnit } from "../../src/net/messages/battle.ts";
import { Minutes, wholeHp } from "./Minutes.ts";
import { FRAME, freshStage } from "./stage.ts";

export { useRows } from "./stage.ts";

export interface DuelRules {
  /** When they have run out, side B has won. The arena's limit by default. */
  readonly seconds?: number;
}

export interface Duel {
  /** Whether side A has won. */
  readonly win: boolean;
  /** What each hero has left, and had at first. */
  readonly hp: readonly [a: number, b: number];
  readonly maxHp: readonly [a: number, b: number];
  readonly video: BattleVideo;
}

const { A, B } = SoliderTeamType;
const { LAST_HP } = BattlePropertyType;
/** Far from the ids of players, and from those that the client gives its own units. */
const FIRST_MADE_UP_ID = 2n ** 50n;
/** Heroes hit hard enough for waves of monsters: with their usual health, two equals would be done in three seconds. */
const HEALTH_FACTOR = 5n;
const LOADING_FRAMES = 30;
/** A fight must end, also where the table sets no limit. */
const LONGEST_SECONDS = 600;

let minutes: Minutes | undefined;
let fallen: BaseSolider | undefined;
let onFall = (): void => {};

const heroAgainst = ({ baseProp }: BaseSolider): HeroSolider | undefined =>
  BSoliderMgr.instance[baseProp.team === A ? "BTeamSoliderHeroDic" : "ATeamSoliderHeroDic"].elements[0];

/** A hero like any other, who tells the minutes what he casts and what hits him. */
class WatchedHero extends HeroSolider {
  private blow: { attacker: BaseSolider; skillId: number | undefined } | undefined;

  protected override cast(skill: CastSkill, blocks: boolean): void {
    const { id, targetType } = skill.config;
    const target = targetType === SkillTargetType.Enemy ? heroAgainst(this) : this;
    // The replay knows only the skills in his slots.
    if (target && this.slotOf(id)) minutes?.cast(this.uid, id, target);
    super.cast(skill, blocks);
  }

  override InjureBy(...hit: Parameters<HeroSolider["InjureBy"]>): void {
    const [attacker, kind, , skillId] = hit;
    const outer = this.blow;
    this.blow = attacker ? { attacker, skillId: kind === AttackActionType.SKILL ? skillId : undefined } : undefined;
    super.InjureBy(...hit);
    this.blow = outer;
  }

  override InjureHp(change: number, outcome: DamageActionType, _showNumber?: boolean, attacker?: BaseSolider): boolean {
    const spent = super.InjureHp(change, outcome, false, attacker);
    if (attacker && attacker === this.blow?.attacker && !IsSummonerSolider(attacker)) {
      const shown = { crit: outcome === DamageActionType.CRIT, dodge: outcome === DamageActionType.DODGE };
      minutes?.hit(this, { ...shown, actor: attacker.uid, skillId: this.blow.skillId });
    }
    return spent;
  }

  /** The first to fall has lost, whatever else is in the air. */
  override OnDead(): void {
    if (!fallen) {
      fallen = this;
      onFall();
    }
    super.OnDead();
  }
}
borrow(soliderClasses, { [SoliderType.Player]: WatchedHero });

class DuelField extends BaseMap {
  override GetNormalAttackTarget(unit: BaseSolider): BaseSolider | null {
    // Nobody shoots before the minutes are open.
    return (minutes && heroAgainst(unit)) ?? null;
  }
}

export function fight(a: BattlePlayerResult, b: BattlePlayerResult, seed: number, rules: DuelRules = {}): Duel {
  minutes = fallen = undefined;
  const step = freshStage();
  const records = recordsOf(a, b);
  const [own, other] = takeField(records, step);
  const maxHp = [wholeHp(own), wholeHp(other)] as const;
  const notes = new Minutes([own, other]);
  let result: Duel | undefined;
  const judge = (): Duel => {
    const win = fallen === other;
    const video = {
      aTeamUnits: [unitOf(records[0])],
      bTeamUnits: [unitOf(records[1])],
      winTeam: win ? A : B,
      skillActions: notes.close(win ? own : other, fallen),
    };
    minutes = undefined;
    return { win, hp: [wholeHp(own), wholeHp(other)], maxHp, video };
  };
  minutes = notes;
  onFall = () => (result = judge());

  vemo.random.setSeed(seed);
  for (const unit of [...BSoliderMgr.instance.allSoliders]) {
    unit.isAutoAttack = true;
    unit.Letsgo();
  }
  for (const hero of [own, other]) hero.allowSkill = hero.AutoSkill = true;
  const frames = ((rules.seconds ?? BattleConst.PVP_BATTLE_TIMELIMIT) || LONGEST_SECONDS) / FRAME;
  for (let frame = 1; frame <= frames && !result; frame++) {
    notes.time = frame * FRAME * 1000;
    step();
  }
  result ??= judge();
  BSoliderMgr.instance.RemoveAll();
  return result;
}

/** Partners get ids of their own, and so does the double of a hero who fights himself. */
function recordsOf(a: BattlePlayerResult, b: BattlePlayerResult): [PlayerData, PlayerData] {
  const [own, other] = [ConvertBattlePlayerResult(a, A), ConvertBattlePlayerResult(b, B)];
  for (const { propertyMap } of [own, other])
    propertyMap.set(LAST_HP, (propertyMap.get(LAST_HP) ?? 0n) * HEALTH_FACTOR);
  let id = FIRST_MADE_UP_ID;
  for (const partner of [...own.partners, ...other.partners]) partner.uid = id++;
  if (other.uid === own.uid) other.uid = id;
  return [own, other];
}

function takeField([own, other]: readonly [PlayerData, PlayerData], step: () => void): [HeroSolider, HeroSolider] {
  const maps = BMapMgr.instance;
  // Not entered as a map between players is: on that one, buffs and passives would rest.
  maps.CurBaseMap = maps.currentMap = new DuelField(MapEnum.PVP);
  maps.CurMapId = BattleConst.PVP_SCENEMAP_ID;
  BBattleMgr.instance.enabled = true;
  const units = BSoliderMgr.instance;
  units.AddTeam(A, [own]);
  units.AddTeam(B, [other]);
  for (let frame = 0; frame < LOADING_FRAMES; frame++) step();
  const [[a], [b]] = [units.ATeamSoliderHeroDic.elements, units.BTeamSoliderHeroDic.elements];
  if (!a || !b) throw new Error("A hero hasn't come to the duel");
  faceToFace(BattleConst.PVP_SCENEMAP_ID);
  return [a, b];
}

function unitOf(hero: PlayerData): BattleVideoPlayerUnit {
  const levelled = ({ id, level }: { id: number; level: number }) => ({ id, level });
  return {
    id: hero.uid,
    level: hero.level,
    factionId: hero.id,
    gender: hero.gender,
    propertyMap: hero.propertyMap,
    activeSkills: hero.activeSkills.map(levelled),
    passiveSkills: hero.passiveSkills.map(levelled),
    partners: hero.partners.map(({ uid, id, level, fieldIndex }) => ({
      id: uid,
      partnerId: id,
      level,
      fieldId: fieldIndex,
    })),
    playerFigure: hero.soliderFigure,
  };
}
