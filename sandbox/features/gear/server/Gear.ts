// What the four kinds of gear have in common: a worn piece, senior pieces with their stars, and a level paid in items.
import type { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { EvalMathHelper } from "../../../../src/framework/text/EvalMathHelper.ts";
import type { AnyMessage, Place, Request } from "../../../../src/net/commands/command.ts";
import type { IntValue } from "../../../../src/net/messages/envelope.ts";
import {
  ErrorCode,
  gateLevel,
  grant,
  item,
  type Player,
  PlayerPart,
  passGate,
  refuse,
  rowOf,
  serve,
  take,
} from "../../../server/index.ts";
import type { Contribution } from "../../../server/rules/properties.ts";

interface PieceRow {
  readonly id: number;
  readonly quality: number;
  readonly holdProperties: readonly { readonly type: number; readonly formula: string }[];
  readonly fightPowerFormula: string;
}

export interface GearKind<Row extends PieceRow> {
  rows(): readonly Row[];
  /** What unlocks and stars a senior piece; 0 for a normal one, which comes with a level. */
  fragmentOf(row: Row): number;
  /** Without it no piece lends a skill. */
  readonly skills?: { passivesOf(row: Row): readonly number[]; announce(player: Player, id: number): void };
  readonly starTable: "MountUpgradeSenior" | "BackSeniorUpgrade" | "ArtifactUpStar" | "MagicNetBallUpgrade";
  /** The star at which a piece is unlocked. */
  readonly firstStar: number;
  /** Behind which the senior pieces lie. */
  readonly seniorGate: Feature;
  readonly reasons: { readonly unlock: number; readonly star: number };
}

export const DONE = { value: true };

export const pairsOf = (properties: readonly { readonly t: number; readonly v: number }[]) =>
  properties.map(({ t, v }) => [t, v] as const);

interface Payment {
  /** None at the top level. */
  readonly cost: { readonly itemId: number; readonly itemCount: number | bigint } | null | undefined;
  readonly paid: number;
  /** Without it, all that the step still lacks, as far as the stock goes. */
  readonly count?: number | undefined;
  readonly reason: number;
}

/** Pays towards a step, never beyond it. Answers what is paid of it then; 0 when that has finished it. */
export function payTowards(player: Player, { cost, paid, count, reason }: Payment): number {
  if (!cost) refuse(ErrorCode.levelMax);
  const lacking = Number(cost.itemCount) - paid;
  const spent = Math.min(lacking, count ?? Math.max(1, Number(player.backpack.count(cost.itemId))));
  if (spent < 1) refuse(ErrorCode.failed);
  take(player, [item(cost.itemId, spent)], reason);
  return spent === lacking ? 0 : paid + spent;
}

export abstract class Gear<Row extends PieceRow> extends PlayerPart {
  wornId = 0;
  /** The senior piece whose passives are in use. */
  skillId = 0;
  /** Of the owned senior pieces. */
  readonly stars = new Map<number, number>();
  readonly everWorn = new Set<number>();

  abstract get kind(): GearKind<Row>;

  /** Whether the level has brought that normal piece. */
  protected abstract isReached(row: Row): boolean;

  get seniorRows(): Row[] {
    return this.kind.rows().filter((row) => this.kind.fragmentOf(row));
  }

  /** All that may be worn. */
  get owned(): Row[] {
    const { kind, stars } = this;
    return kind.rows().filter((row) => (kind.fragmentOf(row) ? stars.has(row.id) : this.isReached(row)));
  }

  has(id: number): boolean {
    return this.owned.some((row) => row.id === id);
  }

  /** The first wearing of a senior piece puts its skill in use, if it has a star: without one it could not be stopped. */
  wear(id: number): void {
    if (!this.has(id)) refuse(ErrorCode.notOwned);
    this.wornId = id;
    const { skills } = this.kind;
    if (!skills || !this.stars.get(id) || this.everWorn.has(id)) return;
    this.everWorn.add(id);
    this.skillId = id;
    skills.announce(this.player, id);
  }

  takeOff(): void {
    this.wornId = 0;
  }

  useSkill(id: number): void {
    if (!this.stars.has(id)) refuse(ErrorCode.notOwned);
    this.skillId = id;
  }

  dropSkill(): void {
    this.skillId = 0;
  }

  unlock(id: number) {
    if (this.stars.has(id)) refuse(ErrorCode.alreadyClaimed);
    this.payFragments(id, 0, this.kind.reasons.unlock);
    this.stars.set(id, this.kind.firstStar);
    return this.describe(id);
  }

  addStar(id: number) {
    const star = this.stars.get(id) ?? refuse(ErrorCode.notOwned);
    this.payFragments(id, star, this.kind.reasons.star);
    this.stars.set(id, star + 1);
    return this.describe(id);
  }

  /** An owned senior piece, as mounts and balls are told. */
  describe(id: number) {
    return { id, quality: this.rowOf(id).quality, star: this.stars.get(id) ?? 0 };
  }

  get described() {
    return new Map([...this.stars.keys()].map((id) => [id, this.describe(id)]));
  }

  /** What owning the senior pieces brings, with what the kind's own levels bring. */
  contribution(ofLevels: readonly (readonly [number, number])[]): Contribution {
    const { skillId, stars, kind } = this;
    const owned = [...stars].map(([id, STAR]) => ({
      row: this.rowOf(id),
      value: (formula: string) => Math.floor(EvalMathHelper.expressionCalc(formula, { STAR })),
    }));
    const held = owned.flatMap(({ row, value }) =>
      row.holdProperties.map(({ type, formula }) => [type, value(formula)] as const),
    );
    const passives = skillId ? (kind.skills?.passivesOf(this.rowOf(skillId)) ?? []) : [];
    return {
      properties: [...ofLevels, ...held],
      passiveSkills: passives.map((id) => [id, stars.get(skillId) ?? 0] as const),
      power: owned.reduce((sum, { row, value }) => sum + value(row.fightPowerFormula), 0),
    };
  }

  /** For the veteran: one piece at the top star, one that is ready for a star, and the fragments of a third. */
  season(atTop: number, readyToStar: number, readyToUnlock?: number): void {
    const { kind } = this;
    this.stars.set(atTop, TOP_STAR).set(readyToStar, SOME_STARS);
    const enough = (id: number, star: number) =>
      item(kind.fragmentOf(this.rowOf(id)), rowOf(kind.starTable, star).count + 2);
    grant(this.player, [enough(readyToStar, SOME_STARS), ...(readyToUnlock ? [enough(readyToUnlock, 0)] : [])]);
  }

  /** For a townsman who is long past the gate: now and then a senior piece, worn and in use. */
  collectSome(from: readonly Row[] = this.seniorRows): void {
    const { role, dice } = this.player;
    const beyond = role.level - gateLevel(this.kind.seniorGate);
    if (!dice.chance(beyond - 10, 100)) return;
    const { id } = dice.pick(from);
    this.stars.set(id, Math.min(TOP_STAR, dice.int(1, Math.ceil(beyond / 10))));
    this.wear(id);
  }

  private rowOf(id: number): Row {
    return this.seniorRows.find((row) => row.id === id) ?? refuse(ErrorCode.failed);
  }

  private payFragments(id: number, star: number, reason: number): void {
    const { kind, player } = this;
    passGate(player, kind.seniorGate);
    const { count } = rowOf(kind.starTable, star);
    if (count === 0) refuse(ErrorCode.levelMax);
    take(player, [item(kind.fragmentOf(this.rowOf(id)), count)], reason);
  }
}

type Order = "wear" | "takeOff" | "unlock" | "addStar" | "useSkill" | "dropSkill";

/** Has the player's gear follow the commands, each of which names a piece. */
export function serveGear(
  gearOf: (player: Player) => Pick<Gear<never>, Order>,
  commands: Partial<Record<Order, Request<typeof IntValue, AnyMessage> & Place>>,
): void {
  for (const order of Object.keys(commands) as Order[])
    serve(commands[order]!, (player, { value }) => gearOf(player)[order](value) ?? DONE);
}

const TOP_STAR = 10;
const SOME_STARS = 3;
