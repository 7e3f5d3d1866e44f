/** Who logs the player in; the texts are what the login service is told. */
export enum loginType {
  TEST = "TEST2",
  WECHAT = "WE_CHAT ",
  PLV = "PLV",
  RUD = "RUD",
  GWH5 = "GWH5",
  RUD2 = "RUD2",
}

export interface LoginSettings {
  type: loginType;
  channel: string;
  version: string;
  /** The login services, each with a slash at its end. An empty one means the deployment's own, `httpServer`. */
  union: string;
  miniGame: string;
  publisher: string;
  localTest: string;
}

/** What a build decides about the login. Change it before `NetConfig` is first used. */
export const loginSettings: LoginSettings = {
  type: loginType.RUD2,
  channel: "QZ005",
  version: "1.3.0",
  union: "",
  miniGame: "",
  publisher: "",
  localTest: "",
};
