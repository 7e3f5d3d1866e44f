/*
 * Draws the idle battle's pictures as SVG: two wide banners and the icons of the privilege cards.
 * Both banners go through `scene`, which lays things over a cut of a landscape and clips the whole
 * to a rounded frame. Within a picture, what is added later covers what came before, so glows and
 * shades come first.
 */
import { pictures, picturesLike } from "../../assets.ts";
import { brass, cream, ink } from "../../pictures/palette.ts";
import { iconAt } from "../../pictures/recipes.ts";
import { cut, type PlaceName } from "../../pictures/scenes.ts";
import { across, circle, clipped, down, ellipse, type Picture, rect, round, svg } from "../../pictures/svg.ts";

const WIDTH = 572;
const HEIGHT = 226;

/** A thing that stands on that point. */
const thing = (recipe: string, x: number, y: number, size: number): string => iconAt(recipe, x, y - size / 2, size);
/**
 * Two hex digits of opacity are appended, so `ink` has to be a six-digit colour; `gust` asks the
 * same of `cream`.
 */
const shade = (x: number, y: number, radius: number): string => ellipse(x, y, radius, radius / 6, `${ink}50`);

/** A cut of a place, from its path upwards, in a frame. */
function scene(place: PlaceName, things: string): Picture {
  const land = cut(place, [WIDTH, HEIGHT], WIDTH / 720, 0, 531);
  const frame = `M16 2H${WIDTH - 16}q14 0 14 14V${HEIGHT - 16}q0 14-14 14H16q-14 0-14-14V16q0-14 14-14z`;
  const inside = clipped("frame", frame, land + things);
  // The stroke is 4 wide and centred on its edge, so the inset of 2 keeps it whole within the
  // picture. It is drawn last, over the clipped edge.
  return svg(WIDTH, HEIGHT, inside + rect(2, 2, WIDTH - 4, HEIGHT - 4, 14, "none", `stroke="${ink}" stroke-width="4"`));
}

const COIN = "coin acorn";
const CARROT = "emoji carrot";
const gust = (x: number, y: number, length: number): string =>
  rect(x, y, length, 6, 3, across(`${cream}00`, `${cream}E0`));

pictures({
  "uiimage/idle/coins": COIN,
  "uiimage/idle/haul": () =>
    scene(
      "forest",
      circle(286, 110, 150, round("#FFE79AB0", "#FFE79A00")) +
        shade(286, 176, 150) +
        thing(CARROT, 196, 150, 66) +
        thing(CARROT, 384, 152, 58) +
        thing("gear open-treasure-chest wood gold gold", 286, 184, 156) +
        thing(COIN, 160, 184, 44) +
        thing(COIN, 198, 188, 50) +
        thing(COIN, 378, 188, 48) +
        thing("emoji gem-stone", 420, 184, 42) +
        thing("emoji sparkles", 390, 74, 40) +
        thing("emoji sparkles", 182, 66, 28),
    ),
  "uiimage/idle/dash": () =>
    scene(
      "meadow",
      shade(330, 196, 84) +
        gust(40, 96, 190) +
        gust(90, 124, 160) +
        gust(20, 152, 200) +
        gust(110, 180, 130) +
        thing("emoji dashing-away", 214, 204, 70) +
        thing("mount snail", 334, 206, 172) +
        thing("emoji high-voltage", 460, 96, 64),
    ),
});

const cardFaces: Record<string, readonly [emblem: string, ...tones: string[]]> = {
  month: ["emoji crescent-moon", "#79C2F2", "#2C6CB0"],
  perpetual: ["emoji crown", "#C08BF0", "#7038B4"],
};

/** The first of each card is the owned one; the second is pale, and has a lock. */
picturesLike(/\/icon_card_(month|perpetual)_([12])$/, (kind, state) => {
  // The pattern admits just the two kinds that `cardFaces` has, which is why the lookup cannot
  // miss. A new kind needs both.
  const [emblem, ...tones] = cardFaces[kind]!;
  const owned = state === "1";
  return svg(
    104,
    76,
    rect(0, 0, 104, 76, 13, ink) +
      rect(3, 3, 98, 70, 10, down(...brass)) +
      rect(7, 7, 90, 62, 7, down(...tones)) +
      thing(emblem, 52, 64, 52) +
      (owned ? "" : rect(3, 3, 98, 70, 10, "#6B5C4E90") + thing("emoji locked", 86, 74, 32)),
  );
});
