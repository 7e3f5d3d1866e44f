import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { AnimEnum, MonsterType2 as Body, MonsterType } from "../../../../src/config/openEnums.ts";
import { type RowOf, rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";
import { bullet, figure } from "./assets.ts";
import { Monster as M, Place } from "./ids.ts";
import type { Region } from "./places.ts";

/** How bodies differ from what a tollgate sets for its monsters, see tollgates.ts for health, attack and pace. */
const bodies = {
  [Body.NORMAL]: { speed: 800, reach: 80, scale: 1 },
  [Body.LONG]: { speed: 600, reach: 330, scale: 1 },
  [Body.FAST]: { speed: 1200, reach: 70, scale: 1 },
  [Body.TANK]: { speed: 500, reach: 90, scale: 1.15 },
};
const ELITE_SCALE = 1.3;
/** How far above its shadow a flier hovers. */
export const HOVER = 28;

/** Their hats and plumes would reach into the health bar. */
const tall = [
  "potato",
  "strawberry",
  "eggplant",
  "rock",
  "pineapple",
  "riceball",
  "melon",
  "ice",
  "cloud",
  "thief",
  "frostberry",
  "boiler",
  "candle",
  "armour",
];
const HAT = 14;

export interface Dweller {
  readonly id: M;
  /** The name of its figure. */
  readonly look: string;
  readonly body: Body;
  readonly name: Words;
  /** For who fights from afar: a picture below "bullet/". */
  readonly throws?: string;
  readonly flies?: boolean;
  /** Larger, armed, and always alone of its kind. */
  readonly elite?: boolean;
}

export const one = (id: M, look: string, body: Body, name: Words, more?: Partial<Dweller>): Dweller => ({
  id,
  look,
  body,
  name,
  ...more,
});
const { NORMAL, LONG, FAST, TANK } = Body;
const [flies, elite] = [true, true];

/** Every place has all four bodies and one elite. Its commonest monster comes first. */
export const dwellers: Readonly<Record<Region, readonly Dweller[]>> = {
  [Place.MEADOW]: [
    one(M.BROCCOLI_RECRUIT, "broccoli", NORMAL, ["西兰花新兵", "青花菜新兵", "Broccoli recruit"]),
    one(M.LATE_LADYBIRD, "ladybird", FAST, ["迟到的瓢虫", "遲到的瓢蟲", "Late ladybird"], { flies }),
    one(M.HECKLING_TOMATO, "tomato", LONG, ["喝倒彩的番茄", "喝倒彩的番茄", "Heckling tomato"], { throws: "tomato" }),
    one(M.LORD_POTATO, "potato", TANK, ["土豆老爷", "馬鈴薯老爺", "Lord Potato"]),
    one(M.SIR_STRAWBERRY, "strawberry", NORMAL, ["草莓爵士", "草莓爵士", "Sir Strawberry"], { elite }),
  ],
  [Place.FOREST]: [
    one(M.CAPLING, "mushroom", NORMAL, ["臭脸小蘑菇", "臭臉小蘑菇", "Grumpy capling"]),
    one(M.WEEPING_ONION, "onion", NORMAL, ["爱哭洋葱", "愛哭洋蔥", "Weeping onion"]),
    one(M.OVERTIME_BEE, "bee", FAST, ["加班的蜜蜂", "加班的蜜蜂", "Bee on overtime"], { flies }),
    one(M.EGGPLANT_MAGE, "eggplant", LONG, ["紫袍茄子", "紫袍茄子", "Aubergine in robes"], { throws: "foe_hex" }),
    one(M.STUBBORN_CHESTNUT, "chestnut", TANK, ["不让路的栗子", "不讓路的栗子", "Chestnut in the way"], { elite }),
  ],
  [Place.CAVE]: [
    one(M.GARLIC_PRIVATE, "garlic", NORMAL, ["大蒜列兵", "大蒜列兵", "Private Garlic"]),
    one(M.NIGHT_BAT, "bat", FAST, ["失眠蝙蝠", "失眠蝙蝠", "Sleepless bat"], { flies }),
    one(M.LEAKY_JUG, "jug", LONG, ["漏水的陶罐", "漏水的陶罐", "Leaky jug"], { throws: "foe_water" }),
    one(M.SMALL_MOUNTAIN, "rock", TANK, ["自称是山的石头", "自稱是山的石頭", "Rock, says mountain"]),
    one(M.CAPTAIN_CARAT, "gem", NORMAL, ["克拉工头", "克拉工頭", "Foreman Carat"], { elite }),
  ],
  [Place.DUSK]: [
    one(M.HUFFY_PEPPER, "pepper", NORMAL, ["气鼓鼓甜椒", "氣鼓鼓甜椒", "Huffy pepper"]),
    one(M.HOT_PEPPER, "chilli", FAST, ["急脾气辣椒", "急脾氣辣椒", "Hot-headed chilli"]),
    one(M.POPCORN_GUNNER, "popcorn", LONG, ["爆米花炮手", "爆米花炮手", "Popcorn gunner"], { throws: "foe_popcorn" }),
    one(M.SLEEPY_MELON, "melon", TANK, ["没睡醒的蜜瓜", "沒睡醒的蜜瓜", "Melon, barely awake"]),
    one(M.PINEAPPLE_PIRATE, "pineapple", NORMAL, ["菠萝海盗", "鳳梨海盜", "Pineapple pirate"], { elite }),
  ],
  [Place.SNOW]: [
    one(M.COLD_RICE_BALL, "riceball", NORMAL, ["放凉的饭团", "放涼的飯糰", "Rice ball, gone cold"]),
    one(M.HURRIED_PENGUIN, "penguin", FAST, ["赶场的企鹅", "趕場的企鵝", "Penguin in a hurry"]),
    one(M.SULKY_CLOUD, "cloud", LONG, ["闹别扭的云", "鬧彆扭的雲", "Sulky cloud"], { flies, throws: "snowflake" }),
    one(M.ICE_VIKING, "ice", TANK, ["冰块蛮子", "冰塊蠻子", "Ice-cube viking"], { elite }),
  ],
};

/** These are drawn from sequence frames, the others are skeletons. */
export const inFrames: readonly string[] = ["broccoli", "potato", "boss_teapot"];

/** A boss is shown large, so its frames are drawn large; its model scales it back. */
export const zoomOf = (look: string): number => (look.startsWith("boss_") ? 2 : 1);

export const drawnAs = (look: string) => ({
  icon: `monster_${look}`,
  ...(inFrames.includes(look)
    ? { path: `sequence/${look}`, animType: AnimEnum.SEQUENCE, drawnAt: zoomOf(look) }
    : { path: `monster/${look}` }),
});

const entered = new Map<number, RowOf<"Monster">>();

function enter(row: RowOf<"Monster">): void {
  entered.set(row.id, row);
  rows("Monster", [row]);
}

const manners = (body: Body, reach = bodies[body].reach) => [
  { t: Property.SPEED, v: bodies[body].speed },
  { t: Property.ATK_DISTANCE, v: reach },
];

export function enterDweller({ id, look, body, name, throws = "collision", flies, elite }: Dweller): void {
  enter({
    id,
    nameId: text(...name),
    characterId: figure({
      id: 200 + id,
      ...drawnAs(look),
      radius: 46,
      middle: 38 + (flies ? HOVER : 0) + (tall.includes(look) ? HAT : 0),
      inWindows: 2,
    }),
    monsterType: body === FAST ? MonsterType.HIGH_SPEED_MONSTER : MonsterType.NORMAL_MONSTER,
    monsterType2: body,
    scale: elite ? ELITE_SCALE : bodies[body].scale,
    skillAssets: bullet(throws),
    propertyFormula: manners(body),
    exp: elite ? 5 : 1,
  });
}

/** How far from the hero the first of a crowd stands, how much farther each next one, and how many can strike him. */
const QUEUE = { first: 105, step: 23, atArmsLength: 3 };

/**
 * A monster stops as soon as the hero is within its reach, so those of one reach would stand on one spot. In a crowd each
 * is a twin of its kind with the reach of its place, and who can't get at the hero from there throws stones.
 */
export function inCrowd({ id: kind, body, throws }: Dweller, place: number): number {
  const id = 1000 * (place + 1) + kind;
  if (entered.has(id)) return id;
  enter({
    ...entered.get(kind),
    id,
    skillAssets: bullet(throws ?? (place < QUEUE.atArmsLength ? "collision" : "foe_stone")),
    propertyFormula: manners(body, QUEUE.first + QUEUE.step * place),
  });
  return id;
}

Object.values(dwellers).flat().forEach(enterDweller);
