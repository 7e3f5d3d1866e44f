import type { CtrlType, immuneType } from "../../config/openEnums.ts";
import { Logger } from "../../framework/log/Logger.ts";
import { BaseSolider } from "./BaseSolider.ts";

/** What a unit may not do, and what can't be done to it. Each source lifts only its own ban, so the kinds are counted. */
export abstract class SoliderState extends BaseSolider {
  readonly ctrlTimesDic = new Map<CtrlType, number>();
  readonly immuneTimesDic = new Map<immuneType, number>();
  isAutoAttack = true;
  isAllowAttack = true;

  set AutoAttack(on: boolean) {
    this.isAutoAttack = on;
  }

  /** Both run at every change of a count, also when the kind was in force before and is afterwards. */
  protected onAddCtrlState(_kind: CtrlType): void {}
  protected onRemoveCtrlState(_kind: CtrlType): void {}

  IsInCtrlState(kind: CtrlType): boolean {
    return this.ctrlTimesDic.has(kind);
  }
  addCtrlState(kind: CtrlType): void {
    countUp(this.ctrlTimesDic, kind);
    this.onAddCtrlState(kind);
  }
  removeCtrlState(kind: CtrlType): void {
    if (countDown(this.ctrlTimesDic, kind, "控制")) this.onRemoveCtrlState(kind);
  }
  addCtrlStates(kinds: readonly CtrlType[]): void {
    for (const kind of kinds) this.addCtrlState(kind);
  }
  removeCtrlStates(kinds: readonly CtrlType[]): void {
    for (const kind of kinds) this.removeCtrlState(kind);
  }

  IsInImmuneState(kind: immuneType): boolean {
    return this.immuneTimesDic.has(kind);
  }
  addImmuneState(kind: immuneType): void {
    countUp(this.immuneTimesDic, kind);
  }
  removeImmuneState(kind: immuneType): void {
    countDown(this.immuneTimesDic, kind, "免疫");
  }
  addImmuneStates(kinds: readonly immuneType[]): void {
    for (const kind of kinds) this.addImmuneState(kind);
  }
  removeImmuneStates(kinds: readonly immuneType[]): void {
    for (const kind of kinds) this.removeImmuneState(kind);
  }
}

function countUp<Kind>(counts: Map<Kind, number>, kind: Kind): void {
  counts.set(kind, (counts.get(kind) ?? 0) + 1);
}

function countDown<Kind>(counts: Map<Kind, number>, kind: Kind, family: string): boolean {
  const count = counts.get(kind);
  if (count === undefined) Logger.logBattleError(`想要移除不存在的${family}状态?${kind}`);
  else if (count > 1) counts.set(kind, count - 1);
  else counts.delete(kind);
  return count !== undefined;
}
