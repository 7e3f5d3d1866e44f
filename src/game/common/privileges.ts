import { FunctionOpenEnum, PrivilegeEnum } from "../../config/enums.ts";
import { PrivilegeCardActivatedEnum, type PrivilegeCardEnum } from "../../config/openEnums.ts";
import { ProxyTips } from "../../framework/dialogs/Tips.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { modelsAs } from "../../framework/models/modelsAs.ts";
import type { BaseController } from "../../framework/mvc/BaseController.ts";
import type { CellClass } from "../../framework/mvc/UIController.ts";
import { slot, slots } from "../../framework/slots/slots.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";

const GO_THERE = 900010023;

interface Cards {
  /** The sum over the player's cards; 0 before they are known. */
  getPrivilegeByType(types: readonly PrivilegeEnum[]): number;
  checkPrivilegeCardStatus(card: PrivilegeCardEnum): PrivilegeCardActivatedEnum;
}

const cards = modelsAs<{ PrivilegeCardModel: Cards }>();

export const privilege = (type: PrivilegeEnum): number => cards.PrivilegeCardModel.getPrivilegeByType([type]);

/** The player has bought the right to every reward without its ad. */
export const skipsAds = (): boolean => privilege(PrivilegeEnum.AD_REMOVE) > 0;

export const ownsCard = (card: PrivilegeCardEnum): boolean =>
  cards.PrivilegeCardModel.checkPrivilegeCardStatus(card) !== PrivilegeCardActivatedEnum.NONE;

/** The small offer of one card, which other windows embed. */
export interface CardOffer extends BaseController {
  onInitView(card: PrivilegeCardEnum): void;
}

/** The feature of the privilege cards enters these. */
export const privilegeCards = slots("privilegeCards", {
  /** Opens their window at their page. */
  open: slot<() => void>(),
  PrivilegeCardDetailMiniController: slot<CellClass<CardOffer>>(),
});

export const offersCards = (): boolean =>
  privilegeCards.open !== undefined && FunctionManager.instance.IsOpen(FunctionOpenEnum.PRIVILEGE_CARD);

/** Says what a card would allow, and leads to the cards where they are sold. `onLeave` runs before their window opens. */
export function offerPrivilege(textId: number, onLeave?: () => void): void {
  const { open } = privilegeCards;
  if (!open) return TipsManager.toastText(textId);
  const goThere = (): void => {
    if (!FunctionManager.instance.IsOpen(FunctionOpenEnum.PRIVILEGE_CARD, true)) return;
    onLeave?.();
    open();
  };
  ProxyTips.Ask(texts.get(textId), goThere, { sureBtnText: texts.get(GO_THERE) });
}
