/*
 * Draws the car park that the model counts as viewed, and turns the player's taps into model
 * changes or requests. The controller keeps little of its own: initView redraws the whole screen
 * from the model after news, a jump or the way home, while a changed fee or adorn redraws just its
 * own part. Whoever changes what is viewed must therefore set `visited` in the model first and
 * redraw afterwards. The tabs, the spaces and the public car park have controllers of their own,
 * which are put into slots of this view.
 */
import { HomeParkAdornEnum as Kind } from "../../../config/openEnums.ts";
import { ScrollView } from "../../../engine/widgets/ScrollView.ts";
import { ProxyChangeInpute } from "../../../framework/dialogs/ChangeInpute.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  DateHelper,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  globalParam,
  GeneralItemId as Id,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  ResHelper,
  Sprite,
  say,
  setDot,
  showCurrencies,
  TipsManager,
  UIController,
  VirtualList,
  VToggle,
  viewOf,
} from "../../../game/kit.ts";
import { mountViewType } from "../../gear/mount/MountModel.ts";
import { ProxyMount } from "../../gear/mount/MountWindow.ts";
import { offerTip } from "../shared/buff.ts";
import { addTabs } from "../shared/PlaceTab.ts";
import { HomeParkCommonParkController } from "./HomeParkCommonParkWindow.ts";
import { ProxyHomeParkManagementFeeSet } from "./HomeParkManagementFeeSetWindow.ts";
import { OWN_SPACES } from "./Parks.ts";
import { MINUTE_MS, modelOf, scenery } from "./parkRules.ts";
import { HomeParkPlayerParkItemController } from "./spaces/HomeParkPlayerParkItem.ts";
import { HomeParkSelfParkItemController } from "./spaces/HomeParkSelfParkItem.ts";
import { HomeParkAdornController } from "./tabs/HomeParkAdornWindow.ts";
import { HomeParkLogController } from "./tabs/HomeParkLogWindow.ts";
import { HomeParkSearchParkController } from "./tabs/HomeParkSearchParkWindow.ts";
import { HomeParkShopController } from "./tabs/HomeParkShopWindow.ts";

/**
 * Id of the text that the tips button opens; the same number keys its row in TbLanguage.
 */
const RULES = 900005720;
const LONGEST_NAME = 6;
/** Of the scene's scroll range: there gate and spaces are all in sight. */
const RESTING_PLACE = 0.34;

/**
 * Pairs a toggle of the view with the controller that goes with it. arrive walks the same list, so
 * a tab added here is also closed on arrival. `as const` keeps the names literal, which lets
 * `this.view[toggle]` type-check.
 */
const tabs = [
  ["logToggle", HomeParkLogController],
  ["adornToggle", HomeParkAdornController],
  ["searchToggle", HomeParkSearchParkController],
  ["shopToggle", HomeParkShopController],
] as const;

/**
 * The parts of the prefab that the controller reaches by name. The numbered ones are addressed
 * through names built at run time, such as `lampSprite${id}` for ids 1 to 4, so a series and the
 * loop that fills it must change together.
 */
export class HomeParkView extends viewOf("HomeParkView", {
  mainScrollView: ScrollView,
  contentSprite: Sprite,
  mountRefitBgBtn: Button,
  mountRefitBgBtn_Sprite: Sprite,
  mountRefitBtn: Button,
  gateSprite: Sprite,
  gateSprite_Button: Button,
  parkNameLabel: Label,
  fenceSprite1: Sprite,
  fenceSprite2: Sprite,
  managementBtn: Button,
  managementBtn_Sprite: Sprite,
  manageFeeSetLabel: Label,
  selfManageFeeLabel: Label,
  manageFeeBg: Node,
  manageFeeLabel: Label,
  lampSprite1: Sprite,
  lampSprite2: Sprite,
  lampSprite3: Sprite,
  lampSprite4: Sprite,
  parkingSpotBg1: Node,
  parkingSpotBg2: Node,
  parkingSpotBg3: Node,
  parkingSpotBg4: Node,
  commonParkBg: Node,
  currencyLayout: Node,
  tipsBtn: Button,
  buffBtn: Button,
  buffTimeLabel: Label,
  myCarListBg: Node,
  listView: VirtualList,
  hideCardListBtn: Button,
  showCardListBtn: Button,
  markToggle: VToggle,
  midContent: Node,
  logToggle: VToggle,
  logRedDot: Node,
  adornToggle: VToggle,
  adornRedDot: Node,
  searchToggle: VToggle,
  shopToggle: VToggle,
  backBtn: Button,
  exitBtn: Button,
  adornToggleBlockInput: Button,
  expTipsBg: Button,
}) {}

