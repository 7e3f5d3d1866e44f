/*
 * Shows two lists of farms with one kind of row, and lets the player have the first drawn anew
 * after a wait. The opening request fills both lists, a refresh only the first. Either way
 * showOthers sets the moment of the next refresh, and onRefresh checks it before it asks again.
 */
import { DateHelper, globalParam, models, proxyOf, VirtualList, viewOf } from "../../../../game/kit.ts";
import type { HomeFarmPlayersDto, HomeFarmVegetealLabelDto } from "../../../../net/messages/index.ts";
import { PlaceTab, tabFields } from "../../shared/PlaceTab.ts";
import { mayRefresh, nextRefresh, refreshFields, showRefreshWait } from "../../shared/refreshWait.ts";
import { FarmRow, farmRowFields } from "./FarmRow.ts";

export class HomeFarmVegetealItem extends viewOf("HomeFarmVegetealItem", farmRowFields) {}

class HomeFarmVegetealItemController extends FarmRow<HomeFarmVegetealItem> {
  static override readonly View = HomeFarmVegetealItem;
}

export class HomeFarmVegetealView extends viewOf("HomeFarmVegetealView", {
  ...tabFields,
  ...refreshFields,
  otherListView: VirtualList,
  enemyListView: VirtualList,
}) {}

/** Farms to steal from: some that the server draws, and those of who has stolen from the player. */
export class HomeFarmVegetealController extends PlaceTab<HomeFarmVegetealView> {
  static override View = HomeFarmVegetealView;
  private readonly model = models.HomeFarmModel;
  /**
   * Set by showOthers and read by onRefresh; zero until the first answer is in.
   */
  private nextRefresh = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("refreshBtn", "onRefresh");
    const show = this.ifOpen(({ refreshPlayers, emeryPlayers, refreshTime }: HomeFarmVegetealLabelDto) => {
      this.showOthers(refreshPlayers, refreshTime);
      this.showFarms("enemyListView", emeryPlayers);
    });
    this.askUntilAnswered(() => this.model.homeFarmVegetealInfoReq(show), { afterBreaks: true });
  }

  onRefresh(): void {
    // The tap is dropped here while the wait still runs, so no request goes out.
    if (!mayRefresh(this.nextRefresh)) return;
    this.model.homeFarmRefreshPlayersReq(
      this.ifOpen((others) => this.showOthers(others, BigInt(Math.round(DateHelper.getTime())))),
    );
  }

  /**
   * The time of the draw and the interval from the global parameters give the end of the wait. It
   * is stored before it is shown, so that the display and the check in onRefresh agree.
   */
  private showOthers(others: HomeFarmPlayersDto | undefined, drawnAt: bigint | undefined): void {
    this.nextRefresh = nextRefresh(drawnAt, globalParam().homeFarmRefreshInterval);
    showRefreshWait(this, this.nextRefresh);
    this.showFarms("otherListView", others);
  }

  private showFarms(list: "otherListView" | "enemyListView", farms: HomeFarmPlayersDto | undefined): void {
    // A list that the answer leaves out is emptied.
    this.fillList(list, farms?.players ?? [], HomeFarmVegetealItemController, (row, farm) => row.initData(farm));
  }
}

export class ProxyHomeFarmVegeteal extends proxyOf({
  view: HomeFarmVegetealView,
  controller: HomeFarmVegetealController,
  prefab: "uiprefab/HomeFarmVegetealView",
}) {}
