import { texts } from "../../rows.ts";

// Skills, partners and their collections.
texts({
  900001024: [
    "成员还没凑齐，或者等级不够",
    "成員還沒湊齊，或者等級不夠",
    "Some members are missing, or not strong enough",
  ],
  900002813: ["收藏总加成 +%s%", "收藏總加成 +%s%", "Collection bonus +%s%"],
  900002814: [
    "每个方案可以带上五个技能，战斗时自动施放。\n重复的卡片用来强化，多余的可以合成更好的。\n没带上的技能也不白养：只要拥有，就给主角加成。",
    "每個方案可以帶上五個技能，戰鬥時自動施放。\n重複的卡片用來強化，多餘的可以合成更好的。\n沒帶上的技能也不白養：只要擁有，就給主角加成。",
    "Each plan takes five skills, which the hero casts on its own.\nSpare cards upgrade a skill or are combined into a better one.\nSkills left at home still help: whatever you own gives a bonus.",
  ],
  900002915: ["技能", "技能", ""],
  900002916: [
    "每个方案可以带上五个伙伴，一起出门打架。\n重复的卡片用来强化，多余的可以合成更好的。\n留在家的伙伴也会加油：只要拥有，就给主角加成。",
    "每個方案可以帶上五個夥伴，一起出門打架。\n重複的卡片用來強化，多餘的可以合成更好的。\n留在家的夥伴也會加油：只要擁有，就給主角加成。",
    "Each plan takes five partners, who fight at your side.\nSpare cards upgrade a partner or are combined into a better one.\nThose left at home cheer for you: whoever you own gives a bonus.",
  ],
  900020081: ["职业技能", "職業技能", "Class skill"],
  900020082: ["技能", "技能", "Skill "],
  900020083: ["立即施放", "立即施放", "At once"],
  900020084: ["秒后施放", "秒後施放", "s later"],
});
