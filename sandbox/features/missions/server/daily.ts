// The day's missions. Their claims add up to the activeness, which opens the chests.
import {
  DailyMission_DailyMissionStatusPush_SubCMD,
  DailyMission_Info_SubCMD,
  DailyMission_RewardActive_SubCMD,
  DailyMission_RewardMission_SubCMD,
} from "../../../../src/net/commands/missions.ts";
import type { DailyMissionInfoResult, DailyMissionStatusResult } from "../../../../src/net/messages/missions.ts";
import {
  Deed,
  did,
  ErrorCode,
  every,
  grant,
  onDeed,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  type TableRow,
  veteranShare,
} from "../../../server/index.ts";
import { countToday, MissionError, targetOf } from "../progress.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly dailyMissions: DailyMissions;
  }
}

type Mission = TableRow<"DailyMission">;

class DailyMissions extends PlayerPart {
  claimed = new Set<number>();
  claimedChests = new Set<number>();
  /** The counts that the client knows. */
  private readonly told = new Map<number, bigint | undefined>();

  get activeValue(): number {
    return rowsOf("DailyMission").reduce((sum, row) => sum + (this.claimed.has(row.id) ? row.activeReward : 0), 0);
  }

  get reachedChests(): TableRow<"DailyMissionActive">[] {
    const { activeValue } = this;
    return rowsOf("DailyMissionActive").filter((chest) => chest.activeValue <= activeValue);
  }

  /** An unfinished one is `NONE`: for `ACCEPT` the client shows no way there. */
  stateOf(mission: Mission): DailyMissionStatusResult {
    const count = countToday(this.player, mission);
    const unclaimed = count < targetOf(mission) ? "NONE" : "FINISH";
    return { status: this.claimed.has(mission.id) ? "REWARD" : unclaimed, count: BigInt(count) };
  }

  tell(): DailyMissionInfoResult {
    return {
      activeValue: this.activeValue,
      missionMap: new Map(rowsOf("DailyMission").map((mission) => [mission.id, this.tellOf(mission)])),
      activeMap: new Map(this.reachedChests.map(({ id }) => [id, this.claimedChests.has(id) ? "REWARD" : "FINISH"])),
    };
  }

  pushChanges(): void {
    if (!this.player.client) return;
    for (const mission of rowsOf("DailyMission")) {
      if (this.stateOf(mission).count !== (this.told.get(mission.id) ?? 0n)) this.push(mission);
    }
  }

  startAnew(): void {
    this.claimed.clear();
    this.claimedChests.clear();
    for (const mission of rowsOf("DailyMission")) this.push(mission);
  }

  private push(mission: Mission): void {
    const statusResult = this.tellOf(mission);
    push(this.player, DailyMission_DailyMissionStatusPush_SubCMD, { missionId: mission.id, statusResult });
  }

  private tellOf(mission: Mission): DailyMissionStatusResult {
    const state = this.stateOf(mission);
    this.told.set(mission.id, state.count);
    return state;
  }
}
playerPart("dailyMissions", DailyMissions);

serve(DailyMission_Info_SubCMD, ({ dailyMissions }) => dailyMissions.tell());

serve(DailyMission_RewardMission_SubCMD, (player, { value: missionId }) => {
  const { dailyMissions } = player;
  const mission = rowOf("DailyMission", missionId);
  const { status } = dailyMissions.stateOf(mission);
  if (status !== "FINISH") refuse(status === "NONE" ? MissionError.missionNotDone : ErrorCode.notClaimable);
  dailyMissions.claimed.add(missionId);
  grant(player, mission.rewardDatas, Reason.DAILY_MISSION);
  return dailyMissions.tell();
});

/** The client marks every chest that it was told of, so one claim pays them all. */
serve(DailyMission_RewardActive_SubCMD, (player, { value: chestId }) => {
  const { reachedChests, claimedChests } = player.dailyMissions;
  const due = reachedChests.filter(({ id }) => !claimedChests.has(id));
  if (!due.some(({ id }) => id === chestId)) refuse(ErrorCode.notClaimable);
  for (const { id } of due) claimedChests.add(id);
  const rewards = due.flatMap(({ rewardDatas }) => rewardDatas);
  grant(player, rewards, Reason.ACTIVE_DAILY_MISSION);
  return { value: true };
});

onDeed(({ dailyMissions }) => dailyMissions.pushChanges());
every("day", ({ dailyMissions }) => dailyMissions.startAnew());

// Missions and chests in every state. The login is the mission that waits for its claim.
veteranShare("dailyMissions", (player) => {
  const { dailyMissions } = player;
  for (const mission of rowsOf("DailyMission")) {
    if (mission.logicId === Deed.DRAW_SKILL) did(player, Deed.DRAW_SKILL, 2);
    if (![Deed.OPEN_TREASURE_BOX, Deed.SELL_EQUIP, Deed.ONLINE_REWARD].includes(mission.logicId)) continue;
    did(player, mission.logicId, targetOf(mission));
    dailyMissions.claimed.add(mission.id);
  }
  dailyMissions.claimedChests.add(1);
});
