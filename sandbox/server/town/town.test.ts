/*
 * Runs whole game servers on clocks moved by hand and checks what the town promises: a refused
 * command leaves no trace, the townsfolk follow from the seed, things fall due at their dates
 * however time goes by, and a saved world loads unchanged. To make this visible it adds a diary to
 * the player and a pinboard to the town, then registers calendar rules, a deadline, shares and a
 * routine that write into them. The registrations belong to the module and not to one server, so
 * they stand before the tests start theirs.
 */
import { describe, expect, test } from "vitest";
import { GeneralItemId as Id, MissionLogicEnum } from "../../../src/config/enums.ts";
import { ManualClock } from "../../../src/engine/base/clock.ts";
import { gmCommands } from "../../../src/net/commands/login.ts";
import { playerCommands } from "../../../src/net/commands/player.ts";
import "../../testkit/noComplaints.ts";
import { BareClient } from "../../testkit/BareClient.ts";
import { GameServer } from "../game/GameServer.ts";
import { fromJson, toJson } from "../game/json.ts";
import {
  briefOf,
  DAY,
  deadline,
  ErrorCode,
  every,
  grant,
  HOME_SERVER,
  HOUR,
  item,
  MINUTE,
  type Player,
  PlayerPart,
  playerPart,
  push,
  pushAfter,
  refuse,
  routine,
  SharedPart,
  START,
  serveGm,
  sharedPart,
  take,
  townEvery,
  townShare,
  townsmanShare,
  VETERAN,
  veteranShare,
} from "../index.ts";
import type { KeptTown } from "./Town.ts";

declare module "../game/Player.ts" {
  interface Player {
    readonly testDiary: TestDiary;
  }
}
declare module "./Town.ts" {
  interface Town {
    readonly testPinboard: TestPinboard;
  }
}

class TestDiary extends PlayerPart {
  lines: string[] = [];
  marbles = 0;

  /**
   * Stamps the line with local day and time by the player's clock. While the town catches up, that
   * clock shows the date at which a thing was due, so a cake due 13 hours after START reads "16.
   * 01:00 plum" even if two days were skipped at once.
   */
  write(what: string): void {
    const date = new Date(this.player.clock.date());
    this.lines.push(`${date.getDate()}. ${date.toTimeString().slice(0, 5)} ${what}`);
  }
}
playerPart("testDiary", TestDiary);

class TestPinboard extends SharedPart {
  notes = new Set<string>();
}
sharedPart("testPinboard", TestPinboard);

// The day is registered before week and month, yet the tests expect it after them: the order at
// midnight doesn't come from the order of these lines.
every("day", ({ testDiary }) => testDiary.write("day"));
every("week", ({ testDiary }) => testDiary.write("week"));
every("month", ({ testDiary }) => testDiary.write("month"));
every("23:30", ({ testDiary }) => testDiary.write("night"));
const cake = deadline("cake", ({ testDiary }, kind: string) => testDiary.write(kind));
// The roll makes the marbles depend on the townsman's dice as well as his level, so comparing two
// worlds compares their dice too.
townsmanShare("marbles", ({ testDiary, dice, role }) => (testDiary.marbles += role.level + dice.int(1, 1000)));
// Asks for the folk while they are still being made. This ends because `populate` marks the town
// before it gives shares, so the getter returns at once.
townShare("testPinboard", ({ testPinboard, folk }) => testPinboard.notes.add(`${folk.length} live here`));
veteranShare("marbles", ({ testDiary }) => (testDiary.marbles += 7));
routine("pin", MINUTE, ({ town, role }) => town.testPinboard.notes.add(role.name));

const start = (kept?: KeptTown, date = START) => new GameServer(new ManualClock(date), { kept });
/**
 * The way through JSON yields a snapshot that shares no object with the running server, so later
 * changes can't alter it.
 */
const keptOf = ({ town }: GameServer): KeptTown => fromJson(toJson(town.state())) as KeptTown;

