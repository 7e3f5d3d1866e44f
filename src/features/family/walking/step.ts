import type { Point } from "./Figure.ts";

/** A frame's step at full deflection, however long the frame is. */
const SPEED = 2.5;
const HERO_RADIUS = 30;
const PROBE = 2;

export interface Obstacle extends Point {
  readonly radius: number;
}

/** Where a hero may walk. The edges themselves are outside. */
export interface Ground {
  readonly left: number;
  readonly right: number;
  readonly bottom: number;
  readonly top: number;
  readonly obstacles?: readonly Obstacle[];
}

/** A screen's whole width, and its height but for the margins. */
export const groundOn = (
  { width, height }: { width: number; height: number },
  margin: Pick<Ground, "top" | "bottom">,
): Ground => ({
  left: -width / 2,
  right: width / 2,
  bottom: -height / 2 + margin.bottom,
  top: height / 2 - margin.top,
});

/** How far a hero there is inside the first obstacle that he touches, or 0. */
function depthAt(x: number, y: number, obstacles: readonly Obstacle[]): number {
  for (const obstacle of obstacles) {
    const depth = HERO_RADIUS + obstacle.radius - Math.hypot(x - obstacle.x, y - obstacle.y);
    if (depth > 0) return depth;
  }
  return 0;
}

/** Where the stick takes the hero in one frame. An obstacle only refuses a step that leads deeper into it, so he never sticks. */
export function step(from: Point, stick: Point, { left, right, bottom, top, obstacles = [] }: Ground): Point {
  const [x, y] = [from.x + stick.x * SPEED, from.y + stick.y * SPEED];
  if (x <= left || x >= right || y <= bottom || y >= top) return from;
  const depth = depthAt(x, y, obstacles);
  const further = depthAt(x + (stick.x > 0 ? PROBE : -PROBE), y + (stick.y > 0 ? PROBE : -PROBE), obstacles);
  return depth > 0 && further > depth ? from : { x, y };
}
