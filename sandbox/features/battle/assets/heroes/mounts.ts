/**
 * Mounts, with their feet at (0, 0). The rider stands between two halves that share bones and clips: the front one hides
 * his legs behind the animal's back and shows a bent one in their place.
 */
import type { SkeletonJson } from "../../../../../src/engine/skeleton/format.ts";
import { at, xy } from "../../../../animations/keys.ts";
import { picturesLike } from "../../../../assets.ts";
import { ink, materials } from "../../../../pictures/palette.ts";
import { circle, clipped, down, ellipse, line, moved, path, rect, round } from "../../../../pictures/svg.ts";
import { cycle } from "../../../../skeletons/build.ts";
import { boots, edge, flower, gloss, inked, type Parts, puppet, type Shades, still, trousers } from "./puppet.ts";

/**
 * Part names must differ between back and front: the still picture merges both records, so a
 * repeated name would replace the earlier part, and each half enters the other's names as bones.
 */
export interface Mount {
  /** The height of the saddle. */
  seat: number;
  /**
   * Shades of the saddle blanket, used by tack and nowhere in the animal itself.
   */
  cloth: Shades;
  /** Among them "head", with "eyes" on it. */
  back: Parts;
  /**
   * Tack is appended after these parts, so the saddle and the rider's leg come later in the order
   * than the flank.
   */
  front: Parts;
  /**
   * The walking clip. Both halves receive it whole, so it may turn bones of either half.
   */
  move: SkeletonJson["clips"][string];
}

const { gold, red, blue, green } = materials;
/** How far a hero's seat is above his soles. */
const HIPS = 14;

/**
 * The highlight sits up and to the right of the middle: eye(60, -45) puts it at (61, -46.7).
 */
export const eye = (x: number, y: number): string =>
  ellipse(x, y, 3, 4.4, "#2A1712") + circle(x + 1, y - 1.7, 1.3, "#FFFFFF");
/**
 * The last two digits of the colour are its opacity, a little over half, so the coat shines
 * through.
 */
export const cheek = (x: number, y: number): string => ellipse(x, y, 4, 2.6, "#FF8C6E90");
/**
 * Two lifts in one cycle, beginning and ending at rest so that the loop closes. A positive height
 * lifts, because bones count y upwards while pictures count it downwards.
 */
export const bob = (height: number) => [xy(0, 0), xy(0, height), xy(0, 0), xy(0, height), xy(0, 0)];
/**
 * One full swing there and back, with equal first and last keys for the loop. steps(22) gives 22,
 * 0, -22, 0, 22, and steps(-22) is the same swing half a cycle later. The legs pass upright at the
 * second and fourth keys, just where bob has its lifts.
 */
export const steps = (angle: number) => ({ rotate: [angle, 0, -angle, 0, angle] });

/**
 * The foot names no parent, unlike the shell and the head, so it stretches on the ground while the
 * trunk leans and slides above it.
 */
function snail(): Mount {
  const flesh = down("#FFE6B8", "#F0BC80 60", "#D8945C");
  // The ball at the tip has coordinates of its own, so a change to the end of d must be repeated
  // in x and y.
  const stalk = (d: string, x: number, y: number): string =>
    line(d, "#FBDCA8", 5) + circle(x, y, 4.6, down("#FFC9A0", "#F08A6A"));
  // The order of the parts is the order of painting, not of the bones: the feelers come before
  // their parent, the head, so that it covers their roots.
  return {
    seat: 68,
    cloth: red,
    back: {
      feelers: {
        box: [40, -92, 48, 44],
        pivot: [60, -54],
        parent: "head",
        body: stalk("M56 -56Q55 -70 52 -78", 51, -80) + stalk("M66 -56Q70 -68 75 -75", 76, -77),
      },
      foot: {
        box: [-66, -30, 136, 35],
        pivot: [0, 0],
        body: path(
          "M-60 -3Q-44 -10 -30 -20H50Q66 -16 62 -5Q60 0 50 0Q42 -3 34 0Q24 -3 14 0Q4 -3 -6 0Q-16 -3 -26 0H-56Q-62 0 -60 -3Z",
          down("#F0BC80", "#D08A54"),
        ),
      },
      head: {
        box: [20, -70, 66, 70],
        pivot: [46, -10],
        parent: "trunk",
        body:
          path("M26 -14Q42 -22 42 -42Q42 -63 61 -63Q80 -63 80 -45Q80 -34 70 -28Q66 -8 52 -6Q34 -5 26 -14Z", flesh) +
          gloss(55, -57, 7, 2.4) +
          cheek(53, -38) +
          line("M63 -37Q67 -33 71 -37", ink, 1.6),
      },
      eyes: {
        box: [54, -52, 24, 13],
        pivot: [66, -45],
        parent: "head",
        plain: true,
        body: eye(60, -45) + eye(73, -45),
      },
    },
    front: {
      shell: {
        box: [-46, -76, 86, 74],
        pivot: [0, -8],
        parent: "trunk",
        body:
          path(
            "M-40 -36Q-40 -69 -3 -69Q33 -69 34 -34Q36 -14 26 -9H-18Q-40 -12 -40 -36Z",
            down("#D9B4EE", "#A070C8 55", "#6E4698"),
          ) +
          line(
            "M-14 -30a4 4 0 0 1 8 0a9 9 0 0 1 -18 0a15 15 0 0 1 30 0Q8 -16 -2 -11M-32 -32Q-32 -58 -6 -58Q22 -56 22 -28Q22 -16 16 -10",
            "#573380",
            2.4,
          ) +
          gloss(-28, -52, 8, 3, -52),
      },
    },
    move: cycle(0.8, {
      foot: { scale: [xy(1, 1), xy(1.08, 0.94), xy(1, 1)] },
      trunk: { move: [xy(0, 0), xy(3, -1.5), xy(0, 0)], rotate: [1.5, -2, 1.5] },
      head: { rotate: [3, -6, 3] },
      feelers: { rotate: [-5, 10, -5] },
    }),
  };
}

