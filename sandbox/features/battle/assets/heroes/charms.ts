/** Wings, soul rings and artifacts: each moves by itself in its one clip, round the point (0, 0) at which it is fastened. */

import type { SkeletonClipJson } from "../../../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../../../animations/keys.ts";
import { picturesLike } from "../../../../assets.ts";
import type { DrawnPart } from "../../../../pictures/figures/parts.ts";
import { emojiIcon } from "../../../../pictures/icons.ts";
import { materials } from "../../../../pictures/palette.ts";
import { across, circle, clipped, down, line, moved, path, rect, round } from "../../../../pictures/svg.ts";
import { cycle } from "../../../../skeletons/build.ts";
import { ball, edge, gloss, inked, type Parts, type Puppet, puppet, still, turned, twinkle } from "./puppet.ts";

const { gold, green, wood } = materials;
const ORIGIN = [0, 0] as const;

/**
 * Registers a charm twice from the same `make`: as a puppet under `path`, and as a still picture
 * whose name ends in `icon`. `square` is the part of the drawing the icon shows, as left, top and
 * side. `make` runs anew for each, so it should give the same drawing every time.
 */
function charm(
  path: string,
  icon: string,
  square: readonly [number, number, number],
  make: () => Omit<Puppet, "ground"> & { readonly onIcon?: DrawnPart },
): void {
  puppet(path, () => ({ ground: ORIGIN, ...make() }));
  picturesLike(new RegExp(`/${icon}$`), () => {
    const { parts, bones, onIcon } = make();
    // This compares identity, not content: only a charm that returns the very `aslant` array gets
    // a leaning icon, and a copy of it stays upright. `aslant` is declared further down, so this
    // callback may run only once the module has loaded. `onIcon` goes last, on top of the parts,
    // and is left out of leaning icons.
    if (bones !== aslant) return still([...Object.values(parts), ...(onIcon ? [onIcon] : [])], square);
    // From corner to corner a staff can be larger.
    const [x, y, side] = square;
    // The parts are turned about the middle of the square, which keeps them centred in the icon.
    // For the lantern, with its square -36, -70, 96, that is the point (12, -22).
    const leaning = Object.values(parts).map((part) => ({
      ...part,
      body: turned(35, x + side / 2, y + side / 2, part.body),
    }));
    // Crops 5 from every side, so the staff fills more of the icon: the lantern's side of 96
    // becomes 86.
    return still(leaning, [x + 5, y + 5, side - 10]);
  });
}

/** Lights that rise from these places one after another, and fade. */
function motes(
  places: readonly (readonly [x: number, y: number])[],
  body: string,
  way: readonly [number, number],
  duration: number,
  parent = "root",
) {
  const parts: Parts = {};
  const bones: Record<string, NonNullable<SkeletonClipJson["bones"]>[string]> = {};
  const STEPS = 24;
  places.forEach(([x, y], index) => {
    // The pivot is the middle of an 18 by 18 box, so the light grows and shrinks in place. `body`
    // must be drawn round (0, 0) and stay within 9 of it.
    parts[`mote${index}`] = {
      box: [x - 9, y - 9, 18, 18],
      pivot: [x, y],
      parent,
      plain: true,
      body: moved(x, y, body),
    };
    // Spreads the lights over the cycle so that neighbours don't rise together: the first four
    // begin 0, 9, 18 and 4 steps into it.
    const start = Math.round(((index * 0.382) % 1) * STEPS);
    // There is one key more than there are steps, and the last repeats the first, so the clip
    // closes without a jump. Age runs from 0 to 1 and then drops back to 0 somewhere within the
    // clip. `duration` has to match the length of the cycle the caller puts these keys in.
    const keys = <V>(value: (age: number) => V) =>
      Array.from({ length: STEPS + 1 }, (_, step) =>
        at((duration * step) / STEPS, value(((step + start) % STEPS) / (STEPS - 1))),
      );
    // The light sways up to 3 sideways while it travels along `way`. Its size is 0 at both ends of
    // its age and full in the middle, which hides the leap back to the starting place.
    bones[`mote${index}`] = {
      move: keys((age) => xy(way[0] * age + 3 * Math.sin(age * 7), way[1] * age)),
      scale: keys((age) => xy(Math.sin(age * Math.PI), Math.sin(age * Math.PI))),
    };
  });
  // The caller must take both halves: `parts` among its own parts and `bones` into its clip, or
  // the lights don't move. Names start at `mote0` in every call, so two sets in one charm would
  // overwrite each other.
  return { parts, bones };
}

