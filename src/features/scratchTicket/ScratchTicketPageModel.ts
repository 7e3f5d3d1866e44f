import type { ScratchTicket } from "../../config/records/lottery.ts";
import { ActivityManager } from "../../game/activities/ActivityManager.ts";
import { BaseModel, DataCache, FunctionOpenEnum, RedDef, registerModel, setDot } from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { ActivityStatusPush } from "../../net/messages/activities.ts";

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    ScratchTicketPageModel: ScratchTicketPageModel;
  }
}

/** One stake for each round of the activity. The server draws a rate for it at once, and pays when the round ends. */
export class ScratchTicketPageModel extends BaseModel {
  readonly confId = 1;
  /** In percent of the stake; 0 while nothing is staked. */
  putRateValue = 0;
  /** The tab's dot comes once after a login, however many rounds begin. */
  private wasShown = false;

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_60_1);
    this.RegisterNetListener(ProtoCmdData.CMD_60_2);
  }

  get conf(): ScratchTicket | undefined {
    return DataCache.tables.TbScratchTicket.get(this.confId);
  }

  get activity(): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(FunctionOpenEnum.SCRATCH_TICKET, "OPERATE");
  }

  IsOpen(): boolean {
    return ActivityManager.instance.IsActivityOpen(FunctionOpenEnum.SCRATCH_TICKET, "OPERATE");
  }

  C2SScratchTicketInfo(onOk?: () => void): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_60_1(({ value }) => {
      this.putRateValue = value ?? 0;
      this.CheckRed();
      onOk?.();
    });
  }

  C2SScratchTicketPut(onOk?: () => void): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_60_2(({ value }) => {
      this.putRateValue = value ?? 0;
      onOk?.();
    });
  }

  /** As multiples of the stake. */
  getRateRange(): [lowest: number, highest: number] {
    return [Math.min(...this.rates) / 100, Math.max(...this.rates) / 100];
  }

  /** What the stake brings at a rate in percent. It divides last: 1.15 × 100 is less than 115. */
  returnAt(rate: number): bigint {
    return (BigInt(rate) * BigInt(this.conf?.item?.itemCount ?? 0)) / 100n;
  }

  get largestReturn(): bigint {
    return this.returnAt(Math.max(...this.rates));
  }

  OnShow(): void {
    this.wasShown = true;
    this.CheckRed();
  }

  CheckRed(): void {
    setDot(RedDef.Red_ScratchTicket_Tab, this.IsOpen() && !this.wasShown);
  }

  private get rates(): number[] {
    const rates = this.conf?.rate;
    return rates?.size ? [...rates.keys()] : [0];
  }
}

registerModel(ScratchTicketPageModel);
