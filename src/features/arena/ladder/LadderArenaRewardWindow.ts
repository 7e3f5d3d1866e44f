/*
 * Shows the season's rewards by dan, with the player's own dan above and a countdown to the end of
 * the qualifying season. The rows come from the config table, while the own dan, its rewards and
 * the end time come from the ladder data that the model already holds; the window sends no
 * request. It is drawn once on opening, and after that just the countdown moves.
 */
import type { LadderCrossArena } from "../../../config/records/arena.ts";
import {
  Button,
  DataCache,
  DateHelper,
  Label,
  models,
  Node,
  PropItem2Controller,
  PropItemController,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { LadderSeasonType } from "./LadderArenaData.ts";
import { danPicture } from "./ladderLooks.ts";

const NO_DAN = 900020069;
const SEASON_LEFT = 900020070;
const SEASON_OVER = 900020071;
const NO_REWARD = 900020072;

export class LadderArenaRewardItem extends viewOf("LadderArenaRewardItem", {
  rankSp: Sprite,
  nameLabel: Label,
  propItemLayout: Node,
}) {}

export class LadderArenaRewardItemController extends UIController<LadderArenaRewardItem> {
  static override readonly View = LadderArenaRewardItem;

  /**
   * The record's id doubles as the number of the dan, which is why it can choose the picture.
   */
  setData({ id, name, rewards }: LadderCrossArena): void {
    this.setPicture("rankSp", danPicture(id));
    this.view.nameLabel.string = texts.get(name);
    this.fillChildren("propItemLayout", rewards, PropItemController, (cell, item) =>
      cell.onSetData(item, undefined, true),
    );
  }
}

export class LadderArenaRewardView extends viewOf("LadderArenaRewardView", {
  BlockBg: Button,
  closeBtn: Button,
  NoRankLb: Label,
  NoRankRewardLb: Label,
  curRRankSp: Sprite,
  listView: VirtualList,
  dayListView: VirtualList,
  timeLabel: Label,
}) {}

/** What each dan gets at the end of the season, the highest first. */
export class LadderArenaRewardController extends UIController<LadderArenaRewardView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.showOwnDan();
    // Reversing works in place. It is done on a copy, so the list that the table returned keeps
    // its order for other readers and for the next opening.
    const dans = [...DataCache.tables.TbLadderCrossArena.getDataList()].reverse();
    this.fillList("dayListView", dans, LadderArenaRewardItemController, (row, dan) => row.setData(dan));
    // The end is asked for the qualifying season by name, whichever phase is running now. It is in
    // milliseconds, as the log line shows: an end 90500 ms ahead is logged as 90 seconds.
    const end = models.LadderArenaModel.ladderArenaData.getEndStamp(LadderSeasonType.SEASON_QUALIFYING);
    if (end) vemo.log.logView(`获取的剩余时间${Math.floor((end - DateHelper.getTime()) / 1000)}`);
    // The caption is put together anew from the seconds that are left, and the end text takes its
    // place when the season is over.
    this.showCountdown("timeLabel", end, {
      format: (seconds) => say("%s:%s", texts.get(SEASON_LEFT), DateHelper.secondsFormatHoursOrMinutes(seconds)),
      endText: texts.get(SEASON_OVER),
    });
  }

  /**
   * A dan of 0 and missing ladder info both mean that the player has none. The two "none" labels
   * and the pair of picture and reward list are switched in opposite ways, so one of the two pairs
   * is visible at a time.
   */
  private showOwnDan(): void {
    const { view } = this;
    const { infoResult, danRow } = models.LadderArenaModel.ladderArenaData;
    const hasDan = (infoResult?.dan ?? 0) > 0;
    view.NoRankLb.string = texts.get(NO_DAN);
    view.NoRankRewardLb.string = texts.get(NO_REWARD);
    view.NoRankLb.node.active = view.NoRankRewardLb.node.active = !hasDan;
    view.curRRankSp.node.active = view.listView.node.active = hasDan;
    this.setPicture("curRRankSp", danPicture(infoResult?.dan));
    // Without a row for the dan the list is filled with nothing.
    this.fillList("listView", danRow?.rewards ?? [], PropItem2Controller, (cell, item) => cell.onSetData(item));
  }
}

export class ProxyLadderArenaReward extends proxyOf({
  view: LadderArenaRewardView,
  controller: LadderArenaRewardController,
  prefab: "uiprefab/LadderArenaRewardView",
}) {}
