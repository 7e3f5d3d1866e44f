// Plugs the battle's windows into the game.
import { gameParts } from "../../../boot/gameParts.ts";
import { tipWindows } from "../../../framework/dialogs/tipWindows.ts";
import { ProxyBattleCanves } from "./BattleCanvesWindow.ts";
import { FightTipsController } from "./FightTips.ts";

gameParts.ProxyBattleCanves = ProxyBattleCanves;
tipWindows.FightTips = FightTipsController;
