import { texts } from "../../rows.ts";

// The treasure box, its automatic opening and the equipment that it spits out.
texts({
  6111: ["打开后获得以下全部物品", "打開後獲得以下全部物品", "Holds all of these"],
  6112: ["打开后可能获得以下物品", "打開後可能獲得以下物品", "May hold one of these"],
  6113: ["打开后任选一种", "打開後任選一種", "Pick one of these"],
  900000300: ["加速时间：%s", "加速時間：%s", "Speed-up: %s"],
  900000306: ["已满级", "已滿級", "Max"],
  900000308: [
    "主角%s级、宝箱%s级、开服第%s天起，可开出%s装备",
    "主角%s級、寶箱%s級、開服第%s天起，可開出%s裝備",
    "From hero level %s, box level %s and server day %s: %s gear",
  ],
  900000314: ["%s级解锁", "%s級解鎖", "Opens at Lv.%s"],
  900000400: [
    "新装备比身上的更强，真的要卖掉吗？宝箱会伤心的。",
    "新裝備比身上的更強，真的要賣掉嗎？寶箱會傷心的。",
    "The new piece is stronger than yours. Sell it all the same? The box will be hurt.",
  ],
  900000401: [
    "身上的装备更强，真的要换上新的吗？",
    "身上的裝備更強，真的要換上新的嗎？",
    "The piece that you wear is stronger. Put on the new one all the same?",
  ],
  900000402: [
    "里面有比身上更强的装备，全部卖掉吗？",
    "裡面有比身上更強的裝備，全部賣掉嗎？",
    "Some of these are stronger than what you wear. Sell them all?",
  ],
  900000403: ["开出了你想要的装备！", "開出了你想要的裝備！", "The box found what you wanted!"],
  900000404: [
    "胡萝卜吃完了，宝箱拒绝张嘴",
    "胡蘿蔔吃完了，寶箱拒絕張嘴",
    "Out of carrots. The box won't open its mouth.",
  ],
  900000405: ["外观：随装备", "外觀：隨裝備", "Look: as worn"],
  900000406: ["外观：已自选", "外觀：已自選", "Look: your own"],
  900000508: ["不限", "不限", "Any"],
  900000509: ["%s及以上", "%s及以上", "%s or better"],
  900000510: ["等级达到%s才能一次开这么多", "等級達到%s才能一次開這麼多", "That many takes level %s"],
  900000517: [
    "挑战书已经装满了，先去竞技场用掉一些吧？",
    "挑戰書已經裝滿了，先去競技場用掉一些吧？",
    "Your pockets are full of challenges. Use some in the arena first?",
  ],
  900000518: ["挑战书满了，宝箱先歇一歇", "挑戰書滿了，寶箱先歇一歇", "Full of challenges. The box takes a break."],
  900000521: [
    "快开宝箱是特权卡的本事，去看看吗？",
    "快開寶箱是特權卡的本事，去看看嗎？",
    "Only a privilege card makes the box eat faster. Take a look?",
  ],
  900000524: ["永久有效", "永久有效", "Permanent"],
  900000525: ["%s到期", "%s到期", "Until %s"],
  900000526: [
    "宝箱正忙着吃，先停下自动开箱",
    "寶箱正忙著吃，先停下自動開箱",
    "The box is eating. Stop the automatic opening first.",
  ],
  900000527: ["宝箱吐出了", "寶箱吐出了", "The box also spat out"],
  900000533: ["未开通", "未開通", "Locked"],
  900000534: ["已开通", "已開通", "Active"],
  900000535: [
    "自动开箱需要特权卡，或者一根不知疲倦的手指。去看看特权吗？",
    "自動開箱需要特權卡，或者一根不知疲倦的手指。去看看特權嗎？",
    "Automatic opening takes a privilege card, or a tireless finger. See the cards?",
  ],
});
