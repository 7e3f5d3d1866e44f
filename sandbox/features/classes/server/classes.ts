/*
 * Keeps a player's runes and count of resets, and answers the requests to change class, reset it,
 * and wake, upgrade or convert runes. The class id itself lives on the hero, and changes of it in
 * these handlers go through one function that also resets the look and counts the deeds. The
 * handlers check first, then take the price, and change the state last, so that a refusal by a
 * check leaves everything as it was. The rune levels feed the hero's properties through a source
 * registered at the end.
 */
import { AppearanceEnum, RunePartEnum } from "../../../../src/config/openEnums.ts";
import {
  Faction_Info_SubCMD,
  Faction_Reset_SubCMD,
  Faction_RuneConvert_SubCMD,
  Faction_Transfer_SubCMD,
  Faction_UnlockRune_SubCMD,
  Faction_UpgradeRune_SubCMD,
} from "../../../../src/net/commands/appearance.ts";
import type { FactionInfo, RuneInfo } from "../../../../src/net/messages/appearance.ts";
import {
  byRows,
  Deed,
  ErrorCode,
  errorCodes,
  globalParam,
  grant,
  inform,
  item,
  type Player,
  PlayerPart,
  playerPart,
  propertySource,
  pushAfter,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  serve,
  type TableRow,
  take,
  times,
} from "../../../server/index.ts";
import { HeroClass } from "../../../tables/world/battle/ids.ts";
import { Upgrade } from "../../../tables/world/progress/titles.ts";
import { TitleError } from "./titles.ts";

export const ClassError = errorCodes({
  runesAsleep: ["还有符文没有醒", "還有符文沒有醒", "Some runes are still asleep"],
});

/**
 * This adds the field to the type alone; the registration of the part under the same name supplies
 * the value.
 */
declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly calling: Calling;
  }
}

/**
 * Several rune rows may share a part, so duplicates are dropped: the eight rows of the rune table
 * come to six parts.
 */
const parts = (): number[] => [...new Set(rowsOf("Rune").map(({ part }) => part))];

/** All of the class but its id, which is the hero's. */
class Calling extends PlayerPart {
  resetCount = 0;
  /** The levels of the unlocked parts. */
  readonly runes = new Map<RunePartEnum, number>();

  /**
   * Worked out anew on each read, so it shrinks as soon as a rune is added. The class's own part
   * counts as locked even while the present class has no rune for it.
   */
  get lockedParts(): number[] {
    return parts().filter((part) => !this.runes.has(part));
  }

  /** The class's own rune changes with the class, and rests while that is too young for one. */
  runeRow(part: RunePartEnum): TableRow<"Rune"> | undefined {
    // The class matters for the FACTION part alone; other parts have the same row for every class.
    const { classId } = this.player.hero;
    return rowsOf("Rune").find(
      (rune) => rune.part === part && (part !== RunePartEnum.FACTION || rune.factionIds.includes(classId)),
    );
  }

  /**
   * Both lookups may come up empty: a locked part has no level, and a class without its own rune
   * has no rune id.
   */
  rune(part: RunePartEnum): RuneInfo {
    return { part, runeId: this.runeRow(part)?.id, level: this.runes.get(part) };
  }

  get info(): FactionInfo {
    const runeMap = new Map([...this.runes.keys()].map((part) => [part, this.rune(part)]));
    return { factionId: this.player.hero.classId, resetCount: this.resetCount, runeMap };
  }
}
playerPart("calling", Calling);

/**
 * Makes no checks of its own, so callers must have settled that the change is allowed and paid
 * for. Stage 0 does not count as a transfer.
 */
export function become(player: Player, classId: number): void {
  const { awakenId: stage, awakenSign } = rowOf("Faction", classId);
  player.hero.classId = classId;
  // The idle battle takes the class from the look.
  player.worn.backToDefault(AppearanceEnum.FACTION);
  reached(player, Deed.FACTION_TRANSFER_STAGE, stage);
  if (stage > 0) reached(player, Deed.FACTION_TRANSFER, 1);
  if (awakenSign) reached(player, Deed.FACTION_AWAKEN, 1);
}

inform(({ calling }) => ({ factionInfo: calling.info }));
serve(Faction_Info_SubCMD, ({ calling }) => calling.info);

