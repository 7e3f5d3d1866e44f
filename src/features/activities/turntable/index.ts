/*
 * Opens the turntable from its button in the feature menu.
 */
import { menuOpeners } from "../../../game/main/FeatureMenu.ts";
import { ProxyLuckyTurn } from "./LuckyTurnWindow.ts";
import "./LuckyTurnModel.ts";

menuOpeners.LuckyTurnBtn = () => ProxyLuckyTurn.Open();
