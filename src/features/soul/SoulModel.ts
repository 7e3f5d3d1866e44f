import { AdProfitEnum } from "../../config/enums.ts";
import { GeneralQuality } from "../../config/openEnums.ts";
import type { Soul, SoulUpGrade } from "../../config/records/souls.ts";
import {
  BaseModel,
  byKey,
  DataCache,
  FunctionOpenEnum,
  GameEvent,
  GeneralItemId,
  models,
  type OnError,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
  whenTrue,
} from "../../game/kit.ts";
import { Soul_Challenge_SubCMD, Soul_ChallengeFinish_SubCMD } from "../../net/commands/souls.ts";
import { RequestLine } from "../../net/connection/RequestLine.ts";
import type { BoolValue, IntValue, LongValue, PropListResult } from "../../net/messages/index.ts";
import type { SoulComposeResult, SoulDrawResult, SoulInfoResult } from "../../net/messages/souls.ts";
import { SoulService } from "./SoulService.ts";
import { type SoulElement, type SoulEntry, soulOf, soulRow } from "./souls.ts";

export interface SoulInfo {
  /** The highest floor passed. */
  towerId: number;
  /** Whether today's has been claimed. */
  dailyReward: boolean;
  wishExp: number;
  /** The slots from 1 to this one are open. */
  position: number;
  /** Slot to soul; an empty slot has no entry. */
  readonly wearMap: Map<number, bigint>;
  hasList: SoulElement[];
  soulShowId: bigint;
}

/** The asker hears the answer when the model has changed by it. */
const applying =
  <A>(change: (answer: A) => void, onOk?: OnOk<A>) =>
  (answer: A): void => {
    change(answer);
    onOk?.(answer);
  };

/** The player's soul rings, where they are worn, the pair chosen for a fusion, and how far the tower is climbed. */
export class SoulModel extends BaseModel {
  /** The floors of one tier of the tower. */
  readonly soulRewardTower = 10;

