/** The hero's one body, in every costume and both genders: as a skeleton, as a portrait and standing. */
import { pictures, picturesLike } from "../../../../assets.ts";
import { eyes, face } from "../../../../pictures/figures/heroFace.ts";
import { ink, materials } from "../../../../pictures/palette.ts";
import { circle, clipped, down, ellipse, line, outlined, path, rect, round, svg } from "../../../../pictures/svg.ts";
import { genders } from "../../../../tables/world/looks/ids.ts";
import { type Costume, costumes } from "./costumes.ts";
import { heroClips } from "./heroClips.ts";
import { ball, boots, edge, inked, type Parts, puppet, type Shades, skin, trousers } from "./puppet.ts";
import { rankedCostumes } from "./ranks.ts";

const ribbon = (x: number, y: number): string => ball(x, y, 3.2, materials.gold);

/** What hangs behind a woman's head. */
const hairdos: Record<Costume["hairdo"], (hair: Shades) => string> = {
  // Both tails are subpaths of a single path, so one gradient runs over the two of them.
  pigtails: (hair) =>
    path(
      "M24 50Q6 44 3 62Q2 74 10 80Q10 72 16 69Q24 64 24 56ZM74 52Q88 46 91 60Q92 68 86 74Q86 66 80 63Z",
      down(...hair),
    ) +
    line("M16 54Q8 58 8 68", "#FFFFFF50", 1.6) +
    ribbon(19, 53) +
    ribbon(79, 54),
  ponytail: (hair) =>
    path("M22 38Q2 32 0 54Q0 66 6 72Q6 80 -1 84Q18 86 20 68Q21 58 26 50Z", down(...hair)) +
    line("M13 42Q4 50 9 66", "#FFFFFF60", 1.8) +
    ribbon(16, 41),
  long: (hair) =>
    path("M22 38Q10 54 13 66Q6 76 12 84Q18 90 26 85Q34 88 40 80L68 76Q80 78 81 68Q82 52 76 38Z", down(...hair)) +
    line("M20 52Q16 62 20 70Q16 76 19 81", "#FFFFFF70", 1.6),
  // The tuft comes first, then the balls from the lowest up, growing from 5.4 to 7.4 towards the
  // head, each lying over the one before. The ribbon is last, to cover the joint with the tuft.
  braid: (hair) =>
    inked("M10 82Q0 86 1 97Q12 95 14 85Z", hair) +
    [
      [13, 77, 5.4],
      [16, 68, 6.4],
      [21, 58, 7.4],
    ]
      .map(([x, y, r]) => ball(x!, y!, r!, hair))
      .join("") +
    ribbon(11, 84),
};

const leg = (x: number): string =>
  rect(x, 88, 10, 14, 2, trousers) +
  path(`M${x - 0.6} 100H${x + 10.6}V103.5Q${x + 16} 104 ${x + 16} 110H${x - 0.6}Z`, down(...boots)) +
  rect(x - 1, 99, 12, 3, 1.4, "#D9A169");

/**
 * Draws one costume, already chosen for the gender, as parts in shared drawing coordinates with y
 * pointing down. Keys double as bone names, and their order matters: the standing picture paints
 * them in turn, so later ones cover earlier ones. A part the costume lacks keeps its key with an
 * empty body.
 */
function heroParts(costume: Costume, woman: boolean): Parts {
  const { hair, cloth, sleeves = cloth, plume, tail } = costume;
  // The flared cut has the wider hem, from 28 to 72 instead of 34 to 67. The same outline is used
  // three times below: filled, as the clip that keeps the trim inside the cloth, and as the edge
  // drawn over both.
  const tunic =
    woman || costume.flared ? "M37 68Q50 62 63 68L72 96Q50 105 28 96Z" : "M36 68Q50 62 64 68L67 93Q51 100 34 93Z";
  // Lace along the hem: the circles sit on a shallow curve, at y 99.8 for x 46 and 96.4 for x 32,
  // close to the woman's hem. It is painted before the tunic, so just its lower rim peeks out.
  const frill = woman
    ? [32, 39, 46, 54, 61, 68].map((x) => circle(x, 100 - (x - 50) ** 2 / 90, 3.6, "#FFFDF4")).join("")
    : "";
  const behind = { box: [-10, 40, 70, 72], pivot: [40, 68], parent: "body" } as const;
  return {
    back: { ...behind, body: costume.back },
    tail: { ...behind, body: tail ? inked("M38 71Q25 72 16 64L12 72Q22 83 38 79Z", tail, 1.1) : "" },
    hairdo: {
      box: [-8, 28, 106, 76],
      pivot: [40, 44],
      parent: "head",
      body: woman ? hairdos[costume.hairdo](hair) : "",
    },
    legBack: { box: [31, 83, 28, 32], pivot: [43, 92], parent: "hips", body: leg(37) },
    legFront: { box: [48, 83, 28, 32], pivot: [59, 92], parent: "hips", body: leg(54) },
    arm: {
      box: [51, 66, 42, 27],
      pivot: [60, 77],
      parent: "body",
      body: path("M58 72Q72 72 80 77L78 86Q66 85 56 82Z", down(...sleeves)) + circle(81, 81, 5.6, down(...skin)),
    },
    body: {
      box: [23, 60, 54, 48],
      pivot: [50, 92],
      parent: "hips",
      body:
        frill +
        path(tunic, down(...cloth)) +
        clipped("tunic", tunic, costume.trim) +
        path(tunic, "none", edge(1.1)) +
        costume.collar,
    },
    armNear: {
      box: [19, 66, 34, 38],
      pivot: [39, 77],
      parent: "body",
      body: costume.shield ?? ball(35, 89, 4.4, skin) + inked("M35 77Q40 74 43 79L40 87Q35 88 30.5 85Z", sleeves, 1.2),
    },
    plume: {
      box: [-4, -14, 90, 54],
      pivot: plume ? [plume[0], plume[1]] : [50, 8],
      parent: "head",
      body: plume?.[2] ?? "",
    },
    head: { box: [14, 16, 68, 62], pivot: [48, 70], parent: "body", body: face(hair, woman) },
    eyes: { box: [45, 42, 31, 16], pivot: [61, 50], parent: "head", plain: true, body: eyes(woman) },
    eyesShut: {
      box: [45, 42, 31, 16],
      pivot: [61, 50],
      parent: "head",
      plain: true,
      body: line("M50.5 46.5L57 53.5M57 46.5L50.5 53.5M65 46.5L71 53.5M71 46.5L65 53.5", ink, 2),
    },
    hat: { box: [2, -8, 96, 86], pivot: [50, 38], parent: "head", body: costume.hat },
  };
}

