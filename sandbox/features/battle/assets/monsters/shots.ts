// What monsters and bosses throw, and what the bosses' skills look like. Whatever has a direction points to the right.
import type { SkeletonClipJson, SkeletonJson } from "../../../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../../../animations/keys.ts";
import { pictures, skeletons } from "../../../../assets.ts";
import { fluentIcon } from "../../../../pictures/iconSets.ts";
import {
  across,
  circle,
  down,
  ellipse,
  line,
  moved,
  outlined,
  path,
  rect,
  round,
  svg,
} from "../../../../pictures/svg.ts";
import { even } from "../../../../skeletons/build.ts";

const BOX = 80;
const inked = (body: string): string => outlined(3.4, rect(0, 0, BOX, BOX, 0, "none") + body);
const emoji = (name: string, size = 60): string =>
  inked(moved(40 - size / 2, 40 - size / 2, fluentIcon(name) ?? "", size / 32));
const glint = ellipse(50, 33, 7, 4, "#FFFFFFB0");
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
const glow = (colour: string): string => circle(40, 40, 40, round(`${colour}E0`, `${colour}60 55`, `${colour}00`));
const twinkle = (colour: string): string => path("M40 10Q44 36 70 40Q44 44 40 70Q36 44 10 40Q36 36 40 10Z", colour);
const flame = (outer: string, inner: string): string =>
  glow(outer) +
  inked(
    path("M4 28Q18 32 28 26Q40 19 52 21A19 19 0 0 1 52 59Q34 62 10 52Q22 48 20 42Q10 38 4 28Z", across(outer, inner)) +
      circle(53, 40, 10, "#FFFFFFD0"),
  );

const things = {
  hex: () => glow("#C98BFF") + inked(twinkle("#F3E0FF")),
  water: () => drop("#C9F1FF", "#46A2E0"),
  popcorn: () => inked(blobs(down("#FFFDF4", "#F7DE9C")) + circle(40, 45, 7, "#F3BA3F")),
  toadstool: () => emoji("mushroom"),
  spore: () =>
    inked(circle(40, 40, 21, down("#FF8FA3", "#E02F55")) + circle(32, 33, 6, "#FFF3E6") + circle(49, 45, 7, "#FFF3E6")),
  honey: () => drop("#FFE98F", "#E8961F"),
  bee: () => `<g transform="matrix(-1 0 0 1 80 0)">${emoji("honeybee")}</g>`,
  tea: () => drop("#F0B070", "#9A4E1E"),
  cup: () => emoji("teacup-without-handle"),
  ember: () => flame("#F0682A", "#FFE27A"),
  wisp: () => flame("#8E5BE8", "#9CF5D8"),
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
  icicle: () =>
    inked(
      path("M40 4L54 62L48 76H32L26 62Z", down("#FFFFFF", "#A6E4FF 45", "#4F9FE0")) +
        path("M40 4L54 62L48 76H41Z", "#2A5DA038"),
    ),
  dust: () => `<g opacity=".85">${blobs(down("#FFF3D6", "#D9B67C"))}</g>`,
  steam: () => `<g opacity=".85">${blobs(down("#FFFFFF", "#DCE8F2"))}</g>`,
  spark: () => glow("#FFD25A") + twinkle("#FFFDF0"),
  beam: () =>
    path("M32 0H48L74 76Q40 84 6 76Z", down("#FFF3B800", "#FFF3B8B0 35", "#FFD25AC0")) +
    path("M37 0H43L54 78H26Z", down("#FFFFFF00", "#FFFFFFD0")),
};
type Thing = keyof typeof things;

