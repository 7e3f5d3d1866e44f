import { pictures } from "../../../assets.ts";
import { iconSize } from "../../../pictures/icons.ts";
import { drawRecipe } from "../../../pictures/recipes.ts";
import { circle, ellipse, moved, n, type Picture, rect, svg } from "../../../pictures/svg.ts";

const debugLine = 'stroke="#ff3b30" stroke-width="3"';

pictures({
  "battle/debug_box": () => svg(100, 100, rect(2, 2, 96, 96, 0, "#ff3b3022", debugLine)),
  "battle/debug_circle": () => svg(100, 100, circle(50, 50, 48, "#ff3b3022", debugLine)),
});

/** How a figure of one piece stands on its feet: shifted, leaning by so many degrees, and squashed by that share. */
interface Pose {
  x?: number;
  lift?: number;
  lean?: number;
  squash?: number;
}

const wave = (phase: number): number => Math.sin(phase * 2 * Math.PI);

/** The pictures of each clip, of which the battle shows sixty a second, and the pose at a phase from 0 to 1. */
const sequences: Readonly<Record<string, readonly [count: number, pose: (phase: number) => Pose]>> = {
  idle: [30, (phase) => ({ squash: 0.03 * wave(phase) })],
  move: [24, (phase) => ({ lean: 7 * wave(phase), lift: 6 * Math.abs(wave(phase)) })],
  atk: [20, (phase) => ({ x: -10 * wave(phase), lean: -14 * wave(phase), squash: 0.08 * wave(phase) })],
  dead: [10, (phase) => ({ squash: 0.85 * phase })],
};

const FRAME = { width: 128, height: 100 };
const FIGURE_SIZE = 80;

function posed(recipe: string, { x = 0, lift = 0, lean = 0, squash = 0 }: Pose): Picture {
  const figure = moved(-FIGURE_SIZE / 2, -FIGURE_SIZE, drawRecipe(recipe) ?? "", FIGURE_SIZE / iconSize);
  const feet = `translate(${n(FRAME.width / 2 + x)} ${n(FRAME.height - lift)})`;
  const shape = `rotate(${n(lean)}) scale(${n(1 + squash / 2)} ${n(1 - squash)})`;
  return svg(FRAME.width, FRAME.height, `<g transform="${feet} ${shape}">${figure}</g>`);
}

/** A monster that is a folder of pictures for each clip. */
function sequenceFrames(path: string, recipe: string): void {
  pictures({ [`${path}/undershadow`]: () => svg(64, 18, ellipse(32, 9, 30, 8, "#00000038")) });
  for (const [clip, [count, pose]] of Object.entries(sequences)) {
    for (let i = 0; i < count; i++)
      pictures({ [`${path}/${clip}/${clip}_${i}`]: () => posed(recipe, pose(i / count)) });
  }
}

sequenceFrames("actor/sequence/broccoli", "monster broccoli");
