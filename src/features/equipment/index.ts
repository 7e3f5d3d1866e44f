/*
 * Importing this module plugs the equipment feature into the shared registries: the widgets of the
 * main panel, the window that shows a piece, the opener for static equipment items and the preload
 * list. It exports nothing, so it is imported for these side effects alone.
 */
import { preloaded } from "../../boot/gameParts.ts";
import { UseLogicType } from "../../config/enums.ts";
import { EquipmentItemController } from "../../game/common/EquipmentItem.ts";
import { itemOpeners } from "../../game/common/itemOpeners.ts";
import { EquipHelper, equipmentWindows } from "../../game/common/properties/EquipHelper.ts";
import { panelWidgets } from "../../game/main/mainSlots.ts";
import { BoxNodeController } from "./BoxNode.ts";
import { ProxyEquipmentInfo } from "./EquipmentInfoWindow.ts";
import "./EquipmentModel.ts";
import { ProxyEquipmentObtain } from "./EquipmentObtainWindow.ts";

panelWidgets.box = BoxNodeController;
panelWidgets.slot = EquipmentItemController;
equipmentWindows.info = (piece, factionId) =>
  ProxyEquipmentInfo.Open((info) => info.onSetEquipmentInfo(piece, factionId));
itemOpeners[UseLogicType.EQUIP_STATIC] = (_staticId, item) => EquipHelper.showStaticEquipInfoByItemId(item.id);
preloaded.push(ProxyEquipmentObtain.PATH);
