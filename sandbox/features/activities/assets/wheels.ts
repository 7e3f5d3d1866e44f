/** The capsule machine, the turntable and the treasury's vault. */
import { pictures } from "../../../assets.ts";
import { berry, brass, cream, ink, moss, night, parchment, wood } from "../../../pictures/palette.ts";
import { emojiAt } from "../../../pictures/recipes.ts";
import { banner } from "../../../pictures/scenes.ts";
import {
  circle,
  clipped,
  down,
  ellipse,
  inkLine,
  line,
  moved,
  n,
  type Picture,
  path,
  rect,
  round,
  svg,
  times,
} from "../../../pictures/svg.ts";
import { turntableSlots } from "../rows/turntable.ts";

const BRASS = down(...brass);

/** The point at so many degrees clockwise from the top, with y pointing down. */
export function onCircle(radius: number, degrees: number): [x: number, y: number] {
  // Sine and cosine trade places here, and the cosine is negated, so that zero lies at the top:
  // onCircle(100, 0) gives [0, -100] and onCircle(100, 90) gives about [100, 0]. A caller whose y
  // points up must negate y.
  const angle = (degrees * Math.PI) / 180;
  return [radius * Math.sin(angle), -radius * Math.cos(angle)];
}

/**
 * A filled disc, not a hollow band: a band shows only when a smaller disc is drawn over it. It
 * sits at the origin, so the caller moves it into place.
 */
const ring = (radius: number, fill: string): string => circle(0, 0, radius, fill, inkLine(3));
/**
 * Spreads the bulbs evenly, beginning at the angle from. With 15 bulbs and from 12 they fall at
 * 12, 36, 60 degrees and so on, midway between 15 slots that stand 24 degrees apart.
 */
const bulbs = (count: number, radius: number, size: number, from = 0): string =>
  times(count, (index) =>
    circle(...onCircle(radius, from + (360 * index) / count), size, round(cream, brass[0], brass[1]), inkLine(2)),
  );

const TOY_COLOURS = [berry[1], "#3E97DC", brass[1], moss[1], "#9A5BDB"];

/**
 * The tilt comes from the index, so a redraw gives the same heap. It stays between -60 and 59
 * degrees: index 0 gives -60, 1 gives 7 and 2 gives -46. Colours repeat after the last one.
 */
function capsule(x: number, y: number, index: number): string {
  const lid = path("M-27 0A27 27 0 0 1 27 0Z", TOY_COLOURS[index % TOY_COLOURS.length]!, inkLine(3));
  const body = ring(27, parchment[0]) + lid + ellipse(-9, -15, 7, 4, "#FFFFFF99");
  return moved(x, y, `<g transform="rotate(${((index * 67) % 120) - 60})">${body}</g>`);
}

/** A glass globe in a ring of wood, on which the slots sit. Its middle is at 350, 350; the cabinet is below. */
function capsuleMachine(): Picture {
  const cabinet =
    path("M-250 200L-318 400H318L250 200Z", down(berry[2], berry[1]), inkLine(4)) +
    rect(-340, 372, 680, 304, 26, down(...berry), inkLine(4)) +
    rect(-328, 382, 656, 6, 3, "#FFFFFF55");
  // Capsules climb towards the sides to follow the bowl: the middle one lies at y 150, the outer
  // two at 123. Adding 2 to the index gives this row other colours and tilts than the floor row.
  const heap = times(7, (index) => capsule(-156 + index * 52, 150 - Math.abs(index - 3) * 9, index + 2));
  const floor = times(6, (index) => capsule(-125 + index * 50, 196 - Math.abs(index - 2.5) * 10, index));
  // The clip is a circle of radius 220, just inside the 222 disc. It is needed because the
  // outermost capsules reach past the glass. The two pale strokes come last, to shine over the
  // capsules.
  const globe =
    ring(234, BRASS) +
    ring(222, round("#6F8FD8", `${night[0]} 70`, night[2])) +
    clipped("globe", "M-220 0a220 220 0 1 0 440 0a220 220 0 1 0 -440 0", heap + floor) +
    line("M-190 -60A200 200 0 0 1 -90 -178", "#FFFFFF55", 12) +
    line("M-198 -24L-199 -14", "#FFFFFF55", 12);
  const rim = ring(344, BRASS) + ring(334, down(wood[0], `${wood[1]} 30`, wood[2])) + bulbs(15, 334, 8, 12);
  return svg(700, 1030, moved(350, 350, cabinet + rim + globe));
}

/** The first slot's wedge points up. */
function disc(): Picture {
  // A wedge reaches half a step to either side of its slot's angle, which centres slot 0 on the
  // top. The arc flags pick the short way round, so a step must stay under 180 degrees.
  const step = 360 / turntableSlots.length;
  const at = (degrees: number): string => onCircle(270, degrees).map(n).join(" ");
  const wedges = times(turntableSlots.length, (index) => {
    // The first wedge has a colour of its own, so the last one never matches it, whether the
    // number of slots is odd or even.
    const fill = index === 0 ? berry[1] : index % 2 ? parchment[0] : moss[0];
    return path(`M0 0L${at((index - 0.5) * step)}A270 270 0 0 1 ${at((index + 0.5) * step)}Z`, fill, inkLine(3));
  });
  const shade = circle(0, 0, 270, round("#2B1A1200", "#2B1A1200 75", "#2B1A1244"));
  // The discs shrink from 308 to 278 and the wedges cover the middle up to 270, which leaves the
  // bands of the rim. The bulbs at 292 lie on the wooden one.
  const rim =
    ring(308, wood[1]) + circle(0, 0, 299, "none", `stroke="${wood[0]}" stroke-width="3"`) + ring(278, brass[1]);
  return svg(620, 620, moved(310, 310, rim + wedges + shade + bulbs(16, 292, 8, step / 2)));
}

