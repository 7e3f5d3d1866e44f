import type { FamilyWishRankReward } from "../../../config/records/family.ts";
import type { SprintOpActivityMission, SprintOpActivityRankReward } from "../../../config/records/offers.ts";
import { Dictionary } from "../../../framework/collections/Dictionary.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import type { RankRow } from "../../../game/common/ranks/rankRows.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  ProxyRewards,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { ActivityRankInfoResult, ActivityStatusPush } from "../../../net/messages/activities.ts";
import type { MissionItemDto, MissionItemMapDto } from "../../../net/messages/common.ts";
import { IntValueList } from "../../../net/messages/envelope.ts";
import type { SprintOpActivityResult } from "../../../net/messages/missions.ts";
import type { SimplePlayerResult } from "../../../net/messages/players.ts";
import { OpensOnce } from "../OpensOnce.ts";
import { isFamilySprint, sprints } from "./sprints.ts";

/** What a finished sprint answers for its round, however many it has. */
const LAST_ROUND = 4;

/** Of players or of families. */
export interface Board {
  readonly top3Player?: readonly SimplePlayerResult[];
  readonly rankingList?: readonly RankRow[];
  readonly self?: RankRow;
}

/** The races that run now. The server counts their missions and ranks; nothing is counted here. */
export class LimitSprintModel extends BaseModel {
  /** The missions of each open sprint. Its keys are the order of the list. */
  readonly limitSprintInfo = new Dictionary<FunctionOpenEnum, Map<number, MissionItemDto>>();
  /** By sprint and plan. */
  private readonly missionCfgMap = new Map<string, SprintOpActivityMission[]>();

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_33_2);
    this.RegisterNetListener(ProtoCmdData.CMD_49_1);
    this.RegisterNetListener(ProtoCmdData.CMD_49_2);
    this.RegisterNetListener(ProtoCmdData.CMD_49_50, this.S2CLimitSprintPush);
  }

  IsOpen(): boolean {
    return FunctionManager.instance.IsOpen(FunctionOpenEnum.ACTIVITY_SPRINT_MAIN);
  }
  activityOf(id: FunctionOpenEnum): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(id, "OPERATE");
  }

  // The server

  onAllSprintInfoReq(): void {
    const open = [...sprints.keys()].filter((id) => ActivityManager.instance.IsActivityOpen(id, "OPERATE"));
    for (const id of open) if (!this.limitSprintInfo.Has(id)) this.limitSprintInfo.Set(id, new Map());
    this.checkRed();
    const withMissions = open.filter((id) => !isFamilySprint(id));
    // Sprints that begin together are told one by one, and one request serves them all.
    if (withMissions.length > 0) this.askSoon("Missions", () => this.C2SLimitSprintInfoReq(withMissions));
  }

  C2SLimitSprintInfoReq(values: FunctionOpenEnum[]): void {
    if (!this.IsOpen()) return;
    const request = { mCmd: ProtoCmdData.CMD_49_1, dataBuf: IntValueList.encode({ values }) };
    ServerService.reqUnique<SprintOpActivityResult>(request, (result) => this.onSprintInfo(result));
  }

  C2SLimitSprintRewardReq(id: FunctionOpenEnum, missionId: number): void {
    if (!this.IsOpen()) return;
    ProtoService.C2S_49_2({ values: [id, missionId] }, ({ missionItem, propResults = [] }) => {
      if (missionItem) this.limitSprintInfo.Get(id)?.set(missionId, missionItem);
      ProxyRewards.Show(propResults.map(({ itemId = 0, itemCount = 0n }) => ({ itemId, itemCount })));
      Logger.logModel2(missionItem, "冲刺活动领取奖励:");
      this.changed();
    });
  }

  /** Without a record of the activity there is no board to ask for, and no answer. */
  C2SActivityRankInfo(id: FunctionOpenEnum, onDone: (boards: ActivityRankInfoResult) => void): void {
    const activity = this.activityOf(id);
    if (activity) ProtoService.C2S_33_2({ value: activity.uid }, onDone);
  }
  boardReq(id: FunctionOpenEnum, onDone: (board?: Board) => void): void {
    this.C2SActivityRankInfo(id, (boards) => {
      Logger.logModel2(boards, "冲榜活动-排行榜数据：");
      onDone(isFamilySprint(id) ? boards.rankingFamilyResult : boards.rankingPlayersResult);
    });
  }

  S2CLimitSprintPush({ itemMap = new Map() }: MissionItemMapDto): void {
    for (const missions of this.limitSprintInfo.elements) {
      for (const mission of itemMap.values()) {
        const { missionId = 0 } = mission;
        if (missions.has(missionId)) missions.set(missionId, mission);
      }
    }
    this.changed();
  }

  CloseView(id: FunctionOpenEnum): void {
    if (this.limitSprintInfo.Delete(id)) this.changed();
  }

  // The running plan's rows

  missionOf(id: FunctionOpenEnum, missionId: number): MissionItemDto | undefined {
    return this.limitSprintInfo.Get(id)?.get(missionId);
  }

  getMissionRound(id: FunctionOpenEnum): number {
    const isUnclaimed = (row: SprintOpActivityMission): boolean => {
      const status = this.missionOf(id, row.id)?.status;
      return status === "ACCEPT" || status === "FINISH";
    };
    return this.missionRows(id).find(isUnclaimed)?.round ?? LAST_ROUND;
  }
  getMaxRound(id: FunctionOpenEnum): number {
    return new Set(this.missionRows(id).map(({ round }) => round)).size;
  }
  /** The last row is the round's own reward. */
  getLimitSprintMissionList(id: FunctionOpenEnum, round: number): SprintOpActivityMission[] {
    return this.missionRows(id).filter((row) => row.round === round);
  }

  getRankRewardList(id: FunctionOpenEnum): SprintOpActivityRankReward[] {
    const plan = this.activityOf(id)?.plan;
    return DataCache.tables.TbSprintOpActivityRankReward.getDataList().filter(
      (row) => row.type === id && row.plan === plan,
    );
  }
  getFamilyRankRewardList(): FamilyWishRankReward[] {
    const plan = this.activityOf(FunctionOpenEnum.FAMILY_WISH_SPRINT)?.plan;
    return DataCache.tables.TbFamilyWishRankReward.getDataList().filter((row) => row.plan === plan);
  }

  // Red dots

  checkHasRed(id: FunctionOpenEnum): boolean {
    const missions = this.limitSprintInfo.Get(id);
    if (!missions) return false;
    return this.firstLook(id).checkAutoOpen() || [...missions.values()].some(({ status }) => status === "FINISH");
  }

  /** Until the main function opens, no entry shows them: their dots would shine from the folded column. */
  checkRed(): void {
    for (const [id, { dot }] of sprints) setDot(dot, this.IsOpen() && this.checkHasRed(id));
  }

  updateOpenFlag(id: FunctionOpenEnum): void {
    this.firstLook(id).updateOpenFlag();
    this.checkRed();
  }

  /** Each period of a sprint is new until the player has looked at it. */
  private firstLook(id: FunctionOpenEnum): OpensOnce {
    const key = `LimitSprintKey_${id}_${this.activityOf(id)?.beginTime ?? 0}`;
    return new OpensOnce(key, () => FunctionManager.instance.IsOpen(id));
  }

  private missionRows(id: FunctionOpenEnum): SprintOpActivityMission[] {
    const plan = this.activityOf(id)?.plan;
    const key = `${id} ${plan}`;
    const rows =
      this.missionCfgMap.get(key) ??
      DataCache.tables.TbSprintOpActivityMission.getDataList().filter((row) => row.type === id && row.plan === plan);
    this.missionCfgMap.set(key, rows);
    return rows;
  }

  private onSprintInfo(result: SprintOpActivityResult): void {
    for (const { type = 0, missionMap } of result.typeResults ?? []) {
      // It may have ended since it was asked for.
      if (!this.limitSprintInfo.Has(type)) continue;
      const missions = new Map(missionMap);
      for (const { id } of this.missionRows(type)) {
        if (!missions.has(id)) missions.set(id, { missionId: id, status: "ACCEPT", count: 0n });
      }
      this.limitSprintInfo.Set(type, missions);
    }
    Logger.logModel2(result, "冲刺活动信息1:");
    this.changed();
  }

  private changed(): void {
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.LimitSprintMissionChange);
  }
}

registerModel(LimitSprintModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    LimitSprintModel: LimitSprintModel;
  }
}
