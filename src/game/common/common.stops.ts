/*
 * Registers tour stops for the item and reward views, each with the steps that lead to it. Most
 * share the page and the tolerated text in items.
 */
import { stop } from "../../../sandbox/tour/stop.ts";

/** The page shows an unknown item on purpose. */
const items = { page: "items", allow: [/该数据999999/] };

stop("ItemsView", items);
stop("ItemDataDetailsView", { ...items, way: ["items/PropItem#[4]"] });
stop("ItemDataDetailsView of a limited prize", { ...items, way: ["prizes/PropItemTreasureItem"] });
stop("ItemDataDetails2View", { ...items, way: ["Currency2Item[1]"] });
// Doesn't spread items, so it names no page and tolerates no unknown-item text.
stop("ItemDataDetails2View at the lower edge", { way: ["menuBtnItemBox", "mountNode", "CurrencyItem"] });
stop("RewardsView one", { ...items, way: ["oneBtn"] });
stop("RewardsView few", { ...items, way: ["fewBtn"] });
stop("RewardsView many", { ...items, way: ["manyBtn"] });
stop("RewardsView with a big prize", { ...items, way: ["prizeBtn"] });
stop("CommonRewardView", { ...items, way: ["previewBtn"] });
stop("CommonRewardView not yet earned", { ...items, way: ["notYetBtn"] });
