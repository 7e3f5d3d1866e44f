/*
 * Keeps the state of a player's farm and turns it into the messages that the client reads.
 * Building levels feed `property`, which raises the yield that `sow` fixes for a new crop. Whether
 * a crop is ripe isn't stored but worked out from its planting time, its growing time and the time
 * skipped. `landCount` follows the level and the privileges only when `checkLands` runs, so that
 * has to be called after either changes.
 */
import { PrivilegeEnum } from "../../../../src/config/enums.ts";
import { HomeFarmBuildPropertyEnum as Property } from "../../../../src/config/openEnums.ts";
import { EvalMathHelper } from "../../../../src/framework/text/EvalMathHelper.ts";
import { Home_Farm_LandDelete_SubCMD, Home_Farm_LandInfoUpdate_SubCMD } from "../../../../src/net/commands/home.ts";
import type {
  HomeFarmBuildUpgradeInfoDto,
  HomeFarmInfoDto,
  HomeFarmLandInfoDto,
} from "../../../../src/net/messages/homeFarm.ts";
import {
  ErrorCode,
  MINUTE,
  type Player,
  PlayerPart,
  playerPart,
  push,
  refuse,
  rowOf,
  rowsOf,
  SECOND,
} from "../../../server/index.ts";
import { systemText } from "../../chat/channels.ts";
import "../../privilege/server.ts";
import type { Buff } from "./buff.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly farm: Farm;
  }
}

const LOG_LINES = 30;

/**
 * Times are in milliseconds. A crop stays on its land after reaping, with `reaped` set, until its
 * harvest is received.
 */
export interface Crop {
  readonly cropId: number;
  readonly planted: number;
  /**
   * Grows with fertilizer and brings ripeness forward, while `planted` stays as it was.
   */
  skipped: number;
  yield: number;
  reaped: boolean;
  /**
   * Present while a theft is under way, and it blocks reaping for that time.
   */
  theft?: { readonly thiefId: number; readonly began: number } | undefined;
  stolenBy?: number;
}

/**
 * `skipTime` adds up everything that has shortened the upgrade. It is subtracted from the end, and
 * `beginTime` never moves.
 */
export interface Upgrade {
  readonly buildingId: number;
  readonly beginTime: bigint;
  skipTime: bigint;
  assistId: string;
}

/**
 * With a growing time of 60 minutes and 20 skipped, a crop is ripe 40 minutes after planting.
 */
export const ripeAt = (crop: Crop): number =>
  crop.planted + rowOf("HomeFarmCrop", crop.cropId).groupTime * MINUTE - crop.skipped;
/** Clients round, and ask a little early. */
export const isDue = (player: Player, time: number): boolean => time - SECOND <= player.clock.date();

export class Farm extends PlayerPart {
  level = 1;
  /** Lands up to this id are open. */
  landCount = rowsOf("HomeFarmLand").filter(({ unlockLevel }) => unlockLevel <= 1).length;
  /** By land. */
  readonly crops = new Map<number, Crop>();
  /**
   * Levels by building id. A building without an entry counts as level 0.
   */
  readonly buildings = new Map<number, number>();
  upgrade: Upgrade | undefined = undefined;
  buff: Buff | undefined = undefined;
  /**
   * Amounts bought so far by shop row. They decide which price step comes next.
   */
  readonly bought = new Map<number, number>();
  /** The day on which seeds and fertilizer were last handed out. */
  suppliedOn = 0;

  /** The lands of others from which this player is stealing. */
  thefts: { readonly ownerId: number; readonly landId: number }[] = [];
  others: number[] = [];
  refreshTime = 0;
  enemies: number[] = [];
  /** When a thief was last driven off. */
  defendedTime = 0;
  /**
   * Newest line first, cut to `LOG_LINES` by `note`.
   */
  log: { readonly targetPlayerId: bigint; readonly time: bigint; readonly content: string }[] = [];
  /** Fought, and not yet settled. */
  fight:
    | { readonly ownerId: number; readonly landId: number; readonly thiefId: number; readonly win: boolean }
    | undefined = undefined;

  /**
   * For requests that need a crop: an empty land is refused here, so callers needn't check.
   */
  crop(landId: number): Crop {
    return this.crops.get(landId) ?? refuse(ErrorCode.notClaimable);
  }

