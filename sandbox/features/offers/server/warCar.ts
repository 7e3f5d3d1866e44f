/*
 * Pays a bought grade out day by day and keeps the grades in order. A sale is accepted just for
 * the current grade, the first whose claims do not yet fill its reward map, and it opens an empty
 * claim list stamped with the time of purchase. Claims fill that list, which both tells the client
 * what is taken and unlocks the next grade.
 */
import { warCarCommands } from "../../../../src/net/commands/shop.ts";
import {
  DAY,
  daysBetween,
  ErrorCode,
  grant,
  type Player,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  type TableRow,
  veteranShare,
} from "../../../server/index.ts";
import { onSold } from "../../shop/server/sale.ts";
import { OfferShop, offerId } from "../rows/gifts.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly warCar: WarCar;
  }
}

class WarCar extends PlayerPart {
  /** The grades that are bought. */
  grades = new Map<number, { time: number; claimed: number[] }>();
}
playerPart("warCar", WarCar);

/**
 * Day n sets bit n, so days 1 and 3 give 2 + 8 = 10. A grade not bought gives 0.
 */
const bitsOf = (days: readonly number[] = []): bigint => days.reduce((bits, day) => bits | (1n << BigInt(day)), 0n);

/** A grade follows when the one before it is fully claimed. */
const currentGrade = ({ warCar }: Player): TableRow<"WarCarGrade"> | undefined =>
  rowsOf("WarCarGrade").find(({ id, reward }) => (warCar.grades.get(id)?.claimed.length ?? 0) < reward.size);

serve(warCarCommands[2], (player) => {
  const infoOf = (id: number) => {
    const bought = player.warCar.grades.get(id);
    return {
      warCarBuy: bought !== undefined,
      warCarTime: BigInt(bought?.time ?? 0),
      warCarDayState: bitsOf(bought?.claimed),
    };
  };
  return { gradeInfoMap: new Map(rowsOf("WarCarGrade").map(({ id }) => [id, infoOf(id)])) };
});

serve(warCarCommands[3], (player, { cfgId, days }) => {
  const { time, claimed } = player.warCar.grades.get(cfgId) ?? refuse(ErrorCode.notClaimable);
  const items = days.flatMap((day) => {
    // Day 1 is due on the day of purchase, day 2 one day later. Each day is noted inside the loop,
    // so one named twice in a single request is refused.
    if (claimed.includes(day) || day > daysBetween(time, player.clock.date()) + 1) refuse(ErrorCode.notClaimable);
    claimed.push(day);
    return rowOf("WarCarGrade", cfgId).reward.get(day) ?? refuse(ErrorCode.failed);
  });
  grant(player, items, Reason.WAR_CAR_DAY);
  return { value: bitsOf(claimed) };
});

onSold((player, { goods }) => {
  if (goods.belongShopId !== OfferShop.WAR_CAR) return;
  // With every grade fully claimed there is no current one, and any sale is refused.
  if (currentGrade(player)?.id !== goods.id) refuse(ErrorCode.locked);
  player.warCar.grades.set(goods.id, { time: player.clock.date(), claimed: [] });
});

veteranShare("warCar", ({ warCar, shop, clock }) => {
  const id = offerId(OfferShop.WAR_CAR, 1);
  // No sale runs here, so the shop's count is set by hand to agree with the grade. Bought
  // yesterday with day 1 claimed, it has day 2 ready.
  shop.recordOf(id).buyCount = 1;
  warCar.grades.set(id, { time: clock.date() - DAY, claimed: [1] });
});
