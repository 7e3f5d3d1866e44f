// Car parks as the client gets them.
import { BattlePropertyType } from "../../../../../src/config/enums.ts";
import type {
  HomeParkAreaDto,
  HomeParkedDto,
  HomeParkPlayersDto,
  HomeParkSpaceDto,
} from "../../../../../src/net/messages/homePark.ts";
import { briefOf, figureOf, other, type Player, strengthOf } from "../../../../server/index.ts";
import { bonusesOf, fatigueAt, onWire, pairOf, type Spot } from "./Park.ts";

/**
 * The spot stores health as a share, so hit points are worked out against the defender's present
 * maximum and follow it when his strength changes. Rounding up keeps the last sliver visible: a
 * maximum of 1000 at health 0.0004 is told as 1, and only a health of 0 gives 0.
 */
export function healthOf(viewer: Player, { defenderId, health }: Spot) {
  const maxHp = strengthOf(other(viewer, defenderId)).basicProperty.get(BattlePropertyType.LAST_HP) ?? 0n;
  return { maxHp, hp: BigInt(Math.ceil(Number(maxHp) * health)) };
}

export const tellParked = (viewer: Player, spot: Spot): HomeParkedDto => ({
  ...pairOf(spot.parkId),
  ...healthOf(viewer, spot),
  id: spot.mountId,
  spaceId: spot.spaceId,
  beginTime: BigInt(spot.beginTime),
  reward: onWire(spot.income),
  rateReward: onWire(spot.finds),
});

/**
 * Unlike tellParked, this tells no income, so nothing has to be accrued before it. Fatigue is
 * worked out for the viewer's present time instead of being read as stored.
 */
function tellSpace(viewer: Player, spot: Spot): HomeParkSpaceDto {
  const defender = other(viewer, spot.defenderId);
  const { layers, lastRecovery } = fatigueAt(spot.fatigue, viewer.clock.date());
  return {
    ...healthOf(viewer, spot),
    id: spot.spaceId,
    playerId: BigInt(spot.parkerId),
    parkPlayer: briefOf(other(viewer, spot.parkerId)),
    mountId: spot.mountId,
    parkBeginTime: BigInt(spot.beginTime),
    robProtectMin: spot.protectMinutes,
    robedIds: spot.robberIds.map(BigInt),
    management: spot.fee,
    defencePlayerId: BigInt(defender.id),
    defencePlayer: briefOf(defender),
    // He keeps watch on foot.
    defencePlayerFigure: { ...figureOf(defender), mountId: 0, foundationId: 0, magicNetId: 0 },
    defenceFamilyName: defender.kin.family?.name ?? "",
    debuffLayer: layers,
    lastDebuffRecoverTime: BigInt(lastRecovery),
  };
}

/**
 * The map holds an entry for taken spaces only; a free space is one whose id is missing.
 */
export const tellArea = (viewer: Player, parkId: number): HomeParkAreaDto => ({
  propertyMap: onWire(bonusesOf(viewer, parkId)),
  spaceMap: new Map(viewer.town.parked.on(parkId).map((spot) => [spot.spaceId, tellSpace(viewer, spot)])),
});

/**
 * The part in use is stored by kind, while the client gets it keyed by the adorn's own id.
 */
export const tellAdorns = ({ park }: Player) => new Map([...park.inUse.values()].map((id) => [id, { id }]));

export function tellParks({ town }: Player, ids: readonly number[]): HomeParkPlayersDto {
  // An id without a player in the town yields an empty list, which flatMap drops, so the answer
  // can be shorter than the ids asked for.
  const players = ids
    .flatMap((id) => town.players.get(id) ?? [])
    .map((host) => ({
      briefPlayerResult: briefOf(host),
      propertyMap: onWire(host.park.bonuses),
      full: town.parked.freeSpaces(host.id).length === 0,
    }));
  return { players };
}
