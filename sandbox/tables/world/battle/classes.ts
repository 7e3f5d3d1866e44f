/*
 * Builds the tree of classes as "Faction" rows while the module loads: the explorer at stage 0,
 * three first classes at stage 1, and six callings that each run through stages 2 to 5. `enter`
 * writes every row, along with the hero figures it refers to. The later stages are not written out
 * but put together from the row of their first class and their entry in `callings`. Ids are
 * computed rather than stored, so the links between classes hold only while `classOfCalling` and
 * the order of `callingBodies` stay as they are.
 */
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality, WeaponType } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
import { callingBodies, callingBody, classBodies, genders, WORN_SCALE } from "../looks/ids.ts";
import { titleOfStage } from "../progress/titles.ts";
import { named, type Words } from "../words.ts";
import { bullet, heroFigure } from "./assets.ts";
import { callingSkill, callings } from "./callings.ts";
import { HeroClass, Passive, Skill } from "./ids.ts";
import { shouts } from "./shouts.ts";

/**
 * What a class brings along whatever its place in the tree. Callings start from a copy of their
 * first class's row and replace parts of it.
 */
interface ClassRow {
  readonly name: Words;
  readonly description: Words;
  readonly bent: Words;
  readonly weapon: Words;
  readonly weaponType: WeaponType;
  /** A picture below "uiimage/weapon/". */
  readonly picture: string;
  /**
   * Name of a picture below "bullet/".
   */
  readonly throws: string;
  /**
   * The one active skill of the class. A calling replaces it with its own, and the old one then
   * remains only in the list of skills on show.
   */
  readonly skill: number;
  /**
   * Callings add to this list and take nothing away.
   */
  readonly passives: readonly Passive[];
  /** Formulas of the level that differ from everybody's. */
  readonly properties?: Partial<Record<Property, string>>;
}

/** A hero without any equipment, at level LV. */
const everybody: Partial<Record<Property, string>> = {
  [Property.HP]: "1000+120*(LV-1)",
  [Property.ATK]: "100+12*(LV-1)",
  [Property.DEF]: "20+3*(LV-1)",
  [Property.SPEED]: "1000",
  [Property.MOVE]: "200",
  [Property.ATK_DISTANCE]: "420",
  [Property.ATK_NUM]: "1",
  [Property.ATK_CRIT_RATE]: "500",
  [Property.ATK_CRIT_DAMAGE]: "15000",
  [Property.IGNORE_ATK_CRIT_DAMAGE]: "10000",
  [Property.SKILL_CRIT_DAMAGE]: "15000",
  [Property.ATK_POWER_FACTOR]: "10000",
  [Property.DOUBLEATK_POWER_FACTOR]: "10000",
  [Property.FIGHTBACK_POWER_FACTOR]: "10000",
};

const { EXPLORER, KNIGHT, MAGE, ARCHER } = HeroClass;

