/*
 * Draws one numbered space of the viewed car park and lets its occupant decide which window a tap
 * opens. `initData` takes the space's record from `HomeParkModel`, keeps it and sets the parts
 * from it; no record means an empty space. A later tap works on that kept record, so `initData`
 * has to run again when the space changes hands. Only the ground picture follows by itself, when
 * an adorn has been put up.
 */
import { putHero } from "../../../../battle/view/figure/putHero.ts";
import { HomeParkAdornEnum } from "../../../../config/openEnums.ts";
import { putMount } from "../../../../game/common/gear/putMount.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  Sprite,
  say,
  TipsManager,
  UIController,
  viewOf,
} from "../../../../game/kit.ts";
import type { HomeParkSpaceDto } from "../../../../net/messages/index.ts";
import { modelOf, scenery } from "../parkRules.ts";
import { ProxyHomeParkManagePark } from "./HomeParkManageParkWindow.ts";
import { ProxyHomeParkOtherReward } from "./HomeParkOtherRewardWindow.ts";
import { ProxyHomeParkSelfReward } from "./HomeParkSelfRewardWindow.ts";
import { showParkedTime } from "./parkedMount.ts";

/** These lie on the right of the lane. */
export const MIRRORED_SPACES: readonly number[] = [3, 4, 8, 9, 10];

export class HomeParkPlayerParkItem extends viewOf("HomeParkPlayerParkItem", {
  bgBtn: Button,
  bgSprite: Sprite,
  mountBg: Node,
  playerBg: Node,
  timeBg: Node,
  timeLabel: Label,
  arrowNode: Node,
}) {}

/** A space of the viewed car park, with the mount on it and its defender. */
export class HomeParkPlayerParkItemController extends UIController<HomeParkPlayerParkItem> {
  static override readonly View = HomeParkPlayerParkItem;
  private spaceId = 0;
  private spaceInfo: HomeParkSpaceDto | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("bgBtn", () => this.open());
    this.hear(GameEvent.HomeParkUseAdornSuccess, this.showGround);
  }

  initData(spaceId: number): void {
    const { view } = this;
    const space = models.HomeParkModel.getInfoByParkid(spaceId);
    this.spaceId = spaceId;
    this.spaceInfo = space;
    // The time is turned back within its badge, so that it can be read.
    for (const node of [view.bgSprite.node, view.timeBg, view.timeLabel.node])
      node.setScale(MIRRORED_SPACES.includes(spaceId) ? -1 : 1, 1);
    this.showGround();
    view.timeBg.active = space !== undefined;
    view.arrowNode.active = space?.playerId === models.LoginModel.id;
    putMount(this, view.mountBg, space?.mountId ?? 0);
    putHero(this, view.playerBg, space?.defencePlayerFigure, { gender: space?.defencePlayer?.gender });
    // An empty space hands on undefined, which stops the clock. An occupied one without a begin
    // time hands on 0n, which still counts as a beginning.
    showParkedTime(this, space && (space.parkBeginTime ?? 0n));
  }

  /**
   * The picture goes by the scene in use on the viewed car park, not on the player's own, and
   * doesn't depend on the occupant.
   */
  private showGround(): void {
    this.setPicture(
      "bgSprite",
      scenery("ParkingSpace", modelOf(models.HomeParkModel.viewedAdorns, HomeParkAdornEnum.SCENE)),
    );
  }

  private open(): void {
    const model = models.HomeParkModel;
    const { spaceId, spaceInfo: space } = this;
    if (!space) {
      // True from `checkCanPark` ends in the refusal toast here; false opens the window for
      // parking.
      if (model.checkCanPark()) TipsManager.toast(say("一个车场不能停多辆车！"));
      else ProxyHomeParkManagePark.Open((window) => window.initData(spaceId));
    } else if (space.playerId === models.LoginModel.id) {
      // The reward window takes the mount's parked record, not that of the space, so it is looked
      // up by mount id. Without such a record the tap does nothing.
      const parked = model.getMountParkedInfo(space.mountId ?? 0);
      if (parked) ProxyHomeParkSelfReward.Open((window) => window.initData(parked));
    } else ProxyHomeParkOtherReward.Open((window) => window.initData(space));
  }
}