/**
 * Walks by diagonal pairs: the near back leg and the far front one swing together, the other two
 * against them.
 */
function turtle(): Mount {
  const hide = ["#D4EE96", "#8DBE52"];
  // The pivot is the hip, 20 above the ground and behind the shell's rim, which reaches from 25 to
  // 15 above it. The top of a swinging leg therefore stays covered.
  const leg = (x: number, shades: Shades) => ({
    box: [x - 14, -30, 31, 35] as const,
    pivot: [x, -20] as const,
    body:
      path(`M${x - 8} -25H${x + 8}V-8Q${x + 13} -6 ${x + 12} 0H${x - 8}Z`, down(...shades)) +
      line(`M${x + 2} -3V0M${x + 7} -3V0`, green[2], 1.3),
  });
  // Serves both as the filled shape and as the clip for its pattern, whose lines run a little past
  // the outline and are cut there.
  const shell = "M-48 -22Q-46 -62 -3 -62Q38 -62 40 -22Z";
  // The near legs belong to the front half and come before the shell there, so it covers their
  // hips. The far legs drop the first of the green shades and so look duller than the near ones.
  return {
    seat: 61,
    cloth: blue,
    back: {
      legFarBack: leg(-16, green.slice(1)),
      legFarFront: leg(32, green.slice(1)),
      tail: {
        box: [-68, -36, 32, 26],
        pivot: [-44, -22],
        parent: "trunk",
        body: path("M-42 -27Q-54 -24 -62 -29Q-58 -15 -42 -16Z", down(...hide)),
      },
      head: {
        box: [24, -72, 66, 62],
        pivot: [36, -24],
        parent: "trunk",
        body:
          path("M30 -32Q42 -32 44 -42Q46 -60 64 -60Q84 -59 84 -41Q84 -25 64 -24Q50 -14 30 -17Z", down(...hide)) +
          cheek(57, -35) +
          line("M67 -34Q71 -30 76 -34", ink, 1.6) +
          flower(54, -59, "#FFB7D0", 3.6),
      },
      eyes: {
        box: [58, -50, 24, 13],
        pivot: [70, -43],
        parent: "head",
        plain: true,
        body: eye(64, -43) + eye(77, -43),
      },
    },
    front: {
      legNearBack: leg(-31, hide),
      legNearFront: leg(18, hide),
      shell: {
        box: [-57, -68, 106, 58],
        pivot: [0, -20],
        parent: "trunk",
        body:
          path(shell, down("#7FC27A", "#3F8A56", "#2C6444")) +
          clipped(
            "shell",
            shell,
            line(
              "M-50 -40L-34 -44L-24 -34L-28 -20M-34 -44L-30 -60M-24 -34H14L20 -20M14 -34L26 -45L42 -40M26 -45L22 -60M-6 -34V-20",
              "#1F4A34",
              2,
            ) + gloss(-36, -48, 7, 2.6, -52),
          ) +
          rect(-52, -25, 96, 10, 5, down("#FFF0B8", "#DDB060"), edge()),
      },
    },
    move: cycle(0.7, {
      trunk: { move: bob(2), rotate: [1.5, 0, -1.5, 0, 1.5] },
      head: { rotate: [0, -4, 0, -4, 0] },
      tail: steps(12),
      legNearBack: steps(22),
      legFarFront: steps(22),
      legNearFront: steps(-22),
      legFarBack: steps(-22),
    }),
  };
}

