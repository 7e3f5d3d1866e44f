/*
 * Keeps which accounts a player has brought and which rewards were claimed for them. An invited
 * account is added as it arrives; the list of rewards is then worked out from the number of guests
 * whenever it is asked for.
 */
import * as commands from "../../../src/net/commands/player.ts";
import {
  Deed,
  did,
  ErrorCode,
  grant,
  onInvited,
  PlayerPart,
  playerPart,
  Reason,
  refuse,
  rowOf,
  rowsOf,
  serve,
  veteranShare,
} from "../../server/index.ts";

declare module "../../server/game/Player.ts" {
  interface Player {
    readonly invitations: Invitations;
  }
}

class Invitations extends PlayerPart {
  /** The accounts that came by this player's cards. */
  guests = new Set<string>();
  /**
   * Ids of reward rows, not numbers of guests.
   */
  claimed = new Set<number>();
}
playerPart("invitations", Invitations);

onInvited((inviter, account) => {
  // Looks through all players of the town, so an account counts once and stays with whoever
  // brought it first.
  const isCounted = inviter.town.players.all.some(({ invitations }) => invitations.guests.has(account));
  if (!isCounted) inviter.invitations.guests.add(account);
});

// A status is 2 once claimed, otherwise 1 if there are enough guests and 0 if not.
serve(commands.Invite_InviteFriendInfo_SubCMD, ({ invitations: { guests, claimed } }) => ({
  inviteFriendCount: guests.size,
  infoList: rowsOf("InviteFriendReward").map(({ id, needCount }) => ({
    cfgId: id,
    status: claimed.has(id) ? 2 : Number(guests.size >= needCount),
  })),
}));

serve(commands.Invite_InviteFriendReward_SubCMD, (player, { value: id }) => {
  const { guests, claimed } = player.invitations;
  const { needCount, rewards } = rowOf("InviteFriendReward", id);
  if (claimed.has(id)) refuse(ErrorCode.alreadyClaimed);
  if (guests.size < needCount) refuse(ErrorCode.notClaimable);
  claimed.add(id);
  grant(player, rewards, Reason.INVITE_FRIEND_REWARD);
});

serve(commands.Invite_ShareGame_SubCMD, (player) => did(player, Deed.SHARE));
serve(commands.Invite_GameSubscribe_SubCMD, () => {});

veteranShare("invitations", ({ invitations }) => {
  // Four guests reach the rewards for one and for three. The first is marked as claimed below, so
  // the second is left to collect.
  invitations.guests = new Set(["an aunt", "a neighbour", "the postman", "the postman's snail"]);
  invitations.claimed.add(1);
});
