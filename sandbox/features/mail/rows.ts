/*
 * Defines the letters the server can send by number, with their titles and texts in three
 * languages. A mail then carries just the number as its configId and the values for the
 * placeholders, and the wording is looked up in MailConfig. The last entry adds a translated
 * saying that isn't a letter. Enum and rows belong together: a new letter needs a number in the
 * one and a row with that id in the other.
 */
import { rows, sayings, text } from "../../tables/rows.ts";

/** Letters that the server writes by a template. */
export enum Letter {
  WELCOME = 1,
  ARENA = 2,
  REFUND = 3,
  SPRINT = 49,
  /**
   * From here on the letters have no placeholders, so their mails need no contentParam.
   */
  SNAIL = 901,
  FEEDING = 902,
  RACE = 903,
  POST_OFFICE = 904,
  LOST_AND_FOUND = 905,
}

// Every %s takes the next value of the mail's contentParam. The welcome letter has one, the
// player's name, and the arena letter two, the fights and then the time. All three languages must
// therefore keep the same number of placeholders in the same order.
rows("MailConfig", [
  {
    id: Letter.WELCOME,
    nameId: text("欢迎加入远征队", "歡迎加入遠征隊", "Welcome to the expedition"),
    descId: text(
      "%s，你好：\n\n你的蜗牛已经喂饱，橡果帽也缝好了。出发前请检查背包，松鼠们最近特别热心。\n\n祝旅途平安。\n蘑菇村村长",
      "%s，你好：\n\n你的蝸牛已經餵飽，橡果帽也縫好了。出發前請檢查背包，松鼠們最近特別熱心。\n\n祝旅途平安。\n蘑菇村村長",
      "Dear %s,\n\nyour snail is fed and your acorn cap is mended. Check your bag before you leave: the squirrels have been very helpful lately.\n\nSafe travels,\nthe mayor of Mushroom Village",
    ),
  },
  {
    id: Letter.ARENA,
    nameId: text("竞技场结算", "競技場結算", "Arena results"),
    descId: text(
      "今天你一共打赢了 %s 场，最后一场用了 %s。裁判说他全程没有睡着。",
      "今天你一共打贏了 %s 場，最後一場用了 %s。裁判說他全程沒有睡著。",
      "You won %s fights today; the last one took %s. The referee says he was awake all the time.",
    ),
  },
  {
    id: Letter.REFUND,
    nameId: text("维护补偿：服务器出门遛弯了", "維護補償：伺服器出門遛彎了", "Sorry: the server went for a walk"),
    descId: text(
      "它已经回来了，还捡了些东西给你。",
      "它已經回來了，還撿了些東西給你。",
      "It is back, and it found some things for you.",
    ),
  },
  {
    id: Letter.SNAIL,
    nameId: text("你的蜗牛寄来一封去年的信", "你的蝸牛寄來一封去年的信", "A letter from your snail"),
    descId: text("我快到了。\n\n——你的蜗牛", "我快到了。\n\n——你的蝸牛", "I am nearly there.\n\nYour snail"),
  },
  {
    id: Letter.FEEDING,
    nameId: text("关于禁止喂食宝箱的通知", "關於禁止餵食寶箱的通知", "Do not feed the box"),
    descId: text(
      "它说它没有吃过早饭。它每天都这么说。",
      "它說它沒有吃過早飯。它每天都這麼說。",
      "It says it has had no breakfast. It says so every day.",
    ),
  },
  {
    id: Letter.RACE,
    nameId: text("蜗牛竞速赛报名", "蝸牛競速賽報名", "Enter the snail race"),
    descId: text(
      "去年的比赛还没有结束，今年的报名已经开始。",
      "去年的比賽還沒有結束，今年的報名已經開始。",
      "Last year's race is still going on, but you can enter this year's.",
    ),
  },
  {
    id: Letter.POST_OFFICE,
    nameId: text("松鼠邮局搬家了", "松鼠郵局搬家了", "The squirrel post has moved"),
    descId: text(
      "新地址：原来那棵树，往上两个树洞。",
      "新地址：原來那棵樹，往上兩個樹洞。",
      "New address: the same tree, two holes up.",
    ),
  },
  {
    id: Letter.LOST_AND_FOUND,
    nameId: text("蘑菇村失物招领", "蘑菇村失物招領", "Lost and found"),
    descId: text(
      "捡到一顶橡果帽，里面还有半个橡果。请失主描述橡果。",
      "撿到一頂橡果帽，裡面還有半個橡果。請失主描述橡果。",
      "Found: an acorn cap with half an acorn in it. The owner is asked to describe the acorn.",
    ),
  },
]);

// The key is the simplified Chinese text itself, so the list holds just the traditional and the
// English one.
sayings({
  过期邮件自动获取附件奖励: ["過期郵件自動取得附件獎勵", "Saved from expired mail"],
});
