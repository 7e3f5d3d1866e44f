/*
 * Defines the float that shows a change of a property, with the clip that moves it, and a row with
 * a property's name and value. The clip finds its target by the node name `content`, and the
 * prefab finds the clip by the path in `RISE`, so these names must stay in step.
 */
import { PropTips } from "../../../src/game/common/properties/PropTips.ts";
import { UserPropertyItem } from "../../../src/game/common/properties/UserPropertyItem.ts";
import { at } from "../../animations/keys.ts";
import { clips } from "../../assets.ts";
import { box, prefab } from "../vocabulary/index.ts";
import { asset, component } from "../vocabulary/part.ts";

const RISE = "common/anim/property_rise";
/**
 * The float rises 300 in this time, or 250 a second. At a height of 40, floats started 0.16
 * seconds apart just clear each other.
 */
const SECONDS = 1.2;

/** At an even pace, so that the floats of a burst keep a line's distance. */
clips({
  [RISE]: {
    duration: SECONDS,
    tracks: [
      { node: "content", property: "position", keys: [at(0, { y: 120 }), at(SECONDS, { y: 420 })] },
      { node: "content", property: "scale", keys: [at(0, { x: 0.6, y: 0.6 }, "backOut"), at(0.14, { x: 1, y: 1 })] },
      { component: "UIOpacity", property: "opacity", keys: [at(0, 255), at(0.9, 255, "quadIn"), at(SECONDS, 0)] },
    ],
  },
});

// Both labels stand in the same spot and the one for losses starts hidden. `content` begins at
// 120, the clip's first key, so it does not jump when the clip starts. The opacity track names no
// node and so works on the root.
prefab("uiprefab/PropTips", PropTips, (v) => {
  const float = box({ w: 240, h: 40, opacity: 255 }, [
    box({ name: "content", y: 120, w: 240, h: 40 }, [
      v.upLabel.number("", { size: 30, color: "#9FE35E" }),
      v.downLabel.number("", { size: 30, color: "#FF8A6C", hidden: true }),
    ]),
  ]);
  float.components.push(component("Animation", { defaultClip: asset(RISE) }));
  return float;
});

prefab("uiprefab/UserPropertyItem", UserPropertyItem, (v) =>
  box({ w: 287, h: 44, ground: "inset" }, [
    v.nameLabel.strong("", { left: 14, w: 168, h: 28, size: 19 }),
    v.numLabel.rowTitle("", { right: 14, w: 88, h: 28, size: 21 }),
  ]),
);
