/** What a client that has played on knows otherwise than a fresh one, on purpose. */
const MEANT: readonly (readonly [RegExp, string])[] = [
  [/^HookModel\.(?:online|speedUp)Counter\.due$|^HookModel\.onlineTime$/, "it counts from the login"],
  [/^HomeSlaveModel\.rewardLabelInfo\.\w+\.(?:openTime|statMill|rewardMap)/, "a running income, as of the last look"],
  [/^HomeFarmModel\.homeFarmInfo\.extInfo\.itemRecoverMap/, "a running income, as of the last look"],
  [/^MiningModel\..*(?:\.id|lastCellId)$/, "cells are numbered as they are made"],
  [/(?:fightPower|Figure\.\w+)$/, "lists of players are as of the last look"],
  [/^HomeParkModel\.homeParkInfo\..*\.(?:maxHp|hp)$/, "a parked mount's strength is as of the last look"],
  [/^HomeParkModel\.parkInfoBack$/, "the half of a refresh that has no other half"],
];

export const isMeant = (path: string): boolean => MEANT.some(([pattern]) => pattern.test(path));
