/** What comes next on the class ladder. */
export enum FactionState {
  NONE,
  /** The title is complete, and the next one is reached by a plain promotion, with a transfer or with the awakening. */
  Evolution,
  Transfer,
  Awaken,
  /** Missions or property levels are still open. */
  Mission,
  /** The title allows a later class already. */
  Transfer_No_Conditions,
  Awaken_No_Conditions,
}

/** The stage of the awakened classes, which is the last. */
export const AWAKENED_STAGE = 5;

/** Ids of the texts on the step's button, and above it. */
export const steps = {
  promotion: { name: 900000970, caption: 900000201 },
  transfer: { name: 900000971, caption: 900000202 },
  awakening: { name: 900000972, caption: 900000203 },
} as const;

export function stepOf(state: FactionState): (typeof steps)[keyof typeof steps] {
  if (state === FactionState.Transfer || state === FactionState.Transfer_No_Conditions) return steps.transfer;
  if (state === FactionState.Awaken || state === FactionState.Awaken_No_Conditions) return steps.awakening;
  return steps.promotion;
}

export const isTransferDue = (state: FactionState): boolean =>
  state === FactionState.Transfer_No_Conditions || state === FactionState.Awaken_No_Conditions;
