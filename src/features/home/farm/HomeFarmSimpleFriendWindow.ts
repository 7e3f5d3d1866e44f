/*
 * Lets the player call a single friend to help against a thief. The list is filled by initData,
 * and choosing a friend sends a support link that names the land and closes the window. The
 * sending is kept apart in askForHelp, because the window with the thief's details uses it for the
 * family channel too.
 */
import { ChatChannel, ChatSupportKey, ChatSupportType } from "../../../config/openEnums.ts";
import { FriendPickRow, friendPickerFields, friendRowFields } from "../../../game/common/friendPicking.ts";
import { models, proxyOf, UIController, viewOf } from "../../../game/kit.ts";

/**
 * The land id travels as text under FARM_LAND. clickFromChatLink in HomeFarmModel reads the same
 * key and accepts plain digits only, so the two must change together.
 */
export function askForHelp(channel: ChatChannel, landId: number, friendId?: bigint): void {
  const params = new Map([[ChatSupportKey.FARM_LAND, `${landId}`]]);
  models.ChatModel.SendSupportLink(channel, ChatSupportType.HOME_FARM, params, friendId);
}

export class HomeFarmSimpleFriendItem extends viewOf("HomeFarmSimpleFriendItem", friendRowFields) {}

class HomeFarmSimpleFriendItemController extends FriendPickRow {
  static override readonly View = HomeFarmSimpleFriendItem;
}

export class HomeFarmSimpleFriendView extends viewOf("HomeFarmSimpleFriendView", friendPickerFields) {}

/** The friends, of whom one is asked to drive a thief off. */
export class HomeFarmSimpleFriendController extends UIController<HomeFarmSimpleFriendView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("BtnClose", "Close");
  }

  initData(landId: number, thiefId: bigint): void {
    // The thief may be a friend as well, and is left out of those who can be asked. A missing list
    // counts as empty.
    const friends = (models.FriendModel.GetBriefStatePlayerResultList() ?? []).filter(
      ({ briefPlayer }) => briefPlayer?.id !== thiefId,
    );
    const ask = (friendId: bigint): void => {
      askForHelp(ChatChannel.FRIEND, landId, friendId);
      this.Close();
    };
    // Judged after the thief is taken out, so a player whose only friend is the thief sees this
    // too.
    this.view.DontHave.active = friends.length === 0;
    this.fillList("ListView", friends, HomeFarmSimpleFriendItemController, (row, { briefPlayer = {} }, index) =>
      row.initData(index, briefPlayer, ask),
    );
  }
}

export class ProxyHomeFarmSimpleFriend extends proxyOf({
  view: HomeFarmSimpleFriendView,
  controller: HomeFarmSimpleFriendController,
  prefab: "uiprefab/HomeFarmSimpleFriendView",
}) {}
