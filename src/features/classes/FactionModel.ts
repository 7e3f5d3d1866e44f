import { RunePartEnum } from "../../config/openEnums.ts";
import type { Faction } from "../../config/records/classes.ts";
import type { ActiveSkill } from "../../config/records/skills.ts";
import {
  BaseModel,
  byKey,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  globalParam,
  type ItemAmount,
  models,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  texts,
  vemo,
} from "../../game/kit.ts";
import type { FactionInfo, RuneInfo } from "../../net/messages/appearance.ts";
import type { BoolValue } from "../../net/messages/envelope.ts";
import { FactionService } from "./FactionService.ts";
import { AWAKENED_STAGE, FactionState, isTransferDue, stepOf } from "./FactionState.ts";
import { openTransfer } from "./takeStep.ts";

const RAISE_TITLE = 900000977;

const runeParts = Object.values(RunePartEnum).filter(
  (part): part is RunePartEnum => typeof part === "number" && part !== RunePartEnum.NONE,
);

/** By a title's `upgradeType`. */
const waysOut = [FactionState.Evolution, FactionState.Transfer, FactionState.Awaken];

/** The hero's class and runes, and which step class and title together allow next. */
export class FactionModel extends BaseModel {
  factionInfo: FactionInfo | undefined;
  factionSkillIsOpen = false;

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkRed);
    this.RegisterMessageListener(GameEvent.TitleUpdate, this.checkRed);
    this.RegisterMessageListener(GameEvent.TitleInfoPush, () => {
      if (isTransferDue(this.getFactionState())) openTransfer();
    });
    this.catchUpBy(() => this.catchUp(), { daily: false });
  }

  // The class

  get faction(): Faction | undefined {
    return DataCache.tables.TbFaction.get(this.getFactionId());
  }
  getFactionId(): number {
    return this.factionInfo?.factionId ?? 0;
  }
  getFactionName(): string {
    return this.faction ? texts.get(this.faction.nameId) : "";
  }
  getPassiveSkillList(): readonly number[] {
    return this.faction?.passiveSkills ?? [];
  }
  getPlayerFactionSkillId(): number {
    const skillId = this.faction?.activeSkills[0] ?? 0;
    if (!skillId) vemo.log.logModel2(this.getFactionId(), "获取职业技能Id失败,职业:");
    return skillId;
  }
  getPlayerFactionSkill(): ActiveSkill | undefined {
    return DataCache.tables.TbActiveSkill.get(this.getPlayerFactionSkillId());
  }

  /** The classes through which the hero has come, with the present one, by id. */
  getFactionList(): Faction[] {
    return this.getFromPath(this.getFactionId()).sort((a, b) => a.id - b.id);
  }
  /** From that class up to the root. */
  getFromPath(id: number): Faction[] {
    const row = DataCache.tables.TbFaction.get(id);
    return row ? [row, ...this.getFromPath(row.fromIds[0] ?? 0)] : [];
  }

  /** A class that is behind its title catches up first, however far that title's own work is. */
  getFactionState(): FactionState {
    const { faction } = this;
    const { title } = models.TitleModel;
    if (!faction || !title) return FactionState.NONE;
    if (faction.awakenId < title.awakenId)
      return faction.awakenId === AWAKENED_STAGE - 1
        ? FactionState.Awaken_No_Conditions
        : FactionState.Transfer_No_Conditions;
    if (!models.TitleModel.checkMissionAndUpgradeFinish()) return FactionState.Mission;
    return waysOut[title.upgradeType] ?? FactionState.NONE;
  }

  getFactionStateBtnStr(inTitleWindow = false): string {
    const state = this.getFactionState();
    return texts.get(state === FactionState.Mission && !inTitleWindow ? RAISE_TITLE : stepOf(state).name);
  }

  onTransferReq(factionId: number, onOk?: OnOk<FactionInfo>): void {
    ServerService.reqUnique(FactionService.transfer({ value: factionId }), onOk);
  }
  onResetReq(onOk?: OnOk<FactionInfo>): void {
    ServerService.reqUnique(FactionService.reset(), onOk);
  }

  onFactionInfo(info: FactionInfo | undefined): void {
    this.factionInfo = info && { ...info, runeMap: info.runeMap ?? new Map() };
    vemo.log.logModel2(info, "职业 - 头衔 - 职业信息：");
    this.changed();
  }

  /** Also the answer to a reset. */
  onTransferRet(info: FactionInfo): void {
    this.onFactionInfo(info);
    this.announceClass();
  }

  /** A jump past the opening level, such as a login, opens the skill without any event. */
  checkFactionSkillOpen(level: number): void {
    const wasOpen = this.factionSkillIsOpen;
    const { factionSkillOpenLv } = globalParam();
    this.factionSkillIsOpen = level >= factionSkillOpenLv;
    if (wasOpen || level !== factionSkillOpenLv) return;
    vemo.message.dispatchEvent(GameEvent.FactionSkillOpen);
    vemo.message.dispatchEvent(GameEvent.FactionSkillOpenAfter);
  }

  // Runes

  get runeUnlockConsume(): ItemAmount {
    return globalParam().runeUnlockConsume;
  }
  /** What one unlock item turns into, when there is nothing left to unlock. */
  get runeConvert(): ItemAmount {
    return globalParam().runeConvert;
  }
  get runeMaxLv(): number {
    return DataCache.tables.TbRuneUpgrade.getDataList().length;
  }

  /** Nothing while the part is locked. */
  runeOf(part: RunePartEnum): RuneInfo | undefined {
    return this.factionInfo?.runeMap?.get(part);
  }
  checkRuneOpenAll(): boolean {
    return (this.factionInfo?.runeMap?.size ?? 0) >= runeParts.length;
  }
  /** The highest of those that can still be raised; of equals, the one of the smaller part. */
  getMaxLvRune(): RuneInfo | undefined {
    return byKey(this.factionInfo?.runeMap)
      .map(([, rune]) => rune)
      .filter(({ level = 0 }) => level < this.runeMaxLv)
      .sort((a, b) => (b.level ?? 0) - (a.level ?? 0))[0];
  }

  /** The server picks the part. */
  onUnlockRuneReq(onOk?: OnOk<RuneInfo>): void {
    ServerService.reqUnique(FactionService.unlockRune(), onOk);
  }
  onUpgradeRuneReq(part: RunePartEnum, count = 1, onOk?: OnOk<RuneInfo>): void {
    ServerService.reqUnique(FactionService.upgradeRune({ values: [part, count] }), onOk);
  }
  onConvertRuneReq(count: number, onOk?: OnOk<BoolValue>): void {
    ServerService.reqUnique(FactionService.convertRune({ value: count }), onOk);
  }

  onRuneRet(rune: RuneInfo): void {
    this.factionInfo?.runeMap?.set(rune.part ?? 0, rune);
    this.changed();
  }
  onConvertRuneRet(converted = false): void {
    if (!converted) return;
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.FactionConvertRuneSuccess);
  }

  /** Runes only call for attention while the awakening waits for them. */
  checkRed(): void {
    const isDue =
      this.getFactionState() === FactionState.Awaken_No_Conditions &&
      FunctionManager.instance.IsOpen(FunctionOpenEnum.FACTION_RUNE);
    const hasAll = this.checkRuneOpenAll();
    const owns = (count?: number): boolean =>
      PlayerHelper.checkEnough(this.runeUnlockConsume.itemId, count ?? this.runeUnlockConsume.itemCount);
    setDot(RedDef.Red_Faction_Rune_Upgrade, isDue && this.canRaiseBestRune());
    setDot(RedDef.Red_Faction_Rune_Awake, isDue && !hasAll && owns());
    setDot(RedDef.Red_Faction_Rune_Transform, isDue && hasAll && owns(1));
  }

  private canRaiseBestRune(): boolean {
    const { TbRune, TbRuneUpgrade } = DataCache.tables;
    const { runeId = 0, level = 0 } = this.getMaxLvRune() ?? {};
    const [rune, need = 0] = [TbRune.get(runeId), TbRuneUpgrade.get(level)?.needCount];
    return rune !== undefined && need > 0 && PlayerHelper.checkEnough(rune.upgradeItem, need);
  }

  /** A transfer whose answer was lost with the connection would be refused from then on. */
  private catchUp(): void {
    const before = this.getFactionId();
    const onOk = (): void => {
      if (this.getFactionId() !== before) this.announceClass();
    };
    ServerService.reqUnique(FactionService.factionInfo(), onOk);
  }

  /** The battle hears last, when windows and skill bar have the new class. */
  private announceClass(): void {
    vemo.message.dispatchEvent(GameEvent.FactionIdUpdate, this.getFactionId());
    vemo.message.dispatchEvent(GameEvent.FactionIdUpdateAfter, this.getFactionId());
  }

  private changed(): void {
    this.checkRed();
    vemo.message.dispatchEvent(GameEvent.FactionInfoUpdate);
  }
}

registerModel(FactionModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    FactionModel: FactionModel;
  }
}
