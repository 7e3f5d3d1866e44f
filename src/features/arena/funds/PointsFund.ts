import { ClaimState, hasClaim, trackOf } from "../../../game/common/tracks/ClaimState.ts";
import { BaseModel, type ItemAmount, itemAmounts, setDot, vemo } from "../../../game/kit.ts";
import type { FundArenaOverflowResult, FundStepStatus } from "../../../net/messages/funds.ts";

export interface Grade {
  readonly id: number;
  readonly baseReward: readonly ItemAmount[];
  readonly extraReward: readonly ItemAmount[];
}

export type Done = (() => void) | undefined;

function markClaimed(status: FundStepStatus | undefined, isBase: boolean): void {
  const track = trackOf(isBase);
  if (status?.[track] === ClaimState.CLAIMABLE) status[track] = ClaimState.CLAIMED;
}

/**
 * A fund whose grades are reached with points, and whose further points fill boxes. Every status is the server's: only a
 * claim that it has answered is marked here.
 */
export abstract class PointsFund<G extends Grade> extends BaseModel {
  readonly arenaFundStatusDic = new Map<number, FundStepStatus>();
  /** Boxes that are ready. */
  overflowCount = 0;
  /** Points in the next box. */
  overflowProgress = 0;

  /** Raised after every change. */
  abstract readonly changeEvent: string;
  /** That of its own button first. */
  abstract readonly redKeys: readonly [string, string];
  abstract IsOpen(): boolean;
  abstract getConfigList(): G[];

  getAllExtraRewardList(): ItemAmount[] {
    const sums = new Map<number, number>();
    for (const { itemId, itemCount } of this.getConfigList().flatMap(({ extraReward }) => extraReward)) {
      sums.set(itemId, (sums.get(itemId) ?? 0) + Number(itemCount));
    }
    return itemAmounts(sums);
  }

  protected checkRed(): void {
    const isDue = this.IsOpen() && (this.overflowCount > 0 || [...this.arenaFundStatusDic.values()].some(hasClaim));
    for (const key of this.redKeys) setDot(key, isDue);
  }

  // Answers and pushes

  protected takeStatuses(statuses: readonly FundStepStatus[] = []): void {
    for (const status of statuses) this.arenaFundStatusDic.set(status.configId ?? 0, status);
  }

  protected takeOverflow({ overflowCount = 0, overflowProgress = 0 }: FundArenaOverflowResult, onDone?: Done): void {
    this.overflowCount = overflowCount;
    this.overflowProgress = overflowProgress;
    this.changed(onDone);
  }

  protected claimed(configId: number, isBase: boolean, onDone: Done): void {
    markClaimed(this.arenaFundStatusDic.get(configId), isBase);
    this.changed(onDone);
  }

  protected claimedAll(onDone: Done): void {
    for (const status of this.arenaFundStatusDic.values())
      for (const isBase of [true, false]) markClaimed(status, isBase);
    this.overflowCount = 0;
    this.changed(onDone);
  }

  private changed(onDone: Done): void {
    this.checkRed();
    vemo.message.dispatchEvent(this.changeEvent);
    onDone?.();
  }
}