function duck(): Mount {
  // Head and breast lie in different halves, and the common fill keeps them one animal where they
  // meet.
  const fluff = down("#FFF6B0", "#FFD84A 60", "#F0AE28");
  const bill = ["#FFB35A", "#EE7420"];
  // The pivot lies above the lower edge of the breast, at -24 against -16, so the front half
  // covers the joint.
  const leg = (x: number) => ({
    box: [x - 10, -32, 32, 37] as const,
    pivot: [x, -24] as const,
    body: path(`M${x - 2.5} -27H${x + 2.5}V-7Q${x + 14} -7 ${x + 16} 0H${x - 4}Z`, down(...bill)),
  });
  // Both legs are in the back half, unlike the turtle's near ones. The wing is plain because inked
  // already gives it a thin edge, and it beats twice while the legs swing once.
  return {
    seat: 70,
    cloth: green,
    back: {
      legFar: leg(10),
      legNear: leg(-12),
      head: {
        box: [20, -100, 80, 76],
        pivot: [36, -42],
        parent: "trunk",
        body:
          path(
            "M26 -52Q36 -54 39 -66Q42 -84 58 -85Q55 -92 60 -94Q61 -89 64 -88Q66 -92 70 -91Q67 -88 68 -84Q81 -79 81 -64Q80 -47 60 -44Q52 -30 30 -30Z",
            fluff,
          ) +
          inked("M70 -61Q78 -66 84 -62Q94 -63 93 -57Q88 -50 76 -52Q69 -54 70 -61Z", bill) +
          cheek(56, -58),
      },
      eyes: {
        box: [56, -76, 24, 14],
        pivot: [68, -68],
        parent: "head",
        plain: true,
        body: eye(62, -68) + eye(75, -69),
      },
    },
    front: {
      breast: {
        box: [-66, -82, 114, 72],
        pivot: [0, -20],
        parent: "trunk",
        body: path(
          "M-58 -74Q-50 -72 -46 -68L-46 -76Q-36 -66 -24 -69Q0 -73 20 -68Q42 -62 42 -42Q40 -16 -2 -16Q-54 -16 -58 -74Z",
          fluff,
        ),
      },
      wing: {
        box: [-50, -56, 52, 34],
        pivot: [-6, -42],
        parent: "trunk",
        plain: true,
        body: inked(
          "M-6 -48Q-24 -52 -44 -50Q-42 -44 -36 -42Q-38 -36 -30 -35Q-28 -27 -16 -28Q-2 -32 -6 -48Z",
          ["#FFE97A", "#EDA626"],
          1.8,
        ),
      },
    },
    move: cycle(0.5, {
      trunk: { move: bob(4), rotate: [3, 0, -3, 0, 3] },
      head: { rotate: [-4, 2, -4, 2, -4] },
      wing: { rotate: [0, -14, 0, -14, 0] },
      legNear: steps(24),
      legFar: steps(-24),
    }),
  };
}

/**
 * Draws the saddle and the rider's bent leg around (0, 0) as the seat, then moves them up by its
 * height. Both hang from the trunk and so follow its bob together with the rider's bind target.
 */
function tack({ seat, cloth }: Mount): Parts {
  // Blanket, stitching, then the wooden seat, which overlaps the blanket's upper edge.
  const saddle =
    inked("M-23 3Q0 -3 23 3L22 19Q21 25 14 25H-14Q-21 25 -22 19Z", cloth, 2) +
    line("M-18.5 8V17Q-18 21 -13 21H13Q18 21 18.5 17V8", gold[0], 1.8) +
    inked("M-25 -8Q-21 -11 -18 -5Q0 1 18 -3Q22 -8 25 -4Q25 6 14 7H-12Q-25 6 -25 -8Z", materials.wood, 2);
  // The trousers end and the boot begins at y 12; the cuff, from 9.5 to 13.9, is painted last to
  // cover that seam.
  const leg =
    path("M-6 -4Q6 -7 14 -1Q19 3 18 12H7Q7 8 2 7Q-8 5 -6 -4Z", trousers, edge(2)) +
    inked("M6.5 12H18.5V17Q26 17 25.5 24H7Z", boots, 2) +
    rect(5.5, 9.5, 14, 4.4, 2, "#D9A169", edge());
  // Box and pivot rise with the seat, as the drawings do. For the snail, with its seat at 68, the
  // box runs from y -82 to -38.
  const place = { box: [-30, -seat - 14, 60, 44], pivot: [0, -seat], parent: "trunk", plain: true } as const;
  return { saddle: { ...place, body: moved(0, -seat, saddle) }, riderLeg: { ...place, body: moved(0, -seat, leg) } };
}

