/*
 * Lists the gachapon's rewards in groups, with the chance of each group and the stock of its
 * limited rewards. The window fills one block per group, each block fills a list from the config
 * rows of its kinds, and each cell draws a single row. Rates, rows and remaining counts are all
 * read from LuckyGachaponModel while the window is being filled.
 */
import { LuckyGachaponEnum as Kind } from "../../../config/openEnums.ts";
import type { LuckyGachaponReward } from "../../../config/records/lottery.ts";
import {
  Button,
  Color,
  Label,
  models,
  Node,
  NumberHelper,
  PropItemController,
  proxyOf,
  say,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { isLimited } from "./LuckyGachaponModel.ts";

const USED_UP = Color.hex("#C84625");
const LEFT = Color.hex("#614937");

interface Group {
  readonly title: string;
  readonly kinds: readonly Kind[];
}

/**
 * Blocks appear in this order. A kind that stands in no group is neither listed nor counted in a
 * rate, so a new kind has to be added here.
 */
const groups: readonly Group[] = [
  { title: "限量奖励", kinds: [Kind.LIMIT_COUNT, Kind.LIMIT_COUNT_1] },
  { title: "珍稀奖励", kinds: [Kind.RARE] },
  { title: "普通奖励", kinds: [Kind.NORMAL] },
];

/**
 * Keeps the order of the config within a group.
 */
const rowsOf = ({ kinds }: Group): LuckyGachaponReward[] =>
  models.LuckyGachaponModel.rewardCfg.filter(({ type }) => kinds.includes(type));

export class LuckyGachaponRateSubItem extends viewOf("LuckyGachaponRateSubItem", {
  propItem: Node,
  limitDesc: Node,
  remainLabel: Label,
  limitLabel: Label,
}) {}

export class LuckyGachaponRateSubItemController extends UIController<LuckyGachaponRateSubItem> {
  static override readonly View = LuckyGachaponRateSubItem;

  /** The big prize is listed with its first option, whichever is picked. */
  initData(row: LuckyGachaponReward): void {
    const { limitDesc, remainLabel, limitLabel } = this.view;
    const item = row.type === Kind.LIMIT_COUNT_1 ? row.selectRewards[0] : row.reward;
    const remain = models.LuckyGachaponModel.remainOf(row);
    // A row without an item leaves the cell's picture unfilled; its counts are still written.
    if (item) this.nested("propItem", PropItemController).onSetData(item, null, true);
    // The three limit parts show or hide together, so the texts below may be written for unlimited
    // rows as well without being seen.
    limitDesc.active = remainLabel.node.active = limitLabel.node.active = isLimited(row);
    limitLabel.string = `/${row.limitCount}`;
    remainLabel.string = `${remain}`;
    // The colour changes at exactly 0; a last remaining piece still has the normal one.
    remainLabel.color = remain === 0 ? USED_UP : LEFT;
  }
}

export class LuckyGachaponRateItem extends viewOf("LuckyGachaponRateItem", {
  titleLabel: Label,
  rateLabel: Label,
  rewardList: VirtualList,
}) {}

export class LuckyGachaponRateItemController extends UIController<LuckyGachaponRateItem> {
  static override readonly View = LuckyGachaponRateItem;

  initData(group: Group): void {
    // Rates are fractions and add up over the kinds of the group: 0.01 and 0.02 make 0.03, shown
    // as about 3 percent.
    const share = group.kinds.reduce((sum, kind) => sum + models.LuckyGachaponModel.getRateByType(kind), 0);
    this.view.titleLabel.string = say(group.title);
    this.view.rateLabel.string = say("获奖概率：%s%", NumberHelper.toFixed(share * 100));
    this.fillList("rewardList", rowsOf(group), LuckyGachaponRateSubItemController, (cell, row) => cell.initData(row));
  }
}

export class LuckyGachaponRateView extends viewOf("LuckyGachaponRateView", {
  BlockBg: Button,
  listContent: Node,
  closeBtn: Button,
}) {}

export class LuckyGachaponRateController extends UIController<LuckyGachaponRateView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    // Leaves out groups with no rows in the config, which would otherwise stand as a title above
    // an empty list.
    const filled = groups.filter((group) => rowsOf(group).length > 0);
    this.fillChildren("listContent", filled, LuckyGachaponRateItemController, (cell, group) => cell.initData(group));
  }
}

export class ProxyLuckyGachaponRate extends proxyOf({
  view: LuckyGachaponRateView,
  controller: LuckyGachaponRateController,
  prefab: "uiprefab/LuckyGachaponRateView",
  close: "destroyRelease",
}) {}
