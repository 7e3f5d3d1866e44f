/**
 * Every picture of the sandbox, drawn on request from its asset path. What a path may be:
 *
 * - whatever a feature has entered (../assets.ts)
 * - "ui/panel", "ui/buttonGold", …: the theme's pieces (pieces.ts has their sizes and slices); "ui/bubbleHead5" by quality
 * - "scene/forest": a place as a whole screen (scenes.ts);
 *   "scene/forest_top_1" and 2, "scene/forest_bottom_1" to 4: the pieces of the picture that scrolls behind the battle;
 *   "scene/forest_rolling": two screens whose ends meet, with the same pieces;
 *   "scene/tower": a place that stands still (places/stages.ts);
 *   "scene/login": the picture behind the login window
 * - "figure/hero/cap": a part of a figure (figures.ts); "figure/hero": the whole of it
 * - "uiimage/item/marked/puzzle-piece/egg": an item's picture with a coloured icon in its corner
 * - the paths that the client builds itself, such as "uiatlas/atlas_common/icon_border_3" (the rules of catalogue.ts)
 * - any folder and a name. The name is one of this game ("uiimage/item/coin", `names` of catalogue.ts), one of the icon
 *   sets ("uiimage/item/egg"; coloured icons come first), or says its style too: "gear", "skill", "emoji", "monster",
 *   "mount", "print" or "avatar", with materials where wished: "uiimage/item/gear_broadsword_gold_red",
 *   "uiatlas/atlas_item_skill/skill_three-leaves", "icon/gear/broadsword", "icon/monster/onion", "icon/avatar/3".
 *   "icon_" before a name counts for nothing.
 *
 * Anything else shows a cream question mark on the white slot, and `known` is false.
 */
import { entered } from "../assets.ts";
import { type Found, names, rules, themePiece } from "./catalogue.ts";
import { drawFigurePart, type FigureName, figureBox, figures, wholeFigure } from "./figures.ts";
import { emojiIcon, iconSize, questionMark } from "./icons.ts";
import { loginPlace } from "./loginPlace.ts";
import { drawRecipe } from "./recipes.ts";
import { type PlaceName, places, rollingPlace, scrollingPiece, stage, wholePlace } from "./scenes.ts";
import { slot } from "./slots.ts";
import { moved, type Picture, svg } from "./svg.ts";

export interface DrawnPicture extends Picture {
  known: boolean;
}

const drawn = new Map<string, DrawnPicture>();
const unknown: DrawnPicture = { ...placeholder(), known: false };

export function drawPicture(path: string): DrawnPicture {
  const plain = path.replace(/\/(?:spriteFrame|texture)$/, "");
  const earlier = drawn.get(plain);
  if (earlier) return earlier;
  const picture = find(plain);
  // Unknown paths aren't kept: callers may ask for any number of them.
  if (!picture) return unknown;
  const known = { ...picture, known: true };
  drawn.set(plain, known);
  return known;
}

function find(path: string): Picture | undefined {
  if (!/^[\w/-]{1,200}$/.test(path)) return undefined;
  const [, sign, bearer] = /^uiimage\/item\/marked\/([\w-]+)\/(.+)$/.exec(path) ?? [];
  if (sign && bearer) return withSign(find(`uiimage/item/${bearer}`), sign);
  const own = entered.pictures.find(path);
  if (own) return finish(own);
  const [folder, first = "", second] = path.split("/") as [string, string?, string?];
  if (folder === "scene") return second ? undefined : findPlace(first);
  if (folder === "figure") return second ? drawFigurePart(first, second) : findFigure(first);
  const piece = folder === "ui" ? themePiece(first) : undefined;
  if (piece) return piece;
  for (const [pattern, found] of rules) {
    const match = pattern.exec(path);
    if (match) return finish(found(...match.slice(1)));
  }
  return findIcon(path);
}

function finish(found: Found | undefined): Picture | undefined {
  if (typeof found !== "string") return found;
  if (found.startsWith("ui:")) return themePiece(found.slice(3));
  const body = drawRecipe(found);
  return body ? svg(iconSize, iconSize, body) : undefined;
}

/** The sign is at the upper left, since a slot's count stands at the lower right. */
function withSign(picture: Picture | undefined, sign: string): Picture | undefined {
  const corner = emojiIcon(sign, 5);
  if (!picture || !corner) return undefined;
  const bearer = moved(8, 8, picture.svg, (iconSize - 8) / Math.max(picture.width, picture.height));
  return svg(iconSize, iconSize, bearer + moved(0, 0, corner, 0.44));
}

function findIcon(path: string): Picture | undefined {
  const name = path.slice(path.lastIndexOf("/") + 1).replace(/^icon_/, "");
  if (Object.hasOwn(names, name)) return finish(names[name]);
  const styled = /(?:^|\/)(?:icon_)?(gear|skill|emoji|monster|mount|print|avatar|coin)[/_]([\w-]+)$/.exec(path);
  if (styled) return finish(`${styled[1]} ${styled[2]!.replaceAll("_", " ")}`);
  return finish(`emoji ${name}`) ?? finish(`gear ${name.replaceAll("_", " ")}`);
}

function findPlace(name: string): Picture | undefined {
  if (name === "login") return loginPlace();
  const [, stem, rolling, part, number] = /^([a-z]+)(_rolling)?(?:_(top|bottom)_([1-4]))?$/.exec(name) ?? [];
  const place = (stem ?? name) as PlaceName;
  if (!Object.hasOwn(places, place)) return stage(name);
  if (part) return scrollingPiece(place, part as "top" | "bottom", Number(number));
  return rolling ? rollingPlace(place) : wholePlace(place);
}

function findFigure(name: string): Picture | undefined {
  if (!Object.hasOwn(figures, name)) return undefined;
  const [x, y, width, height] = figureBox(name as FigureName);
  return svg(width, height, moved(-x, -y, wholeFigure(name as FigureName, ["eyesLaughing"])));
}

function placeholder(): Picture {
  const { svg: ground, width, height } = slot(1);
  const mark = svg(width, height, moved((width - iconSize) / 2, 9, questionMark)).svg;
  return { svg: ground.replace(/<\/svg>$/, `${mark}</svg>`), width, height };
}
