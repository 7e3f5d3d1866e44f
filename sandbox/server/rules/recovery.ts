import { ItemTraceEnum as Reason } from "../../../src/game/common/itemTrace.ts";
import { playerCommands } from "../../../src/net/commands/player.ts";
import type { Player } from "../game/Player.ts";
import { push } from "../game/serve.ts";
import { deadline } from "../town/Calendar.ts";
import { SECOND } from "../town/time.ts";
import { grantQuietly, onItemCount } from "./items.ts";
import { findRow, rowsOf } from "./rows.ts";

/** One unit comes back in so many seconds, as long as there are fewer than the limit. */
export interface Recovery {
  readonly limit: number;
  readonly seconds: number;
}

type Rule = (player: Player, byRow: Recovery) => Recovery;

const rules = new Map<number, Rule>();

/** For an item whose recovery isn't simply its row's `recoverLimitTime`: privileges raise a limit, buildings hurry. */
export const recovers = (itemId: number, rule: Rule): void => void rules.set(itemId, rule);

function recoveryOf(player: Player, itemId: number): Recovery {
  const [limit = 0, seconds = 0] = findRow("GeneralItem", itemId)?.recoverLimitTime ?? [];
  return rules.get(itemId)?.(player, { limit, seconds }) ?? { limit, seconds };
}

const unitDue = deadline("recovery", (player, itemId: number) => {
  const began = player.backpack.recovering;
  if (player.backpack.count(itemId) < recoveryOf(player, itemId).limit) {
    began.set(itemId, BigInt(player.clock.date()));
    grantQuietly(player, [{ itemId, itemCount: 1 }], Reason.SYSTEM_RECOVER_ITEM);
    if (began.has(itemId)) tell(player, itemId);
  } else checkRecovery(player, itemId);
});

/** Starts, moves or ends an item's recovery. Counts do so by themselves; a feature calls it when its rule has changed. */
export function checkRecovery(player: Player, itemId: number): void {
  const { limit, seconds } = recoveryOf(player, itemId);
  const { backpack, clock } = player;
  const began = backpack.recovering.get(itemId);
  if (seconds > 0 && backpack.count(itemId) < limit) {
    unitDue.set(player, Number(began ?? clock.date()) + seconds * SECOND, itemId);
    if (began !== undefined) return;
    backpack.recovering.set(itemId, BigInt(clock.date()));
  } else {
    if (!backpack.recovering.delete(itemId)) return;
    unitDue.clear(player, itemId);
  }
  tell(player, itemId);
}
onItemCount(checkRecovery);

export function checkAllRecovery(player: Player): void {
  for (const { id, recoverLimitTime } of rowsOf("GeneralItem")) {
    if (recoverLimitTime.length > 0 || rules.has(id)) checkRecovery(player, id);
  }
}

/** The client keeps every time that it has heard, so the end of a recovery is told as 0. */
function tell(player: Player, itemId: number): void {
  const itemRecoverMap = new Map([[itemId, player.backpack.recovering.get(itemId) ?? 0n]]);
  push(player, playerCommands[58], { itemRecoverMap });
}
