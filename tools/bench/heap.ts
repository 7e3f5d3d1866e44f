import { json } from "node:stream/consumers";
import { getHeapCodeStatistics, getHeapSnapshot } from "node:v8";

/** In bytes. Compiled code lies on the heap too, but only data can leak. */
export function heap(): { data: number; code: number } {
  globalThis.gc?.();
  const code = getHeapCodeStatistics().code_and_metadata_size;
  return { data: process.memoryUsage().heapUsed - code, code };
}

interface Snapshot {
  snapshot: { meta: { node_fields: string[]; node_types: [string[]] } };
  nodes: number[];
}

/** What the compiler keeps for itself, and goes on adding to for hours. */
const COMPILERS = ["code", "hidden", "object shape"];

/** In bytes: the program's own objects, lists and texts. It takes seconds, but a leak of a few kB shows. */
export async function ownHeap(): Promise<number> {
  const { snapshot, nodes } = (await json(getHeapSnapshot())) as Snapshot;
  const { node_fields: fields, node_types: types } = snapshot.meta;
  const [type, size] = [fields.indexOf("type"), fields.indexOf("self_size")];
  let bytes = 0;
  for (let at = 0; at < nodes.length; at += fields.length) {
    if (!COMPILERS.includes(types[0][nodes[at + type]!]!)) bytes += nodes[at + size]!;
  }
  return bytes;
}
