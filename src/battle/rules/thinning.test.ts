/*
 * Checks which uids are thinned as the crowd reported by the director grows.
 */
import { expect, test } from "vitest";
import { boss, directedBy, monster } from "../../../sandbox/testkit/fighters.ts";
import { isNeedOptimizeMonster } from "./thinning.ts";

// With 250 monsters the divisor is 50, so 50 is spared while 1, 2 and 51 are thinned.
test.each([
  [50, []],
  [120, [2, 50]],
  [201, []],
  [250, [1, 2, 51]],
  [300, [1, 2, 50, 51]],
])("among %i monsters the small ones %j are thinned, and no boss", (count, thinned) => {
  directedBy({ GetNowMonsterCount: () => count });
  const ofKind = (make: typeof monster) =>
    [1, 2, 50, 51].filter((uidInt) => isNeedOptimizeMonster(Object.assign(make(), { uidInt })));
  expect([ofKind(monster), ofKind(boss)]).toEqual([thinned, []]);
});
