/*
 * Connects the windows of the privileges to the slots through which the rest of the game opens
 * them. Importing it is enough, and the bare imports are there for their effects, such as
 * registering models.
 */
import { privilegeCards } from "../../game/common/privileges.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import { PrivilegeCardDetailMiniController } from "./cards/PrivilegeCardDetailMini.ts";
import "./chargeGift/ChargeGiftModel.ts";
import { ProxyChargeGift } from "./chargeGift/ChargeGiftWindow.ts";
import "./PrivilegeCardModel.ts";
import "./tribe/ChickPrivilegeModel.ts";
import { ProxyChickPrivilege } from "./tribe/ChickPrivilegeWindow.ts";

functionEntries.BtnFunctionChargeGift = { open: () => ProxyChargeGift.Open() };
functionEntries.BtnFunctionChickPrivilege = { open: () => ProxyChickPrivilege.Open() };

// A wish only: with the cards' gate closed, the frame selects by its usual rules.
privilegeCards.open = () => ProxyChargeGift.Open((frame) => frame.waitOpenPage(frame.view.privilegeToggle));
privilegeCards.PrivilegeCardDetailMiniController = PrivilegeCardDetailMiniController;
