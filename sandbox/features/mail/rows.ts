import { rows, text } from "../../tables/rows.ts";

/** Letters that the server writes by a template. */
export enum Letter {
  WELCOME = 1,
  ARENA = 2,
  REFUND = 3,
  SPRINT = 49,
}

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
]);