const classes: Readonly<Record<HeroClass, ClassRow>> = {
  [EXPLORER]: {
    name: ["小小探险家", "小小探險家", "Little explorer"],
    description: [
      "一寸高，一顶橡果帽，一肚子主意。",
      "一寸高，一頂橡果帽，一肚子主意。",
      "An inch tall, in an acorn cap and full of ideas.",
    ],
    bent: ["什么都会一点", "什麼都會一點", "A bit of everything"],
    weapon: ["剑", "劍", "Sword"],
    weaponType: WeaponType.SWORD,
    picture: "held_broadsword_steel_gold_red",
    throws: "quick-slash",
    skill: Skill.ACORN_VOLLEY,
    passives: [Passive.HONEST_LUCK],
  },
  [KNIGHT]: {
    name: ["蜗牛骑士", "蝸牛騎士", "Snail knight"],
    description: ["从不迟到，因为从不约时间。", "從不遲到，因為從不約時間。", "Never late, for want of appointments."],
    bent: ["挨打专家", "挨打專家", "An expert in being hit"],
    weapon: ["剑", "劍", "Sword"],
    weaponType: WeaponType.SWORD,
    picture: "held_rune-sword_steel_gold_blue",
    throws: "quick-slash",
    skill: Skill.SNAIL_CHARGE,
    passives: [Passive.HONEST_LUCK, Passive.STUBBORN],
    properties: {
      [Property.HP]: "1300+160*(LV-1)",
      [Property.DEF]: "28+4*(LV-1)",
      [Property.FIGHTBACK_RATE]: "1000",
    },
  },
  [MAGE]: {
    name: ["蘑菇法师", "蘑菇法師", "Mushroom mage"],
    description: ["帽子里住着另一个法师。", "帽子裡住著另一個法師。", "A second mage lives in the hat."],
    bent: ["技能连发", "技能連發", "One skill after another"],
    weapon: ["法杖", "法杖", "Staff"],
    weaponType: WeaponType.STAFF,
    picture: "held_wizard-staff_wood_blue",
    throws: "sparkles",
    skill: Skill.MUSHROOM_CLOUD,
    passives: [Passive.HONEST_LUCK, Passive.LONG_SLEEVES],
    properties: { [Property.SKILL_DAMAGE]: "2000", [Property.ENERGY_RECOVERY]: "1000" },
  },
  [ARCHER]: {
    name: ["落叶弓手", "落葉弓手", "Leaf archer"],
    description: [
      "百发百中，靶子会自己挪过来。",
      "百發百中，靶子會自己挪過來。",
      "Never misses. The target moves over.",
    ],
    bent: ["又快又远", "又快又遠", "Fast and far"],
    weapon: ["弓", "弓", "Bow"],
    weaponType: WeaponType.BOW,
    picture: "held_pocket-bow_wood_green",
    throws: "plain-arrow",
    skill: Skill.LEAF_ARROWS,
    passives: [Passive.HONEST_LUCK, Passive.SECOND_ARROW],
    properties: {
      [Property.SPEED]: "1150",
      [Property.ATK_DISTANCE]: "460",
      [Property.ATK_DOUBLE_RATE]: "1000",
    },
  },
};

/**
 * The order is that in which the explorer's next classes are listed. The ids also serve to look up
 * `classBodies`, so they have to run in step with it.
 */
const choices = [KNIGHT, MAGE, ARCHER];

/**
 * Subtracted wherever stages are counted from zero. The first row of callings begins right after
 * ARCHER, which therefore has to be the highest id of `HeroClass`. Calling 2 at stage 3 gets
 * ARCHER + 1 + 6 + 2.
 */
const FIRST_CALLING_STAGE = 2;
export const AWAKENED = 5;
/** What every stage of a calling adds to health, attack and defence, in 1/10000. */
const A_STAGE = 200;
/**
 * Each class has two figure ids, 600 + 2 * id and the one after it, which leaves room for two
 * genders and no more.
 */
const FIRST_MODEL = 600;

/** Ids count through the tree row by row. */
export const classOfCalling = (calling: number, stage: number): number =>
  ARCHER + 1 + callingBodies.length * (stage - FIRST_CALLING_STAGE) + calling;

/**
 * A position in the tree, unrelated to the `Place` in ids.ts that the bosses are sorted by.
 */
interface Place {
  readonly id: number;
  readonly stage: number;
  readonly body: string;
  /**
   * Both directions of a link are given by the caller, and `enter` doesn't compare them. Whoever
   * changes `fromIds` of one class has to change `nextIds` of the other.
   */
  readonly fromIds: readonly number[];
  readonly nextIds: readonly number[];
  /** The skills of the stages 1, 2 and 5, as far as the way is chosen. */
  readonly skills: readonly number[];
}

/**
 * Writes one class. The lists of portraits, standing pictures and characters all follow the order
 * of `genders`, so one index means the same gender in each.
 */
