// Members shorten each other's upgrades.
import { AssistSysEnum, ChatChannel, ChatType } from "../../../../src/config/openEnums.ts";
import { Equip_EquipBoxInfoResult_SubCMD } from "../../../../src/net/commands/equipment.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import { Home_Institute_SpeedUpAd_SubCMD } from "../../../../src/net/commands/home.ts";
import type { FamilyAssistInfo } from "../../../../src/net/messages/family.ts";
import {
  briefOf,
  Deed,
  deadline,
  ErrorCode,
  globalParam,
  grant,
  HOUR,
  MINUTE,
  onDeed,
  other,
  type Player,
  perform,
  push,
  refuse,
  rowOf,
  SECOND,
  SharedPart,
  serve,
  sharedPart,
} from "../../../server/index.ts";
import { post } from "../../chat/channels.ts";
import { familyOf, listenersOf, membersOf } from "./families.ts";
import { addActivity } from "./life.ts";
import { onLeaveFamily } from "./membership.ts";

declare module "../../../server/town/Town.ts" {
  interface Town {
    readonly familyHelp: Requests;
  }
}

export const TIME_PER_HELP = 5 * MINUTE;
const LIFE = 8 * HOUR;
/** So many townsfolk come by themselves, one after another. */
const EAGER = 2;
export const HELPER_PAUSE = 6 * SECOND;

/**
 * One open request. Only its list of helpers grows after it is made. The family is the one the
 * owner had when he asked, and `openTo` shows the request to that family alone.
 */
interface Request {
  readonly id: string;
  readonly ownerId: number;
  readonly familyId: number;
  readonly kind: AssistSysEnum;
  readonly expireTime: number;
  readonly helpers: number[];
}

class Requests extends SharedPart {
  readonly byId = new Map<string, Request>();
  lastId = 0;
}
sharedPart("familyHelp", Requests);

interface Upgrade {
  /** What keeps the request's id while the upgrade runs, and forgets it at the end. Nothing while none runs. */
  running(player: Player): { assistId: string } | undefined;
  /** Pushes the new state too. */
  shorten(player: Player, milliseconds: number): void;
}
const upgrades = new Map<AssistSysEnum, Upgrade>();
/** Lets a family help with that kind of upgrade. Its end is told by `closeFinishedHelp`. */
export const helpable = (kind: AssistSysEnum, upgrade: Upgrade): void => void upgrades.set(kind, upgrade);

/**
 * A fresh array, so that callers can close requests while they loop over it.
 */
const requestsOf = ({ town }: Player): Request[] => [...town.familyHelp.byId.values()];

/**
 * Several ways lead here: the deadline, a full list of helpers, an upgrade that is over, and
 * leaving the family. Only the first to come does anything, since deleting an id that is gone
 * already yields false and ends the call.
 */
function close(owner: Player, id: string): void {
  const { town, kin } = owner;
  if (!town.familyHelp.byId.delete(id) || !kin.family) return;
  expired.clear(owner, id);
  for (const listener of listenersOf(town, kin.family)) push(listener, commands[95], { values: [id] });
}
const expired = deadline<string>("family help", close);

/** Withdraws the requests whose upgrade is over. A townsman's stand for no real one. */
export function closeFinishedHelp(player: Player): void {
  if (player.isTownsman || !player.kin.familyId) return;
  for (const { id, ownerId, kind } of requestsOf(player)) {
    // With no upgrade running the left side is undefined, which differs from any id, so the
    // request is closed. So is one whose upgrade has made way for another of the same kind.
    if (ownerId === player.id && upgrades.get(kind)?.running(player)?.assistId !== id) close(player, id);
  }
}

onLeaveFamily((player) => {
  // Withdrawn even while the upgrade runs. The hook comes before the membership is undone, so
  // `close` still finds the family to tell.
  for (const { id, ownerId } of requestsOf(player)) if (ownerId === player.id) close(player, id);
});

const tell = (viewer: Player, requests: readonly Request[]): Map<string, FamilyAssistInfo> =>
  new Map(
    requests.map(({ id, ownerId, kind, expireTime, helpers }) => [
      id,
      {
        launchPlayer: briefOf(other(viewer, ownerId)),
        assistSysEnum: kind,
        expireTime: BigInt(expireTime),
        helpers: helpers.map(BigInt),
      },
    ]),
  );

const openTo = (player: Player): Request[] =>
  requestsOf(player).filter(({ familyId }) => familyId === player.kin.familyId);

/** The ids of the requests that the player can still answer. */
export const wantedOf = (player: Player): string[] =>
  openTo(player).flatMap(({ id, ownerId, helpers }) => ([ownerId, ...helpers].includes(player.id) ? [] : [id]));

