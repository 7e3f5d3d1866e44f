/*
 * Registers stops of the tour for the older duel screen: its entrance, the fight under way, and
 * the victory pop-up for both the arena and the ladder. Each way opens a fight and then either
 * holds the picture for a while or fells the opposing team.
 */
import { heldAtBanner, heldFor, openLegacyArena, openLegacyLadder } from "../../../../sandbox/tour/legacyDuels.ts";
import { type Step, stop } from "../../../../sandbox/tour/stop.ts";
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { SoliderTeamType } from "../../../battle/manager/battleKinds.ts";

const units = () => BattleManager.instance.soliderMgr;
const arena: Step = ({ player }) => openLegacyArena(player, player.town.folk[50]!);
const ladder: Step = ({ player }) => openLegacyLadder(player);

const felled: Step = async ({ until }) => {
  // A missing manager or hero yields undefined, not false, so this waits through loading as well
  // as through the intro.
  await until(() => units()?.SelfHero?.isPause === false);
  units()?.TestInjure(SoliderTeamType.B);
};

stop("ArenaBattleView entrance", { battle: true, way: [arena, heldAtBanner] });
stop("ArenaBattleView", { battle: true, way: [arena, heldFor(4)] });
stop("ArenaBattleView ladder", { battle: true, way: [ladder, heldFor(0.1)] });
stop("ChallengeSuccessView of the older screen", {
  battle: true,
  way: [({ player }) => openLegacyArena(player, player.town.folk[0]!), felled],
});
stop("ChallengeSuccessView of the older screen's ladder", {
  battle: true,
  // The server picks the opponent and says who wins: the group is left with the town's weakest.
  player({ town: { folk }, ladder: { dan } }) {
    // With everyone in the player's dan but a single one enrolled, the challenge can find no other
    // opponent.
    for (const other of folk) Object.assign(other.ladder, { dan, enrolled: other === folk[0] });
  },
  way: [ladder, felled],
});
