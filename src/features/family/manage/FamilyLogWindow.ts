/*
 * Shows the family's history in two tabs that share one list. Opening selects the member tab, and
 * a selected tab goes through choose. The event log is drawn at once from the model, while the
 * member log is requested and drawn when its answer comes. Both end in updateView, which sorts and
 * fills the list.
 */
import {
  Button,
  DateHelper,
  Label,
  models,
  Node,
  proxyOf,
  say,
  Toggle,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { FamilyMemberLogResult as Entry } from "../../../net/messages/family.ts";
import { jobName } from "../familyTexts.ts";

/**
 * An entry without a kind reads as a joining, and a kind not handled here gives an empty line.
 */
function lineOf({ memberLogEnum: kind = "JOIN", targetName = "", optName = "", jobTitleId }: Entry): string {
  if (kind === "JOIN") return say("%s加入家族", targetName);
  if (kind === "LEAVE") return say("%s离开家族", targetName);
  return kind === "JOB_TITLE" ? say("%s将%s任命为%s", optName, targetName, jobName(jobTitleId)) : "";
}

export class FamilyLogItem extends viewOf("FamilyLogItem", { flagIcon: Node, timeLabel: Label, logLabel: Label }) {}

class FamilyLogItemController extends UIController<FamilyLogItem> {
  static override readonly View = FamilyLogItem;

  updateItem(entry: Entry): void {
    this.view.logLabel.string = lineOf(entry);
    this.view.timeLabel.string = DateHelper.timeAgo(entry.time);
    this.view.flagIcon.active = entry.ifNew === 1;
  }
}

export class FamilyLogView extends viewOf("FamilyLogView", {
  closeBtn: Button,
  eventToggle: Toggle,
  memberToggle: Toggle,
  contentParent: VirtualList,
  tipsLabel: Label,
}) {}

export class FamilyLogController extends UIController<FamilyLogView> {
  /**
   * The tab whose log is wanted; it drops repeated choices and answers that come too late.
   */
  private lastSelectToggle: "eventToggle" | "memberToggle" | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("closeBtn", "Close");
    for (const tab of ["eventToggle", "memberToggle"] as const) this.addTab(tab, { onSelect: () => this.choose(tab) });
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.selectTab("memberToggle");
  }

  private choose(tab: typeof this.lastSelectToggle): void {
    if (tab === this.lastSelectToggle) return;
    this.lastSelectToggle = tab;
    const model = models.FamilyModel;
    if (tab === "eventToggle") return this.updateView(model.familyData.familyEventLogList);
    this.askUntilAnswered(() =>
      model.C2SFamilyMemberLog(
        this.ifOpen(() => {
          // The player may have changed to the events while the request was under way, and the
          // late answer would put the member log under the wrong tab.
          if (this.lastSelectToggle === tab) this.updateView(model.familyData.familyMemberLogList);
        }),
      ),
    );
  }

  private updateView(log: readonly Entry[]): void {
    // Sorts a copy, since sort works in place and the list belongs to the model. The times are
    // bigints, while sort wants a number: for 500n and 300n the result is -200, which puts 500n
    // first. An entry without a time counts as 0 and goes behind the dated ones.
    const newestFirst = [...log].sort((a, b) => Number((b.time ?? 0n) - (a.time ?? 0n)));
    this.fillList("contentParent", newestFirst, FamilyLogItemController, (row, entry) => row.updateItem(entry));
    this.view.tipsLabel.node.active = log.length === 0;
  }
}

export class ProxyFamilyLog extends proxyOf({
  view: FamilyLogView,
  controller: FamilyLogController,
  prefab: "uiprefab/Family/FamilyLogView",
}) {}
