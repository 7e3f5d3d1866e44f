/*
 * Makes the feature menu's rank button open the ranking window.
 */
import { menuOpeners } from "../../game/main/FeatureMenu.ts";
import "./RankModel.ts";
import { ProxyRank } from "./RankWindow.ts";

menuOpeners.RankBtn = () => ProxyRank.Open();
