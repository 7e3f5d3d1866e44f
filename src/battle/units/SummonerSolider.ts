/*
 * Runs a summoned unit from set-up to removal. Set-up dresses it, enters it in its owner's list,
 * derives HP, attack period and attack from its row, and starts its life timer. Death and disposal
 * both take back the list entry and the timer. Its shots go out through the shared volley, and
 * hits come in either from a recorded state or by live calculation.
 */
import { DataCache } from "../../config/DataCache.ts";
import { AttackActionType, immuneType } from "../../config/openEnums.ts";
import type { Model } from "../../config/records/units.ts";
import type { Vec2 } from "../../engine/base/math.ts";
import { Logger, LogType } from "../../framework/log/Logger.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import { SoliderTeamType } from "../manager/battleKinds.ts";
import type { SummonerData, VideoTargetState } from "../manager/records.ts";
import { parseLevelFormula } from "../rules/battleFormulas.ts";
import { recordDamage } from "../rules/damageLog.ts";
import { WHOLE } from "../rules/rates.ts";
import { battleView } from "../view/battleView.ts";
import type { BaseSolider } from "./BaseSolider.ts";
import { takePlainHit, takeRecordedHit } from "./hits.ts";
import { outfit } from "./outfit.ts";
import type { AimPoint } from "./SoliderAttackComp.ts";
import { SoliderExtra } from "./SoliderExtra.ts";

/** What a skill has summoned: a creature, or a copy of its caster. It fights for a while and takes the hits meant for him. */
export class SummonerSolider extends SoliderExtra {
  declare baseProp: SummonerData;
  /** It shows no bar and takes no hits for its owner. One that is aimed at it still hurts. */
  god = false;
  /**
   * Stays undefined until a speed formula has given a value; until then attacksPerSecond falls
   * back on the plain atkSpeed.
   */
  private ownAtkSpeed: number | undefined = undefined;

  override setup(record: SummonerData): void {
    super.setup(record);
    this.startAnimatorFsm();
    const model = this.findModel();
    // Without a model the set-up ends here, so the unit gets no link to its owner, no values by
    // formula, no life timer and no bar.
    if (!model) return Logger.logBattleError("模型配置空！");
    outfit(this, model, { heroFigure: record.config.split, noAsset: "SummonerSolider Setup error assetpath " });
    // In a fight between players it has no attack that would turn it.
    if (record.team === SoliderTeamType.A) this.lookRight();
    else this.lookLeft();
    this.belong2Solider?.linkSummonerSolider.push(this);
    // Must come before setHpbar below, which reads the god flag that this sets.
    this.RefreshOverrideSummonerProp();
    const { lifeTime } = record.config;
    // The row counts in milliseconds, the timer in seconds: 8000 becomes 8. With 0 or less there
    // is no timer, and it stays until something else ends it.
    if (lifeTime > 0) BattleTimer.instance.SetCd(this.lifeTimer, lifeTime / 1000, undefined, () => this.toDie());
    // It is put in its place only after the set-up.
    this.setHpbar(true);
  }

  /**
   * A split copy wears its owner's model and has none without him; any other summon looks its own
   * up by modelId.
   */
  private findModel(): Model | undefined {
    const { config } = this.baseProp;
    if (!config?.split) return config && DataCache.tables.TbModel.get(config.modelId);
    if (!this.belong2Solider) Logger.logBattleError("SummonerSolider 没有父级士兵无法分身");
    return this.belong2Solider?.modelConfig;
  }

  override OnDead(): void {
    super.OnDead();
    this.retire();
  }

  override dispose(): void {
    super.dispose();
    this.retire();
    this.leaveField();
  }

  /**
   * Runs at death and again at disposal, so whatever is added here must bear a second call.
   * Cancelling the timer keeps it from calling toDie on a unit that has already gone.
   */
  private retire(): void {
    this.unlinkFrom(this.belong2Solider?.linkSummonerSolider);
    BattleTimer.instance.CancelCd(this.lifeTimer);
  }

  private get lifeTimer(): string {
    return `SummonerSoliderLife${this.uid}`;
  }

  // Its values

