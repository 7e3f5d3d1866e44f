import { texts } from "../../rows.ts";

// Soul rings, the soul tower and the relics.
texts({
  900001106: ["暂无加成", "暫無加成", "No bonus yet"],
  900001108: ["拥有加成：生命、攻击、防御", "擁有加成：生命、攻擊、防禦", "Owned: health, attack, defence"],
  900001109: ["强化", "強化", "Upgrade"],
  900001110: ["装备", "裝備", "Equip"],
  900001111: ["去获取", "去獲取", "Find one"],
  900001112: [
    "还没有能放在这里的圣物，先去寻找一件吧",
    "還沒有能放在這裡的聖物，先去尋找一件吧",
    "You have no relic for this slot yet. Search for one.",
  ],
  900001113: ["已装备", "已裝備", "Equipped"],
  900001114: ["未拥有", "未擁有", "Not owned"],
  900001404: [
    "魂环戴在对应的槽位上才会发光，也才会给主角加属性。\n选一套融合配方，就能看到还差哪几枚。\n魂塔爬到一定的层数，会打开更多槽位。\n戴着的魂环不能分解，请放心。",
    "魂環戴在對應的槽位上才會發光，也才會給主角加屬性。\n選一套融合配方，就能看到還差哪幾枚。\n魂塔爬到一定的層數，會打開更多槽位。\n戴著的魂環不能分解，請放心。",
    "A soul ring shines, and helps the hero, only in its slot.\nPick a fusion to see which rings it still needs.\nFloors of the soul tower open more slots.\nRings that you wear can't be taken apart by accident.",
  ],
  900001421: ["附加属性", "附加屬性", "Extra stat"],
  900001427: [
    "保留原来的附加属性，放弃新的？",
    "保留原來的附加屬性，放棄新的？",
    "Keep the old extra stat and give up the new one?",
  ],
  900001428: [
    "换成新的附加属性，放弃原来的？",
    "換成新的附加屬性，放棄原來的？",
    "Take the new extra stat and give up the old one?",
  ],
  900001429: [
    "放入配方所需的两枚魂环，就能融合成新的魂环。\n融合时会得到一条附加属性，留旧的还是换新的，由你决定。",
    "放入配方所需的兩枚魂環，就能融合成新的魂環。\n融合時會得到一條附加屬性，留舊的還是換新的，由你決定。",
    "Put in the two rings that a fusion asks for to make a new one.\nFusion also rolls an extra stat. Keep the old one or take the new: it's up to you.",
  ],
  900001434: ["传说以下", "傳說以下", "Below Legendary"],
  900001435: ["%s及以下", "%s及以下", "Up to %s"],
  900001436: ["还没选魂环呢", "還沒選魂環呢", "Pick a soul ring first"],
  900001437: [
    "里面有高品质的魂环，真的要分解吗？",
    "裡面有高品質的魂環，真的要分解嗎？",
    "There are precious rings among these. Take them apart all the same?",
  ],
  900001446: [
    "魂环装不下了，先分解一些吧",
    "魂環裝不下了，先分解一些吧",
    "No room for more soul rings. Take some apart first.",
  ],
  900001455: [
    "魂塔要一层一层往上爬，没有电梯。\n每次挑战消耗一把魂塔钥匙，钥匙会随时间恢复。\n首次通过一层可得首通奖励，爬得越高，每日奖励越好。\n有些楼层会打开新的魂环槽位。",
    "魂塔要一層一層往上爬，沒有電梯。\n每次挑戰消耗一把魂塔鑰匙，鑰匙會隨時間恢復。\n首次通過一層可得首通獎勵，爬得越高，每日獎勵越好。\n有些樓層會打開新的魂環槽位。",
    "The tower is climbed floor by floor. There is no lift.\nEach challenge takes a soul tower key. Keys come back with time.\nEvery floor has a first reward, and the higher you are, the better your daily one.\nSome floors open another slot for a soul ring.",
  ],
  900001460: ["魂环详情", "魂環詳情", "Soul ring"],
  900001461: ["佩戴", "佩戴", "Wear"],
  900001462: ["升级", "升級", "Upgrade"],
  900001463: ["等级", "等級", "Level"],
  900001464: ["升级消耗", "升級消耗", "Cost"],
  900001465: ["卸下", "卸下", "Take off"],
  900001466: ["放入", "放入", "Put in"],
  900001467: ["取出", "取出", "Take out"],
  900020115: ["使用方案", "使用方案", "Use plan"],
});
