// Plugs all that flies into the battle's world.
import { BattleManager } from "../../manager/BattleManager.ts";
import { battleParts } from "../../manager/battleParts.ts";
import { battleView } from "../../view/battleView.ts";
import { BulletManager } from "./BulletManager.ts";

/** Takes away all that flies, and hides the effects and bars that a fight has left. */
export function ClearAllItems(): void {
  const manager = BulletManager.instance;
  manager.clearBullet();
  manager.clearMixBullet();
  manager.clearMixHitter();
  battleView.hud?.HideBattleEffects();
  const { layer_skill, layer_underSkill, layer_hud_hp } = BattleManager.instance;
  for (const layer of [layer_skill, layer_underSkill, layer_hud_hp]) {
    for (const child of [...layer.children]) child.active = false;
  }
}

battleParts.shots = {
  Setup: (layers) => BulletManager.instance.Setup(layers.layer_bullet, layers.layer_skill, layers.layer_underSkill),
  update: (dt) => BulletManager.instance.update(dt),
  ClearAllItems,
  releaseAssets: () => {
    BulletManager.instance.ClearBulletRootNode();
    BulletManager.instance.ClearBulletAssets();
  },
};
