import { refreshModels } from "../../boot/playerInfo.ts";
import { ReportKind } from "../../boot/sdk/SdkHost.ts";
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { GeneralItemId } from "../../config/enums.ts";
import { ProxyTips } from "../../framework/dialogs/Tips.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { modelsAs } from "../../framework/models/modelsAs.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { NumberHelper, type WireInteger } from "../../framework/text/NumberHelper.ts";
import { vemo } from "../../framework/vemo.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import { ServerService } from "../../net/connection/ServerService.ts";
import { LoginService } from "../../net/login/LoginService.ts";
import type { BattlePlayerResultList, PlayerInfoResult, UserInfo, UserPropertyPush } from "../../net/messages/index.ts";
import { Backpack } from "./Backpack.ts";

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    LoginModel: LoginModel;
  }
}

const features = modelsAs<{ FactionModel: { checkFactionSkillOpen(level: number): void } }>();

/** Who is playing, how strong they are, and, as their backpack, what they own. */
export class LoginModel extends Backpack {
  userInfo: UserInfo = {};
  playerLevel = 0;
  gender = 0;
  fightPower = 0n;
  gmOpen = false;
  /** This login makes the role. */
  newbie = false;
  /** The game start has come to its end. */
  loadingFinish = false;

  basicPropertyMap = new Map<number, bigint>();
  activeSkillMap = new Map<number, number>();
  passiveSkillMap = new Map<number, number>();
  /** What a window has announced as the next change of power, by the power from which it starts. */
  readonly tempFight = new Map<string, bigint>();

  private loginTimeSum = 0n;

  get id(): bigint {
    return this.userInfo.id ?? 0n;
  }
  get userName(): string {
    return this.userInfo.userName ?? "";
  }
  set userName(name: string) {
    this.userInfo.userName = name;
  }
  get serverId(): number | undefined {
    return this.userInfo.serverId;
  }
  get accountId(): string {
    return this.userInfo.accountId ?? "";
  }
  /** In milliseconds, as is the next. */
  get createTime(): bigint {
    return this.userInfo.createTime ?? 0n;
  }
  get serverOpenTime(): bigint {
    return this.userInfo.serverOpenTime ?? 0n;
  }

  /** In milliseconds. */
  getLoginTimeSum(): bigint {
    return this.loginTimeSum;
  }
  setLoginTimeSum(value: WireInteger): void {
    this.loginTimeSum = NumberHelper.getLong(value);
  }

  getGmOpen(): boolean {
    return this.gmOpen;
  }

  override Setup(): void {
    vemo.log.logModel("LoginModel.Setup:");
  }

  override AddMessageListener(): void {
    const onOk = (info: PlayerInfoResult): void => {
      this.onPlayerInfoRet(info);
      refreshModels(info);
      // Coins are counted when they have flown in, and those of a lost push never fly.
      vemo.message.dispatchEvent(GameEvent.ToChangNumAfterShow, GeneralItemId.COIN);
    };
    this.catchUpBy(() => this.onPlayerInfoReq(onOk));
  }

  override AddNetListener(): void {
    super.AddNetListener();
    this.RegisterNetListener(ProtoCmdData.CMD_6_46);
  }

  // Requests

  onPlayerInfoReq(onOk?: (info: PlayerInfoResult) => void, onError?: (status: number) => void): boolean {
    return ServerService.reqUnique(LoginService.playerInfo(), onOk, onError);
  }

  /** Whether the server has taken any of these since there were so many: for who has missed the answer to a payment. */
  askIfSpent(before: ReadonlyMap<number, bigint>, tell: (isSpent: boolean) => void): void {
    this.onPlayerInfoReq(({ backpackInfo }) =>
      tell([...before].some(([itemId, count]) => (backpackInfo?.itemMap?.get(itemId) ?? 0n) < count)),
    );
  }

  onLogoutReq(onOk?: () => void, onError?: (status: number) => void): boolean {
    return ServerService.reqUnique(LoginService.logout(), onOk, onError);
  }

  C2SBattlePlayerResults(values: bigint[], onDone?: (answer: BattlePlayerResultList) => void): void {
    ProtoService.C2S_6_46({ values }, onDone);
  }

  // What the server tells

  /** An answer without a body leaves the player as known. */
  onUserInfo(userInfo: UserInfo): void {
    if (userInfo.id === undefined) return;
    this.userInfo = userInfo;
    GameManager.playerUid = userInfo.id;
    this.gender = userInfo.gender ?? 0;
    vemo.log.logModel2(userInfo, "LoginModel用户信息：");
  }

  onPlayerInfoRet(info: PlayerInfoResult): void {
    this.gmOpen = info.gmOpen ?? false;
    // Asked again in the game, the same level is no news.
    if (!this.loadingFinish || (info.playerLevel ?? 0) !== this.playerLevel) this.onPlayerLevel(info.playerLevel);
    this.takeBackpack(info);
    this.onUserPropertyPush(info.userPropertyPush ?? {});
    vemo.log.logModel2(info, "player 更新个人数据:");
    vemo.message.dispatchEvent(GameEvent.BackpackDataUpdate, null);
  }

  onPlayerLevel(level = 0): void {
    vemo.log.logModel2(level, "player 玩家等级推送：");
    const before = this.playerLevel;
    this.playerLevel = level;
    // The report reads the level from here.
    if (before > 0 && before !== level) SdkManager.instance.onReportRole(ReportKind.levelUp);
    features.FactionModel.checkFactionSkillOpen(level);
    vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
  }

  setTempFight(power: WireInteger, difference: WireInteger): void {
    this.tempFight.set(NumberHelper.getString(power), NumberHelper.getLong(difference));
  }

  /** What was announced doesn't come to pass: the next change from that power would show it. */
  dropTempFight(power: WireInteger): void {
    this.tempFight.delete(NumberHelper.getString(power));
  }

  onUserPropertyPush(push: UserPropertyPush): void {
    const before = this.fightPower;
    this.fightPower = push.fightPower ?? 0n;
    if (this.loadingFinish && before > 0n && this.fightPower !== before) this.showFight(before);
    this.basicPropertyMap = new Map(push.basicProperty);
    vemo.log.logModel2(Object.fromEntries(this.basicPropertyMap), "玩家属性数据更新");
    this.activeSkillMap = new Map(push.activeSkill);
    this.passiveSkillMap = new Map(push.passiveSkill);
    vemo.message.dispatchEvent(GameEvent.UserPropertyUpdate);
  }

  private showFight(before: bigint): void {
    const announced = this.tempFight.get(String(before));
    if (announced !== undefined) vemo.log.logModel2(announced, "修正战力：");
    const difference = announced ?? this.fightPower - before;
    ProxyTips.OpenFightTip((tip) => {
      this.tempFight.delete(String(before));
      tip.onInitView(before, difference);
    });
  }
}
