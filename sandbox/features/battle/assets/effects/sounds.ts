/** How skills sound: thrown ones swish, falling ones whistle and thud, kind ones ring, and a boss growls first. */
import { sounds } from "../../../../assets.ts";
import type { Note } from "../../../../sounds/index.ts";

/**
 * The result is a run of notes in tuple order: voice, start, pitch, length, loudness. Note that
 * length comes before the pitches in the parameters but after the pitch in the tuple. Starts count
 * from 0, so `run("pluck", 0.14, 0.3, 0.34, [3, 10])` gives pitch 3 at 0 and pitch 10 at 0.14,
 * still overlapping because the length exceeds the step.
 */
const run = (voice: Note[0], step: number, length: number, loudness: number, pitches: readonly number[]): Note[] =>
  pitches.map((pitch, index) => [voice, index * step, pitch, length, loudness]);

/** What a caster sounds has a twin, "…X2", for the battle at double speed. */
const ofCasters: Readonly<Record<string, readonly Note[]>> = {
  sound_skill_throw: [
    ["brush", 0, 20, 0.13, 0.22],
    ["slide", 0, 10, 0.11, 0.12],
  ],
  sound_skill_buzz: run("slide", 0.025, 0.05, 0.14, [-3, -2, -3, -1, -3, -2]),
  sound_skill_sneeze: [
    ["slide", 0, 7, 0.14, 0.16],
    ["brush", 0.14, 28, 0.2, 0.34],
  ],
  sound_skill_rush: [...run("thump", 0.06, 0.07, 0.3, [0, 2, 4, 6, 8, 10]), ["brush", 0, 10, 0.45, 0.2]],
  sound_skill_heal: run("bell", 0.09, 0.6, 0.17, [15, 19, 22, 27]),
  sound_skill_shield: [
    ["slide", 0, -2, 0.3, 0.16],
    ["pluck", 0.32, 3, 0.14, 0.4],
    ["bell", 0.34, 22, 0.5, 0.16],
  ],
  // The last note just misses.
  sound_skill_horn: [
    ...run("pluck", 0.14, 0.3, 0.34, [3, 10]),
    ["pluck", 0.3, 14.4, 0.7, 0.34],
    ["pluck", 0.3, 15.1, 0.7, 0.16],
  ],
  sound_skill_call: [
    ["slide", 0, 19, 0.12, 0.16],
    ["slide", 0.16, 19, 0.22, 0.16],
    ["bell", 0.34, 27, 0.4, 0.12],
  ],
  sound_skill_boss: [
    ...run("thump", 0.13, 0.26, 0.5, [-8, -9]),
    ["pluck", 0, -14, 0.6, 0.3],
    ["pluck", 0, -8, 0.6, 0.22],
  ],
};

for (const [name, notes] of Object.entries(ofCasters)) {
  // Starts are halved but lengths shrink only to 0.6, so quick notes overlap a little more instead
  // of turning into clicks. The shield's bell, at 0.34 for 0.5, comes at 0.17 for 0.3. Pitch and
  // loudness stay.
  const quick = notes.map(
    ([voice, start, pitch, length, loudness]): Note => [voice, start / 2, pitch, length * 0.6, loudness],
  );
  sounds({ [name]: notes, [`${name}X2`]: quick });
}

/** The notes of an area begin with its effect, so their blow comes late. */
const BLOW = 0.3;
/**
 * Six bells start from 0 to 0.25, and the last ends at 0.33, so the whistle runs just into the
 * blow at 0.3. Its times don't follow `BLOW`: change one and the other needs adjusting.
 */
const whistle = run("bell", 0.05, 0.08, 0.08, [31, 29, 27, 24, 22, 19]);

// These are registered under one name each, without a twin for double speed. Where a skill strikes
// repeatedly, the beat is added to `BLOW`: thunder sounds at 0.3, 0.8, 1.3, 1.8 and 2.3.
sounds({
  sound_skill_fall: [...whistle, ["thump", BLOW, -7, 0.3, 0.6], ["brush", BLOW, 6, 0.2, 0.25]],
  sound_skill_spores: [0, 0.5, 1].flatMap((beat): Note[] => [
    ["thump", BLOW + beat, -2, 0.16, 0.35],
    ["brush", BLOW + beat, 12, 0.3, 0.18],
  ]),
  sound_skill_thunder: [0, 0.5, 1, 1.5, 2].flatMap((beat): Note[] => [
    ["brush", BLOW + beat, 30, 0.07, 0.28],
    ["thump", BLOW + beat, -12, 0.45, 0.4],
    ["brush", BLOW + beat, -4, 0.45, 0.3],
  ]),
  sound_skill_sprout: [0, 3, 7, 10, 12].map((pitch, index): Note => ["slide", 0.18 + index * 0.05, pitch, 0.07, 0.24]),
  sound_skill_pan: [
    ["brush", 0.15, 18, 0.15, 0.22],
    ["bell", BLOW, 5, 0.7, 0.35],
    ["bell", BLOW, 11.3, 0.5, 0.2],
  ],
  sound_skill_wish: [
    ...whistle,
    ["thump", BLOW, -12, 0.5, 0.6],
    ...[22, 27, 31, 34].map((pitch, index): Note => ["bell", BLOW + index * 0.07, pitch, 0.6, 0.14]),
  ],
  sound_skill_tap: [
    ["pluck", 0, 12, 0.07, 0.2],
    ["thump", 0, 2, 0.07, 0.22],
  ],
  sound_skill_splat: [
    ["thump", 0, -5, 0.16, 0.45],
    ["brush", 0, 9, 0.12, 0.25],
  ],
});
