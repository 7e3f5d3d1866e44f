import { DataCache } from "../../config/DataCache.ts";
import type { Table } from "../../config/Table.ts";
import type { Records } from "../../config/tableRecords.ts";
import { LocalizationManager } from "./LocalizationManager.ts";

type Texts = Records["Language"];

let indexed: Table<Texts> | undefined;
let byChinese: ReadonlyMap<string, Texts> = new Map();

/**
 * What the code itself says, in the player's language: `say("通关%s解锁", name)`. The text is looked up by its Chinese;
 * one that the table doesn't have stays as it is. Say it where it is shown, since a constant is made before the language
 * is known, and whole, since other languages order their words otherwise. Values go in untouched.
 */
export function say(chinese: string, ...values: readonly unknown[]): string {
  const text = translate(chinese);
  if (values.length === 0) return text;
  const parts = text.split("%s");
  return parts.reduce((said, part, i) => `${said}${i > values.length ? "%s" : String(values[i - 1])}${part}`);
}

function translate(chinese: string): string {
  const language = LocalizationManager.currentLanguage;
  if (language !== "tc" && language !== "en") return chinese;
  const table = DataCache.tables?.TbLanguage;
  if (!table) return chinese;
  if (table !== indexed) {
    byChinese = index(table);
    indexed = table;
  }
  return byChinese.get(chinese)?.[language] ?? chinese;
}

/** Several rows may have the same Chinese: the one with the lowest id holds. */
function index(table: Table<Texts>): ReadonlyMap<string, Texts> {
  const rows = new Map<string, Texts>();
  for (const row of table.getDataList()) {
    const earlier = rows.get(row.cn);
    if (!earlier || row.id < earlier.id) rows.set(row.cn, row);
  }
  return rows;
}
