/**
 * The sandbox's sounds, made by code: plucked wood, little bells and soft thumps as WAV (16 bit, mono, 22 kHz). A sound is
 * a list of notes; a path that has no row of its own gets the click.
 */
import { entered } from "../assets.ts";

const rate = 22050;

type Voice = "bell" | "pluck" | "thump" | "brush" | "slide";

/** Start in seconds, pitch in half tones above A3 (220 Hz), length in seconds, loudness from 0 to 1. */
export type Note = readonly [voice: Voice, start: number, pitch: number, length: number, loudness: number];

const run = (voice: Voice, step: number, length: number, loudness: number, ...pitches: number[]): Note[] =>
  pitches.map((pitch, index) => [voice, index * step, pitch, length, loudness]);

const reward: Note[] = [...run("bell", 0.08, 0.7, 0.3, 15, 19, 22, 27), ["bell", 0.34, 31, 0.9, 0.22]];
const hit: Note[] = [
  ["thump", 0, -6, 0.16, 0.8],
  ["brush", 0, 20, 0.07, 0.35],
];

const sounds: Record<string, readonly Note[]> = {
  sound_click: [
    ["pluck", 0, 19, 0.09, 0.5],
    ["thump", 0, 3, 0.05, 0.25],
  ],
  sound_paging: [
    ["brush", 0, 16, 0.16, 0.3],
    ["pluck", 0.07, 12, 0.1, 0.25],
  ],
  sound_error: [
    ["pluck", 0, 3, 0.18, 0.5],
    ["pluck", 0.11, -2, 0.28, 0.5],
  ],
  sound_reward: reward,
  sound_gold: run("bell", 0.05, 0.25, 0.3, 27, 34, 31, 36),
  sound_lvup: [...run("pluck", 0.09, 0.4, 0.4, 3, 7, 10, 15), ["bell", 0.36, 27, 0.9, 0.3]],
  sound_propertyChange: run("pluck", 0.06, 0.3, 0.35, 10, 15, 22),
  sound_evolution: [["slide", 0, 3, 0.6, 0.25], ...run("bell", 0.12, 0.8, 0.25, 15, 22, 27, 31)],
  sound_compound: [
    ["thump", 0, 0, 0.15, 0.5],
    ["bell", 0.1, 22, 0.6, 0.3],
    ["bell", 0.18, 27, 0.7, 0.3],
  ],
  sound_boxopen: [["brush", 0, 4, 0.2, 0.3], ["thump", 0.12, -3, 0.2, 0.6], ...run("bell", 0.1, 0.5, 0.16, 22, 27)],
  sound_lottery: run("pluck", 0.07, 0.2, 0.35, 7, 10, 14, 19, 22),
  sound_turntable: run("pluck", 0.09, 0.06, 0.4, 15, 15, 15, 15, 15, 15),
  sound_admission: [["thump", 0, -5, 0.3, 0.6], ...run("pluck", 0.12, 0.5, 0.4, 3, 10, 15)],
  sound_fight: [
    ["thump", 0, -9, 0.3, 0.7],
    ["thump", 0.2, -9, 0.3, 0.7],
    ["pluck", 0.4, 3, 0.5, 0.4],
    ["pluck", 0.4, 10, 0.5, 0.4],
  ],
  sound_base_hit: hit,
  sound_hit: hit,
  sound_dade: [
    ["thump", 0, -2, 0.14, 0.7],
    ["pluck", 0.02, 5, 0.1, 0.3],
  ],
  sound_skill_shoot: [["brush", 0, 24, 0.16, 0.4]],
  sound_skill_shootX2: [
    ["brush", 0, 24, 0.12, 0.35],
    ["brush", 0.13, 27, 0.12, 0.35],
  ],
  sound_blast: [
    ["thump", 0, -14, 0.6, 0.9],
    ["brush", 0, 2, 0.4, 0.5],
  ],
  sound_mining: [
    ["pluck", 0, 26, 0.08, 0.4],
    ["thump", 0, -1, 0.12, 0.6],
    ["brush", 0.04, 12, 0.14, 0.25],
  ],
  sound_drillBit: Array.from({ length: 9 }, (_, index): Note => ["thump", index * 0.05, 3 + (index % 3), 0.06, 0.4]),
  sound_carrun: Array.from({ length: 8 }, (_, index): Note => ["thump", index * 0.09, -8 + (index % 2) * 3, 0.1, 0.4]),
  sound_shaSha: [
    ["brush", 0, 22, 0.14, 0.25],
    ["brush", 0.16, 19, 0.18, 0.25],
  ],
  sound_Picking: [
    ["brush", 0, 20, 0.06, 0.25],
    ["pluck", 0.05, 22, 0.15, 0.45],
  ],
};

