// The pieces that a player wears, and those that wait on the box.
import { GeneralItemId as Id, PrivilegeEnum, UseLogicType } from "../../../../src/config/enums.ts";
import { ConditionEnum, EquipPartEnum as Part, GeneralQuality as Quality } from "../../../../src/config/openEnums.ts";
import {
  Equip_EquipBox_SubCMD,
  Equip_EquipStaticPush_SubCMD,
  Equip_Handbook_SubCMD,
  Equip_OpenBox_SubCMD,
  Equip_PutOn_SubCMD,
  Equip_Sell_SubCMD,
} from "../../../../src/net/commands/equipment.ts";
import type { EquipBoxResult } from "../../../../src/net/messages/equipment.ts";
import {
  DAY,
  Deed,
  did,
  ErrorCode,
  findRow,
  grantQuietly,
  inform,
  item,
  onUseLogic,
  type Player,
  PlayerPart,
  playerPart,
  propertySource,
  push,
  Reason,
  reached,
  refuse,
  rowOf,
  serve,
  shows,
  take,
  townsmanShare,
  veteranShare,
} from "../../../server/index.ts";
import { HERO_LEVELS_A_BOX_LEVEL } from "../../../tables/world/equipment/treasureBox.ts";
import { upTo } from "../../../tables/world/growth.ts";
import { EquipmentGift } from "../rows.ts";
import "./box.ts";
import { fixedPiece, type NewPiece, PARTS, type Piece, proceedsOf, rollPiece } from "./pieces.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly equipment: Equipment;
  }
}

/** The chance that a box also gives one of its random items. */
const DROP_CHANCE = 0.04;
/** How much likelier than any other an empty part comes. */
const EMPTY_PART_WEIGHT = 6;

/**
 * A piece gets its id in add and starts in waiting. putOn moves it to worn and sends the displaced
 * one back to waiting, while a sale takes it out of waiting for good, so a worn piece must be
 * displaced before it can be sold.
 */
class Equipment extends PlayerPart {
  worn = new Map<Part, Piece>();
  waiting: Piece[] = [];
  /** The looks that were ever worn, by part. */
  handbook = new Map<Part, { ids: number[] }>();
  /**
   * Raised before use, so the first piece gets 1n. That leaves 0n free to mean "no piece" in the
   * answer to putting on, and lets roll tell that nothing was ever added.
   */
  private lastId = 0n;

  /** Lays a piece on the box. */
  add(piece: NewPiece): Piece {
    const added = { ...piece, id: ++this.lastId };
    this.waiting.push(added);
    return added;
  }

  /** What the box gives at its level. The very first piece is a weapon. */
  roll(part?: Part): Piece {
    const { dice, box } = this.player;
    const weightOf = (other: Part): number => (this.worn.has(other) ? 1 : EMPTY_PART_WEIGHT);
    // With nine parts worn and one empty, the empty one has a weight of 6 out of 15, or 40
    // percent. A part that was asked for skips both the weapon rule and the dice.
    const chosen = part ?? (this.lastId === 0n ? Part.WEAPON : dice.weighted(PARTS, weightOf));
    const { low, high } = box.row.equipIntervalLv;
    return this.add(rollPiece(dice, chosen, box.rollQuality(), dice.int(low, high)));
  }

  /** Answers the piece that has made room, which waits from now on. */
  putOn(id: bigint): Piece | undefined {
    // Comes first because it refuses an id that isn't waiting, before anything worn has changed.
    const piece = this.takeWaiting(id);
    const { equipPart, equipHandbookId } = piece;
    const displaced = this.worn.get(equipPart);
    if (displaced) this.waiting.push(displaced);
    this.worn.set(equipPart, piece);
    // The set keeps a look from being listed twice when a piece with the same look is put on
    // again. For a part without an entry it starts out empty.
    this.handbook.set(equipPart, { ids: [...new Set(this.handbook.get(equipPart)?.ids).add(equipHandbookId)] });
    for (const least of upTo(Quality.COLOURS)) {
      // Counts the pieces of this quality or better. With worn qualities of 3, 3 and 5, a least of
      // 3 gives 3 and a least of 5 gives 1.
      const count = [...this.worn.values()].filter(({ quality }) => quality >= least).length;
      reached(this.player, Deed.EQUIP_QUALITY, count, least);
    }
    return displaced;
  }

  takeWaiting(id: bigint): Piece {
    // The piece leaves the list at once, so an id that is named twice in one sale is refused the
    // second time.
    const piece = this.waiting.find((other) => other.id === id) ?? refuse(ErrorCode.notOwned);
    this.waiting = this.waiting.filter((other) => other.id !== id);
    return piece;
  }

  tell(): EquipBoxResult {
    // The worn pieces are filed under plan 1, the same number that curEquipPlan gives.
    return {
      curEquipPlan: 1,
      equipMap: new Map([[1, { equipList: [...this.worn.values()] }]]),
      tempEquipList: { list: this.waiting },
      equipBoxInfoResult: this.player.box.tell(),
      handbookMap: this.handbook,
    };
  }
}
playerPart("equipment", Equipment);

inform(({ equipment }) => ({ equipBoxResult: equipment.tell() }));
serve(Equip_EquipBox_SubCMD, ({ equipment }) => equipment.tell());
serve(Equip_Handbook_SubCMD, ({ equipment }) => ({ handbookMap: equipment.handbook }));

