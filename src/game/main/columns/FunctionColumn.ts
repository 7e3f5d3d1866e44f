/*
 * Turns a table of entries into sorted rows bound to their buttons, and decides when each button
 * shows and what a tap opens. A change of a function's state comes in by id, is traced to its row,
 * and ends in `SetFunctionNodeActive`, which a subclass can extend. What an entry opens comes from
 * its slot in `functionEntries`; without an owner there, the entry stays hidden.
 */
import { DataCache } from "../../../config/DataCache.ts";
import type { FunctionOpenEnum } from "../../../config/enums.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { ActivityManager } from "../../activities/ActivityManager.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import { functionEntries } from "../mainSlots.ts";
import { openFromMain } from "../openFromMain.ts";
import { type Screen, ScreenPart } from "../screen/ScreenPart.ts";
import type { EntryName, FunctionEntry } from "./entries.ts";

export interface Row extends FunctionEntry {
  readonly name: EntryName;
  readonly node: Node;
}

/**
 * The one id that stands for a row: the precondition if it has one, otherwise the first of its
 * functions. With `preFunId` 5 and `funIds` [7, 8] it is 5, without the precondition 7.
 */
export const keyIdOf = (row: Row): FunctionOpenEnum => row.preFunId ?? row.funIds[0];

/** What both columns are: entries in the order of the function table, each shown while it has something to offer. */
export abstract class FunctionColumn extends ScreenPart {
  protected readonly functionList: readonly Row[];

  constructor(screen: Screen, entries: Partial<Record<EntryName, FunctionEntry>>) {
    super(screen);
    // A function missing from the table goes to the end. Two such rows compare as equal and keep
    // the order of `entries`, since the sort is stable.
    const placeOf = (row: Row): number => DataCache.tables.TbFunctionOpen.get(keyIdOf(row))?.sort ?? Number.MAX_VALUE;
    this.functionList = (Object.entries(entries) as [EntryName, FunctionEntry][])
      .map(([name, entry]) => ({ ...entry, name, node: screen.view[name].node }))
      .sort((a, b) => placeOf(a) - placeOf(b));
  }

  setUp(): void {
    for (const row of this.functionList) {
      // Each goes behind the last one. The speed-up button has a place of its own.
      if (row.name !== "speedBtn") row.node.siblingIndex = row.node.parent!.children.length - 1;
      this.screen.tap(row.node, () => this.open(row));
      if (row.badge) this.screen.redMark(...row.badge);
      this.SetFunctionNodeActive(row);
    }
  }

  /** Looks again at the entry to which the function belongs. */
  OnActivityOpenChanged(id: FunctionOpenEnum): void {
    // No row is found for a function that belongs to the other column or to none, and the call
    // then does nothing.
    const row = this.rowOf(id);
    if (row) this.SetFunctionNodeActive(row);
  }

  protected SetFunctionNodeActive(row: Row): void {
    row.node.active = this.isSatisfied(row);
  }

  protected isSatisfied(row: Row): boolean {
    const isActive = (id: FunctionOpenEnum): boolean => this.GetFunctionActive(row, id);
    // The precondition must hold, and one of the functions is enough: with `preFunId` 5 and
    // `funIds` [7, 8], 5 and 8 suffice. Empty `funIds` never satisfy.
    return (row.preFunId === undefined || isActive(row.preFunId)) && row.funIds.some(isActive);
  }

  protected GetFunctionActive({ name, preFunId, activity }: Row, id: FunctionOpenEnum): boolean {
    const owner = functionEntries[name];
    if (!owner) return false;
    // The order of the checks matters: a precondition is asked of the function gate even if the
    // owner has an `isActive` of its own, which otherwise goes before activity and gate.
    if (id === preFunId) return FunctionManager.instance.IsOpen(id);
    if (owner.isActive) return owner.isActive(id);
    return activity ? ActivityManager.instance.IsActivityOpen(id, activity) : FunctionManager.instance.IsOpen(id);
  }

  private rowOf(id: FunctionOpenEnum): Row | undefined {
    // If several rows share an id, only the last one in sorted order is found.
    return this.functionList.findLast(({ preFunId, funIds }) => preFunId === id || funIds.includes(id));
  }

  private open({ name, gate }: Row): void {
    // An entry without a gate opens directly. The slot is read only when opening, so its current
    // owner is used.
    if (!gate || FunctionManager.instance.checkFunctionOpen(gate, true))
      openFromMain(() => functionEntries[name]?.open());
  }
}
