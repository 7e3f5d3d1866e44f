// What passes between those who report a moment of the battle and the passives that react to it. A passive can cause further
// moments (it gives a buff, and the receiver's passives hear of it), so each depth of nesting has records of its own.
import { AttackActionType, type BattleTargetType, type DamageActionType } from "../../../config/openEnums.ts";
import { PassiveLaunchCon06, type PassiveSkillConfig } from "../../../config/records/passives.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { atLogout } from "../../../framework/models/atLogout.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { PartnerSolider } from "../../units/PartnerSolider.ts";
import type { SoliderBuff } from "../../units/SoliderBuff.ts";
import type { SoliderPassiveSkill } from "../../units/SoliderPassiveSkill.ts";
import { getTargetType, hasBuffs } from "../unitKinds.ts";

/** What the reporter knows of the moment. Each timing fills in its own few fields. */
export class PassiveTriggerParam {
  /** On whose behalf the passives run. */
  oriRef: BaseSolider | undefined = undefined;
  /** The partner that attacked for him. */
  oriPartnerRef: PartnerSolider | undefined = undefined;
  oriPartnerType: number | undefined = undefined;
  /** The other unit: the one that is hit or, when the own unit is hurt, the attacker. */
  targetRef: BaseSolider | undefined = undefined;
  /** The other unit again, where it can be given a buff. */
  targetBuffRef: SoliderBuff | undefined = undefined;
  targetType: BattleTargetType | undefined = undefined;
  useActiveSkillId: number | undefined = undefined;
  someAtk: AttackActionType | undefined = undefined;
  /** As far as it is worked out. */
  atkDamage: number | undefined = undefined;
  atkDamageActionType: DamageActionType | undefined = undefined;
  aboutBuffId: number | undefined = undefined;

  reset(own?: BaseSolider): this {
    this.oriRef = own;
    this.oriPartnerRef = this.oriPartnerType = undefined;
    this.targetRef = this.targetBuffRef = this.targetType = undefined;
    this.useActiveSkillId = this.someAtk = this.atkDamage = this.atkDamageActionType = this.aboutBuffId = undefined;
    return this;
  }

  aimAt(target: BaseSolider): this {
    this.targetRef = target;
    this.targetBuffRef = hasBuffs(target) ? target : undefined;
    this.targetType = getTargetType(target);
    return this;
  }
}

/** What the passives ask of the reporter. It holds until the next trigger. */
export class PassiveTriggerResult {
  addDamageValue = 0;
  atkSecKill = false;
  /** In ten-thousandths: so much longer lasts the buff that is about to be given. */
  changeBuffTimePerc = 0;
  extraBullet = 0;
  extraBulletDamagePerc = 0;

  reset(): this {
    this.addDamageValue = this.changeBuffTimePerc = this.extraBullet = this.extraBulletDamagePerc = 0;
    this.atkSecKill = false;
    return this;
  }
}

/** One effect of a passive, and the level at which its formulas are read. */
export class TPassiveSkillData {
  constructor(
    readonly config: PassiveSkillConfig,
    public aboutLevel: number,
  ) {}
}

const ATTACK_KINDS = Object.keys(AttackActionType).length / 2;

/** An effect as one unit keeps it under its timing. */
export class TriggerTimingData {
  /** Of the effect's row. */
  readonly id: number;
  /** The attacks counted so far, by kind. */
  readonly timesDic: number[] = new Array<number>(ATTACK_KINDS).fill(0);
  /** Seconds of rest after each run, and before the first; 0 for none. */
  readonly cooldown: number = 0;
  readonly cooldownName: string;

  constructor(
    readonly configData: TPassiveSkillData,
    unit: BaseSolider,
  ) {
    this.id = configData.config.id;
    this.cooldownName = `CD_PassiveLaunchCon06_${unit.uuid}_${this.id}`;
    for (const condition of configData.config.launchConditions) {
      if (condition instanceof PassiveLaunchCon06 && condition.time > 0) this.cooldown = condition.time;
    }
  }
}

/** One effect being considered: all that its conditions and its logic go by. */
export interface Firing {
  unit: SoliderPassiveSkill;
  entry: TriggerTimingData;
  param: PassiveTriggerParam;
  readonly result: PassiveTriggerResult;
}

/** No sensible chain of passives is half as long. */
export const MAX_NESTING = 16;

const params = Array.from({ length: MAX_NESTING + 1 }, () => new PassiveTriggerParam());
const results = Array.from({ length: MAX_NESTING + 1 }, () => new PassiveTriggerResult());
const firings: Firing[] = [];
let depth = 0;
/** Set from reaching the limit until the chain has unwound, so that its other branches end too. */
let isRunaway = false;

// The records would keep the last role's units.
atLogout(() => {
  for (const param of params) param.reset();
  firings.length = 0;
});

/** The blank record for the next trigger. Fill it and trigger at once. */
export const paramFor = (own: BaseSolider): PassiveTriggerParam => params[depth]!.reset(own);

/** The answer where no passive has anything to say. */
export const noResult = (): PassiveTriggerResult => results[depth]!.reset();

/** Lets `consider` see each of the entries, one level deeper than whatever runs now. */
export function fireEach(
  unit: SoliderPassiveSkill,
  entries: readonly TriggerTimingData[],
  param: PassiveTriggerParam,
  consider: (firing: Firing) => void,
): PassiveTriggerResult {
  const result = noResult();
  const first = entries[0];
  if (!first || isRunaway) return result;
  if (depth === MAX_NESTING) {
    isRunaway = true;
    Logger.logBattleError(`被动配置[${first.id}] 嵌套触发超过${MAX_NESTING}层,已中止`);
    return result;
  }
  firings[depth] ??= { unit, entry: first, param, result };
  const firing = firings[depth++]!;
  firing.unit = unit;
  firing.param = param;
  try {
    // An effect may cost the unit its place in the battle.
    for (let i = 0; i < entries.length && unit.usePassiveSkill; i++) {
      firing.entry = entries[i]!;
      consider(firing);
      if (depth === 1) isRunaway = false;
    }
  } finally {
    if (--depth === 0) isRunaway = false;
  }
  return result;
}
