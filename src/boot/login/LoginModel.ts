/*
 * Keeps the state of the player who is logged in and turns the server's messages into changes of
 * it. A login's full answer replaces level, backpack and properties; later pushes change counts
 * one by one or replace the properties. State is written before the matching event goes out, so
 * that listeners can read it from here. The old values are compared with the new to find gains, a
 * rise in level and a change of power, and a zero from Setup stands for "not known yet", which
 * keeps the first values after a login quiet.
 */
import { DataCache } from "../../config/DataCache.ts";
import { UseLogicType } from "../../config/enums.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { ProxyTips } from "../../framework/dialogs/Tips.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { BaseModel } from "../../framework/models/BaseModel.ts";
import { modelsAs } from "../../framework/models/modelsAs.ts";
import { GameManager } from "../../framework/start/GameManager.ts";
import { NumberHelper, type WireInteger } from "../../framework/text/NumberHelper.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import { vemo } from "../../framework/vemo.ts";
import { ProxyRewards } from "../../game/common/Rewards.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import { ServerService } from "../../net/connection/ServerService.ts";
import { LoginService } from "../../net/login/LoginService.ts";
import type {
  BackpackDataPush,
  BattlePlayerResultList,
  BoolValue,
  PlayerInfoResult,
  UserInfo,
  UserPropertyPush,
} from "../../net/messages/index.ts";
import { ReportKind } from "../sdk/SdkHost.ts";
import { SdkManager } from "../sdk/SdkManager.ts";

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    LoginModel: LoginModel;
  }
}

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** None when the whole backpack has come. */
    [GameEvent.BackpackDataUpdate]: BackpackDataPush | null;
    [GameEvent.BackpackItemRecoverUpdate]: Items;
    [GameEvent.OnBackpackDataAdd]: Gain;
  }
}

type Items = ReadonlyMap<number, bigint>;

/** What there is more of an item than before, and why. */
export interface Gain {
  /**
   * The difference to what was there before, not the new total. Entries from takeCounts are above
   * zero.
   */
  readonly traceId: number;
  readonly itemId: number;
  readonly itemCount: bigint;
}

const features = modelsAs<{ FactionModel: { checkFactionSkillOpen(level: number): void } }>({
  FactionModel: { checkFactionSkillOpen: () => {} },
});

/** Who is playing, how strong they are, and what they own: the one source of all item counts. */
export class LoginModel extends BaseModel {
  userInfo: UserInfo = {};
  playerLevel = 0;
  gender = 0;
  fightPower = 0n;
  gmOpen = false;
  /** This login makes the role. */
  newbie = false;
  /** The game start has come to its end. */
  loadingFinish = false;