function enter({ id, stage, body, fromIds, nextIds, skills }: Place, row: ClassRow): void {
  const bodies = genders.map((gender) => `${body}_${gender}`);
  const portraits = bodies.map((one) => `portrait_${one}`);
  // Always three entries, with 0 for a skill not reached yet. Stages 2 to 4 show the first two and
  // 0 for the third; at stage 0 all three are 0.
  const later = [1, FIRST_CALLING_STAGE, AWAKENED].map((awakenId, index) => ({
    skillId: (awakenId <= stage && skills[index]) || 0,
    awakenId,
  }));
  // Quality rises every second stage: 1 and 2 are PURPLE, 3 and 4 one above it, 5 two above.
  // Formulas of the row replace those of everybody instead of adding to them, so a knight at level
  // 10 has 1300 + 160 * 9 = 2740 health, not that on top of 2080.
  rows("Faction", [
    {
      id,
      ...named(row.name, row.description),
      icon: portraits,
      factionIcon: portraits,
      showRole: bodies.map((one) => `standing_${one}`),
      quality: stage === 0 ? Quality.GREEN : Quality.PURPLE + Math.floor((stage - 1) / 2),
      orientId: text(...row.bent),
      nextIds,
      fromIds,
      showWeapon: [row.picture],
      weaponScale: [WORN_SCALE],
      showBullet: bullet(row.throws),
      scale: [1],
      characterId: bodies.map((one, index) => heroFigure(FIRST_MODEL + 2 * id + index, one)),
      weaponType: row.weaponType,
      weaponId: text(...row.weapon),
      activeSkills: [row.skill],
      showActiveSkills: [{ skillId: Skill.ACORN_VOLLEY, awakenId: 0 }, ...later],
      passiveSkills: row.passives,
      unlockTitle: titleOfStage(stage),
      awakenId: stage,
      awakenSign: stage === AWAKENED,
      propertyFormula: Object.entries({ ...everybody, ...row.properties }).map(([type, formula]) => ({
        type: Number(type),
        formula,
      })),
      battleShouts: shouts.hero,
    },
  ]);
}

enter({ id: EXPLORER, stage: 0, body: classBodies[0], fromIds: [], nextIds: choices, skills: [] }, classes[EXPLORER]);

for (const id of choices) {
  // `flatMap` filters and maps at once: a calling of another class gives an empty list, which
  // disappears.
  const nextIds = callingBodies.flatMap((name, index) =>
    callings[name].from === id ? [classOfCalling(index, FIRST_CALLING_STAGE)] : [],
  );
  enter(
    { id, stage: 1, body: classBodies[id - 1]!, fromIds: [EXPLORER], nextIds, skills: [classes[id].skill] },
    classes[id],
  );
}

for (let stage = FIRST_CALLING_STAGE; stage <= AWAKENED; stage++) {
  for (const [index, name] of callingBodies.entries()) {
    const { from, names, description, bent, material, passive } = callings[name];
    const first = classes[from];
    const isAwakened = stage === AWAKENED;
    // Already 200, or 2%, at the first stage of a calling, and 800, or 8%, at the awakening.
    const extra = `${A_STAGE * (stage - 1)}`;
    // The awakened skill is passed at every stage; `enter` hides it until stage 5. The way back
    // leads to the first class from stage 2, and to the same calling one stage earlier after that.
    const place = {
      id: classOfCalling(index, stage),
      stage,
      body: callingBody(name, stage),
      fromIds: [stage === FIRST_CALLING_STAGE ? from : classOfCalling(index, stage - 1)],
      nextIds: isAwakened ? [] : [classOfCalling(index, stage + 1)],
      skills: [first.skill, callingSkill(index, false), callingSkill(index, true)],
    };
    // What follows `...first` wins over it, here and in `properties`. The pattern takes the last
    // run of small letters, so "held_rune-sword_steel_gold_blue" with "green" ends in
    // "_gold_green"; a picture's name has to end in its colour for this to work.
    enter(place, {
      ...first,
      name: names[stage - FIRST_CALLING_STAGE]!,
      description,
      bent,
      picture: first.picture.replace(/[a-z]+$/, material),
      skill: callingSkill(index, isAwakened),
      passives: [
        ...first.passives,
        passive,
        ...(stage > FIRST_CALLING_STAGE ? [Passive.OLD_HAND] : []),
        ...(isAwakened ? [Passive.WIDE_AWAKE] : []),
      ],
      properties: {
        ...first.properties,
        [Property.EXTRA_HP]: extra,
        [Property.EXTRA_ATK]: extra,
        [Property.EXTRA_DEF]: extra,
      },
    });
  }
}
