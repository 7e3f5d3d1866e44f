/*
 * Shows the player's identity and figure and leads to everything that can be changed from the
 * card. `OnRegisterEvent` binds the events and buttons, decides which buttons are visible and puts
 * up the figure, while `InitView` fills the texts and gender marks from `LoginModel`. Later events
 * refresh only the part they concern. The panels for name, gender and gift codes are loaded on the
 * first tap, kept in `panels` and reset by `initView` whenever they are shown again.
 */
import { putHero } from "../../../battle/view/figure/putHero.ts";
import { SdkManager } from "../../../boot/sdk/SdkManager.ts";
import { ProxyNotice } from "../../../boot/windows/NoticeWindow.ts";
import { FunctionOpenEnum as Feature } from "../../../config/enums.ts";
import { GenderType } from "../../../config/openEnums.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { ProxyLanguage } from "../../../framework/dialogs/Language.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { type CellClass, UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { slot, slots } from "../../../framework/slots/slots.ts";
import { GameManager } from "../../../framework/start/GameManager.ts";
import { NetConfig } from "../../../net/login/NetConfig.ts";
import { host } from "../../../platform/Host.ts";
import { FunctionManager } from "../../gate/FunctionManager.ts";
import { ProxyFeature } from "../../main/FeatureMenu.ts";
import { AppearanceHelper, LOOK_CHANGES } from "../looks/AppearanceHelper.ts";
import { AvatarFrameController } from "../looks/AvatarFrame.ts";
import { askToClearCache, askToLogOut, chooseServer, offerNewVersion, openCustomerService } from "./accountActions.ts";
import { BaseInfoChangeGenderController } from "./BaseInfoChangeGender.ts";
import { BaseInfoChangeNameController } from "./BaseInfoChangeName.ts";
import { BaseInfoGiftCodeController } from "./BaseInfoGiftCode.ts";
import type { CardPanel } from "./CardPanel.ts";

const NOT_YET_BUILT = 900010005;
/** From this tap on the refresh button, testers are offered a new version. */
const VERSION_TAP = 6;

export const cardOpeners = slots("cardOpeners", {
  /** Asks for the looks and the handbook, then opens the window of looks. Without it the card has no button for them. */
  looks: slot<() => void>(),
});

export class BaseInfoPanelRole extends viewOf("BaseInfoPanelRole", {
  avatarFrame: Node,
  LbUID: Label,
  BtnRefresh: Button,
  UserName: Label,
  BtnChangeName: Button,
  Gender1: Node,
  Gender2: Node,
  BtnChangeGender: Button,
  UserLevel: Label,
  SpineNode: Node,
  ServerId: Label,
  BtnChangeFaction: Button,
  figureBtn_redDot: Node,
  BtnChooseServer: Button,
  BtnNotice: Button,
  BtnCustomService: Button,
  BtnRedeemCode: Button,
  BtnClearCache: Button,
  BtnLanguage: Button,
  BtnLogout: Button,
}) {}

/** The card's first tab: who the player is and looks like, and the ways to change that. */
export class BaseInfoPanelRoleController extends UIController<BaseInfoPanelRole> {
  static override readonly View = BaseInfoPanelRole;
  /** A panel is entered when it is asked for, and has its controller once it has loaded. */
  private readonly panels = new Map<CellClass<CardPanel>, CardPanel | undefined>();
  /**
   * Counts over the whole life of this controller; nothing sets it back.
   */
  private refreshTaps = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.BaseInfoPanelUpdateUserName, this.updateUserName);
    this.hear(GameEvent.PlayerLvUpdate, this.InitView);
    // Both events go to the method that redraws texts and figure, because after catching up any of
    // the player's data may differ.
    for (const event of [GameEvent.BaseInfoPanelUpdateGender, GameEvent.CaughtUp]) this.hear(event, this.updateGender);
    for (const event of LOOK_CHANGES) this.hear(event, this.updateModel);

    this.tap("BtnRefresh", () => this.onBtnRefreshHandler());
    this.tap("BtnChangeName", () => this.showPanel(BaseInfoChangeNameController));
    this.tap("BtnChangeGender", () => this.showPanel(BaseInfoChangeGenderController));
    this.tap("BtnRedeemCode", () => this.showPanel(BaseInfoGiftCodeController));
    this.tap("BtnChangeFaction", () => this.onBtnChangeFactionHandler());
    this.tap("BtnChooseServer", () => chooseServer(this));
    this.tap("BtnNotice", () => ProxyNotice.Open());
    this.tap("BtnCustomService", openCustomerService);
    this.tap("BtnClearCache", askToClearCache);
    this.tap("BtnLanguage", () => ProxyLanguage.Open());
    this.tap("BtnLogout", askToLogOut);

    const { BtnChangeFaction, BtnClearCache, BtnLanguage } = this.view;
    // Decided once, when the events are registered. An opener that is entered later doesn't bring
    // the button back on a card that already exists.
    BtnChangeFaction.node.active = cardOpeners.looks !== undefined;
    BtnClearCache.node.active = host.flags.browser;
    BtnLanguage.node.active = FunctionManager.instance.IsOpen(Feature.LANGUAGE_SWITCH);
    this.redMark("figureBtn_redDot", RedDef.Red_Figure_Role_Tab);
    this.nested("avatarFrame", AvatarFrameController);
    // The figure is put up here since `InitView` doesn't touch it.
    this.updateModel();
  }

  override OnDispose(): void {
    super.OnDispose();
    SdkManager.instance.destroyUserInfoButton();
  }

  InitView(): void {
    const { userName, serverId, playerLevel, gender } = models.LoginModel;
    const { view } = this;
    // The id is shown in hexadecimal: 255 reads as ff. Whoever looks up a player by the number on
    // the card has to convert it back.
    view.LbUID.string = `UID: ${GameManager.playerUid.toString(16)}`;
    view.UserName.string = userName;
    // A server that isn't in the list leaves the label empty.
    view.ServerId.string = NetConfig.instance.getServerById(serverId ?? 0)?.serverName ?? "";
    view.UserLevel.string = String(playerLevel);
    // Each mark is tested by itself, so a gender that is neither of the two hides both.
    view.Gender1.active = gender === GenderType.MAN;
    view.Gender2.active = gender === GenderType.WOMAN;
  }

  /**
   * Listeners get the name of the event first and its data second. The new name comes along, so no
   * other label has to be redrawn.
   */
  private updateUserName(_event: string, name: string): void {
    this.view.UserName.string = name;
  }

  private updateGender(): void {
    // The gender decides the mark beside the name as well as the figure, so both are drawn again.
    this.InitView();
    this.updateModel();
  }

  private updateModel(): void {
    putHero(this, this.view.SpineNode, AppearanceHelper.getPlayerFigureInfo(), { gender: models.LoginModel.gender });
  }

  /**
   * Knows three states of a panel: not asked for, loading and loaded. Only the first starts a
   * load; a loaded panel is reset and shown again through `initView`.
   */
  private showPanel(Panel: CellClass<CardPanel>): void {
    // `has` and not `get` decides, because a loading panel is entered as undefined. A second tap
    // during the load ends here and does nothing, instead of adding the panel twice.
    if (this.panels.has(Panel)) return this.panels.get(Panel)?.initView();
    // Has to be entered before the load starts, or a quick second tap would find no entry.
    this.panels.set(Panel, undefined);
    this.AddCacheChildUI(Panel, Panel.View.NAME, this.node, (panel) => {
      this.panels.set(Panel, panel);
      // The first `initView` waits for the load, as the panel has no view before that.
      panel.initView();
    });
  }

  private onBtnRefreshHandler(): void {
    TipsManager.toastText(NOT_YET_BUILT);
    this.refreshTaps++;
    // Taps 1 to 5 show only the toast. The 6th and each one after it also offer the version, but
    // just to players for whom `IsWhiteUser` holds.
    if (this.refreshTaps >= VERSION_TAP && NetConfig.instance.IsWhiteUser()) offerNewVersion();
  }

  private onBtnChangeFactionHandler(): void {
    // Tested before anything is closed, so a player without the feature stays on the card.
    if (!FunctionManager.instance.checkFunctionOpen(Feature.APPEARANCE, true)) return;
    // The window around the card is closed first, then the opener brings up the window of looks in
    // its place.
    ProxyFeature.Close();
    cardOpeners.looks?.();
  }
}