serve(Equip_OpenBox_SubCMD, (player, { count = 1 }) => {
  const { equipment, box, backpack, role, dice } = player;
  // What the last opening gave has to be worn or sold first. A piece that was displaced waits too,
  // and blocks the box just the same.
  if (equipment.waiting.length > 0) refuse(ErrorCode.inUse);
  // The number of boxes asked for is also the id of the row that holds its condition.
  const { conditionEnum, value } = rowOf("TreasureBox", count);
  // For a condition on the hero's level, the privilege can stand in for the level. Other
  // conditions are measured against the box's level, and there the privilege doesn't help.
  const isOpen =
    conditionEnum === ConditionEnum.PLAYER_LEVEL
      ? role.level >= value || player.privileges.sum(PrivilegeEnum.AUTO_OPEN_BOX) > 0
      : box.level >= value;
  if (!isOpen) refuse(ErrorCode.levelTooLow);
  // Opens as many as the radishes allow: asking for 10 with 4 in the backpack opens 4. With none
  // the minimum is 0, which is falsy and leads to the refusal.
  const boxes = Math.min(count, Number(backpack.count(Id.RADISH))) || refuse(ErrorCode.notEnough);
  take(player, [item(Id.RADISH, boxes)]);
  const extras = box.row.randomItemShow;
  // The chance is rolled once for each box opened, so one opening can give several extras. An
  // empty array vanishes in flatMap, and a level without extras doesn't touch the dice.
  const drops = upTo(boxes).flatMap(() => (extras.length > 0 && dice.chance(DROP_CHANCE) ? dice.pick(extras) : []));
  grantQuietly(player, drops, Reason.EQUIP_OPEN_RANDOM_REWARD);
  did(player, Deed.OPEN_TREASURE_BOX, boxes);
  // The pieces are rolled one after another, and the first of them raises lastId. So in a player's
  // first opening just one piece is sure to be a weapon.
  return { list: upTo(boxes).map(() => equipment.roll()) };
});

serve(Equip_PutOn_SubCMD, ({ equipment }, { wearingId = 0n, replacedId = 0n }) => {
  // replacedId names the waiting piece that is to be put on, and wearingId the one that the player
  // believes he has on. An empty part answers 0n on both sides.
  const value = equipment.putOn(replacedId)?.id ?? 0n;
  // The player has compared it with something else than what he wears.
  if (value !== wearingId) refuse(ErrorCode.failed);
  return { value };
});

serve(Equip_Sell_SubCMD, (player, { values = [] }) => {
  // The pieces leave the waiting list before they are priced, and the price is worked out from the
  // very pieces that were taken out.
  const sold = values.map((id) => player.equipment.takeWaiting(id));
  const reward = proceedsOf(sold, player.role.level);
  grantQuietly(player, reward, Reason.EQUIP_SELL);
  did(player, Deed.SELL_EQUIP, sold.length);
  return { reward };
});

onUseLogic(UseLogicType.EQUIP_STATIC, (player, { itemId, count, param }) => {
  const { quality } = rowOf("GeneralItem", itemId);
  // Laid on the box like rolled pieces, so they too must be worn or sold before the box opens
  // again.
  const equipList = upTo(count).map(() => player.equipment.add(fixedPiece(Number(param), quality)));
  push(player, Equip_EquipStaticPush_SubCMD, { equipList });
  return { spent: count };
});

// Just the worn pieces count; the waiting ones add nothing. A property that several pieces share
// appears once for each of them.
propertySource(({ equipment }) => ({
  properties: [...equipment.worn.values()].flatMap(({ propertyMap }) => [...propertyMap]),
}));

const lookOn = ({ equipment }: Player, part: Part): number | undefined => equipment.worn.get(part)?.equipHandbookId;

/** The worn weapon as the hero's class carries it. */
function weaponOf(player: Player): number | undefined {
  const look = findRow("EquipHandbook", lookOn(player, Part.WEAPON) ?? 0);
  const kind = findRow("Faction", player.hero.classId)?.weaponType;
  // Looks for the variant that matches the weapon kind of the hero's class, and falls back to the
  // worn look itself where there is none.
  return look?.unLockId.find(({ weaponType }) => weaponType === kind)?.handbookId ?? look?.id;
}

shows({
  figure: (player) => ({
    weaponId: weaponOf(player),
    headId: lookOn(player, Part.HEAD),
    faceId: lookOn(player, Part.FACE),
  }),
  card: ({ equipment }) => ({ equipList: [...equipment.worn.values()] }),
});

townsmanShare("equipment", ({ equipment, box, role }) => {
  // The box has to grow before the rolls, because roll reads its levels and qualities from the
  // box's row.
  box.growTo(Math.ceil(role.level / HERO_LEVELS_A_BOX_LEVEL));
  for (const part of PARTS) equipment.putOn(equipment.roll(part).id);
});

veteranShare("equipment", (player) => {
  const { equipment, box, role, dice } = player;
  box.growTo(21);
  // Set after growTo, which would put it back to 0.
  box.segments = 6;
  const { COLOURS, BRIGHT_BLUE, BRIGHT_GREEN, RED, GOLD, PURPLE } = Quality;
  // One quality for each of the ten parts, matched by position. PARTS comes from number-like
  // object keys, which run in ascending order however shares lists them.
  const qualities = [COLOURS, RED, GOLD, BRIGHT_BLUE, PURPLE, RED, BRIGHT_GREEN, GOLD, BRIGHT_GREEN, RED];
  for (const [index, part] of PARTS.entries()) {
    const piece = equipment.add(rollPiece(dice, part, qualities[index]!, role.level + dice.int(-1, 3)));
    equipment.putOn(piece.id);
  }
  grantQuietly(player, [item(Id.RADISH, 500), item(Id.SPEED_UP_TICKET, 30), item(Id.COIN, 400_000)], 0);
});

veteranShare("equipment by post", ({ mails }) => {
  const propParams = new Map([[EquipmentGift.DEWDROP_SWORD, 1]]);
  mails.add({ title: "你落在池塘边的剑", content: "青蛙用它划了一个夏天的船。", propParams }, 4 * DAY);
});
