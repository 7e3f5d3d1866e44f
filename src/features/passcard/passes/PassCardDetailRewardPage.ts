import { ProxyCommonReward } from "../../../game/common/CommonReward.ts";
import { ProxyActivateExtraReward } from "../../../game/common/offers/ActivateExtraRewardWindow.ts";
import { Button, GameEvent, Label, Node, ProgressBar, proxyOf, say, viewOf } from "../../../game/kit.ts";
import { tellSupplyChange } from "../tracks.ts";
import { PassCardDetailRewardItemController } from "./PassCardDetailRewardItem.ts";
import { PassPage, pageFields } from "./PassWindow.ts";
import type { PassKind } from "./passes.ts";

/** So many rows are seen without scrolling. */
const ROWS_AT_TOP = 4;

/** The box's panel lies in the list's padding, and scrolls with the rows. */
export class PassCardDetailRewardView extends viewOf("PassCardDetailRewardView", {
  ...pageFields,
  SpecialLabel: Label,
  NormalLabel: Label,
  BoxProgressLabel: Label,
  BoxProgress: ProgressBar,
  BoxCountLabel: Label,
  BoxGetBtn: Button,
  RedDot: Node,
  BoxTipsLabel: Label,
}) {}

/** The grades of a pass, and the box that experience beyond the last one fills. */
export class PassCardDetailRewardController extends PassPage<PassCardDetailRewardView> {
  /** Where the list has scrolled by itself. */
  private target = "";

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BoxGetBtn", () => this.openBox());
    this.hearPass("rewardChanged", this.redraw);
    this.hearPass("boxChanged", this.redraw);
    this.hear(GameEvent.PassCardActiveFarmBuySuccess, this.onBuyCallBack);
    // The end of a round closes this window, and the next one has other terms.
    this.onDispose(() => {
      ProxyActivateExtraReward.Close();
      ProxyCommonReward.Close();
    });
  }

  override updateView(kind: PassKind): void {
    super.updateView(kind);
    const { traits, grades, bought, record, topGrade, firstClaim } = this.pass;
    const { SpecialLabel, NormalLabel, listView } = this.view;
    SpecialLabel.string = say(traits.specialTitle);
    NormalLabel.string = say(traits.normalTitle);
    this.showBox();
    this.fillList(listView, grades, PassCardDetailRewardItemController, (cell, row) =>
      cell.updateItem(row, bought, record?.passCardGradeMap?.get(row.id), kind, record, topGrade),
    );
    const place = grades.findIndex(({ id }) => id === firstClaim) + 1;
    // News that change nothing there leave the list where the player has scrolled it.
    const target = `${kind}: ${place}`;
    const isKnown = target === this.target;
    this.target = target;
    if (place === 0 || isKnown) return;
    listView.scrollToPercentVertical(
      place <= ROWS_AT_TOP ? 1 : 1 - (place - ROWS_AT_TOP) / (grades.length - ROWS_AT_TOP),
    );
  }

  /** The special rewards of the grades that are reached follow the purchase at once. */
  override onBuyCallBack(): void {
    tellSupplyChange();
    if (this.pass.grade >= 1) this.pass.claimRewards();
  }

  private showBox(): void {
    const { box, record, topGrade, traits } = this.pass;
    const { limitCount = 0, exp = -1 } = box ?? {};
    const { boxCount = 0, rewardedBoxCount: opened = 0, extExp = 0 } = record ?? {};
    const { view } = this;
    view.BoxTipsLabel.string = say(
      "达到%s阶后,每获得%s通行证经验值都可以领取最多%s次大型召唤箱",
      topGrade,
      exp,
      limitCount,
    );
    view.BoxCountLabel.string = opened >= limitCount ? say("已领完") : `${boxCount}/${limitCount - opened}`;
    view.BoxProgressLabel.string = `${extExp}/${exp}`;
    view.BoxProgress.progress = exp > 0 ? extExp / exp : 0;
    this.redMark("RedDot", traits.red.box);
  }

  private openBox(): void {
    const { pass } = this;
    ProxyCommonReward.Open((popUp) => {
      const isReady = (pass.record?.boxCount ?? 0) > 0;
      popUp.updateView(pass.box?.reward ?? [], say("额外礼包"), isReady);
      popUp.setGetCallBack(() => isReady && pass.bought && pass.claimBox());
    });
  }
}

export class ProxyPassCardDetailReward extends proxyOf({
  view: PassCardDetailRewardView,
  controller: PassCardDetailRewardController,
  prefab: "uiprefab/PassCardDetailRewardView",
  isPage: true,
}) {}
