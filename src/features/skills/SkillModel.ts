/*
 * Holds the skill cards and their plans, and gives out the effects and passives of the cards in
 * the current plan. skillInfoRet passes the server's answer to the base class, which rebuilds the
 * items and stores the plans; the getters then go from slot ids to items and on to their effect
 * rows. When a slot opens, the model announces it, refreshes the dots and, the first time, asks
 * for the info again.
 */
import type { ActiveSkill, GenralSkill } from "../../config/records/skills.ts";
import { Logger } from "../../framework/log/Logger.ts";
import {
  DataCache,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  type OnError,
  type OnOk,
  registerModel,
  ServerService,
  vemo,
} from "../../game/kit.ts";
import type { SkillInfoResult, SkillPlanInfoResult } from "../../net/messages/index.ts";
import { Collectable } from "./collection/Collectable.ts";
import { CollectionModel, type Requests } from "./collection/CollectionModel.ts";
import { SkillService } from "./collection/CollectionService.ts";
import { skillTwin } from "./collection/twins.ts";

const FIRST_SLOT_SEEN = "SkillAutoFirstPutOn";

export class SkillItemData extends Collectable<GenralSkill> {
  protected get fragmentId(): number {
    return this.cfg.upgradeItem;
  }
  /** The skill's damage factor at the card's own level, which is 0 while it isn't owned. */
  get effectValue(): number {
    // A card without an effect row or a factor falls back to the formula "0". Unlike a partner's
    // damage, level 0 isn't raised to 1.
    return this.evaluate(this.cfg.skillEffectId_ref?.effectFactor || "0", this.level);
  }
}

/** The skill cards: what the hero casts in battle. */
export class SkillModel extends CollectionModel<SkillItemData, SkillPlanInfoResult> {
  readonly twin = skillTwin;
  protected readonly service: Requests = SkillService;

  get skillList(): SkillItemData[] {
    return this.items;
  }
  getSkillItemDataByCfgId(cfgId: number): SkillItemData | undefined {
    return this.byCfgId(cfgId);
  }
  getSkillItemDataById(id: bigint | undefined): SkillItemData | undefined {
    return this.byId(id);
  }
  getAllUnlockSkillItemDatas(): SkillItemData[] {
    return this.owned;
  }
  getPlayerAllActiveSkillList(): ActiveSkill[] {
    // Empty slots and cards without an effect row are dropped, so a position in this list isn't a
    // slot number: with slots [0, a, b], the effect of a comes at index 0.
    return this.fielded.flatMap(({ cfg }) => cfg.skillEffectId_ref ?? []);
  }
  getPlayerAllPassiveIdList(): number[] {
    return this.getPlayerAllActiveSkillList().flatMap((skill) => skill.passiveSkills);
  }

  protected infoReq(onOk: () => void): void {
    this.skillInfoReq(onOk);
  }
  skillInfoReq(onOk?: OnOk<SkillInfoResult>, onErr?: OnError): void {
    ServerService.reqUnique(SkillService.skillInfo(), onOk, onErr);
  }
  skillInfoRet(info: SkillInfoResult = {}): void {
    for (const { id } of info.hasSkills ?? []) Logger.logModel(`服务器下发技能：${id}`);
    this.infoRet(info, info.hasSkills);
  }

  protected onSlotOpened(): void {
    // unlockFeildRet stores the new value before this runs, so indexMax is already up to date.
    // Both events go out even while the function is closed.
    vemo.message.dispatchEvent(GameEvent.SkillFeildUnlock, this.indexMax);
    vemo.message.dispatchEvent(GameEvent.SetSkillBoxFold, false);
    if (!FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.SKILL_CONFIG)) return;
    this.checkReds();
    // The server may fill the very first slot by itself.
    if (vemo.storage.getBool(FIRST_SLOT_SEEN)) return;
    // Set before the request, so a second slot that opens while the answer is under way doesn't
    // ask again.
    vemo.storage.setBool(FIRST_SLOT_SEEN, true);
    this.skillInfoReq();
  }

  protected newItems(): SkillItemData[] {
    return DataCache.tables.TbGenralSkill.getDataList().map((row) => new SkillItemData(this, row));
  }
  protected newPlan(planId: number, planSkills: bigint[]): SkillPlanInfoResult {
    return { planId, planName: "", planSkills };
  }
  protected slotsOf(plan: SkillPlanInfoResult): bigint[] {
    // As with the partners, the list must belong to the plan for setSlot's writes to last.
    plan.planSkills ??= [];
    return plan.planSkills;
  }
}

registerModel(SkillModel);

declare module "../../framework/models/ModelManager.ts" {
  interface Models {
    SkillModel: SkillModel;
  }
}
