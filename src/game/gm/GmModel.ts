import { BaseModel } from "../../framework/models/BaseModel.ts";
import { registerModel } from "../../framework/models/ModelManager.ts";
import type { OnError, OnOk } from "../../net/connection/RequestCallbacks.ts";
import { ServerService } from "../../net/connection/ServerService.ts";
import type { BoolValue } from "../../net/messages/index.ts";
import { GmService } from "./GmService.ts";

/** The commands that the client sends by itself. All others are rows of their table. */
export enum GmCommandId {
  ADD_ITEM = 1,
  FINISH_MISSION = 2,
  JUMP_TO_TOLLGATE = 7,
  /** Under the test login nobody takes money: this has the server deliver goods as if they were paid. */
  PAY = 14,
}

/** Whether a command runs is the server's decision. The shop sends one too, so this lies below the testers' windows. */
export class GmModel extends BaseModel {
  onGmReq(gmCommandId: number, param: string, callback?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(GmService.gm(gmCommandId, param), callback, onErr);
  }

  /** Item 3 is experience. */
  onAddExpGmReq(param = "3 9999000000"): void {
    this.onGmReq(GmCommandId.ADD_ITEM, param);
  }
  onFinishMissionGmReq(): void {
    this.onGmReq(GmCommandId.FINISH_MISSION, "");
  }
  onJumpToTollgate(param: string): void {
    this.onGmReq(GmCommandId.JUMP_TO_TOLLGATE, param);
  }
}

registerModel(GmModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    GmModel: GmModel;
  }
}
