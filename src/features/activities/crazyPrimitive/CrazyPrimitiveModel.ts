import type { CrazyPrimitiveManMission } from "../../../config/records/lottery.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import {
  BaseModel,
  byKey,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  RedDef,
  registerModel,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";
import type { MissionItemDto } from "../../../net/messages/common.ts";
import type { MissionStatus } from "../../../net/messages/enums.ts";
import type { CrazyPrimitiveManInfoResult } from "../../../net/messages/missions.ts";

const { CRAZY_PRIMITIVE_MAN } = FunctionOpenEnum;

export interface PrimitiveMission {
  readonly row: CrazyPrimitiveManMission;
  readonly status: MissionStatus;
  readonly count: number;
}

/** Pages of missions, each with a big prize for claiming all the others. The server says which page is on. */
export class CrazyPrimitiveModel extends BaseModel {
  /** By ascending id. */
  missions: PrimitiveMission[] = [];

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === CRAZY_PRIMITIVE_MAN && this.isOpen()) this.onCrazyPrimitiveInfoReq();
    });
    const redraw = (): void => vemo.message.dispatchEvent(GameEvent.CrazyPrimitiveUpdateView);
    this.catchUpBy(() => this.isOpen() && this.onCrazyPrimitiveInfoReq(redraw));
  }

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_74_1);
    this.RegisterNetListener(ProtoCmdData.CMD_74_2);
    this.RegisterNetListener(ProtoCmdData.CMD_74_50, this.S2CUpdateRed);
  }

  isOpen(): boolean {
    return FunctionManager.instance.IsOpen(CRAZY_PRIMITIVE_MAN);
  }

  onCrazyPrimitiveInfoReq(onDone?: () => void): void {
    ProtoService.C2S_74_1((result) => {
      Logger.logModel2(result, "疯狂原始人 协议 74-1 返回活动信息");
      this.store(result);
      onDone?.();
    });
  }

  onGetRewardReq(missionId: number, onDone?: () => void): void {
    ProtoService.C2S_74_2({ value: missionId }, (result) => {
      Logger.logModel2(result, "疯狂原始人 协议 74-2 返回奖励领取");
      this.store(result);
      onDone?.();
    });
  }

  /** It only lights the dot: the window asks for itself. */
  S2CUpdateRed({ status }: MissionItemDto): void {
    if (status === "FINISH") setDot(RedDef.Red_Crazy_Primitive_Icon, true);
  }

  checkRed(): void {
    setDot(
      RedDef.Red_Crazy_Primitive_Icon,
      this.missions.some(({ status }) => status === "FINISH"),
    );
  }

  private store({ missionMap }: CrazyPrimitiveManInfoResult): void {
    this.missions = byKey(missionMap).flatMap(([id, { status = "NONE", count = 0n }]) => {
      const row = DataCache.tables.TbCrazyPrimitiveManMission.get(id);
      return row ? [{ row, status, count: Number(count) }] : [];
    });
    this.checkRed();
  }
}

registerModel(CrazyPrimitiveModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    CrazyPrimitiveModel: CrazyPrimitiveModel;
  }
}
