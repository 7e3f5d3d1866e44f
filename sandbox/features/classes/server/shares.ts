/*
 * Sets up title, class and runes for the two kinds of prepared player, townsman and veteran. The
 * title is placed first, as the townsman's class and runes follow from its awakening stage.
 */
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { RunePartEnum as Part } from "../../../../src/config/openEnums.ts";
import { grantQuietly, item, type Player, Reason, rowOf, townsmanShare, veteranShare } from "../../../server/index.ts";
import { AWAKENED } from "../../../tables/world/battle/classes.ts";
import { HeroClass } from "../../../tables/world/battle/ids.ts";
import { RuneItem } from "../../../tables/world/items/runeGoods.ts";
import { titleLevels, titleOfStage } from "../../../tables/world/progress/titles.ts";
import { become } from "./classes.ts";
import { placeAt } from "./trials.ts";

/** Goes on from the hero's class to that stage; `branch` decides at the forks. */
export function climb(player: Player, stage: number, branch = 0): void {
  let row = rowOf("Faction", player.hero.classId);
  // The remainder keeps the choice within the fork: branch 7 takes index 1 of two classes. The
  // stage must lie ahead on that path, since the loop has no other end.
  while (row.awakenId < stage) row = rowOf("Faction", row.nextIds[branch % row.nextIds.length]!);
  become(player, row.id);
}

townsmanShare("classes", (player) => {
  const { title, role, calling } = player;
  // Counts the thresholds strictly below the role's level, so three passed give title 4.
  placeAt(player, 1 + titleLevels.slice(0, -1).filter((level) => level < role.level).length);
  climb(player, title.row.awakenId, role.level);
  // Level 57 gives each locked part rune level 5.
  if (title.row.awakenId === AWAKENED)
    for (const part of calling.lockedParts) calling.runes.set(part, Math.floor(role.level / 10));
});

// The awakening is due, and waits for the last two runes.
veteranShare("classes", (player) => {
  placeAt(player, titleOfStage(AWAKENED));
  player.hero.classId = HeroClass.KNIGHT;
  climb(player, AWAKENED - 1);
  // Gives WAR 4, HP 3, DEF 2 and CRIT 1.
  for (const [index, part] of [Part.WAR, Part.HP, Part.DEF, Part.CRIT].entries())
    player.calling.runes.set(part, 4 - index);
  grantQuietly(
    player,
    [item(RuneItem.ALARM_CLOCK, 5), item(RuneItem.DUST, 120), item(Id.POTENTIAL, 1500)],
    Reason.TITLE,
  );
});
