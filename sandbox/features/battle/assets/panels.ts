/*
 * Draws the pictures for the versus screen, the defeat and the tip ribbon, and registers the
 * animation that brings the versus screen in. Each picture is composed as SVG text in painting
 * order, so whatever comes later covers what came before. The pictures are handed over as
 * functions, while the clip is plain data that moves nodes called Band, Own, Other and Emblem.
 * Those names have to match the nodes of the scene that plays it.
 */
import { at } from "../../../animations/keys.ts";
import { clips, pictures } from "../../../assets.ts";
import { hero } from "../../../pictures/figures/parts.ts";
import { emojiIcon } from "../../../pictures/icons.ts";
import { brass, ink } from "../../../pictures/palette.ts";
import {
  across,
  circle,
  clipped,
  down,
  ellipse,
  inkLine,
  line,
  moved,
  outlined,
  path,
  rect,
  svg,
} from "../../../pictures/svg.ts";

const [WIDTH, HEIGHT] = [720, 340];

/** Both sides' colours meet in a bolt of lightning. */
function duelBand() {
  const band = `M0 34L${WIDTH} 6V${HEIGHT - 34}L0 ${HEIGHT - 6}Z`;
  // An open zigzag from the top edge to the bottom. It is used twice: closed along the left side
  // as the area of the blue half, and stroked as the lightning itself.
  const bolt = `M398 0L352 132L382 146L334 212L356 222L318 ${HEIGHT}`;
  const streaks = [70, 112, 168, 214, 262]
    .map((y, i) => {
      // The remainder makes the lengths uneven without chance: 110, 177, 114, 181 and 118. The
      // slope of 1 in 26 nearly follows the band's edges, which rise 28 over 720. Each streak on
      // the left has a counterpart on the right, so the one at 70 is answered at 256.
      const length = 110 + ((i * 67) % 130);
      const [left, right] = [
        `M0 ${y}l${length} ${-length / 26}`,
        `M${WIDTH} ${HEIGHT - y - 14}l${-length} ${length / 26}`,
      ];
      return line(left + right, "#FFFFFF28", 5 + (i % 3) * 3);
    })
    .join("");
  const edges = `M0 34L${WIDTH} 6M0 ${HEIGHT - 6}L${WIDTH} ${HEIGHT - 34}`;
  // The red fills the whole band first, and the blue then covers it as far as the bolt. The bolt's
  // ink is 15 wide under a yellow of 7, which leaves a dark rim of 4 on both sides.
  const sides =
    rect(0, 0, WIDTH, HEIGHT, 0, across("#F0703C 45", "#B93A28 70", "#5E1712")) +
    path(`${bolt}H0V0Z`, across("#171E42", "#2565A6 55", "#58B4EA")) +
    streaks +
    ellipse(142, 283, 100, 16, "#0D0A1C55") +
    ellipse(578, 283, 100, 16, "#0D0A1C55") +
    line(bolt, ink, 15) +
    line(bolt, "#FFF3B8", 7);
  // The edges are drawn outside the clipping, which would otherwise cut away the outer half of
  // their strokes.
  return svg(WIDTH, HEIGHT, clipped("band", band, sides) + line(edges, ink, 12) + line(edges, brass[1], 6));
}

function emblem() {
  const letters = "M30 46L46 108L80 40M128 52Q118 38 102 44Q86 54 100 70L112 82Q124 98 108 108Q92 114 82 100";
  // The 24 points lie 15 degrees apart and alternate between radius 76 and 58, which makes a star
  // of twelve rays. The first point is "156.0 78.0".
  const points = Array.from({ length: 24 }, (_, i) => {
    const [angle, radius] = [(i * Math.PI) / 12, i % 2 ? 58 : 76];
    return `${(80 + radius * Math.cos(angle)).toFixed(1)} ${(78 + radius * Math.sin(angle)).toFixed(1)}`;
  });
  const burst = path(`M${points.join("L")}Z`, down("#FFFDF2", "#FFD75A"), inkLine(4));
  const disc = circle(80, 78, 52, down("#33427A", "#171E42"), `stroke="${ink}" stroke-width="3"`);
  return svg(
    160,
    160,
    burst + disc + line(letters, ink, 27) + line(letters, down("#FFF8E4", "#FFD75A", "#F39A27"), 17),
  );
}

/** The hero after a defeat: his cap has slipped, and he sees stars. */
function dazedHero() {
  const { cape, body, scarf, head, cap } = hero;
  const eyes = line("M50 46l8 8m0 -8l-8 8M64 46l7 8m0 -8l-7 8", ink, 2.4);
  const mouth = ellipse(61.5, 61, 6, 4, "#FAC9A0") + line("M56 62q2.8 -3 5.6 0t5.6 0", "#8E2A1C", 1.8);
  const plaster = `<g transform="rotate(-24 42 58)">${rect(35, 55, 14, 6, 2.5, "#FFFDF4") + rect(40, 55, 4, 6, 0, "#E4C898")}</g>`;
  const slipped = `<g transform="rotate(-14 50 38)">${cap!.body}</g>`;
  // The slipped cap is outlined together with the body, whereas the eyes, mouth and plaster are
  // added afterwards and keep their fine lines free of the thick edge.
  const figure = outlined(3, [cape, body, scarf, head].map((part) => part!.body).join("") + slipped);
  const star = (x: number, y: number, size: number): string => moved(x, y, emojiIcon("star") ?? "", size);
  return svg(
    240,
    220,
    moved(20, 30, figure + eyes + mouth + plaster, 2) + star(8, 30, 0.42) + star(178, 14, 0.5) + star(200, 72, 0.32),
  );
}

pictures({
  "battle/failed/hero": dazedHero,
  "battle/vs/band": duelBand,
  "battle/vs/emblem": emblem,
  "battle/tip/ribbon": () => {
    // Opacity digits are appended here too, so the colour needs six hex digits. Both ends fade to
    // nothing.
    const fading = (colour: string): string => across(`${colour}00`, `${colour}E6 22`, `${colour}E6 78`, `${colour}00`);
    const rail = (y: number): string => rect(0, y, 520, 2.5, 0, fading("#E8A935"));
    return svg(520, 68, rect(0, 0, 520, 68, 0, fading("#171E42")) + rail(0) + rail(65.5));
  },
});

/**
 * A side starts at 2.6 times its final distance, so -218 begins at -566.8. The repeated key holds
 * it there until 0.08, when the band has begun to open.
 */
const rushIn = (node: string, x: number) => ({
  node,
  property: "x",
  keys: [at(0, x * 2.6), at(0.08, x * 2.6, "backOut"), at(0.36, x)],
});

clips({
  /** The band opens, both sides rush in, and the emblem comes down between them. */
  "battle/anim/vs_enter": {
    duration: 0.5,
    tracks: [
      { node: "Band", property: "scale", keys: [at(0, { x: 1, y: 0.1 }, "backOut"), at(0.18, { x: 1, y: 1 })] },
      rushIn("Own", -218),
      rushIn("Other", 218),
      {
        node: "Emblem",
        property: "scale",
        keys: [at(0, { x: 0, y: 0 }), at(0.24, { x: 0, y: 0 }, "backOut"), at(0.5, { x: 1, y: 1 })],
      },
    ],
  },
});
