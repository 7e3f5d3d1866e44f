import type { FundStepStatus } from "../../../net/messages/funds.ts";

/** How a reward of a pass or a fund stands. The server knows the first three. */
export enum ClaimState {
  NOT_YET,
  CLAIMABLE,
  CLAIMED,
  /** For buyers, and its step is still ahead. */
  LOCKED = 5,
  /** For buyers, and its step is reached: the purchase is all that is missing. */
  ON_OFFER,
}

/** The state of a reward on the buyers' track. */
export function buyersState(state: ClaimState | undefined, bought: boolean, reached: boolean): ClaimState | undefined {
  if (bought) return state;
  return reached ? ClaimState.ON_OFFER : ClaimState.LOCKED;
}

export const hasClaim = ({ baseStatus, extraStatus }: FundStepStatus): boolean =>
  baseStatus === ClaimState.CLAIMABLE || extraStatus === ClaimState.CLAIMABLE;

export const trackOf = (isBase: boolean) => (isBase ? "baseStatus" : "extraStatus");
