/*
 * Draws the parts of the equipment box as vector pictures and registers each under the path it is
 * asked for by. Two light effects join them, both cut from one shared skeleton.
 */
import { pictures, skeletons } from "../../../assets.ts";
import { ink } from "../../../pictures/palette.ts";
import { circle, down, ellipse, line, outlined, path, rect, round, sliced, svg } from "../../../pictures/svg.ts";
import { itemShine } from "../../../skeletons/itemShine.ts";

const brass = down("#FFE08A", "#E8A935 55", "#B87820");

/**
 * The nails sit at 11 and 105, each 11 from its edge of the 116 wide board.
 */
const sign = () =>
  svg(
    116,
    82,
    rect(0, 0, 116, 82, 11, ink) +
      rect(3, 3, 110, 76, 8, down("#D2955A", "#A96A3A 30", "#8A5230")) +
      rect(5.5, 5.5, 105, 71, 6, "none", 'stroke="#F0BC80" stroke-opacity=".5" stroke-width="1.6"') +
      line("M10 38H60M44 66H106M12 58H36", "#4B2C1B47", 1.6) +
      [11, 105].map((x) => circle(x, 11, 3.6, ink) + circle(x, 11, 2, brass)).join(""),
  );

function cog() {
  // Each bar runs through the centre at 20, 20 and sticks out on both sides, so four bars make
  // eight teeth.
  const teeth = [0, 45, 90, 135].map((angle) => rect(16, 3, 8, 34, 2, "#E8A935", `transform="rotate(${angle} 20 20)"`));
  return svg(40, 40, outlined(2, teeth.join("") + circle(20, 20, 12.5, brass)) + circle(20, 20, 5, ink));
}

/**
 * Takes the shape and its tones first and returns the drawing function that the registry wants.
 * The two shapes used below mirror each other top to bottom.
 */
const arrow =
  (d: string, ...tones: string[]) =>
  () =>
    svg(26, 28, outlined(1.6, path(d, down(...tones))));

// The sliced pictures keep their corners when stretched: the name plate's radius of 14 fits into
// its margin of 16, the stripe's 9 into 12.
pictures({
  "uiimage/equipment/sign": sign,
  "uiimage/equipment/post": () =>
    svg(
      48,
      44,
      ellipse(24, 38, 22, 5, "#1A0D0650") +
        rect(16, 0, 16, 40, 3, ink) +
        rect(19, 0, 10, 37, 1, down("#5B3417", "#8A5529")),
    ),
  "uiimage/equipment/cog": cog,
  "uiimage/equipment/halo": () => svg(120, 120, circle(60, 60, 60, round("#FFFFFF", "#FFFFFFF0 42", "#FFFFFF00"))),
  "uiimage/equipment/up": arrow("M13 3L23 15H17.5V25H8.5V15H3Z", "#CFF27E", "#5BD45A"),
  "uiimage/equipment/down": arrow("M13 25L23 13H17.5V3H8.5V13H3Z", "#FFA987", "#FF482A"),
  "uiimage/equipment/stripe": () => sliced(svg(40, 36, rect(0, 0, 40, 36, 9, "#FFFFFF12")), [12, 12, 12, 12]),
  "uiimage/equipment/namePlate": () => sliced(svg(48, 48, rect(0, 0, 48, 48, 14, "#0E1226D9")), [16, 16, 16, 16]),
  "uiimage/equipment/dashes": () => svg(564, 14, line("M1 7H564", "#E8A93590", 1.6, 'stroke-dasharray="4 6"')),
});

/**
 * Keeps the skeleton but offers the chosen clip alone, under the name "animation". The clip must
 * exist in itemShine, since the type check is overruled here.
 */
const shining = (clip: string) => () => ({ ...itemShine, clips: { animation: itemShine.clips[clip]! } });

skeletons({
  "effect/equipment/bright": shining("ui_eff_call08_1"),
  "effect/equipment/colours": shining("ui_eff_reward01_1"),
});
