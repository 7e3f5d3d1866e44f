/*
 * Gives a protected unit its model, its shouts, an HP bar and shots that do no harm. Damage comes
 * in through InjureBy, which filters the attackers and leaves the sums to takePlainHit, and each
 * new HP value goes from OnHpChange to a single callback.
 */
import { AttackActionType } from "../../config/openEnums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import type { NpcData } from "../manager/records.ts";
import { battleView } from "../view/battleView.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import { takePlainHit } from "./hits.ts";
import { type Outfit, outfit } from "./outfit.ts";
import type { AimPoint } from "./SoliderAttackComp.ts";
import { SoliderExtra } from "./SoliderExtra.ts";

const OUTFIT: Outfit = { noAsset: "NpcSolider Setup error assetpath ", takesSides: true, detects: true, priority: 2 };
const SHOUTS = { x: 0, y: 50 };

/** Somebody who is in the battle to be protected. */
export class NpcSolider extends SoliderExtra {
  declare baseProp: NpcData;
  npcHpChangeCallback: ((health: { hp: number; max: number }) => void) | undefined = undefined;

  override setup(record: NpcData): void {
    super.setup(record);
    this.startAnimatorFsm();
    // Without a model the error is logged and setup still returns normally, so the unit exists but
    // has no outfit.
    const model = record.config?.modelId_ref;
    if (model) outfit(this, model, OUTFIT);
    else Logger.logBattleError("模型配置空！");
  }

  override OnGo(): void {
    super.OnGo();
    this.startAutoShout(false, SHOUTS);
  }

  /**
   * The callback goes first, so HP changes during the teardown are no longer reported.
   */
  override dispose(): void {
    this.npcHpChangeCallback = undefined;
    super.dispose();
    this.leaveField();
  }

  /** Only for show: the bullet has no target, and so hits nobody. */
  override OnAtk(point: AimPoint, origin: AimPoint, direction: AimPoint): void {
    super.OnAtk(point, origin, direction);
    this.volley.aim(origin, direction).one(AttackActionType.NPC_ATK);
  }

  override InjureBy(
    attacker: BaseSolider | null | undefined,
    kind: AttackActionType,
    hurtFactor?: number,
    _activeSkillId?: number,
    damagePercent?: number,
  ): void {
    // A hit counts only while this unit has a body and the attacker is a real one in the battle.
    // The skill's id is ignored, so it makes no difference which skill struck.
    if (this.body && attacker?.inBattle && !attacker.fakeSolider) {
      takePlainHit(this, attacker, kind, hurtFactor, damagePercent);
    }
  }

  override OnHpChange(hp: number, max: number): void {
    super.OnHpChange(hp, max);
    this.npcHpChangeCallback?.({ hp, max });
  }

  override setHpbar(alwaysFollow?: boolean): void {
    battleView.hud?.TryAddHpBar(this, alwaysFollow);
  }
  override disposeHpbar(): void {
    battleView.hud?.TryRemoveHpBar(this);
  }
}
