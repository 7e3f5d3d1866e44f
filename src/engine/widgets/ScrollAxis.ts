/** How much of a pull beyond the end the content follows, and the speed below which it rests, in units a second. */
const STRETCH = 0.5;
const REST_SPEED = 10;
/** A spring that has lost 99 % of its way after this many of its time constants. */
const SPRING_TIMES = 6.6;

export interface AxisSettings {
  inertia: boolean;
  /** 0 lets a fling run on, 1 stops it at once. */
  brake: number;
  elastic: boolean;
  bounceDuration: number;
}

/** The movement of a scroll view along one axis: how far its view stands from the content's beginning, in units. */
export class ScrollAxis {
  offset = 0;
  /** The largest offset; 0 when all of the content fits. */
  range = 0;
  speed = 0;
  /** What a finger has moved since the last frame; `undefined` when there is none. */
  private pulled: number | undefined;
  private way: { from: number; to: number; seconds: number; passed: number } | undefined;

  /** Whether the next frame changes anything. */
  get moving(): boolean {
    return this.pulled !== undefined || this.way !== undefined || this.speed !== 0 || this.excess !== 0;
  }
  /** It runs on from a push of the finger. */
  get flung(): boolean {
    return this.pulled === undefined && this.speed !== 0;
  }
  /** Where it will come to rest when it is on its way to a place. */
  get goal(): number {
    return this.way?.to ?? this.offset;
  }

  hold(): void {
    this.stop();
    this.pulled = 0;
  }
  pull(distance: number, elastic: boolean): void {
    const from = this.offset;
    this.offset += distance;
    const beyond = this.excess;
    if (!elastic) this.offset -= beyond;
    else if (beyond * distance > 0) {
      // Only what this pull adds on the far side of the end is damped.
      const added = Math.sign(distance) * Math.min(Math.abs(beyond), Math.abs(distance));
      this.offset -= added * (1 - STRETCH);
    }
    this.pulled = (this.pulled ?? 0) + this.offset - from;
  }
  release(inertia: boolean): void {
    this.pulled = undefined;
    if (!inertia || Math.abs(this.speed) < REST_SPEED) this.speed = 0;
  }

  stop(): void {
    this.speed = 0;
    this.way = undefined;
  }
  scrollTo(offset: number, seconds: number): void {
    this.stop();
    const to = this.inside(offset);
    if (seconds > 0) this.way = { from: this.offset, to, seconds, passed: 0 };
    else this.offset = to;
  }

  /** The content has another length now. */
  setRange(range: number): void {
    this.range = range;
    if (this.pulled === undefined && !this.way) this.offset = this.inside(this.offset);
  }

  step(dt: number, settings: AxisSettings): void {
    if (dt <= 0) return;
    if (this.pulled !== undefined) {
      // The speed of the last few frames, so that a finger that rests before it lets go flings nothing.
      this.speed += (this.pulled / dt - this.speed) * Math.min(1, dt * 30);
      this.pulled = 0;
    } else if (this.way) this.travel(dt);
    else if (this.excess !== 0) this.spring(dt, settings);
    else if (this.speed !== 0) this.coast(dt, settings);
  }

  private travel(dt: number): void {
    const way = this.way!;
    way.passed += dt;
    const left = Math.max(0, 1 - way.passed / way.seconds);
    this.offset = way.to + (way.from - way.to) * left ** 3;
    if (left === 0) this.way = undefined;
  }

  private coast(dt: number, { brake, elastic }: AxisSettings): void {
    this.offset += this.speed * dt;
    this.speed *= Math.max(0, 1 - brake) ** (dt * 5);
    if (Math.abs(this.speed) < REST_SPEED) this.speed = 0;
    if (elastic || this.excess === 0) return;
    this.offset = this.inside(this.offset);
    this.speed = 0;
  }

  /** Back to the end, as a spring without overshoot; a fling first carries on into it. */
  private spring(dt: number, { bounceDuration }: AxisSettings): void {
    const end = this.inside(this.offset);
    const stiffness = SPRING_TIMES / Math.max(0.01, bounceDuration);
    const away = this.offset - end;
    const push = (this.speed + stiffness * away) * dt;
    const decay = Math.exp(-stiffness * dt);
    this.offset = end + (away + push) * decay;
    this.speed = (this.speed - stiffness * push) * decay;
    const back = this.offset - end;
    if (back * away > 0 && (Math.abs(back) > 0.5 || Math.abs(this.speed) > REST_SPEED)) return;
    this.offset = end;
    this.speed = 0;
  }

  /** How far the offset lies beyond either end. */
  private get excess(): number {
    return this.offset - this.inside(this.offset);
  }
  private inside(offset: number): number {
    return Math.max(0, Math.min(this.range, offset));
  }
}
