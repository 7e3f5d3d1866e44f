/*
 * Registers three windows in which a number is chosen: for using an item, buying it, or turning it
 * into another. One function builds the common frame and binds the stepper and the confirming
 * button; each window hands it a title, a subject, an outcome and a caption. The stepper is
 * exported, so it can also be used outside this frame.
 */
import type { pickerFields } from "../../../src/game/common/pickers/CountPicker.ts";
import type { itemPickerFields } from "../../../src/game/common/pickers/ItemCountPicker.ts";
import { PropTransform } from "../../../src/game/common/pickers/PropTransform.ts";
import { UseProp2View } from "../../../src/game/common/pickers/UseProp2Window.ts";
import { UsePropView } from "../../../src/game/common/pickers/UsePropWindow.ts";
import { text } from "../../tables/rows.ts";
import { buttonInk } from "../../theme/theme.ts";
import { box, panel, piece, prefab, row } from "../vocabulary/index.ts";
import type { Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";
import type { Text } from "../vocabulary/texts.ts";
import { PropItemPrefab } from "./items.ts";

const WIDTH = 520;
const SURE = 900010001;

/**
 * The parts in which the windows differ. `title` may be a bound label, which the view can rewrite,
 * or a bare text id, as the exchange window gives.
 */
interface Picker {
  readonly title: Text;
  /** What is counted. */
  readonly subject: Part[];
  /** What comes of the count. */
  readonly outcome: Part;
  /**
   * The id of the text on the confirming button, not what the button does.
   */
  readonly action: number;
}

/**
 * The type asks for just five fields, `numLabel`, `addBtn1`, `addBtn10`, `subBtn1` and `subBtn10`,
 * so a view without the rest of the picker's fields can use it too. The row is 2 × 88 + 2 × 60 +
 * 170 and four gaps of 10, which is 506 wide.
 */
export function countStepper(
  v: Pick<Builders<typeof pickerFields>, "numLabel" | `${"add" | "sub"}Btn${1 | 10}`>,
): Part {
  const one = { w: 60, h: 60 } as const;
  const ten = { size: "small", w: 88 } as const;
  return row({ gap: 10, h: 60 }, [
    v.subBtn10.green("-10", ten),
    v.subBtn1(one, [piece("minus", { scale: 1.3 })]),
    box({ name: "bg_num", w: 170, h: 56, ground: "editBox" }, [v.numLabel.heading("", { size: 30, w: 150, h: 40 })]),
    v.addBtn1(one, [piece("plus", { scale: 1.3 })]),
    v.addBtn10.green("+10", ten),
  ]);
}

/**
 * The panel's 584 less 32 of padding at either side is 520, the width of the inset and of the
 * outcome line; change them together.
 */
function picker(v: Builders<typeof pickerFields>, { title, subject, outcome, action }: Picker): Part {
  return panel({ w: 584, gap: 22, padding: [32, 64, 32, 36], title }, [
    box({ w: WIDTH, h: 184, ground: "inset" }, subject),
    countStepper(v),
    outcome,
    v.sureButton.gold(v.sureButtonLabel.label(action, { size: 29, outline: buttonInk.gold }), { w: 226 }),
  ]);
}

const namedItem = (v: Builders<typeof itemPickerFields>): Part[] => [
  piece("glow", { w: 280, h: 160, y: 20 }),
  v.propItem.nested(PropItemPrefab, { y: 22 }),
  v.nameLabel.heading("", { bottom: 16, size: 24, w: 480, h: 34 }),
];

const line = { size: 22, w: WIDTH, h: 36 } as const;

prefab("uiprefab/UsePropView", UsePropView, (v) =>
  picker(v, {
    title: v.titleLabel.title("", { w: 220, h: 47 }),
    subject: namedItem(v),
    outcome: v.descLabel.strong(text("要用几个？", "要用幾個？", "How many?"), line),
    action: text("使用", "使用", "Use"),
  }),
);

prefab("uiprefab/UseProp2View", UseProp2View, (v) =>
  picker(v, {
    title: v.titleLabel.title(text("购买", "購買", "Buy"), { w: 220, h: 47 }),
    subject: namedItem(v),
    outcome: row({ gap: 8, h: 40 }, [v.icon("icon/diamond", { w: 40, h: 40 }), v.descLabel.heading("")]),
    action: text("购买", "購買", "Buy"),
  }),
);

// The cells are centred at 120 to either side and scaled to about 110, so their inner edges lie
// near -65 and 65. The three arrows, 22 apart, have to fit between those.
prefab("uiprefab/PropTransform", PropTransform, (v) =>
  picker(v, {
    title: text("材料转换", "材料轉換", "Exchange"),
    subject: [
      piece("glow", { w: 220, h: 170, x: 120 }),
      v.propItem.nested(PropItemPrefab, { x: -120, scale: 1.15 }),
      ...[-22, 0, 22].map((x) => piece("arrowNext", { x })),
      v.transformItem.nested(PropItemPrefab, { x: 120, scale: 1.15 }),
    ],
    outcome: v.descLabel.strong(text("要换几个？", "要換幾個？", "How many?"), line),
    action: SURE,
  }),
);
