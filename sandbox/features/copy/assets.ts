/*
 * Draws the pictures for the copy screens as SVG, registered by pattern or by exact name. For most
 * patterns the number in the name picks a mode, whose map gives the scenery and whose character
 * gives the foe. Cards, banners and the lair layer both into a vista, while the small icons show
 * the foe alone.
 */
import { CopyTypeEnum as Copy, CopyTagEnum as Tag } from "../../../src/config/openEnums.ts";
import { pictures, picturesLike } from "../../assets.ts";
import { drawPicture } from "../../pictures/index.ts";
import { ink } from "../../pictures/palette.ts";
import { glow } from "../../pictures/places/things.ts";
import { glimpse, type PlaceName, places, stage } from "../../pictures/scenes.ts";
import { across, circle, down, ellipse, moved, type Picture, rect, sliced, svg } from "../../pictures/svg.ts";
import { rowOf } from "../../server/index.ts";
import { figureOf, type Mode, modes } from "../../tables/world/battle/fieldLevels.ts";

/**
 * The type arrives as digits from the picture's name. An unknown number gives undefined, which
 * byType passes on without drawing.
 */
const modeOf = (type: string): Mode | undefined => Object.values<Mode>(modes).find(({ key }) => key === Number(type));
const isPlace = (name: string): name is PlaceName => name in places;

/** Where the ground of a still place is cut off, from its top. */
const STAGE_CUT = 1010;

/** A strip of the place in which the copy is fought. */
function scenery({ field }: Mode, w: number, h: number): string {
  const { mapAsset } = rowOf("SceneMap", field);
  // Strips the folder and the suffix, so "scene/cave_rolling" would become "cave".
  const place = mapAsset.replace(/^scene\/|_rolling$/g, "");
  if (isPlace(place)) return glimpse(place, w, h);
  // Cuts a centred strip that ends at the ground line: for 672 by 240 it starts at x 24, y 770.
  // Without a stage the background stays empty.
  return stage(place, { x: (720 - w) / 2, y: STAGE_CUT - h, width: w, height: h })?.svg ?? "";
}

/** The copy's foe, looking left, with the middle of its lower edge on that point. */
function foe(mode: Mode, x: number, y: number, size: number): string {
  const portrait = drawPicture(`uiimage/copy/${rowOf("Character", figureOf(mode)).icon[0]}`);
  // Scaled by width, so the point marks the middle of the lower edge only for a square portrait.
  // At 48, 96 with size 96 it fills a 96 square.
  return moved(x - size / 2, y - size, portrait.svg, size / portrait.width);
}

function vista(mode: Mode, w: number, h: number, foeX: number, size: number): Picture {
  // Darkens the left 70 percent and fades out towards the foe.
  const shade = rect(0, 0, w * 0.7, h, 0, across("#0E1226B0", "#0E122600"));
  const light = glow(foeX, h - size / 2, size * 0.7, "#FFE79A") + ellipse(foeX, h - 22, size * 0.36, 12, "#1A0D0650");
  // Later parts cover earlier ones, so the foe stands last, over its own glow and shadow.
  return svg(w, h, scenery(mode, w, h) + shade + light + foe(mode, foeX, h - 12, size));
}

const byType = (draw: (mode: Mode) => Picture) => (type: string) => {
  const mode = modeOf(type);
  return mode && draw(mode);
};

picturesLike(
  /^uiimage\/copy\/card_copy(\d+)$/,
  byType((mode) => vista(mode, 672, 240, 540, 200)),
);
picturesLike(
  /^uiimage\/copy\/banner_copy(\d+)$/,
  byType((mode) => vista(mode, 720, 340, 590, 250)),
);
picturesLike(
  /^uiimage\/copy\/item_copy(\d+)$/,
  byType((mode) => svg(96, 96, foe(mode, 48, 96, 96))),
);

picturesLike(/\/atlas_copy2\/head_(\d+_\d+)$/, (name) => {
  const [tag] = name.split("_").map(Number);
  // Only the first number of the name counts; any other tag falls to the family's multi boss.
  const mode =
    tag === Tag.COPY ? modes.worldBoss : tag === Tag.FAMILY_SINGLE_BOSS ? modes.familyBoss : modes.familyMultiBoss;
  return svg(96, 96, foe(mode, 48, 96, 96));
});

const tints: Record<number, readonly [string, string]> = {
  [Copy.CHASE_THIEF]: ["#9FD663", "#4E8C2C"],
  [Copy.MONSTER_INVADE]: ["#79C2F2", "#2C6CB0"],
  [Copy.SOULTOWER]: ["#C08BF0", "#7038B4"],
  [Copy.MULTI_BOSS]: ["#FF8A6C", "#B22A26"],
};
const brass = down("#FFE08A", "#E8A935", "#9A5E18");

picturesLike(/\/atlas_copy2\/tag_copy(\d+)$/, (type) => {
  // Types without a tint get dark blue.
  const ground = down(...(tints[Number(type)] ?? ["#33427A", "#171E42"]));
  return svg(
    72,
    72,
    circle(36, 36, 36, ink) + circle(36, 36, 33, brass) + circle(36, 36, 29, ink) + circle(36, 36, 27, ground),
  );
});

/**
 * The corner radius shrinks with the inset, so that nested rims stay parallel. A stroke is centred
 * on its edge: inset 4.5 with width 9 covers 0 to 9, and inset 5 with width 3.5 lies within that.
 */
const rim = (inset: number, colour: string, width: number): string =>
  rect(inset, inset, 80 - 2 * inset, 80 - 2 * inset, 20 - inset, "none", `stroke="${colour}" stroke-width="${width}"`);

pictures({
  "uiimage/copy/lair": () => vista(modes.worldBoss, 720, 600, 490, 410),
  "uiimage/copy/arrow": () =>
    svg(48, 48, `<path d="M24 12 39 34H9Z" fill="#FFD75E" stroke="${ink}" stroke-width="4" stroke-linejoin="round"/>`),
  "uiimage/copy/rim": () => sliced(svg(80, 80, rim(4.5, ink, 9) + rim(5, "#E8A935", 3.5)), [24, 24, 24, 24]),
  "uiimage/copy/expect": () => svg(672, 150, glimpse("cave", 672, 150) + rect(0, 0, 672, 150, 0, "#0E122690")),
});
