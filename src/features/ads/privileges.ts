import { PrivilegeEnum } from "../../config/enums.ts";
import { slot, slots } from "../../framework/slots/slots.ts";
import { FunctionManager, FunctionOpenEnum, modelsAs } from "../../game/kit.ts";

interface Cards {
  /** The sum over the player's cards; 0 before they are known. */
  getPrivilegeByType(types: readonly PrivilegeEnum[]): number;
}

const cards = modelsAs<{ PrivilegeCardModel: Cards }>({ PrivilegeCardModel: { getPrivilegeByType: () => 0 } });

export const privilege = (type: PrivilegeEnum): number => cards.PrivilegeCardModel.getPrivilegeByType([type]);

/** The player has bought the right to every reward without its ad. */
export const skipsAds = (): boolean => privilege(PrivilegeEnum.AD_REMOVE) > 0;

/**
 * Opens the window of the privilege cards at their page. That feature enters it here; until then nobody is offered a card.
 */
export const privilegeCards = slots("privilegeCards", { open: slot<() => void>() });

export const offersCards = (): boolean =>
  privilegeCards.open !== undefined && FunctionManager.instance.IsOpen(FunctionOpenEnum.PRIVILEGE_CARD);
