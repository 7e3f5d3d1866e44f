import type { Login_Account, Login_PlayerInfo } from "../../net/login/loginRecords.ts";
import type { DeviceInfo } from "../../net/slots.ts";

/** An answer's `code`: everything else is a failure, told by `msg`. */
export const SDK_SUCCESS = 1000;

export interface SdkAnswer {
  readonly code: number;
  readonly msg: string;
}

export enum ReportKind {
  create = 1,
  login = 2,
  logout = 3,
  levelUp = 4,
}

export interface Charge {
  readonly orderId: string;
  readonly goodsId: string;
  readonly goodsName: string;
  /** In fen. */
  readonly price: number;
}

/**
 * Who gives the player an account, takes the money and shows the ads. There is one for each kind of host; what a host doesn't
 * offer, it leaves out. Each `done` is called once, later or at once.
 */
export interface SdkHost {
  /** A host without it is ready at once. */
  init?(done: (answer: SdkAnswer) => void): void;
  login(done: (account: Login_Account) => void): void;
  /** Ends in `LogoutSuccess`, as soon as the host has logged the account out. */
  logout?(): void;
  /** Back to the login without logging the account out. */
  logoutSuccess?(): void;
  reportRole?(kind: ReportKind, createdRole?: Login_PlayerInfo): void;
  charge?(order: Charge): void;
  /** Without it, every ad counts as watched. */
  adReward?(descTextId: number, done: (watched: boolean) => void): void;
  getDeviceInfo?(): DeviceInfo | undefined;
  /** The game is about to end. */
  exit?(): void;
}
