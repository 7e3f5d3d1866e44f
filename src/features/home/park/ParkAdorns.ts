/*
 * Joins the own car park's data with the config tables to tell what the player owns, uses and can
 * raise. Stars come from hasAdornMap, the adorns put up from adornMap, and costs and effects from
 * the tables. Until homeParkInfo is set, these lookups fall back to false, 0 or an empty result.
 * Sort weight and red dots rest on the same upgrade check, so they agree.
 */
import { GeneralQuality, HomeParkAdornEnum } from "../../../config/openEnums.ts";
import type { HomeParkAdorn } from "../../../config/records/park.ts";
import { EvalMathHelper } from "../../../framework/text/EvalMathHelper.ts";
import { BaseModel, DataCache, PlayerHelper, RedDef, RedDotManager } from "../../../game/kit.ts";
import type { HomeParkAdornUseVo, HomeParkInfoDto } from "../../../net/messages/index.ts";
import { ADORN_KINDS, type Adorns, adornRows, type Bonuses, modelOf } from "./parkRules.ts";

/** The player's own car park, and what it can be adorned with. */
export abstract class ParkAdorns extends BaseModel {
  homeParkInfo: HomeParkInfoDto | undefined;
  adornToggleSelectType = HomeParkAdornEnum.GATE;

  hasAdorn(adornId: number): boolean {
    return this.homeParkInfo?.hasAdornMap?.has(adornId) ?? false;
  }
  getAdornLevel(adornId: number): number {
    return this.homeParkInfo?.hasAdornMap?.get(adornId)?.star ?? 0;
  }
  getAdornMaxLevel(): number {
    // Level 0 has a row too, so 11 rows mean a highest level of 10.
    return DataCache.tables.TbHomeParkAdornUpgrade.getDataList().length - 1;
  }
  getAdornUpgradeNeed(star: number): number {
    // A star without a row needs 0, which getAdornCanUpgrade reads as no further step.
    return DataCache.tables.TbHomeParkAdornUpgrade.get(star)?.count ?? 0;
  }
  getAdornCanUpgrade({ id, itemId }: HomeParkAdorn): boolean {
    // An adorn not yet owned counts as level 0, so unlocking it is an upgrade as well.
    const need = this.getAdornUpgradeNeed(this.getAdornLevel(id));
    return itemId > 0 && need > 0 && PlayerHelper.checkEnough(itemId, need);
  }
  getAdornSortWeight(adornId: number): number {
    const row = DataCache.tables.TbHomeParkAdorn.get(adornId);
    // Comes before ownership: an affordable unlock weighs 500, more than an owned adorn's 100.
    if (row && this.getAdornCanUpgrade(row)) return 500;
    return this.hasAdorn(adornId) ? 100 : 0;
  }

  checkAdornIsUse(adornId: number): boolean {
    return this.homeParkInfo?.adornMap?.has(adornId) ?? false;
  }
  checkIsDefaultAdorn(adornId: number): boolean {
    return DataCache.tables.TbHomeParkAdorn.get(adornId)?.quality === GeneralQuality.WHITE;
  }
  /** Puts it up, or takes it off when it is in use. */
  getAdornUseParams(adornId: number): Required<HomeParkAdornUseVo> {
    const used = this.homeParkInfo?.adornMap?.get(adornId);
    return { adornId, use: !used, posX: used?.posX ?? 0, posY: used?.posY ?? 0 };
  }
  getCurAdornScenePathId(): string {
    return modelOf(this.homeParkInfo?.adornMap, HomeParkAdornEnum.SCENE);
  }

  /** At the player's own stars. */
  adornMapToPropertyMap(adornMap: Adorns): Bonuses {
    // Effects of one type add up across adorns, as in 550 + 1000 + 50.
    const totals = new Map<number, number>();
    for (const { id, effects } of adornRows(adornMap)) {
      for (const { type, param } of effects) {
        totals.set(
          type,
          (totals.get(type) ?? 0) + EvalMathHelper.expressionCalc(param, { STAR: this.getAdornLevel(id) }),
        );
      }
    }
    return totals;
  }

  checkAdornRed(): void {
    const rising = DataCache.tables.TbHomeParkAdorn.getDataList().filter((row) => this.getAdornCanUpgrade(row));
    // Sets 0 as well as 1, so a dot goes out again.
    for (const kind of ADORN_KINDS) {
      RedDotManager.instance.SetRedDotNum(
        RedDef[`Home_Park_Adorn_Item${kind}`],
        Number(rising.some(({ type }) => type === kind)),
      );
    }
  }
}
