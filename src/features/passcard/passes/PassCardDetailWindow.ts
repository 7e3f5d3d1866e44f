/*
 * Shows a pass's grade, the time left and two tabs, and opens the page that belongs to the
 * selected tab. `updateView` sets the kind, redraws the header and selects a tab; the toggle's
 * listener then calls `showPage`, which closes one page and opens the other with the same kind.
 * When missions change, the header is redrawn and the tab is left alone.
 */
import {
  Button,
  DateHelper,
  isDotLit,
  Label,
  Node,
  ProgressBar,
  proxyOf,
  Sprite,
  say,
  VToggle,
  viewOf,
} from "../../../game/kit.ts";
import { bannerPath, emblemPath } from "../tracks.ts";
import { ProxyPassCardDetailReward } from "./PassCardDetailRewardPage.ts";
import { ProxyPassCardDetailTask } from "./PassCardDetailTaskPage.ts";
import { PassWindow } from "./PassWindow.ts";
import type { PassKind } from "./passes.ts";

export class PassCardDetailView extends viewOf("PassCardDetailView", {
  NextGrade: Label,
  taskCurProgressLabel: Label,
  taskProgress: ProgressBar,
  bannerSprite: Sprite,
  titleSprite: Sprite,
  rewardToggle: VToggle,
  rewardToggle_RedDot: Node,
  taskToggle: VToggle,
  taskToggle_RedDot: Node,
  CloseBtn: Button,
  RemainTime: Label,
}) {}

type Tab = "rewardToggle" | "taskToggle";

/**
 * The rest of the day is split into hours, that of the hour into minutes: 93780 seconds are 1 day,
 * 2 hours and 3 minutes. Seconds are dropped.
 */
function timeLeft(seconds: number): string {
  const { daySeconds: day, hourSeconds: hour, minuteSeconds: minute } = DateHelper;
  return say(
    "%s天%s时%s分",
    Math.floor(seconds / day),
    Math.floor((seconds % day) / hour),
    Math.floor((seconds % hour) / minute),
  );
}

/** A pass's grade and time. Each of its two tabs is a window of its own, which lies over this one. */
export class PassCardDetailController extends PassWindow<PassCardDetailView> {
  /**
   * The tab whose page was opened last; undefined lets `showPage` open a page whichever tab comes.
   */
  private lastTab: Tab | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("CloseBtn", "Close");
    this.whenToggled("rewardToggle", (selected) => selected && this.showPage("rewardToggle"));
    this.whenToggled("taskToggle", (selected) => selected && this.showPage("taskToggle"));
    this.hearPass("missionChanged", () => this.updateView(this.kind, true));
    // The pages are windows of their own, so closing this one has to take them along.
    this.onDispose(() => {
      ProxyPassCardDetailTask.Close();
      ProxyPassCardDetailReward.Close();
    });
  }

  /** `refreshOnly` keeps the selected tab. */
  updateView(kind: PassKind, refreshOnly = false): void {
    // Must come before `kind` is overwritten. Otherwise `showPage` would take the tab for
    // unchanged, and the page would go on showing the other pass.
    if (kind !== this.kind) this.lastTab = undefined;
    this.kind = kind;
    const { traits, activity } = this.pass;
    this.setPicture("bannerSprite", bannerPath(traits.picture));
    this.setPicture("titleSprite", emblemPath(traits.picture));
    this.showGrade();
    this.showCountdown("RemainTime", activity?.endTime, { format: timeLeft, round: Math.ceil });
    this.redMark("rewardToggle_RedDot", traits.red.rewardTab);
    this.redMark("taskToggle_RedDot", traits.red.taskTab);
    if (refreshOnly) return;
    // Rewards come first; the task tab is chosen just when it alone of the two has a dot.
    this.selectTab(isDotLit(traits.red.taskTab) && !isDotLit(traits.red.rewardTab) ? "taskToggle" : "rewardToggle");
  }

  private showGrade(): void {
    const { grade, grades, topGrade, record } = this.pass;
    const { NextGrade, taskCurProgressLabel, taskProgress } = this.view;
    // At the top grade there is no next row, so the label falls back to `topGrade` and the bar is
    // full. Below it, 70 experience of 100 give 0.7; a next row that needs 0 also fills the bar
    // instead of being divided by.
    const next = grades.find((row) => row.grade === grade + 1);
    const exp = record?.exp ?? 0;
    NextGrade.string = `${next?.grade ?? topGrade}`;
    taskCurProgressLabel.string = next ? `${exp}/${next.exp}` : say("已满级");
    taskProgress.progress = next?.exp ? exp / next.exp : 1;
  }

  private showPage(tab: Tab): void {
    if (tab === this.lastTab) return;
    this.lastTab = tab;
    // Reads `kind` when the page calls back, so a pass chosen in the meantime is the one shown.
    const show = (page: { updateView(kind: PassKind): void }): void => page.updateView(this.kind);
    if (tab === "rewardToggle") {
      ProxyPassCardDetailTask.Close();
      ProxyPassCardDetailReward.Open(show);
    } else {
      ProxyPassCardDetailReward.Close();
      ProxyPassCardDetailTask.Open(show);
    }
  }
}

export class ProxyPassCardDetail extends proxyOf({
  view: PassCardDetailView,
  controller: PassCardDetailController,
  prefab: "uiprefab/PassCardDetailView",
}) {}
