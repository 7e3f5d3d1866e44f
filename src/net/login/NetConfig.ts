import { Logger } from "../../framework/log/Logger.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { host } from "../../platform/Host.ts";
import { isRefusal } from "../http/HttpRequest.ts";
import { maskAddress } from "../http/maskAddress.ts";
import { netSlots } from "../slots.ts";
import type { Login_HttpBackData, Login_PlayerInfo, Login_ServerInfo } from "./loginRecords.ts";
import { loginSettings, loginType } from "./loginSettings.ts";

export * from "./loginRecords.ts";
export { loginType };

/** What a server's `status` says. */
export const OPEN = 1;
const UNDER_MAINTENANCE = 2;
/** As `recommendWeight`. */
const NOT_YET_OPEN = 2;

/** All that the client knows of the login service, of the account, and of the servers and roles to choose from. */
export class NetConfig {
  private static singleton?: NetConfig;
  /** Of the last login, whichever client has sent it: they all share what is under way. */
  private static loginAddress = "";

  /** For a test that starts the client again. */
  static reset(): void {
    NetConfig.singleton = undefined;
  }

  static get instance(): NetConfig {
    NetConfig.singleton ??= new NetConfig();
    return NetConfig.singleton;
  }

  readonly login_type: loginType = loginSettings.type;
  login_channel = loginSettings.channel;
  readonly login_version = loginSettings.version;
  maxReconnectTimes = 6;

  accountId?: string;
  token = "";
  /** For the login of a tester: the own role, and the one to enter. */
  roleUid?: string;
  targetRoleUid?: string;
  /** The server that the player chose inside the game; the next login enters it. */
  changeServerId?: number;
  /** The phone app has switched the account; the next login takes it as it is. */
  bChangeAccount = false;
  sdkUid?: string;
  sdkUserName?: string;
  /** The role that is being played. */
  login_CurrentLoginPlayerInfo?: Login_PlayerInfo;

  private reply?: Login_HttpBackData | null;
  private servers = new Map<number, Login_ServerInfo>();

  get login_HttpBackData(): Login_HttpBackData | null | undefined {
    return this.reply;
  }

  set login_HttpBackData(reply: Login_HttpBackData | null | undefined) {
    this.reply = reply;
    this.servers = new Map(reply?.serverInfoList?.map((server) => [server.id, server]));
    this.setTargetNoticeInfoByLoginType();
  }

  getDomain(): string {
    switch (this.login_type) {
      case loginType.TEST:
        return host.flags.wechat || host.flags.native ? loginSettings.miniGame : loginSettings.localTest;
      case loginType.WECHAT:
        return loginSettings.miniGame;
      case loginType.PLV:
        return loginSettings.union;
      case loginType.GWH5:
        return loginSettings.localTest;
      default:
        return loginSettings.publisher;
    }
  }

  getLoginHttp(code: string, inviterRoleId: string, token = ""): string {
    const query = { loginType: this.login_type, inviterRoleId, code, channel: this.login_channel, token };
    return `${this.getDomain()}account/login?${queryOf(query)}`;
  }

  getLoginHttp2(myRoleUid: string, targetRoleUid = ""): string {
    return `${loginSettings.publisher}account/gmLogin?${queryOf({ myRoleUid, targetRoleUid })}`;
  }

  /** None before the account is logged in: there is no token then. */
  getCreatePlayerHttp(serverId: number): string | undefined {
    if (!this.reply) {
      Logger.logNet2(this.reply, "getCreatePlayerHttp login_HttpBackData is null! 需要先请求登录Token才能创建角色");
      return undefined;
    }
    const { token } = this.reply;
    if (token) return `${this.getDomain()}account/create?${queryOf({ token, serverId })}`;
    this.complain("getCreatePlayerHttp login_HttpBackData token error!");
    return undefined;
  }

  getGameClubHttp(): string {
    return `${this.getDomain()}account/gameClubData`;
  }

