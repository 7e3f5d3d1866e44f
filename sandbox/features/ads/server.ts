/*
 * Keeps each player's record of watched ads and pays for them. Load only asks whether an ad may be
 * shown; Close with the ended flag books it, takes its price, grants its reward and applies the
 * slot's effect. The record is emptied daily. Apart from that, each login starts a chain of timers
 * that sends the flying bomb.
 */
import { PrivilegeEnum, AdProfitEnum as Slot } from "../../../src/config/enums.ts";
import {
  Ad_Close_SubCMD,
  Ad_Info_SubCMD,
  Ad_Load_SubCMD,
  advertisementCommands,
} from "../../../src/net/commands/activities.ts";
import type { AdProfitItemDto } from "../../../src/net/messages/activities.ts";
import {
  applyAd,
  ErrorCode,
  every,
  grant,
  inform,
  MINUTE,
  onLogin,
  type Player,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowOf,
  serve,
  take,
} from "../../server/index.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly ads: Ads;
  }
}

const FIRST_BOMB = 3 * MINUTE;
const NEXT_BOMB = 10 * MINUTE;

/** How often each ad was watched today, and when last. */
class Ads extends PlayerPart {
  slots = new Map<number, AdProfitItemDto>();

  /** Refuses an ad that may not be watched now. */
  check(id: number): void {
    const { dailyLimit, useInterval } = rowOf("AdProfit", id);
    const { count = 0, lastTime = 0n } = this.slots.get(id) ?? {};
    // Only the battle speed-up has a limit that privileges can raise: 5 a day and a privilege of 2
    // make 7.
    const extra = id === Slot.DOUBLE_BATTLE ? this.player.privileges.sum(PrivilegeEnum.BATTLE_SPEED_UP_LIMIT) : 0;
    if (count >= dailyLimit + extra) refuse(ErrorCode.usedUp);
    // The interval is in minutes. For an ad not yet watched today lastTime is 0, so there is no
    // wait.
    if (this.player.clock.date() < Number(lastTime) + useInterval * MINUTE) refuse(ErrorCode.coolingDown);
  }

  /** Counts a watched ad and pays for it. */
  watched(id: number): void {
    // Checked again, since a Close may come without a Load, or after the state has changed.
    this.check(id);
    const row = rowOf("AdProfit", id);
    take(this.player, row.consume);
    const count = (this.slots.get(id)?.count ?? 0) + 1;
    this.slots.set(id, { id, count, lastTime: BigInt(this.player.clock.date()) });
    grant(this.player, row.reward, id === Slot.DIAMOND ? Reason.FLY_BOMB : Reason.AD_DAILY_REWARD);
    applyAd(this.player, row);
  }
}
playerPart("ads", Ads);

every("day", ({ ads }) => ads.slots.clear());

inform(({ ads }) => ({ adProfitInfoDto: { itemMap: ads.slots } }));
serve(Ad_Info_SubCMD, ({ ads }) => ({ itemMap: ads.slots }));
serve(Ad_Load_SubCMD, ({ ads }, { value: id }) => {
  ads.check(id);
  return { value: true };
});
// An ad that was broken off changes nothing; the answer is then the present record, or one with
// zeros.
serve(Ad_Close_SubCMD, ({ ads }, { id, ended }) => {
  if (ended) ads.watched(id);
  return ads.slots.get(id) ?? { id, count: 0, lastTime: 0n };
});

/** Sends a bomb across the screen now and then, as long as somebody plays. */
function sendBomb(player: Player, pause: number): void {
  // Each bomb orders the next, which gives 3, 13 and 23 minutes after login.
  player.later(pause, () => {
    push(player, advertisementCommands[50], { value: true });
    sendBomb(player, NEXT_BOMB);
  });
}
onLogin((player) => sendBomb(player, FIRST_BOMB));
