/*
 * Plays the family's two bosses through a whole game server, with clients that send commands and
 * look at what they were told. Each test starts from twoRelatives, which gives it a server, a
 * clock and a family of its own. Time moves only when a test moves it, so the phases of a raid
 * come in a fixed order.
 */
import { expect, test } from "vitest";
import { GeneralItemId as Id } from "../../../../src/config/enums.ts";
import { ManualClock } from "../../../../src/engine/base/clock.ts";
import { familyCommands as commands } from "../../../../src/net/commands/family.ts";
import { GameServer } from "../../../server/game/GameServer.ts";
import { DAY, ErrorCode, MINUTE, START, VETERAN } from "../../../server/index.ts";
import { BareClient } from "../../../testkit/BareClient.ts";
import "../../index.ts";
import { skipTo } from "../raidFixtures.ts";
import { membersOf } from "./families.ts";
import { enrol } from "./membership.ts";
import { GRACE, raidOf } from "./multiBoss.ts";

/** The veteran, and a second person who joined his family yesterday. */
function twoRelatives() {
  const clock = new ManualClock(START);
  const server = new GameServer(clock);
  const [ann, ben] = [new BareClient(server, VETERAN), new BareClient(server, "ben")];
  enrol(ben.player, ann.player.kin.family!, undefined, START - DAY);
  return { clock, server, ann, ben };
}

test("a finish counts once and only after a challenge, and an assistant is busy until the fighter is gone", () => {
  const { server, ann, ben } = twoRelatives();
  const report = { damage: 5n, startLv: 1, endLv: 4 };
  // The second in the family's map, which keeps the order of entry, serves as the assistant.
  const values = [BigInt(membersOf(ann.player.town, ann.player.kin.family!)[1]!.id)];
  // No challenge has been made yet, so the report is refused.
  expect(ben.ask(commands[33], report)).toBe(ErrorCode.failed);
  ben.ask(commands[32]);
  expect(ben.ask(commands[33], report)).toMatchObject({ highestDamage: 5n });
  // The challenge was used up by the first report. The coins are counted after the second, so 25
  // means that one was paid.
  expect([ben.ask(commands[33], report), ben.player.backpack.count(Id.FAMILY_COIN)]).toEqual([ErrorCode.failed, 25n]);

  // Ann hears that the assistant is taken, and can't take the same one herself.
  ben.ask(commands[32], { values });
  expect([ann.heard(commands[93]), ann.ask(commands[32], { values })]).toEqual([[{ values }], ErrorCode.opponentBusy]);
  ben.leave();
  expect([ann.heard(commands[94]), ann.ask(commands[32], { values })]).toEqual([[{ values }], { value: true }]);
  // It may only have been his connection that was gone.
  expect(new BareClient(server, "ben").ask(commands[33], { ...report, damage: 6n })).toMatchObject({
    highestDamage: 6n,
  });
});

test("the lobby tells of a second person, and a report counts once and until shortly after the end", () => {
  const { server, ann, ben } = twoRelatives();
  for (const client of [ann, ben]) client.ask(commands[37]);
  // Registering is possible before the raid is ready, entering isn't.
  expect(ann.ask(commands[38])).toBe(ErrorCode.eventOver);
  skipTo("READY", ann.player, server);
  for (const client of [ann, ben]) client.ask(commands[38]);
  // To Ann, Ben's entering, moving and leaving arrive as types 1, 2 and 3.
  ben.ask(commands[39], { values: [3, 4] });
  ben.ask(commands[40]);
  expect(ann.heard(commands[89])).toMatchObject([{ type: 1 }, { type: 2, x: 3, y: 4 }, { type: 3 }]);

  ben.ask(commands[38]);
  skipTo("END", ann.player, server);
  // Read before the blow, to compare with the level after the raid.
  const { level } = raidOf(ann.player);
  expect([ann.ask(commands[42], { decHp: 10n ** 9n }), ann.ask(commands[42], { decHp: 1n })]).toEqual([
    {},
    ErrorCode.failed,
  ]);
  server.skip(GRACE);
  // Ben registered and went into the lobby but reported no damage before the end, so `join` stays
  // empty.
  expect(ben.heard(commands[97]).map(({ register, join }) => [Boolean(register), Boolean(join)])).toEqual([
    [true, false],
  ]);
  expect(ben.ask(commands[42], { decHp: 1n })).toBe(ErrorCode.eventOver);
  server.skip(5 * MINUTE);
  expect(ann.ask(commands[43])).toMatchObject({ level: level + 1 });
});

test("who registers when a raid is over is in for the next, and is paid for both", () => {
  const { server, ann } = twoRelatives();
  // Asks anew at each call, since the answer changes with the phase.
  const isRegistered = () => ann.ask(commands[43]);
  ann.ask(commands[37]);
  expect(isRegistered()).toMatchObject({ baseReward: true });
  skipTo("END", ann.player, server);
  // The old registration no longer shows once the raid is over, which leaves room for the next.
  expect(isRegistered()).not.toMatchObject({ baseReward: true });
  ann.ask(commands[37]);
  skipTo("NEW", ann.player, server);
  expect(isRegistered()).toMatchObject({ baseReward: true });
  skipTo("END", ann.player, server);
  server.skip(GRACE);
  expect(ann.heard(commands[97]).map(({ register }) => Boolean(register))).toEqual([true, true]);
});

test("the townsfolk fight both bosses by themselves", () => {
  const { clock, server, ann } = twoRelatives();
  // This is the array itself and no copy, so the comparison below needs a log that is replaced,
  // not one that grows in place.
  const { log } = ann.player.town.spoils.of(ann.player.kin.familyId);
  for (let turn = 0; turn < 3; turn++) server.routines.play("family hunt");
  expect(ann.heard(commands[93])).not.toEqual([]);
  clock.advance(MINUTE);
  expect(ann.player.town.spoils.of(ann.player.kin.familyId).log.length).toBeGreaterThan(log.length);

  // A raid takes damage only while it's open, so the date has to be moved before the townsfolk get
  // their turns.
  skipTo("OPEN", ann.player, server);
  for (let turn = 0; turn < 30; turn++) server.routines.play("family raid");
  expect(raidOf(ann.player).damage.size).toBeGreaterThan(0);
});
