/** Vectors are plain records, so that tables, tweens and messages can hand them over without conversion. */
export interface Vec2 {
  x: number;
  y: number;
}

export interface Vec3 {
  x: number;
  y: number;
  z: number;
}

export interface Size {
  width: number;
  height: number;
}

/** Lower left corner and size; y points up, as everywhere in the engine. */
export interface Rect extends Vec2, Size {}

export interface Quat extends Vec3 {
  w: number;
}

export const vec3 = (x = 0, y = 0, z = 0): Vec3 => ({ x, y, z });

/** An affine map of the plane: x' = a·x + c·y + tx, y' = b·x + d·y + ty. */
export interface Matrix {
  a: number;
  b: number;
  c: number;
  d: number;
  tx: number;
  ty: number;
}

export const identity = (): Matrix => ({ a: 1, b: 0, c: 0, d: 1, tx: 0, ty: 0 });

export function multiply(out: Matrix, parent: Matrix, local: Matrix): Matrix {
  const { a, b, c, d, tx, ty } = local;
  out.a = parent.a * a + parent.c * b;
  out.b = parent.b * a + parent.d * b;
  out.c = parent.a * c + parent.c * d;
  out.d = parent.b * c + parent.d * d;
  out.tx = parent.a * tx + parent.c * ty + parent.tx;
  out.ty = parent.b * tx + parent.d * ty + parent.ty;
  return out;
}

export const transformPoint = (matrix: Matrix, x: number, y: number): Vec2 => ({
  x: matrix.a * x + matrix.c * y + matrix.tx,
  y: matrix.b * x + matrix.d * y + matrix.ty,
});

/** The point that the matrix maps to (x, y); a matrix scaled to nothing has none and answers NaN, which no test contains. */
export function inversePoint(matrix: Matrix, x: number, y: number): Vec2 {
  const determinant = matrix.a * matrix.d - matrix.b * matrix.c;
  const dx = x - matrix.tx;
  const dy = y - matrix.ty;
  return determinant === 0
    ? { x: Number.NaN, y: Number.NaN }
    : { x: (matrix.d * dx - matrix.c * dy) / determinant, y: (matrix.a * dy - matrix.b * dx) / determinant };
}

const RADIANS = Math.PI / 180;

/** Degrees about x, y and z as a rotation; z turns first, then x, then y. */
export function quatFromEuler(x: number, y: number, z: number): Quat {
  const [sx, cx] = [Math.sin((x * RADIANS) / 2), Math.cos((x * RADIANS) / 2)];
  const [sy, cy] = [Math.sin((y * RADIANS) / 2), Math.cos((y * RADIANS) / 2)];
  const [sz, cz] = [Math.sin((z * RADIANS) / 2), Math.cos((z * RADIANS) / 2)];
  return {
    x: sx * cy * cz + cx * sy * sz,
    y: cx * sy * cz - sx * cy * sz,
    z: cx * cy * sz - sx * sy * cz,
    w: cx * cy * cz + sx * sy * sz,
  };
}

/** The degrees that `quatFromEuler` turns back into the same rotation. */
export function eulerFromQuat({ x, y, z, w }: Quat): Vec3 {
  const tilt = Math.max(-1, Math.min(1, 2 * (w * x - y * z)));
  if (Math.abs(tilt) > 0.999999) {
    return { x: Math.asin(tilt) / RADIANS || 0, y: (2 * Math.atan2(y, w)) / RADIANS, z: 0 };
  }
  return {
    x: Math.asin(tilt) / RADIANS,
    y: Math.atan2(2 * (w * y + x * z), 1 - 2 * (x * x + y * y)) / RADIANS,
    z: Math.atan2(2 * (w * z + x * y), 1 - 2 * (x * x + z * z)) / RADIANS,
  };
}

export const multiplyQuat = (a: Quat, b: Quat): Quat => ({
  x: a.x * b.w + a.w * b.x + a.y * b.z - a.z * b.y,
  y: a.y * b.w + a.w * b.y + a.z * b.x - a.x * b.z,
  z: a.z * b.w + a.w * b.z + a.x * b.y - a.y * b.x,
  w: a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z,
});

export const invertQuat = ({ x, y, z, w }: Quat): Quat => ({ x: -x, y: -y, z: -z, w });

export function rotateVec3({ x, y, z, w }: Quat, v: Vec3): Vec3 {
  const tx = 2 * (y * v.z - z * v.y);
  const ty = 2 * (z * v.x - x * v.z);
  const tz = 2 * (x * v.y - y * v.x);
  return {
    x: v.x + w * tx + y * tz - z * ty,
    y: v.y + w * ty + z * tx - x * tz,
    z: v.z + w * tz + x * ty - y * tx,
  };
}
