/*
 * Draws one player's row and turns taps on its buttons into requests to FriendModel. Four init
 * methods, one for each list, go through showPlayer, which stores the player's id, and the taps
 * later send that id, so an init has to run before a tap means anything. Buttons and labels are
 * worked out from the model's marks at the moment of drawing and don't follow later changes by
 * themselves. Answers arrive after the tap, so changes to the row are bound to the item it showed
 * then, while toasts and reloads run regardless.
 */
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { AvatarFrameController } from "../../game/common/looks/AvatarFrame.ts";
import { medalPath } from "../../game/common/ranks/RankItem.ts";
import {
  Button,
  DateHelper,
  Label,
  models,
  Node,
  Sprite,
  say,
  TipsManager,
  UIController,
  viewOf,
  whenTrue,
} from "../../game/kit.ts";
import type { BriefStatePlayerResult, FriendPlayerDto, OnOffLineStateResult } from "../../net/messages/index.ts";
import { WAITING_FOR_AGREEMENT } from "./FriendModel.ts";

const NOT_YET_BUILT = 900010005;
const LONGEST_NAME = 6;

/** Why somebody can't be applied to; the first that holds counts. */
const hindrances = [
  { mark: "isFriend", label: "已是好友", toast: "已经是好友了!" },
  { mark: "isApplying", label: "在申请中", toast: WAITING_FOR_AGREEMENT },
  { mark: "isApply", label: "申请添加", toast: "对方请求添加，请去申请列表操作" },
  { mark: "isBlack", label: "已被拉黑", toast: "对方已经被拉黑" },
] as const;

/**
 * Names the button groups of which showPlayer leaves one active. The type of its second parameter
 * comes from this list, so a misspelt group doesn't compile.
 */
const buttonGroups = ["ListBtns", "ApplyBtns", "AddBtns", "BlackListBtns"] as const;

export class FriendItem extends viewOf("FriendItem", {
  RankContent: Node,
  Rank: Label,
  RankIcon: Sprite,
  avatarFrameNode: Node,
  UserOnlineState: Label,
  UserPower: Label,
  UserName: Label,
  UserLv: Label,
  FavorNode: Node,
  UserFavor: Label,
  ListBtns: Node,
  BtnFamily: Button,
  BtnSendCoin: Button,
  BtnCoin: Button,
  ApplyBtns: Node,
  BtnRefuse: Button,
  BtnAgree: Button,
  AddBtns: Node,
  BtnAdd: Button,
  BtnAddState: Label,
  BlackListBtns: Node,
  BtnRemoveBlack: Button,
}) {}

