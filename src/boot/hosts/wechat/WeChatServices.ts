import { output } from "../../../engine/base/console.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { ModelManager } from "../../../framework/models/ModelManager.ts";
import { modelsAs } from "../../../framework/models/modelsAs.ts";
import { LocalizationManager } from "../../../framework/text/LocalizationManager.ts";
import { say } from "../../../framework/text/say.ts";
import { vemo } from "../../../framework/vemo.ts";
import { loginType } from "../../../net/login/loginSettings.ts";
import { NetConfig } from "../../../net/login/NetConfig.ts";
import { host } from "../../../platform/Host.ts";
import type {
  EncryptedData,
  PlatformButton,
  ShareCard,
  UpdateManager,
  WeChat,
} from "../../../platform/minigame/WeChat.ts";
import { sdkSettings } from "../../sdk/sdkSettings.ts";
import { PlvSdk } from "../union/PlvSdk.ts";
import { buttonOver } from "./buttonOver.ts";
import { offerUpdate, tellFailedUpdate, urgeUpdate } from "./updatePrompts.ts";
import { WxFiles } from "./WxFiles.ts";

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    /** How urgent the platform finds it. */
    [GameEvent.GameMemoryWarning]: number;
  }
}

/** What the platform's services need of the features for friends. */
interface Friends {
  InviteFriendModel: {
    getShareCfg(id?: number): { nameId: number; imageUrl: string; path: string } | undefined;
    onShareGameReq(): void;
  };
  GameClubModel: { onGameClubUpdateReq(counts: readonly { dataType: number; value: number }[]): void };
}

const friends = modelsAs<Friends>();

const VIBRATIONS = ["light", "medium", "heavy"] as const;
/** What the platform counts of a player in the game club. */
const CLUB_DATA = [1, 4, 5];

/**
 * The part of the SDK facade that the mini-game platform serves. Elsewhere these operations do nothing, but for those that
 * every device has. What is only logged needs no answer.
 */
export class WeChatServices extends WxFiles {
  privacyAuthorize = false;
  /** The kinds of messages that were asked for in this run. */
  private readonly wxSubscribeMap = new Set<string>();
  private userInfoButton?: PlatformButton;
  private gameClubButton?: PlatformButton;
  private readonly waitingForTap = new Map<string, (weChat: WeChat) => void>();
  private hearsTaps = false;

  /** The platform, when the union SDK logs the player in on it. */
  private get union(): WeChat | undefined {
    return NetConfig.instance.login_type === loginType.PLV ? host.weChat : undefined;
  }

  showShareMenu(): void {
    this.union?.showShareMenu({ withShareTicket: true, menus: ["shareAppMessage", "shareTimeline"] });
  }

  /** What the platform's own menu shares. */
  onShareAppMessage(): void {
    this.union?.onShareAppMessage(() => shareCard());
  }

  onShareMessage(shareId: number): void {
    if (!this.union) return vemo.gui.toast(say("分享功能未开放"));
    new PlvSdk().shareMessage(shareCard(shareId));
    friends.InviteFriendModel.onShareGameReq();
  }

  /** The role that invited the player here. */
  getLaunchOptions(): string {
    return this.union?.getLaunchOptionsSync().query.inviterRoleId ?? "";
  }

  async getAsyncLaunchOptions(): Promise<string> {
    return this.getLaunchOptions();
  }

  onSubscribeSystemMessage(): void {
    this.onTap("system", (weChat) =>
      weChat.requestSubscribeSystemMessage({ msgTypeList: ["SYS_MSG_TYPE_WHATS_NEW"], ...logged("系统订阅") }),
    );
  }

  /** Each kind of message is asked for once in a run. */
  onSubscribeMessage(kind: string | number, templateId: string): void {
    const name = `kind ${kind}`;
    if (this.wxSubscribeMap.has(name)) return;
    this.onTap(name, (weChat) => {
      this.wxSubscribeMap.add(name);
      weChat.requestSubscribeMessage({ tmplIds: [templateId], ...logged("订阅") });
    });
  }

  getSetting(): void {
    if (this.union) this.getWxSetting();
  }

  getWxSetting(): void {
    host.weChat?.getSetting({ withSubscriptions: true, ...logged("设置") });
  }

  getUserInfo(node?: Node): void {
    this.union?.getSetting({
      withSubscriptions: false,
      success: ({ authSetting }) => {
        if (authSetting["scope.userInfo"]) host.weChat!.getUserInfo({ success: () => output.log("已获取用户信息") });
        else this.createAuthorizeBtn(node);
      },
    });
  }

  createAuthorizeBtn(node?: Node): void {
    if (!host.weChat || !node?.isValid) return;
    const { text, type, style } = buttonOver(node, 10);
    this.destroyUserInfoButton();
    this.userInfoButton = host.weChat.createUserInfoButton({ text, type, style: { ...style, lineHeight: 0 } });
    this.userInfoButton.onTap(({ userInfo }) => {
      host.weChat!.showToast({ title: userInfo ? say("授权成功") : say("授权失败"), icon: "none" });
      if (userInfo) this.getUserInfo();
    });
  }

  destroyUserInfoButton(): void {
    this.userInfoButton?.destroy();
    this.userInfoButton = undefined;
  }

  /** The platform opens its game club itself. */
  createWxGameClubButton(node?: Node): void {
    if (!host.weChat || !node?.isValid) return;
    this.destroyGameClubButton();
    this.gameClubButton = host.weChat.createGameClubButton(buttonOver(node));
    this.gameClubButton.onTap(() => output.log("打开游戏圈"));
  }

