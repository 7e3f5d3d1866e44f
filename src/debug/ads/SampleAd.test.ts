import { expect, test } from "vitest";
import { text } from "../../../sandbox/tables/rows.ts";
import { enterGame, step, tap } from "../../../sandbox/testkit/windows.ts";
import { SampleAds } from "./index.ts";
import { ProxySampleAd } from "./SampleAd.ts";

const PROMISE = text("好处", "好處", "A reward");

test("what stands in for an ad ends by itself, and tells when it was left early", async () => {
  await enterGame();
  const ends: boolean[] = [];
  const play = (): void => new SampleAds().adReward(PROMISE, (watched) => ends.push(watched));
  play();
  await step(2.5);
  expect(ends).toEqual([]);
  await step(1);
  expect([ends, ProxySampleAd.IsOpened()]).toEqual([[true], false]);
  play();
  await step(0.5);
  tap("leaveBtn");
  // Well past the full length, so a second answer would show up here.
  await step(4);
  expect(ends).toEqual([true, false]);
});
