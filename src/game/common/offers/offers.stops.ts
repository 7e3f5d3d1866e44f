import { toCopyTab } from "../../../../sandbox/tour/copies.ts";
import { toSpeedUp, withBoxReady } from "../../../../sandbox/tour/speedUp.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../../../config/enums.ts";
import { CopyTypeEnum } from "../../../config/openEnums.ts";

stop("SpeedUpTipView", {
  player(player) {
    withBoxReady(player);
    player.backpack.items.delete(Id.SPEED_UP_TICKET);
    player.backpack.items.set(Id.DIAMOND, 20_000n);
  },
  way: toSpeedUp,
});
stop("SpeedUpTipView for a purchase", {
  player: ({ backpack }) => void backpack.items.delete(Id.SOUL_KEY),
  way: [...toCopyTab(CopyTypeEnum.SOULTOWER), "CopySoulItem", "challengeBtn", "noPrompt"],
});
