/*
 * Draws the painted egg and the nest it lies in. The egg is drawn around its own origin, so one
 * function serves both the large scene and the small icon, which differ in shift and scale. In the
 * scene the hollow is painted first, then the egg, then the twigs, which hide the egg's foot.
 */
import { pictures } from "../../assets.ts";
import { berry, brass, cream, ink, moss, wood } from "../../pictures/palette.ts";
import { glow, twinkle } from "../../pictures/places/things.ts";
import {
  circle,
  clipped,
  down,
  ellipse,
  inkLine,
  line,
  moved,
  type Picture,
  path,
  slant,
  svg,
  times,
} from "../../pictures/svg.ts";

const inked = inkLine(5);
const SHELL = "M0 -190C78 -190 138 -60 138 30C138 116 76 160 0 160C-76 160 -138 116 -138 30C-138 -60 -78 -190 0 -190Z";

/**
 * Eight steps of 40 lead from -160 to 160, going up 26 and down 26 by turns. That is wider than
 * the shell, which ends at 138 on either side, so the clipping cuts the bands at its edge.
 */
const zigzag = (y: number): string => `M-160 ${y}${times(8, (index) => `l40 ${index % 2 ? 26 : -26}`)}`;
const band = (y: number, colour: string): string => line(zigzag(y), ink, 30) + line(zigzag(y), colour, 22);

/**
 * The outline comes last, so that it covers the cut ends of the clipped paint.
 */
function paintedEgg(): string {
  const dots = times(5, (index) => circle(index * 56 - 112, 2, 13, cream, `stroke="${ink}" stroke-width="4"`));
  const shade = path("M60 -190C150 -40 120 130 -90 140L0 200H200Z", "#7A3C0C38");
  const paint = clipped("shell", SHELL, band(-56, berry[1]) + dots + band(86, moss[1]) + shade);
  return (
    path(SHELL, slant("#FFF6C8", ...brass.slice(0, 2))) +
    paint +
    line("M-62 -112Q-44 -152 -14 -162", "#FFFFFFC0", 13) +
    path(SHELL, "none", inked)
  );
}

function nest(): string {
  const twigs = times(22, (index) => {
    // The remainders strew the twigs from -190 rightwards without chance. A twig spans about 92,
    // so x + 45 is roughly its middle, and the further that is from 0 the higher the twig lies, as
    // the rim does: at x = -190 it rises by 23.
    const x = ((index * 67) % 300) - 190;
    const y = 132 + ((index * 29) % 62) - Math.abs(x + 45) * 0.16;
    const twig = `M${x} ${y}q45 ${index % 2 ? 20 : 8} 92 ${(index % 3) * 8 - 8}`;
    return line(twig, ink, 12) + line(twig, index % 3 ? wood[0] : "#E9C27E", 6);
  });
  return path("M-200 96Q0 170 200 96Q196 222 0 226Q-196 222 -200 96Z", down(wood[1], wood[2]), inked) + twigs;
}

function eggInNest(): Picture {
  const sparkles =
    moved(-176, -110, twinkle(cream), 3) + moved(168, -150, twinkle(cream), 2.2) + moved(196, -20, twinkle(cream), 1.6);
  const stump =
    path(
      "M-150 210Q-140 330 -196 392Q-120 384 -92 400Q0 384 84 402Q130 384 200 392Q140 330 150 210Z",
      down(wood[1], wood[2]),
      inked,
    ) +
    line("M-96 262Q-92 330 -112 372M-20 268V366M92 262Q90 320 108 368", "#3A201060", 5) +
    ellipse(0, 212, 152, 34, down("#F0CC94", wood[0]), inked);
  const hollow = ellipse(0, 396, 230, 22, "#1A0D0650") + stump + ellipse(0, 100, 198, 44, wood[2], inked);
  return svg(560, 700, moved(280, 280, glow(0, 0, 280, "#FFE79A") + hollow + paintedEgg() + nest() + sparkles));
}

pictures({
  "uiimage/rebateEgg/nest": eggInNest,
  "uiimage/rebateEgg/egg": () => svg(75, 90, moved(37.5, 48.5, paintedEgg(), 0.25)),
});
