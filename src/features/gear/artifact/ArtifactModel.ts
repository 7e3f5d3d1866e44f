/*
 * Keeps the artifact state sent by the server and answers what pages and red dots ask of it. Info,
 * upgrade and unlock answers come in through ArtifactService's apply hooks; wear, take-off and
 * star answers are written into the state by the request methods here. A changed element or worn
 * id is announced with ArtifactChange, on which pages redraw. A plain info answer refreshes only
 * the dots, so whoever needs more passes a callback.
 */
import { ArtifactType } from "../../../config/openEnums.ts";
import type { Artifact } from "../../../config/records/artifacts.ts";
import {
  DataCache,
  GameEvent,
  type OnOk,
  PlayerHelper,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
  whenTrue,
} from "../../../game/kit.ts";
import { ProtoCmdData } from "../../../net/commands/names.ts";
import type { ArtifactElementResult, ArtifactInfoResult } from "../../../net/messages/artifacts.ts";
import type { BoolValue, IntValue } from "../../../net/messages/envelope.ts";
import { SkillLendingModel } from "../shared/SkillLendingModel.ts";
import { StarRules } from "../shared/StarRules.ts";
import { ArtifactService } from "./ArtifactService.ts";

/** The general artifact, which everybody owns and levels, and the senior ones. The worn one replaces weapon and bullet. */
export class ArtifactModel extends SkillLendingModel {
  /** Missing until the server has sent it. */
  artifactInfo: ArtifactInfoResult | undefined;

  readonly skillCommands = {
    use: ProtoCmdData.CMD_15_7,
    cancel: ProtoCmdData.CMD_15_8,
    push: ProtoCmdData.CMD_15_50,
    event: GameEvent.ArtifactUseSkillUpdate,
  };

  /**
   * The rules get functions, not values, so rows and owned elements can be read at the moment of
   * asking, after the server has replaced them.
   */
  readonly stars = new StarRules<Artifact>({
    rows: () => this.seniorArtifactCfgList,
    costs: () => DataCache.tables.TbArtifactUpStar,
    fragmentOf: (row) => row.itemStarCondition,
    owned: (id) => this.elementOf(id),
  });

  /**
   * If several rows weren't ADVANCED, the last would count. Callers must bear undefined, and turn
   * it into id 0.
   */
  get generalArtifactCfg(): Artifact | undefined {
    return DataCache.tables.TbArtifact.getDataList().findLast(({ type }) => type !== ArtifactType.ADVANCED);
  }

  get seniorArtifactCfgList(): Artifact[] {
    return DataCache.tables.TbArtifact.getDataList().filter(({ type }) => type === ArtifactType.ADVANCED);
  }

  get generalElement(): ArtifactElementResult | undefined {
    return this.elementOf(this.generalArtifactCfg?.id ?? 0);
  }

  protected get skillChoice(): ArtifactInfoResult | undefined {
    return this.artifactInfo;
  }

  /**
   * What the backpack holds decides whether a level can be paid, so the dots are worked out again
   * with each change.
   */
  override AddMessageListener(): void {
    super.AddMessageListener();
    this.RegisterMessageListener(GameEvent.BackpackDataUpdate, this.checkRed);
  }

  getArtifactId(): number {
    return this.artifactInfo?.wearId ?? 0;
  }

  getArtifactStar(id: number): number {
    return this.stars.starOf(id);
  }

  /**
   * Needs both an owned element and a table row; a missing level counts as 0. With an
   * unlockCondition of 5, level 4 gives false and level 5 true.
   */
  checkUnlock(id: number): boolean {
    const element = this.elementOf(id);
    const row = DataCache.tables.TbArtifact.get(id);
    return !!element && !!row && (element.level ?? 0) >= row.unlockCondition;
  }

  onInfoReq(onDone?: OnOk<ArtifactInfoResult>): void {
    ServerService.reqUnique(ArtifactService.info(), onDone);
  }

