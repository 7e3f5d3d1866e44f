import type { SkeletonClip } from "./SkeletonClip.ts";

/** One listener of each kind; the skeleton has such a set, and every track entry has one of its own. */
export interface SkeletonListeners {
  start?(entry: TrackEntry): void;
  /** Another clip takes its place. */
  interrupt?(entry: TrackEntry): void;
  /** It is no longer applied. */
  end?(entry: TrackEntry): void;
  /** The last one: nothing more will be told of this entry. */
  dispose?(entry: TrackEntry): void;
  /** It reached its end; a looping clip does so in every round. */
  complete?(entry: TrackEntry): void;
  event?(entry: TrackEntry, event: SkeletonEvent): void;
}

export interface SkeletonEvent {
  name: string;
  value: unknown;
}

/** A clip on its track. One that doesn't loop keeps its last pose until something else is played. */
export class TrackEntry {
  readonly listeners: SkeletonListeners = {};
  timeScale = 1;
  /** Seconds since its beginning, all rounds together. */
  time = 0;
  /** The clip that waits behind this one, and the time of this one at which it takes over. */
  next: TrackEntry | undefined;
  nextAt = 0;
  rounds = 0;
  /** Up to where its events have been told. */
  told = -1;

  constructor(
    readonly track: number,
    readonly clip: SkeletonClip,
    readonly loop: boolean,
  ) {}

  /** Seconds into the clip. */
  get clipTime(): number {
    const { duration } = this.clip;
    if (!this.loop) return Math.min(this.time, duration);
    return duration > 0 ? this.time % duration : 0;
  }
}

/** The clips that run on a skeleton, by track. A higher track is laid over the lower ones. */
export class AnimationTracks {
  readonly entries: (TrackEntry | undefined)[] = [];
  readonly listeners: SkeletonListeners = {};

  /** `onStart` runs whenever a clip takes over a track, before anybody hears of it. */
  constructor(private readonly onStart: (entry: TrackEntry, before: TrackEntry | undefined) => void) {}

  play(entry: TrackEntry): void {
    const before = this.entries[entry.track];
    if (before) this.tell("interrupt", before);
    this.entries[entry.track] = entry;
    this.onStart(entry, before);
    if (before) this.end(before);
    if (this.entries[entry.track] === entry) this.tell("start", entry);
  }

  /** Lets the clip follow the last one of its track, so many seconds after that one's present round has ended. */
  add(entry: TrackEntry, delay: number): void {
    let last = this.entries[entry.track];
    if (!last) return this.play(entry);
    while (last.next) last = last.next;
    last.next = entry;
    last.nextAt = (last.loop ? last.rounds + 1 : 1) * last.clip.duration + delay;
  }

  clear(track: number): void {
    const entry = this.entries[track];
    this.entries[track] = undefined;
    if (entry) this.end(entry);
  }

  advance(dt: number): void {
    for (let track = 0; track < this.entries.length; track++) {
      const entry = this.entries[track];
      if (!entry) continue;
      entry.time += dt * entry.timeScale;
      this.tellEvents(entry);
      this.tellRounds(entry);
      const { next, nextAt } = entry;
      if (!next || this.entries[track] !== entry || entry.time < nextAt - 1e-9) continue;
      next.time = Math.max(0, entry.time - nextAt);
      this.play(next);
    }
  }

  private tellRounds(entry: TrackEntry): void {
    const { duration } = entry.clip;
    const rounds = duration > 0 ? Math.floor((entry.time + 1e-9) / duration) : 1;
    const end = entry.loop ? rounds : Math.min(rounds, 1);
    while (entry.rounds < end && this.entries[entry.track] === entry) {
      entry.rounds++;
      this.tell("complete", entry);
    }
  }

  private tellEvents(entry: TrackEntry): void {
    const { events, duration } = entry.clip;
    const after = entry.told;
    entry.told = entry.time;
    if (events.length === 0) return;
    const round = entry.loop && duration > 0 ? duration : Number.POSITIVE_INFINITY;
    let start = after > 0 && round < Number.POSITIVE_INFINITY ? Math.floor(after / round) * round : 0;
    for (; start <= entry.time; start += round) {
      for (const [time, name, value] of events) {
        const due = start + time > after && start + time <= entry.time;
        if (due && this.entries[entry.track] === entry) this.tell("event", entry, { name, value });
      }
    }
  }

  private end(entry: TrackEntry): void {
    this.tell("end", entry);
    this.tell("dispose", entry);
  }

  private tell(kind: keyof SkeletonListeners, entry: TrackEntry, event?: SkeletonEvent): void {
    this.listeners[kind]?.(entry, event!);
    entry.listeners[kind]?.(entry, event!);
  }
}
