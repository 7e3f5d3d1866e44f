/*
 * Enters two cards for sharing the game, each with a line in three languages and a banner of its
 * own.
 */
import { rows, text } from "../../rows.ts";

rows("Share", [
  {
    id: 1,
    nameId: text(
      "我的宝箱会吃胡萝卜，你的呢？",
      "我的寶箱會吃胡蘿蔔，你的呢？",
      "My treasure box eats carrots. What does yours do?",
    ),
    imageUrl: "uiimage/share/bg_banner_1",
  },
  {
    id: 2,
    nameId: text(
      "急！在线等！蜗牛跑太快怎么办？",
      "急！線上等！蝸牛跑太快怎麼辦？",
      "Urgent: how do I slow down a snail?",
    ),
    imageUrl: "uiimage/share/bg_banner_2",
  },
]);