  soulInfo: SoulInfo | undefined;
  /** The souls of `hasList` by id. */
  hasMap = new Map<bigint, SoulElement>();
  /** Soul to slot: the record's `wearMap` the other way round. */
  wearMap = new Map<bigint, number>();
  private readonly starts = new RequestLine(Soul_Challenge_SubCMD.id);
  private readonly reports = new RequestLine(Soul_ChallengeFinish_SubCMD.id);
  private composeSelectList: [SoulElement | undefined, SoulElement | undefined] = [undefined, undefined];

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, () => this.checkRed());
    this.catchUpBy(() => this.onSoulInfoReq());
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (id === FunctionOpenEnum.SOUL_SYS) this.onSoulInfoReq();
    });
    // Of a draw that an ad has paid for, the server tells no more than the reward.
    this.RegisterMessageListener(GameEvent.AdClose, (_event, adId) => {
      if (adId === AdProfitEnum.SUMMON_SOUL) this.onSoulInfoReq();
    });
  }

  // Owned and worn

  get souls(): readonly SoulElement[] {
    return this.soulInfo?.hasList ?? [];
  }
  get wornSouls(): SoulElement[] {
    return [...this.wearMap.keys()].flatMap((id) => this.hasMap.get(id) ?? []);
  }
  soulAt(slot: number): SoulElement | undefined {
    return this.hasMap.get(this.soulInfo?.wearMap.get(slot) ?? 0n);
  }
  isSlotOpen(slot: number): boolean {
    return slot <= (this.soulInfo?.position ?? 0);
  }
  checkWearBySoulId(soulId: bigint): boolean {
    return this.wearMap.has(soulId);
  }
  checkWearByCfg(cfgId = 0): boolean {
    return this.wornSouls.some((soul) => soul.cfgId === cfgId);
  }
  getSoulCfgId(soulId = 0n): number {
    return this.hasMap.get(soulId)?.cfgId ?? 0;
  }
  getSoulCfgBySoulId(soulId: bigint): Soul | undefined {
    return soulRow(this.getSoulCfgId(soulId));
  }
  getShowCfgId(): number {
    return this.getSoulCfgId(this.soulInfo?.soulShowId);
  }
  checkSoulType(cfgIdA: number, cfgIdB: number): boolean {
    return soulRow(cfgIdA)?.composeId === soulRow(cfgIdB)?.composeId;
  }
  getSortNum({ cfgId, level }: SoulElement): number {
    return 100 * (soulRow(cfgId)?.quality ?? 0) + level;
  }
  getUpgradeCfg(quality: number, level: number): SoulUpGrade | undefined {
    return DataCache.tables.TbSoulUpGrade.getDataList().find((row) => row.quality === quality && row.level === level);
  }

  /** Where wearing would put it: in place of the worn soul of its set, else into the first empty slot, open or not. */
  getPosition(soulId: bigint): number {
    const cfgId = this.getSoulCfgId(soulId);
    const sameSet = byKey(this.soulInfo?.wearMap).findLast(([, worn]) =>
      this.checkSoulType(this.getSoulCfgId(worn), cfgId),
    );
    return sameSet?.[0] ?? this.emptySlots()[0] ?? 0;
  }

  /** The set to offer for an empty slot: that of the best soul whose set isn't worn. 0 when there is none. */
  getSoulComposeId(): number {
    const setOf = ({ cfgId }: SoulElement): number => soulRow(cfgId)?.composeId ?? 0;
    const worn = new Set(this.wornSouls.map(setOf));
    const [best] = this.souls
      .filter((soul) => !worn.has(setOf(soul)) && DataCache.tables.TbSoulComposite.get(setOf(soul)))
      .sort((a, b) => this.getSortNum(b) - this.getSortNum(a));
    return best ? setOf(best) : 0;
  }

  /** Up to that quality; 0 stands for all below gold. */
  getUnWearSoulListByQuality(quality: number): SoulElement[] {
    const highest = quality || GeneralQuality.GOLD - 1;
    return this.souls.filter(({ id, cfgId }) => !this.wearMap.has(id) && (soulRow(cfgId)?.quality ?? 0) <= highest);
  }

  /** One entry for each gift in the backpack from which a soul can be picked. */
  getSoulOptionalGiftIds(): SoulEntry[] {
    return (DataCache.tables.TbGlobalParam.get(0)?.soulOptionalGiftIds ?? []).flatMap((itemId) =>
      Array.from({ length: PlayerHelper.countOf(itemId) }, () => ({ itemId })),
    );
  }

  /** It is paid from the first floor passed. */
  get hasDailyReward(): boolean {
    return !!this.soulInfo?.towerId && !this.soulInfo.dailyReward;
  }

  /** Whether keys of the tower are still coming back. */
  onCheckSoulKeyRecoverMax(): boolean {
    const [limit = 0, seconds] = DataCache.tables.TbGeneralItem.get(GeneralItemId.SOUL_KEY)?.recoverLimitTime ?? [];
    return seconds !== undefined && PlayerHelper.getBackItemById(GeneralItemId.SOUL_KEY) < limit;
  }

  /** When the next key comes, on the server's clock; false while none is on its way. */
  get nextKeyTime(): number | false {
    const since = Number(models.LoginModel.getItemRecoverTime(GeneralItemId.SOUL_KEY) ?? 0);
    const seconds = DataCache.tables.TbGeneralItem.get(GeneralItemId.SOUL_KEY)?.recoverLimitTime[1] ?? 0;
    return since > 0 && this.onCheckSoulKeyRecoverMax() && since + seconds * 1000;
  }

  // The pair for a fusion

  getComposeSelect(): readonly [SoulElement | undefined, SoulElement | undefined] {
    return this.composeSelectList;
  }
  /** A third soul takes the place of the first. */
  setComposeSelect(soul: SoulElement, remove = false): void {
    const pair = this.composeSelectList;
    const index = remove ? pair.findIndex((chosen) => chosen?.id === soul.id) : Math.max(0, pair.indexOf(undefined));
    if (index >= 0) pair[index] = remove ? undefined : soul;
    vemo.message.dispatchEvent(GameEvent.SoulComposeSelectChange);
  }
  clearComposeSelect(): void {
    this.composeSelectList = [undefined, undefined];
    vemo.message.dispatchEvent(GameEvent.SoulComposeSelectChange);
  }
  checkComposeSelect({ id }: SoulElement): boolean {
    return this.composeSelectList.some((chosen) => chosen?.id === id);
  }
  checkComposeCanSelect({ cfgId }: SoulElement): boolean {
    const pair = this.composeSelectList;
    return pair.includes(undefined) && !pair.some((chosen) => chosen?.cfgId === cfgId);
  }

  // Requests

  onSoulInfoReq(onOk?: OnOk<SoulInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(SoulService.soulInfo(), onOk, onErr);
  }
  onSoulDrawReq(count: number, onOk?: OnOk<SoulDrawResult>, onErr?: OnError): void {
    ServerService.reqUnique(SoulService.soulDraw({ value: count }), onOk, onErr);
  }
  onSoulUpLevelReq(soulId: bigint, onOk?: OnOk<IntValue>, onErr?: OnError): void {
    const apply = applying(({ value = 0 }: IntValue) => this.onSoulUpLevelRet(soulId, value), onOk);
    ServerService.reqUnique(SoulService.soulUpLevel({ value: soulId }), apply, onErr);
  }
  onSoulPutOnReq(position: number, soulId: bigint, onOk?: OnOk<LongValue>, onErr?: OnError): void {
    const apply = applying(({ value }: LongValue) => this.wear(position, soulId, value), onOk);
    ServerService.reqUnique(SoulService.soulPutOn({ position, soulId }), apply, onErr);
  }
  onSoulOffReq(position: number, onOk?: OnOk<LongValue>, onErr?: OnError): void {
    const apply = applying(({ value }: LongValue) => this.wear(position, undefined, value), onOk);
    ServerService.reqUnique(SoulService.soulOff({ value: position }), apply, onErr);
  }
  onSoulComposeReq(
    soulId1: bigint,
    soulId2: bigint,
    soulConfigId: number,
    onOk?: OnOk<SoulComposeResult>,
    onErr?: OnError,
  ): void {
    const apply = applying(({ elementResult }: SoulComposeResult) => {
      if (elementResult) this.exchange([soulId1, soulId2], [soulOf(elementResult)]);
    }, onOk);
    ServerService.reqUnique(SoulService.soulCompose({ soulId1, soulId2, soulConfigId }), apply, onErr);
  }
  onSoulComposeAckReq(soulId: bigint, replace: boolean): void {
    ServerService.reqUnique(SoulService.soulComposeAck({ soulId, replace }));
  }
  onSouDecomposeReq(soulIds: bigint[], onOk?: OnOk<PropListResult>, onErr?: OnError): void {
    const apply = applying(() => this.exchange(soulIds, []), onOk);
    ServerService.reqUnique(SoulService.soulDecompose({ values: soulIds }), apply, onErr);
  }
  onSoulShowReq(soulId: bigint, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    const apply = whenTrue(() => this.onSoulShow(soulId), onOk);
    ServerService.reqUnique(SoulService.soulShow({ value: soulId }), apply, onErr);
  }
  onSoulUnShowReq(onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    const apply = whenTrue(() => this.onSoulShow(0n), onOk);
    ServerService.reqUnique(SoulService.soulUnShow(), apply, onErr);
  }
  onSoulDailyRewardReq(onOk?: OnOk<PropListResult>, onErr?: OnError): void {
    ServerService.reqUnique(SoulService.soulDailyReward(), onOk, onErr);
  }
  /** Takes a key, or diamonds for one. */
  onSoulChallengeReq(towerId: number, onOk: () => void, onErr?: OnError): void {
    const { LoginModel: player } = models;
    const payable = [GeneralItemId.SOUL_KEY, GeneralItemId.DIAMOND];
    const before = new Map(payable.map((itemId) => [itemId, player.getBackItemById(itemId)]));
    this.starts.start<BoolValue>(
      (...callbacks) => ServerService.reqUnique(SoulService.soulChallenge({ value: towerId }), ...callbacks),
      (tell) => player.askIfSpent(before, tell),
      onOk,
      onErr,
    );
  }
  /** The report of a passed floor. */
  onSoulChallengeFinishReq(towerId: number, onOk?: OnOk<IntValue>, onRefused?: () => void): void {
    const request = SoulService.soulChallengeFinish({ value: towerId });
    const apply = applying(({ value }: IntValue) => this.onSoulChallengeFinishRet(towerId, value), onOk);
    this.reports.order<IntValue>(
      (...callbacks) => ServerService.reqUnique(request, ...callbacks),
      (answer = {}) => apply(answer),
      onRefused,
    );
  }

  // Answers

  onSoulInfoRet(record: SoulInfoResult | undefined): void {
    const shown = this.getShowCfgId();
    const worn = [...(record?.wearMap ?? [])].filter(([, soulId]) => soulId);
    this.soulInfo = record && {
      towerId: record.towerId ?? 0,
      dailyReward: record.dailyReward ?? false,
      wishExp: record.wishExp ?? 0,
      position: record.position ?? 0,
      wearMap: new Map(worn),
      hasList: (record.hasList ?? []).map(soulOf),
      soulShowId: record.soulShowId ?? 0n,
    };
    this.reindex();
    if (!record) return;
    vemo.message.dispatchEvent(GameEvent.SoulInfoUpdate);
    // The answer to a choice may have been lost.
    if (this.getShowCfgId() !== shown) vemo.message.dispatchEvent(GameEvent.SoulChange);
  }

  /** The answer names only items: the souls themselves come with the next record. */
  onSoulDrawRet(answer: SoulDrawResult): void {
    if (this.soulInfo?.wishExp) this.soulInfo.wishExp = answer.wishExp ?? 0;
    vemo.message.dispatchEvent(GameEvent.SoulDrawFinish, answer);
    this.onSoulInfoReq();
  }

  onSoulDailyRewardRet(): void {
    if (this.soulInfo) this.soulInfo.dailyReward = true;
    this.checkRed();
  }

  private onSoulUpLevelRet(soulId: bigint, level: number): void {
    const soul = this.hasMap.get(soulId);
    if (soul) soul.level = level;
    vemo.message.dispatchEvent(GameEvent.SoulInfoUpdate);
  }

  private onSoulChallengeFinishRet(towerId: number, position = 0): void {
    if (this.soulInfo) this.soulInfo.towerId = towerId;
    if (this.soulInfo && position) this.soulInfo.position = position;
    this.onSoulInfoReq();
    vemo.message.dispatchEvent(GameEvent.SoulChallengeFinish, towerId);
  }

  private onSoulShow(soulId: bigint): void {
    if (this.soulInfo) this.soulInfo.soulShowId = soulId;
    vemo.message.dispatchEvent(GameEvent.SoulChange);
  }

  /** Fills or empties a slot. The server says which soul is shown afterwards. */
  private wear(slot: number, soulId: bigint | undefined, shownId = 0n): void {
    this.soulInfo?.wearMap.delete(slot);
    if (soulId) this.soulInfo?.wearMap.set(slot, soulId);
    this.reindex();
    vemo.message.dispatchEvent(GameEvent.SoulWearChange);
    this.onSoulShow(shownId);
  }

  private exchange(given: readonly bigint[], gained: readonly SoulElement[]): void {
    const gone = new Set(given);
    if (this.soulInfo) this.soulInfo.hasList = [...this.souls.filter(({ id }) => !gone.has(id)), ...gained];
    this.reindex();
    vemo.message.dispatchEvent(GameEvent.SoulInfoUpdate);
  }

  /** Both indexes are made from the record, and so can't differ from it. */
  private reindex(): void {
    this.hasMap = new Map(this.souls.map((soul) => [soul.id, soul]));
    this.wearMap = new Map([...(this.soulInfo?.wearMap ?? [])].map(([slot, soulId]) => [soulId, slot]));
    this.checkRed();
  }

  private emptySlots(): number[] {
    const slots = DataCache.tables.TbSoulUnlock.getDataList().map(({ id }) => id);
    return slots.filter((slot) => !this.soulInfo?.wearMap.has(slot));
  }

  /** The last open slot doesn't count for the dot; its cell has a mark of its own. */
  private checkRed(): void {
    const position = this.soulInfo?.position ?? 0;
    const canWear = this.emptySlots().some((slot) => slot < position) && this.getSoulComposeId() !== 0;
    setDot(RedDef.Red_Soul_Inlay, canWear);
    setDot(RedDef.Red_Soul_Copy_Daily_Reward, this.hasDailyReward);
  }
}

registerModel(SoulModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    SoulModel: SoulModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.SoulDrawFinish]: SoulDrawResult;
  }
}
