import { texts } from "../../rows.ts";

// Mounts, artifacts and the magic net: they share the words for levels and stars.
texts({
  900001203: ["等级 ", "等級 ", "Lv."],
  900001207: ["%s级效果", "%s級效果", "At Lv.%s"],
  900001208: ["%s级", "%s級", "Lv.%s"],
  900001214: ["点亮", "點亮", "Unlock"],
  900001215: ["提升%s ", "提升%s ", "+%s "],
  900001216: [
    "<b><outline color=#2B1A12 width=2>%s级后可佩戴</outline></b>",
    "<b><outline color=#2B1A12 width=2>%s級後可佩戴</outline></b>",
    "<b><outline color=#2B1A12 width=2>Wear it from Lv.%s</outline></b>",
  ],
  900020091: ["%s阶", "%s階", "Tier %s "],
  900020092: ["额外提升", "額外提升", "+"],
  900020093: ["效果", "效果", "bonus"],
  900020094: ["%s星", "%s星", "★%s"],
  900020097: ["当前效果", "當前效果", "Bonus now"],
  900020098: [
    "所有赋能都满级了，坐骑撑得打嗝",
    "所有賦能都滿級了，坐騎撐得打嗝",
    "Everything is at max level. Your mount hiccups.",
  ],
  900020100: ["启用技能", "啟用技能", "Use skill"],
  900020101: ["停用技能", "停用技能", "Stop using"],
  900020103: [
    "已经改装到头了，再装就飞走了",
    "已經改裝到頭了，再裝就飛走了",
    "Fully refitted. One more part and it takes off.",
  ],
  900020104: ["增加%s点改装进度", "增加%s點改裝進度", "Adds %s refit progress"],
  900020105: ["改装手册不够", "改裝手冊不夠", "Not enough refit manuals"],
  900020106: ["已满级", "已滿級", "Max level"],
  900020107: ["已停车%s分钟", "已停車%s分鐘", "Parked for %sm"],
  900020116: ["魔网达到%s级才能装配", "魔網達到%s級才能裝配", "The magic net needs level %s for this"],
  900020118: ["升星", "升星", "Add a star"],
});
