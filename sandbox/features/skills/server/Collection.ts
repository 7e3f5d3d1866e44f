import type { partnerCommands, skillCommands } from "../../../../src/net/commands/skills.ts";
import type { SkillElementResult, SkillStrengthenItemResult } from "../../../../src/net/messages/index.ts";
import {
  Deed,
  did,
  ErrorCode,
  grantQuietly,
  item,
  PlayerPart,
  push,
  type Reason,
  reached,
  refuse,
  rowOf,
  rowsOf,
  type TableRow,
  take,
} from "../../../server/index.ts";

export const SLOTS = 5;
const PLANS = 3;
const FIRST_SLOT_LEVEL = 5;
const LONGEST_NAME = 8;

/** In what the skill cards and the partners differ. */
export interface Kind {
  readonly table: "GenralSkill" | "Partner";
  readonly commands: typeof skillCommands | typeof partnerCommands;
  readonly strengthened: Deed;
  readonly putOn: Deed;
  readonly reason: Reason;
  /** Keeps a player's cards and partners apart in their ids. */
  readonly series: bigint;
}

type Row = TableRow<"GenralSkill"> | TableRow<"Partner">;

interface Plan {
  name: string;
  /** The rows' ids by slot; 0 is an empty one. */
  slots: number[];
}

export const fragmentOf = (row: Row): number => ("upgradeItem" in row ? row.upgradeItem : row.upgradeItemId);

/** What a player has of one kind. It thinks in the ids of the rows; the client's ids follow from those. */
export abstract class Collection extends PlayerPart {
  /** By the row's id. */
  levels = new Map<number, number>();
  plans = new Map<number, Plan>();
  planId = 1;
  /** The last open slot that the client knows of. */
  private toldSlot = -1;

  abstract get kind(): Kind;

  get rows(): readonly Row[] {
    return this.kind.table === "Partner" ? rowsOf("Partner") : rowsOf("GenralSkill");
  }
  get owned(): Row[] {
    return this.rows.filter(({ id }) => this.levels.has(id));
  }
  get topLevel(): number {
    return rowsOf(`${this.kind.table}Upgrade`).length - 1;
  }
  /** Those of the current plan, in the order of their slots. */
  get fielded(): Row[] {
    return (this.plans.get(this.planId)?.slots ?? []).flatMap((id) => (id ? this.row(id) : []));
  }
  row(cfgId: number): Row {
    return this.rows.find(({ id }) => id === cfgId) ?? refuse(ErrorCode.notOpen);
  }
  levelOf({ id }: Row): number {
    return this.levels.get(id) ?? 0;
  }
  /** The fragments for the next level. */
  needOf(row: Row): number {
    return rowOf(`${this.kind.table}Upgrade`, this.levelOf(row)).needCount;
  }

  /** The first slot opens with a level, the others one after another with their tollgates. */
  get indexMax(): number {
    const { role, deeds } = this.player;
    if (role.level < FIRST_SLOT_LEVEL) return -1;
    const passed = deeds.total(Deed.TOLLGATE);
    const locked = rowsOf(`${this.kind.table}UnlockField`).findIndex((row) => row.needUnlockTollgate > passed);
    return (locked < 0 ? SLOTS : locked) - 1;
  }

  // What the client is told

  /** Unique among all players, and too large for a plain number. */
  idOf(cfgId: number): bigint {
    return cfgId ? (this.kind.series << 60n) + BigInt(this.player.role.id) * 10_000n + BigInt(cfgId) : 0n;
  }

  describe(row: Row) {
    const type = "partnerType" in row ? row.partnerType : undefined;
    return { id: this.idOf(row.id), cfgId: row.id, level: this.levelOf(row), quality: row.quality, type };
  }

  /** `listed` names a plan's slots as the kind's message does. */
  tell<Slots>(listed: (ids: bigint[]) => Slots) {
    this.toldSlot = this.indexMax;
    const plans = [...this.plans].map(
      ([planId, { name, slots }]) =>
        [planId, { planId, planName: name, ...listed(slots.map((id) => this.idOf(id))) }] as const,
    );
    return { curPlan: this.planId, indexMax: this.toldSlot, planMap: new Map(plans) };
  }

  tellNewSlots(): void {
    const { indexMax } = this;
    while (this.toldSlot < indexMax) push(this.player, this.kind.commands[50], { value: ++this.toldSlot });
  }

  // What the player does

  /** Answers whether it is new. */
  obtain(cfgId: number): boolean {
    if (this.levels.has(cfgId)) return false;
    this.levels.set(cfgId, 1);
    push(this.player, this.kind.commands[51], this.describe(this.row(cfgId)));
    return true;
  }

