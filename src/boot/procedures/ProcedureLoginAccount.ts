import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { say } from "../../framework/text/say.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { newVersionText } from "../windows/UnavailPrompt.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { ProcedureSelectServer } from "./ProcedureSelectServer.ts";
import { ProcedureServerMaintenance } from "./ProcedureServerMaintenance.ts";
import { SIGN_AFTER } from "./tellPlayer.ts";

const NOT_YET_OPEN = 900020035;

/** Logs the account in. The login service's answer brings the servers, the account's roles and all notices. */
export class ProcedureLoginAccount extends BaseProcedure<string> {
  readonly p_name = "[流程5]-ProcedureLoginAccount";

  protected play(accountId: string): void {
    const inviter = SdkManager.instance.getLaunchOptions();
    TipsManager.netInstableOpen(SIGN_AFTER);
    NetConfig.instance.LoginAccount(
      accountId,
      inviter,
      this.ifCurrent(() => {
        if (NetConfig.instance.getGoodServerId() >= 0) this.change(new ProcedureSelectServer());
        else this.change(new ProcedureServerMaintenance(), reasons[NetConfig.instance.whyNoServer]());
      }),
      this.ifCurrent((text, isRefusal) => (isRefusal ? this.giveUp(text) : this.fail(text))),
    );
  }

  override exit(): void {
    TipsManager.netInstableClose();
    super.exit();
  }
}

const reasons = {
  tooNew: newVersionText,
  notYetOpen: () => LocalizationManager.instance.get(NOT_YET_OPEN),
  maintenance: maintenancePrompt,
};

/** What is said of the server on which the account played last, else of all servers, else of any, if it has played at all. */
function maintenancePrompt(): string {
  const config = NetConfig.instance;
  const prompts = config.login_HttpBackData?.gameWhiteListInfoList ?? [];
  const last = config.GetLastLoginServerId();
  const prompt =
    prompts.find(({ serverId }) => serverId === last) ??
    prompts.find(({ serverId }) => serverId === 0) ??
    (last === undefined ? undefined : prompts[0]);
  return prompt?.loginPrompt || say("服务器维护中，请稍后");
}
