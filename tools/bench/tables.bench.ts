/*
 * Times how long the config tables take to load from their own bytes, against JSON.parse on the
 * same rows. The rows are grown and encoded once, before compare is called, so the functions
 * handed to it only decode. Each run starts from the bytes or text again and builds its tables or
 * objects anew.
 */
import "../../sandbox/features/index.ts";
import { exportWorld } from "../../sandbox/tables/index.ts";
import { ByteBuf } from "../../src/config/ByteBuf.ts";
import { fromPlain } from "../../src/config/plain.ts";
import { readRows, type Table } from "../../src/config/Table.ts";
import { fileNameOf, tableOf } from "../../src/config/Tables.ts";
import { type TableName, tableRecords } from "../../src/config/tableRecords.ts";
import { writeRows } from "../../src/config/write.ts";
import { compare } from "./measure.ts";

const ROWS = 50_000;
const encoder = new TextEncoder();
const decoder = new TextDecoder();
const names = Object.keys(tableRecords) as TableName[];

/** The sandbox's world, with every row repeated under new ids until there are as many rows as a game of some years has. */
function grownFiles() {
  const world = exportWorld().json;
  // Rounded up to whole copies of the world: with 12,000 exported rows it is ceil(50,000 / 12,000)
  // = 5, so 60,000 rows. All tables grow by the same factor and keep their proportions.
  const times = Math.ceil(ROWS / names.reduce((sum, name) => sum + world.get(fileNameOf(name))!.length, 0));
  return names.map((name) => {
    const rows = world.get(fileNameOf(name)) as readonly { id: number }[];
    // Copy i moves the ids by i million, so row 7 becomes 7, 1,000,007, 2,000,007. Ids stay
    // distinct as long as those of one table span less than a million. Other fields are left as
    // they are.
    const grown = Array.from({ length: times }, (_, i) => rows.map((row) => ({ ...row, id: row.id + i * 1_000_000 })));
    const buffer = new ByteBuf();
    writeRows(
      tableRecords[name],
      grown.flat().map((row) => fromPlain(tableRecords[name], row, name)),
      buffer,
    );
    const json = JSON.stringify(grown.flat());
    return { name, bytes: buffer.CopyData(), json, jsonBytes: encoder.encode(json), count: rows.length * times };
  });
}

export default function benchTables(): void {
  const files = grownFiles();
  const sum = (of: (file: (typeof files)[number]) => number): number => files.reduce((all, file) => all + of(file), 0);
  const size = (bytes: number): string => `${(bytes / 2 ** 20).toFixed(1)} MiB`;

  compare({
    title: `Config tables: ${files.length} files, ${sum((file) => file.count)} rows`,
    ours: {
      name: `ours, ${size(sum((file) => file.bytes.length))}`,
      run() {
        const tables = new Map<string, Table>();
        for (const { name, bytes } of files) {
          tables.set(name, tableOf(name, readRows(tableRecords[name], new ByteBuf(bytes))));
        }
        const set = { table: (name: string) => tables.get(name) };
        // Only after the loop above, because a table may ask the set for another by name, and that
        // one has to be in the map by then.
        for (const table of tables.values()) table.resolve(set);
        return tables;
      },
    },
    others: [
      {
        name: `JSON.parse, ${size(sum((file) => file.jsonBytes.length))}`,
        run: () => files.map((file) => JSON.parse(decoder.decode(file.jsonBytes))),
      },
      { name: "without decoding UTF-8", run: () => files.map((file) => JSON.parse(file.json)) },
    ],
  });
}
