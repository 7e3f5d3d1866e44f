/** A point or direction on the ground. The operations leave their operands alone. */
export class Vector2 {
  constructor(
    public x = 0,
    public y = 0,
  ) {}

  /** The dot product. */
  static multiply(a: Vector2, b: Vector2): number {
    return a.x * b.x + a.y * b.y;
  }

  static multiply2(factor: number, v: Vector2): Vector2 {
    return new Vector2(v.x * factor, v.y * factor);
  }

  /** A divisor of 0 counts as 1. */
  static division(v: Vector2, divisor: number): Vector2 {
    const by = divisor === 0 ? 1 : divisor;
    return new Vector2(v.x / by, v.y / by);
  }

  static subtract(a: Vector2, b: Vector2): Vector2 {
    return new Vector2(a.x - b.x, a.y - b.y);
  }

  static addition(a: Vector2, b: Vector2): Vector2 {
    return new Vector2(a.x + b.x, a.y + b.y);
  }
}

/** A directed line: the velocities on its left are allowed. */
export class Line {
  direction = new Vector2();
  point = new Vector2();
}

/** The arithmetic by which crowds steer round each other. */
export const RVOMath = {
  RVO_EPSILON: 0.00001,
  sqrt: Math.sqrt,
  fabs: Math.abs,
  sqr: (x: number): number => x * x,
  absSq: (v: Vector2): number => Vector2.multiply(v, v),
  abs: (v: Vector2): number => Math.sqrt(RVOMath.absSq(v)),
  normalize: (v: Vector2): Vector2 => Vector2.division(v, RVOMath.abs(v)),
  det: (a: Vector2, b: Vector2): number => a.x * b.y - a.y * b.x,

  /** The squared distance of c from the segment between a and b, which must differ. */
  distSqPointLineSegment(a: Vector2, b: Vector2, c: Vector2): number {
    const dx = b.x - a.x;
    const dy = b.y - a.y;
    const along = Math.max(0, Math.min(1, ((c.x - a.x) * dx + (c.y - a.y) * dy) / (dx * dx + dy * dy)));
    return (c.x - a.x - along * dx) ** 2 + (c.y - a.y - along * dy) ** 2;
  },

  /** Above 0 when c lies to the left of the line from a to b. */
  leftOf: (a: Vector2, b: Vector2, c: Vector2): number => (a.x - c.x) * (b.y - a.y) - (a.y - c.y) * (b.x - a.x),
};