  /** Logs the account in and keeps what the service answers. */
  LoginAccount(
    code: string,
    inviterRoleId: string,
    onSuccess: () => void,
    onFailure: (text: string, isRefusal: boolean) => void,
  ): void {
    const address =
      this.login_type === loginType.TEST && this.roleUid
        ? this.getLoginHttp2(this.roleUid, this.targetRoleUid)
        : this.getLoginHttp(code, inviterRoleId, this.token);
    const shown = maskAddress(address);
    Logger.logNet(`Http登录[请求][${shown}]`);
    // What a login that was given up still waits for would keep this one from going out, or replace its reply.
    vemo.http.abort(NetConfig.loginAddress);
    NetConfig.loginAddress = address;
    vemo.http.get<Login_HttpBackData | null>(
      address,
      (reply) => {
        Logger.logNet2(masked(reply), `Http登录[返回][${shown}]`);
        this.login_HttpBackData = reply;
        this.setTargetPacketProtocolInfoByLoginType();
        if (reply) return onSuccess();
        Logger.logNet(`Http登录[返回错误][${shown}]`);
        onFailure(say("登录失败"), true);
      },
      (reason) => {
        const told = typeof reason === "object" ? { ...reason, url: maskAddress(reason.url) } : reason;
        Logger.logNet2(told, `Http登录[错误][${shown}]`);
        onFailure(say("登录失败"), isRefusal(reason));
      },
    );
  }

  getServerById(serverId: number): Login_ServerInfo | undefined {
    const server = this.servers.get(serverId);
    if (!server) this.complain(`没有找到游戏服务器${this.reply?.serverInfoList ? "2" : ""}[${serverId}]`);
    return server;
  }

  /**
   * The first open server that this client may see, recommended and new ones first; -1 when there is none. Where the account
   * has no role yet, it has to take new ones: one that opens later never does, and one that is full only counts if all others
   * are, too.
   */
  getGoodServerId(): number {
    const hasRole = ({ id }: Login_ServerInfo): boolean => this.getTargetPlayerInfoByServerId(id) !== undefined;
    const open = [...this.servers.values()]
      .filter((server) => server.status === OPEN && this.CheckVersionServerShow(server))
      .filter((server) => server.recommendWeight !== NOT_YET_OPEN || hasRole(server))
      .sort((a, b) => b.recommendServer - a.recommendServer || b.openTime - a.openTime);
    const good = open.find((server) => server.isRegister === 1 || hasRole(server)) ?? open[0];
    if (!good) this.complain("Http登录[错误]创建角色时没有找到可用的服务器");
    return good?.id ?? -1;
  }

  /** For a server that is gone, the group of the first one that isn't closed. */
  getServerGroupIdByServerId(serverId: number): number {
    const server = this.servers.get(serverId) ?? this.reply?.serverInfoList?.find(({ status }) => status !== 0);
    return server?.groupId ?? -1;
  }

  /** The role, if this client may see its server. */
  getTargetPlayerInfo(roleId: number): Login_PlayerInfo | undefined {
    return this.reply?.playerInfoList?.find(
      (role) => role.id === roleId && this.CheckVersionServerShow(this.servers.get(role.serverId)),
    );
  }

  getTargetPlayerInfoByServerId(serverId: number): Login_PlayerInfo | undefined {
    return this.reply?.playerInfoList?.find((role) => role.serverId === serverId);
  }

  /** Where the account played last. */
  GetLastLoginServerId(): number | undefined {
    const roles = this.reply?.playerInfoList ?? [];
    let last = roles[0];
    for (const role of roles) if (role.loginTime > last!.loginTime) last = role;
    return last?.serverId;
  }

  private get lastServer(): Login_ServerInfo | undefined {
    return this.servers.get(this.GetLastLoginServerId() ?? 0);
  }

  CheckLastLoginServerShow(): boolean {
    return this.CheckVersionServerShow(this.lastServer);
  }

  /** The role that was played last waits there for a newer client. */
  get isLastServerTooNew(): boolean {
    return this.isTooNew(this.lastServer);
  }

