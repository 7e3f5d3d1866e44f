import { FunctionOpenEnum, PrivilegeEnum } from "../../config/enums.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { FunctionManager } from "../../game/gate/FunctionManager.ts";

interface Cards {
  /** The sum over the player's cards; 0 before they are known. */
  getPrivilegeByType?(types: readonly PrivilegeEnum[]): number;
}

export const privilege = (type: PrivilegeEnum): number =>
  (ModelManager.instance.PrivilegeCardModel as unknown as Cards).getPrivilegeByType?.([type]) ?? 0;

/** The player has bought the right to every reward without its ad. */
export const skipsAds = (): boolean => privilege(PrivilegeEnum.AD_REMOVE) > 0;

/**
 * Opens the window of the privilege cards at their page. That feature enters it here; until then nobody is offered a card.
 */
export const privilegeCards: { open?: () => void } = {};

export const offersCards = (): boolean =>
  privilegeCards.open !== undefined && FunctionManager.instance.IsOpen(FunctionOpenEnum.PRIVILEGE_CARD);
