/** The wall under a hero, and what falls to the ground. */
import { HudPrefab } from "../../../../src/battle/view/hud/BattleHudManager.ts";
import { drops } from "../../../../src/battle/view/hud/GroundDrops.ts";
import { plainPrefab } from "../../../prefabs/vocabulary/index.ts";
import { asset, component } from "../../../prefabs/vocabulary/part.ts";

const picture = (path: string) =>
  component("Sprite", { spriteFrame: asset(`${path}/spriteFrame`), sizeMode: "custom" });

/** The client scales both children by the wall's size; the carts are drawn for this one. */
const DRAWN_FOR = 100;

plainPrefab(HudPrefab.wall, {
  name: "WallItem",
  children: [
    {
      name: "wallScale",
      children: [{ name: "wallSpine", scale: [1 / DRAWN_FOR, 1 / DRAWN_FOR], components: [component("Skeleton")] }],
    },
    { name: "debug", active: false, size: [2, 2], components: [picture("battle/effect/ring/rose")] },
  ],
});

/** It stands on its node's place. */
function drop(path: string, look: string, size: number): void {
  const name = path.slice(path.lastIndexOf("/") + 1);
  plainPrefab(path, { name, size: [size, size], anchor: [0.5, 0.2], components: [picture(look)] });
}

drop(drops.coin.prefab, "uiimage/item/coin", 40);
drop(drops.box.prefab, "uiimage/item/food", 72);
for (const kind of ["jindan", "yumao", "shandian"] as const) drop(drops[kind].prefab, `battle/drop/${kind}`, 84);
for (const name of ["hp", "atk", "def", "speed", "other"])
  drop(`prefab/PropBall_${name}`, `battle/drop/ball_${name}`, 76);
