/*
 * Fills the tables behind the relics: the two goods spent on them, the relics with their passives,
 * the prices and the plans. The 35 relics are the product of seven slots and five makes, so ids,
 * names, icons and formulas are all computed from the lists. The order of those lists is therefore
 * part of the data: moving an entry changes what an id stands for, also for the ids written out in
 * server.ts. The server finds a price by the number of relics owned or by the level reached.
 */
import { BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { GarmentPlanType, GeneralQuality as Quality } from "../../../src/config/openEnums.ts";
import { item, rows, text } from "../../tables/rows.ts";
import { passive, raise } from "../../tables/world/battle/passiveRows.ts";
import { goods } from "../../tables/world/items/goods.ts";
import { named, type Words } from "../../tables/world/words.ts";
import { FROM_THE_SHOP, sell } from "../gear/rows/words.ts";

export const OLD_MAP = 160_951;
export const POLISH = 160_952;
export const TOP_LEVEL = 20;
const FROM_LEVEL = 26;
const FIRST_PASSIVE = 700;

goods([
  [
    OLD_MAP,
    "gear_treasure-map_cream_red_wood",
    Quality.GOLD,
    ["旧地图", "舊地圖", "Old map"],
    ["叉叉的地方有圣物，或者果酱。", "叉叉的地方有聖物，或者果醬。", "The cross marks a relic. Or jam."],
    FROM_THE_SHOP,
  ],
  [
    POLISH,
    "sponge",
    Quality.BLUE,
    ["圣物海绵", "聖物海綿", "Relic sponge"],
    ["擦得越亮，越是神圣。", "擦得越亮，越是神聖。", "The shinier, the holier."],
    FROM_THE_SHOP,
  ],
]);
sell(OLD_MAP, { count: 5, diamonds: 200, fromLevel: FROM_LEVEL });
sell(POLISH, { count: 100, diamonds: 150, fromLevel: FROM_LEVEL });

/**
 * Gives all the pictures one name, so the relics of such a slot differ in name only by their
 * epithet.
 */
const each = (name: Words, ...pictures: string[]) => pictures.map((picture) => [picture, name] as const);

/** By slot, and in it by quality: what the big folk have dropped in the forest. */
const types: readonly (readonly [plural: Words, things: readonly (readonly [picture: string, name: Words])[]])[] = [
  [
    ["罐子", "罐子", "Pots"],
    each(["蜜罐", "蜜罐", "honey pot"], "cloth-jar", "jug", "covered-jar", "porcelain-vase", "amphora"),
  ],
  [
    ["响器", "響器", "Noisemakers"],
    [
      ["ringing-bell", ["铃铛", "鈴鐺", "bell"]],
      ["whistle", ["哨子", "哨子", "whistle"]],
      ["ocarina", ["陶笛", "陶笛", "ocarina"]],
      ["drum", ["小鼓", "小鼓", "drum"]],
      ["gong", ["铜锣", "銅鑼", "gong"]],
    ],
  ],
  [["钥匙", "鑰匙", "Keys"], each(["钥匙", "鑰匙", "key"], "key", "house-keys", "star-key", "heart-key", "boss-key")],
  [
    ["灯火", "燈火", "Lamps"],
    each(["灯", "燈", "lamp"], "candle-holder", "lantern-flame", "asian-lantern", "old-lantern", "magic-lamp"),
  ],
  [
    ["钟表", "鐘錶", "Timepieces"],
    [
      ["sundial", ["日晷", "日晷", "sundial"]],
      ["hourglass", ["沙漏", "沙漏", "hourglass"]],
      ["alarm-clock", ["闹钟", "鬧鐘", "alarm clock"]],
      ["cuckoo-clock", ["布谷钟", "布穀鐘", "cuckoo clock"]],
      ["pocket-watch", ["怀表", "懷錶", "watch"]],
    ],
  ],
  [
    ["茶具", "茶具", "Tea things"],
    [
      ["coffee-mug", ["茶杯", "茶杯", "mug"]],
      ["moka-pot", ["水壶", "水壺", "kettle"]],
      ["teapot", ["茶壶", "茶壺", "teapot"]],
      ["spoon", ["茶匙", "茶匙", "teaspoon"]],
      ["jeweled-chalice", ["高脚杯", "高腳杯", "goblet"]],
    ],
  ],
  [
    ["王冠", "王冠", "Crowns"],
    each(["王冠", "王冠", "crown"], "laurel-crown", "tiara", "queen-crown", "jewel-crown", "imperial-crown"),
  ],
];

/** The main material is never the colour of the quality's ground. */
const makes: readonly (readonly [quality: Quality, materials: string, epithet: Words])[] = [
  [Quality.GREEN, "leather_green_gold", ["长青苔的", "長青苔的", "Mossy"]],
  [Quality.BLUE, "steel_blue_gold", ["沾露水的", "沾露水的", "Dewy"]],
  [Quality.PURPLE, "steel_gold_violet", ["月光下的", "月光下的", "Moonlit"]],
  [Quality.GOLD, "cream_red_green", ["祖传的", "祖傳的", "Grandmother's"]],
  [Quality.RED, "gold_cream_blue", ["巨人的", "巨人的", "The giant's"]],
];

/** What a worn relic raises, in hundredths of a percent for each step of quality. */
const powers: readonly (readonly [property: Property, step: number, name: Words])[] = [
  [Property.ATK_CRIT_RATE, 60, ["暴击率", "暴擊率", "critical chance"]],
  [Property.SKILL_DAMAGE, 150, ["技能伤害", "技能傷害", "skill damage"]],
  [Property.DODGE_RATE, 50, ["闪避率", "閃避率", "dodge chance"]],
  [Property.BOSS_DAMAGE, 150, ["首领伤害", "首領傷害", "damage to bosses"]],
  [Property.ATK_DOUBLE_RATE, 60, ["连击率", "連擊率", "double attack chance"]],
  [Property.PARTNER_DAMAGE, 200, ["伙伴伤害", "夥伴傷害", "partner damage"]],
  [Property.FIGHTBACK_RATE, 80, ["反击率", "反擊率", "counter chance"]],
  [Property.ATK_CRIT_DAMAGE, 300, ["暴击伤害", "暴擊傷害", "critical damage"]],
];

for (const [slot, [plural, things]] of types.entries()) {
  for (const [rank, [quality, materials, epithet]] of makes.entries()) {
    // `rank` runs over `makes` but also picks from `things`, so each slot needs a thing for every
    // make. A missing one throws here.
    const [picture, name] = things[rank]!;
    // Ids run from 1 to 35 without a gap: slot 2 with rank 3 gives 2 * 5 + 3 + 1 = 14.
    const id = slot * makes.length + rank + 1;
    // The powers go round by id and not by slot. Id 14 takes index 13 % 8 = 5, partner damage, and
    // id 9 begins again with the first. Five ids in a row never meet the same power twice, so a
    // slot always offers five different ones.
    const [property, step, [cn, tc, en]] = powers[(id - 1) % powers.length]!;
    // For id 14 the step is 200 and the rank 3: a base of 800 and 20 more for each level.
    const [base, perLevel] = [step * (rank + 1), step / 10];
    const words: [Words, Words] = [
      [epithet[0] + name[0], epithet[1] + name[1], `${epithet[2]} ${name[2]}`],
      [`装备后，${cn}提高 %s%。`, `裝備後，${tc}提高 %s%。`, `While equipped: %s% more ${en}.`],
    ];
    // The text shows percent and the passive counts in hundredths of one, so both formulas must
    // change together. Id 14 at level 5 reads (800 + 20 * 5) / 100 = 9.
    const percent = `(${base}+${perLevel}*LV)/100`;
    // Takes the passive ids 701 to 735, which other passives have to leave free.
    passive(FIRST_PASSIVE + id, quality, picture, words, [percent], raise(property, `${base}+${perLevel}*[S@FP_LV]`));
    rows("Halidom", [
      {
        id,
        ...named(...words),
        icon: `gear_${picture}_${materials}`,
        quality,
        position: slot + 1,
        positionName: text(...plural),
        propertyFormula: [Property.EXTRA_HP, Property.EXTRA_ATK, Property.EXTRA_DEF].map((type) => ({
          type,
          formula: `${10 * (rank + 1)}*(4+LV)`,
        })),
        fightPowerFormula: `${20 * quality}*LV`,
        wearPassiveSkill: FIRST_PASSIVE + id,
        logicParam: percent,
      },
    ]);
  }
}

/** From one id to the last, which has no price: there it ends. */
const prices = (from: number, last: number, price: (id: number) => ReturnType<typeof item>) => [
  ...Array.from({ length: last - from }, (_, index) => ({ id: from + index, itemData: price(from + index) })),
  { id: last },
];
// The id is the number of relics already owned: the first three cost one map each, the next three
// two, and the last, at 34 owned, 1 + 11 = 12. Row 35 has no price, and by that the server knows
// that none is left.
rows(
  "HalidomDraw",
  prices(0, types.length * makes.length, (owned) => item(OLD_MAP, 1 + Math.floor(owned / 3))),
);
// The id is the level one starts from: 10 sponges lead from 1 to 2, and 190 from 19 to 20. Row 20
// has no price and so ends the climb.
rows(
  "HalidomUpGrade",
  prices(1, TOP_LEVEL, (level) => item(POLISH, 10 * level)),
);

// The type times 100 keeps these ids apart from those of other plan types, as long as a type has
// fewer than a hundred plans.
rows(
  "GarmentPlan",
  [1, 2, 3].map((planIndex) => ({
    id: 100 * GarmentPlanType.HALIDOM + planIndex,
    planType: GarmentPlanType.HALIDOM,
    planIndex,
    planName: text(`方案${planIndex}`, `方案${planIndex}`, `Plan ${planIndex}`),
  })),
);
