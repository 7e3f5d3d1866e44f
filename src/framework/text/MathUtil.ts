/** Scalars and angles; angles are in degrees. */
export class MathUtil {
  static readonly deg2Rad = Math.PI / 180;
  static readonly rad2Deg = 180 / Math.PI;

  static sign(value: number): number {
    return value > 0 ? 1 : value < 0 ? -1 : 0;
  }

  static progress(from: number, to: number, ratio: number): number {
    return from + (to - from) * ratio;
  }

  static lerp(from: number, to: number, ratio: number): number {
    const clamped = MathUtil.clamp(ratio, 0, 1);
    return from * (1 - clamped) + to * clamped;
  }

  /** Turns the shorter way round. */
  static lerpAngle(from: number, to: number, ratio: number): number {
    const start = from % 360;
    return positive(MathUtil.lerp(start, nearest(start, to % 360), ratio));
  }

  /** Turns the shorter way round by at most that step. */
  static angleTowards(from: number, to: number, step: number): number {
    const start = from % 360;
    const end = nearest(start, to % 360);
    const way = end - start;
    return step > Math.abs(way) ? end : positive(start + step * MathUtil.sign(way));
  }

  static clamp(value: number, min: number, max: number): number {
    return value < min ? min : Math.min(value, max);
  }

  static probability(chance: number): boolean {
    return Math.random() < chance;
  }
}

/** The same direction as `angle`, at most half a turn away from `start`. */
function nearest(start: number, angle: number): number {
  const way = angle - start;
  if (way > 180) return angle - 360;
  return way < -180 ? angle + 360 : angle;
}

const positive = (angle: number): number => ((angle % 360) + 360) % 360;
