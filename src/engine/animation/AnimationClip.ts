import { Asset } from "../assets/Asset.ts";
import { assetManager } from "../assets/AssetManager.ts";
import { collectPaths } from "../assets/Prefab.ts";
import { Color } from "../base/Color.ts";
import { type Key, type KeyData, readKeys } from "./keys.ts";

/** A movement of nodes as data: properties of nodes and components with their values over time. */
export interface ClipData {
  /** The last part of the clip's path when absent. */
  name?: string;
  /** Seconds. */
  duration: number;
  loop?: boolean;
  speed?: number;
  tracks: readonly TrackData[];
  /** Told to the listeners of the animation component by this name. */
  events?: readonly (readonly [time: number, name: string, value?: unknown])[];
}

export interface TrackData {
  /** Path from the node that plays the clip; that node itself when absent. */
  node?: string;
  /** Class name of the component that has the property; the node itself when absent. */
  component?: string;
  property: string;
  /**
   * Numbers, records of numbers such as `{ x: 1, y: 1 }`, or `{ color: "#rrggbb" }` pass smoothly from key to key.
   * Anything else, `{ asset: path }` among it, is set when its time has come.
   */
  keys: readonly KeyData<unknown>[];
}

export interface ClipTrack {
  readonly node: string;
  readonly component: string | undefined;
  readonly property: string;
  readonly keys: readonly Key<unknown>[];
}

export class AnimationClip extends Asset {
  readonly name: string;
  readonly duration: number;
  readonly loop: boolean;
  readonly speed: number;
  readonly tracks: readonly ClipTrack[];
  readonly events: NonNullable<ClipData["events"]>;

  constructor(path: string, data: ClipData, assets: ReadonlyMap<string, Asset> = new Map()) {
    super(path);
    this.name = data.name ?? path.slice(path.lastIndexOf("/") + 1);
    this.duration = data.duration;
    this.loop = data.loop ?? false;
    this.speed = data.speed ?? 1;
    this.tracks = data.tracks.map(({ node = "", component, property, keys }) => ({
      node,
      component,
      property,
      keys: readKeys(keys, (value) => readValue(value, assets)),
    }));
    this.events = data.events ?? [];
  }
}

function readValue(value: unknown, assets: ReadonlyMap<string, Asset>): unknown {
  if (typeof value !== "object" || value === null) return value;
  const { asset, color } = value as { asset?: unknown; color?: unknown };
  if (typeof asset === "string") return assets.get(asset) ?? null;
  return typeof color === "string" ? Color.hex(color) : value;
}

assetManager.define(
  "animation",
  (path, content, assets) => new AnimationClip(path, (content as { json: ClipData }).json, assets),
  (content) => collectPaths((content as { json: unknown }).json),
);
