/*
 * Runs the lantern feast in rounds: login days are counted, each day's gift is claimed once the
 * round is checked, and the feast's shop sells under the same check.
 */
import { FunctionOpenEnum as Feature, ShopEnum } from "../../../src/config/enums.ts";
import { festivalCommands } from "../../../src/net/commands/activities.ts";
import { activity, Deed, grant, onDeed, playerPart, Reason, rowOf, serve, veteranShare } from "../../server/index.ts";
import { LoginDays } from "../sevenDayLogin/server/LoginDays.ts";
import { onSold } from "../shop/server/sale.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly feastDays: LoginDays;
  }
}
playerPart("feastDays", LoginDays);

const feast = activity({
  type: "OPERATE",
  id: Feature.OPERATE_SIGN,
  days: 12,
  pause: 2,
  delay: 7,
  // Who is online when a round begins has no login ahead to count the day, so it is counted here.
  // Others get it from the login deed below.
  onRound: ({ feastDays, shop, client }) => {
    feastDays.restart();
    if (client) feastDays.countToday();
    shop.renew(({ belongShopId }) => belongShopId === ShopEnum.SHOP_QiXi);
  },
});

onDeed((player, { deed }) => {
  if (deed === Deed.LOGIN) player.feastDays.countToday();
});

// The client asks on every new day, also between two rounds.
serve(festivalCommands[5], (player) => {
  const { loginDays, claimed } = player.feastDays;
  return feast.roundOf(player)?.status === "OPEN" ? { loginDays, receiveIds: claimed } : {};
});

// Both checks come before the grant, so a throw in either leaves the gift unpaid.
serve(festivalCommands[6], (player, { value: day }) => {
  feast.during(player);
  player.feastDays.claim(day);
  grant(player, [rowOf("OperateSign", day).rewards], Reason.OPERATE_SIGN);
  return { value: true };
});

onSold((player, { goods }) => {
  if (goods.belongShopId === ShopEnum.SHOP_QiXi) feast.during(player);
});

// Joining comes first, because a round that starts restarts the days and would wipe what
// makeUnderWay sets.
veteranShare("feastDays", (player) => {
  feast.join(player);
  player.feastDays.makeUnderWay();
});
