/*
 * Checks the made WAV files by their bytes: the header's sizes, the loudness, the quiet end of a
 * sound and the seam of each tune.
 */
import { expect, test } from "vitest";
import { world } from "../tables/index.ts";
import { makeSound } from "./index.ts";

function samplesOf(file: Uint8Array): Int16Array {
  // The header takes 44 bytes; after it, two bytes make a sample.
  return new Int16Array(file.buffer.slice(44));
}

test("a sound is a whole WAV file that can be heard and ends in silence", () => {
  const file = makeSound("audio/sound/sound_reward");
  const view = new DataView(file.buffer);
  expect(new TextDecoder().decode(file.subarray(0, 4))).toBe("RIFF");
  expect(view.getUint32(4, true)).toBe(file.length - 8);
  expect(view.getUint32(40, true)).toBe(file.length - 44);
  const samples = samplesOf(file);
  expect(Math.max(...samples)).toBeGreaterThan(5000);
  expect(Math.abs(samples.at(-1)!)).toBeLessThan(50);
});

const music = ["audio/music/main", ...world.of("SceneMap").map(({ soundAsset = "" }) => soundAsset)];

test.each(music)("%s goes on at its beginning without a jump", (path) => {
  const samples = samplesOf(makeSound(path));
  // The shortest tune, "arena", has 64 steps of 0.2 seconds, which is 12.8.
  expect(samples.length / 22050).toBeGreaterThan(12);
  expect(samples.some((sample) => sample > 5000)).toBe(true);
  expect(Math.abs(samples[0]! - samples.at(-1)!)).toBeLessThan(1200);
});

test("every place has a tune of its own", () => {
  // Files are kept by tune and compared by identity, so two places that both fall back to "main"
  // would leave fewer files than paths.
  expect(new Set(music.map(makeSound)).size).toBe(new Set(music).size);
});
