/*
 * Runs the player's mine on the server. The digging handlers first get the mine through `enter`,
 * then spend tools from the backpack, change the cells with `mine.use`, and hand the spoils to
 * `settle`, which pays them out and counts the deeds. A single stroke answers only the window and
 * the rows that were added, while an automatic run answers the whole mine. An automatic run starts
 * by command, for holders of the privilege, or by one of two ads, which also top up the tools.
 */
import { AdProfitEnum as Ad, GeneralItemId as Id, PrivilegeEnum } from "../../../../src/config/enums.ts";
import { HomeMiningOptEnum as Tool } from "../../../../src/config/openEnums.ts";
import {
  AUTO_DEPTH,
  AutoMode,
  DIG_TOOL,
  type Ground,
  LEAST_TOOLS_FOR_AUTO,
  type Place,
} from "../../../../src/features/home/mining/ground.ts";
import { itemAmounts } from "../../../../src/game/common/itemAmounts.ts";
import * as commands from "../../../../src/net/commands/home.ts";
import type { HomeMiningAutoResult, HomeMiningResult } from "../../../../src/net/messages/index.ts";
import {
  Deed,
  did,
  ErrorCode,
  errorCodes,
  grant,
  item,
  onAd,
  onItem,
  type Player,
  push,
  Reason,
  reached,
  refuse,
  rowOf,
  serve,
  startingItems,
  take,
  veteranShare,
} from "../../../server/index.ts";
import { BOMB, DRILL, MINE_BUFF } from "../rows/mine.ts";
import { newBuff } from "./buff.ts";
import { kindOf, type Mine, type Spoil } from "./Mine.ts";

const MineError = errorCodes({ outOfReach: ["还够不着那里", "還搆不著那裡", "That is out of reach"] });

/**
 * Bounds one automatic run, however many tools are in the backpack.
 */
const MOST_STROKES = 300;

startingItems([item(DIG_TOOL, 50), item(BOMB, 2), item(DRILL, 1)]);

/** The player's mine, with the tools that have come back. */
function enter({ mine }: Player): Mine {
  // A mine that was never entered has no rows, so it is sunk here and no handler needs a setup of
  // its own.
  if (mine.rows.length === 0) mine.sink(0);
  mine.recover();
  return mine;
}

const tellRows = (rows: readonly Ground[][]) =>
  rows.map((row) => ({ rowData: row.map(({ cfgId, digCount }) => ({ id: cfgId, digCount })) }));
const tellWindow = ({ beginRow, endRow, endRowDepth, connCols }: Mine) => ({ beginRow, endRow, endRowDepth, connCols });
/**
 * Without a buff the spread adds nothing, so `addStatus` is absent rather than undefined.
 */
const tell = (mine: Mine): HomeMiningResult => ({
  ...tellWindow(mine),
  data: tellRows(mine.rows),
  lastRecoverTime: BigInt(mine.lastRecoverTime),
  accumId: mine.accumId,
  ...(mine.buff && { addStatus: mine.buff }),
});

/** Pays what the cells held and an explorer's point for each, and answers the sum. */
function settle(player: Player, spoils: readonly Spoil[], operations: number): Map<number, bigint> {
  const sum = new Map<number, bigint>();
  // The points go in first and the loop adds to them: three cells, one of which holds 5 of the
  // same item, come to 8. Without spoils the sum stays empty instead of holding a zero.
  if (spoils.length > 0) sum.set(Id.EXPLORING_INTEGRALS, BigInt(spoils.length));
  for (const { items } of spoils) for (const [itemId, count] of items) sum.set(itemId, (sum.get(itemId) ?? 0n) + count);
  grant(player, itemAmounts(sum));
  did(player, Deed.HOME_MINING_TIME, operations);
  // Read after the strokes, so callers must settle only once `mine.use` is done.
  reached(player, Deed.HOME_MINING_DEPTH, player.mine.endRowDepth - 1);
  return sum;
}

/** Both modes go for the deepest cell; the optimal one takes whatever it sees of value first. */
function digAlone(player: Player, mode: AutoMode): HomeMiningAutoResult {
  const mine = enter(player);
  const beforeEndRowDepth = mine.endRowDepth;
  // Fixed before the first stroke, so tools found on the way are paid out but not used in this
  // run.
  const tools = Math.min(MOST_STROKES, Number(player.backpack.count(DIG_TOOL)));
  if (tools < LEAST_TOOLS_FOR_AUTO) refuse(ErrorCode.notEnough);
  const appeal = ([row, col]: Place): number => {
    const cell = mine.rows[row]![col]!;
    const { rewards, digCount } = kindOf(cell);
    // Two points a row, less what the kind's `digCount` has over the cell's own. Row 6 with 3
    // against 1 scores 12 - 2 = 10 and beats row 5 with 1 against 0, which scores 9. The 100 for a
    // reward outweighs up to 50 rows.
    return (mode === AutoMode.optimal && rewards.length > 0 ? 100 : 0) + 2 * row - (digCount - cell.digCount);
  };
  const spoils: Spoil[] = [];
  let strokes = 0;
  for (; strokes < tools; strokes++) {
    // Asked anew for each stroke, because the last one may have changed what is in reach. Among
    // equals the first one listed wins, as the sort is stable.
    const [best] = mine.targets(Tool.DIG).sort((a, b) => appeal(b) - appeal(a));
    if (!best) break;
    spoils.push(...mine.use(Tool.DIG, best).spoils);
  }
  // Only strokes that were made are paid for, as the loop may end early when no target is left.
  take(player, [item(DIG_TOOL, strokes)]);
  return { beforeEndRowDepth, itemMap: settle(player, spoils, strokes), homeMiningResult: tell(mine) };
}

