import type { Player } from "../../../sandbox/server/index.ts";
import { type Step, standStill, stop } from "../../../sandbox/tour/stop.ts";
import { DataCache } from "../../config/DataCache.ts";
import { AppearanceEnum, WarnType } from "../../config/openEnums.ts";
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { vemo } from "../../framework/vemo.ts";
import { BattleTimer } from "../manager/BattleTimer.ts";
import { BBattleMgr } from "../world/BBattleMgr.ts";
import { BSoliderMgr } from "../world/BSoliderMgr.ts";

// Without their frames no wave begins, nobody attacks and nothing is cast.
standStill(() => {
  const drivers = [BBattleMgr.instance, BattleTimer.instance];
  for (const driver of drivers) driver.enabled = false;
  return () => {
    for (const driver of drivers) if (driver.isValid) driver.enabled = true;
  };
});

const looping = ({ idle }: Player): void => {
  idle.loops = true;
};
const raise = (event: string, data?: unknown): Step => {
  return () => vemo.message.dispatchEvent(event, data);
};
const wait = (seconds: number): Step => {
  return (visit) => visit.wait(seconds);
};

/** The mount, artifact and wings that the tables have first. */
function equip(): void {
  const { TbMount, TbArtifact, TbBack } = DataCache.tables;
  vemo.message.dispatchEvent(GameEvent.MountRideChange, TbMount.getDataList()[0]?.id);
  vemo.message.dispatchEvent(GameEvent.ArtifactChange, TbArtifact.getDataList()[0]?.id);
  vemo.message.dispatchEvent(GameEvent.BackChange, TbBack.getDataList()[0]?.id);
}

const newcomer = { account: "newcomer", battle: true };
const firstKill: Step = async ({ until }) => {
  await until(() => BSoliderMgr.instance.GetMonsterNum() > 0);
  await until(() => BSoliderMgr.instance.isWaveOver, 60);
};

stop("TollgateInfoView wave", { ...newcomer, way: [wait(2)] });
stop("TollgateInfoView walk", { ...newcomer, way: [firstKill] });
stop("TollgateInfoView loop", { player: looping });
stop("TollgateInfoView boss", { ...newcomer, player: looping, way: ["KillBossBtn", wait(4)] });
stop("TollgateInfoView victory", { way: [raise(BattleEvent.Long_BattleWinUIEvent)] });
stop("TollgateInfoView wave lost", { way: [raise(BattleEvent.Long_BattleWaveLoseUIEvent)] });
stop("TollgateInfoView boss coming", { way: [raise(BattleEvent.Long_MonsterGroupWarnEvent, WarnType.BOSS)] });
stop("TollgateInfoView hero equipped", { ...newcomer, way: [wait(1), equip, wait(0.5)] });
stop("TollgateInfoView hero as before", {
  ...newcomer,
  way: [wait(1), equip, raise(GameEvent.AppearanceWearSuccess, AppearanceEnum.WEAPON), wait(0.5)],
});
