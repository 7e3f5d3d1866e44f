/*
 * Keeps the progress, missions and guard team of the copies, and derives the red dots from them.
 * Requests go out through the service classes; the answers and pushes are stored by copy type,
 * after which the dots are recomputed and an event tells the windows to redraw. Around a fight the
 * model also holds the verdict and the tollgate id, which beginning a tollgate sets and claiming
 * its reward uses. Dots need onGateReady to have run, since that is where they are hung below
 * their tabs.
 */
import { BuyEnum, CopyTypeEnum as Copy, RewardStatusType } from "../../config/openEnums.ts";
import type { ShopGoods } from "../../config/records/shop.ts";
import { tappedFor } from "../../framework/window/tappedFor.ts";
import { currencyPrice } from "../../game/common/goodsTexts.ts";
import {
  BaseModel,
  DataCache,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GameEvent,
  type ItemAmount,
  itemAmounts,
  models,
  type OnError,
  type OnOk,
  PlayerHelper,
  ProxyRewards,
  RedDef,
  RedDotManager,
  registerModel,
  ServerService,
  vemo,
} from "../../game/kit.ts";
import { Copy_TollgateReward_SubCMD } from "../../net/commands/copies.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import { RequestLine } from "../../net/connection/RequestLine.ts";
import type { BattlePlayerResult } from "../../net/messages/battle.ts";
import type {
  CopyElementResult,
  CopyGuardMatchPlayerInfo,
  CopyGuardMatchPush,
  CopyMissionListResult,
  CopyMissionPush,
  CopyMissionResult,
  CopyResult,
  CopyTollgateRewardResult,
} from "../../net/messages/copies.ts";
import type { BoolValue } from "../../net/messages/envelope.ts";
import { CopyService } from "./CopyService.ts";
import { missionStates } from "./missionStates.ts";

/**
 * A type without a key here has no dot, and updateCopyRed passes over it. FACTION_TRANSFER is such
 * a type, though it has missions.
 */
const redKeys: { readonly [type: number]: string } = {
  [Copy.CHASE_THIEF]: RedDef.Red_Copy_Chase_Thief,
  [Copy.MONSTER_INVADE]: RedDef.Red_Copy_Monster_Invade,
  [Copy.MAGIC_NET]: RedDef.Red_Copy_Magic_Net,
  [Copy.GUARD_PRINCESS]: RedDef.Red_Copy_Guard_Princess,
  [Copy.REFIT_FACTORY]: RedDef.Red_Copy_Refit_Factory,
  [Copy.SOULTOWER]: RedDef.Red_Copy_Soul_Tower,
};

/**
 * The dot of a tab, parent to those of its types: tab name 5 gives Red_Copy_Tab_5.
 */
export const tabRedKey = (tabName: number): string => `Red_Copy_Tab_${tabName}`;

/** The types that have missions, by the function that opens each. */
const withMissions = new Map([
  [Feature.COPY_CHASE_THIEF, Copy.CHASE_THIEF],
  [Feature.COPY_MONSTER_INVADE, Copy.MONSTER_INVADE],
  [Feature.COPY_MAGIC_NET, Copy.MAGIC_NET],
  [Feature.COPY_GUARD_PRINCESS, Copy.GUARD_PRINCESS],
  [Feature.COPY_REFIT_FACTORY, Copy.REFIT_FACTORY],
  [Feature.COPY_FACTION_TRANSFER, Copy.FACTION_TRANSFER],
]);

/** Added to a mission's id, so that claimable ones come first and claimed ones last. */
const sortOffsets = {
  [RewardStatusType.CAN_RECEIVE]: 0,
  [RewardStatusType.NO_RECEIVE]: 10_000,
  [RewardStatusType.RECEIVED]: 1_000_000,
};

/**
 * Free means bought with an item at a count of 0. Goods of another buyEnum never count as free,
 * whatever their price.
 */
export const isFreeGift = (goods: ShopGoods): boolean =>
  goods.buyEnum === BuyEnum.ITEM && currencyPrice(goods).itemCount === 0;

/**
 * The player's progress and missions in every copy, and what the fight that is being entered needs: the server's verdict,
 * its tollgate, and those who fight along.
 */
