import { RandomManager } from "../../framework/random/RandomManager.ts";

/**
 * Chance for what is only seen and heard: effects, shouts, the scatter of damage numbers. The rules draw from `vemo.random`
 * alone, so that a seed gives the same battle however much of it is shown.
 */
export const cosmeticRandom = new RandomManager();
