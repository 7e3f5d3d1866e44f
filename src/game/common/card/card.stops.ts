/*
 * Registers named stops on and around the player's card, each with the steps that lead there. A
 * step is a node to tap, a function that types into a field, or a pause. The ways all begin with
 * `toCard`, which opens the card, and some stops also name the account that they need.
 */
import { WHITE_LISTED } from "../../../../sandbox/server/game/LoginDesk.ts";
import { pause, type Step, stop } from "../../../../sandbox/tour/stop.ts";

const toCard = ["featureBtn", "FeatureView/avatarFrame"];
const redeem = (code: string): Step[] => [...toCard, "BtnRedeemCode", ({ type }) => type("InputStr", code), "BtnOK"];

stop("BaseInfoPanelView", { way: toCard });
stop("BaseInfoPanelView settings", { way: [...toCard, "ToggleSetting"] });
stop("BaseInfoPanelView first rename", { account: "newcomer", way: [...toCard, "BtnChangeName"] });
// Names no account, because a newcomer's first rename would be free and show no price.
stop("BaseInfoPanelView paid rename", {
  way: [...toCard, "BtnChangeName", ({ type }) => type("InputStr", "荷包蛋骑士")],
});
stop("BaseInfoPanelView gender", { way: [...toCard, "BtnChangeGender"] });
stop("BaseInfoPanelView of a girl", { way: [...toCard, "BtnChangeGender", "FemaleToggle", "BtnOK"] });
stop("BaseInfoPanelView gift code", { way: [...toCard, "BtnRedeemCode"] });
stop("BaseInfoPanelView with the performance figures", { way: [...redeem("QUIVAR"), pause(1)] });
stop("RewardsView of a gift code", { way: redeem("ACORN") });
stop("SelectServerView from the card", { way: [...toCard, "BtnChooseServer"] });
stop("SelectServerView before a change", {
  way: [...toCard, "BtnChooseServer", "serverGroupItem[1]", "serverItem[1]"],
});
stop("TipsView before a logout", { way: [...toCard, "BtnLogout"] });
// Six taps, because the first five on refresh bring no dialog.
stop("TipsView of a new version", { account: WHITE_LISTED, way: [...toCard, ...Array<Step>(6).fill("BtnRefresh")] });
