import * as palette from "../pictures/palette.ts";

// Type, colours and distances of every window. Sizes are design units of a screen of 720 × 1280.

/** For titles and names of places: 27 and up, never smaller. The other texts take the engine's usual faces. */
const display = `"Lilita One","ZCOOL KuaiLe","Traditional Titles"`;

export const colors = {
  ink: palette.ink,
  cream: palette.cream,
  text: "#614937",
  strong: "#3F2A1D",
  faint: "#95795A",
  good: "#329D6F",
  bad: "#C84625",
  /** The same two on dark ground. */
  goodBright: "#9FE35E",
  badBright: "#FF8A6C",
  gold: "#FFE08A",
} as const;

export type ColorName = keyof typeof colors;

export interface TextRole {
  font?: string;
  size: number;
  color: string;
  bold?: boolean;
  /** Colour of the line around the letters; its width follows from the size. */
  outline?: string;
}

/** What a text is, from which its look follows. */
export const roles = {
  banner: { font: display, size: 54, color: "#FFF3D6", outline: "#2C4A17" },
  title: { font: display, size: 36, color: "#FFF8E4", outline: "#2C4A17" },
  place: { font: display, size: 27, color: "#FFE9BE", outline: colors.ink },
  heading: { size: 26, color: colors.strong, bold: true },
  rowTitle: { size: 22, color: colors.strong, bold: true },
  text: { size: 20, color: colors.text },
  strong: { size: 20, color: colors.text, bold: true },
  caption: { size: 17, color: colors.faint, bold: true },
  legal: { size: 14, color: colors.faint },
  /** Outlined, for pictures and dark ground. */
  label: { size: 20, color: colors.cream, bold: true, outline: colors.ink },
  number: { size: 20, color: colors.cream, bold: true, outline: colors.ink },
  small: { size: 15, color: colors.cream, bold: true, outline: colors.ink },
  /** Plain on night blue. */
  night: { size: 20, color: "#FFF3D6", bold: true },
} as const satisfies Record<string, TextRole>;

export type RoleName = keyof typeof roles;

/** The whole width of the line around letters of a size: half of it shows on each side. */
export function outlineWidth(size: number): number {
  if (size <= 16) return 3;
  if (size <= 21) return 4;
  if (size <= 30) return 5;
  return size <= 40 ? 7 : Math.round(size / 5);
}

export const space = { gap: 8, inside: 24 } as const;

/** The ground of a kind of button decides the line around its label. */
export const buttonInk = {
  gold: "#7A3C0C",
  green: "#2C4A17",
  red: "#641A14",
  grey: "#4A4036",
  wood: "#3A2010",
} as const;

export type ButtonColor = keyof typeof buttonInk;
