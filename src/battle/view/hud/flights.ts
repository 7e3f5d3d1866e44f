// Coins and boxes fly to their counters. The main screen draws them; the counters show the new amount when they have landed.
import { GeneralItemId } from "../../../config/enums.ts";
import { type Vec2, type Vec3, vec3 } from "../../../engine/base/math.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import { cosmeticRandom } from "../../manager/chance.ts";

/** One icon of a swarm. */
export interface ItemFlight {
  readonly worldPosition: Vec3;
  readonly itemId: GeneralItemId;
  readonly index: number;
  /** Seconds before it sets off. */
  readonly delay: number;
  readonly sound?: boolean;
}

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.BattleItemCollect]: ItemFlight;
  }
}

interface Swarm {
  readonly itemId: GeneralItemId;
  readonly countdown: string;
  /** Until the last icon has landed. */
  readonly seconds: number;
  /** How far from their source the icons appear. */
  readonly x: readonly [least: number, most: number];
  readonly y: readonly [least: number, most: number];
}

const FIELD = [-300, 300] as const;

export const COINS: Swarm = {
  itemId: GeneralItemId.COIN,
  countdown: "changUnderCoinNum",
  seconds: 2.1,
  x: [-100, 100],
  y: [-150, 50],
};

export const BOXES: Swarm = {
  itemId: GeneralItemId.RADISH,
  countdown: "changUnderBoxNum",
  seconds: 2,
  x: FIELD,
  y: FIELD,
};

const FIRST_DELAY = 0.3;
const SECONDS_PER_DROP = 0.1;

/** However many they are, the icons set off within a second. A swarm that follows another puts off the counter's change. */
export function fly(swarm: Swarm, from: Readonly<Vec2>, count: number, sound?: boolean): void {
  const { itemId, seconds, x, y } = swarm;
  const shown = BattleOptimize.DYN_PERFOR_UNDERCOINORBOX_TWEEN;
  for (let index = 0; shown && index < count; index++) {
    const worldPosition = vec3(
      from.x + cosmeticRandom.getRandomFloat(...x),
      from.y + cosmeticRandom.getRandomFloat(...y),
    );
    const delay = FIRST_DELAY + index / count;
    vemo.message.dispatchEvent(GameEvent.BattleItemCollect, { worldPosition, itemId, index, delay, sound });
  }
  changeCounter(swarm, shown ? seconds : 0);
}

/** Each icon starts where its drop lay. The counter waits a second even when none is shown. */
export function flyFromGround(swarm: Swarm, places: readonly Readonly<Vec2>[]): void {
  const shown = BattleOptimize.DYN_PERFOR_UNDERCOINORBOX_TWEEN ? places : [];
  flyAtOnce(swarm.itemId, shown);
  changeCounter(swarm, 1 + SECONDS_PER_DROP * shown.length);
}

/** From all over the field. No counter waits for them. */
export function flyAnyItem(itemId: GeneralItemId, count: number): void {
  if (!BattleOptimize.DYN_PERFOR_UNDERCOINORBOX_TWEEN) return;
  const anywhere = () => vec3(cosmeticRandom.getRandomFloat(...FIELD), cosmeticRandom.getRandomFloat(...FIELD));
  flyAtOnce(itemId, Array.from({ length: count }, anywhere));
}

function flyAtOnce(itemId: GeneralItemId, places: readonly Readonly<Vec2>[]): void {
  for (const [index, { x, y }] of places.entries()) {
    const flight = { worldPosition: vec3(x, y), itemId, index, delay: 0, sound: false };
    vemo.message.dispatchEvent(GameEvent.BattleItemCollect, flight);
  }
}

function changeCounter({ itemId, countdown }: Swarm, seconds: number): void {
  const landed = (): void => vemo.message.dispatchEvent(GameEvent.ToChangNumAfterShow, itemId);
  VTimer.instance.SetCd(countdown, seconds, undefined, landed);
}