  destroyGameClubButton(): void {
    this.gameClubButton?.destroy();
    this.gameClubButton = undefined;
  }

  /** The platform encrypts what it knows; the login service reads it, and the game club's model reports it. */
  getWxGameClubData(): void {
    const send = ({ signature, encryptedData, iv }: EncryptedData): void => {
      const token = NetConfig.instance.login_HttpBackData?.token ?? "";
      const entries = Object.entries({ token, signature, encryptedData, iv });
      vemo.http.post<{ dataType: number; value: number }[]>(
        NetConfig.instance.getGameClubHttp(),
        Object.fromEntries(entries.map(([key, value]) => [key, encodeURIComponent(value)])),
        (counts) => friends.GameClubModel.onGameClubUpdateReq(counts),
        () => output.log("游戏圈数据上报失败"),
      );
    };
    host.weChat?.getGameClubData({
      dataTypeList: CLUB_DATA.map((type) => ({ type })),
      success: send,
      fail: logged("游戏圈数据").fail,
    });
  }

  getPlayerClubQRCode(): string {
    return sdkSettings.playerClubQRCode;
  }

  getweChatClubQRCode(): string {
    return sdkSettings.weChatClubQRCode;
  }

  setUserCloudStorage(value: number): void {
    const KVDataList = [{ key: sdkSettings.userCloudKey, value: String(value) }];
    this.union?.setUserCloudStorage({ KVDataList, ...logged("云存储") });
  }

  /** The friends' ranks are drawn by a program of their own, which alone may see them. */
  postMessage(): void {
    this.union?.getOpenDataContext().postMessage({ value: "MESSAGE FROM MAIN PROJECT", key: "RankData" });
  }

  /** Raises `GamePrivacyAuthorize` once the player has agreed; who refuses leaves the game. Only the platform asks. */
  requirePrivacyAuthorize(): void {
    const agreed = (): void => {
      this.privacyAuthorize = true;
      vemo.message.dispatchEvent(GameEvent.GamePrivacyAuthorize);
    };
    if (host.weChat) host.weChat.requirePrivacyAuthorize({ success: agreed, fail: () => host.exit() });
    else agreed();
  }

  getPrivacyAuthorize(): boolean {
    return this.privacyAuthorize;
  }

  onNeedPrivacyAuthorization(): void {
    host.weChat?.onNeedPrivacyAuthorization((_resolve, event) => output.log("需要隐私授权", event));
  }

  /** In percent, to a tenth: 0.57 of a battery must not become 56.9… */
  getBatteryInfo(done: (percent: number) => void): void {
    host.battery((level) => done(Math.round(level * 1000) / 10));
  }

  onMemoryWarning(): void {
    host.weChat?.onMemoryWarning(({ level }) => vemo.message.dispatchEvent(GameEvent.GameMemoryWarning, level));
  }

  onTriggerGC(): void {
    host.weChat?.triggerGC();
  }

  onShowListener(): void {
    this.union?.onShow(() => output.log("回到前台"));
  }

  onKeepScreenOn(): void {
    host.weChat?.setKeepScreenOn({ keepScreenOn: true });
  }

  /** 0 or less is light, 1 medium, 2 heavy. */
  onVibrateShort(strength = 2): void {
    host.vibrate(VIBRATIONS[strength] ?? "light");
  }

  onVibrateLong(): void {
    host.vibrate("long");
  }

  setScreenBrightness(value: number): void {
    host.weChat?.setScreenBrightness({ value });
  }

  onWxUpdateManager(): void {
    const manager = host.weChat?.getUpdateManager();
    offerUpdate(manager);
    manager?.onUpdateFailed(tellFailedUpdate);
  }

  findNewVersion(wait = true): void {
    const manager = host.weChat?.getUpdateManager();
    if (wait) offerUpdate(manager);
    else manager?.applyUpdate();
  }

  showUpdateModal(): void {
    const manager = host.weChat?.getUpdateManager();
    if (manager) urgeUpdate(() => this.downLoadAndUpdate(manager));
  }

  downLoadAndUpdate(manager: UpdateManager): void {
    const weChat = host.weChat!;
    weChat.showLoading({ title: "" });
    manager.onUpdateReady(() => {
      weChat.hideLoading();
      manager.applyUpdate();
    });
    manager.onUpdateFailed(() => {
      weChat.hideLoading();
      tellFailedUpdate();
    });
  }

  /** The platform takes some requests only from a tap, so they wait for the next one; equal ones wait as one. */
  private onTap(name: string, request: (weChat: WeChat) => void): void {
    const weChat = this.union;
    if (!weChat) return;
    this.waitingForTap.set(name, request);
    if (this.hearsTaps) return;
    this.hearsTaps = true;
    weChat.onTouchEnd(() => {
      const due = [...this.waitingForTap.values()];
      this.waitingForTap.clear();
      for (const ask of due) ask(weChat);
    });
  }
}

/** Without an id a random card; without a card empty texts. */
function shareCard(id?: number): ShareCard {
  const card = friends.InviteFriendModel.getShareCfg(id);
  if (!card) return { title: "", imageUrl: "", query: "", imageUrlId: "", path: "" };
  const { imageUrl, path, nameId } = card;
  const query = `inviterRoleId=${ModelManager.instance.LoginModel.id}`;
  return { title: LocalizationManager.instance.get(nameId), imageUrl, query, imageUrlId: imageUrl, path };
}

const logged = (what: string) => ({
  success: (): void => output.log(`（微信）${what}成功`),
  fail: (error: object): void => output.log(`（微信）${what}失败`, error),
});
