/*
 * Builds the lower part of the main screen: a box panel with properties, equipment and the
 * treasure box, and above it the mission bar. `bottomNode` is the way in; it builds both halves
 * and wraps each in `held`, so they keep their edge distances when the node's size changes. The
 * helpers at the top give slot positions and the outlines that fill an empty slot. The view's
 * builders in `v` make the nodes that the game code reaches by field, and plain boxes and sprites
 * do the rest.
 */
import { text } from "../../tables/rows.ts";
import { PropItemPrefab } from "../common/items.ts";
import { box, label, piece, sprite } from "../vocabulary/index.ts";
import type { Part, Place } from "../vocabulary/part.ts";
import { held, type MainWords } from "./words.ts";

const SLOT = 82;
/**
 * The order matters: an outline's index decides both the slot's place in the grid and its name, so
 * index 0 becomes equipmentPart1.
 */
const worn = [
  ...["broadsword", "spartan-helmet", "domino-mask", "breastplate", "gloves"],
  ...["belt", "boots", "gem-necklace", "diamond-ring", "spell-book"],
];

/** The sunken place that shows until a widget stands there. */
const empty = (w: number, h: number, outline: string, ...more: Part[]): Part[] => [
  box({ name: "Empty", w, h, ground: "inset" }, [
    sprite(`icon/print_${outline}`, { w: w * 0.66, h: w * 0.66, y: more.length > 0 ? h * 0.08 : 0 }),
    ...more,
  ]),
];

/**
 * Scaled by 0.96, the height of 174 becomes about 167 and fits the 168 high layout.
 */
const tall = (x: number): Place => ({ x, y: 0, w: 108, h: 174, scale: 0.96 });
/**
 * Scaled by 0.88, a slot is about 67 high, so two slots set 70 apart, at y 35 and -35, do not
 * touch.
 */
const small = (x: number, y: number): Place => ({ x, y, w: 76, h: 76, scale: 0.88 });
/**
 * The name stands at the slot's foot. Passing it to `empty` also lifts the outline by 8% of the
 * height, about 14 for a tall slot, to make room.
 */
const named = (name: number): Part => label.strong(name, { bottom: 12, size: 22, w: 96, h: 28, color: "faint" });

function equipment(v: MainWords): Part {
  // Two rows of five, 90 apart across and 86 down. Index 0 lands at x -180, y 43; index 7 gives 7
  // % 5 = 2 and lands at x 0, y -43. The grid is 4 × 90 + 82 = 442 wide and 86 + 82 = 168 high,
  // exactly the size of equipmentLayout.
  const slots = worn.map((outline, index) =>
    box(
      {
        name: `equipmentPart${index + 1}`,
        x: ((index % 5) - 2) * 90,
        y: index < 5 ? 43 : -43,
        w: SLOT,
        h: SLOT,
      },
      empty(SLOT, SLOT, outline),
    ),
  );
  return box({ name: "EquipmentNode", top: 39, w: 680, h: 168 }, [
    box({ name: "EquipmentLayout", w: 680, h: 168 }, [
      v.mountNode(tall(-284), empty(108, 174, "snail", named(text("坐骑", "坐騎", "Mount")))),
      v.artifact(tall(284), empty(108, 174, "magic-lamp", named(text("神器", "神器", "Artifact")))),
      v.equipmentLayout({ w: 442, h: 168 }, slots),
      // They flank the treasure box, a storey lower.
      v.equipmentLayout2({ y: -173, w: 680, h: 140 }, [
        v.future(small(-302, 35), empty(76, 76, "feathered-wing")),
        v.future2(small(-302, -35), empty(76, 76, "padlock")),
        v.soul(small(302, 35), empty(76, 76, "ghost")),
        v.halidom(small(302, -35), empty(76, 76, "amphora")),
        v.magicNet({ ...small(-226, -34), hidden: true }),
      ]),
    ]),
  ]);
}

