import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ProxySelectServer } from "../windows/SelectServerWindow.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { ProcedureLoginReady } from "./ProcedureLoginReady.ts";

/** No server can be entered. The prompt says why; its buttons leave the game or start it anew, and who puts it away tries again. */
export class ProcedureServerMaintenance extends BaseProcedure<string> {
  readonly p_name = "[流程]-ProcedureServerMaintenance";

  protected async play(loginPrompt: string): Promise<void> {
    const tryAgain = (): void => this.change(new ProcedureLoginReady());
    const prompt = await this.wait(ProxySelectServer.OpenAsyncUnavailPrompt(null, tryAgain, LayerType.PopUp));
    prompt.UpdatePrompt(loginPrompt);
  }
}
