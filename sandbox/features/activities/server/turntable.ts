// Three free turns a day, and one more for each watched ad.
import { AdProfitEnum } from "../../../../src/config/enums.ts";
import { playerCommands } from "../../../../src/net/commands/player.ts";
import type { LuckyTurnDto } from "../../../../src/net/messages/activities.ts";
import {
  ErrorCode,
  every,
  globalParam,
  grant,
  inform,
  PlayerPart,
  playerPart,
  refuse,
  rowsOf,
  SECOND,
  serve,
} from "../../../server/index.ts";
import { turntableSlots } from "../rows/turntable.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly turntable: Turntable;
  }
}

const FREE_TURNS = 3;

class Turntable extends PlayerPart {
  times = FREE_TURNS;
  /** Turns that were bought with ads today. */
  rewardTimes = 0;
  /**
   * Milliseconds of the last turn. The 0 lets the first turn pass the cooldown.
   */
  lastTurn = 0;
  /**
   * The id of the table row that was won last, or 0 before the first turn.
   */
  rewardId = 0;

  tell(): LuckyTurnDto {
    const { times, rewardTimes, rewardId } = this;
    return { times, rewardTimes, rewardId, lastTurnTi: BigInt(this.lastTurn) };
  }
}
playerPart("turntable", Turntable);

// Unused turns do not add up, as the number is set and not raised. The time of the last turn
// stays, so a cooldown goes on across the change of day.
every("day", ({ turntable }) => {
  turntable.times = FREE_TURNS;
  turntable.rewardTimes = 0;
});

inform(({ turntable }) => ({ luckyTurnDto: turntable.tell() }));
serve(playerCommands[40], ({ turntable }) => turntable.tell());

serve(playerCommands[28], (player) => {
  const { turntable, clock, dice } = player;
  if (clock.date() < turntable.lastTurn + globalParam().luckyTurnCooldown * SECOND) refuse(ErrorCode.coolingDown);
  if (turntable.times <= 0) refuse(ErrorCode.usedUp);
  // Row ids start at 1 and the slots at 0. The second entry of a slot is its weight, and a row
  // without a slot weighs 0.
  const won = dice.weighted(rowsOf("LuckyTurnReward"), ({ id }) => turntableSlots[id - 1]?.[1] ?? 0);
  // The turn is used up only after both refusals are passed.
  turntable.times--;
  turntable.lastTurn = clock.date();
  turntable.rewardId = won.id;
  // Without a reason: the client shows the reward when its wheel has stopped.
  grant(player, [won.rewardData.item]);
  return turntable.tell();
});

serve(playerCommands[29], ({ turntable, ads }) => {
  if (turntable.rewardTimes >= globalParam().luckyRewardTimesDailyMax) refuse(ErrorCode.usedUp);
  // The count comes from the ads part, where a watched ad is booked first.
  const watched = ads.slots.get(AdProfitEnum.LUCKY_TURNTABLE)?.count ?? 0;
  // Each watched ad can be claimed once: with 2 watched and 1 claimed, one more turn is given, and
  // the next request is refused.
  if (turntable.rewardTimes >= watched) refuse(ErrorCode.notClaimable);
  turntable.rewardTimes++;
  turntable.times++;
  return turntable.tell();
});
