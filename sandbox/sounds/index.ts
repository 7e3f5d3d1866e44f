/**
 * The sandbox's sounds, made by code: plucked wood, little bells and soft thumps as WAV (16 bit, mono, 22 kHz). A sound is
 * a list of notes; a path that has no row of its own gets the click.
 */
import { entered } from "../assets.ts";
import { tuneOf, tunes } from "./tunes.ts";

const rate = 22050;

export type Voice = "bell" | "pluck" | "flute" | "thump" | "brush" | "slide";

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
  // These two come several times a second: an ordinary blow, and below the hero's ordinary shot.
  sound_base_hit: [
    ["thump", 0, -3, 0.08, 0.4],
    ["brush", 0, 18, 0.04, 0.16],
  ],
  sound_hit: hit,
  sound_dade: [
    ["thump", 0, -2, 0.14, 0.7],
    ["pluck", 0.02, 5, 0.1, 0.3],
  ],
  sound_skill_shoot: [["brush", 0, 22, 0.14, 0.26]],
  sound_skill_shootX2: [["brush", 0, 25, 0.09, 0.18]],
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

const notesOf = (name: string): readonly Note[] | undefined =>
  entered.sounds.find(name) ?? (Object.hasOwn(sounds, name) ? sounds[name] : undefined);

/** Whether the sound has notes of its own, and isn't just the click. */
export const hasSound = (path: string): boolean => notesOf(path.slice(path.lastIndexOf("/") + 1)) !== undefined;

const made = new Map<string, Uint8Array>();

/** "audio/music/…" is a tune, which loops without a seam; everything else is a short sound. */
export function makeSound(path: string): Uint8Array {
  const name = path.slice(path.lastIndexOf("/") + 1);
  const isMusic = /(?:^|\/)(?:music|bgm)(?:\/|_|$)/i.test(path);
  const notes = notesOf(name);
  const tune = Object.hasOwn(tunes, name) ? name : "main";
  const key = isMusic ? `music/${tune}` : notes ? name : "sound_click";
  let file = made.get(key);
  if (!file) {
    file = wave(isMusic ? play(...tuneOf(tunes[tune]!), true) : play(notes ?? sounds.sound_click!));
    made.set(key, file);
  }
  return file;
}

function play(notes: readonly Note[], seconds?: number, loops = false): Float32Array {
  const end = seconds ?? Math.max(...notes.map(([, start, , length]) => start + length)) + 0.02;
  const samples = new Float32Array(Math.round(end * rate));
  // A tune has hundreds of notes, but few different ones.
  const heard = new Map<string, Float32Array>();
  for (const [voice, start, pitch, length, loudness] of notes) {
    const key = `${voice} ${pitch} ${length}`;
    const tone = heard.get(key) ?? toneOf(voice, pitch, length);
    heard.set(key, tone);
    const first = Math.round(start * rate);
    const fits = Math.min(tone.length, samples.length - first);
    mix(samples.subarray(first), tone.subarray(0, fits), loudness);
    // What rings on at the end of a loop is heard at its beginning.
    if (loops) mix(samples, tone.subarray(fits), loudness);
  }
  return samples;
}

function mix(into: Float32Array, tone: Float32Array, loudness: number): void {
  for (let i = 0; i < tone.length; i++) into[i]! += tone[i]! * loudness;
}

/** One note, without a click at either end. */
function toneOf(voice: Voice, pitch: number, length: number): Float32Array {
  const tone = new Float32Array(Math.round(length * rate));
  const frequency = 220 * 2 ** (pitch / 12);
  if (voice === "bell" || voice === "pluck" || voice === "flute") {
    const { fading, overtones } = ringing[voice];
    for (const [times, loudness, faster] of overtones)
      ring(tone, frequency * times, loudness, fading / length + faster);
  } else {
    const sound = voices[voice](frequency, length);
    for (let i = 0; i < tone.length; i++) tone[i] = sound(i / rate);
  }
  const [rise, fall] = voice === "flute" ? [0.05 * rate, 0.12 * rate] : [40, 0.01 * rate];
  for (let i = 0; i < Math.min(rise, tone.length); i++) tone[i]! *= i / rise;
  for (let i = 1; i < Math.min(fall, tone.length); i++) tone[tone.length - i]! *= i / fall;
  return tone;
}

/** How much a voice fades over a note, and its overtones: times the pitch, loudness, and how much faster they fade. */
const ringing = {
  bell: {
    fading: 4.5,
    overtones: [
      [1, 1, 0],
      [2.76, 0.4, 9],
      [5.4, 0.2, 20],
    ],
  },
  pluck: {
    fading: 5.5,
    overtones: [
      [1, 1, 0],
      [2, 0.5, 14],
      [4, 0.22, 40],
    ],
  },
  flute: {
    fading: 0.7,
    overtones: [
      [1, 0.6, 0],
      [1.004, 0.15, 0],
      [2, 0.14, 1],
      [3, 0.07, 2],
    ],
  },
} as const;

/** Adds a fading sine. Each sample follows from the two before it, which is many times faster than working it out. */
function ring(tone: Float32Array, frequency: number, loudness: number, fading: number): void {
  const [angle, kept] = [(2 * Math.PI * frequency) / rate, Math.exp(-fading / rate)];
  const [pull, drag] = [2 * kept * Math.cos(angle), kept * kept];
  let before = 0;
  let now = loudness * kept * Math.sin(angle);
  // It ends where it can't be heard any more.
  const end = Math.min(tone.length, (12 / fading) * rate);
  for (let i = 1; i < end; i++) {
    tone[i]! += now;
    const next = pull * now - drag * before;
    before = now;
    now = next;
  }
}

/** The other voices give the sound at a time in seconds for a pitch and a length. */
const voices: Record<
  Exclude<Voice, keyof typeof ringing>,
  (frequency: number, length: number) => (time: number) => number
> = {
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
