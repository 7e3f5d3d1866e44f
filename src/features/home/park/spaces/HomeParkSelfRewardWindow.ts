/*
 * Shows what a parked mount has earned, its rates, health and protection, and lets the player
 * collect the earnings or go to where it stands. `initData` redraws the window and restarts the
 * clock, whose ticks ask the server through `followParked`. The answer comes back through
 * `refill`, which reads the model again and calls `initData`. `lastUpdateTime` keeps this circle
 * from feeding itself.
 */
import { HomeParkAdornEffectEnum as Effect } from "../../../../config/openEnums.ts";
import { AvatarFrameController } from "../../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  GameEvent,
  globalParam,
  GeneralItemId as Id,
  itemAmounts,
  Label,
  models,
  Node,
  PropItemController,
  proxyOf,
  say,
  UIController,
  VirtualList,
  vemo,
  viewOf,
} from "../../../../game/kit.ts";
import type { HomeParkedDto } from "../../../../net/messages/index.ts";
import { offerTip } from "../../shared/buff.ts";
import { healthFields, income, protectionFields, showHealth, showParkedTime, showProtection } from "./parkedMount.ts";

export class HomeParkSelfRewardView extends viewOf("HomeParkSelfRewardView", {
  ...healthFields,
  ...protectionFields,
  maskBg: Button,
  listView: VirtualList,
  coinAccumLabel: Label,
  coinSpeedLabel: Label,
  refitAccumLabel: Label,
  refitSpeedLabel: Label,
  avatarFrame: Node,
  nameLabel: Label,
  timeLabel: Label,
  receiveBtn: Button,
  receiveBtnRedDot: Node,
  goBtn: Button,
}) {}

/** What one of the player's mounts has earned so far. The server is asked for it with every full minute. */
export class HomeParkSelfRewardController extends UIController<HomeParkSelfRewardView> {
  private readonly model = models.HomeParkModel;
  private parkedInfo: HomeParkedDto = {};
  /** The minutes parked when it was last asked. */
  private lastUpdateTime = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("maskBg", "Close");
    this.tap("receiveBtn", () =>
      this.model.homeParkReceiveReq(
        this.parkedInfo.id ?? 0,
        this.ifOpen(() => this.Close()),
      ),
    );
    this.tap("goBtn", () => this.go());
    // Somebody may have robbed it.
    this.hear(GameEvent.HomeParkInfoReqBack, () => this.parkedInfo.id && this.refill(this.parkedInfo.id));
    offerTip(this, this.view.protectBuffBtn, this.view.expTipsBg.node);
    this.nested("avatarFrame", AvatarFrameController);
  }

  initData(parkedInfo: HomeParkedDto): void {
    const { view, model } = this;
    const { id = 0, beginTime = 0n } = parkedInfo;
    this.parkedInfo = parkedInfo;
    this.redMark("receiveBtnRedDot", `Home_Park_MyReward_ReceiveBtn${model.getMyMountIndex(id)}`);
    view.nameLabel.string = models.LoginModel.userName;
    showHealth(view, parkedInfo);
    // With the bonuses of the car park on screen, also when the mount stands elsewhere.
    view.coinSpeedLabel.string = say("%s/m", income(id, Effect.PARK_COIN));
    view.refitSpeedLabel.string = say("%s/m", income(id, Effect.PARK_REFIT_POINT));
    // The model's record wins over the one passed in, which serves only when the model has none
    // for this mount. A missing reward or item counts as 0.
    const { reward, rateReward } = model.getMountParkedInfo(id) ?? parkedInfo;
    view.coinAccumLabel.string = `${reward?.get(Id.BIRD_COIN) ?? 0}`;
    view.refitAccumLabel.string = `${reward?.get(Id.MOUNT_REFIT_POINT) ?? 0}`;
    this.fillList("listView", itemAmounts(rateReward), PropItemController, (cell, found) =>
      cell.onSetData(found, undefined, true),
    );
    // The extra protection comes from the player's own car park, whereas the rates above use the
    // viewed one. If the usual time were 60 minutes and the extra 30, the badge would show through
    // minute 89 and be gone at 90.
    const longer = model.adornMapToPropertyMap(model.homeParkInfo?.adornMap).get(Effect.PROTECT) ?? 0;
    showParkedTime(this, beginTime, (minutes) => {
      showProtection(view, minutes, globalParam().homeParkProtect + longer);
      // `refill` restarts the clock, which ticks at once, so without this test each answer would
      // bring on the next request. Opened after 125 seconds, the first tick gives minute 2, which
      // differs from 0 and asks; the tick after the answer gives 2 again and ends here. The minute
      // is noted before the request goes out, so the ticks during the wait don't ask again.
      if (minutes === this.lastUpdateTime) return;
      this.lastUpdateTime = minutes;
      model.followParked(
        id,
        this.ifOpen(() => this.refill(id)),
      );
    });
  }

  /**
   * When the model no longer has a record of the mount there is nothing left to show, so the
   * window closes.
   */
  private refill(mountId: number): void {
    const parked = this.model.getMountParkedInfo(mountId);
    if (parked) this.initData(parked);
    else this.Close();
  }

  private go(): void {
    const { model } = this;
    const { playerId = 0n, publicId = 0 } = this.parkedInfo;
    // The jump to another car park waits for its brief info. Its callback isn't wrapped in
    // `ifOpen`, because the window closes just below without waiting for the answer.
    if (playerId === models.LoginModel.id) vemo.message.dispatchEvent(GameEvent.HomeParkJumpToSelf);
    else model.homeParkGetBriefInfoReq({ playerId, publicId }, () => model.jumpToViewed());
    this.Close();
  }
}

export class ProxyHomeParkSelfReward extends proxyOf({
  view: HomeParkSelfRewardView,
  controller: HomeParkSelfRewardController,
  prefab: "uiprefab/HomeParkSelfRewardView",
  close: "destroyRelease",
}) {}
