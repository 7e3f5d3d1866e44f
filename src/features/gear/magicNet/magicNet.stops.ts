import { Ball } from "../../../../sandbox/features/gear/rows/magicNet.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";
import { ProxyMagicNetPre } from "./MagicNetPreWindow.ts";
import { ProxyMagicNet } from "./MagicNetWindow.ts";

/** The main screen has no slot for it. */
const toNet = () => ProxyMagicNet.Open();
const toSenior = [toNet, "seniorToggle"];

stop("MagicNetView", { way: [toNet] });
stop("MagicNetSmithView smithed and ridden", { way: [toNet, "smithBtn", "smithOneKeyBtn", "rideBtn"] });
stop("MagicNetSmithView below the ball's level", {
  player: ({ magicNet }) => void Object.assign(magicNet, { level: 1, smithCount: 0 }),
  way: [toNet, "rideBtn"],
});
stop("MagicNetSmithView at the top", { player: ({ magicNet }) => magicNet.standAt(20), way: [toNet] });
stop("MagicNetSeniorView", { way: toSenior });
stop("MagicNetSeniorView unlocked and ridden", { way: [...toSenior, "unlockBtn", "rideBtn"] });
stop("MagicNetSeniorView starred", { way: [...toSenior, "clickBtn[2]", "upgradeBtn", "useSkillBtn"] });
stop("MagicNetSeniorView at the top star", { way: [...toSenior, "rightBtn"] });
stop("MagicNetPreView", { way: [() => ProxyMagicNetPre.Open((preview) => preview.onSetData(Ball.MOON))] });
