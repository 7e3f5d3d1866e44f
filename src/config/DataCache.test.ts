/*
 * Runs DataCache against fake loaders and a clock moved by hand, then checks what was asked for,
 * reported and left in the tables. The binary loader only queues its answers; `answerBackwards`
 * gives them out, latest first, and moves the clock until the load ends. DataCache is static and
 * keeps its state, so the set-up before each test drops the tables and clears the queues and
 * errors.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../engine/base/clock.ts";
import { output } from "../engine/base/console.ts";
import { GameEvent } from "../framework/events/GameEvent.ts";
import { MessageManager } from "../framework/events/MessageManager.ts";
import { ByteBuf } from "./ByteBuf.ts";
import { DataCache, type FileLoader } from "./DataCache.ts";
import { fromPlain } from "./plain.ts";
import type { Tables } from "./Tables.ts";
import { type TableName, tableRecords } from "./tableRecords.ts";
import { writeRows } from "./write.ts";

/**
 * Served for a table that no test has put; it counts as read, not as failed.
 */
const EMPTY = new Uint8Array([0]);
const files = new Map<string, Uint8Array>();
let asked: string[];
let waiting: (() => void)[];
let clock: ManualClock;
const errors: string[] = [];

function put(table: TableName, ...rows: object[]): void {
  const buffer = new ByteBuf();
  writeRows(
    tableRecords[table],
    rows.map((row) => fromPlain(tableRecords[table], row, table)),
    buffer,
  );
  files.set(`tb${table.toLowerCase()}`, buffer.CopyData());
}

const load: FileLoader<Uint8Array> = (name, onLoaded) => {
  asked.push(name);
  // `has` tells a file put in as undefined, which is missing, from one that was never put in,
  // which is empty.
  waiting.push(() => onLoaded(files.has(name) ? files.get(name) : EMPTY));
};
/**
 * DataCache catches what a loader throws, so a call shows up as a table without content and not as
 * this error.
 */
const never = (): never => {
  throw new Error("not asked for");
};

/** Answers everything that waits, the last request first, until the load has ended. */
async function answerBackwards<T>(done: Promise<T>): Promise<T> {
  let ended = false;
  void done.then(() => (ended = true));
  // The limit stops a load that never ends from hanging the test; the check after the loop fails
  // then.
  for (let i = 0; i < 1000 && (!ended || waiting.length > 0); i++) {
    // Holds the answers back until each table has been asked for or no timer is pending, so that
    // many wait at once and the reversed order matters.
    if (asked.length === DataCache.tables.tbNames.length || !clock.pending)
      for (const answer of waiting.splice(0).reverse()) answer();
    clock.advance(1);
    // Several turns let chained awaits run on before the next look at the queue.
    for (let turn = 0; turn < 10; turn++) await Promise.resolve();
  }
  expect(ended).toBe(true);
  return done;
}

beforeEach(async () => {
  useClock((clock = new ManualClock()));
  asked = [];
  waiting = [];
  errors.length = 0;
  vi.spyOn(output, "error").mockImplementation((text) => void errors.push(String(text)));
  vi.spyOn(output, "log").mockImplementation(() => {});
  // Setup makes tables only when there are none, so this gives each test a new set.
  DataCache.tables = null as unknown as Tables;
  DataCache.switches = { useBin: () => true, useZip: () => true, language: () => "cn" };
  files.clear();
  put("MonsterGroup3", { id: 30, fomulaBase: 5 });
  put("MonsterProperty", { id: 5, form: "1:100" });
  await DataCache.Setup(load, never, never, never);
});

afterEach(() => void vi.restoreAllMocks());

