/*
 * Fills the three tabs of the search from the server by way of the home slave model. A tab asks as
 * soon as it opens, the model stores the answer, and the tab then draws from the model. Callbacks
 * are wrapped in ifOpen, because an answer may come after its tab was left. The rank tab loads
 * page by page, driven by the rows that are drawn.
 */
import { globalParam, models, UIController, VirtualList, viewOf } from "../../../../game/kit.ts";
import type { HomeSlaveBriefPlayerListDto } from "../../../../net/messages/index.ts";
import { mayRefresh, nextRefresh, refreshFields, showRefreshWait } from "../../shared/refreshWait.ts";
import { HomeSlaveSearchSlaveItemController, HomeSlaveSearchSlaveRankItemController } from "./searchRows.ts";

/**
 * Before an answer, or when it lacks this group, the list is emptied.
 */
function showPlayers(
  tab: Pick<UIController, "fillList">,
  list: VirtualList,
  found: HomeSlaveBriefPlayerListDto | undefined,
): void {
  tab.fillList(list, found?.players ?? [], HomeSlaveSearchSlaveItemController, (row, entry) => row.initData(entry));
}

export class HomeSlaveSearchSlaveDetailView extends viewOf("HomeSlaveSearchSlaveDetailView", {
  ...refreshFields,
  otherListView: VirtualList,
  enemyListView: VirtualList,
}) {}

export class HomeSlaveSearchSlaveDetailController extends UIController<HomeSlaveSearchSlaveDetailView> {
  static override readonly View = HomeSlaveSearchSlaveDetailView;

  /**
   * Worked out at each read, so after a refresh the tap and the countdown both go by the new time.
   */
  private get nextRefresh(): number {
    return nextRefresh(models.HomeSlaveModel.searchLabelInfo?.refreshTime, globalParam().homeSlaveRefreshInterval);
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const draw = this.ifOpen(() => this.draw());
    // While the wait lasts mayRefresh is falsy and no request is sent.
    this.tap("refreshBtn", () => mayRefresh(this.nextRefresh) && models.HomeSlaveModel.refreshOtherReq(draw));
    this.askUntilAnswered(() => models.HomeSlaveModel.searchLabelReq(draw), { afterBreaks: true });
  }

  private draw(): void {
    const { other, enemy } = models.HomeSlaveModel.searchLabelInfo ?? {};
    showPlayers(this, this.view.otherListView, other);
    showPlayers(this, this.view.enemyListView, enemy);
    showRefreshWait(this, this.nextRefresh);
  }
}

export class HomeSlaveSearchSlaveFriendView extends viewOf("HomeSlaveSearchSlaveFriendView", {
  listView: VirtualList,
}) {}

export class HomeSlaveSearchSlaveFriendController extends UIController<HomeSlaveSearchSlaveFriendView> {
  static override readonly View = HomeSlaveSearchSlaveFriendView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const model = models.HomeSlaveModel;
    this.askUntilAnswered(() =>
      model.friendLabelReq(this.ifOpen(() => showPlayers(this, this.view.listView, model.friendLabelInfo))),
    );
  }
}

const PAGE_SIZE = 100;
/** The next page is asked for so many rows before the end. */
const AHEAD = 50;

export class HomeSlaveSearchSlaveRankView extends viewOf("HomeSlaveSearchSlaveRankView", { listView: VirtualList }) {}

export class HomeSlaveSearchSlaveRankController extends UIController<HomeSlaveSearchSlaveRankView> {
  static override readonly View = HomeSlaveSearchSlaveRankView;
  private pagesShown = 0;
  /** Not while a page is on its way, nor after an empty one. */
  private mayAsk = true;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.pagesShown = 0;
    // The list lives in the model and outlasts the tab. Rows left from an earlier visit would
    // stand before the first page and spoil the count of rows.
    models.HomeSlaveModel.rankList = [];
    this.askForPage();
  }

  private askForPage(): void {
    const model = models.HomeSlaveModel;
    // The answer is judged by whether the list has grown: from 100 rows to 200 means go on, still
    // 200 means the end.
    const before = model.rankList.length;
    const onPage = this.ifOpen(() => {
      this.pagesShown++;
      // Set before drawing, because the rows read it while they are filled.
      this.mayAsk = model.rankList.length > before;
      this.draw();
    });
    // Closed at once, so the other rows of the same fill don't ask for the same page.
    this.mayAsk = false;
    const page = { pageNo: this.pagesShown + 1, pageSize: PAGE_SIZE };
    // The page before, or that of a tab just left, may still hold the command.
    const onErr = this.ifOpen(() => (this.mayAsk = true));
    // After an error it may have been asked for by scrolling already.
    this.askUntilAnswered(() => this.pagesShown < page.pageNo && model.rankLabelReq(page, onPage, onErr));
  }

  private draw(): void {
    const { rankList } = models.HomeSlaveModel;
    this.fillList("listView", rankList, HomeSlaveSearchSlaveRankItemController, (row, entry, index) => {
      row.initData(entry);
      // With 200 rows any row from index 150 on asks for page 3. Fewer than 50 rows are taken for
      // the whole ranking, and nothing more is asked for.
      if (this.mayAsk && rankList.length >= AHEAD && index >= rankList.length - AHEAD) this.askForPage();
    });
  }
}
