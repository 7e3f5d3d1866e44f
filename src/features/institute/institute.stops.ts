/*
 * Declares four states of the research window for the tour: each stop names how the player is
 * prepared and which buttons lead there. The last two differ from the idle one by a further tap on
 * one of the tree's nodes.
 */
import { item, type Player, withdraw } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../../config/enums.ts";

const toResearch = ["menuBtnItemHome", "Funtion2"];
const idle = ({ institute }: Player): void => institute.finish();

/** After it, diamonds are asked for. */
function withOneTicket(player: Player): void {
  // With 5 tickets it takes 4 and leaves 1; the player must own at least one.
  withdraw(player, [item(Id.SPEED_UP_TICKET, Number(player.backpack.count(Id.SPEED_UP_TICKET)) - 1)]);
}

stop("InstituteView running", { player: withOneTicket, way: toResearch });
stop("InstituteView idle", { player: idle, way: toResearch });
stop("InstituteView locked", { player: idle, way: [...toResearch, "clickBtn[7]"] });
stop("InstituteView at a limit", { player: idle, way: [...toResearch, "clickBtn[1]"] });
