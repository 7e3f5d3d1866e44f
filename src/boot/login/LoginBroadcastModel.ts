/*
 * Takes the server's broadcast about a player, flattens it into one lasting record and opens the
 * window for it. The record is filled before the window opens, and a later broadcast overwrites
 * it.
 */
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import type { LoginBroadcastResult } from "../../net/messages/login.ts";
import { ProxyLoginBroadcast } from "../windows/LoginBroadcastWindow.ts";

/**
 * This adds a type and nothing at run time.
 */
declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    LoginBroadcastModel: LoginBroadcastModel;
  }
}

/** Tells when somebody famous comes into the game. */
export class LoginBroadcastModel extends BaseModel {
  readonly loginBroadcastData = {
    arenaRankTop1: false,
    levelRankTop1: false,
    maxBuyPrivilege: 0,
    userName: "",
    serverId: 0,
    vipLevel: 0,
    avatarFrameId: 0,
  };

  override AddNetListener(): void {
    this.RegisterNetListener(ProtoCmdData.CMD_73_50, this.onLoginBroadcast);
  }

  onLoginBroadcast(broadcast: LoginBroadcastResult): void {
    this.setLoginBroadcastData(broadcast);
    ProxyLoginBroadcast.Open();
  }

  setLoginBroadcastData({ briefPlayerResult: player, ...ranks }: LoginBroadcastResult): void {
    // The object stays the same and each field is written, with a default for what the message
    // lacks. Otherwise a broadcast without a player would keep the name from the one before.
    Object.assign(this.loginBroadcastData, {
      arenaRankTop1: ranks.arenaRankTop1 ?? false,
      levelRankTop1: ranks.levelRankTop1 ?? false,
      maxBuyPrivilege: ranks.maxBuyPrivilege ?? 0,
      userName: player?.userName ?? "",
      serverId: player?.serverId ?? 0,
      vipLevel: player?.vipLevel ?? 0,
      avatarFrameId: player?.avatarFrameId ?? 0,
    });
  }
}
