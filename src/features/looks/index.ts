/*
 * Makes the card's looks opener fetch the appearance data, then the handbook, then open the
 * window.
 */
import { cardOpeners } from "../../game/common/card/BaseInfoPanelRole.ts";
import { models } from "../../game/kit.ts";
import "./AppearanceModel.ts";
import { ProxyAppearance } from "./AppearanceWindow.ts";

cardOpeners.looks = () =>
  models.AppearanceModel.onInfoReq(() => models.EquipmentModel.onHandbookReq(() => ProxyAppearance.Open()));
