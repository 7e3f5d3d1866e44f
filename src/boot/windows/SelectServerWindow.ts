/*
 * Turns the login answer that NetConfig holds into a row of group tabs and the server rows of the
 * group that is open. onServerGroupList rebuilds the tabs, then goes through showGroup to
 * onServerListUpdate, which replaces the rows; a tapped tab enters the same path at showGroup. A
 * tapped row comes back to onServer, which answers with a toast, the unavailable prompt, a new
 * login request or one of the two callbacks. Once a new answer shows that a server has opened, the
 * path starts again from the tabs.
 */
import { instantiate } from "../../engine/assets/Prefab.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { WidgetEvent } from "../../engine/widgets/EventHandler.ts";
import { ScrollView } from "../../engine/widgets/ScrollView.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UITweenType } from "../../framework/mvc/BaseController.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { LocalizationManager } from "../../framework/text/LocalizationManager.ts";
import { vemo } from "../../framework/vemo.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";
import type { Login_ServerInfo } from "../../net/login/loginRecords.ts";
import { NetConfig } from "../../net/login/NetConfig.ts";
import { SdkManager } from "../sdk/SdkManager.ts";
import { ServerItemController } from "./ServerItem.ts";
import { groupServers, ownServers } from "./serverLists.ts";
import { ProxySelectServerUnavailPrompt, type SelectServerUnavailPromptController } from "./UnavailPrompt.ts";

const OWN_SERVERS = 900020031;
const IS_OWN_SERVER = 900020033;
const UNDER_MAINTENANCE = 900020034;
const NOT_YET_OPEN = 900020035;
const WAIT_FOR_OPENING = 900020620;

/** The group under which the own servers stand. */
const OWN = 0;

export class SelectServerView extends viewOf("SelectServerView", {
  BtnMask: Node,
  BtnClose: Button,
  serverGroupLayout: Node,
  serverGroupItem: Toggle,
  serverScroll: ScrollView,
  serverLayout: Node,
  serverItem: Node,
}) {}

/**
 * The servers in groups, the own ones first. A tap hands the server to whoever opened the window: its id, or, where the
 * player changes the server from inside the game, the whole record.
 */
export class SelectServerController extends UIController<SelectServerView> {
  /**
   * Reached only while changeServerCallBack is unset, because onServer looks at that one first.
   */
  selectServerCallBack: ((serverId: number) => void) | undefined;
  /**
   * When set, it gets the record before status and recommendWeight are looked at, so it must cope
   * with a server under maintenance. Only the own server and a running countdown are stopped
   * earlier.
   */
  changeServerCallBack: ((server: Login_ServerInfo) => void) | undefined;
  /**
   * Both are templates to clone. The loops over the tabs skip serverGroupItem, because without it
   * no further tab could be made.
   */
  serverGroupItem!: Node;
  serverItem!: Node;
  /**
   * Kept beside the nodes so that clearRows can dispose each controller before its node goes.
   */
  private rows: ServerItemController[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BtnMask", "onClose");
    this.tap("BtnClose", "onClose");
    this.serverGroupItem = this.view.serverGroupItem.node;
    this.serverItem = this.view.serverItem;
    this.onServerGroupList();
  }

  override OnDispose(): void {
    this.clearRows();
    super.OnDispose();
  }

  onClose(): void {
    ProxySelectServer.Close();
  }

  /**
   * Also runs after a new login answer. The open group is then worked out afresh, so the player
   * may land on another tab than the one he had open.
   */
  onServerGroupList(): void {
    const config = NetConfig.instance;
    const goodGroup = config.getServerGroupIdByServerId(config.getGoodServerId());
    const groups = (config.login_HttpBackData?.serverGroupInfoList ?? []).filter(({ id }) => config.CheckGroupShow(id));
    // The good server's group counts only if it is among the shown ones. With groups 1 and 2 shown
    // and the good server in group 3, find gives undefined and the own servers open.
    const selected = config.CheckLastLoginServerShow() ? OWN : (groups.find(({ id }) => id === goodGroup)?.id ?? OWN);

    // The loop walks a copy, so that destroying a tab can't disturb it.
    for (const tab of [...this.view.serverGroupLayout.children]) if (tab !== this.serverGroupItem) tab.destroy();
    this.addGroupTab(LocalizationManager.instance.get(OWN_SERVERS), OWN, selected);
    for (const { id, groupName } of groups) this.addGroupTab(groupName, id, selected);
    this.showGroup(selected);
    // Not all tabs of many groups are in sight. The row has its size once the window is on the screen.
    this.inNextFrame(() => this.showTab());
  }

  private showTab(): void {
    const isChosen = (tab: Node): boolean => tab !== this.serverGroupItem && tab.getComponent(Toggle)!.isChecked;
    const chosen = this.view.serverGroupLayout.children.find(isChosen);
    if (chosen) ScrollView.show(chosen);
  }

