/*
 * Lists the farms of friends, each with its loot and with whether the friend is online.
 * Registering the events also sends the request, and its answer fills the list, one row controller
 * for each farm. The row leaves everything but the online label to FarmRow.
 */
import { Color, DateHelper, Label, models, proxyOf, say, VirtualList, viewOf } from "../../../../game/kit.ts";
import type { HomeFarmPlayerDto } from "../../../../net/messages/index.ts";
import { PlaceTab, tabFields } from "../../shared/PlaceTab.ts";
import { FarmRow, farmRowFields } from "./FarmRow.ts";

const [ONLINE, AWAY] = [Color.hex("#339d6f"), Color.hex("#614937")];

export class HomeFarmFriendItem extends viewOf("HomeFarmFriendItem", { ...farmRowFields, onlineLabel: Label }) {}

class HomeFarmFriendItemController extends FarmRow<HomeFarmFriendItem> {
  static override readonly View = HomeFarmFriendItem;
  /**
   * The base class puts the formatted time that is left in place of %s.
   */
  protected override readonly waitText = "%s后可偷取";

  override initData(farm: HomeFarmPlayerDto): void {
    super.initData(farm);
    const { online, logoutTime } = farm.briefStatePlayerResult?.onOffLineStateResult ?? {};
    // The logout time counts only for who isn't online. Without an onOffLineStateResult both
    // values are undefined, and the row is drawn as away.
    this.view.onlineLabel.string = online ? say("在线") : DateHelper.timeAgo(logoutTime);
    this.view.onlineLabel.color = online ? ONLINE : AWAY;
  }
}

export class HomeFarmFriendView extends viewOf("HomeFarmFriendView", { ...tabFields, listView: VirtualList }) {}

export class HomeFarmFriendController extends PlaceTab<HomeFarmFriendView> {
  static override View = HomeFarmFriendView;
  private readonly model = models.HomeFarmModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // An answer without players falls back to an empty array, so the list is then filled with no
    // rows.
    this.askUntilAnswered(() =>
      this.model.homeFarmFriendInfoReq(
        this.ifOpen(({ players = [] }) =>
          this.fillList("listView", players, HomeFarmFriendItemController, (row, farm) => row.initData(farm)),
        ),
      ),
    );
  }
}

export class ProxyHomeFarmFriend extends proxyOf({
  view: HomeFarmFriendView,
  controller: HomeFarmFriendController,
  prefab: "uiprefab/HomeFarmFriendView",
}) {}
