// Pages of five missions; claiming a page's big prize turns to the next.
import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { primitiveManCommands } from "../../../../src/net/commands/missions.ts";
import type { MissionItemDto } from "../../../../src/net/messages/common.ts";
import {
  Deed,
  ErrorCode,
  grant,
  onDeed,
  PlayerPart,
  playerPart,
  push,
  Reason,
  refuse,
  rowsOf,
  serve,
  type TableRow,
  veteranShare,
} from "../../../server/index.ts";
import { countOf, doneBefore, progressOf, targetOf } from "../../missions/progress.ts";
import { isOpenFor } from "../../offers/server/gates.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly primitive: Primitive;
  }
}

type Row = TableRow<"CrazyPrimitiveManMission">;
const rowsOfPage = (page: number): Row[] => rowsOf("CrazyPrimitiveManMission").filter((row) => row.page === page);

/**
 * Holds the current page, the baselines of its missions and the claims. Claims of earlier pages
 * stay in the list, which does no harm because ids differ from page to page.
 */
class Primitive extends PlayerPart {
  page = 1;
  /** By mission: what was done before its page began. The first page counts from the role's making. */
  before = new Map<number, number>();
  claimed: number[] = [];

  get rows(): Row[] {
    return rowsOfPage(this.page);
  }

  /**
   * Baselines are taken at the moment of turning, so what was done on the page before doesn't
   * count again for the new one. The page has to be set first, as the rows are read from it.
   */
  turnTo(page: number): void {
    this.page = page;
    this.before = new Map(this.rows.map((row) => [row.id, doneBefore(this.player, row)]));
  }

  itemOf(row: Row): MissionItemDto {
    // The big prize counts missions claimed, not merely finished: its five are reached when the
    // page's other rewards have been collected.
    const count = row.bigPrize
      ? this.rows.filter(({ id, bigPrize }) => !bigPrize && this.claimed.includes(id)).length
      : countOf(this.player, row, this.before.get(row.id));
    const unclaimed = count >= targetOf(row) ? "FINISH" : "ACCEPT";
    return { missionId: row.id, count: BigInt(count), status: this.claimed.includes(row.id) ? "REWARD" : unclaimed };
  }

  tell() {
    return { page: this.page, missionMap: new Map(this.rows.map((row) => [row.id, this.itemOf(row)])) };
  }
}
playerPart("primitive", Primitive);

onDeed((player, { deed, count }) => {
  if (!player.client || !isOpenFor(player, Feature.CRAZY_PRIMITIVE_MAN)) return;
  const { primitive } = player;
  for (const row of primitive.rows.filter(({ logicId }) => logicId === deed)) {
    // How far the count lies past the target after this deed. With target 45, a deed of 3 that
    // leads to 46 gives 1, which is below 3, so this deed finished the mission. The next deed of 1
    // gives 2 and is silent. A mission is thus pushed when it is finished, not on the way there.
    const beyond = progressOf(player, row) - (primitive.before.get(row.id) ?? 0) - targetOf(row);
    if (beyond >= 0 && beyond < count) push(player, primitiveManCommands[50], primitive.itemOf(row));
  }
});

serve(primitiveManCommands[1], ({ primitive }) => primitive.tell());

serve(primitiveManCommands[2], (player, { value: id }) => {
  const { primitive } = player;
  if (!isOpenFor(player, Feature.CRAZY_PRIMITIVE_MAN)) refuse(ErrorCode.locked);
  // Looks at the current page alone, so an id from another page is refused like an unfinished
  // mission.
  const row = primitive.rows.find((each) => each.id === id);
  if (!row || primitive.itemOf(row).status !== "FINISH") refuse(ErrorCode.notClaimable);
  primitive.claimed.push(id);
  grant(player, row.rewardDatas, Reason.CRAZY_PRIMITIVE_MAN_REWARD);
  // On the last page nothing turns, and its big prize stays there as claimed. Otherwise the answer
  // below already describes the new page.
  if (row.bigPrize && rowsOfPage(row.page + 1).length > 0) primitive.turnTo(row.page + 1);
  return primitive.tell();
});

// Leaves the first page half done: the level mission claimed, 90 of 180 boxes, 20 of 45 partners,
// 90 of 120 sales, and the skills past their 45 and ready to claim. It turns to page 1 first to
// get baselines that can be lowered. The big prize's baseline is lowered too, without effect, as
// its count doesn't use one.
veteranShare(
  "crazy primitive man",
  ({ primitive }) => {
    primitive.turnTo(1);
    for (const { id, logicId } of primitive.rows) {
      if (logicId === Deed.GRADE) primitive.claimed.push(id);
      else primitive.before.set(id, (primitive.before.get(id) ?? 0) - (logicId === Deed.DRAW_PARTNER ? 20 : 90));
    }
  },
  { late: true },
);
