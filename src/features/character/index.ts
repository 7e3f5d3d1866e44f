/*
 * Plugs this feature into slots that other code reads: a path to preload, the role page for
 * navigation, an opener for a main button and two equipment cells. All of it happens as a side
 * effect of the import, so importing the module once is enough.
 */
import { preloaded } from "../../boot/gameParts.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { mainOpeners, navigationPages, panelWidgets } from "../../game/main/mainSlots.ts";
import "./AttributeCompareWindow.ts";
import {
  SpecialEquipmentItemController,
  TallEquipmentItemController,
} from "../../game/common/gear/SpecialEquipmentItem.ts";
import { ProxyRole, type RoleController } from "./RoleWindow.ts";
import { ProxyUserProperty } from "./UserPropertyWindow.ts";

preloaded.push(ProxyRole.PATH);

navigationPages.Role = {
  open: (tab) => ProxyRole.Open((frame) => frame.openRoleView(tab)),
  close: () => ProxyRole.Close(),
  isOpen: () => ProxyRole.IsOpened(),
  // Undefined while there is no RoleView controller, so callers must allow for that.
  part: () => UIModuleManager.GetCtrl<RoleController>("RoleView")?.lastSelectToggle,
};
mainOpeners.userCombatAttributeBtn = () => ProxyUserProperty.Open();
panelWidgets.tallCell = TallEquipmentItemController;
panelWidgets.smallCell = SpecialEquipmentItemController;
