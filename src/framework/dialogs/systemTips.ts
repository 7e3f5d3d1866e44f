// What the connection and the host have to say opens at once, above whatever is open: the game may stand still until the player
// has read it. A window id keeps the layer of its first opening, so this one isn't that of the game's own questions.
import { registerComponents } from "../../engine/core/classes.ts";
import { netSlots } from "../../net/slots.ts";
import { LayerType } from "../layers/ViewParams.ts";
import { UIModuleManager } from "../window/UIModuleManager.ts";
import { ProxyTips, TipsController } from "./Tips.ts";

const ID = "SystemTipsView";

class SystemTipsController extends TipsController {
  protected override close(): void {
    UIModuleManager.close(ID);
  }
}
registerComponents(SystemTipsController);

netSlots.openTips = (data, onClosed) => {
  let dialog: SystemTipsController | undefined;
  let isOver = false;
  const opened = (controller: SystemTipsController): void => {
    dialog = controller;
    // They wait for each other; the reason for this one may have gone meanwhile.
    if (isOver) UIModuleManager.close(ID);
    else dialog.onSetData(data);
  };
  const closed = (): void => {
    if (!isOver) onClosed?.();
  };
  const config = { layer: LayerType.System, prefab: ProxyTips.PATH, isUrgent: true, isOutcome: true };
  UIModuleManager.openUi(ID, SystemTipsController.name, config, opened, closed, ProxyTips.OpenTween);
  return () => {
    if (isOver) return;
    if (dialog?.isValid) UIModuleManager.close(ID);
    else if (!dialog) onClosed?.();
    isOver = true;
  };
};
