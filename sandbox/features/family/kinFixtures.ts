// For tests and stops that need the veteran in another place than at the head of his family.
import type { JobTitle } from "../../../src/config/openEnums.ts";
import type { Player } from "../../server/index.ts";
import { dismiss, enrol } from "./server/membership.ts";
import { Clan } from "./server/townsfolk.ts";

export function neverJoined(player: Player): void {
  dismiss(player, player);
  player.kin.joinTime = player.kin.leaveTime = 0;
}

/** Holds that job under a chief of the townsfolk. */
export const servingAs =
  (job: JobTitle) =>
  (player: Player): void => {
    neverJoined(player);
    enrol(player, player.town.families.byId.get(Clan.OPEN)!, job);
  };
