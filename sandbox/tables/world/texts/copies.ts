import { texts } from "../../rows.ts";

// The expeditions: their lists, battles and the world boss.
texts({
  306: ["家族首领", "家族首領", "Family boss"],
  308: ["世界首领", "世界首領", "World boss"],
  356: [
    "客人不肯走。打得越狠，谢礼越多。",
    "客人不肯走。打得越狠，謝禮越多。",
    "The guest won't leave. The harder you hit, the more you get.",
  ],
  502: [
    "在时间内击败本层所有守塔者，即可登上下一层。",
    "在時間內擊敗本層所有守塔者，即可登上下一層。",
    "Beat all keepers of this floor in time, and the stairs open.",
  ],
  900000978: ["首通奖励", "首通獎勵", "First clear"],
  900000979: ["挑战", "挑戰", "Challenge"],
  900001457: ["挑战", "挑戰", "Challenge"],
  900003325: ["双倍奖励", "雙倍獎勵", "Double reward"],
  900003330: ["组队", "組隊", "Team up"],
  900003331: ["%s天后解锁", "%s天後解鎖", "Days to go: %s"],
  900003333: ["还没完成，再加把劲", "還沒完成，再加把勁", "Not done yet. Keep at it!"],
  900003334: ["日常", "日常", "Daily"],
  900003335: ["挑战", "挑戰", "Challenge"],
  900003336: ["协力", "協力", "Together"],
  900003337: ["使出全力，战斗吧！", "使出全力，戰鬥吧！", "Give it all you have!"],
  900003338: ["击败守塔者，再上一层楼！", "擊敗守塔者，再上一層樓！", "Beat the keeper and climb on!"],
  900005600: ["下一场：%s-%s", "下一場：%s-%s", "Next: %s-%s"],
  900005601: ["进行中：%s-%s", "進行中：%s-%s", "Now: %s-%s"],
  900005609: [
    "巨兽每天在固定时段醒来，每人独自迎战，次数有限。\n伤害越高，排名越靠前；活动结束后按排名发奖。\n奖励通过邮件送达，巨兽不负责配送。",
    "巨獸每天在固定時段醒來，每人獨自迎戰，次數有限。\n傷害越高，排名越靠前；活動結束後按排名發獎。\n獎勵透過郵件送達，巨獸不負責配送。",
    "The beast wakes at fixed hours. You face it alone, and only a few times.\nMore damage means a better rank, and a better reward afterwards.\nRewards come by mail. The beast doesn't deliver.",
  ],
  900005612: [
    "伤害每突破一个阶段，就能获得一份阶段礼物，由邮件送达。",
    "傷害每突破一個階段，就能獲得一份階段禮物，由郵件送達。",
    "Each mark that your damage passes earns a gift, sent by mail.",
  ],
  900005614: ["当前排名可获得", "當前排名可獲得", "For your rank"],
  900005615: ["巨兽还在睡觉，请勿喧哗", "巨獸還在睡覺，請勿喧譁", "The beast is asleep. Please keep quiet."],
  900005616: ["榜首：%s", "榜首：%s", "First: %s"],
  900005617: ["今天的挑战次数用完了", "今天的挑戰次數用完了", "No challenges left today"],
});
