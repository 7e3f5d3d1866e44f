/*
 * Shows what a stretch of power saving has brought: the tollgates at its start and now, the time
 * passed, the income rates side by side and the summed first-pass rewards. On showing, the
 * controller takes the start from `PowerSavingModel` and the present tollgate from
 * `playerProgress`, then fills both lists. The model is reached through `models` and not imported,
 * since it imports this window's proxy itself.
 */
import { DataCache } from "../../config/DataCache.ts";
import type { Tollgate } from "../../config/records/stages.ts";
import { Color } from "../../engine/base/Color.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { UITweenType } from "../../framework/mvc/BaseController.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { say } from "../../framework/text/say.ts";
import { DateHelper } from "../../framework/time/DateHelper.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import type { ItemAmount } from "../common/itemAmounts.ts";
import { PlayerHelper } from "../common/PlayerHelper.ts";
import { PropItem2Controller } from "../common/PropItem.ts";
import { playerProgress } from "../gate/openConditions.ts";

type Income = Tollgate["hookOnl"][number];

const FURTHER = "#ffed88";
const SAME = "#FFFDFD";
/**
 * From this interval on the rate is given per hour: interval 120 with 5 items makes 120 / 60 * 5 =
 * "10/h", whereas interval 30 with 2 items puts 60 into the per-minute text.
 */
const HOUR = 60;

/** The interval, in minutes, multiplies: that is how the table means it here. */
export const incomeRate = ({ interval, item }: Income): string =>
  interval >= HOUR ? `${(interval / HOUR) * Number(item.itemCount)}/h` : say("%s/m", interval * Number(item.itemCount));

/** The first-pass rewards from one tollgate up to another, summed. An item that comes again moves to the end. */
export function rewardsBetween(start: Tollgate, now: Tollgate): ItemAmount[] {
  const sums = new Map<number, bigint>();
  // The start counts and the end doesn't: from 3 by way of 4 to 5, the rewards of 3 and 4 are
  // summed. The walk relies on ids that rise along `next`, and it also stops where `next` has no
  // row. If the start isn't below the end, the result is empty.
  let passed: Tollgate | undefined = start;
  for (; passed && passed.id < now.id; passed = DataCache.tables.TbTollgate.get(passed.next)) {
    for (const { itemId, itemCount } of passed.firstRd) {
      // `BigInt` throws on a fraction, so the counts in the table must be whole.
      const sum = (sums.get(itemId) ?? 0n) + BigInt(itemCount);
      // A `Map` keeps a key's old place when it is set again, so only deleting it first moves the
      // item to the end. Items 1, 2 and 1 again come out as 2, 1.
      sums.delete(itemId);
      sums.set(itemId, sum);
    }
  }
  return [...sums].map(([itemId, itemCount]) => ({ itemId, itemCount }));
}

export class PowerSavingIncome extends viewOf("PowerSavingIncome", {
  lastIcon: Sprite,
  lastSpeedLabel: Label,
  icon: Sprite,
  speedLabel: Label,
}) {}

/**
 * One row of the income list: the same place in both tollgates' `hookOnl`, before on one side and
 * now on the other.
 */
class PowerSavingIncomeController extends UIController<PowerSavingIncome> {
  static override readonly View = PowerSavingIncome;

  setData(before: Income, now: Income): void {
    this.showSide(this.view.lastIcon, this.view.lastSpeedLabel, before);
    this.showSide(this.view.icon, this.view.speedLabel, now);
  }

  private showSide(icon: Sprite, rate: Label, income: Income): void {
    this.setPicture(icon, DataCache.tables.TbGeneralItem.get(income.item.itemId)?.icon);
    rate.string = incomeRate(income);
  }
}

export class PowerSavingResultView extends viewOf("PowerSavingResultView", {
  maskNode: Node,
  closeBtn: Button,
  RoundNode: Node,
  LastRoundName: Label,
  RoundName: Label,
  tipsNode: Node,
  IncomeLabel: Label,
  listView_award: VirtualList,
  listView_income: VirtualList,
}) {}

/** How far the hero has come while nobody watched. */
export class PowerSavingResultController extends UIController<PowerSavingResultView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("maskNode", "Close");
    this.tap("closeBtn", "Close");
  }

  override OnStartShow(): void {
    const model = models.PowerSavingModel;
    const start = DataCache.tables.TbTollgate.get(model.GetLastTollgateId());
    const now = DataCache.tables.TbTollgate.get(playerProgress.getHookTollgateId());
    // Without a row for either tollgate nothing is filled in, and the view stays as it was.
    if (!start || !now) return;
    const { LastRoundName, RoundName, IncomeLabel, tipsNode, listView_award } = this.view;
    // Decides the colour of the name as well as whether rewards or the tip appear. It compares
    // ids, so an equal or lower tollgate counts as no progress.
    const further = now.id > start.id;
    LastRoundName.string = PlayerHelper.getTollgateName(start);
    RoundName.string = PlayerHelper.getTollgateName(now);
    RoundName.color = Color.hex(further ? FURTHER : SAME);
    // Measured anew on showing, so it can be slightly more than what the model compared on
    // closing.
    IncomeLabel.string = DateHelper.secondsFormatBriefTime(model.GetSecondsTime(), true);
    // Rows pair the incomes by index, so the shorter list sets their number. With 2 before and 3
    // now, two rows appear and the third income is left out; this also keeps both lookups below
    // within range.
    const incomes = Math.min(start.hookOnl.length, now.hookOnl.length);
    this.fillList("listView_income", incomes, PowerSavingIncomeController, (row, index) =>
      row.setData(start.hookOnl[index]!, now.hookOnl[index]!),
    );
    // Exactly one of the two is active, so the reward list needs filling only when there has been
    // progress.
    tipsNode.active = !further;
    listView_award.node.active = further;
    if (further) this.fillList("listView_award", rewardsBetween(start, now), PropItem2Controller, showReward);
  }
}

function showReward(cell: PropItem2Controller, reward: ItemAmount): void {
  cell.onSetData(reward);
  cell.glowIfPrecious();
}

/**
 * `PowerSavingModel.ClosePowerSavingView` opens the window through this proxy, and the controller
 * fetches its own data, so nothing is passed along.
 */
export class ProxyPowerSavingResult extends proxyOf({
  view: PowerSavingResultView,
  controller: PowerSavingResultController,
  prefab: "uiprefab/PowerSavingResultView",
  tween: UITweenType.scale,
  isOutcome: true,
}) {}
