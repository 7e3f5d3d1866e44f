/*
 * Supplies the boss warning's pictures and its sliding words, and two particle effects, one for a
 * victory and one for crossing to the next scene. Each effect describes its particles one by one,
 * and swarm() turns them into an ordinary skeleton with a bone and a slot for each. Positions and
 * sizes come from the particle's index and not from chance, so an effect looks the same each time
 * it is built.
 */
import type { BoneJson, SkeletonClipJson, SkeletonJson } from "../../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../../animations/keys.ts";
import { clips, pictures, skeletons } from "../../../assets.ts";
import { berry, brass, cream, ink, moss } from "../../../pictures/palette.ts";
import { across, down, line, outlined, path, rect, round, svg } from "../../../pictures/svg.ts";
import { centred } from "../../../skeletons/build.ts";

/**
 * The slanted bars repeat every 48 units from x -12, and the sixteenth runs past 720, so the
 * pattern is cut off at both ends and shows no gap. They leave 3 units of ink above and below.
 */
const stripes = (y: number): string =>
  rect(0, y, 720, 22, 0, ink) +
  Array.from({ length: 16 }, (_, index) => path(`M${index * 48 - 12} ${y + 19}l14-16h24l-14 16z`, brass[1])).join("");

/**
 * Half of the loop sign. The other half is this one turned by 180 degrees about 20 20, the middle
 * of the picture's view box.
 */
const halfTurn = line("M7 18A13.500 13.500 0 0 1 30 11", moss[0], 5) + path("M36 17l-12-1l9-10z", moss[0]);

pictures({
  "uiimage/tollgate/flash": () =>
    svg(180, 140, rect(0, 0, 180, 140, 0, round(`${berry[1]}18 40`, "#D8301C70 85", "#B81C12B0 100"))),
  "uiimage/tollgate/band": () => svg(60, 132, rect(0, 0, 60, 132, 0, down("#4A0F0CF0", "#B22A26E8", "#4A0F0CF0"))),
  "uiimage/tollgate/stripes": () => svg(720, 132, stripes(0) + stripes(110)),
  "uiimage/tollgate/loop": () =>
    svg(44, 44, outlined(2.5, `${halfTurn}<g transform="rotate(180 20 20)">${halfTurn}</g>`), "-2 -2 44 44"),
  "uiimage/tollgate/gust": () => svg(200, 6, rect(0, 0, 200, 6, 3, across(`${cream}B0`, `${cream}00`))),
});

// The words come to rest at 0.4 and stay readable until 1.7, then leave on the side opposite to
// where they came in.
clips({
  "effect/bossComing/animation": {
    duration: 2,
    tracks: [
      {
        node: "Words",
        property: "position",
        keys: [at(0, { x: 620 }, "backOut"), at(0.4, { x: 0 }), at(1.7, { x: 0 }, "quadIn"), at(2, { x: -620 })],
      },
    ],
  },
});

type Tracks = NonNullable<SkeletonClipJson["bones"]>[string];

interface Particle {
  readonly picture: string;
  readonly width: number;
  readonly height?: number;
  readonly bone?: Partial<BoneJson>;
  readonly tracks: Tracks;
}

/**
 * A particle's bone, slot and skin entry all carry the same name, p0, p1 and so on, and that name
 * ties them together. The name and parent are written after the particle's own bone settings, so
 * these can't override them.
 */
function swarm(duration: number, count: number, make: (index: number) => Particle): SkeletonJson {
  const all = Array.from({ length: count }, (_, index) => ({ name: `p${index}`, ...make(index) }));
  const each = <T>(of: (particle: (typeof all)[number]) => T) =>
    Object.fromEntries(all.map((particle) => [particle.name, of(particle)]));
  return {
    bones: [{ name: "root" }, ...all.map(({ name, bone }) => ({ ...bone, name, parent: "root" }))],
    slots: all.map(({ name }) => ({ name, bone: name })),
    skins: {
      default: each(({ name, picture, width, height = width }) => ({
        [name]: centred(picture, width, height),
      })),
    },
    clips: { animation: { duration, bones: each(({ tracks }) => tracks) } },
  };
}

/** From 0 to 1, in no order that the eye would find. */
const scattered = (index: number, salt: number): number => ((index + 1) * salt) % 1;

/**
 * The star is listed twice and so makes up half of the confetti: 10 of the 20 pieces.
 */
const CONFETTI = ["icon/emoji/star", "icon/emoji/sparkles", "icon/emoji/four-leaf-clover", "icon/emoji/star"];
const GONE = xy(0, 0);
const WHOLE = xy(1, 1);

skeletons({
  /** Stars and clover burst out of the victory's ribbon, and sink. */
  "effect/skeleton/fight_win_01": () =>
    swarm(2, 20, (index) => {
      const angle = (index / 20) * 2 * Math.PI;
      // Lies between 0.7 and 1.2, so the pieces don't end on one clean ellipse. The first has a
      // reach of about 1.01 and flies to roughly x 293, y 20.
      const reach = 0.7 + 0.5 * scattered(index, 0.618);
      const [x, y] = [Math.cos(angle) * 290 * reach, Math.sin(angle) * 150 * reach + 20];
      return {
        picture: CONFETTI[index % CONFETTI.length]!,
        width: 24 + 18 * scattered(index, 0.414),
        tracks: {
          move: [at(0, xy(x / 3, y / 3), "quadOut"), at(0.5, xy(x, y), "quadIn"), at(2, xy(x * 1.1, y - 110))],
          scale: [at(0, GONE, "backOut"), at(0.3, WHOLE), at(1.3, WHOLE), at(2, GONE)],
          rotate: [at(0, 0), at(2, index % 2 ? 280 : -280)],
        },
      };
    }),
  /** Gusts and leaves blow against the party. It stands at the walk's end, and reaches back to where that began. */
  "effect/skeleton/eff_sceneCross": () =>
    swarm(2.5, 30, (index) => {
      const isLeaf = index % 3 === 0;
      // The latest start lies just below 1.4 and a leaf lives for 1.1, so even the last one is
      // gone within the 2.5 seconds of the clip. Raising either number means lengthening the clip.
      // The start also shifts the particle's x, so later ones appear further to the right.
      const start = 1.4 * scattered(index, 0.755);
      const end = start + (isLeaf ? 1.1 : 0.6);
      // Where the camera is about then.
      const x = -720 * (1 - start / 2.5) + 700 * scattered(index, 0.414);
      // One particle in three is a tumbling leaf that sinks by 50, and the others are thin streaks
      // that fly level. Both cover 380 to the left, but a streak does so in 0.6 seconds.
      return {
        ...(isLeaf
          ? { picture: "icon/emoji/leaf-fluttering-in-wind", width: 30 }
          : { picture: "uiimage/tollgate/gust", width: 130 + 130 * scattered(index, 0.3), height: 4 }),
        bone: { x, y: -220 + 380 * scattered(index, 0.618) },
        tracks: {
          move: [at(start, xy(0, 0)), at(end, xy(-380, isLeaf ? -50 : 0))],
          scale: [at(start, GONE), at(start + 0.15, WHOLE), at(end - 0.2, WHOLE), at(end, GONE)],
          ...(isLeaf && { rotate: [at(start, 0), at(end, 420)] }),
        },
      };
    }),
});
