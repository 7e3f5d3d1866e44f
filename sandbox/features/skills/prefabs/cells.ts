// The cells of both collections. A skill sits in a ring and a partner in a square; all else is the same.
import { PartnerPlanItem, SkillPlanItem } from "../../../../src/features/skills/plans/PlanItem.ts";
import { PartnerPlanItemItem, SkillPlanItemItem } from "../../../../src/features/skills/plans/PlanItemItem.ts";
import { PartnerPlanTitleItem, SkillPlanTitleItem } from "../../../../src/features/skills/plans/PlanTitleItem.ts";
import { PartnerItem, SkillItem } from "../../../../src/features/skills/screen/CollectionItem.ts";
import { RING, SQUARE } from "../../../prefabs/common/cells.ts";
import { box, label, piece, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import { type Part, type Place, square } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/** The frame once more, dark, with a padlock on it. */
const locked = (frame: string, size: number, opacity = 255): Part[] => [
  sprite(frame, { ...square(size), opacity, tint: "#5A4E44" }),
  sprite("icon/emoji/locked", square(Math.round(size * 0.42))),
];

/** A small round sign at the upper right corner, with room for a finger. */
const corner = { w: 48, h: 48, right: -6, top: -4 } as const;
/**
 * An array, because a button takes its children as a list, even when there is one.
 */
const sign = (name: "plus" | "minus"): Part[] => [piece(name, { scale: 0.85 })];

/**
 * The builders are typed by the partner's fields, yet SkillCell passes those of SkillItem, so a
 * field used here has to exist in both classes. The lock's frame has an opacity of 165 out of 255,
 * which lets the icon show through, and its padlock measures 44 (104 * 0.42, rounded). The plus
 * and the minus share one corner: if both were shown, the minus would cover the plus.
 */
const listCell = (v: Builders<typeof PartnerItem.fields>, frame: string) =>
  box({ w: 120, h: 142 }, [
    v.clickBtn(square(104, { top: 6 }), [
      v.qualityBorderSprite(frame, square(104)),
      v.iconSprite("", square(64, { y: 3 })),
      v.lockNode(square(104), locked(frame, 104, 165)),
      v.levelLabel.number("", { bottom: 2, size: 19 }),
      v.isPutOnSprite.piece("tick", { left: -2, top: 0 }),
    ]),
    v.progressBar.blue({ w: 104, h: 26, bottom: 4, text: v.progressLabel.number("", { size: 17, w: 76, h: 22 }) }),
    v.strengthenSprite.piece("arrowUp", { right: -2, bottom: 4 }),
    v.putOnBtn(corner, sign("plus")),
    v.putOffBtn(corner, sign("minus")),
  ]);

/**
 * The result is kept because the collection screen nests this cell in its list. Where a call below
 * drops its result, the prefab is there for its path alone.
 */
export const SkillCell = prefab("uiprefab/SkillItem", SkillItem, (v) => listCell(v, RING));
export const PartnerCell = prefab("uiprefab/PartnerItem", PartnerItem, (v) => listCell(v, SQUARE));

/**
 * The filled, the empty and the locked look lie on the same square, in that order, so the lock
 * covers the other two. Five slots of 116 with four gaps of 10 take exactly the 620 of the strip
 * in the collection screen; a wider slot needs a wider strip. The button's top of -8 must come
 * after the spread of `corner`, or the -4 from there would win.
 */
const slot = (v: Builders<typeof PartnerPlanTitleItem.fields>, frame: string) =>
  box({ w: 116, h: 112 }, [
    v.slotBtn(square(104), [
      v.borderSprite(frame, square(104)),
      v.infoNode(square(104), [
        v.iconSprite("", square(64, { y: 3 })),
        v.levelLabel.number("", { bottom: 2, size: 19 }),
      ]),
      v.addNode(square(104), [label.number("+", { size: 54, y: 2, opacity: 170 })]),
      v.lockNode(square(104), locked(frame, 104)),
    ]),
    v.slotOffBtn({ ...corner, top: -8 }, sign("minus")),
  ]);

prefab("uiprefab/SkillPlanTitleItem", SkillPlanTitleItem, (v) => slot(v, RING));
prefab("uiprefab/PartnerPlanTitleItem", PartnerPlanTitleItem, (v) => slot(v, SQUARE));

/**
 * The slot as it appears in the list of plans, without buttons of its own. Five of them take 380
 * of the 420 that planRow gives to slotContent, which leaves 40 for the gaps. The padlock comes
 * out at 32 here.
 */
const smallSlot = (v: Builders<typeof PartnerPlanItemItem.fields>, frame: string) =>
  box(square(76), [
    v.borderSprite(frame, square(76)),
    v.iconSprite("", square(46, { y: 3 })),
    v.levelLabel.small("", { bottom: 1 }),
    v.lockNode(square(76), locked(frame, 76)),
  ]);

prefab("uiprefab/SkillPlanItemItem", SkillPlanItemItem, (v) => smallSlot(v, RING));
prefab("uiprefab/PartnerPlanItemItem", PartnerPlanItemItem, (v) => smallSlot(v, SQUARE));

/** The round buttons beside a plan's name. */
export const tool = (emoji: string): [Place, Part[]] => [
  square(56),
  [piece("functionRing", { scale: 0.88 }), sprite(`icon/emoji/${emoji}`, square(30))],
];

/** Plans can't be shared yet: the button would only say so. */
export const noShare: Place = { ...square(56), right: 0, hidden: true };

/**
 * `place` is spread last, so a caller can move the box or change its size and ground. In a row it
 * can be left out, as the row sets the position.
 */
export const planNumber = (number: Part, place: Place = {}): Part =>
  box({ ...square(44), ground: "boxMoss", ...place }, [number]);

/**
 * switchBtn and currentMark are laid over the same lower right corner, so a plan should show one
 * of them at a time. `tools` go between the pencil and the hidden share button. slotContent starts
 * without children; its height of 76 is that of a smallSlot, and the two have to change together.
 */
const planRow = (v: Builders<typeof PartnerPlanItem.fields>, tools: Part[]): Part =>
  box({ w: 632, h: 150, ground: "row" }, [
    planNumber(v.planIdLabel.number("", { size: 24 }), { left: 16, top: 12 }),
    v.planNameLabel.rowTitle("", { left: 72, top: 19, w: 300, h: 30 }),
    row({ right: 14, top: 6, gap: 0 }, [v.renameBtn(...tool("pencil")), ...tools, v.sharePlanBtn(noShare)]),
    v.slotContent.row({ left: 16, bottom: 12, w: 420, h: 76, justify: "start", live: true }, []),
    v.switchBtn.green(text("使用", "使用", "Use"), { size: "small", right: 20, bottom: 22 }),
    v.currentMark({ right: 26, bottom: 24, w: 116, h: 48 }, [
      piece("stamp", { fill: true, angle: 7 }),
      label.strong(text("使用中", "使用中", "In use"), { size: 21, angle: 7, color: "good" }),
    ]),
  ]);

// The delays button is made here, where `v` has the fields of SkillPlanItem. planRow knows just
// the partner's fields and takes the finished button as a part.
prefab("uiprefab/SkillPlanItem", SkillPlanItem, (v) => planRow(v, [v.delaysBtn(...tool("stopwatch"))]));
prefab("uiprefab/PartnerPlanItem", PartnerPlanItem, (v) => planRow(v, []));
