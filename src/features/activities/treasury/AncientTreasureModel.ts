import { BaseModel, GameEvent, GeneralItemId, PlayerHelper, RedDef, registerModel, setDot } from "../../../game/kit.ts";

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    AncientTreasureModel: AncientTreasureModel;
  }
}

/** Keeps the dot of the treasury's entry, which both editions share. */
export class AncientTreasureModel extends BaseModel {
  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, () => this.checkRed());
  }

  checkRed(): void {
    setDot(RedDef.Red_Ancient_Treasure_Icon, PlayerHelper.checkEnough(GeneralItemId.TREASURE_HUNT_ORDER));
  }
}

registerModel(AncientTreasureModel);
