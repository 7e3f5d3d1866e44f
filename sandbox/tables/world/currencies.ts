/*
 * Fills two tables as soon as the module is loaded: the qualities, with their colours and the
 * levels that equipment of each one needs, and the general items that serve as money, experience
 * and food for the treasure box. Names go through text first, and the rows keep the ids that it
 * returns.
 */
import { GeneralItemId as Id } from "../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../src/config/openEnums.ts";
import { item, rows, text } from "../rows.ts";

/**
 * The two levels never fall from one row to the next: gold equipment needs player level 20 and box
 * level 7, red needs 35 and 11.
 */
const qualities: [id: Quality, colour: string, name: number, playerLevel: number, boxLevel: number][] = [
  [Quality.WHITE, "#B9AB98", text("普通", "普通", "Plain"), 1, 1],
  [Quality.GREEN, "#6DB53A", text("优良", "優良", "Fine"), 1, 1],
  [Quality.BLUE, "#3E97DC", text("精良", "精良", "Rare"), 5, 2],
  [Quality.PURPLE, "#9A5BDB", text("史诗", "史詩", "Epic"), 10, 4],
  [Quality.GOLD, "#F09A26", text("传说", "傳說", "Legendary"), 20, 7],
  [Quality.RED, "#E24A38", text("神话", "神話", "Mythic"), 35, 11],
  [Quality.BRIGHT_GREEN, "#2BD48A", text("森灵", "森靈", "Sylvan"), 50, 16],
  [Quality.BRIGHT_BLUE, "#22BDF2", text("星辉", "星輝", "Starlit"), 70, 22],
  [Quality.COLOURS, "#FFD75A", text("虹彩", "虹彩", "Prismatic"), 90, 28],
];

// The path of the pictures is the quality's id as a string, so a changed id also needs renamed
// pictures.
rows(
  "QualityResource",
  qualities.map(([id, colour, nameId, equipNeedPlayerLevel, equipNeedBoxLevel]) => ({
    id,
    nameId,
    colour,
    resPath: `${id}`,
    equipNeedPlayerLevel,
    equipNeedBoxLevel,
  })),
);

// Only RADISH, shown as a carrot, has a buying price: 5 diamonds.
rows("GeneralItem", [
  {
    id: Id.DIAMOND,
    nameId: text("钻石", "鑽石", "Diamond"),
    descId: text("蜗牛爬过的地方偶尔会闪光。", "蝸牛爬過的地方偶爾會閃光。", "Now and then a snail's trail sparkles."),
    icon: "diamond",
    quality: Quality.GOLD,
  },
  {
    id: Id.COIN,
    nameId: text("橡果币", "橡果幣", "Acorn coin"),
    descId: text(
      "森林里人人都收，松鼠除外。",
      "森林裡人人都收，松鼠除外。",
      "Taken everywhere in the forest, except by squirrels.",
    ),
    icon: "coin",
    quality: Quality.GREEN,
  },
  {
    id: Id.EXP,
    nameId: text("经验", "經驗", "Experience"),
    descId: text(
      "摔倒的次数，换个好听的说法。",
      "摔倒的次數，換個好聽的說法。",
      "The number of times you fell, put politely.",
    ),
    icon: "experience",
    quality: Quality.BLUE,
  },
  {
    id: Id.RADISH,
    nameId: text("胡萝卜", "胡蘿蔔", "Carrot"),
    descId: text(
      "宝箱只吃这个，而且从不说谢谢。",
      "寶箱只吃這個，而且從不說謝謝。",
      "The treasure box eats nothing else, and never says thanks.",
    ),
    icon: "food",
    quality: Quality.PURPLE,
    price: { buy: item(Id.DIAMOND, 5) },
  },
]);
