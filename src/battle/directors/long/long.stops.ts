/*
 * Brings a long battle to chosen moments for the sandbox tour. Each stop first puts the player at
 * one place of the long road, starts the battle and then runs its own steps in order. Most of them
 * kill whatever comes until a condition holds, since the boss, the world map and the refused claim
 * are reached only by winning.
 */
import { LONG_ROAD } from "../../../../sandbox/tables/world/battle/longRoad.ts";
import { Mount } from "../../../../sandbox/tables/world/looks/ids.ts";
import { playLong } from "../../../../sandbox/tour/longBattle.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { pause, type Step, stop } from "../../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { BattleTimer } from "../../manager/BattleTimer.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import { ProxyWorldMap } from "./WorldMapWindow.ts";

const units = () => BattleManager.instance.soliderMgr;
/**
 * Undefined while there is no battle or no boss, so it serves as a condition for `sweepUntil`.
 */
const boss = () => units()?.monsters.elements.find(({ isBOSS }) => isBOSS);

/** Whoever comes falls at once. */
const sweepUntil =
  (done: () => unknown): Step =>
  async ({ wait }) => {
    // At most 240 rounds of a quarter second. The condition is asked before each blow, so a boss
    // found there isn't struck. When the rounds run out, the step ends without an error.
    for (let seconds = 0; seconds < 60 && !done(); seconds += 0.25) {
      units()?.TestInjure(SoliderTeamType.M);
      await wait(0.25);
    }
  };

function onTheRoad(name: string, nth: number, way: readonly Step[], allow: readonly RegExp[] = []): void {
  stop(name, {
    battle: true,
    allow,
    player: ({ idle, mounts }) => {
      idle.standAt(LONG_ROAD[nth]!);
      mounts.wornId = Mount.LEAF_CART;
    },
    way: [playLong, ...way],
  });
}

const halt: Step = () => units()?.stopAllSolider(true);

onTheRoad("MainView long battle", 0, [({ until }) => until(() => units()?.GetNowMonsterCount()), pause(1)]);
onTheRoad("MainView long battle, boss", 2, [sweepUntil(boss), pause(1), halt]);
onTheRoad("WorldMapView", 1, [sweepUntil(() => ProxyWorldMap.IsOpened())]);

const timeOut: Step = () => {
  // The countdown must exist by now, so this step follows the sweep to the boss. The pause after
  // it outlasts the tenth of a second that is left.
  BattleTimer.instance.GetCd("BATTLE_TIMELIMITCDNAME")!.remainTime = 0.1;
};
onTheRoad("BattleFailedView long battle, out of time", 3, [sweepUntil(boss), timeOut, pause(1.5)]);

onTheRoad(
  "TipsView long battle, claim refused",
  0,
  [
    sweepUntil(boss),
    ({ server }) => server.faults.next("10-3", { status: 1002 }),
    sweepUntil(() => nodeNamed("TipsView")),
  ],
  [/错误码\[?1002|领取关卡通关奖励错误/],
);
