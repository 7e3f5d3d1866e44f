/** What the four tabs of the friends' window show. */
import { EditBox } from "../../engine/widgets/EditBox.ts";
import type { BaseView, BoundFields } from "../../framework/mvc/viewOf.ts";
import { inKeptOrder } from "../../game/common/keptOrder.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  say,
  TipsManager,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import type { BriefStatePlayerListResult } from "../../net/messages/index.ts";
import { FriendItemController } from "./FriendItem.ts";
import { FRIENDLISTTYPE, friendIdOf } from "./FriendModel.ts";

export const listFields = { DontHave: Node, TipLabel: Label, ListView: VirtualList };

/**
 * The frame of every tab: a list, and a text for when it is empty. A subclass fetches its records
 * in `initData` and passes them to `draw` with a function that fills one row.
 */
export abstract class FriendContent<V extends BaseView & BoundFields<typeof listFields>> extends UIController<V> {
  protected readonly model = models.FriendModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Nothing is known yet, so the list starts empty without claiming that there is nobody.
    this.view.DontHave.active = false;
    this.fillList(this.view.ListView, 0, FriendItemController, () => {});
  }

  /** Its tab has been chosen. */
  abstract initData(): void;

  /** The list stays where the player has scrolled it. */
  protected draw<T>(
    records: readonly T[],
    emptyText: string,
    fill: (row: FriendItemController, record: T, index: number) => void,
  ): void {
    const { DontHave, TipLabel, ListView } = this.view;
    DontHave.active = records.length === 0;
    TipLabel.string = emptyText;
    this.fillList(ListView, records, FriendItemController, fill);
  }
}

export class FriendListContent extends viewOf("FriendListContent", { ...listFields, BtnOneKey: Button }) {}

export class FriendListContentController extends FriendContent<FriendListContent> {
  static override readonly View = FriendListContent;
  /** The row of each friend, since the tab was chosen. */
  private readonly places = new Map<bigint, number>();

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnOneKey", () => this.onOneKey());
    // The model tells of changes whichever tab is chosen, and only the chosen one may draw.
    this.hear(GameEvent.FriendChange, () => this.model.selectType === FRIENDLISTTYPE.FRIEND && this.initView());
  }

  initData(): void {
    // A newly chosen tab takes the server's order afresh; later changes keep each friend in his
    // row.
    this.places.clear();
    this.view.ListView.scrollTo(0);
    // Without valid data nothing is drawn here: the reload is followed by `FriendChange`, which
    // draws.
    if (this.model.checkDataIsValid(FRIENDLISTTYPE.FRIEND)) this.initView();
    else this.model.reload();
  }

  /** A gift may lift a friend in the server's order. */
  private initView(): void {
    // `places` remembers the rows from one drawing to the next, so a friend doesn't jump away
    // under the player's finger.
    const friends = inKeptOrder(this.model.GetFriendsDto() ?? [], friendIdOf, this.places);
    this.view.BtnOneKey.node.active = friends.length > 0;
    // Rows count from 0 and places from 1, so the first friend is given 1.
    this.draw(friends, say("暂未添加好友~~~"), (row, friend, index) => row.initFriendListView(friend, index + 1));
  }

  private onOneKey(): void {
    const { model } = this;
    // The toast comes only if something was given or received, but the list is reloaded in any
    // case.
    model.onCoinOneKeyReq(() => {
      if (model.friendCoinOneKey) TipsManager.toast(say("一键赠送与领取成功"));
      model.reload();
    });
  }
}

export class FriendAddContent extends viewOf("FriendAddContent", {
  ...listFields,
  SearchInput: EditBox,
  BtnClear: Button,
  BtnSearch: Button,
}) {}

export class FriendAddContentController extends FriendContent<FriendAddContent> {
  static override readonly View = FriendAddContent;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnSearch", () => this.search());
    this.tap("BtnClear", () => this.clear());
    // Whoever was asked has agreed or refused.
    this.hear(GameEvent.FriendChange, () => this.view.ListView.refresh());
  }

  initData(): void {
    this.view.SearchInput.string = "";
    // The player may have searched or changed tabs before the answer comes, and it must not draw
    // over what he sees then.
    this.askUntilAnswered(() =>
      this.model.onRecommendReq(
        this.ifOpen(() => this.model.selectType === FRIENDLISTTYPE.RECOMMEND && this.initView()),
      ),
    );
  }

  /**
   * Goes back to the recommendations that the model already holds, without asking again.
   */
  private clear(): void {
    this.view.SearchInput.string = "";
    // Also turns away the answer to a search that is still under way, as `found` compares this
    // type.
    this.model.selectType = FRIENDLISTTYPE.RECOMMEND;
    this.initView();
  }

  private search(): void {
    // A name of nothing but spaces counts as none, and no request is sent.
    const name = this.view.SearchInput.string.trim();
    if (!name) return TipsManager.toast(say("请输入有效字符"));
    this.model.selectType = FRIENDLISTTYPE.SEARCH;
    const found = (answer: BriefStatePlayerListResult): void => {
      // If nobody is found, the list keeps what it showed before.
      if (!answer.playerResults?.length) TipsManager.toast(say("没有搜索到相关玩家"));
      else if (this.model.selectType === FRIENDLISTTYPE.SEARCH) this.initView(answer);
    };
    this.model.onSearchPlayerReq(name, this.ifOpen(found));
  }

  /**
   * Called without an answer it draws the stored recommendations, and with one the players found.
   * An answer without a list is drawn as an empty one.
   */
  private initView({ playerResults = [] } = this.model.friendData.recommend ?? {}): void {
    this.draw(playerResults, say("暂时没有推荐好友~~~"), (row, record) => row.initAddFriendView(record));
    // These are other people than before, so the list goes back to its top, which `draw` itself
    // leaves alone.
    this.view.ListView.scrollTo(0);
  }
}

export class FriendApplyAndBlackContent extends viewOf("FriendApplyAndBlackContent", listFields) {}

/** The applications or the black list: each tab has its own. */
export class FriendApplyAndBlackContentController extends FriendContent<FriendApplyAndBlackContent> {
  static override readonly View = FriendApplyAndBlackContent;
  /**
   * Which of the two lists this content was last opened for; `selectType` moves on with the tabs,
   * so the two are compared before a refresh.
   */
  private shows: FRIENDLISTTYPE | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Before a tab is chosen, no event may start a look-up.
    this.shows = undefined;
    for (const event of [GameEvent.FriendApplyRefresh, GameEvent.CaughtUp])
      this.hear(event, () => this.shows === this.model.selectType && this.lookUp());
  }

  initData(): void {
    this.shows = this.model.selectType;
    this.view.ListView.scrollTo(0);
    this.lookUp();
  }

  private lookUp(): void {
    // Settled before asking, so the answer is drawn with the rows and the empty text of the list
    // it belongs to.
    const areApplications = this.shows === FRIENDLISTTYPE.APPLY;
    const initView = this.ifOpen(({ playerResults = [] }: BriefStatePlayerListResult) => {
      if (areApplications)
        this.draw(playerResults, say("暂未有好友申请~~~"), (row, one) => row.initApplyFriendView(one));
      else this.draw(playerResults, say("黑名单为空~~~"), (row, one) => row.initBlackListView(one));
    });
    // Both tabs ask the same way, so who hurries from one to the other has to wait.
    this.askUntilAnswered(() =>
      areApplications ? this.model.getApplyList(initView) : this.model.getBlackList(initView),
    );
  }
}
