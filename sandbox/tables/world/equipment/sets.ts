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

interface EquipmentSet {
  readonly id: number;
  readonly quality: Quality;
  readonly level: number;
  readonly parts: Readonly<Record<Part, Look>>;
  /** The same weapon as other classes carry it. */
  readonly staff: Look;
  readonly bow: Look;
}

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
];

/** Where a piece shows on the hero, and how the path of that picture begins. */
const worn: Partial<Record<Part, readonly [Dress, string]>> = {
  [Part.WEAPON]: [Dress.DRESS_POSITION_7, "uiimage/weapon/held_"],
  [Part.HEAD]: [Dress.DRESS_POSITION_1, "uiimage/head/worn_"],
  [Part.FACE]: [Dress.DRESS_POSITION_4, "uiimage/face/worn_"],
};

const handbookId = (set: number, part: Part): number => set * 100 + part;

function handbook(id: number, quality: Quality, part: Part, [picture, name]: Look, more: object = {}): void {
  const icon = `gear_${picture}`;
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
  [Part.WEAPON]: [[Property.ATK, 20]],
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

for (const { id: set, quality, level, parts, staff, bow } of sets) {
  const staffId = set * 100 + 51;
  const bowId = set * 100 + 52;
  for (const [key, look] of Object.entries(parts)) {
    const part: Part = Number(key);
    const id = handbookId(set, part);
    const weapon = part === Part.WEAPON && {
      weaponType: WeaponType.SWORD,
      atkView: bullet("quick-slash", 0.42 + set * 0.02),
      unLockId: [
        { weaponType: WeaponType.STAFF, handbookId: staffId },
        { weaponType: WeaponType.BOW, handbookId: bowId },
      ],
    };
    handbook(id, quality, part, look, { ...weapon });
    rows("EquipStatic", [
      {
        id,
        handbookId: id,
        level,
        price: grown(20, 1.2, set - 1),
        exp: grown(5, 1, set - 1),
        baseProperty: strengths[part].map(([type, points]) => {
          const high = grown(points, type === Property.SPEED ? 0.5 : 2.2, set - 1);
          return { type, low: Math.ceil(high * 0.8), high };
        }),
        highProperty: set === 1 ? [] : [{ type: extras[id % extras.length], low: 50 * set, high: 100 * set }],
      },
    ]);
  }
  handbook(staffId, quality, Part.WEAPON, staff, { weaponType: WeaponType.STAFF, atkView: bullet("sparkles") });
  handbook(bowId, quality, Part.WEAPON, bow, { weaponType: WeaponType.BOW, atkView: bullet("plain-arrow") });
}
