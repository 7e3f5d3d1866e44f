/*
 * Lists the states of the artifact windows that the sandbox tour visits. Each stop names the taps
 * that lead there and, where the ordinary player won't do, prepares the player first.
 */
import { Artifact } from "../../../../sandbox/tables/world/looks/ids.ts";
import { fragmentItem } from "../../../../sandbox/tables/world/looks/seniorPieces.ts";
import { tappedInALetter } from "../../../../sandbox/tour/byPost.ts";
import { stop } from "../../../../sandbox/tour/stop.ts";
import { UseLogicType } from "../../../config/enums.ts";

const toArtifacts = ["menuBtnItemBox", "artifact"];
const toSenior = [...toArtifacts, "seniorToggle"];

stop("ArtifactView", { way: [...toArtifacts, "upgradeBtn", "wearButton"] });
stop("ArtifactView below the wearing level", {
  // void discards what Object.assign returns, so the callback only changes the player.
  player: ({ artifacts }) => void Object.assign(artifacts, { level: 2, levelExp: 1 }),
  way: toArtifacts,
});
stop("ArtifactView at the top", { player: ({ artifacts }) => artifacts.standAt(35), way: toArtifacts });
stop("ArtifactView senior", { way: toSenior });
stop("ArtifactView senior at the top star", { way: [...toSenior, "rightBtn", "wearButton"] });
stop("ArtifactView senior starred", { way: [...toSenior, "clickBtn[2]", "upgradeBtn", "useSkillBtn"] });
// The preview has no button in the menu path; it is reached by tapping the artifact's fragment
// item in a letter.
stop("ArtifactPreView", tappedInALetter(fragmentItem(UseLogicType.ARTIFACT, Artifact.GLOBE)));