/** The row of all four lists. */
export class FriendItemController extends UIController<FriendItem> {
  static override readonly View = FriendItem;
  private readonly model = models.FriendModel;
  /**
   * Zero until the first drawing, and again for a record without an id.
   */
  private playerId = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnFamily", () => TipsManager.toastText(NOT_YET_BUILT));
    this.tap("BtnSendCoin", () => this.model.onGiveCoinReq(this.playerId, whenTrue(coinsMoved("赠送成功"))));
    this.tap("BtnCoin", () => this.receive());
    this.tap("BtnAdd", () => this.apply());
    this.tap("BtnAgree", () => this.handleApply(true, "对方成为你的好友"));
    this.tap("BtnRefuse", () => this.handleApply(false, "拒绝成功"));
    this.tap("BtnRemoveBlack", () => this.model.removeBlackReq(this.playerId));
  }

  /**
   * The rank is the caller's. It becomes a medal picture if medalPath gives one and a plain number
   * otherwise.
   */
  initFriendListView({ statePlayerResult = {}, friendship = 0, tempCoinCount }: FriendPlayerDto, rank: number): void {
    const { view } = this;
    this.showPlayer(statePlayerResult, "ListBtns");
    // Has to follow showPlayer, which writes the full name. The other lists keep it in full.
    view.UserName.string = StringUtil.shorten(view.UserName.string, LONGEST_NAME);
    const medal = medalPath(rank);
    this.setPicture("RankIcon", medal);
    view.Rank.string = medal ? "" : String(rank);
    view.UserFavor.string = String(friendship);
    // The two coin buttons take turns. With 5 coins waiting BtnCoin shows and can be tapped, even
    // if nothing has been given yet; with none waiting and nothing given BtnSendCoin shows; with
    // none waiting but a gift made today BtnCoin shows grey.
    view.BtnCoin.node.active = Boolean(tempCoinCount) || this.model.marksOf(this.playerId).isGiven;
    view.BtnSendCoin.node.active = !view.BtnCoin.node.active;
    this.setGray("BtnCoin", !tempCoinCount, { deaf: true });
  }

  initAddFriendView(record: BriefStatePlayerResult): void {
    this.showPlayer(record, "AddBtns");
    this.view.BtnAddState.string = say(this.hindrance?.label ?? "加好友");
  }

  initApplyFriendView(record: BriefStatePlayerResult): void {
    this.showPlayer(record, "ApplyBtns");
  }

  initBlackListView(record: BriefStatePlayerResult): void {
    this.showPlayer(record, "BlackListBtns");
  }

  /**
   * Writes every label, also the blank ones, so a row used again keeps nothing of the player
   * before.
   */
  private showPlayer(record: BriefStatePlayerResult, buttons: (typeof buttonGroups)[number]): void {
    const { view } = this;
    const { briefPlayer = {}, onOffLineStateResult: state } = record;
    // The callers look up marks by this id once showPlayer returns, so it must be set here and not
    // later.
    this.playerId = briefPlayer.id ?? 0n;
    for (const group of buttonGroups) view[group].active = group === buttons;
    view.RankContent.active = view.FavorNode.active = buttons === "ListBtns";
    view.UserName.string = briefPlayer.userName ?? "";
    view.UserLv.string = `Lv.${briefPlayer.playerLevel ?? 0}`;
    view.UserPower.string = say("战力:%s", briefPlayer.fightPower ?? 0n);
    view.UserOnlineState.string = state ? presenceText(state) : "";
    const head = this.nested("avatarFrameNode", AvatarFrameController);
    head.showPlayer(briefPlayer);
  }

  /**
   * Looks the marks up afresh on each reading and gives the first match in table order: a friend
   * whose id is also among the applicants counts as a friend. Undefined means that an application
   * may be sent.
   */
  private get hindrance() {
    const marks = this.model.marksOf(this.playerId);
    return hindrances.find(({ mark }) => marks[mark]);
  }

  private receive(): void {
    // Bound before the request goes out, while the row still shows the player who was tapped.
    const greyOut = this.ifSameItem(() => this.setGray("BtnCoin", true, { deaf: true }));
    const received = whenTrue(() => {
      greyOut();
      coinsMoved("领取成功")();
    });
    this.model.onReceiveCoinReq(this.playerId, received);
  }

  private apply(): void {
    const { hindrance } = this;
    // Nothing is sent in this case; the toast tells the reason.
    if (hindrance) return TipsManager.toast(say(hindrance.toast));
    const relabel = this.ifSameItem(() => {
      this.view.BtnAddState.string = say("等待同意");
    });
    const applied = whenTrue(() => {
      relabel();
      TipsManager.toast(say(WAITING_FOR_AGREEMENT));
    });
    this.model.onAddApplyReq(this.playerId, applied);
  }

  private handleApply(agree: boolean, toast: string): void {
    // The toast is the model's onDone, which runs once the applicant's id is gone from applyIds
    // and before the reload.
    this.model.onHandleApplyReq({ playerId: this.playerId, agree }, () => TipsManager.toast(say(toast)));
  }
}

/** Also when the window has gone by then: the dot follows the friends' records. */
const coinsMoved = (toast: string) => (): void => {
  TipsManager.toast(say(toast));
  models.FriendModel.reload();
};

/**
 * Being online wins over any logout time in the record. For someone offline a missing time counts
 * as 0.
 */
function presenceText({ online, logoutTime = 0n }: OnOffLineStateResult): string {
  if (online) return say("在线");
  return DateHelper.timeAgo(logoutTime);
}
