import { UseLogicType } from "../../../src/config/enums.ts";
import { parseItemAmounts } from "../../../src/game/common/itemAmounts.ts";
import { Player_OptionalGiftUse_SubCMD } from "../../../src/net/commands/player.ts";
import {
  DAY,
  ErrorCode,
  grant,
  item,
  onUseLogic,
  Reason,
  refuse,
  rowOf,
  serve,
  times,
  veteranShare,
  withdraw,
} from "../../server/index.ts";
import { GiftPack } from "./rows.ts";

// These two kinds never reach a backpack: they open as they are granted.
onUseLogic(UseLogicType.GIFT_NORMAL, (_, { param, count }) => ({ instead: times(parseItemAmounts(param), count) }));
onUseLogic(UseLogicType.GIFT_REWARD, ({ dice }, { param, count }) => {
  const { rewardData } = rowOf("Reward", Number(param));
  return { instead: Array.from({ length: count }, () => dice.pick(rewardData).item) };
});

serve(Player_OptionalGiftUse_SubCMD, (player, { values: [giftId = 0, index = -1] = [] }) => {
  const { useLogic } = rowOf("GeneralItem", giftId);
  if (useLogic?.logic !== UseLogicType.GIFT_OPTIONAL) refuse(ErrorCode.failed);
  const choice = parseItemAmounts(useLogic.param)[index] ?? refuse(ErrorCode.failed);
  if (player.backpack.count(giftId) < 1n) refuse(ErrorCode.notEnough);
  // The gain first: when it is a gift itself, the player is at no moment without one, and the list of gifts stays open.
  grant(player, [choice], Reason.GIFT_OPTIONAL);
  withdraw(player, [item(giftId)], Reason.GIFT_OPTIONAL);
  return { value: true };
});

veteranShare("gifts", (player) => {
  grant(player, [item(GiftPack.PROVISIONS, 2), item(GiftPack.COMPANY), item(GiftPack.ATTIC)]);
  const propParams = new Map([GiftPack.PICNIC_BASKET, GiftPack.SQUIRRELS_HOARD, GiftPack.COMPANY].map((id) => [id, 1]));
  player.mails.add(
    { title: "三个包裹，一个在动", content: "邮局提醒：请先拆会动的那个。\n\n——松鼠邮局", propParams },
    4 * DAY,
  );
});
