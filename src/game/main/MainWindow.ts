/*
 * Builds the main screen out of its parts and gives the buttons their handlers. `OnRegisterEvent`
 * wires the buttons, constructs the parts with this controller as their screen, and then sets them
 * up in list order. Windows that may or may not be there are reached through the slots in
 * `mainOpeners`, `panelWidgets` and `entryDialogs`; an empty opener slot makes a tap do nothing.
 * Announcements and entry dialogs come last, after the director reports that it has built.
 */
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { ProxyNotice } from "../../boot/windows/NoticeWindow.ts";
import { FunctionOpenEnum } from "../../config/enums.ts";
import { vec3 } from "../../engine/base/math.ts";
import { director } from "../../engine/core/Director.ts";
import { TipsManager } from "../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { models } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { say } from "../../framework/text/say.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import { CurrencyItemController } from "../common/CurrencyItem.ts";
import { openOptionalGifts } from "../common/gifts/OptionalGiftListWindow.ts";
import { PlayerHelper } from "../common/PlayerHelper.ts";
import { FunctionManager } from "../gate/FunctionManager.ts";
import { MainFunctionLeftController } from "./columns/MainFunctionLeftController.ts";
import { MainFunctionRightController } from "./columns/MainFunctionRightController.ts";
import { ProxyFeature } from "./FeatureMenu.ts";
import { MainView } from "./MainView.ts";
import { ENTRY_DIALOGS, entryDialogs, mainOpeners, panelWidgets } from "./mainSlots.ts";
import type { NavigationController } from "./navigation/NavigationWindow.ts";
import { BattleOverlay } from "./screen/BattleOverlay.ts";
import { BoxPanelLayout } from "./screen/BoxPanelLayout.ts";
import { ChatLine } from "./screen/ChatLine.ts";
import { EquipmentPanel } from "./screen/EquipmentPanel.ts";
import { IdleRewardButton } from "./screen/IdleRewardButton.ts";
import { MissionBar } from "./screen/MissionBar.ts";
import { isTestLogin, PerformanceTexts } from "./screen/PerformanceTexts.ts";
import { PlayerBlock } from "./screen/PlayerBlock.ts";
import { PropertyLines } from "./screen/PropertyLines.ts";
import { type Counters, RewardFlights } from "./screen/RewardFlights.ts";
import { SoundSettings } from "./screen/SoundSettings.ts";
import { TouchWatch } from "./screen/TouchWatch.ts";

/**
 * What the player sees all the time, over the idle battle. Each topic is an object of its own in `screen/` and `columns/`;
 * here they are put together, and the single buttons get their work.
 */
export class MainController extends UIController<MainView> {
  /** The game start hands it over as soon as the bar stands. */
  _refNavigationController: NavigationController | undefined;
  /**
   * These parts are fields because handlers, `OnStartShow` or `counters` need them later. They are
   * constructed with the controller, whereas the columns read `screen.view` in their constructor
   * and so are made only in `OnRegisterEvent`.
   */
  readonly panel = new EquipmentPanel(this);
  private readonly missionBar = new MissionBar(this);
  private readonly idleRewards = new IdleRewardButton(this);
  private readonly overlay = new BattleOverlay(this);
  private readonly chat = new ChatLine(this);

  /**
   * Derived from the opacity instead of a flag of its own, so a panel that is still fading counts
   * as shown: 1 gives true, 0 gives false.
   */
  get isShowBottomView(): boolean {
    return this.view.bottomView.opacity > 0;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    PlayerHelper.mainViewInitFinish = true;
    this.setUpButtons();
    const parts = [
      new MainFunctionLeftController(this),
      new MainFunctionRightController(this),
      new BoxPanelLayout(this),
      this.panel,
      new PlayerBlock(this),
      new PropertyLines(this),
      this.missionBar,
      this.idleRewards,
      this.overlay,
      new RewardFlights(this, this.counters()),
      new TouchWatch(this),
      new SoundSettings(this),
      this.chat,
      new PerformanceTexts(this),
    ];
    // The whole list is constructed before the first `setUp` runs, so a part can count on the
    // others existing, though not on those after it being set up.
    for (const part of parts) part.setUp();
    this.hear(GameEvent.OptionalGiftUpdate, this.showOptionalGifts);
    // The event tells only of later changes, so the first state is shown by hand.
    this.showOptionalGifts();
    this.offerSubscription();
    // Building can outlast the window, which is why the greeting is wrapped in `ifOpen`.
    director.onceBuilt(this.ifOpen(() => this.greet()));
  }

  override OnStartShow(): void {
    super.OnStartShow();
    this.overlay.clearBlackScreen();
  }

