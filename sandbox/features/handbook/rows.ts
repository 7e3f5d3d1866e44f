/*
 * Fills three tables: the collections of skills, the collections of partners, and the member level
 * that each step up asks for. Both collection lists share one tuple shape, and shared turns a
 * tuple into the columns that the two tables have in common. Ids come from the position in the
 * list, so new collections belong at the end: one put in the middle would shift the ids after it,
 * which the server uses as keys for levels.
 */
import { BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { rows, text } from "../../tables/rows.ts";
import { Partner, Skill } from "../../tables/world/battle/ids.ts";
import type { Words } from "../../tables/world/words.ts";

/**
 * The name holds the same words in three languages, and perLevel is the amount of the property
 * that one level adds.
 */
type Collection = readonly [name: Words, members: number[], property: Property, perLevel: number];

/**
 * A skill may belong to several collections, as BEES does here, and then counts in each by its own
 * level.
 */
const ofSkills: readonly Collection[] = [
  [
    ["天气预报", "天氣預報", "Weather forecast"],
    [Skill.COLD_DEW, Skill.THUNDERSTORM, Skill.PINE_CONE],
    Property.GLOBAL_ATK,
    100,
  ],
  [["下午茶", "下午茶", "Afternoon tea"], [Skill.CUP_OF_TEA, Skill.PEPPER_FIRE, Skill.BEES], Property.GLOBAL_HP, 100],
  [["吵闹的亲戚", "吵鬧的親戚", "Noisy relatives"], [Skill.HORN, Skill.COUSIN, Skill.TWIN], Property.SKILL_DAMAGE, 150],
  [
    ["随风而去", "隨風而去", "Blown away"],
    [Skill.BUTTERFLY, Skill.DANDELION, Skill.BEES, Skill.WISH],
    Property.GLOBAL_ATK,
    200,
  ],
  [
    ["厨房事故", "廚房事故", "Kitchen accidents"],
    [Skill.PANCAKE, Skill.FRYING_PAN, Skill.CARROTS],
    Property.BOSS_DAMAGE,
    200,
  ],
  [
    ["冷暖自知", "冷暖自知", "Hot and cold"],
    [Skill.PEPPER_FIRE, Skill.COLD_DEW, Skill.NUTSHELL],
    Property.GLOBAL_DEF,
    150,
  ],
];

const ofPartners: readonly Collection[] = [
  [
    ["早餐俱乐部", "早餐俱樂部", "The breakfast club"],
    [Partner.CHIPMUNK, Partner.FROG, Partner.CHICK],
    Property.GLOBAL_HP,
    100,
  ],
  [
    ["夜班", "夜班", "The night shift"],
    [Partner.OWL, Partner.HEDGEHOG, Partner.FOX, Partner.RACCOON],
    Property.GLOBAL_ATK,
    150,
  ],
  [
    ["游泳队", "游泳隊", "The swimming team"],
    [Partner.FROG, Partner.DUCK, Partner.OTTER],
    Property.PARTNER_DAMAGE,
    150,
  ],
  [["龟兔赛跑", "龜兔賽跑", "The rematch"], [Partner.TURTLE, Partner.RABBIT, Partner.SLOTH], Property.GLOBAL_HP, 150],
  [
    ["自带盔甲", "自帶盔甲", "Born in armour"],
    [Partner.HEDGEHOG, Partner.TURTLE, Partner.CRAB],
    Property.GLOBAL_DEF,
    200,
  ],
  [["羽毛大赛", "羽毛大賽", "Fine feathers"], [Partner.OWL, Partner.DUCK, Partner.PEACOCK], Property.GLOBAL_ATK, 200],
];

/**
 * The gap in the pattern skips the members, whose column is skillId in one table and partnerId in
 * the other. With perLevel 150 both formulas read "150*LV", which makes 450 at level 3.
 */
const shared = ([name, , type, perLevel]: Collection, index: number) => ({
  id: index + 1,
  nameId: text(...name),
  propertyFormula: [{ type, formula: `${perLevel}*LV` }],
  fightPowerFormula: `${perLevel}*LV`,
});

rows(
  "HandBookSkill",
  ofSkills.map((collection, index) => ({ ...shared(collection, index), skillId: collection[1] })),
);
rows(
  "HandBookPartner",
  ofPartners.map((collection, index) => ({ ...shared(collection, index), partnerId: collection[1] })),
);

/** By the collection's level: what its members need for the next. */
rows(
  "HandBookGrade",
  [1, 3, 5, 8, 11, 15, 20, 26, 33, 41, 50].map((skillGrade, id) => ({ id, skillGrade })),
);
