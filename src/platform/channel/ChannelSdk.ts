/** What a channel's page gives for logins and payment. Every answer comes by callback. */
export interface ChannelSdk {
  init(productCode: string, productKey: string, flag: boolean, done: ChannelAnswered): void;
  setSwitchAccountNotification(heard: () => void): void;
  setLogoutNotification(heard: () => void): void;
  login(done: (login: ChannelLogin) => void): void;
  logout(done: ChannelAnswered): void;
  pay(order: object, done: ChannelAnswered): void;
  /** The record travels as JSON. */
  uploadGameRoleInfo(role: string, done: ChannelAnswered): void;
  callExtFunction(name: string, options: object): void;
}

export interface ChannelAnswer {
  readonly status?: boolean;
  readonly message?: string;
}

export type ChannelAnswered = (answer?: ChannelAnswer) => void;

export interface ChannelLogin extends ChannelAnswer {
  readonly data?: { readonly uid?: string; readonly token?: string; readonly username?: string } | null;
}
