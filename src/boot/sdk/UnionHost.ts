/*
 * Answers the SDK manager's calls through one `PlvSdk` kept for the host's whole life. Channel,
 * version and ad unit come from the build's settings, the player's facts from `roleFacts`. Login
 * passes the SDK's code on for the caller to judge, while an ad's code is reduced to watched or
 * not.
 */
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import type { Login_Account, Login_PlayerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import type { DeviceInfo } from "../../net/slots.ts";
import { PlvSdk } from "../hosts/union/PlvSdk.ts";
import { roleFacts } from "./roleFacts.ts";
import { type Charge, type ReportKind, SDK_SUCCESS, type SdkAnswer, type SdkHost } from "./SdkHost.ts";
import { sdkSettings } from "./sdkSettings.ts";

/** The mini-game platform with the publisher's union SDK. */
export class UnionHost implements SdkHost {
  private readonly sdk = new PlvSdk();

  async init(done: (answer: SdkAnswer) => void): Promise<void> {
    const { gameChannelId, gameChannel, appVersion } = sdkSettings;
    const answer = await this.sdk.init(gameChannelId, gameChannel, appVersion);
    // With no answer `done` isn't called, so the manager raises no `GameSdkInitFinish`.
    if (answer) done(answer);
  }

  async login(done: (account: Login_Account) => void): Promise<void> {
    const { code, msg, authorize_code: accountId = "" } = await this.sdk.login();
    done({ code, accountId, token: "", msg, channelId: NetConfig.instance.login_channel });
  }

  reportRole(kind: ReportKind, createdRole?: Login_PlayerInfo): void {
    const { reportTime: createTime, ...role } = roleFacts(createdRole);
    // `role` still holds the `createTime` that `roleFacts` gives; the renamed `reportTime` must
    // follow the spread to win, so a role just made is reported with its first login.
    this.sdk.reportRole({ ...role, createTime, kind });
  }

  /** The SDK tells the player itself what becomes of it. */
  charge({ orderId, goodsId: productId, goodsName: productName, price: totalFee }: Charge): void {
    void this.sdk.charge({ ...roleFacts(), orderId, productId, productName, totalFee });
  }

  async adReward(descTextId: number, done: (watched: boolean) => void): Promise<void> {
    const { code, msg } = await this.sdk.adReward({
      adUnitId: sdkSettings.adUnitId,
      adScene: LocalizationManager.instance.get(descTextId),
      rewardProductId: "-1",
      rewardProductName: "",
    });
    // The caller gets its answer before the toast is shown.
    done(code === SDK_SUCCESS);
    if (code !== SDK_SUCCESS) TipsManager.toast(msg);
  }

  getDeviceInfo(): DeviceInfo {
    return this.sdk.getDeviceInfo();
  }
}
