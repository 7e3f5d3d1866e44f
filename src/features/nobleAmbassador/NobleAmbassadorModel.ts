import { BaseModel, DataCache, FunctionManager, FunctionOpenEnum, models, registerModel } from "../../game/kit.ts";

export class NobleAmbassadorModel extends BaseModel {
  /** The ambassador calls on those who have paid enough. */
  checkIconOpen(): boolean {
    const hasPaid = models.ShopModel.getPayMoneySum() >= DataCache.tables.TbGlobalParam.get(0)!.nobilityChargeLimit;
    return hasPaid && FunctionManager.instance.IsOpen(FunctionOpenEnum.NOBLE_AMBASSADOR);
  }
}

registerModel(NobleAmbassadorModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    NobleAmbassadorModel: NobleAmbassadorModel;
  }
}
