import { texts } from "../../rows.ts";

// Idle rewards, speed-up and power saving.
texts({
  900000800: ["在线奖励", "線上獎勵", "Idle loot"],
  900000801: ["已在线：", "已上線：", "Online for:"],
  900000802: ["离线奖励", "離線獎勵", "While you were away"],
  900000803: ["已离线：", "已離線：", "Away for:"],
  900000806: [
    "在线时，主角会一边打怪一边捡东西。\n攒满就不再增加，记得来拿。",
    "線上時，主角會一邊打怪一邊撿東西。\n攢滿就不再增加，記得來拿。",
    "While you are here, the hero picks things up as it fights.\nOnce its pockets are full it stops, so come and empty them.",
  ],
  900000807: [
    "你不在的时候，主角也没闲着。\n通关越多，捡得越快；攒满就不再增加。",
    "你不在的時候，主角也沒閒著。\n通關越多，撿得越快；攢滿就不再增加。",
    "The hero keeps busy while you are away.\nThe further you got, the faster it gathers, until its pockets are full.",
  ],
  900000808: ["%s/分钟", "%s/分鐘", "%s/min"],
  900000809: ["%s/分钟", "%s/分鐘", "%s/min"],
  900000810: ["已攒满", "已攢滿", "Full"],
  900000826: ["未加速", "未加速", "Not active"],
  900000827: ["开通这张特权卡，好处多多", "開通這張特權卡，好處多多", "This privilege card is still waiting for you"],
  900000828: ["这张特权卡正在生效", "這張特權卡正在生效", "This privilege card is active"],
  900000829: ["战斗加速", "戰鬥加速", "Speed-up"],
  900000830: ["特权加速", "特權加速", "Speed-up +"],
  900002301: ["省电时长：", "省電時長：", "Saving power for:"],
  900002302: ["挂机收益：", "掛機收益：", "Idle loot:"],
  900002303: ["无通关奖励", "無通關獎勵", "No stage rewards"],
});
