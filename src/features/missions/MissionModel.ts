import { MissionLogicEnum } from "../../config/enums.ts";
import type { DailyMission, DailyMissionActive } from "../../config/records/missions.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type OnError,
  type OnOk,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../game/kit.ts";
import type { MissionStatus } from "../../net/messages/enums.ts";
import type { BoolValue } from "../../net/messages/envelope.ts";
import type {
  DailyMissionInfoResult,
  DailyMissionStatusPush,
  DailyMissionStatusResult,
  MainMissionInfo,
} from "../../net/messages/missions.ts";
import { MissionService } from "./MissionService.ts";
import { describeMission, type MissionDescInfo, MissionType } from "./missionDesc.ts";

export { type MissionDescInfo, MissionType };

interface DailyState {
  readonly activeValue: number;
  /** A mission without an entry hasn't been begun. */
  readonly missionMap: Map<number, DailyMissionStatusResult>;
  readonly activeMap: Map<number, MissionStatus>;
}

const DONE = "#6dff50";
const NOT_DONE = "#F2352F";

/**
 * The main mission, which paces the game, and the daily missions with their chests. The server counts all progress, says which
 * main mission comes next, and starts the daily ones anew: nothing is asked at a new day.
 */
export class MissionModel extends BaseModel {
  private main: MainMissionInfo = {};
  private daily: DailyState | undefined;

  get mainMissionInfo(): MainMissionInfo {
    return this.main;
  }
  set mainMissionInfo(info: MainMissionInfo) {
    this.main = info;
    vemo.message.dispatchEvent(GameEvent.MainMissionUpdate);
  }

  /** None until the first answer. */
  get dailyMissionInfo(): DailyState | undefined {
    return this.daily;
  }
  set dailyMissionInfo(info: DailyMissionInfoResult | undefined) {
    this.daily = info && {
      activeValue: info.activeValue ?? 0,
      missionMap: new Map(info.missionMap),
      activeMap: new Map(info.activeMap),
    };
    this.dailyChanged();
  }

  get dailyMissionCfgList(): readonly DailyMission[] {
    return DataCache.tables.TbDailyMission.getDataList();
  }
  get dailyMissionActiveCfgList(): readonly DailyMissionActive[] {
    return DataCache.tables.TbDailyMissionActive.getDataList();
  }

  /** At a login the gate opens before the main screen is there, and its dot has to be right from the start. */
  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id !== FunctionOpenEnum.DAILY_MISSION && id !== FunctionOpenEnum.HANDBOOK) return;
      const askAgain = (): void => this.askSoon("DailyMissions", () => this.onDailyMissionInfoReq());
      // Without a first callback the gate keeps neither.
      this.onDailyMissionInfoReq(() => {}, askAgain);
    });
    this.catchUpBy(() => {
      ServerService.reqUnique(MissionService.mainMissionInfo());
      this.onDailyMissionInfoReq();
    });
  }

  override Setup(arg: null): void {
    super.Setup(arg);
    this.mainMissionInfo = {};
    this.dailyMissionInfo = undefined;
    this.onDailyMissionInfoReq();
  }

  onMainMissionInfoReq(onOk?: OnOk<MainMissionInfo>, onErr?: OnError): void {
    ServerService.reqUnique(MissionService.mainMissionInfo(), onOk, onErr);
  }
  onMainMissionInfoRet(info: MainMissionInfo = {}): void {
    this.mainMissionInfo = info;
  }
  /** The answer to whoever has asked. A mission that stands as before isn't celebrated again. */
  onMainMissionAsked(info: MainMissionInfo): void {
    const { curMissionId, count, canReceive } = this.main;
    const isKnown = info.curMissionId === curMissionId && info.count === count && info.canReceive === canReceive;
    if (!isKnown) this.onMainMissionInfoRet(info);
  }

  receiveMainMissionRewardsReq(onOk?: OnOk<MainMissionInfo>, onErr?: OnError): void {
    ServerService.reqUnique(MissionService.receiveMainMissionRewards(), onOk, onErr);
  }
  /** The answer is the next mission, which may be complete already. */
  receiveMainMissionRewardsRet(next: MainMissionInfo): void {
    this.mainMissionInfo = next;
  }

  /** Of the current mission, unless another is named. The progress is the current one's either way, as rich text. */
  getMainMissionDesc(missionId?: number, withProgress = true): string {
    const { curMissionId = 0, count: progress, canReceive } = this.main;
    const info = this.getMissionInfo(missionId || curMissionId, MissionType.MainMission, progress, canReceive);
    const { missionDesc, count, targetCount } = info;
    if (!withProgress) return missionDesc;
    if (canReceive) return `${missionDesc}\n(<color=${DONE}>${count}/${targetCount}</color>)`;
    return `${missionDesc}\n(<color=${NOT_DONE}>${count}</color>/${targetCount})`;
  }

  getMissionInfo(
    missionId: number,
    type = MissionType.MainMission,
    count: bigint | number = 0,
    finished = false,
  ): MissionDescInfo {
    return describeMission(missionId, type, count, finished);
  }

  /** Whether the server waits to be told of kills. */
  isKillMonster(): boolean {
    const { curMissionId = 0, canReceive } = this.main;
    return !canReceive && DataCache.tables.TbMainMission.get(curMissionId)?.logicId === MissionLogicEnum.KILL_MONSTER;
  }

  /** While the function is closed nothing is sent, and neither callback runs. */
  onDailyMissionInfoReq(onOk?: OnOk<DailyMissionInfoResult>, onErr?: OnError): void {
    if (!FunctionManager.instance.IsOpen(FunctionOpenEnum.DAILY_MISSION)) return;
    ServerService.reqUnique(MissionService.dailyMissionInfo(), onOk, onErr);
  }
  onDailyMissionInfoRet(info: DailyMissionInfoResult): void {
    this.dailyMissionInfo = info;
  }

  onDailyRewardMissionReq(missionId: number, onOk?: OnOk<DailyMissionInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(MissionService.dailyRewardMission(missionId), onOk, onErr);
  }
  onDailyRewardMissionRet(info: DailyMissionInfoResult): void {
    this.dailyMissionInfo = info;
  }

  onDailyRewardActiveReq(chestId: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(MissionService.dailyRewardActive(chestId), onOk, onErr);
  }
  /** The server lists only the chests that are reached, and one claim pays them all. */
  onDailyRewardActiveRet(): void {
    const chests = this.daily?.activeMap;
    for (const id of chests?.keys() ?? []) chests?.set(id, "REWARD");
    this.dailyChanged();
  }

  onDailyMissionStatusPush({ missionId = 0, statusResult = {} }: DailyMissionStatusPush): void {
    this.daily?.missionMap.set(missionId, statusResult);
    this.dailyChanged();
  }

  checkRed(): void {
    const { daily } = this;
    const canClaim =
      this.dailyMissionActiveCfgList.some(({ id }) => daily?.activeMap.get(id) === "FINISH") ||
      this.dailyMissionCfgList.some(({ id }) => daily?.missionMap.get(id)?.status === "FINISH");
    setDot(RedDef.Red_Mission_DailyMission, canClaim);
  }

  private dailyChanged(): void {
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.DailyMissionUpdate);
  }
}

registerModel(MissionModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    MissionModel: MissionModel;
  }
}
