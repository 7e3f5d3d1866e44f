/*
 * Lays out the framework's dialogs, one prefab for each view. `dialog` gives the common frame,
 * while `title` and `answers` fill it for the views that have the shared dialog fields. The name
 * and language dialogs have fixed titles and buttons of their own instead. Where a frame differs,
 * its width stands after the spread of `dialog`, since the later value wins.
 */
import { ChangeInputeView } from "../../../src/framework/dialogs/ChangeInpute.ts";
import type { dialogFields } from "../../../src/framework/dialogs/DialogController.ts";
import { LanguageView } from "../../../src/framework/dialogs/Language.ts";
import { TipsView } from "../../../src/framework/dialogs/Tips.ts";
import { Tips2View } from "../../../src/framework/dialogs/Tips2.ts";
import { Tips3View } from "../../../src/framework/dialogs/Tips3.ts";
import { TipsInputView } from "../../../src/framework/dialogs/TipsInput.ts";
import { text } from "../../tables/rows.ts";
import { type ButtonColor, buttonInk } from "../../theme/theme.ts";
import { overgrown } from "../common/sparse.ts";
import { column, panel, prefab, row, scroll, sprite } from "../vocabulary/index.ts";
import { component, type Part } from "../vocabulary/part.ts";
import type { Builders } from "../vocabulary/prefab.ts";

/**
 * The builders for the shared fields, so that `title` and `answers` accept the `v` of each view
 * that has them.
 */
type DialogFields = Builders<typeof dialogFields>;

/** A dialog is as high as what it says. */
const dialog = { w: 568, live: true, gap: 30, padding: [32, 76, 32, 36] } as const;
/**
 * Equals both answer buttons with their gap, 226 + 36 + 226, and leaves 8 at each side of the 504
 * within the padding.
 */
const TEXT_WIDTH = 488;

/** The text of a button that the game sets, as large as one that stays. */
const inButton = (color: ButtonColor) => ({ size: 29, outline: buttonInk[color], w: 196, h: 38 });

const title = (v: DialogFields): Part => v.titleLabel.title("", { w: 240, h: 47 });

/** Refusal left, main action right; one alone stands in the middle. */
const answers = (v: DialogFields): Part =>
  row({ live: true, gap: 36, h: 70 }, [
    v.cancelButton.wood(v.cancelButtonLabel.label("", inButton("wood")), { w: 226 }),
    v.sureButton.gold(v.sureButtonLabel.label("", inButton("gold")), { w: 226 }),
  ]);

// The box against asking again has a fixed text and starts hidden.
prefab("uiprefab/TipsView", TipsView, (v) =>
  panel({ ...dialog, title: title(v) }, [
    v.contentLabel.heading("", { size: 24, w: TEXT_WIDTH, wrap: true, align: "center" }),
    v.noPrompt(900010037, { hidden: true }),
    answers(v),
  ]),
);

// The wider frame leaves 632 - 64 = 568 for the picture and the scrolling text, whose 522 stays
// clear of the padding.
prefab("uiprefab/Tips2View", Tips2View, (v) =>
  panel({ ...dialog, w: 632, title: title(v) }, [
    sprite("uiimage/dialog/rules", { w: 568, h: 150 }, [
      sprite("icon/emoji/open-book", { w: 84, h: 84, x: 110, y: -26, angle: 10 }),
    ]),
    overgrown(
      scroll({ w: 568, h: 300, ground: "inset", padding: [20, 18, 20, 18] }, [
        v.contentLabel.text("", { size: 21, w: 522, wrap: true, align: "left" }),
      ]),
      // Long rules run across the print.
      { opacity: 90 },
    ),
    answers(v),
  ]),
);

// Here the text beside the tick box is a bound label, so the view can set it, and the box isn't
// hidden at first.
prefab("uiprefab/Tips3View", Tips3View, (v) =>
  panel({ ...dialog, title: title(v) }, [
    v.contentText("", { size: 24, w: TEXT_WIDTH, align: "center", color: "strong", lineHeight: 36 }),
    v.noPrompt(v.noPromptLabel.text()),
    answers(v),
  ]),
);

prefab("uiprefab/TipsInputView", TipsInputView, (v) =>
  panel({ ...dialog, title: title(v) }, [v.input({ w: TEXT_WIDTH, h: 60 }), answers(v)]),
);

// A single button and no refusal, so `answers` isn't used.
prefab("uiprefab/ChangeInputeView", ChangeInputeView, (v) =>
  panel({ ...dialog, title: text("起个名字", "起個名字", "New name") }, [
    v.tipLabel.text("", { size: 21, w: TEXT_WIDTH, wrap: true, align: "center" }),
    v.inputEditBox({ w: TEXT_WIDTH, h: 60 }),
    v.enterBtn.gold(900010001, { w: 226 }),
  ]),
);

prefab("uiprefab/LanguageView", LanguageView, (v) => {
  // Each language is written in itself and not taken from the text table, so it can be read
  // whatever language is set.
  const choices = column({ gap: 10 }, [
    v.Language_0.choice("简体中文"),
    v.Language_1.choice("繁體中文"),
    v.Language_2.choice("English"),
  ]);
  // The group belongs on the column, the direct parent of the three choices.
  choices.components.push(component("ToggleGroup"));
  return panel({ ...dialog, w: 460, title: text("语言", "語言", "Language") }, [choices, v.BtnClose.close()]);
});
