/*
 * Lists the player's friends so that they can be invited into a copy's party. The window fills a
 * row for each friend and hands it a callback, which sends the invitation and closes the window
 * once the party is full. Who has joined is read from the copy model's `matchList` each time, by
 * the rows for their grey buttons and by the window for its closing, so neither keeps a state of
 * its own.
 */
import { FriendPickRow, friendPickerFields, friendRowFields } from "../../game/common/friendPicking.ts";
import { GameEvent, models, proxyOf, UIController, viewOf } from "../../game/kit.ts";
import type { BriefPlayerResult } from "../../net/messages/index.ts";

/** Beside the player. */
const PARTY_PLACES = 2;

export class SimpleFriendItem extends viewOf("SimpleFriendItem", friendRowFields) {}

/** Who has joined the party has a grey button. */
export class SimpleFriendItemController extends FriendPickRow {
  static override readonly View = SimpleFriendItem;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Somebody may join while the window is open, so each row looks again.
    this.hear(GameEvent.CopyMatchSuccess, this.showMembership);
  }

  override initData(index: number, friend: BriefPlayerResult, sureCallback: (id: bigint) => void): void {
    // First the friend, then his membership, which is looked up by `friendId`.
    super.initData(index, friend, sureCallback);
    this.showMembership();
  }

  private showMembership(): void {
    const { matchList } = models.CopyModel;
    const hasJoined = matchList.some(({ battlePlayer }) => battlePlayer?.briefPlayer?.id === this.friendId);
    // Set both ways, so a row that is used again for another friend loses the old grey.
    this.setGray("sureButton", hasJoined);
  }
}

export class SimpleFriendView extends viewOf("SimpleFriendView", friendPickerFields) {}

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
    // With one of the two places taken the window stays, for a second invitation; with both taken
    // it closes.
    const joined = this.ifOpen(() => party.matchList.length >= PARTY_PLACES && this.Close());
    party.inviteFriendReq(id, joined);
  }
}

export class ProxySimpleFriend extends proxyOf({
  view: SimpleFriendView,
  controller: SimpleFriendController,
  prefab: "uiprefab/SimpleFriendView",
}) {}
