/** How a feature enters its own pictures, clips, skeletons and sounds. What it enters goes before what all share. */
import type { ClipData } from "../src/engine/animation/AnimationClip.ts";
import type { SkeletonJson } from "../src/engine/skeleton/format.ts";
import type { Found } from "./pictures/catalogue.ts";
import type { Note } from "./sounds/index.ts";

/** Makes what lies at a path from what the pattern's brackets have found in it. */
type Maker<T> = (...parts: string[]) => T | undefined;

/** Things of one kind by their paths. What is entered as a function is made when somebody asks for it. */
class Shelf<T extends object | string> {
  private readonly exact = new Map<string, T | (() => T)>();
  private readonly patterns: (readonly [RegExp, Maker<T>])[] = [];

  constructor(private readonly kind: string) {}

  readonly enter = (byPath: Readonly<Record<string, T | (() => T)>>): void => {
    for (const [path, thing] of Object.entries(byPath)) {
      if (this.exact.has(path)) throw new Error(`The ${this.kind} ${path} is entered twice`);
      this.exact.set(path, thing);
    }
  };

  readonly enterLike = (pattern: RegExp, make: Maker<T>): void => {
    this.patterns.push([pattern, make]);
  };

  paths(): Iterable<string> {
    return this.exact.keys();
  }

  find(path: string): T | undefined {
    const thing = this.exact.get(path);
    if (thing !== undefined) return typeof thing === "function" ? thing() : thing;
    for (const [pattern, make] of this.patterns) {
      const match = pattern.exec(path);
      const made = match && make(...match.slice(1));
      if (made) return made;
    }
    return undefined;
  }
}

export const entered = {
  pictures: new Shelf<Found>("picture"),
  clips: new Shelf<ClipData>("clip"),
  skeletons: new Shelf<SkeletonJson>("skeleton"),
  sounds: new Shelf<readonly Note[]>("sound"),
};

/** `pictures({ "uiimage/mail/seal": "emoji envelope", "scene/hall": () => svg(720, 1280, …) })`: a recipe or a drawing. */
export const pictures = entered.pictures.enter;
/** `picturesLike(/\/flag_(\d+)$/, (number) => …)`, for paths that the client puts together. */
export const picturesLike = entered.pictures.enterLike;
export const clips = entered.clips.enter;
export const skeletons = entered.skeletons.enter;
export const skeletonsLike = entered.skeletons.enterLike;
/** By the last part of the path: `sounds({ sound_stamp: [["thump", 0, -2, 0.14, 0.7]] })`. */
export const sounds = entered.sounds.enter;
