import {
  byKey,
  DataCache,
  DateHelper,
  GameEvent,
  globalParam,
  models,
  RedDef,
  RedDotManager,
  setDot,
  vemo,
} from "../../../game/kit.ts";
import type { HomeParkBriefInfoDto, HomeParkedDto, HomeParkSpaceDto } from "../../../net/messages/index.ts";
import { ParkAdorns } from "./ParkAdorns.ts";
import {
  type Adorns,
  type Bonuses,
  bonusesOf,
  type CarParkId,
  HOUR_MS,
  idOf,
  isAt,
  isPublic,
  MINUTE_MS,
  type ParkPair,
} from "./parkRules.ts";

export const OWN_SPACES = [1, 2, 3, 4] as const;
/** Only so many of the parked mounts have a red dot. */
const DOTTED = [0, 1, 2, 3, 4] as const;

/** Which car park is viewed, where the player's mounts stand, and where more may be parked. */
export abstract class Parks extends ParkAdorns {
  /** Another player's or a public car park; without one the own is viewed. It outlives the screen. */
  visited: HomeParkBriefInfoDto | undefined;

  get otherBriefInfo(): HomeParkBriefInfoDto | undefined {
    return this.visited?.publicId ? undefined : this.visited;
  }
  get commonBriefInfo(): HomeParkBriefInfoDto | undefined {
    return this.visited?.publicId ? this.visited : undefined;
  }

  // The viewed car park

  getBattlePlayerIdAndPublicId(): ParkPair {
    const { visited } = this;
    if (!visited) return { playerId: models.LoginModel.id, publicId: 0 };
    return { playerId: this.otherBriefInfo?.player?.id ?? 0n, publicId: visited.publicId ?? 0 };
  }
  get viewedId(): bigint {
    return idOf(this.getBattlePlayerIdAndPublicId());
  }
  get viewedAdorns(): Adorns {
    return this.visited ? this.otherBriefInfo?.adornMap : this.homeParkInfo?.adornMap;
  }

  /** Nothing for a space that is empty. */
  getInfoByParkid(spaceId: number): HomeParkSpaceDto | undefined {
    const space = (this.visited ?? this.homeParkInfo)?.area?.spaceMap?.get(spaceId);
    return space?.playerId ? space : undefined;
  }

  getParkAddInfo(): Bonuses {
    const { visited } = this;
    if (!visited) return this.adornMapToPropertyMap(this.homeParkInfo?.adornMap);
    return visited.publicId ? this.getParkAddCfg(visited.publicId) : bonusesOf(visited.area?.propertyMap);
  }
  getParkAddCfg(publicId: number): Bonuses {
    const effects = DataCache.tables.TbHomeParkPublic.get(publicId)?.effects ?? [];
    return new Map(effects.map(({ type, param }) => [type, Number(param)]));
  }

  /** Who has paid the player's fee is safe from the player. */
  checkIsCanShowHelpOrRob(spaceId: number): boolean {
    return this.visited !== undefined || !this.getInfoByParkid(spaceId)?.management;
  }

  /** Tells the screen to show the car park that is viewed by now. */
  jumpToViewed(): void {
    if (this.commonBriefInfo) vemo.message.dispatchEvent(GameEvent.HomeParkJumpToCommonPark);
    else
      vemo.message.dispatchEvent(this.visited ? GameEvent.HomeParkJumpToOtherPlayerPark : GameEvent.HomeParkJumpToSelf);
  }

  // The player's mounts

  /** By rising mount id. */
  get parkedList(): HomeParkedDto[] {
    return byKey(this.homeParkInfo?.parkedMap).map(([, parked]) => parked);
  }
  getMyParkedCount(): number {
    return this.homeParkInfo?.parkedMap?.size ?? 0;
  }
  getMountParkedInfo(mountId: number): HomeParkedDto | undefined {
    return this.homeParkInfo?.parkedMap?.get(mountId);
  }
  getMountParkTime(mountId: number): number {
    return Number(this.homeParkInfo?.parkTimeMap?.get(mountId) ?? 0n);
  }
  getMyMountIndex(mountId: number): number {
    return Math.max(
      0,
      this.parkedList.findIndex(({ id }) => id === mountId),
    );
  }

  checkParkHasMyMount(carParkId: CarParkId = this.viewedId): boolean {
    return this.parkedList.some((parked) => isAt(parked, carParkId));
  }
  /** True when the player may NOT park there: each player's car park takes one mount, and all public ones together one. */
  checkCanPark(carParkId: CarParkId = this.viewedId): boolean {
    return isPublic(carParkId) ? this.parkedList.some(({ publicId }) => publicId) : this.checkParkHasMyMount(carParkId);
  }
  /** The server time at which the wait after the last parking there ends; 0 without one. */
  cooldownEnd(carParkId: CarParkId = this.viewedId): number {
    const last = this.homeParkInfo?.lastParkTimes?.find((entry) => isAt(entry, carParkId));
    return last ? Number(last.lastParkTime ?? 0n) + globalParam().homeParkInterval * MINUTE_MS : 0;
  }
  getCanParkByPlayerId(carParkId: CarParkId): boolean {
    return DateHelper.getTime() > this.cooldownEnd(carParkId);
  }
  getIsMarkByPlayerId(playerId: bigint): boolean {
    return this.homeParkInfo?.collectIds?.includes(playerId) ?? false;
  }

  // Red dots

  protected checkFirstRed(): void {
    const isFull = this.homeParkInfo?.area?.spaceMap?.size === OWN_SPACES.length;
    RedDotManager.instance.SetRedDotNum(
      RedDef.Home_Park_Parked_Empty,
      Number(this.getMyParkedCount() === 0 && !isFull),
    );
  }

  /** Looked at when the server has answered, never by a timer. */
  protected checkReceiveBtnRed(): void {
    const { parkedList } = this;
    const fullIfBefore = DateHelper.getTime() - globalParam().homeParkRewardLimit * HOUR_MS;
    for (const index of DOTTED) {
      const parked = parkedList[index];
      const isFull = parked !== undefined && (parked.beginTime ?? 0n) <= fullIfBefore;
      setDot(RedDef[`Home_Park_MyReward_ReceiveBtn${index}`], isFull);
    }
  }
}
