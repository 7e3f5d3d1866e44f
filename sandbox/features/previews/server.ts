/*
 * Decides which previews a player may claim and pays them out. A row's condition picks a test from
 * a table, and the numbers in its parameter are passed to that test. Only the received ids are
 * kept; what is claimable is worked out from the player's progress each time, and both claim
 * commands draw on that same list.
 */
import { PredictionCondEnum as Condition } from "../../../src/config/openEnums.ts";
import { previewCommands } from "../../../src/net/commands/missions.ts";
import { serversAt } from "../../server/game/servers.ts";
import {
  DAY,
  Deed,
  did,
  errorCodes,
  grantQuietly,
  type Player,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  rowsOf,
  serve,
  type TableRow,
  veteranShare,
} from "../../server/index.ts";

export const PreviewError = errorCodes({
  noPreviewReached: ["没有可以领取的奖励", "沒有可以領取的獎勵", "There is nothing to claim"],
});

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly previews: Previews;
  }
}

type Preview = TableRow<"Prediction">;

/**
 * Holds from the moment that many full days have passed since the opening: with 3 days, from
 * opening + 3 * DAY on.
 */
function isServerOlderThan({ role, town, clock }: Player, days: number): boolean {
  const opening = serversAt(town.founded).find(({ id }) => id === role.serverId)?.openTime ?? 0;
  return clock.date() >= opening + days * DAY;
}

const hasLevel = ({ role }: Player, level: number): boolean => role.level >= level;
/**
 * The tollgate itself must be behind the player, so equality isn't enough, unlike with levels.
 */
const isPast = ({ idle }: Player, tollgateId: number): boolean => idle.tollgateId > tollgateId;

/**
 * `Record` makes the compiler ask for a test for each condition. The order of a test's numbers is
 * that of the parts in `condParam`.
 */
const conditions: Record<Condition, (player: Player, ...numbers: number[]) => boolean> = {
  [Condition.GRADE]: hasLevel,
  [Condition.TOLLGATE]: isPast,
  [Condition.MAIN_MISSION]: ({ mainMission }, missionId) => mainMission.id > missionId,
  [Condition.COPY]: ({ deeds }, copyId, stage) => deeds.total(Deed.COPY, copyId) >= stage,
  [Condition.SERVER_DAY_AND_GRADE]: (player, days, level) => isServerOlderThan(player, days) && hasLevel(player, level),
  [Condition.SERVER_DAY_AND_TOLLGATE]: (player, days, id) => isServerOlderThan(player, days) && isPast(player, id),
};

class Previews extends PlayerPart {
  receivedIds: number[] = [];

  /** Judged anew at every question. */
  get claimable(): Preview[] {
    // A parameter such as "7:30" becomes the numbers 7 and 30, for instance 7 days and level 30.
    // Rows that are disabled or already received are left out before their condition is tested.
    return rowsOf("Prediction").filter(
      ({ id, disable, cond, condParam }) =>
        !disable &&
        !this.receivedIds.includes(id) &&
        conditions[cond as Condition](this.player, ...condParam.split(":").map(Number)),
    );
  }

  claim(previews: readonly Preview[]): { value: true } {
    if (previews.length === 0) refuse(PreviewError.noPreviewReached);
    // Noted before the grant and the deed, so that anything they set off no longer finds these
    // previews claimable.
    this.receivedIds.push(...previews.map(({ id }) => id));
    const rewards = previews.map(({ reward }) => reward);
    grantQuietly(this.player, rewards, Reason.PREDICTION_RECEIVE);
    // Reported once with the number of previews, not once for each.
    did(this.player, Deed.RECEIVE_PREDICTION, previews.length);
    return { value: true };
  }
}
playerPart("previews", Previews);

serve(previewCommands[1], ({ previews: { claimable, receivedIds } }) => ({
  canReceiveIds: claimable.map(({ id }) => id),
  receivedIds,
}));
// Chooses from the claimable ones, so an id that is unknown, received or not yet reached gives an
// empty list and is refused.
serve(previewCommands[2], ({ previews }, { value }) =>
  previews.claim(previews.claimable.filter(({ id }) => id === value)),
);
serve(previewCommands[3], ({ previews }) => previews.claim(previews.claimable));

const LEFT_TO_CLAIM = 2;

veteranShare(
  "previews",
  ({ previews }) => {
    // Only notes the ids and grants nothing. Of five claimable previews the first three count as
    // received and two are left; with two or fewer, none is marked.
    previews.receivedIds = previews.claimable.slice(0, -LEFT_TO_CLAIM).map(({ id }) => id);
  },
  { late: true },
);
