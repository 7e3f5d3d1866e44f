/** The clips that prefabs and buttons share, by their paths. */
import type { ClipData } from "../../src/engine/animation/AnimationClip.ts";

const opacity = { component: "UIOpacity", property: "opacity" } as const;

const scale = (
  ...keys: readonly (readonly [time: number, scale: number, easing?: "backOut" | "quadIn" | "quadOut" | "sineInOut"])[]
) => ({
  property: "scale",
  keys: keys.map(([time, size, easing]) => [time, { x: size, y: size }, easing] as const),
});

export const animations: Record<string, ClipData> = {
  /** A window arrives with a little bounce. */
  "common/anim/window_open": {
    duration: 0.22,
    tracks: [
      scale([0, 0.86, "backOut"], [0.22, 1]),
      {
        ...opacity,
        keys: [
          [0, 0, "quadOut"],
          [0.22, 255],
        ],
      },
    ],
  },
  /** A toast rises, stays and fades; its prefab keeps the capsule in the node "content". */
  "common/anim/toast": {
    duration: 2.02,
    tracks: [
      {
        node: "content",
        property: "position",
        keys: [
          [0, { y: -24 }, "quadOut"],
          [0.18, { y: 0 }],
        ],
      },
      {
        ...opacity,
        keys: [
          [0, 0, "quadOut"],
          [0.18, 255],
          [1.78, 255, "quadIn"],
          [2.02, 0],
        ],
      },
    ],
  },
  "common/anim/badge_pulse": {
    duration: 1.6,
    loop: true,
    tracks: [scale([0, 1, "sineInOut"], [0.8, 1.12, "sineInOut"], [1.6, 1])],
  },
  "common/anim/button_scale_start": { duration: 0.06, tracks: [scale([0, 1, "quadOut"], [0.06, 0.94])] },
  "common/anim/button_scale_end": { duration: 0.16, tracks: [scale([0, 0.94, "backOut"], [0.16, 1])] },
};
