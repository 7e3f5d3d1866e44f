/*
 * Draws the road's missions and its shop as two pages of one build: a toggle for each unlocked
 * day, a progress bar, and a list for the selected day. The base class keeps the selected day and
 * redraws on a tab's selection or on an event; the subclasses supply the event, the dots and the
 * rows. The rest is read from `GrownRoadModel` at each draw.
 */
import {
  GameEvent,
  models,
  ProgressBar,
  proxyOf,
  Toggle,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { GrownRoadItemController } from "./GrownRoadItem.ts";
import type {} from "./GrownRoadModel.ts";

/**
 * The order carries meaning: the toggle at index i stands for day i + 1. Each name must also be a
 * key of `pageFields`, because `draw` finds the toggle in the view by it.
 */
export const dayToggles = [
  "ToggleDay1",
  "ToggleDay2",
  "ToggleDay3",
  "ToggleDay4",
  "ToggleDay5",
  "ToggleDay6",
  "ToggleDay7",
] as const;
/** The child of each day's toggle that is its red dot. */
export const DAY_DOT = "Node@RedNode";

const pageFields = {
  progress: ProgressBar,
  listView: VirtualList,
  ToggleDay1: Toggle,
  ToggleDay2: Toggle,
  ToggleDay3: Toggle,
  ToggleDay4: Toggle,
  ToggleDay5: Toggle,
  ToggleDay6: Toggle,
  ToggleDay7: Toggle,
};
export class GrownRoadMissionView extends viewOf("GrownRoadMissionView", pageFields) {}
/**
 * Shares its fields with the mission view, so `DayPage` can be typed with that one and serve both.
 */
export class GrownRoadShopView extends viewOf("GrownRoadShopView", pageFields) {}

/** The unlocked days in a row, and below them what the selected one has. */
abstract class DayPage extends UIController<GrownRoadMissionView> {
  protected abstract readonly change: string;
  /**
   * Counts from 1; 0 means that no toggle has been selected yet.
   */
  private day = 0;

  protected abstract hasDot(day: number): boolean;
  protected abstract showDay(day: number): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(this.change, this.draw);
    dayToggles.forEach((toggle, index) => {
      this.addTab(toggle, {
        onSelect: () => {
          this.day = index + 1;
          this.draw();
        },
      });
    });
  }

  override OnStartShow(): void {
    // On day 3 the index is 2, which gives `ToggleDay3`. A day without a toggle, such as 0 or 8,
    // falls back to the first.
    this.selectTab(dayToggles[models.GrownRoadModel.GetMissionRecommendDay() - 1] ?? "ToggleDay1");
  }

  protected draw(): void {
    const today = models.GrownRoadModel.GetMissionRecommendDay();
    this.view.progress.progress = today / models.GrownRoadModel.dayLimit;
    dayToggles.forEach((toggle, index) => {
      const { node } = this.view[toggle];
      // On day 3 the indexes 0 to 2 stay visible and the later days are hidden.
      node.active = index < today;
      const dot = node.getChildByName(DAY_DOT);
      if (dot) dot.active = this.hasDot(index + 1);
    });
    this.showDay(this.day);
  }
}

export class GrownRoadMissionController extends DayPage {
  protected readonly change = GameEvent.GrownRoadMissionChange;

  protected hasDot(day: number): boolean {
    return models.GrownRoadModel.CheckRewardCanReceiveByDay(day);
  }
  protected showDay(day: number): void {
    this.fillList("listView", models.GrownRoadModel.missionsOf(day), GrownRoadItemController, (cell, row) =>
      cell.showMission(row),
    );
  }
}

export class GrownRoadShopController extends DayPage {
  protected readonly change = GameEvent.GrownRoadShopChange;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.ShopInfoUpdate, this.draw);
  }

  protected hasDot(day: number): boolean {
    return models.GrownRoadModel.CheckShopFreeCanReceiveByDay(day);
  }
  protected showDay(day: number): void {
    this.fillList("listView", models.GrownRoadModel.goodsOf(day), GrownRoadItemController, (cell, goods) =>
      cell.showGoods(goods),
    );
  }
}

export class ProxyGrownRoadMission extends proxyOf({
  view: GrownRoadMissionView,
  controller: GrownRoadMissionController,
  prefab: "uiprefab/activity/GrownRoadMissionView",
  isPage: true,
}) {}
export class ProxyGrownRoadShop extends proxyOf({
  view: GrownRoadShopView,
  controller: GrownRoadShopController,
  prefab: "uiprefab/activity/GrownRoadShopView",
  isPage: true,
}) {}
