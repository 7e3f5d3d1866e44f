import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { AnimEnum, MonsterType2 as Body, MonsterType } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";
import { bullet, figure } from "./assets.ts";
import { Monster, Passive, Skill } from "./ids.ts";
import { shouts } from "./shouts.ts";

/** How bodies differ from what a tollgate sets for its monsters, see tollgates.ts for health, attack and pace. */
const bodies = {
  [Body.NORMAL]: { speed: 800, reach: 80, throws: "collision" },
  [Body.LONG]: { speed: 600, reach: 330, throws: "" },
  [Body.FAST]: { speed: 1200, reach: 70, throws: "collision" },
  [Body.TANK]: { speed: 500, reach: 90, throws: "collision" },
};

/** Name, picture and body; who fights from afar says what it throws. */
const crowd: readonly (readonly [id: Monster, picture: string, body: Body, name: Words, throws?: string])[] = [
  [Monster.CAPLING, "mushroom", Body.NORMAL, ["臭脸小蘑菇", "臭臉小蘑菇", "Grumpy capling"]],
  [Monster.WEEPING_ONION, "onion", Body.NORMAL, ["爱哭洋葱", "愛哭洋蔥", "Weeping onion"]],
  [Monster.GARLIC_PRIVATE, "garlic", Body.NORMAL, ["大蒜列兵", "大蒜列兵", "Private Garlic"]],
  [Monster.STUBBORN_CHESTNUT, "chestnut", Body.TANK, ["不让路的栗子", "不讓路的栗子", "Chestnut in the way"]],
  [Monster.HOT_PEPPER, "hot-pepper", Body.FAST, ["急脾气辣椒", "急脾氣辣椒", "Hot-headed chilli"]],
  [Monster.EGGPLANT_MAGE, "eggplant", Body.LONG, ["紫袍茄子", "紫袍茄子", "Aubergine in robes"], "sparkles"],
  [Monster.LORD_POTATO, "potato", Body.TANK, ["土豆老爷", "馬鈴薯老爺", "Lord Potato"]],
  [Monster.LATE_LADYBIRD, "lady-beetle", Body.FAST, ["迟到的瓢虫", "遲到的瓢蟲", "Late ladybird"]],
  [Monster.HUFFY_PEPPER, "bell-pepper", Body.NORMAL, ["气鼓鼓甜椒", "氣鼓鼓甜椒", "Huffy pepper"]],
  [Monster.LEAKY_JUG, "amphora", Body.LONG, ["漏水的陶罐", "漏水的陶罐", "Leaky jug"], "droplet"],
  [Monster.NIGHT_BAT, "bat", Body.FAST, ["失眠蝙蝠", "失眠蝙蝠", "Sleepless bat"]],
  [Monster.SMALL_MOUNTAIN, "rock", Body.TANK, ["自称是山的石头", "自稱是山的石頭", "Rock, says mountain"]],
  [Monster.BROCCOLI_RECRUIT, "broccoli", Body.NORMAL, ["西兰花新兵", "青花菜新兵", "Broccoli recruit"]],
];

/** These are drawn from sequence frames, the others are skeletons. */
const inFrames = [Monster.BROCCOLI_RECRUIT, Monster.LORD_POTATO, Monster.GENERAL_TEAPOT];

const drawnAs = (id: Monster, name: string) =>
  inFrames.includes(id) ? { path: `sequence/${name}`, animType: AnimEnum.SEQUENCE } : { path: `monster/${name}` };

for (const [id, picture, body, name, throws] of crowd) {
  const { speed, reach, throws: usual } = bodies[body];
  rows("Monster", [
    {
      id,
      nameId: text(...name),
      characterId: figure({
        id: 200 + id,
        ...drawnAs(id, picture),
        icon: `monster_${picture}`,
        radius: 30,
        middle: 38,
        inWindows: 2,
      }),
      monsterType: body === Body.FAST ? MonsterType.HIGH_SPEED_MONSTER : MonsterType.NORMAL_MONSTER,
      monsterType2: body,
      scale: body === Body.TANK ? 1.15 : 1,
      skillAssets: bullet(throws ?? usual),
      propertyFormula: [
        { t: Property.SPEED, v: speed },
        { t: Property.ATK_DISTANCE, v: reach },
      ],
      exp: 1,
    },
  ]);
}

const bosses: readonly (readonly [
  id: Monster,
  picture: string,
  name: Words,
  throws: string,
  skill: Skill,
  passive: Passive,
  battleShouts: readonly number[],
])[] = [
  [
    Monster.PARASOL_KING,
    "mushroom",
    ["伞伞三世", "傘傘三世", "Parasol III"],
    "mushroom",
    Skill.STOMP,
    Passive.TEMPER,
    shouts.king,
  ],
  [
    Monster.GENERAL_TEAPOT,
    "teapot",
    ["老茶壶将军", "老茶壺將軍", "General Teapot"],
    "droplet",
    Skill.HOT_TEA,
    Passive.BOILS_OVER,
    shouts.teapot,
  ],
];

for (const [id, picture, name, throws, skill, passive, battleShouts] of bosses) {
  rows("Monster", [
    {
      id,
      nameId: text(...name),
      characterId: figure({
        id: 200 + id,
        ...drawnAs(id, `boss_${picture}`),
        drawnAt: inFrames.includes(id) ? 2 : 1,
        icon: `monster_${picture}`,
        radius: 34,
        middle: 42,
        inWindows: 2.6,
      }),
      monsterType: MonsterType.BOSS_MONSTER,
      monsterType2: Body.NORMAL,
      scale: 1.9,
      skillAssets: bullet(throws, 0.7),
      sprintEffectAsset: "effect/bossArrives",
      propertyFormula: [
        { t: Property.SPEED, v: 700 },
        { t: Property.ATK_DISTANCE, v: 200 },
      ],
      activeSkills: [skill],
      passiveSkills: [passive],
      battleShouts,
      exp: 20,
    },
  ]);
}
