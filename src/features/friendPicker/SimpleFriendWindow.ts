import { StringUtil } from "../../framework/text/StringUtil.ts";
import { AvatarFrameController } from "../../game/common/looks/AvatarFrame.ts";
import { openPlayerCard } from "../../game/common/openPlayerCard.ts";
import { Button, GameEvent, Label, models, Node, proxyOf, UIController, VirtualList, viewOf } from "../../game/kit.ts";
import type { BriefPlayerResult } from "../../net/messages/index.ts";

/** Beside the player. */
const PARTY_PLACES = 2;

export class SimpleFriendItem extends viewOf("SimpleFriendItem", {
  RankingLabel: Label,
  avatarFrame: Node,
  nameLabel: Label,
  powerLabel: Label,
  sureButton: Button,
}) {}

export class SimpleFriendItemController extends UIController<SimpleFriendItem> {
  static override readonly View = SimpleFriendItem;
  private friendId = 0n;
  private sureCallback: ((id: bigint) => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("sureButton", () => this.sureCallback?.(this.friendId));
    this.hear(GameEvent.CopyMatchSuccess, this.showMembership);
  }

  initData(index: number, friend: BriefPlayerResult, sureCallback: (id: bigint) => void): void {
    const { view } = this;
    const { id = 0n, userName = "", playerLevel = 0, fightPower = 0n } = friend;
    this.friendId = id;
    this.sureCallback = sureCallback;
    view.RankingLabel.string = String(index + 1);
    view.nameLabel.string = `${userName}  Lv.${playerLevel}`;
    view.powerLabel.string = `战力：${StringUtil.numberToThousand(Number(fightPower))}`;
    this.nested("avatarFrame", AvatarFrameController).onInitView("", friend.avatarFrameId, () =>
      openPlayerCard(friend),
    );
    this.showMembership();
  }

  protected showMembership(): void {
    const { matchList } = models.CopyModel;
    const hasJoined = matchList.some(({ battlePlayer }) => battlePlayer?.briefPlayer?.id === this.friendId);
    this.setGray("sureButton", hasJoined);
  }
}

export class SimpleFriendView extends viewOf("SimpleFriendView", {
  BtnMask: Button,
  BtnClose: Button,
  ListView: VirtualList,
  DontHave: Node,
}) {}

/** The friends, to be invited into a copy's party. It closes when the party is full. */
export class SimpleFriendController extends UIController<SimpleFriendView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("BtnClose", "Close");
    const friends = models.FriendModel.GetBriefStatePlayerResultList() ?? [];
    this.view.DontHave.active = friends.length === 0;
    this.fillList("ListView", friends, SimpleFriendItemController, (row, { briefPlayer = {} }, index) =>
      row.initData(index, briefPlayer, (id) => this.invite(id)),
    );
  }

  private invite(id: bigint): void {
    const party = models.CopyModel;
    const joined = this.ifOpen(() => party.matchList.length >= PARTY_PLACES && this.Close());
    party.inviteFriendReq(id, joined);
  }
}

export class ProxySimpleFriend extends proxyOf({
  view: SimpleFriendView,
  controller: SimpleFriendController,
  prefab: "uiprefab/SimpleFriendView",
}) {}
