import { item } from "../../../../sandbox/tables/rows.ts";
import { PassGoods } from "../../../../sandbox/tables/world/items/passGoods.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../../../config/enums.ts";
import { TipsManager } from "../../../framework/dialogs/TipsManager.ts";
import { ProxyActivateExtraReward } from "./ActivateExtraRewardWindow.ts";
import { ProxySpeedUpTip } from "./SpeedUpTipWindow.ts";

const done = (): void => TipsManager.toast("OK");
const askFor = (cost: number, text?: string) => () => ProxySpeedUpTip.Open((tip) => tip.onData(cost, text, done));

const track = [Id.RADISH, Id.SKILL_TICKET, Id.PEER_TICKET, Id.SPEED_UP_TICKET, Id.DEITY_HAMMER, Id.BIRD_COIN].flatMap(
  (itemId) => [item(itemId, 30), item(Id.DIAMOND, 200)],
);
const offer = (): void =>
  ProxyActivateExtraReward.Open((window) => window.initData(track, PassGoods.GOLDEN_LEAF, done, null, true));

stop("SpeedUpTipView", { way: [askFor(140)] });
stop("SpeedUpTipView for a purchase", { way: [askFor(60, "购买3个挑战书"), "noPrompt"] });
stop("ActivateExtraRewardView", { way: [offer] });
