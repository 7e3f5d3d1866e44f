import { touches } from "../../engine/input/touches.ts";
import { UIModuleManager } from "../../framework/window/UIModuleManager.ts";

/**
 * Opens what a button of the main screen leads to. Some windows come with an answer of the server: when a break of the connection
 * swallows that, it is asked for again, unless the player has gone elsewhere.
 */
export function openFromMain(open: () => void): void {
  const main = UIModuleManager.GetCtrl("MainView");
  if (!main) return open();
  const again = touches.carry(() => UIModuleManager.isScreenCovered || open());
  let ask = open;
  main.askUntilAnswered(() => {
    const first = ask;
    ask = again;
    first();
  });
}