/**
 * Two digits of opacity are appended to `colour`, so it has to be a hash and six digits. The
 * radius of 9 just fills the box of a mote.
 */
const light = (colour: string): string =>
  circle(0, 0, 9, round(`${colour}D0`, `${colour}00`)) + twinkle(0, 0, 5.5, "#FFFFFF");

// Wings

const WING_BOX = [-92, -84, 100, 124] as const;
/**
 * The pivot is the root, where the wing is fastened, so a clip's rotation swings the whole wing
 * about that point. The box reaches from -92 to 8 across and from -84 to 40 down.
 */
const wing = (body: string) => ({ box: WING_BOX, pivot: ORIGIN, plain: true, body });

charm("wing/dragonfly", "wings_dragonfly", [-88, -68, 96], () => {
  // One blade lies to the left of the origin, is scaled, then turned about its root. More degrees
  // lift the tip: at 50 with size 0.92, the tip at -80 ends near (-47, -56).
  const blade = (degrees: number, size: number, tint: string): string => {
    const shape = "M0 0Q-30 -15 -66 -12Q-82 -9 -80 0Q-76 11 -52 10Q-24 8 0 0Z";
    const veins = line(
      "M-4 0Q-40 -4 -76 -2M-28 -2L-36 -11M-46 -3L-54 -12M-62 -3L-69 -10M-34 -2L-42 9M-54 -3L-61 8",
      "#FFFFFFC0",
      1.2,
    );
    return turned(
      degrees,
      0,
      0,
      moved(
        0,
        0,
        path(shape, across(`${tint}F0`, "#C8F6FFE0 55", "#FFFFFFE0")) + veins + path(shape, "none", edge(2.4)),
        size,
      ),
    );
  };
  // The low blade starts at 8 where the high one starts at -5, so the two beat against each other.
  // Each list ends on its first value, which lets the half second repeat smoothly.
  return {
    parts: {
      far: wing(blade(50, 0.92, "#8E9CF5")),
      low: wing(blade(-8, 0.8, "#6FE0C8")),
      high: wing(blade(22, 1, "#5CC4F5")),
    },
    clips: {
      animation: cycle(0.5, { far: { rotate: [0, 9, 0] }, high: { rotate: [-5, 8, -5] }, low: { rotate: [8, -5, 8] } }),
    },
  };
});

