import {
  BaseModel,
  DataCache,
  FunctionOpenEnum,
  GameEvent,
  RedDef,
  registerModel,
  ServerService,
} from "../../../game/kit.ts";
import type { LimitChargeDailyDto, LimitChargeDto } from "../../../net/messages/shop.ts";
import { LimitChargeService } from "./LimitChargeService.ts";
import { ProxyLimitCharge } from "./LimitChargeWindow.ts";
import { Recharge } from "./Recharge.ts";

/** Rewards for the sum that is paid during one activity, and for the days with a payment during another. */
export class LimitChargeModel extends BaseModel {
  readonly accumulated = new Recharge({
    id: FunctionOpenEnum.LIMIT_CHARGE,
    dot: RedDef.Red_Limit_Charge_Accumulate_Tab,
    change: GameEvent.LimitChargeChange,
    steps: () => DataCache.tables.TbLimitCharge.getDataList().map((row) => ({ ...row, target: row.count })),
    claim: LimitChargeService.LimitChargeReceive,
  });
  readonly daily = new Recharge({
    id: FunctionOpenEnum.LIMIT_CHARGE_DAILY,
    dot: RedDef.Red_Limit_Charge_Daily_Tab,
    change: GameEvent.LimitChargeDailyChange,
    steps: () => DataCache.tables.TbLimitChargeDaily.getDataList().map((row) => ({ ...row, target: row.day })),
    claim: LimitChargeService.LimitChargeDailyReceive,
  });

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.ActivityOpenChanged, () => {
      for (const recharge of [this.accumulated, this.daily]) recharge.CheckRed();
    });
  }

  C2SLimitChargeInfo(): void {
    if (!this.accumulated.isOpen) return;
    ServerService.reqUnique(LimitChargeService.LimitChargeInfo(), (state) => this.S2CLimitChargePush(state));
  }
  C2SLimitChargeDailyInfo(): void {
    if (!this.daily.isOpen) return;
    ServerService.reqUnique(LimitChargeService.LimitChargeDailyInfo(), (state) => this.S2CLimitChargeDailyPush(state));
  }

  S2CLimitChargePush({ accumCharge = 0n, receiveds }: LimitChargeDto): void {
    this.accumulated.set(Number(accumCharge), receiveds);
  }
  S2CLimitChargeDailyPush({ accumDay, receivedDailys }: LimitChargeDailyDto): void {
    this.daily.set(accumDay, receivedDailys);
  }

  /** An open window comes back with the tab of the activity that still runs. */
  CloseView(): void {
    const wasOpen = ProxyLimitCharge.IsOpened();
    ProxyLimitCharge.Close();
    if (wasOpen && (this.accumulated.isOpen || this.daily.isOpen)) ProxyLimitCharge.Open();
  }
}

registerModel(LimitChargeModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    LimitChargeModel: LimitChargeModel;
  }
}
