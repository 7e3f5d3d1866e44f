/*
 * Lays out the window in which a class is chosen and the full-screen scene that plays a class
 * change. The window holds two bodies, one for picking among three weapons and one for picking
 * between two successors of the present class, and the second starts hidden. Further down, the
 * skill text and the awakening note also share a place, as do the two buttons, each pair with one
 * half hidden at the start. Code that shows one half must therefore hide the other.
 */
import { FactionTransferAnim } from "../../../../src/features/classes/transfer/FactionTransferAnim.ts";
import { FactionTransferView } from "../../../../src/features/classes/transfer/FactionTransferWindow.ts";
import { box, column, label, panel, piece, prefab, row, screen, sprite } from "../../../prefabs/vocabulary/index.ts";
import { type Part, square } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";
import { ATLAS, asGroup, caption, PASSIVES, SkillCell, skillRow, skillTexts } from "./cells.ts";

type Words = Builders<typeof FactionTransferView.fields>;

/**
 * The panel is 664 wide, which leaves 24 on either side.
 */
const INNER = 616;
/**
 * Two cards with a gap of 60 stand with their middles 92 + 30 = 122 to each side. The arrows of
 * the later choice are placed by that number.
 */
const CARD = { w: 184, h: 196 };

/**
 * The negative fill lets the frame reach 6 beyond the edges of its parent.
 */
const chosen = (name: string): Part => sprite(`${ATLAS}/chosen`, { fill: -6, name, hidden: true });

/**
 * Three toggles of 188 with two gaps of 20 take 604 of the 616, so a fourth weapon would not fit
 * in this row.
 */
function firstChoice(v: Words): Part {
  // The mark comes last among the parts, so its frame lies over the picture and the name.
  const card = (number: 1 | 2 | 3, weapon: string): Part => {
    const mark = chosen("CheckMark");
    const parts = [
      piece("boxNight", { fill: true }),
      piece("glow", { ...square(170), y: 20 }),
      sprite(`icon/gear/${weapon}`, { ...square(128), y: 20, name: `weapon${number}` }),
      v[`factionNameLabel${number}`].label("", { bottom: 18, w: 164, h: 30, size: 22 }),
      mark,
    ];
    return v[`factionToggle${number}`].marked({ w: 188, h: 240 }, parts, mark);
  };
  return v.transferNode1.column({ w: INNER, h: 310, gap: 18 }, [
    asGroup(row({ gap: 20 }, [card(1, "broadsword"), card(2, "wizard-staff"), card(3, "pocket-bow")])),
    row({ h: 32, gap: 0, live: true }, [
      label.rowTitle(text("特长", "特長", "Talent")),
      v.orientLabel.rowTitle("", { color: "good" }),
    ]),
  ]);
}

/**
 * What is passed in goes between the ground and the figure. The children have node names, not
 * fields, because three preview items use the same face.
 */
const face = (...behind: Part[]): Part[] => [
  piece("boxNight", { fill: true }),
  ...behind,
  sprite("", { ...square(156), y: 16, name: "showRole" }),
  label.label("", { bottom: 8, w: 164, h: 28, name: "factionNameLabel" }),
];

/** From the present class's foot to the card of a choice, which stands so far to the side. */
const fork = (picture: string, side: number, place: object): Part =>
  sprite(`${ATLAS}/${picture}`, { w: 140, h: 56, mirrored: side < 0, ...place });

/**
 * The present class stands above in the first preview item, and the two toggles below hold the
 * second and third, so a toggle's number is one less than its item's.
 */
function laterChoice(v: Words): Part {
  const choice = (toggle: Words["PreviewToggle1"], item: Words["factionPreviewItem2"], side: number): Part => {
    // The mark carries bright arrows that cover the dull ones. A card's middle is 122 to the side,
    // and 122 - 58 = 64 is where the dull fork stands; the row's top of 294 less 66 gives 228, the
    // top of the dull arrows. If the row, the gap or the card width changes, these offsets must
    // follow.
    const mark = box({ ...CARD, name: "Checkmark", hidden: true }, [
      fork("bg_jiantou6", side, { x: -58 * side, top: -66, name: "jiantou1" }),
      sprite(`${ATLAS}/bg_jiantou3`, { w: 24, h: 40, top: -46, name: "jiantou2" }),
    ]);
    // The mark sits inside the card, one level below the toggle, so that its offsets count from
    // the card.
    const card = item(CARD, [...face(box({ name: "awakenNode", y: 16, scale: 0.7 })), chosen("selectedNode"), mark]);
    return toggle.marked(CARD, [card], mark);
  };
  return v.transferNode2({ w: INNER, h: 536, hidden: true }, [
    box({ fill: true, ground: "boxNight" }, [
      box({ fill: 3, clip: 12 }, [sprite("scene/forest", { w: 612, h: 1088, y: 0, tint: "#A0A0C8" })]),
    ]),
    v.normal({ w: INNER, h: 56, top: 228 }, [
      sprite(`${ATLAS}/bg_jiantou1`, { w: 24, h: 62, top: -52 }),
      fork("bg_jiantou5", -1, { x: -64 }),
      fork("bg_jiantou5", 1, { x: 64 }),
    ]),
    box({ ...CARD, top: 6 }, [v.factionPreviewItem1({ ...CARD, scale: 0.9 }, face())]),
    asGroup(
      row({ w: INNER, h: CARD.h, top: 294, gap: 60, live: true }, [
        choice(v.PreviewToggle1, v.factionPreviewItem2, -1),
        choice(v.PreviewToggle2, v.factionPreviewItem3, 1),
      ]),
    ),
  ]);
}

prefab("uiprefab/FactionTransferView", FactionTransferView, (v) =>
  panel({ w: 664, live: true, title: v.titleLabel.title("", { w: 280, h: 48 }) }, [
    firstChoice(v),
    laterChoice(v),
    box({ w: INNER, h: 116, ground: "inset" }, [
      v.factionSkillItem.nested(SkillCell, { left: 16 }),
      v.skillInfo({ left: 116, w: 484, h: 90 }, skillTexts(v, 484)),
      v.awakenSkill({ left: 116, w: 484, h: 90, hidden: true }, [
        piece("arrowNext", { left: 6 }),
        v.awakenSkillItem.nested(SkillCell, { left: 60 }),
        label.strong(
          text("觉醒后，职业技能变得更强", "覺醒後，職業技能變得更強", "Your class skill awakens with you"),
          { left: 164, w: 316, h: 60, wrap: true, lines: "center" },
        ),
      ]),
    ]),
    column({ w: INNER, h: 130, gap: 4, ground: "inset" }, [caption(PASSIVES), v.passiveList(skillRow(5))]),
    box({ w: INNER, h: 70 }, [
      v.sureBtn.gold(text("就是它了", "就是它了", "That's me!"), { w: 280 }),
      v.goRuneBtn.green(text("去唤醒符文", "去喚醒符文", "Wake the runes"), { w: 280, hidden: true }),
    ]),
  ]),
);

// The figure stands between the two effect nodes: the first is drawn behind it and the second in
// front. The solid backdrop comes first, under all three.
prefab("uiprefab/FactionTransferAnim", FactionTransferAnim, (v) =>
  screen({}, [
    v.blockBg({ w: 900, h: 1800, solid: true }, [
      sprite("scene/forest", { w: 1080, h: 1920, y: 170, tint: "#585880" }),
    ]),
    v.anim1({ y: 20 }),
    v.role({ y: -170, scale: 1.5 }),
    v.anim2({ y: 20 }),
  ]),
);
