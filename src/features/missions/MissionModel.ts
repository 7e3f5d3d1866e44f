import { MissionLogicEnum } from "../../config/enums.ts";
import {
  BaseModel,
  DataCache,
  GameEvent,
  type OnError,
  type OnOk,
  registerModel,
  ServerService,
  vemo,
} from "../../game/kit.ts";
import type { MainMissionInfo } from "../../net/messages/missions.ts";
import { MissionService } from "./MissionService.ts";
import { describeMission, type MissionDescInfo, MissionType } from "./missionDesc.ts";

export { type MissionDescInfo, MissionType };

const DONE = "#6dff50";
const NOT_DONE = "#F2352F";

/** The main mission, which paces the game: the server counts its progress and says which one comes next. */
export class MissionModel extends BaseModel {
  private main: MainMissionInfo = {};

  get mainMissionInfo(): MainMissionInfo {
    return this.main;
  }
  set mainMissionInfo(info: MainMissionInfo) {
    this.main = info;
    vemo.message.dispatchEvent(GameEvent.MainMissionUpdate);
  }

  override Setup(arg: null): void {
    super.Setup(arg);
    this.mainMissionInfo = {};
  }

  onMainMissionInfoReq(onOk?: OnOk<MainMissionInfo>, onErr?: OnError): void {
    ServerService.reqUnique(MissionService.mainMissionInfo(), onOk, onErr);
  }
  onMainMissionInfoRet(info: MainMissionInfo = {}): void {
    this.mainMissionInfo = info;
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
}

registerModel(MissionModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    MissionModel: MissionModel;
  }
}
