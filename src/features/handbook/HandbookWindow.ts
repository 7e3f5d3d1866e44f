/*
 * Shows the collections of skills and partners on two tabs, each with its own list and red dot. A
 * list is filled when its tab is selected and again when a collection is raised or the game has
 * caught up. Each filling asks the model for fresh standings and sorts them.
 */
import { GameEvent, models, Node, proxyOf, UIController, VirtualList, VToggle, viewOf } from "../../game/kit.ts";
import { HandbookItemController } from "./HandbookItem.ts";
import type { Standing } from "./HandbookModel.ts";
import { type Kind, partnerKind, skillKind } from "./kinds.ts";

/**
 * Lifts a ready collection over the others as long as ids stay below it. Complete rows 1 and 2,
 * with only 1 ready, score 10000 and 2; once 1 is raised and no longer ready, they score 1 and 2
 * and change places.
 */
const READY_WEIGHT = 10_000;

/** The highest comes first: what can be raised, then what is complete, then what lacks a member. */
export const getSortScore = ({ row, allOwned, isReady, isMax }: Standing): number =>
  (allOwned ? row.id : -row.id) * (isReady && !isMax ? READY_WEIGHT : 1);

export class HandbookView extends viewOf("HandbookView", {
  skillToggle: VToggle,
  partnerToggle: VToggle,
  skillRedNode: Node,
  partnerRedNode: Node,
  skillScrollView: VirtualList,
  partnerScrollView: VirtualList,
}) {}

/** The collections on two tabs: a page of the mission window, or a window of its own. */
export class HandbookController extends UIController<HandbookView> {
  static override readonly View = HandbookView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    const tabs = [
      [skillKind, view.skillToggle, view.skillRedNode, view.skillScrollView],
      [partnerKind, view.partnerToggle, view.partnerRedNode, view.partnerScrollView],
    ] as const;
    for (const [kind, toggle, dot, list] of tabs) {
      const draw = (): void => this.showList(kind, list);
      this.addTab(toggle, { node: list.node, onSelect: draw });
      this.redMark(dot, kind.dot);
      // Only the checked tab is redrawn; the other one catches up when it is selected.
      for (const event of [kind.raised, GameEvent.CaughtUp]) this.hear(event, () => toggle.isChecked && draw());
    }
    // Comes after the wiring, since selecting is what fills the first list.
    this.selectTab("skillToggle");
  }

  private showList(kind: Kind, list: VirtualList): void {
    const standings = kind.rows().map((row) => models.HandbookModel.standingOf(kind, row));
    standings.sort((a, b) => getSortScore(b) - getSortScore(a));
    this.fillList(list, standings, HandbookItemController, (cell, standing) => cell.onInitView(kind, standing));
  }
}

export class ProxyHandbook extends proxyOf({
  view: HandbookView,
  controller: HandbookController,
  prefab: "uiprefab/HandbookView",
}) {}
