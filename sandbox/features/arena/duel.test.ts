/*
 * Tests the duels with townsfolk of a prepared server: who wins, that a seed fixes the video, and
 * that the recorded states agree with the result.
 */
import { expect, test } from "vitest";
import "../../testkit/features.ts";
import { director } from "../../../src/engine/core/Director.ts";
import { vemo } from "../../../src/framework/vemo.ts";
import { battleDataOf, VETERAN } from "../../server/index.ts";
import { newServer } from "../../testkit/BareClient.ts";
import { duel } from "./duel.ts";

const { town } = newServer().prepare(VETERAN);
/**
 * Sorted by level into a copy, so a higher index means a level at least as high. The tests below
 * reach up to index 78.
 */
const folk = town.folk.toSorted((a, b) => a.role.level - b.role.level).map(battleDataOf);
const [weak, strong] = [folk[20]!, folk[70]!];

test("the stronger one wins on either side, and side B when the time runs out", () => {
  expect(duel(strong, weak, 1)).toMatchObject({ win: true, hp: [expect.any(Number), 0], video: { winTeam: 0 } });
  expect(duel(weak, strong, 1)).toMatchObject({ win: false, hp: [0, expect.any(Number)], video: { winTeam: 1 } });
  // A tenth of a second is too short even for the stronger one, so side A loses.
  expect(duel(strong, weak, 1, { seconds: 0.1 }).win).toBe(false);
});

test("the same seed gives the same video, and the client's world is left alone", () => {
  const { scene } = director;
  vemo.random.setSeed(5);
  const next = vemo.random.getRandom();
  // The same seed once more: if a duel drew from the client's random numbers, the next one would
  // differ from the number noted above.
  vemo.random.setSeed(5);
  const first = duel(strong, strong, 7);
  expect(duel(strong, strong, 8).video).not.toEqual(first.video);
  expect(duel(strong, strong, 7)).toEqual(first);
  expect([vemo.random.getRandom(), director.scene === scene]).toEqual([next, true]);
});

test.each([2, 25, 50, 77])("the states of townsman %i's fight add up to its end, and the last one kills", (n) => {
  const { hp, maxHp, video } = duel(folk[n]!, folk[n + 1]!, n);
  const actions = video.skillActions!;
  const states = actions.flatMap((action) => action.targetStates!);
  const sides = [video.aTeamUnits![0]!, video.bTeamUnits![0]!];
  // The hp of a state is a signed change, so adding the sum to the full health must give what is
  // left.
  const lost = sides.map(({ id }) => states.reduce((sum, s) => sum + (s.targetId === id ? Number(s.hp) : 0), 0));
  expect(maxHp.map((full, side) => full + lost[side]!)).toEqual(hp);
  // Exactly one state is marked dead, and it is the last of the fight.
  expect(states.filter(({ dead }) => dead)).toEqual([states.at(-1)]);
  expect(actions[0]!.timeShift).toBeGreaterThan(0n);
});
