/*
 * Shows the log of the farm, each entry with the player whom it concerns. The answer holds entries
 * and players apart, and the page joins them by id before it fills the list. One and the same
 * function serves the first request and every later update.
 */
import { GameEvent, models, proxyOf, say, VirtualList, viewOf } from "../../../../game/kit.ts";
import type { BriefPlayerResult, HomeFarmLogLabelDto } from "../../../../net/messages/index.ts";
import { HomeLogRow, logRowFields } from "../../shared/HomeLogRow.ts";
import { PlaceTab, tabFields } from "../../shared/PlaceTab.ts";

export class HomeFarmLogItem extends viewOf("HomeFarmLogItem", logRowFields) {}

class HomeFarmLogItemController extends HomeLogRow {
  static override readonly View = HomeFarmLogItem;

  /**
   * Without another player the entry is titled as the player's own farm, with the level from the
   * login model. With one, a name "Ann" at level 12 gives "Ann的庄园 LV.12".
   */
  protected titleOf(other: BriefPlayerResult | undefined): string {
    return other
      ? say("%s的庄园 LV.%s", other.userName ?? "", other.playerLevel ?? 0)
      : say("我的庄园 LV.%s", models.LoginModel.playerLevel);
  }
  protected visit(other: BriefPlayerResult): void {
    models.HomeFarmModel.visit(other);
  }
}

export class HomeFarmLogView extends viewOf("HomeFarmLogView", { ...tabFields, listView: VirtualList }) {}

export class HomeFarmLogController extends PlaceTab<HomeFarmLogView> {
  static override View = HomeFarmLogView;
  private readonly model = models.HomeFarmModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const fill = this.ifOpen(({ logItems = [], targetPlayers = [] }: HomeFarmLogLabelDto) => {
      // Keyed by id, each entry finds its player without a search through the array. An entry
      // whose id isn't among them hands undefined to the row.
      const players = new Map(targetPlayers.map((player) => [player.id, player]));
      this.fillList("listView", logItems, HomeFarmLogItemController, (row, entry) =>
        row.initData(entry, players.get(entry.targetPlayerId)),
      );
    });
    this.askUntilAnswered(() => this.model.homeFarmLogInfoReq(fill));
    // A thief has come or gone.
    this.hear(GameEvent.HomeFarmUpdateLandInfo, () => this.model.followLog(fill));
  }
}

export class ProxyHomeFarmLog extends proxyOf({
  view: HomeFarmLogView,
  controller: HomeFarmLogController,
  prefab: "uiprefab/HomeFarmLogView",
}) {}
