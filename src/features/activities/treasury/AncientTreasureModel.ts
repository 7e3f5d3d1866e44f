import {
  BaseModel,
  FunctionOpenEnum,
  GameEvent,
  GeneralItemId,
  models,
  PlayerHelper,
  RedDef,
  registerModel,
  setDot,
} from "../../../game/kit.ts";

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    AncientTreasureModel: AncientTreasureModel;
  }
}

const { ANCIENT_TREASURY_LOCAL, ANCIENT_TREASURY_WHOLE } = FunctionOpenEnum;

/** Keeps the dot of the treasury's entry, which both editions share. */
export class AncientTreasureModel extends BaseModel {
  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, () => this.checkRed());
    this.RegisterMessageListener(GameEvent.ActivityOpenChanged, (_event, id) => {
      if (id === ANCIENT_TREASURY_LOCAL || id === ANCIENT_TREASURY_WHOLE) this.checkRed();
    });
  }

  /** Orders that are left over light nothing when both editions have ended: the dot would shine from the folded column. */
  checkRed(): void {
    const isOpen = models.AncientTreasureEpicModel.isOpen() || models.AncientTreasureSupremeModel.isOpen();
    setDot(RedDef.Red_Ancient_Treasure_Icon, isOpen && PlayerHelper.checkEnough(GeneralItemId.TREASURE_HUNT_ORDER));
  }
}

registerModel(AncientTreasureModel);
