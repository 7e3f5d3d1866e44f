/*
 * Plays the waves of a travelling fight under one countdown, which pauses when a wave is cleared
 * and continues once the next has been brought.
 */
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { TravelData, TravelMap } from "./TravelMap.ts";

export class LongData extends TravelData {
  override announceWave(): void {
    // The index starts at 0: the first of 5 waves is sent as [0, 5].
    vemo.message.dispatchEvent(BattleEvent.COPY_WaveIndexStart, [this.CurWave - 1, this.MaxWave]);
  }
}

/** The invasion: wave after wave under one time limit. */
export class LongMap extends TravelMap<LongData> {
  constructor() {
    super({ kind: MapEnum.Long, battleKind: battleType.COPY2, timeoutLog: "copy2 冰龙战斗超时" }, "StartLongAuto");
  }

  get LongData(): LongData {
    return this.data;
  }

  protected override createData(): LongData {
    return new LongData();
  }

  protected override ToStartBattle(): void {
    // Later waves are announced through `AddWave`; the first is announced here, unless the start
    // itself ended the run.
    if (this.survives(() => super.ToStartBattle())) this.data.announceWave();
  }

  protected override onWaveCleared(): void {
    this.PauseTimeLimitCooldown();
    this.ToNext();
  }

  protected override resumeTimeLimit(): void {
    this.ContinueTimeLimitCooldown();
  }
}