/** Eight quiet bars that end where they begin: a plucked bass, broken chords and a few bells above. */
const tune: readonly Note[] = [0, -4, -7, -2, 0, -4, 5, -5].flatMap((root, bar): Note[] => {
  const start = bar * 2;
  const third = root === -4 || root === -7 || root === -2 || root === 5 ? 4 : 3;
  const chord = [12, 19, 12 + third + 12, 19, 24, 19, 12 + third + 12, 19];
  const melody = [27, 24, 22, 19, 24, 27, 29, 26][bar]!;
  return [
    ["pluck", start, root - 5, 1.6, 0.3],
    ...chord.map((pitch, index): Note => ["pluck", start + index * 0.25, root + pitch - 5, 0.7, 0.1]),
    ["bell", start + (bar % 2 ? 0.5 : 0), melody - 5, 1.4, 0.1],
  ];
});

const made = new Map<string, Uint8Array>();

/** "audio/music/…" is the tune, which loops without a seam; everything else is a short sound. */
export function makeSound(path: string): Uint8Array {
  const name = path.slice(path.lastIndexOf("/") + 1);
  const isMusic = /(?:^|\/)(?:music|bgm)(?:\/|_|$)/i.test(path);
  const notes = entered.sounds.find(name) ?? (Object.hasOwn(sounds, name) ? sounds[name] : undefined);
  const key = isMusic ? "music" : notes ? name : "sound_click";
  let file = made.get(key);
  if (!file) {
    file = isMusic ? wave(play(tune, 16, true)) : wave(play(notes ?? sounds.sound_click!));
    made.set(key, file);
  }
  return file;
}

function play(notes: readonly Note[], seconds?: number, loops = false): Float32Array {
  const end = seconds ?? Math.max(...notes.map(([, start, , length]) => start + length)) + 0.02;
  const samples = new Float32Array(Math.round(end * rate));
  for (const [voice, start, pitch, length, loudness] of notes) {
    const first = Math.round(start * rate);
    const count = Math.round(length * rate);
    const frequency = 220 * 2 ** (pitch / 12);
    const sound = voices[voice](frequency, length);
    for (let i = 0; i < count; i++) {
      // What rings on at the end of a loop is heard at its beginning.
      const at = loops ? (first + i) % samples.length : first + i;
      if (at >= samples.length) break;
      const fadeOut = Math.min(1, (count - i) / (0.01 * rate));
      samples[at]! += sound(i / rate) * loudness * fadeOut * Math.min(1, i / 40);
    }
  }
  return samples;
}

/** Each voice gives the sound at a time in seconds for a pitch and a length. */
const voices: Record<Voice, (frequency: number, length: number) => (time: number) => number> = {
  bell: (frequency, length) => (time) =>
    (wheel(frequency * time) +
      0.4 * wheel(frequency * 2.76 * time) * Math.exp(-9 * time) +
      0.2 * wheel(frequency * 5.4 * time) * Math.exp(-20 * time)) *
    Math.exp((-4.5 * time) / length),
  pluck: (frequency, length) => (time) =>
    (wheel(frequency * time) +
      0.5 * wheel(frequency * 2 * time) * Math.exp(-14 * time) +
      0.22 * wheel(frequency * 4 * time) * Math.exp(-40 * time)) *
    Math.exp((-5.5 * time) / length),
  thump: (frequency, length) => (time) =>
    wheel(frequency * (0.5 * time + 0.03 * (1 - Math.exp(-time * 40)))) * Math.exp((-6 * time) / length),
  brush: (frequency, length) => {
    const noise = noiseSource();
    const smoothing = Math.min(0.9, frequency / 2600);
    let low = 0;
    let lower = 0;
    return (time) => {
      low += (noise() - low) * smoothing;
      lower += (low - lower) * 0.08;
      return (low - lower) * 1.6 * Math.sin(Math.PI * Math.min(1, time / length)) ** 0.7;
    };
  },
  slide: (frequency, length) => (time) =>
    wheel(frequency * (time + (time * time) / length)) * Math.sin(Math.PI * Math.min(1, time / length)),
};

const wheel = (turns: number): number => Math.sin(turns * 2 * Math.PI);

/** The same noise each time, so that a sound's file never changes. */
function noiseSource(): () => number {
  let state = 0x2545f491;
  return () => {
    state ^= state << 13;
    state ^= state >>> 17;
    state ^= state << 5;
    return state / 0x80000000;
  };
}

function wave(samples: Float32Array): Uint8Array {
  const file = new Uint8Array(44 + samples.length * 2);
  const view = new DataView(file.buffer);
  const text = (at: number, letters: string) => {
    for (let i = 0; i < letters.length; i++) file[at + i] = letters.charCodeAt(i);
  };
  text(0, "RIFF");
  view.setUint32(4, file.length - 8, true);
  text(8, "WAVEfmt ");
  view.setUint32(16, 16, true);
  view.setUint16(20, 1, true);
  view.setUint16(22, 1, true);
  view.setUint32(24, rate, true);
  view.setUint32(28, rate * 2, true);
  view.setUint16(32, 2, true);
  view.setUint16(34, 16, true);
  text(36, "data");
  view.setUint32(40, samples.length * 2, true);
  // Loud places bend instead of breaking.
  for (let i = 0; i < samples.length; i++) view.setInt16(44 + i * 2, Math.tanh(samples[i]!) * 32000, true);
  return file;
}
