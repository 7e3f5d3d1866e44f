/*
 * Tries the audio manager with a sound output that only records, so `heard` names what is playing
 * at the moment. Before each test the stage, the output and the sound files are set up, and only
 * then is a manager opened in the scene. Files arrive and sounds run on only while `pass` moves
 * the time, which lets a test act between a request and its answer.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { pass, type Stage, startFramework } from "../../../sandbox/testkit/framework.ts";
import type { AssetContent } from "../../engine/assets/AssetSource.ts";
import { output } from "../../engine/base/console.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { RecordingSound, type SilentVoice, useSoundOutput } from "../../engine/sound/SoundOutput.ts";
import { vemo } from "../vemo.ts";
import { AudioManager } from "./AudioManager.ts";

/**
 * The tracks last 10 seconds and the tap half a second; the times passed below are chosen by that.
 */
const sounds = new Map(["town", "cave", "tap"].map((name) => [name, { duration: name === "tap" ? 0.5 : 10 }]));
/**
 * Finds the name by the identity of the sound object, so the files must hold the very objects of
 * this map.
 */
const nameOf = (voice: SilentVoice): string => [...sounds].find(([, sound]) => sound === voice.sound)?.[0] ?? "?";

let stage: Stage;
let speaker: RecordingSound;
let audio: AudioManager;
const heard = (): string[] => speaker.heard.map(nameOf);

beforeEach(() => {
  stage = startFramework();
  useSoundOutput((speaker = new RecordingSound()));
  for (const [name, sound] of sounds) stage.assets.entries.set(`resources/${name}`, { kind: "sound", sound });
  audio = openAudio();
});

function openAudio(): AudioManager {
  const node = new Node();
  director.scene.addChild(node);
  const manager = node.addComponent(AudioManager);
  manager.load();
  return manager;
}

test("of two tracks the one asked for last plays, whichever arrives first, and none after a stop", () => {
  const late: (() => void)[] = [];
  const load = stage.assets.load.bind(stage.assets);
  // Holds every request back in the order of asking: late[0] lets the first one go on, late[1] the
  // second.
  stage.assets.load = (bundle, path, done) => late.push(() => load(bundle, path, done));
  const started: string[] = [];
  audio.playMusic("town", () => started.push("town"));
  audio.playMusic("cave", () => started.push("cave"));
  late[1]!();
  pass(stage);
  late[0]!();
  pass(stage);
  expect([heard(), started]).toEqual([["cave"], ["cave"]]);
  // The track that came too late isn't kept in memory either, so asking for it again makes a third
  // request.
  expect([vemo.res.get("town"), vemo.res.get("cave")?.isValid]).toEqual([undefined, true]);

  audio.playMusic("town");
  late[2]!();
  // The file is on its way but hasn't arrived, so the stop has to hold for what comes later.
  audio.stopAll();
  pass(stage);
  expect(heard()).toEqual([]);
});

test("a track that the line has lost plays once that is back, unless the music was stopped", () => {
  const error = vi.spyOn(output, "error").mockImplementation(() => {});
  for (const isStopped of [true, false]) {
    const lost = vi.spyOn(stage.assets, "load").mockImplementation((_bundle, _path, done) => done(new Error("lost")));
    audio.playMusic("town");
    pass(stage);
    // The source works again from here on, so a second request would succeed; with the music
    // stopped, none may lead to a sound.
    lost.mockRestore();
    if (isStopped) audio.stopAll();
    pass(stage, 3.1);
    expect(heard()).toEqual(isStopped ? [] : ["town"]);
  }
  error.mockRestore();
});

test("behind the loading window a track waits until nothing else loads", () => {
  const asked: string[] = [];
  // Notes what is asked for and never answers.
  stage.assets.load = (_bundle, path) => void asked.push(path);
  director.busy = true;
  audio.playMusic("town");
  vemo.res.load("map", () => {});
  pass(stage, 2);
  // The track was asked for first, yet only the map has gone out so far.
  expect(asked).toEqual(["map"]);
  pass(stage, 2);
  expect(asked).toEqual(["map", "town"]);
});

test("a track that is played again starts over and keeps its clip; its end is told once", () => {
  const ended = vi.fn();
  audio.setMusicComplete(ended);
  audio.playMusic("town");
  pass(stage, 4);
  audio.playMusic("town");
  pass(stage, 1);
  // One second of 10 is 0.1. Had the track gone on instead of starting over, it would be at 0.5.
  expect(audio.progressMusic).toBeLessThan(0.11);
  expect(vemo.res.get("town")?.isValid).toBe(true);
  // Forgets calls made up to here, so that only the real end is counted: the 10 seconds to come
  // outlast the 9 that are left.
  ended.mockClear();
  pass(stage, 10);
  expect([ended.mock.calls.length, heard()]).toEqual([1, []]);
});

test("switches silence their channels and keep them silent", () => {
  audio.playerMusicLoop("town");
  audio.playOneShoot("tap");
  audio.playOneShootForBattle("tap", 0.5);
  pass(stage);
  expect(speaker.heard.map(({ volume }) => volume)).toEqual([1, 1, 0.5]);
  audio.switch_battleSound = false;
  // The battle sound that is already playing is muted and not removed: it stays in the list at
  // volume 0.
  expect(speaker.heard.map(({ volume }) => volume)).toEqual([1, 1, 0]);
  audio.switchMusic = false;
  audio.switchEffect = false;
  audio.playMusic("cave");
  audio.playOneShoot("tap");
  // Resuming must not bring back what a switch has silenced.
  audio.resumeAll();
  // A muted sound still counts as heard while it runs, so the taps of 0.5 seconds have to run out
  // first.
  pass(stage, 0.6);
  expect(heard()).toEqual([]);
});

test("the settings stay on the device, with members that others wrote; vibration asks the host only when it is on", () => {
  vemo.storage.set("game_audio", { later: 1, volume_music: 0.25 }, false);
  audio = openAudio();
  expect([audio.music.volume, audio.volumeEffect, audio.switchEffect]).toEqual([0.25, 1, true]);
  audio.switch_shake = false;
  audio.volumeEffect = 0.5;
  audio.save();
  // The text is compared as a whole: the foreign member `later` survives, members already stored
  // keep their place in front, and switch_shake is stored as SwitchShake.
  expect(vemo.storage.get("game_audio", "", false)).toBe(
    '{"later":1,"volume_music":0.25,"volume_effect":0.5,"switch_music":true,"switch_effect":true,"SwitchShake":false}',
  );
  const short = vi.fn();
  AudioManager.vibration = { short, long: () => {} };
  audio.vibrate();
  audio.switch_shake = true;
  audio.vibrate(2);
  // The first call came while vibration was off and left no trace; only the second, with its 2,
  // got through.
  expect(short.mock.calls).toEqual([[2]]);

  // Settings that can't be read count as none, so full volume and switches that are on come back.
  vemo.storage.set("game_audio", "no json", false);
  audio = openAudio();
  expect([audio.volumeMusic, audio.switch_shake]).toEqual([1, true]);
});

test("a sound that isn't there is reported, and nothing plays", () => {
  const error = vi.spyOn(output, "error").mockImplementation(() => {});
  // Two different failures: "town" exists but holds no sound, and "absent" doesn't exist at all.
  stage.assets.entries.set("resources/town", { kind: "json", json: {} } satisfies AssetContent);
  audio.playMusic("town");
  audio.playOneShoot("absent");
  pass(stage);
  expect(heard()).toEqual([]);
  expect(error).toHaveBeenCalled();
  error.mockRestore();
});