charm("wing/moth", "wings_moth", [-96, -76, 116], () => {
  const upper = "M0 0Q-14 -52 -62 -64Q-82 -66 -78 -46Q-80 -30 -68 -20Q-60 -4 0 0Z";
  const lower = "M0 0Q-40 -14 -58 0Q-66 12 -56 20Q-60 28 -70 32Q-52 36 -40 26Q-14 24 0 0Z";
  // The gold line is 8 wide along the outline, but the clip cuts off its outer half, leaving a
  // border of 4 inside the wing. The dark edge comes last, over the marks. Each wing passes its
  // own `id`, so that one isn't clipped to the other's shape.
  const painted = (id: string, shape: string, marks: string): string =>
    path(shape, across("#6A48C0", "#A880F0 50", "#F2C8FF")) +
    clipped(id, shape, line(shape, gold[1], 8) + marks) +
    path(shape, "none", edge(2.6));
  const moon =
    path("M-52 -51A12 12 0 1 0 -42 -33A9.5 9.5 0 0 1 -52 -51Z", down(...gold)) + twinkle(-44, -43, 3.6, "#FFFFFF");
  // Bones count y upwards, so the negative second number lets this dust sink from the wings
  // instead of rising.
  const dust = motes(
    [
      [-70, -20],
      [-50, 10],
      [-78, -50],
    ],
    light("#E0B8FF"),
    [-10, -26],
    1.6,
  );
  // Narrowing to 0.76 while turning looks like a wing folding towards the viewer. Both lists
  // return to their first value.
  const beat = (angle: number) => ({ rotate: [0, angle, 0], scale: [xy(1, 1), xy(0.76, 1.02), xy(1, 1)] });
  return {
    parts: {
      far: wing(turned(22, 0, 0, moved(0, 0, inked(upper, ["#7C58CC", "#4A2E90"], 2.8), 0.84))),
      low: wing(painted("low", lower, ball(-44, 9, 5, gold))),
      high: wing(painted("high", upper, moon)),
      ...dust.parts,
    },
    clips: { animation: cycle(1.6, { far: beat(6), high: beat(-4), low: beat(5) }, { bones: dust.bones }) },
  };
});

interface Plumage {
  /** One feather, lying to the left of the origin, some 80 long. */
  readonly shape: string;
  /**
   * Lies over the shades and under the dark edge, and is repeated on every feather.
   */
  readonly marks: string;
  /** From its tip to its root. */
  readonly shades: readonly string[];
  /** How each feather is turned, and its size, from the lowest up. */
  readonly fan: readonly (readonly [degrees: number, size: number])[];
  /**
   * The colour of the sparks. Without it the wing has none.
   */
  readonly glow?: string;
}

/** A wing that is a fan of one shape, with a second behind it and short ones over the root. */
function fanned(name: string, { shape, marks, shades, fan, glow }: Plumage): void {
  charm(`wing/${name}`, `wings_${name}`, [-94, -76, 112], () => {
    const feather = path(shape, across(...shades)) + marks + path(shape, "none", edge(2.4));
    // Feathers are painted in the order of the fan, so each higher one overlaps the one below.
    // `scale` multiplies their own sizes: at 0.5, a feather of 0.78 comes out at 0.39.
    const spread = (feathers: Plumage["fan"], scale = 1): string =>
      feathers.map(([degrees, size]) => turned(degrees, 0, 0, moved(0, 0, feather, size * scale))).join("");
    // Without a glow there are no places, so the parts and bones come back empty and add nothing
    // below.
    const sparks = motes(
      glow
        ? [
            [-70, -24],
            [-52, 8],
            [-48, -56],
          ]
        : [],
      light(glow ?? ""),
      [-10, -24],
      1.4,
    );
    const beat = (angle: number) => ({ rotate: [-angle, angle, -angle], scale: [xy(1, 1), xy(0.9, 1), xy(1, 1)] });
    // The wing behind is just the topmost feather of the fan, a little smaller and paler. Short
    // feathers over the root need a fan of more than three; they leave out the lowest, so five
    // long ones get four short ones.
    return {
      parts: {
        far: wing(turned(20, 0, 0, `<g opacity=".8">${spread(fan.slice(-1), 0.86)}</g>`)),
        near: wing(spread(fan) + (fan.length > 3 ? spread(fan.slice(1), 0.5) : "")),
        ...sparks.parts,
      },
      clips: { animation: cycle(1.4, { far: beat(4), near: beat(6) }, { bones: sparks.bones }) },
    };
  });
}

/**
 * Narrow feathers, 16 degrees apart. The two highest have full size and the rest shorten
 * downwards.
 */
const FIVE = [
  [-18, 0.62],
  [-2, 0.78],
  [14, 0.92],
  [30, 1],
  [46, 1],
] as const;
/**
 * Broad feathers need more room, here 28 degrees. Three are too few for the short row over the
 * root.
 */