test("a full load reads everything once, a missing and a short file twice, and resolves at the end", async () => {
  files.set("tbgrade", undefined as unknown as Uint8Array);
  // Arrives but can't be read to its end, unlike tbgrade, which has no content at all.
  files.set("tbtollgate", new Uint8Array([5, 1]));
  const heard: [number, string][] = [];
  const percent = (_: string, value: never): void => void heard.push([value, ""]);
  // The text event follows its percentage at once, so it completes the latest pair.
  const label = (_: string, value: never): void => void (heard.at(-1)![1] = value);
  MessageManager.Instance.on(GameEvent.LoadingPercUpdate, percent, heard);
  MessageManager.Instance.on(GameEvent.LoadingTextUpdate, label, heard);
  expect(await answerBackwards(DataCache.loadNecessary())).toBe(false);

  const { tbNames } = DataCache.tables;
  // Whatever was asked beyond the first round belongs to the second try.
  expect(asked.splice(tbNames.length).sort()).toEqual(["tbgrade", "tbtollgate"]);
  expect(asked).toEqual(tbNames);
  expect([asked[0], asked[13], asked[23]]).toEqual(["tbglobalparam", "tbmonstergroup", "tbmonstergroup10"]);
  // Both second tries report progress too, hence two more.
  expect(heard).toHaveLength(tbNames.length + 2);
  expect(heard.find(([part]) => part >= 0.45)?.[1]).toBe("正在拼命加载资源 50%");
  // Failed tables are taken off the count before the second try, so the bar ends at 100% and not
  // above.
  expect(heard.at(-1)).toEqual([0.9, "正在拼命加载资源 100%"]);
  // tbgrade appears twice: its content is missing, and then there is nothing to read rows from.
  expect(errors.slice(0, 3)).toEqual([
    "BufferAsset 配置加载失败 [tbgrade]",
    "配置表读取失败 [tbtollgate]",
    "配置表读取失败 [tbgrade]",
  ]);
  expect(DataCache.tables.TbTollgate.getDataList()).toEqual([]);
  expect(DataCache.getMonsterGroup(3, 30)!.fomulaBase_ref).toBe(DataCache.tables.TbMonsterProperty.get(5));
  // Number 0 has a table without this row, and 11 has no table.
  expect([DataCache.getMonsterGroup(0, 30), DataCache.getMonsterGroup(11, 30)]).toEqual([undefined, undefined]);

  // The second login reads new rows, but keeps those of a file that has broken since.
  const [group, property] = [DataCache.getMonsterGroup(3, 30), DataCache.tables.TbMonsterProperty.get(5)];
  files.set("tbmonsterproperty", new Uint8Array([9]));
  asked = [];
  await answerBackwards(DataCache.loadNecessary());
  // Compared as a set, because files that fail are asked for twice.
  expect(new Set(asked).size).toBe(tbNames.length);
  expect(DataCache.tables.TbMonsterProperty.get(5)).toBe(property);
  expect(DataCache.getMonsterGroup(3, 30)).not.toBe(group);
  // The new group row must point to the property row that was kept.
  expect(DataCache.getMonsterGroup(3, 30)!.fomulaBase_ref).toBe(property);

  // In a battle, what is there isn't read again; what had failed is tried again and comes resolved.
  asked = [];
  const done = vi.fn();
  await DataCache.CheckMonsterGroupAsync(3, done);
  expect([asked, done.mock.calls.length]).toEqual([[], 1]);
  // The row names itself as its next, so one row is enough to see the reference resolved.
  put("Tollgate", { id: 1, next: 1 });
  await answerBackwards(DataCache.checkConfig("tbtollgate"));
  expect(asked).toEqual(["tbtollgate"]);
  expect(DataCache.tables.TbTollgate.get(1)!.next_ref!.id).toBe(1);
});

test("tables that were still being read ahead when the full load began are read anew at the next login", async () => {
  const { tbNames } = DataCache.tables;
  // Says yes only before the first request, so a single batch is under way when the full load
  // starts.
  const ahead = DataCache.readAhead(async () => asked.length === 0);
  await Promise.resolve();
  await answerBackwards(DataCache.loadNecessary());
  await ahead;
  asked = [];
  await answerBackwards(DataCache.loadNecessary());
  expect(asked).toEqual(tbNames);
});

test("a name that no table has never becomes a path, but its load ends", async () => {
  const done = vi.fn();
  await DataCache.checkConfig("../tblanguage", done);
  expect([asked, done.mock.calls.length, errors]).toEqual([[], 1, ["不存在配置表 [../tblanguage]"]]);
  // There is no table for 11, so `done` isn't called again and its count stays at 1.
  await DataCache.CheckMonsterGroupAsync(11, done);
  expect(done).toHaveBeenCalledTimes(1);
});

test("JSON files and the archive fill the same tables", async () => {
  DataCache.tables = null as unknown as Tables;
  // Has to be set before Setup, which picks the binary or JSON reader when it makes the tables.
  DataCache.switches = { useBin: () => false, useZip: () => true, language: () => "en" };
  const release = vi.fn();
  const archived: string[] = [];
  await DataCache.Setup(
    never,
    (_, onLoaded) => onLoaded([{ id: 1, cn: "甲" }]),
    never,
    (archive, entry, onLoaded) => {
      archived.push(`${archive}/${entry}`);
      onLoaded([
        {
          id: 2,
          rate: [
            [150, 1],
            [50, 2],
          ],
        },
      ]);
    },
    release,
  );
  // Has to follow Setup, which empties this list.
  DataCache.loadFromZip = ["tbscratchticket"];
  await DataCache.checkConfigs(["tblanguage", "tbscratchticket"]);
  expect(DataCache.tables.TbLanguage.get(1)).toMatchObject({ cn: "甲", en: "" });
  // The pairs keep the order of the file; a plain object would put the key 50 before 150.
  expect([...DataCache.tables.TbScratchTicket.get(2)!.rate.keys()]).toEqual([150, 50]);
  expect(archived).toEqual(["zipconfig/tbscratchticket.json"]);
  // Released once for the whole list, not once per table.
  expect(release).toHaveBeenCalledTimes(1);
});
