/*
 * Writes the research tree into the tables: one row for each node, and one for each level that can
 * be bought. The tree is a list of rows of shared subjects, from which ids, columns, links, costs
 * and times are all worked out. Moving a subject within it therefore changes ids and prices as
 * well. The server reads the effect and the formula back from these rows.
 */
import { GeneralItemId as Id, BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { at, item, rows, sayings } from "../../tables/rows.ts";
import { named, type Words } from "../../tables/world/words.ts";

/** What a node does. A property's node names it before its formula. */
export enum Effect {
  /**
   * The number goes into a node's logicId, and the server compares against it. The two below
   * follow as 2 and 3.
   */
  PROPERTY = 1,
  DIG_RECOVERY,
  DIG_CAPACITY,
}

/**
 * What nodes of one kind share. Nodes hold the same object, and the count of repeats goes by
 * identity, so a copy would start its numbering anew.
 */
interface Subject {
  readonly icon: string;
  readonly name: Words;
  readonly does: Words;
  readonly effect: Effect;
  /**
   * A formula in LV, the node's level, with the property and a colon before it where the effect is
   * a property.
   */
  readonly param: string;
  readonly power?: string;
}

/**
 * The property's number and the formula are joined by a colon, which the server splits again. With
 * 100 for each level, level 3 gives 300, and the same formula serves for the power.
 */
const raises = (property: Property, perLevel: number, icon: string, name: Words, [cn, tc, en]: Words): Subject => ({
  icon,
  name,
  does: [`${cn} +%s`, `${tc} +%s`, `${en} +%s`],
  effect: Effect.PROPERTY,
  param: `${property}:${perLevel}*LV`,
  power: `${perLevel}*LV`,
});

const health = raises(
  Property.EXTRA_HP,
  100,
  "red-apple",
  ["每日一苹果", "每日一蘋果", "An apple a day"],
  ["生命", "生命", "Health"],
);
const attack = raises(
  Property.EXTRA_ATK,
  100,
  "crossed-swords",
  ["尖头朝前", "尖頭朝前", "Pointy end first"],
  ["攻击", "攻擊", "Attack"],
);
const defence = raises(
  Property.EXTRA_DEF,
  150,
  "shield",
  ["蜗壳力学", "蝸殼力學", "Shell mechanics"],
  ["防御", "防禦", "Defence"],
);
const skills = raises(
  Property.SKILL_DAMAGE,
  80,
  "crystal-ball",
  ["咒语发音", "咒語發音", "Spell spelling"],
  ["技能伤害", "技能傷害", "Skill damage"],
);
const bosses = raises(
  Property.BOSS_DAMAGE,
  80,
  "crown",
  ["首领心理学", "首領心理學", "Boss psychology"],
  ["首领伤害", "首領傷害", "Damage to bosses"],
);
const partners = raises(
  Property.PARTNER_DAMAGE,
  120,
  "paw-prints",
  ["团队建设", "團隊建設", "Team building"],
  ["伙伴伤害", "夥伴傷害", "Partner damage"],
);
const recovery: Subject = {
  icon: "pick",
  name: ["快速磨铲", "快速磨鏟", "Quick sharpening"],
  does: ["洛阳铲恢复加快 %s", "洛陽鏟恢復加快 %s", "Pickaxes return %s sooner"],
  effect: Effect.DIG_RECOVERY,
  param: "150*LV",
};
const capacity: Subject = {
  icon: "toolbox",
  name: ["更大的工具箱", "更大的工具箱", "A bigger toolbox"],
  does: ["洛阳铲上限 +%s", "洛陽鏟上限 +%s", "Room for pickaxes +%s"],
  effect: Effect.DIG_CAPACITY,
  param: "2*LV",
};

/** Row by row. A node needs all of the row above, or its own column's where two branches run side by side. */
const tree: readonly (readonly Subject[])[] = [
  [health],
  [attack, defence],
  [recovery],
  [skills, capacity, partners],
  [bosses],
  [health],
  [attack, defence],
  [recovery, capacity],
  [skills],
  [partners],
  [health, attack, defence],
  [bosses],
  [recovery],
  [capacity, skills],
  [partners],
  [health],
  [attack],
];
/**
 * Found by how many nodes a row has: one stands in the middle, two in columns 2 and 4, three in 1,
 * 3 and 5. A row of four has no entry here and would fail on loading.
 */
const COLUMNS = [[], [3], [2, 4], [1, 3, 5]];
/**
 * Health and attack each appear four times in the tree, which uses up the list. A fifth would be
 * named "undefined".
 */
const NUMERALS = ["I", "II", "III", "IV"];
const LEVELS = 5;
const OPENS_AT = 2;

/** A node's id is its row and its column. */
const nodes = tree.flatMap((subjects, index) =>
  subjects.map((subject, place) => {
    // Rows count from 1. The middle node of the fourth row has x 3 and y 4, hence the id 43.
    const [x, y] = [COLUMNS[subjects.length]![place]!, index + 1];
    return { id: 10 * y + x, x, y, subject, beside: subjects.length };
  }),
);
type TreeNode = (typeof nodes)[number];
/**
 * Rows of different length are joined completely: 13 leads to both 22 and 24. Rows of equal length
 * are joined by column: 72 leads to 82 but not to 84.
 */
const leadsTo = (from: TreeNode, to: TreeNode): boolean =>
  from.y + 1 === to.y && (from.beside !== to.beside || from.x === to.x);

for (const node of nodes) {
  const { id, x, y, subject } = node;
  const numeral = NUMERALS[nodes.filter((other) => other.subject === subject).indexOf(node)];
  const [cn, tc, en] = subject.name;
  rows("HomeInstitute", [
    {
      id,
      ...named([`${cn} ${numeral}`, `${tc} ${numeral}`, `${en} ${numeral}`], subject.does),
      icon: `emoji_${subject.icon}`,
      count: at(x, y),
      nextIds: nodes.filter((to) => leadsTo(node, to)).map((to) => to.id),
      froms: nodes.filter((from) => leadsTo(from, node)).map((from) => ({ id: from.id, lv: OPENS_AT })),
      levelLimit: LEVELS,
      logicId: subject.effect,
      logicParam: subject.param,
      fightPowerFormula: subject.power ?? "",
      dataType: subject.effect === Effect.DIG_CAPACITY ? 0 : 1,
    },
  ]);
  // The row for lv holds the price of going from lv to lv + 1, so the last is 4 and a node at
  // level 5 finds none. For node 43 at level 2 the id is 432, the cost 10 * 4 * 3 = 120 fossils,
  // and the time 8 * 5 = 40 minutes.
  rows(
    "HomeInstituteUpgrade",
    Array.from({ length: LEVELS }, (_, lv) => ({
      id: 10 * id + lv,
      cfgId: id,
      lv,
      item: item(Id.FOSSIL, 10 * y * (lv + 1)),
      time: Math.round(y ** 1.5 * (1 + 2 * lv)),
    })),
  );
}

sayings({
  "%s解锁": ["%s解鎖", "Needs %s"],
  "%s达到%s级": ["%s達到%s級", "%s at Lv.%s"],
  "正在研究：%s": ["正在研究：%s", "Research: %s"],
});
