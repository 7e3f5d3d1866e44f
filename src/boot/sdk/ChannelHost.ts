import { output } from "../../engine/base/console.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { vemo } from "../../framework/vemo.ts";
import type { Login_Account, Login_PlayerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import type { ChannelAnswered, ChannelSdk } from "../../platform/channel/ChannelSdk.ts";
import { host } from "../../platform/Host.ts";
import { roleFacts } from "./roleFacts.ts";
import { type Charge, ReportKind, SDK_SUCCESS, type SdkAnswer, type SdkHost } from "./SdkHost.ts";
import { sdkSettings } from "./sdkSettings.ts";

const MISSING: SdkAnswer = { code: 0, msg: "渠道SDK未加载" };

/** A web page that belongs to a channel, whose SDK it brings along. */
export class ChannelHost implements SdkHost {
  private sdk?: ChannelSdk;

  init(done: (answer: SdkAnswer) => void): void {
    const { channelSdk } = host;
    if (!channelSdk) return done(MISSING);
    const { productCode, productKey } = sdkSettings;
    channelSdk.init(productCode, productKey, true, ({ status = true, message: msg = "" } = {}) =>
      done({ code: status ? SDK_SUCCESS : 0, msg }),
    );
    // A second attempt must not make the page's notifications count twice.
    if (this.sdk === channelSdk) return;
    this.sdk = channelSdk;
    const leave = (): void => vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
    channelSdk.setSwitchAccountNotification(leave);
    channelSdk.setLogoutNotification(leave);
  }

  login(done: (account: Login_Account) => void): void {
    const config = NetConfig.instance;
    const channelId = config.login_channel;
    if (!this.sdk) return done({ ...MISSING, accountId: "", token: "", channelId });
    this.sdk.login(({ status, message: msg = "", data }) => {
      const { uid = "", token = "", username = "" } = data ?? {};
      config.sdkUid = uid;
      config.sdkUserName = username;
      done({ code: status ? SDK_SUCCESS : 0, accountId: uid, token, msg, channelId });
    });
  }

  /** The page tells when the account is out. */
  logout(): void {
    this.sdk?.logout(logged("退出"));
  }

  reportRole(kind: ReportKind, createdRole?: Login_PlayerInfo): void {
    const { sdkUid: uid, sdkUserName: username } = NetConfig.instance;
    const role = roleFacts(createdRole);
    const record = {
      isCreateRole: kind === ReportKind.create,
      roleCreateTime: role.createTime,
      uid,
      username,
      serverId: role.serverId,
      serverName: role.serverName,
      userRoleName: role.roleName,
      userRoleId: role.roleId,
      userRoleBalance: role.diamonds,
      vipLevel: role.vipLevel,
      userRoleLevel: role.level,
      partyId: role.familyId,
      partyName: role.familyName,
      gameRoleGender: role.gender,
      gameRolePower: role.power,
      partyRoleId: role.familyJobId,
      partyRoleName: role.familyJobName,
      professionId: role.careerId,
      profession: role.profession,
      friendlist: "无",
    };
    this.sdk?.uploadGameRoleInfo(JSON.stringify(record), logged("角色上报"));
  }

  charge({ orderId, goodsId, goodsName, price }: Charge): void {
    const { sdkUid: uid, sdkUserName: username } = NetConfig.instance;
    const role = roleFacts();
    const order = {
      productCode: sdkSettings.productCode,
      uid,
      username,
      userRoleId: role.roleId,
      userRoleName: role.roleName,
      serverId: role.serverId,
      userServer: role.serverName,
      userLevel: role.level,
      cpOrderNo: orderId,
      amount: price / 100,
      subject: goodsName,
      desc: goodsName,
      callbackUrl: "",
      extrasParams: "",
      goodsId,
      count: 1,
      quantifier: "个",
    };
    this.sdk?.pay(order, logged("支付"));
  }

  exit(): void {
    this.sdk?.callExtFunction("exit", {});
  }
}

const logged =
  (what: string): ChannelAnswered =>
  ({ status, message } = {}) =>
    output.log(`（渠道）${what}`, status, message);
