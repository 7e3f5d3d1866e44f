// What a player has unlocked of the looks, and the checks before one is worn. Mounts, artifacts, nets and wings are the gear's.
import { UseLogicType } from "../../../src/config/enums.ts";
import { EquipPartEnum as Part, AppearanceEnum as Slot } from "../../../src/config/openEnums.ts";
import * as cmd from "../../../src/net/commands/appearance.ts";
import { Mount_FunctionUnlocked_CMD } from "../../../src/net/commands/mounts.ts";
import type { AppearanceItemResult, AppearanceResult } from "../../../src/net/messages/appearance.ts";
import {
  byRows,
  Deed,
  ErrorCode,
  findRow,
  grant,
  grantQuietly,
  inform,
  item,
  onDeed,
  onUseLogic,
  PlayerPart,
  playerPart,
  propertySource,
  push,
  pushAfter,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  shows,
  take,
  times,
  townsmanShare,
  veteranShare,
} from "../../server/index.ts";
import { PATTERNS, patternOf } from "../../tables/world/looks/fashions.ts";
import { Appellation, Bubble, Fashion } from "../../tables/world/looks/ids.ts";
import { shelfGoods } from "../gear/rows/words.ts";
import "../shop/server/Purchases.ts";
import { lookItem } from "./rows.ts";
// Before this file, so that a chosen look is shown over that of the worn piece.
import "../equipment/server/equipment.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly looks: Looks;
  }
}

const DONE = { value: true };
/** Of frames, bubbles and avatars, everybody has this one. */
const PLAIN = 1;

/**
 * Ties each slot that can be unlocked to its table, to the logic of its items and to the reason
 * booked when something is taken. Slots that aren't here get their looks from elsewhere, such as
 * the hero's class, the mounts or the equipment handbook.
 */
const unlockables = {
  [Slot.FASHION]: { table: "Fashion", logic: UseLogicType.FASHION, reason: Reason.FASHION },
  [Slot.APPELLATION]: { table: "Appellation", logic: UseLogicType.APPELLATION, reason: Reason.APPELLATION },
  [Slot.AVATAR]: { table: "Avatar", logic: UseLogicType.AVATAR, reason: Reason.AVATAR },
  [Slot.AVATAR_FRAME]: { table: "AvatarFrame", logic: UseLogicType.AVATAR_FRAME, reason: Reason.AVATAR_FRAME },
  [Slot.CHAT_BUBBLE]: { table: "ChatBubble", logic: UseLogicType.CHAT_BUBBLE, reason: Reason.CHAT_BUBBLE },
} as const;
type Unlockable = keyof typeof unlockables;

/** The slots that are fields of the hero, since every list of players shows them. */
const heroFields: Partial<Record<Slot, "avatarId" | "avatarFrameId" | "chatBubbleId">> = {
  [Slot.AVATAR]: "avatarId",
  [Slot.AVATAR_FRAME]: "avatarFrameId",
  [Slot.CHAT_BUBBLE]: "chatBubbleId",
};
const handbookParts: Partial<Record<Slot, Part>> = {
  [Slot.WEAPON]: Part.WEAPON,
  [Slot.HEAD]: Part.HEAD,
  [Slot.FACE]: Part.FACE,
};
/**
 * The object of a numeric enum lists its names among its values too. The filter leaves just the
 * numbers.
 */
const slots = Object.values(Slot).filter((slot) => typeof slot === "number");

/**
 * Follows the first entry of fromIds back to the start of the class line: a class 5 that comes
 * from 2, with nothing before it, gives [5, 2]. The recursion ends at 0 or an empty fromIds, so
 * the rows must not form a circle.
 */
const classPath = (id: number): number[] => (id ? [id, ...classPath(rowOf("Faction", id).fromIds[0] ?? 0)] : []);

/**
 * Holds what was unlocked for good and works out the rest on demand. Fashions have their own map
 * because they carry levels; the other unlocks share one map from id to slot. What is worn isn't
 * kept here but in the hero's fields or in worn.chosen.
 */
