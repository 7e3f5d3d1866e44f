import { GeneralItemId, BattlePropertyType as Property } from "../../../../src/config/enums.ts";
import { GeneralQuality as Quality, AppearanceEnum as Slot } from "../../../../src/config/openEnums.ts";
import { item, rows, text } from "../../rows.ts";
import type { Words } from "../words.ts";

/** The slots of a hero's looks that always hold something. */
const filled: readonly Slot[] = [Slot.FACTION, Slot.WEAPON, Slot.AVATAR, Slot.AVATAR_FRAME, Slot.CHAT_BUBBLE];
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
const gives = (t: Property, v: number) => (v > 0 ? [{ t, v }] : []);

const faces: readonly Words[] = [
  ["橡果帽", "橡果帽", "Acorn cap"],
  ["红围巾", "紅圍巾", "Red scarf"],
  ["蓝披风", "藍披風", "Blue cape"],
  ["花瓣头", "花瓣頭", "Petal head"],
];
rows(
  "Avatar",
  faces.map((name, index) => ({
    id: index + 1,
    nameId: text(...name),
    icon: `icon_role_${index}`,
    quality: Quality.GREEN + index,
    holdProperties: gives(Property.HP, 50 * index),
    ...access(index),
  })),
);

const frames: readonly (readonly [Quality, Words])[] = [
  [Quality.GREEN, ["草环", "草環", "Ring of grass"]],
  [Quality.BLUE, ["露珠环", "露珠環", "Ring of dew"]],
  [Quality.PURPLE, ["暮光环", "暮光環", "Ring of dusk"]],
  [Quality.GOLD, ["向日葵环", "向日葵環", "Ring of sunflowers"]],
];
rows(
  "AvatarFrame",
  frames.map(([quality, name], index) => ({
    id: index + 1,
    nameId: text(...name),
    icon: `title_avatar_frame_broder_${quality}`,
    quality,
    holdProperties: gives(Property.ATK, 5 * index),
    ...access(index),
  })),
);

const bubbles: readonly (readonly [colour: string, Words])[] = [
  ["#614937", ["羊皮纸", "羊皮紙", "Parchment"]],
  ["#FFF8E4", ["夜空", "夜空", "Night sky"]],
];
rows(
  "ChatBubble",
  bubbles.map(([chatColor, name], index) => ({
    id: index + 1,
    nameId: text(...name),
    icon: "bg_qipao",
    chatIcon: index === 0 ? "bubble_parchment" : "bubble_night",
    chatColor,
    quality: Quality.GREEN + index,
    holdProperties: gives(Property.DEF, 2 * index),
    ...access(index),
  })),
);

const nicknames: readonly Words[] = [
  ["蜗牛代驾", "蝸牛代駕", "Snail chauffeur"],
  ["宝箱的朋友", "寶箱的朋友", "Friend of the box"],
  ["雨天不打伞", "雨天不打傘", "No umbrella"],
  ["森林第二高", "森林第二高", "Second tallest in the forest"],
];
rows(
  "Appellation",
  nicknames.map((name, index) => ({
    id: index + 1,
    nameId: text(...name),
    icon: `quality${index + 2}`,
    titleIcon: `quality${index + 2}`,
    quality: Quality.GREEN + index,
    holdProperties: [{ type: Property.ATK, formula: `${5 + 5 * index}` }],
    fightPowerFormula: `${50 + 50 * index}`,
    ...access(index + 1),
  })),
);
