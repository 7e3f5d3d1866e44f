/*
 * Ties each invitation command to its log texts and, for the info, to the model that stores the
 * answer. The model sends what these rows build.
 */
import { models } from "../../game/kit.ts";
import {
  Invite_GameSubscribe_SubCMD,
  Invite_InviteFriendInfo_SubCMD,
  Invite_InviteFriendReward_SubCMD,
  Invite_ShareGame_SubCMD,
} from "../../net/commands/player.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * Yields both texts from one: "X" is logged as "X", and a failure as "X错误:".
 */
const logged = (log: string) => ({ log, errorLog: `${log}错误:` });

export const InviteFriendService = serviceOf("InviteFriendService", {
  inviteFriendInfo: row(Invite_InviteFriendInfo_SubCMD, {
    // The window draws from the model, so the answer has to be stored there. The model is looked
    // up when an answer comes, not when this table is built.
    apply: (info) => models.InviteFriendModel.onInviteFriendInfoRet(info),
    ...logged("邀请分享信息"),
  }),
  inviteFriendReward: row(Invite_InviteFriendReward_SubCMD, logged("邀请分享奖励领取返回")),
  shareGame: row(Invite_ShareGame_SubCMD, logged("分享游戏")),
  gameSubscribe: row(Invite_GameSubscribe_SubCMD),
});