const hasCard = ({ privileges }: Player): boolean => privileges.sum(PrivilegeEnum.MINING_AUTO) > 0;

serve(commands.Home_Mining_Info_SubCMD, (player) => tell(enter(player)));
serve(commands.Home_Mining_Recover_SubCMD, (player) => ({ value: BigInt(enter(player).lastRecoverTime) }));

serve(commands.Home_Mining_Operate_SubCMD, (player, { values: [tool = 0, offset = 0, col = 0] }) => {
  const mine = enter(player);
  const price = item(rowOf("HomeMiningOpt", tool).itemId, 1);
  // The client counts rows from the top of the window, the mine from its own first row. Searching
  // the targets also turns down every place that is not in reach.
  const target = mine.targets(tool).find((place) => place[0] === mine.beginRow + offset && place[1] === col);
  if (!target) return refuse(MineError.outOfReach);
  // Comes after the check of the target, so a stroke out of reach costs nothing.
  take(player, [price]);
  const { spoils, appended } = mine.use(tool, target);
  settle(player, spoils, 1);
  // Empty cells have earned their point in `settle` but are not listed. Rows are given in the
  // window as it is after the stroke: depth 57 with a top depth of 40 and a first row of 5 is row
  // 12.
  const rewardList = spoils
    .filter(({ items }) => items.size > 0)
    .map((spoil) => ({ row: spoil.depth - mine.topDepth - mine.beginRow, col: spoil.col, itemMap: spoil.items }));
  return { ...tellWindow(mine), appendData: tellRows(appended), rewardList };
});

serve(commands.Home_Mining_Auto_SubCMD, (player, { value: mode }) => {
  // The mode is checked too, since `digAlone` would take any unknown one for the direct mode.
  if (!hasCard(player) || !(mode in AutoMode)) refuse(ErrorCode.notOpen);
  return digAlone(player, mode);
});

for (const [slot, mode] of [
  [Ad.HOME_MINING_AUTO_1, AutoMode.direct],
  [Ad.HOME_MINING_AUTO_2, AutoMode.optimal],
] as const)
  onAd(slot, (player) => {
    // Without the privilege, the ad opens only to those who have dug down to `AUTO_DEPTH`.
    if (!hasCard(player) && player.mine.endRowDepth - 1 < AUTO_DEPTH) refuse(ErrorCode.notOpen);
    // Nobody watches an ad for nothing: it brings the tools that are missing.
    const missing = LEAST_TOOLS_FOR_AUTO - Number(player.backpack.count(DIG_TOOL));
    // Seven tools short brings seven, and more than enough brings 0. This has to come before
    // `digAlone`, which refuses below the same number.
    grant(player, [item(DIG_TOOL, Math.max(0, missing))]);
    push(player, commands.Home_Mining_AutoAd_SubCMD, digAlone(player, mode));
  });

serve(commands.Home_Mining_ReceiveAccum_SubCMD, (player) => {
  const { need, rewards, nextId } = rowOf("HomeMiningAccum", player.mine.accumId);
  // Payment stands before the reward and the move to the next step, so if it is refused, neither
  // happens.
  take(player, [item(Id.EXPLORING_INTEGRALS, need)]);
  grant(player, rewards, Reason.HOME_MINING_ACCUM);
  player.mine.accumId = nextId;
  return { value: nextId };
});

onItem(MINE_BUFF, (player, { count }) => {
  // The count reaches only the first number: three items make 30, while 8 and 5000 stay as they
  // are.
  player.mine.buff = newBuff(player, 10 * count, 8, 5000);
  push(player, commands.Home_Mining_AddBuff_SubCMD, player.mine.buff);
  return { spent: count };
});

/** At 10000 m, with a secret room in sight. */
veteranShare("mine", (player) => {
  player.mine.sink(AUTO_DEPTH - 6);
  player.mine.accumId = 4;
  reached(player, Deed.HOME_MINING_DEPTH, AUTO_DEPTH);
  grant(player, [item(BOMB, 4), item(DRILL, 3), item(Id.EXPLORING_INTEGRALS, 86), item(MINE_BUFF, 1)]);
});
