// Cells that several features nest, and the plain frames of skills and of items.
import { SpecialEquipmentItem } from "../../../src/game/common/gear/SpecialEquipmentItem.ts";
import { button, piece, prefab, sprite } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";

/**
 * Paths of the plain frames, for cells that are built elsewhere.
 */
export const RING = "uiatlas/atlas_common/icon_border_skill_1";
export const SQUARE = "uiatlas/atlas_common/icon_border_1";

/**
 * The slots that both cells below have in common, which lets `skillMark` build the same light for
 * either.
 */
type SlotWords = Builders<typeof SpecialEquipmentItem.fields>;

/** Lit while the skill of a senior item is in use. */
const skillMark = (v: SlotWords, size: number, inset: number): Part =>
  v.useSkillLightNode({ left: inset, top: inset, w: size, h: size }, [
    piece("functionRing", { w: size, h: size }),
    sprite("icon/emoji/high-voltage", { w: size * 0.62, h: size * 0.62 }),
    v.useSkillGrayNode.sprite("icon/emoji/high-voltage", { w: size * 0.62, h: size * 0.62, gray: true }),
  ]);

/**
 * The border is 80 on a cell of 76, so it stands out by 2 on each side. The skill's light sits 5
 * outside the corner, to leave the icon free.
 */
export const SpecialCellPrefab = prefab("uiprefab/SpecialEquipmentItem", SpecialEquipmentItem, (v) =>
  button({ w: 76, h: 76 }, [
    v.borderSprite("uiatlas/atlas_common/icon_border_1", { w: 80, h: 80 }),
    v.iconSprite("icon/print_padlock", { w: 48, h: 48, y: 3 }),
    v.nameLabel.label("", { size: 18, bottom: -1, w: 76, h: 24 }),
    skillMark(v, 28, -5),
    v.redNode.badge(),
  ]),
);

/**
 * A second look for the same class, so it must offer the same slots as the square cell; a slot
 * added to one belongs in the other too. The name lies on a capsule, 74 wide on 82, and the light
 * stays inside the corner.
 */
export const TallCellPrefab = prefab("uiprefab/SpecialEquipmentItemTall", SpecialEquipmentItem, (v) =>
  button({ w: 108, h: 174 }, [
    v.borderSprite("uiatlas/atlas_common/icon_border_special_1", { w: 108, h: 174 }),
    v.iconSprite("icon/print_snail", { w: 80, h: 80, y: 16 }),
    piece("capsule", { bottom: 17, w: 82, h: 30 }),
    v.nameLabel.label("", { size: 21, bottom: 18, w: 74, h: 28 }),
    skillMark(v, 32, 4),
    v.redNode.badge(),
  ]),
);
