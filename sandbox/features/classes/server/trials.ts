import { CopyTypeEnum } from "../../../../src/config/openEnums.ts";
import type { Player } from "../../../server/index.ts";
import { trialTitles } from "../../../tables/world/progress/trials.ts";
import { setPassed } from "../../copy/server/progress.ts";
import { onTrial } from "../../copy/server/tollgates.ts";

onTrial({
  begin: ({ title }, trial) => title.requireWayOut(trial.id),
  won({ title }, trial) {
    title.requireWayOut(trial.id);
    title.promoteAndTell();
  },
});

/** Gives a title as if it had been earned, with the trials on the way there. */
export function placeAt(player: Player, titleId: number): void {
  player.title.begin(titleId);
  setPassed(player, CopyTypeEnum.FACTION_TRANSFER, trialTitles.filter((id) => id < titleId).length);
}
