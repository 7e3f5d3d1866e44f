import { GeneralItemId as Id, type UseLogicType } from "../../../src/config/enums.ts";
import type { ItemAmount } from "../../../src/game/common/itemAmounts.ts";
import { Player_BackpackDataPush_SubCMD } from "../../../src/net/commands/player.ts";
import { ErrorCode } from "../game/errorCodes.ts";
import { type Player, PlayerPart, playerPart } from "../game/Player.ts";
import { refuse } from "../game/Refusal.ts";
import { push } from "../game/serve.ts";
import { Deed, did } from "./deeds.ts";
import { findRow, globalParam } from "./rows.ts";

declare module "../game/Player.ts" {
  interface Player {
    readonly backpack: Backpack;
  }
}

const starting: ItemAmount[] = [];

/** What every new role finds in the backpack, besides what the global parameters name. No hook sees them. */
export const startingItems = (items: readonly ItemAmount[]): void => void starting.push(...items);

class Backpack extends PlayerPart {
  readonly items = summed([...globalParam().playerCreateInitItem, ...starting]);
  /** For items that are coming back with time: when the present period began. */
  readonly recovering = new Map<number, bigint>();

  count(itemId: number): bigint {
    return this.items.get(itemId) ?? 0n;
  }
}
playerPart("backpack", Backpack);

export interface Granted {
  readonly itemId: number;
  readonly count: number;
  /** That of the item's use logic. */
  readonly param: string;
  readonly reason: number;
}

/** What becomes of a granted item. When its hook answers nothing, it goes into the backpack as any other. */
export interface Outcome {
  /** These are granted in its place, in the same push: a gift opens. */
  readonly instead?: readonly ItemAmount[];
  /** So many are shown as gained, and are gone right after: a card has become a skill. */
  readonly spent?: number;
}

type ItemHook = (player: Player, granted: Granted) => Outcome | void;

const itemHooks = new Map<number, ItemHook>();
const logicHooks = new Map<number, ItemHook>();

function hook(hooks: Map<number, ItemHook>, key: number, added: ItemHook): void {
  if (hooks.has(key)) throw new Error(`${key} has a hook already`);
  hooks.set(key, added);
}

/** Runs whenever this item is granted, by whichever feature, before the backpack's push. */
export const onItem = (itemId: number, added: ItemHook): void => hook(itemHooks, itemId, added);

/** The same for all items of a use logic that have no hook of their own. */
export const onUseLogic = (logic: UseLogicType, added: ItemHook): void => hook(logicHooks, logic, added);

const watchers: ((player: Player, itemId: number) => void)[] = [];

/** Runs after the push that has changed an item's count, up or down. */
export const onItemCount = (watcher: (player: Player, itemId: number) => void): void => void watchers.push(watcher);

/** Gives items. With a reason, the client shows them as a reward. */
export function grant(player: Player, items: readonly ItemAmount[], reason = 0): void {
  give(player, items, reason, reason > 0);
}

/** Gives items for a reason that the client hears, without the pop-up. */
export function grantQuietly(player: Player, items: readonly ItemAmount[], reason: number): void {
  give(player, items, reason, false);
}

/** Takes a price, or refuses the command when the player can't afford it. */
export function take(player: Player, price: readonly ItemAmount[], reason = 0): void {
  player.town.change(() => {
    const amounts = summed(price);
    remove(player, amounts, reason);
    for (const [itemId, count] of amounts) {
      did(player, Deed.CONSUME_ITEM, Number(count), itemId);
      if (itemId === Id.DIAMOND) did(player, Deed.DEC_DIAMOND, Number(count));
    }
  });
}

/** Takes items that aren't spent by the player, and so are no deed: what has expired or turned into something else. */
export function withdraw(player: Player, items: readonly ItemAmount[], reason = 0): void {
  player.town.change(() => remove(player, summed(items), reason));
}

/** So many times the items: the price of ten, the income of an hour. */
export const times = (items: readonly ItemAmount[], factor: number): ItemAmount[] =>
  items.map(({ itemId, itemCount }) => ({ itemId, itemCount: BigInt(itemCount) * BigInt(factor) }));

function give(player: Player, items: readonly ItemAmount[], reason: number, tip: boolean): void {
  player.town.change(() => {
    const gained: ItemAmount[] = [];
    const spent: ItemAmount[] = [];
    const receive = (amounts: readonly ItemAmount[]): void => {
      for (const [itemId, itemCount] of summed(amounts)) {
        const { logic = 0, param = "" } = findRow("GeneralItem", itemId)?.useLogic ?? {};
        const found = itemHooks.get(itemId) ?? logicHooks.get(logic);
        const outcome = found?.(player, { itemId, count: Number(itemCount), param, reason }) ?? {};
        if (outcome.instead) receive(outcome.instead);
        else gained.push({ itemId, itemCount });
        if (outcome.spent) spent.push({ itemId, itemCount: outcome.spent });
      }
    };
    receive(items);
    change(player, summed(gained), reason, tip);
    withdraw(player, spent, reason);
  });
}

function remove(player: Player, amounts: ReadonlyMap<number, bigint>, reason: number): void {
  change(player, new Map([...amounts].map(([itemId, count]) => [itemId, -count])), reason, false);
}

function change(player: Player, differences: ReadonlyMap<number, bigint>, traceId: number, tip: boolean): void {
  if (differences.size === 0) return;
  const { backpack } = player;
  const oldData = new Map([...differences.keys()].map((id) => [id, backpack.count(id)]));
  const newData = new Map([...differences].map(([id, difference]) => [id, backpack.count(id) + difference]));
  if ([...newData.values()].some((count) => count < 0n)) refuse(ErrorCode.notEnough);
  for (const [id, count] of newData) backpack.items.set(id, count);
  push(player, Player_BackpackDataPush_SubCMD, { oldData, newData, tip, traceId });
  for (const id of newData.keys()) for (const watcher of watchers) watcher(player, id);
}

/** Each item once, without those of which there is none. A count below 0 comes of a request that asks for fewer than none. */
function summed(amounts: readonly ItemAmount[]): Map<number, bigint> {
  const sums = new Map<number, bigint>();
  for (const { itemId, itemCount } of amounts) {
    if (itemCount < 0) refuse(ErrorCode.failed);
    if (itemCount > 0) sums.set(itemId, (sums.get(itemId) ?? 0n) + BigInt(itemCount));
  }
  return sums;
}
