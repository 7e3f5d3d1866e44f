import { texts } from "../../rows.ts";

// The ladder arena, across servers.
texts({
  900006308: [
    "天梯按赛季进行，对手来自各个服务器。\n先打完定级赛，就能得到段位。\n报名后进入排位赛：同组按积分排名，靠前的晋级，靠后的降级。\n每次挑战消耗一张天梯门票，赛季结束时按段位发奖。",
    "天梯按賽季進行，對手來自各個伺服器。\n先打完定級賽，就能得到段位。\n報名後進入排位賽：同組按積分排名，靠前的晉級，靠後的降級。\n每次挑戰消耗一張天梯門票，賽季結束時按段位發獎。",
    "The ladder runs in seasons, against heroes of all servers.\nYour placement battles give you a division.\nThen register: the best of each group move up, the last move down.\nA challenge takes a ladder ticket. Divisions are rewarded at the end of the season.",
  ],
  900006310: ["定级赛还剩 %s/%s 场", "定級賽還剩 %s/%s 場", "Placement battles left: %s/%s"],
  900006315: ["赛季剩余：%s", "賽季剩餘：%s", "Season ends in %s"],
  900006316: ["天梯门票 %s/%s", "天梯門票 %s/%s", "Ladder tickets %s/%s"],
  900006320: ["积分：%s", "積分：%s", "Points: %s"],
  900006321: ["上赛季排名：%s", "上賽季排名：%s", "Last season: %s"],
  900006322: [
    "购买次数用完了，门票也要睡觉",
    "購買次數用完了，門票也要睡覺",
    "No more tickets for sale. They need their sleep.",
  ],
  900006323: ["门票到手！", "門票到手！", "Tickets bought!"],
  900006327: ["天梯对决", "天梯對決", "Ladder duel"],
  900006329: [
    "这里是所有服务器的天梯排名。\n先比段位，再比积分，最后比谁的蜗牛更精神。",
    "這裡是所有伺服器的天梯排名。\n先比段位，再比積分，最後比誰的蝸牛更精神。",
    "The ladder of all servers.\nDivision comes first, then points, then the livelier snail.",
  ],
  900020069: ["暂无段位", "暫無段位", "No division"],
  900020070: ["赛季剩余", "賽季剩餘", "Time left"],
  900020071: ["赛季已结束", "賽季已結束", "Season over"],
  900020072: [
    "打完定级赛，这里就会有奖励",
    "打完定級賽，這裡就會有獎勵",
    "Finish your placement battles to see rewards here",
  ],
});
