/*
 * Lists the stops of a tour through the gachapon, turntable, treasury and ancient gift windows.
 * Each stop has a name and a way of taps and pauses that leads there, and some first change the
 * player's state on the sandbox server.
 */
import { gachaponRounds } from "../../../sandbox/features/activities/server/gachapon.ts";
import { epic } from "../../../sandbox/features/activities/server/treasury.ts";
import { DAY, type Player } from "../../../sandbox/server/index.ts";
import { pause, type StopOptions, stop } from "../../../sandbox/tour/stop.ts";

/**
 * While a light runs the cover lies over the page, so the stops that show a spin have to accept
 * this message.
 */
const COVERED = [/is covered by \S*blockInputBtn/];
const GACHAPON = "BtnFunctionLuckyGachapon";

function picking(plan: number, option: number): StopOptions {
  return {
    player(player, server) {
      // Two plans take turns, so if the wanted one isn't running, seven days later it is.
      if (gachaponRounds.roundOf(player)?.plan !== plan) server.skip(7 * DAY);
      // The key is made of the plan and a 1: plan 2 gives 201.
      player.gachapon.picks.set(plan * 100 + 1, option);
    },
    way: [GACHAPON],
  };
}

stop("LuckyGachaponView", { way: [GACHAPON, pause(4)] });
stop("LuckyGachaponView spinning", { way: [GACHAPON, "getTenBtn"], allow: COVERED });
[
  ["a mount", "an artifact", "a magic net"],
  ["a cart", "wings", "diamonds"],
].forEach((options, index) => {
  // The outer index gives the plan, from 1 on, and the inner one the option, from 0 on.
  for (const [option, prize] of options.entries()) stop(`LuckyGachaponView with ${prize}`, picking(index + 1, option));
});
stop("LuckyGachaponMainView", { way: [GACHAPON, "skipAnimationToggle", pause(4)] });
stop("LuckyGachaponOptionalView", { way: [GACHAPON, "bigGiftBtn", "optionalToggle1"] });
stop("LuckyGachaponRateView", { way: [GACHAPON, "rateBtn"] });
stop("LuckyGachaponMissionView", { way: [GACHAPON, "LuckyGachaponView/taskBtn"] });
stop("LuckyGachaponShopView", { way: [GACHAPON, "LuckyGachaponView/giftBtn"] });

const TURNTABLE = ["featureBtn", "LuckyTurnBtn"];
stop("LuckyTurnView", { way: TURNTABLE });
stop("LuckyTurnView cooling down", {
  // A last turn made just now keeps the wheel cooling, although two turns are left.
  player: ({ turntable, clock }) => Object.assign(turntable, { times: 2, lastTurn: clock.date() }),
  way: TURNTABLE,
});
stop("LuckyTurnView for an ad", { player: ({ turntable }) => Object.assign(turntable, { times: 0 }), way: TURNTABLE });

function emptyPool(player: Player): void {
  // Raises each prize's wins to its limit, which is what the page takes for an empty pool.
  for (const { id, limitCount } of epic.prizes) epic.poolOf(player).wins.set(id, limitCount);
}

const TREASURY = "BtnFunctionAncientTreasure";
stop("AncientTreasureView", { way: [TREASURY, pause(4)] });
stop("AncientTreasureView supreme and spinning", {
  way: [TREASURY, "supremeToggle", "getFiftyButton"],
  allow: COVERED,
});
stop("AncientTreasureView empty", { player: emptyPool, way: [TREASURY] });
stop("AncientTreasureGiftView", { way: [TREASURY, "giftToggle"] });
// Goes to the other edition and back, so the page is reached by a change of tabs.
stop("AncientTreasureEpicView", { way: [TREASURY, "supremeToggle", "epicToggle"] });
stop("AncientTreasureSupremeView", { way: [TREASURY, "supremeToggle", pause(4)] });

stop("AncientGiftView", { way: ["BtnFunctionAncientGift"] });
