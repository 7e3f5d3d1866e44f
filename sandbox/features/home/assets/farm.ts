/*
 * Draws the farm: its scene, plots, crops, buildings and counters, and the short effects played
 * over them. Pictures are strings of SVG shapes, painted in the order they are joined. Pictures
 * that depend on a crop are registered by pattern, with the crop's id read from the path and
 * looked up in CROPS. The effects come from two helpers: once for pieces that appear and fade,
 * swinging for a tool that rocks to and fro. The effects name pictures by the same paths under
 * which they are registered here.
 */
import type { SkeletonClipJson } from "../../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../../animations/keys.ts";
import { pictures, picturesLike, skeletons, skeletonsLike } from "../../../assets.ts";
import { brass, cream, ink, wood } from "../../../pictures/palette.ts";
import { oneOf, tuft } from "../../../pictures/places/things.ts";
import { emojiAt } from "../../../pictures/recipes.ts";
import {
  circle,
  down,
  ellipse,
  faint,
  line,
  moved,
  outlined,
  path,
  rect,
  sliced,
  svg,
  times,
} from "../../../pictures/svg.ts";
import { cycle } from "../../../skeletons/build.ts";
import { effect } from "../../main/assets/effects.ts";
import { CROPS } from "../rows/farm.ts";
import { fence, meadow, PLANKS, track } from "./village.ts";

const ATLAS = "uiatlas/atlas_home_farm/";
/**
 * Crop ids start at 1 and the list at 0, so id "1" reads CROPS[0]. An id without a row gets a
 * carrot instead of failing.
 */
const fruit = (cropId: string): string => CROPS[Number(cropId) - 1]?.[0] ?? "carrot";
/**
 * Both parts are drawn around the middle of the building's foot, with negative y upwards, and then
 * moved to 100, 184 on top of the shadow. Only the body gets the outline; details are painted over
 * it and bring their own strokes.
 */
const building = (body: string, details: string) =>
  svg(200, 200, ellipse(100, 184, 84, 13, "#24401640") + moved(100, 184, outlined(3, body) + details));
/**
 * Centred one radius above y 0, so wheels of different sizes stand on the same ground.
 */
const wheel = (x: number, radius: number): string =>
  circle(x, -radius, radius, PLANKS, `stroke="${ink}" stroke-width="4"`) +
  line(`M${x - radius} ${-radius}h${2 * radius}M${x} 0v${-2 * radius}`, wood[2], 3) +
  circle(x, -radius, 6, brass[0]);

/**
 * The ends are half circles of radius 19, half the height of 38. The slices of 19 keep them round
 * while the middle stretches.
 */
const counter = (rim: string) =>
  sliced(
    svg(
      104,
      38,
      rect(0, 0, 104, 38, 19, ink) + rect(2, 2, 100, 34, 17, rim) + rect(5, 5, 94, 28, 14, down("#3A2314", wood[2])),
    ),
    [19, 0, 19, 0],
  );

