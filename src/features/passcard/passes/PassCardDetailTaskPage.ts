/*
 * Lists a pass's missions with the claimable ones on top. `updateView` joins the pass's rows with
 * the server's entries by id, sorts them and hands them to PassCardDetailTaskItemController; a
 * change of the shown pass's missions runs it again through `redraw`.
 */
import { Label, proxyOf, viewOf } from "../../../game/kit.ts";
import type { MissionRow } from "./Pass.ts";
import { lockText, PassCardDetailTaskItemController } from "./PassCardDetailTaskItem.ts";
import { PassPage, pageFields } from "./PassWindow.ts";
import type { PassKind } from "./passes.ts";

const RANKS = { FINISH: 0, NONE: 1, ACCEPT: 1, REWARD: 2 };

export class PassCardDetailTaskView extends viewOf("PassCardDetailTaskView", { ...pageFields, LockDescStr: Label }) {}

/** The missions of a pass: what can be claimed first, what is claimed last. */
export class PassCardDetailTaskController extends PassPage<PassCardDetailTaskView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hearPass("missionChanged", this.redraw);
  }

  override updateView(kind: PassKind): void {
    super.updateView(kind);
    const { missions, bought, record } = this.pass;
    const entryOf = ({ id }: MissionRow) => record?.missionMap?.get(id);
    // A row without an entry ranks like an accepted one.
    const rankOf = (row: MissionRow): number => RANKS[entryOf(row)?.status ?? "ACCEPT"];
    // Sorts a copy, so the pass's own order stays. Equal ranks keep that order, while REWARD,
    // ACCEPT, FINISH rank 2, 1, 0 and come out reversed.
    const sorted = [...missions].sort((a, b) => rankOf(a) - rankOf(b));
    this.view.LockDescStr.string = lockText(this.pass);
    this.fillList("listView", sorted, PassCardDetailTaskItemController, (cell, row) =>
      cell.updateItem(row, bought, entryOf(row), kind),
    );
  }
}

export class ProxyPassCardDetailTask extends proxyOf({
  view: PassCardDetailTaskView,
  controller: PassCardDetailTaskController,
  prefab: "uiprefab/PassCardDetailTaskView",
  isPage: true,
}) {}
