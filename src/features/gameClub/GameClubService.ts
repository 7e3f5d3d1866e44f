/*
 * Ties the club's three requests to their commands. Only the info answer is applied to the model
 * here; the other two are followed up in the callbacks that GameClubModel passes.
 */
import { models } from "../../game/kit.ts";
import { GameClub_Info_SubCMD, GameClub_Reward_SubCMD, GameClub_Update_SubCMD } from "../../net/commands/friends.ts";
import { row, serviceOf } from "../../net/services/service.ts";

export const GameClubService = serviceOf("GameClubService", {
  gameClubInfo: row(GameClub_Info_SubCMD, { apply: (info) => models.GameClubModel.onGameClubInfoRet(info) }),
  gameClubReward: row(GameClub_Reward_SubCMD),
  gameClubUpdate: row(GameClub_Update_SubCMD),
});
