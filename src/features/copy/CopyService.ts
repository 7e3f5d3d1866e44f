/*
 * Binds the copy commands to names. A row with an `apply` passes its answer on to the copy model,
 * which keeps the state, while the other rows are bound to their command alone.
 */
import { models } from "../../game/kit.ts";
import {
  Copy_AddMatch_SubCMD,
  Copy_CancelMatch_SubCMD,
  Copy_ChangePartner_SubCMD,
  Copy_Close_SubCMD,
  Copy_GuardMatchPush_SubCMD,
  Copy_Info_SubCMD,
  Copy_InviteFriend_SubCMD,
  Copy_Raid_SubCMD,
  Copy_TollgateBegin_SubCMD,
  Copy_TollgateReward_SubCMD,
} from "../../net/commands/copies.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * A function, so the model is looked up when an answer arrives and not while this module loads.
 */
const model = () => models.CopyModel;

export const CopyService = serviceOf("CopyService", {
  info: row(Copy_Info_SubCMD, { apply: (info) => model().infoRet(info) }),
  tollgateBegin: row(Copy_TollgateBegin_SubCMD, { apply: () => model().tollgateBeginRet() }),
  tollgateReward: row(Copy_TollgateReward_SubCMD),
  raid: row(Copy_Raid_SubCMD),
  addMatch: row(Copy_AddMatch_SubCMD),
  cancelMatch: row(Copy_CancelMatch_SubCMD),
  close: row(Copy_Close_SubCMD),
  inviteFriend: row(Copy_InviteFriend_SubCMD, { apply: (mate) => model().inviteFriendRet(mate) }),
  changePartner: row(Copy_ChangePartner_SubCMD),
  guardMatchPush: row(Copy_GuardMatchPush_SubCMD, { apply: (push) => model().copyGuardMatchPushRet(push) }),
});