  /** HP, attack period and attack by its row's formulas. It has its full HP afterwards. */
  RefreshOverrideSummonerProp(battleSpeed = BattleConst.BATTLE_SPEED): void {
    const row = this.baseProp.config;
    const owner = this.belong2Solider;
    if (!row || !owner) return Logger.logBattleError("召唤物属性刷新错误");
    const logs = Logger.isOpen(LogType.Battle);

    // The three values are worked out apart from each other: one whose formulas are both blank
    // keeps what it had, and the rest still go through. For HP, an owner with 2000 and a share of
    // 3000 give 2000 * 3000 / 10000 = 600.
    const hp = this.overriddenValue(row.overwriteHpFormula, row.hpPercAboutbelongFormula, owner.maxHp);
    if (hp !== undefined) {
      // Only a formula of its own can make it a god, by a negative result such as -1. Then maxHp
      // and hp are left alone, so that the negative number never becomes its HP.
      this.god = row.overwriteHpFormula !== "" && hp < 0;
      if (!this.god) {
        this.maxHp = hp;
        this.ResetHp();
      }
      const formula = row.overwriteHpFormula || row.hpPercAboutbelongFormula;
      if (logs) Logger.logBattle(`召唤物刷新专属属性[公式${formula}][血量${this.hp}][无敌:${this.god}]`);
    }

    // Speeds are handled in thousandths here, hence the owner's is scaled up first. His 1.5
    // becomes 1500, a share of 5000 makes that 750, and the division below stores 0.75. A formula
    // of its own that gives 800 means 0.8.
    const speed = this.overriddenValue(
      row.overwriteSpeedFormula,
      row.speedPercAboutbelongFormula,
      owner.atkSpeed * 1000,
    );
    if (speed !== undefined) {
      // Stored before the reset, because attacksPerSecond answers with this field.
      this.ownAtkSpeed = speed / 1000;
      this.resetAtkHz(battleSpeed);
      if (logs) Logger.logBattle(`召唤物刷新专属属性[攻速${this.ownAtkSpeed}][攻击频率${this.atkHz}]`);
    }

    const atk = this.overriddenValue(row.overwriteAtkFormula, row.atkPercAboutbelongFormula, owner.atk);
    if (atk !== undefined) {
      this.atk = atk;
      if (logs) Logger.logBattle(`召唤物刷新专属属性[攻击${atk}]`);
    }
  }

  /** A value of its own, else a share of the owner's in ten-thousandths. */
  private overriddenValue(ownFormula: string, shareFormula: string, ofOwner: number): number | undefined {
    // Both formulas are read at the summon's own level, not the owner's. If both are filled in,
    // its own wins and the share is ignored.
    const { config, level } = this.baseProp;
    if (ownFormula) return parseLevelFormula(ownFormula, level);
    if (shareFormula) return (ofOwner * parseLevelFormula(shareFormula, level)) / WHOLE;
    Logger.logBattleError(`注意！召唤物属性配置未填写 - ${config.id}`);
    return undefined;
  }

  override get attacksPerSecond(): number {
    return this.ownAtkSpeed ?? this.atkSpeed;
  }

  // Fighting

  override OnAtk(
    point: AimPoint,
    origin: AimPoint,
    direction: AimPoint,
    targets?: readonly BaseSolider[],
    recordedState?: VideoTargetState,
  ): void {
    super.OnAtk(point, origin, direction, targets, recordedState);
    const volley = this.volley.aim(origin, direction, targets, recordedState);
    // A recorded shot passes no delay and so waits the usual moment, while a live one passes 0.
    // BAN_SHOOT holds back live shots alone.
    if (recordedState) volley.one(AttackActionType.SUMMONER_ATK);
    else if (!BattleConst.BAN_SHOOT) volley.one(AttackActionType.SUMMONER_ATK, 0);
  }

  override InjureBy(
    attacker: BaseSolider | null | undefined,
    kind: AttackActionType,
    hurtFactor?: number,
    _activeSkillId?: number,
    damagePercent?: number,
    recordedState?: VideoTargetState,
  ): void {
    // A hit counts only while both sides have a body and the attacker is still in battle, so a
    // bullet that outlives its shooter does nothing here.
    if (!this.body || !attacker?.inBattle || !attacker.body) return;
    if (recordedState) {
      // The record decides about death, so a replay ends the unit when the recorded battle did.
      // Immunity isn't asked on this path.
      if (takeRecordedHit(this, attacker, recordedState) && recordedState.dead) this.toDie(0);
    } else if (!this.IsInImmuneState(immuneType.DAMAGE) && !attacker.fakeSolider) {
      // The damage that the hit returns is what gets logged to the attacker's account.
      recordDamage(attacker, kind, takePlainHit(this, attacker, kind, hurtFactor, damagePercent));
    }
  }

  override setHpbar(alwaysFollow?: boolean): void {
    if (!this.god) battleView.hud?.TryAddHpBar(this, alwaysFollow);
  }
  override disposeHpbar(): void {
    battleView.hud?.TryRemoveHpBar(this);
  }
  protected override placeHpBar(out: Vec2): void {
    // The inherited placing has to fill the position first, since the lift then adjusts it.
    super.placeHpBar(out);
    this.liftAboveFigure(out);
  }
}
