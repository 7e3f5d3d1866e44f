/*
 * Builds the small cells that the class windows repeat, for a skill, a title task and a title
 * property, together with the helpers and words those windows share. The page, transfer and tree
 * modules import these and nest the cells into lists or single slots. Loading the module also
 * registers plain prefabs for the effects and the property balls, which are found by path and not
 * through an export.
 */
import type { classSkillFields } from "../../../../src/features/classes/classParts.ts";
import { FactionSkillItem } from "../../../../src/features/classes/FactionSkillItem.ts";
import { TitlePropItem } from "../../../../src/features/classes/titles/TitlePropItem.ts";
import { TitleTaskItem } from "../../../../src/features/classes/titles/TitleTaskItem.ts";
import { PropItemPrefab } from "../../../prefabs/common/items.ts";
import { box, button, label, piece, prefab, sprite } from "../../../prefabs/vocabulary/index.ts";
import { type ListOptions, nested } from "../../../prefabs/vocabulary/lists.ts";
import { asset, component, frame, holding, type Part, type Place, square } from "../../../prefabs/vocabulary/part.ts";
import { type Builders, plainPrefab } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/**
 * The pictures are registered under this same prefix in assets.ts, so the two strings must change
 * together.
 */
export const ATLAS = "uiatlas/atlas_faction";

/** Of the toggles directly within it, one is on. */
export function asGroup(owner: Part): Part {
  // Changes the part it is given and hands the same one back, so a call can be wrapped around a
  // part inside a layout. The toggles must be direct children, without a box between.
  owner.components.push(component("ToggleGroup"));
  return owner;
}

/**
 * Both the cell and the list around it are measured from this. Five cells at full scale take 5 *
 * (84 + 6) = 450 in width, so a larger cell widens each list too.
 */
const SKILL = 84;

/**
 * The tint of the lock node has an alpha of 00, so the disc has its place in the cell but is not
 * seen.
 */
export const SkillCell = prefab("uiprefab/FactionSkillItem", FactionSkillItem, (v) =>
  button(square(SKILL), [
    v.broderSprite("", square(SKILL)),
    v.iconSprite("", square(50)),
    v.lockNode(`${ATLAS}/disc`, { ...square(SKILL - 2), tint: "#00000000" }),
    v.openLabel.label("", { size: 17, w: 74, h: 24 }),
  ]),
);

/** A row of so many skills, all in sight. */
export const skillRow = (count: number, scale = 1, place: Place = {}): ListOptions => ({
  rows: nested(SkillCell, { scale }),
  columns: count,
  gap: 6,
  ground: "",
  w: count * (SKILL * scale + 6),
  h: SKILL * scale + 2,
  ...place,
});

/**
 * Held as the number that text() gives, which is what caption() takes, so one entry serves the
 * role page, the transfer window and the info window.
 */
export const PASSIVES = text("被动技能", "被動技能", "Passive skills");
export const CLASS_SKILL = text("职业技能", "職業技能", "Class skill");

/** What is written beside the class skill's cell. */
export const skillTexts = (v: Builders<typeof classSkillFields>, w: number): Part[] => [
  v.skillNameLabel.rowTitle("", { left: 0, top: 0, w, h: 30 }),
  v.skillDescLabel.text("", { left: 0, top: 32, w, h: 58, wrap: true, size: 19 }),
];

/**
 * The received mark starts hidden. It comes last, so that once shown its dark square and tick lie
 * over the reward.
 */
export const TaskCell = prefab("uiprefab/TitleTaskItem", TitleTaskItem, (v) =>
  button({ w: 572, h: 112, ground: "row" }, [
    v.descLabel.rowTitle("", { left: 24, top: 18, w: 410, h: 30 }),
    v.taskProgressBar.experience({
      left: 24,
      bottom: 22,
      w: 400,
      h: 26,
      text: v.taskProgressLabel.number("", { size: 18 }),
    }),
    v.propItem.nested(PropItemPrefab, { right: 12, scale: 0.88 }),
    v.received({ right: 18, ...square(84), hidden: true }, [
      sprite("uiatlas/atlas_common/icon_border_1", { ...square(84), tint: "#00000080" }),
      piece("tick", { scale: 1.4 }),
    ]),
  ]),
);

/**
 * The lock node covers the area from 68 below the top to 12 above the bottom, where the level bar
 * and the upgrade button stand. It must stay last to lie over them, and it leaves the name and the
 * icon in sight.
 */
export const PropertyCell = prefab("uiprefab/TitlePropItem", TitlePropItem, (v) =>
  box({ w: 208, h: 168, ground: "row" }, [
    v.propTypeSprite("", { ...square(44), left: 12, top: 14 }),
    v.propLabel.rowTitle("", { left: 60, top: 12, w: 138, h: 28, size: 20 }),
    v.propLvLabel.caption("", { left: 60, top: 39, w: 138, h: 22, size: 16 }),
    v.lvPb.experience({ top: 68, w: 180, h: 26, text: v.lvLabel.number("", { size: 17 }) }),
    holding(
      v.upgradeBtn.green(v.costLabel.number("", { size: 23, w: 84, h: 30 }), { size: "small", w: 180, bottom: 12 }),
      v.costSprite.sprite("uiimage/item/seedling", { ...square(32), left: 16, y: 3 }),
      v.upgradeRedNode.badge(),
    ),
    v.lockNode({ left: 10, right: 10, top: 68, bottom: 12, ground: "boxNight", solid: true, hidden: true }, [
      sprite("icon/emoji/locked", { ...square(30), left: 10 }),
      v.openLabel.night("", { size: 17, left: 46, w: 134, h: 68, wrap: true, lines: "center" }),
    ]),
  ]),
);

/**
 * The place is spread last, so a caller can override the size and colour as well as the position.
 */
export const caption = (words: number, place: Place = {}): Part =>
  label.caption(words, { size: 18, color: "text", ...place });

// These names must equal the ones under which assets.ts registers its effects, because the path of
// the skeleton is made from them.
for (const name of ["ui_eff_facticonUP", "ui_eff_facticonPro", "ui_eff_transfer120", "ui_eff_transfer"])
  plainPrefab(`effect/${name}`, {
    name,
    components: [component("Skeleton", { skeletonData: asset(`effect/skeleton/${name}`) })],
  });

// One kind settles both names: "hp" gives the prefab UI_PropBall_hp with the picture
// battle/drop/ball_hp. A new kind therefore needs a picture of that name.
for (const kind of ["hp", "atk", "def", "speed", "other"]) {
  const name = `UI_PropBall_${kind}`;
  const picture = component("Sprite", { spriteFrame: frame(`battle/drop/ball_${kind}`) });
  plainPrefab(`uiprefab/propball/${name}`, { name, size: [120, 120], components: [picture] });
}
