// What the windows share in which one picks a friend, for a party or for help.

import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../framework/mvc/viewOf.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { say } from "../../framework/text/say.ts";
import type { BriefPlayerResult } from "../../net/messages/index.ts";
import { AvatarFrameController } from "./looks/AvatarFrame.ts";

/**
 * Spread or passed into a row's view, these are the fields that initData below fills.
 */
export const friendRowFields = {
  RankingLabel: Label,
  avatarFrame: Node,
  nameLabel: Label,
  powerLabel: Label,
  sureButton: Button,
};

/**
 * Base of the rows that offer a friend. The tap is registered once, while initData may fill the
 * row again and again with another friend.
 */
export abstract class FriendPickRow extends UIController<BaseView & BoundFields<typeof friendRowFields>> {
  protected friendId = 0n;
  private sureCallback: ((id: bigint) => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Reads both fields at the moment of the tap, so a refilled row answers for its newest friend.
    // Before the first initData there is no callback and a tap does nothing.
    this.tap("sureButton", () => this.sureCallback?.(this.friendId));
  }

  initData(index: number, friend: BriefPlayerResult, sureCallback: (id: bigint) => void): void {
    const { view } = this;
    // Absent fields fall back to zero or an empty name, so a sparse record still draws.
    const { id = 0n, userName = "", playerLevel = 0, fightPower = 0n } = friend;
    this.friendId = id;
    this.sureCallback = sureCallback;
    // The index counts from 0, the shown rank from 1.
    view.RankingLabel.string = String(index + 1);
    view.nameLabel.string = `${userName}  Lv.${playerLevel}`;
    view.powerLabel.string = say("战力：%s", StringUtil.numberToThousand(Number(fightPower)));
    this.nested("avatarFrame", AvatarFrameController).showPlayer(friend);
  }
}

export const friendPickerFields = {
  BtnMask: Button,
  BtnClose: Button,
  ListView: VirtualList,
  DontHave: Node,
};
