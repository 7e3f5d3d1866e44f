/*
 * Enters the goods of the home and its farm as backpack items: a fossil, vegetables, farm points,
 * fertilisers and seeds. The list goes through `goods` once, when the module loads, so importing
 * it is enough to add the rows. Nothing is exported, and the ids come from `GeneralItemId`.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import { Source } from "../progress/sources.ts";
import { goods } from "./goods.ts";

// In each entry the id is followed by the picture, the quality, the name and the description, the
// last two in simplified Chinese, traditional Chinese and English. `goods` puts `uiimage/item/`
// before the picture, so `fossil` becomes `uiimage/item/fossil`. The sixth part is optional and is
// spread last, so a field in it would win over one built before it. Entries without it, such as
// the plain seed, get no `obtainSourceIds`.
goods([
  [
    Id.FOSSIL,
    "fossil",
    Quality.PURPLE,
    ["化石", "化石", "Fossil"],
    ["一只很有耐心的蜗牛。", "一隻很有耐心的蝸牛。", "A snail of great patience."],
    { obtainSourceIds: [Source.MINE] },
  ],
  [
    Id.VEGETABLE,
    "leafy-green",
    Quality.GREEN,
    ["蔬菜", "蔬菜", "Vegetables"],
    ["趁它们还没学会走路，收下吧。", "趁它們還沒學會走路，收下吧。", "Gather them before they learn to walk."],
    { obtainSourceIds: [Source.FARM] },
  ],
  [
    Id.FARM_EXP,
    "sheaf-of-rice",
    Quality.BLUE,
    ["农场经验", "農場經驗", "Farm experience"],
    ["下次会记得先浇水。", "下次會記得先澆水。", "Next time you'll water first."],
  ],
  [
    Id.FARM_BUILD_POINT,
    "wood",
    Quality.BLUE,
    ["建筑点", "建築點", "Building point"],
    ["一砖一瓦，一共一块。", "一磚一瓦，一共一塊。", "Brick by brick. This is the brick."],
  ],
  [
    Id.FRIEND_FERTILIZER,
    "gear_fertilizer-bag_red_cream_green",
    Quality.GREEN,
    ["友情肥料", "友情肥料", "Friendly fertiliser"],
    ["包装很美，闻起来很真诚。", "包裝很美，聞起來很真誠。", "Prettily wrapped, and it smells sincere."],
  ],
  [
    Id.LOW_FERTILIZER,
    "pile-of-poo",
    Quality.GREEN,
    ["普通肥料", "普通肥料", "Plain fertiliser"],
    ["来源保密。", "來源保密。", "Its origin is confidential."],
  ],
  [
    Id.HIGH_FERTILIZER,
    "gear_fertilizer-bag_gold_cream_green",
    Quality.PURPLE,
    ["高级肥料", "高級肥料", "Fine fertiliser"],
    ["来源更加保密。", "來源更加保密。", "Its origin is even more confidential."],
    { obtainSourceIds: [Source.FARM_SHOP] },
  ],
  [
    Id.LOW_SEED,
    "gear_plant-seed_leather",
    Quality.GREEN,
    ["普通种子", "普通種子", "Plain seed"],
    ["说不定是胡萝卜。", "說不定是胡蘿蔔。", "Could be a carrot."],
  ],
  [
    Id.MID_SEED,
    "gear_plant-seed_green",
    Quality.BLUE,
    ["优质种子", "優質種子", "Good seed"],
    ["多半是胡萝卜。", "多半是胡蘿蔔。", "Most likely a carrot."],
    { obtainSourceIds: [Source.FARM_SHOP] },
  ],
  [
    Id.HIGH_SEED,
    "gear_plant-seed_gold",
    Quality.PURPLE,
    ["珍稀种子", "珍稀種子", "Rare seed"],
    ["一定是很贵的胡萝卜。", "一定是很貴的胡蘿蔔。", "Without doubt an expensive carrot."],
    { obtainSourceIds: [Source.FARM_SHOP] },
  ],
  [
    Id.PEPINO_DULCE_SEED,
    "melon",
    Quality.GOLD,
    ["香瓜茄种子", "香瓜茄種子", "Melon pear seed"],
    ["不是瓜，不是茄，也不太合群。", "不是瓜，不是茄，也不太合群。", "No melon, no pear, and not much of a mixer."],
  ],
]);