/**
 * Goes into the back half alone, ahead of the animal's parts, so that it lies beneath them and is
 * not laid down twice. Without the trunk as parent it stays on the ground when the body bobs.
 */
const shadow: Parts = {
  shadow: {
    box: [-66, -11, 144, 22],
    pivot: [0, 0],
    plain: true,
    body: ellipse(6, 0, 70, 10, round("#1A0D0660 60", "#1A0D0600")),
  },
};

/**
 * Clips that fit any mount with a head and eyes; the trunk comes from half. The blink flattens the
 * eyes to a tenth between 1.9 and 2.08 seconds of the 2.4. The death clip ends away from its first
 * pose, with the body sunk and the eyes nearly shut.
 */
const shared = {
  idle: cycle(
    2.4,
    { trunk: { move: [xy(0, 0), xy(0, -1.2), xy(0, 0)] }, head: { rotate: [0, -3, 0] } },
    { bones: { eyes: { scale: [at(0, xy(1, 1)), at(1.9, xy(1, 1)), at(1.98, xy(1, 0.1)), at(2.08, xy(1, 1))] } } },
  ),
  atk: cycle(0.5, {
    trunk: { rotate: [0, 5, -4, 0], move: [xy(0, 0), xy(-3, 2), xy(6, 0), xy(0, 0)] },
    head: { rotate: [0, 8, -14, 0] },
  }),
  dead: cycle(0.5, {
    trunk: { move: [xy(0, 0), xy(0, -7)] },
    head: { rotate: [0, -24] },
    eyes: { scale: [xy(1, 1), xy(1.2, 0.15)] },
  }),
};

/**
 * Builds one skeleton from the parts it shows and adds a bare bone for each part of the other
 * half, so the same clips find their bones in both. The rider's target stands HIPS below the seat,
 * counted from the trunk at 20: for a seat of 68 that is 68 - 14 - 20 = 34, which puts his soles
 * at 54.
 */
function half(mount: Mount, shown: Parts, other: Parts) {
  return {
    ground: [0, 0] as const,
    parts: shown,
    hidden: ["riderLeg"],
    bones: [{ name: "trunk", parent: "root", y: 20 }],
    binds: [
      ...Object.keys(other).map((name) => ({ name, parent: "root" })),
      { name: "rider_bind_target", parent: "trunk", y: mount.seat - HIPS - 20 },
    ],
    clips: { ...shared, move: mount.move },
  };
}

/** Enters both halves and the still picture. */
export function enterMount(name: string, make: () => Mount): void {
  // Drawing waits until a skeleton or picture is asked for, and each request makes a fresh mount.
  // The result is the mount, the back parts, then the front parts with tack.
  const halves = () => {
    const mount = make();
    return [mount, { ...shadow, ...mount.back }, { ...mount.front, ...tack(mount) }] as const;
  };
  // The spread already has the order half wants, with the back as the shown side; the front puppet
  // below swaps the two.
  puppet(`mount/${name}_back`, () => half(...halves()));
  puppet(`mount/${name}_front`, () => {
    const [mount, back, front] = halves();
    return half(mount, front, back);
  });
  // The still shows the animal without a rider, so riderLeg is taken out. It reads the mount's own
  // back, not the one with the shadow added.
  picturesLike(new RegExp(`/saddled_${name}$`), () => {
    const [{ back }, , { riderLeg: _leg, ...front }] = halves();
    // The square covers x from -70 to 98 and y from -128 to 40, which puts the ground about 61
    // down in the default 80.
    return still(Object.values({ ...back, ...front }), [-70, -128, 168]);
  });
}

// The function names become the ids, so renaming snail would also rename mount/snail_back,
// mount/snail_front and the saddled picture.
for (const [name, make] of Object.entries({ snail, turtle, duck })) enterMount(name, make);
