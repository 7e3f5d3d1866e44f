import type { BattleVideoSkillAction, BattleVideoTargetState } from "../../src/net/messages/battle.ts";

const NORMAL_ATTACK = 1;
/** Hits of one unit that follow each other so closely, such as the bullets of a fan, are shown as one. */
const ONE_BLOW_MS = 200;
/** In the replay a blow lands some time after its entry. The last one waits for those that are still on their way. */
const LANDING_MS = { attack: 400, skill: 1500 };

/** A hero, as far as the minutes know him. */
export interface Duellist {
  readonly uid: bigint;
  readonly hp: number;
  readonly maxHp: number;
}

interface Entry {
  readonly time: number;
  readonly actor: bigint;
  readonly skillId: number;
  readonly target: Duellist;
  change: number;
  crit: boolean;
  dodge: boolean;
}

export interface Blow {
  readonly actor: bigint;
  readonly skillId?: number | undefined;
  readonly crit: boolean;
  readonly dodge: boolean;
}

/** A hero who lives has at least 1. */
export const wholeHp = ({ hp }: Duellist): number => Math.ceil(hp);

/**
 * Writes a fight down in the form that the client replays: one state for each attack and each cast. What has no action of its
 * own there (healing, a buff's ticks, a summon's hits) goes into the hero's next state.
 */
export class Minutes {
  /** Milliseconds since the start. */
  time = 0;
  private readonly entries: Entry[] = [];
  private readonly start = new Map<Duellist, number>();
  private readonly written = new Map<Duellist, number>();

  constructor(heroes: readonly Duellist[]) {
    for (const hero of heroes) for (const hp of [this.start, this.written]) hp.set(hero, wholeHp(hero));
  }

  cast(actor: bigint, skillId: number, target: Duellist): void {
    this.open(actor, skillId, target);
  }

  /** After the target has taken it. */
  hit(target: Duellist, { actor, skillId = NORMAL_ATTACK, crit, dodge }: Blow): void {
    const last = this.entries.findLast((e) => e.actor === actor && e.skillId === skillId && e.target === target);
    const isNew = skillId === NORMAL_ATTACK && (!last || this.time - last.time > ONE_BLOW_MS);
    const entry = isNew ? this.open(actor, skillId, target) : last;
    if (!entry) return;
    this.book(entry);
    entry.crit ||= crit;
    entry.dodge ||= dodge;
  }

  /** The actions of the video. With a `fallen` one, the last is the winner's blow that ends him. */
  close(winner: Duellist, fallen?: Duellist): BattleVideoSkillAction[] {
    for (const hero of this.start.keys()) {
      const last = this.entries.findLast(({ target }) => target === hero);
      if (last) this.book(last);
    }
    const { entries } = this;
    const deadly = entries.findLast(({ target }) => target === fallen);
    // The blow that is under way is taken out, to come last.
    if (deadly?.skillId === NORMAL_ATTACK) entries.splice(entries.indexOf(deadly), 1);

    // A cast holds all its rounds, so it may run ahead of the healing between them: what wouldn't fit waits for the next state.
    const sum = new Map(this.start);
    const shown = new Map(this.start);
    const actions = entries.map((entry) => {
      const { target, change, crit, dodge } = entry;
      sum.set(target, sum.get(target)! + change);
      const hp = Math.min(Math.max(sum.get(target)!, 1), Math.floor(target.maxHp)) - shown.get(target)!;
      shown.set(target, shown.get(target)! + hp);
      return actionOf(entry, { hp: BigInt(hp), crit: crit && hp < 0, dodge: dodge && hp === 0 });
    });
    if (!fallen) return actions;
    const landings = entries.map((e) => e.time + LANDING_MS[e.skillId === NORMAL_ATTACK ? "attack" : "skill"]);
    const blow = { time: Math.max(this.time, ...landings), actor: winner.uid, skillId: NORMAL_ATTACK, target: fallen };
    return [...actions, actionOf(blow, { hp: BigInt(-shown.get(fallen)!), crit: deadly?.crit, dead: true })];
  }

  private open(actor: bigint, skillId: number, target: Duellist): Entry {
    const entry = { time: this.time, actor, skillId, target, change: 0, crit: false, dodge: false };
    this.entries.push(entry);
    return entry;
  }

  private book(entry: Entry): void {
    const hp = wholeHp(entry.target);
    entry.change += hp - this.written.get(entry.target)!;
    this.written.set(entry.target, hp);
  }
}

function actionOf(
  { time, actor, skillId, target }: Pick<Entry, "time" | "actor" | "skillId" | "target">,
  state: BattleVideoTargetState,
): BattleVideoSkillAction {
  // The replay's clock doesn't start at 0.
  const timeShift = BigInt(Math.max(1, Math.round(time)));
  return { actionId: actor, skillId, timeShift, targetStates: [{ ...state, targetId: target.uid, round: 1 }] };
}
