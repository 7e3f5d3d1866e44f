/** The music: a tune for each place. Each is a melody over broken chords and a bass, and ends where it begins. */
import type { Note, Voice } from "./index.ts";

interface Tune {
  /** The seconds of one step. */
  readonly step: number;
  /** One to a bar. */
  readonly chords: string;
  /** Bars of steps: a note such as "C5", "-" to hold it, or "." for a rest. */
  readonly melody: string;
  readonly lead: Voice;
  /** Who plays the chords, and which of their notes at each step of a bar: 0 is the root, 3 its octave. */
  readonly broken: readonly [voice: Voice, steps: string];
  /** The same for the bass. */
  readonly bass: string;
  /** "x" is a thump and "s" a brush. */
  readonly drums?: string;
}

export const tunes: Readonly<Record<string, Tune>> = {
  main: {
    step: 0.25,
    chords: "Am F Dm G Am F C E",
    melody:
      "C5 - - - E5 - - - | A4 - - - C5 - - - | F4 - A4 - D5 - - - | B4 - - - G4 - - - | A4 - C5 - E5 - - - | F5 - - - C5 - - - | E5 - D5 - C5 - - - | B4 - - - G#4 - - -",
    lead: "bell",
    broken: ["pluck", "02423242"],
    bass: "0.......",
  },
  // A whistled march.
  meadow: {
    step: 0.25,
    chords: "C C F G C Am G C F C Dm G F C G C",
    melody: `E5 - G5 - E5 D5 C5 - | G4 - C5 D5 E5 - . . | F5 - A5 - F5 E5 D5 C5 | D5 - - - G4 - . . |
      E5 - G5 - E5 D5 C5 - | A4 - C5 D5 E5 - C5 - | D5 - B4 - G4 A4 B4 - | C5 - - - . . . . |
      A5 - - G5 F5 - A5 - | G5 - E5 - C5 - . . | F5 - - E5 D5 - F5 - | G5 - D5 - B4 - . . |
      A4 C5 F5 - A5 - G5 F5 | E5 - G5 - C5 - D5 E5 | D5 - G4 - A4 - B4 - | C5 - - - . . . .`,
    lead: "flute",
    broken: ["pluck", ".2.4.2.4"],
    bass: "0...2...",
    drums: "..s...s.",
  },
  // A waltz on tiptoe.
  forest: {
    step: 0.27,
    chords: "Am Am Dm E Am C Dm E F C Dm Am F Dm E Am",
    melody: `E5 . A4 . C5 . | E5 - - D5 C5 . | D5 . F5 . A5 . | G#5 - - - E5 . | E5 . A4 . C5 . | G5 - - F5 E5 . | F5 . D5 . A4 . | B4 - - - . . |
      A5 - - G5 F5 . | G5 . E5 . C5 . | F5 - - E5 D5 . | E5 . C5 . A4 . | A4 . C5 . F5 . | F5 E5 D5 . A4 . | B4 . E5 . G#4 . | A4 - - - . .`,
    lead: "pluck",
    broken: ["pluck", "..2.4."],
    bass: "0.....",
  },
  // Drops, each with its echo.
  cave: {
    step: 0.4,
    chords: "Dm Dm A# Am Dm Gm A# A",
    melody: `D5 - . A5 - . F5 . | E5 - D5 - - - . . | F5 - . A#5 - . D5 . | E5 - C5 - A4 - . . |
      D5 - . A5 - . D6 . | A#5 - G5 - - - D5 . | F5 - . D5 - . A#4 . | C#5 - E5 - - - . .`,
    lead: "bell",
    broken: ["bell", "..3..2.."],
    bass: "0.....0.",
    drums: "x..x....",
  },
  // A boat song on five notes.
  dusk: {
    step: 0.34,
    chords: "G Em C D G Em Am D C G Am G",
    melody: `B4 - D5 E5 - D5 | B4 - - G4 - - | E5 - G5 A5 - G5 | D5 - - - - . | B4 - D5 G5 - E5 | E5 - D5 B4 - - |
      A4 - B4 E5 - B4 | A4 - - - - . | G5 - E5 G5 - A5 | B5 - A5 G5 - D5 | E5 - D5 A4 - B4 | G4 - - - - .`,
    lead: "flute",
    broken: ["pluck", "023432"],
    bass: "0..2..",
  },
  // A music box on a sleigh.
  snow: {
    step: 0.22,
    chords: "F F A# C F Dm Gm C A# F Gm C F A# C F",
    melody: `A5 - C6 - A5 - F5 - | C5 - F5 G5 A5 - - - | A#5 - D6 - A#5 - F5 - | G5 - - - C5 - . . |
      A5 - C6 - A5 - F5 - | D5 - F5 G5 A5 - F5 - | G5 - A#5 - D5 - G5 - | E5 - - - . . C5 - |
      D6 - - C6 A#5 - D6 - | C6 - A5 - F5 - . . | A#5 - - A5 G5 - A#5 - | G5 - E5 - C5 - . . |
      F5 G5 A5 - C6 - A5 - | D6 - A#5 - F5 - G5 - | E5 - G5 - C6 - E5 - | F5 - - - . . . .`,
    lead: "bell",
    broken: ["pluck", "0.2.4.2."],
    bass: "0...2...",
    drums: "s.sss.ss",
  },
  // On tiptoe, but in a hurry.
  chase: {
    step: 0.16,
    chords: "Dm Dm Gm A Dm A# A Dm F C Gm Dm A# Gm A A",
    melody: `D5 . F5 . A5 G#5 A5 . | F5 E5 D5 . A4 . . . | G5 . A#5 . D6 C#6 D6 . | C#6 . A5 . E5 . . . |
      D5 E5 F5 G5 A5 . F5 . | A#5 A5 G5 F5 D5 . F5 . | E5 . A5 . G5 F5 E5 . | D5 . A4 . D5 . . . |
      A5 . C6 . A5 G5 F5 . | G5 . E5 . C5 . . . | G5 A5 A#5 . D6 . A#5 . | A5 . F5 . D5 . . . |
      D5 F5 A#5 . D6 . A#5 . | G5 . A#5 . G5 F5 E5 . | C#5 . E5 . A5 . G5 . | E5 . C#5 . A4 . . .`,
    lead: "pluck",
    broken: ["pluck", ".2.2.2.2"],
    bass: "0.2.0.2.",
    drums: "x.s.x.ss",
  },
  // Hammers in time.
  works: {
    step: 0.21,
    chords: "C C F C G F G C",
    melody: `C5 C5 . G5 . E5 G5 . | C5 C5 . A#5 . A5 G5 . | F5 F5 . C6 . A5 F5 . | G5 . E5 . C5 . . . |
      D5 D5 . G5 . B5 G5 . | C5 C5 . F5 . A5 F5 . | G5 . F5 . D5 . B4 . | C5 . G4 . C5 . . .`,
    lead: "bell",
    broken: ["pluck", "..2...3."],
    bass: "00..2.0.",
    drums: "x.s.xxs.",
  },
  // Heavy steps.
  giant: {
    step: 0.26,
    chords: "Cm Cm G# G Cm Fm G Cm",
    melody: `C5 - - D5 D#5 - C5 - | G5 - - - F#5 - G5 - | G#5 - - G5 D#5 - C5 - | D5 - - - G4 - . . |
      C5 - D#5 - G5 - C6 - | G#5 - - G5 F5 - C5 - | D5 - G5 - F5 - B4 - | C5 - - - - - . .`,
    lead: "flute",
    broken: ["pluck", "0.020.02"],
    bass: "0..00...",
    drums: "x..xx.s.",
  },
  // Drums for the duel.
  arena: {
    step: 0.2,
    chords: "Em Em C D Em G Am B",
    melody: `E5 . E5 G5 B5 - G5 . | A5 G5 F#5 G5 E5 - . . | E5 . E5 G5 C6 - G5 . | A5 - F#5 - D5 - . . |
      E5 . E5 G5 B5 - G5 . | D6 - B5 - G5 A5 B5 . | C6 - A5 - E5 - A5 . | B5 - F#5 - D#5 - B4 .`,
    lead: "pluck",
    broken: ["pluck", "02320232"],
    bass: "0..0..0.",
    drums: "x.sxx.s.",
  },
};

