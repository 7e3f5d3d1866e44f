/*
 * Shows the ambassador's window for a player who has paid exactly the limit.
 */
import { globalParam } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

stop("NobleAmbassadorView", {
  player: ({ shop }) => void Object.assign(shop, { paid: globalParam().nobilityChargeLimit }),
  way: ["nobleBtn"],
});
