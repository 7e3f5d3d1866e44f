import { menuOpeners } from "../../../game/main/FeatureMenu.ts";
import { ProxyLuckyTurn } from "./LuckyTurnWindow.ts";

menuOpeners.LuckyTurnBtn = () => ProxyLuckyTurn.Open();
