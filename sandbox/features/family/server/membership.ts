// Into a family and out of it. Whoever causes a change learns of it by the answer; the pushes are for the others.
import { JobTitle, FamilyPrivilege as Right } from "../../../../src/config/openEnums.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import type { FamilyMemberLogResult, GameFamilyResult } from "../../../../src/net/messages/family.ts";
import {
  briefOf,
  ErrorCode,
  globalParam,
  grant,
  MINUTE,
  other,
  type Player,
  perform,
  push,
  Reason,
  refuse,
  SECOND,
  serve,
  type Town,
  take,
} from "../../../server/index.ts";
import { GATE } from "../grounds.ts";
import {
  chiefOf,
  type Family,
  familyOf,
  holds,
  isFull,
  listenersOf,
  membersOf,
  tellFamily,
  tellMembers,
  tellStatus,
} from "./families.ts";

const LONGEST_NAME = 6;
const BATCH = 6;
const LOG_LENGTH = 50;
/** How long a townsman thinks an application over. */
export const THINKING = 5 * SECOND;

type Hook = (player: Player, family: Family) => void;
const leaveHooks: Hook[] = [];
/** Hears every way out, for each member of a disbanded family too. The player is still a member then. */
export const onLeaveFamily = (hook: Hook): void => void leaveHooks.push(hook);

export function note(town: Town, family: Family, entry: FamilyMemberLogResult): void {
  // The entry is spread after the date, so a time of its own wins, as in `enrol`. Of more than 50
  // entries the oldest go.
  family.log = [...family.log, { time: BigInt(town.clock.date()), ...entry }].slice(-LOG_LENGTH);
}

export function freeName(town: Town, typed: string): string {
  const name = typed.trim();
  // Spreading counts code points instead of UTF-16 units, so a character that takes two units
  // counts as one.
  if (name === "" || [...name].length > LONGEST_NAME) refuse(ErrorCode.nameRefused);
  if (town.families.all.some((family) => family.name === name)) refuse(ErrorCode.nameTaken);
  return name;
}

/** Makes a member without a word or a gift: for shares and tests. */
export function enrol(player: Player, family: Family, job = JobTitle.MEMBER, since = player.clock.date()): void {
  const { kin, town, id, role } = player;
  // An application is kept on both sides, with the player and with the family, and joining
  // anywhere ends them all. A family that is gone is passed over.
  for (const appliedTo of kin.applied) town.families.byId.get(appliedTo)?.applicants.delete(id);
  kin.applied.clear();
  // Membership has two sides as well, this id and the entry in `members`. `release` has to undo
  // both.
  kin.familyId = family.id;
  kin.joinTime = since;
  family.members.set(id, { job, weekActive: 0, allActive: 0, ...GATE });
  note(town, family, { memberLogEnum: "JOIN", targetName: role.name, time: BigInt(since) });
}

function join(player: Player, family: Family, { job = JobTitle.MEMBER, isOwnDoing = true } = {}): void {
  const { kin, town } = player;
  if (isFull(family)) refuse(ErrorCode.familyFull);
  // Has to be read before `enrol` sets it. `release` leaves it in place, so a second joining
  // brings no gift.
  if (!kin.joinTime) grant(player, globalParam().familyFirstJoinReward, Reason.FIRST_JOIN_FAMILY);
  enrol(player, family, job);
  for (const listener of listenersOf(town, family, isOwnDoing ? player : undefined)) {
    push(listener, commands[90], { familyId: BigInt(family.id), memberInfoList: tellMembers(town, family) });
  }
}

/**
 * The hooks come first because they still need the family: help requests are withdrawn and the
 * raid's lobby is told. `leaveTime` starts the wait that `requireFree` checks.
 */
function release(player: Player, family: Family): void {
  for (const hook of leaveHooks) hook(player, family);
  family.members.delete(player.id);
  Object.assign(player.kin, { familyId: 0, isInHall: false, leaveTime: player.clock.date() });
}

/** The member goes, by his own will or by another's. */
export function dismiss(member: Player, by: Player): void {
  const { town } = member;
  const family = familyOf(member);
  // Gathered before the release, while the member is still in the family, so that one who is put
  // out gets the push too.
  const listeners = listenersOf(town, family, by);
  release(member, family);
  note(town, family, { memberLogEnum: "LEAVE", targetName: member.role.name });
  for (const listener of listeners) push(listener, commands[83], { target: BigInt(member.id) });
}

function requireFree({ kin, clock }: Player): void {
  if (kin.familyId) refuse(ErrorCode.familyAlready);
  // `familyLeaveCd` is in minutes: with 60, who left at 12:00 can join again from 13:00 on.
  if (clock.date() < kin.leaveTime + globalParam().familyLeaveCd * MINUTE) refuse(ErrorCode.familyCoolingDown);
}

const familyById = ({ town }: Player, id: bigint): Family =>
  town.families.byId.get(Number(id)) ?? refuse(ErrorCode.familyMissing);

