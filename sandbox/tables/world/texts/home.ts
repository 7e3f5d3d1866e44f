import { texts } from "../../rows.ts";

// The home: its places, the farm, the mine and research.
texts({
  900002101: ["研究所", "研究所", "Institute"],
  900002102: ["矿洞", "礦洞", "Mine"],
  900002103: ["祭台", "祭台", "Altar"],
  900002104: ["农场", "農場", "Farm"],
  900002105: ["停车场", "停車場", "Car park"],
  900002106: ["随从", "隨從", "Retainers"],
  900003502: ["加速", "加速", "Speed up"],
  900003503: ["研究", "研究", "Research"],
  900003504: ["已满级", "已滿級", "Max level"],
  900005700: ["农场建筑加成", "農場建築加成", "Farm building bonus"],
  900005701: ["收获产量", "收穫產量", "Yield"],
  900005702: ["普通种子上限", "普通種子上限", "Plain seeds held"],
  900020140: ["直线开挖", "直線開挖", "Straight down"],
  900020142: ["择优开挖", "擇優開挖", "Best first"],
  900020148: ["至少要有%s件工具才能自动挖矿", "至少要有%s件工具才能自動挖礦", "Automatic digging takes %s tools"],
  900020149: [
    "用“%s”自动挖矿？工具会一直用到见底。",
    "用「%s」自動挖礦？工具會一直用到見底。",
    "Dig by “%s”? It goes on until the tools run out.",
  ],
  900020150: [
    "挖到10000米，或开通矿工特权后，才能自动挖矿",
    "挖到10000米，或開通礦工特權後，才能自動挖礦",
    "Dig to 10000 m or own the miner's card first",
  ],
  900020151: ["挖矿目标奖励", "挖礦目標獎勵", "Digging goal"],
});
