/*
 * Counts the ads a player watches on the ad page and pays out the steps of ShopAdAccum. Slots
 * raise the count, one command reads it, and another claims the present step and moves to the
 * next.
 */
import { shopCommands } from "../../../../src/net/commands/shop.ts";
import type { ShopAdAccumDto } from "../../../../src/net/messages/shop.ts";
import { ErrorCode, grant, onAd, PlayerPart, playerPart, Reason, refuse, rowOf, serve } from "../../../server/index.ts";
import { AD_SLOTS } from "../rows/ads.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly adBar: AdBar;
  }
}

/** The ads of the ad page, counted towards a step. Those beyond it count for the next. */
class AdBar extends PlayerPart {
  cfgId = 1;
  count = 0;

  tell(): ShopAdAccumDto {
    return { cfgId: this.cfgId, count: this.count };
  }
}
playerPart("adBar", AdBar);

for (const slot of AD_SLOTS) onAd(slot, ({ adBar }) => void adBar.count++);

serve(shopCommands[4], ({ adBar }) => adBar.tell());
serve(shopCommands[5], (player) => {
  const { adBar } = player;
  const { count, reward, nextId } = rowOf("ShopAdAccum", adBar.cfgId);
  if (adBar.count < count) refuse(ErrorCode.notClaimable);
  // Subtracts instead of clearing: five ads at a step of three leave two for the next.
  adBar.count -= count;
  adBar.cfgId = nextId;
  if (reward) grant(player, [reward], Reason.SHOP_AD_ACCUM);
  return adBar.tell();
});
