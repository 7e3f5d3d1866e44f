import { CopyTimeLimitEnum } from "../../../config/openEnums.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { passiveSkillEntry } from "../../manager/unitRecords.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { TravelData, TravelMap } from "./TravelMap.ts";

export class DriedBoneData extends TravelData {
  /** What the wave box shows first; later the event of each wave tells. */
  readonly IsBoss = false;

  /** Each wave has its own countdown. Under `TOTAL` every one starts with the full time. */
  override get timeLimit(): number {
    const { timeLimitType, timeLimitParam } = this.stage;
    return timeLimitParam[timeLimitType === CopyTimeLimitEnum.TOTAL ? 0 : this.CurWave - 1] ?? 0;
  }

  /** `max` counts the steps from the first wave to the last. */
  override announceWave(): void {
    const state = { cur: this.CurWave, max: this.MaxWave - 1, isBoss: this.CheckIsLastWave(), isShow: true };
    vemo.message.dispatchEvent(BattleEvent.QZ_DB_WaveUpdate, state);
  }
}

/** The refit factory: after each wave but the last the hero takes a passive skill for the rest of the run. */
export class DriedBoneMap extends TravelMap<DriedBoneData> {
  private _waittingSelectPassiveSkillState = false;

  constructor() {
    super({ kind: MapEnum.DriedBone, battleKind: battleType.COPY5, timeoutLog: "copy3 枯骨战斗超时" }, "StartDBAuto");
  }

  get DriedBoneData(): DriedBoneData {
    return this.data;
  }

  override Dispose(): void {
    this._waittingSelectPassiveSkillState = false;
    super.Dispose();
  }

  protected override createData(): DriedBoneData {
    return new DriedBoneData();
  }

  protected override listen(): void {
    super.listen();
    this.events.on(GameEvent.CopySelectPassiveSkill, this.OnCopySelectPassiveSkillHandlerm, this);
  }

  protected override onWaveCleared(): void {
    this.PauseTimeLimitCooldown();
    this._waittingSelectPassiveSkillState = true;
    vemo.message.dispatchEvent(BattleEvent.COPY_WaveIndexEnd, this.data.CurWave);
  }

  protected override resumeTimeLimit(): void {
    this.TryStartTimeLimitCooldown(true, this.data.timeLimit);
    this.showFullTime();
  }

  private OnCopySelectPassiveSkillHandlerm(_event: string, passiveId: number): void {
    if (!this._waittingSelectPassiveSkillState) return;
    this._waittingSelectPassiveSkillState = false;
    const hero = BSoliderMgr.instance.HeroSolider;
    if (passiveId > 0 && hero?.isAlive && hero.hp > 0 && !hero.hasAnyPassiveSkill([passiveId])) {
      hero.baseProp.passiveSkills.push(passiveSkillEntry(passiveId, 1));
      hero.addPassiveSkill(passiveId);
      vemo.log.logBattle(`增加被动技能${passiveId}`);
    }
    this.ToNext();
  }
}
