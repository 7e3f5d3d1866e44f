/*
 * Answers the login service's requests by path: a query goes in, a plain object for the JSON body
 * comes out. A login gives a token together with the account's roles and the servers, and that
 * token then lets the client create a role on a server. The login by role id ends in the same
 * reply. Players, roles and tokens live in the town; besides it, the only state here is the list
 * of invitation hooks, which belongs to the module and so is shared by all desks.
 */
import type { Login_HttpBackData, Login_PlayerInfo } from "../../../src/net/login/loginRecords.ts";
import type { Town } from "../town/Town.ts";
import { VETERAN, veteranOf } from "../town/veteran.ts";
import { agreements, notices } from "./announcements.ts";
import type { Player, Role } from "./Player.ts";
import type { Players } from "./Players.ts";
import { groups, maintenance, type ServerRow, stateAt } from "./servers.ts";

type Query = URLSearchParams;
type Reply = object & { code?: number; msg?: string };

/** The one account on the white list. */
export const WHITE_LISTED = "inspector";

const refused = (msg: string): Reply => ({ code: 1, msg });

const shown = ({ id, name, serverId, level, loginTime }: Role): Login_PlayerInfo => ({
  id,
  playerName: name,
  serverId,
  grade: level,
  loginTime,
});

const invitationHooks: ((inviter: Player, account: string) => void)[] = [];

/** Runs when an account without any role logs in by somebody's card; perhaps more than once for the same. */
export const onInvited = (hook: (inviter: Player, account: string) => void): void => void invitationHooks.push(hook);

/** The login service: who the player is, and where there is something to play. */
export class LoginDesk {
  private readonly players: Players;

  constructor(
    private readonly town: Town,
    private readonly servers: readonly ServerRow[],
    private readonly testMode: boolean,
  ) {
    this.players = town.players;
  }

  /** None for a path that the service doesn't know. */
  answer(path: string, query: Query, serverHost: string): Reply | undefined {
    if (path === "account/login") return this.login(query, serverHost);
    if (path === "account/create") return this.create(query);
    if (path === "account/gmLogin" && this.testMode) return this.gmLogin(query, serverHost);
    return undefined;
  }

  private login(query: Query, serverHost: string): Reply {
    const account = query.get("code");
    // Made before `welcome` looks up the account's roles, so that the reply already lists this
    // one.
    if (account === VETERAN) veteranOf(this.town);
    if (!account) return refused("账号不能为空");
    // A missing parameter gives 0 and an unreadable one NaN; both are falsy, so no inviter is
    // looked up. An account that already has a role no longer counts as invited.
    const inviterId = Number(query.get("inviterRoleId"));
    const inviter = inviterId && this.players.of(account).length === 0 && this.players.get(inviterId);
    if (inviter)
      for (const hook of invitationHooks) this.town.unattended("An invitation", () => hook(inviter, account));
    return this.welcome(account, serverHost);
  }

  private gmLogin(query: Query, serverHost: string): Reply {
    // With `||` an empty target falls back to the own role just as a missing one does.
    const target = this.players.get(Number(query.get("targetRoleUid") || query.get("myRoleUid")));
    if (!target || target.isTownsman) return refused("角色不存在");
    return this.welcome(target.role.accountId, serverHost, target.role);
  }

  /** An account has one role on each server; whoever asks again gets the same. */
  private create(query: Query): Reply {
    const account = this.players.accountOf(query.get("token") ?? "");
    if (!account) return refused("登录已失效");
    const serverId = Number(query.get("serverId"));
    const present = this.players.of(account).find(({ role }) => role.serverId === serverId);
    const server = this.servers.find(({ id }) => id === serverId);
    // An existing role is returned even when its server takes no new ones; only a new role needs a
    // server that is open for registration.
    if (!present && !(server?.isRegister && server.status === 1)) return refused("服务器不可用");
    return shown((present ?? this.players.create(account, serverId)).role);
  }

  private welcome(account: string, serverHost: string, played?: Role): Login_HttpBackData {
    const roles = this.players.of(account).map(({ role }) => role);
    // Unless the caller has chosen a role, the latest login counts: of the login times 100, 300
    // and 200 it is the role with 300. An account without roles gets the playerId 0.
    const last = played ?? roles.toSorted((a, b) => b.loginTime - a.loginTime)[0];
    return {
      token: this.players.logIn(account),
      accountInfo: { id: account, playerId: last?.id ?? 0 },
      playerInfoList: roles.map(shown),
      serverInfoList: this.servers.map((server) => ({ ...stateAt(this.town.clock.date(), server), serverHost })),
      serverGroupInfoList: groups,
      gameNoticeList: notices,
      gamePacketProtocolList: agreements,
      gameWhiteListInfoList: maintenance,
      ...(account === WHITE_LISTED && { gameAccountWhiteListInfo: { id: account } }),
    };
  }
}
