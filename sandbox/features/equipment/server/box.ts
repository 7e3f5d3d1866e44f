// The treasure box itself: its level, the upgrade that runs by this side's clock, and its skins.
import { AdProfitEnum, GeneralItemId as Id, UseLogicType } from "../../../../src/config/enums.ts";
import { type GeneralQuality, UnlockCondEnum } from "../../../../src/config/openEnums.ts";
import {
  Equip_BuyBoxExp_SubCMD,
  Equip_EquipBoxInfoResult_SubCMD,
  Equip_GetBoxInfo_SubCMD,
  Equip_SpeedUpTime_SubCMD,
  Equip_UpBoxLevel_SubCMD,
} from "../../../../src/net/commands/equipment.ts";
import { playerCommands } from "../../../../src/net/commands/player.ts";
import type { BoxInfoDto, EquipBoxInfoResult } from "../../../../src/net/messages/equipment.ts";
import { serversAt } from "../../../server/game/servers.ts";
import {
  DAY,
  Deed,
  daysBetween,
  deadline,
  ErrorCode,
  globalParam,
  inform,
  item,
  MINUTE,
  onAd,
  onLogin,
  onUseLogic,
  PlayerPart,
  playerPart,
  push,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  SECOND,
  serve,
  type TableRow,
  take,
  veteranShare,
} from "../../../server/index.ts";
import { SKIN_DAYS, Skin } from "../rows.ts";

/**
 * The part is registered under the name "box" further down by playerPart, and this declaration
 * tells the compiler of it; the two names have to agree.
 */
declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly box: TreasureBox;
  }
}

/**
 * The level is read when the deadline fires, not when it is set, so the box goes one step up from
 * where it then stands.
 */
const upgraded = deadline("box upgrade", ({ box }) => box.growTo(box.level + 1));
/**
 * The skin's id is handed over by unlock and comes back here. If the hero's box wears the skin
 * that ends, it returns to wood, or skinId would go on naming a skin that has left the map.
 */
const expired = deadline<number>("box skin", ({ box }, skinId) => {
  box.skins.delete(skinId);
  if (box.skinId === skinId) box.skinId = Skin.WOOD;
});

class TreasureBox extends PlayerPart {
  level = 1;
  /**
   * Paid steps towards the next level. They are counted up to the row's count, stay put while the
   * upgrade runs, and go back to 0 in growTo.
   */
  segments = 0;
  /** The date at which the running upgrade began, and the milliseconds by which it was shortened. */
  upTime = 0;
  speedTime = 0;
  /** Of the family's help, once it was asked for this upgrade. */
  assistId = "";
  skinId: number = Skin.WOOD;
  /** The owned ones with the dates of their ends; 0 is never. */
  skins = new Map<number, number>([[Skin.WOOD, 0]]);

  /**
   * Looked up anew at each reading, so the code after growTo gets the costs and times of the new
   * level.
   */
  get row(): TableRow<"AutoTreasureBoxCondi"> {
    return rowOf("AutoTreasureBoxCondi", this.level);
  }

  /**
   * Drops the qualities with no rate and those for which the hero's level, the box's level or the
   * server's age is too low, then draws among the rest by their rates. The rates needn't add up to
   * a fixed sum once some are dropped.
   */
  rollQuality(): GeneralQuality {
    const { role, clock, dice, town } = this.player;
    const server = serversAt(town.founded).find(({ id }) => id === role.serverId);
    // The opening day is day 1: with 0 days between the two dates, day is 1. Without a server of
    // that id, the town's founding date stands in.
    const day = daysBetween(Number(server?.openTime ?? town.founded), clock.date()) + 1;
    const open = this.row.qualityRate.filter(({ quality, rate }) => {
      const { equipNeedPlayerLevel, equipNeedBoxLevel, equipNeedOpenDays } = rowOf("QualityResource", quality);
      return (
        rate > 0 && role.level >= equipNeedPlayerLevel && this.level >= equipNeedBoxLevel && day >= equipNeedOpenDays
      );
    });
    // A box far ahead of its hero may have nothing left that is open to him.
    if (open.length > 0) return dice.weighted(open, ({ rate }) => rate).quality;
    // Takes the last row in table order that the hero's level reaches, and leaves the box's level
    // and the server's days aside. It needs at least one row that is open to the lowest hero.
    return rowsOf("QualityResource").findLast(({ equipNeedPlayerLevel }) => role.level >= equipNeedPlayerLevel)!.id;
  }

  /**
   * Ends whatever upgrade was under way along with the change of level. The pending deadline must
   * be cleared, because a box that was sped up to its end would otherwise grow a second time when
   * the old date came.
   */
  growTo(level: number): void {
    this.level = level;
    this.segments = this.upTime = this.speedTime = 0;
    this.assistId = "";
    upgraded.clear(this.player);
    reached(this.player, Deed.BOX_GRADE, level);
  }

