/*
 * Shows the reward bands of the day or of the week, and the band that the player's present rank
 * falls in. DAY and WEEK each join the type of their table rows with their own countdown.
 * Selecting a tab passes one of them to draw, which keeps it in period, so that the later ticks of
 * the countdown show the time that belongs to the open tab.
 */
import type { ArenaRankReward } from "../../../config/records/arena.ts";
import {
  Button,
  DataCache,
  GameEvent,
  type ItemAmount,
  Label,
  models,
  Node,
  PropItemController,
  proxyOf,
  ResHelper,
  RichText,
  Sprite,
  texts,
  UIController,
  VirtualList,
  VToggle,
  viewOf,
} from "../../../game/kit.ts";
import { dayCountdown, NOT_RANKED, weekCountdown } from "../arenaTexts.ts";
import { showPlace } from "./ArenaItem.ts";

const OWN_RANK = 900020067;
const REWARDS_FOR = 900020068;
/** Who has no rank is in the band that holds this one. */
const LAST_RANK = 99_999;

/**
 * timeLeft is a function so that the model is asked at every showing; a stored number would stand
 * still.
 */
const DAY = { type: 1, timeLeft: () => dayCountdown(models.ArenaModel.getTodayRewardRemainTime()) };
const WEEK = { type: 2, timeLeft: () => weekCountdown(models.ArenaModel.getSeasonRewardRemainTime()) };

const showItem = (cell: PropItemController, item: ItemAmount): void => cell.onSetData(item, undefined, true);

export class ArenaRewardItem extends viewOf("ArenaRewardItem", {
  rankNode: Node,
  rankLabel: Label,
  appellationSprite: Sprite,
  propItemLayout: Node,
}) {}

/** A band of ranks with its reward, of the day or of the week. */
export class ArenaRewardItemController extends UIController<ArenaRewardItem> {
  static override readonly View = ArenaRewardItem;

  setData(index: number, { type, min, max, appellationId, reward }: ArenaRankReward): void {
    const { view } = this;
    // A title is shown with the bands of the day alone, even if a weekly row has an id for one.
    const hasTitle = type === DAY.type && appellationId > 0;
    // The place is the band's position in the filtered list, not a rank: index 0 gives place 1
    // whatever its min and max are.
    showPlace(view.rankNode, index + 1);
    view.rankLabel.string = `${min}-${max}`;
    view.appellationSprite.node.active = hasTitle;
    // Without a title false is passed instead of a path. Rows are used again while scrolling, so
    // this call and the one above must run for both cases.
    this.setPicture("appellationSprite", hasTitle && ResHelper.getAppellationPath(String(appellationId)));
    this.fillChildren("propItemLayout", reward, PropItemController, showItem);
  }
}

export class ArenaRewardView extends viewOf("ArenaRewardView", {
  BlockBg: Button,
  closeBtn: Button,
  dayToggle: VToggle,
  weekToggle: VToggle,
  currRankLabel: Label,
  tipRichText: RichText,
  currRewardContent: Node,
  listView: VirtualList,
  timeLabel: Label,
}) {}

/** What each rank gets at the end of the day and of the week. */
export class ArenaRewardController extends UIController<ArenaRewardView> {
  private period = DAY;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.addTab("dayToggle", { onSelect: () => this.draw(DAY) });
    this.addTab("weekToggle", { onSelect: () => this.draw(WEEK) });
    this.hear(GameEvent.ArenaRewardCD, this.showTimeLeft);
    // Must follow both addTab calls. The method itself doesn't call draw, so the first content
    // comes from the tab's onSelect.
    this.selectTab("dayToggle");
  }

  private draw(period: typeof DAY): void {
    // Set before showTimeLeft runs below, since that reads the period from the field and would
    // show the other tab's time.
    this.period = period;
    const { view } = this;
    const rank = models.ArenaModel.info?.rank;
    // filter makes a new array, so the table's own list stays whole for the other tab.
    const bands = DataCache.tables.TbArenaRankReward.getDataList().filter(({ type }) => type === period.type);
    view.currRankLabel.string = rank ? texts.fill(OWN_RANK, rank) : texts.get(NOT_RANKED);
    this.fillList("listView", bands, ArenaRewardItemController, (row, band, index) => row.setData(index, band));
    this.showTimeLeft();

    // Both a missing rank and 0 become 99999, which the search below then treats like any other
    // rank.
    const place = rank || LAST_RANK;
    // Both ends belong to the band: with 11-20, rank 11 and rank 20 match and 21 doesn't.
    const own = bands.find(({ min, max }) => min <= place && place <= max);
    view.tipRichText.string = own
      ? texts.fill(REWARDS_FOR, own.min === own.max ? own.max : `${own.min}-${own.max}`)
      : "";
    // Without a fitting band the empty list clears the items that the other tab may have left.
    this.fillChildren("currRewardContent", own?.reward ?? [], PropItemController, showItem);
  }

  private showTimeLeft(): void {
    this.view.timeLabel.string = this.period.timeLeft();
  }
}

export class ProxyArenaReward extends proxyOf({
  view: ArenaRewardView,
  controller: ArenaRewardController,
  prefab: "uiprefab/ArenaRewardView",
  close: "destroyRelease",
}) {}
