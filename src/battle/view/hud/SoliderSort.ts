import { Component } from "../../../engine/core/Component.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";

const MOST_WAITING = 2;

/** On the root of a side: sees to it that who stands lower is drawn in front, when asked and at most twice a second. */
export class SoliderSort extends Component {
  sortTime = 0.5;
  /** Counts only while a sort waits. The first one runs at once. */
  private _curTime = Number.POSITIVE_INFINITY;
  private _waitSortTimes = 0;

  static of(root: Node): SoliderSort {
    return root.getComponent(SoliderSort) ?? root.addComponent(SoliderSort);
  }

  addSort(): void {
    if (BattleOptimize.DYN_PERFOR_SOLIDER_SORT && this._waitSortTimes < MOST_WAITING) this._waitSortTimes++;
  }

  override update(dt: number): void {
    if (!BattleOptimize.DYN_PERFOR_SOLIDER_SORT || this._waitSortTimes === 0) return;
    this._curTime += dt;
    if (this._curTime <= this.sortTime) return;
    this._curTime = 0;
    this._waitSortTimes--;
    this.doSortY();
  }

  doSortY(): void {
    Logger.logBattle(`触发士兵排序${this.node.name}`);
    this.node.children = [...this.node.children].sort((a, b) => b.y - a.y);
  }
}