/** Answers with the family when that takes the player at once. */
function apply(player: Player, family: Family): GameFamilyResult | undefined {
  const { town, id } = player;
  if (isFull(family)) refuse(ErrorCode.familyFull);
  if (player.role.level < family.applyLevel) refuse(ErrorCode.levelTooLow);
  if (family.autoAgree) {
    join(player, family);
    return tellFamily(town, family);
  }
  family.applicants.add(id);
  player.kin.applied.add(family.id);
  for (const listener of listenersOf(town, family)) {
    if (holds(family.members.get(listener.id)!, Right.MEMBER_APPLY)) push(listener, commands[91], { value: true });
  }
  const chief = chiefOf(town, family);
  const agree = !family.isPicky;
  // He answers by the ordinary command, which changes nothing if the applicant has gone from the
  // list within those 5 seconds. The chief of a picky family turns him down.
  if (chief?.isTownsman) chief.later(THINKING, () => perform(chief, commands[8], { userId: BigInt(id), agree }));
  return undefined;
}

function turnDown(applicant: Player, family: Family): void {
  family.applicants.delete(applicant.id);
  applicant.kin.applied.delete(family.id);
  push(applicant, commands[92], { value: BigInt(family.id) });
}

const tellApplicants = (player: Player, { applicants }: Family) => ({
  applyInfoResultList: [...applicants].map((id) => ({ playerResult: briefOf(other(player, id)) })),
});

const tellList = ({ town }: Player, families: readonly Family[]) => ({
  familyResultList: families.map((family) => tellFamily(town, family)),
});

function page(player: Player, start: number, size: number) {
  // Kept for the command that shows the next batch. With 14 families it starts at 6 after the
  // first batch, then at 12, and then, as 18 is past the end, at 0 again.
  player.kin.listedUpTo = start + size;
  return tellList(player, player.town.families.all.slice(start, start + size));
}

serve(commands[28], tellStatus);
serve(commands[6], (player, { value }) => tellFamily(player.town, familyById(player, value)));
serve(commands[46], (player) => ({ memberInfoList: tellMembers(player.town, familyOf(player)) }));

serve(commands[2], (player, { startIndex, size }) => page(player, startIndex, size));
serve(commands[45], (player) => {
  const { listedUpTo } = player.kin;
  return page(player, listedUpTo < player.town.families.byId.size ? listedUpTo : 0, BATCH);
});
// An empty search finds every family, as each name includes the empty string.
serve(commands[3], (player, { value }) =>
  tellList(
    player,
    player.town.families.all.filter(({ name }) => name.includes(value.trim())),
  ),
);

serve(commands[1], (player, { value }) => {
  const { town, role } = player;
  requireFree(player);
  take(player, [globalParam().familyCreate], Reason.CREATE_FAMILY);
  join(player, town.families.add(freeName(town, value), role.serverId), { job: JobTitle.SHAIKH });
  return { value: true };
});

serve(commands[4], (player, { value }) => {
  requireFree(player);
  return apply(player, familyById(player, value));
});
/** Those that can't take the player are passed over; the first open one ends it. */
serve(commands[5], (player, { values }) => {
  requireFree(player);
  let joined: GameFamilyResult | undefined;
  for (const id of values) {
    // Each family is tried by itself, so a refusal by one doesn't stop the rest. Once `joined` is
    // set, `??=` no longer calls `apply`; the applications left with earlier families have been
    // withdrawn by `enrol`.
    player.town.tryTo(() => {
      joined ??= apply(player, familyById(player, id));
    });
  }
  return joined;
});

serve(commands[7], (player) => tellApplicants(player, familyOf(player, Right.MEMBER_APPLY)));
/** An applicant who has found another family meanwhile is just gone from the list. */
serve(commands[8], (player, { userId, agree }) => {
  const family = familyOf(player, Right.MEMBER_APPLY);
  if (family.applicants.has(Number(userId))) {
    // The newcomer gets the push as well, since the answer goes to whoever agreed.
    if (agree) join(other(player, userId), family, { isOwnDoing: false });
    else turnDown(other(player, userId), family);
  }
  return tellApplicants(player, family);
});

serve(commands[19], (player) => {
  // The call is for its check alone: a chief is refused here.
  familyOf(player, Right.FAMILY_EXIT);
  dismiss(player, player);
  return { value: true };
});

serve(commands[20], (player, { value: name }) => {
  const { town } = player;
  const family = familyOf(player, Right.FAMILY_DISBAND);
  // The name has to be repeated exactly; it is not trimmed here.
  if (name !== family.name) refuse(ErrorCode.familyMissing);
  // The order matters. The members are told while the family still has them, the hooks run while
  // the town still knows it, and the applicants are turned down as well, or its id would stay
  // among their applications.
  for (const listener of listenersOf(town, family, player)) push(listener, commands[84], { value: true });
  for (const member of membersOf(town, family)) release(member, family);
  for (const id of [...family.applicants]) turnDown(other(player, id), family);
  town.families.byId.delete(family.id);
  return { value: true };
});
