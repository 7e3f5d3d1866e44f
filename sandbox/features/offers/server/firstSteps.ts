/** The create-role gift, the novice gift and the one-yuan rows. */
import { FunctionOpenEnum as Feature } from "../../../../src/config/enums.ts";
import { playerCommands } from "../../../../src/net/commands/player.ts";
import {
  DAY,
  Deed,
  ErrorCode,
  findRow,
  globalParam,
  grant,
  inform,
  onDeed,
  onLogin,
  type Player,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  rowsOf,
  serve,
  veteranShare,
} from "../../../server/index.ts";
import { onSold } from "../../shop/server/sale.ts";
import { OfferShop, offerId } from "../rows/gifts.ts";
import { isOpenFor } from "./gates.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly firstSteps: FirstSteps;
  }
}

/**
 * What the server keeps of a player's first offers. `lastOneYuanRow` is the id of the last row
 * bought; 0 means none, which makes row 1 the next.
 */
class FirstSteps extends PlayerPart {
  isWelcomed = false;
  lastOneYuanRow = 0;
}
playerPart("firstSteps", FirstSteps);

/** Before it, the gift would open over the guide's first words. */
const FIRST_MISSION_AFTER = 3;

// Reports the gift as received while the main mission is still below 3, so the client doesn't
// offer it yet. The player's own flag stays untouched.
inform(({ firstSteps, mainMission }) => ({
  receivePromptGift: firstSteps.isWelcomed || mainMission.id < FIRST_MISSION_AFTER,
  maxDirectPurchasingId: firstSteps.lastOneYuanRow,
}));

// The flag is set before the gift is granted, so a second request is refused.
serve(playerCommands[1], (player) => {
  if (player.firstSteps.isWelcomed) refuse(ErrorCode.notClaimable);
  player.firstSteps.isWelcomed = true;
  grant(player, globalParam().playerPromptGiftBag, Reason.PLAYER_RECEIVE_PROMPT_GIFT);
  return {};
});

// Marks the gift as taken without granting it.
veteranShare("firstSteps", ({ firstSteps }) => {
  firstSteps.isWelcomed = true;
});

/**
 * `??=` keeps a deadline that is already set, so logging in again doesn't prolong the three days.
 */
function startDeadline({ shop, clock }: Player, goodsId: number): void {
  shop.recordOf(goodsId).linkBuyExpireTime ??= BigInt(clock.date() + 3 * DAY);
}

function offerNoviceGift(player: Player): void {
  if (isOpenFor(player, Feature.SHOP49)) startDeadline(player, offerId(OfferShop.NOVICE, 1));
}
onLogin(offerNoviceGift);
// Catches those who reach the needed level while playing; login covers the rest.
onDeed((player, { deed }) => {
  if (deed === Deed.GRADE && player.client) offerNoviceGift(player);
});

// Goods without a deadline count as expired, since the missing time becomes 0. Buying the first
// gift starts three days for the second; after the second there is no next id to find.
onSold((player, { goods }) => {
  if (goods.belongShopId !== OfferShop.NOVICE) return;
  if ((player.shop.recordOf(goods.id).linkBuyExpireTime ?? 0n) <= player.clock.date()) refuse(ErrorCode.eventOver);
  if (findRow("ShopGoods", goods.id + 1)) startDeadline(player, goods.id + 1);
});

// Goods from elsewhere pass through. A row must be the next in order, and its stage must lie
// behind the player: row 1 names stage 108, so 109 is the first that will do.
onSold(({ firstSteps, idle }, { goods }) => {
  const row = rowsOf("OneYuanDirectPurchase").find(({ shopGoodsId }) => shopGoodsId === goods.id);
  if (!row) return;
  if (row.id !== firstSteps.lastOneYuanRow + 1 || idle.tollgateId <= row.tollgateId) refuse(ErrorCode.locked);
  firstSteps.lastOneYuanRow = row.id;
});
