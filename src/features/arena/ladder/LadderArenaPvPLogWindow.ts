/*
 * Lists the player's ladder fights in a pop-up, asked from the server when it opens. The answer is
 * sorted by time and handed to the list, where a row shows the result, who attacked, the time, and
 * two sides built by the same small controller: the player and the opponent. Nothing is kept
 * between openings, and an answer that comes after the window has closed is dropped.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  DateHelper,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { LadderArenaRecordInfo } from "../../../net/messages/arena.ts";

export class LadderLogSide extends viewOf("LadderLogSide", {
  avatarFrame: Node,
  nameLabel: Label,
  Layout: Node,
  scoreLabel: Label,
  addIcon: Sprite,
}) {}

class LadderLogSideController extends UIController<LadderLogSide> {
  static override readonly View = LadderLogSide;

  /**
   * A change of 0 hides the whole score layout, so the text and the arrow set below don't matter
   * then. Otherwise 12 gives "+12" with the up icon, and -7 gives "-7" with the down icon, the
   * minus coming from the number itself.
   */
  setData(name = "", change = 0): void {
    const { view } = this;
    view.nameLabel.string = name;
    view.Layout.active = change !== 0;
    view.scoreLabel.string = change > 0 ? `+${change}` : String(change);
    this.setPicture("addIcon", `uiatlas/atlas_common/${change > 0 ? "icon_up" : "icon_down"}`);
  }
}

export class LadderLogItem extends viewOf("LadderLogItem", {
  winSprite: Sprite,
  atkSprite: Sprite,
  timeLabel: Label,
  selfNode: Node,
  otherNode: Node,
}) {}

class LadderLogItemController extends UIController<LadderLogItem> {
  static override readonly View = LadderLogItem;

  /**
   * The flag is read from the player's side: when it is set, he was the one challenged and gets
   * the defence icon. A record without a time is formatted as timestamp 0.
   */
  setData({
    target,
    win,
    challengeFlag: defended,
    changeScore,
    targetChangeScore,
    createTime = 0n,
  }: LadderArenaRecordInfo): void {
    this.setPicture("winSprite", ResHelper.getLadderArenaAtlasPath(win ? "icon_win" : "icon_fail"));
    this.setPicture("atkSprite", ResHelper.getLadderArenaAtlasPath(defended ? "icon_def" : "icon_atk"));
    this.view.timeLabel.string = DateHelper.formatFromTimestamp(Number(createTime), "yyyy/MM/dd  hh:mm:ss");

    // The player's name comes from the login data, as the record describes just the opponent. His
    // avatar frame is likewise given no player, while the other side's is.
    const own = this.nested("selfNode", LadderLogSideController);
    own.setData(models.LoginModel.userName, changeScore);
    own.nested("avatarFrame", AvatarFrameController);
    const other = this.nested("otherNode", LadderLogSideController);
    other.setData(target?.userName, targetChangeScore);
    other.nested(other.view.avatarFrame, AvatarFrameController).showPlayer(target);
  }
}

export class LadderArenaPvPLogView extends viewOf("LadderArenaPvPLogView", {
  mask: Node,
  closeBtn: Button,
  noNode: Node,
  list_view: VirtualList,
}) {}

/** The player's last fights on the ladder, the newest first. */
export class LadderArenaPvPLogController extends UIController<LadderArenaPvPLogView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    this.askUntilAnswered(() =>
      models.LadderArenaModel.C2SLadderArenaRecord(this.ifOpen(({ infoList = [] }) => this.draw(infoList))),
    );
  }

  private draw(fights: readonly LadderArenaRecordInfo[]): void {
    // Sorting works in place, hence the copy of the answer's list. The times are bigints, but a
    // comparator has to return a number, so the difference is converted: for times 5n and 8n it is
    // 3, which puts the later fight first.
    const sorted = [...fights].sort((a, b) => Number((b.createTime ?? 0n) - (a.createTime ?? 0n)));
    this.fillList("list_view", sorted, LadderLogItemController, (row, fight) => row.setData(fight));
    // An answer without a list counts as an empty one, and the node for "no fights" appears.
    this.view.noNode.active = sorted.length === 0;
  }
}

export class ProxyLadderArenaPvPLog extends proxyOf({
  view: LadderArenaPvPLogView,
  controller: LadderArenaPvPLogController,
  prefab: "uiprefab/ladderArena/LadderArenaPvPLogView",
}) {}
