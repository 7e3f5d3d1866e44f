// Each role's own first week: it begins when its function opens, and leaves three more days to finish.
import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import {
  GrownRoad_Info_SubCMD,
  GrownRoad_Mission_Push_SubCMD,
  GrownRoad_Receive_SubCMD,
  GrownRoad_ReceiveGrand_SubCMD,
} from "../../../../src/net/commands/missions.ts";
import type { MissionItemDto } from "../../../../src/net/messages/common.ts";
import {
  activity,
  DAY,
  Deed,
  daysBetween,
  ErrorCode,
  globalParam,
  grant,
  onDeed,
  onLogin,
  type Player,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  type TableRow,
  veteranShare,
} from "../../../server/index.ts";
import { countOf, doneBefore, progressOf } from "../../missions/progress.ts";
import { isOpenFor } from "../../offers/server/gates.ts";
import { onSold } from "../../shop/server/sale.ts";
import { dayOfShop, ROAD_DAYS } from "../rows/road.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly road: Road;
  }
}

type Row = TableRow<"GrownRoad">;

/**
 * One role's road. It has no start until begin is called, and from then on the day, the missions
 * and the shops are all worked out from that moment.
 */
class Road extends PlayerPart {
  since: number | undefined;
  /** By mission: what was done before the road began. */
  before = new Map<number, number>();
  claimed: number[] = [];
  hasGrand = false;

  begin(since: number): void {
    this.since = since;
    this.before = new Map(rowsOf("GrownRoad").map((row) => [row.id, doneBefore(this.player, row)]));
  }

  /**
   * The day the road begins is 1, and 0 means it hasn't begun, which keeps every mission undone.
   * The number goes on past 7 in the days left to finish.
   */
  get today(): number {
    return this.since === undefined ? 0 : daysBetween(this.since, this.player.clock.date()) + 1;
  }

  /** The missions of later days count already, but wait for their day. */
  isDone(row: Row): boolean {
    return row.day <= this.today && this.countOf(row) >= row.logicParamLimit;
  }

  tell(rows: readonly Row[]): { itemMap: Map<number, MissionItemDto> } {
    const itemOf = (row: Row): MissionItemDto => ({
      missionId: row.id,
      count: BigInt(this.countOf(row)),
      status: this.claimed.includes(row.id) ? "REWARD" : this.isDone(row) ? "FINISH" : "ACCEPT",
    });
    return { itemMap: new Map(rows.map((row) => [row.id, itemOf(row)])) };
  }

  /**
   * Calls isDone, which calls this again, but no deeper: the row for the whole day leaves itself
   * out, and the day's other rows count a deed. A second MISSION_FINISH row on one day would send
   * the two round in circles.
   */
  private countOf(row: Row): number {
    if (row.logicId !== Deed.MISSION_FINISH) return countOf(this.player, row, this.before.get(row.id));
    // Done is enough here, claimed or not, unlike the big prize of the primitive man's pages.
    return rowsOf("GrownRoad").filter((other) => other.day === row.day && other.id !== row.id && this.isDone(other))
      .length;
  }
}
playerPart("road", Road);

const road = activity({
  type: "SELF",
  id: Feature.GROWN_ROAD,
  days: 10,
  rounds: 1,
  from: (player) => player.road.since,
});

/**
 * Tells whether the road began just now, so the caller knows to announce it. A road that has a
 * start is left alone, which makes it harmless to call at each login and level gained.
 */
function beginWhenOpen(player: Player): boolean {
  if (player.road.since !== undefined || !isOpenFor(player, Feature.GROWN_ROAD)) return false;
  player.road.begin(player.clock.date());
  return true;
}
onLogin(beginWhenOpen);

onDeed((player, { deed, count }) => {
  if (!player.client || count === 0) return;
  // A new level can be what opens the function. The announcement then stands in for the push of
  // single missions.
  if (deed === Deed.GRADE && beginWhenOpen(player)) return road.announce(player);
  // Takes the deed's own count off again, so a mission is sent for the last time by the deed that
  // completes it.
  const wasShort = (row: Row): boolean =>
    progressOf(player, row) - count - (player.road.before.get(row.id) ?? 0) < row.logicParamLimit;
  // Gathers days rather than rows, because a moved mission may also change the row for its whole
  // day. With 60 boxes opened, one more leaves day 1 out and sends two rows for each of the days 2
  // to 7.
  const days = rowsOf("GrownRoad").flatMap((row) => (row.logicId === deed && wasShort(row) ? [row.day] : []));
  if (days.length === 0 || road.roundOf(player)?.status !== "OPEN") return;
  const changed = rowsOf("GrownRoad").filter(
    ({ day, logicId }) => days.includes(day) && [deed, Deed.MISSION_FINISH].includes(logicId),
  );
  push(player, GrownRoad_Mission_Push_SubCMD, player.road.tell(changed));
});

serve(GrownRoad_Info_SubCMD, (player) => ({
  missionItemMap: player.road.tell(rowsOf("GrownRoad")),
  grandReceived: player.road.hasGrand,
}));

serve(GrownRoad_Receive_SubCMD, (player, { value: id }) => {
  const row = rowOf("GrownRoad", id);
  road.during(player);
  // A mission of a later day isn't done before its day, however high its count, so this test keeps
  // it back too.
  if (!player.road.isDone(row) || player.road.claimed.includes(id)) refuse(ErrorCode.notClaimable);
  player.road.claimed.push(id);
  grant(player, [row.reward], Reason.GROWN_ROAD);
  return { value: true };
});

serve(GrownRoad_ReceiveGrand_SubCMD, (player) => {
  road.during(player);
  // The rows for whole days are among these, and those of day 7 can't be done earlier, so the
  // grand reward waits for the last day. The missions needn't have been claimed.
  if (player.road.hasGrand || !rowsOf("GrownRoad").every((row) => player.road.isDone(row)))
    refuse(ErrorCode.notClaimable);
  player.road.hasGrand = true;
  grant(player, [globalParam().grownRoadGrand], Reason.GROWN_ROAD_GRAND);
  return { value: true };
});

// Runs for goods of any shop, so those outside the road's seven are let go before the round is
// asked for. A later day's shop is locked, while those of past days stay open as long as the round
// does.
onSold((player, { goods }) => {
  const day = dayOfShop(goods.belongShopId);
  if (day < 1 || day > ROAD_DAYS) return;
  road.during(player);
  if (day > player.road.today) refuse(ErrorCode.locked);
});

// Puts the player on day 4, as three days have passed since the start, with days 1 and 2 claimed
// including their whole-day rows.
veteranShare(
  "growth road",
  ({ road, clock }) => {
    road.begin(clock.date() - 3 * DAY);
    // What he has done since the beginning. The 250 boxes cover the 180 of day 3 and the 240 of
    // day 4, and the 50 skills cover the 45 of day 3, but 35 partners fall short of its 45, so
    // that day is still unfinished.
    const done: Partial<Record<number, number>> = {
      [Deed.OPEN_TREASURE_BOX]: 250,
      [Deed.SELL_EQUIP]: 130,
      [Deed.DRAW_SKILL]: 50,
      [Deed.DRAW_PARTNER]: 35,
      [Deed.ARENA]: 2,
    };
    for (const { id, day, logicId } of rowsOf("GrownRoad")) {
      // Deeds not listed above take nothing off. The real totals stay untouched, so other missions
      // don't see these numbers.
      road.before.set(id, (road.before.get(id) ?? 0) - (done[logicId] ?? 0));
      if (day < 3) road.claimed.push(id);
    }
  },
  { late: true },
);
