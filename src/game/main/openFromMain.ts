import { touches } from "../../engine/input/touches.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";
import { SOON } from "../../net/connection/lookUp.ts";
import { RequestCallbacks } from "../../net/connection/RequestCallbacks.ts";

/**
 * Opens what a button of the main screen leads to. Some windows come with an answer of the server: when a break of the connection
 * swallows that, it is asked for again, unless the player has gone elsewhere. Otherwise he taps again, or the window would open
 * once more when it is closed.
 */
export function openFromMain(open: () => void): void {
  const main = UIModuleManager.GetCtrl("MainView");
  if (!main) return open();
  const again = touches.carry(() => UIModuleManager.isScreenCovered || openFromMain(open));
  const openAgain = main.ifOpen(() => main.scheduleOnce(again, SOON));
  RequestCallbacks.watch(open, (loss) => {
    if (loss === "offline" || loss === "cut") openAgain();
  });
}
