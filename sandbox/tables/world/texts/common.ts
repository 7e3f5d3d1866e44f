import { texts } from "../../rows.ts";

// Short words and refusals that many windows share.
texts({
  900000001: ["无", "無", "None"],
  900000012: ["已免看广告，奖励直接给你", "已免看廣告，獎勵直接給你", "No ads for you. Here's the reward."],
  900000311: ["今日剩余 %s/%s", "今日剩餘 %s/%s", "%s/%s left today"],
  900003605: ["未达成", "未達成", "Not yet"],
  900003607: ["已结束", "已結束", "Ended"],
  900010005: ["正在筹备中，敬请期待", "正在籌備中，敬請期待", "Still being built. Please look forward to it."],
  900010006: [
    "放映员在换胶片，稍后再来",
    "放映員在換膠片，稍後再來",
    "The next ad isn't ready. Come back in a moment.",
  ],
  900010007: [
    "今天的次数用完了，明天再来吧",
    "今天的次數用完了，明天再來吧",
    "That's all for today. Come back tomorrow.",
  ],
  900010012: ["领取", "領取", "Claim"],
  900010013: ["已领取", "已領取", "Claimed"],
  900010014: ["%s不够了", "%s不夠了", "Not enough: %s"],
  900010015: ["拥有加成", "擁有加成", "Owned bonus "],
  900010016: ["已满级", "已滿級", "Max level"],
  900010017: ["Lv.%s", "Lv.%s", "Lv.%s"],
  900010018: ["已到塔顶", "已到塔頂", "Top of the tower"],
  900010021: ["通关奖励", "通關獎勵", "Stage reward"],
  900010022: ["免费", "免費", "Free"],
  900010023: ["去看看特权", "去看看特權", "See the perks"],
  900010029: ["钻石也不够买钥匙了", "鑽石也不夠買鑰匙了", "Not enough diamonds for a key either"],
  900010032: ["今天的奖励已经领过了", "今天的獎勵已經領過了", "You have had today's reward"],
  900010035: ["剩余时间：", "剩餘時間：", "Time left: "],
  900010036: ["￥", "￥", "¥"],
  900020007: ["等级", "等級", "Level"],
});
