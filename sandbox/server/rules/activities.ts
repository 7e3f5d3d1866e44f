import { activityCommands } from "../../../src/net/commands/activities.ts";
import type { ActivityStatusPush } from "../../../src/net/messages/activities.ts";
import { ActivityType } from "../../../src/net/messages/enums.ts";
import { ErrorCode } from "../game/errorCodes.ts";
import { onLogin, type Player } from "../game/Player.ts";
import { refuse } from "../game/Refusal.ts";
import { push, serve } from "../game/serve.ts";
import { serversAt } from "../game/servers.ts";
import { townEvery } from "../town/Calendar.ts";
import type { Town } from "../town/Town.ts";
import { type Days, type Span, spanOfDays, spanOfTimes, type Times, turningTimes } from "./rounds.ts";

/** Operators count their rounds from this Monday, so that rounds of a week are weeks. */
const FIRST_MONDAY = new Date(2024, 0, 1).getTime();

export interface Round extends Span {
  readonly plan: number;
  /** No other activity and no other round has it. */
  readonly uid: bigint;
}

interface Rules {
  /** The activity's function; for a daily one, its row. */
  readonly id: number;
  /** The rounds take them in turn. */
  readonly plans?: readonly number[];
  /** The player's first moment in a round, which may be in its middle: the place to start his state afresh. */
  onRound?(player: Player, round: Round): void;
  /** The phase or the round has changed; `before` is the one that is over. It runs before `onRound`. */
  onPhase?(player: Player, round: Round, before: Round): void;
}

/** What is the same for everybody can be followed once for the town, before its players hear of it. */
interface ForAll {
  onTownPhase?(town: Town, round: Round, before: Round): void;
}

type Kind =
  | ({ readonly type: "OPERATE" } & Days & ForAll)
  | ({ readonly type: "DAILY" } & Times & ForAll)
  /** Counts from the opening of the player's server. */
  | ({ readonly type: "OPEN" } & Days)
  /** Counts from the day of the role's making, or from that of `from`; while that gives none, the role has no such activity. */
  | ({ readonly type: "SELF"; from?(player: Player): number | undefined } & Days);

const activities: Activity[] = [];

/** Something that runs for a limited time, in rounds. */
export class Activity {
  constructor(readonly rules: Rules & Kind) {}

  roundOf(player: Player, time = player.clock.date()): Round | undefined {
    const origin = this.originOf(player);
    return origin === undefined ? undefined : this.roundAt(origin, time);
  }

  /** The running round; refuses the command unless that is in one of these phases. */
  during(player: Player, phases: readonly Round["status"][] = ["OPEN"]): Round {
    const round = this.roundOf(player);
    if (!round || !phases.includes(round.status) || !runs(round, player)) refuse(ErrorCode.eventOver);
    this.join(player);
    return round;
  }

  /** Tells the player how it stands. Time does so by itself; a feature calls it when its `from` has changed. */
  announce(player: Player): void {
    for (const status of this.statusOf(player)) push(player, activityCommands[50], status);
    this.join(player);
  }

  /** Starts the running round for a player who hasn't been in it. Shares call it before they fill in the round's state. */
  join(player: Player): void {
    const round = this.rules.onRound && this.roundOf(player);
    if (!round || !runs(round, player)) return;
    const { joined } = player.part("activities", () => ({ joined: new Map<string, bigint>() }));
    if (joined.get(this.name) === round.uid) return;
    joined.set(this.name, round.uid);
    this.rules.onRound?.(player, round);
  }

  statusOf(player: Player): ActivityStatusPush[] {
    const round = this.roundOf(player);
    if (!round) return [];
    const { type, id: cfgId } = this.rules;
    const { status, plan, uid, beginTime, endTime } = round;
    return [{ type, cfgId, status, plan, uid, beginTime: BigInt(beginTime), endTime: BigInt(endTime) }];
  }

  get name(): string {
    return `${this.rules.type} ${this.rules.id}`;
  }

  /** Something may have changed at this very moment. */
  turn(town: Town): void {
    const { rules } = this;
    const now = town.clock.date();
    const changes = new Map<number, readonly [Round, Round] | undefined>();
    const changeFrom = (origin: number) => {
      if (!changes.has(origin)) {
        const [round, before] = [this.roundAt(origin, now), this.roundAt(origin, now - 1)];
        changes.set(origin, round.uid === before.uid && round.status === before.status ? undefined : [round, before]);
      }
      return changes.get(origin);
    };
    if (rules.type === "OPERATE" || rules.type === "DAILY") {
      const change = changeFrom(FIRST_MONDAY);
      if (!change) return;
      town.unattended(this.name, () => rules.onTownPhase?.(town, ...change));
    }
    for (const player of rules.onPhase || rules.onRound ? town.players.all : town.connected) {
      const origin = this.originOf(player);
      const change = origin === undefined ? undefined : changeFrom(origin);
      if (!change) continue;
      town.unattended(this.name, () => rules.onPhase?.(player, ...change));
      town.unattended(this.name, () => this.announce(player));
    }
  }

  private originOf(player: Player): number | undefined {
    const { rules } = this;
    if (rules.type === "SELF") return rules.from ? rules.from(player) : player.role.createTime;
    if (rules.type !== "OPEN") return FIRST_MONDAY;
    return serversAt(player.town.founded).find(({ id }) => id === player.role.serverId)?.openTime;
  }

  private roundAt(origin: number, time: number): Round {
    const { rules } = this;
    const span = rules.type === "DAILY" ? spanOfTimes(rules, origin, time) : spanOfDays(rules, origin, time);
    const { plans = [1], type, id } = rules;
    // Its digits read as: the id, the kind, seven for the round.
    const uid = BigInt((id * 10 + Object.keys(ActivityType).indexOf(type)) * 1e7 + span.index + 1);
    return { ...span, plan: plans.at(span.index % plans.length) ?? 1, uid };
  }
}

const runs = ({ status, endTime }: Round, { clock }: Player): boolean => status !== "NEW" && clock.date() < endTime;

/** Enters an activity: `activity({ type: "OPERATE", id: Feature.LUCKY_GACHAPON, days: 7, plans: [1, 2] })`. */
export function activity(rules: Rules & Kind): Activity {
  const added = new Activity(rules);
  if (activities.some(({ name }) => name === added.name))
    throw new Error(`The activity ${added.name} is there already`);
  activities.push(added);
  for (const time of turningTimes(rules)) townEvery(time, (town) => added.turn(town));
  return added;
}

/** The activity whose present round has this `uid`. */
export const activityOf = (player: Player, uid: bigint): Activity | undefined =>
  activities.find((entered) => entered.roundOf(player)?.uid === uid);

onLogin((player) => {
  for (const entered of activities) entered.join(player);
});

serve(activityCommands[1], (player) => ({ activityList: activities.flatMap((entered) => entered.statusOf(player)) }));
