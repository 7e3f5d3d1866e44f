/*
 * Checks the monster count and the preload list of a wave that names one group with a row and one
 * without.
 */
import { beforeAll, expect, test } from "vitest";
import { rows } from "../../../sandbox/tables/rows.ts";
import { Monster } from "../../../sandbox/tables/world/battle/ids.ts";
import { expectComplaint } from "../../../sandbox/testkit/noComplaints.ts";
import { useWorldTables } from "../../../sandbox/testkit/tables.ts";
import { fromPlain } from "../../config/plain.ts";
import { WaveData } from "../../config/records/beans.ts";
import { getpreloadAssetByTollgateAsync, getTotalMonsterCountByWaveData } from "./waveTables.ts";

const [MIXED, MISSING] = [90_001, 90_002];
const members = [Monster.CAPLING, Monster.BROCCOLI_RECRUIT].map((m) => ({ m, c: 3 }));
// Runs while the module loads, so the row is there before beforeAll sets up the tables.
rows("MonsterGroup", [{ id: MIXED, mons: members }]);
const wave = fromPlain<WaveData>(WaveData, { group: [MIXED, MISSING] }, "wave");

beforeAll(useWorldTables);

test("a wave counts the monsters of the groups that exist", () => {
  // The complaint comes from the undefined wave, which counts as 0. The missing group is skipped
  // silently, and 2 kinds of 3 monsters make 6.
  expectComplaint(/battle.WaveData is null/);
  expect([getTotalMonsterCountByWaveData(wave), getTotalMonsterCountByWaveData(undefined)]).toEqual([6, 0]);
});

test("a tollgate needs the clips of its sequence-frame monsters, the boss wave's too", async () => {
  const clips = ["atk", "dead", "idle", "move"].map((clip) => `actor/sequence/broccoli/${clip}`);
  // The wave is passed twice, hence the repeated clips. The count of 3 doesn't multiply them.
  expect(await getpreloadAssetByTollgateAsync({ mons: [wave], boss: wave })).toEqual([...clips, ...clips]);
  expectComplaint(/关卡为空/);
  expect(await getpreloadAssetByTollgateAsync(undefined)).toEqual([]);
});
