/**
 * The battle takes its effects from the pools, which hold prefabs. So every effect that a row names is a prefab round a
 * skeleton: that of "effect/acorn" lies at "effect/skeleton/acorn", where `effects()` gives it a look of its own.
 */
import { asset, component } from "../../../prefabs/vocabulary/part.ts";
import { plainPrefab, prefabs } from "../../../prefabs/vocabulary/prefab.ts";
import { world } from "../../../tables/index.ts";
import { animated, clipPath } from "../assets/effects/common.ts";
import { nameOf } from "../assets/effects/pieces.ts";

function skeletonPrefab(name: string, fields = {}): void {
  const skeleton = component("Skeleton", { skeletonData: asset(`effect/skeleton/${name}`), ...fields });
  plainPrefab(`effect/${name}`, { name, components: [skeleton] });
}

for (const name of ["fight_start", "ui_eff_useskill", "ui_eff_combatFire", "ui_eff_propertyball"]) skeletonPrefab(name);
// Nobody starts this one.
skeletonPrefab("eff_self_arrow", { defaultAnimation: "animation" });

for (const [name, { clip, effect }] of Object.entries(animated)) {
  plainPrefab(`effect/${name}`, {
    name,
    components: [component("Animation", { clips: [asset(clipPath(name, clip))] })],
    children: effect.pieces.map(({ picture, size }, index) => ({
      name: nameOf(index),
      size: [size, size],
      components: [
        component("Sprite", { spriteFrame: asset(`${picture}/spriteFrame`), sizeMode: "custom" }),
        component("UIOpacity", { opacity: 0 }),
      ],
    })),
  });
}

const withEffects = ["ActiveSkillConfig", "ActiveSkillHit", "BattleBuff", "Monster", "Foundation"] as const;
const allRows = JSON.stringify(withEffects.map((table) => world.of(table)));

for (const [path, name = ""] of allRows.matchAll(/(?<=")effect\/([\w-]+)(?=")/g)) {
  if (!prefabs.has(path)) skeletonPrefab(name);
}