const THREE = [
  [-14, 0.72],
  [14, 0.92],
  [42, 1],
] as const;

fanned("leaf", {
  shape:
    "M0 0Q-16 -8 -24 -16L-32 -11L-44 -19L-50 -11L-64 -13L-66 -6L-82 0L-66 6L-64 13L-50 11L-44 19L-32 11L-24 16Q-16 8 0 0Z",
  marks: line("M-4 0H-72M-26 0L-42 -12M-26 0L-42 12M-46 0L-59 -8M-46 0L-59 8", "#FFF0B0C0", 1.4),
  shades: ["#D9432A", "#F58A2C 50", "#FFD85A"],
  fan: THREE,
});
// A single membrane makes up the whole wing, so its fan has one entry, which also serves as the
// wing behind.
fanned("bat", {
  shape: "M0 0Q-14 -30 -40 -38L-42 -46L-48 -37Q-72 -32 -82 -10Q-66 -16 -62 4Q-48 -4 -42 18Q-28 6 -18 20Q-12 8 0 0Z",
  marks: line("M-43 -36Q-56 -20 -62 2M-43 -36Q-44 -12 -42 16M-43 -36Q-28 -14 -19 17", "#2E1C50", 2),
  shades: ["#D0568E", "#7A44B0 50", "#43307C"],
  fan: [[16, 1]],
});
fanned("swan", {
  shape: "M0 0Q-30 -12 -62 -11Q-80 -10 -82 -4Q-74 10 -50 10Q-24 8 0 0Z",
  marks: line("M-10 0Q-40 -2 -68 -3", "#B8CCE8", 1.3),
  shades: ["#CFE4FF", "#FFFFFF 40", "#FFF6DC"],
  fan: FIVE,
  glow: "#FFF0A6",
});
fanned("ember", {
  shape: "M0 0Q-24 -12 -50 -9Q-70 -6 -82 -18Q-82 2 -66 7L-72 12Q-34 16 0 0Z",
  marks: line("M-10 0Q-40 4 -64 -1", "#FFF6C8", 2),
  shades: ["#D9302A", "#FF8A2C 45", "#FFE87A"],
  fan: FIVE,
  glow: "#FF9A3C",
});
// Four crystals, just enough to get the short row over the root.
fanned("rime", {
  shape: "M0 0L-56 -12L-82 0L-56 12Z",
  marks: path("M0 0L-56 -12L-82 0Z", "#FFFFFF70") + line("M-56 -12L-50 0L-56 12", "#FFFFFFC0", 1.2),
  shades: ["#4C8CF0", "#8CE0FF 55", "#E8FCFF"],
  fan: [
    [-16, 0.66],
    [6, 0.84],
    [27, 1],
    [48, 0.88],
  ],
  glow: "#BDF0FF",
});

// Soul rings

/** What a ring's icon shows in its middle, where the hero stands otherwise. */
// biome-ignore format: a table
const emblems: Record<string, string> = {
  firefly: "light-bulb", spark: "fire", dew: "droplet", moon: "crescent-moon", owl: "eye", mist: "dashing-away",
  blossom: "cherry-blossom", sprout: "seedling", drizzle: "umbrella-with-rain-drops", bramble: "blueberries",
  thorn: "cactus", moss: "herb", amber: "large-orange-diamond", acorn: "chestnut", pebble: "rock", honey: "honey-pot",
  sting: "honeybee", clover: "shamrock", tempest: "tornado", bolt: "high-voltage", cloud: "cloud-with-rain",
  aurora: "rainbow", comet: "comet", frost: "snowflake",
};

/**
 * `name` must be a key of `emblems`, which supplies the middle of the icon. `colour` needs six
 * digits, since opacity is appended to it, and `sign` must be drawn round (0, 0).
 */
