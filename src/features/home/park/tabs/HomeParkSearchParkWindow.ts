// Finding a car park. A list shows what was last heard until its answer comes: a quick second tap on a tab gets none.
import type { CellClass } from "../../../../framework/mvc/UIController.ts";
import {
  DataCache,
  globalParam,
  Label,
  models,
  Node,
  say,
  Toggle,
  UIController,
  VirtualList,
  viewOf,
} from "../../../../game/kit.ts";
import type { HomeParkPlayersDto } from "../../../../net/messages/index.ts";
import { PlaceTab, tabFields } from "../../shared/PlaceTab.ts";
import { mayRefresh, nextRefresh, refreshFields, showRefreshWait } from "../../shared/refreshWait.ts";
import { HomeParkSearchCommonParkItemController, HomeParkSearchParkItemController } from "./parkRows.ts";

/** Public car parks from this id on aren't offered. */
const FIRST_UNLISTED = 10;

/**
 * The friend, drawn and marked lists all go through here, so their rows look and behave alike. A
 * list not yet heard of is shown empty.
 */
function listParks(
  owner: Pick<UIController, "fillList">,
  list: VirtualList,
  parks: HomeParkPlayersDto | undefined,
): void {
  owner.fillList(list, parks?.players ?? [], HomeParkSearchParkItemController, (row, park) => row.initData(park));
}

export class HomeParkSearchFriendParkView extends viewOf("HomeParkSearchFriendParkView", { listView: VirtualList }) {}

class HomeParkSearchFriendParkController extends UIController<HomeParkSearchFriendParkView> {
  static override readonly View = HomeParkSearchFriendParkView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // It looks the list up in the model on each run, so the same function serves the first showing
    // and the answer.
    const fill = (): void => listParks(this, this.view.listView, models.HomeParkModel.homeParkFriendInfo);
    fill();
    this.askUntilAnswered(() => models.HomeParkModel.homeParkFriendInfoReq(this.ifOpen(fill)));
  }
}

export class HomeParkSearchParkDetailView extends viewOf("HomeParkSearchParkDetailView", {
  ...refreshFields,
  emptyListView: VirtualList,
  markListView: VirtualList,
}) {}

/** The car parks that the server has drawn for the player, and those that the player has marked. */
class HomeParkSearchParkDetailController extends UIController<HomeParkSearchParkDetailView> {
  static override readonly View = HomeParkSearchParkDetailView;
  private readonly model = models.HomeParkModel;

  /**
   * This is worked out on each use, because an answer may replace `homeParkSearchInfo` and with it
   * the refresh time. A value kept from registration would go stale after the first refresh.
   */
  private get next(): number {
    return nextRefresh(this.model.homeParkSearchInfo?.refreshTime, globalParam().homeParkRefreshInterval);
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Both requests share this callback, so either answer redraws the two lists and the wait
    // together. `ifOpen` guards against an answer that comes after the page has gone.
    const fill = this.ifOpen(() => this.fill());
    // While the wait still runs, the tap sends nothing.
    this.tap("refreshBtn", () => mayRefresh(this.next) && this.model.homeParkRefreshPlayersReq(fill));
    this.fill();
    this.askUntilAnswered(() => this.model.homeParkSearchInfoReq(fill), { afterBreaks: true });
  }

  private fill(): void {
    // Before the first answer both lists are undefined and are shown empty.
    const { idle, collect } = this.model.homeParkSearchInfo ?? {};
    listParks(this, this.view.emptyListView, idle);
    listParks(this, this.view.markListView, collect);
    // It has to come after an answer has reached the model, as `next` is read from there.
    showRefreshWait(this, this.next);
  }
}

export class HomeParkSearchCommonParkView extends viewOf("HomeParkSearchCommonParkView", { listView: VirtualList }) {}

class HomeParkSearchCommonParkController extends UIController<HomeParkSearchCommonParkView> {
  static override readonly View = HomeParkSearchCommonParkView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The public car parks come from the config table, so this page needs no request and no second
    // filling. Id 9 is still listed, id 10 no longer.
    const parks = DataCache.tables.TbHomeParkPublic.getDataList().filter(({ id }) => id < FIRST_UNLISTED);
    this.fillList("listView", parks, HomeParkSearchCommonParkItemController, (row, park) => row.initData(park));
  }
}

export class HomeParkSearchParkView extends viewOf("HomeParkSearchParkView", {
  ...tabFields,
  titleLabel: Label,
  friendToggle: Toggle,
  searchToggle: Toggle,
  commonToggle: Toggle,
  crossToggle: Toggle,
  contentBg: Node,
}) {}

/** Every tap on a tab builds its list anew. The tab of other servers has none, and leaves the last one standing. */
export class HomeParkSearchParkController extends PlaceTab<HomeParkSearchParkView> {
  static override readonly View = HomeParkSearchParkView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // It is kept as a constant because it runs both on a tap and once at the start.
    const showFriends = (): void => this.show(say("好友车位"), HomeParkSearchFriendParkController);
    this.tap("friendToggle", showFriends);
    this.tap("searchToggle", () => this.show(say("搜索车位"), HomeParkSearchParkDetailController));
    this.tap("commonToggle", () => this.show(say("公共车位"), HomeParkSearchCommonParkController));
    this.selectTab("friendToggle");
    // The tabs here are wired with `tap` and not with `addTab`, so marking the first one as
    // selected is kept apart from building its page, which this call does.
    showFriends();
  }

  /**
   * The title and the page change together. The page loads its own data when it registers, so this
   * controller passes on only the class and holds no list itself.
   */
  private show(title: string, list: CellClass<UIController>): void {
    this.view.titleLabel.string = title;
    this.putPage("contentBg", list);
  }
}
