import type { CellClass } from "../../../framework/mvc/UIController.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { BaseModel, FunctionOpenEnum, RedDef, registerModel, type UIController } from "../../../game/kit.ts";
import { RebateEggController } from "../../rebateEgg/RebateEggPage.ts";
import { ScratchTicketPageController } from "../../scratchTicket/ScratchTicketPage.ts";
import { ProxyLimitTimeActivity } from "./LimitTimeActivityWindow.ts";

export interface HostedActivity {
  readonly funId: FunctionOpenEnum;
  readonly ctrl: CellClass<UIController & { UpdateView(): void }>;
  readonly dot: string;
}

/** Which activities share the window of limited-time activities. */
export class LimitTimeActivityModel extends BaseModel {
  /** In the order of the tabs. */
  GetFuncList(): HostedActivity[] {
    return [
      { funId: FunctionOpenEnum.SCRATCH_TICKET, ctrl: ScratchTicketPageController, dot: RedDef.Red_ScratchTicket_Tab },
      { funId: FunctionOpenEnum.REBATE_EGG, ctrl: RebateEggController, dot: RedDef.Red_RebateEgg_Tab },
    ];
  }

  isOpen(funId: FunctionOpenEnum): boolean {
    return ActivityManager.instance.IsActivityOpen(funId, "OPERATE");
  }

  /** The window stays while any of its activities runs. */
  CloseView(): void {
    if (!this.GetFuncList().some(({ funId }) => this.isOpen(funId))) ProxyLimitTimeActivity.Close();
  }
}

registerModel(LimitTimeActivityModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    LimitTimeActivityModel: LimitTimeActivityModel;
  }
}
