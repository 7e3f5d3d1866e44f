import { expect, test } from "vitest";
import { makeSound } from "./index.ts";

function samplesOf(file: Uint8Array): Int16Array {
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

test("the tune goes on at its beginning without a jump", () => {
  const samples = samplesOf(makeSound("audio/music/main"));
  expect(samples.length / 22050).toBe(16);
  expect(Math.abs(samples[0]! - samples.at(-1)!)).toBeLessThan(600);
});
