import { BaseModel, FunctionOpenEnum as Feature, GameEvent, models, registerModel } from "../../../game/kit.ts";

const askForCards = (): void => models.PrivilegeCardModel.infoReq();

const infoRequests: Partial<Record<Feature, () => void>> = {
  [Feature.PRIVILEGE_CARD]: askForCards,
  [Feature.FUND_PLAYER_GRADE]: () => models.PassCardModel.passCardGradeFundInfoReq(),
  [Feature.FUND_TREASURE_BOX]: () => models.PassCardModel.passCardBoxFundInfoReq(),
  [Feature.FUND_TOLLGATE]: () => models.PassCardTollgateFundModel.tollgateFundInfoReq(),
};

function reload(): void {
  askForCards();
  for (const model of [models.PassCardModel, models.PassCardTollgateFundModel]) model.reload();
}

/** Asks for the cards and the funds as their functions open, so that the dots are right before any window is. */
export class ChargeGiftModel extends BaseModel {
  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => infoRequests[id]?.());
    // Purchases and claims may have been answered while the connection was down.
    this.catchUpBy(reload);
  }
}

registerModel(ChargeGiftModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    ChargeGiftModel: ChargeGiftModel;
  }
}
