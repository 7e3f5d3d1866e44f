import type { HomeInstitute, HomeInstituteUpgrade } from "../../config/records/home.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { DownTimer } from "../../framework/time/DownTimer.ts";
import {
  BaseModel,
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  GeneralItemId,
  type OnError,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  ServerService,
  say,
  setDot,
  texts,
  vemo,
} from "../../game/kit.ts";
import type {
  BoolValue,
  HomeInstituteItemDto,
  HomeInstituteResult,
  HomeInstituteUpgradeResult,
  PropResult,
} from "../../net/messages/index.ts";
import { HomeInstituteService } from "./HomeInstituteService.ts";

type OnResult = OnOk<HomeInstituteUpgradeResult>;

const nodes = (): readonly HomeInstitute[] => DataCache.tables.TbHomeInstitute.getDataList();

/**
 * The research tree's levels and the one research that runs. That ends by its countdown, by an answer or by a push, in any
 * order, and also while no window is open.
 */
export class InstituteModel extends BaseModel {
  readonly itemDic = new Dictionary<number, HomeInstituteItemDto>();
  /** What the research does for other features, by effect. */
  readonly additionDic = new Dictionary<number, number>();
  readonly downTimer = new DownTimer();
  /** The running step; 0 for none. */
  upgradeCfgId = 0;
  upgradeBeginTime = 0;
  /** All milliseconds that were taken off the running research so far. */
  skipTime = 0;
  adCount = 0;
  familyAssistId: string | undefined;
  /** Of the last scan: the first node that is open and has a step left, and the first that could be started now. */
  firstUnlockCfg: HomeInstitute | null = null;
  curRedCfg: HomeInstitute | null = null;

  private runningId = 0;
  private selectedId: number | undefined;
  /** The research that the countdown runs for, and the last after whose end the server was asked. */
  private counted = "";
  private askedAfter = "";

  get upgradeId(): number {
    return this.runningId;
  }
  set upgradeId(nodeId: number) {
    this.runningId = nodeId;
    this.CheckRed();
  }

  get selectItemId(): number {
    return this.selectedId ?? nodes()[0]?.id ?? 0;
  }
  set selectItemId(nodeId: number) {
    this.selectedId = nodeId;
    vemo.message.dispatchEvent(GameEvent.HomeInstituteChangeSelect, nodeId);
  }

