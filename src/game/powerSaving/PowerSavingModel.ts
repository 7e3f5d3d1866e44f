/*
 * Remembers the time and the tollgate at which power saving began, and on closing opens a report
 * if the rest was long enough. `OpenPowerSavingStamp` has to run first: until then the stamp is 0
 * and the elapsed time counts from there.
 */
import { DataCache } from "../../config/DataCache.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { registerModel } from "../../framework/models/ModelManager.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { playerProgress } from "../gate/openConditions.ts";
import { ProxyPowerSavingResult } from "./PowerSavingResultWindow.ts";

const USUAL_IDLE_SECONDS = 300;
/** A shorter rest isn't worth a report. */
const REPORTED_AFTER = 60;

/** When and where power saving began. */
export class PowerSavingModel extends BaseModel {
  private _openStamp = 0;
  private _tollgateId = 0;

  /** Seconds without a touch, after which power saving begins by itself. */
  getuserActiveTimeLimit(): number {
    // A missing row, a zero and a negative value all lead to the usual 300 seconds.
    const limit = DataCache.tables.TbGlobalParam.get(0)?.POWERSAVINGUSERACTIVE ?? 0;
    return limit > 0 ? limit : USUAL_IDLE_SECONDS;
  }

  OpenPowerSavingStamp(): void {
    this._openStamp = DateHelper.getTime();
    this._tollgateId = playerProgress.getHookTollgateId();
  }

  ClosePowerSavingView(): void {
    // Whole seconds are compared, so 60.9 s counts as 60 and opens nothing, while 61 s does.
    if (this.GetSecondsTime() > REPORTED_AFTER) ProxyPowerSavingResult.Open();
  }

  GetSecondsTime(): number {
    return Math.floor((DateHelper.getTime() - this._openStamp) / 1000);
  }
  GetLastTollgateId(): number {
    return this._tollgateId;
  }
}

// Runs when the module loads; the declaration below adds only the type.
registerModel(PowerSavingModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    PowerSavingModel: PowerSavingModel;
  }
}