describe("a command", () => {
  const EVERYTHING = 901;
  // Touches one thing of each kind: pushes, items, dice, the shared pinboard, another player, a
  // deadline and a timer. The refusal comes last, when all of them have been changed and there is
  // something to undo.
  serveGm(EVERYTHING, (player, [isRefused]) => {
    pushAfter(player, gmCommands[2], {});
    take(player, [item(Id.COIN, 5)]);
    grant(player, [item(Id.EXP, 1000)]);
    player.testDiary.marbles += player.dice.int(1, 6);
    player.town.testPinboard.notes.add("mine");
    player.town.folk[0]!.role.name = "renamed";
    cake.set(player, START + HOUR, "cake");
    player.later(10, () => push(player, playerCommands[55], {}));
    return isRefused ? refuse(ErrorCode.locked) : "done";
  });

  test.each(["before", "after"])("that is refused has changed nothing, %s the town was made", (when) => {
    const clock = new ManualClock(START);
    const server = new GameServer(clock);
    const client = new BareClient(server);
    // Without this first command, the refused one is the first to need the townsfolk, so undoing
    // it has to unmake them as well. With it they exist already, and only the changes to them go
    // back.
    if (when === "after") client.ask(gmCommands[1], { gmCommandId: EVERYTHING });
    clock.advance(100);
    client.heard();
    const before = keptOf(server);
    expect(client.ask(gmCommands[1], { gmCommandId: EVERYTHING, param: "1" })).toBe(ErrorCode.locked);
    // Goes past the 10 milliseconds of the handler's timer. Had the timer survived the refusal,
    // its push would be heard beside the answer "3-1".
    clock.advance(100);
    expect([keptOf(server), client.heard()]).toEqual([before, ["3-1"]]);
  });

  test("has its pushes before the answer, unless they are meant for after it", () => {
    const client = new BareClient(start());
    client.ask(gmCommands[1], { gmCommandId: EVERYTHING });
    // "3-1" is the answer. The handler calls `pushAfter` first, but what it sends comes behind the
    // answer, and the timed push is missing because the clock stands still.
    expect(client.heard()).toEqual(["6-50", "6-50", "6-50", "6-51", "6-52", "3-1", "3-2", "3-2"]);
  });
});

describe("the townsfolk", () => {
  const looks = (folk: Player[]) => folk.map((townsman) => [briefOf(townsman), townsman.testDiary.marbles]);

  test("are made at first need, of all kinds, and follow from the seed alone", () => {
    const server = start();
    // Rolls the dice of a person and of the town first, to show that neither has a say in how the
    // townsfolk turn out.
    server.prepare("early").dice.next();
    server.town.dice.next();
    expect(server.players.all).toHaveLength(1);
    expect([...server.town.testPinboard.notes]).toEqual(["80 live here"]);
    const { folk } = server.town;
    const kinds = (of: (townsman: Player) => unknown): number => new Set(folk.map(of)).size;
    expect([kinds(({ role }) => role.name), kinds(({ online }) => online), kinds(({ role }) => role.serverId)]).toEqual(
      [80, 2, 3],
    );
    // Levels are 1 + round(99 * (index / 79) ** 1.4), which gives 1 for index 0 and 100 for index
    // 79.
    expect([folk[0]!.role.level, folk.at(-1)!.role.level]).toEqual([1, 100]);
    expect(looks(start().town.folk)).toEqual(looks(folk));
    expect(looks(start({ players: [], seed: 2 }).town.folk)).not.toEqual(looks(folk));
  });

  test("stay the same from run to run, since no rule rolls dice of its own", () => {
    // Reads the sources as text. Tests are left out, as this one contains the very words it looks
    // for.
    const files = import.meta.glob<string>(["../**/*.ts", "../../features/**/*.ts", "!**/*.test.ts"], {
      query: "?raw",
      import: "default",
      eager: true,
    });
    expect(Object.keys(files).filter((path) => files[path]!.includes("Math.random"))).toEqual([]);
  });

  test("are met as another person is", () => {
    const server = start();
    const [client, second] = [new BareClient(server), new BareClient(server, "second")];
    // A person, the last of the 80 townsmen, whose level is 100, and an id that nobody has. The
    // last gets no entry in the results instead of failing the whole request.
    const values = [second.player.id, 20_000_000_080, 5].map(BigInt);
    expect(client.ask(playerCommands[46], { values })).toMatchObject({
      battlePlayerResults: [
        { briefPlayer: { userName: second.player.role.name } },
        { briefPlayer: { playerLevel: 100 } },
      ],
    });
    second.leave();
    expect(client.ask(playerCommands[10], { value: values[0] })).toMatchObject({
      onOffLineStateResult: { online: false, logoutTime: BigInt(START) },
    });
    expect(client.ask(playerCommands[48], { userId: 5n })).toBe(ErrorCode.playerMissing);
  });

  test.each([true, false])("act by themselves where the server is lively: %s", (lively) => {
    const clock = new ManualClock(START);
    const server = new GameServer(clock, { lively });
    const client = new BareClient(server);
    clock.advance(10 * MINUTE);
    // Looking at the pinboard makes the townsfolk, which leaves one note. More than one means that
    // the routine has pinned names by itself.
    const { notes } = server.town.testPinboard;
    expect(notes.size > 1).toBe(lively);
    server.routines.play("pin", server.town.folk[3]);
    expect(notes).toContain(server.town.folk[3]!.role.name);
    client.leave();
    // Once nobody is connected no timer may be left, not even in a lively town.
    expect(clock.pending).toBe(0);
  });
});

