import { Logger } from "../../../framework/log/Logger.ts";
import {
  BaseModel,
  GameEvent,
  type OnError,
  type OnOk,
  PlayerHelper,
  ServerService,
  say,
  setDot,
  TipsManager,
  vemo,
} from "../../../game/kit.ts";
import type { RequestRecord } from "../../../net/connection/ServerService.ts";
import type {
  BoolValue,
  IntValue,
  LongValue,
  PartnerElementResult,
  SkillComposeResult,
  SkillPlanNameChangeParam,
  SkillStrengthenResult,
} from "../../../net/messages/index.ts";
import type { Collectable } from "./Collectable.ts";
import type { Change, Twin } from "./twins.ts";

export enum SkillPlanEnum {
  PLAN_1 = 1,
  PLAN_2,
  PLAN_3,
}
export const PLAN_IDS = [SkillPlanEnum.PLAN_1, SkillPlanEnum.PLAN_2, SkillPlanEnum.PLAN_3] as const;
export const SLOT_COUNT = 5;

interface NamedPlan {
  planId?: number;
  planName?: string;
}

interface Info<Plan> {
  curPlan?: number;
  indexMax?: number;
  planMap?: Map<number, Plan>;
}

export interface Requests {
  putOn(id: bigint, slot: number): RequestRecord<BoolValue>;
  putOff(slot: number): RequestRecord<BoolValue>;
  putOnOneKey(): RequestRecord<object>;
  strengthen(id: bigint): RequestRecord<LongValue>;
  strengthenOneKey(): RequestRecord<SkillStrengthenResult>;
  compose(id: bigint): RequestRecord<SkillComposeResult>;
  composeOneKey(): RequestRecord<SkillComposeResult>;
  planSwitch(planId: number): RequestRecord<BoolValue>;
  planNameChange(planId: number, name: string): RequestRecord<SkillPlanNameChangeParam>;
}

/** Either of the twins, for code that serves both. */
export type Collection = CollectionModel<Collectable, NamedPlan>;

/**
 * What the player owns of the skill cards or of the partners, and the three plans of five slots in which they fight.
 * Slots count from 0; id 0 and a missing entry both mean an empty one.
 */
export abstract class CollectionModel<Item extends Collectable, Plan extends NamedPlan> extends BaseModel {
  abstract readonly twin: Twin;
  protected abstract readonly service: Requests;
  protected abstract infoReq(onOk: () => void): void;

  protected info: Info<Plan> | undefined;
  /** One for each row of the table, by its id and in its order. */
  readonly itemMap = new Map<number, Item>();
  /** The last one-key strengthening, if that raised anything. */
  strengthenResult: SkillStrengthenResult | undefined;
  private selected: bigint | undefined;

