/*
 * Registers the chat's emojis as rows of the Emoji table when the module is loaded. A single list
 * holds the picture names with their words in three languages, and an entry's place in it decides
 * its id.
 */
import { rows, text } from "../../rows.ts";

// The picture, and what the last line of the chat on the main screen calls it. The chat numbers them from 1 to 24.
const emojis: [picture: string, cn: string, tc: string, en: string][] = [
  ["grinning-face-with-big-eyes", "哈哈", "哈哈", "Haha"],
  ["face-with-tears-of-joy", "笑哭", "笑哭", "So funny"],
  ["smiling-face-with-heart-eyes", "喜欢", "喜歡", "Love it"],
  ["smiling-face-with-sunglasses", "得意", "得意", "Cool"],
  ["face-blowing-a-kiss", "飞吻", "飛吻", "Kiss"],
  ["thinking-face", "思考", "思考", "Hmm"],
  ["smirking-face", "坏笑", "壞笑", "Smirk"],
  ["face-with-rolling-eyes", "白眼", "白眼", "Oh well"],
  ["grinning-face-with-sweat", "尴尬", "尷尬", "Phew"],
  ["face-screaming-in-fear", "吓坏了", "嚇壞了", "Eek"],
  ["loudly-crying-face", "大哭", "大哭", "Waah"],
  ["angry-face", "生气", "生氣", "Grr"],
  ["sleeping-face", "睡着了", "睡著了", "Zzz"],
  ["zany-face", "搞怪", "搞怪", "Silly"],
  ["knocked-out-face", "晕倒", "暈倒", "Knocked out"],
  ["partying-face", "庆祝", "慶祝", "Party"],
  ["thumbs-up", "赞", "讚", "Well done"],
  ["clapping-hands", "鼓掌", "鼓掌", "Bravo"],
  ["folded-hands", "拜托", "拜託", "Please"],
  ["red-heart", "爱心", "愛心", "Heart"],
  ["broken-heart", "心碎", "心碎", "Heartbroken"],
  ["carrot", "胡萝卜", "胡蘿蔔", "Carrot"],
  ["snail", "我在路上", "我在路上", "On my way"],
  ["flexed-biceps", "加油", "加油", "You can do it"],
];

// The index starts at 0, so the first face gets id 1 and the carrot, at index 21, gets 22. Add new
// entries at the end: one put in the middle would shift the id of every entry after it.
rows(
  "Emoji",
  emojis.map(([pathName, ...name], index) => ({ id: index + 1, pathName, nameId: text(...name) })),
);