class Looks extends PlayerPart {
  /** The levels of the unlocked ones. */
  readonly fashions = new Map<number, number>();
  /** The other unlocked looks, with their slots: no two of them share an id. */
  readonly unlocked = new Map<number, Slot>();
  /** Those that came while the player was away. */
  readonly untold = new Map<number, Slot>();
  avatarUrl = "";

  /** All that may be worn in the slot. */
  owned(slot: Slot): number[] {
    const { hero, equipment, mounts } = this.player;
    if (slot === Slot.FASHION) return [...this.fashions.keys()];
    if (slot === Slot.FACTION) return classPath(hero.classId);
    // A mount without a foundation adds nothing, since flatMap drops the empty array.
    if (slot === Slot.FOUNDATION) return mounts.owned.flatMap(({ foundationId }) => foundationId || []);
    const part = handbookParts[slot];
    const found = (part === undefined ? undefined : equipment.handbook.get(part)?.ids) ?? [];
    // Joins three sources: the plain look for slots that are hero fields, the unlocked looks of
    // this slot, and the handbook finds. An id can appear twice when two finds share a
    // counterpart.
    return [
      ...(slot in heroFields ? [PLAIN] : []),
      ...[...this.unlocked].flatMap(([id, its]) => (its === slot ? id : [])),
      // A weapon brings its counterparts for the other classes.
      ...found.flatMap((id) => [id, ...rowOf("EquipHandbook", id).unLockId.map(({ handbookId }) => handbookId)]),
    ];
  }

  has(slot: Slot, id: number): boolean {
    return this.owned(slot).includes(id);
  }

  /**
   * The one way in for purchases, items, titles and shares. It never refuses: an owned look is
   * left as it is.
   */
  unlock(type: Unlockable, id: number): void {
    // Without this return a fashion already raised to level 4 would fall back to 1, and the player
    // would be told of it again.
    if (this.has(type, id)) return;
    if (type === Slot.FASHION) this.fashions.set(id, 1);
    else this.unlocked.set(id, type);
    // The look's item is sold once, so its goods must go when the look arrives by another way.
    this.player.shop.withdraw(shelfGoods(lookItem(id)));
    // With a client connected the news goes out at once. Otherwise it waits in untold until the
    // player's next login data is put together.
    if (this.player.client) push(this.player, cmd.appearanceCommands[51], { type, id });
    else this.untold.set(id, type);
  }

  buy(slot: Unlockable, id: number): void {
    const { table, reason } = unlockables[slot];
    if (this.has(slot, id)) refuse(ErrorCode.alreadyClaimed);
    const row = findRow(table, id);
    // The argument is worked out before take runs, so a missing row, a disabled one or one without
    // an unlockItem is refused before anything is paid.
    take(this.player, [(!row?.disable && row?.unlockItem) || refuse(ErrorCode.failed)], reason);
    this.unlock(slot, id);
  }

  /**
   * Serves both steps of one button: a fashion that isn't owned is bought and starts at level 1,
   * an owned one is raised by one level.
   */
  raiseFashion(id: number): void {
    const level = this.fashions.get(id);
    if (!level) return this.buy(Slot.FASHION, id);
    // FashionUpgrade is read at the current level, so its count is the price of the next one. No
    // count means that the top is reached.
    const count = rowOf("FashionUpgrade", level).count || refuse(ErrorCode.levelMax);
    // Patterns are taken before the level is written, so that a refusal here leaves the fashion as
    // it was.
    take(this.player, [item(patternOf(id), count)], Reason.FASHION);
    this.fashions.set(id, level + 1);
  }

  /**
   * Puts a look on after checking the slot and the ownership. Callers that hand out looks must
   * unlock them first.
   */
  wear(slot: Slot, customId: number): void {
    const { hero, worn } = this.player;
    if (!findRow("Appearance", slot)) refuse(ErrorCode.failed);
    // A customId of 0 clears the slot, which is refused where the row says notNull. Any other id
    // must be among the owned ones.
    if (customId ? !this.has(slot, customId) : rowOf("Appearance", slot).notNull) refuse(ErrorCode.notOwned);
    const field = heroFields[slot];
    // Avatar, frame and bubble are written to the hero, the other slots to worn.chosen. itemOf
    // reads from the same two places.
    if (field) hero[field] = customId;
    else worn.chosen.set(slot, customId);
  }

