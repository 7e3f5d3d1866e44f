import { Line, RVOMath, Vector2 } from "../../world/RVOMath.ts";
import type { cBody } from "./cBody.ts";

const { addition, subtract, multiply: dot, multiply2: scaled, division } = Vector2;
const { abs, absSq, det, normalize, RVO_EPSILON } = RVOMath;

/** In seconds, whatever a frame really takes. */
export const RVOConfig = {
  /** How far agents look ahead. */
  timeHorizon: 5,
  /** In which those that overlap want to be apart. */
  timeStep: 0.05,
};

/**
 * Lets crowds steer round each other (optimal reciprocal collision avoidance). Each neighbour forbids an agent one half of
 * the plane of velocities; of what is left it takes the velocity nearest to the one that it would like.
 */
export class Agent {
  private static singleton: Agent | undefined;

  static get inst(): Agent {
    Agent.singleton ??= new Agent();
    return Agent.singleton;
  }

  /** Notes what `self` must do to avoid the other: half of what is needed, since the other may do the rest. */
  check(self: cBody, other: cBody): void {
    const position = subtract(other.getCenter(), self.getCenter());
    const velocity = subtract(self.newVelocity, other.newVelocity);
    const radius = self.neighborDist + other.neighborDist;
    const apart = absSq(position) > radius * radius;
    const time = apart ? RVOConfig.timeHorizon : RVOConfig.timeStep;
    const w = subtract(velocity, division(position, time));
    const ahead = dot(w, position);

    const line = new Line();
    let change: Vector2;
    if (!apart || (ahead < 0 && ahead * ahead > radius * radius * absSq(w))) {
      const outwards = normalize(w);
      line.direction = new Vector2(outwards.y, -outwards.x);
      change = scaled(radius / time - abs(w), outwards);
    } else {
      line.direction = tangent(position, radius, det(position, w) > 0 ? 1 : -1);
      change = subtract(scaled(dot(velocity, line.direction), line.direction), velocity);
    }
    line.point = addition(self.newVelocity, scaled(0.5, change));
    self.orcaLines.push(line);
  }

  process(bodies: readonly cBody[]): void {
    for (const body of bodies) {
      const { orcaLines, object, prefVelocity, newVelocity } = body;
      if (!body.isAgent || orcaLines.length === 0) continue;
      if (object && !body.isRemove) {
        const { x, y } = solve(orcaLines, body.maxVelocity, prefVelocity);
        prefVelocity.x = newVelocity.x;
        prefVelocity.y = newVelocity.y;
        object.velocity.x = x;
        object.velocity.y = y;
        object.velocity.z = 0;
      }
      orcaLines.length = 0;
    }
  }
}

/** Along the left (1) or right (−1) edge of the cone of velocities that hit a circle at that position. */
function tangent({ x, y }: Vector2, radius: number, side: 1 | -1): Vector2 {
  const distanceSq = x * x + y * y;
  const leg = side * Math.sqrt(distanceSq - radius * radius);
  return new Vector2((x * leg - y * radius) / distanceSq, (x * radius + y * leg) / distanceSq);
}

/** How far a velocity lies on the forbidden side. */
const violation = (line: Line, velocity: Vector2): number => det(line.direction, subtract(line.point, velocity));

/** What is sought within the circle of the greatest speed: the nearest to a velocity, or the farthest in a direction. */
interface Goal {
  readonly speed: number;
  readonly wish: Vector2;
  readonly isDirection: boolean;
}

function solve(lines: readonly Line[], speed: number, wish: Vector2): Vector2 {
  let { velocity, met } = bestInPlane(lines, { speed, wish, isDirection: false });
  // Too crowded to suit everybody: then nobody is wronged more than need be.
  let worst = 0;
  for (; met < lines.length; met++) {
    const line = lines[met]!;
    if (violation(line, velocity) <= worst) continue;
    const bisectors = lines.slice(0, met).flatMap((earlier) => bisector(line, earlier) ?? []);
    const inwards = new Vector2(-line.direction.y, line.direction.x);
    const found = bestInPlane(bisectors, { speed, wish: inwards, isDirection: true });
    if (found.met === bisectors.length) velocity = found.velocity;
    worst = violation(line, velocity);
  }
  return velocity;
}

/** The best velocity under as many of the lines, in their order, as can be met together. */
function bestInPlane(lines: readonly Line[], goal: Goal): { velocity: Vector2; met: number } {
  const { speed, wish, isDirection } = goal;
  let velocity = isDirection || absSq(wish) > speed * speed ? scaled(speed, normalize(wish)) : scaled(1, wish);
  for (let met = 0; met < lines.length; met++) {
    if (violation(lines[met]!, velocity) <= 0) continue;
    const better = bestOnLine(lines, met, goal);
    if (!better) return { velocity, met };
    velocity = better;
  }
  return { velocity, met: lines.length };
}

/** The best point of one line that the lines before it allow, if there is any. */
function bestOnLine(lines: readonly Line[], index: number, { speed, wish, isDirection }: Goal): Vector2 | undefined {
  const { point, direction } = lines[index]!;
  const middle = -dot(point, direction);
  const chordSq = middle * middle + speed * speed - absSq(point);
  if (chordSq < 0) return undefined;
  let from = middle - Math.sqrt(chordSq);
  let to = middle + Math.sqrt(chordSq);
  for (let i = 0; i < index; i++) {
    const earlier = lines[i]!;
    const slant = det(direction, earlier.direction);
    const room = -violation(earlier, point);
    if (Math.abs(slant) <= RVO_EPSILON) {
      if (room < 0) return undefined;
      continue;
    }
    if (slant > 0) to = Math.min(to, room / slant);
    else from = Math.max(from, room / slant);
    if (from > to) return undefined;
  }
  const farthest = dot(wish, direction) > 0 ? to : from;
  const nearest = Math.max(from, Math.min(to, dot(direction, subtract(wish, point))));
  return addition(point, scaled(isDirection ? farthest : nearest, direction));
}

/** Where two lines are violated alike; none for two that point the same way. */
function bisector(line: Line, other: Line): Line | undefined {
  const slant = det(line.direction, other.direction);
  const parallel = Math.abs(slant) <= RVO_EPSILON;
  const turn = subtract(other.direction, line.direction);
  if ((parallel && dot(line.direction, other.direction) > 0) || absSq(turn) === 0) return undefined;
  const point = parallel
    ? scaled(0.5, addition(line.point, other.point))
    : addition(line.point, scaled(-violation(other, line.point) / slant, line.direction));
  return { point, direction: normalize(turn) };
}
