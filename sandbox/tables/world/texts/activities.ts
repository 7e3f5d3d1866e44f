import { texts } from "../../rows.ts";

// Events, missions and signing in.
texts({
  900001012: ["活跃度+", "活躍度+", "Activity +"],
  900001701: ["第", "第", "Day"],
  900001702: ["天", "天", " "],
  900005202: ["剩余%s次", "剩餘%s次", "Turns left: %s"],
  900005203: ["转盘还在冒烟，等它凉一凉", "轉盤還在冒煙，等它涼一涼", "The wheel is still smoking. Let it cool down."],
  900005501: [
    "每次扭蛋消耗一枚扭蛋币。\n标有限定的奖品数量有限，扭到保底次数必得一件。\n累计次数越多，额外奖励越好；具体概率可在公示中查看。",
    "每次扭蛋消耗一枚扭蛋幣。\n標有限定的獎品數量有限，扭到保底次數必得一件。\n累計次數越多，額外獎勵越好；具體機率可在公示中查看。",
    "Each draw takes a capsule coin.\nLimited prizes run out. After a number of draws, one is certain.\nYour draws add up to extra rewards. The odds are listed in the window.",
  ],
  900006000: ["活动时间：", "活動時間：", "Dates: "],
  900006001: ["已补签次数：", "已補簽次數：", "Days made up: "],
  900006003: ["本月已全部签到", "本月已全部簽到", "Every day signed"],
  900006004: ["第%s天", "第%s天", "Day %s"],
  900006007: ["VIP%s", "VIP%s", "VIP %s"],
  900006009: [
    "达到 VIP%s 还能多领一份今天的奖励，\n去看看吗？",
    "達到 VIP%s 還能多領一份今天的獎勵，\n去看看嗎？",
    "VIP %s gets a second reward for this day. Take a look?",
  ],
  900006010: [
    "每天签到可领取当天的奖励，漏签可以花钻石补上。\n累计签到天数还有额外奖励，全勤奖最丰厚。\n每月一号重新开始。",
    "每天簽到可領取當天的獎勵，漏簽可以花鑽石補上。\n累計簽到天數還有額外獎勵，全勤獎最豐厚。\n每月一號重新開始。",
    "Sign in every day for its reward. Missed days can be made up with diamonds.\nDays add up to extra rewards. The best is for the whole month.\nOn the first of the month it all begins again.",
  ],
  900006011: ["%s天", "%s天", "%s days"],
  900006012: ["全勤", "全勤", "Full month"],
  900006014: [
    "花费 <img src='uiimage/item/%s' width=36 height=36/> x%s 补签一天吗？",
    "花費 <img src='uiimage/item/%s' width=36 height=36/> x%s 補簽一天嗎？",
    "Make up a day for <img src='uiimage/item/%s' width=36 height=36/> x%s?",
  ],
  900006400: [
    "投入后静候开奖，返还多少全看手气",
    "投入後靜候開獎，返還多少全看手氣",
    "Place your stake, then wait and hope",
  ],
  900006403: ["%s倍", "%s倍", "x%s"],
  900006408: [
    "活动期间可以投入一次。\n投入后会抽出一个返还倍率，\n活动结束时揭晓，并按倍率返还。\n提前刮开是不行的，宝箱盯着呢。",
    "活動期間可以投入一次。\n投入後會抽出一個返還倍率，\n活動結束時揭曉，並按倍率返還。\n提前刮開是不行的，寶箱盯著呢。",
    "You may place one stake during the event.\nWhen it ends, the ticket shows how many times your stake you get back.\nNo scratching before that. The box is watching.",
  ],
  900006410: ["已经投入了，安心等开奖", "已經投入了，安心等開獎", "Your stake is placed. Sit back and wait."],
  900006412: [
    "已投入，活动结束时揭晓倍率",
    "已投入，活動結束時揭曉倍率",
    "Placed. The payout is shown when the event ends.",
  ],
  900006413: ["投入%s份？投出去就不能反悔了。", "投入%s份？投出去就不能反悔了。", "Stake %s? You can't take it back."],
  900025600: ["已购 %s/%s", "已購 %s/%s", "Bought %s/%s"],
  900025601: [
    "每次寻宝消耗一枚寻宝令，奖池由本服玩家共享。\n奖品数量有限，寻宝达到保底次数必得一件限定奖品。",
    "每次尋寶消耗一枚尋寶令，獎池由本服玩家共享。\n獎品數量有限，尋寶達到保底次數必得一件限定獎品。",
    "Each hunt takes a treasure hunter's warrant. The pool belongs to your server.\nPrizes are limited. After a number of hunts, a limited one is certain.",
  ],
  900025602: [
    "每次寻宝消耗一枚寻宝令，奖池由全服玩家共享。\n奖品数量有限，寻宝达到保底次数必得一件限定奖品。",
    "每次尋寶消耗一枚尋寶令，獎池由全服玩家共享。\n獎品數量有限，尋寶達到保底次數必得一件限定獎品。",
    "Each hunt takes a treasure hunter's warrant. The pool belongs to all servers.\nPrizes are limited. After a number of hunts, a limited one is certain.",
  ],
  900025703: ["已完成 %s/%s", "已完成 %s/%s", "Done %s/%s"],
});
