// The looks that others see beside a name: frames, bubbles and appellations.
import { picturesLike } from "../../assets.ts";
import { inSight } from "../../pictures/inSight.ts";
import { brass, ink, qualityOf } from "../../pictures/palette.ts";
import { avatar, emojiAt } from "../../pictures/recipes.ts";
import { circle, down, ellipse, moved, outlined, path, rect, round, sliced, svg } from "../../pictures/svg.ts";
import { turned, twinkle } from "../battle/assets/heroes/puppet.ts";

/**
 * The fine ink edge of the small ornaments, passed on as ready-made attributes.
 */
const thin = `stroke="${ink}" stroke-width="0.9"`;

type Frame = readonly [sitter: number, tones: readonly string[], count: number, ornament: string];

/** Who sits in it, the tones of the rim, and what stands all round it, drawn at the origin. */
const frames: Readonly<Record<string, Frame>> = {
  plain: [0, brass, 0, ""],
  grass: [0, ["#8CBB4C", "#3E6424"], 14, path("M-7 1Q0 -6 7 -1Q0 6 -7 1Z", "#C6E87C", thin)],
  dew: [4, ["#7CC8F5", "#2A5DA0"], 12, circle(0, 0, 3.4, down("#FFFFFF", "#A6DEFF"), thin)],
  dusk: [9, ["#B07BEA", "#43307C"], 10, twinkle(0, 0, 5, "#FFF0A6")],
  sunflower: [11, ["#C67D1B", "#70401F"], 22, path("M-4.6 4Q-4 -2 0 -5Q4 -2 4.6 4Z", down("#FFF3A0", "#FFC42E"), thin)],
  toadstool: [1, ["#FF7A66", "#B8282A"], 9, ellipse(0, 0, 5, 2.6, "#FFF8E4")],
  blossom: [8, ["#FFB9D2", "#D8527E"], 16, circle(0, 0, 3.6, down("#FFFFFF", "#FFD9E6"), thin)],
  frost: [10, ["#EAF7FF", "#8FB4D6"], 12, twinkle(0, 0, 5, "#4793D8")],
  bramble: [7, ["#8A5529", "#4B2C1B"], 11, circle(0, 0, 3.4, down("#DDBBFF", "#5F37A0"), thin)],
};

/** The frame is all that a head shows of its player, so each comes with a portrait of its own. */
picturesLike(/^uiimage\/item\/frame_(\w+)$/, (name) => {
  // The pattern accepts any word, so a name may have no frame. The undefined returned then stands
  // for no picture.
  const frame = frames[name];
  if (!frame) return undefined;
  const [sitter, tones, count, ornament] = frame;
  // Each ornament is moved from the origin to the top of the rim, 37.2 from the centre, and then
  // turned about the centre. Twelve of them stand 30 degrees apart; a count of 0 leaves the rim
  // bare.
  const around = Array.from({ length: count }, (_, index) =>
    turned((360 * index) / count, 42, 42, moved(42, 4.8, ornament)),
  );
  // The ink disc is 1.4 wider all round than the toned one, which makes the outline. The ornaments
  // come last so that they lie on the rim.
  const rim = circle(42, 42, 42, ink) + circle(42, 42, 40.6, down(...tones)) + around.join("");
  // The portrait is scaled by 70 / 80 and set in by 7, so that 70 units and two margins make up
  // the 84 of the frame.
  const whole = inSight(rim + moved(7, 7, avatar(sitter), 70 / 80), { x: 0, y: 0, width: 84, height: 84 });
  // Drawn in 84 units and shown at 168, twice the size.
  return svg(168, 168, whole, "0 0 84 84");
});

/**
 * One entry colours both the bubble in the chat and its picture as an item, so the two agree.
 */
const bubbles: Readonly<Record<string, readonly [top: string, bottom: string, words: string, sign: string]>> = {
  parchment: ["#FFFDF4", "#FBF0D6", "#614937", "fountain-pen"],
  night: ["#33427A", "#222D5C", "#FFF8E4", "star"],
  honey: ["#FFEFA0", "#FFC94E", "#6B3D1E", "honeybee"],
  blossom: ["#FFEAF1", "#FFB9D2", "#8A2A50", "cherry-blossom"],
};

picturesLike(/^uiatlas\/atlas_chat\/bubble_(\w+)$/, (name) => {
  const tones = bubbles[name];
  // An unknown name gives undefined here, and the line below passes it on.
  const plate = tones && rect(0, 0, 80, 52, 18, ink) + rect(2.5, 2.5, 75, 47, 15.5, down(tones[0], tones[1]));
  // The slices of 22 are wider than the corner radius of 18, so the corners keep their shape when
  // the bubble stretches. Between them 36 by 8 units are left to grow.
  return plate && sliced(svg(80, 52, plate), [22, 22, 22, 22]);
});

picturesLike(/^uiimage\/item\/speech_(\w+)$/, (name) => {
  const tones = bubbles[name];
  if (!tones) return undefined;
  // A rounded bubble whose tail runs down to the left, to 18, 70.
  const shape = "M22 14H58Q74 14 74 30V40Q74 56 58 56H36L18 70L22 56Q6 56 6 40V30Q6 14 22 14Z";
  // Three dots in the colour of the words stand for writing.
  const dots = [26, 40, 54].map((x) => circle(x, 35, 4.4, tones[2])).join("");
  return svg(
    160,
    160,
    outlined(2.6, path(shape, down(tones[0], tones[1]))) + dots + emojiAt(tones[3], 62, 18, 34),
    "0 0 80 80",
  );
});

/** An appellation is a rosette in the lists, and a ribbon beside a name. */
picturesLike(/^uiatlas\/atlas_appearance\/rosette_(\d)_([\w-]+)$/, (quality, name) => {
  // The pattern admits a single digit, which arrives as text and has to be made a number.
  const { frame } = qualityOf(Number(quality));
  // Twelve circles, 24 from the centre. The disc of radius 25 later covers their inner part, so
  // they show as scallops out to 31.5.
  const pleats = Array.from({ length: 12 }, (_, index) =>
    turned(30 * index, 40, 35, circle(40, 11, 7.5, frame[1])),
  ).join("");
  const tails = path("M26 50L18 76L29 72L34 78L40 56L46 78L51 72L62 76L54 50Z", down(...frame));
  const disc = circle(40, 35, 25, down(...brass)) + circle(40, 35, 22, round("#FFFDF4", "#F1E0BA"));
  // Tails, pleats, disc and emoji are stacked in this order; the outline goes round the first two
  // only.
  return svg(160, 160, outlined(2, tails + pleats) + disc + emojiAt(name, 40, 35, 38), "0 0 80 80");
});

// The name is an emoji's, which may hold hyphens, as "cherry-blossom" does; hence the wider
// pattern.
picturesLike(/^uiatlas\/atlas_appearance\/ribbon_(\d)_([\w-]+)$/, (quality, name) => {
  const ribbon = path("M4 10H188L176 28L188 46H4L16 28Z", down(...qualityOf(Number(quality)).frame));
  // Two stars on each side, mirrored about the middle at 96. With a reach of 9 the inner ones end
  // at 67 and begin again at 125, clear of the disc from 71 to 121.
  const stars = [38, 58, 134, 154].map((x) => twinkle(x, 28, 9, "#FFF8E4")).join("");
  return svg(192, 56, outlined(3, ribbon + circle(96, 28, 25, down(...brass))) + stars + emojiAt(name, 96, 28, 44));
});