  protected abstract newItems(): Item[];
  protected abstract newPlan(planId: number, slots: bigint[]): Plan;
  /** The plan's own list, to be written to. */
  protected abstract slotsOf(plan: Plan): bigint[];
  protected abstract onSlotOpened(): void;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkReds);
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, this.checkReds);
    this.catchUpBy(() => this.catchUp(), { daily: false });
  }

  // What is owned

  get items(): Item[] {
    return [...this.itemMap.values()];
  }
  get owned(): Item[] {
    return this.items.filter((item) => item.isUnlock);
  }
  byCfgId(cfgId: number): Item | undefined {
    return this.itemMap.get(cfgId);
  }
  byId(id: bigint | undefined): Item | undefined {
    if (id) for (const item of this.itemMap.values()) if (item.id === id) return item;
    return undefined;
  }
  get canStrengthenOneKey(): boolean {
    return this.items.some((item) => item.canStrengthen);
  }
  get canComposeOnKey(): boolean {
    return this.items.some((item) => item.canCompose);
  }
  /** In 1/10000. */
  get totalAddition(): number {
    return this.owned.reduce((sum, item) => sum + (item.addition ?? 0), 0);
  }

  // Plans

  /** Answers may have been lost with the connection. Who is in a plan only for the server couldn't be put on again. */
  private catchUp(): void {
    const before = String(this.currSlots);
    this.infoReq(() => {
      vemo.message.dispatchEvent(this.twin.events.switched, { planId: this.currPlan });
      if (String(this.currSlots) !== before) this.sendCurrPlanChangeEvent();
    });
  }

  /** The last open slot; below 0 while none is. */
  get indexMax(): number {
    return this.info ? (this.info.indexMax ?? 0) : -1;
  }
  get currPlan(): number {
    return this.info?.curPlan || SkillPlanEnum.PLAN_1;
  }
  get planMap(): Map<number, Plan> {
    if (!this.info) return new Map();
    this.info.planMap ??= new Map();
    return this.info.planMap;
  }
  get currPlanInfoResult(): Plan {
    return this.planFor(this.currPlan);
  }
  /** Those of the current plan, in the order of their slots. */
  get fielded(): Item[] {
    return this.currSlots.flatMap((id) => this.byId(id) ?? []);
  }
  nameOfPlan(planId: number): string {
    return this.planMap.get(planId)?.planName || say("方案%s", planId);
  }
  inSlot(planId: number, slot: number): Item | undefined {
    const plan = this.planMap.get(planId);
    return plan && this.byId(this.slotsOf(plan)[slot]);
  }
  getFirstEmptyTitleIndex(): number {
    const slots = this.currSlots;
    for (let slot = 0; slot <= this.indexMax && slot < SLOT_COUNT; slot++) if (!slots[slot]) return slot;
    return -1;
  }
  getTitleIndexById(id: bigint): number {
    return id ? this.currSlots.indexOf(id) : -1;
  }

  /** Who waits for the player to pick a slot, since none was free. */
  get recordSelectId(): bigint | undefined {
    return this.selected;
  }
  set recordSelectId(id: bigint | undefined) {
    this.selected = id;
    if (id !== undefined) vemo.message.dispatchEvent(this.twin.events.showMask);
  }

  /** Tells how a slot opens. Like the table's rows, the number counts from 1. */
  showLockToast(slotNumber: number): void {
    if (this.indexMax >= slotNumber) return;
    const tollgate = this.twin.slotLocks().get(slotNumber)?.needUnlockTollgate_ref;
    if (tollgate) TipsManager.toast(say("通关%s解锁", PlayerHelper.getTollgateName(tollgate)));
    else if (slotNumber === 1) TipsManager.toast(say("角色等级5级解锁"));
  }

  // Requests. Whoever asks for a single put-on, put-off, strengthening, switch or name applies the answer with `changeData_…`.

  putOnReq(id: bigint, slot: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.putOn(id, slot), onOk, onErr);
  }
  putOffReq(slot: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.putOff(slot), onOk, onErr);
  }
  putOnOneKeyReq(onOk?: OnOk<object>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.putOnOneKey(), onOk, onErr);
  }
  /** Any answer but 0 is a success. */
  strengthenReq(id: bigint, onOk?: OnOk<LongValue>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.strengthen(id), onOk, onErr);
  }
  strengthenOneKeyReq(onOk?: OnOk<SkillStrengthenResult>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.strengthenOneKey(), onOk, onErr);
  }
  composeReq(id: bigint, onOk?: OnOk<SkillComposeResult>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.compose(id), onOk, onErr);
  }
  composeOneKeyReq(onOk?: OnOk<SkillComposeResult>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.composeOneKey(), onOk, onErr);
  }
  planSwitchReq(planId: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.planSwitch(planId), onOk, onErr);
  }
  planNameChangeReq(planId: number, name: string, onOk?: OnOk<SkillPlanNameChangeParam>, onErr?: OnError): void {
    ServerService.reqUnique(this.service.planNameChange(planId, name), onOk, onErr);
  }

  // Answers and pushes

  protected infoRet(info: Info<Plan>, owned: readonly PartnerElementResult[] = []): void {
    this.info = info;
    for (const item of this.newItems()) this.itemMap.set(item.cfgId, item);
    for (const entry of owned) this.byCfgId(entry.cfgId ?? 0)?.own(entry);
    this.checkReds();
  }

  /** Entry p goes to slot p. The events come for each listed slot, also for one that stays as it was. */
  putOnOneKeyRet(entries: readonly PartnerElementResult[] = []): void {
    if (entries.length === 0) return;
    const { events } = this.twin;
    for (const [index, { id = 0n }] of entries.entries()) {
      const before = this.byId(this.currSlots[index]);
      this.setSlot(index, id);
      vemo.message.dispatchEvent(events.putOn, { id, index });
      if (before) vemo.message.dispatchEvent(events.putOff, { cfgId: before.cfgId, titleItemIndex: index });
    }
    this.announce("putOnOneKey");
  }

  strengthenOneKeyRet(result: SkillStrengthenResult): void {
    this.strengthenResult = result.items?.length ? result : undefined;
    if (!result.items?.length) return;
    const uidList: bigint[] = [];
    for (const { id, afterLevel = 0, quality = 0 } of result.items) {
      const item = this.byId(id);
      if (!item) continue;
      item.level = afterLevel;
      item.quality = quality;
      uidList.push(item.id);
    }
    this.checkReds();
    vemo.message.dispatchEvent(this.twin.events.strengthened, { uidList });
  }

  unlockFeildRet({ value = 0 }: IntValue): void {
    if (!this.info) return;
    this.info.indexMax = value;
    this.onSlotOpened();
  }

  /** One more is owned. */
  elementResultRet(element: PartnerElementResult): void {
    const item = this.byCfgId(element.cfgId ?? 0);
    if (!item) return;
    item.id = element.id ?? 0n;
    if (item.level === 0) {
      item.level = 1;
      item.quality = item.cfg.quality;
    }
    this.checkReds();
    vemo.message.dispatchEvent(this.twin.events.unlocked, element);
  }

  composeRet(): void {
    this.checkReds();
  }
  planSwitchRet({ value }: BoolValue): void {
    if (value) Logger.logModel("切换方案成功");
  }

  // What the server has confirmed

  changeData_putOn(id: bigint, slot: number, defaultId?: bigint): void {
    if (!this.byId(id)) return;
    this.setSlot(slot, id);
    const putOn = { id, titleItemIndex: slot, defaultId };
    this.announce("putOn", () => vemo.message.dispatchEvent(this.twin.events.putOn, putOn));
  }

  changeData_putOff(cfgId: number, slot: number): void {
    this.setSlot(slot, 0n);
    this.announce("putOff", () => vemo.message.dispatchEvent(this.twin.events.putOff, { cfgId, titleItemIndex: slot }));
  }

  changeData_strengthen(uid: bigint): void {
    const item = this.byId(uid);
    if (!item) return;
    item.level++;
    this.announce("strengthen", () => vemo.message.dispatchEvent(this.twin.events.strengthened, { uid }));
  }

  changeData_planSwitch(planId: number): void {
    if (!this.info) return;
    this.info.curPlan = planId;
    this.announce("planSwitch", () => vemo.message.dispatchEvent(this.twin.events.switched, { planId }));
  }

  changeData_planNameChange(planId: number, name: string): void {
    this.planFor(planId).planName = name;
    vemo.message.dispatchEvent(this.twin.events.renamed, { planId, name });
  }

  sendCurrPlanChangeEvent(): void {
    const uidList = [...this.currSlots];
    for (const event of this.twin.events.planChanged) vemo.message.dispatchEvent(event, { uidList });
  }

  // Red dots

  CheckRed(key: Twin["dots"][keyof Twin["dots"]]): void {
    setDot(key, this.twin.isOpen() && this.isLit(key));
  }

  protected checkReds(): void {
    if (this.info) for (const key of Object.values(this.twin.dots)) this.CheckRed(key);
  }

  private isLit(key: string): boolean {
    const { strength, compose } = this.twin.dots;
    if (key === strength) return this.canStrengthenOneKey;
    if (key === compose) return this.canComposeOnKey;
    // An empty slot calls for attention even when all that is owned has its place.
    return this.getFirstEmptyTitleIndex() >= 0 && this.owned.length > 0;
  }

  private announce(change: Change, raiseEvent?: () => void): void {
    for (const consequence of this.twin.after[change]) {
      if (consequence === "event") raiseEvent?.();
      else if (consequence === "plan") this.sendCurrPlanChangeEvent();
      else if (consequence === "dots") this.checkReds();
      else this.CheckRed(this.twin.dots.put);
    }
  }

  private get currSlots(): bigint[] {
    return this.slotsOf(this.currPlanInfoResult);
  }

  private setSlot(slot: number, id: bigint): void {
    const slots = this.currSlots;
    while (slots.length < slot) slots.push(0n);
    slots[slot] = id;
  }

  /** The server leaves out plans that were never used. */
  private planFor(planId: number): Plan {
    const { planMap } = this;
    const plan = planMap.get(planId) ?? this.newPlan(planId, Array<bigint>(SLOT_COUNT).fill(0n));
    planMap.set(planId, plan);
    return plan;
  }
}
