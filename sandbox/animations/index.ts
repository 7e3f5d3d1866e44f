/** The clips that prefabs and buttons share, by their paths. */
import type { ClipData, TrackData } from "../../src/engine/animation/AnimationClip.ts";
import type { KeyData } from "../../src/engine/animation/keys.ts";
import { at } from "./keys.ts";

const scale = (...keys: KeyData<number>[]): TrackData => ({
  property: "scale",
  keys: keys.map(([time, size, easing]) => at(time, { x: size, y: size }, easing)),
});
const opacity = (...keys: KeyData<number>[]): TrackData => ({ component: "UIOpacity", property: "opacity", keys });

export const animations: Record<string, ClipData> = {
  /** A window arrives with a little bounce. */
  "common/anim/window_open": {
    duration: 0.22,
    tracks: [scale(at(0, 0.86, "backOut"), at(0.22, 1)), opacity(at(0, 0, "quadOut"), at(0.22, 255))],
  },
  /** The box hops in front of the player, and the banner unrolls over it. */
  "common/anim/reward_open": {
    duration: 0.42,
    tracks: [
      opacity(at(0, 0, "quadOut"), at(0.12, 255)),
      { node: "RewardsNode/Chest", ...scale(at(0, 0.6, "backOut"), at(0.2, 1)) },
      { node: "RewardsNode/Confetti", ...scale(at(0.1, 0.3, "backOut"), at(0.42, 1)) },
      {
        node: "RewardsNode/Title",
        property: "scale",
        keys: [at(0.2, { x: 0.1, y: 1 }, "backOut"), at(0.42, { x: 1, y: 1 })],
      },
    ],
  },
  "common/anim/rays_turn": {
    duration: 20,
    loop: true,
    tracks: [{ property: "angle", keys: [at(0, 0), at(20, -360)] }],
  },
  /** A toast rises, stays and fades; its prefab keeps the capsule in the node "content". */
  "common/anim/toast": {
    duration: 2.02,
    tracks: [
      { node: "content", property: "position", keys: [at(0, { y: -24 }, "quadOut"), at(0.18, { y: 0 })] },
      opacity(at(0, 0, "quadOut"), at(0.18, 255), at(1.78, 255, "quadIn"), at(2.02, 0)),
    ],
  },
  "common/anim/badge_pulse": {
    duration: 1.6,
    loop: true,
    tracks: [scale(at(0, 1, "sineInOut"), at(0.8, 1.12, "sineInOut"), at(1.6, 1))],
  },
  "common/anim/button_scale_start": { duration: 0.06, tracks: [scale(at(0, 1, "quadOut"), at(0.06, 0.94))] },
  "common/anim/button_scale_end": { duration: 0.16, tracks: [scale(at(0, 0.94, "backOut"), at(0.16, 1))] },
};
