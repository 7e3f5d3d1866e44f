/*
 * Builds one prefab, uiprefab/ThemeView, from the words of the vocabulary: amounts and round
 * buttons at the top, a window with tabs, slots, bars, buttons and fields, and a bubble at the
 * lower edge. Parts written through v stand for fields of ThemeView, so names such as v.system and
 * v.automatic must match that class. Which words a field takes depends on its kind, as familyOf in
 * kinds.ts picks them by class. Texts and numbers are fixed samples, and no handlers are attached
 * here.
 */
import { ThemeView } from "../../src/debug/sample/SampleView.ts";
import { text } from "../tables/rows.ts";
import {
  amount,
  bar,
  box,
  bubble,
  button,
  check,
  column,
  dropDown,
  grid,
  input,
  label,
  option,
  options,
  panel,
  piece,
  prefab,
  row,
  screen,
  slot,
  sprite,
  tabs,
} from "./vocabulary/index.ts";

/**
 * The order matters: each name is an icon path under icon/, and its index also gives the quality
 * and the count. The weapon at index 0 gets quality 1 and no count, since 0 turns into an empty
 * text; the helmet gets quality 2 and "12", the ring quality 9 and "96". Nine names use up the
 * qualities 1 to 9 of a slot. In six columns they fill one row and half of the next.
 */
const things = ["weapon", "helmet", "mask", "armor", "gloves", "belt", "boots", "necklace", "ring"];

/** Every piece of the theme in one place, to look at when a window is written. */
prefab("uiprefab/ThemeView", ThemeView, (v) =>
  screen({ dim: "dim" }, [
    row({ top: 24, left: 24, gap: 24 }, [
      amount("icon/coin", "1.28M"),
      amount("icon/diamond", "12.3K"),
      button.round("icon/mail", "邮件"),
      button.round("icon/shop", "商城"),
    ]),
    panel({ w: 672, top: 124, title: "邮件", gap: 12, help: button.help() }, [
      tabs([v.system.tab("系统", { checked: true }), v.friends.tab("好友"), check.tab("家族")]),
      grid(
        { columns: 6, gap: 10, ground: "inset", padding: 12 },
        things.map((thing, index) =>
          slot(`icon/${thing}`, { w: 88, quality: index + 1, count: String(index * 12 || "") }),
        ),
      ),
      row({ gap: 20 }, [bar.hp({ text: "8,612 / 13.8K" }), bar.time({ h: 26 }), bar.blue({ h: 10, w: 120 })]),
      row({ gap: 20 }, [
        button.sign("minus"),
        v.amount({ progress: 0.4 }),
        button.sign("plus"),
        v.automatic({ open: true }),
        check("今日不再提示", { checked: true }),
      ]),
      row({ gap: 20 }, [
        button.gold("领取", { size: "small" }),
        button.green("强化", { size: "small" }),
        button.red("卸下", { size: "small" }),
        button.grey("已截止", { size: "small" }),
      ]),
      row({ gap: 44 }, [button.red("删除已读", { w: 270 }), button.gold("全部领取", { w: 270, icon: "icon/gift" })]),
      box({ w: 596, h: 44 }, [
        sprite("uiatlas/atlas_common/text_quality_4", { fill: true }),
        row({ fill: true, padding: [16, 0, 16, 0] }, [
          label.label(text("今日次数", "今日次數", "Tries today")),
          label.number("3/5", { color: "goodBright", grow: true }),
          sprite("icon/diamond", { w: 30, h: 30 }),
          label.number("1,280"),
        ]),
      ]),
      row({ gap: 20, align: "start" }, [
        input({ w: 300, string: "荷包蛋骑士" }),
        column({ gap: 2 }, [
          dropDown("史诗及以上"),
          options({}, [
            option("史诗及以上", { mark: piece("optionChosen") }),
            option("传说及以上", { sign: sprite("icon/lock", { w: 28, h: 28 }) }),
          ]),
        ]),
      ]),
    ]),
    bubble({ w: 590, bottom: 8, gap: 12 }, [
      row({ gap: 16 }, [
        slot("icon/weapon", { quality: 6, level: "Lv.38" }),
        column({ align: "start", gap: 4 }, [label.place("开罐者之剑"), label.night("传说 · 单手剑")]),
        sprite("icon/power", { w: 40, h: 40 }),
      ]),
      box({ h: 42 }, [label.night("攻击", { left: 16 }), label.number("+215", { right: 16, color: "goodBright" })]),
      button.gold("进入游戏", { size: "huge" }),
    ]),
  ]),
);