/** Shows the viewed car park: the own, another player's or a public one. */
export class HomeParkController extends UIController<HomeParkView> {
  private readonly model = models.HomeParkModel;
  /**
   * True until updateParkedList has run once, whether or not it found a parked mount.
   */
  private firstOpen = true;
  /** The car park before which the scene was put in place. News of it leave the scene where the player has moved it. */
  private facedPark: bigint | undefined;

  /**
   * Listeners are registered before the requests at the end go out, so an event that an answer
   * raises finds them in place.
   */
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view, model } = this;
    // Opening the screen puts out the dot that checkFirstRed lights for a player who has parked
    // nothing.
    setDot(RedDef.Home_Park_Parked_Empty, false);
    this.tap("exitBtn", "Close");
    this.tap("backBtn", () => this.goHome());
    this.tap("tipsBtn", () => ProxyTips2.OpenRules(RULES));
    // Gate and fee board react on the own car park alone: with a visited one the left side of `||`
    // is truthy and the tap ends there.
    this.tap("gateSprite_Button", () => model.visited || this.rename());
    this.tap("managementBtn", () => model.visited || ProxyHomeParkManagementFeeSet.Open());
    for (const button of [view.mountRefitBgBtn, view.mountRefitBtn]) this.tap(button, openRefit);
    this.tap("showCardListBtn", () => this.foldOut(true));
    this.tap("hideCardListBtn", () => this.foldOut(false));
    // initView shows this button while another car park is visited; the tap then lands here and
    // not on the adorn tab.
    this.tap("adornToggleBlockInput", () => TipsManager.toast(say("无法在他人车位使用装扮")));
    offerTip(this, view.buffBtn, view.expTipsBg.node);
    this.whenToggled("markToggle", (marked) => this.mark(marked));
    addTabs(this, tabs);
    this.redMark("logRedDot", RedDef.Home_Park_Log_Btn);
    this.redMark("adornRedDot", RedDef.Home_Park_Adorn_Btn);

    for (const event of [GameEvent.HomeParkInfoReqBack, GameEvent.HomeParkUpdateSelfParked])
      this.hear(event, this.initView);
    // Unlike the way home below, a jump to somebody else's car park also unchecks the open tab.
    for (const event of [GameEvent.HomeParkJumpToOtherPlayerPark, GameEvent.HomeParkJumpToCommonPark])
      this.hear(event, this.arrive);
    this.hear(GameEvent.HomeParkJumpToSelf, this.goHome);
    this.hear(GameEvent.HomeParkUpdateManageFee, this.updateManageFee);
    this.hear(GameEvent.HomeParkUseAdornSuccess, this.updateAdorn);
    // Asked for even while visiting, because the parked mounts, the marks and the weakening come
    // from the own homeParkInfo in that case too.
    this.askUntilAnswered(() => model.homeParkInfoReq());
    // It may have been viewed long ago.
    if (model.visited) this.askUntilAnswered(() => model.reloadViewed(this.ifOpen(() => this.initView())));
  }

  /**
   * Can run again at any time, as it sets both sides of each switch. Neither brief info means the
   * own car park, otherBriefInfo another player's, and commonBriefInfo a public one.
   */
  private initView(): void {
    const { view, model } = this;
    const { visited, otherBriefInfo, commonBriefInfo } = model;
    view.backBtn.node.active = view.adornToggleBlockInput.node.active = !!visited;
    view.exitBtn.node.active = view.tipsBtn.node.active = !visited;
    view.markToggle.node.active = !!otherBriefInfo;
    // Set without notifying, since a notified change would reach mark and send a request for a
    // state that the model already has.
    view.markToggle.setIsCheckedWithoutNotify(model.getIsMarkByPlayerId(model.viewedId));

    view.commonParkBg.active = !!commonBriefInfo;
    if (!commonBriefInfo) view.mainScrollView.node.active = true;
    // The scroll view is hidden in putChild's callback and not beforehand; the line above brings
    // it back when the player leaves a public car park.
    this.putChild("commonParkBg", commonBriefInfo && HomeParkCommonParkController, () => {
      view.mainScrollView.node.active = false;
    });
    // A public car park has spaces of its own, so these four slots then get `false` in place of a
    // controller.
    for (const id of OWN_SPACES) {
      this.putChild(`parkingSpotBg${id}`, !commonBriefInfo && HomeParkPlayerParkItemController, (cell) =>
        cell.initData(id),
      );
    }
    // facedPark starts undefined, so the first drawing scrolls. Later only another viewedId does:
    // a redraw of car park 2 while 2 is faced leaves the scene alone, and going home from it
    // scrolls again.
    if (this.facedPark !== model.viewedId) view.mainScrollView.scrollToPercentVertical(RESTING_PLACE);
    this.facedPark = model.viewedId;

    showCurrencies(this, "currencyLayout", [Id.BIRD_COIN, Id.MOUNT_REFIT_GUIDE]);
    this.updateManageFee();
    this.updateParkedList();
    this.updateName();
    this.updateAdorn();
    this.updateUpPart();
  }

  /**
   * Clearing `visited` makes the model's getters fall back to the own car park, so it has to come
   * before the redraw.
   */
  private goHome(): void {
    this.model.visited = undefined;
    this.initView();
  }

  /**
   * Expects `visited` to be set already by whoever raised the jump event.
   */
  private arrive(): void {
    for (const [toggle] of tabs) this.view[toggle].isChecked = false;
    this.initView();
  }

  /**
   * Another player's fee of 15 gives `asked` 15, so the sign reads "15%" and the text label hides.
   * With `asked` 0 the label shows instead, worded as "not switched on" for another player and as
   * the setting for the owner. The own percentage needs `open` as well, so a stored but closed fee
   * isn't shown.
   */
  private updateManageFee(): void {
    const { view } = this;
    const { otherBriefInfo, homeParkInfo } = this.model;
    const asked = otherBriefInfo?.managementPercent ?? 0;
    view.manageFeeBg.active = asked > 0;
    view.manageFeeLabel.string = `${asked}%`;
    view.manageFeeSetLabel.node.active = asked <= 0;
    view.manageFeeSetLabel.string = otherBriefInfo ? say("管理费未开启") : say("管理费设置");
    view.selfManageFeeLabel.node.active = !otherBriefInfo && !!homeParkInfo?.management?.open;
    view.selfManageFeeLabel.string = `${homeParkInfo?.management?.percent ?? 0}%`;
  }

  /**
   * Folds the list out just once, and only if the first drawing finds a parked mount. Later
   * redraws respect what the player has chosen.
   */
  private updateParkedList(): void {
    const { parkedList } = this.model;
    if (this.firstOpen && parkedList.length > 0) this.foldOut(true);
    this.firstOpen = false;
    this.fillList("listView", parkedList, HomeParkSelfParkItemController, (cell, parked, index) =>
      cell.initData(index, parked),
    );
  }

  private foldOut(isOut: boolean): void {
    this.view.myCarListBg.active = isOut;
    this.view.showCardListBtn.node.active = !isOut;
  }

  private updateName(): void {
    this.view.parkNameLabel.string = (this.model.otherBriefInfo ?? this.model.homeParkInfo)?.name || say("小鸡车位");
  }

  /**
   * The scene decides the background and the look of both the fee board and the refit table. Gate,
   * fence and lamps are kinds of their own; one fence model serves both sides and one lamp model
   * all four lamps.
   */
  private updateAdorn(): void {
    const adorns = this.model.viewedAdorns;
    const scene = modelOf(adorns, Kind.SCENE);
    this.setPicture("contentSprite", ResHelper.getHomeParkImagePath(`scene_HomeParking${scene}`));
    this.setPicture("managementBtn_Sprite", scenery("ReminderBoard", scene));
    this.setPicture("mountRefitBgBtn_Sprite", scenery("ModificationTable", scene));
    this.setPicture("gateSprite", scenery("Gate", modelOf(adorns, Kind.GATE)));
    for (const side of [1, 2] as const)
      this.setPicture(`fenceSprite${side}`, scenery("Fence", modelOf(adorns, Kind.FENCE)));
    for (const id of OWN_SPACES) this.setPicture(`lampSprite${id}`, scenery("Lamppost", modelOf(adorns, Kind.LAMP)));
  }

  /** How long the player stays weakened from robbing. */
  private updateUpPart(): void {
    const { debuffBeginTime = 0n, debuffLayer = 0, lastDebuffRecoverTime = 0n } = this.model.homeParkInfo ?? {};
    // Only the layers that are left are counted, and they wear off from the last recovery on.
    const since = Math.max(Number(debuffBeginTime), Number(lastDebuffRecoverTime));
    // False without a weakening, otherwise a time in milliseconds. With layers of 60 minutes, one
    // layer left and the last recovery 10 minutes ago, the end lies 50 minutes ahead.
    const end = debuffBeginTime > 0n && since + debuffLayer * globalParam().homeParkDefenceRecover * MINUTE_MS;
    this.view.buffBtn.node.active = end !== false;
    this.showCountdown("buffTimeLabel", end, {
      format: DateHelper.secondsFormatHoursOrMinutes,
      // The layers come from the server, so the end of the countdown asks for fresh data instead
      // of changing them here.
      onEnd: () => this.model.homeParkInfoReq(),
    });
  }

  private rename(): void {
    ProxyChangeInpute.Open((dialog) => {
      // The answer may come after either window has closed, so each follow-up is wrapped in the
      // ifOpen of the window it touches.
      const close = dialog.ifOpen(() => ProxyChangeInpute.Close());
      const show = this.ifOpen(() => this.updateName());
      const send = (name: string): void =>
        this.model.homeParkChangeNameReq(name, () => {
          show();
          close();
        });
      dialog.setMaxLength(LONGEST_NAME);
      dialog.initView(send, say("请输入停车场新名字"));
    });
  }

  /**
   * Sends nothing without an owner's id. The toast waits for the answer, so it isn't shown for a
   * request that is still on its way.
   */
  private mark(marked: boolean): void {
    const ownerId = this.model.otherBriefInfo?.player?.id;
    if (ownerId)
      this.model.homeParkMarkPlayerReq(ownerId, marked, () =>
        TipsManager.toast(marked ? say("已收藏该车位") : say("取消收藏该车位")),
      );
  }
}

/**
 * Stops before the mount window while the refit function is closed; the switch to the refit page
 * happens in the callback of Open.
 */
function openRefit(): void {
  if (!FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.MOUNT_REFIT, true)) return;
  ProxyMount.Open((window) => window.initView(mountViewType.refit));
}

export class ProxyHomePark extends proxyOf({
  view: HomeParkView,
  controller: HomeParkController,
  prefab: "uiprefab/HomeParkView",
  close: "destroyRelease",
}) {}
