// The townsfolk's car parks and what they do there, and the veteran's.

import { GeneralItemId as Id } from "../../../../../src/config/enums.ts";
import { ChatChannel, ChatSupportType, HomeParkAdornEnum as Kind } from "../../../../../src/config/openEnums.ts";
import { parkCommands } from "../../../../../src/net/commands/home.ts";
import {
  ErrorCode,
  globalParam,
  grant,
  HOUR,
  item,
  MINUTE,
  other,
  type Player,
  perform,
  refuse,
  routine,
  rowsOf,
  SECOND,
  type Town,
  townShare,
  townsmanShare,
  veteranShare,
} from "../../../../server/index.ts";
import { onLink, postLink } from "../../../chat/links.ts";
import { adornId, ParkLine } from "../../rows/park.ts";
import { backdate } from "../backdate.ts";
import { pairOf, type Spot } from "./Park.ts";
import { admits, collect, hasMountOn, leadsTo, linkTo, park } from "./parking.ts";
import { objection } from "./robbing.ts";
import "./upkeep.ts";
import { hasPark } from "./visits.ts";

const NAMES = ["慢慢停", "蜗牛驿站", "禁止鸣笛", "蘑菇车库", "停了别走", "橡果车行", "小心地滑", "先到先得"];
const KINDS = [Kind.SCENE, Kind.GATE, Kind.FENCE, Kind.LAMP];

/**
 * Sets the star and puts the adorn in use together, at no cost.
 */
function adorn({ park: own }: Player, kind: Kind, model: number, star: number): void {
  own.stars.set(adornId(kind, model), star);
  own.inUse.set(kind, adornId(kind, model));
}

/**
 * Gives undefined both when the player has as many mounts out as the limit allows and when none is
 * left at home. Otherwise it is the last of the owned mounts that is not parked anywhere.
 */
function freeMount(player: Player): number | undefined {
  const busy = player.town.parked.of(player).map(({ mountId }) => mountId);
  return busy.length < globalParam().homeParkLimit
    ? player.mounts.owned.findLast(({ id }) => !busy.includes(id))?.id
    : undefined;
}

/** On the first free space, with whichever mount is at home. */
function parkAt(
  player: Player,
  parkId: number,
  more: { pays?: boolean; asksProtection?: boolean; minutesAgo?: number; mountId?: number } = {},
): Spot {
  // Without a free space the id falls back to 0, as the mount's does below when none is at home.
  // Whatever the caller gives in the last argument is spread last, so a mountId named there wins
  // over the one freeMount finds.
  const [spaceId = 0] = player.town.parked.freeSpaces(parkId);
  return park(player, { mountId: freeMount(player) ?? 0, parkId, spaceId, ...more });
}

/** Townsfolk who could park there now. */
const guestsFor = (town: Town, parkId: number): Player[] =>
  town.folk.filter((guest) => hasPark(guest) && !hasMountOn(guest, parkId) && freeMount(guest));

// Whoever is below the park level is left as he was. The others get a name, a fee between 5 and 20
// percent and, kind by kind, perhaps an adorn.
townsmanShare("park", (player) => {
  const { dice, park: own, role } = player;
  if (!hasPark(player)) return;
  own.name = dice.pick(NAMES);
  own.management = { open: dice.chance(0.5), cond: 0, percent: dice.int(5, 20) };
  for (const kind of KINDS) if (dice.chance(role.level, 110)) adorn(player, kind, dice.int(2, 3), dice.int(1, 3));
});

townShare("parks", (town) => {
  const { dice } = town;
  const hosts = town.folk.filter(hasPark);
  // Each entry is a park id and how many mounts to put there. Public parks ask for 5. Among the
  // hosts those at index 5, 17, 29 and so on ask for 4, and the rest go by turns: index 6 gets 0,
  // index 7 gets 1.
  const crowds = [
    ...rowsOf("HomeParkPublic").map(({ id }) => [id, 5] as const),
    ...hosts.map(({ id }, index) => [id, index % 12 === 5 ? 4 : index % 2] as const),
  ];
  // One list for all car parks, since asking everybody for each of them would hold up the town's making.
  const queue = dice.some(
    hosts.flatMap((guest) => guest.mounts.owned.slice(-3, -1).map(({ id: mountId }) => ({ guest, mountId }))),
  );
  // The queue was filled with slice(-3, -1), so each guest offers at most two mounts and keeps his
  // last one at home: of five mounts the third and fourth are offered, of a single one none.
  for (const [parkId, count] of crowds) {
    for (let left = count; left > 0; left--) {
      // Takes the first entry whose guest has nothing on this park yet. Entries passed over stay
      // in the queue for later parks, and splice removes the chosen one, so no mount is sent out
      // twice. When nobody fits, more tries for the same park would fail too, hence the break.
      const next = queue.findIndex(({ guest }) => !hasMountOn(guest, parkId));
      if (next < 0) break;
      const { guest, mountId } = queue.splice(next, 1)[0]!;
      parkAt(guest, parkId, { mountId, pays: dice.chance(0.5), minutesAgo: dice.int(5, 600) });
    }
  }
  for (const host of hosts) if (dice.chance(0.1)) host.park.management.cond = dice.int(1, 3);
});

// What they do while somebody plays

const oneOf = <T>({ dice }: Player, choices: readonly T[]): T =>
  choices.length > 0 ? dice.pick(choices) : refuse(ErrorCode.failed);
/**
 * Looks at who parked the mount, not at whose park it stands on or who defends it.
 */
const concernsPeople = (viewer: Player, { parkerId }: Spot): boolean => !other(viewer, parkerId).isTownsman;

