/** What lies above the pages of arena and ladder. Their round buttons stand at the lower left. */
import { pictures } from "../../../assets.ts";
import { iconSize } from "../../../pictures/icons.ts";
import { inSight } from "../../../pictures/inSight.ts";
import { berry, brass, cream, ink, moss, night, parchment, wood } from "../../../pictures/palette.ts";
import { drawRecipe, emojiAt } from "../../../pictures/recipes.ts";
import { banner } from "../../../pictures/scenes.ts";
import {
  circle,
  down,
  ellipse,
  inkLine,
  line,
  moved,
  type Picture,
  path,
  rect,
  round,
  svg,
  times,
} from "../../../pictures/svg.ts";

/**
 * The size of both large banners; the numbers below are measured against it.
 */
const [WIDTH, HEIGHT] = [720, 250];
const INKED = inkLine(3);
const CLOTHS = [berry[1], brass[1], moss[1], "#3E97DC"];
/** In these the banners end below. */
export const SAND = "#D9A169";
export const CLOUD = "#C9CDF5";
/** Those with few shapes: there are fourteen. */
const ONLOOKERS = ["frog", "koala", "fox", "rabbit-face", "hamster", "panda", "bear"];

const sky = (...colours: string[]): string => rect(0, 0, WIDTH, HEIGHT, 0, down(...colours));

/** A ring of sand inside a palisade, over which the animals look. */
function ring(): Picture {
  /** The far side of the ring lies higher than its ends. */
  const sag = (x: number): number => 26 * ((x - WIDTH / 2) / (WIDTH / 2)) ** 2;
  // Fourteen animals, 52 apart. Steps of 3 through seven names visit each one before any repeats:
  // 0, 3, 6, 2, 5, 1, 4. Every second animal sits 7 lower, so that the row looks less even.
  const crowd = times(14, (index) => {
    const x = 22 + index * 52;
    return emojiAt(ONLOOKERS[(index * 3) % ONLOOKERS.length]!, x, 66 + sag(x) + (index % 2) * 7, 54);
  });
  // A stake is 30 wide, from two corners of 8 and a top of 14, so 24 of them fill the 720 exactly.
  // The sag is taken at its middle, hence the 15. The lower edge at 222 disappears behind the
  // sand.
  const stake = (index: number): string =>
    `M${index * 30} 222V${Math.round(94 + sag(index * 30 + 15) + (index % 2) * 4)}a8 8 0 0 1 8 -8h14a8 8 0 0 1 8 8V222Z`;
  const stakes = path(times(24, stake), down(...wood), INKED);
  // Six cloths hang on the palisade and follow its sag; the two slanted strokes cut the notch at
  // the lower end.
  const cloths = times(6, (index) => {
    const x = 60 + index * 120;
    return path(`M${x - 18} ${Math.round(98 + sag(x))}h36v40l-18 -10l-18 10Z`, CLOTHS[index % CLOTHS.length]!, INKED);
  });
  // Eighteen pennants, one every 40, span the full width and go through the four colours in turn.
  const pennants = times(18, (index) => path(`M${index * 40 + 4} 0h32l-16 28Z`, CLOTHS[index % CLOTHS.length]!));
  const sand =
    ellipse(360, 262, 500, 112, down(parchment[1], `${SAND} 44`, SAND), INKED) +
    ellipse(360, 208, 300, 30, "none", `stroke="${cream}" stroke-width="5" stroke-opacity="0.7"`);
  const arms =
    circle(630, 172, 84, round("#FFF3B8C0", "#FFF3B800")) +
    moved(568, 110, drawRecipe("gear crossed-swords steel gold") ?? "", 124 / iconSize);
  // What comes later in the string covers what came before: the stakes hide the lower part of the
  // animals, and the sand hides the feet of the stakes.
  const all = sky("#5A3C8C", "#E8806C 40", "#FFC98A") + pennants + crowd + stakes + cloths + sand + arms;
  return svg(WIDTH, HEIGHT, inSight(all, { x: 0, y: 0, width: WIDTH, height: HEIGHT }));
}

/** A ladder from one cloud up to the next, on which the crown lies. */
function climb(): Picture {
  // Drawn around its own origin and then moved and scaled, so that one shape serves for all the
  // clouds.
  const cloud = (x: number, y: number, scale: number, fill: string): string =>
    moved(x, y, rect(-90, -8, 180, 40, 20, fill) + circle(-36, -6, 30, fill) + circle(18, -14, 40, fill), scale);
  // Remainders scatter the stars without chance, so the picture is the same each time. They stay
  // above 150 and have a radius of 1, 1.5 or 2.
  const stars = times(26, (index) => circle((index * 173) % WIDTH, (index * 59) % 150, 1 + (index % 3) / 2, cream));
  const moon = circle(330, 62, 80, round("#FFF3B880", "#FFF3B800")) + circle(330, 62, 34, "#FFF3C8");
  // The ink line is 6 wider than the wood on top of it, which leaves an outline of 3 on either
  // side.
  const timber = (d: string, width: number): string => line(d, ink, width + 6) + line(d, wood[0], width);
  // Each rung lies 28 higher and 12 further right, which is the slant of the rails (76 across for
  // 178 up). Its length of 52 is the distance between them, so a change to one must be carried
  // over to the other.
  const rungs = times(6, (index) => timber(`M${524 + index * 12} ${232 - index * 28}h52`, 7));
  const ladder = rungs + timber("M514 256L590 78", 9) + timber("M566 256L642 78", 9);
  const far = times(5, (index) => cloud(index * 170, 190 + (index % 2) * 16, 1.2, "#7F8BD0"));
  const near = times(5, (index) => cloud(40 + index * 165, 250 - (index % 2) * 8, 1.1, CLOUD));
  const summit = cloud(632, 84, 0.8, "#F4F0FF") + emojiAt("crown", 640, 40, 70);
  // The ladder stands between the two rows of clouds: it covers the far ones, and the near ones
  // cover its foot. The summit comes last and hides the upper ends of the rails.
  return svg(WIDTH, HEIGHT, sky(night[2], night[0], "#6F6FC0") + stars + moon + far + ladder + near + summit);
}

pictures({
  "uiimage/ladderArena/banner_arena": ring,
  "uiimage/ladderArena/banner_ladderArena": climb,
  "uiimage/ladderArena/records": () => banner("dusk", "emoji scroll", [624, 130]),
});