export function soulRing(name: string, colour: string, pale: string, sign: string): void {
  charm(`soul/${name}`, `ring_${name}`, [-80, -80, 160], () => {
    const SIGNS = 8;
    const DURATION = 3;
    const hoop = (radius: number, width: number, stroke: string): string =>
      circle(0, 0, radius, "none", `stroke="${stroke}" stroke-width="${width}"`);
    // Eight signs, 45 degrees apart, at a distance of 59: halfway between the hoops at 46 and 72.
    const signs = Array.from({ length: SIGNS }, (_, index) =>
      turned((360 * index) / SIGNS, 0, 0, moved(0, -59, sign)),
    ).join("");
    // Drawn as full circles and flattened by the `ground` bone, so the hoop of 72 reaches only
    // 21.6 up and down in the puppet. The icon gets no bones and shows the ring round.
    const flat = { box: [-88, -88, 176, 176], pivot: ORIGIN, parent: "ground", plain: true } as const;
    // These keep the root as their parent, because under `ground` their rise of 64 would be
    // flattened too.
    const rising = motes(
      [
        [-66, 0],
        [58, -4],
        [-44, -14],
        [70, 4],
        [-56, 10],
        [40, -16],
      ],
      light(colour),
      [0, 64],
      DURATION,
    );
    // In one cycle the ring turns 720 / 8 = 90 degrees, which is two signs further. It then looks
    // as it did at the start, so the repeat doesn't show; a turn that isn't a multiple of 45 would
    // jump.
    return {
      bones: [{ name: "ground", parent: "root", scaleY: 0.3 }],
      onIcon: { ...flat, body: moved(-50, -52, emojiIcon(emblems[name]!) ?? "", 1.25) },
      parts: {
        glow: {
          ...flat,
          body: circle(0, 0, 86, round(`${colour}30`, `${colour}70 55`, `${colour}D0 78`, `${colour}00`)),
        },
        ring: { ...flat, body: hoop(72, 5, pale) + hoop(46, 3, pale) + signs },
        ...rising.parts,
      },
      clips: {
        animation: cycle(
          DURATION,
          { glow: { scale: [xy(1, 1), xy(1.08, 1.08), xy(1, 1)] } },
          { bones: { ...rising.bones, ring: { rotate: [at(0, 0), at(DURATION, 720 / SIGNS)] } } },
        ),
      },
    };
  });
}

soulRing("firefly", "#B6E83C", "#FBFFC8", path("M-11 0Q0 -13 11 0Q0 13 -11 0Z", "#FBFFC8"));
soulRing("moon", "#9C6CFF", "#F0E2FF", path("M3 -9A9.5 9.5 0 1 0 9 5A8 8 0 0 1 3 -9Z", "#F0E2FF"));

// Artifacts

/** They are drawn upright, and the hand expects a weapon to lie aslant. */
const aslant = [{ name: "grip", parent: "root", rotation: -45 }];
/** Golden: a glove where a hero holds it, and a knob where it is shown alone. */
const glove = ball(0, 0, 6.4, gold) + gloss(-1.5, -2.6, 3, 1.6);
const hand = { box: [-8, -8, 16, 16], pivot: ORIGIN, parent: "grip", plain: true, body: glove } as const;
/**
 * The pivot is the light's own middle, so the pulse swells in place. With the swaying part as
 * `parent`, the light moves along with it.
 */
const halo = (x: number, y: number, colour: string, parent: string) =>
  ({
    box: [x - 30, y - 30, 60, 60],
    pivot: [x, y],
    parent,
    plain: true,
    body: circle(x, y, 30, round(`${colour}E0`, `${colour}60 50`, `${colour}00`)),
  }) as const;
const pulse = { scale: [xy(0.85, 0.85), xy(1.1, 1.1), xy(0.85, 0.85)] };

