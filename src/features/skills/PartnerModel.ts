/*
 * Turns the partner table and the server's answers into the partners that the player owns and
 * fields. An info answer goes through partnerInfoRet to the base class, which builds an item for
 * each table row, fills in the owned ones and keeps the plans. Plans hold server ids while the
 * items are keyed by config id, so the lookups serve both. There are no items before the first
 * answer, and each later one builds them anew, so don't hold an item across it.
 */
import type { Partner } from "../../config/records/partners.ts";
import { Dictionary } from "../../framework/collections/Dictionary.ts";
import { EvalMathHelper } from "../../framework/text/EvalMathHelper.ts";
import { DataCache, type OnError, type OnOk, registerModel, ServerService } from "../../game/kit.ts";
import type { PartnerElementResult, PartnerInfoResult, PartnerPlanInfoResult } from "../../net/messages/index.ts";
import { Collectable } from "./collection/Collectable.ts";
import { CollectionModel, type Requests } from "./collection/CollectionModel.ts";
import { PartnerService } from "./collection/CollectionService.ts";
import { partnerTwin } from "./collection/twins.ts";

export class PartnerItemData extends Collectable<Partner> {
  type = 0;

  protected get fragmentId(): number {
    return this.cfg.upgradeItemId;
  }
  /** In 1/10000. */
  getDamageAttr(atLeastLevelOne = true): number {
    // A partner that isn't owned has level 0 and is valued at level 1, or at 0 if false is passed;
    // level 7 stays 7 either way.
    return this.evaluate(this.cfg.damageFactorFormulas, this.level || Number(atLeastLevelOne));
  }
  /** Attacks in a thousand seconds. */
  getSpeedAttr(atLeastLevelOne = true): number {
    return this.evaluate(this.cfg.atkSpeedFormulas, this.level || Number(atLeastLevelOne));
  }

  override own(entry: PartnerElementResult): void {
    super.own(entry);
    // The base class copies id, level and quality but not the type; an entry without one sets it
    // back to 0.
    this.type = entry.type ?? 0;
  }
}

/** The partners: who fights beside the hero. */
export class PartnerModel extends CollectionModel<PartnerItemData, PartnerPlanInfoResult> {
  readonly twin = partnerTwin;
  protected readonly service: Requests = PartnerService;

  get partnerList(): PartnerItemData[] {
    return this.items;
  }
  getPartnerItemDataByCfgId(cfgId: number): PartnerItemData | undefined {
    return this.byCfgId(cfgId);
  }
  getPartnerItemDataById(id: bigint | undefined): PartnerItemData | undefined {
    return this.byId(id);
  }
  getAllUnlockPartnerItemDatas(): PartnerItemData[] {
    return this.owned;
  }

  /** Each partner of the current plan lends the hero its first passive, at its own level. */
  getPassiveSkillDic(): Dictionary<number, number> {
    const levels = new Dictionary<number, number>();
    for (const { cfg, level } of this.fielded) {
      const [passive] = cfg.passiveSkills;
      if (passive !== undefined) levels.Set(passive, level);
    }
    return levels;
  }

  /** For anybody's partner. `damage` is in 1/10000, `atkSpeed` in attacks in a thousand seconds. */
  getBattleValueByIdAndLevel(cfgId: number, level: number): { damage: number; atkSpeed: number } | undefined {
    // Reads the table and not the items, so it also works before any info has come.
    const row = DataCache.tables.TbPartner.get(cfgId);
    if (!row) return undefined;
    const damage = EvalMathHelper.expressionCalc(row.damageFactorFormulas, { LV: level });
    return { damage, atkSpeed: Number(row.atkSpeedFormulas) };
  }

  protected infoReq(onOk: () => void): void {
    this.partnerInfoReq(onOk);
  }
  partnerInfoReq(onOk?: OnOk<PartnerInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(PartnerService.partnerInfo(), onOk, onErr);
  }
  partnerInfoRet(info: PartnerInfoResult = {}): void {
    this.infoRet(info, info.hasPartners);
  }

  protected onSlotOpened(): void {
    // A new slot bears only on the put-on dot; the other two depend on levels and fragments.
    this.CheckRed(this.twin.dots.put);
  }

  protected newItems(): PartnerItemData[] {
    return DataCache.tables.TbPartner.getDataList().map((row) => new PartnerItemData(this, row));
  }
  protected newPlan(planId: number, planPartners: bigint[]): PartnerPlanInfoResult {
    return { planId, planName: "", planPartners };
  }
  protected slotsOf(plan: PartnerPlanInfoResult): bigint[] {
    // The new list is stored in the plan because setSlot writes into what is returned here; a
    // loose array would lose the change.
    plan.planPartners ??= [];
    return plan.planPartners;
  }
}

registerModel(PartnerModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    PartnerModel: PartnerModel;
  }
}
