/*
 * Registers the small effect and fly-item prefabs. Each one goes through `pooled`, which pairs a
 * path with a field-less view and a function that builds the parts. Some are bare skeletons or
 * sprites, while the wave ribbon also carries an animation.
 */
import { viewOf } from "../../../src/framework/mvc/viewOf.ts";
import { box, prefab, rich, skeleton, sprite } from "../vocabulary/index.ts";
import { asset, component, type Part } from "../vocabulary/part.ts";

/**
 * The view's name is the path's last segment: "effect/player_lvup" gives "player_lvup". A path
 * without a slash is kept whole, since lastIndexOf then returns -1 and the slice starts at 0.
 */
const pooled = (path: string, make: () => Part): unknown =>
  prefab(path, viewOf(path.slice(path.lastIndexOf("/") + 1), {}), make);

for (const name of ["player_lvup", "ui_eff_onlinebox_04", "ui_eff_mainactive", "ui_eff_loading_brid"]) {
  pooled(`effect/${name}`, () => skeleton(`effect/main/${name}`));
}

/** The ribbon that names a wave. */
pooled("effect/ui_eff_tip_l2r", () => {
  const ribbon = sprite("ui/titlePlate", { name: "Ribbon", w: 280, h: 80 }, [
    rich("", { y: 7, size: 30, align: "center", color: "cream" }),
  ]);
  const root = box({ w: 280, h: 80 }, [ribbon]);
  root.components.push(component("UIOpacity"), component("Animation", { clips: [asset("anim/main/waveBanner")] }));
  return root;
});

pooled("prefab/UI_FlyCoinItem", () => sprite("", { w: 72, h: 72 }));
pooled("prefab/UI_FlyBoxItem", () => sprite("uiimage/item/food", { w: 64, h: 64 }));
pooled("prefab/UI_FlyItem_POTENTIAL", () => sprite("", { w: 64, h: 64 }));