  find(id: bigint): Row {
    return this.owned.find((row) => this.idOf(row.id) === id) ?? refuse(ErrorCode.notOwned);
  }

  plan(planId = this.planId): Plan {
    if (planId < 1 || planId > PLANS) refuse(ErrorCode.failed);
    const plan = this.plans.get(planId) ?? { name: "", slots: Array<number>(SLOTS).fill(0) };
    this.plans.set(planId, plan);
    return plan;
  }

  switchTo(planId: number): void {
    this.plan(planId);
    this.planId = planId;
  }

  rename(planId: number, name: string): void {
    if (name.trim() === "" || name.length > LONGEST_NAME) refuse(ErrorCode.nameRefused);
    this.plan(planId).name = name;
  }

  /** Without a row, the slot is emptied. */
  put(slot: number, row?: Row): void {
    const { slots } = this.plan();
    if (slot < 0 || slot > this.indexMax) refuse(ErrorCode.locked);
    if (row && slots.includes(row.id)) refuse(ErrorCode.inUse);
    slots[slot] = row?.id ?? 0;
    reached(this.player, this.kind.putOn, this.fielded.length);
  }

  /** The best, by quality and then by level; answered by their slots. */
  putOnBest(): SkillElementResult[] {
    const best = this.owned
      .filter((row) => !("disable" in row && row.disable))
      .sort((a, b) => b.quality - a.quality || this.levelOf(b) - this.levelOf(a));
    const { slots } = this.plan();
    for (let slot = 0; slot < SLOTS; slot++) slots[slot] = slot <= this.indexMax ? (best[slot]?.id ?? 0) : 0;
    reached(this.player, this.kind.putOn, this.fielded.length);
    return best.length === 0 ? [] : slots.slice(0, this.indexMax + 1).map((id) => ({ id: this.idOf(id), cfgId: id }));
  }

  strengthen(row: Row): void {
    if (this.levelOf(row) >= this.topLevel) refuse(ErrorCode.levelMax);
    this.raise(new Map([[row, { levels: 1, fragments: this.needOf(row) }]]));
  }

  /** Each as far as its fragments reach. */
  strengthenAll(): SkillStrengthenItemResult[] {
    const steps = new Map<Row, Steps>();
    for (const row of this.owned) {
      const step = { levels: 0, fragments: 0 };
      for (const { needCount } of rowsOf(`${this.kind.table}Upgrade`).slice(this.levelOf(row), this.topLevel)) {
        if (step.fragments + needCount > this.fragments(row)) break;
        step.levels++;
        step.fragments += needCount;
      }
      if (step.levels > 0) steps.set(row, step);
    }
    this.raise(steps);
    return [...steps].map(([row, { levels }]) => {
      const { level, ...card } = this.describe(row);
      return { ...card, beforeLevel: level - levels, afterLevel: level };
    });
  }

  compose(row: Row): Map<number, number> {
    if (this.levelOf(row) < this.topLevel || row.composeConsume <= 0) refuse(ErrorCode.levelTooLow);
    return this.composeEach([row]);
  }

  composeAll(): Map<number, number> {
    const ripe = this.owned.filter((row) => this.levelOf(row) >= this.topLevel && row.composeConsume > 0);
    return this.composeEach(
      ripe.flatMap((row) => Array<Row>(Math.floor(this.fragments(row) / row.composeConsume)).fill(row)),
    );
  }

  private fragments(row: Row): number {
    return Number(this.player.backpack.count(fragmentOf(row)));
  }

  /** All fragments go in one push, since every cell is redrawn on each. */
  private raise(steps: ReadonlyMap<Row, Steps>): void {
    const price = [...steps].map(([row, { fragments }]) => item(fragmentOf(row), fragments));
    take(this.player, price, this.kind.reason);
    for (const [row, { levels }] of steps) {
      this.levels.set(row.id, this.levelOf(row) + levels);
      did(this.player, this.kind.strengthened, levels);
    }
  }

  /** One roll for each entry. The window shows the pop-up itself. */
  private composeEach(rows: readonly Row[]): Map<number, number> {
    const { player, kind } = this;
    const price = rows.map((row) => item(fragmentOf(row), row.composeConsume));
    take(player, price, kind.reason);
    const rolled = rows.map((row) => player.dice.weighted(row.composeItemRate, ({ rate }) => rate));
    grantQuietly(player, rolled, kind.reason);
    const sums = new Map<number, number>();
    for (const { itemId, itemCount } of rolled) sums.set(itemId, (sums.get(itemId) ?? 0) + Number(itemCount));
    return sums;
  }
}

interface Steps {
  levels: number;
  fragments: number;
}
