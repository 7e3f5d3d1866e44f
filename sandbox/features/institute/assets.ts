/*
 * Draws the institute window's pictures as SVG and enters each under its atlas path. Every entry
 * is a function that returns the finished picture; the dark and light connectors come from the
 * same two makers, called with different colours.
 */
import { pictures } from "../../assets.ts";
import { brass, ink, night } from "../../pictures/palette.ts";
import { circle, down, inkLine, line, path, rect, round, sliced, svg } from "../../pictures/svg.ts";

/**
 * Lays the colour, 8 wide, over the same path in ink, 14 wide, which leaves an ink edge of 3 on
 * either side.
 */
const stroke = (d: string, colour: string): string => line(d, ink, 14) + line(d, colour, 8);
const elbow = (colour: string) => () =>
  sliced(svg(80, 150, stroke("M8 142V88Q8 70 26 70H54Q72 70 72 52V8", colour)), [30, 0, 30, 0]);
const straight = (colour: string) => () => svg(134, 16, stroke("M8 8H126", colour));
const [UNLIT, LIT] = ["#59648F", "#FFD75A"];

/** Squared paper with somebody's sums on it. */
function blueprint() {
  // Thirty-two steps of 40 make 1280, the full height. The upright lines past 720 fall outside the
  // picture and do no harm.
  const squares = Array.from({ length: 32 }, (_, index) => `M${index * 40} 0V1280M0 ${index * 40}H720`).join("");
  const flask = (x: number, y: number): string =>
    `M${x - 14} ${y}h28m-22 0v30l-26 48q-4 10 8 10h52q12 0 8-10l-26-48v-30M${x - 24} ${y + 60}h48`;
  const doodles = `${flask(70, 190)}${flask(655, 620)}M610 300l80 0l-40-70zM610 300l60-35M40 700h70v-70zM96 700v-14h14`;
  const spiral = "M72 470a8 8 0 0 1 16 0a16 16 0 0 1-32 0a24 24 0 0 1 48 0a32 32 0 0 1-32 32h-44";
  return svg(
    720,
    1280,
    rect(0, 0, 720, 1280, 0, down(...night)) + line(squares, "#FFFFFF0E", 2) + line(doodles + spiral, "#BFD4FF30", 3),
  );
}

const folder = "uiatlas/atlas_home_institute";
pictures({
  [`${folder}/blueprint`]: blueprint,
  [`${folder}/elbow_dark`]: elbow(UNLIT),
  [`${folder}/elbow_light`]: elbow(LIT),
  [`${folder}/line_dark`]: straight(UNLIT),
  [`${folder}/line_light`]: straight(LIT),
  [`${folder}/medal`]: () =>
    svg(
      116,
      116,
      circle(58, 58, 57, ink) +
        circle(58, 58, 54, down(...brass)) +
        circle(58, 58, 49, ink) +
        circle(58, 58, 47, "#55434A") +
        circle(58, 58, 39, ink) +
        circle(58, 58, 37, round("#FBF0D6", "#DCC08C")),
    ),
  // A stroke of 8 about a radius of 43 covers 39 to 47, exactly the dark groove between two of the
  // medal's circles. Change the medal's radii and this ring together.
  [`${folder}/progress`]: () => svg(116, 116, circle(58, 58, 43, "none", 'stroke="#9FE35E" stroke-width="8"')),
  [`${folder}/chosen`]: () =>
    svg(
      148,
      148,
      circle(74, 74, 74, round("#FFE79A 70", "#FFE79A00")) +
        circle(74, 74, 61, "none", 'stroke="#FFF8E4" stroke-width="5"') +
        path("M62 2h24l-12 16z", "#FFF8E4", inkLine(3)),
    ),
});