charm("artifact/lantern", "artifact_lantern", [-36, -70, 96], () => {
  const flies = motes(
    [
      [34, -26],
      [14, -30],
      [30, -44],
    ],
    light("#FFE56A"),
    [6, 24],
    2,
    "grip",
  );
  // Painted from the back: the ring it hangs by, the glass, its ribs, then the leaf and the gold
  // foot, which cover the ends of the ribs.
  const lamp =
    line("M23 -52V-44", gold[2], 1.6) +
    path("M15 -40Q9 -28 16 -20H30Q37 -28 31 -40Z", round("#FFFFFF", "#FFE56A 55", "#F8A830")) +
    line("M20 -40Q17 -29 20 -20M26 -40Q29 -29 26 -20", "#C67D1B90", 1) +
    inked("M12 -38Q16 -47 23 -47Q30 -47 34 -38L28 -40L23 -37L18 -40Z", green, 1) +
    rect(16, -21, 14, 3.6, 1.6, down(...gold), edge(1));
  // The lamp's pivot (23, -53) is exactly where the line of the rod ends, so it swings from the
  // tip. Change the rod's curve and this pivot has to follow.
  return {
    bones: aslant,
    parts: {
      halo: halo(23, -30, "#FFE56A", "lamp"),
      rod: {
        box: [-10, -68, 42, 94],
        pivot: ORIGIN,
        parent: "grip",
        body: line("M0 20V-42Q0 -61 13 -61Q23 -61 23 -53", wood[0], 3.6),
      },
      lamp: { box: [6, -58, 34, 46], pivot: [23, -53], parent: "rod", body: lamp },
      hand,
      ...flies.parts,
    },
    clips: { animation: cycle(2, { lamp: { rotate: [8, 24, 8] }, halo: pulse }, { bones: flies.bones }) },
  };
});

charm("artifact/dandelion", "artifact_dandelion", [-48, -74, 96], () => {
  const seed = line("M0 6V-2M0 -2L-4 -6M0 -2V-7M0 -2L4 -6", "#FFFFFF", 1.3);
  const seeds = motes(
    [
      [14, -52],
      [8, -62],
      [17, -42],
      [-2, -64],
    ],
    seed,
    [26, 18],
    2.4,
    "grip",
  );
  // Ten copies, 36 degrees apart, about (3, -48). A body is drawn once, above that centre: the
  // circles at y -59 form a ring of radius 11.
  const around = (body: string): string =>
    Array.from({ length: 10 }, (_, index) => turned(36 * index, 3, -48, body)).join("");
  // The disc of 13 covers the inner part of the white tufts, which reach out to 16. The rays, from
  // 4 to 12, then lie on the disc, and the gold heart goes on top.
  const puff =
    around(circle(3, -59, 5, "#FFFFFF")) +
    circle(3, -48, 13, round("#BDE8FF", "#FFFFFF")) +
    around(line("M3 -52V-60", "#9CC4E4", 1)) +
    ball(3, -48, 3.6, gold);
  return {
    bones: aslant,
    parts: {
      halo: halo(3, -48, "#BDF0FF", "puff"),
      stalk: {
        box: [-8, -42, 30, 66],
        pivot: ORIGIN,
        parent: "grip",
        body: line("M0 18Q-2 -14 3 -36", green[1], 3.6) + path("M0 -10Q4 -24 16 -24Q14 -12 0 -10Z", down(...green)),
      },
      puff: { box: [-19, -70, 44, 44], pivot: [3, -34], parent: "stalk", body: puff },
      hand,
      ...seeds.parts,
    },
    clips: { animation: cycle(2.4, { puff: { rotate: [-8, 4, -8] }, halo: pulse }, { bones: seeds.bones }) },
  };
});