const bullets: Readonly<Record<string, Thing>> = {
  foe_hex: "hex",
  foe_water: "water",
  foe_popcorn: "popcorn",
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

for (const [name, thing] of Object.entries(bullets))
  pictures({ [`bullet/${name}`]: () => svg(BOX, BOX, things[thing]()) });
for (const [name, draw] of Object.entries(things))
  pictures({ [`figure/thrown/${name}`]: () => svg(2 * BOX, 2 * BOX, draw(), `0 0 ${BOX} ${BOX}`) });

type Tracks = NonNullable<SkeletonClipJson["bones"]>[string];

/** One picture of an effect, seen for a span of seconds or all the time. */
interface Piece extends Tracks {
  readonly thing: Thing;
  readonly size: number | readonly [width: number, height: number];
  /** It grows from its foot instead of its middle. */
  readonly stands?: boolean;
  readonly seen?: readonly [from: number, to: number];
}

const [CLEAR, FULL] = ["#ffffff00", "#ffffff"];

function effect(duration: number, pieces: readonly Piece[]): SkeletonJson {
  const byName = <T>(make: (piece: Piece, name: string) => T) =>
    Object.fromEntries(pieces.map((piece, index) => [`p${index}`, make(piece, `p${index}`)]));
  const names = Object.keys(byName(() => 0));
  const picture = ({ thing, size, stands }: Piece) => {
    const [width, height] = typeof size === "number" ? [size, size] : size;
    return {
      picture: { asset: `figure/thrown/${thing}/spriteFrame` },
      x: -width / 2,
      y: stands ? 0 : -height / 2,
      width,
      height,
    };
  };
  const color = ([from, to]: readonly [number, number]) => [
    ...(from > 0 ? [at(0, CLEAR)] : []),
    at(from, CLEAR),
    at(from + 0.04, FULL),
    at(to - Math.min(0.2, (to - from) / 3), FULL),
    at(to, CLEAR),
  ];
  return {
    bones: [{ name: "root" }, ...names.map((name) => ({ name, parent: "root" }))],
    slots: names.map((name) => ({ name, bone: name })),
    skins: { default: byName((piece, name) => ({ [name]: picture(piece) })) },
    clips: {
      animation: {
        duration,
        bones: byName(({ move, scale, rotate }) => ({
          ...(move && { move }),
          ...(scale && { scale }),
          ...(rotate && { rotate }),
        })),
        slots: byName(({ seen }) => (seen ? { color: color(seen) } : {})),
      },
    },
  };
}

const times = <T>(count: number, make: (index: number) => T): T[] =>
  Array.from({ length: count }, (_, index) => make(index));

/** In flight it bobs, with a trail behind it. */
const flying = (thing: Thing, trail: Thing, size = 120): SkeletonJson =>
  effect(0.4, [
    ...times(
      3,
      (i): Piece => ({
        thing: trail,
        size: size * (0.5 - 0.12 * i),
        move: even(
          0.4,
          [1, -1, 1].map((side) => xy(-size * (0.45 + 0.3 * i), side * (i % 2 ? -9 : 9))),
        ),
      }),
    ),
    { thing, size, move: even(0.4, [xy(0, -7), xy(0, 7), xy(0, -7)]) },
  ]);

/** Bits that fly apart from a point. */
const bits = (thing: Thing, { from = 0, x = 0, y = 0, reach = 70, size = 40, count = 6 } = {}): Piece[] =>
  times(count, (i) => {
    const angle = ((i + 0.3) / count) * 2 * Math.PI;
    return {
      thing,
      size,
      seen: [from, from + 0.45],
      move: [
        at(from, xy(x, y), "quadOut"),
        at(from + 0.45, xy(x + reach * Math.cos(angle), y + reach * 0.7 * Math.sin(angle))),
      ],
      scale: [at(from, xy(1.1, 1.1)), at(from + 0.45, xy(0.5, 0.5))],
      rotate: [at(from, 0), at(from + 0.45, i % 2 ? 70 : -70)],
    };
  });

const splash = (thing: Thing, cloud: Thing): SkeletonJson =>
  effect(0.5, [...bits(cloud, { reach: 40, size: 70, count: 4 }), ...bits(thing, { reach: 90 })]);

/** An area's effect lies on the middle of its target, at twice its size: this is where the ground is. */
const GROUND = -26;
/** When an area hits first; then it does every half second. */
const FIRST_HIT = 0.3;

/** A row that shoots out of the ground, from the boss's side onwards. */
const erupting = (thing: Thing, cloud: Thing, height: number): SkeletonJson =>
  effect(
    1,
    times(5, (i): Piece[] => {
      const [from, x, y] = [0.08 + 0.07 * i, 56 - 26 * i, GROUND - 4 - (i % 2) * 5];
      const size = height * [0.55, 0.8, 1, 0.75, 0.5][i]!;
      const scale = [
        at(from, xy(0.6, 0), "backOut"),
        at(from + 0.16, xy(1, 1)),
        at(0.75, xy(1, 1), "quadIn"),
        at(1, xy(0.8, 0.2)),
      ];
      return [
        { thing, size, stands: true, seen: [from, 1], move: [at(0, xy(x, y))], scale },
        ...bits(cloud, { from, x, y: y + 4, reach: 14, size: 20, count: 2 }),
      ];
    }).flat(),
  );

const rockfall = effect(
  1.3,
  times(4, (i): Piece[] => {
    const [lands, x] = [FIRST_HIT + 0.5 * Math.floor(i / 2) + 0.04 * (i % 2), [-6, 30, 8, -32][i]!];
    const move = [
      at(lands - 0.28, xy(x + 24, 150), "quadIn"),
      at(lands, xy(x, GROUND + 18), "quadOut"),
      at(lands + 0.16, xy(x - 8, GROUND + 28)),
    ];
    return [
      {
        thing: "rock",
        size: i % 2 ? 30 : 46,
        seen: [lands - 0.28, lands + 0.16],
        move,
        rotate: [at(0, 0), at(1.3, 400)],
      },
      ...bits(i % 2 ? "pebble" : "dust", { from: lands, x, y: GROUND + 10, reach: 28, size: 22, count: 4 }),
    ];
  }).flat(),
);

const whiff = effect(
  2,
  times(9, (i): Piece => {
    const [from, x] = [0.14 * i, ((i * 37) % 90) - 45];
    return {
      thing: "whiff",
      size: 46,
      seen: [from, from + 0.85],
      move: [at(from, xy(x + 14, GROUND + 8), "quadOut"), at(from + 0.85, xy(x - 6, GROUND + 50))],
      scale: [at(from, xy(0.4, 0.4), "quadOut"), at(from + 0.85, xy(1.2, 1.2))],
    };
  }),
);

const spotlight = effect(1.5, [
  {
    thing: "beam",
    size: [90, 190],
    stands: true,
    seen: [0, 1.5],
    move: [at(0, xy(0, GROUND - 8))],
    scale: even(
      1.5,
      [0.1, 1.1, 0.75, 1.1, 0.75, 1.1, 0.75, 0.1].map((width) => xy(width, 1)),
    ),
  },
  ...times(3, (i) => bits("spark", { from: FIRST_HIT + 0.37 * i, reach: 40, size: 22, count: 5 })).flat(),
]);

/** The dust behind a boss that storms in. It lies at its feet and grows with it. */
const arrival = effect(
  0.6,
  times(4, (i): Piece => {
    const from = 0.07 * i;
    return {
      thing: "dust",
      size: 34,
      seen: [from, from + 0.38],
      move: [at(from, xy(-14, 6), "quadOut"), at(from + 0.38, xy(-48 - 6 * i, 10 + 9 * (i % 2)))],
      scale: [at(from, xy(0.4, 0.4), "quadOut"), at(from + 0.38, xy(1, 1))],
    };
  }),
);

const looks: Readonly<Record<string, SkeletonJson>> = {
  bossArrives: arrival,
  boss_stomp: erupting("toadstool", "dust", 44),
  boss_tea: flying("cup", "steam"),
  boss_teaHit: splash("tea", "steam"),
  boss_bees: flying("bee", "spark", 100),
  boss_beesHit: splash("honey", "spark"),
  boss_wisps: flying("wisp", "hex", 140),
  boss_wispsHit: splash("wisp", "hex"),
  boss_rocks: rockfall,
  boss_whiff: whiff,
  boss_needles: flying("needle", "spark", 140),
  boss_needlesHit: splash("flower", "spark"),
  boss_beam: spotlight,
  boss_snowball: effect(0.4, [{ thing: "snowball", size: 280 }]),
  boss_snowballHit: splash("flake", "steam"),
  boss_icicles: erupting("icicle", "steam", 70),
};
for (const [name, look] of Object.entries(looks)) skeletons({ [`effect/skeleton/${name}`]: look });