function properties(v: MainWords): Part {
  // Cells are 166 wide and 170 apart, so the fourth ends at 510 + 166 = 676, the width of the
  // parent. Name and value start empty.
  const line = (index: number, icon: string, name: MainWords["hpNameLabel"], value: MainWords["hpNumLabel"]): Part =>
    box({ left: index * 170, w: 166, h: 30, ground: "inset" }, [
      sprite(`uiimage/item/${icon}`, { left: 3, w: 26, h: 26 }),
      name.strong("", { left: 31, w: 62, h: 24, size: 18 }),
      value.rowTitle("", { right: 8, w: 64, h: 24, size: 19 }),
    ]);
  return box({ name: "UserPropertyNode", top: 4, w: 676, h: 30 }, [
    line(0, "hp", v.hpNameLabel, v.hpNumLabel),
    line(1, "atk", v.atkNameLabel, v.atkNumLabel),
    line(2, "def", v.defNameLabel, v.defNumLabel),
    line(3, "speed", v.speedNameLabel, v.speedNumLabel),
  ]);
}

const bottomView = (v: MainWords): Part =>
  v.bottomView({ top: 230, w: 720, h: 372, solid: true }, [
    piece("box", { top: -6, w: 704, h: 223 }),
    piece("boxNight", { top: 218, w: 704, h: 156 }),
    sprite("uiimage/main/clearing", { top: 224, w: 692, h: 144 }),
    properties(v),
    equipment(v),
    v.BoxNode({ top: 221, w: 520, h: 150 }, [
      box({ name: "Empty", w: 520, h: 150 }, [sprite("figure/treasureBox", { w: 126, h: 120, y: 9 })]),
    ]),
    v.userCombatAttributeBtn({ right: 92, top: 222, w: 48, h: 48 }, [
      piece("functionRing", { w: 40, h: 40 }),
      sprite("icon/emoji/magnifying-glass-tilted-left", { w: 26, h: 26 }),
    ]),
    v.switchPlanBtn.wood(text("方案", "方案", "Plans"), { size: "small", left: 100, top: 224, hidden: true }),
    v.effNode({ w: 0, h: 0 }),
  ]);

function missionBar(v: MainWords): Part {
  // Go and Claim share this place, so one can replace the other without moving; Claim starts
  // hidden.
  const face = { right: 10, w: 120, h: 54, y: -1 } as const;
  const gold = (name: number): Part =>
    box({ fill: true, ground: "buttonGoldSmall" }, [
      label.label(name, { size: 23, y: 2, w: 96, h: 30, outline: "#7A3C0C" }),
    ]);
  // The node's top edge lies at -360 + 600 = 240 above the screen's bottom, so this bar reaches
  // from 194 down to 122, while the box panel's top is only at 10.
  const bar = v.missionBtn({ top: 46, w: 704, h: 72, ground: "boxMoss" }, [
    v.missionPropItem.nested(PropItemPrefab, { x: -314, scale: 0.61 }),
    v.missionInfoRichText("", { left: 78, w: 486, h: 52, size: 20, lineHeight: 26, color: "cream" }),
    // The description's second line holds only the count.
    label.label(text("主线任务", "主線任務", "Main mission"), { right: 142, bottom: 10, size: 17, color: "gold" }),
    v.missionGo(face, [gold(text("前往", "前往", "Go"))]),
    v.missionClaim({ ...face, hidden: true }, [
      piece("glow", { w: 200, h: 96 }),
      gold(text("领取", "領取", "Claim")),
      piece("badge", { right: -6, top: -6 }),
    ]),
  ]);
  // Changes the last component that the missionBtn builder added. This must happen before `held`,
  // which pushes a component of its own and would then be the last one.
  Object.assign(bar.components.at(-1)!, { zoomScale: 0.985 });
  return bar;
}

/** With the margins of the hidden panel: only the mission bar shows. */
export const bottomNode = (v: MainWords): Part =>
  v.bottomNode({ bottom: -360, w: 720, h: 600 }, [held(bottomView(v)), held(missionBar(v))]);
