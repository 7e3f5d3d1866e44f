/*
 * Keeps the farm data the server has sent and answers questions about it for the windows. Whatever
 * is shown comes from the visited farm if there is one, while upgrades, bonuses, thefts and buffs
 * are read from the own farm alone. Updates are written into the stored objects first and
 * announced by an event afterwards, so that listeners can read the new state back from here.
 * Changes to lands and buildings also run checkHomeFarmRed, which works out the red dot anew and
 * keeps watch for crops that ripen.
 */
import { PrivilegeEnum } from "../../../config/enums.ts";
import type { HomeFarmBuildPropertyEnum } from "../../../config/openEnums.ts";
import type { HomeFarmBuildUpgrade } from "../../../config/records/farm.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { privilege } from "../../../game/common/privileges.ts";
import {
  BaseModel,
  byKey,
  DataCache,
  GameEvent,
  GeneralItemId as Id,
  models,
  PlayerHelper,
  RedDef,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import type {
  BriefPlayerResult,
  HomeFarmAddStatusDto,
  HomeFarmBuildUpgradeResultDto,
  HomeFarmDto,
  HomeFarmInfoDto,
  HomeFarmVegetealDto,
  HomeFarmLandInfoDto as Land,
} from "../../../net/messages/index.ts";
import { buffRemainCount, buffRemainTime } from "../shared/buff.ts";
import { FarmRedType, growRemaining, hasThief, MINUTE_MS } from "./lands.ts";

export const SEEDS = [Id.LOW_SEED, Id.MID_SEED, Id.HIGH_SEED];

/** What the upgrade of a building of that level costs and takes; nothing at the top. */
export function stepFrom(level: number): HomeFarmBuildUpgrade | undefined {
  const steps = DataCache.tables.TbHomeFarmBuildUpgrade.getDataList();
  return level < (steps.at(-1)?.id ?? 0) ? steps[level] : undefined;
}

export const buildingLevel = (farm: HomeFarmInfoDto | undefined, buildId: number): number =>
  farm?.buildInfoMap?.get(buildId)?.level ?? 0;

/** The own farm and the visited one, as the server last told them. */
export abstract class Farms extends BaseModel {
  homeFarmInfo: HomeFarmDto | undefined;
  /** Set while another player's farm is shown, also while the window is closed. */
  visited: { readonly player: BriefPlayerResult; readonly farm: HomeFarmInfoDto } | undefined;
  /**
   * Set by checkHomeFarmRed. With none the dot may still be lit, because a building can be
   * upgraded.
   */
  curFarmRedType = FarmRedType.none;

  get shownFarm(): HomeFarmInfoDto | undefined {
    return this.visited?.farm ?? this.homeFarmInfo?.info;
  }
  get shownOwnerId(): bigint {
    return this.visited?.player.id ?? models.LoginModel.id;
  }
  shownLand(landId: number): Land | undefined {
    return this.shownFarm?.landInfoMap?.get(landId);
  }

  /** The building that is being upgraded, or 0. */
  get upgradingId(): number {
    return this.homeFarmInfo?.buildUpgradeInfo?.buildingId ?? 0;
  }
  /**
   * In milliseconds; skipped time moves the end forward. A step of 30 minutes with 10 skipped ends
   * 20 minutes after beginTime. Without an upgrade the begin counts as 0, so the result lies far
   * in the past and onSpeedUp finds nothing left to shorten.
   */
  get upgradeEnd(): number {
    const { beginTime = 0n, skipTime = 0n } = this.homeFarmInfo?.buildUpgradeInfo ?? {};
    const step = stepFrom(buildingLevel(this.homeFarmInfo?.info, this.upgradingId));
    return Number(beginTime - skipTime) + (step?.timeConsume ?? 0) * MINUTE_MS;
  }
  /**
   * Asks about the own farm even during a visit. One upgrade blocks all buildings, and at the top
   * level there is no step to pay for.
   */
  canUpgrade(buildId: number): boolean {
    const step = stepFrom(buildingLevel(this.homeFarmInfo?.info, buildId));
    return !this.upgradingId && !!step && PlayerHelper.checkEnough(Id.FARM_BUILD_POINT, step.upgradeConsume);
  }
  getBuildPropertyAddByEnum(property: HomeFarmBuildPropertyEnum): number {
    return Number(this.homeFarmInfo?.info?.buildPropertyMap?.get(property) ?? 0n);
  }

  /** The player's own thefts that are under way. */
  get thefts(): readonly HomeFarmVegetealDto[] {
    return this.homeFarmInfo?.extInfo?.vegeteals ?? [];
  }
  /**
   * One theft is free to everybody and the privilege adds to it: with a privilege of 2, the third
   * theft under way reaches the limit.
   */
  getMyVegetealingIsMax(): boolean {
    return this.thefts.length >= 1 + privilege(PrivilegeEnum.FARM_VEGETEAL_LIMIT);
  }

  getHasBuyCountByCfgId(shopRowId: number): number {
    return this.homeFarmInfo?.extInfo?.buyCountMap?.get(shopRowId) ?? 0;
  }
  getBuffRemainCount(): number {
    return buffRemainCount(this.homeFarmInfo?.addStatus);
  }
  getBuffRemainTime(): number {
    return buffRemainTime(this.homeFarmInfo?.addStatus);
  }

  updateLandInfo(landId: number, land: Land): void {
    this.putLand(models.LoginModel.id, landId, land);
  }

  /**
   * The dot is worked out once, after the last land is gone, and not for each of them.
   */
  landDeleteRet(landIds: readonly number[]): void {
    const lands = this.homeFarmInfo?.info?.landInfoMap;
    if (!lands) return;
    for (const landId of landIds) {
      lands.delete(landId);
      vemo.message.dispatchEvent(GameEvent.HomeFarmUpdateLandInfo, landId);
    }
    this.checkHomeFarmRed();
  }

  addBuffRet(status: HomeFarmAddStatusDto): void {
    if (!this.homeFarmInfo) return;
    this.homeFarmInfo.addStatus = status;
    vemo.message.dispatchEvent(GameEvent.HomeFarmAddBuffUpdate);
  }

  /**
   * What the answer leaves out counts as empty: without buildUpgradeInfo no upgrade is running any
   * more, and without buildPropertyMap all bonuses are gone. Only a missing buildInfo leaves the
   * known levels as they are.
   */
  updateBuildSpeedUpBackData({
    buildUpgradeInfo = {},
    buildInfo,
    buildPropertyMap = new Map(),
  }: HomeFarmBuildUpgradeResultDto): void {
    const own = this.homeFarmInfo;
    if (!own?.info) return;
    own.buildUpgradeInfo = buildUpgradeInfo;
    own.info.buildInfoMap ??= new Map();
    if (buildInfo?.id) own.info.buildInfoMap.set(buildInfo.id, buildInfo);
    own.info.buildPropertyMap = buildPropertyMap;
    this.checkHomeFarmRed();
    vemo.message.dispatchEvent(GameEvent.HomeFarmBuildUpgradeSpeedUpBack);
  }

  checkHomeFarmRed(): void {
    if (!this.homeFarmInfo) return;
    const lands = byKey(this.homeFarmInfo.info?.landInfoMap).map(([, land]) => land);
    // The first land that waits decides, whatever it waits for: a ripe crop on an earlier land
    // hides a thief on a later one.
    this.curFarmRedType = lands.map(waitingOn).find((type) => type !== FarmRedType.none) ?? FarmRedType.none;
    const canBuild = DataCache.tables.TbHomeFarmBuild.getDataList().some(({ id }) => this.canUpgrade(id));
    // The tree only tells of changes, and the hub has to hear of a new type under a dot that stays lit.
    setDot(RedDef.Home_Farm, false);
    if (canBuild || this.curFarmRedType !== FarmRedType.none) setDot(RedDef.Home_Farm, true);
    // The server says nothing when a crop is ripe.
    const growing = lands.filter((land) => growRemaining(land) > 0);
    const look = (): void => {
      if (growing.some((land) => growRemaining(land) <= 0)) this.checkHomeFarmRed();
    };
    VTimer.instance.SetTimer("HomeFarmModel.ripening", look);
  }

  /** The land of a farm that is neither the own nor the visited one goes nowhere. */
  protected putLand(ownerId: bigint | undefined, landId: number, land: Land | undefined): void {
    const { visited } = this;
    const isOwn = ownerId === models.LoginModel.id;
    // On a visit, a message about an own land still goes to the own farm. With no visit and no
    // owner given, both sides of the comparison are undefined, but the farm is too, and the next
    // line returns.
    const farm = isOwn ? this.homeFarmInfo?.info : visited?.player.id === ownerId && visited?.farm;
    if (!farm || !land) return;
    farm.landInfoMap ??= new Map();
    farm.landInfoMap.set(landId, land);
    this.checkHomeFarmRed();
    vemo.message.dispatchEvent(GameEvent.HomeFarmUpdateLandInfo, landId);
  }
}

/**
 * The order is the priority within one land: a thief comes before the crop he is robbing, and a
 * crop that still grows asks for nothing. Empty land counts only if the player has enough of at
 * least one kind of seed.
 */
function waitingOn(land: Land): FarmRedType {
  if (hasThief(land)) return FarmRedType.vegeteal;
  if (land.cropId) return growRemaining(land) <= 0 ? FarmRedType.receive : FarmRedType.none;
  return SEEDS.some((seed) => PlayerHelper.checkEnough(seed)) ? FarmRedType.empty : FarmRedType.none;
}
