/*
 * Holds two bosses for each region and enters them as monsters while the module loads. A boss is
 * plain data; `enterBoss` turns it into a "Monster" row and on the way creates what that row
 * points to: its name, its figure with model and character, and its shouts. The function is
 * exported as well, so a boss from elsewhere can be entered in the same way, with a size and reach
 * of its own.
 */
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { MonsterType2 as Body, MonsterType } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";
import { bullet, figure } from "./assets.ts";
import { BossSkill, Monster, Passive, Place } from "./ids.ts";
import { drawnAs } from "./monsters.ts";
import type { Region } from "./places.ts";
import { shout } from "./shouts.ts";

/**
 * What sets one boss apart from another. Health and attack don't appear here, nor in the formulas
 * that `enterBoss` writes, which cover only speed and attack distance.
 */
export interface Boss {
  /**
   * Several other ids are derived from this one, so two bosses must not share it.
   */
  readonly id: Monster;
  /** The name of its figure and of its bullet. */
  readonly look: string;
  /**
   * Simplified Chinese, traditional Chinese and English, in this order, because the three are
   * handed to `text` one by one.
   */
  readonly name: Words;
  /**
   * Has to have its row in bossSkills.ts, as the monster row stores nothing but the id.
   */
  readonly skill: BossSkill;
  /**
   * The type lets in these two passives alone, so a third kind of boss needs a wider union first.
   */
  readonly passive: Passive.TEMPER | Passive.BOILS_OVER;
  readonly says: readonly Words[];
}

