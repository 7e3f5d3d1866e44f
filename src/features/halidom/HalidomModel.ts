/*
 * Keeps the server's relic info on the client and works out the red dots from it. Full answers
 * pass through the halidomInfoResult setter, which fills the gaps that the readers would stumble
 * over; smaller answers patch the stored info in place. Apart from a rename, these updates end in
 * changed, which sets the dots and then tells the windows. Until the first info arrives, the
 * lookups answer with empty values.
 */
import type { Halidom } from "../../config/records/relics.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import {
  BaseModel,
  byKey,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type ItemAmount,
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
import type {
  BoolValue,
  HalidomElementResult,
  HalidomInfoResult,
  HalidomPlanInfoResult,
} from "../../net/messages/index.ts";
import { HalidomService } from "./HalidomService.ts";
import { planRows, SLOTS } from "./relics.ts";

/**
 * A 0 marks an empty slot, and checkEquip looks for exactly that value.
 */
const emptyPlan = (planId: number): HalidomPlanInfoResult => ({
  planId,
  planName: "",
  halidomConfigId: Array<number>(SLOTS).fill(0),
});

const canPay = (cost: ItemAmount | null | undefined): boolean => !!cost && PlayerHelper.canPay(cost);

/**
 * The relics that the player has found, and the plans that hold them. The battle and the main screen follow the current
 * plan; putting on and the red dots follow the one that the panel shows.
 */
export class HalidomModel extends BaseModel {
  private info: HalidomInfoResult | undefined;
  /**
   * Which plan the panel shows is known only on the client. Each full info sets it back to the
   * current plan.
   */
  private shownPlanId = 1;

  get halidomInfoResult(): HalidomInfoResult | undefined {
    return this.info;
  }
  set halidomInfoResult(info: HalidomInfoResult | undefined) {
    this.info = info;
    if (info) {
      info.hasHalidomMap ??= new Map();
      info.planMap ??= new Map();
      // Each plan in the table gets an entry, so that a plan the server has not sent can still be
      // shown and filled. Plans that did arrive are left alone.
      for (const { planIndex } of planRows()) {
        if (!info.planMap.has(planIndex)) info.planMap.set(planIndex, emptyPlan(planIndex));
      }
      this.shownPlanId = this.curPlan;
    }
    this.changed();
  }

  get curPlan(): number {
    return this.info?.curPlan ?? 0;
  }
  get selectPlanId(): number {
    return this.shownPlanId;
  }
  /**
   * Only the dots depend on the shown plan, so they are recounted, but no HalidomInfoUpdate goes
   * out.
   */
  set selectPlanId(planId: number) {
    this.shownPlanId = planId;
    this.checkRed();
  }

  /** By ascending id. */
  get owned(): Halidom[] {
    // An id without a table row falls out, because flatMap flattens the empty array to nothing.
    return [...byKey(this.info?.hasHalidomMap)].flatMap(([id]) => DataCache.tables.TbHalidom.get(id) ?? []);
  }

