/*
 * Lists the places where a tour stops in the net's windows, each with the taps that lead there
 * and, where needed, a changed player. The last stop is a battle: it plays a prepared record with
 * a net on each side and stands still while the nets are up.
 */
import { Ball } from "../../../../sandbox/features/gear/rows/magicNet.ts";
import { fragmentItem } from "../../../../sandbox/tables/world/looks/seniorPieces.ts";
import { ridersRecord, WALNUT_WAGON } from "../../../../sandbox/testkit/riders.ts";
import { tappedInALetter } from "../../../../sandbox/tour/byPost.ts";
import { type Step, stop } from "../../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { battleType } from "../../../battle/manager/battleKinds.ts";
import { UseLogicType } from "../../../config/enums.ts";
import { watch } from "../../../debug/director/DirectorTrial.ts";
import { playTrial, type TrialDirector } from "../../../debug/director/TrialDirector.ts";
import { ProxyMagicNet } from "./MagicNetWindow.ts";

/** The main screen has no slot for it. */
const toNet = () => ProxyMagicNet.Open();
/**
 * The senior stops start with these two steps and add their own taps.
 */
const toSenior = [toNet, "seniorToggle"];

stop("MagicNetView", { way: [toNet] });
stop("MagicNetSmithView smithed and ridden", { way: [toNet, "smithBtn", "smithOneKeyBtn", "rideBtn"] });
stop("MagicNetSmithView below the ball's level", {
  // A net at level 1 is too low for the ball, so the tap on rideBtn brings up the refusal.
  player: ({ magicNet }) => void Object.assign(magicNet, { level: 1, smithCount: 0 }),
  way: [toNet, "rideBtn"],
});
// At the top level there is no next one, so the page shows its end state.
stop("MagicNetSmithView at the top", { player: ({ magicNet }) => magicNet.standAt(20), way: [toNet] });
stop("MagicNetSeniorView", { way: toSenior });
stop("MagicNetSeniorView unlocked and ridden", { way: [...toSenior, "unlockBtn", "rideBtn"] });
stop("MagicNetSeniorView starred", { way: [...toSenior, "clickBtn[2]", "upgradeBtn", "useSkillBtn"] });
stop("MagicNetSeniorView at the top star", { way: [...toSenior, "rightBtn"] });
stop("MagicNetPreView", tappedInALetter(fragmentItem(UseLogicType.MAGIC_NET, Ball.MOON)));

/**
 * Waits for the fight to begin, halts the soldiers and only then puts up their nets, so that the
 * units stay in place while the nets turn.
 */
const duelWithNets: Step = async ({ until, wait }) => {
  const record = ridersRecord(battleType.PVP, WALNUT_WAGON);
  // Both ids have to be in the record before it is played.
  Object.assign(record.aTeamUnits[0]!.soliderFigure!, { magicNetId: Ball.MOON });
  Object.assign(record.bTeamUnits[0]!.soliderFigure!, { magicNetId: Ball.EMBER });
  let director: TrialDirector | undefined;
  // The director is caught in a variable outside, since the wait below has to ask it whether the
  // fight is on.
  watch(() => (director = playTrial(battleType.PVP, record, { opening: async () => {} })));
  await until(() => director?.isFighting);
  const units = BattleManager.instance.soliderMgr;
  units?.stopAllSolider(true);
  // The nets are put up by hand for each unit, and the second after it leaves time for their looks
  // to load.
  for (const unit of units?.allSoliders ?? []) unit.setMagicNet();
  await wait(1);
};
stop("DirectorTrialView with a net on each side", { battle: true, way: [duelWithNets] });
