/*
 * Looks up skeletons by path, as the sandbox does, and checks their clips, their bones and the
 * pictures they name.
 */
import { expect, test } from "vitest";
import { collectPaths } from "../../src/engine/assets/Prefab.ts";
import { SkeletonData } from "../../src/engine/skeleton/SkeletonData.ts";
import { drawPicture } from "../pictures/index.ts";
import { skeletonAt } from "./index.ts";

test.each([
  ["actor/partner/owl", ["idle", "move", "atk", "hit", "dead"], ["top_bind_target"]],
  ["actor/monster/12", ["idle", "move", "atk", "hit", "dead"], ["top_bind_target"]],
  ["actor/box/wood", ["idle", "hop", "laugh", "shut"], []],
  ["effect/ui_eff_reward", ["animation"], []],
])("%s has its clips and bones, and every picture is drawn", (path, clips, bones) => {
  const json = skeletonAt(path)!;
  const data = new SkeletonData(path, json);
  // Further clips are allowed; only a missing one fails.
  expect([...data.clips.keys()]).toEqual(expect.arrayContaining(clips));
  expect(data.bones.map(({ name }) => name)).toEqual(expect.arrayContaining(bones));
  // Comparing the list of unknown pictures with an empty one makes a failure name them.
  expect([...collectPaths(json)].filter((picture) => !drawPicture(picture).known)).toEqual([]);
});