  override AddMessageListener(): void {
    // The dots depend on what the player can pay and on which functions are open, so both changes
    // call for a recount.
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, () => this.checkRed());
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, () => this.checkRed());
    this.catchUpBy(() => this.onHalidomInfoReq());
  }

  planOf(planId: number): HalidomPlanInfoResult | undefined {
    return this.info?.planMap?.get(planId);
  }
  getCurrHalidomMap(): HalidomPlanInfoResult | undefined {
    return this.planOf(this.curPlan);
  }
  holds(planId: number, relicId: number): boolean {
    return this.planOf(planId)?.halidomConfigId?.includes(relicId) ?? false;
  }
  owns(relicId: number): boolean {
    return this.info?.hasHalidomMap?.has(relicId) ?? false;
  }
  getHalidomLv(relicId: number): number {
    return this.info?.hasHalidomMap?.get(relicId)?.level ?? 0;
  }
  getHalidomCount(): number {
    return this.info?.hasHalidomMap?.size ?? 0;
  }
  /**
   * With several owned relics of that position, the one with the lowest id is taken. Null means
   * that the player has none to put there.
   */
  checkHalidomPositionOpen(position: number): Halidom | null {
    return this.owned.find((relic) => relic.position === position) ?? null;
  }

  private get worn(): Halidom[] {
    // Ids are resolved through the table, so a slot whose id has no row adds nothing to the
    // skills.
    return (this.getCurrHalidomMap()?.halidomConfigId ?? []).flatMap((id) => DataCache.tables.TbHalidom.get(id) ?? []);
  }
  getPassiveSkillList(): number[] {
    return this.worn.map((relic) => relic.wearPassiveSkill);
  }
  getPassiveSkillDic(): Dictionary<number, number> {
    const levels = new Dictionary<number, number>();
    for (const { id, wearPassiveSkill } of this.worn) levels.Set(wearPassiveSkill, this.getHalidomLv(id));
    return levels;
  }

  // Red dots

  checkEquip(relic: Halidom | null | undefined): boolean {
    // Only an empty slot counts. A relic of position 2 is checked against index 1, and a missing
    // plan gives undefined, which is not 0, so the answer is no.
    return !!relic && this.planOf(this.selectPlanId)?.halidomConfigId?.[relic.position - 1] === 0;
  }

  checkStrengthen(relic: Halidom | null | undefined, level: number, onlyShownPlan = false): boolean {
    if (!relic || !this.owns(relic.id)) return false;
    // The limit applies only once the shown plan exists; before that, each owned relic may count.
    if (onlyShownPlan && this.planOf(this.selectPlanId) && !this.holds(this.selectPlanId, relic.id)) return false;
    return canPay(DataCache.tables.TbHalidomUpGrade.get(level)?.itemData);
  }

  checkRed(): void {
    const { owned } = this;
    // The price of the next find depends on how many relics are owned: with 4 of them, row 4 is
    // read. No row means no price, and canPay then says no.
    const canFind = canPay(DataCache.tables.TbHalidomDraw.get(this.getHalidomCount())?.itemData);
    const canStrengthen = owned.some((relic) => this.checkStrengthen(relic, this.getHalidomLv(relic.id), true));
    const canEquip = owned.some((relic) => this.checkEquip(relic));
    setDot(RedDef.Red_Halidom_Equip, canEquip);
    setDot(RedDef.Red_Halidom_Strengthen, canStrengthen);
    // Finding is the one action whose dot also waits for the function to be open.
    setDot(
      RedDef.Red_Halidom_Find,
      canFind && FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.HALIDOM_SYS),
    );
  }

  // Requests

  onHalidomInfoReq(onOk?: OnOk<HalidomInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(HalidomService.halidomInfo(), onOk, onErr);
  }

  onHalidomChangePlanReq(planId: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    const use = (): void => {
      if (!this.info) return;
      // As after each info. The panel, if it is still open, then takes the model back to the plan that it shows.
      this.info.curPlan = this.shownPlanId = planId;
      // A plan missing from the map gets empty slots, so that relics can be put into it at once.
      if (!this.planOf(planId)) this.info.planMap?.set(planId, emptyPlan(planId));
      this.changed();
    };
    ServerService.reqUnique(HalidomService.changePlan({ value: planId }), whenTrue(use, onOk), onErr);
  }

  onHalidomRenamePlanReq(planId: number, name: string, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    const rename = (): void => {
      const plan = this.planOf(planId);
      if (plan) plan.planName = name;
    };
    ServerService.reqUnique(HalidomService.renamePlan({ planId, name }), whenTrue(rename, onOk), onErr);
  }

  onFindHalidomReq(id: number, count: number, onOk?: OnOk<HalidomInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(HalidomService.findHalidom({ id, count }), onOk, onErr);
  }

  /** Into the plan that is shown now, whichever is shown when the answer comes. */
  onPutOnHalidomReq(id: number, slot: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    // Taken before the request goes out, because the player may turn to another plan while
    // waiting.
    const planId = this.selectPlanId;
    const answered = (answer: BoolValue): void => {
      // Looked up only now, since a full info that arrived in the meantime would have replaced the
      // plan objects.
      const slots = this.planOf(planId)?.halidomConfigId;
      if (answer.value && slots) slots[slot] = id;
      // Runs after a refusal too. The slots are then unchanged, and the listeners simply draw the
      // same state again.
      this.changed();
      onOk?.(answer);
    };
    ServerService.reqUnique(HalidomService.putOnHalidom({ id, planId }), answered, onErr);
  }

  onUpHalidomReq(id: number, itemId: number, count: number, onOk?: OnOk<HalidomElementResult>, onErr?: OnError): void {
    ServerService.reqUnique(HalidomService.upHalidom({ id, prop: { id: itemId, count } }), onOk, onErr);
  }

  // Answers

  onHalidomInfoRet(info: HalidomInfoResult | undefined): void {
    if (hasBody(info)) this.halidomInfoResult = info;
  }

  onFindHalidomRet(info: HalidomInfoResult): void {
    if (!hasBody(info)) return;
    // Must run before the info is replaced, as owns reads the old one. With 3 and 7 owned and 3, 7
    // and 9 in the answer, 9 is reported. Of several new relics the highest id wins, and none
    // gives 0.
    const found = Math.max(0, ...[...(info.hasHalidomMap?.keys() ?? [])].filter((id) => !this.owns(id)));
    this.halidomInfoResult = info;
    // Comes after the setter, so a listener that looks the relic up already finds it owned.
    vemo.message.dispatchEvent(GameEvent.HalidomFindSuccess, found);
  }

  onUpHalidomRet(relic: HalidomElementResult): void {
    // An answer without a relic id would otherwise be stored under a key that belongs to no relic.
    if (!relic.cfgId) return;
    this.info?.hasHalidomMap?.set(relic.cfgId, relic);
    this.changed();
  }

  /**
   * The dots come first, so that a window redrawn by the event sees them up to date.
   */
  private changed(): void {
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.HalidomInfoUpdate);
  }
}

/** An answer without a body must not take the player's relics away. */
const hasBody = (info: HalidomInfoResult | undefined): boolean =>
  !!(info?.curPlan || info?.planMap?.size || info?.hasHalidomMap?.size);

// Runs on import, so the module has to be loaded before models.HalidomModel is used.
registerModel(HalidomModel);

/**
 * Adds the model to the type of the shared models object, which lets other files reach it by name
 * with full typing.
 */
declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    HalidomModel: HalidomModel;
  }
}
/**
 * The payload is the id of the found relic, or 0 if the answer held no new one.
 */
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.HalidomFindSuccess]: number;
  }
}
