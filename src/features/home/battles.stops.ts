import { openFarmBattle, openParkBattle, openRetainerBattle } from "../../../sandbox/tour/homeBattles.ts";
import { heldAtBanner, heldFor } from "../../../sandbox/tour/legacyDuels.ts";
import { stop } from "../../../sandbox/tour/stop.ts";

stop("HomeFarmBattleView", { battle: true, way: [({ player }) => openFarmBattle(player), heldFor(1)] });
stop("HomeFarmBattleView banner", { battle: true, way: [({ player }) => openFarmBattle(player), heldAtBanner] });
stop("HomeParkBattleView", {
  battle: true,
  allow: [/停车场战斗|获取对手剩余血量/],
  way: [({ player }) => openParkBattle(player), heldFor(1)],
});
stop("HomeSlaveBattleView", {
  battle: true,
  allow: [/可忽略/],
  way: [({ player }) => openRetainerBattle(player), heldFor(1)],
});
