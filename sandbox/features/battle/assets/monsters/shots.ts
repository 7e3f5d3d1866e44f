// What monsters and bosses throw, and what the bosses' skills are made of. Whatever has a direction points to the right.
import { pictures } from "../../../../assets.ts";
import { fluentIcon } from "../../../../pictures/iconSets.ts";
import { across, circle, down, ellipse, line, moved, outlined, path, round, svg } from "../../../../pictures/svg.ts";

/**
 * The shapes below are drawn in a square of 80 units around the centre 40 40. The helpers write
 * that 40 out, so changing this constant alone would resize the view without recentring the
 * shapes.
 */
const BOX = 80;
const inked = (body: string): string => outlined(3.4, body);
/**
 * An icon counts as 32 units wide, so at the default size of 60 it is scaled by 1.875 and covers
 * 10 to 70 on both axes. The outline is put on after the scaling, and an icon that isn't found
 * leaves an empty picture and raises no error.
 */
const emoji = (name: string, size = 60): string =>
  inked(moved(40 - size / 2, 40 - size / 2, fluentIcon(name) ?? "", size / 32));
const glint = ellipse(50, 33, 7, 4, "#FFFFFFB0");
/**
 * The tip lies on the left at x 6 and the round head reaches x 68, so the drop trails behind
 * itself in flight.
 */
const drop = (...tones: string[]): string =>
  inked(path("M6 40Q30 22 50 22A18 18 0 0 1 50 58Q30 58 6 40Z", down(...tones)) + glint);
const blobs = (fill: string): string =>
  [
    [24, 46, 16],
    [42, 33, 19],
    [57, 47, 15],
    [40, 52, 15],
  ]
    .map(([x, y, r]) => circle(x!, y!, r!, fill))
    .join("");
/**
 * Two hex digits of opacity are appended to the colour, so it has to be written as # and six
 * digits. A colour name or the short form would give an invalid colour.
 */
const glow = (colour: string): string => circle(40, 40, 40, round(`${colour}E0`, `${colour}60 55`, `${colour}00`));
const twinkle = (colour: string): string => path("M40 10Q44 36 70 40Q44 44 40 70Q36 44 10 40Q36 36 40 10Z", colour);
/**
 * The glow stays outside the outlined group, so that the soft halo gets no ink edge.
 */
const flame = (outer: string, inner: string): string =>
  glow(outer) +
  inked(
    path("M4 28Q18 32 28 26Q40 19 52 21A19 19 0 0 1 52 59Q34 62 10 52Q22 48 20 42Q10 38 4 28Z", across(outer, inner)) +
      circle(53, 40, 10, "#FFFFFFD0"),
  );

/**
 * Without a type annotation, the keys stay literal and Thing becomes the union of these names.
 * Annotated as a record of strings, it would accept any name.
 */
const things = {
  hex: () => glow("#C98BFF") + inked(twinkle("#F3E0FF")),
  water: () => drop("#C9F1FF", "#46A2E0"),
  popcorn: () => inked(blobs(down("#FFFDF4", "#F7DE9C")) + circle(40, 45, 7, "#F3BA3F")),
  oil: () => drop("#8C7CA8", "#3A2E4C"),
  cog: () => emoji("gear"),
  pencil: () => emoji("pencil"),
  bone: () => emoji("bone"),
  toadstool: () => emoji("mushroom"),
  spore: () =>
    inked(circle(40, 40, 21, down("#FF8FA3", "#E02F55")) + circle(32, 33, 6, "#FFF3E6") + circle(49, 45, 7, "#FFF3E6")),
  honey: () => drop("#FFE98F", "#E8961F"),
  // The matrix turns x into 80 - x, so what was at 10 lands at 70 and the mirrored bee stays
  // inside the box.
  bee: () => `<g transform="matrix(-1 0 0 1 80 0)">${emoji("honeybee")}</g>`,
  tea: () => drop("#F0B070", "#9A4E1E"),
  cup: () => emoji("teacup-without-handle"),
  ember: () => flame("#F0682A", "#FFE27A"),
  wisp: () => flame("#8E5BE8", "#9CF5D8"),
  stone: () => emoji("rock", 28),
  pebble: () => emoji("rock", 46),
  rock: () => emoji("rock", 68),
  cheese: () => emoji("cheese-wedge", 52),
  whiff: () =>
    `<g opacity=".8">${blobs(down("#E9F58A", "#9DBE3C"))}</g>${line("M30 46Q36 32 46 38Q52 46 42 48", "#6E8F26", 3)}`,
  needle: () => inked(path("M76 40L16 33L6 28L10 40L6 52L16 47Z", across("#5FAE3C", "#FFF6C8 45"))),
  flower: () => emoji("hibiscus"),
  seed: () =>
    inked(
      path("M70 40Q44 20 22 26A15 15 0 0 0 22 54Q44 60 70 40Z", down("#6B5560", "#382A34")) +
        line("M18 35Q38 32 56 39M18 45Q38 48 56 41", "#F3E3C0", 2.5),
    ),
  snowball: () =>
    inked(
      circle(40, 40, 26, down("#FFFFFF", "#EAF5FF 55", "#A9CDEA")) +
        line("M26 44Q30 54 42 55M44 26Q52 28 54 36", "#A9CDEA", 3),
    ),
  flake: () => emoji("snowflake"),
  cherry: () => emoji("cherries", 56),
  // Stands upright with its tip at the top. The second path is a translucent shade over the right
  // half.
  icicle: () =>
    inked(
      path("M40 4L54 62L48 76H32L26 62Z", down("#FFFFFF", "#A6E4FF 45", "#4F9FE0")) +
        path("M40 4L54 62L48 76H41Z", "#2A5DA038"),
    ),
  beam: () =>
    path("M32 0H48L74 76Q40 84 6 76Z", down("#FFF3B800", "#FFF3B8B0 35", "#FFD25AC0")) +
    path("M37 0H43L54 78H26Z", down("#FFFFFF00", "#FFFFFFD0")),
};
export type Thing = keyof typeof things;

/**
 * A value that is no key of the drawings fails to compile, but the bullet names on the left are
 * plain strings and go unchecked. Several bullets may share a drawing, as the three with an ember
 * do.
 */
const bullets: Readonly<Record<string, Thing>> = {
  foe_hex: "hex",
  foe_water: "water",
  foe_popcorn: "popcorn",
  foe_stone: "stone",
  foe_snowball: "snowball",
  foe_oil: "oil",
  boss_dragon: "flake",
  boss_foreman: "cog",
  boss_captain: "ember",
  boss_examiner: "pencil",
  boss_greatHillEater: "rock",
  boss_greatGuest: "bone",
  boss_greatLava: "ember",
  boss_mushroom: "spore",
  boss_honeypot: "honey",
  boss_teapot: "tea",
  boss_pumpkin: "ember",
  boss_stoneface: "pebble",
  boss_cheese: "cheese",
  boss_cactus: "needle",
  boss_sunflower: "seed",
  boss_snowman: "snowball",
  boss_vanilla: "cherry",
};

for (const [name, look] of Object.entries(bullets))
  pictures({ [`bullet/${name}`]: () => svg(BOX, BOX, things[look]()) });
// The view stays 80 units wide while the picture measures 160, so this is the bullet's drawing at
// double size.
for (const [name, draw] of Object.entries(things))
  pictures({ [`figure/thrown/${name}`]: () => svg(2 * BOX, 2 * BOX, draw(), `0 0 ${BOX} ${BOX}`) });

export const thing = (name: Thing): string => `figure/thrown/${name}`;
