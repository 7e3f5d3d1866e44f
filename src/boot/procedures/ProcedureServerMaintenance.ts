import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ProxySelectServer } from "../windows/SelectServerWindow.ts";
import { BaseProcedure } from "./BaseProcedure.ts";

/** No server can be entered. The prompt says why; its buttons leave the game or start it anew. */
export class ProcedureServerMaintenance extends BaseProcedure<string> {
  readonly p_name = "[流程]-ProcedureServerMaintenance";

  protected async play(loginPrompt: string): Promise<void> {
    const prompt = await this.wait(ProxySelectServer.OpenAsyncUnavailPrompt(null, null, LayerType.PopUp));
    prompt.UpdatePrompt(loginPrompt);
  }
}
