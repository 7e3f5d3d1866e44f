// Nine races, three or four at a time. Each counts one deed: that is its score, and the progress of all its missions.
import { FunctionOpenEnum as Feature, GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { activityCommands } from "../../../../src/net/commands/activities.ts";
import { sprintCommands } from "../../../../src/net/commands/missions.ts";
import type { MissionItemDto } from "../../../../src/net/messages/common.ts";
import {
  type Activity,
  activity,
  Deed,
  ErrorCode,
  grant,
  item,
  onDeed,
  type Player,
  PlayerPart,
  playerPart,
  push,
  type Round,
  refuse,
  rowOf,
  rowsOf,
  serve,
  type TableRow,
  veteranShare,
} from "../../../server/index.ts";
import { chiefOf } from "../../family/server/families.ts";
import { familyBoardOf } from "../../family/server/life.ts";
import { Letter } from "../../mail/rows.ts";
import { targetOf } from "../../missions/progress.ts";
import { BOARD_LENGTH, boardOf, neighboursOf } from "../../rank/boards.ts";
import { onSold } from "../../shop/server/sale.ts";
import { type Race, races } from "../rows/sprints.ts";
import { isOpenFor } from "./gates.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly sprints: Sprints;
  }
}

interface Run {
  score: number;
  claimed: number[];
}

class Sprints extends PlayerPart {
  runs = new Map<Feature, Run>();

  /**
   * Stores the run it makes, so that callers can change what they get and the change stays. An
   * unknown race starts at zero with nothing claimed.
   */
  in(id: Feature): Run {
    const run = this.runs.get(id) ?? { score: 0, claimed: [] };
    this.runs.set(id, run);
    return run;
  }
}
playerPart("sprints", Sprints);

/**
 * Races start two days apart and last seven, which is why three or four overlap.
 */
const STAGGER_DAYS = 2;
const DAYS = 7;

class Sprint {
  readonly activity: Activity;

  constructor(
    readonly race: Race,
    nth: number,
  ) {
    // One full cycle is two days per race. With nine races that is 18 days: seven open and a pause
    // of 11. The delays are 1, 3, 5 and so on up to 17.
    this.activity = activity({
      type: "OPERATE",
      id: race.id,
      days: DAYS,
      pause: races.length * STAGGER_DAYS - DAYS,
      delay: nth * STAGGER_DAYS + 1,
      // Dropping the run is enough of a reset, since in() makes an empty one on the next use. The
      // goods of the race's own shop are renewed along with it.
      onRound({ sprints, shop }) {
        sprints.runs.delete(race.id);
        shop.renew(({ belongShopId }) => belongShopId === race.missions?.[0]);
      },
      // Pays when an open round changes its phase. The rank is worked out from the stored run, so
      // this has to happen before onRound drops that run.
      onPhase: (player, _round, before) => {
        if (before.status === "OPEN" && !player.isTownsman) this.payRank(player, before);
      },
    });
  }

  runsFor(player: Player): boolean {
    return this.activity.roundOf(player)?.status === "OPEN" && isOpenFor(player, Feature.ACTIVITY_SPRINT_MAIN);
  }

  get rows(): TableRow<"SprintOpActivityMission">[] {
    return rowsOf("SprintOpActivityMission").filter(({ type }) => type === this.race.id);
  }

  /** Nothing of a round can be claimed before the one before it is. */
  missionsOf({ sprints }: Player): Map<number, MissionItemDto> {
    // The current round is that of the first unclaimed row in table order, so the rows must be
    // sorted by round. A mission of a later round stays on ACCEPT even if the score already
    // reaches its target. Once all are claimed there is no current round and each row tells
    // REWARD.
    const { score, claimed } = sprints.in(this.race.id);
    const { rows } = this;
    const round = rows.find(({ id }) => !claimed.includes(id))?.round;
    const tell = (row: TableRow<"SprintOpActivityMission">): MissionItemDto => {
      const unclaimed = row.round === round && score >= targetOf(row) ? "FINISH" : "ACCEPT";
      // Progress stops at the target: a score of 130 against a target of 100 is told as 100.
      const count = BigInt(Math.min(score, targetOf(row)));
      return { missionId: row.id, status: claimed.includes(row.id) ? "REWARD" : unclaimed, count };
    };
    return new Map(rows.map((row) => [row.id, tell(row)]));
  }

  pushMissions(player: Player): void {
    if (this.race.missions) push(player, sprintCommands[50], { itemMap: this.missionsOf(player) });
  }

  /** Townsfolk keep an even pace through the round, the strong ones a faster. */
  scoreIn({ beginTime, endTime }: Round): (player: Player) => number {
    // Townsfolk have no stored score; theirs is worked out from the clock each time. Zeal lies
    // between 0.5 and 1.5 and is fixed by the role and the race. Halfway through, with zeal 1,
    // step 10 and level 20, the score is 0.5 * 1 * 10 * 20 / 5 = 20. Elapsed time is capped at 1,
    // so the score stands still after the end, when the ranks are paid.
    const { id, step } = this.race;
    return ({ isTownsman, role, clock, sprints }) => {
      if (!isTownsman) return sprints.runs.get(id)?.score ?? 0;
      const elapsed = Math.min(1, (clock.date() - beginTime) / (endTime - beginTime));
      const zeal = 0.5 + ((role.id * 7 + id) % 11) / 10;
      return Math.ceil((elapsed * zeal * step * role.level) / 5);
    };
  }

