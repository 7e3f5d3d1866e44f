import { showTimeLeft } from "../../../game/common/offers/showTimeLeft.ts";
import {
  Button,
  DateHelper,
  type FunctionOpenEnum,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  say,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { ProxyLimitSprintDetail, sprintName } from "./LimitSprintDetailWindow.ts";
import type {} from "./LimitSprintModel.ts";
import { ProxyLimitSprintShop } from "./LimitSprintShopWindow.ts";
import { sprints } from "./sprints.ts";

const DATES = 900005001;
const TIME_LEFT = 900005002;

const dateText = (time = 0n): string => DateHelper.formatFromTimestamp(Number(time), say("M月d日"));

export class LimitSprintItem extends viewOf("LimitSprintItem", {
  bannerSp: Sprite,
  titleSp: Sprite,
  titleLabel: Label,
  openTimeLabel: Label,
  timeLabel: Label,
  RedNode: Node,
}) {}

export class LimitSprintItemController extends UIController<LimitSprintItem> {
  static override readonly View = LimitSprintItem;

  onInitView(id: FunctionOpenEnum): void {
    const { view } = this;
    const activity = models.LimitSprintModel.activityOf(id);
    this.setPicture("bannerSp", ResHelper.getLimitSprintBannerPath(id));
    this.setPicture("titleSp", ResHelper.getLimitSprintTitleTextPath(id));
    view.titleLabel.string = sprintName(id);
    view.openTimeLabel.string = `${texts.get(DATES)}${dateText(activity?.beginTime)}-${dateText(activity?.endTime)}`;
    showTimeLeft(this, "timeLabel", activity, texts.get(TIME_LEFT));
    view.RedNode.active = models.LimitSprintModel.checkHasRed(id);
  }
}

export class LimitSprintView extends viewOf("LimitSprintView", {
  BtnMask: Button,
  listView: VirtualList,
  shopButton: Button,
  closeBtn: Button,
}) {}

export class LimitSprintController extends UIController<LimitSprintView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "Close");
    this.tap("closeBtn", "Close");
    this.tap("shopButton", () => ProxyLimitSprint.OpenShop());
    this.hear(GameEvent.LimitSprintMissionChange, this.onInitView);
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key) => {
      if ([...sprints.values()].some(({ dot }) => dot === key)) this.draw();
    });
    this.onInitView();
  }

  private onInitView(): void {
    if (models.LimitSprintModel.limitSprintInfo.size === 0) this.Close();
    else this.draw();
  }

  private draw(): void {
    const ids = [...models.LimitSprintModel.limitSprintInfo.keys];
    const onTap = (id: FunctionOpenEnum): void => ProxyLimitSprint.openDetailView(id);
    this.fillList("listView", ids, LimitSprintItemController, (cell, id) => cell.onInitView(id), { onTap });
  }
}

export class ProxyLimitSprint extends proxyOf({
  view: LimitSprintView,
  controller: LimitSprintController,
  prefab: "uiprefab/limitsprint/LimitSprintView",
  close: "destroyRelease",
}) {
  static OpenShop(): void {
    ProxyLimitSprintShop.Open();
  }

  /** The detail opens when its board has come. */
  static openDetailView(id: FunctionOpenEnum): void {
    models.LimitSprintModel.boardReq(id, (board) =>
      ProxyLimitSprintDetail.Open((detail) => detail.onInitView(id, board)),
    );
  }
}
