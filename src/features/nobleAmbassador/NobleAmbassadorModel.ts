/*
 * Decides whether the ambassador's button may show, from the money paid so far and the function's
 * gate.
 */
import { BaseModel, FunctionManager, FunctionOpenEnum, globalParam, models, registerModel } from "../../game/kit.ts";

export class NobleAmbassadorModel extends BaseModel {
  /** The ambassador calls on those who have paid enough. */
  checkIconOpen(): boolean {
    // Reaching the limit exactly is enough; the gate must be open as well.
    const hasPaid = models.ShopModel.getPayMoneySum() >= globalParam().nobilityChargeLimit;
    return hasPaid && FunctionManager.instance.IsOpen(FunctionOpenEnum.NOBLE_AMBASSADOR);
  }
}

registerModel(NobleAmbassadorModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    NobleAmbassadorModel: NobleAmbassadorModel;
  }
}