/** The two of a place take turns. */
export const bosses: Readonly<Record<Region, readonly [Boss, Boss]>> = {
  [Place.MEADOW]: [
    {
      id: Monster.PARASOL_KING,
      look: "boss_mushroom",
      name: ["伞伞三世", "傘傘三世", "Parasol III"],
      skill: BossSkill.STOMP,
      passive: Passive.TEMPER,
      says: [
        ["朕没有生气，朕就是这个颜色。", "朕沒有生氣，朕就是這個顏色。", "We are not angry. We are this colour."],
        ["跪下！……哦，你们本来就这么矮。", "跪下！……哦，你們本來就這麼矮。", "Kneel! ... Oh. You are that small."],
      ],
    },
    {
      id: Monster.QUEEN_HONEYPOT,
      look: "boss_honeypot",
      name: ["蜜罐女王", "蜜罐女王", "Queen Honeypot"],
      skill: BossSkill.ROYAL_GUARD,
      passive: Passive.TEMPER,
      says: [
        ["本宫只是看起来很甜。", "本宮只是看起來很甜。", "I only look sweet."],
        ["把你的勺子拿开！", "把你的湯匙拿開！", "Take that spoon away!"],
      ],
    },
  ],
  [Place.FOREST]: [
    {
      id: Monster.GENERAL_TEAPOT,
      look: "boss_teapot",
      name: ["老茶壶将军", "老茶壺將軍", "General Teapot"],
      skill: BossSkill.HOT_TEA,
      passive: Passive.BOILS_OVER,
      says: [
        ["全军听令，先泡三分钟！", "全軍聽令，先泡三分鐘！", "All troops: steep for three minutes!"],
        ["谁动了我的茶包？", "誰動了我的茶包？", "Who touched my tea bag?"],
      ],
    },
    {
      id: Monster.COUNT_PUMPKIN,
      look: "boss_pumpkin",
      name: ["南瓜伯爵", "南瓜伯爵", "Count Pumpkin"],
      skill: BossSkill.LANTERN_PARADE,
      passive: Passive.TEMPER,
      says: [
        ["我没在笑，这是刻上去的。", "我沒在笑，這是刻上去的。", "I'm not smiling. It's carved."],
        ["别吹气，蜡烛会灭！", "別吹氣，蠟燭會滅！", "Don't blow! The candle!"],
      ],
    },
  ],
  [Place.CAVE]: [
    {
      id: Monster.ELDER_STONEFACE,
      look: "boss_stoneface",
      name: ["石脸长老", "石臉長老", "Elder Stoneface"],
      skill: BossSkill.ROCKFALL,
      passive: Passive.BOILS_OVER,
      says: [
        ["这就是我激动的表情。", "這就是我激動的表情。", "This is my excited face."],
        ["我才坐下三千年。", "我才坐下三千年。", "I only sat down 3,000 years ago."],
      ],
    },
    {
      id: Monster.BIG_CHEESE,
      look: "boss_cheese",
      name: ["奶酪大亨", "起司大亨", "The Big Cheese"],
      skill: BossSkill.RIPE_AIR,
      passive: Passive.TEMPER,
      says: [
        ["我的计划毫无漏洞。", "我的計畫毫無漏洞。", "There are no holes in my plan."],
        ["这叫成熟的味道。", "這叫成熟的味道。", "That is the smell of maturity."],
      ],
    },
  ],
  [Place.DUSK]: [
    {
      id: Monster.SHERIFF_CACTUS,
      look: "boss_cactus",
      name: ["仙人掌警长", "仙人掌警長", "Sheriff Cactus"],
      skill: BossSkill.QUICK_DRAW,
      passive: Passive.TEMPER,
      says: [
        ["举起手来！像我这样。", "舉起手來！像我這樣。", "Hands up! Like mine."],
        ["为什么没人肯抱我？", "為什麼沒人肯抱我？", "Why does nobody hug me?"],
      ],
    },
    {
      id: Monster.MADAME_SUNFLOWER,
      look: "boss_sunflower",
      name: ["向日葵夫人", "向日葵夫人", "Madame Sunflower"],
      skill: BossSkill.SPOTLIGHT,
      passive: Passive.TEMPER,
      says: [
        ["你挡着我的光了。", "你擋著我的光了。", "You are standing in my light."],
        ["是太阳在跟着我转。", "是太陽在跟著我轉。", "It's the sun that follows me."],
      ],
    },
  ],
  [Place.SNOW]: [
    {
      id: Monster.MARSHAL_SNOWMAN,
      look: "boss_snowman",
      name: ["雪人元帅", "雪人元帥", "Marshal Snowman"],
      skill: BossSkill.AVALANCHE,
      passive: Passive.BOILS_OVER,
      says: [
        ["让你的宝箱离我的鼻子远点！", "讓你的寶箱離我的鼻子遠點！", "Keep that box away from my nose!"],
        ["誓死坚守！到开春为止。", "誓死堅守！到開春為止。", "We hold the pass! Until spring."],
      ],
    },
    {
      id: Monster.DUCHESS_VANILLA,
      look: "boss_vanilla",
      name: ["香草女公爵", "香草女公爵", "Duchess Vanilla"],
      skill: BossSkill.BRAIN_FREEZE,
      passive: Passive.TEMPER,
      says: [
        ["休想融化我的心。", "休想融化我的心。", "You shall not melt my heart."],
        ["这个发型盘了一早上。", "這個髮型盤了一早上。", "This hair took all morning."],
      ],
    },
  ],
};

/**
 * The options have two layers of defaults: leaving them out gives scale 1.9 and reach 320, and
 * passing only a scale still leaves the reach at 320.
 */
export function enterBoss({ id, look, name, skill, passive, says }: Boss, { scale = 1.9, reach = 320 } = {}): void {
  // The arguments are worked out before `rows` is called, so the model and character are entered
  // ahead of the monster that refers to them. Monster 12, say, gets figure 212 and hands 1200 to
  // `shout`. Hero figures in classes.ts count up from 600 in the same two tables, so a boss id has
  // to stay well below 400.
  rows("Monster", [
    {
      id,
      nameId: text(...name),
      characterId: figure({ id: 200 + id, ...drawnAs(look), radius: 34, middle: 42, inWindows: 2.6 }),
      monsterType: MonsterType.BOSS_MONSTER,
      monsterType2: Body.NORMAL,
      scale,
      skillAssets: bullet(look, 0.7),
      sprintEffectAsset: "effect/bossArrives",
      propertyFormula: [
        { t: Property.SPEED, v: 700 },
        { t: Property.ATK_DISTANCE, v: reach },
      ],
      activeSkills: [skill],
      passiveSkills: [passive],
      battleShouts: shout(id * 100, ...says),
      exp: 20,
    },
  ]);
}

// `flat` joins the five pairs into one list of ten. This has to stay below `bosses`, a constant
// that can't be read before its own statement has run.
for (const boss of Object.values(bosses).flat()) enterBoss(boss);