  private addGroupTab(name: string, group: number, selected: number): void {
    const tab = instantiate(this.serverGroupItem);
    for (const label of tab.getComponentsInChildren(Label)) label.string = name;
    // Only sets the look. The rows come from the one showGroup call that follows when all tabs
    // stand.
    tab.getComponent(Toggle)!.setIsCheckedWithoutNotify(group === selected);
    tab.on(WidgetEvent.click, () => this.showGroup(group));
    tab.active = true;
    this.view.serverGroupLayout.addChild(tab);
  }

  private showGroup(group: number): void {
    this.onServerListUpdate(group === OWN ? ownServers() : groupServers(group), group);
    // Otherwise a short list could open at the offset to which the longer one before it was
    // scrolled.
    this.view.serverScroll.scrollToTop();
  }

  onServerListUpdate(servers: readonly Login_ServerInfo[], group: number): void {
    this.clearRows();
    for (const server of servers) {
      // A status of 0 or less hides a server even among the own ones. The group isn't compared for
      // OWN, since own servers come from several groups.
      if (server.status <= 0 || (group !== OWN && server.groupId !== group)) continue;
      const node = instantiate(this.serverItem);
      const row = node.addComponent(ServerItemController);
      row.Setup();
      // Both callbacks stand before show, because show may start the countdown that ends in
      // onServerOpened.
      row.onTapped = () => this.onServer(server, row);
      row.onServerOpened = () => this.askAgain(server);
      row.show(server);
      node.active = true;
      this.view.serverLayout.addChild(node);
      this.rows.push(row);
    }
  }

  private clearRows(): void {
    // splice empties the array first, so a second call finds no row to dispose again.
    for (const row of this.rows.splice(0)) {
      row.Dispose();
      row.node.destroy();
    }
  }

  /** Whether it has opened: its countdown ends by the player's clock, which may be ahead. */
  private askAgain({ id }: Login_ServerInfo): void {
    const config = NetConfig.instance;
    const answered = (): void => {
      // The answer may come after the window has gone, hence isValid. While the weight is still 2
      // nothing is rebuilt, and the player keeps his tab and scroll position.
      if (this.isValid && config.getServerById(id)?.recommendWeight !== 2) this.onServerGroupList();
    };
    config.LoginAccount(config.accountId ?? "", SdkManager.instance.getLaunchOptions(), answered, () => {});
  }

  private onServer(server: Login_ServerInfo, row: ServerItemController): void {
    const texts = LocalizationManager.instance;
    if (row.isOwnServer) vemo.gui.toast(texts.get(IS_OWN_SERVER));
    else if (row.countsDown) vemo.gui.toast(texts.get(WAIT_FOR_OPENING));
    else if (this.changeServerCallBack) this.changeServerCallBack(server);
    else if (server.status === 2)
      ProxySelectServer.OpenUnavailPrompt((prompt) => prompt.UpdatePrompt(promptOf(server)));
    else if (server.recommendWeight === 2) {
      // Reached when no countdown runs though the record still says 2. The toast is the immediate
      // reply; the new answer can let a later tap through.
      vemo.gui.toast(texts.get(NOT_YET_OPEN));
      this.askAgain(server);
    } else this.selectServerCallBack?.(server.id);
  }
}

/** Why a server is unavailable: its own notice, else the last one for all servers that stands before it. */
function promptOf({ id }: Login_ServerInfo): string {
  const notices = NetConfig.instance.login_HttpBackData?.gameWhiteListInfoList ?? [];
  const own = notices.findIndex(({ serverId }) => serverId === id);
  // For server 2 and notices for 0, 2, 0, own is 1 and only the first notice is searched. A server
  // without a notice gives -1, and the last general one of the whole list counts.
  const general = (own < 0 ? notices : notices.slice(0, own)).findLast(({ serverId }) => serverId === 0);
  // An index of -1 reads undefined. The || also passes over an empty loginPrompt, which ?? would
  // keep.
  return notices[own]?.loginPrompt || general?.loginPrompt || LocalizationManager.instance.get(UNDER_MAINTENANCE);
}

type PromptOpened = ((prompt: SelectServerUnavailPromptController) => void) | null;

export class ProxySelectServer extends proxyOf({
  view: SelectServerView,
  controller: SelectServerController,
  prefab: "uiprefab/SelectServerView",
  layer: LayerType.PopUp,
  tween: UITweenType.scale,
  close: "release",
}) {
  static OpenUnavailPrompt(onOpened?: PromptOpened, onClosed?: (() => void) | null, layer?: LayerType): void {
    ProxySelectServerUnavailPrompt.Open(onOpened, onClosed, layer);
  }
  static OpenAsyncUnavailPrompt(
    onOpened?: PromptOpened,
    onClosed?: (() => void) | null,
    layer?: LayerType,
  ): Promise<SelectServerUnavailPromptController> {
    return ProxySelectServerUnavailPrompt.OpenAsync(onOpened, onClosed, layer);
  }
  /**
   * Goes to the prompt's own proxy, so the list is not what it closes.
   */
  static ClosePrompt(): void {
    ProxySelectServerUnavailPrompt.Close();
  }
}
