import { OpenCondiType } from "../../../../src/config/openEnums.ts";
import {
  Mission_MainMissionInfo_SubCMD,
  Mission_MainMissionInfoPush_SubCMD,
  Mission_MainMissionRewards_SubCMD,
} from "../../../../src/net/commands/missions.ts";
import type { MainMissionInfo } from "../../../../src/net/messages/missions.ts";
import {
  Deed,
  grant,
  inform,
  onDeed,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  veteranShare,
} from "../../../server/index.ts";
import { countOf, doneBefore, MissionError, targetOf } from "../progress.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly mainMission: MainMission;
  }
}

class MainMission extends PlayerPart {
  id = 1;
  /** What was done before the mission began, and doesn't count. */
  private before = 0;
  /** The progress that the client knows: it celebrates every push of a complete mission. */
  private told = 0;
  /** A tester has declared it done. */
  private isWaived = false;

  private get count(): number {
    const mission = rowOf("MainMission", this.id);
    return this.isWaived ? targetOf(mission) : countOf(this.player, mission, this.before);
  }

  get isDone(): boolean {
    return this.count >= targetOf(rowOf("MainMission", this.id));
  }

  begin(id: number): void {
    this.id = id;
    this.isWaived = false;
    this.before = doneBefore(this.player, rowOf("MainMission", id));
    this.told = this.count;
  }

  finish(): void {
    this.isWaived = true;
    this.tellIfChanged();
  }

  tell(): MainMissionInfo {
    this.told = this.count;
    return { curMissionId: this.id, count: BigInt(this.told), canReceive: this.isDone };
  }

  tellIfChanged(): void {
    if (this.count !== this.told) push(this.player, Mission_MainMissionInfoPush_SubCMD, this.tell());
  }
}
playerPart("mainMission", MainMission);

inform(({ mainMission }) => ({ mainMissionInfo: mainMission.tell() }));
serve(Mission_MainMissionInfo_SubCMD, ({ mainMission }) => mainMission.tell());
serve(Mission_MainMissionRewards_SubCMD, (player) => {
  const { mainMission } = player;
  if (!mainMission.isDone) refuse(MissionError.missionNotDone);
  const { nextId, rewardDatas } = rowOf("MainMission", mainMission.id);
  mainMission.begin(nextId);
  grant(player, rewardDatas, Reason.MAIN_MISSION);
  return mainMission.tell();
});

onDeed((player) => {
  if (player.client) player.mainMission.tellIfChanged();
});

// The last mission that asks for a level is behind every gate, and the veteran has that level.
veteranShare("mainMission", ({ mainMission }) => {
  const gates = rowsOf("FunctionOpen")
    .flatMap(({ openConditions }) => openConditions)
    .flatMap(({ type, param }) => (type === OpenCondiType.MISSION_FINISH ? [Number(param) + 1] : []));
  const byLevel = rowsOf("MainMission").findLast(({ logicId }) => logicId === Deed.GRADE);
  mainMission.begin(Math.max(byLevel?.id ?? 1, ...gates));
});
