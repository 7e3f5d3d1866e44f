import { rowsOf } from "../../../sandbox/server/index.ts";
import { stop } from "../../../sandbox/tour/stop.ts";
import { ProxyRebateEgg } from "./RebateEggPage.ts";

const toPage = [() => ProxyRebateEgg.Open((page) => page.UpdateView())];

stop("RebateEggView", { way: toPage });
stop("RebateEggView with a sum missing", { player: ({ eggs }) => void (eggs.paid = 50), way: toPage });
stop("RebateEggView all claimed", {
  player({ eggs }) {
    eggs.paid = 100_000;
    eggs.claimed = rowsOf("RebateEgg").map(({ id }) => id);
  },
  way: toPage,
});
stop("CommonRewardView of an egg", { way: [...toPage, "tipsBtn"] });