/** A stick with something that glows and sways at its upper end, round (2, -48). */
function wand(name: string, colour: string, stick: string, head: string): void {
  charm(`artifact/${name}`, `artifact_${name}`, [-46, -76, 98], () => {
    const sparks = motes(
      [
        [16, -50],
        [-12, -54],
        [6, -64],
      ],
      light(colour),
      [4, 20],
      2,
      "grip",
    );
    // The head sways about (2, -36), 12 below the middle of its light, so it nods on the stick
    // instead of spinning. The halo hangs on the head and follows.
    return {
      bones: aslant,
      parts: {
        halo: halo(2, -48, colour, "head"),
        stick: { box: [-18, -50, 40, 76], pivot: ORIGIN, parent: "grip", body: stick },
        head: { box: [-24, -80, 52, 56], pivot: [2, -36], parent: "stick", plain: true, body: head },
        hand,
        ...sparks.parts,
      },
      clips: { animation: cycle(2, { head: { rotate: [-5, 5, -5] }, halo: pulse }, { bones: sparks.bones }) },
    };
  });
}

/**
 * Five petals, 72 degrees apart, with the gold heart painted last over their joints. At size 1 it
 * reaches about 11.5 from its middle.
 */
const blossom = (x: number, y: number, size: number): string => {
  const petals = [0, 72, 144, 216, 288].map((degrees) =>
    turned(degrees, 0, 0, ball(0, -6.5, 5, ["#FFF0F4", "#FF8FB4"])),
  );
  return moved(x, y, petals.join("") + ball(0, 0, 3.2, gold), size);
};

wand(
  "blossom",
  "#FFB0D0",
  line("M0 18Q-3 -14 3 -42M0 -20L-9 -36", wood[1], 3.6) + path("M1 -14Q5 -27 17 -26Q14 -15 1 -14Z", down(...green)),
  blossom(-10, -39, 0.66) + blossom(13, -42, 0.6) + blossom(2, -55, 1),
);
// The flame comes first, so the cup, whose rim is at y -54, hides its lower end.
wand(
  "torch",
  "#FF9A3C",
  line("M0 18L2 -40", wood[0], 3.4),
  inked("M-11 -44Q-17 -58 -7 -66Q-7 -60 -3 -61Q-3 -70 6 -75Q5 -66 12 -62Q20 -54 15 -44Z", ["#FFE27A", "#F0582A"], 1.2) +
    rect(-8, -54, 20, 22, 6, down("#A5673A", "#F3D090 35", "#FFFDF4 70"), edge(1.4)),
);

/** Not aslant like the others: it floats over the hand. */
charm("artifact/globe", "artifact_globe", [-36, -64, 72], () => {
  // The drops start at the underside of the cloud and fall 12, as the negative number points down.
  // Their parent is the glass, so they stay inside it.
  const rain = motes(
    [
      [-8, -30],
      [0, -29],
      [8, -30],
    ],
    line("M0 -2V2", "#FFFFFF", 1.6),
    [0, -12],
    1,
    "glass",
  );
  const cloud = [
    [-8, -38, 5],
    [8, -38, 5],
    [0, -41, 7.5],
  ]
    .map(([x, y, r]) => circle(x!, y!, r!, "#FFFFFF"))
    .join("");
  // The gold foot comes last because it covers the bottom of the ball, from y -18 down.
  const glass =
    circle(0, -34, 21, down("#BDE8FF", "#3C7CD8"), edge(1.6)) +
    cloud +
    line("M-16 -40Q-13 -49 -6 -51", "#FFFFFFB0", 2) +
    inked("M-14 -18Q0 -11 14 -18L11 -9L15 -5H-15L-11 -9Z", gold, 1.4);
  return {
    parts: {
      halo: halo(0, -34, "#8CD0FF", "glass"),
      glass: { box: [-24, -58, 48, 56], pivot: [0, -10], parent: "grip", plain: true, body: glass },
      hand,
      ...rain.parts,
    },
    // Held as a blade is, it would hide the hero's face. Its icon stays upright.
    bones: [...aslant],
    clips: { animation: cycle(1, { halo: pulse }, { bones: rain.bones }) },
  };
});
