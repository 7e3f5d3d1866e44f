import { BattlePropertyType as Property } from "../../../src/config/enums.ts";
import { EvalMathHelper } from "../../../src/framework/text/EvalMathHelper.ts";
import { Player_UserPropertyPush_SubCMD } from "../../../src/net/commands/player.ts";
import type { UserPropertyPush } from "../../../src/net/messages/players.ts";
import { toJson } from "../game/json.ts";
import type { Client, Player } from "../game/Player.ts";
import { push } from "../game/serve.ts";
import { onSettle } from "../town/Town.ts";
import { Deed, reached } from "./deeds.ts";
import { rowsOf } from "./rows.ts";

type Pairs<Key> = Iterable<readonly [Key, number]>;

/** What a feature adds to the hero. Skills come as id and level. */
export interface Contribution {
  readonly properties?: Pairs<Property>;
  readonly activeSkills?: Pairs<number>;
  readonly passiveSkills?: Pairs<number>;
  /** Power that no property stands for, such as that of a skill. */
  readonly power?: number;
}

const sources: ((player: Player) => Contribution)[] = [];

/** A source only reads the player. Nobody reports that it has changed: the sum is looked at after every change. */
export const propertySource = (source: (player: Player) => Contribution): void => void sources.push(source);

type Formulas = readonly { readonly type: Property; readonly formula: string }[];

/** The properties of a row's formulas at a level. */
export const byFormulas = (formulas: Formulas, level: number): [Property, number][] =>
  formulas.map(({ type, formula }) => [type, Math.floor(EvalMathHelper.expressionCalc(formula, { LV: level }))]);

interface OwnedRow {
  readonly propertyFormula?: Formulas;
  readonly holdProperties?: Formulas;
  readonly fightPowerFormula: string;
}

/** What rows add at their levels. Most raise the hero by shares, which weigh little, so each row says its own power. */
export const byRows = (owned: readonly (readonly [row: OwnedRow, level: number])[]) => ({
  properties: owned.flatMap(([{ propertyFormula, holdProperties = [] }, level]) =>
    byFormulas(propertyFormula ?? holdProperties, level),
  ),
  power: owned.reduce((sum, [row, LV]) => sum + EvalMathHelper.expressionCalc(row.fightPowerFormula, { LV }), 0),
});

/** What the client fights with: a base, raised in turn by each of its shares in 1/10000. */
const finals: readonly (readonly [final: Property, base: Property, ...shares: Property[]])[] = [
  [Property.LAST_HP, Property.HP, Property.EXTRA_HP, Property.GLOBAL_HP],
  [Property.LAST_ATK, Property.ATK, Property.EXTRA_ATK, Property.GLOBAL_ATK],
  [Property.LAST_DEF, Property.DEF, Property.EXTRA_DEF, Property.GLOBAL_DEF],
  [Property.LAST_SPEED, Property.SPEED, Property.EXTRA_SPEED],
  [Property.LAST_MOVE, Property.MOVE, Property.EXTRA_MOVE],
  [
    Property.LAST_ATK_CRIT_DAMAGE,
    Property.ATK_CRIT_DAMAGE,
    Property.EXTRA_ATK_CRIT_DAMAGE,
    Property.GLOBAL_ATK_CRIT_DAMAGE,
  ],
  [
    Property.LAST_IGNORE_ATK_CRIT_DAMAGE,
    Property.IGNORE_ATK_CRIT_DAMAGE,
    Property.EXTRA_IGNORE_ATK_CRIT_DAMAGE,
    Property.GLOBAL_IGNORE_ATK_CRIT_DAMAGE,
  ],
];

/** The sum of all sources, and the power that follows from it. */
export function strengthOf(player: Player): Required<UserPropertyPush> {
  const sums = new Map<Property, number>();
  const sumOf = (property: Property): number => sums.get(property) ?? 0;
  const all = sources.map((source) => source(player));
  for (const { properties = [] } of all) for (const [type, value] of properties) sums.set(type, sumOf(type) + value);
  for (const [final, base, ...shares] of finals) {
    const raised = shares.reduce((value, share) => (value * (10_000 + sumOf(share))) / 10_000, sumOf(base));
    sums.set(final, raised);
  }
  const weighed = rowsOf("BattlePower").reduce((sum, { id, dataValue }) => sum + sumOf(id) * dataValue, 0);
  return {
    fightPower: BigInt(Math.floor(all.reduce((sum, { power = 0 }) => sum + power, weighed))),
    basicProperty: new Map([...sums].map(([type, value]) => [type, BigInt(Math.floor(value))])),
    activeSkill: new Map(all.flatMap(({ activeSkills = [] }) => [...activeSkills])),
    passiveSkill: new Map(all.flatMap(({ passiveSkills = [] }) => [...passiveSkills])),
  };
}

export const powerOf = (player: Player): number => Number(strengthOf(player).fightPower);

/** What each client has last heard. One that hasn't asked for its player yet gets no pushes. */
const heard = new WeakMap<Client, string>();

/** For the player information: from here on, the client is kept up to date. */
export function firstStrength(player: Player): UserPropertyPush {
  const strength = strengthOf(player);
  hear(player, toJson(strength));
  return strength;
}

function hear({ client, town }: Player, strength: string): void {
  if (client) town.journal.send("before", () => heard.set(client, strength));
}

onSettle((player) => {
  const strength = strengthOf(player);
  const before = player.client && heard.get(player.client);
  const now = toJson(strength);
  if (before !== undefined && before !== now) {
    hear(player, now);
    push(player, Player_UserPropertyPush_SubCMD, strength);
  }
  reached(player, Deed.GRADE, player.role.level);
  reached(player, Deed.FIGHT_POWER, Number(strength.fightPower));
});