pictures({
  "uiimage/homeFarm/scene_HomeFarmland": () =>
    meadow(track("M360 690V1660") + moved(-4, 690, fence(12)) + moved(402, 690, fence(12))),
  "uiimage/homeFarm/land": () =>
    svg(
      280,
      150,
      outlined(3, rect(6, 10, 268, 132, 36, down("#6E4526", "#4B2C1B"))) +
        rect(10, 13, 260, 114, 32, down("#B07C4A", "#8A5A34")) +
        times(3, (i) => line(`M40 ${42 + i * 30}H240`, "#6E4526", 9) + line(`M42 ${35 + i * 30}H238`, "#C8955E", 3)),
    ),
  "uiimage/homeFarm/fallow": () =>
    svg(
      280,
      150,
      rect(10, 13, 260, 114, 32, down("#7FA64A", "#5E8636")) +
        times(14, (i) => moved(36 + ((i * 67) % 212), 48 + ((i * 41) % 72), tuft(oneOf(i, "#3E6424", "#A6D465")))),
    ),
  "uiimage/homeFarm/dot": () => svg(12, 12, circle(6, 6, 6, ink) + circle(6, 6, 4, "#FFFFFF")),
  "uiimage/homeFarm/bubble": () =>
    svg(92, 100, outlined(3, circle(46, 44, 38, cream) + path("M34 77L46 95L58 77Z", cream))),
  [`${ATLAS}operate1`]: "emoji pinching-hand",
  [`${ATLAS}operate2`]: "emoji seedling",
  [`${ATLAS}operate3`]: "gear sickle steel wood",
  [`${ATLAS}kuang1`]: () => counter(wood[2]),
  [`${ATLAS}kuang2`]: () => counter(down(...brass)),
  "uiatlas/atlas_common/bar_2": "ui:fillExperience",
  "uiatlas/atlas_common/bar_3": "ui:fillTime",
  // A scarecrow in a straw hat with a bird at its shoulder. The face and bird are details, so they
  // are not outlined with the body.
  [`${ATLAS}scene_HomeFarmland_Build1`]: () =>
    building(
      rect(-6, -110, 12, 112, 3, PLANKS) +
        line("M-72 -88H72", "#F3BA3F", 12) +
        path("M-58 -102H58V-76H28L34 -32L16 -40L0 -30L-16 -40L-34 -32L-28 -76H-58Z", down("#79C2F2", "#2C6CB0")) +
        circle(0, -122, 25, down("#FBF0D6", "#DCC08C")) +
        path("M-46 -134Q-20 -142 -16 -172H16Q20 -142 46 -134Z", down(...brass)),
      circle(-9, -122, 3.5, ink) +
        circle(9, -122, 3.5, ink) +
        line("M-10 -110Q0 -104 10 -110", ink, 2.5) +
        rect(4, -70, 15, 15, 2, "#DF5A3C") +
        emojiAt("bird", 60, -118, 42),
    ),
  // A red vehicle whose body ends 28 above the ground. The wheels, drawn after it as details,
  // reach down to the ground and cover its lower edge.
  [`${ATLAS}scene_HomeFarmland_Build2`]: () =>
    building(
      rect(-30, -138, 14, 56, 3, down(...brass)) +
        path("M-52 -28V-92H6V-132H70L82 -28Z", down("#FFA987", "#C8452E")) +
        rect(-4, -144, 86, 14, 6, PLANKS) +
        circle(-66, -34, 26, down("#FDFEFF", "#7F95B0")),
      rect(20, -120, 40, 32, 6, "#BDE6F5", `stroke="${ink}" stroke-width="3"`) +
        line("M-88 -34H-44M-66 -56V-12M-82 -50L-50 -18M-50 -50L-82 -18", ink, 3) +
        wheel(-18, 20) +
        wheel(50, 32),
    ),
  // A greenhouse. The plants are painted after the glass and before the bars, planks and door, so
  // they seem to stand inside.
  [`${ATLAS}scene_HomeFarmland_Build3`]: () =>
    building(
      path("M-84 0V-84Q0 -200 84 -84V0Z", down("#E4F8FF", "#8FD4D0")),
      faint(0.9, emojiAt("potted-plant", -54, -52, 54) + emojiAt("sunflower", 54, -54, 54)) +
        line("M-82 -84H82M-28 -134V0M28 -134V0M0 -140V-84", cream, 5) +
        rect(-84, -22, 168, 22, 2, PLANKS) +
        rect(-22, -66, 44, 66, 6, "#6E9E38", `stroke="${ink}" stroke-width="3"`),
    ),
});

// The pattern takes a single digit, so a crop with a two-digit id would find no picture here.
picturesLike(/atlas_home_farm\/crop_(\d)$/, (id) => `emoji ${fruit(id)}`);

