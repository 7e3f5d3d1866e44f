/*
 * Draws one five-pointed star and paints it in three sets of shades for the gear atlas.
 */
import { pictures } from "../../../assets.ts";
import { down, ellipse, inkLine, n, path, svg } from "../../../pictures/svg.ts";

/**
 * Ten corners 36 degrees apart, tips at radius 20 and notches at 10.5. The first is the top tip at
 * (24, 5.5).
 */
const points = Array.from({ length: 10 }, (_, index) => {
  const [radius, angle] = [index % 2 ? 10.5 : 20, (index * Math.PI) / 5];
  return `${n(24 + radius * Math.sin(angle))} ${n(25.5 - radius * Math.cos(angle))}`;
});

const star =
  (...shades: string[]) =>
  () =>
    svg(48, 48, path(`M${points.join("L")}Z`, down(...shades), inkLine(3.4)) + ellipse(21, 20, 4, 2.4, "#FFFFFF50"));

/** The empty place, a star, and one of the second five. */
pictures({
  "uiatlas/atlas_gear/star1": star("#7C6C5E", "#4A3C34"),
  "uiatlas/atlas_gear/star2": star("#FFF6B8", "#FFCB3C 50", "#E8921E"),
  "uiatlas/atlas_gear/star3": star("#FFD0E8", "#FF6A8C 50", "#C42C6A"),
});
