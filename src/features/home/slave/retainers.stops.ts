import { release, retainersOf } from "../../../../sandbox/features/home/server/retainers/bonds.ts";
import type { Player } from "../../../../sandbox/server/index.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";

const toYard = ["menuBtnItemHome", "Funtion6"];
const toSearch = [...toYard, "slaveMgrBtn", "searchBtn"];

function alone(player: Player): void {
  for (const freed of [player, ...retainersOf(player)]) release(freed);
}

stop("HomeSlaveView", { way: toYard });
stop("HomeSlaveView second", { way: [...toYard, "rightArrowBtn", "throwBtn"] });
stop("HomeSlaveView empty", { player: alone, way: toYard });
stop("HomeSlavePlayerDetailView", { way: [...toYard, "slaveMgrBtn"] });
stop("HomeSlavePlayerDetailView empty", { player: alone, way: [...toYard, "slaveMgrBtn"] });
stop("HomeSlaveOtherPlayerDetailView employer", { way: [...toYard, "employBtn"] });
stop("HomeSlaveOtherPlayerDetailView stranger", { way: [...toSearch, "goBtn"] });
stop("HomeSlaveSearchSlaveView", { way: [...toSearch, "refreshBtn"] });
stop("HomeSlaveSearchSlaveView friends", { way: [...toSearch, "friendToggle"] });
stop("HomeSlaveSearchSlaveView rank", { way: [...toSearch, "rankToggle"] });
stop("HomeSlaveRecordView", { way: [...toYard, "battleRecordBtn"] });
stop("HomeSlaveRewardView", { way: [...toYard, "rewardBtn"] });
stop("HomeSlaveRewardView offline", { way: [...toYard, "rewardBtn", "offlineToggle"] });
