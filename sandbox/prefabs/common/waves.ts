/*
 * Draws the beads and bars of a wave track and lays them out as a prefab. The pictures are entered
 * under the names that the prefab's sprites use. Dark pictures show from the start, and the
 * reached ones lie hidden in the same places. Bars and beads sit in separate rows, which agree
 * through `STEP` and `FIRST`.
 */
import { WaveBox } from "../../../src/game/common/waves/WaveBox.ts";
import { pictures } from "../../assets.ts";
import { ink, moss } from "../../pictures/palette.ts";
import { circle, down, ellipse, rect, svg } from "../../pictures/svg.ts";
import { box, prefab, sprite } from "../vocabulary/index.ts";

/** From one point to the next, and the place of the first. */
const STEP = 52;
const FIRST = -20;

const night = ["#6675AE", "#33427A"] as const;
/**
 * The ink disc of radius 11 shows as a rim of 2.5 round the toned one of 8.5.
 */
const bead = (tones: readonly string[]) => () =>
  svg(22, 22, circle(11, 11, 11, ink) + circle(11, 11, 8.5, down(...tones)) + ellipse(11, 7, 4.5, 2.2, "#FFFFFF55"));
/**
 * Ink runs along the upper and lower edge but not across the ends, so neighbouring bars join
 * without a seam.
 */
const string = (tones: readonly string[]) => () =>
  svg(STEP, 10, rect(0, 0, STEP, 10, 0, ink) + rect(0, 2.5, STEP, 5, 0, down(...tones)));

pictures({
  "ui/wave/pointAhead": bead(night),
  "ui/wave/pointReached": bead(moss),
  "ui/wave/barAhead": string(night),
  "ui/wave/barReached": string(moss),
});

const line = { h: 40, gap: 0, justify: "start", live: true } as const;

// Bars start at `FIRST`, beads half a step earlier: a cell from -46 to 6 has its middle at -20,
// where the first bar begins.
prefab("uiprefab/copy/WaveBox", WaveBox, (v) =>
  box({ w: 0, h: 40 }, [
    v.WaveGroup({ w: 0, h: 40 }, [
      v.WaveBg.row({ ...line, left: FIRST, w: STEP }, [
        v.bg({ w: STEP, h: 10 }, [
          v.blackBg.sprite("ui/wave/barAhead", { fill: true }),
          v.greenBg.sprite("ui/wave/barReached", { fill: true, hidden: true }),
        ]),
      ]),
      v.WaveBlackPoint({ w: 0, h: 40 }, [v.blackPoint.sprite("ui/wave/pointAhead", { x: FIRST, w: 22, h: 22 })]),
      v.WaveGreenPoint.row({ ...line, left: FIRST - STEP / 2, w: STEP }, [
        v.point({ w: STEP, h: 40 }, [
          v.greenPoint.sprite("ui/wave/pointReached", { w: 22, h: 22, hidden: true }),
          v.bossPoint({ w: 38, h: 38, hidden: true }, [sprite("icon/emoji/angry-face-with-horns", { fill: true })]),
        ]),
      ]),
    ]),
  ]),
);
