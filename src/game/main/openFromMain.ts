import { touches } from "../../engine/input/touches.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { NetNode } from "../../net/connection/NetNode.ts";
import { RequestCallbacks } from "../../net/connection/RequestCallbacks.ts";

/**
 * Opens what a button of the main screen leads to. Some windows come with an answer of the server: when a break of the
 * connection swallows that, it is asked for again, unless the player has gone elsewhere. It isn't when the gate refuses a
 * second tap, or the window would open again once it is closed.
 */
export function openFromMain(open: () => void): void {
  const main = UIModuleManager.GetCtrl("MainView");
  if (!main) return open();
  const again = touches.carry(() => UIModuleManager.isScreenCovered || open());
  const onLost = (hasLeft: boolean): void => {
    if (hasLeft || !NetNode.IS_LOGIN) main.askUntilAnswered(again);
  };
  RequestCallbacks.watch(open, main.ifOpen(onLost));
}
