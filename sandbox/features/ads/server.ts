import { AdProfitEnum as Slot } from "../../../src/config/enums.ts";
import type { ClockTimer } from "../../../src/engine/base/clock.ts";
import { ItemTraceEnum as Reason } from "../../../src/game/common/itemTrace.ts";
import {
  Ad_Close_SubCMD,
  Ad_Info_SubCMD,
  Ad_Load_SubCMD,
  advertisementCommands,
} from "../../../src/net/commands/activities.ts";
import type { AdProfitItemDto } from "../../../src/net/messages/activities.ts";
import { ErrorCode } from "../../server/game/errorCodes.ts";
import { type Player, PlayerPart, playerPart } from "../../server/game/Player.ts";
import { grant, inform, push, Refusal, serve, take } from "../../server/game/serve.ts";
import { world } from "../../tables/index.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly ads: Ads;
  }
}

const MINUTE = 60_000;
const FIRST_BOMB = 3 * MINUTE;
const NEXT_BOMB = 10 * MINUTE;

/** How often each ad was watched today, and when last. */
class Ads extends PlayerPart {
  slots = new Map<number, AdProfitItemDto>();
  private day = 0;

  today(): Map<number, AdProfitItemDto> {
    const day = new Date(this.player.clock.date()).setHours(0, 0, 0, 0);
    if (day !== this.day) this.slots.clear();
    this.day = day;
    return this.slots;
  }

  /** Refuses an ad that may not be watched now. */
  check(id: number): void {
    const { dailyLimit = 0, useInterval = 0 } = rowOf(id);
    const { count = 0, lastTime = 0n } = this.today().get(id) ?? {};
    if (count >= dailyLimit) throw new Refusal(ErrorCode.usedUp);
    if (this.player.clock.date() < Number(lastTime) + useInterval * MINUTE) throw new Refusal(ErrorCode.coolingDown);
  }

  /** Counts a watched ad and pays for it. */
  watched(id: number): void {
    this.check(id);
    const { consume = [], reward = [] } = rowOf(id);
    take(this.player, amounts(consume));
    const count = (this.slots.get(id)?.count ?? 0) + 1;
    this.slots.set(id, { id, count, lastTime: BigInt(this.player.clock.date()) });
    grant(this.player, amounts(reward), id === Slot.DIAMOND ? Reason.FLY_BOMB : Reason.AD_DAILY_REWARD);
  }
}
playerPart("ads", Ads);

function rowOf(id: number) {
  const row = world.of("AdProfit").find((other) => other.id === id);
  if (!row) throw new Refusal(ErrorCode.notOpen);
  return row;
}

const amounts = (items: readonly { itemId?: number; itemCount?: number }[]) =>
  items.map(({ itemId = 0, itemCount = 0 }) => ({ itemId, itemCount }));

serve(Ad_Info_SubCMD, ({ ads }) => ({ itemMap: ads.today() }));
serve(Ad_Load_SubCMD, ({ ads }, { value: id }) => {
  ads.check(id);
  return { value: true };
});
serve(Ad_Close_SubCMD, ({ ads }, { id, ended }) => {
  if (ended) ads.watched(id);
  return ads.today().get(id) ?? { id, count: 0, lastTime: 0n };
});

const bombs = new WeakMap<Player, ClockTimer>();

/** Sends a bomb across the screen now and then, as long as somebody plays. */
function sendBomb(player: Player, pause: number): void {
  bombs.get(player)?.cancel();
  const timer = player.later(pause, () => {
    push(player, advertisementCommands[50], { value: true });
    sendBomb(player, NEXT_BOMB);
  });
  bombs.set(player, timer);
}

inform((player) => {
  sendBomb(player, FIRST_BOMB);
  return { adProfitInfoDto: { itemMap: player.ads.today() } };
});
