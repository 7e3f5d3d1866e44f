/*
 * Draws the small pictures of the ladder: a crest for each rank, round icons for results and
 * sides, and two banners. The table of ranks drives the crests, since the position of an entry
 * decides both its picture name and its number of feathers. Shapes are strings of SVG joined from
 * back to front.
 */
import { pictures } from "../../../assets.ts";
import { berry, brass, cream, moss, night, type Tones, wood } from "../../../pictures/palette.ts";
import { emojiAt } from "../../../pictures/recipes.ts";
import { banner } from "../../../pictures/scenes.ts";
import { circle, down, outlined, type Picture, path, svg } from "../../../pictures/svg.ts";

const ATLAS = "uiatlas/atlas_ladder_arena/";
const copper: Tones = ["#F6C39A", "#C9773F", "#7E421E"];
const silver: Tones = ["#F7F9FC", "#B9C4D2", "#6F7C90"];
const sky: Tones = ["#8FD0FF", "#4C94DC", "#2A5A9C"];
const violet: Tones = ["#B58CF0", "#7549BC", "#40246E"];

/**
 * The order matters: entry 0 becomes dan_1. The metals come in pairs, which fits the feathers,
 * whose number grows with every second entry.
 */
const dans: readonly (readonly [rim: Tones, field: Tones, emoji: string])[] = [
  [wood, night, "herb"],
  [wood, night, "shamrock"],
  [copper, moss, "mushroom"],
  [copper, sky, "sunflower"],
  [silver, night, "maple-leaf"],
  [silver, sky, "evergreen-tree"],
  [brass, sky, "cloud"],
  [brass, violet, "crown"],
];

/** A shield that grows a pair of feathers with every better metal. */
function crest(index: number): Picture {
  const [rim, field, emoji] = dans[index]!;
  // Half the index, rounded down, gives 0, 0, 1, 1, 2, 2, 3, 3 pairs for the eight ranks. A longer
  // table would get no more than three.
  const feathers = [0, 1, 2].slice(0, Math.floor(index / 2)).map((n) => {
    // Each further pair starts 34 lower and reaches 9 less: 62 and 94, 96 and 85, 130 and 76.
    const [y, reach] = [62 + 34 * n, 94 - 9 * n];
    // The side is 1 or -1 and mirrors the feather at the middle line, x = 100.
    const feather = (side: number) =>
      path(
        `M100 ${y + 40}Q${100 + side * reach} ${y + 34} ${100 + side * reach} ${y - 26}Q${100 + side * 60} ${y} 100 ${y}Z`,
        down(...rim),
      );
    return outlined(3, feather(1) + feather(-1));
  });
  const shield = outlined(4, path("M100 12L164 34V104Q164 160 100 190Q36 160 36 104V34Z", down(...rim)));
  const inner = outlined(2, path("M100 28L150 45V103Q150 149 100 174Q50 149 50 103V45Z", down(...field)));
  // Reversed, so that the uppermost pair is painted last and overlaps those below. The shield then
  // covers the roots of them all.
  return svg(200, 200, feathers.reverse().join("") + shield + inner + emojiAt(emoji, 100, 96, 84));
}

const disc = (tones: Tones, face: string): Picture =>
  svg(64, 64, outlined(2.5, circle(32, 32, 28, down(...tones))) + face);

pictures({
  ...Object.fromEntries(dans.map((_, index) => [`${ATLAS}dan_${index + 1}`, () => crest(index)])),
  [`${ATLAS}icon_levelUp`]: () => disc(moss, outlined(2, path("M32 13L48 33H39V49H25V33H16Z", cream))),
  // The arrow of the icon above turned upside down: each y became 64 - y.
  [`${ATLAS}icon_levelDown`]: () => disc(berry, outlined(2, path("M32 51L48 31H39V15H25V31H16Z", cream))),
  [`${ATLAS}icon_win`]: () => disc(moss, emojiAt("trophy", 32, 32, 42)),
  [`${ATLAS}icon_fail`]: () => disc(berry, emojiAt("face-with-head-bandage", 32, 32, 42)),
  [`${ATLAS}icon_atk`]: () => disc(night, emojiAt("crossed-swords", 32, 32, 42)),
  [`${ATLAS}icon_def`]: () => disc(night, emojiAt("shield", 32, 32, 42)),
  "uiimage/ladderArena/fund_warrior": () => banner("dusk", "emoji sports-medal", [632, 180]),
  "uiimage/ladderArena/fund_knight": () => banner("cave", "emoji military-medal", [632, 180]),
});
