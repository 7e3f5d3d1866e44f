/** How far a player is in each copy of tollgates, and the keys that take him in. */
import { CopyTypeEnum as Copy, ItemPreConditionEnum, OpenCondiType } from "../../../../src/config/openEnums.ts";
import { EvalMathHelper } from "../../../../src/framework/text/EvalMathHelper.ts";
import type { CopyElementResult } from "../../../../src/net/messages/copies.ts";
import {
  Deed,
  ErrorCode,
  every,
  grantQuietly,
  item,
  type Player,
  PlayerPart,
  playerPart,
  Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  startingItems,
  type TableRow,
} from "../../../server/index.ts";
import { precondition, serverDayOf } from "../../shop/server/sale.ts";
import { KEYED_TYPES, KEYS_A_DAY, keyOf } from "../rows.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly copies: Copies;
  }
}

export type Tollgate = TableRow<"CopyTollgate">;

class Copies extends PlayerPart {
  /** The highest level passed, by type. */
  passed = new Map<Copy, number>();
  /** The tollgate whose begin was a win, until it is claimed. */
  claimable = 0;
  /** The last claimed mission of each counter, by type. */
  claimedMissions = new Map<Copy, Map<number, number>>();
  /** The guard's team mates, and the card of the partner that is taken along. */
  mates: number[] = [];
  /** Counts the searches for mates that were begun or ended: an older one finds nobody any more. */
  search = 0;
  isSearching = false;
  guardPartnerId = 0n;

  levelIn(type: Copy): number {
    return this.passed.get(type) ?? 0;
  }
}
playerPart("copies", Copies);

export const TOLLGATE_TYPES = [...KEYED_TYPES, Copy.FACTION_TRANSFER];

export const tollgatesOf = (type: Copy): Tollgate[] => rowsOf("CopyTollgate").filter((row) => row.type === type);

export function requireOpen({ role }: Player, type: Copy): void {
  for (const { type: kind, param } of rowOf("FunctionOpen", rowOf("CopyType", type).functionOpenId).openConditions) {
    if (kind === OpenCondiType.PLAYER_LEVEL && role.level < Number(param)) refuse(ErrorCode.notOpen);
  }
}

/** The highest level that may be fought: the one after those passed, if the server's days have opened it. */
export function openLevel(player: Player, type: Copy): number {
  const { unlockParam } = rowOf("CopyType", type);
  const byDay = unlockParam ? EvalMathHelper.expressionCalc(unlockParam, { DAY: serverDayOf(player) }) : Infinity;
  return Math.min(player.copies.levelIn(type) + 1, Math.floor(byDay), tollgatesOf(type).length);
}

export function recordOf(player: Player, typeId: Copy): CopyElementResult {
  const passed = player.copies.levelIn(typeId);
  const level = Math.max(passed, openLevel(player, typeId));
  return { typeId, maxTollgateId: tollgatesOf(typeId)[level - 1]?.id, tollgatePassed: level === passed };
}

export function setPassed(player: Player, type: Copy, level: number): void {
  player.copies.passed.set(type, level);
  reached(player, Deed.COPY, level, type);
}

precondition(ItemPreConditionEnum.COPY_TOLLGATE, ({ copies }, param) => {
  const [type = 0, level = 0] = param.split("_").map(Number);
  return copies.levelIn(type) >= level;
});

/** Up to the cap and the privileges; who holds more keeps them. */
export function refillKeys(player: Player): void {
  const missing = rowsOf("CopyType").flatMap(({ item: key, recoverLimit, privilege }) => {
    if (!key || !recoverLimit) return [];
    const cap = privilege.reduce((sum, kind) => sum + player.privileges.sum(kind), recoverLimit);
    const count = cap - Number(player.backpack.count(key.itemId));
    return count > 0 ? [item(key.itemId, count)] : [];
  });
  if (missing.length > 0) grantQuietly(player, missing, Reason.COPY_RECOVER);
}

startingItems(KEYED_TYPES.map((type) => item(keyOf(type), KEYS_A_DAY)));
every("day", (player) => {
  if (!player.isTownsman) refillKeys(player);
});
