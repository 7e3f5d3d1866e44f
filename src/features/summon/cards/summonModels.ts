// What an opener hands to the three windows around the summon cards.
import { BaseModel, registerModel } from "../../../game/kit.ts";
import { SummonCardType, type SummonKind } from "../summonKinds.ts";

export class ShopSummonRewardModel extends BaseModel {
  summonType: SummonKind = SummonCardType.Skill;
}

export class ShopSummonReminderModel extends BaseModel {
  summonType: SummonKind = SummonCardType.Skill;
  summonCount = 0;
  /** The tickets that the chosen summon takes. */
  summonDefaultTickCount = 0;
}

export class ShopSummonTipModel extends BaseModel {
  type: SummonKind = SummonCardType.Skill;
  /** The qualities that the table lists. */
  readonly itemCount = 8;
}

registerModel(ShopSummonRewardModel);
registerModel(ShopSummonReminderModel);
registerModel(ShopSummonTipModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    ShopSummonRewardModel: ShopSummonRewardModel;
    ShopSummonReminderModel: ShopSummonReminderModel;
    ShopSummonTipModel: ShopSummonTipModel;
  }
}
