// The versus panel before a fight between players lies above all windows. A window id keeps the layer of its first opening,
// and the idle battle shows the same panel below them, so this one has an id of its own.
import { BattleVsController, ProxyBattleVs } from "../../../battle/view/panels/BattleVsWindow.ts";
import type { Opponent } from "../../../battle/view/panels/versus.ts";
import { MapEnum } from "../../../battle/world/mapKinds.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { LayerType } from "../../../game/kit.ts";

const ID = "RaisedBattleVsView";

export const closeVersus = (): void => UIModuleManager.close(ID);

class RaisedBattleVsController extends BattleVsController {
  static override close = closeVersus;
}
registerComponents(RaisedBattleVsController);

export function openVersus(opponent: Opponent, hasVideo: () => boolean): void {
  const config = { layer: LayerType.Guide, prefab: ProxyBattleVs.PATH, bundle: "", isOutcome: true };
  const onOpened = (panel: BattleVsController): void => {
    panel.hasVideo = hasVideo;
    panel.SetData(MapEnum.PVP, opponent);
  };
  UIModuleManager.openUi(ID, RaisedBattleVsController.name, config, onOpened, null, ProxyBattleVs.OpenTween);
}
