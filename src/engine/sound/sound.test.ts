/*
 * Checks a channel's playing, pausing, seeking and short sounds against a recording output and a
 * clock that moves only when a test advances it. Both are replaced before each test, so
 * output.heard holds just the voices which that test started and which still play.
 */
import { beforeEach, expect, test } from "vitest";
import { ManualClock, useClock } from "../base/clock.ts";
import { director } from "../core/Director.ts";
import { Node } from "../core/Node.ts";
import { AudioClip } from "./AudioClip.ts";
import { AudioSource } from "./AudioSource.ts";
import { RecordingSound, useSoundOutput } from "./SoundOutput.ts";

let clock: ManualClock;
let output: RecordingSound;
let source: AudioSource;
const music = new AudioClip("music", { duration: 10 });
const click = new AudioClip("click", { duration: 0.5 });

beforeEach(() => {
  director.reset();
  useClock((clock = new ManualClock()));
  useSoundOutput((output = new RecordingSound()));
  const node = new Node();
  director.scene.addChild(node);
  source = node.addComponent(AudioSource);
});

test("a clip pauses, goes on where it was, moves to another time and ends by itself", () => {
  source.clip = music;
  source.play();
  // Playing again changes nothing; a second voice would still be heard after the pause.
  source.play();
  clock.advance(3000);
  source.pause();
  clock.advance(1000);
  expect([source.playing, source.currentTime, output.heard.length]).toEqual([false, 3, 0]);
  source.play();
  clock.advance(1000);
  expect([source.playing, source.currentTime, source.duration]).toEqual([true, 4, 10]);
  source.currentTime = 9;
  clock.advance(500);
  expect([source.playing, source.currentTime]).toEqual([true, 9.5]);
  // 9.5 plus 0.5 reaches the length of 10, and a finished clip reads as time 0.
  clock.advance(500);
  expect([source.playing, source.currentTime, output.heard.length]).toEqual([false, 0, 0]);

  source.loop = true;
  source.play();
  clock.advance(12_000);
  // 12 seconds into a loop of 10 is 2.
  expect([source.playing, source.currentTime]).toEqual([true, 2]);
  source.clip = click;
  expect([source.playing, source.currentTime]).toEqual([false, 0]);
});

test("short sounds play over each other at their own scale and follow the channel's volume", () => {
  source.playOneShot(click);
  source.playOneShot(click, 0.5);
  source.volume = 0.5;
  // The channel's 0.5 times the scales 1 and 0.5.
  expect(output.heard.map((voice) => voice.volume)).toEqual([0.5, 0.25]);
  clock.advance(500);
  expect(output.heard).toEqual([]);
  source.playOneShot(click);
  // The new click would ring for 0.5 seconds, and the clock stands still, so only destroying the
  // node can silence it.
  source.node.destroy();
  expect(output.heard).toEqual([]);
});
