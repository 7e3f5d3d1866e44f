import { DataCache } from "../../config/DataCache.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { registerModel } from "../../framework/models/ModelManager.ts";
import { vemo } from "../../framework/vemo.ts";

const LOCAL_STORE_GUIDE_ID_KEY = "guide_id_key";

/** When an idle player gets a hint, and which forced guide he has seen last. */
export class GuideModel extends BaseModel {
  /** Seconds without a touch. */
  private guideTime = 60;
  private guideLimitLv = 10;
  private guideIds: readonly number[] = [];
  private currGuideId: number | undefined;

  override Setup(arg: null): void {
    super.Setup(arg);
    const settings = DataCache.tables.TbGlobalParam.get(0);
    if (!settings) return;
    this.guideTime = settings.guideAdditionalTimeLimit;
    this.guideLimitLv = settings.guideAdditionalLvLimit;
    this.guideIds = settings.guideAdditionalIds;
  }

  getGuideTimeLimit(): number {
    return this.guideTime;
  }
  getGuideLimitLv(): number {
    return this.guideLimitLv;
  }
  getGuideIds(): readonly number[] {
    return this.guideIds;
  }

  setGuideId(id: number): void {
    this.currGuideId = id;
    vemo.storage.set(LOCAL_STORE_GUIDE_ID_KEY, id);
  }
  getGuideId(): number {
    this.currGuideId ??= vemo.storage.getNumber(LOCAL_STORE_GUIDE_ID_KEY, 0);
    return this.currGuideId;
  }
}

registerModel(GuideModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    GuideModel: GuideModel;
  }
}
