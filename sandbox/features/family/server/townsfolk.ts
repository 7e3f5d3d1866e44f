// The families that are there from the start, and what their members do by themselves.
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { AssistSysEnum, JobTitle } from "../../../../src/config/openEnums.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import {
  DAY,
  grantQuietly,
  HOME_SERVER,
  HOUR,
  item,
  MINUTE,
  type Player,
  perform,
  routine,
  rowOf,
  SECOND,
  type Town,
  townShare,
  veteranShare,
} from "../../../server/index.ts";
import { isFree } from "../grounds.ts";
import { chiefOf, type Family, isFull, membersOf } from "./families.ts";
import { askForHelp, wantedOf } from "./help.ts";
import { EXP_PER_DONATION } from "./life.ts";
import { enrol, note } from "./membership.ts";

/** The townsfolk's families, in the order of the list. */
export enum Clan {
  /**
   * The members run in the same order as `clans`: FULL, 7003, is the third entry there. A new clan
   * has to go to the same place in both.
   */
  LARGE = 7001,
  OPEN,
  FULL,
  FOR_THE_STRONG,
  REVIEWING,
  ALSO_OPEN,
  PICKY,
  PATIENT,
}

/**
 * The size is the number of members to enrol. What stands in the third part replaces the values
 * that are otherwise worked out for the family.
 */
const clans: readonly (readonly [name: string, size: number, Partial<Family>])[] = [
  ["橡果大家庭", 17, { level: 5, notice: "每天记得捐献。蜗牛请停在门外，壳也算在内。" }],
  ["蘑菇伞下", 5, { level: 3, autoAgree: true, notice: "伞很大，来了就是一家人。" }],
  ["一个豆荚", 6, { level: 1, notice: "真的挤不下了。" }],
  ["独角仙会", 5, { level: 6, applyLevel: 50, notice: "先举起一颗松果再说。" }],
  ["露珠茶会", 4, { level: 2 }],
  ["萝卜同好会", 3, { level: 1, autoAgree: true }],
  ["高处的苔藓", 3, { level: 4, isPicky: true, notice: "我们很挑。" }],
  ["慢慢来", 3, { level: 2, notice: "申请会看的，别催。" }],
];
/** More than the hall or the boss's lobby shows at once. */
const LARGE_ONLINE = 14;
/**
 * Given by rank: the first three members enrolled get these, the rest are plain members.
 */
const OFFICES = [JobTitle.SHAIKH, JobTitle.ELDER, JobTitle.FAVOUR_MAN];
const kinds = [AssistSysEnum.SCIENCE_PARK, AssistSysEnum.BOX_LEVEL, AssistSysEnum.FARM_BUILD_LV];
const MOST_APPLICANTS = 5;

/** Where the members stand at first, so that nobody hides another or a sign. */
const spots = [
  [0, 50],
  [-130, -60],
  [130, -50],
  [-120, -400],
  [120, -390],
  [-175, 285],
  [170, 280],
  [-290, -510],
  [280, -505],
  [0, -490],
  [-300, 305],
  [-135, -225],
] as const;

/**
 * The filter makes a new array, so reversing it leaves the town's own order alone.
 */
const unattached = (town: Town): Player[] => town.folk.filter(({ kin }) => !kin.familyId).reverse();

townShare("families", (town) => {
  const { dice, founded } = town;
  // Every fourth stays free to apply, and so do the beginners.
  const folk = town.folk.filter(({ role }, index) => role.level >= 16 && index % 4 !== 0).reverse();
  // Someone online on the home server scores 3, offline there 2, online elsewhere 1, and the rest
  // 0. Sorting puts the highest first, so the front of the list is used where members should be
  // seen.
  const isHandy = ({ online, role }: Player): number => Number(online) + 2 * Number(role.serverId === HOME_SERVER);
  folk.sort((a, b) => isHandy(b) - isHandy(a));
  clans.forEach(([name, size, more], place) => {
    // The large family takes 14 from the front and, with a size of 17, the last 3 from the end.
    // The others take one from the front as chief and the rest from the end. Sizes must therefore
    // stay above 14 for the first and above 1 for the others, since `splice(0)` would take
    // everybody left.
    const members = place === 0 ? [...folk.splice(0, LARGE_ONLINE), ...folk.splice(LARGE_ONLINE - size)] : [];
    if (place > 0) members.push(...folk.splice(0, 1), ...folk.splice(1 - size));
    // Patterns and dyes repeat after six, so the clans from place 6 on are shifted. Without that,
    // place 7 would have the same flag as place 1; with it their flag ids are 105 and 102.
    const turn = (step: number): number => (place * step + (place < 6 ? 0 : step + 2)) % 6;
    const family = town.families.add(name, members[0]?.role.serverId ?? HOME_SERVER, {
      createTime: founded - 30 * DAY,
      exp: dice.int(0, rowOf("FamilyUpGrade", more.level ?? 1).needExp / 2),
      flag: { flagId: 101 + turn(1), badgeId: 201 + turn(5), flagDye: 101 + (place % 6), badgeDye: 201 + turn(2) },
      ...more,
    });
    members.forEach((member, rank) => {
      // The first joins a day after the family's creation and each further rank a day later, so
      // rank 16 joins 13 days before the town's founding.
      enrol(member, family, OFFICES[rank] ?? JobTitle.MEMBER, founded - (29 - rank) * DAY);
      // There are twelve spots, so rank 12 starts again with the first.
      const [x, y] = spots[rank % spots.length]!;
      const weekActive = 5 * dice.int(0, 80);
      // The total includes the week's points, so it can't be smaller than them.
      const standing = { weekActive, allActive: weekActive + 5 * dice.int(100, 900), x, y };
      Object.assign(family.members.get(member.id)!, standing);
      if (rank < (place === 0 ? LARGE_ONLINE : 1)) delete member.role.logoutTime;
    });
  });
});

