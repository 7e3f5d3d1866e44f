/**
 * The battle takes its effects from the pools, which hold prefabs. So every effect that a row names is a prefab round a
 * skeleton: that of "effect/acorn" lies at "effect/skeleton/acorn", where `skeletons()` gives it a look of its own.
 */
import { asset, component } from "../../../prefabs/vocabulary/part.ts";
import { plainPrefab, prefabs } from "../../../prefabs/vocabulary/prefab.ts";
import { world } from "../../../tables/index.ts";

const withEffects = ["ActiveSkillConfig", "ActiveSkillHit", "BattleBuff", "Monster"] as const;
const namedByTheClient = [
  "role_die",
  "eff_hit_1",
  "fight_start",
  "ui_eff_useskill",
  "ui_eff_combatFire",
  "ui_eff_propertyball",
];
const allRows = JSON.stringify([
  withEffects.map((table) => world.of(table)),
  namedByTheClient.map((name) => `effect/${name}`),
]);

for (const [path, name = ""] of allRows.matchAll(/(?<=")effect\/([\w-]+)(?=")/g)) {
  if (prefabs.has(path)) continue;
  plainPrefab(path, { name, components: [component("Skeleton", { skeletonData: asset(`effect/skeleton/${name}`) })] });
}
