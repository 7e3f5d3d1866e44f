/*
 * Shows a crop of the shown farm in one of two faces: growth and reaping, or the loot a theft
 * would bring. The state given at the opening picks the face, while the land is read anew from the
 * model at each event. The buttons lead to the fertilizer picker or to a theft request, and the
 * window closes once either is done or the own crop is reaped.
 */
import { PrivilegeEnum } from "../../../config/enums.ts";
import { HomeFarmBuildPropertyEnum } from "../../../config/openEnums.ts";
import { privilege } from "../../../game/common/privileges.ts";
import {
  Button,
  DateHelper,
  GameEvent,
  globalParam,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  texts,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { HomeFarmLandInfoDto as Land } from "../../../net/messages/index.ts";
import { cropOf, farmReloads, ripeAt, FarmLandState as State, theftSpan, wasStolen } from "./lands.ts";
import { ProxyHomeFarmUseFertilizer } from "./pickers.ts";

const format = (seconds: number): string => DateHelper.secondsFormatHoursOrMinutes(seconds);

export class HomeFarmCropDetailView extends viewOf("HomeFarmCropDetailView", {
  blockBg: Node,
  borderSprite: Sprite,
  iconSprite: Sprite,
  cropNameLabel: Label,
  tipsLabel: Label,
  descLayout: Node,
  receiveCount: Node,
  baseCountLabel: Label,
  extraCountLabel: Label,
  growCostTime: Node,
  reapCostTimeLabel: Label,
  growRemainTime: Node,
  growRemainLabel: Label,
  otherDescLayout: Node,
  vegetealBaseCountLabel: Label,
  vegetealExtraCountLabel: Label,
  vegetealCostTimeLabel: Label,
  sureButton: Button,
  sureButtonLabel: Label,
  vegetealButton: Button,
  vegetealButtonLabel: Label,
}) {}

/** A crop, and the one thing to be done with it: fertilize while it grows, steal when it is ripe and another's. */
export class HomeFarmCropDetailController extends UIController<HomeFarmCropDetailView> {
  private readonly model = models.HomeFarmModel;
  private landId = 0;
  /**
   * The last land drawn with a crop on it; the steal button and both faces work on it.
   */
  private land: Land = {};
  /** That of the opening, for as long as the window lasts. */
  private state = State.grow;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Handed to the picker, which may call it when this window is already closed; ifOpen then lets
    // nothing happen.
    const close = this.ifOpen(() => this.Close());
    this.tap("blockBg", "Close");
    this.tap("sureButton", () => ProxyHomeFarmUseFertilizer.Open((picker) => picker.initData(this.landId, close)));
    this.tap("vegetealButton", "onVegetealButtonHandler");
    this.hear(GameEvent.HomeFarmUpdateLandInfo, (_event, landId) => landId === this.landId && this.initView());
    for (const event of [GameEvent.HomeFarmUpdateExtInfo, ...farmReloads]) this.hear(event, this.initView);
    // Land ids are the same on every farm, so while a visited farm is shown, the reaping of the
    // own land with this number must not close the window.
    this.hear(
      GameEvent.HomeFarmReapComplete,
      (_event, landId) => landId === this.landId && !this.model.visited && close(),
    );
  }

  initData(landId: number, state: State): void {
    this.landId = landId;
    this.state = state;
    this.initView();
  }

  /**
   * The refusals go from the crop to the player: already robbed, being robbed by somebody, too
   * many thefts of one's own. The request goes out only after all three, and its answer closes the
   * window.
   */
  onVegetealButtonHandler(): void {
    const { model, land } = this;
    if (wasStolen(land)) TipsManager.toast(say("目标已被偷取"));
    else if (land.vegetealInfo?.attackPlayerIds?.length) TipsManager.toast(say("目标正在被偷取"));
    else if (model.getMyVegetealingIsMax()) TipsManager.toast(say("同时偷取农田达到上限"));
    else
      model.homeFarmVegetealReq(
        model.shownOwnerId,
        this.landId,
        this.ifOpen(() => this.Close()),
      );
  }

  private initView(): void {
    const { view, model } = this;
    const land = model.shownLand(this.landId);
    const crop = land && cropOf(land);
    // Without land or crop the rest of the window stays as last drawn and only the countdown is
    // given up.
    if (!land || !crop) return this.showCountdown("growRemainLabel", null);
    this.land = land;
    view.cropNameLabel.string = texts.get(crop.nameId);
    view.tipsLabel.string = say("%s农作物，可转化%s个", texts.get(crop.quality), crop.yieldTransform);
    this.setPicture("borderSprite", `uiatlas/atlas_common/icon_border_${crop.quality}`);
    this.setPicture("iconSprite", ResHelper.getHomeFarmAtlasPath(crop.icon));
    view.baseCountLabel.string = `${crop.baseYield}`;
    // The bonus is that of the own buildings. On a visit it would not fit the owner's crop, but
    // showGrowth hides the whole row then.
    showExtra(
      view.extraCountLabel,
      crop.baseYield,
      model.getBuildPropertyAddByEnum(HomeFarmBuildPropertyEnum.REAP_COUNT),
    );

    const isLoot = this.state === State.mature;
    view.descLayout.active = view.sureButton.node.active = !isLoot;
    view.otherDescLayout.active = view.vegetealButton.node.active = isLoot;
    if (isLoot) this.showLoot();
    else this.showGrowth();
  }

  /**
   * Any state other than grow that gets here is shown as reaping: the button turns grey and deaf,
   * and the countdown moves from the growth to the reaping.
   */
  private showGrowth(): void {
    const { view, model } = this;
    const grows = this.state === State.grow;
    view.sureButtonLabel.string = grows ? say("施肥加速") : say("收取中...");
    this.setGray("sureButton", !grows, { deaf: true });
    view.receiveCount.active = view.growCostTime.active = !model.visited;
    view.growRemainTime.active = grows;
    // The full time stands here first; during a reaping the countdown below writes the time left
    // over it, so the order matters.
    view.reapCostTimeLabel.string = format(model.reapTime);
    this.showCountdown("growRemainLabel", grows && ripeAt(this.land), { format });
    this.showCountdown("reapCostTimeLabel", !grows && model.reapEnds.get(this.landId), { format, round: Math.round });
  }

  private showLoot(): void {
    const { view, model, land } = this;
    // Player and land must both match, since the same land number can be under theft on several
    // farms.
    const own = model.thefts.find(({ playerId, landId }) => playerId === model.shownOwnerId && landId === this.landId);
    const { end, length } = theftSpan(land, own?.beginTime);
    // The ratio is in ten-thousandths: a yield of 25 at 3000 gives 7.5. It is kept unrounded, so a
    // share of 4000 adds 3, where the rounded 7 would add only 2.
    const loot = ((land.reapYield ?? 0) * globalParam().homeFarmVegetealRatio) / 10_000;
    view.vegetealButtonLabel.string = own ? say("偷取中...") : say("偷取");
    this.setGray("vegetealButton", !!own, { deaf: true });
    view.vegetealBaseCountLabel.string = `${Math.floor(loot)}`;
    showExtra(view.vegetealExtraCountLabel, loot, privilege(PrivilegeEnum.FARM_REWARD));
    // theftSpan counts in milliseconds. Without an own theft this is the whole length one would
    // take; with one, the countdown below takes the label over.
    view.vegetealCostTimeLabel.string = format(length / 1000);
    this.showCountdown("vegetealCostTimeLabel", own && end, { format, onEnd: () => model.homeFarmExtraInfo() });
  }
}

/** The share is in ten-thousandths. */
function showExtra(label: Label, amount: number, share: number): void {
  // Rounded down, and hidden when nothing whole is left: 7 at 2500 gives 1.75 and shows +1, while
  // 3 at 2000 gives 0.6 and shows nothing.
  const extra = Math.floor((amount * share) / 10_000);
  label.string = `+${extra}`;
  label.node.active = extra > 0;
}

export class ProxyHomeFarmCropDetail extends proxyOf({
  view: HomeFarmCropDetailView,
  controller: HomeFarmCropDetailController,
  prefab: "uiprefab/HomeFarmCropDetailView",
}) {}
