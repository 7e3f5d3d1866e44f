import type { Login_ServerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";

/** Where the account has a role, the last one played first. */
export function ownServers(): Login_ServerInfo[] {
  const servers = visibleServers();
  const roles = NetConfig.instance.login_HttpBackData?.playerInfoList ?? [];
  return [...roles]
    .sort((a, b) => Number(b.loginTime) - Number(a.loginTime))
    .flatMap((role) => servers.find(({ id }) => id === role.serverId) ?? []);
}

/** Servers on which the account has, or may make, a role: the recommended ones first, then the newest. */
export function groupServers(group: number): Login_ServerInfo[] {
  const config = NetConfig.instance;
  return visibleServers()
    .filter(({ id, groupId, isRegister }) => {
      return groupId === group && (isRegister === 1 || config.getTargetPlayerInfoByServerId(id) !== undefined);
    })
    .sort((a, b) => {
      if (a.recommendServer === b.recommendServer) return b.id - a.id;
      return Number(b.recommendServer === 1) - Number(a.recommendServer === 1);
    });
}

function visibleServers(): Login_ServerInfo[] {
  const config = NetConfig.instance;
  return (config.login_HttpBackData?.serverInfoList ?? []).filter((server) => config.CheckVersionServerShow(server));
}
