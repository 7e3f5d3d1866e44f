import type { CellClass } from "../../../framework/mvc/UIController.ts";
import { slot, slotTable } from "../../../framework/slots/slots.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { BaseModel, FunctionOpenEnum, registerModel, type UIController } from "../../../game/kit.ts";
import { ProxyLimitTimeActivity } from "./LimitTimeActivityWindow.ts";

interface HostedPage {
  readonly ctrl: CellClass<UIController & { UpdateView(): void }>;
  readonly dot: string;
}

export interface HostedActivity extends HostedPage {
  readonly funId: FunctionOpenEnum;
}

/** In the order of the tabs. */
const HOSTED = [FunctionOpenEnum.SCRATCH_TICKET, FunctionOpenEnum.REBATE_EGG] as const;
export const hostedPages = slotTable("hostedPages", slot<HostedPage>(), HOSTED, { names: FunctionOpenEnum });

/** Which activities share the window of limited-time activities. */
export class LimitTimeActivityModel extends BaseModel {
  GetFuncList(): HostedActivity[] {
    return HOSTED.flatMap((funId) => {
      const page = hostedPages[funId];
      return page ? [{ funId, ...page }] : [];
    });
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