  private setUpButtons(): void {
    // Handlers are named by string here, so renaming one of the methods below means changing its
    // name in this list too.
    this.tap("featureBtn", "onFeatureBtn");
    this.tap("switchPlanBtn", "onSwitchPlanBtnHandler");
    this.tap("missionBtn", "onMissionBtnHandler");
    this.tap("onlineRewardsBtn", "onOnlineRewardsBtnHandler");
    this.tap("chatBtn", "onChatBtnHandler");
    this.tap("redPacketBtn", "onRedPacketBtnHandler");
    this.tap("optionalBtn", "onOptionalBtnHandler");
    // Read once at set-up: a right that changes later does not show or hide these buttons by
    // itself.
    const isGm = models.LoginModel.getGmOpen();
    const offered = [
      ["userCombatAttributeBtn", true],
      ["gmBtn", isGm],
      ["debugBtn", isGm || isTestLogin()],
      ["battleToolBtn", isGm || isTestLogin()],
    ] as const;
    for (const [button, isAllowed] of offered) {
      // A button needs both the right and a filled slot. For a test login without GM rights,
      // `gmBtn` stays hidden while `debugBtn` and `battleToolBtn` appear if their slots are
      // filled. A slot filled after this line leaves its button hidden.
      this.view[button].node.active = isAllowed && mainOpeners[button] !== undefined;
      this.tap(button, () => mainOpeners[button]?.());
    }
  }

  onFeatureBtn(): void {
    ProxyFeature.Open();
  }
  onSwitchPlanBtnHandler(): void {
    TipsManager.toast(say("敬请期待！"));
  }
  onMissionBtnHandler(): void {
    this.missionBar.onTap();
  }
  onOnlineRewardsBtnHandler(): void {
    this.idleRewards.onTap();
  }
  onChatBtnHandler(): void {
    // The channel is read at the tap, so the chat opens with the one that the chat line holds at
    // that moment.
    mainOpeners.chatBtn?.(this.chat._curChatChannelId);
  }
  onRedPacketBtnHandler(): void {
    mainOpeners.redPacketBtn?.();
  }
  onOptionalBtnHandler(): void {
    openOptionalGifts();
  }

  private showOptionalGifts(): void {
    this.view.optionalBtn.node.active = models.LoginModel.optionalGiftMap.size > 0;
  }

  /**
   * Gives functions instead of positions, because the targets change: the box panel opens and
   * closes, and the navigation bar is handed over from outside. Until the bar is there, `tab`
   * answers with a default vector.
   */
  private counters(): Counters {
    const iconOf = (cell: "goldItem" | "diamondItem") =>
      this.nested(cell, CurrencyItemController).view.currencyIcon.node.worldPosition;
    const tab = (name: "menuBtnItemBox" | "menuBtnItemRole") =>
      this._refNavigationController?.view[name].node.worldPosition ?? vec3();
    return {
      coins: () => iconOf("goldItem"),
      diamonds: () => iconOf("diamondItem"),
      boxKeys: () => {
        // While the panel is hidden the box cannot be seen, so the keys fly to the tab that opens
        // it.
        if (!this.isShowBottomView) return tab("menuBtnItemBox");
        // Without a widget of the equipment's, the box is only a picture in its place.
        const box = panelWidgets.box ? this.panel.boxNodeController?.view.openBoxBtn.node : this.view.BoxNode;
        // Undefined if the widget's slot is filled but the panel has no `boxNodeController`.
        return box?.worldPosition;
      },
      potential: () => tab("menuBtnItemRole"),
    };
  }

  /**
   * Covers a function that is open already and one whose state changes during the session. Changes
   * of other functions are ignored by their id.
   */
  private offerSubscription(): void {
    const gate = FunctionManager.instance;
    const subscribe = (): void => SdkManager.instance.onSubscribeSystemMessage();
    if (gate.IsOpen(FunctionOpenEnum.GAME_SUBSCRIPTION)) subscribe();
    this.hear(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.GAME_SUBSCRIPTION) subscribe();
    });
  }

  /** What opens by itself, once a login. */
  private greet(): void {
    // The notice is opened before the entry dialogs, which follow in the order of `ENTRY_DIALOGS`.
    // Empty slots are skipped.
    if (FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.ANNOUNCEMENT)) ProxyNotice.Open();
    for (const dialog of ENTRY_DIALOGS) entryDialogs[dialog]?.();
  }
}

/**
 * Ties view, controller, prefab and layer together, so that the window can be handled through one
 * class.
 */
export class ProxyMain extends proxyOf({
  view: MainView,
  controller: MainController,
  prefab: "uiprefab/MainView",
  layer: LayerType.UILower,
}) {}
