/*
 * Loads the club's model and makes its button open the window.
 */
import { functionEntries } from "../../game/main/mainSlots.ts";
import "./GameClubModel.ts";
import { ProxyGameClub } from "./GameClubWindow.ts";

functionEntries.gameClubBtn = { open: () => ProxyGameClub.Open() };
