/**
 * The two open icon sets, read from their packages. The coloured one is a file of 100 MB of which a world shows a few
 * hundred icons, and every test asks anew. Both list their icons by name, so each is found by halving, and only it is read.
 */
import { fstatSync, openSync, readSync } from "node:fs";
import { createRequire } from "node:module";
import { plainer } from "./plainer.ts";

/** How each icon begins. Its body follows as a string of JSON, on this line alone. */
const HEAD = /\n\t\t"([^"]+)": \{\n\t\t\t"body": (?=")/;

class IconSet {
  private readonly file: number;
  private readonly size: number;
  /** By the place from which they were looked for: the first steps of all searches are the same. */
  private readonly heads = new Map<number, { name: string; body: number } | undefined>();

  constructor(name: string) {
    this.file = openSync(createRequire(import.meta.url).resolve(`@iconify-json/${name}/icons.json`), "r");
    this.size = fstatSync(this.file).size;
  }

  bodyOf(name: string): string | undefined {
    for (let low = 0, high = this.size; low < high; ) {
      const middle = Math.floor((low + high) / 2);
      const head = this.headFrom(middle);
      if (head?.name === name) return JSON.parse(this.find(head.body, /^".*"(?=,?\n)/)![0]) as string;
      if (head && head.name < name) low = head.body;
      else high = middle;
    }
  }

  private headFrom(place: number) {
    if (!this.heads.has(place)) {
      const found = this.find(place, HEAD);
      this.heads.set(place, found && { name: found[1]!, body: place + found.index + found[0].length });
    }
    return this.heads.get(place);
  }

  /** Reads ever more, until the pattern is there or the file ends. Icons are plain ASCII. */
  private find(place: number, pattern: RegExp): RegExpExecArray | undefined {
    for (let length = 1 << 14; ; length *= 4) {
      const bytes = Buffer.allocUnsafe(length);
      const read = readSync(this.file, bytes, 0, length, place);
      const found = pattern.exec(bytes.toString("latin1", 0, read));
      if (found || read < length) return found ?? undefined;
    }
  }
}

let gameIcons: IconSet | undefined;
let fluentIcons: IconSet | undefined;

/** The path data of a one-coloured icon in a box of 512. */
export function gameIcon(name: string): string | undefined {
  const body = (gameIcons ??= new IconSet("game-icons")).bodyOf(name);
  return body && Array.from(body.matchAll(/ d="([^"]+)"/g), (match) => match[1]).join("");
}

/** The markup of a coloured icon in a box of 32, as plain as it may be in that size. Figures show it in up to the usual one. */
export function fluentIcon(name: string, size = 160): string | undefined {
  const body = (fluentIcons ??= new IconSet("fluent-emoji")).bodyOf(name);
  return body && plainer(body, size);
}
