/*
 * Lays out the month's sign-in: a header with the period, counts and price, the calendar, and the
 * rewards for signed days. All of it is read from the welfare model on each update, and the page
 * keeps no copy. The cells send the requests; their answers set the model's sign-in information,
 * which dispatches SignUpdate and so brings the page back to UpdateView.
 */
import { ProxyTips2 } from "../../framework/dialogs/Tips2.ts";
import {
  Button,
  DataCache,
  DateHelper,
  GameEvent,
  Label,
  models,
  ProgressBar,
  Sprite,
  say,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { WelfareSignDailyItemController } from "./WelfareSignDailyItem.ts";
import { WelfareSignDailyRewardItemController } from "./WelfareSignDailyRewardItem.ts";

const Text = { period: 900006000, reSigned: 900006001, complete: 900006003, rules: 900006010 } as const;

export class WelfareSignPage extends viewOf("WelfareSignPage", {
  mouthLabel: Label,
  openTimeLabel: Label,
  tipsBtn: Button,
  reSignDayLabel: Label,
  reSignCostSprite: Sprite,
  reSignCostLabel: Label,
  signScrollView: VirtualList,
  daySignLabel: Label,
  dayMaxLabel: Label,
  activePbar: ProgressBar,
  daysScrollView: VirtualList,
}) {}

/** The rewards for 3, 6, 10, 20 and all days stand at even distances, so each stretch of the bar has its own pace. */
export function barProgress(signed: number, monthDays: number): number {
  // The only stretch that uses the length of the month: 3 signed days of 30 give 0.1, where the
  // next stretch begins.
  if (signed <= 3) return signed / monthDays;
  // From 0.1 to 0.33 over three days.
  if (signed <= 6) return 0.1 + (0.23 * (signed - 3)) / 3;
  // From 0.33 to 0.55 over four days: 8 signed days give 0.33 + 0.22 * 2 / 4 = 0.44.
  if (signed <= 10) return 0.33 + (0.22 * (signed - 6)) / 4;
  // From 0.55 to 0.77 over ten days: 15 signed days give 0.66.
  if (signed <= 20) return 0.55 + (0.22 * (signed - 10)) / 10;
  // 25 signed days give 0.77 + 0.115 = 0.885, and 30 fill the bar.
  return 0.77 + (0.23 * (signed - 20)) / 10;
}

/** The calendar of the server's month, and the rewards for the days that are signed. */
export class WelfareSignPageController extends UIController<WelfareSignPage> {
  static override readonly View = WelfareSignPage;
  static readonly ViewPath = "welfare/WelfareSignPage";
  private readonly model = models.WelfareModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("tipsBtn", () => ProxyTips2.OpenWithData({ contentText: texts.get(Text.rules), sureCallBack: () => {} }));
    this.hear(GameEvent.SignUpdate, this.UpdateView);
  }

  /**
   * Both lists are filled again, since one signed day can change its calendar cell and also make a
   * reward claimable.
   */
  UpdateView(): void {
    this.showHeader();
    const rewards = DataCache.tables.TbSignDaysReward.getDataList();
    this.fillList("signScrollView", this.model.calendar, WelfareSignDailyItemController, (cell, row) =>
      cell.onInitView(row),
    );
    this.fillList("daysScrollView", rewards, WelfareSignDailyRewardItemController, (cell, row) => cell.onInitView(row));
  }

  private showHeader(): void {
    const { view, model } = this;
    const [year, month, days] = [DateHelper.getYear(), DateHelper.getMonth(), DateHelper.getMonthDays()];
    view.mouthLabel.string = String(month);
    // For a May this ends in the form year.5.1-year.5.31.
    view.openTimeLabel.string = texts.get(Text.period) + say("%s.%s.1-%s.%s.%s", year, month, year, month, days);
    view.daySignLabel.string = String(model.signedDays);
    view.dayMaxLabel.string = `/${days}`;
    // Counts the days that have a record, signed or not. Once there are as many as the month has
    // days, the text for a complete month replaces the number of days made up.
    view.reSignDayLabel.string =
      model.signDays.size >= days ? texts.get(Text.complete) : `${texts.get(Text.reSigned)}${model.usedResignTimes}`;
    view.reSignCostLabel.string = String(model.reSignCost);
    view.activePbar.progress = barProgress(model.signedDays, days);
  }
}
