/*
 * Registers the three dialogs that open over the card: a new name, another gender and a gift code.
 * All go through `overCard`, which supplies the dark ground, the panel and the button that
 * confirms. The two that may cost something add the fee line themselves. Texts are handled as ids,
 * which is why the helpers take numbers.
 */
import { BaseInfoChangeGender } from "../../../../src/game/common/card/BaseInfoChangeGender.ts";
import { BaseInfoChangeName } from "../../../../src/game/common/card/BaseInfoChangeName.ts";
import { BaseInfoGiftCode } from "../../../../src/game/common/card/BaseInfoGiftCode.ts";
import type { paidFields, panelFields } from "../../../../src/game/common/card/CardPanel.ts";
import { box, label, panel, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component, type Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/**
 * Also read by the card's own page, so signs and names agree in both places.
 */
export const GENDERS = {
  man: { sign: "ui/card/man", name: text("男生", "男生", "Boy") },
  woman: { sign: "ui/card/woman", name: text("女生", "女生", "Girl") },
} as const;

/**
 * The default label of the confirming button, which the gift code dialog replaces with its own.
 */
const CONFIRM = text("确定", "確定", "OK");

/** It hangs below the card and not below the screen, so its dark is made larger than any screen. */
const overCard = (v: Builders<typeof panelFields>, title: number, parts: Part[], confirm = CONFIRM): Part =>
  box({ w: 720, h: 1280 }, [
    v.BtnMask.piece("dim", { w: 1200, h: 2400 }),
    panel({ w: 560, live: true, gap: 18, padding: [24, 62, 24, 32], title }, [...parts, v.BtnOK.gold(confirm)]),
  ]);

const hint = (id: number): Part => label.text(id, { w: 480, h: 30, size: 21 });

/**
 * Kept out of `overCard` because it needs the paid fields, which the gift code dialog does not
 * use.
 */
const cost = (v: Builders<typeof paidFields>): Part =>
  v.CurrencyContent.row({ h: 40, gap: 8 }, [
    label.strong(text("手续费", "手續費", "Fee"), { size: 22 }),
    v.CurrencyIcon("", { w: 36, h: 36 }),
    v.CurrencyNum.heading(""),
  ]);

prefab("uiprefab/BaseInfoChangeName", BaseInfoChangeName, (v) =>
  overCard(v, text("改个名字", "改個名字", "A new name"), [
    hint(
      text(
        "最多八个字，再长蜗牛记不住。",
        "最多八個字，再長蝸牛記不住。",
        "Eight letters at most. Snails forget the rest.",
      ),
    ),
    v.InputStr({ w: 440, h: 64, maxLength: 24, placeholder: text("输入新名字", "輸入新名字", "A new name") }),
    cost(v),
  ]),
);

prefab("uiprefab/BaseInfoChangeGender", BaseInfoChangeGender, (v) => {
  // Pairs a toggle with its sign and name. The first pair is the one checked at the start, so the
  // order matters.
  const choices = [
    [v.MaleToggle, GENDERS.man],
    [v.FemaleToggle, GENDERS.woman],
  ] as const;
  const group = row(
    { h: 72, gap: 16 },
    choices.map(([toggle, { name, sign }], index) => {
      // `index === 0` checks exactly one choice. Two choices of 224 and a gap of 16 take 464.
      const choice = toggle.choice(name, { w: 224, checked: index === 0 });
      choice.children.push(sprite(sign, { right: 20, w: 40, h: 40 }));
      return choice;
    }),
  );
  // Makes the choices exclude each other, so that checking one clears the other.
  group.components.push(component("ToggleGroup"));
  return overCard(v, text("修改性别", "修改性別", "Boy or girl"), [
    hint(text("橡果帽是均码，不用换。", "橡果帽是均碼，不用換。", "The acorn cap fits either way.")),
    group,
    cost(v),
  ]);
});

// Passes no fee line, and a fourth argument for the button's label.
prefab("uiprefab/BaseInfoGiftCode", BaseInfoGiftCode, (v) =>
  overCard(
    v,
    text("兑换码", "兌換碼", "Gift code"),
    [
      sprite("icon/emoji/wrapped-gift", { w: 96, h: 96 }),
      hint(text("对上暗号，就有礼物。", "對上暗號，就有禮物。", "Say the word and get a present.")),
      v.InputStr({ w: 440, h: 64, maxLength: 32, placeholder: text("输入兑换码", "輸入兌換碼", "Your code") }),
    ],
    text("兑换", "兌換", "Redeem"),
  ),
);