  /**
   * Fills just one of the two results: a race with missions ranks players, one without ranks
   * families. payRank takes whichever is there.
   */
  boardsFor(player: Player, round: Round) {
    const [among, scoreOf] = [neighboursOf(player), this.scoreIn(round)];
    if (this.race.missions) return { rankingPlayersResult: boardOf(player, among, scoreOf) };
    return { rankingFamilyResult: familyBoardOf(player, among, scoreOf) };
  }

  /** Only who has scored is paid, also in a family. */
  private payRank(player: Player, round: Round): void {
    if (!this.scoreIn(round)(player)) return;
    const { rankingPlayersResult, rankingFamilyResult } = this.boardsFor(player, round);
    const own = (rankingPlayersResult ?? rankingFamilyResult)?.self;
    if (!own) return;
    // A rank of 0 counts as one place below the board, so that it can still fall into a band that
    // reaches that far.
    const rank = own.rank || BOARD_LENGTH + 1;
    // Both ends belong to the band: 4 to 10 holds rank 4 as well as rank 10.
    const holds = ({ min, max }: { min: number; max: number }): boolean => min <= rank && rank <= max;
    const { family } = player.kin;
    // The chief of a family gets his own column of the family table, and everyone else the
    // member's.
    const share = family && chiefOf(player.town, family) === player ? "rewardShaikh" : "rewardMember";
    // Races with missions have bands of their own, picked by type, while the family races share
    // one table.
    const items = this.race.missions
      ? rowsOf("SprintOpActivityRankReward").find((band) => band.type === this.race.id && holds(band))?.reward
      : rowsOf("FamilyWishRankReward").find(holds)?.[share];
    if (!items) return;
    player.mails.send({
      configId: Letter.SPRINT,
      contentParam: [{ paramEnum: "REPLACE", param: String(rank) }],
      propParams: new Map(items.map(({ itemId, itemCount }) => [itemId, itemCount])),
    });
  }
}

/**
 * The place in the list sets the start day, so reordering the races moves their rounds.
 */
const sprints = races.map((race, nth) => new Sprint(race, nth));
const sprintOf = (id: number | undefined): Sprint =>
  sprints.find(({ race }) => race.id === id) ?? refuse(ErrorCode.failed);

onDeed((player, { deed, of, count }) => {
  // Townsfolk are skipped because their score comes from the clock.
  if (count === 0 || player.isTownsman) return;
  for (const sprint of sprints) {
    const { race } = sprint;
    // A race that names no `of` takes the deed whatever it was done to.
    if (race.deed !== deed || (race.of && race.of !== of) || !sprint.runsFor(player)) continue;
    // Join first: a round that begins here drops the run, and with it a score added before.
    sprint.activity.join(player);
    // A tollgate is reported by its id, which the first one beats by a hundred.
    player.sprints.in(race.id).score += deed === Deed.TOLLGATE ? 1 : count;
    sprint.pushMissions(player);
  }
});

// One unknown race id refuses the whole request.
serve(sprintCommands[1], (player, { values }) => ({
  typeResults: values.map((type) => ({ type, missionMap: sprintOf(type).missionsOf(player) })),
}));

// Without a reason: the client shows what the answer names.
serve(sprintCommands[2], (player, { values: [id, missionId = 0] }) => {
  const sprint = sprintOf(id);
  sprint.activity.during(player);
  // This one check covers a mission not reached, already claimed, of a later round, of another
  // race or not named at all, as the default 0 then finds no row.
  if (sprint.missionsOf(player).get(missionId)?.status !== "FINISH") refuse(ErrorCode.notClaimable);
  const { rewardDatas } = rowOf("SprintOpActivityMission", missionId);
  player.sprints.in(sprint.race.id).claimed.push(missionId);
  grant(player, rewardDatas);
  // Claiming the last mission of a round opens the next one, so the whole list is sent and not
  // just the claimed row.
  sprint.pushMissions(player);
  return {
    missionItem: sprint.missionsOf(player).get(missionId),
    propResults: rewardDatas.map(({ itemId, itemCount }) => ({ itemId, itemCount: BigInt(itemCount) })),
  };
});

serve(activityCommands[2], (player, { value: uid }) => {
  // The client names a round and not a race, so the uid of a round that is over matches nothing.
  const sprint = sprints.find(({ activity }) => activity.roundOf(player)?.uid === uid) ?? refuse(ErrorCode.eventOver);
  return sprint.boardsFor(player, sprint.activity.during(player));
});

onSold((player, { goods }) => {
  sprints.find(({ race }) => race.missions?.[0] === goods.belongShopId)?.activity.during(player);
});

veteranShare(
  "sprints",
  (player) => {
    for (const sprint of sprints.filter((each) => each.runsFor(player))) {
      const { id, step } = sprint.race;
      sprint.activity.join(player);
      // Three steps of score with the first mission claimed, so the run looks already under way.
      player.sprints.runs.set(id, { score: step * 3, claimed: sprint.rows.slice(0, 1).map((row) => row.id) });
    }
    grant(player, [item(Id.LIMIT_SPRINT_COIN, 860)]);
  },
  { late: true },
);
