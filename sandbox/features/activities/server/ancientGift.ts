// The gifts are goods like any other; the sale holds their thresholds against the day's sum.
import { veteranShare } from "../../../server/index.ts";
import { ancientGifts } from "../rows/ancientGift.ts";

veteranShare("ancient gift", ({ shop }) => {
  const [secondThreshold] = ancientGifts[1]!;
  shop.paidToday = Math.max(shop.paidToday, secondThreshold * 100);
});
