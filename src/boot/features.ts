/**
 * Brings the features' code, which is more than half of all and nothing to a player who isn't in the game. A browser loads it while
 * the login window stands; other hosts have it from the start.
 */
export const features: { load(): Promise<unknown> } = { load: () => Promise.resolve() };
