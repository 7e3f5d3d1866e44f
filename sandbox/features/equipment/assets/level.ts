// What the box's level window shows: the bands of the odds, the segments of its bar, and the burst of a new level.
import { at, xy } from "../../../animations/keys.ts";
import { picturesLike, skeletons } from "../../../assets.ts";
import { ink, qualityOf } from "../../../pictures/palette.ts";
import { across, down, path, rect, sliced, svg } from "../../../pictures/svg.ts";
import { effect } from "../../main/assets/effects.ts";

picturesLike(/atlas_equipment\/bg_boxlv_(\d+)$/, (quality) => {
  // The quality's second frame tone tints a cream band, strong at one end and nearly gone at the
  // other.
  const [, main] = qualityOf(Number(quality)).frame;
  return svg(596, 42, rect(0, 0, 596, 42, 12, "#FFFAEAD0") + rect(0, 0, 596, 42, 12, across(`${main}90`, `${main}14`)));
});

/** Shape 1 is round at its left, 2 nowhere, 3 at both ends. */
picturesLike(/atlas_equipment\/pb_jindutiao_(bg|bar)([123])$/, (layer, shape) => {
  // Flags for a round end: shape 1 gives 1 and 0, shape 2 gives 0 and 0, shape 3 gives 1 and 1.
  const [left, right] = [shape === "2" ? 0 : 1, shape === "3" ? 1 : 0];
  // The inset narrows the height and the radius, while the gap moves square ends only. With 3 and
  // 1.5 the shape runs from 3 to 27 in height; a round right end reaches 57, a square one 58.5.
  const outline = (inset: number, gap: number): string => {
    const [top, bottom, r] = [inset, 30 - inset, 15 - inset];
    const end = right ? `H45A${r} ${r} 0 0 1 45 ${bottom}` : `H${60 - gap}V${bottom}`;
    const start = left ? `H15A${r} ${r} 0 0 1 15 ${top}` : `H${gap}V${top}`;
    return `M30 ${top}${end}${start}Z`;
  };
  const body =
    layer === "bg"
      ? path(outline(0, 0), ink) + path(outline(3, 1.5), down("#2E2230", "#55434A"))
      : path(outline(3, 1.5), down("#CFF27E", "#7DBB37 45", "#4B7C22")) + rect(10, 6, 40, 4, 2, "#FFFFFF70");
  // The ends of 16 hold the curves of radius 15, so only the 28 between them stretches.
  return sliced(svg(60, 30, body), [16, 0, 16, 0]);
});

/**
 * Stays opaque until 1.1 and is gone at 1.6, which is also the clip's duration; change these
 * together.
 */
const fading = { color: [at(0, "#ffffffff"), at(1.1, "#ffffffff"), at(1.6, "#ffffff00")] };
const bursting = { scale: [at(0, xy(0, 0), "backOut" as const), at(0.35, xy(1, 1))] };
/**
 * Adds a climb to the same burst, so a part grows to full size by 0.35 while it is already moving.
 */
const rising = (height: number) => ({
  ...bursting,
  move: [at(0, xy(0, 0), "quadOut" as const), at(1.6, xy(0, height))],
});

// The box climbs 24 and the arrows beside it 110, so they pull ahead of it. The glow stays in
// place, and the rays turn behind.
skeletons({
  "effect/equipment/box_lvup": () =>
    effect(
      {
        rays: ["ui/rays", 560],
        glow: ["ui/glow", 360],
        box: ["figure/treasureBox", 190],
        left: ["ui/arrowUp", 64, -140, -30],
        right: ["ui/arrowUp", 64, 140, -30],
      },
      {
        animation: {
          duration: 1.6,
          bones: {
            rays: { ...bursting, rotate: [at(0, 0), at(1.6, -50)] },
            glow: bursting,
            box: rising(24),
            left: rising(110),
            right: rising(110),
          },
          slots: { rays: fading, glow: fading, box: fading, left: fading, right: fading },
        },
      },
    ),
});
