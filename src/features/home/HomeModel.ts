import { BaseModel, registerModel } from "../../game/kit.ts";

export class HomeModel extends BaseModel {
  /** A fight has taken the stage from the idle battle, which is to go on when the hub closes. */
  isNeedContinueTollgate = false;
}

registerModel(HomeModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    HomeModel: HomeModel;
  }
}
