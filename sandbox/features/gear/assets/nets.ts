/** The magic nets: a web that turns slowly, and the ball that runs along its rim. Both have their middle at (0, 0). */
import { xy } from "../../../animations/keys.ts";
import { picturesLike } from "../../../assets.ts";
import { circle, down, line, n, path, round } from "../../../pictures/svg.ts";
import { cycle, even } from "../../../skeletons/build.ts";
import { edge, gloss, type Parts, puppet, still, turned, twinkle } from "../../battle/assets/heroes/puppet.ts";
import { CIRCLE_WIDTH } from "../rows/magicNet.ts";

/**
 * The light must be a six-digit hex colour, because web and ballParts append two digits of opacity
 * to it.
 */
interface Net {
  readonly light: string;
  readonly spokes: number;
  readonly ball: () => string;
}

/**
 * Repeats a body drawn for one direction at even angles about the middle: a count of 8 turns the
 * copies by 0, 45, 90 degrees and so on.
 */
const around = (count: number, body: string): string =>
  Array.from({ length: count }, (_, index) => turned((360 * index) / count, 0, 0, body)).join("");

export const nets: Readonly<Record<string, Net>> = {
  dewdrop: {
    light: "#A6E6FF",
    spokes: 8,
    ball: () =>
      path("M0 -25Q19 -3 19 5A19 18 0 0 1 -19 5Q-19 -3 0 -25Z", down("#F2FDFF", "#7FD8FA 55", "#3E97DC")) +
      twinkle(-7, 2, 6, "#FFFFFF"),
  },
  ember: {
    light: "#FFB066",
    spokes: 6,
    ball: () =>
      path(
        "M-2 -27Q10 -18 9 -10L16 -16Q25 6 12 18Q-2 27 -15 16Q-25 2 -13 -13L-9 -7Q-9 -18 -2 -27Z",
        down("#FFB04A", "#E24A38"),
      ) + path("M0 -6Q12 6 8 13Q0 20 -8 13Q-11 5 0 -6Z", down("#FFFBD0", "#FFD75A")),
  },
  moon: {
    light: "#DDBBFF",
    spokes: 12,
    ball: () =>
      circle(0, 0, 20, down("#9A78E0", "#4A2E90")) +
      path("M2 -19A19 19 0 1 0 18 7A15 15 0 0 1 2 -19Z", down("#FFFBD0", "#F3BA3F"), edge(1.2)) +
      twinkle(9, -6, 5, "#FFFFFF"),
  },
  burr: {
    light: "#C6F07C",
    spokes: 10,
    // Painted from the back: the disc of radius 17 hides the feet of the spikes, which begin at
    // 14.
    ball: () =>
      around(12, path("M-4.5 -14L0 -25L4.5 -14Z", "#5B8E2C")) +
      circle(0, 0, 17, down("#D2F08A", "#6DB53A")) +
      around(6, line("M0 -7V-12", "#44702A", 2.2)) +
      gloss(-6, -9, 6, 2.6),
  },
};

/**
 * The halo in web reaches RIM + 14, which is 2 short of the edge of the picture's box.
 */
const RIM = CIRCLE_WIDTH / 2 - 16;
const ORIGIN = [0, 0] as const;

function web({ light, spokes }: Net): string {
  const step = (2 * Math.PI) / spokes;
  // Angles start straight up and run clockwise, since y grows downward in SVG: angle 0 gives (0,
  // -radius).
  const point = (radius: number, angle: number): string =>
    `${n(radius * Math.sin(angle))} ${n(-radius * Math.cos(angle))}`;
  // Threads for one gap between two spokes; around repeats them until they close into rings. With
  // 8 spokes the thread at 100 runs from (0, -100) to about (70.7, -70.7). Its control point lies
  // halfway at radius 80, so it sags inward like a web.
  const threads = [36, 68, 100, 130].map((r) => `M0 ${-r}Q${point(r * 0.8, step / 2)} ${point(r, step)}`).join("");
  return (
    circle(0, 0, RIM + 14, round(`${light}50`, `${light}18 70`, `${light}70 90`, `${light}00`)) +
    around(spokes, line(`M0 0V${-RIM}${threads}`, `${light}D0`, 2.2) + twinkle(0, -100, 6, "#FFFFFF")) +
    circle(0, 0, RIM, "none", `stroke="${light}" stroke-width="4"`)
  );
}

/**
 * The glow stands before the ball, so that it shines from behind. Both turn and grow about the
 * same middle.
 */
const ballParts = ({ light, ball }: Net): Parts => ({
  glow: {
    box: [-44, -44, 88, 88],
    pivot: ORIGIN,
    plain: true,
    body: circle(0, 0, 42, round(`${light}E0 30`, `${light}00`)),
  },
  ball: { box: [-32, -32, 64, 64], pivot: ORIGIN, body: ball() },
});

// A new entry in nets gets its web, its ball and its orb picture here. The names in these paths
// must agree with those the magic net prefabs build from the same keys.
for (const [name, net] of Object.entries(nets)) {
  const half = CIRCLE_WIDTH / 2;
  // One full turn in 30 seconds. Keys 120 degrees apart leave the direction clear, which 0 and 360
  // alone would not, and the last pose equals the first, so the loop shows no jump.
  puppet(`magicNet/skeleton_net_${name}`, () => ({
    ground: ORIGIN,
    parts: { web: { box: [-half, -half, CIRCLE_WIDTH, CIRCLE_WIDTH], pivot: ORIGIN, plain: true, body: web(net) } },
    clips: { animation: { duration: 30, bones: { web: { rotate: even(30, [0, 120, 240, 360], "linear") } } } },
  }));
  puppet(`magicNet/skeleton_ball_${name}`, () => ({
    ground: ORIGIN,
    parts: ballParts(net),
    clips: {
      animation: cycle(1.2, { glow: { scale: [xy(1, 1), xy(1.2, 1.2), xy(1, 1)] }, ball: { rotate: [-6, 6, -6] } }),
    },
  }));
  // The orb picture is the ball without its glow. The name goes into the pattern unescaped, so
  // keys should stay plain letters.
  picturesLike(new RegExp(`/orb_${name}$`), () => still([ballParts(net).ball!], [-31, -32, 62]));
}
