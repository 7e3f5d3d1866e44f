/*
 * Fills the tables for runes and for the price of their levels, which the server reads for
 * unlocking, upgrading and the hero's properties. Three of the runes share one part and are told
 * apart by the classes they list.
 */
import { BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { RunePartEnum as Part } from "../../../src/config/openEnums.ts";
import { rows, sayings, text } from "../../tables/rows.ts";
import { AWAKENED, classOfCalling } from "../../tables/world/battle/classes.ts";
import { grown, upTo } from "../../tables/world/growth.ts";
import { RuneItem } from "../../tables/world/items/runeGoods.ts";
import type { Words } from "../../tables/world/words.ts";

/**
 * The highest rune level, and also the number of price rows.
 */
const LEVELS = 20;

// A row holds the price of leaving its level, so row 1 pays for the step from 1 to 2. The last row
// costs 0, and the server takes that as the end of the ladder.
rows(
  "RuneUpgrade",
  upTo(LEVELS).map((id) => ({ id, needCount: id === LEVELS ? 0 : grown(10, 0.15, id - 1) })),
);

/** A level gives so many 1/10000. The class's own rune names its callings. */
const runes: readonly (readonly [Part, icon: string, name: Words, Property, perLevel: number, callings?: number[]])[] =
  [
    [Part.WAR, "broadsword", ["力气符文", "力氣符文", "Rune of muscle"], Property.GLOBAL_ATK, 50],
    [Part.HP, "hearts", ["胃口符文", "胃口符文", "Rune of appetite"], Property.GLOBAL_HP, 50],
    [Part.DEF, "shield-reflect", ["厚皮符文", "厚皮符文", "Rune of thick skin"], Property.GLOBAL_DEF, 50],
    [Part.CRIT, "lightning-frequency", ["巧劲符文", "巧勁符文", "Rune of the knack"], Property.ATK_CRIT_DAMAGE, 150],
    [Part.CRIT_DEF, "turtle-shell", ["淡定符文", "淡定符文", "Rune of calm"], Property.IGNORE_ATK_CRIT_DAMAGE, 150],
    [Part.FACTION, "snail", ["骑士符文", "騎士符文", "Knight's rune"], Property.FIGHTBACK_RATE, 40, [0, 1]],
    [Part.FACTION, "wizard-staff", ["法师符文", "法師符文", "Mage's rune"], Property.SKILL_DAMAGE, 100, [2, 3]],
    [Part.FACTION, "bow-arrow", ["弓手符文", "弓手符文", "Archer's rune"], Property.ATK_DOUBLE_RATE, 40, [4, 5]],
  ];

// The id comes from the place in the list, so inserting a rune in the middle renumbers those after
// it. Each calling adds two class ids, one for the stage before awakening and one for the awakened
// stage; runes without callings get an empty list. At 50 a level, level 20 gives 1000 of 10000, or
// 10 percent.
rows(
  "Rune",
  runes.map(([part, icon, name, type, perLevel, callings = []], index) => ({
    id: index + 1,
    part,
    factionIds: callings.flatMap((calling) => [
      classOfCalling(calling, AWAKENED - 1),
      classOfCalling(calling, AWAKENED),
    ]),
    name: text(...name),
    icon: `skill_${icon}`,
    propertyFormula: [{ type, formula: `${perLevel}*LV` }],
    fightPowerFormula: "100*LV",
    upgradeItem: RuneItem.DUST,
  })),
);

sayings({
  "：%s": ["：%s", ": %s"],
});
