import { texts } from "../../rows.ts";

// The arena and its fund.
texts({
  900003205: ["挑战", "挑戰", "Challenge"],
  900003211: ["竞技场对决", "競技場對決", "Arena duel"],
  900003216: [
    "向对手递上挑战书，赢了就能拿到积分。\n每天和每周结算时，按排名发奖。\n挑战书会随时间恢复，也可以用钻石购买。\n对手不在家也没关系，他的影子会替他挨打。",
    "向對手遞上挑戰書，贏了就能拿到積分。\n每天和每週結算時，按排名發獎。\n挑戰書會隨時間恢復，也可以用鑽石購買。\n對手不在家也沒關係，他的影子會替他挨打。",
    "Hand a challenge to an opponent. Win, and you gain points.\nEvery day and every week the ranks are settled and rewarded.\nChallenges come back with time, or cost diamonds.\nThe opponent needn't be home: the shadow takes the beating.",
  ],
  900005807: [
    "打完定级赛，再来看天梯基金",
    "打完定級賽，再來看天梯基金",
    "The knight fund opens after your placement battles",
  ],
  900005810: ["解锁勇士基金", "解鎖勇士基金", "Unlock the warrior fund"],
  900005812: ["满溢宝箱", "滿溢寶箱", "Overflow chest"],
  900005813: [
    "在竞技场获得勇士积分，攒够就能领取一档奖励。\n解锁基金后，每一档还能多领一份。\n领完最后一档，多出来的积分会装进满溢宝箱。",
    "在競技場獲得勇士積分，攢夠就能領取一檔獎勵。\n解鎖基金後，每一檔還能多領一份。\n領完最後一檔，多出來的積分會裝進滿溢寶箱。",
    "Warrior points from the arena open one reward after another.\nWith the fund you take a second reward at every step.\nPoints beyond the last step fill the overflow chest.",
  ],
  900005815: ["天梯基金还没开放", "天梯基金還沒開放", "The knight fund isn't open yet"],
  900020064: ["距结算：", "距結算：", "Rewards in "],
  900020065: ["未上榜", "未上榜", "Not ranked"],
  900020066: ["还没有战斗记录，快去打一架", "還沒有戰鬥記錄，快去打一架", "No battles yet. Go and pick a fight."],
  900020067: ["当前排名：%s", "當前排名：%s", "Your rank: %s"],
  900020068: ["第%s名可获得以下奖励", "第%s名可獲得以下獎勵", "Rewards for rank %s"],
});
