/*
 * Keeps what the server has told about the player's mounts, and answers what pages and red dots
 * ask about it. Requests go out through MountService, which hands the answers back to the methods
 * ending in Ret; these change the stored info and then check dots or dispatch events. Until the
 * info has arrived, the stage and the empower levels read as 0 and checkRed changes nothing.
 * Questions about the stars of senior mounts go on to MountSeniorModel.
 */
import { AppearanceEnum } from "../../../config/openEnums.ts";
import type { MountUpgrade } from "../../../config/records/mounts.ts";
import {
  DataCache,
  FunctionOpenEnum as Feature,
  FunctionManager,
  GameEvent,
  models,
  type OnError,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import type {
  MountEmpowerResult,
  MountInfoResult,
  MountRefitItemResult,
  MountSeniorInfoResult,
  MountUpgradeInfoResult,
} from "../../../net/messages/mounts.ts";
import { RiddenGearModel, type SeniorInfo } from "../shared/RiddenGearModel.ts";
import { MountType } from "./MountSeniorModel.ts";
import { MountService } from "./MountService.ts";

/**
 * The values count on from 1, so refit is 4. A name put in between would shift those after it.
 */
export enum mountViewType {
  smith = 1,
  empower,
  senior,
  refit,
}

/**
 * The literal types let the empower page build label names such as attr2LvLabel and still have
 * them checked by the compiler.
 */
export const EMPOWER_FIELDS = [1, 2, 3] as const;

/** The player's mounts. The normal ones share one stage and star, all share the empower fields, and each has its own refit. */
export class MountModel extends RiddenGearModel<MountInfoResult, MountUpgradeInfoResult> {
  readonly skillCommands = {
    use: ProtoCmdData.CMD_14_11,
    cancel: ProtoCmdData.CMD_14_12,
    push: ProtoCmdData.CMD_14_51,
    event: GameEvent.MountUseSkillUpdate,
  };
  protected readonly redKeys = [
    RedDef.Mount_EmpowerOneKey,
    RedDef.Mount_SmithOneKey,
    RedDef.Mount_Unlock,
    RedDef.Mount_Upgrade,
  ];

  protected get service(): typeof MountService {
    return MountService;
  }

  get seniors(): Map<number, SeniorInfo> | undefined {
    return this.info?.hasSeniorMountMap;
  }

  get stage(): number {
    return this.info?.upgradeInfo?.stage ?? 0;
  }

  /** The step on which the normal mounts stand. */
  get upgradeRow(): MountUpgrade | undefined {
    return DataCache.tables.TbMountUpgrade.get(this.info?.upgradeInfo?.upgradeCfgId ?? 0);
  }

  /**
   * Levels 3, 2 and 2 give 7. The empower page uses this sum as the key to the success rates.
   */
  get totalEmpowerLevel(): number {
    return EMPOWER_FIELDS.reduce((sum, fieldId) => sum + this.getEmpowerFieldInfo(fieldId).level, 0);
  }

  get isFullyEmpowered(): boolean {
    // Levels are counted from 0, so 11 rows make 10 the top level, and the three fields are full
    // at a total of 30.
    const topLevel = DataCache.tables.TbMountEmpower.getDataList().length - 1;
    return this.totalEmpowerLevel >= EMPOWER_FIELDS.length * topLevel;
  }

  checkUnlock(mountId: number): boolean {
    const row = DataCache.tables.TbMount.get(mountId);
    if (!row) return false;
    // A normal mount with unlockStage 3 is the player's from stage 3 on. A senior mount needs an
    // entry of its own in the server's map.
    return row.type === MountType.NORMAL ? row.unlockStage <= this.stage : (this.seniors?.has(mountId) ?? false);
  }

  checkIsSeniorMount(mountId: number): boolean {
    return DataCache.tables.TbMount.get(mountId)?.type === MountType.SENIOR;
  }

  checkIsLockAndCanUnlock(mountId: number): boolean {
    return models.MountSeniorModel.checkCanUnlock(mountId);
  }

  getSeniorMountInfo(id: number): MountSeniorInfoResult {
    // A senior mount without an entry gets a record with star 0 and the quality from its row, or 1
    // if there is no row, so callers needn't test for ownership first. This record isn't stored.
    return this.seniors?.get(id) ?? { id, quality: DataCache.tables.TbMount.get(id)?.quality ?? 1, star: 0 };
  }

  getEmpowerFieldInfo(fieldId: number): { readonly fieldId: number; readonly level: number } {
    return { fieldId, level: this.info?.empowerFieldMap?.get(fieldId)?.level ?? 0 };
  }

  /**
   * Without info there is no map to write to, and the level is dropped.
   */
  setEmpowerFieldInfo(fieldId: number, level: number): void {
    this.info?.empowerFieldMap?.set(fieldId, { fieldId, level });
    this.checkRed(RedDef.Mount_EmpowerOneKey);
  }

  /** A mount that was never refitted is at the first level. */
  refitOf(mountId: number): { readonly level: number; readonly exp: number } {
    const record = this.info?.refitItemMap?.get(mountId);
    // The level uses || rather than ??, so that a stored 0 counts as level 1 too.
    return { level: record?.level || 1, exp: record?.exp ?? 0 };
  }

  empowerReq(onOk?: OnOk<MountEmpowerResult>, onErr?: OnError): void {
    ServerService.reqUnique(MountService.empower(), onOk, onErr);
  }

  empowerOneKeyReq(onOk?: OnOk<MountEmpowerResult>, onErr?: OnError): void {
    ServerService.reqUnique(MountService.empowerOneKey(), onOk, onErr);
  }

  reftiReq(values: [mountId: number, guides: number], onOk?: OnOk<MountRefitItemResult>, onErr?: OnError): void {
    ServerService.reqUnique(MountService.refit({ values }), onOk, onErr);
  }

  override infoRet(info: MountInfoResult | undefined): void {
    const empty = { hasSeniorMountMap: new Map(), empowerFieldMap: new Map(), refitItemMap: new Map() };
    // Maps that the answer leaves out become empty ones; without them the later set calls would be
    // skipped silently. The info is spread last, so whatever it carries wins over these defaults.
    super.infoRet(info && { ...empty, empowerFailCount: 0, ...info });
  }

  /** Of the single and the one-key request alike. A failed attempt names no field. */
  empowerRet({ failCount = 0, fieldId, level }: MountEmpowerResult): void {
    // An answer without a count puts it back to 0, and with it the chance to its base rate.
    if (this.info) this.info.empowerFailCount = failCount;
    // The dot is checked on either path, since setEmpowerFieldInfo does it for a success.
    if (fieldId && level) this.setEmpowerFieldInfo(fieldId, level);
    else this.checkRed(RedDef.Mount_EmpowerOneKey);
  }

  refitRet(item: MountRefitItemResult): void {
    // The record is replaced as a whole, not merged. The refit page redraws on the event below.
    this.info?.refitItemMap?.set(item.id ?? 0, item);
    vemo.message.dispatchEvent(GameEvent.MountRefitInfoUpdate);
  }

  /** The server has given the first mount, and the hero sits on it already. */
  functionUnlock(): void {
    // The ride is announced in the callback, because listeners are given currId, which has to be
    // up to date by then.
    this.infoReq(() => this.announceRide());
  }

  changeData_CurrId(mountId: number): void {
    // An id that is current already ends here, so listeners aren't told of a change that didn't
    // happen.
    if (!this.info || this.currId === mountId) return;
    this.info.curId = mountId;
    this.announceRide();
  }

  checkCanSmithOneKey(): boolean {
    return canSpend(Feature.MOUNT_UPGRADE, this.upgradeRow?.upgradeItem);
  }

  checkCanEmpowerOneKey(): boolean {
    // The item is read from the first row of the table, whatever levels the fields have reached.
    const [first] = DataCache.tables.TbMountEmpower.getDataList();
    return !this.isFullyEmpowered && canSpend(Feature.MOUNT_EMPOWER, first?.upgradeItem);
  }

  /**
   * Sets the two one-key dots itself and passes other keys to MountSeniorModel.
   */
  checkRed(key: string): void {
    if (!this.info) return;
    if (key === RedDef.Mount_SmithOneKey) setDot(key, this.checkCanSmithOneKey());
    else if (key === RedDef.Mount_EmpowerOneKey) setDot(key, this.checkCanEmpowerOneKey());
    else models.MountSeniorModel.checkRed(key);
  }

  protected rideChanged(mountId: number): void {
    this.changeData_CurrId(mountId);
  }

  protected passivesOf(mountId: number): readonly number[] | undefined {
    return DataCache.tables.TbMount.get(mountId)?.equipPassives;
  }

  protected announceRide(): void {
    vemo.message.dispatchEvent(GameEvent.MountRideChange, this.currId);
    vemo.message.dispatchEvent(GameEvent.AppearanceWearSuccess, AppearanceEnum.FOUNDATION);
  }
}

/**
 * A missing cost gives false, which keeps the smithing dot off on a step that has no upgrade item.
 * The feature must be open as well. Just the item's id is passed on, not an amount.
 */
const canSpend = (gate: Feature, cost: { readonly itemId: number } | null | undefined): boolean =>
  !!cost && FunctionManager.instance.checkFunctionOpen(gate) && PlayerHelper.checkEnough(cost.itemId);

registerModel(MountModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    MountModel: MountModel;
  }
}
