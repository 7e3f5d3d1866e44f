import { propertyName } from "../../../game/common/properties/wording.ts";
import {
  Button,
  Color,
  GameEvent,
  Label,
  models,
  Node,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { HomeAltarSlotState as State } from "./HomeAltarModel.ts";

export const PRAYER_EFFECT = "effect/ui_eff_StatueRefresh";

const qualityColor = [
  "ffffff",
  "ead9bf",
  "c6ea88",
  "b9ceff",
  "d2b2f8",
  "fabf6c",
  "fb8679",
  "ffed52",
  "fe89b4",
  "48ecff",
];
const FRAMES = { [State.islocked]: 5, [State.isNotlocked]: 1, [State.canUnlock]: 0, [State.canNotUnlock]: 0 };

export class HomeAltarPropertyItem extends viewOf("HomeAltarPropertyItem", {
  bgSprite: Sprite,
  propertySprite: Sprite,
  lockNode: Node,
  unLockNode: Node,
  grayLockNode: Node,
  clickBtn: Button,
  propertyDescLabel: Label,
  propertyPercentLabel: Label,
  effectBgNode: Node,
}) {}

/** One of the viewed plan's five slots. */
export class HomeAltarPropertyItemController extends UIController<HomeAltarPropertyItem> {
  static override readonly View = HomeAltarPropertyItem;

  private readonly model = models.HomeAltarModel;
  private slot = 0;
  private state = State.canNotUnlock;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The next prayer takes what has lost its lock.
    this.tapToSpend("clickBtn", () => this.onTap());
    this.hear(GameEvent.HomeAltarUpdateLockStatus, () => this.initData(this.slot));
    this.hear(GameEvent.HomeAltarPraySuccess, () => {
      if (this.state === State.isNotlocked) this.shine();
      this.initData(this.slot);
    });
  }

  initData(slot: number): void {
    const { view, model } = this;
    const entry = model.entryAt(slot);
    const state = model.slotState(slot);
    this.slot = slot;
    this.state = state;
    this.setPicture("bgSprite", `uiatlas/atlas_common/bg_boxlv_${FRAMES[state]}`);
    this.setGray("bgSprite", state === State.canNotUnlock);
    view.lockNode.active = state === State.islocked || state === State.canUnlock;
    view.unLockNode.active = state === State.isNotlocked;
    view.grayLockNode.active = state === State.canNotUnlock;
    view.propertySprite.node.active = view.propertyPercentLabel.node.active = entry !== undefined;
    if (!entry) {
      view.propertyDescLabel.string =
        state === State.canUnlock
          ? say("????????(可点击解锁)")
          : say("????????(祭台等级%s解锁)", model.getUnlockLevelLimit(slot));
      return;
    }
    const { type = 0, quality = 0, value = 0, percent = 0 } = entry;
    this.setPicture("propertySprite", ResHelper.getAtlarQualityAtlasPath(quality));
    view.propertyDescLabel.string = say("%s+%s", propertyName(type), `${value / 100}%`);
    view.propertyPercentLabel.string = `(${percent}%)`;
    view.propertyPercentLabel.color = Color.hex(`#${qualityColor[quality] ?? qualityColor[0]}`);
  }

  private onTap(): void {
    const { model, slot, state } = this;
    const planId = model.curViewPlanId;
    if (state === State.canNotUnlock) return;
    if (state === State.canUnlock)
      return model.homeAltarUnlockReq(
        planId,
        slot,
        this.ifOpen(() => this.shine()),
      );
    const locked = state === State.isNotlocked;
    TipsManager.toast(locked ? say("锁定词条") : say("解锁词条"));
    model.homeAltarLockItemReq({ planId, index: slot, locked });
  }

  private shine(): void {
    this.putEffect("effectBgNode", PRAYER_EFFECT, { clip: "animation1", loop: false });
  }
}
