/*
 * Words of the chat in Simplified Chinese, Traditional Chinese and English. The exported ids are
 * sent by the server in place of the words, so each client can show its own language.
 */
import { sayings, text } from "../../tables/rows.ts";

/**
 * The names between the hashes must be those that the server passes to `systemText`.
 */
export const HARVEST_NEWS = text(
  "##PLAYER_NAME## 今天拔了 ##NUMBER## 根胡萝卜，宝箱表示还不够。",
  "##PLAYER_NAME## 今天拔了 ##NUMBER## 根胡蘿蔔，寶箱表示還不夠。",
  "##PLAYER_NAME## pulled ##NUMBER## carrots today. The box says it isn't enough.",
);
export const FIND_NEWS = text(
  "##PLAYER_NAME## 从宝箱里开出了 ##NUMBER## 级的好东西！",
  "##PLAYER_NAME## 從寶箱裡開出了 ##NUMBER## 級的好東西！",
  "##PLAYER_NAME## got a splendid level ##NUMBER## piece out of the box!",
);
export const RACE_NEWS = text(
  "蜗牛竞速赛：##PLAYER_NAME## 暂列第 ##RANK## 名",
  "蝸牛競速賽：##PLAYER_NAME## 暫列第 ##RANK## 名",
  "Snail race: ##PLAYER_NAME## is number ##RANK##",
);
/**
 * Filled by position through `%s`, so it is sent with a plain `params` list and not through
 * `systemText`.
 */
export const BE_KIND = text(
  "欢迎来到%s号树洞，请文明发言。",
  "歡迎來到%s號樹洞，請文明發言。",
  "Welcome to tree hollow %s. Please be kind.",
);

// The key is the Simplified wording itself and must match it to the letter.
sayings({
  请输入聊天内容: ["請輸入聊天內容", "Write something first"],
  该频道暂未开放: ["該頻道暫未開放", "This channel isn't open yet"],
  此频道无法说话: ["此頻道無法說話", "This channel is for reading only"],
  语音功能暂未开启: ["語音功能暫未開啟", "Voice chat isn't available"],
});
