import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import { Button, DateHelper, Label, models, Node, UIController } from "../../../game/kit.ts";
import type { BriefPlayerResult } from "../../../net/messages/index.ts";

/** Plain labels: the lines hold names that players have typed. */
export const logRowFields = {
  avatarFrame: Node,
  nameLabel: Label,
  descLabel: Label,
  timeLabel: Label,
  goBtn: Button,
} as const;

interface LogEntry {
  /** 0 when it concerns nobody else. */
  readonly targetPlayerId?: bigint;
  readonly time?: bigint;
  readonly content?: string;
}

/** What happened, with whom and when, and the way to that player's place. */
export abstract class HomeLogRow extends UIController<BaseView & BoundFields<typeof logRowFields>> {
  private other: BriefPlayerResult | undefined;

  /** The heading for another player, or for the own place. */
  protected abstract titleOf(other: BriefPlayerResult | undefined): string;
  protected abstract visit(other: BriefPlayerResult): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("goBtn", () => this.other && this.visit(this.other));
  }

  /** A player of whom the answer has no record gets no name, and can't be visited. */
  initData({ targetPlayerId, time, content = "" }: LogEntry, player: BriefPlayerResult | undefined): void {
    const { view } = this;
    this.other = targetPlayerId ? player : undefined;
    const head = this.nested("avatarFrame", AvatarFrameController);
    if (targetPlayerId) head.onAvatarFrame(player?.avatarFrameId);
    else head.onAvatarFrame();
    view.nameLabel.string = targetPlayerId && !player ? "" : this.titleOf(this.other);
    view.goBtn.node.active = this.other !== undefined;
    view.timeLabel.string = DateHelper.timeAgo(time);
    view.descLabel.string = models.ChatModel.getSystemTextContent(content);
  }
}
