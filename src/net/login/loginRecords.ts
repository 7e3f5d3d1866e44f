/** The role of the account on one server. */
export interface Login_PlayerInfo {
  readonly id: number;
  readonly playerName: string;
  readonly serverId: number;
  readonly grade: number;
  /** The last login, in milliseconds since 1970. */
  readonly loginTime: number;
}

export interface Login_AccountInfo {
  readonly id: string;
  /** The role that played last; 0 for an account without roles. */
  readonly playerId: number;
}

export interface Login_ServerInfo {
  readonly id: number;
  readonly serverName: string;
  readonly groupId: number;
  /** The full address of the game server's socket. */
  readonly serverHost: string;
  /** 0 closed, 1 open, 2 under maintenance. */
  readonly status: number;
  /** 1 recommended, 2 not open yet, 4 crowded. */
  readonly recommendWeight: number;
  readonly openTime: number;
  readonly newOpen: boolean;
  readonly recommendServer: number;
  /** 1 when new roles may be made there. */
  readonly isRegister: number;
  /** 1 for a server on which the game is under review. */
  readonly arraignedServer: number;
  /** The lowest and highest client version that sees this server; an absent one doesn't limit. */
  readonly showMin?: string;
  readonly showMax?: string;
}

export interface Login_ServerGroupInfo {
  readonly id: number;
  readonly groupName: string;
}

export interface Login_GameNoticeInfo {
  readonly channelId: string;
  readonly id: number;
  readonly noticeContent: string;
  readonly noticeTitle: string;
  readonly status: number;
}

/** Each of the agreement texts is the text itself or a web address. */
export interface Login_GamePacketProtocolInfo {
  readonly channelId: string;
  readonly id: number;
  readonly userAgreement: string;
  readonly userPrivacy: string;
  readonly ageStatement: string;
  readonly createTime: number;
  readonly plateNumber: string;
  readonly childrenPrivacy: string;
}

/** A maintenance notice, for one server or, with server 0, for all. */
export interface Login_UnvailNoticeInfo {
  readonly id: number;
  readonly loginPrompt: string;
  readonly serverId: number;
}

export interface Login_AccountWhiteListInfo {
  readonly id: string;
}

/** What the login service answers to a login. */
export interface Login_HttpBackData {
  readonly token: string;
  readonly accountInfo?: Login_AccountInfo;
  /** The role that was just made is appended here. */
  playerInfoList?: Login_PlayerInfo[];
  readonly serverInfoList?: readonly Login_ServerInfo[];
  readonly serverGroupInfoList?: readonly Login_ServerGroupInfo[];
  readonly gameNoticeList?: readonly Login_GameNoticeInfo[];
  readonly gamePacketProtocolList?: readonly Login_GamePacketProtocolInfo[];
  readonly gameWhiteListInfoList?: readonly Login_UnvailNoticeInfo[];
  readonly gameAccountWhiteListInfo?: Login_AccountWhiteListInfo;
}

/** What an SDK's login gives; the code 1000 is a success. */
export interface Login_Account {
  readonly code: number;
  readonly accountId: string;
  readonly token: string;
  readonly msg: string;
  readonly channelId: string;
}

/** What the phone app is told of a role; all values are texts. */
export interface ReportData {
  /** "1" role created, "2" entered the game, "4" level changed. */
  reportType: string;
  serverId: string;
  serverName: string | undefined;
  roleName: string;
  roleId: string;
  roleLevel: string;
  vipLevel: string;
  balance: string;
  userLevel: string;
  partyName: string;
  /** In seconds. */
  roleCreateTime: string;
  partyId: string;
  roleGender: string;
  rolePower: string;
  partyRoleId: string;
  partyRoleName: string;
  professionId: string;
  profession: string;
  friendList: string;
}

/** A payment order for the phone app. */
export interface PayData {
  serverId: string;
  serverName: string | undefined;
  roleName: string;
  roleId: string;
  /** In seconds. */
  roleCreateTime: string;
  roleLevel: string;
  vipLevel: string;
  balance: string;
  partyName: string;
  orderId: string;
  goodsName: string;
  count: number;
  /** In yuan. */
  amount: number;
  goodsId: string;
  goodsDesc: string;
  extrasParams: string;
}
