/** What the windows of passes and funds have in common. */
import type { ShopGoods } from "../../config/records/shop.ts";
import { ProxyActivateExtraReward } from "../../game/common/offers/ActivateExtraRewardWindow.ts";
import { GameEvent, type ItemAmount, models, ResHelper, say, TipsManager, vemo } from "../../game/kit.ts";

export const bannerPath = (picture: string): string => ResHelper.getPassCardFundImagePath(`banner_${picture}`);
export const emblemPath = (picture: string): string => ResHelper.getPassCardFundAtlasPath(`zi_${picture}`);

/** The buyers' track is sold only once. */
export function buyTrack(goods: ShopGoods | undefined, bought: boolean, onBought: () => void): void {
  if (bought) TipsManager.toast(say("您已购买过该商品"));
  else if (goods) models.ShopModel.buy(goods, onBought);
}

/** Shows all that lies on the buyers' track, summed, with its price. */
export function offerTrack(rewards: readonly ItemAmount[], goodsId: number, onBought?: () => void): void {
  ProxyActivateExtraReward.Open((offer) => offer.initData(rewards, goodsId, onBought, null, true));
}

export const tellOfferTaken = (): void => vemo.message.dispatchEvent(GameEvent.PassCardActiveFarmBuySuccess);
export const tellSupplyChange = (): void => vemo.message.dispatchEvent(GameEvent.PassTollgateSupplyChange);