  /**
   * Unlike onInfoReq this also announces, because onInfoRet by itself sends no event.
   */
  protected reload(): void {
    ServerService.reqUnique(ArtifactService.info(), () => this.announce());
  }

  /**
   * Works on a copy of the answer and fills in an empty map where none was sent. Without the map,
   * onElementRet would silently drop a first unlocked artifact. An undefined answer clears the
   * state.
   */
  onInfoRet(info: ArtifactInfoResult | undefined): void {
    this.artifactInfo = info && { ...info, hasArtifact: info.hasArtifact ?? new Map() };
    this.checkRed();
  }

  onWearReq(id: number, onDone?: OnOk<IntValue>): void {
    ServerService.reqUnique(ArtifactService.wear({ value: id }), (answer) => {
      this.wear(id);
      onDone?.(answer);
    });
  }

  /**
   * The answer is a BoolValue, so the change goes through whenTrue instead of following directly
   * as in onWearReq. Id 0 stands for nothing worn.
   */
  onUnWearReq(id: number, onDone?: OnOk<BoolValue>): void {
    const takeOff = (): void => this.wear(0);
    ServerService.reqUnique(ArtifactService.unWear({ value: id }), whenTrue(takeOff, onDone));
  }

  onUpgradeReq(artifactId: number, itemId: number, count: number, onDone?: OnOk<ArtifactElementResult>): void {
    ServerService.reqUnique(ArtifactService.upgrade({ artifactId, propParam: { id: itemId, count } }), onDone);
  }

  onUnlockReq(id: number, onDone?: OnOk<ArtifactElementResult>): void {
    ServerService.reqUnique(ArtifactService.unlock({ value: id }), onDone);
  }

  onUpStarReq(id: number, onDone?: OnOk<BoolValue>): void {
    // The star is counted when the answer is handled, not when the request is sent: a star of 2 is
    // stored as 3. cfgId is set explicitly, since onElementRet stores nothing without it.
    const addStar = (): void =>
      this.onElementRet({ ...this.elementOf(id), cfgId: id, star: this.getArtifactStar(id) + 1 });
    ServerService.reqUnique(ArtifactService.upStar({ value: id }), whenTrue(addStar, onDone));
  }

  onElementRet(element: ArtifactElementResult): void {
    if (element.cfgId) this.artifactInfo?.hasArtifact?.set(element.cfgId, element);
    this.checkRed();
    this.announce();
  }

  /** The dot wants a level's whole cost, whatever is paid of it. Neither dot asks the gate. */
  checkRed(): void {
    if (!this.artifactInfo) return;
    // A missing general element is looked up as level 0. No row, or a row without itemData, leaves
    // no cost and so no dot.
    const cost = DataCache.tables.TbArtifactUpGrade.get(this.generalElement?.level ?? 0)?.itemData;
    const canUpgrade = cost && PlayerHelper.canPay(cost);
    setDot(RedDef.Red_Artifact_Strengthen, canUpgrade);
    setDot(RedDef.Red_Artifact_Senior, this.stars.anyCanUnlock || this.stars.anyCanStar);
  }

  /**
   * Wraps the row's single passive in a list; a missing or zero passive gives undefined.
   */
  protected passivesOf(id: number): readonly number[] | undefined {
    const passive = DataCache.tables.TbArtifact.get(id)?.wearPassives;
    return passive ? [passive] : undefined;
  }

  private elementOf(id: number): ArtifactElementResult | undefined {
    return this.artifactInfo?.hasArtifact?.get(id);
  }

  /**
   * Before the info has arrived the id isn't kept, and the event goes out with 0.
   */
  private wear(id: number): void {
    if (this.artifactInfo) this.artifactInfo.wearId = id;
    this.announce();
  }

  /** Always with the worn id, whatever has changed: the battle dresses the hero by it. */
  private announce(): void {
    vemo.message.dispatchEvent(GameEvent.ArtifactChange, this.getArtifactId());
  }
}

registerModel(ArtifactModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    ArtifactModel: ArtifactModel;
  }
}
