/*
 * Shows a parked mount with its picture, health, clock and red dot, and opens its reward window on
 * a tap. `initData` has to run before the first tap, which passes on the record kept there.
 */
import { Button, DataCache, Label, Node, ResHelper, Sprite, UIController, viewOf } from "../../../../game/kit.ts";
import type { HomeParkedDto } from "../../../../net/messages/index.ts";
import { ProxyHomeParkSelfReward } from "./HomeParkSelfRewardWindow.ts";
import { healthFields, showHealth, showParkedTime } from "./parkedMount.ts";

export class HomeParkSelfParkItem extends viewOf("HomeParkSelfParkItem", {
  ...healthFields,
  bgBtn: Button,
  mountSprite: Sprite,
  timeLabel: Label,
  redDotNode: Node,
}) {}

/** One of the player's parked mounts, wherever it stands. */
export class HomeParkSelfParkItemController extends UIController<HomeParkSelfParkItem> {
  static override readonly View = HomeParkSelfParkItem;
  private parkInfo: HomeParkedDto = {};

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("bgBtn", () => {
      const { parkInfo } = this;
      ProxyHomeParkSelfReward.Open((window) => window.initData(parkInfo));
    });
  }

  initData(index: number, parkInfo: HomeParkedDto): void {
    const mount = DataCache.tables.TbMount.get(parkInfo.id ?? 0);
    this.parkInfo = parkInfo;
    // The key goes by the place in the list, not by the mount's id, so `index` must follow the
    // numbering under which the dots are lit.
    this.redMark("redDotNode", `Home_Park_MyParked_Item${index}`);
    this.setPicture("mountSprite", mount && ResHelper.getItemPath(mount.icon));
    showHealth(this.view, parkInfo);
    // A missing time becomes 0n, because undefined would stop the clock.
    showParkedTime(this, parkInfo.beginTime ?? 0n);
  }
}
