/*
 * Holds the mission states and the grand prize flag of the activity and derives from them what its
 * pages show. Answers and pushes from the server are merged into one map; the queries combine it
 * with the config tables and ShopModel. After a change the red dots are worked out anew, and
 * events tell listeners what has changed. Requests are dropped while the activity is closed.
 */
import { MissionLogicEnum, ShopEnum } from "../../../config/enums.ts";
import type { ShopGoods } from "../../../config/records/shop.ts";
import type { GrownRoad } from "../../../config/records/signIn.ts";
import { ActivityManager } from "../../../game/activities/ActivityManager.ts";
import { claimableFirst, rewardOfMission } from "../../../game/common/offers/claims.ts";
import {
  BaseModel,
  DataCache,
  DateHelper,
  FunctionOpenEnum,
  GameEvent,
  models,
  RedDef,
  registerModel,
  ServerService,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import type { ActivityStatusPush } from "../../../net/messages/activities.ts";
import type { MissionItemDto, MissionItemMapDto } from "../../../net/messages/common.ts";
import type { MissionStatus } from "../../../net/messages/enums.ts";
import { GrownRoadService } from "./GrownRoadService.ts";
import { ProxyGrownRoad } from "./GrownRoadWindow.ts";

const { GROWN_ROAD } = FunctionOpenEnum;
/**
 * The position gives the day, with index 0 for day 1. The length is also the day limit, so order
 * and count both matter.
 */
const dayShops: readonly number[] = [
  ShopEnum.SHOP_501,
  ShopEnum.SHOP_502,
  ShopEnum.SHOP_503,
  ShopEnum.SHOP_504,
  ShopEnum.SHOP_505,
  ShopEnum.SHOP_506,
  ShopEnum.SHOP_507,
];

const allMissions = (): readonly GrownRoad[] => DataCache.tables.TbGrownRoad.getDataList();

/** A role's first week: each day unlocks missions and a shop, and all missions together earn the grand prize. */
export class GrownRoadModel extends BaseModel {
  readonly dayLimit = dayShops.length;
  /**
   * Holds just what the server has reported, by mission id; an id that is missing counts as NONE.
   */
  private readonly missions = new Map<number, MissionItemDto>();
  private grandReceived = false;
  /**
   * Caches the config rows of a day, which don't depend on progress. The sorted order does, so
   * missionsOf works it out on each call.
   */
  private readonly rowsByDay = new Map<number, GrownRoad[]>();

  override AddMessageListener(): void {
    this.RegisterMessageListener(GameEvent.GrownRoadShopChange, this.CheckRed);
    this.RegisterMessageListener(GameEvent.ShopInfoUpdate, (_event, shopIds) => {
      // Shop updates concern every shop in the game; only those that name one of the seven day
      // shops are worth a check. An update without ids is passed over.
      if (this.IsOpen() && shopIds?.some((id) => dayShops.includes(id))) this.CheckRed();
    });
  }

  IsOpen(): boolean {
    return ActivityManager.instance.IsActivityOpen(GROWN_ROAD, "SELF");
  }
  get activity(): ActivityStatusPush | undefined {
    return ActivityManager.instance.GetActivityInfo(GROWN_ROAD, "SELF");
  }
  /** The last day that is unlocked. */
  GetMissionRecommendDay(): number {
    // Capped at the last shop's day: an opening day of 9 gives 7.
    return Math.min(DateHelper.GetOpenServerDay(Number(this.activity?.beginTime ?? 0)), this.dayLimit);
  }

  // The server

  C2SGrownRoadInfo(): void {
    if (!this.IsOpen()) return;
    ServerService.reqUnique(GrownRoadService.GrownRoadInfo(), ({ missionItemMap, grandReceived = false }) => {
      // Set before update, because that call checks the red dots and the grand prize dot reads
      // this flag. An answer without the flag counts as not received.
      this.grandReceived = grandReceived;
      this.update(missionItemMap);
    });
  }

  C2SGrownRoadReceive(missionId: number): void {
    if (!this.IsOpen()) return;
    ServerService.reqUnique(GrownRoadService.GrownRoadReceive(missionId), ({ value: isGranted }) => {
      if (isGranted) {
        const mission = this.missions.get(missionId);
        // The answer only says whether the reward was granted, so the new status is entered here,
        // in a copy that keeps the mission's other fields.
        if (mission) this.missions.set(missionId, { ...mission, status: "REWARD" });
        vemo.message.dispatchEvent(GameEvent.GrownRoadMissionChange);
      }
      this.CheckRed();
    });
  }

  C2SGrownRoadReceiveGrand(onDone?: () => void): void {
    if (!this.IsOpen()) return;
    ServerService.reqUnique(GrownRoadService.GrownRoadReceiveGrand(), ({ value: isGranted }) => {
      if (isGranted) {
        this.grandReceived = true;
        vemo.message.dispatchEvent(GameEvent.GrownRoadGrandChange);
      }
      this.CheckRed();
      // Runs after any answer, granted or refused, so a caller can't take it as proof of success.
      onDone?.();
    });
  }

  S2SGrownRoadMissionPush(missions: MissionItemMapDto): void {
    this.update(missions);
  }

  // Missions

  CheckStatus({ id }: GrownRoad): MissionStatus {
    return this.missions.get(id)?.status ?? "NONE";
  }
  GetCurValue(row: GrownRoad): number {
    // A done mission shows its full target whatever count was sent: with a target of 5 and a count
    // of 3, a claimed mission reads 5.
    return this.isDone(row) ? row.logicParamLimit : Number(this.missions.get(row.id)?.count ?? 0);
  }

  /** The day's summary stands first, whatever its status. */
  missionsOf(day: number): GrownRoad[] {
    const ofDay = this.rowsByDay.get(day) ?? allMissions().filter((row) => row.day === day);
    this.rowsByDay.set(day, ofDay);
    const rows = claimableFirst(
      ofDay,
      (row) => rewardOfMission(this.CheckStatus(row)),
      ({ id }) => id,
    );
    // The sort is stable, so moving the summary to the front leaves the claimable-first order of
    // the other rows as it was.
    return rows.sort((a, b) => Number(this.isSummary(b)) - Number(this.isSummary(a)));
  }
  isSummary({ logicId }: GrownRoad): boolean {
    return logicId === MissionLogicEnum.MISSION_FINISH;
  }

  /** Also of days that are still locked. */
  CheckRewardCanReceive(): boolean {
    return allMissions().some((row) => this.CheckStatus(row) === "FINISH");
  }
  CheckRewardCanReceiveByDay(day: number): boolean {
    return this.missionsOf(day).some((row) => this.CheckStatus(row) === "FINISH");
  }
  CheckGrandCanReceive(): boolean {
    // Missions count here once they are finished, even if their own rewards are still unclaimed.
    return !this.grandReceived && allMissions().every((row) => this.isDone(row));
  }

  // The days' shops

  goodsOf(day: number): ShopGoods[] {
    // Days count from 1: day 1 reads index 0, while day 0 or 8 finds no shop and gives an empty
    // list.
    const shopId = dayShops[day - 1];
    return shopId ? models.ShopModel.mostLeftFirst(models.ShopModel.getGoodsByShopId(shopId, false)) : [];
  }
  isFreeAndLeft({ id, payPrice }: ShopGoods): boolean {
    return payPrice === 0 && models.ShopModel.GetRemainCount(id) > 0;
  }
  CheckShopFreeCanReceiveByDay(day: number): boolean {
    return this.goodsOf(day).some((goods) => this.isFreeAndLeft(goods));
  }
  CheckShopFreeCanReceive(): boolean {
    const today = this.GetMissionRecommendDay();
    // Locked days are left out, unlike with missions: on day 3 the indexes 0 to 2 pass, which are
    // the shops of days 1 to 3.
    return dayShops.some((_shop, index) => index < today && this.CheckShopFreeCanReceiveByDay(index + 1));
  }

  /**
   * A closed activity turns both dots off, and the conditions aren't even worked out then.
   */
  CheckRed(): void {
    const light = (key: string, isDue: () => boolean): void => setDot(key, this.IsOpen() && isDue());
    light(RedDef.Red_Grown_Road_Mission_Tab, () => this.CheckRewardCanReceive() || this.CheckGrandCanReceive());
    light(RedDef.Red_Grown_Road_Shop_Tab, () => this.CheckShopFreeCanReceive());
  }

  CloseView(): void {
    ProxyGrownRoad.Close();
    // Checked again so that the dots go out if the activity is no longer open.
    this.CheckRed();
  }

  /**
   * Done means claimable or already claimed.
   */
  private isDone(row: GrownRoad): boolean {
    return ["FINISH", "REWARD"].includes(this.CheckStatus(row));
  }

  /**
   * Merges by id and removes nothing, so a push may carry only the missions that changed. A
   * missing message or map changes no mission, but dots and listeners are still brought up to
   * date.
   */
  private update({ itemMap }: MissionItemMapDto = {}): void {
    for (const [id, mission] of itemMap ?? []) this.missions.set(id, mission);
    this.CheckRed();
    vemo.message.dispatchEvent(GameEvent.GrownRoadMissionChange);
  }
}

registerModel(GrownRoadModel);

/**
 * Adds the model to the type of models; this is for the compiler alone, while the call above
 * registers it at run time.
 */
declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    GrownRoadModel: GrownRoadModel;
  }
}