/**
 * A member can have one open request of each kind. The caller has to keep the returned id on the
 * upgrade, because the id is what ties a help to it.
 */
export function askForHelp(player: Player, kind: AssistSysEnum): string {
  const { town, clock } = player;
  const family = familyOf(player);
  if (openTo(player).some((open) => open.ownerId === player.id && open.kind === kind)) refuse(ErrorCode.inUse);
  const id = String(++town.familyHelp.lastId);
  const request = { id, ownerId: player.id, familyId: family.id, kind, expireTime: clock.date() + LIFE, helpers: [] };
  town.familyHelp.byId.set(id, request);
  expired.set(player, request.expireTime, id);
  player.kin.helpsAsked++;
  for (const listener of listenersOf(town, family)) {
    push(listener, commands[96], { assistInfoMap: tell(listener, [request]) });
  }
  post(player, ChatChannel.FAMILY, ChatType.FAMILY_ASSIST, JSON.stringify({ assistId: id, assistSysEnum: kind }));
  return id;
}

serve(commands[27], (player) => ({ assistInfoMap: tell(player, openTo(player)) }));

serve(commands[21], (player, { value: kind }) => {
  const upgrade = upgrades.get(kind)?.running(player) ?? refuse(ErrorCode.notOpen);
  // Closing a request doesn't take its id off the upgrade, so an upgrade gets one request in all,
  // even when too few helpers came.
  if (upgrade.assistId) refuse(ErrorCode.inUse);
  const id = askForHelp(player, kind);
  upgrade.assistId = id;
  const around = membersOf(player.town, familyOf(player)).filter(({ isTownsman, online }) => isTownsman && online);
  // They use the same command as a player does, so the same checks hold for them, and one who
  // comes after the request is closed is refused.
  player.dice.some(around, EAGER).forEach((helper, index) => {
    helper.later((index + 1) * HELPER_PAUSE, () => perform(helper, commands[22], { values: [id] }));
  });
  return { launchAssistId: id, launchAssistCount: player.kin.helpsAsked };
});

/** Of more requests than the day has helps left, the first are answered. */
serve(commands[22], (player, { values }) => {
  const { kin, town } = player;
  const { assistedCount } = rowOf("FamilyUpGrade", familyOf(player).level);
  const { familyAssistPeopleCount, familyAssistReward } = globalParam();
  // With 30 helps a day and 28 given, 2 are left. If five requests are asked for, the two oldest
  // of them are answered, since the ids come in the order of `wantedOf` and not in that of the
  // message.
  const left = familyAssistPeopleCount - kin.helpsGiven;
  if (left <= 0) refuse(ErrorCode.usedUp);
  const ids = wantedOf(player)
    .filter((id) => values.includes(id))
    .slice(0, left);
  if (ids.length === 0) refuse(ErrorCode.helpOver);
  for (const id of ids) {
    const { ownerId, kind, helpers } = town.familyHelp.byId.get(id)!;
    const owner = other(player, ownerId);
    const upgrade = upgrades.get(kind);
    // Counted before the comparison below: with room for 5, the fifth helper closes the request at
    // once.
    helpers.push(player.id);
    // Nothing is shortened when the owner has no such upgrade running or it carries another id;
    // the help counts and is paid all the same.
    if (upgrade?.running(owner)?.assistId === id) upgrade.shorten(owner, TIME_PER_HELP);
    if (helpers.length >= assistedCount) close(owner, id);
    // The cut may have been the last one the upgrade needed, and then the request ends before its
    // list is full.
    closeFinishedHelp(owner);
  }
  kin.helpsGiven += ids.length;
  addActivity(player, 5 * ids.length);
  const reward = [{ ...familyAssistReward, itemCount: BigInt(familyAssistReward.itemCount) * BigInt(ids.length) }];
  grant(player, reward);
  return { assistCount: kin.helpsGiven, assistInfoMap: tell(player, openTo(player)), reward };
});

// Without an `upTime` no upgrade of the box runs. The box object itself is handed out, so the id
// is written straight onto it.
helpable(AssistSysEnum.BOX_LEVEL, {
  running: ({ box }) => (box.upTime ? box : undefined),
  shorten(player, milliseconds) {
    player.box.speedUp(milliseconds);
    push(player, Equip_EquipBoxInfoResult_SubCMD, player.box.tell());
  },
});
helpable(AssistSysEnum.SCIENCE_PARK, {
  running: ({ institute }) => (institute.isRunning ? institute : undefined),
  shorten: (player, time) => push(player, Home_Institute_SpeedUpAd_SubCMD, player.institute.speedUp(time)),
});
onDeed((player, { deed }) => {
  if (deed === Deed.BOX_GRADE || deed === Deed.HOME_INSTITUTE_COMPLET) closeFinishedHelp(player);
});
