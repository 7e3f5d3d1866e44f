/*
 * Fits the shared fund window to the ladder's fund. terms tells the base class where need,
 * purchase, sale and claims are found in ArenaCrossFundModel, and draw adds the countdown to the
 * end of the activity.
 */
import type { FundCrossArenaReward } from "../../../config/records/arena.ts";
import { DateHelper, GeneralItemId, globalParam, Label, models, proxyOf, texts, viewOf } from "../../../game/kit.ts";
import { ENDED } from "../arenaTexts.ts";
import { type FundTerms, PointsFundWindow, pointsFundFields } from "./PointsFundWindow.ts";

export class ArenaCrossFundView extends viewOf("ArenaCrossFundView", { ...pointsFundFields, timeLabel: Label }) {}

export class ArenaCrossFundController extends PointsFundWindow<ArenaCrossFundView, FundCrossArenaReward> {
  private readonly model = models.ArenaCrossFundModel;
  /**
   * Fields are set in the order they are written, so model must stay above: terms reads it at
   * once.
   */
  protected readonly terms: FundTerms<FundCrossArenaReward> = {
    model: this.model,
    pointsId: GeneralItemId.KNIGHT_POINTS,
    box: { size: globalParam().fundCrossArenaOverflowScore, rewards: globalParam().fundCrossArenaOverflowReward },
    needOf: ({ need }) => need,
    // One bought step is enough to count as bought, though further steps may still be on sale.
    isBought: () => Boolean(this.model.fundDto?.buyIds?.length),
    // Asked anew at each call, so after a purchase it gives the next step, or undefined if its day
    // hasn't come.
    onSale: () => {
      const step = this.model.stepOnSale;
      return step && { goodsId: step.goodsId, titleId: step.languageId };
    },
    claim: (id, isBase) =>
      isBase ? this.model.C2SArenaCrossFundBaseReceive(id) : this.model.C2SArenaCrossFundExtraReceive(id),
    claimAll: () => this.model.C2SArenaCrossFundAllReceive(),
    claimBoxes: () => this.model.C2SArenaCrossFundOverflowReceive(),
  };

  protected override draw(): void {
    const { activity } = this.model;
    // The activity may be gone while the window is open. The last content then stays, and the
    // countdown isn't started without an end.
    if (!activity) return;
    super.draw();
    this.showCountdown("timeLabel", activity.endTime ?? 0, {
      format: (seconds) => DateHelper.secondsFormatDayHourMinuteText(seconds),
      endText: texts.get(ENDED),
    });
  }
}

export class ProxyArenaCrossFund extends proxyOf({
  view: ArenaCrossFundView,
  controller: ArenaCrossFundController,
  prefab: "uiprefab/ArenaCrossFundView",
}) {}