  /**
   * Only a slot without any choice reports useDefault. A chosen 0 reports useDefault false and
   * customId 0, so an emptied slot differs from an untouched one.
   */
  itemOf(type: Slot): AppearanceItemResult {
    const field = heroFields[type];
    const customId = field ? this.player.hero[field] : this.player.worn.chosen.get(type);
    return { type, useDefault: customId === undefined, customId: customId ?? 0 };
  }

  get info(): AppearanceResult {
    // Maps each owned id to a record with that id, which also removes duplicates from the list.
    const records = (slot: Slot) => new Map(this.owned(slot).map((id) => [id, { id }]));
    return {
      itemMap: new Map(slots.map((slot) => [slot, this.itemOf(slot)])),
      hasFashions: this.owned(Slot.FASHION),
      hasFashionMap: new Map([...this.fashions].map(([id, lv]) => [id, { id, lv }])),
      hasAppellationMap: records(Slot.APPELLATION),
      hasAvatarFrames: this.owned(Slot.AVATAR_FRAME),
      hasChatBubbles: this.owned(Slot.CHAT_BUBBLE),
      hasAvatars: this.owned(Slot.AVATAR),
      hasFoundations: this.owned(Slot.FOUNDATION),
      hasFoundationMap: records(Slot.FOUNDATION),
      avatarUrl: this.avatarUrl,
    };
  }
}
playerPart("looks", Looks);

// Queues the news that came while the player was away, in the order of arrival, and empties the
// list so that each is told once.
inform((player) => {
  const { looks } = player;
  for (const [id, type] of looks.untold) pushAfter(player, cmd.appearanceCommands[51], { type, id });
  looks.untold.clear();
  return { appearance: looks.info };
});
serve(cmd.Appearance_Info_SubCMD, ({ looks }) => looks.info);

// An explicit choice goes through wear and its checks, while useDefault removes the choice. Hero
// fields have no unset state to return to, so useDefault is refused for them.
serve(cmd.Appearance_Wear_SubCMD, (player, { type = 0, useDefault, customId = 0 }) => {
  // Taking the mount off is handled before everything else, even when useDefault is set, because
  // wornId belongs to the mounts and not to the chosen looks.
  if (type === Slot.MOUNT && !customId) {
    // The mounts' model doesn't hear this answer; the push makes it ask.
    player.mounts.wornId = 0;
    push(player, Mount_FunctionUnlocked_CMD, { value: 0 });
  } else if (!useDefault) player.looks.wear(type, customId);
  else if (type in heroFields) refuse(ErrorCode.failed);
  else player.worn.chosen.delete(type);
  return DONE;
});

serve(cmd.Appearance_UnlockFashion_SubCMD, ({ looks }, { value: id = 0 }) => {
  looks.raiseFashion(id);
  // The level is read after raising, so a first purchase answers 1 and an upgrade from 2 answers
  // 3.
  return { id, lv: looks.fashions.get(id) };
});
serve(cmd.Appearance_UnlockAppellation_SubCMD, ({ looks }, { value: id = 0 }) => {
  looks.buy(Slot.APPELLATION, id);
  return { id };
});
for (const [command, slot] of [
  [cmd.Appearance_UnlockAvatarFrame_SubCMD, Slot.AVATAR_FRAME],
  [cmd.Appearance_UnlockChatBubble_SubCMD, Slot.CHAT_BUBBLE],
  [cmd.Appearance_UnlockAvatar_SubCMD, Slot.AVATAR],
] as const) {
  serve(command, ({ looks }, { value: id = 0 }) => {
    looks.buy(slot, id);
    return DONE;
  });
}
// A foundation comes with its mount, and in no other way.
serve(cmd.Appearance_UnlockFoundation_SubCMD, ({ looks }, { value = 0 }) => ({
  value: looks.has(Slot.FOUNDATION, value),
}));
serve(cmd.Appearance_StoreAvatarUrl_SubCMD, ({ looks }, { value = "" }) => {
  looks.avatarUrl = value;
  return DONE;
});

