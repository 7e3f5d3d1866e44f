/*
 * Holds the player's summoning progress and the last result, sends summon requests and decides on
 * the summon dot. A paid summon runs from summonReq through summon to store, which also takes the
 * results of ad summons; store keeps the result and passes its summonInfo to the setter, which
 * tells listeners. The dot is a separate path, worked out afresh when the backpack or one of three
 * gates changes.
 */
import {
  BaseModel,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type OnError,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  setDot,
  vemo,
} from "../../game/kit.ts";
import { ProtoCmdData } from "../../net/commands/names.ts";
import { ProtoService } from "../../net/commands/ProtoService.ts";
import type { SummonInfo, SummonParam, SummonResult } from "../../net/messages/summons.ts";
import {
  levelTableOf,
  SummonCardType,
  type SummonKind,
  type SummonLevelRow,
  soulPool,
  summonKinds,
} from "./summonKinds.ts";

const GATES = [FunctionOpenEnum.SUMMON_SKILL, FunctionOpenEnum.SUMMON_PARTNER, FunctionOpenEnum.SOUL_SYS];
const SOUL_TICKETS_FOR_DOT = 10;

/** The tickets that are spent, and what is paid for those that are missing. */
type Payment = [ticketId?: number, ticketCount?: number, payId?: number, payCount?: number];
/**
 * The callbacks stand in places five and six, so a caller that pays with tickets alone still has
 * to fill payId and payCount, for example with zeros.
 */
type Summoning = [...payment: Payment, onOk?: OnOk<SummonResult>, onErr?: OnError];

export interface SummonProgress {
  readonly level: number;
  readonly exp: number;
  /** Each ad that was ever watched makes the next one draw more. */
  readonly historyCount: number;
  readonly row: SummonLevelRow | undefined;
}

/** How far the player has come in summoning skills and partners, and what was drawn last. */
export class SummonModel extends BaseModel {
  summonResult: SummonResult | undefined;
  private info: SummonInfo | undefined;

  get summonInfo(): SummonInfo | undefined {
    return this.info;
  }
  /**
   * The event also goes out when Setup clears the info, so listeners must cope with undefined.
   */
  set summonInfo(info: SummonInfo | undefined) {
    this.info = info;
    vemo.message.dispatchEvent(GameEvent.ShopSummonInfoUpdate);
  }

  override Setup(arg: null): void {
    super.Setup(arg);
    this.summonResult = undefined;
    this.summonInfo = undefined;
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkRed);
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, (_event, { id }) => {
      if (GATES.includes(id)) this.checkRed();
    });
    // The answer to a summon may have been lost.
    this.catchUpBy(() => this.info && this.summonInfoReq());
  }

  override AddNetListener(): void {
    // These three are registered without a handler, as their answers are taken by the callbacks
    // passed with the requests. The two ad results below are not requested in this class and so
    // need one.
    this.RegisterNetListener(ProtoCmdData.CMD_9_1);
    this.RegisterNetListener(ProtoCmdData.CMD_9_2);
    this.RegisterNetListener(ProtoCmdData.CMD_9_3);
    this.RegisterNetListener(ProtoCmdData.CMD_9_50, this.skillAdSummonRet);
    this.RegisterNetListener(ProtoCmdData.CMD_9_51, this.partnerAdSummonRet);
  }

  /** Until the server has told, the player counts as being at the first level. */
  progressOf(kind: SummonKind): SummonProgress {
    const { name } = summonKinds[kind];
    // The key is put together from the kind's name. With || a level of 0 counts as 1 too, so the
    // row is looked up from level 1 on.
    const level = this.info?.[`${name}Level`] || 1;
    return {
      level,
      exp: this.info?.[`${name}Exp`] ?? 0,
      historyCount: this.info?.[`${name}HistoryCount`] ?? 0,
      row: levelTableOf(kind).get(level),
    };
  }

  summonInfoReq(onOk?: OnOk<SummonInfo>, onErr?: OnError): void {
    ProtoService.C2S_9_1((info) => {
      // Stored before onOk runs, so the callback can already read it from the model.
      this.summonInfo = info;
      onOk?.(info);
    }, onErr);
  }

  /**
   * Any other kind ends here silently, with neither callback called.
   */
  summonReq(kind: SummonCardType, ...summoning: Summoning): void {
    if (kind === SummonCardType.Skill) this.skillSummonReq(...summoning);
    else if (kind === SummonCardType.Partner) this.partnerSummonReq(...summoning);
  }
  skillSummonReq(...summoning: Summoning): void {
    this.summon("C2S_9_2", summoning);
  }
  partnerSummonReq(...summoning: Summoning): void {
    this.summon("C2S_9_3", summoning);
  }

  /**
   * A count of 0 leaves its part out: 5 tickets with 1500 diamonds give both parts, 10 tickets
   * alone give defaultProp, and zero of both gives undefined.
   */
  toSummonParam(...[ticketId = 0, ticketCount = 0, payId = 0, payCount = 0]: Payment): SummonParam | undefined {
    if (ticketCount === 0 && payCount === 0) return undefined;
    return {
      ...(ticketCount !== 0 && { defaultProp: { id: ticketId, count: ticketCount } }),
      ...(payCount !== 0 && { prop: { id: payId, count: payCount } }),
    };
  }

  skillAdSummonRet(result: SummonResult): void {
    this.store(result);
    vemo.message.dispatchEvent(GameEvent.ShopSummonSkillADResult, null);
  }
  partnerAdSummonRet(result: SummonResult): void {
    this.store(result);
    vemo.message.dispatchEvent(GameEvent.ShopSummonPartnerADResult, null);
  }

  checkRed(): void {
    const isLit = this.affordsMany(SummonCardType.Skill) || this.affordsMany(SummonCardType.Partner) || affordsSouls();
    setDot(RedDef.Red_Main_Summon, isLit);
  }

  /** The smallest summon isn't worth a dot. */
  private affordsMany(kind: SummonKind): boolean {
    if (!FunctionManager.instance.IsOpen(summonKinds[kind].gate)) return false;
    const { row } = this.progressOf(kind);
    if (!row) return false;
    // Relies on outInCount listing its counts from the smallest up, as slice(1) drops the first
    // key. A row with a single count gives false.
    return [...row.outInCount.keys()].slice(1).some((tickets) => PlayerHelper.checkEnough(row.itemId, tickets));
  }

  /** Who pays nothing asks for nothing. */
  private summon(request: "C2S_9_2" | "C2S_9_3", [ticketId, tickets, payId, pay, onOk, onErr]: Summoning): void {
    const param = this.toSummonParam(ticketId, tickets, payId, pay);
    if (!param) return;
    const onResult = (result: SummonResult): void => {
      this.store(result);
      onOk?.(result);
    };
    ProtoService[request](param, onResult, onErr);
  }

  private store(result: SummonResult): void {
    // Set before the info, because the setter sends an event whose listeners may want to read the
    // result.
    this.summonResult = result;
    this.summonInfo = result.summonInfo;
  }
}

function affordsSouls(): boolean {
  // A shut gate and a missing pool both end as undefined, and so light no dot.
  const pool = FunctionManager.instance.IsOpen(FunctionOpenEnum.SOUL_SYS) ? soulPool() : undefined;
  return pool !== undefined && PlayerHelper.checkEnough(pool.needItemId, SOUL_TICKETS_FOR_DOT);
}

registerModel(SummonModel);

/**
 * Gives models.SummonModel its type; the model itself is made known by the registration above.
 */
declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    SummonModel: SummonModel;
  }
}
