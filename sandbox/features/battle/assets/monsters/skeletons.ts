// Monsters and bosses as skeletons, and as portraits. Those of sequence frames are in ../sequences.ts.
import type { SkeletonClipJson, SkeletonJson } from "../../../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../../../animations/keys.ts";
import { picturesLike, skeletons } from "../../../../assets.ts";
import { partsOf } from "../../../../pictures/figures.ts";
import { iconSize } from "../../../../pictures/icons.ts";
import { outlined, type Picture, svg } from "../../../../pictures/svg.ts";
import { cycle, even, skeletonOf } from "../../../../skeletons/build.ts";
import { dressed } from "../../../../skeletons/creatures.ts";
import { HOVER } from "../../../../tables/world/battle/monsters.ts";
import { type Look, looks } from "./looks.ts";
import { GROUND, monsterParts, outlineOf } from "./parts.ts";

type Bones = NonNullable<SkeletonClipJson["bones"]>;
/**
 * The first value is added once more at the end, so that a loop closes without a jump: two rounds
 * of 0 and -4 give 0, -4, 0, -4, 0. At least one value is needed.
 */
const repeat = <V>(count: number, ...values: V[]): V[] => [
  ...Array.from({ length: count }, () => values).flat(),
  values[0]!,
];

/** Wings beat, a cape only stirs. */
const flutter = (duration: number, beats: boolean): Bones => ({
  back: beats
    ? { scale: even(duration, repeat(Math.round(duration / 0.2), xy(1, 1), xy(0.86, 0.55))) }
    : { rotate: even(duration, repeat(Math.round(duration / 1.2) || 1, 0, -4)) },
});

/**
 * Movement, attack, hit and death are borrowed from the mushroom creature, while idling is made
 * here. The clips may name bones that a monster lacks, since skeleton() drops those afterwards.
 */
function clipsOf({ gait }: Look): SkeletonJson["clips"] {
  const { move, atk, hit, dead } = dressed("mushroom").clips;
  const hovers = gait === "hover";
  // The body and the hand go through their motion twice in 2.4 seconds, but the eyes blink once:
  // they stay open until 1.5, are nearly shut at 1.58 and open again at 1.68.
  const idle = cycle(
    2.4,
    {
      body: hovers ? { move: repeat(2, xy(0, 0), xy(0, 7)) } : { scale: repeat(2, xy(1, 1), xy(1.03, 0.97)) },
      hand: { rotate: repeat(2, -8, -14) },
    },
    { bones: { eyes: { scale: [at(0, xy(1, 1)), at(1.5, xy(1, 1)), at(1.58, xy(1, 0.1)), at(1.68, xy(1, 1))] } } },
  );
  // The body and both feet share these heights, so the figure leaves the ground as one. The second
  // value is still 0 because the body squashes to 0.88 at that step before it rises.
  const leap = [xy(0, 0), xy(0, 0), xy(0, 15), xy(0, 11), xy(0, 0)];
  const gaits = {
    hover: cycle(0.8, { body: { move: repeat(1, xy(0, -2), xy(0, 8)), rotate: repeat(1, -9, -4) } }),
    hop: cycle(0.6, {
      body: { move: leap, scale: [xy(1, 1), xy(1.1, 0.88), xy(0.95, 1.07), xy(1, 1), xy(1, 1)] },
      footLeft: { move: leap },
      footRight: { move: leap },
    }),
  };
  // A look without a gait walks with the borrowed clip.
  const going = gait ? gaits[gait] : move!;
  // The hand is drawn back to 28, strikes through to -75 and returns to -8, the angle at which
  // idling starts, so the two clips join smoothly.
  const swing = [at(0, -8, "quadOut"), at(0.18, 28, "quadIn"), at(0.28, -75, "sineInOut"), at(0.5, -8)];
  // Later spreads replace a bone's whole entry and do not merge it, so a hand given here discards
  // the hand's motion in the borrowed clip. The flutter is fitted to the clip's own duration: the
  // hover of 0.8 seconds gets four wing beats.
  const and = (clip: SkeletonClipJson, bones: Bones = {}) => ({
    ...clip,
    bones: { ...clip.bones, ...flutter(clip.duration, hovers), ...bones },
  });
  return {
    idle: and(idle),
    move: and(going, { hand: { rotate: even(going.duration, repeat(1, -4, -20)) } }),
    atk: and(atk!, { hand: { rotate: swing } }),
    hit: hit!,
    dead: dead!,
  };
}

function skeleton(name: string, look: Look): SkeletonJson {
  const drawn = monsterParts(look);
  // Everything but the shadow is raised by this, and so is the bind target at the top. The shadow
  // stays on the ground, which makes the gap visible.
  const lift = look.gait === "hover" ? HOVER : 0;
  const parts = partsOf(`monster-${name}`, { ground: GROUND, parts: drawn }).map((part) =>
    part.name === "shadow" ? part : { ...part, y: part.y + lift },
  );
  // A clip moves the bones that this monster has, and all its parts fade alike.
  const clips = Object.entries(clipsOf(look)).map(([clip, { bones = {}, slots, ...rest }]) => [
    clip,
    {
      ...rest,
      bones: Object.fromEntries(Object.entries(bones).filter(([bone]) => bone === "root" || bone in drawn)),
      ...(slots && { slots: Object.fromEntries(parts.map((part) => [part.name, slots.body])) }),
    },
  ]);
  return skeletonOf(
    parts,
    { binds: [{ name: "top_bind_target", parent: "root", y: 92 + lift }] },
    Object.fromEntries(clips),
  );
}

/**
 * The name may come from a requested picture path, so only own keys count. A name such as
 * "constructor" would otherwise find something inherited from the prototype.
 */
const partsNamed = (name: string) => (Object.hasOwn(looks, name) ? monsterParts(looks[name]!()) : undefined);

/** A hat is outlined together with the head, so the body's picture has it too, below the face. */
function partPicture(name: string, partName: string): Picture | undefined {
  const parts = partsNamed(name);
  if (!parts || !Object.hasOwn(parts, partName)) return undefined;
  const { box, body, plain } = parts[partName]!;
  const all = body + (partName === "body" ? (parts.worn?.body ?? "") : "");
  // Pixels per unit of the drawing: a part 40 units wide becomes 120 pixels wide for a boss and 80
  // for the others, while the view box keeps the same units.
  const sharpness = name.startsWith("boss_") ? 3 : 2;
  return svg(box[2] * sharpness, box[3] * sharpness, plain ? body : outlined(outlineOf(name), all), box.join(" "));
}

/**
 * The view runs from x -14 to 98, and the mirroring turns x into 84 - x, which is a flip about its
 * middle at 42. An unknown name ends up with no parts and gives undefined.
 */
function portrait(name: string): Picture | undefined {
  const { shadow: _, ...parts } = partsNamed(name) ?? {};
  const drawn = Object.values(parts).map(({ body }) => body);
  if (drawn.length === 0) return undefined;
  return svg(
    iconSize,
    iconSize,
    `<g transform="matrix(-1 0 0 1 84 0)">${outlined(2.8, drawn.join(""))}</g>`,
    "-14 -8 112 112",
  );
}

for (const [name, look] of Object.entries(looks))
  skeletons({ [`actor/monster/${name}`]: () => skeleton(name, look()) });
// The groups in each pattern become the arguments. The word characters include the underscore, so
// a path ending in "monster_boss_dragon" asks for the portrait of "boss_dragon".
picturesLike(/^figure\/monster-(\w+)\/(\w+)$/, partPicture);
picturesLike(/(?:^|\/)monster_(\w+)$/, portrait);
