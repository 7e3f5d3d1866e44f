/*
 * Fills one list row with a player's farm: name, level, avatar frame and the state of the loot. A
 * subclass supplies the view and, if it likes, the wording of the wait. The player kept by
 * initData is the one that a tap on the button visits, so a row that is filled anew leads to its
 * new player.
 */
import type { BaseView, BoundFields } from "../../../../framework/mvc/viewOf.ts";
import { AvatarFrameController } from "../../../../game/common/looks/AvatarFrame.ts";
import { Button, DateHelper, Label, models, Node, ResHelper, Sprite, say, UIController } from "../../../../game/kit.ts";
import type { BriefPlayerResult, HomeFarmPlayerDto } from "../../../../net/messages/index.ts";

export const farmRowFields = {
  avatarFrame: Node,
  nameLabel: Label,
  levelLabel: Label,
  goBtn: Button,
  vegetealNode: Node,
  vegetealSprite: Sprite,
  vegetealLabel: Label,
  countDownNode: Node,
  countDownLabel: Label,
} as const;

/** Another player's farm, and whether there is something to steal on it: now, later or not at all. */
export abstract class FarmRow<V extends BaseView & BoundFields<typeof farmRowFields>> extends UIController<V> {
  /** Says the time until a crop is ripe. */
  protected readonly waitText: string = "%s";
  private player: BriefPlayerResult = {};

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.goBtn, () => models.HomeFarmModel.visit(this.player));
  }

  initData({ briefStatePlayerResult, vegetealMatureTime = 0n }: HomeFarmPlayerDto): void {
    const { view } = this;
    this.player = briefStatePlayerResult?.briefPlayer ?? {};
    view.nameLabel.string = this.player.userName ?? "";
    view.levelLabel.string = say("LV.%s", this.player.playerLevel ?? 0);
    this.nested(view.avatarFrame, AvatarFrameController).onAvatarFrame(this.player.avatarFrameId);
    this.showLoot(Number(vegetealMatureTime));
  }

  /**
   * Zero, the default for a missing time, means nothing to steal. With ripeAt 5000 and the clock
   * at 3000 the countdown shows; from 5000 on vegetealNode takes its place, with the picture
   * "operate1".
   */
  private showLoot(ripeAt: number): void {
    const { view } = this;
    const waits = ripeAt > DateHelper.getTime();
    view.countDownNode.active = waits;
    view.vegetealNode.active = !waits;
    view.vegetealLabel.string = ripeAt ? say("可偷取") : say("不可偷取");
    this.setPicture(view.vegetealSprite, ResHelper.getHomeFarmAtlasPath(ripeAt ? "operate1" : "operate2"));
    this.showCountdown(view.countDownLabel, waits && ripeAt, {
      format: (seconds) => say(this.waitText, DateHelper.secondsFormatHoursOrMinutes(seconds)),
      // The same check runs again at the end, so the clock decides anew whether the countdown
      // gives way.
      onEnd: () => this.showLoot(ripeAt),
    });
  }
}
