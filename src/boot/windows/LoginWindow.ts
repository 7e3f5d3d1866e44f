/*
 * Leads the player from typing an account to choosing a server, and reports both choices to
 * whoever set the callbacks. The account face stores the name and writes the role ids into
 * NetConfig before it calls LoginCallback. onShowSelectServer then swaps the faces, restores the
 * privacy tick and offers a server. The enter button passes that server on only once the
 * agreements are ticked and no newer version is needed.
 */
import type { Component } from "../../engine/core/Component.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { EditBox } from "../../engine/widgets/EditBox.ts";
import { WidgetEvent } from "../../engine/widgets/EventHandler.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import { ResHelper } from "../../framework/assets/ResHelper.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { ModelManager } from "../../framework/models/ModelManager.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { say } from "../../framework/text/say.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import type { Login_ServerInfo } from "../../net/login/loginRecords.ts";
import { loginType, NetConfig } from "../../net/login/NetConfig.ts";
import { host } from "../../platform/Host.ts";
import { features } from "../features.ts";
import { withLineBreaks } from "../login/noticeModels.ts";
import { ProxyMainPacketAgeProtocol } from "./AgreementTextWindow.ts";
import { ProtocolType, titleOf } from "./agreements.ts";
import { ProxySelectServer } from "./SelectServerWindow.ts";
import { newVersionText } from "./UnavailPrompt.ts";

const AGREE_FIRST = 900020607;
/** What stands between two links, and before the last one. */
const COMMA = 900020617;
const AND = 900020618;

export class LoginView extends viewOf("LoginView", {
  logo: Sprite,
  loginNode: Node,
  AccountInput: EditBox,
  LoginBtn: Button,
  RandomAccBtn: Button,
  EasyDebug: Toggle,
  gmNode: Node,
  uidInput: EditBox,
  targetUidInput: EditBox,
  LoginOtherBtn: Button,
  selectServerNode: Node,
  VersionInfo: RichText,
  AgeTipBtn: Button,
  serverNameLabel: Label,
  stateRecomment: Sprite,
  enterBtn: Button,
  changeServerBtn: Button,
  privacyToggle: Toggle,
  agreementLabel: Label,
  agreementLabel_Node: Node,
  privacyLabel: Label,
  privacyLabel_Node: Node,
  childPrivacyLabel: Label,
  childPrivacyLabel_Node: Node,
  andLabel1: Label,
  andLabel2: Label,
}) {}

/** The debug menu, where the build has one. */
interface EaseMenu extends Component {
  tryOpen(): void;
  tryClose(): void;
}

/**
 * The first thing that a player sees. On its first face testers type an account; on the second the server is chosen and the
 * agreements are accepted. The window logs nobody in: it answers through the two callbacks.
 */
export class LoginController extends UIController<LoginView> {
  static readonly LOCAL_STORE_LOGIN_ACCOUNT_KEY = "login_account";
  /**
   * Stored as the text "true" or "false", since the toggle's state is turned into a string before
   * it is saved.
   */
  readonly LOCAL_STORE_PRIVACY_KEY = "Login.privacy.key";

  LoginCallback?: (account: string) => void;
  selectServerCallBack?: (serverId: number) => void;
  loginAccount = "";
  /**
   * Undefined until setServerInfo finds a server or the player picks one; onEnter refuses to go on
   * while it is.
   */
  serverId: number | undefined;
  /**
   * Set once the player picks from the list, and never reset here. It silences the demand for a
   * new version that concerns the last server.
   */
  private hasPicked = false;

