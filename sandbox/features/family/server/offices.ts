// What a member may do by his job.
import {
  AppointPrivilege as Appoint,
  FlagBadge,
  JobTitle,
  FamilyPrivilege as Right,
} from "../../../../src/config/openEnums.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import {
  ErrorCode,
  globalParam,
  other,
  type Player,
  push,
  Reason,
  refuse,
  rowOf,
  serve,
  take,
} from "../../../server/index.ts";
import { familyOf, listenersOf } from "./families.ts";
import { dismiss, freeName, note } from "./membership.ts";

const DONE = { value: true };

serve(commands[12], (player, { value }) => {
  // The length is checked first, so a notice that is too long is refused before the family is
  // looked up.
  if (value.length > globalParam().familyNoticeLength) refuse(ErrorCode.textRefused);
  familyOf(player, Right.FAMILY_NOTICE_MODIFY).notice = value;
  return DONE;
});

serve(commands[13], (player, { value }) => {
  familyOf(player, Right.FAMILY_NAME_MODIFY).name = freeName(player.town, value);
  take(player, [globalParam().familyNameUpdate], Reason.UPDATE_NAME_FAMILY);
  return DONE;
});

serve(commands[14], (player, { flagId, badgeId, flagDyeId: flagDye, badgeDyeId: badgeDye }) => {
  const family = familyOf(player, Right.FAMILY_FLAG_MODIFY);
  // The pattern and its dye are looked up in separate tables and must both be of the wanted type,
  // so a flag in a dye meant for badges is refused. Both pairs are checked before anything is
  // paid.
  const isFor = (type: FlagBadge, pattern: number, dye: number): boolean =>
    rowOf("FamilyFlag", pattern).type === type && rowOf("FamilyFlagDye", dye).type === type;
  if (!isFor(FlagBadge.FLAG, flagId, flagDye) || !isFor(FlagBadge.BADGE, badgeId, badgeDye)) refuse(ErrorCode.failed);
  if (!family.isFlagFree) take(player, [globalParam().familyUpdateFlagConsume], Reason.FAMILY_UPDATE_FLAG_CONSUME);
  // The free change is spent by its first use, so the price has to be decided above while the mark
  // still stands.
  family.isFlagFree = false;
  family.flag = { flagId, badgeId, flagDye, badgeDye };
  return DONE;
});

serve(commands[26], (player, { values: [autoAgree, level = 0] }) => {
  if (!globalParam().familyAutoApplyConditionList.includes(level)) refuse(ErrorCode.failed);
  Object.assign(familyOf(player, Right.MEMBER_APPLY), { autoAgree: autoAgree === 1, applyLevel: level });
  return DONE;
});

serve(commands[24], (player) => {
  const { kin, clock } = player;
  const { log } = familyOf(player, Right.FAMILY_LOG);
  // The marks go on copies, and before the reading time moves on: the other way round, no past
  // entry would be later than it and none would show as new.
  const memberLogList = log.map((entry) => ({ ...entry, ifNew: Number(Number(entry.time) > kin.logReadTime) }));
  kin.logReadTime = clock.date();
  return { memberLogList };
});
/** Nothing but comings, goings and jobs is written down. */
serve(commands[25], (player) => void familyOf(player, Right.FAMILY_LOG));

/** The member to whom the player may do that. */
function subjectTo(player: Player, userId: bigint, action: Appoint | undefined): Player {
  const { members } = familyOf(player);
  const { job } = members.get(Number(userId)) ?? refuse(ErrorCode.playerMissing);
  // The right comes from the player's own job and depends on the job the other holds now, not on
  // the one he is to get. An undefined action is refused like one that isn't listed.
  const { appointPrivilege } = rowOf("FamilyJobTitle", members.get(player.id)!.job);
  const allowed = appointPrivilege.find(({ targetId }) => targetId === job)?.privilegeList;
  return action && allowed?.includes(action) ? other(player, userId) : refuse(ErrorCode.familyRightless);
}

function giveJob(by: Player, member: Player, job: JobTitle): void {
  const family = familyOf(by);
  // The member himself is counted if he holds the job already. With a limit of 2, one holder
  // leaves room and two don't.
  const holders = [...family.members.values()].filter((holder) => holder.job === job);
  if (holders.length >= rowOf("FamilyJobTitle", job).limitCount) refuse(ErrorCode.usedUp);
  family.members.get(member.id)!.job = job;
  const names = { optName: by.role.name, targetName: member.role.name };
  note(by.town, family, { memberLogEnum: "JOB_TITLE", ...names, jobTitleId: job });
  for (const listener of listenersOf(by.town, family)) {
    push(listener, commands[82], { target: BigInt(member.id), jobTitleId: job });
  }
}

serve(commands[16], (player, { value }) => {
  // The right is read from the player's present job, so it must be checked before he steps down.
  // He steps down before the heir rises, or he would still count against the limit of SHAIKH.
  const heir = subjectTo(player, value, Appoint.APPOINT_SHAIKH);
  giveJob(player, player, JobTitle.MEMBER);
  giveJob(player, heir, JobTitle.SHAIKH);
  return DONE;
});

/**
 * SHAIKH is left out on purpose of the rule above: a job without an entry gives no action, and
 * `subjectTo` refuses that. That job changes hands through the handover, which also replaces the
 * old holder.
 */
const appointments = new Map<number, Appoint>([
  [JobTitle.ELDER, Appoint.APPOINT_ELDER],
  [JobTitle.FAVOUR_MAN, Appoint.APPOINT_FAVOUR_MAN],
  [JobTitle.MEMBER, Appoint.APPOINT_MEMBER],
]);
serve(commands[17], (player, { values: [userId = 0n, job] }) => {
  giveJob(player, subjectTo(player, userId, appointments.get(Number(job))), Number(job));
  return DONE;
});

serve(commands[18], (player, { value }) => {
  dismiss(subjectTo(player, value, Appoint.EXIT_FAMILY), player);
  return DONE;
});