/**
 * Joins the bodies in the order of `names`, the first one rearmost, and outlines them together.
 * Each name must be a key of `parts`; an unknown one throws.
 */
const whole = (parts: Parts, names: readonly string[]): string =>
  outlined(3, names.map((name) => parts[name]!.body).join(""));

/**
 * Keyed by costume and gender, as in the picture names below. The values are functions, so a body
 * is drawn only when a picture asks for it.
 */
const bodies = new Map<string, () => Parts>();

// Ranked costumes are spread last, so one with the same key replaces the plain costume.
for (const [name, dress] of Object.entries({ ...costumes, ...rankedCostumes })) {
  for (const gender of genders) {
    const woman = gender === "woman";
    bodies.set(`${name}_${gender}`, () => heroParts(dress(woman), woman));
    puppet(`hero/${name}_${gender}`, () => {
      const costume = dress(woman);
      const parts = heroParts(costume, woman);
      const drawn = Object.entries(parts).filter(([, { body }]) => body);
      // What a costume lacks is still a bone, so that all share the clips.
      const lacking = Object.keys(parts).filter((part) => !parts[part]!.body);
      // The perch is given in drawing coordinates, while bones count from the head's pivot (48,
      // 70) with y pointing up. A perch at (50, 10) would thus become x 2, y 60.
      const [perchX, perchY] = costume.perch;
      // The hips lie 18 above the ground at 110, which is y 92 in the drawing, where the legs and
      // the body have their pivots. Bind points are offsets from their parent's pivot: the
      // weapon's 21, -4 from the arm's (60, 77) is (81, 81), the middle of the fist. Move a pivot
      // and its bind points must move too.
      return {
        ground: [50, 110],
        sharedOutline: true,
        parts: Object.fromEntries(drawn),
        hidden: ["eyesShut"],
        bones: [{ name: "hips", parent: "root", y: 18 }],
        binds: [
          ...lacking.map((bone) => ({ name: bone, parent: "root" })),
          { name: "top_bind_target", parent: "root", y: 124 },
          { name: "head_bind_target", parent: "head", x: perchX - 48, y: 70 - perchY },
          { name: "head_bind_targetright", parent: "head", x: 28, y: 36 },
          { name: "head_bind_targetleft", parent: "head", x: -22, y: 36 },
          { name: "face_bind_target", parent: "head", x: 13, y: 20 },
          { name: "face_bind_targetright", parent: "head", x: 24, y: 12 },
          { name: "face_bind_targetleft", parent: "head", x: -17, y: 14 },
          { name: "weapon_bind_target", parent: "arm", x: 21, y: -4 },
          { name: "weapon_ball_bind_target", parent: "body", x: -40, y: 50 },
          { name: "wing_bind_target", parent: "body", x: -14, y: 16 },
        ],
        clips: heroClips(costume.attack),
      };
    });
  }
}

// The name caught is costume and gender together, the key of `bodies`. An unknown one yields
// undefined instead of a picture.
picturesLike(/\/portrait_(\w+)$/, (name) => {
  const parts = bodies.get(name)?.();
  return parts && svg(80, 80, whole(parts, ["hairdo", "plume", "head", "eyes", "hat"]), "-4 -14 104 104");
});

picturesLike(/\/standing_(\w+)$/, (name) => {
  const parts = bodies.get(name)?.();
  // The shut eyes come after the open ones in the parts and would be painted over them. The empty
  // object lets an unknown name pass through here, to end as undefined below.
  const shown = Object.keys(parts ?? {}).filter((part) => part !== "eyesShut");
  return parts && svg(260, 260, whole(parts, shown), "-15 -15 130 130");
});

// The ellipse leaves a margin of 1 on each side of the 110 by 26 picture, and its colour runs out
// to full transparency, so no rim shows.
pictures({ "hero/shadow": () => svg(110, 26, ellipse(55, 13, 54, 12, round("#1A0D0670 55", "#1A0D0600"))) });
