/** The statuses with which this server refuses. Their texts stand in the tables, `world/errorCodes.ts`. */
export const ErrorCode = {
  /** The client shuts the player out of the game on this one. */
  loginExpired: -1000,
  /** The role plays elsewhere now. */
  replaced: -1003,
  notEnough: 1001,
  failed: 1002,
} as const;
