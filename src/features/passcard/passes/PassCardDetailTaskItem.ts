/*
 * Draws one mission row of a pass and lets the player claim it. `updateItem` gets the row from the
 * task page, derives progress and state from the server's entry and keeps a finished mission in
 * `finished`, which both the claim button and the red dot read. The dot is also worked out again
 * when the red dots change, between two calls of `updateItem`.
 */
import { targetOf } from "../../../game/activities/plans.ts";
import {
  Button,
  DateHelper,
  GameEvent,
  isDotLit,
  Label,
  models,
  Node,
  ProgressBar,
  Sprite,
  say,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { MissionItemDto } from "../../../net/messages/index.ts";
import type { MissionRow, Pass } from "./Pass.ts";
import type { PassKind } from "./passes.ts";

export const lockText = ({ traits }: Pass): string => say("购买%s时自动激活", say(traits.specialTitle));

export class PassCardDetailTaskItem extends viewOf("PassCardDetailTaskItem", {
  TaskName: Label,
  TaskDesc: Label,
  TaskProgress: ProgressBar,
  ProgressLabel: Label,
  RemainTimeLabel: Label,
  borderSprite: Sprite,
  iconSprite: Sprite,
  countLabel: Label,
  CompleteMaskBtn: Button,
  TaskRewardNumLabel: Label,
  ExtraMaskNode: Node,
  LockDescLabel: Label,
  RedDot: Node,
  HasGetRewardNode: Node,
}) {}

/** One of the day's missions of a pass. */
export class PassCardDetailTaskItemController extends UIController<PassCardDetailTaskItem> {
  static override readonly View = PassCardDetailTaskItem;
  /** While the row's mission is done and not claimed. */
  private finished: { readonly pass: Pass; readonly missionId: number } | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("CompleteMaskBtn", () => this.finished?.pass.claimMission(this.finished.missionId));
    this.hear(GameEvent.OnRedDotNumUpdate, this.showDot);
  }

  updateItem(row: MissionRow, bought: boolean, entry: MissionItemDto | undefined, kind: PassKind): void {
    const { view } = this;
    const pass = models.PassCardDetailModel.passOf(kind);
    // Without an entry the status stays undefined and the count 0, so a mission with target 5
    // shows 0/5 and neither the claim button nor the claimed mark.
    const { status, count = 0n, missionId = row.id } = entry ?? {};
    // `asIntN` reads the low 32 bits as a signed number: 5n gives 5, 4294967295n gives -1.
    const [progress, target] = [Number(BigInt.asIntN(32, count)), targetOf(row.logicParam)];
    const locked = row.specific && !bought;
    // Set for a locked mission too, whose button is hidden below. In other states it is cleared,
    // so a cell filled with a new row can't claim the former one.
    this.finished = status === "FINISH" ? { pass, missionId } : undefined;
    view.TaskDesc.string = texts.fill(row.descId, target);
    view.ProgressLabel.string = `${progress}/${target}`;
    // A target of 0 would make this a division by zero.
    view.TaskProgress.progress = target > 0 ? progress / target : 0;
    view.TaskRewardNumLabel.string = `X${row.exp}`;
    view.countLabel.string = `${row.exp}`;
    view.LockDescLabel.string = lockText(pass);
    view.ExtraMaskNode.active = locked;
    view.CompleteMaskBtn.node.active = !locked && status === "FINISH";
    view.HasGetRewardNode.active = !locked && status === "REWARD";
    this.countToMidnight();
    this.showDot();
  }

  private countToMidnight(): void {
    this.showCountdown("RemainTimeLabel", DateHelper.getNextDayZeroTime(), {
      format: (seconds) => say("剩余时间：%s", DateHelper.secondsFormatHoursOrMinutes(seconds)),
      // At midnight the next zero hour is asked for anew, so the label goes on with the new day.
      onEnd: () => this.countToMidnight(),
    });
  }

  private showDot(): void {
    const { pass, missionId = 0 } = this.finished ?? {};
    this.view.RedDot.active = pass !== undefined && isDotLit(pass.traits.red.task) && pass.mayClaim(missionId);
  }
}
