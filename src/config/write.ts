/*
 * Turns records into the bytes of a table file by walking the schema. A record writes its fields
 * in the order its class lists them, and the kind of a field decides how its value is written,
 * which can lead back into records. No field name goes into the output, so changing the order of
 * `fields` changes the format.
 */
import type { ByteBuf } from "./ByteBuf.ts";
import { subtypeOf } from "./plain.ts";
import type { FamilyKind, FieldKind, Kind, MapKind, RecordClass, Row } from "./schema.ts";

/** Writes a table file: the counterpart of `readRows`, for the export. */
export function writeRows(rowClass: RecordClass, rows: readonly Row[], to: ByteBuf): void {
  to.WriteInt(rows.length);
  for (const row of rows) writeRecord(rowClass, row, to);
}

function writeRecord(rowClass: RecordClass, record: Row, to: ByteBuf): void {
  const values = record as unknown as Readonly<Record<string, unknown>>;
  for (const [name, kind] of Object.entries(rowClass.fields)) writeValue(kind, values[name], to);
}

function writeValue(kind: FieldKind, value: unknown, to: ByteBuf): void {
  // A kind without a `form` is a record class itself: its fields follow in place, with no count or
  // id before them.
  if (!("form" in kind)) {
    writeRecord(kind, value as Row, to);
    return;
  }
  switch (kind.form) {
    case "int":
      to.WriteInt(value as number);
      break;
    case "long":
      to.WriteNumberAsLong(value as number);
      break;
    case "float":
      to.WriteFloat(value as number);
      break;
    case "bool":
      to.WriteBool(value as boolean);
      break;
    case "string":
      to.WriteString(value as string);
      break;
    case "optional":
      to.WriteBool(value !== null);
      // Null costs a single false. Only null counts as absent: undefined would be announced as
      // present.
      if (value !== null) writeValue(kind.of!, value, to);
      break;
    case "list":
      to.WriteSize((value as unknown[]).length);
      for (const element of value as unknown[]) writeValue(kind.of!, element, to);
      break;
    case "map":
      to.WriteSize((value as Map<number, unknown>).size);
      for (const [key, element] of value as Map<number, unknown>) {
        writeValue((kind as MapKind<Kind>).key, key, to);
        writeValue(kind.of!, element, to);
      }
      break;
    case "family": {
      const [name, Subtype] = subtypeOf(kind as FamilyKind, value as Row);
      // The id goes first, because the fields after it depend on the subtype.
      to.WriteInt((kind as FamilyKind).typeIds.get(name)!);
      writeRecord(Subtype, value as Row, to);
      break;
    }
  }
}
