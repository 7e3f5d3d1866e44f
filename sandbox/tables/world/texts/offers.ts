import { texts } from "../../rows.ts";

// Limited-time offers, recharges and sprint races.
texts({
  117301: [
    "通关越远，领取越多：达到一档，就能领取一档奖励。\n解锁基金后，每一档还能多领一份。\n前一阶段走完，才会开放下一阶段。",
    "通關越遠，領取越多：達到一檔，就能領取一檔獎勵。\n解鎖基金後，每一檔還能多領一份。\n前一階段走完，才會開放下一階段。",
    "The further you get, the more you claim, step by step.\nWith the fund you take a second reward at every step.\nThe next fund opens when you have finished the one before.",
  ],
  900001603: ["%s后结束", "%s後結束", "Ends in %s"],
  900003608: ["通关", "通關", "Clear "],
  900003609: ["限购：", "限購：", "Left: "],
  900003805: ["累计充值%s元", "累計儲值%s元", "Spend ¥%s in all"],
  900003806: [
    "活动期间累计充值达到指定金额，就能领取对应奖励。\n奖励请在活动结束前领取，过期会被宝箱吃掉。",
    "活動期間累計儲值達到指定金額，就能領取對應獎勵。\n獎勵請在活動結束前領取，過期會被寶箱吃掉。",
    "Each sum that your purchases reach during the event earns a reward.\nClaim it before the event ends, or the box will eat it.",
  ],
  900003807: [
    "活动期间每有一天充值，就算一天。\n天数达到要求即可领取奖励，不要求连续。",
    "活動期間每有一天儲值，就算一天。\n天數達到要求即可領取獎勵，不要求連續。",
    "Every day with a purchase during the event counts.\nClaim a reward for each number of days. They needn't be in a row.",
  ],
  900003809: ["累计充值%s天", "累計儲值%s天", "Days with a purchase: %s"],
  900003900: ["立即可领", "立即可領", "Now"],
  900003901: ["明天可领", "明天可領", "Tomorrow"],
  900003902: ["后天可领", "後天可領", "In two days"],
  900003903: ["价值：", "價值：", "Worth: "],
  900004002: ["%s后消失", "%s後消失", "Gone in %s"],
  900004003: [
    "恭喜通关%s！这份礼包只等你一会儿",
    "恭喜通關%s！這份禮包只等你一會兒",
    "You cleared %s! This pack won't wait long.",
  ],
  900005001: ["活动时间：", "活動時間：", "Dates: "],
  900005002: ["剩余时间：", "剩餘時間：", "Time left: "],
  900005010: [
    "活动期间，族人许愿越多，家族积分越高。\n结束后按家族排名发奖，族长另有一份。",
    "活動期間，族人許願越多，家族積分越高。\n結束後按家族排名發獎，族長另有一份。",
    "Members who pray at the altar earn points for the family.\nAfterwards, families are rewarded by rank, and their chiefs a little more.",
  ],
  900005011: [
    "活动期间许愿可得积分。\n完成每轮任务可领奖励，结束后按排名发奖。",
    "活動期間許願可得積分。\n完成每輪任務可領獎勵，結束後按排名發獎。",
    "Praying at the altar earns points.\nFinish the missions of each round. Afterwards, ranks are rewarded.",
  ],
  900005012: [
    "活动期间推进科技研究可得积分。\n完成每轮任务可领奖励，结束后按排名发奖。",
    "活動期間推進科技研究可得積分。\n完成每輪任務可領獎勵，結束後按排名發獎。",
    "Research earns points.\nFinish the missions of each round. Afterwards, ranks are rewarded.",
  ],
  900005013: [
    "活动期间培养圣物可得积分。\n完成每轮任务可领奖励，结束后按排名发奖。",
    "活動期間培養聖物可得積分。\n完成每輪任務可領獎勵，結束後按排名發獎。",
    "Upgrading relics earns points.\nFinish the missions of each round. Afterwards, ranks are rewarded.",
  ],
  900005014: [
    "活动期间召唤伙伴的次数就是你的成绩。\n完成每轮任务可领奖励，结束后按排名发奖。",
    "活動期間召喚夥伴的次數就是你的成績。\n完成每輪任務可領獎勵，結束後按排名發獎。",
    "Every partner that you summon counts.\nFinish the missions of each round. Afterwards, ranks are rewarded.",
  ],
  900005015: [
    "活动期间召唤技能的次数就是你的成绩。\n完成每轮任务可领奖励，结束后按排名发奖。",
    "活動期間召喚技能的次數就是你的成績。\n完成每輪任務可領獎勵，結束後按排名發獎。",
    "Every skill that you summon counts.\nFinish the missions of each round. Afterwards, ranks are rewarded.",
  ],
  900005016: [
    "活动期间收集和培养魂环可得积分。\n完成每轮任务可领奖励，结束后按排名发奖。",
    "活動期間收集和培養魂環可得積分。\n完成每輪任務可領獎勵，結束後按排名發獎。",
    "Soul rings earn points.\nFinish the missions of each round. Afterwards, ranks are rewarded.",
  ],
  900005017: [
    "活动期间培养坐骑可得积分，快慢不论。\n完成每轮任务可领奖励，结束后按排名发奖。",
    "活動期間培養坐騎可得積分，快慢不論。\n完成每輪任務可領獎勵，結束後按排名發獎。",
    "Training mounts earns points, however slow they are.\nFinish the missions of each round. Afterwards, ranks are rewarded.",
  ],
  900005018: [
    "活动期间闯过的关卡越多，评分越高。\n完成每轮任务可领奖励，结束后按排名发奖。",
    "活動期間闖過的關卡越多，評分越高。\n完成每輪任務可領獎勵，結束後按排名發獎。",
    "The more stages you clear, the higher your score.\nFinish the missions of each round. Afterwards, ranks are rewarded.",
  ],
  900005019: ["当前轮次：", "當前輪次：", "Round "],
  900005020: ["积分：", "積分：", "Points: "],
  900005021: ["召唤次数：", "召喚次數：", "Summons: "],
  900005022: ["评分：", "評分：", "Stages: "],
  900005103: ["免费领取（%s/%s）", "免費領取（%s/%s）", "Free (%s/%s)"],
});
