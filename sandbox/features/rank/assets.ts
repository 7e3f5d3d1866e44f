/*
 * Draws the art of the ranking window as SVG text. A pattern serves the medals: the digit it
 * captures goes to `medal` as the place. The stump and the night scene are registered as functions
 * under fixed names. Shapes are joined with `+`, and what comes later in the string is painted on
 * top, so the order of the terms is the order of the layers.
 */
import { pictures, picturesLike } from "../../assets.ts";
import { inSight } from "../../pictures/inSight.ts";
import { berry, brass, cream, ink, moss, type Tones, wood } from "../../pictures/palette.ts";
import { firefly, glow, toadstool, twinkle } from "../../pictures/places/things.ts";
import { circle, down, ellipse, line, moved, outlined, path, rect, svg, times } from "../../pictures/svg.ts";

/**
 * This list and `digits` are both read at place - 1, so they need the same length and order. The
 * pattern below admits 1 to 3, which is what the `!` in `medal` relies on.
 */
const metals: readonly Tones[] = [brass, ["#F7F9FC", "#B9C4D2", "#6F7C90"], ["#F6C39A", "#C9773F", "#7E421E"]];
const digits = [
  "M26 36L31 32V50",
  "M24 37Q25 32 30 32Q36 32 36 38Q35 42 24 50H36",
  "M24 33H35L29 39Q36 39 36 45Q35 53 24 49",
];

function medal(place: number) {
  const metal = metals[place - 1]!;
  const digit = digits[place - 1]!;
  const ribbon = path("M12 3H26L34 22H21Z", berry[1]) + path("M48 3H34L26 22H39Z", berry[0]);
  const disc = circle(30, 41, 23, down(...metal)) + circle(30, 41, 18, down(metal[1], metal[0]));
  // The digit is drawn twice: cream 4 wide on ink 8 wide leaves an ink edge of 2 on both sides.
  return svg(60, 68, outlined(2.5, ribbon + disc) + line(digit, ink, 8) + line(digit, cream, 4));
}
picturesLike(/^uiatlas\/atlas_rank\/icon_icon([123])$/, (place) => medal(Number(place)));

/** A tree stump with a red cloth. */
function podium() {
  const stump = path("M16 30V66Q16 86 130 86Q244 86 244 66V30Z", down(...wood)) + ellipse(130, 30, 114, 24, "#E9C48A");
  const rings = times(3, (ring) =>
    ellipse(130, 30, 96 - 30 * ring, 19 - 6 * ring, "none", 'stroke="#B98A50" stroke-width="2"'),
  );
  const bark = times(8, (groove) => line(`M${34 + 27 * groove} 56v18`, wood[2], 2.5));
  const cloth =
    path("M100 52Q130 55 160 52V76L130 86L100 76Z", down(...berry)) + moved(130, 67, twinkle(brass[0]), 1.5);
  return svg(260, 90, outlined(3, stump) + rings + bark + outlined(2, cloth));
}

/** A clearing at night, decked out for the winner. */
function hall() {
  const colours = [berry[1], brass[1], moss[0], "#5DB4F0"];
  // This parabola follows the cord of `bunting`, so the two change together. Both reach 150 at x =
  // 360 and about 40 at the ends.
  const sag = (x: number): number => 150 - 0.00085 * (x - 360) ** 2;
  const pennants = times(15, (index) => {
    const x = 24 + 48 * index;
    return path(`M${x - 17} ${sag(x - 17)}L${x + 17} ${sag(x + 17)}L${x} ${sag(x) + 38}Z`, colours[index % 4]!);
  });
  // Multiplying and taking the remainder scatters the stars, yet gives the same sky at each
  // drawing. Star 4 lands at x = 788 % 720 = 68 and y = 16 + 332 % 290 = 58.
  const stars = times(36, (star) =>
    moved((star * 197) % 720, 16 + ((star * 83) % 290), twinkle("#FFF3D699"), 0.4 + (star % 3) * 0.25),
  );
  const rays = times(5, (ray) => path(`M360 -120L${90 + 120 * ray} 440h60Z`, down("#FFE79A44", "#FFE79A00")));
  const hills =
    path("M0 340Q140 280 300 340T720 320V520H0Z", "#27455A") +
    path("M0 400Q360 340 720 400V520H0Z", down("#4C7626", "#2C4A17"));
  const toadstools =
    moved(46, 430, toadstool(berry[0], berry[1]), 3) +
    moved(128, 420, toadstool(brass[0], brass[1]), 1.6) +
    moved(680, 430, toadstool(berry[0], berry[1]), 2.6);
  const sky = rect(0, 0, 720, 520, 0, down("#171E42", "#33427A", "#5A5C9C"));
  const bunting = line("M0 40Q360 260 720 40", ink, 4) + outlined(2, pennants);
  const fireflies = firefly(170, 300) + firefly(560, 270) + firefly(610, 340);
  const lit = sky + stars + hills + rays + glow(360, 320, 190, "#FFE79A") + toadstools + bunting + fireflies;
  return svg(720, 520, inSight(lit, { x: 0, y: 0, width: 720, height: 520 }));
}

pictures({ "ui/rank/podium": podium, "ui/rank/hall": hall });
