/*
 * Connects the arena with the rest of the game by putting functions that open, close or query its
 * windows and models into shared registries. Imports without names are there for what their
 * modules do when loaded, such as registering a model. No window opens while this runs: the
 * functions look up windows and models when they are called.
 */
import { battleTestWindows } from "../../battle/manager/BattleEntries.ts";
import { mapClasses } from "../../battle/world/mapClasses.ts";
import { PvPBattleTypeEnum } from "../../config/openEnums.ts";
import { activityOwners } from "../../game/activities/activityOwners.ts";
import { jumpOpeners } from "../../game/guide/jumpOpeners.ts";
import { FunctionOpenEnum, models } from "../../game/kit.ts";
import { functionEntries } from "../../game/main/mainSlots.ts";
import { arenaFunds } from "../privilege/chargeGift/passCardEntries.ts";
import "./ArenaModel.ts";
import { ProxyArena } from "./ArenaWindow.ts";
import "./arena/ArenaMatchModel.ts";
import { arenaParts } from "./arenaParts.ts";
import "./funds/ArenaCrossFundModel.ts";
import { ProxyArenaCrossFund } from "./funds/ArenaCrossFundWindow.ts";
import "./funds/ArenaFundModel.ts";
import { ProxyArenaFund } from "./funds/ArenaFundWindow.ts";
import "./ladder/LadderArenaModel.ts";
import { ProxyLadderArenaPage } from "./ladder/LadderArenaPageWindow.ts";
import { ProxyArenaBattle } from "./legacy/ArenaBattleWindow.ts";
import { PVPMap } from "./replay/PVPMap.ts";
import "./results/CommonBattleResultWindow.ts";

const open = (): void => ProxyArena.Open();

functionEntries.arenaBtn = { open };
jumpOpeners.ArenaView = open;
mapClasses.PVP = PVPMap;

// `type` comes after the spread, so the duel is a test whatever `duel` itself holds.
battleTestWindows.openDuel = (duel, onClosed) =>
  ProxyArenaBattle.Open((screen) => screen.setData({ ...duel, type: PvPBattleTypeEnum.TEST }), onClosed);
arenaParts.closeArenaBattle = () => ProxyArenaBattle.Close();

arenaParts.ladderPage = {
  // With `true` the callback waits for the phase's opponents. While the ladder is closed it is
  // never called.
  ask: (onOk) => models.LadderArenaModel.C2SLadderArenaInfo(onOk, true),
  Open: () => ProxyLadderArenaPage.Open(),
  Close: () => ProxyLadderArenaPage.Close(),
};

arenaParts.openFund = () => ProxyArenaFund.Open();
// Copies the function as it is now, so the assignment above has to come first.
arenaFunds.ARENA_FUND = { open: arenaParts.openFund };
arenaFunds.ARENA_FUND_CROSS = {
  open: () => ProxyArenaCrossFund.Open(),
  isOpen: () => models.ArenaCrossFundModel.IsOpen(),
};
activityOwners[FunctionOpenEnum.FUND_ARENA_CROSS] = {
  start: () => models.ArenaCrossFundModel.C2SArenaCrossFundInfo(),
  end: () => ProxyArenaCrossFund.Close(),
};