  /**
   * Adds up what all buildings give to one property, each by its formula at its own level.
   * Rounding down happens once, on the sum, so fractions from several buildings can still make a
   * whole.
   */
  property(kind: Property): number {
    let sum = 0;
    for (const [id, LV] of this.buildings) {
      for (const { propertyId, formula } of rowOf("HomeFarmBuild", id).properties)
        if (propertyId === kind) sum += EvalMathHelper.expressionCalc(formula, { LV });
    }
    return Math.floor(sum);
  }

  /**
   * The bonus is in ten-thousandths: a base yield of 100 with 500 of REAP_COUNT gives 105. The
   * yield is fixed now, so a building upgraded later doesn't change crops already in the ground.
   * `age` in milliseconds plants the crop that far in the past.
   */
  sow(landId: number, cropId: number, age = 0): Crop {
    const grown = Math.floor(
      rowOf("HomeFarmCrop", cropId).baseYield * (1 + this.property(Property.REAP_COUNT) / 10_000),
    );
    const crop = {
      cropId,
      planted: Math.floor(this.player.clock.date() - age),
      skipped: 0,
      yield: grown,
      reaped: false,
    };
    this.crops.set(landId, crop);
    return crop;
  }

  /** Opens and closes lands as the level and the privileges say. */
  checkLands(): void {
    const lands = rowsOf("HomeFarmLand");
    const earned = lands.filter(({ unlockLevel }) => unlockLevel <= this.level).length;
    const before = this.landCount;
    // Privileges can add lands beyond the level's, but never more than the table has.
    this.landCount = Math.min(lands.length, earned + this.player.privileges.sum(PrivilegeEnum.FARM_LAND_UNLOCK));
    // At most one of the two slices holds anything. Going from 6 lands to 8 pushes the seventh and
    // eighth, and going from 8 to 6 deletes those two. Crops on closed lands stay in `crops`.
    for (const { id } of lands.slice(before, this.landCount)) this.pushLand(id);
    const values = lands.slice(this.landCount, before).map(({ id }) => id);
    if (values.length > 0) push(this.player, Home_Farm_LandDelete_SubCMD, { values });
  }

  /**
   * `values` is spread last, so it can replace the player's name. Without another player the line
   * carries the id 0.
   */
  note(line: number, other?: Player, values: Parameters<typeof systemText>[1] = {}): void {
    const content = systemText(line, { ...(other && { PLAYER_NAME: [other.role.name] }), ...values });
    this.log = [
      { targetPlayerId: BigInt(other?.id ?? 0), time: BigInt(this.player.clock.date()), content },
      ...this.log,
    ].slice(0, LOG_LINES);
  }

  /**
   * Closed lands are passed over, so the client isn't told of one that it has been made to delete.
   */
  pushLand(id: number): void {
    if (id <= this.landCount) push(this.player, Home_Farm_LandInfoUpdate_SubCMD, this.tellLand(id));
  }

  tellLand(id: number): HomeFarmLandInfoDto {
    const crop = this.crops.get(id);
    if (!crop) return { id };
    const { cropId, reaped, theft, stolenBy = 0 } = crop;
    // Undefined without a theft, in which case spreading it below adds no fields.
    const thief = theft && {
      playerId: BigInt(theft.thiefId),
      beginTime: BigInt(theft.began),
      attackPlayerIds: [BigInt(theft.thiefId)],
    };
    return {
      id,
      cropId,
      reaped,
      plantBeginTime: BigInt(crop.planted),
      skipTime: BigInt(crop.skipped),
      reapYield: crop.yield,
      vegetealInfo: { ...thief, successPlayerId: BigInt(stolenBy) },
    };
  }

  tellUpgrade(): HomeFarmBuildUpgradeInfoDto {
    if (!this.upgrade) return {};
    // Only the name of `assistId` differs in the message; the other fields go out as they are
    // kept.
    const { assistId, ...times } = this.upgrade;
    return { ...times, familyAssistId: assistId };
  }

  tellProperties(): Map<number, bigint> {
    return new Map([Property.REAP_COUNT, Property.SEED_RECOVER].map((kind) => [kind, BigInt(this.property(kind))]));
  }

  tell(): HomeFarmInfoDto {
    return {
      level: this.level,
      landInfoMap: new Map(
        rowsOf("HomeFarmLand")
          .slice(0, this.landCount)
          .map(({ id }) => [id, this.tellLand(id)]),
      ),
      buildInfoMap: new Map([...this.buildings].map(([id, level]) => [id, { id, level }])),
      buildPropertyMap: this.tellProperties(),
    };
  }
}
playerPart("farm", Farm);
