/*
 * Turns a short list of equipment sets into the rows of two tables when the module is loaded. A
 * loop goes through the sets and, for each part, writes a handbook row with name and picture and a
 * static row with level, price and properties; the staff and the bow of a set get handbook rows
 * only. The number of the set drives everything: it forms the ids and says how far the figures
 * have grown. The tables of looks, worn places and strengths have to stand above the loop, which
 * reads them at once.
 */
import { BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import {
  DressPositionEnum as Dress,
  EquipPartEnum as Part,
  GeneralQuality as Quality,
  WeaponType,
} from "../../../../src/config/openEnums.ts";
import { rows, text } from "../../rows.ts";
import { bullet } from "../battle/assets.ts";
import { grown } from "../growth.ts";
import { WORN_SCALE } from "../looks/ids.ts";
import type { Words } from "../words.ts";

/** Pictures are names of the icon sets with their materials, see the catalogue of pictures. */
type Look = readonly [picture: string, name: Words];

/**
 * One set as it is written by hand. Its parts are a full record, so the compiler rejects a set
 * that lacks a piece.
 */
interface EquipmentSet {
  /**
   * Counts from 1 and is more than a name: ids are built on its hundreds, and id - 1 is the number
   * of growth steps. Renumbering a set changes its figures as well as its ids.
   */
  readonly id: number;
  readonly quality: Quality;
  readonly level: number;
  readonly parts: Readonly<Record<Part, Look>>;
  /** The same weapon as other classes carry it. */
  readonly staff: Look;
  /**
   * Shares the level and quality of the set with the sword, but has no static row of its own.
   */
  readonly bow: Look;
}

/**
 * Ordered from weakest to strongest, with ids that rise by one. A gap would make the next set skip
 * a growth step. The level is independent of the id and goes unchanged into the static rows.
 */
const sets: readonly EquipmentSet[] = [
  {
    id: 1,
    quality: Quality.GREEN,
    level: 1,
    parts: {
      [Part.WEAPON]: ["broadsword_steel_wood_red", ["牙签剑", "牙籤劍", "Toothpick sword"]],
      [Part.HEAD]: ["acorn_leather_wood", ["橡果帽", "橡果帽", "Acorn cap"]],
      [Part.FACE]: ["spectacles_wood", ["草茎眼镜", "草莖眼鏡", "Grass-stalk glasses"]],
      [Part.CLOTHES]: ["leather-vest_leather_wood", ["树皮背心", "樹皮背心", "Bark vest"]],
      [Part.GLOVES]: ["gloves_leather_wood", ["露指手套", "露指手套", "Fingerless gloves"]],
      [Part.BELT]: ["belt_leather_wood", ["鞋带腰带", "鞋帶腰帶", "Shoelace belt"]],
      [Part.SHOES]: ["leather-boot_leather_wood", ["花生壳靴", "花生殼靴", "Peanut-shell boots"]],
      [Part.NECKLACE]: ["necklace_wood_green", ["浆果项链", "漿果項鍊", "Berry necklace"]],
      [Part.RING]: ["ring_wood", ["年轮戒指", "年輪戒指", "Tree ring"]],
      [Part.BOOK]: ["book-cover_leather_wood", ["借来的书", "借來的書", "Borrowed book"]],
    },
    staff: ["wizard-staff_wood_green", ["搅拌棒法杖", "攪拌棒法杖", "Stirring-stick staff"]],
    bow: ["pocket-bow_wood", ["发夹弓", "髮夾弓", "Hairpin bow"]],
  },
  {
    id: 2,
    quality: Quality.BLUE,
    level: 10,
    parts: {
      [Part.WEAPON]: ["rune-sword_steel_blue_green", ["晨露剑", "晨露劍", "Dewdrop sword"]],
      [Part.HEAD]: ["elf-helmet_green_gold", ["苔藓头盔", "苔蘚頭盔", "Moss helmet"]],
      [Part.FACE]: ["domino-mask_blue", ["蓝莓面具", "藍莓面具", "Blueberry mask"]],
      [Part.CLOTHES]: ["breastplate_green_gold", ["甲虫胸甲", "甲蟲胸甲", "Beetle breastplate"]],
      [Part.GLOVES]: ["gauntlet_steel_green", ["铃兰护手", "鈴蘭護手", "Lily-bell gauntlets"]],
      [Part.BELT]: ["belt-buckles_green_gold", ["藤编腰带", "藤編腰帶", "Woven vine belt"]],
      [Part.SHOES]: ["boots_green_gold", ["防水苔靴", "防水苔靴", "Waterproof moss boots"]],
      [Part.NECKLACE]: ["gem-necklace_steel_blue", ["露珠项链", "露珠項鍊", "Dewdrop necklace"]],
      [Part.RING]: ["frozen-ring_blue", ["薄冰戒指", "薄冰戒指", "Thin-ice ring"]],
      [Part.BOOK]: ["spell-book_blue_gold", ["没还的书", "沒還的書", "Overdue book"]],
    },
    staff: ["crystal-wand_wood_blue", ["晨露法杖", "晨露法杖", "Dewdrop staff"]],
    bow: ["bow-arrow_green_steel", ["晨露弓", "晨露弓", "Dewdrop bow"]],
  },
  {
    id: 3,
    quality: Quality.GOLD,
    level: 25,
    parts: {
      [Part.WEAPON]: ["shining-sword_gold_cream_violet", ["借月光之剑", "借月光之劍", "Sword of borrowed moonlight"]],
      [Part.HEAD]: ["crown_gold_red", ["临时王冠", "臨時王冠", "Temporary crown"]],
      [Part.FACE]: ["carnival-mask_violet_gold", ["舞会面具", "舞會面具", "Ballroom mask"]],
      [Part.CLOTHES]: ["cape-armor_violet_gold", ["夜蛾礼服", "夜蛾禮服", "Moth evening coat"]],
      [Part.GLOVES]: ["gloves_violet_gold", ["指挥家手套", "指揮家手套", "Conductor's gloves"]],
      [Part.BELT]: ["belt_gold_violet", ["星带", "星帶", "Belt of stars"]],
      [Part.SHOES]: ["walking-boot_violet_gold", ["踏月靴", "踏月靴", "Moonwalking boots"]],
      [Part.NECKLACE]: ["pearl-necklace_cream_gold", ["满月项链", "滿月項鍊", "Full-moon necklace"]],
      [Part.RING]: ["diamond-ring_gold_violet", ["许愿戒指", "許願戒指", "Wishing ring"]],
      [Part.BOOK]: ["evil-book_violet_gold", ["会回嘴的书", "會回嘴的書", "Book that talks back"]],
    },
    staff: ["lunar-wand_gold_violet", ["借月光法杖", "借月光法杖", "Staff of borrowed moonlight"]],
    bow: ["lightning-bow_gold_violet", ["借月光之弓", "借月光之弓", "Bow of borrowed moonlight"]],
  },
  {
    id: 4,
    quality: Quality.RED,
    level: 40,
    parts: {
      [Part.WEAPON]: ["croc-sword_steel_red_gold", ["开罐者之剑", "開罐者之劍", "Sword of the can opener"]],
      [Part.HEAD]: ["viking-helmet_red_cream_gold", ["锹甲头盔", "鍬甲頭盔", "Stag-beetle helmet"]],
      [Part.FACE]: ["ninja-mask_red", ["辣椒头巾", "辣椒頭巾", "Chilli bandana"]],
      [Part.CLOTHES]: ["chest-armor_steel_red", ["罐头骑士甲", "罐頭騎士甲", "Tin-can armour"]],
      [Part.GLOVES]: ["mailed-fist_steel_red", ["顶针铁拳", "頂針鐵拳", "Thimble fists"]],
      [Part.BELT]: ["black-belt_red_gold", ["辣椒红带", "辣椒紅帶", "Chilli belt"]],
      [Part.SHOES]: ["metal-boot_steel_red", ["图钉战靴", "圖釘戰靴", "Drawing-pin boots"]],
      [Part.NECKLACE]: ["tribal-pendant_gold_red", ["拉环吊坠", "拉環吊墜", "Ring-pull pendant"]],
      [Part.RING]: ["fire-ring_gold_red", ["烫手戒指", "燙手戒指", "Ring too hot to hold"]],
      [Part.BOOK]: ["burning-book_red_gold", ["烧焦的食谱", "燒焦的食譜", "Scorched cookbook"]],
    },
    staff: ["orb-wand_wood_red", ["火柴法杖", "火柴法杖", "Matchstick staff"]],
    bow: ["crossbow_red_steel", ["捕鼠夹弩", "捕鼠夾弩", "Mousetrap bow"]],
  },
  {
    id: 5,
    quality: Quality.BRIGHT_GREEN,
    level: 55,
    parts: {
      [Part.WEAPON]: ["relic-blade_green_gold_cream", ["千年草叶剑", "千年草葉劍", "Thousand-year grass blade"]],
      [Part.HEAD]: ["pointy-hat_green_gold", ["老树精的帽子", "老樹精的帽子", "Old dryad's hat"]],
      [Part.FACE]: ["tribal-mask_green_wood", ["落叶面具", "落葉面具", "Fallen-leaf mask"]],
      [Part.CLOTHES]: ["robe_green_gold", ["四季长袍", "四季長袍", "Robe of four seasons"]],
      [Part.GLOVES]: ["winter-gloves_green_cream", ["园丁的手套", "園丁的手套", "Gardener's gloves"]],
      [Part.BELT]: ["belt-armor_wood_green", ["老根腰带", "老根腰帶", "Old-root belt"]],
      [Part.SHOES]: ["fur-boot_green_cream", ["无声苔靴", "無聲苔靴", "Silent boots"]],
      [Part.NECKLACE]: ["emerald-necklace_gold_green", ["萤火项链", "螢火項鍊", "Firefly necklace"]],
      [Part.RING]: ["power-ring_gold_green", ["蘑菇圈", "蘑菇圈", "Fairy ring"]],
      [Part.BOOK]: ["secret-book_green_gold", ["森林的日记", "森林的日記", "The forest's diary"]],
    },
    staff: ["crescent-staff_green_gold", ["还在发芽的法杖", "還在發芽的法杖", "Staff that still sprouts"]],
    bow: ["bow-string_green_gold", ["垂柳弓", "垂柳弓", "Willow bow"]],
  },
  {
    id: 6,
    quality: Quality.BRIGHT_BLUE,
    level: 75,
    parts: {
      [Part.WEAPON]: ["winged-sword_blue_gold_cream", ["流星的尾巴", "流星的尾巴", "Comet's tail"]],
      [Part.HEAD]: ["top-hat_blue_gold", ["观星礼帽", "觀星禮帽", "Stargazer's top hat"]],
      [Part.FACE]: ["sunglasses_blue", ["防星光墨镜", "防星光墨鏡", "Starglasses"]],
      [Part.CLOTHES]: ["scale-mail_blue_cream", ["银河鳞甲", "銀河鱗甲", "Milky Way mail"]],
      [Part.GLOVES]: ["gauntlet_blue_gold", ["摘星手套", "摘星手套", "Star-picking gloves"]],
      [Part.BELT]: ["belt-buckles_blue_gold", ["猎户座的备用腰带", "獵戶座的備用腰帶", "Orion's spare belt"]],
      [Part.SHOES]: ["wingfoot_blue_cream", ["一光年靴", "一光年靴", "Light-year boots"]],
      [Part.NECKLACE]: ["intricate-necklace_gold_blue", ["北斗项链", "北斗項鍊", "Big Dipper necklace"]],
      [Part.RING]: ["globe-ring_gold_blue", ["土星掉的环", "土星掉的環", "Ring that Saturn dropped"]],
      [Part.BOOK]: ["book-aura_blue_gold", ["明天的日历", "明天的日曆", "Tomorrow's almanac"]],
    },
    staff: ["fairy-wand_blue_gold", ["北极星法杖", "北極星法杖", "Pole-star staff"]],
    bow: ["bow-arrow_blue_gold", ["射手座的旧弓", "射手座的舊弓", "Sagittarius' old bow"]],
  },
];

/** Where a piece shows on the hero, and how the path of that picture begins. */
const worn: Partial<Record<Part, readonly [Dress, string]>> = {
  [Part.WEAPON]: [Dress.DRESS_POSITION_7, "uiimage/weapon/held_"],
  [Part.HEAD]: [Dress.DRESS_POSITION_1, "uiimage/head/worn_"],
  [Part.FACE]: [Dress.DRESS_POSITION_4, "uiimage/face/worn_"],
};

/**
 * Gives each set a block of a hundred ids. Part numbers have to stay below 100 and clear of 51 and
 * 52, which the staff and the bow take: in set 3 those are 351 and 352.
 */
const handbookId = (set: number, part: Part): number => set * 100 + part;

/**
 * Writes one handbook row. The fields of more are spread last, so they add to the common ones and
 * would also replace one of the same name; the weapons use this for their type and attack picture.
 */
function handbook(id: number, quality: Quality, part: Part, [picture, name]: Look, more: object = {}): void {
  const icon = `gear_${picture}`;
  // Parts without an entry in worn fall back to an empty list, which leaves pos and folder
  // undefined and the dress list empty. A belt therefore has an icon but shows nothing on the
  // hero. For a head piece the path becomes "uiimage/head/worn_" followed by the picture, the same
  // name that the icon carries after "gear_".
  const [pos, folder] = worn[part] ?? [];
  rows("EquipHandbook", [
    {
      id,
      nameId: text(...name),
      icon,
      quality,
      equipPartEnum: part,
      dress: pos ? [{ pos, assetPath: `${folder}${picture}`, scale: WORN_SCALE }] : [],
      ...more,
    },
  ]);
}

/** What a part is best at, in points for a piece of the first set. */
const strengths: Readonly<Record<Part, readonly (readonly [Property, number])[]>> = {
  [Part.WEAPON]: [
    [Property.ATK, 20],
    [Property.HP, 30],
    [Property.DEF, 2],
  ],
  [Part.HEAD]: [
    [Property.HP, 120],
    [Property.DEF, 3],
  ],
  [Part.FACE]: [
    [Property.ATK, 8],
    [Property.HP, 60],
  ],
  [Part.CLOTHES]: [
    [Property.HP, 200],
    [Property.DEF, 4],
  ],
  [Part.GLOVES]: [
    [Property.ATK, 10],
    [Property.DEF, 2],
  ],
  [Part.BELT]: [[Property.HP, 160]],
  [Part.SHOES]: [
    [Property.HP, 80],
    [Property.SPEED, 10],
  ],
  [Part.NECKLACE]: [
    [Property.ATK, 12],
    [Property.HP, 60],
  ],
  [Part.RING]: [[Property.ATK, 14]],
  [Part.BOOK]: [
    [Property.ATK, 6],
    [Property.DEF, 4],
  ],
};

/** What pieces of quality may have besides. */
const extras = [Property.ATK_CRIT_RATE, Property.ATK_DOUBLE_RATE, Property.FIGHTBACK_RATE, Property.DODGE_RATE];

// For each set this writes a handbook row and a static row per part, then two more handbook rows
// for the other weapons.
for (const { id: set, quality, level, parts, staff, bow } of sets) {
  // The ids of staff and bow are fixed before the parts are visited, because the sword's row
  // refers to both while their own rows are written after the inner loop. Both places have to use
  // the same constants.
  const staffId = set * 100 + 51;
  const bowId = set * 100 + 52;
  for (const [key, look] of Object.entries(parts)) {
    // Object.entries hands out keys as strings. Without the conversion the comparison with
    // Part.WEAPON would fail, and adding the key to set * 100 would join text instead of summing
    // numbers.
    const part: Part = Number(key);
    const id = handbookId(set, part);
    // False for everything but the weapon, and spreading false into an object adds no fields. The
    // sword names the staff and bow ids as what it unlocks. The second argument of its attack
    // picture rises with the set, from 0.44 in the first to 0.54 in the sixth.
    const weapon = part === Part.WEAPON && {
      weaponType: WeaponType.SWORD,
      atkView: bullet("quick-slash", 0.42 + set * 0.02),
      unLockId: [
        { weaponType: WeaponType.STAFF, handbookId: staffId },
        { weaponType: WeaponType.BOW, handbookId: bowId },
      ],
    };
    handbook(id, quality, part, look, { ...weapon });
    // The static row shares its id with the handbook row. The first set has no high property. For
    // the others the choice by id % 4 depends on the part alone, since the hundreds of the set
    // divide evenly by 4: part number 5 gets extras[1], the double attack rate, in every set.
    // Adding a fifth extra would break that pattern and reassign the properties. Only the range
    // follows the set: 100 to 200 in set 2, 300 to 600 in set 6.
    rows("EquipStatic", [
      {
        id,
        handbookId: id,
        level,
        price: grown(20, 1.2, set - 1),
        exp: grown(5, 1, set - 1),
        baseProperty: strengths[part].map(([type, points]) => {
          // Set 1 passes zero growth steps, which is why strengths lists the points of the first
          // set. Speed has a far smaller rate than the other properties, 0.5 against 2.2, and so
          // falls behind them in later sets.
          const high = grown(points, type === Property.SPEED ? 0.5 : 2.2, set - 1);
          // The low end is 80% of the high end, rounded up. A high of 20 gives 16 to 20, but a
          // high of 2 gives 1.6, rounded to 2, so such a small property has no spread at all.
          return { type, low: Math.ceil(high * 0.8), high };
        }),
        highProperty: set === 1 ? [] : [{ type: extras[id % extras.length], low: 50 * set, high: 100 * set }],
      },
    ]);
  }
  // Staff and bow are written as the weapon part with their own weapon type. Their attack pictures
  // are given without a second argument, so unlike the sword's they do not change from set to set.
  handbook(staffId, quality, Part.WEAPON, staff, { weaponType: WeaponType.STAFF, atkView: bullet("sparkles") });
  handbook(bowId, quality, Part.WEAPON, bow, { weaponType: WeaponType.BOW, atkView: bullet("plain-arrow") });
}
