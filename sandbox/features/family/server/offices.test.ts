/*
 * Checks what a job in a family allows and which limits bind even the chief, by asking a fresh
 * server through its clients. Each test starts from a family with the veteran as chief and a
 * second client put in with a given job. The first has that client try a list of commands and
 * compares those not refused for lack of rights with the expected ones. The second collects the
 * chief's refusals, then has the other client leave and apply again.
 */
import { expect, test } from "vitest";
import { JobTitle } from "../../../../src/config/openEnums.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import { ErrorCode, VETERAN } from "../../../server/index.ts";
import { BareClient, newServer } from "../../../testkit/BareClient.ts";
import "../../index.ts";
import { membersOf } from "./families.ts";
import { enrol } from "./membership.ts";

const FLAG = { flagId: 102, badgeId: 202, flagDyeId: 102, badgeDyeId: 202 };

/** The veteran, who is the chief, and a second person with that job in his family. */
function familyWith(job: JobTitle) {
  const server = newServer();
  const [chief, ben] = [new BareClient(server, VETERAN), new BareClient(server, "ben")];
  const family = chief.player.kin.family!;
  // `enrol` goes without an application, the gift and the push, so the job is all that is set up
  // here.
  enrol(ben.player, family, job);
  const plain = membersOf(chief.player.town, family).find(({ kin }) => kin.member?.job === JobTitle.MEMBER)!;
  return { chief, ben, family, plainId: BigInt(plain.id) };
}

test.each([
  [JobTitle.MEMBER, []],
  [JobTitle.ELDER, ["applicants", "condition", "notice", "flag", "remove"]],
])("job %i may do %j, and the rest is refused", (job, rights) => {
  const { chief, ben, family, plainId } = familyWith(job);
  const answers = {
    applicants: ben.ask(commands[8], { userId: BigInt([...family.applicants][0]!), agree: true }),
    condition: ben.ask(commands[26], { values: [1, 0] }),
    notice: ben.ask(commands[12], { value: "Hello" }),
    rename: ben.ask(commands[13], { value: "Ours" }),
    flag: ben.ask(commands[14], FLAG),
    handOver: ben.ask(commands[16], { value: plainId }),
    appointElder: ben.ask(commands[17], { values: [plainId, BigInt(JobTitle.ELDER)] }),
    remove: ben.ask(commands[18], { value: plainId }),
    removeChief: ben.ask(commands[18], { value: BigInt(chief.player.id) }),
    disband: ben.ask(commands[20], { value: family.name }),
  };
  // Only the missing right counts as refused here. An answer with another error code stays in the
  // list and then fails the comparison, which wants an object.
  const granted = Object.entries(answers).filter(([, answer]) => answer !== ErrorCode.familyRightless);
  expect(granted).toEqual(rights.map((right) => [right, expect.any(Object)]));
});

test("even a chief is held to the limits, and who has left waits", () => {
  const { chief, ben, family, plainId } = familyWith(JobTitle.ELDER);
  expect([
    chief.ask(commands[17], { values: [plainId, BigInt(JobTitle.ELDER)] }),
    chief.ask(commands[12], { value: "x".repeat(61) }),
    chief.ask(commands[13], { value: "Seven77" }),
    chief.ask(commands[13], { value: "蘑菇伞下" }),
    chief.ask(commands[14], { ...FLAG, badgeId: 102 }),
    chief.ask(commands[19]),
  ]).toEqual([
    ErrorCode.usedUp,
    ErrorCode.textRefused,
    ErrorCode.nameRefused,
    ErrorCode.nameTaken,
    ErrorCode.failed,
    ErrorCode.familyRightless,
  ]);
  // The wait counts from this leaving, so it has to come before the application.
  ben.ask(commands[19]);
  expect(ben.ask(commands[4], { value: BigInt(family.id) })).toBe(ErrorCode.familyCoolingDown);
});
