import { LayerType } from "../../framework/layers/ViewParams.ts";
import { gameParts } from "../gameParts.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { tellPlayer } from "./tellPlayer.ts";

/** No server can be entered. The prompt says why; its buttons leave the game or start it anew. */
export class ProcedureServerMaintenance extends BaseProcedure<string> {
  readonly p_name = "[流程]-ProcedureServerMaintenance";

  protected async play(loginPrompt: string): Promise<void> {
    const { ProxySelectServer } = gameParts;
    if (!ProxySelectServer) {
      await this.wait(tellPlayer(loginPrompt.replaceAll("\\n", "\n")));
      SdkManager.instance.restartGame();
      return;
    }
    const prompt = await this.wait(ProxySelectServer.OpenAsyncUnavailPrompt(null, null, LayerType.PopUp));
    prompt.UpdatePrompt(loginPrompt);
  }
}
