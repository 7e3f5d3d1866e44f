import { BaseModel, registerModel } from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import { ProtoService } from "../../../net/commands/ProtoService.ts";

/** The gift with which a new role is welcomed. */
export class CreateRoleGiftModel extends BaseModel {
  /** Nothing is offered until the server has said otherwise. */
  private isReceived = true;

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_6_1);
  }

  getReceivePromptGift(): boolean {
    return this.isReceived;
  }
  setReceivePromptGift(isReceived = false): void {
    this.isReceived = isReceived;
  }

  onReceiveGiftReq(): void {
    ProtoService.C2S_6_1(() => this.setReceivePromptGift(true));
  }
}

registerModel(CreateRoleGiftModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    CreateRoleGiftModel: CreateRoleGiftModel;
  }
}
