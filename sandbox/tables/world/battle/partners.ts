/*
 * Enters the partners who fight beside the hero into the Partner table as soon as the module is
 * loaded. The record holds what differs from one partner to the next: words, picture, quality,
 * kind, missile, pace and passive. The loop at the end works out the rest, so damage, health and
 * fighting power all grow from the quality and from the level LV, which stays in the formulas as a
 * variable. Figures and missiles are entered on the way, because a row takes the results of those
 * calls as its references.
 */
import { GeneralItemId, BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
import { named, type Words } from "../words.ts";
import { bullet, figure } from "./assets.ts";
import { composing } from "./composing.ts";
import { Partner, Passive } from "./ids.ts";
import { shouts } from "./shouts.ts";

/** Passive effects choose partners by these. */
export const partnerKinds = {
  scout: { partnerType: 1, typeId: text("斥候", "斥候", "Scout") },
  guard: { partnerType: 2, typeId: text("护卫", "護衛", "Guard") },
  helper: { partnerType: 3, typeId: text("后勤", "後勤", "Helper") },
};

interface PartnerRow {
  /**
   * Three texts in a fixed order: simplified Chinese, traditional Chinese, English. The
   * description below keeps the same order.
   */
  readonly name: Words;
  readonly description: Words;
  /**
   * One name serves two pictures: "owl" becomes the model "partner/owl" and the icon "emoji_owl",
   * so a new partner needs both.
   */
  readonly picture: string;
  /**
   * Used as a number in the formulas below, so another quality changes a partner's strength and
   * what composing gives, and not just how it is labelled.
   */
  readonly quality: Quality;
  /**
   * A key of partnerKinds rather than a number: the compiler refuses an unknown kind, and the
   * number and its label always come into the row together.
   */
  readonly kind: keyof typeof partnerKinds;
  /**
   * The name handed to bullet, along with 0.35, which the monsters' calls leave out.
   */
  readonly throws: string;
  /** Attacks in a thousand seconds. */
  readonly speed: number;
  /**
   * Just the id. What it does for the hero is written in passives.ts, and the loop wraps it in a
   * list of one.
   */
  readonly passive: Passive;
  /** 1: it comes from activities only. */
  readonly obtainType?: number;
  /** It has retired, and only stands guard. */
  readonly disable?: boolean;
}

/**
 * Being a full Record, this has to hold an entry for each member of Partner, or it won't compile.
 * That is why one who has retired stays here with disable set instead of being removed.
 */
export const partners: Readonly<Record<Partner, PartnerRow>> = {
  [Partner.OWL]: {
    name: ["夜班猫头鹰", "夜班貓頭鷹", "Night-shift owl"],
    description: [
      "白天也来，但拒绝承认自己醒着。",
      "白天也來，但拒絕承認自己醒著。",
      "Comes by day too, but denies being awake.",
    ],
    picture: "owl",
    quality: Quality.PURPLE,
    kind: "scout",
    throws: "feather",
    speed: 800,
    passive: Passive.NIGHT_WATCH,
  },
  [Partner.HEDGEHOG]: {
    name: ["不抱抱刺猬", "不抱抱刺蝟", "Hedgehog, no hugs"],
    description: ["其实很想抱抱。", "其實很想抱抱。", "Would love one, really."],
    picture: "hedgehog",
    quality: Quality.BLUE,
    kind: "guard",
    throws: "quill",
    speed: 600,
    passive: Passive.PRICKLY,
  },
  [Partner.CHIPMUNK]: {
    name: ["腮帮子花栗鼠", "腮幫子花栗鼠", "Chipmunk with cheeks"],
    description: ["军粮都在嘴里。", "軍糧都在嘴裡。", "Carries the provisions. In there."],
    picture: "chipmunk",
    quality: Quality.GREEN,
    kind: "helper",
    throws: "chestnut",
    speed: 700,
    passive: Passive.SNACKS,
  },
  [Partner.FROG]: {
    name: ["合唱团青蛙", "合唱團青蛙", "Frog of the choir"],
    description: ["男低音，兼投手。", "男低音，兼投手。", "Bass, and a good arm."],
    picture: "frog",
    quality: Quality.GREEN,
    kind: "scout",
    throws: "droplet",
    speed: 750,
    passive: Passive.PUDDLES,
  },
  [Partner.FOX]: {
    name: ["讲道理的狐狸", "講道理的狐狸", "Reasonable fox"],
    description: ["道理都是它的。", "道理都是牠的。", "All the reasons are its own."],
    picture: "fox",
    quality: Quality.GOLD,
    kind: "scout",
    throws: "fire",
    speed: 1000,
    passive: Passive.SHORTCUTS,
  },
  [Partner.CHICK]: {
    name: ["刚出壳的小鸡", "剛出殼的小雞", "Freshly hatched chick"],
    description: ["壳还戴着，说是头盔。", "殼還戴著，說是頭盔。", "Still wears the shell and calls it a helmet."],
    picture: "hatching-chick",
    quality: Quality.BLUE,
    kind: "helper",
    throws: "egg",
    speed: 900,
    passive: Passive.CHEERS,
  },
  [Partner.TURTLE]: {
    name: ["准时的乌龟", "準時的烏龜", "Punctual turtle"],
    description: ["上周就出发了。", "上週就出發了。", "Set out last week."],
    picture: "turtle",
    quality: Quality.PURPLE,
    kind: "guard",
    throws: "spiral-shell",
    speed: 400,
    passive: Passive.THICK_SHELL,
  },
  [Partner.RACCOON]: {
    name: ["失物招领浣熊", "失物招領浣熊", "Lost-property raccoon"],
    description: ["你丢的东西它都有。", "你丟的東西牠都有。", "Whatever you lost, it has."],
    picture: "raccoon",
    quality: Quality.GOLD,
    kind: "helper",
    throws: "coin",
    speed: 950,
    passive: Passive.LIGHT_FINGERS,
  },
  [Partner.RABBIT]: {
    name: ["迟到的兔子", "遲到的兔子", "Rabbit, running late"],
    description: ["跑得最快，到得最晚。", "跑得最快，到得最晚。", "The fastest, and the last to arrive."],
    picture: "rabbit",
    quality: Quality.GREEN,
    kind: "scout",
    throws: "seed",
    speed: 900,
    passive: Passive.EARLY_START,
  },
  [Partner.DUCK]: {
    name: ["排队的鸭子", "排隊的鴨子", "Duck in a row"],
    description: ["只有一只，也要排队。", "只有一隻，也要排隊。", "There is only one. It queues all the same."],
    picture: "duck",
    quality: Quality.GREEN,
    kind: "guard",
    throws: "droplet",
    speed: 650,
    passive: Passive.WATERPROOF,
  },
  [Partner.OTTER]: {
    name: ["有石头的水獭", "有石頭的水獺", "Otter with a pebble"],
    description: ["最喜欢的那块从来不扔。", "最喜歡的那塊從來不扔。", "Never throws its favourite."],
    picture: "otter",
    quality: Quality.BLUE,
    kind: "helper",
    throws: "rock",
    speed: 750,
    passive: Passive.HOLDING_HANDS,
  },
  [Partner.BEAVER]: {
    name: ["包工头河狸", "包工頭河狸", "Beaver, site manager"],
    description: ["看见小溪就想报价。", "看見小溪就想報價。", "Sees a brook and quotes a price."],
    picture: "beaver",
    quality: Quality.BLUE,
    kind: "guard",
    throws: "acorn",
    speed: 550,
    passive: Passive.DAM,
  },
  [Partner.CRAB]: {
    name: ["勇往直前的螃蟹", "勇往直前的螃蟹", "Straightforward crab"],
    description: ["方向问题，不是态度问题。", "方向問題，不是態度問題。", "A matter of direction, not of attitude."],
    picture: "crab",
    quality: Quality.PURPLE,
    kind: "guard",
    throws: "spiral-shell",
    speed: 700,
    passive: Passive.PINCH,
  },
  [Partner.SLOTH]: {
    name: ["急性子树懒", "急性子樹懶", "Impatient sloth"],
    description: ["它已经在冲刺了。", "牠已經在衝刺了。", "This is it sprinting."],
    picture: "sloth",
    quality: Quality.GOLD,
    kind: "helper",
    throws: "chestnut",
    speed: 500,
    passive: Passive.WIND_UP,
  },
  [Partner.PEACOCK]: {
    name: ["低调的孔雀", "低調的孔雀", "Modest peacock"],
    description: [
      "只在节日出场，自带灯光。",
      "只在節日出場，自帶燈光。",
      "Appears at festivals only, with its own lighting.",
    ],
    picture: "peacock",
    quality: Quality.RED,
    kind: "scout",
    throws: "sparkles",
    speed: 1000,
    passive: Passive.FULL_DISPLAY,
    obtainType: 1,
  },
  [Partner.DODO]: {
    name: ["退休的渡渡鸟", "退休的渡渡鳥", "Retired dodo"],
    description: [
      "早就不干了，偶尔帮人看门。",
      "早就不幹了，偶爾幫人看門。",
      "Gave it all up long ago, but will mind a door.",
    ],
    picture: "dodo",
    quality: Quality.PURPLE,
    kind: "guard",
    throws: "egg",
    speed: 600,
    passive: Passive.SEEN_IT_ALL,
    disable: true,
  },
};

/** Drawing a partner gives one of these; more of them make it stronger. */
export const partnerItem = (partner: number): number => 200_000 + partner;

// Number-like keys come out in ascending order, whatever order they are written in above. If a
// quality counts as 3, the row gets the damage "4000+250*LV", which is 6500 at level 10, the
// health "150+30*LV", which is 450, and the power "9*LV*LV", which is 900. The pace has no LV in
// it, so levels never make a partner attack faster: 800 stays one attack in 1.25 seconds.
for (const [key, row] of Object.entries(partners)) {
  // Object.entries gives its keys as strings, and the sums below need a number: 100 + "1" would
  // make "1001" instead of 101. Figures are numbered 100 + id here and 200 + id for monsters, so
  // partner ids should stay below 100.
  const id = Number(key);
  // Shared by the figure and the row, so that both show the same picture.
  const icon = `emoji_${row.picture}`;
  rows("Partner", [
    {
      id,
      ...named(row.name, row.description),
      characterId: figure({ id: 100 + id, path: `partner/${row.picture}`, icon, radius: 26, middle: 34, inWindows: 2 }),
      icon,
      quality: row.quality,
      ...partnerKinds[row.kind],
      upgradeItemId: partnerItem(id),
      atkAssets: bullet(row.throws, 0.35),
      atkNum: 1,
      damageFactorFormulas: `${2500 + row.quality * 500}+${100 + row.quality * 50}*LV`,
      atkSpeedFormulas: `${row.speed}`,
      passiveSkills: [row.passive],
      propertyFormula: [{ type: Property.GLOBAL_HP, formula: `${row.quality * 50}+${row.quality * 10}*LV` }],
      fightPowerFormula: `${row.quality * 3}*LV*LV`,
      battleShouts: shouts.partner,
      obtainType: row.obtainType ?? 0,
      disable: row.disable ?? false,
      ...composing(row.quality, GeneralItemId.PEER_TICKET),
    },
  ]);
}