/** Two rows of a crop: as sprouts (1), in leaf (2) and ripe (4). */
picturesLike(/homeFarm\/plant(\d)_([124])$/, (id, stage) => {
  // The stage arrives as text from the path, hence the comparison with "1" and "2". The pattern
  // lets through one other value, 4, so the last branch is the ripe crop.
  const plant =
    stage === "1"
      ? emojiAt("seedling", 0, -18, 44)
      : stage === "2"
        ? emojiAt("herb", 0, -26, 62) + emojiAt(fruit(id), 8, -12, 26)
        : emojiAt("herb", -10, -34, 54) + emojiAt(fruit(id), 2, -24, 64);
  // The back row of four is painted first and the front row of three over it, set off by 28,
  // roughly half the distance of 58, so that the front plants stand in the gaps.
  return svg(
    260,
    140,
    times(4, (i) => moved(44 + i * 58, 72, plant)) + times(3, (i) => moved(72 + i * 58, 122, plant)),
  );
});

const SPARKLES = "icon/emoji/sparkles";
const popping = { scale: [at(0, xy(0, 0), "backOut" as const), at(0.3, xy(1, 1))] };
/**
 * Starts at the given height and lands at 0.6. The keys are in seconds and do not scale with the
 * effect, so an effect using this has to last at least that long. Positive y is up here, the
 * reverse of the pictures.
 */
const falling = (height: number) => ({ move: [at(0, xy(0, height), "quadIn" as const), at(0.6, xy(0, 0))] });

/** Every piece moves alike, and fades at the end. */
export function once(
  pieces: Parameters<typeof effect>[0],
  duration: number,
  move: NonNullable<SkeletonClipJson["bones"]>[string] = popping,
) {
  // Gives the same track to each piece by name. Bones and slots are both built from the names in
  // pieces, so they cannot drift apart.
  const each = <T>(track: T) => Object.fromEntries(Object.keys(pieces).map((name) => [name, track]));
  // Opaque for the first 70 % and then faded out: an effect of 1 second starts to fade at 0.7.
  const color = [at(0, "#ffffffff"), at(duration * 0.7, "#ffffffff"), at(duration, "#ffffff00")];
  return effect(pieces, { animation: { duration, bones: each(move), slots: each({ color }) } });
}
/**
 * The names left, middle and right are fixed, so spreading two of these into one effect would let
 * the second replace the first.
 */
const three = (picture: string, size: number) =>
  ({ left: [picture, size, -66, 6], middle: [picture, size, 0, -14], right: [picture, size, 66, 6] }) as const;
/**
 * The angles should begin and end in the same position, or the loop would jump. The hourglass ends
 * at 360, which looks like its starting 0, and its repeated angles make it rest between turns.
 */
const swinging = (picture: string, size: number, seconds: number, angles: number[]) =>
  effect({ tool: [picture, size] }, { animation: cycle(seconds, { tool: { rotate: angles } }) });

skeletons({
  "effect/farm/01": () => once(three("uiimage/item/gear_plant-seed_leather", 40), 0.9, falling(120)),
  "effect/farm/04": () => swinging("icon/emoji/hourglass-not-done", 40, 2.4, [0, 0, 180, 180, 360]),
  "effect/farm/05": () => once(three(SPARKLES, 60), 1, falling(130)),
  "effect/farm/07": () => swinging(`${ATLAS}operate3`, 84, 0.6, [30, -40, 30]),
  "effect/farm/08": () => swinging("icon/emoji/raccoon", 96, 0.9, [-10, 10, -10]),
  "effect/farm/09": () => swinging("icon/emoji/hammer", 70, 0.6, [-25, 35, -25]),
  "effect/farm/10": () => once({ rays: ["ui/rays", 300], arrow: ["ui/arrowUp", 70] }, 1.2),
  "effect/farm/11": () => once(three(SPARKLES, 44), 0.8),
});

// The first digits choose the kind of effect and the last the crop. Kind 03 shows one large crop
// before rays.
skeletonsLike(/^effect\/farm\/(02|03|06)_(\d)$/, (kind, id) => {
  if (kind === "03")
    return once({ rays: ["ui/rays", 400], glow: ["ui/glow", 240], crop: [`${ATLAS}crop_${id}`, 130] }, 1.5);
  // Kind 02 shows herbs whatever the crop is, while 06 shows three of the crop itself.
  return once({ glow: ["ui/glow", 220], ...three(kind === "02" ? "icon/emoji/herb" : `${ATLAS}crop_${id}`, 70) }, 0.8);
});