export class CopyModel extends BaseModel {
  readonly RefitFactoryIsAutoCollectKey = "Copy.RefitFactoryToggle";
  readonly copyElementResultDic = new Map<number, CopyElementResult>();
  readonly copyMissionResultDic = new Map<number, CopyMissionResult>();
  /**
   * Mission states worked out from copyMissionResultDic. Only keepMissions writes the two, so they
   * stay in step.
   */
  readonly copyMissionStatusDic = new Map<number, Map<number, RewardStatusType>>();
  /** The texts of the list's tabs, in the table's order. */
  readonly copyTypeTabList: number[] = [];
  /** A fight has begun since the list was last closed. */
  isFought = false;
  /** The card of the partner that the player takes to the guard; 0 is none. */
  guardPartnerId = 0n;
  /** The guard's team mates, as they came. */
  matchList: CopyGuardMatchPlayerInfo[] = [];
  /** The guard's lobby is open. To ask for the progress would disband its party, so that waits. */
  private isInLobby = false;
  /**
   * An update of the progress was put off during the lobby; leaveLobby makes up for it.
   */
  private isOutdated = false;
  /** The member who assists against a family boss. */
  AssisData: BattlePlayerResult | null | undefined = undefined;
  /**
   * From the id of an entry item to the one type it opens, filled in onGateReady. It spares a
   * change in the backpack from recomputing every type.
   */
  private readonly typeByEntryItem = new Map<number, Copy>();
  /** A leap in level opens several copies at once. */
  private readonly missionInfos = new RequestLine(ProtoCmdData.CMD_17_25);
  private readonly claims = new RequestLine(Copy_TollgateReward_SubCMD.id);
  /**
   * The verdict and the tollgate id outlast the fight they were set for: each holds until its
   * setter is called again.
   */
  private verdict = false;
  private tollgateId = 0;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenInit, this.onGateReady);
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id, isInit }) => {
      if (!isInit) return;
      const copyType = withMissions.get(id);
      // SOUL_SYS has no missions to ask for, but its opening can change the dots.
      if (copyType || id === Feature.SOUL_SYS) this.checkRed();
      if (copyType) this.C2SCopyMissionInfo([copyType]);
    });
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, (_event, push) => {
      // A dot depends on whether the entry item can be paid, so only the types whose item is in
      // the push are recomputed.
      for (const [itemId, copyType] of this.typeByEntryItem) {
        if (push?.newData?.has(itemId)) this.updateCopyRed(copyType);
      }
    });
    // The free gifts come back with the shop's new day.
    this.RegisterMessageListener(GameEvent.ShopInfoUpdate, this.checkRed);
    this.catchUpBy(() => {
      // Only the progress waits for the lobby to close. The missions are asked for in either case.
      if (this.isInLobby) this.isOutdated = true;
      else this.infoReq();
      this.C2SAllCopyMissionInfo();
    });
  }

  override AddNetListener(): void {
    // The first two are registered without a handler, as their answers are dealt with in the
    // callbacks given to the requests. 17_52 is a push that answers no request, so it names its
    // handler.
    this.RegisterNetListener(ProtoCmdData.CMD_17_25);
    this.RegisterNetListener(ProtoCmdData.CMD_17_26);
    this.RegisterNetListener(ProtoCmdData.CMD_17_52, this.S2CCopyMissionPush);
  }

  private onGateReady(): void {
    // The missions are asked for once the progress has arrived. The loop below doesn't wait for
    // either.
    this.infoReq(() => this.C2SAllCopyMissionInfo());
    for (const { id, item, tabName } of DataCache.tables.TbCopyType.getDataList()) {
      if (item) this.typeByEntryItem.set(item.itemId, id);
      // Several types may share a tab, which is listed where it first occurs: tab names 5, 5, 7
      // give 5, 7.
      if (!this.copyTypeTabList.includes(tabName)) this.copyTypeTabList.push(tabName);
      const key = redKeys[id];
      const dots = RedDotManager.instance;
      // A dot that has its parent is left alone, so running this again adds nothing twice.
      if (key && !dots.GetRedDot(key)?.Parent) dots.AddRedDot(key, { parent: tabRedKey(tabName) });
      this.updateCopyRed(id);
    }
  }

  /**
   * A type without a row counts as closed.
   */
  IsOpen(copyType: Copy): boolean {
    const row = DataCache.tables.TbCopyType.get(copyType);
    return row !== undefined && FunctionManager.instance.IsOpen(row.functionOpenId);
  }

  // Progress

  infoReq(onOk?: OnOk<CopyResult>, onErr?: OnError): void {
    ServerService.reqUnique(CopyService.info(), onOk, onErr);
  }
  infoRet({ elementMap, guardPartnerId = 0n }: CopyResult): void {
    // Records are merged by type: one that the answer leaves out keeps its former value. The
    // partner, in contrast, goes back to 0 when the answer has none.
    for (const [copyType, record] of elementMap ?? []) this.copyElementResultDic.set(copyType, record);
    this.guardPartnerId = guardPartnerId;
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.CopyWin);
  }

  getCopyElementResultById(copyType: number): CopyElementResult | undefined {
    return this.copyElementResultDic.get(copyType);
  }
  /**
   * Replaces the whole record of one type, then refreshes as infoRet does. The record must carry
   * its typeId, or it is filed under 0.
   */
  changeData_CopyElementResult(record: CopyElementResult): void {
    this.copyElementResultDic.set(record.typeId ?? 0, record);
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.CopyWin);
  }

  // A fight

  SetWinServer(verdict: boolean): void {
    this.verdict = verdict;
  }
  GetWinServer(): boolean {
    return this.verdict;
  }
  SetCurChangleTollgateId(tollgateId: number): void {
    this.tollgateId = tollgateId;
  }
  GetCurChangleTollgateId(): number {
    return this.tollgateId;
  }

  /** The answer is the verdict. A false one may arrive without a value. */
  tollgateBeginReq(tollgateId: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    const begun = (verdict: BoolValue): void => {
      // It costs nothing: who has gone on isn't torn out of what he does now.
      if (tappedFor.isForgotten) return;
      // Stored before onOk, because onOk may enter the fight at once, and ToWin claims for this
      // id.
      this.SetCurChangleTollgateId(tollgateId);
      onOk?.(verdict);
    };
    ServerService.reqUnique(CopyService.tollgateBegin({ value: tollgateId }), begun, onErr);
  }
  tollgateBeginRet(): void {
    this.isFought = true;
  }

  tollgateRewardReq(
    tollgateId: number,
    progress: number,
    onOk?: OnOk<CopyTollgateRewardResult>,
    onErr?: OnError,
  ): void {
    ServerService.reqUnique(CopyService.tollgateReward({ tollgateId, progress }), onOk, onErr);
  }

  /** Claims a won tollgate and keeps the new progress. Showing the rewards is the caller's. */
  claim(tollgateId: number, progress: number, onClaimed: (rewards: ItemAmount[]) => void): void {
    this.claims.order<CopyTollgateRewardResult>(
      (onOk, onErr) => this.tollgateRewardReq(tollgateId, progress, onOk, onErr),
      (answer) => {
        // The new progress is kept before onClaimed runs, so the caller already reads it from the
        // model.
        if (answer?.elementResult) this.changeData_CopyElementResult(answer.elementResult);
        // Three cases: an answer with elementResult reports its rewards; no answer at all still
        // calls onClaimed, with what itemAmounts makes of undefined; an answer without
        // elementResult leaves it uncalled.
        if (!answer || answer.elementResult) onClaimed(itemAmounts(answer?.itemMap));
      },
    );
  }

  /** The claim of the maps that end their fights themselves. */
  ToWin(progress: number): void {
    // Relies on the id stored when the tollgate was begun, since these maps pass only their
    // progress.
    this.claim(this.tollgateId, progress, (rewards) => ProxyRewards.Show(rewards));
  }

  raidReq(tollgateId: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(CopyService.raid({ value: tollgateId }), onOk, onErr);
  }

  get isRefitFactoryAutoCollect(): boolean {
    // A choice kept in local storage; it isn't sent to the server.
    return vemo.storage.getBool(this.RefitFactoryIsAutoCollectKey);
  }
  setRefitFactoryIsAutoCollect(isOn: boolean): void {
    vemo.storage.setBool(this.RefitFactoryIsAutoCollectKey, isOn);
  }

  // The guard's team

  enterLobby(): void {
    // Needs a leaveLobby to match it: until then, catching up only marks the progress as outdated.
    this.isInLobby = true;
  }
  leaveLobby(): void {
    this.changeData_clearMatchList();
    // Lowered before the request, so that the progress is asked for only after the lobby has
    // closed. However many updates were put off, a single request makes up for them.
    this.isInLobby = false;
    if (this.isOutdated) this.infoReq();
    this.isOutdated = false;
  }

  addMatchReq(onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(CopyService.addMatch(), onOk, onErr);
  }
  cancelMatchReq(onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(CopyService.cancelMatch(), onOk, onErr);
  }
  closeReq(onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(CopyService.close(), onOk, onErr);
  }
  inviteFriendReq(playerId: bigint, onOk?: OnOk<CopyGuardMatchPlayerInfo>, onErr?: OnError): void {
    ServerService.reqUnique(CopyService.inviteFriend({ value: playerId }), onOk, onErr);
  }
  changePartnerReq(partnerId: bigint, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(CopyService.changePartner({ value: partnerId }), onOk, onErr);
  }

  /**
   * Serves the answer to an invitation as well as each player of a push. Every mate has an event
   * of his own: a push of three sends three.
   */
  inviteFriendRet(mate: CopyGuardMatchPlayerInfo): void {
    this.matchList.push(mate);
    vemo.message.dispatchEvent(GameEvent.CopyMatchSuccess, mate);
  }
  copyGuardMatchPushRet({ playerInfos = [] }: CopyGuardMatchPush): void {
    for (const mate of playerInfos) this.inviteFriendRet(mate);
  }
  changeData_clearMatchList(): void {
    // A new array instead of emptying the old one, so whoever still holds the former list doesn't
    // see it change.
    this.matchList = [];
  }
  /**
   * Changes the local value and announces it. Telling the server is the part of changePartnerReq.
   */
  changeData_setPartner(partnerId: bigint): void {
    this.guardPartnerId = partnerId;
    vemo.message.dispatchEvent(GameEvent.CopyChangePartner, partnerId);
  }

  // Missions and gifts

  C2SAllCopyMissionInfo(): void {
    this.C2SCopyMissionInfo([...withMissions.values()]);
  }

  C2SCopyMissionInfo(copyTypes: readonly Copy[], onDone?: () => void): void {
    const values = copyTypes.filter((copyType) => this.IsOpen(copyType));
    // Closed types are filtered out first. If none is left, no request is sent and onDone isn't
    // called.
    if (values.length === 0) return;
    this.missionInfos.lookUp<CopyMissionListResult>(
      (...callbacks) => ProtoService.C2S_17_25({ values }, ...callbacks),
      ({ resultList = [] }) => {
        // All results are stored before the single event, so a listener never sees half of an
        // answer.
        for (const result of resultList) this.keepMissions(result);
        vemo.message.dispatchEvent(GameEvent.CopyMissionChange);
        onDone?.();
      },
    );
  }

  /** Claims all missions of the type that are reached. */
  C2SCopyMissionReward(copyType: Copy, onDone?: () => void): void {
    if (!this.IsOpen(copyType)) return;
    ProtoService.C2S_17_26({ value: copyType }, ({ receiveMIdMap }) => {
      const held = this.copyMissionResultDic.get(copyType);
      // The answer brings only the map of claimed missions. It is laid over the held record, whose
      // other fields stay, and keepMissions derives the states anew. Without a held record nothing
      // is stored, yet the event and onDone still follow.
      if (held) this.keepMissions({ ...held, receiveMIdMap });
      vemo.message.dispatchEvent(GameEvent.CopyMissionChange);
      onDone?.();
    });
  }

  /** The push names no type: it is that of its smallest mission. */
  S2CCopyMissionPush({ logicNum, itemMapDto }: CopyMissionPush): void {
    // Missions 203, 201 and 202 lead to the row of 201, whose type is taken. With no missions
    // Math.min gives Infinity, which has no row, so nothing is stored and only the event is sent.
    const mission = DataCache.tables.TbCopyMission.get(Math.min(...(itemMapDto?.itemMap?.keys() ?? [])));
    const held = mission && this.copyMissionResultDic.get(mission.type);
    // The counters are merged by key, the pushed ones winning: held 1→3 and 2→5 with a pushed 2→6
    // give 1→3 and 2→6.
    if (held) this.keepMissions({ ...held, logicNum: new Map([...(held.logicNum ?? []), ...(logicNum ?? [])]) });
    vemo.message.dispatchEvent(GameEvent.CopyMissionChange);
  }

  private keepMissions(result: CopyMissionResult): void {
    // Without a type there is no key to store under, so the result is dropped.
    if (!result.type) return;
    this.copyMissionResultDic.set(result.type, result);
    this.copyMissionStatusDic.set(result.type, missionStates(result));
    // Must come after the states are set, as the Mission leaf is read from them.
    this.updateCopyRed(result.type);
  }

  GetCopyMissionStatus(copyType: Copy, missionId: number): RewardStatusType {
    // A mission not known yet counts as not reached, so it can't light a dot or sort as claimable.
    return this.copyMissionStatusDic.get(copyType)?.get(missionId) ?? RewardStatusType.NO_RECEIVE;
  }
  GetCopyMissionSortId(copyType: Copy, missionId: number): number {
    // Mission 205 sorts as 205 when claimable, 10205 when not reached and 1000205 when claimed.
    // The groups stay apart as long as ids are below 10,000.
    return sortOffsets[this.GetCopyMissionStatus(copyType, missionId)] + missionId;
  }

  C2SShopBuy(goods: ShopGoods, copyType: Copy, onDone?: () => void): void {
    // The dot is recomputed after the purchase, since a free gift that has been taken may no
    // longer light it.
    models.ShopModel.buy(goods, () => {
      onDone?.();
      this.updateCopyRed(copyType);
      vemo.message.dispatchEvent(GameEvent.CopyGiftBuyChange);
    });
  }

  /** The gifts of the type's shop whose conditions hold; those first of which most are left. */
  giftsOf(copyType: Copy): ShopGoods[] {
    const { TbCopyType, TbShopGoods } = DataCache.tables;
    const shopId = TbCopyType.get(copyType)?.shopId;
    // A type without a shop has no gifts, and ids without a row among the goods are dropped.
    return shopId ? models.ShopModel.GetShopGoodsIdList(shopId, true).flatMap((id) => TbShopGoods.get(id) ?? []) : [];
  }

  // Red dots

  GetRedDotNameByType(copyType: Copy): string | undefined {
    return redKeys[copyType];
  }

  checkRed(): void {
    for (const { id } of DataCache.tables.TbCopyType.getDataList()) this.updateCopyRed(id);
  }

  /**
   * Sets each leaf, lit or not, so that a dot also goes out when its reason is gone. The leaf keys
   * are the type's key with _Item, _Mission or _Gift added.
   */
  updateCopyRed(copyType: Copy): void {
    const key = redKeys[copyType];
    if (!key) return;
    for (const [leaf, isLit] of Object.entries(this.redLeaves(copyType))) {
      // The soul tower has only the leaf of its keys.
      RedDotManager.instance.GetRedDot(`${key}_${leaf}`)?.SetRedDotNum(isLit ? 1 : 0);
    }
  }

  /**
   * Works from the state and not from the dots, so it also answers for types that have no key.
   */
  checkCopyRed(copyType: Copy): boolean {
    return Object.values(this.redLeaves(copyType)).includes(true);
  }

  /**
   * Computed anew at each call, with nothing cached. A closed type lights no leaf, even if its
   * item is in the backpack or old mission states are held.
   */
  private redLeaves(copyType: Copy): Record<"Item" | "Mission" | "Gift", boolean> {
    if (!this.IsOpen(copyType)) return { Item: false, Mission: false, Gift: false };
    const item = DataCache.tables.TbCopyType.get(copyType)?.item;
    return {
      Item: !!item && PlayerHelper.canPay(item),
      Mission: [...(this.copyMissionStatusDic.get(copyType)?.values() ?? [])].includes(RewardStatusType.CAN_RECEIVE),
      Gift: this.giftsOf(copyType).some((goods) => isFreeGift(goods) && models.ShopModel.checkShopGoods(goods)),
    };
  }
}

// Runs when the module is loaded, so the module has to be imported before models.CopyModel is
// used.
registerModel(CopyModel);

/**
 * For the type checker only: gives models.CopyModel its type.
 */
declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    CopyModel: CopyModel;
  }
}
/**
 * The data that goes with the two events, so dispatchers and listeners are checked against it. The
 * partner is passed as his bigint id, the mate as a whole record.
 */
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.CopyMatchSuccess]: CopyGuardMatchPlayerInfo;
    [GameEvent.CopyChangePartner]: bigint;
  }
}