serve(Faction_Transfer_SubCMD, (player, { value: classId = 0 }) => {
  const { hero, title, calling } = player;
  // A class can be reached from its direct predecessor alone, so no stage can be skipped.
  if (!rowOf("Faction", hero.classId).nextIds.includes(classId)) refuse(ErrorCode.locked);
  const next = rowOf("Faction", classId);
  if (next.awakenSign && calling.lockedParts.length > 0) refuse(ClassError.runesAsleep);
  // A class that only catches up with its title promotes nothing.
  if (next.awakenId > title.row.awakenId) {
    // Reached when the next class's stage is above the title's, so the title has to be promoted
    // along with it. Both refusals must stand before the promotion.
    title.requireWayOut();
    if (title.row.upgradeType === Upgrade.PROMOTION) refuse(TitleError.anotherWay);
    // After the answer: a title that is ahead of the class would open the transfer window once more.
    title.promoteAndTell(pushAfter);
  }
  become(player, classId);
  return calling.info;
});

// The price is taken before the count and the class change. Runes keep their levels and the title
// is left alone, so a player who climbs again finds them as they were.
serve(Faction_Reset_SubCMD, (player) => {
  if (player.hero.classId === HeroClass.EXPLORER) refuse(ErrorCode.failed);
  take(player, [globalParam().factionResetConsume], Reason.FACTION_RESET);
  player.calling.resetCount++;
  become(player, HeroClass.EXPLORER);
  return player.calling.info;
});

// Needs a class that has its own rune, which rules out the early stages. The draw is made among
// locked parts alone, so a payment never lands on a rune that is already awake, and six draws wake
// them all.
serve(Faction_UnlockRune_SubCMD, (player) => {
  const { calling, dice } = player;
  if (!calling.runeRow(RunePartEnum.FACTION)) refuse(ErrorCode.notOpen);
  if (calling.lockedParts.length === 0) refuse(ErrorCode.usedUp);
  take(player, [globalParam().runeUnlockConsume], Reason.FACTION_UNLOCK_RUNE);
  const part = dice.pick(calling.lockedParts);
  calling.runes.set(part, 1);
  return calling.rune(part);
});

serve(Faction_UpgradeRune_SubCMD, (player, { values: [part = 0, count = 0] = [] }) => {
  const { calling } = player;
  const level = calling.runes.get(part) ?? refuse(ErrorCode.locked);
  const { upgradeItem } = calling.runeRow(part) ?? refuse(ErrorCode.locked);
  if (count < 1) refuse(ErrorCode.failed);
  // Collects the price rows of the wanted levels. From 18, a count of 2 finds rows 18 and 19. A
  // count of 3 would also need row 20, whose price of 0 drops it, so two steps are found for three
  // and the request is refused as a whole.
  const steps = rowsOf("RuneUpgrade").filter(({ id, needCount }) => id >= level && id < level + count && needCount > 0);
  if (steps.length < count) refuse(ErrorCode.levelMax);
  take(
    player,
    [
      item(
        upgradeItem,
        steps.reduce((sum, { needCount }) => sum + needCount, 0),
      ),
    ],
    Reason.FACTION_UPGRADE_RUNE,
  );
  calling.runes.set(part, level + count);
  return calling.rune(part);
});

// Open once every rune is awake, when the items that wake runes have no further use there. Each
// one taken is exchanged for one helping of the configured goods.
serve(Faction_RuneConvert_SubCMD, (player, { value: count = 0 }) => {
  const { runeUnlockConsume, runeConvert } = globalParam();
  if (player.calling.lockedParts.length > 0) refuse(ClassError.runesAsleep);
  if (count < 1) refuse(ErrorCode.failed);
  take(player, [item(runeUnlockConsume.itemId, count)], Reason.FACTION_CONVERT_RUNE);
  grant(player, times([runeConvert], count), Reason.FACTION_CONVERT_RUNE);
  return { value: true };
});

propertySource(({ calling }) =>
  byRows(
    [...calling.runes].flatMap(([part, level]) => {
      // The level of the class's own rune stays stored when the class has no row for it. Such a
      // rune is left out here and counts again once a fitting class is reached.
      const row = calling.runeRow(part);
      return row ? [[row, level] as const] : [];
    }),
  ),
);
