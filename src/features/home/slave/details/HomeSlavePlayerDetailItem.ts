/*
 * Draws one retainer's row in a details list, with name, stage and avatar. For the player's own
 * retainers it adds a countdown to the end of service, reported to the model when it runs out, and
 * a release button that asks before it sends the request.
 */
import { AvatarFrameController } from "../../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  globalParam,
  Label,
  models,
  Node,
  ProxyTips,
  say,
  TipsManager,
  UIController,
  viewOf,
} from "../../../../game/kit.ts";
import type { HomeSlaveBriefPlayerDto } from "../../../../net/messages/index.ts";
import { HOUR, stageText } from "../playerEntry.ts";

export class HomeSlavePlayerDetailItem extends viewOf("HomeSlavePlayerDetailItem", {
  releaseTimeBg: Node,
  avatarFrame: Node,
  releaseTimeLabel: Label,
  playerNameLabel: Label,
  tollgateLabel: Label,
  releaseBtn: Button,
}) {}

/** A retainer in the details. The player's own can be released, and show when they go by themselves. */
export class HomeSlavePlayerDetailItemController extends UIController<HomeSlavePlayerDetailItem> {
  static override readonly View = HomeSlavePlayerDetailItem;
  private playerId: bigint | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("releaseBtn", () => this.askToRelease());
  }

  /**
   * Sets every field on each call, the visibility included, so that a row filled a second time
   * keeps nothing of the retainer before.
   */
  initData({ briefPlayer, cfgId, arrestTime }: HomeSlaveBriefPlayerDto, isOwn: boolean): void {
    const { view } = this;
    this.playerId = briefPlayer?.id;
    this.nested(view.avatarFrame, AvatarFrameController).showPlayer(briefPlayer);
    view.playerNameLabel.string = briefPlayer?.userName ?? "";
    view.tollgateLabel.string = stageText(cfgId);
    view.releaseBtn.node.active = view.releaseTimeBg.active = isOwn;
    // Milliseconds: a limit of 24 hours adds 86,400,000 to the time of capture. The bigint has to
    // be converted, since it cannot be added to a number.
    const deadline = Number(arrestTime ?? 0n) + globalParam().homeSlaveAutoRelease * HOUR;
    // Holds the id and deadline of this call, not the field, which a later call may change.
    const onEnd = (): void => models.HomeSlaveModel.serviceEnded(briefPlayer?.id, deadline);
    // For another player's retainers the value is false instead of a deadline.
    this.showCountdown("releaseTimeLabel", isOwn && deadline, { onEnd });
  }

  private askToRelease(): void {
    // Taken before the question opens, so the answer concerns the retainer asked about even if the
    // row is filled anew meanwhile.
    const { playerId } = this;
    if (!playerId) return;
    ProxyTips.Ask(say("是否确认释放该随从"), () =>
      models.HomeSlaveModel.releaseReq(playerId, () => TipsManager.toast(say("成功释放随从"))),
    );
  }
}
