// Monsters that are a folder of pictures for each clip. Like all figures they are drawn looking right.
import { pictures } from "../../../assets.ts";
import type { DrawnPart } from "../../../pictures/figures/parts.ts";
import { ellipse, n, outlined, type Picture, svg } from "../../../pictures/svg.ts";
import { inFrames, zoomOf } from "../../../tables/world/battle/monsters.ts";
import { looks } from "./monsters/looks.ts";
import { GROUND, monsterParts, outlineOf } from "./monsters/parts.ts";

/** The body is shifted, leans back by so many degrees and is squashed by that share; the feet are `step` apart. */
interface Pose {
  x?: number;
  lift?: number;
  lean?: number;
  squash?: number;
  step?: number;
  /** From 0 to 1 through one stride: which foot is in the air. */
  stride?: number;
}

const wave = (phase: number): number => Math.sin(phase * 2 * Math.PI);
/** Rises from 0 to 1 and falls again between the two phases. */
const hump = (phase: number, from: number, to: number): number =>
  phase > from && phase < to ? Math.sin(((phase - from) / (to - from)) * Math.PI) : 0;

/** The pictures of each clip, of which the battle shows sixty a second, and the pose at a phase from 0 to 1. */
const clips: Readonly<Record<string, readonly [count: number, pose: (phase: number) => Pose]>> = {
  idle: [30, (phase) => ({ squash: 0.025 * wave(phase) })],
  move: [24, (phase) => ({ lean: 6 * wave(phase), lift: 5 * Math.abs(wave(phase)), step: 5, stride: phase })],
  atk: [
    20,
    (phase) => {
      const [back, forth] = [hump(phase, 0, 0.5), hump(phase, 0.4, 1)];
      return {
        x: 16 * forth - 6 * back,
        lift: 6 * forth,
        lean: 10 * back - 16 * forth,
        squash: 0.1 * back - 0.04 * forth,
      };
    },
  ],
  dead: [10, (phase) => ({ squash: 0.9 * phase * phase - 0.1 * hump(phase, 0, 0.4) })],
};

const FRAME = { width: 160, height: 128 };
const [GROUND_X, GROUND_Y] = GROUND;

function posed(
  name: string,
  parts: Record<string, DrawnPart>,
  { x = 0, lift = 0, lean = 0, squash = 0, step = 0, stride = 0 }: Pose,
): Picture {
  const { shadow: _, footLeft, footRight, hand, ...upper } = parts;
  const foot = (drawn: string, phase: number): string =>
    `<g transform="translate(${n(x - step * wave(phase + 0.25))} ${n(-step * Math.max(0, wave(phase)))})">${drawn}</g>`;
  const shape = `rotate(${n(-lean)}) scale(${n(1 + squash / 2)} ${n(1 - squash)})`;
  const trunk = `translate(${n(GROUND_X + x)} ${n(94 - lift)}) ${shape} translate(${-GROUND_X} -94)`;
  const inked = (drawn: string): string => outlined(outlineOf(name), drawn);
  const feet = foot(footLeft!.body, stride) + foot(footRight!.body, stride + 0.5);
  const body = Object.values(upper).map((part) => part.body);
  const arm = hand
    ? inked(`<g transform="rotate(${n(10 - 2 * lean)} ${hand.pivot.map(n).join(" ")})">${hand.body}</g>`)
    : "";
  const { width, height } = FRAME;
  const box = `${GROUND_X - width / 2} ${GROUND_Y + 3 - height} ${width} ${height}`;
  const zoom = zoomOf(name);
  return svg(
    width * zoom,
    height * zoom,
    `${inked(feet)}<g transform="${trunk}">${inked(body.join(""))}${arm}</g>`,
    box,
  );
}

for (const name of inFrames) {
  const zoom = zoomOf(name);
  let drawn: Record<string, DrawnPart> | undefined;
  const parts = () => (drawn ??= monsterParts(looks[name]!()));
  const path = `actor/sequence/${name}`;
  pictures({
    [`${path}/undershadow`]: () => svg(72 * zoom, 18 * zoom, ellipse(36, 9, 34, 7, "#1A0D0650"), "0 0 72 18"),
  });
  for (const [clip, [count, pose]] of Object.entries(clips)) {
    for (let i = 0; i < count; i++)
      pictures({ [`${path}/${clip}/${clip}_${i}`]: () => posed(name, parts(), pose(i / count)) });
  }
}
