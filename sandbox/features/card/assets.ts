/*
 * Draws the card's small signs and the rim of its stage as SVG, registered under the paths that
 * the prefabs use.
 */
import { pictures } from "../../assets.ts";
import { brass, ink } from "../../pictures/palette.ts";
import { down, line, outlined, rect, sliced, svg } from "../../pictures/svg.ts";

const sign = (shape: string, colour: string) => () => svg(40, 40, outlined(2, line(shape, colour, 4.5)));
/**
 * Two half circles, as one arc cannot close on its own start. For (16, 24, 9) the path starts at x
 * 7, goes 18 right and 18 back.
 */
const ring = (x: number, y: number, radius: number): string =>
  `M${x - radius} ${y}a${radius} ${radius} 0 1 0 ${2 * radius} 0a${radius} ${radius} 0 1 0 ${-2 * radius} 0`;
/**
 * The stroke is centred on the edge at 4, so a width of 8 just reaches the picture's border.
 */
const rim = (stroke: string, width: number): string =>
  rect(4, 4, 72, 72, 14, "none", `stroke="${stroke}" stroke-width="${width}"`);

pictures({
  "ui/card/man": sign(`${ring(16, 24, 9)}M23 17L33 7M24 7H33V16`, "#5DB4F0"),
  "ui/card/woman": sign(`${ring(20, 14.5, 8.5)}M20 24V35M14 30H26`, "#FF8FB0"),
  "ui/card/refresh": sign("M32 23A12.5 12.5 0 1 1 30 12M32 6V14H24", "#FFF8E4"),
  /** Around the piece of forest in which the hero stands. */
  "ui/card/stageRim": () => sliced(svg(80, 80, rim(ink, 8) + rim(down(...brass), 3.5)), [24, 24, 24, 24]),
});
