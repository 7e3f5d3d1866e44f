/*
 * Fills the tables for a hero's portrait and words: the slots of his looks, then avatars, frames,
 * chat bubbles and nicknames. Each list is mapped to rows in its own order, and the place in it
 * sets the bonus and, through `access`, the price in diamonds. Moving an entry can therefore
 * change what it costs and gives, and a new one is best added at the end. The first avatar, frame
 * and bubble are free.
 */
import { GeneralItemId, BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality, AppearanceEnum as Slot } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";
import { Appellation, Bubble } from "./ids.ts";

/** The slots of a hero's looks that always hold something. */
const filled: readonly Slot[] = [Slot.FACTION, Slot.WEAPON, Slot.AVATAR, Slot.AVATAR_FRAME, Slot.CHAT_BUBBLE];
/**
 * The values of a numeric enum hold the member names as well as the numbers; without the filter
 * each slot would turn up twice, once as text.
 */
const slots = Object.values(Slot).filter((slot): slot is Slot => typeof slot === "number");
rows(
  "Appearance",
  slots.map((id) => ({ id, notNull: filled.includes(id) })),
);

const everybody = text("初入森林", "初入森林", "Coming to the forest");
const forDiamonds = text("商城", "商城", "The shop");

/** The first of a kind is everybody's. */
const access = (index: number) => ({
  accessId: index === 0 ? everybody : forDiamonds,
  unlockItem: index === 0 ? null : item(GeneralItemId.DIAMOND, 200 * index),
  repeatItem: index === 0 ? null : item(GeneralItemId.DIAMOND, 50 * index),
});
/**
 * A bonus of 0 becomes an empty list, so the first of a kind carries no property.
 */
const gives = (t: Property, v: number) => (v > 0 ? [{ t, v }] : []);

const faces: readonly Words[] = [
  ["橡果帽", "橡果帽", "Acorn cap"],
  ["红围巾", "紅圍巾", "Red scarf"],
  ["蓝披风", "藍披風", "Blue cape"],
  ["花瓣头", "花瓣頭", "Petal head"],
];
// The ids come out as 1, 402, 403 and 404. The blue cape, at index 2, costs 400 diamonds, has a
// `repeatItem` of 100 and gives 100 HP.
rows(
  "Avatar",
  faces.map((name, index) => ({
    id: index === 0 ? 1 : 401 + index,
    nameId: text(...name),
    icon: `icon_role_${index}`,
    quality: Quality.GREEN + index,
    holdProperties: gives(Property.HP, 50 * index),
    ...access(index),
  })),
);

/**
 * Takes the place of `access`, so a frame that comes with a title has no unlock or repeat item.
 */
const byTitle = { accessId: text("头衔", "頭銜", "A title") };
const frames: readonly (readonly [drawn: string, Quality, Words, source?: typeof byTitle])[] = [
  ["grass", Quality.GREEN, ["草环", "草環", "Ring of grass"]],
  ["dew", Quality.BLUE, ["露珠环", "露珠環", "Ring of dew"], byTitle],
  ["dusk", Quality.PURPLE, ["暮光环", "暮光環", "Ring of dusk"], byTitle],
  ["sunflower", Quality.GOLD, ["向日葵环", "向日葵環", "Ring of sunflowers"], byTitle],
  ["toadstool", Quality.RED, ["蘑菇圈", "蘑菇圈", "Fairy ring"]],
  ["blossom", Quality.BLUE, ["樱花环", "櫻花環", "Ring of blossom"]],
  ["frost", Quality.PURPLE, ["霜花环", "霜花環", "Ring of frost"]],
  ["bramble", Quality.GOLD, ["黑莓环", "黑莓環", "Ring of brambles"]],
];
// The title frames count in the index too: the toadstool frame, fifth in the list, costs 4 × 200 =
// 800 diamonds and gives 20 ATK.
rows(
  "AvatarFrame",
  frames.map(([drawn, quality, name, source], index) => ({
    id: index + 1,
    nameId: text(...name),
    icon: `frame_${drawn}`,
    quality,
    holdProperties: gives(Property.ATK, 5 * index),
    ...(source ?? access(index)),
  })),
);

const bubbles: readonly (readonly [Bubble, colour: string, Words])[] = [
  [Bubble.PARCHMENT, "#614937", ["羊皮纸", "羊皮紙", "Parchment"]],
  [Bubble.NIGHT, "#FFF8E4", ["夜空", "夜空", "Night sky"]],
  [Bubble.HONEY, "#6B3D1E", ["甜言蜜语", "甜言蜜語", "Honeyed words"]],
  [Bubble.BLOSSOM, "#8A2A50", ["花言巧语", "花言巧語", "Flowery speech"]],
];
// Both pictures take the enum's member name: `HONEY` gives `speech_honey` and `bubble_honey`.
rows(
  "ChatBubble",
  bubbles.map(([id, chatColor, name], index) => ({
    id,
    nameId: text(...name),
    icon: `speech_${Bubble[id].toLowerCase()}`,
    chatIcon: `bubble_${Bubble[id].toLowerCase()}`,
    chatColor,
    quality: Quality.GREEN + index,
    holdProperties: gives(Property.DEF, 2 * index),
    ...access(index),
  })),
);

const nicknames: readonly (readonly [Appellation, emblem: string, Words])[] = [
  [Appellation.CHAUFFEUR, "snail", ["蜗牛代驾", "蝸牛代駕", "Snail chauffeur"]],
  [Appellation.BOX_FRIEND, "old-key", ["宝箱的朋友", "寶箱的朋友", "Friend of the box"]],
  [Appellation.NO_UMBRELLA, "droplet", ["雨天不打伞", "雨天不打傘", "No umbrella"]],
  [Appellation.SECOND_TALLEST, "evergreen-tree", ["森林第二高", "森林第二高", "Second tallest in the forest"]],
];
// No nickname is free: `access` gets one more than the index, so the first costs 200 diamonds and
// the last 800. The ATK climbs alongside, from 5 to 20.
rows(
  "Appellation",
  nicknames.map(([id, emblem, name], index) => ({
    id,
    nameId: text(...name),
    icon: `rosette_${Quality.GREEN + index}_${emblem}`,
    titleIcon: `ribbon_${Quality.GREEN + index}_${emblem}`,
    quality: Quality.GREEN + index,
    holdProperties: [{ type: Property.ATK, formula: `${5 + 5 * index}` }],
    fightPowerFormula: `${50 + 50 * index}`,
    ...access(index + 1),
  })),
);
