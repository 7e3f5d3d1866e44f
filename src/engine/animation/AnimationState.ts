import { Asset } from "../assets/Asset.ts";
import { Color } from "../base/Color.ts";
import type { Node } from "../core/Node.ts";
import { mixColor } from "../tween/tracks.ts";
import type { AnimationClip, ClipTrack } from "./AnimationClip.ts";
import { keyAt, wayFrom } from "./keys.ts";

type Numbers = Record<string, number>;

/** One clip on one node: where it stands, how fast it runs. */
export class AnimationState {
  speed: number;
  loop: boolean;
  /** Seconds since the clip's beginning. */
  time = 0;
  isPlaying = false;
  /** Up to where the clip's events have been told. */
  told = -1;
  private places: Place[] | undefined;

  constructor(
    readonly clip: AnimationClip,
    private readonly root: Node,
    readonly name = clip.name,
  ) {
    this.speed = clip.speed;
    this.loop = clip.loop;
  }

  get duration(): number {
    return this.clip.duration;
  }

  /** From the beginning; the nodes and components are looked up again, since they may have changed. */
  restart(): void {
    this.time = 0;
    this.told = -1;
    this.isPlaying = true;
    this.places = this.clip.tracks.flatMap((track) => placeOf(track, this.root) ?? []);
    this.sample();
  }

  /** Writes the values of the present time. */
  sample(): void {
    for (const place of this.places ?? []) write(place, this.time);
  }
}

/** A track with the object that it moves. */
interface Place {
  holder: Record<string, unknown>;
  track: ClipTrack;
  /** For records of numbers: what the holder gets, with the parts that the keys leave out. */
  record: Numbers;
}

function placeOf(track: ClipTrack, root: Node): Place | undefined {
  const node = track.node === "" ? root : root.getChildByPath(track.node);
  const holder = track.component ? node?.getComponent(track.component) : node;
  if (!holder || track.keys.length === 0) return undefined;
  const fields = holder as unknown as Record<string, unknown>;
  return { holder: fields, track, record: { ...(fields[track.property] as Numbers) } };
}

function write({ holder, track: { property, keys }, record }: Place, time: number): void {
  const index = keyAt(keys, time);
  const way = wayFrom(keys, index, time);
  const from = keys[index]!.value;
  const to = way === 0 ? from : keys[index + 1]!.value;
  if (typeof from === "number" && typeof to === "number") holder[property] = from + (to - from) * way;
  else if (from instanceof Color && to instanceof Color) {
    holder[property] = mixColor(from, to, way, holder[property] as Color);
  } else if (isRecord(from) && isRecord(to)) {
    for (const part in from) record[part] = from[part]! + ((to[part] ?? from[part]!) - from[part]!) * way;
    holder[property] = record;
  } else if (holder[property] !== from) holder[property] = from;
}

const isRecord = (value: unknown): value is Numbers =>
  typeof value === "object" && value !== null && !(value instanceof Asset) && !(value instanceof Color);
