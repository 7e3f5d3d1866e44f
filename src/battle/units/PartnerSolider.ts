/*
 * Runs a companion that shoots beside its owner and is listed in the owner's linkPartnerSolider
 * from setup to dispose. Its level decides its damage factor and attack speed, which
 * RefreshOverridePartnerProp lays over the inherited values. OnAtk then fires one shot, or two if
 * the double attack comes up.
 */
import { BattlePropertyType } from "../../config/enums.ts";
import { AttackActionType, CtrlType } from "../../config/openEnums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { battleModels } from "../manager/battleModels.ts";
import type { PartnerData, VideoTargetState } from "../manager/records.ts";
import { BattleCalHelper } from "../rules/BattleCalHelper.ts";
import { WHOLE } from "../rules/rates.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import { showWord } from "./floatingTexts.ts";
import { type Outfit, outfit, recordedModel } from "./outfit.ts";
import type { AimPoint } from "./SoliderAttackComp.ts";
import { SoliderBuff } from "./SoliderBuff.ts";

const OUTFIT: Outfit = { noAsset: "PartnerController Setup error assetpath " };

/** A hero's companion. It has his attributes, but a rhythm and a damage factor of its own, and nothing can hurt it. */
export class PartnerSolider extends SoliderBuff {
  declare baseProp: PartnerData;
  private ownAtkSpeed: number | undefined = undefined;

  override setup(record: PartnerData): void {
    super.setup(record);
    outfit(this, recordedModel(this, "PartnerController 形象数据未找到"), OUTFIT);
    this.RefreshOverridePartnerProp();
    this.belong2Solider?.linkPartnerSolider.push(this);
  }

  override dispose(): void {
    super.dispose();
    this.unlinkFrom(this.belong2Solider?.linkPartnerSolider);
    this.leaveField();
  }

  /** Takes the values of its level. Its next shot comes a full period later. */
  RefreshOverridePartnerProp(battleSpeed?: number): void {
    // If the level has no values, the error is logged and the former factor, speed and wait all
    // stay. Otherwise the speed is divided by 1000, so 1500 in the table becomes 1.5.
    const { id, level } = this.baseProp;
    const values = battleModels.PartnerModel.getBattleValueByIdAndLevel(id, level);
    if (!values) return Logger.logBattleError(`伙伴属性刷新失败，不存在该伙伴 [${id}]`);
    this.partner_damageFactor = values.damage / WHOLE;
    this.ownAtkSpeed = values.atkSpeed / 1000;
    this.rebase(BattlePropertyType.SPEED, this.ownAtkSpeed);
    // A battle speed of 0 counts as not given, like undefined, and falls back to the general one.
    this.refreshAttackInterval(battleSpeed || BattleConst.BATTLE_SPEED);
  }

  override refreshAttackInterval(battleSpeed: number): void {
    super.refreshAttackInterval(battleSpeed);
    // Set on every refresh, so a change of battle speed also makes the companion wait a full
    // period again.
    this.AttackCdDurationTime = this.atkHz;
  }

  protected override baseAtkSpeed(ofRecord: number): number {
    // Until the first successful refresh the speed of the record applies.
    return this.ownAtkSpeed ?? ofRecord;
  }

  /** A passive of its team changes an attribute for good. */
  UpdatePassiveProperty(type: number, value: number): void {
    this.changeProperty(type, value);
  }

  override OnAtk(
    point: AimPoint,
    origin: AimPoint,
    direction: AimPoint,
    targets?: readonly BaseSolider[],
    recordedState?: VideoTargetState,
  ): void {
    super.OnAtk(point, origin, direction, targets, recordedState);
    // The ban stops only the bullets; the base class has already handled the attack.
    if (BattleConst.BAN_SHOOT) return;
    const volley = this.volley.aim(origin, direction, targets, recordedState);
    // A replay fires its one shot from the recorded state and leaves before the roll for a double
    // attack, so chance can't alter it.
    if (recordedState) return volley.one(AttackActionType.PARTNER_ATK);
    volley.one(AttackActionType.PARTNER_ATK, 0);
    // The rate is asked before the ban, so CalPartnerDoubleRate also runs for a companion that may
    // not attack twice.
    if (!BattleCalHelper.CalPartnerDoubleRate(this) || this.IsInCtrlState(CtrlType.BAN_ATK_DOUBLE)) return;
    showWord(this, "连");
    volley.one(AttackActionType.PARTNER_ATK_DOUBLE, 0);
  }
}
