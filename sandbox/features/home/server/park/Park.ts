// What a player has of the car park, and the mounts that stand all over the town.
import { type HomeParkAdornEffectEnum as Effect, GeneralQuality } from "../../../../../src/config/openEnums.ts";
import { EvalMathHelper } from "../../../../../src/framework/text/EvalMathHelper.ts";
import { parkCommands } from "../../../../../src/net/commands/home.ts";
import type { HomeParkLogItemDto } from "../../../../../src/net/messages/homePark.ts";
import {
  briefOf,
  globalParam,
  MINUTE,
  other,
  type Player,
  PlayerPart,
  playerPart,
  push,
  rowOf,
  rowsOf,
  SharedPart,
  sharedPart,
} from "../../../../server/index.ts";
import { systemText } from "../../../chat/channels.ts";

declare module "../../../../server/game/Player.ts" {
  interface Player {
    readonly park: Park;
  }
}
declare module "../../../../server/town/Town.ts" {
  interface Town {
    readonly parked: Parked;
  }
}

const LOG_LENGTH = 30;
const OWN_SPACES = 4;

/** A car park is its owner's id, or the id of a public one, which is below a hundred. */
export const isPublic = (parkId: number): boolean => parkId < 100;
export const parkIdOf = (playerId: bigint | number = 0, publicId: bigint | number = 0): number =>
  Number(publicId || playerId);
export const pairOf = (parkId: number) =>
  isPublic(parkId) ? { playerId: 0n, publicId: parkId } : { playerId: BigInt(parkId), publicId: 0 };
const spacesOf = (parkId: number): number =>
  isPublic(parkId) ? rowOf("HomeParkPublic", parkId).parkCount : OWN_SPACES;

/** Each fight adds a layer, and they wear off one by one. */
export interface Fatigue {
  layers: number;
  /** Of the last fight; 0 without a layer. */
  beginTime: number;
  lastRecovery: number;
}
export const rested = (): Fatigue => ({ layers: 0, beginTime: 0, lastRecovery: 0 });

export function fatigueAt({ layers, beginTime, lastRecovery }: Fatigue, now: number): Fatigue {
  const pace = globalParam().homeParkDefenceRecover * MINUTE;
  const worn = Math.floor((now - lastRecovery) / pace);
  return worn >= layers ? rested() : { layers: layers - worn, beginTime, lastRecovery: lastRecovery + worn * pace };
}

export interface Spot {
  readonly id: number;
  readonly parkId: number;
  readonly spaceId: number;
  readonly parkerId: number;
  readonly defenderId: number;
  readonly mountId: number;
  readonly beginTime: number;
  /** The mount's parking time when it came. */
  readonly timeBefore: number;
  readonly protectMinutes: number;
  /** In percent; 0 when none is paid. */
  readonly fee: number;
  /** The defender's share of it. */
  health: number;
  fatigue: Fatigue;
  readonly robberIds: number[];
  /** Up to here the income is counted. */
  minutes: number;
  /** By item, with fractions. */
  readonly income: Map<number, number>;
  readonly finds: Map<number, number>;
}

class Parked extends SharedPart {
  spots: Spot[] = [];
  made = 0;

  on(parkId: number): Spot[] {
    return this.spots.filter((spot) => spot.parkId === parkId);
  }
  of({ id }: Player): Spot[] {
    return this.spots.filter(({ parkerId }) => parkerId === id);
  }
  at(parkId: number, spaceId: number): Spot | undefined {
    return this.on(parkId).find((spot) => spot.spaceId === spaceId);
  }
  freeSpaces(parkId: number): number[] {
    return Array.from({ length: spacesOf(parkId) }, (_, index) => index + 1).filter((id) => !this.at(parkId, id));
  }
}
sharedPart("parked", Parked);

const defaults = () => rowsOf("HomeParkAdorn").filter(({ quality }) => quality === GeneralQuality.WHITE);
export const defaultAdorn = (kind: number): number => defaults().find(({ type }) => type === kind)!.id;

class Park extends PlayerPart {
  name = "";
  management = { open: false, cond: 0, percent: 5 };
  /** The adorns that are owned, and the one in use of each kind. */
  stars = new Map(defaults().map(({ id }) => [id, 0]));
  inUse = new Map(defaults().map(({ id, type }) => [type, id]));
  /** By mount, of the stays that have ended today. */
  parkTimes = new Map<number, number>();
  /** By car park. */
  lastParked = new Map<number, number>();
  markedIds: number[] = [];
  idleIds: number[] = [];
  refreshTime = 0;
  fatigue = rested();
  /** The fight that is being watched, and how it has ended. */
  rob: { spotId: number; win: boolean; healthLeft: number } | undefined = undefined;
  /** The newest first. */
  log: HomeParkLogItemDto[] = [];

  get bonuses(): Map<Effect, number> {
    const totals = new Map<Effect, number>();
    for (const id of this.inUse.values()) {
      for (const { type, param } of rowOf("HomeParkAdorn", id).effects) {
        totals.set(
          type,
          (totals.get(type) ?? 0) + EvalMathHelper.expressionCalc(param, { STAR: this.stars.get(id) ?? 0 }),
        );
      }
    }
    return totals;
  }

  note(
    textId: number,
    { who, count = 0, finds }: { who?: Player; count?: number; finds?: ReadonlyMap<number, number> },
  ): void {
    const line = {
      time: BigInt(this.player.clock.date()),
      targetPlayerId: BigInt(who?.id ?? 0),
      content: systemText(textId, { NUMBER: [count] }),
      rateReward: onWire(finds ?? new Map()),
    };
    this.log = [line, ...this.log].slice(0, LOG_LENGTH);
    if (this.player.client)
      push(this.player, parkCommands[51], { logItems: [line], targetPlayers: who ? [briefOf(who)] : [] });
  }
}
playerPart("park", Park);

export const onWire = (counts: ReadonlyMap<number, number>): Map<number, bigint> =>
  new Map([...counts].map(([key, count]) => [key, BigInt(Math.floor(count))]));

export function bonusesOf(viewer: Player, parkId: number): Map<Effect, number> {
  if (!isPublic(parkId)) return other(viewer, parkId).park.bonuses;
  return new Map(rowOf("HomeParkPublic", parkId).effects.map(({ type, param }) => [type, Number(param)]));
}
