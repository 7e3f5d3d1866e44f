import { Color } from "../base/Color.ts";
import { multiplyQuat, type Quat } from "../base/math.ts";

/** One property on its way from where it is when the step starts to a given value, or by a given amount. */
export interface Track {
  begin(target: object): void;
  /** `way` is the eased share of the way; 1 writes the end value itself. */
  write(target: object, way: number): void;
}

type Fields = Record<string, unknown>;
type Numbers = Record<string, number>;

/** The values are read now: callers reuse their vectors. */
export function trackOf(key: string, value: unknown, relative: boolean): Track {
  if (typeof value === "number") return new NumberTrack(key, value, relative);
  if (value instanceof Color) return new ColorTrack(key, value, relative);
  if (typeof value !== "object" || value === null) throw new Error(`A tween can't move "${key}" to ${String(value)}`);
  return "w" in value ? new RotationTrack(key, value as Quat, relative) : new RecordTrack(key, value, relative);
}

class NumberTrack implements Track {
  private from = 0;
  private to = 0;

  constructor(
    private readonly key: string,
    private readonly value: number,
    private readonly relative: boolean,
  ) {}

  begin(target: object): void {
    this.from = ((target as Fields)[this.key] as number | undefined) ?? 0;
    this.to = this.relative ? this.from + this.value : this.value;
  }

  write(target: object, way: number): void {
    (target as Numbers)[this.key] = way === 1 ? this.to : this.from + (this.to - this.from) * way;
  }
}

/** A vector, or any record of numbers; parts that the end value leaves out stay as they are. */
class RecordTrack implements Track {
  private readonly keys: readonly string[];
  private readonly values: readonly number[];
  private readonly from: number[] = [];
  private readonly to: number[] = [];
  /** What the target gets: a record of our own, since the present one may be shared or a copy. */
  private current: Numbers = {};

  constructor(
    private readonly key: string,
    value: object,
    private readonly relative: boolean,
  ) {
    const given = Object.entries(value as Numbers).filter(([, part]) => part !== undefined);
    this.keys = given.map(([part]) => part);
    this.values = given.map(([, part]) => part);
  }

  begin(target: object): void {
    this.current = { ...((target as Fields)[this.key] as Numbers) };
    for (let i = 0; i < this.keys.length; i++) {
      const from = this.current[this.keys[i]!] ?? 0;
      this.from[i] = from;
      this.to[i] = this.relative ? from + this.values[i]! : this.values[i]!;
    }
  }

  write(target: object, way: number): void {
    const { from, to, current } = this;
    for (let i = 0; i < this.keys.length; i++) {
      current[this.keys[i]!] = way === 1 ? to[i]! : from[i]! + (to[i]! - from[i]!) * way;
    }
    (target as Fields)[this.key] = current;
  }
}

/** Colours are values: a new one is made only when a part of it has changed. */
class ColorTrack implements Track {
  private from = Color.white;
  private to = Color.white;
  private current = Color.white;

  constructor(
    private readonly key: string,
    private readonly value: Color,
    private readonly relative: boolean,
  ) {}

  begin(target: object): void {
    const from = ((target as Fields)[this.key] as Color | undefined) ?? Color.white;
    const { r, g, b, a } = this.value;
    this.from = this.current = from;
    this.to = this.relative ? clamped(from.r + r, from.g + g, from.b + b, from.a + a) : this.value;
  }

  write(target: object, way: number): void {
    (target as Fields)[this.key] = this.current = way === 1 ? this.to : mixColor(this.from, this.to, way, this.current);
  }
}

const channel = (value: number): number => Math.max(0, Math.min(255, Math.round(value)));
const clamped = (r: number, g: number, b: number, a: number): Color =>
  new Color(channel(r), channel(g), channel(b), channel(a));

/** The colour between two others; the last answer is given again as long as it still holds. */
export function mixColor(from: Color, to: Color, way: number, last: Color): Color {
  const r = channel(from.r + (to.r - from.r) * way);
  const g = channel(from.g + (to.g - from.g) * way);
  const b = channel(from.b + (to.b - from.b) * way);
  const a = channel(from.a + (to.a - from.a) * way);
  return last.r === r && last.g === g && last.b === b && last.a === a ? last : new Color(r, g, b, a);
}

/** A rotation takes the shorter way round. */
class RotationTrack implements Track {
  private from: Quat = { x: 0, y: 0, z: 0, w: 1 };
  private to: Quat = this.from;
  private readonly value: Quat;

  constructor(
    private readonly key: string,
    value: Quat,
    private readonly relative: boolean,
  ) {
    this.value = { ...value };
  }

  begin(target: object): void {
    this.from = { ...((target as Fields)[this.key] as Quat) };
    this.to = this.relative ? multiplyQuat(this.from, this.value) : this.value;
  }

  write(target: object, way: number): void {
    const { from, to } = this;
    const side = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w < 0 ? -1 : 1;
    const x = from.x + (to.x * side - from.x) * way;
    const y = from.y + (to.y * side - from.y) * way;
    const z = from.z + (to.z * side - from.z) * way;
    const w = from.w + (to.w * side - from.w) * way;
    const length = Math.hypot(x, y, z, w) || 1;
    (target as Fields)[this.key] =
      way === 1 ? { ...to } : { x: x / length, y: y / length, z: z / length, w: w / length };
  }
}
