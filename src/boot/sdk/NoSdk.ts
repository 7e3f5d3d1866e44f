import type { Login_Account } from "../../net/login/loginRecords.ts";
import type { SdkHost } from "./SdkHost.ts";

/** Where nobody logs the player in: the test login asks for the account itself, every other login type fails here. */
export class NoSdk implements SdkHost {
  login(done: (account: Login_Account) => void): void {
    done({ code: 0, accountId: "", token: "", msg: "当前平台不支持登录", channelId: "" });
  }
}