  /**
   * Counts are totals as the server tells them, and an item that is used up may stay with a count
   * of 0. An item without an entry counts as 0 too.
   */
  backpackItemMap = new Map<number, bigint>();
  /** For goods that grow back by themselves: when the present period began. */
  itemRecoverMap = new Map<number, bigint>();
  /** The gifts whose content the player picks. */
  optionalGiftMap = new Dictionary<number, bigint>();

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
    // This writes into the object that onUserInfo has kept, so the next user info replaces the
    // name along with the rest.
    this.userInfo.userName = name;
  }
  /**
   * Unlike its neighbours this one has no default: undefined means that the server isn't known.
   */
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

  /** The listeners stay from the model's making on; what another role had must not show in this one. */
  override Setup(): void {
    vemo.log.logModel("LoginModel.Setup:");
    // With power and level at 0, the first values of the new role bring neither a power tip nor a
    // report of a new level.
    this.fightPower = 0n;
    this.playerLevel = 0;
    this.loginTimeSum = 0n;
    this.itemRecoverMap.clear();
    // Reading the backpack sets the gifts that it finds but doesn't remove others, so those of the
    // former role have to go here. The backpack itself is replaced whole by onPlayerInfoRet.
    this.optionalGiftMap.Clear();
    this.tempFight.clear();
  }

  override Dispose(): void {
    // Until the next start has ended, changes of power are taken over without a tip.
    this.loadingFinish = false;
    this.userInfo = {};
  }

  override AddNetListener(): void {
    // These two have no handler here: whoever sends the request passes a callback for the answer.
    this.RegisterNetListener(ProtoCmdData.CMD_6_46);
    this.RegisterNetListener(ProtoCmdData.CMD_6_34);
    this.RegisterNetListener(ProtoCmdData.CMD_6_58, this.onS2CBackpackDataPush);
  }

  // The backpack

  getBackItemById(itemId: number): bigint {
    return this.backpackItemMap.get(itemId) ?? 0n;
  }

  getBackItemByIdAndFormat(itemId: number): string {
    // An id of 0 is taken for a missing one and gives an empty text, whereas a real item that the
    // player lacks is formatted as 0.
    if (itemId) return this.getNumFormat(this.getBackItemById(itemId));
    vemo.log.logModel("获取背包数据、数据转换错误，请检查参数");
    return "";
  }

  getNumFormat(value: number | bigint): string {
    // For display. Number is exact up to 2 to the power of 53, so comparisons should use the
    // bigint from getBackItemById.
    return StringUtil.numberToThousand(Number(value));
  }

  getItemRecoverTime(itemId: number): bigint | undefined {
    return this.itemRecoverMap.get(itemId);
  }

  /** Adds to the times that are known. */
  setItemRecoverMap(times: Items | undefined): void {
    if (!times) return;
    for (const [itemId, time] of times) this.itemRecoverMap.set(itemId, time);
    // Listeners get the times that have just come, not the whole map.
    vemo.message.dispatchEvent(GameEvent.BackpackItemRecoverUpdate, times);
  }

  // Requests

  onPlayerInfoReq(onOk?: (info: PlayerInfoResult) => void, onError?: (status: number) => void): boolean {
    return ServerService.reqUnique(LoginService.playerInfo(), onOk, onError);
  }

  onLogoutReq(onOk?: () => void, onError?: (status: number) => void): boolean {
    return ServerService.reqUnique(LoginService.logout(), onOk, onError);
  }

  /** `values`: the gift's item id, and which of its contents is taken. */
  C2SUseOptionalGift(values: number[], onDone?: (answer: BoolValue) => void): void {
    // The caller hears of each answer, also of a refusal, and before the event goes out; the event
    // is for success alone.
    ProtoService.C2S_6_34({ values }, (answer) => {
      onDone?.(answer);
      if (answer.value) vemo.message.dispatchEvent(GameEvent.OptionalGiftUseSuccess);
    });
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
    this.onPlayerLevel(info.playerLevel);
    // A copy, since takeCounts writes into it later. Without backpack info the map is empty. It
    // has to be in place before the optional gifts are read from it.
    this.backpackItemMap = new Map(info.backpackInfo?.itemMap);
    this.readOptionalGifts();
    this.setItemRecoverMap(info.backpackInfo?.itemRecoverMap);
    // Without a property push the power becomes 0 and the property and skill maps become empty.
    this.onUserPropertyPush(info.userPropertyPush ?? {});
    vemo.log.logModel2(info, "player 更新个人数据:");
    vemo.message.dispatchEvent(GameEvent.BackpackDataUpdate, null);
  }

  onPlayerLevel(level = 0): void {
    vemo.log.logModel2(level, "player 玩家等级推送：");
    // From 0 to 30 is a login and isn't reported, from 30 to 31 is. The check of faction skills
    // and the event follow in either case, even if the level is unchanged.
    const before = this.playerLevel;
    this.playerLevel = level;
    // The report reads the level from here.
    if (before > 0 && before !== level) SdkManager.instance.onReportRole(ReportKind.levelUp);
    features.FactionModel.checkFactionSkillOpen(level);
    vemo.message.dispatchEvent(GameEvent.PlayerLvUpdate);
  }

  setTempFight(power: WireInteger, difference: WireInteger): void {
    // The power becomes text, so that the same number makes the same key in whatever form it came.
    this.tempFight.set(NumberHelper.getString(power), NumberHelper.getLong(difference));
  }

  onUserPropertyPush(push: UserPropertyPush): void {
    const before = this.fightPower;
    this.fightPower = push.fightPower ?? 0n;
    // A tip needs a finished start, a known former power and a real change. The new power is
    // already set, because showFight subtracts from it.
    if (this.loadingFinish && before > 0n && this.fightPower !== before) this.showFight(before);
    // Each push replaces the three maps whole: what it doesn't name is gone afterwards.
    this.basicPropertyMap = new Map(push.basicProperty);
    vemo.log.logModel2(Object.fromEntries(this.basicPropertyMap), "玩家属性数据更新");
    this.activeSkillMap = new Map(push.activeSkill);
    this.passiveSkillMap = new Map(push.passiveSkill);
    vemo.message.dispatchEvent(GameEvent.UserPropertyUpdate);
  }

  onBackpackDataPush(push: BackpackDataPush): void {
    vemo.log.logBattle2(push, "背包更新");
    // The counts have to be taken over first, so that listeners to the events below find the new
    // ones.
    const gains = this.takeCounts(push);
    if (push.tip && (push.traceId ?? 0) > 0) ProxyRewards.Show(gains);
    // This looks at what was pushed, not at the gains, so that a gift whose count has fallen also
    // raises the event.
    if (byId(push.newData).some(([itemId]) => useLogicOf(itemId) === UseLogicType.GIFT_OPTIONAL)) {
      vemo.message.dispatchEvent(GameEvent.OptionalGiftUpdate);
    }
    vemo.log.logModel2(push, "player 背包数据推送更新:");
    vemo.message.dispatchEvent(GameEvent.BackpackDataUpdate, push);
  }

  onS2CBackpackDataPush({ itemRecoverMap }: BackpackDataPush): void {
    this.setItemRecoverMap(itemRecoverMap);
  }

  private showFight(before: bigint): void {
    const announced = this.tempFight.get(String(before));
    if (announced !== undefined) vemo.log.logModel2(announced, "修正战力：");
    // An announced difference wins over the computed one, even if it is 0. With 250 announced from
    // 1000, a push of 1300 shows 250; without the announcement it shows 300.
    const difference = announced ?? this.fightPower - before;
    ProxyTips.OpenFightTip((tip) => {
      // The announcement is dropped once the tip is there, so that it doesn't speak for a later
      // change from the same power.
      this.tempFight.delete(String(before));
      tip.onInitView(before, difference);
    });
  }

  /** Takes the new counts over and answers what there is more than before. */
  private takeCounts({ newData, traceId = 0 }: BackpackDataPush): Gain[] {
    const gains: Gain[] = [];
    // With 5 in hand, a push of 8 is a gain of 3. A push of 2 gives -3: the count is stored, but
    // there is no gain. For a soul, 2 would be a gain of 2 whatever was there.
    for (const [itemId, count] of byId(newData)) {
      const logic = useLogicOf(itemId);
      // A soul is a thing of its own: whatever comes is new.
      const itemCount = logic === UseLogicType.SOUL ? count : count - this.getBackItemById(itemId);
      if (logic === UseLogicType.GIFT_OPTIONAL) this.setOptionalGift(itemId, count);
      // The difference above needs the old count, so this can't come earlier.
      this.backpackItemMap.set(itemId, count);
      vemo.log.logModel(`player 背包数据更新 key: ${itemId}, value: ${count}`);
      if (itemCount <= 0n) continue;
      const gain = { traceId, itemId, itemCount };
      // Sent while the loop still runs: a listener finds this item's new count, but items with
      // higher ids in the same push still have their old ones.
      vemo.message.dispatchEvent(GameEvent.OnBackpackDataAdd, gain);
      gains.push(gain);
    }
    return gains;
  }

  private readOptionalGifts(): void {
    const lines = ["背包数据返回"];
    let found = false;
    for (const [itemId, count] of byId(this.backpackItemMap)) {
      lines.push(`key: ${itemId}, value: ${count}`);
      if (useLogicOf(itemId) !== UseLogicType.GIFT_OPTIONAL) continue;
      this.setOptionalGift(itemId, count);
      found = true;
    }
    vemo.log.logModel(lines.join("\n"));
    // One event for the whole backpack, after the last gift is in.
    if (found) vemo.message.dispatchEvent(GameEvent.OptionalGiftUpdate);
  }

  private setOptionalGift(itemId: number, count: bigint): void {
    // A gift that is used up leaves the map, so what it holds can still be opened.
    if (count > 0n) this.optionalGiftMap.Set(itemId, count);
    else this.optionalGiftMap.Delete(itemId);
  }
}

/**
 * A map runs in the order of insertion; sorting a copy by rising id makes gains and logs
 * independent of the order in the message.
 */
const byId = (items: Items = new Map()): [number, bigint][] => [...items].sort(([a], [b]) => a - b);

/**
 * An item that the table doesn't know gives undefined, and is then counted like an ordinary one.
 */
const useLogicOf = (itemId: number): UseLogicType | undefined =>
  DataCache.tables.TbGeneralItem.get(itemId)?.useLogic?.logic;
