import { AnimType } from "../../config/openEnums.ts";
import type { DelayEffectAsset } from "../../config/records/beans.ts";
import type { Node } from "../../engine/core/Node.ts";
import { BattleConst } from "../manager/BattleConst.ts";
import { EffectManager } from "./EffectManager.ts";

/**
 * Loads the effect of a table row in the way that its kind asks for, and plays it at the battle's speed. `onLoaded` places it,
 * and isn't called when there is none to be had. Without `recycleSeconds` the effect is the caller's to give back.
 */
export function loadEffect(
  {
    animType,
    assetPath,
    animName,
    animLoop,
  }: Pick<DelayEffectAsset, "animType" | "assetPath" | "animName" | "animLoop">,
  parent: Node | null | undefined,
  onLoaded: (node: Node) => void,
  recycleSeconds = 0,
): void {
  const effects = EffectManager.instance;
  const speed = BattleConst.BATTLE_SPEED;
  const arrived = (node: Node | null): void => {
    if (node) onLoaded(node);
  };
  if (animType === AnimType.SPINE)
    effects.loadSpine(assetPath, parent, animName, speed, animLoop, arrived, recycleSeconds);
  else if (animType === AnimType.ANIMATION)
    effects.loadAnimationPrefab(assetPath, parent, animName, speed, arrived, recycleSeconds);
  else effects.loadPrefab(assetPath, parent, arrived, recycleSeconds);
}
