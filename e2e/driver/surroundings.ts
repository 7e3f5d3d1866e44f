// What stands around the client on other platforms. These functions run in the page, so each brings all that it needs.
import type { ChannelLogin, ChannelSdk } from "../../src/platform/channel/ChannelSdk.ts";
import type { NativeApp } from "../../src/platform/native/NativeApp.ts";

/** What a stand-in offers to the flow. */
export interface Surroundings {
  /** What the client has told it or asked of it, in order. */
  readonly calls: string[];
  /** The player picks another account outside the game. */
  switchTo(account: string): void;
}

declare const surroundings: Surroundings;

export type { surroundings };

/** The page of a channel, which brings the channel's SDK. */
export function channelPage(): void {
  const calls: string[] = [];
  let account = "veteran";
  let leave = (): void => {};
  const answer = (done: (answer: { status: boolean }) => void) => setTimeout(() => done({ status: true }));
  const channelSdk: ChannelSdk = {
    init: (_code, _key, _flag, done) => void answer(done),
    setSwitchAccountNotification: (heard) => void (leave = heard),
    setLogoutNotification() {},
    login(done: (login: ChannelLogin) => void) {
      calls.push("login");
      setTimeout(() => done({ status: true, data: { uid: account, token: "vouched", username: account } }));
    },
    logout: (done) => void answer(done),
    pay(order, done) {
      calls.push(`pay ${(order as { amount: number }).amount}`);
      answer(done);
    },
    uploadGameRoleInfo(role, done) {
      const { isCreateRole, vipLevel, partyName } = JSON.parse(role);
      calls.push(isCreateRole ? "created" : `VIP ${vipLevel}, ${partyName}`);
      answer(done);
    },
    callExtFunction() {},
  };
  const switchTo = (next: string): void => {
    account = next;
    leave();
  };
  Object.assign(globalThis, { channelSdk, surroundings: { calls, switchTo } });
}

/** The phone app, in whose view the page is shown. It has no update to offer. */
export function phoneApp(): void {
  const calls: string[] = [];
  const listeners: Record<string, (argument?: string) => void> = {};
  const say = (event: string, record: object) => setTimeout(() => listeners[event]?.(JSON.stringify(record)));
  const nativeApp: NativeApp = {
    writablePath: "/data/",
    searchPaths: [],
    removeDirectory() {},
    createUpdater: () => ({
      ready: false,
      localManifest: undefined,
      remoteManifest: undefined,
      totalBytes: 0,
      onEvent: undefined,
      check() {},
      update() {},
      downloadFailedFiles() {},
    }),
    listen: (event, heard) => void (listeners[event] = heard),
    send(event, argument = "{}") {
      if (event === "init") say("initSuccess", { code: 1000, msg: "" });
      else if (event === "login") {
        calls.push("login");
        say("loginSuccess", { code: 1000, msg: "", accountId: "veteran", token: "vouched", channelId: "app" });
      } else if (event === "pay") calls.push(`pay ${JSON.parse(argument).amount}`);
      else if (event === "reportRole") {
        const { reportType, vipLevel, partyName } = JSON.parse(argument);
        calls.push(reportType === "1" ? "created" : `VIP ${vipLevel}, ${partyName}`);
      }
    },
  };
  const switchTo = (accountId: string) =>
    void say("switchAccountSuccess", { accountId, token: "vouched", channelId: "app" });
  Object.assign(globalThis, { nativeApp, surroundings: { calls, switchTo } });
}