  override OnInit(): void {
    super.OnInit();
    const { EasyDebug } = this.view;
    EasyDebug.node.active = this.easeMenu !== null;
    // The toggle is set silently, so its handler has to be called by hand on the next line to
    // bring the menu in step.
    EasyDebug.setIsCheckedWithoutNotify(true);
    this.onEasyDebug();
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.whenToggled("EasyDebug", () => this.onEasyDebug());
    this.tap("LoginBtn", "onLogin");
    this.tap("RandomAccBtn", "onRandomAccount");
    this.tap("LoginOtherBtn", "onLoginOther");
    this.tap("AgeTipBtn", "onAgeTip");
    this.tap("changeServerBtn", "onChangeServer");
    this.tap("enterBtn", "onEnter");
    this.tap("agreementLabel_Node", "onAgreement", ProtocolType.UserAgreement);
    this.tap("privacyLabel_Node", "onAgreement", ProtocolType.UserPrivacy);
    this.tap("childPrivacyLabel_Node", "onAgreement", ProtocolType.ChildrenPrivacy);
    view.privacyToggle.node.on(WidgetEvent.toggle, this.onPrivacyToggle, this);

    const key = LoginController.LOCAL_STORE_LOGIN_ACCOUNT_KEY;
    // Older versions kept it for each role, of which a fresh start knows none.
    const account = vemo.storage.get(key, vemo.storage.get(key), false);
    // Without a stored account the input keeps what the prefab holds.
    if (account) view.AccountInput.string = account;
    // The fields for entering with another role's id show only in a browser build whose login type
    // is TEST.
    view.gmNode.active = host.flags.browser && NetConfig.instance.login_type === loginType.TEST;
    LocalizationManager.instance.setSpriteFrame(view.logo, ResHelper.getGameIcon(NetConfig.instance.login_channel));
  }

  override OnLanguageChanged(): void {
    super.OnLanguageChanged();
    this.showLinks();
  }

  // The account face

  private get easeMenu(): EaseMenu | null {
    // Looked up by its registered name, so this module needs no import of the menu's class. Null
    // means that the node has no such component, and the toggle is then hidden.
    return this.node.getComponent("refEaseMenu") as EaseMenu | null;
  }

  /** The menu's own code comes with the features. */
  onEasyDebug(): void {
    // Runs after the features have loaded, when the window may already be gone, hence the check of
    // the node. The toggle is read here and not at the tap, so after several quick taps the latest
    // state wins.
    const apply = (): void => {
      if (!this.node.isValid) return;
      if (this.view.EasyDebug.isChecked) this.easeMenu?.tryOpen();
      else this.easeMenu?.tryClose();
    };
    // A failed load is swallowed: the menu stays as it is and the login goes on without it.
    features.load().then(apply, () => {});
  }

  onLogin(): void {
    const account = this.view.AccountInput.string;
    if (!account) {
      vemo.gui.toast(say("请输入账号"));
      vemo.log.logBusiness("请输入账号");
      return;
    }
    // Saved before the account is handed on, so it is filled in next time even if the login fails.
    // The false matches the first lookup in OnRegisterEvent, which must use the same kind of key
    // to find it.
    vemo.storage.set(LoginController.LOCAL_STORE_LOGIN_ACCOUNT_KEY, account, false);
    this.hand(account);
  }

  onRandomAccount(): void {
    this.view.AccountInput.string = `AT_${vemo.random.getRandomInt(100, 99_999)}`;
  }

  /** Testers enter with somebody else's role; whether they may, the login service decides. */
  onLoginOther(): void {
    const uid = this.view.uidInput.string;
    const target = this.view.targetUidInput.string;
    if (!uid) vemo.gui.toast(say("请输入自己Uid"));
    else if (!target) vemo.gui.toast(say("请输入目标Uid"));
    else this.hand(uid, target);
  }

  /**
   * The role ids must be in NetConfig before the callback runs, as the login may start inside it.
   * hand("u1", "u2") sets roleUid to "u1" and targetRoleUid to "u2"; hand("u1") sets both to
   * undefined, which wipes the values of an earlier attempt.
   */
  private hand(account: string, targetRoleUid?: string): void {
    this.loginAccount = account;
    // Without a target, that of an earlier login must not count.
    Object.assign(NetConfig.instance, { roleUid: targetRoleUid && account, targetRoleUid });
    this.LoginCallback?.(account);
  }

  // The server face

  onShowSelectServer(): void {
    // Switches from the account face to the server face. Without a loaded protocol the version
    // line and the age button are left as they were, but the links and the server are still filled
    // in.
    const { view } = this;
    const { protocol } = ModelManager.instance.MainPacketProtocolModel;
    view.loginNode.active = false;
    view.selectServerNode.active = true;
    if (protocol) {
      view.VersionInfo.string = withLineBreaks(protocol.plateNumber);
      view.VersionInfo.node.active = true;
      view.AgeTipBtn.node.active = true;
    }
    // Restored silently, so that showing the face doesn't write the value back to storage.
    // Anything but "true", including a missing entry, leaves the box unticked.
    view.privacyToggle.setIsCheckedWithoutNotify(vemo.storage.get(this.LOCAL_STORE_PRIVACY_KEY) === "true");
    this.showLinks();
    this.setServerInfo();
  }

