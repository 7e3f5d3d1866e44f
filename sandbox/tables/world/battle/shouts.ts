/*
 * Enters the lines that the hero and his partner call out, and keeps their ids by speaker.
 * Importing it adds the rows: the hero's get 1 to 4, the partner's 101 to 103.
 */
import { rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";

/** What one hears in between; the ids begin where the number says. */
export function shout(first: number, ...lines: Words[]): number[] {
  rows(
    "BattleShout",
    lines.map((words, index) => ({ id: first + index, nameId: text(...words) })),
  );
  // Must count exactly as the rows above do, or the ids would lead to other lines or none.
  return lines.map((_, index) => first + index);
}

export const shouts = {
  hero: shout(
    1,
    ["借过，借过！", "借過，借過！", "Coming through!"],
    ["蜗牛，加速！……好吧。", "蝸牛，加速！……好吧。", "Faster, snail! ... Never mind."],
    ["这顶帽子是正式的头盔。", "這頂帽子是正式的頭盔。", "This cap is an official helmet."],
    ["谁把路弄得这么长？", "誰把路弄得這麼長？", "Who made this path so long?"],
  ),
  partner: shout(
    101,
    ["我在帮忙！", "我在幫忙！", "I'm helping!"],
    ["有人带吃的了吗？", "有人帶吃的了嗎？", "Did anybody bring food?"],
    ["左边，不对，另一个左边。", "左邊，不對，另一個左邊。", "Left! The other left."],
  ),
};
