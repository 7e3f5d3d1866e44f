import { models } from "../../framework/models/ModelManager.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";
import { vemo } from "../../framework/vemo.ts";
import { battleModels } from "../manager/battleModels.ts";

const REPORT_SECONDS = 2;

/** Tells the server of a tollgate's kills while the main mission wants them, and forgets them otherwise. */
export class KillReport {
  _waitSendKilledMonsterCount = 0;

  constructor(
    private readonly timer: string,
    private readonly tollgateId: () => number,
  ) {}

  start(resetCount = true): void {
    if (resetCount) this._waitSendKilledMonsterCount = 0;
    VTimer.instance.SetTimer(this.timer, () => this.send(), REPORT_SECONDS);
  }

  cancel(): void {
    VTimer.instance.CancelTimer(this.timer);
  }

  /** Those that can't leave now go with the next report. */
  private send(): void {
    const count = this._waitSendKilledMonsterCount;
    if (count > 0 && battleModels.MissionModel.isKillMonster()) {
      vemo.log.logBattle(`通知击杀数[${count}]`);
      if (!models.HookModel.onTollgateCollectReq(this.tollgateId(), count)) return;
    }
    this._waitSendKilledMonsterCount = 0;
  }
}
