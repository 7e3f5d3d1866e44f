import { stop } from "../../../../sandbox/tour/stop.ts";
import { BattlePropertyType as Property } from "../../../config/enums.ts";
import { UIModuleManager } from "../../../framework/window/UIModuleManager.ts";
import { EquipHelper } from "./EquipHelper.ts";

const changes = [
  [Property.ATK, 128],
  [Property.HP, 12_345],
  [Property.ATK_CRIT_RATE, 125],
  [Property.DEF, -16],
] as const;

/** One burst follows the other, since a single one is over before the picture is taken. */
function burst(): void {
  let shown = 0;
  UIModuleManager.GetCtrl("MainView")!.schedule(() => {
    const [type, value] = changes[shown++ % changes.length]!;
    EquipHelper.addPropertyTips(type, value);
  }, 0.16);
}

stop("MainView with floating properties", { way: [burst] });
