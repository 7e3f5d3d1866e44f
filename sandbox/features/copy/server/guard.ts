/** The guard's party: two mates, who are found among the townsfolk or invited from the friends. */
import { CopyTypeEnum as Copy } from "../../../../src/config/openEnums.ts";
import * as commands from "../../../../src/net/commands/copies.ts";
import type { CopyGuardMatchPlayerInfo } from "../../../../src/net/messages/copies.ts";
import {
  battleDataOf,
  ErrorCode,
  onLogin,
  other,
  type Player,
  push,
  refuse,
  SECOND,
  serve,
} from "../../../server/index.ts";
import { FriendError } from "../../friends/server.ts";
import { requireOpen } from "./progress.ts";

const MATES = 2;
const SEARCH_TIME = 2 * SECOND;
/** A mate is one of so many whose levels are nearest to the player's. */
const CANDIDATES = 8;
const DONE = { value: true };

/** Who has chosen no partner brings the first of his own team. */
function mateInfoOf(mate: Player): CopyGuardMatchPlayerInfo {
  const { partners, copies } = mate;
  const partner = copies.guardPartnerId ? partners.find(copies.guardPartnerId) : partners.fielded[0];
  return {
    battlePlayer: battleDataOf(mate),
    guardPartnerId: partner?.id,
    guardPartnerLevel: partner && partners.levels.get(partner.id),
  };
}

function findNextMate(player: Player, search: number): void {
  player.later(SEARCH_TIME, () => {
    const { copies, town, role, dice } = player;
    if (copies.search !== search || copies.mates.length >= MATES) return;
    const distance = (one: Player): number => Math.abs(one.role.level - role.level);
    // The client asks its mates for their friendship, which doesn't reach beyond a server.
    const neighbours = town.folk.filter((one) => one.role.serverId === role.serverId);
    const free = neighbours.filter(({ id, partners }) => !copies.mates.includes(id) && partners.fielded.length > 0);
    const mate = dice.pick(free.toSorted((a, b) => distance(a) - distance(b)).slice(0, CANDIDATES));
    copies.mates.push(mate.id);
    push(player, commands.Copy_GuardMatchPush_SubCMD, { playerInfos: [mateInfoOf(mate)] });
    findNextMate(player, search);
  });
}

export function disband({ copies }: Player) {
  copies.mates = [];
  copies.isSearching = false;
  copies.search++;
  return DONE;
}

function lookForMates(player: Player): void {
  player.copies.isSearching = true;
  findNextMate(player, ++player.copies.search);
}

/** A lobby that is left by giving up says nothing. Only a new one asks for mates again when the party is complete. */
function gather(player: Player): void {
  requireOpen(player, Copy.GUARD_PRINCESS);
  if (player.copies.mates.length >= MATES) disband(player);
}

serve(commands.Copy_AddMatch_SubCMD, (player) => {
  gather(player);
  lookForMates(player);
  return DONE;
});
serve(commands.Copy_CancelMatch_SubCMD, disband);
serve(commands.Copy_Close_SubCMD, disband);
// A connection that was lost and is back finds its lobby as it was.
onLogin((player) => {
  if (player.copies.isSearching) lookForMates(player);
});

serve(commands.Copy_InviteFriend_SubCMD, (player, { value: id }) => {
  gather(player);
  const { mates } = player.copies;
  const friend = other(player, id);
  if (!player.friends.has(friend.id)) refuse(FriendError.notFriends);
  if (mates.includes(friend.id)) refuse(ErrorCode.placeTaken);
  mates.push(friend.id);
  return mateInfoOf(friend);
});

serve(commands.Copy_ChangePartner_SubCMD, ({ copies, partners }, { value: cardId }) => {
  copies.guardPartnerId = cardId && partners.idOf(partners.find(cardId).id);
  return DONE;
});
