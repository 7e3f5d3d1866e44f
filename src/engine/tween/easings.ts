/** Turns the share of time that has passed into the share of the way that is done, both from 0 to 1. */
export type Easing = (k: number) => number;

const bounceOut: Easing = (k) => {
  if (k < 1 / 2.75) return 7.5625 * k * k;
  if (k < 2 / 2.75) return 7.5625 * (k - 1.5 / 2.75) ** 2 + 0.75;
  if (k < 2.5 / 2.75) return 7.5625 * (k - 2.25 / 2.75) ** 2 + 0.9375;
  return 7.5625 * (k - 2.625 / 2.75) ** 2 + 0.984375;
};

/** How far "back" swings past its end. */
const SWING = 1.70158;

/** Each family by its "In" form; the other three are the same curve turned round or put together. */
const families = {
  quad: (k) => k * k,
  cubic: (k) => k ** 3,
  quart: (k) => k ** 4,
  quint: (k) => k ** 5,
  sine: (k) => 1 - Math.cos((k * Math.PI) / 2),
  expo: (k) => (k === 0 ? 0 : 2 ** (10 * (k - 1))),
  circ: (k) => 1 - Math.sqrt(1 - k * k),
  elastic: (k) => (k === 0 || k === 1 ? k : -(2 ** (10 * (k - 1))) * Math.sin(((k - 1.075) * 2 * Math.PI) / 0.3)),
  back: (k) => k * k * ((SWING + 1) * k - SWING),
  bounce: (k) => 1 - bounceOut(1 - k),
} satisfies Record<string, Easing>;

type Family = keyof typeof families;
export type EasingName = "linear" | "smooth" | "fade" | "constant" | `${Family}${"In" | "Out" | "InOut" | "OutIn"}`;

const easings = new Map<string, Easing>([
  ["linear", (k) => k],
  ["smooth", (k) => k * k * (3 - 2 * k)],
  ["fade", (k) => k ** 3 * (k * (k * 6 - 15) + 10)],
  // Stays where it is until its time is over.
  ["constant", (k) => (k < 1 ? 0 : 1)],
]);

for (const [name, easeIn] of Object.entries<Easing>(families)) {
  const easeOut: Easing = (k) => 1 - easeIn(1 - k);
  easings.set(`${name}In`, easeIn);
  easings.set(`${name}Out`, easeOut);
  easings.set(`${name}InOut`, (k) => (k < 0.5 ? easeIn(2 * k) / 2 : 0.5 + easeOut(2 * k - 1) / 2));
  easings.set(`${name}OutIn`, (k) => (k < 0.5 ? easeOut(2 * k) / 2 : 0.5 + easeIn(2 * k - 1) / 2));
}

export const isEasing = (name: string): name is EasingName => easings.has(name);

/** Names come from tables too: an unknown one is linear. */
export const easingOf = (name: string | undefined): Easing => easings.get(name ?? "linear") ?? easings.get("linear")!;