  private showLinks(): void {
    const { view } = this;
    const texts = LocalizationManager.instance;
    const { protocol } = ModelManager.instance.MainPacketProtocolModel;
    // A protocol that hasn't been loaded counts as having a children's text. With one, the labels
    // form "A, B and C"; without one they form "A and B", and the last two labels are emptied.
    const forChildren = !protocol || Boolean(protocol.childrenPrivacy);
    view.agreementLabel.string = titleOf(ProtocolType.UserAgreement);
    view.andLabel1.string = texts.get(forChildren ? COMMA : AND);
    view.privacyLabel.string = titleOf(ProtocolType.UserPrivacy);
    view.andLabel2.string = forChildren ? texts.get(AND) : "";
    view.childPrivacyLabel.string = forChildren ? titleOf(ProtocolType.ChildrenPrivacy) : "";
  }

  /**
   * The server that was chosen here, else where the player was last, else a good one. None stands in for a last one that is
   * too new.
   */
  setServerInfo(): void {
    const config = NetConfig.instance;
    // Comes before the lookup, so no other server is offered silently in place of the one that
    // needs a newer version. serverId stays as it was in this case.
    if (this.needsNewVersion) {
      this.view.serverNameLabel.string = say("需要新版本");
      return;
    }
    // The ?? chain skips only null and undefined, so an id of 0 would still count as a choice.
    // With no pick, a last server 7 is taken before the good one is even asked for.
    const server = config.getServerById(this.serverId ?? config.GetLastLoginServerId() ?? config.getGoodServerId());
    // An id that isn't in the list changes neither the label nor serverId.
    if (!server) return;
    this.serverId = server.id;
    this.view.serverNameLabel.string = server.serverName;
    LocalizationManager.instance.setSpriteFrame(
      this.view.stateRecomment,
      ResHelper.getServerStatePath(stateIconOf(server)),
    );
  }

  /** Until the player himself picks another server. The list may have brought news of the one that was offered. */
  private get needsNewVersion(): boolean {
    // While this holds, the label asks for a new version and entering opens a prompt. It is worked
    // out afresh on each read, so a change in NetConfig takes effect at once.
    return !this.hasPicked && NetConfig.instance.isLastServerTooNew;
  }

  onChangeServer(): void {
    ProxySelectServer.Open(
      (list) => {
        // The callback is attached once the list has opened. hasPicked must be set before
        // setServerInfo runs, or a last server that is too new would still put the version text in
        // place of the picked name.
        list.selectServerCallBack = (serverId) => {
          ProxySelectServer.Close();
          this.serverId = serverId;
          this.hasPicked = true;
          this.setServerInfo();
        };
      },
      null,
      LayerType.PopUp,
    );
  }

  onPrivacyToggle(): void {
    vemo.storage.set(this.LOCAL_STORE_PRIVACY_KEY, String(this.view.privacyToggle.isChecked));
  }

  onAgreement(_event: unknown, type: ProtocolType): void {
    ProxyMainPacketAgeProtocol.openByType(type);
  }

  onAgeTip(): void {
    ProxyMainPacketAgeProtocol.Open((text) => text.onInitView(ProtocolType.AgeStatement));
  }

  onEnter(): void {
    // The checks run from the agreements to the version to the server, and the first that fails
    // decides what the player sees. serverId is compared with undefined, so that 0 isn't mistaken
    // for a missing choice.
    if (!this.view.privacyToggle.isChecked) vemo.gui.toast(LocalizationManager.instance.get(AGREE_FIRST));
    else if (this.needsNewVersion)
      ProxySelectServer.OpenUnavailPrompt((prompt) => prompt.UpdatePrompt(newVersionText()));
    else if (this.serverId === undefined) vemo.gui.toast(say("请先选择服务器"));
    else this.selectServerCallBack?.(this.serverId);
  }
}

/** The number of the light that tells a server's state. */
export function stateIconOf({ status, recommendWeight }: Login_ServerInfo): number {
  // Status 2 beats any recommendation and gives 3. Otherwise a recommendWeight of 4 gives 1, a
  // weight of 2 gives 2, and every other weight gives 4.
  if (status === 2) return 3;
  return { 2: 2, 4: 1 }[recommendWeight] ?? 4;
}

export class ProxyLogin extends proxyOf({
  view: LoginView,
  controller: LoginController,
  prefab: "uiprefab/LoginView",
  close: "release",
}) {}