describe("time", () => {
  const lines = ["15. 23:30 night", "16. 00:00 day", "16. 01:00 plum", "16. 23:30 night", "17. 00:00 day"];

  test.each(["passes", "is skipped", "passes while the server is off"])("%s, and all happens at its date", (how) => {
    const clock = new ManualClock(START);
    let server = new GameServer(clock);
    const { player } = new BareClient(server);
    cake.set(player, START + HOUR, "plum");
    // Replaces the plum cake of one o'clock in the afternoon, since a deadline is told apart by
    // its argument. "burnt" is another one, and clearing it leaves the plum alone.
    cake.set(player, START + 13 * HOUR, "plum");
    cake.set(player, START + HOUR, "burnt");
    cake.clear(player, "burnt");
    if (how === "passes") clock.advance(2 * DAY);
    else if (how === "is skipped") server.skip(2 * DAY);
    else server = start(keptOf(server), START + 2 * DAY);
    expect(server.prepare("tester").testDiary.lines).toEqual(lines);
  });

  test("weeks and months turn before their first day, for who is away too, and the shift is kept", () => {
    let nights = 0;
    townEvery("23:30", () => nights++);
    const server = start();
    const { testDiary, deeds } = server.prepare("away");
    // From noon of April 15 to noon of May 1: two Mondays, the 20th and the 27th, and one first of
    // a month.
    server.skip(16 * DAY);
    const turns = testDiary.lines.flatMap((line, index) =>
      /week|month/.test(line) ? [line, testDiary.lines[index + 1]] : [],
    );
    expect(turns).toEqual([
      "20. 00:00 week",
      "20. 00:00 day",
      "27. 00:00 week",
      "27. 00:00 day",
      "1. 00:00 month",
      "1. 00:00 day",
    ]);
    // 23:30 comes on each day from April 15 to 30, hence 16 nights. Days that pass for somebody
    // who is away don't count as logins.
    expect([nights, deeds.total(MissionLogicEnum.LOGIN)]).toEqual([16, 0]);
    // The new machine clock is back at START, so the 16 days can only come from the kept shift.
    const again = start(keptOf(server));
    expect([again.clock.date(), again.prepare("away").testDiary.lines]).toEqual([START + 16 * DAY, testDiary.lines]);
  });
});

test("a kept world goes on as it was, and its veteran and townsfolk get the shares of a later feature, once", () => {
  const server = start();
  const veteran = server.prepare(VETERAN);
  expect([veteran.role.level, veteran.role.serverId, veteran.testDiary.marbles]).toEqual([60, HOME_SERVER, 7]);
  // `JSON.stringify` throws on a bigint and loses the members of a Set, so this amount and the
  // note below test the conversion too.
  grant(veteran, [{ itemId: Id.COIN, itemCount: 2n ** 60n }]);
  server.town.testPinboard.notes.add("kept");
  const kept = keptOf(server);
  expect(keptOf(start(kept))).toEqual(kept);

  veteranShare("later", ({ testDiary }) => testDiary.write("gift"));
  townsmanShare("later", ({ testDiary }) => testDiary.write("gift"));
  const later = start(keptOf(start(kept)));
  // A set of one shows that everybody has exactly one gift: a player without any would add an
  // empty string, one with two a longer line.
  expect(new Set(later.players.all.map(({ testDiary }) => testDiary.lines.join()))).toEqual(
    new Set(["15. 12:00 gift"]),
  );
  expect(later.prepare(VETERAN).testDiary.marbles).toBe(7);
});
