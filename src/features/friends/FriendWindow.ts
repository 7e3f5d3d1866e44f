/*
 * Builds the friends window: four toggles, each opening a page in its own node, plus the close
 * buttons and two red dots. Turning a toggle on records its list in the model's selectType, and
 * selecting the tab has its content load its data.
 */
import { Button, models, Node, proxyOf, RedDef, Toggle, UIController, viewOf } from "../../game/kit.ts";
import {
  FriendAddContentController,
  FriendApplyAndBlackContentController,
  FriendListContentController,
} from "./FriendContents.ts";
import { FRIENDLISTTYPE } from "./FriendModel.ts";

export class FriendView extends viewOf("FriendView", {
  BtnMask: Button,
  BtnClose: Button,
  ToggleList: Toggle,
  ToggleAdd: Toggle,
  ToggleApply: Toggle,
  ToggleBlackList: Toggle,
  list_redDot: Node,
  apply_redDot: Node,
  friendList: Node,
  addList: Node,
  applyList: Node,
  blackList: Node,
}) {}

/**
 * The last two tabs share a controller class and differ in list and node. Search has no tab here.
 */
const tabs = [
  ["ToggleList", FRIENDLISTTYPE.FRIEND, "friendList", FriendListContentController],
  ["ToggleAdd", FRIENDLISTTYPE.RECOMMEND, "addList", FriendAddContentController],
  ["ToggleApply", FRIENDLISTTYPE.APPLY, "applyList", FriendApplyAndBlackContentController],
  ["ToggleBlackList", FRIENDLISTTYPE.BLACKLIST, "blackList", FriendApplyAndBlackContentController],
] as const;

export class FriendController extends UIController<FriendView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("BtnClose", "Close");
    this.redMark("list_redDot", RedDef.Red_Friend_Coin);
    this.redMark("apply_redDot", RedDef.Red_Friend_Apply);
    for (const [toggle, list, node, page] of tabs) {
      this.whenToggled(toggle, (on) => {
        // Turning off is ignored, since the toggle that goes on sets its own list.
        if (on) models.FriendModel.selectType = list;
      });
      this.addTab<InstanceType<typeof page>>(toggle, { node, page, onSelect: (content) => content.initData() });
    }
    // Comes after the loop, because a tab must be added before it can be selected.
    this.selectTab("ToggleList");
  }
}

export class ProxyFriend extends proxyOf({
  view: FriendView,
  controller: FriendController,
  prefab: "uiprefab/FriendView",
}) {}
