import { GeneralItemId, BattlePropertyType as Property, UseLogicType } from "../../../../src/config/enums.ts";
import { rows, text } from "../../rows.ts";
import { upTo } from "../growth.ts";
import { goods } from "../items/goods.ts";
import { Source } from "../progress/sources.ts";
import type { Words } from "../words.ts";
import { composing } from "./composing.ts";
import { Skill } from "./ids.ts";
import { partnerItem, partners } from "./partners.ts";
import { skills } from "./skills.ts";
import { tollgates } from "./tollgates.ts";

// Skill cards and partners are collected alike: each draw gives one of a kind, and more of a kind make it stronger.

const cards = [
  Skill.PEPPER_FIRE,
  Skill.COLD_DEW,
  Skill.PINE_CONE,
  Skill.BEES,
  Skill.CUP_OF_TEA,
  Skill.THUNDERSTORM,
  Skill.NUTSHELL,
  Skill.HORN,
  Skill.PANCAKE,
  Skill.COUSIN,
  Skill.TWIN,
  Skill.BUTTERFLY,
  Skill.DANDELION,
  Skill.CARROTS,
  Skill.FRYING_PAN,
  Skill.WISH,
];
const FROM_ACTIVITIES = Skill.WISH;
export const cardItem = (skill: Skill): number => 100_000 + skill;

const cardDescription: Words = [
  "写着招式的卡片，背面是菜谱。",
  "寫著招式的卡片，背面是菜譜。",
  "A card with a trick on it. On the back: a recipe.",
];

const obtainSourceIds = [Source.SUMMON];

for (const id of cards) {
  const { words, icon, quality } = skills[id];
  const useLogic = { logic: UseLogicType.PLAYER_SKILL, param: `${id}` };
  goods([[cardItem(id), `skill_${icon}`, quality, words[0], cardDescription, { useLogic, obtainSourceIds }]]);
  rows("GenralSkill", [
    {
      id,
      nameId: text(...words[0]),
      icon: `skill_${icon}`,
      quality,
      upgradeItem: cardItem(id),
      skillEffectId: id,
      propertyFormula: [{ type: Property.GLOBAL_ATK, formula: `${quality * 50}+${quality * 10}*LV` }],
      // A first card must not outweigh all that a new hero wears, while a grown one does decide fights.
      fightPowerFormula: `${quality * 3}*LV*LV`,
      obtainType: id === FROM_ACTIVITIES ? 1 : 0,
      ...composing(quality, GeneralItemId.SKILL_TICKET),
    },
  ]);
}

for (const [id, { name, description, picture, quality }] of Object.entries(partners)) {
  const useLogic = { logic: UseLogicType.PARTNER, param: id };
  goods([[partnerItem(Number(id)), picture, quality, name, description, { useLogic, obtainSourceIds }]]);
}

/** By level; level 0 is what isn't owned yet. The last level needs nothing more. */
const needs = [0, ...upTo(60)].map((id) => ({ id, needCount: 1 + Math.floor(id / 3) }));
rows("GenralSkillUpgrade", needs);
rows("PartnerUpgrade", needs);

/** Five places each. The first opens at level 5, each further one with the tollgate before that which expects it filled. */
const places = upTo(5).map((id) => ({ id, needUnlockTollgate: id === 1 ? 0 : tollgates[6 * id - 2]! }));
rows("GenralSkillUnlockField", places);
rows("PartnerUnlockField", places);