// A look's item unlocks it. Each one too many turns into what its row gives for that.
for (const slot of [Slot.FASHION, Slot.APPELLATION, Slot.AVATAR, Slot.AVATAR_FRAME, Slot.CHAT_BUBBLE] as const) {
  const { table, logic } = unlockables[slot];
  onUseLogic(logic, (player, { count, param, reason }) => {
    const { id, repeatItem } = rowOf(table, Number(param));
    // This must be counted before unlock, which would make the look owned. With three items of a
    // new look two are spare; if it is owned already, all three are.
    const spare = player.looks.has(slot, id) ? count : count - 1;
    player.looks.unlock(slot, id);
    const amends = times(repeatItem ? [repeatItem] : [], spare);
    // Count minus one never equals count, so this is the case of a look owned beforehand: the
    // amends take the place of the items. Otherwise the whole stack is spent, and the amends are
    // granted beside it.
    if (spare === count) return { instead: amends };
    grantQuietly(player, amends, reason);
    return { spent: count };
  });
}

onDeed(({ looks }, { deed, value }) => {
  if (deed !== Deed.TITLE_LEVEL) return;
  // All titles up to the new one are gone through, so a jump from title 2 to 6 brings the frames
  // between as well. Frames already owned are passed over by unlock.
  for (const { id, avatarFrameId } of rowsOf("Title")) {
    if (id <= value && avatarFrameId) looks.unlock(Slot.AVATAR_FRAME, avatarFrameId);
  }
});

propertySource(({ looks }) => byRows([...looks.fashions].map(([id, level]) => [rowOf("Fashion", id), level])));

const figureFields = [
  [Slot.FASHION, "fashionId"],
  [Slot.FACTION, "factionId"],
  [Slot.WEAPON, "weaponId"],
  [Slot.HEAD, "headId"],
  [Slot.FACE, "faceId"],
] as const;

shows({
  brief: ({ worn }) => ({ appellationId: worn.chosen.get(Slot.APPELLATION) }),
  // Slots without a choice leave no key at all, instead of one that is undefined. The test is has
  // and not the value, so a chosen 0 is still shown.
  figure: ({ worn: { chosen } }) =>
    Object.fromEntries(
      figureFields.filter(([slot]) => chosen.has(slot)).map(([slot, field]) => [field, chosen.get(slot)]),
    ),
});

// After his titles: of their frames, he hasn't seen the last.
veteranShare(
  "looks",
  (player) => {
    const { looks } = player;
    // Read before the unlocks below, which add entries of their own. A Map keeps the order of
    // insertion, so the last entry is the latest.
    const newest = [...looks.untold].at(-1);
    // Set directly and not by unlock, which would start the fashion at level 1 and put it among
    // the untold.
    looks.fashions.set(Fashion.FROG, 2);
    looks.unlock(Slot.CHAT_BUBBLE, Bubble.NIGHT);
    for (const id of [Appellation.CHAUFFEUR, Appellation.BOX_FRIEND]) looks.unlock(Slot.APPELLATION, id);
    looks.untold.clear();
    if (newest) looks.untold.set(...newest);
    grant(player, [item(patternOf(Fashion.FROG), PATTERNS + 2), item(patternOf(Fashion.BERRY), PATTERNS + 5)]);
  },
  { late: true },
);

townsmanShare("looks", ({ looks, role, dice }) => {
  for (const slot of [Slot.FASHION, Slot.APPELLATION, Slot.CHAT_BUBBLE] as const) {
    // The first number grows with the level: 0 at level 10, 70 at level 80.
    if (!dice.chance(role.level - 10, 150)) continue;
    const { id } = dice.pick<{ id: number }>(rowsOf(unlockables[slot].table));
    // Unlocking comes first, since wear refuses a look that isn't owned.
    looks.unlock(slot, id);
    looks.wear(slot, id);
  }
});
