/*
 * Maps the friends' network commands to named calls and says what becomes of the messages that
 * come back. FriendModel sends requests through these rows, and where a row has an apply function,
 * the message is handed to the model's matching method. The four push rows at the end carry
 * messages that the server sends unasked.
 */
import { models } from "../../game/kit.ts";
import * as commands from "../../net/commands/friends.ts";
import { Players_BriefStatePlayersByID_SubCMD } from "../../net/commands/player.ts";
import { row, serviceOf } from "../../net/services/service.ts";

/**
 * A function, because FriendModel.ts imports this module and registers the model only afterwards.
 * Reading it once while loading would be too early.
 */
const model = () => models.FriendModel;
/**
 * Wraps a bare id or name into the single-field message that these commands take: 7n becomes an
 * object whose value is 7n.
 */
const asValue = <T>(value: T) => ({ value });

export const FriendService = serviceOf("FriendService", {
  info: row(commands.Friend_Info_SubCMD, { apply: (info) => model().onInfoRet(info), log: "好友信息返回" }),
  receiveCoin: row(commands.Friend_ReceiveCoin_SubCMD, { apply: () => model().checkRed() }, asValue<bigint>),
  giveCoin: row(commands.Friend_GiveCoin_SubCMD, {}, asValue<bigint>),
  coinOneKey: row(commands.Friend_CoinOneKey_SubCMD, { apply: (answer) => model().onCoinOneKeyRet(answer) }),
  recommend: row(commands.Friend_Recommend_SubCMD, { log: "推荐好友" }),
  searchPlayer: row(commands.Friend_SearchPlayer_SubCMD, { log: "搜索玩家" }, asValue<string>),
  addApply: row(commands.Friend_AddApply_SubCMD, {}, asValue<bigint>),
  handleApply: row(commands.Friend_HandleApply_SubCMD),
  deleteFriend: row(commands.Friend_DeleteFriend_SubCMD, {}, asValue<bigint>),
  addBlack: row(commands.Friend_AddBlack_SubCMD, {}, asValue<bigint>),
  removeBlack: row(commands.Friend_RemoveBlack_SubCMD, {}, asValue<bigint>),
  report: row(commands.Friend_Report_SubCMD),
  onlineFriends: row(commands.Friend_onlineFriends_SubCMD),
  briefStatePlayersById: row(Players_BriefStatePlayersByID_SubCMD, {}, (values: bigint[]) => ({ values })),
  applyResultPush: row(commands.Friend_FriendApplyResultPush_SubCMD, {
    apply: (result) => model().onFriendApplyResultPush(result),
  }),
  applyPush: row(commands.Friend_FriendApplyPush_SubCMD, { apply: (id) => model().onFriendApplyPushRet(id) }),
  removePush: row(commands.Friend_FriendRemovePush_SubCMD, { apply: (id) => model().onFriendRemovePushRet(id) }),
  coinPush: row(commands.Friend_FriendCoinPush_SubCMD, { apply: (friend) => model().onFriendCoinPushRet(friend) }),
});