  get isUpgrading(): boolean {
    return this.upgradeCfgId !== 0;
  }

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.FunctionOpenChanged, () => this.CheckRed());
    this.catchUpBy(() => this.infoReq());
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, (_event, push) => {
      if (push?.newData?.has(GeneralItemId.FOSSIL)) this.CheckRed();
    });
  }

  override Dispose(): void {
    super.Dispose();
    this.downTimer.cancel();
  }

  // The tree

  levelOf(nodeId: number): number {
    return this.itemDic.Get(nodeId)?.level ?? 0;
  }
  getValueById(effectId: number): number | undefined {
    return this.additionDic.Get(effectId);
  }
  checkUpgrading(): boolean {
    return this.upgradeId !== 0 && this.isUpgrading;
  }
  checkUnlock({ froms }: HomeInstitute): boolean {
    return froms.every(({ id, lv }) => this.itemDic.Has(id) && this.levelOf(id) >= lv);
  }

  /** Names every prerequisite, met or not. */
  getUnlockTip({ froms }: HomeInstitute): string {
    const nameOf = (id: number): string => texts.get(DataCache.tables.TbHomeInstitute.get(id)?.nameId ?? 0);
    return froms.length === 0
      ? ""
      : say("%s解锁", froms.map(({ id, lv }) => say("%s达到%s级", nameOf(id), lv)).join(",\n"));
  }

  getUpgradeCfgByCfgIdAndLevel(nodeId: number, level: number): HomeInstituteUpgrade | null {
    const steps = DataCache.tables.TbHomeInstituteUpgrade.getDataList();
    return steps.find(({ cfgId, lv }) => cfgId === nodeId && lv === level) ?? null;
  }
  nextStepOf(nodeId: number): HomeInstituteUpgrade | null {
    return this.getUpgradeCfgByCfgIdAndLevel(nodeId, this.levelOf(nodeId));
  }

  checkItemCanUpgrade(stepId: number): boolean {
    const cost = DataCache.tables.TbHomeInstituteUpgrade.get(stepId)?.item;
    return !cost || PlayerHelper.canPay(cost);
  }

  canStart(node: HomeInstitute): boolean {
    if (this.checkUpgrading() || !this.checkUnlock(node)) return false;
    const step = this.nextStepOf(node.id);
    return step !== null && this.checkItemCanUpgrade(step.id);
  }

  checkAllItemCanUpgrade(): boolean {
    const open = nodes().filter((node) => this.checkUnlock(node) && this.nextStepOf(node.id));
    this.firstUnlockCfg = open[0] ?? null;
    this.curRedCfg = open.find((node) => this.canStart(node)) ?? null;
    return this.curRedCfg !== null;
  }

  /** Both dots say the same. The scan comes first: the window needs its results also while the function is closed. */
  CheckRed(): void {
    const lit =
      this.checkAllItemCanUpgrade() && FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.HOME_INSTITUTE);
    for (const key of [RedDef.Home_Institute_Item, RedDef.Home_Institute_Btn]) {
      setDot(key, lit);
    }
    // The dots tell only of their own changes; levels and fossils change more often.
    vemo.message.dispatchEvent(GameEvent.HomeInstituteUpdate);
  }

  // Requests

  infoReq(onOk?: OnOk<HomeInstituteResult>, onErr?: OnError): void {
    ServerService.reqUnique(HomeInstituteService.info(), onOk, onErr);
  }
  upgradeReq(nodeId: number, onOk?: OnOk<BoolValue>, onErr?: OnError): void {
    ServerService.reqUnique(HomeInstituteService.upgrade({ value: nodeId }), onOk, onErr);
  }

  /** The research runs from the answer on, so that a start which the gate or the server refuses leaves nothing behind. */
  upgradeNewReq(nodeId: number, onOk?: OnResult, onErr?: OnError): void {
    const step = this.nextStepOf(nodeId);
    if (!step) return;
    const started = (result: HomeInstituteUpgradeResult): void => {
      this.upgradeCfgId = step.id;
      this.upgradeId = nodeId;
      this.startDownTimer();
      onOk?.(result);
    };
    ServerService.reqUnique(HomeInstituteService.upgradeNew({ value: nodeId }), started, onErr);
  }

  speedUpItemReq(count: number, onOk?: OnResult, onErr?: OnError): void {
    ServerService.reqUnique(HomeInstituteService.speedUpItem({ value: count }), this.following(onOk), onErr);
  }
  speedUpPropReq(list: PropResult[], onOk?: OnResult, onErr?: OnError): void {
    ServerService.reqUnique(HomeInstituteService.speedUpProp({ list }), this.following(onOk), onErr);
  }

  private following(onOk?: OnResult) {
    return (result: HomeInstituteUpgradeResult): void => {
      this.followSpeedUp(result);
      onOk?.(result);
    };
  }

  // Answers

  infoRet(info: HomeInstituteResult | undefined): void {
    this.itemDic.Clear();
    for (const { id } of nodes()) this.itemDic.Set(id, { id, level: 0 });
    if (!info) return;
    for (const [id, node] of info.itemMap ?? []) this.itemDic.Set(id, node);
    for (const [effect, value] of info.additionMap ?? []) this.additionDic.Set(effect, value);
    this.familyAssistId = info.familyAssistId;
    this.upgradeBeginTime = Number(info.upgradeBeginTime ?? 0);
    this.upgradeCfgId = info.upgradeCfgId ?? 0;
    this.skipTime = Number(info.skipTime ?? 0);
    this.adCount = info.adCount ?? 0;
    this.upgradeId = info.upgradeId ?? 0;
    this.startDownTimer();
  }

  updateUpgradeInfo({ skipTime, upgradeBeginTime }: HomeInstituteUpgradeResult): void {
    if (skipTime !== undefined) this.skipTime = Number(skipTime);
    if (upgradeBeginTime !== undefined) this.upgradeBeginTime = Number(upgradeBeginTime);
  }

  speedUpAdRet(result: HomeInstituteUpgradeResult): void {
    this.updateUpgradeInfo(result);
    vemo.message.dispatchEvent(GameEvent.HomeInstituteAd, result);
    // The family helps while the window is closed, too.
    this.followSpeedUp(result);
  }

  /** Ends the countdown or moves its end, as the message says. After the countdown's own end, the message's level holds. */
  private followSpeedUp({ id = 0, level = 0 }: HomeInstituteUpgradeResult): void {
    if (id !== 0 && level > 0) {
      this.downTimer.onComplete();
      this.changeData_upgradeFinish(id, level);
    } else this.startDownTimer();
    this.CheckRed();
  }

  // The running research

  /** Brings the countdown in line with the state: it stops, moves its end, or begins anew for another research. */
  startDownTimer(): void {
    const { downTimer, skipTime, upgradeBeginTime } = this;
    const step = DataCache.tables.TbHomeInstituteUpgrade.get(this.upgradeCfgId);
    if (!step) return downTimer.cancel();
    const research = `${step.id}@${upgradeBeginTime}`;
    const tell = (): void =>
      vemo.message.dispatchEvent(GameEvent.HomeInstituteUpgradeStep, downTimer.formatResidualTime);
    if (downTimer.isRunning && research === this.counted) {
      downTimer.subTime(skipTime);
      if (downTimer.isRunning) tell();
      return;
    }
    this.counted = research;
    downTimer.startTimer("HomeInstituteUpgrade", upgradeBeginTime, 60 * step.time, skipTime, tell, () =>
      this.changeData_upgradeFinish(),
    );
  }

  /** Without a level from the server, the running step's node gains one. */
  changeData_upgradeFinish(id = 0, level = 0): void {
    const { TbHomeInstitute, TbHomeInstituteUpgrade } = DataCache.tables;
    const isTold = id !== 0 && level !== 0;
    const node = TbHomeInstitute.get(TbHomeInstituteUpgrade.get(this.upgradeCfgId)?.cfgId ?? 0);
    if (isTold) this.itemDic.Set(id, { id, level });
    else if (node)
      this.itemDic.Set(node.id, { id: node.id, level: Math.min(this.levelOf(node.id) + 1, node.levelLimit) });
    this.upgradeBeginTime = this.upgradeCfgId = this.skipTime = this.adCount = 0;
    this.upgradeId = 0;
    vemo.message.dispatchEvent(GameEvent.HomeInstituteUpgradeFinish);
    // A server whose clock lags still calls the research running; asking again at every such answer would never end.
    if (!isTold && this.askedAfter === this.counted) return;
    this.askedAfter = this.counted;
    this.infoReq();
  }
}

registerModel(InstituteModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    InstituteModel: InstituteModel;
  }
}
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.HomeInstituteChangeSelect]: number;
    [GameEvent.HomeInstituteUpgradeStep]: string;
    [GameEvent.HomeInstituteAd]: HomeInstituteUpgradeResult;
  }
}
