import { mapClasses } from "../../battle/world/mapClasses.ts";
import { jumpOpeners } from "../../game/guide/jumpOpeners.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import "./ArenaModel.ts";
import { ProxyArena } from "./ArenaWindow.ts";
import "./arena/ArenaMatchModel.ts";
import { PVPMap } from "./replay/PVPMap.ts";
import "./results/CommonBattleResultWindow.ts";

const open = (): void => ProxyArena.Open();

functionEntries.arenaBtn = { open };
jumpOpeners.ArenaView = open;
mapClasses.PVP = PVPMap;
