/** The eight sets of soul rings, as their rows and their pictures both need them. */
import { BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { GeneralQuality as Quality } from "../../../src/config/openEnums.ts";
import type { Words } from "../../tables/world/words.ts";

/**
 * The figure is a key as well as a name: the sample card builds its picture path from it, as
 * ring_firefly, and the assets compare it with the rings that bring their own signs. Renaming one
 * means renaming it there too. The name holds its words in the order that text takes them, so it
 * can be spread straight into that call.
 */
export type Ring = readonly [figure: string, colour: string, name: Words];

/**
 * The const type parameter keeps each type as its literal string instead of widening it to string.
 * Type and property are both given because they need not match: RESTORE_HP2 goes with
 * RESTORE_HP_VALUE. The order of the rings carries meaning, since the assets choose the sign by
 * position: spark, at place 1, gets the triangle, and dew, at place 2, the bead. Swapping two
 * rings would therefore change their pictures as well as their roles. The tuple type insists on
 * exactly three.
 */
const set = <const Type extends string>(
  type: Type,
  property: Property,
  quality: Quality,
  name: Words,
  rings: [fused: Ring, fierce: Ring, hardy: Ring],
) => ({ type, property, quality, name, rings });

/** The quality is that of the two drawn rings; the fused one is two better. */
// biome-ignore format: a table
export const sets = [
  set("SKILL_DAMAGE", Property.SKILL_DAMAGE, Quality.BLUE, ["夏夜", "夏夜", "Summer night"], [
    ["firefly", "#B6E83C", ["萤火魂环", "螢火魂環", "Fireflies"]], ["spark", "#FFB23E", ["火星魂环", "火星魂環", "Spark"]], ["dew", "#5FD0E8", ["露珠魂环", "露珠魂環", "Dewdrop"]]]),
  set("PARTNER_DAMAGE", Property.PARTNER_DAMAGE, Quality.PURPLE, ["月下", "月下", "Moonlight"], [
    ["moon", "#9C6CFF", ["月影魂环", "月影魂環", "Moonshade"]], ["owl", "#C58B52", ["夜枭魂环", "夜梟魂環", "Owl's eye"]], ["mist", "#8FA8E8", ["薄雾魂环", "薄霧魂環", "Mist"]]]),
  set("RESTORE_HP", Property.RESTORE_HP_RATE, Quality.GREEN, ["早春", "早春", "Early spring"], [
    ["blossom", "#FF8FB8", ["繁花魂环", "繁花魂環", "Blossom"]], ["sprout", "#7DD048", ["嫩芽魂环", "嫩芽魂環", "Sprout"]], ["drizzle", "#58A8F0", ["细雨魂环", "細雨魂環", "Drizzle"]]]),
  set("BOSS_DAMAGE", Property.BOSS_DAMAGE, Quality.GREEN, ["荆棘", "荊棘", "Thicket"], [
    ["bramble", "#D8486A", ["黑莓魂环", "黑莓魂環", "Bramble"]], ["thorn", "#E87A3C", ["尖刺魂环", "尖刺魂環", "Thorn"]], ["moss", "#4FA860", ["苔藓魂环", "苔蘚魂環", "Moss"]]]),
  set("IGNORE_BOSS_DAMAGE", Property.IGNORE_BOSS_DAMAGE, Quality.BLUE, ["老橡树", "老橡樹", "Old oak"], [
    ["amber", "#F0A020", ["琥珀魂环", "琥珀魂環", "Amber"]], ["acorn", "#B8783C", ["橡果魂环", "橡果魂環", "Acorn"]], ["pebble", "#8C9CA8", ["卵石魂环", "卵石魂環", "Pebble"]]]),
  set("RESTORE_HP2", Property.RESTORE_HP_VALUE, Quality.PURPLE, ["蜂巢", "蜂巢", "Beehive"], [
    ["honey", "#FFC82E", ["蜂蜜魂环", "蜂蜜魂環", "Honey"]], ["sting", "#E8583C", ["蜂针魂环", "蜂針魂環", "Sting"]], ["clover", "#3CC890", ["苜蓿魂环", "苜蓿魂環", "Clover"]]]),
  set("SKILL_CRIT_DAMAGE", Property.SKILL_CRIT_DAMAGE, Quality.GOLD, ["雷雨", "雷雨", "Thunderstorm"], [
    ["tempest", "#4C7CFF", ["风暴魂环", "風暴魂環", "Tempest"]], ["bolt", "#F8DC30", ["闪电魂环", "閃電魂環", "Lightning"]], ["cloud", "#7888C0", ["乌云魂环", "烏雲魂環", "Raincloud"]]]),
  set("PARTNER_CRIT_DAMAGE", Property.PARTNER_CRIT_RATE, Quality.GOLD, ["极夜", "極夜", "Polar night"], [
    ["aurora", "#2EE8C0", ["极光魂环", "極光魂環", "Aurora"]], ["comet", "#E86CE0", ["彗星魂环", "彗星魂環", "Comet"]], ["frost", "#7CDCFF", ["霜花魂环", "霜花魂環", "Frost"]]]),
];
