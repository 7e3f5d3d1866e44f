/*
 * Lets townsfolk hold retainers, be held and rebel without a fight being played: each outcome is a
 * comparison of `might`, handed to `settleArrest` or `settleRebellion`. Two routines make
 * townsfolk act among themselves and towards connected players. Calls for help travel as family
 * chat links: a townsman posts one, and a player's link brings a helper. The shares at the end set
 * up the first bonds, for the folk and for the veteran.
 */
import { ChatChannel, ChatSupportType } from "../../../../../src/config/openEnums.ts";
import {
  ErrorCode,
  HOUR,
  MINUTE,
  type Player,
  powerOf,
  refuse,
  routine,
  SECOND,
  townShare,
  veteranShare,
} from "../../../../server/index.ts";
import { RETAINERS_LEVEL } from "../../../../tables/world/progress/functions.ts";
import { onLink, postLink } from "../../../chat/links.ts";
import { membersOf } from "../../../family/server/families.ts";
import { amongKin } from "../../../family/server/townsfolk.ts";
import { bind, masterOf, objection, release, retainersOf, settleArrest, settleRebellion } from "./bonds.ts";

const trades = ({ role }: Player): boolean => role.level >= RETAINERS_LEVEL;

/** All of the player's server who can hold retainers and be held, he among them. */
export const tradersAround = ({ town, role }: Player): Player[] =>
  town.everybody.filter((other) => trades(other) && other.role.serverId === role.serverId);

/** Fights that nobody watches go by power. */
const might = (player: Player): number => Number(powerOf(player)) * (1 - retainersOf(player).length / 10);
/**
 * Each retainer costs a tenth of one's power: 1000 with three retainers counts as 700 and loses to
 * 750 with none. A tie goes to the defender.
 */
const beats = (attacker: Player, defender: Player): boolean => might(attacker) > might(defender);
/**
 * Both sides must have reached the level for retainers before `objection` is asked.
 */
const mayTake = (hunter: Player, target: Player): boolean =>
  trades(hunter) && trades(target) && !objection(hunter, target);

// A held townsman spends his turn on rebelling and captures nobody. A free one picks only among
// free townsfolk, so players are left to the next routine.
routine("retainers of townsfolk", 5 * MINUTE, (townsman) => {
  const master = masterOf(townsman);
  if (master) return settleRebellion(townsman, townsman, beats(townsman, master));
  const free = tradersAround(townsman).filter(
    (other) => other.isTownsman && !masterOf(other) && mayTake(townsman, other),
  );
  if (free.length === 0) return;
  const target = townsman.dice.pick(free);
  settleArrest(townsman, target, beats(townsman, target));
});

routine("retainers: capture", 15 * MINUTE, (townsman) => {
  const target = townsman.town.connected.find((player) => !masterOf(player) && mayTake(townsman, player));
  if (target) settleArrest(townsman, target, beats(townsman, target));
});

amongKin("retainers: call for help", 10 * MINUTE, (townsman) => {
  if (masterOf(townsman)?.isTownsman) postLink(townsman, ChatChannel.FAMILY, ChatSupportType.HOME_SLAVE);
});

// The strongest of the family tries it, after the player has had time for a try of his own.
onLink((sender, { id, type }) => {
  if (type !== ChatSupportType.HOME_SLAVE) return;
  const { town, kin } = sender;
  if (sender.isTownsman || !kin.family) return;
  const master = masterOf(sender) ?? refuse(ErrorCode.opponentGone);
  const [helper] = membersOf(town, kin.family)
    .filter((member) => member.isTownsman && member.online && member !== master)
    .sort((a, b) => might(b) - might(a));
  // The link is looked up when the delay ends, so a call withdrawn meanwhile brings no helper.
  // Might is compared only then too, but against the master found when the link was posted.
  helper?.later(
    30 * SECOND,
    () => town.helpLinks.byId.has(id) && settleRebellion(helper, sender, beats(helper, master)),
  );
});

// Every third serves somebody a little above him.
townShare("retainers", ({ folk, clock, dice }) => {
  const ladder = folk.filter(trades).sort((a, b) => a.role.level - b.role.level);
  for (const [rung, retainer] of ladder.entries()) {
    // The master stands higher on the ladder, so these bonds form no circle. Rung 3 with a roll of
    // 2 serves rung 5; a roll past the top finds nobody and leaves him free.
    const master = ladder[rung + dice.int(1, 5)];
    if (master && rung % 3 === 0) bind(master, retainer, clock.date() - dice.int(1, 16) * HOUR);
  }
});

veteranShare(
  "retainers",
  (player) => {
    const { retinue, clock } = player;
    const folk = tradersAround(player)
      .filter((other) => other !== player && !masterOf(other))
      .sort((a, b) => might(b) - might(a));
    // The employer is one whom the veteran can beat.
    const [master, first, second, freed] = folk.filter((other) => might(other) < might(player) * 0.6);
    const [strongest] = folk;
    if (!master || !first || !second || !freed || !strongest) return;
    const ago = (hours: number): number => clock.date() - hours * HOUR;
    // The notes are written from oldest to newest: 20, 18, 5 and 2 hours ago.
    retinue.note(strongest, false, ago(20));
    for (const [retainer, hours] of [
      [second, 18],
      [first, 5],
    ] as const) {
      bind(player, retainer, ago(hours));
      retinue.note(retainer, true, ago(hours));
    }
    bind(master, player, ago(2));
    retinue.note(master, false, ago(2));
    bind(player, freed);
    release(freed);
    retinue.enemies = [master.id, freed.id];
    retinue.earn("online", 2.5 * HOUR);
    retinue.earn("offline", 13 * HOUR);
  },
  { late: true },
);
