import type {
  Login_ServerGroupInfo,
  Login_ServerInfo,
  Login_UnvailNoticeInfo,
} from "../../../src/net/login/loginRecords.ts";
import { DAY, HOUR } from "../town/time.ts";

export type ServerRow = Omit<Login_ServerInfo, "serverHost">;

/** Where new heroes are sent, and where the veteran and most of the townsfolk live. */
export const HOME_SERVER = 4;
/** Only clients of later versions see it. */
export const LATER_SERVER = 6;
export const NEIGHBOUR_SERVERS: readonly number[] = [1, 3];

const server = (id: number, groupId: number, serverName: string, openTime: number, more = {}): ServerRow => ({
  id,
  groupId,
  serverName,
  openTime,
  status: 1,
  recommendWeight: 1,
  newOpen: false,
  recommendServer: 0,
  isRegister: 1,
  arraignedServer: 0,
  showMin: "1.0.0",
  showMax: "9.0.0",
  ...more,
});

const NOT_YET_OPEN = 2;

/** What is told of it now: one that opens later is a new one from then on. */
export const stateAt = (now: number, server: ServerRow): ServerRow =>
  server.recommendWeight === NOT_YET_OPEN && server.openTime <= now
    ? { ...server, recommendWeight: 1, newOpen: true }
    : server;

/** One server in each state that the client can show. They are all played by the same machine. */
export const serversAt = (now: number): ServerRow[] => [
  server(1, 1, "橡果谷", now - 90 * DAY, { recommendWeight: 4 }),
  server(2, 1, "蘑菇集", now - 60 * DAY, { status: 2 }),
  server(3, 1, "薄雾湖", now - 45 * DAY, { isRegister: 0 }),
  server(HOME_SERVER, 2, "萤火林", now - 35 * DAY, { recommendServer: 1, newOpen: true }),
  server(5, 2, "风铃坡", now + HOUR, { recommendWeight: 2 }),
  server(LATER_SERVER, 2, "云上镇", now - DAY, { showMin: "8.0.0" }),
];

export const groups: Login_ServerGroupInfo[] = [
  { id: 1, groupName: "老树根" },
  { id: 2, groupName: "新芽" },
];

export const maintenance: Login_UnvailNoticeInfo[] = [
  { id: 1, serverId: 0, loginPrompt: "服务器正在维护，请稍后再来。\\nWe are tidying up. Please come back later." },
  {
    id: 2,
    serverId: 2,
    loginPrompt: "蘑菇集正在清点蘑菇，数完就开门。\\nWe are counting the mushrooms, and open when we are done.",
  },
];
