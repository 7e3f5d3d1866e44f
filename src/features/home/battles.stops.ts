import { openFarmBattle, openParkBattle, openRetainerBattle } from "../../../sandbox/tour/homeBattles.ts";
import { heldAtBanner } from "../../../sandbox/tour/legacyDuels.ts";
import { type Step, stop } from "../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";

/** Both stand still from their first moment, so that nobody has won when the bars are in. */
const paused: Step = async ({ until, wait }) => {
  await until(() => BattleManager.instance.soliderMgr?.SelfHero?.isPause === false);
  BattleManager.instance.pause();
  await wait(1);
};

stop("HomeFarmBattleView", { battle: true, way: [({ player }) => openFarmBattle(player), paused] });
stop("HomeFarmBattleView banner", { battle: true, way: [({ player }) => openFarmBattle(player), heldAtBanner] });
stop("HomeParkBattleView", {
  battle: true,
  allow: [/停车场战斗|获取对手剩余血量/],
  way: [({ player }) => openParkBattle(player), paused],
});
stop("HomeSlaveBattleView", {
  battle: true,
  allow: [/可忽略/],
  way: [({ player }) => openRetainerBattle(player), paused],
});