veteranShare("family", (veteran) => {
  const { town, clock, role } = veteran;
  const family = [...town.families.byId.values()].find((one) => !isFull(one));
  if (!family || veteran.kin.familyId) return;
  // The old chief is looked up and set back before the veteran gets the job, so that two never
  // hold it together.
  const chief = chiefOf(town, family)!;
  chief.kin.member!.job = JobTitle.MEMBER;
  enrol(veteran, family, JobTitle.SHAIKH, clock.date() - 10 * DAY);
  Object.assign(family.members.get(veteran.id)!, { weekActive: 180, allActive: 3200 });
  const handOver = { optName: chief.role.name, targetName: role.name, jobTitleId: JobTitle.SHAIKH };
  note(town, family, { memberLogEnum: "JOB_TITLE", ...handOver, time: BigInt(clock.date() - 2 * DAY) });
  // Earlier than both notes, the handover two days ago and the departure three hours ago, so the
  // log shows them to him as new.
  veteran.kin.logReadTime = clock.date() - 3 * DAY;
  // The day's donations are enough for the next level.
  family.exp = rowOf("FamilyUpGrade", family.level).needExp - 4 * EXP_PER_DONATION;
  // The first one without a family lends his name to the departure and is kept out of the
  // applicants, who are the next three.
  const [gone, ...free] = unattached(town);
  note(town, family, { memberLogEnum: "LEAVE", targetName: gone?.role.name, time: BigInt(clock.date() - 3 * HOUR) });
  for (const applicant of free.slice(0, 3))
    town.tryTo(() => perform(applicant, commands[4], { value: BigInt(family.id) }));
  const members = membersOf(town, family);
  // Four calls from three kinds, so the first kind comes twice. Member 0 is skipped, and the chief
  // asks where the family has too few members.
  for (const [index, kind] of [...kinds, ...kinds].slice(0, 4).entries()) {
    town.tryTo(() => askForHelp(members[index + 1] ?? chief, kind));
  }
  grantQuietly(veteran, [item(Id.FAMILY_COIN, 1500)], 0);
});

/** What nobody sees needn't happen: for each person who plays, somebody of that person's family does it. */
export function amongKin(name: string, pause: number, act: (townsman: Player) => void): void {
  routine(name, pause, ({ town }) => {
    // The set lets a family act once a turn, however many of its members are connected. Those
    // without a family are left out, and a refusal in one family doesn't keep the next from its
    // turn.
    for (const familyId of new Set(town.connected.map(({ kin }) => kin.familyId))) {
      const around = familyId ? town.folk.filter(({ online, kin }) => online && kin.familyId === familyId) : [];
      if (around.length > 0) town.tryTo(() => act(town.dice.pick(around)));
    }
  });
}

amongKin("family stroll", 2 * SECOND, (townsman) => {
  const { x: fromX, y: fromY } = townsman.kin.member!;
  const [x, y] = [fromX + townsman.dice.int(-70, 70), fromY + townsman.dice.int(-50, 50)];
  // A step that would end on an obstacle or past the edge is dropped, not shortened: from x = 300,
  // a step of 50 leads to 350 and he stays where he is until another turn.
  if (isFree(x, y) && Math.abs(x) < 320 && y > -500 && y < 340) perform(townsman, commands[10], { values: [x, y] });
});
amongKin("family donation", 3 * MINUTE, (townsman) => {
  // He is first given what his next donation costs, so that he needn't have saved for it.
  grantQuietly(townsman, rowOf("FamilyContribute", townsman.kin.donations + 1).itemData, 0);
  perform(townsman, commands[23]);
});
amongKin("family call for help", 2 * MINUTE, (townsman) => askForHelp(townsman, townsman.dice.pick(kinds)));
amongKin("family help", MINUTE, (townsman) => perform(townsman, commands[22], { values: wantedOf(townsman) }));

routine("family application", 90 * SECOND, ({ town }) => {
  for (const {
    kin: { family },
  } of town.connected) {
    // Stops at five waiting applications, so that a family nobody looks after doesn't collect them
    // without end.
    if (!family || isFull(family) || family.applicants.size >= MOST_APPLICANTS) continue;
    const applicant = unattached(town).find(
      ({ id, role }) => !family.applicants.has(id) && role.level >= family.applyLevel,
    );
    if (applicant) town.tryTo(() => perform(applicant, commands[4], { value: BigInt(family.id) }));
  }
});
