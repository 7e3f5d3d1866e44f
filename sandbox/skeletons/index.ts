/** The sandbox's skeletons: one of each kind, whatever name the tables give it. Monsters and partners look as they are named. */
import type { SkeletonJson } from "../../src/engine/skeleton/format.ts";
import { entered } from "../assets.ts";
import { dressed, effect } from "./creatures.ts";
import { itemShine } from "./itemShine.ts";
import { treasureBox } from "./treasureBox.ts";

/** The first pattern that fits the path. Deeper paths below "actor" are the pictures of a figure. */
const kinds: readonly (readonly [path: RegExp, skeleton: SkeletonJson | ((name: string) => SkeletonJson)])[] = [
  [/^actor\/box\/[\w-]+$/, treasureBox],
  [/^actor\/[\w-]+\/[\w-]+$/, dressed],
  [/^effect\/item\/[\w-]+$/, itemShine],
  [/^(?:effect|language\/spine)\/[\w/-]+$/, effect],
];

export function skeletonAt(path: string): SkeletonJson | undefined {
  const skeleton = entered.skeletons.find(path) ?? kinds.find(([pattern]) => pattern.test(path))?.[1];
  return typeof skeleton === "function" ? skeleton(path.slice(path.lastIndexOf("/") + 1)) : skeleton;
}