const hub = (): Picture =>
  svg(130, 130, moved(65, 65, ring(62, BRASS) + ring(50, down(...night)) + emojiAt("four-leaf-clover", 0, 0, 70)));

const pointer = (): Picture =>
  svg(
    76,
    104,
    path("M38 100L9 48A33 33 0 1 1 67 48Z", down(...berry), inkLine(4)) + circle(38, 36, 13, BRASS, inkLine(3)),
  );

function stand(): Picture {
  const timber = down(wood[2], wood[1], wood[0]);
  const legs = path("M210 4L96 400H166L260 90L354 400H424L310 4Z", timber, inkLine(4));
  const foot = rect(6, 380, 508, 172, 24, down(wood[0], `${wood[1]} 12`, wood[2]), inkLine(4));
  // The index picks the corner: its lowest bit the side, its half the height. So 0 is upper left,
  // 1 upper right, 2 lower left and 3 lower right.
  const rivets = times(4, (index) => circle(index % 2 ? 488 : 32, index < 2 ? 406 : 526, 7, BRASS, inkLine(2)));
  const plate = rect(54, 388, 412, 156, 14, down(parchment[0], parchment[1]), inkLine(3));
  return svg(520, 556, legs + foot + plate + rivets);
}

/** A stone arch with two shelves, and the hoard at its foot. */
function vault([light, main, dark]: readonly string[], crest: string): Picture {
  // The inset shrinks both radii about the same centre, 340, 220. The outlines at 4 and 46
  // therefore leave a wall 42 wide at the sides.
  const arch = (inset: number): string =>
    `M${inset} 690V220A${340 - inset} ${210 - inset} 0 0 1 ${680 - inset} 220V690Z`;
  // A unit direction is stretched by separate x and y radii because the arch is an ellipse. Nine
  // joints run from -80 to 80 degrees, and six pairs of level strokes mark the straight sides.
  const joints =
    times(9, (index) => {
      const [x, y] = onCircle(1, (index - 4) * 20);
      return line(`M${n(340 + x * 294)} ${n(220 + y * 164)}L${n(340 + x * 334)} ${n(220 + y * 204)}`, ink, 3);
    }) + times(6, (index) => line(`M6 ${260 + index * 72}h40M634 ${260 + index * 72}h40`, ink, 3));
  const shelves = times(2, (index) => rect(52, 336 + index * 176, 576, 18, 5, down(...wood), inkLine(3)));
  const hoard =
    path("M60 690Q150 590 250 625Q340 560 430 625Q540 585 620 690Z", BRASS, inkLine(3)) +
    times(16, (index) =>
      ellipse(110 + index * 31, 672 - ((index * 17) % 40), 13, 7, brass[0], `stroke="${brass[2]}" stroke-width="2"`),
    ) +
    emojiAt("amphora", 108, 628, 104) +
    emojiAt("gem-stone", 452, 630, 60) +
    emojiAt("crown", 330, 604, 84) +
    emojiAt("money-bag", 572, 634, 96);
  // The order builds depth: stone, joints, then the inner arch over the joints' inner ends, and
  // the hoard in front of the shelves.
  const body =
    path(arch(4), down("#B9AB98", "#7B6D5E", "#5C5246"), inkLine(4)) +
    joints +
    path(arch(46), round(light!, `${main} 55`, dark!), inkLine(4)) +
    shelves +
    hoard +
    rect(2, 680, 676, 26, 8, down("#B9AB98", "#5C5246"), inkLine(4)) +
    emojiAt(crest, 340, 130, 104);
  return svg(680, 710, body);
}

// Some keys are put together elsewhere from a prefix and a short name, such as vault_epic, tasks
// and packs, so a search for the full key will miss those uses.
pictures({
  "uiimage/wheels/machine": capsuleMachine,
  "uiimage/wheels/disc": disc,
  "uiimage/wheels/amphora": () => svg(220, 220, emojiAt("amphora", 110, 110, 220)),
  "uiimage/wheels/hub": hub,
  "uiimage/wheels/pointer": pointer,
  "uiimage/wheels/stand": stand,
  "uiimage/wheels/vault_epic": () => vault(["#9A5BDB", "#5A2C97", "#2A1650"], "old-key"),
  "uiimage/wheels/vault_supreme": () => vault(["#E24A38", "#8F1D1C", "#45100F"], "dragon-face"),
  "uiimage/wheels/tasks": () => banner("meadow", "emoji scroll", [624, 150]),
  "uiimage/wheels/packs": () => banner("dusk", "emoji wrapped-gift", [624, 150]),
  "uiimage/wheels/supplies": () => banner("cave", "emoji world-map", [624, 150]),
});
