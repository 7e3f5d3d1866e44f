import { UseLogicType } from "../../../config/enums.ts";
import { LuckyGachaponEnum } from "../../../config/openEnums.ts";
import { putArtifact } from "../../../game/common/gear/putArtifact.ts";
import { putMount } from "../../../game/common/gear/putMount.ts";
import { putNet } from "../../../game/common/gear/putNet.ts";
import { putWing } from "../../../game/common/gear/putWing.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  Toggle,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { RunningLight } from "../shared/RunningLight.ts";
import { ProxyLuckyGachaponRate } from "./LuckyGachaponRateWindow.ts";
import { LuckyGachaponRewardItemController } from "./LuckyGachaponRewardItem.ts";

export class LuckyGachaponMainView extends viewOf("LuckyGachaponMainView", {
  rateBtn: Button,
  skipAnimationToggle: Toggle,
  centerIcon: Sprite,
  // The places of the big prize's figure, by the number of its item's use.
  iconBg13: Node,
  iconBg14: Node,
  iconBg15: Node,
  iconBg27: Node,
  spineMagicNet: Node,
  spineBall: Node,
  bigGiftLine: Node,
  bigGiftCountLabel: Label,
  /** Has a child for each slot, in the wheel's order. */
  rewardBg: Node,
}) {}

const { MOUNT, ARTIFACT, MAGIC_NET, WING } = UseLogicType;

/** The wheel, with the big prize in its middle. */
export class LuckyGachaponMainController extends UIController<LuckyGachaponMainView> {
  static override readonly View = LuckyGachaponMainView;
  private readonly slots = new Map<number, LuckyGachaponRewardItemController>();
  private readonly light = new RunningLight(this, (slot) => this.lightUp(slot));

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rateBtn", () => ProxyLuckyGachaponRate.Open());
    this.whenToggled("skipAnimationToggle", (on) => {
      models.LuckyGachaponModel.isSkipAnimation = on;
    });
    this.hear(GameEvent.LuckyGachaponStartAnimation, this.onStartAnimation);
    this.hear(GameEvent.LuckyGachaponSkipAnimation, this.onSkipAnimation);
    this.hear(GameEvent.LuckyGachaponOptionalSelect, this.onUpdateOptional);
    this.hear(GameEvent.LuckyGachaponDrawBack, this.showGuarantee);
    this.onDispose(() => this.slots.clear());
  }

  initData(): void {
    const { view } = this;
    const model = models.LuckyGachaponModel;
    model.rewardCfg.forEach((row, index) => {
      const place = view.rewardBg.children[index];
      if (!place) return;
      this.putChild(place, LuckyGachaponRewardItemController, (slot) => {
        this.slots.set(index, slot);
        slot.initData(row);
        if (index === 0 && model.bigPrize) slot.showBigPrize(model.bigPrize);
      });
    });
    view.skipAnimationToggle.setIsCheckedWithoutNotify(model.isSkipAnimation);
    view.bigGiftCountLabel.string = `${model.getFloorCountByType(LuckyGachaponEnum.LIMIT_COUNT_1)}`;
    this.showGuarantee();
    this.onUpdateOptional();
  }

  /** Nothing is promised any more when the big prize has been won. */
  private showGuarantee(): void {
    this.view.bigGiftLine.active = models.LuckyGachaponModel.isLeft(LuckyGachaponEnum.LIMIT_COUNT_1);
  }

  private onUpdateOptional(): void {
    const { view, belongings } = this;
    const { TbGeneralItem, TbArtifact, TbMagicNetBall, TbBack } = DataCache.tables;
    const { bigPrize } = models.LuckyGachaponModel;
    const item = bigPrize && TbGeneralItem.get(bigPrize.itemId);
    if (bigPrize) this.slots.get(0)?.showBigPrize(bigPrize);

    const logic = item?.useLogic?.logic;
    const idAs = (kind: UseLogicType): number => (logic === kind ? Number(item?.useLogic?.param) : 0);
    const figures = [MOUNT, ARTIFACT, MAGIC_NET, WING] as const;
    for (const kind of figures) view[`iconBg${kind}`].active = kind === logic;
    view.centerIcon.node.active = !figures.some((kind) => kind === logic);
    this.setPicture("centerIcon", item?.icon);

    const [artifact, wing] = [TbArtifact.get(idAs(ARTIFACT)), TbBack.get(idAs(WING))];
    const anchors = { spineNet: view.spineMagicNet, spineBall: view.spineBall };
    putMount(this, view.iconBg13, idAs(MOUNT), "run");
    putNet({ belongings, view: anchors }, TbMagicNetBall.get(idAs(MAGIC_NET)));
    if (artifact) putArtifact(this, view.iconBg14, artifact);
    else this.putEffect("iconBg14", null);
    if (wing) putWing(this, view.iconBg27, wing);
    else this.putSkeleton("iconBg27", null);
  }

  private onStartAnimation(): void {
    const { rewardCfg, targets } = models.LuckyGachaponModel;
    const onEnd = (): void => vemo.message.dispatchEvent(GameEvent.LuckyGachaponAnimationComplete);
    this.light.start({ slotCount: rewardCfg.length, targets, onEnd });
  }

  private onSkipAnimation(): void {
    this.light.stop();
    const last = models.LuckyGachaponModel.targets.at(-1);
    if (last === undefined) return;
    this.light.offset = last - 1;
    this.lightUp(last - 1);
  }

  private lightUp(lit: number): void {
    for (const [index, slot] of this.slots) slot.setLightActive(index === lit);
  }
}

export class ProxyLuckyGachaponMain extends proxyOf({
  view: LuckyGachaponMainView,
  controller: LuckyGachaponMainController,
  prefab: "uiprefab/LuckyGachaponMainView",
  close: "destroyRelease",
}) {}