  startUpgrade(): void {
    this.upTime = this.player.clock.date();
    // Shortening by nothing works out the end and sets the deadline. A row with an upTime of 0
    // grows the box at once.
    this.speedUp(0);
  }

  speedUp(milliseconds: number): void {
    if (!this.upTime) refuse(ErrorCode.notOpen);
    this.speedTime += milliseconds;
    // Counted from the start each time, with the whole of speedTime taken off. An upgrade of 3600
    // seconds, shortened twice by 600,000 milliseconds, ends 2,400,000 after upTime. What goes
    // beyond the end is lost, since growTo sets speedTime to 0.
    const end = this.upTime + this.row.upTime * SECOND - this.speedTime;
    if (end <= this.player.clock.date()) this.growTo(this.level + 1);
    else upgraded.set(this.player, end);
  }

  /** A timed skin lasts so long, on top of what was left of it. */
  unlock(skinId: number, duration = SKIN_DAYS * DAY): void {
    if (rowOf("Box", skinId).condition !== UnlockCondEnum.TIME_CON) return void this.skins.set(skinId, 0);
    // A skin with 2 days left that gets 7 more ends in 9 days; one that isn't owned counts from
    // now.
    const end = (this.skins.get(skinId) ?? this.player.clock.date()) + duration;
    this.skins.set(skinId, end);
    expired.set(this.player, end, skinId);
  }

  tell(): EquipBoxInfoResult {
    const { level, segments, upTime, speedTime, assistId } = this;
    return { boxLevel: level, boxExpCount: segments, upTime: BigInt(upTime), speedTime: BigInt(speedTime), assistId };
  }

  tellSkins(): BoxInfoDto {
    return { curId: this.skinId, ownBoxes: [...this.skins].map(([id, end]) => ({ id, expireTime: BigInt(end) })) };
  }
}
playerPart("box", TreasureBox);

// A box that has not grown yet hasn't passed through growTo, so its level is reported here as
// well.
onLogin((player) => reached(player, Deed.BOX_GRADE, player.box.level));
serve(Equip_GetBoxInfo_SubCMD, ({ box }) => box.tell());

serve(Equip_BuyBoxExp_SubCMD, (player) => {
  const { box } = player;
  // A row without propData has no next level to pay for, and refuses before the price is taken.
  take(player, [box.row.propData ?? refuse(ErrorCode.levelMax)], Reason.BUY_BOX_EXP);
  if (++box.segments > box.row.count) refuse(ErrorCode.usedUp);
  return box.tell();
});

serve(Equip_UpBoxLevel_SubCMD, ({ box }) => {
  if (box.upTime) refuse(ErrorCode.inUse);
  if (box.segments < box.row.count) refuse(ErrorCode.locked);
  box.startUpgrade();
  return box.tell();
});

/** Diamonds count as the tickets that they would buy. */
serve(Equip_SpeedUpTime_SubCMD, (player, { id = 0, count = 0 }) => {
  const { box } = player;
  const { speedUpId, lastSpeedUpId } = box.row;
  const perTicket = id === lastSpeedUpId ? Number(rowOf("GeneralItem", Id.SPEED_UP_TICKET).price?.buy.itemCount) : 1;
  // Rounded down to whole tickets: at a price of 20, a count of 50 makes 2 tickets, and 40
  // diamonds are taken.
  const tickets = Math.floor(count / perTicket);
  // Written as a negation so that NaN, which comes from a missing price, is refused along with 0
  // and negative counts.
  if (![speedUpId, lastSpeedUpId].includes(id) || !(tickets > 0)) refuse(ErrorCode.failed);
  take(player, [item(id, tickets * perTicket)]);
  box.speedUp(tickets * globalParam().speedUpTicketTime * MINUTE);
  return box.tell();
});

onAd(AdProfitEnum.TREASURE_BOX_UPGRADE, (player, { profitCount }) => {
  player.box.speedUp(profitCount * MINUTE);
  push(player, Equip_EquipBoxInfoResult_SubCMD, player.box.tell());
});

inform(({ box }) => ({ boxInfoDto: box.tellSkins() }));
serve(playerCommands[41], ({ box }) => box.tellSkins());
serve(playerCommands[42], ({ box }, { value }) => {
  box.skinId = box.skins.has(value) ? value : refuse(ErrorCode.notOwned);
  return box.tellSkins();
});

onUseLogic(UseLogicType.BOX_LOOK_UNLOCK, ({ box }, { count, param }) => {
  // Several items make one long term: 3 of them add three times SKIN_DAYS in a single call.
  box.unlock(Number(param), count * SKIN_DAYS * DAY);
  return { spent: count };
});

veteranShare("box skins", ({ box }) => {
  for (const { id } of rowsOf("Box")) box.unlock(id);
});
