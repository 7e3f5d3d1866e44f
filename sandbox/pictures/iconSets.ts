/**
 * The two open icon sets, read from their packages. The coloured one is a file of 100 MB of which a world shows a few
 * hundred icons, so only the places of its icons stay in memory.
 */
import { closeSync, openSync, readFileSync, readSync } from "node:fs";
import { createRequire } from "node:module";

const packages = createRequire(import.meta.url);
const fluentFile = () => packages.resolve("@iconify-json/fluent-emoji/icons.json");

let gameIcons: Record<string, { body: string }> | undefined;
let fluentPlaces: Map<string, [start: number, end: number]> | undefined;

/** The path data of a one-coloured icon in a box of 512. */
export function gameIcon(name: string): string | undefined {
  gameIcons ??= (
    JSON.parse(readFileSync(packages.resolve("@iconify-json/game-icons/icons.json"), "utf8")) as {
      icons: Record<string, { body: string }>;
    }
  ).icons;
  const body = Object.hasOwn(gameIcons, name) ? gameIcons[name]!.body : undefined;
  return body && Array.from(body.matchAll(/ d="([^"]+)"/g), (match) => match[1]).join("");
}

/** The markup of a coloured icon in a box of 32. */
export function fluentIcon(name: string): string | undefined {
  fluentPlaces ??= findPlaces(readFileSync(fluentFile()));
  const place = fluentPlaces.get(name);
  if (!place) return undefined;
  const text = Buffer.alloc(place[1] - place[0]);
  const file = openSync(fluentFile(), "r");
  try {
    readSync(file, text, 0, text.length, place[0]);
  } finally {
    closeSync(file);
  }
  return JSON.parse(text.toString("utf8")) as string;
}

/** Each icon is written as `"name": {"body": "…"`, the body on a line of its own, so the line's last quote ends it. */
function findPlaces(file: Buffer): Map<string, [number, number]> {
  const quote = 0x22;
  const newline = 0x0a;
  const places = new Map<string, [number, number]>();
  for (let key = file.indexOf('"body"'); key >= 0; ) {
    const start = file.indexOf(quote, key + 6);
    const end = file.lastIndexOf(quote, file.indexOf(newline, start));
    const nameEnd = file.lastIndexOf(quote, key - 1);
    const nameStart = file.lastIndexOf(quote, nameEnd - 1);
    places.set(file.toString("latin1", nameStart + 1, nameEnd), [start, end + 1]);
    key = file.indexOf('"body"', end);
  }
  return places;
}