  /**
   * Why there is no good server. Whoever has his hero on one under maintenance waits for that one; others take any that is
   * open.
   */
  get whyNoServer(): "tooNew" | "notYetOpen" | "maintenance" {
    if (this.isLastServerTooNew) return "tooNew";
    if (this.lastServer?.status === UNDER_MAINTENANCE) return "maintenance";
    const open = [...this.servers.values()].filter(({ status }) => status === OPEN);
    if (open.some((server) => this.isTooNew(server))) return "tooNew";
    return open.some((server) => this.CheckVersionServerShow(server)) ? "notYetOpen" : "maintenance";
  }

  CheckGroupShow(groupId: number): boolean {
    return [...this.servers.values()].some(
      (server) => server.groupId === groupId && this.CheckVersionServerShow(server),
    );
  }

  /** Accounts on the white list see every server. */
  CheckVersionServerShow(server: Login_ServerInfo | undefined): boolean {
    return server !== undefined && (this.CheckVersionServer(server) || this.IsWhiteUser());
  }

  CheckVersionServer(server: Login_ServerInfo | undefined): boolean {
    if (!server) return false;
    const version = this.VersionToNumber(this.login_version);
    const { showMin, showMax } = server;
    return (
      (!showMin || this.VersionToNumber(showMin) <= version) && (!showMax || version <= this.VersionToNumber(showMax))
    );
  }

  private isTooNew(server: Login_ServerInfo | undefined): boolean {
    const { showMin } = server ?? {};
    if (!showMin || this.IsWhiteUser()) return false;
    return this.VersionToNumber(showMin) > this.VersionToNumber(this.login_version);
  }

  IsWhiteUser(): boolean {
    const listed = this.reply?.gameAccountWhiteListInfo;
    return Boolean(listed) && listed?.id === this.reply?.accountInfo?.id;
  }

  /** On such a server the game is under review and hides some of its functions. */
  IsArraignedServer(serverId: number): boolean {
    return this.servers.get(serverId)?.arraignedServer === 1;
  }

  VersionToNumber(text: string): number {
    return text.split(".").reduce((sum, part) => sum * 1000 + Number(part), 0);
  }

  setTargetNoticeInfoByLoginType(): void {
    const list = this.reply?.gameNoticeList;
    if (list?.length) netSlots.notices?.setGameNoticeList(list);
    else this.complain("Http登录[错误] 公告数据获取失败");
  }

  setTargetPacketProtocolInfoByLoginType(): void {
    const list = this.reply?.gamePacketProtocolList;
    if (list?.length) netSlots.notices?.setPacketProtocolList(list);
    else this.complain("Http登录[错误] 包协议数据获取失败");
  }

  /** The notice of the chosen server; one that was kept for another server must not stop this login. */
  setTargetNoticeUnvailByServerId(serverId: number): void {
    netSlots.notices?.setMaintenanceNotice(undefined);
    const server = this.servers.get(serverId);
    if (server?.status !== UNDER_MAINTENANCE) return;
    const notices = this.reply?.gameWhiteListInfoList ?? [];
    const notice =
      notices.find((entry) => entry.serverId === serverId) ?? notices.find((entry) => entry.serverId === 0);
    if (notice) netSlots.notices?.setMaintenanceNotice(notice);
    else this.complain(`Http登录[错误] 维护公告获取失败${notices.length > 0 ? "2" : ""}`);
  }

  private complain(text: string): void {
    Logger.logNet2(masked(this.reply), text);
  }
}

const masked = (reply: Login_HttpBackData | null | undefined): unknown => reply && { ...reply, token: "***" };

/** Encoded, so that no value can add a parameter of its own: some of them come from links that players share. */
function queryOf(parameters: Readonly<Record<string, string | number>>): string {
  return Object.entries(parameters)
    .map(([name, value]) => `${name}=${encodeURIComponent(value)}`)
    .join("&");
}
