import type { Partner } from "../../../config/records/partners.ts";
import type { GenralSkill } from "../../../config/records/skills.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { models } from "../../../game/kit.ts";
import type { PartnerElementResult } from "../../../net/messages/index.ts";
import type { Twin } from "./twins.ts";

/** The red dot and the compose button's colour look at this many fragments, whatever a row's price is. */
const FRAGMENTS_TO_COMPOSE = 3;
const FROM_ACTIVITIES = 1;

interface Owner {
  readonly twin: Twin;
  getTitleIndexById(id: bigint): number;
}

/** A row of the skill or the partner table, and what the player has of it. */
export abstract class Collectable<Row extends GenralSkill | Partner = GenralSkill | Partner> {
  /** The server's id; 0 while it isn't owned. */
  id = 0n;
  level = 0;
  private ownQuality = 0;

  constructor(
    private readonly owner: Owner,
    readonly cfg: Row,
  ) {}

  protected abstract get fragmentId(): number;

  get cfgId(): number {
    return this.cfg.id;
  }
  get quality(): number {
    return this.isUnlock ? this.ownQuality : this.cfg.quality;
  }
  set quality(quality: number) {
    this.ownQuality = quality;
  }
  get isUnlock(): boolean {
    return this.id !== 0n;
  }
  /** The upgrade table begins with level 0. */
  get isMaxLv(): boolean {
    return this.level >= this.owner.twin.upgrades().getDataList().length - 1;
  }
  get comesFromActivities(): boolean {
    return this.cfg.obtainType === FROM_ACTIVITIES;
  }
  get isPutOn(): boolean {
    return this.owner.getTitleIndexById(this.id) >= 0;
  }

  /** The fragments in the backpack. */
  get currCount(): number {
    return Number(models.LoginModel.getBackItemById(this.fragmentId));
  }
  /** The fragments for the next level; at the top level, for composing. */
  get needCount(): number {
    return this.isMaxLv ? this.cfg.composeConsume : (this.owner.twin.upgrades().get(this.level)?.needCount ?? 0);
  }
  get progress(): number {
    const { currCount, needCount } = this;
    return currCount >= needCount ? 1 : currCount / needCount;
  }
  get canStrengthen(): boolean {
    return (this.isUnlock || this.owner.twin.strengthensUnowned) && !this.isMaxLv && this.currCount >= this.needCount;
  }
  get canCompose(): boolean {
    return this.isMaxLv && this.currCount >= FRAGMENTS_TO_COMPOSE;
  }

  /** What owning it adds, in 1/10000; for one that isn't owned, what it would add. A row may have no such formula. */
  get addition(): number | undefined {
    const [first] = this.cfg.propertyFormula;
    return first && this.evaluate(first.formula, this.level || 1);
  }

  own({ id = 0n, level = 0, quality = 0 }: PartnerElementResult): void {
    Object.assign(this, { id, level, quality });
  }

  protected evaluate(formula: string, level: number): number {
    return EvalMathHelper.expressionCalc(formula, { LV: level });
  }
}
