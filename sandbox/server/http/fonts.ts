import { readFile } from "node:fs/promises";
import { createRequire } from "node:module";
import { dirname, join } from "node:path";
import { signsOnlyIn } from "../../tables/index.ts";
import { files } from "./files.ts";
import { type HttpServer, send } from "./HttpServer.ts";

/** The faces of the game, in many small files of which the browser fetches what a text needs. */
const faces: Record<string, readonly string[]> = {
  "lilita-one": ["400.css"],
  "zcool-kuaile": ["400.css"],
  "noto-sans-sc": ["500.css", "700.css", "900.css"],
};

const packages = createRequire(import.meta.url);
const folderOf = (face: string): string => dirname(packages.resolve(`@fontsource/${face}/package.json`));

async function readSheet(face: string, sheet: string): Promise<string> {
  const css = await readFile(join(folderOf(face), sheet), "utf8");
  const named = css.replace(
    /url\(\.\/files\/([^)]+\.woff2)\) format\('woff2'\)[^;]*/g,
    `url(${face}/$1) format("woff2")`,
  );
  // Its one cut stands for all weights: otherwise the browser would thicken it.
  return face === "lilita-one" ? named.replace(/font-weight: \d+/g, "font-weight: 400 900") : named;
}

/**
 * The titles' face lacks most traditional characters. They come from the usual face, strong, under the weight that titles
 * ask for and as small as their neighbours; simplified titles fetch nothing of it.
 */
async function traditionalTitles(): Promise<string> {
  const signs = [...signsOnlyIn("tc")].map((sign) => sign.codePointAt(0)!);
  const sheet = await readSheet("noto-sans-sc", "700.css");
  return rulesOf(sheet)
    .flatMap((rule) => {
      const spans = rangeOf(rule)
        .split(",")
        .map((span) => span.trim().slice(2).split("-"))
        .map(([first, last = first]) => [Number.parseInt(first!, 16), Number.parseInt(last!, 16)] as const);
      const held = signs.filter((sign) => spans.some(([first, last]) => sign >= first && sign <= last));
      if (held.length === 0) return [];
      return rule
        .replace(/font-family: [^;]+/, "font-family: 'Traditional Titles'")
        .replace(/font-weight: [^;]+/, "font-weight: 400; size-adjust: 92%")
        .replace(rangeOf(rule), held.map((sign) => `U+${sign.toString(16)}`).join());
    })
    .join("\n");
}

const rulesOf = (css: string): readonly string[] => css.match(/@font-face\s*\{[^}]*\}/g) ?? [];
const rangeOf = (rule: string): string => /unicode-range:\s*([^;}]*)/.exec(rule)?.[1] ?? "";

/** Puts the faces of the same characters side by side: their long lists of characters then take next to no room in what is sent. */
function sorted(css: string): string {
  const groups = new Map<string, string[]>();
  for (const rule of rulesOf(css)) {
    const range = rangeOf(rule);
    groups.set(range, [...(groups.get(range) ?? []), rule]);
  }
  return [...groups.values()].flat().join("\n");
}

/** /fonts/fonts.css and the files that it names, which never change. */
export function serveFonts(server: HttpServer): void {
  let css: Promise<string> | undefined;
  server.onRequest("/fonts/fonts.css", async (_request, response) => {
    css ??= Promise.all([
      ...Object.entries(faces).flatMap(([face, sheets]) => sheets.map((sheet) => readSheet(face, sheet))),
      traditionalTitles(),
    ]).then((sheets) => sorted(sheets.join("\n")));
    send(response, "text/css; charset=utf-8", await css);
  });
  for (const face in faces) {
    const path = `/fonts/${face}/`;
    server.onRequest(path, files(path, join(folderOf(face), "files"), { "Cache-Control": "max-age=31536000" }));
  }
}
