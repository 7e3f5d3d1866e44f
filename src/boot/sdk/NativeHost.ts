import type { Login_Account, Login_PlayerInfo } from "../../net/login/loginRecords.ts";
import { NativeBridge } from "../hosts/native/NativeBridge.ts";
import { roleFacts } from "./roleFacts.ts";
import type { Charge, ReportKind, SdkAnswer, SdkHost } from "./SdkHost.ts";

/** The phone app around the client. */
export class NativeHost implements SdkHost {
  private readonly app = NativeBridge.instance;

  init(done: (answer: SdkAnswer) => void): void {
    this.app.init(done);
  }

  login(done: (account: Login_Account) => void): void {
    this.app.login(done);
  }

  logout(): void {
    this.app.logout();
  }

  logoutSuccess(): void {
    this.app.logoutSuccess();
  }

  reportRole(kind: ReportKind, createdRole?: Login_PlayerInfo): void {
    const role = roleFacts(createdRole);
    this.app.onReportRole({
      reportType: String(kind),
      serverId: role.serverId,
      serverName: role.serverName,
      roleName: role.roleName,
      roleId: role.roleId,
      roleLevel: role.level,
      vipLevel: String(role.vipLevel),
      balance: role.diamonds,
      userLevel: role.level,
      partyName: role.familyName,
      roleCreateTime: role.createTime,
      partyId: role.familyId,
      roleGender: role.gender,
      rolePower: role.power,
      partyRoleId: role.familyJobId,
      partyRoleName: role.familyJobName,
      professionId: role.careerId,
      profession: role.profession,
      friendList: "无",
    });
  }

  charge({ orderId, goodsId, goodsName, price }: Charge): void {
    const role = roleFacts();
    this.app.pay({
      serverId: role.serverId,
      serverName: role.serverName,
      roleName: role.roleName,
      roleId: role.roleId,
      roleCreateTime: role.createTime,
      roleLevel: role.level,
      vipLevel: String(role.vipLevel),
      balance: role.diamonds,
      partyName: role.familyName,
      orderId,
      goodsName,
      count: 1,
      amount: price / 100,
      goodsId,
      goodsDesc: goodsName,
      extrasParams: role.roleId,
    });
  }
}
