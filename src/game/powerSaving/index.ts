/*
 * Registers two ways to open the screen: the menu uses the system layer, the main opener its
 * caller's.
 */
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { menuOpeners } from "../main/FeatureMenu.ts";
import { mainOpeners } from "../main/mainSlots.ts";
import { ProxyPowerSaving } from "./PowerSavingWindow.ts";

menuOpeners.PowerSavingBtn = () => ProxyPowerSaving.Open(null, null, LayerType.System);
mainOpeners.powerSaving = (layer) => ProxyPowerSaving.Open(null, null, layer);
