import type { AdProfitEnum } from "../../../src/config/enums.ts";
import type { Player } from "../game/Player.ts";
import type { TableRow } from "./rows.ts";

type Effect = (player: Player, ad: TableRow<"AdProfit">) => void;

const effects = new Map<AdProfitEnum, Effect>();

/** What a watched ad of this slot brings besides its row's reward. When it refuses, the ad isn't counted. */
export function onAd(slot: AdProfitEnum, effect: Effect): void {
  if (effects.has(slot)) throw new Error(`The ad slot ${slot} has an effect already`);
  effects.set(slot, effect);
}

export const applyAd: Effect = (player, ad) => effects.get(ad.id)?.(player, ad);
