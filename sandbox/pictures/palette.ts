/** The colours that every picture shares. Three tones run from light through main to dark, top to bottom. */
export type Tones = readonly [light: string, main: string, dark: string];

export const ink = "#2B1A12";
export const cream = "#FFF8E4";
export const shadow = "#1A0D06";

export const wood: Tones = ["#D2955A", "#7D4A2A", "#4B2C1B"];
export const brass: Tones = ["#FFE08A", "#E8A935", "#9A5E18"];
export const parchment: Tones = ["#FBF0D6", "#F1E0BA", "#DCC08C"];
export const moss: Tones = ["#B4D964", "#6E9E38", "#3E6424"];
export const night: Tones = ["#33427A", "#222D5C", "#171E42"];
export const berry: Tones = ["#FFA987", "#DF5A3C", "#7A2019"];

/** What icons of one colour are painted with, part by part. */
export const materials = {
  steel: ["#FDFEFF", "#B9CADD", "#7F95B0"],
  gold: ["#FFF0A6", "#F3BA3F", "#C67D1B"],
  wood: ["#D9A169", "#A5673A", "#70401F"],
  leather: ["#FFD6A0", "#D08C4E", "#8E552A"],
  red: ["#FF9E7E", "#D94E36", "#9B2A22"],
  green: ["#C6E87C", "#72A83A", "#44702A"],
  blue: ["#A6DEFF", "#4793D8", "#2A5DA0"],
  violet: ["#DDBBFF", "#9560D6", "#5F37A0"],
  cream: ["#FFFDF4", "#F3E3C0", "#CFB184"],
  white: ["#FFFFFF", "#FFF6DC", "#F2D9A0"],
  grey: ["#D8CDBC", "#A89A88", "#7B6D5E"],
} satisfies Record<string, Tones>;

export type Material = keyof typeof materials;

export interface Quality {
  frame: Tones;
  /** The ground's centre and edge. */
  ground: readonly [string, string];
}

/** Index 0 is quality 1. What the tables number higher than this list takes the last one. */
export const qualities: readonly Quality[] = [
  { frame: ["#F4EDE0", "#B9AB98", "#7B6D5E"], ground: ["#D8CDBC", "#9B8C7A"] },
  { frame: ["#D2F08A", "#6DB53A", "#37701F"], ground: ["#9FD663", "#4E8C2C"] },
  { frame: ["#B5E6FF", "#3E97DC", "#1F5596"], ground: ["#79C2F2", "#2C6CB0"] },
  { frame: ["#E7C6FF", "#9A5BDB", "#5A2C97"], ground: ["#C08BF0", "#7038B4"] },
  { frame: ["#FFE79A", "#F09A26", "#A95410"], ground: ["#FFC55C", "#C56A17"] },
  { frame: ["#FFC0A8", "#E24A38", "#8F1D1C"], ground: ["#FF8A6C", "#B22A26"] },
  { frame: ["#DDFFEA", "#2BD48A", "#0B6B4A"], ground: ["#8BFAC6", "#119061"] },
  { frame: ["#DDFAFF", "#22BDF2", "#0A5F94"], ground: ["#8CEBFF", "#0F82BE"] },
  { frame: ["#FFD75A", "#9BDC52", "#B57BF0"], ground: ["#8C7AE0", "#3A2C80"] },
];

export function qualityOf(number: number): Quality {
  return qualities[Math.min(Math.max(1, number), qualities.length) - 1]!;
}
