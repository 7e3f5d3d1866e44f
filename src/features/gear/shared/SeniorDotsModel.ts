/*
 * Turns the star rules into two red dots and answers the same questions for a single piece. The
 * rules in `stars` decide what can be paid for. The gate matters to the dots alone, not to the
 * answers.
 */
import { BaseModel, FunctionManager, type FunctionOpenEnum, setDot } from "../../../game/kit.ts";
import type { Piece, StarRules } from "./StarRules.ts";

/** The two red dots of the senior mounts, or of the senior balls. */
export abstract class SeniorDotsModel<Row extends Piece> extends BaseModel {
  abstract readonly stars: StarRules<Row>;
  protected abstract readonly dots: { readonly gate: FunctionOpenEnum; readonly unlock: string; readonly star: string };

  checkCanUnlock(id: number): boolean {
    return this.stars.canUnlock(this.rowOf(id));
  }

  checkCanUpgrade(id: number): boolean {
    return this.stars.canStar(this.rowOf(id));
  }

  checkAllCanUnlock(): boolean {
    return this.stars.anyCanUnlock;
  }

  checkAllCanUpgrade(): boolean {
    return this.stars.anyCanStar;
  }

  checkRed(key: string): void {
    const { gate, unlock, star } = this.dots;
    // Any other key is left untouched, so a caller may pass keys that belong elsewhere.
    if (key !== unlock && key !== star) return;
    const isDue = key === unlock ? this.checkAllCanUnlock() : this.checkAllCanUpgrade();
    // Set in both cases, so a dot that was lit goes out once nothing is due or the gate is closed.
    setDot(key, isDue && FunctionManager.instance.checkFunctionOpen(gate));
  }

  /**
   * An unknown id gives undefined, which is passed on to the rules as it is.
   */
  private rowOf(id: number): Row | undefined {
    return this.stars.rows.find((row) => row.id === id);
  }
}