const NAMES = "C C# D D# E F F# G G# A A# B".split(" ");
/** In half tones above A3. */
const pitchOf = (name: string, octave: number): number => NAMES.indexOf(name) + 12 * (octave - 3) - 9;

/** Its notes, and the seconds after which it begins again. */
export function tuneOf({
  step,
  chords,
  melody,
  lead,
  broken: [voice, pattern],
  bass,
  drums = "",
}: Tune): [Note[], number] {
  const notes: Note[] = [];
  const bars = chords.split(" ");
  for (const [bar, chord] of bars.entries()) {
    const third = chord.endsWith("m") ? 3 : 4;
    const root = pitchOf(chord.replace("m", ""), 3);
    const tone = (sign: string): number => root + [0, third, 7, 12, 12 + third][Number(sign)]!;
    const each = (steps: string, note: (sign: string, start: number) => Note): void => {
      for (const [index, sign] of [...steps].entries())
        if (sign !== ".") notes.push(note(sign, (bar * pattern.length + index) * step));
    };
    each(pattern, (sign, start) => [voice, start, tone(sign) + 12, 0.7, 0.07]);
    each(bass, (sign, start) => ["pluck", start, tone(sign) - (root > -5 ? 12 : 0), 1.4, 0.24]);
    each(drums, (sign, start) => (sign === "x" ? ["thump", start, -8, 0.2, 0.25] : ["brush", start, 32, 0.06, 0.05]));
  }
  const steps = melody.split(/[\s|]+/);
  if (steps.length !== bars.length * pattern.length)
    throw new Error(`The melody over ${chords} has ${steps.length} steps`);
  for (const [index, sign] of steps.entries()) {
    if (sign === "-" || sign === ".") continue;
    let held = 1;
    while (steps[index + held] === "-") held++;
    const length = held * step + (lead === "flute" ? 0.05 : 0.7);
    notes.push([lead, index * step, pitchOf(sign.slice(0, -1), Number(sign.at(-1))), length, 0.15]);
  }
  return [notes, steps.length * step];
}