/**
 * Goes through the same two commands a client would send, in their order, so a townsman's robbery
 * is held to the handlers' own rules.
 */
function rob(robber: Player, { parkId, spaceId }: Spot): void {
  const { playerId: parkPlayerId, publicId } = pairOf(parkId);
  for (const step of [4, 5] as const) perform(robber, parkCommands[step], { parkPlayerId, publicId, spaceId });
}

/** A person's last two spaces are left to people. */
routine("park", 3 * MINUTE, (townsman) => {
  const { town, dice } = townsman;
  // The host must have more free spaces than the reserve: a person with 3 free still takes a
  // townsman, with 2 no longer, while another townsman takes him down to the last one. A townsman
  // who already has a mount there is turned away.
  const welcomes = (host: Player): boolean =>
    hasPark(host) &&
    admits(host, townsman) &&
    !hasMountOn(townsman, host.id) &&
    town.parked.freeSpaces(host.id).length > (host.isTownsman ? 0 : 2);
  // Connected players come first, and the first who welcomes him is taken. Only when none does are
  // the townsfolk searched, and if they have no place either, oneOf refuses and nothing is parked.
  const host = town.connected.find(welcomes) ?? oneOf(townsman, town.folk.filter(welcomes));
  parkAt(townsman, host.id, { pays: dice.chance(0.5), asksProtection: dice.chance(0.5) });
});

routine("collect a mount", 3 * MINUTE, (townsman) => {
  // Only mounts out for more than an hour are due. With none due, oneOf refuses before collect is
  // reached.
  const due = townsman.town.parked.of(townsman).filter(({ beginTime }) => townsman.clock.date() - beginTime > HOUR);
  collect(townsman, oneOf(townsman, due).mountId);
});

// The victims are mounts parked by people, and only those which this townsman may rob at the
// moment.
routine("rob a mount", 20 * MINUTE, (townsman) => {
  rob(
    townsman,
    oneOf(
      townsman,
      townsman.town.parked.spots.filter((spot) => concernsPeople(townsman, spot) && !objection(townsman, spot)),
    ),
  );
});

// The reverse choice of the routine above: the link points to a mount parked by a townsman.
routine("call for a rob", 15 * MINUTE, (townsman) => {
  const rich = townsman.town.parked.spots.filter(
    (spot) => !concernsPeople(townsman, spot) && !objection(townsman, spot),
  );
  postLink(townsman, ChatChannel.WORLD, ChatSupportType.HOME_PARK, linkTo(oneOf(townsman, rich)));
});

// Townsmen's own links are ignored here, so they do not answer each other's calls.
onLink((sender, { type, params }) => {
  if (type !== ChatSupportType.HOME_PARK || sender.isTownsman) return;
  const { town } = sender;
  // A function and not a value, because the spot is looked up twice: now, to refuse a link that
  // leads nowhere, and again after 20 seconds, when the mount may have left or another helper may
  // be the fitting one.
  const target = (): Spot | undefined => town.parked.spots.find((spot) => leadsTo(params, spot));
  if (!target()) refuse(ErrorCode.opponentGone);
  sender.later(20 * SECOND, () => {
    const spot = target();
    // If the spot is gone by then, or nobody online is free of objections, the call ends without a
    // word.
    const helper = spot && town.folk.findLast((townsman) => townsman.online && !objection(townsman, spot));
    if (helper) town.tryTo(() => rob(helper, spot));
  });
});

veteranShare(
  "park",
  (player) => {
    const { town, park: own } = player;
    own.name = "老兵车场";
    own.management = { open: true, cond: 0, percent: 10 };
    adorn(player, Kind.GATE, 2, 2);
    grant(player, [item(adornId(Kind.GATE, 2), 2), item(Id.BIRD_COIN, 9000)]);

    // Asks for at least two free spaces, so that the veteran's mount does not fill up the host's
    // park.
    const hasRoom = (host: Player): boolean =>
      hasPark(host) && admits(host, player) && town.parked.freeSpaces(host.id).length > 1;
    // A friend with room is preferred; failing that, any townsman with room will do, and with none
    // the mount stays at home.
    const friend =
      town.folk.findLast((host) => player.friends.has(host.id) && hasRoom(host)) ?? town.folk.findLast(hasRoom);
    // The minutes make 25 hours. His mounts 1 to 3 are named outright, so freeMount's choice plays
    // no part here.
    parkAt(player, player.id, { mountId: 1, minutesAgo: 25 * 60 });
    if (friend) parkAt(player, friend.id, { mountId: 2, minutesAgo: 200 });
    town.tryTo(() => parkAt(player, 1, { mountId: 3, minutesAgo: 12 }));

    // Takes the first three who could come now. The stranger and the payer really park; the robber
    // appears in the log only. Any of them may be undefined in a small town, hence the checks.
    const [stranger, payer, robber] = guestsFor(town, player.id);
    if (payer) own.note(ParkLine.fee, { who: payer, count: 96 });
    if (stranger) parkAt(stranger, player.id, { minutesAgo: 340 });
    if (payer) parkAt(payer, player.id, { pays: true, minutesAgo: 95 });
    own.note(ParkLine.found, {
      finds: new Map([
        [Id.RADISH, 5],
        [Id.MOUNT_REFIT_GUIDE, 2],
      ]),
    });
    if (robber) own.note(ParkLine.robbed, { who: robber, count: 184 });
    // Comes after the last note, so that all the lines written above are in the log by then.
    backdate(own.log, 47 * MINUTE);
  },
  { late: true },
);
