/*
 * Checks which font files a text fetches, how its width follows when a face arrives, and what
 * happens when the line fails. Texts go through `textWidth` to a real `WebMeasurer` and `Faces`,
 * while fetch, the document, `FontFace` and the clock are replaced, so no test needs a network or
 * sits out a delay. Faces arrive only after `textWidth` has returned, so the tests let `pass` run
 * before they look for an arrival.
 */
import { afterEach, beforeEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../base/clock.ts";
import type { TextStyle } from "../draw/commands.ts";
import { textWidth, useMeasurer } from "../text/measurer.ts";
import { Faces } from "./Faces.ts";
import { WebMeasurer } from "./fonts.ts";

/**
 * Part a holds Latin and 一 in two weights. Part b holds 蜗 and, by the wildcard, U+8700 to U+87FF,
 * which takes in 蟀 (U+87C0), in weight 500 only. The last rule has no quotes around its family and
 * lists three sources.
 */
const SHEET = `
  /* Both weights of a part */
  @font-face { font-family: 'Noto Sans SC'; font-weight: 500; src: url(noto/a-500.woff2) format("woff2"); unicode-range: U+0-FF,U+4E00; }
  @font-face { font-family: 'Noto Sans SC'; font-weight: 700; src: url(noto/a-700.woff2) format("woff2"); unicode-range: U+0-FF,U+4E00; }
  @font-face { font-family: 'Noto Sans SC'; font-weight: 500; src: url(noto/b-500.woff2) format("woff2"); unicode-range: U+8717, U+87??; }
  @font-face{font-family:Lilita One;font-weight:400 900;src:local("Lilita"),url("data:font/woff2;base64,AA"),url(//cdn/l.woff2)}
`;
const style = (more: Partial<TextStyle> = {}) => ({ font: "", size: 20, outlineWidth: 0, ...more }) as TextStyle;

let clock: ManualClock;
let added: { readonly source: unknown; readonly looks: object }[];
/**
 * Only 蜗 changes its width with a face: 50 at the measured size of 100 comes out as 10 at size 20,
 * and 100 as 20.
 */
const measureText = vi.fn((text: string) => ({ width: added.length > 0 && text === "蜗" ? 100 : 50 }));
const fetch = vi.fn<(address: string, how: RequestInit) => Promise<Response>>();

/**
 * The clock moves by hand, but promise chains need real turns of the event loop to settle.
 */
const pass = async (milliseconds = 0): Promise<void> => {
  clock.advance(milliseconds);
  for (let i = 0; i < 10; i++) await new Promise((done) => setTimeout(done));
};
const asked = (): string[] =>
  fetch.mock.calls
    .filter(([, { method }]) => method !== "HEAD")
    .map(([address]) => address.replace("https://game/below/fonts/", ""));

beforeEach(async () => {
  useClock((clock = new ManualClock()));
  added = [];
  fetch.mockImplementation(async (address) => new Response(address.endsWith("css") ? SHEET : address));
  vi.stubGlobal("fetch", fetch);
  vi.stubGlobal("document", {
    baseURI: "https://game/below/?draw=canvas",
    createElement: () => ({ getContext: () => ({ measureText }) }),
    fonts: { add: (face: (typeof added)[number]) => void added.push(face) },
  });
  // Knows no local face, and no other bytes than those of a server.
  class FontFace {
    constructor(
      readonly family: string,
      readonly source: string | Uint8Array,
      readonly looks: object,
    ) {}
    /**
     * The stubbed server answers with the address itself, so a file from https loads, while a
     * local source and the bytes of the data address throw and the next source gets its turn.
     */
    load = async () => {
      const text = typeof this.source === "string" ? this.source : new TextDecoder().decode(this.source);
      if (!text.startsWith("https:")) throw new Error("no face");
      return this;
    };
  }
  vi.stubGlobal("FontFace", FontFace);
  const faces = new Faces("fonts/fonts.css");
  useMeasurer(new WebMeasurer(faces));
  await faces.open();
  // The request for the style sheet must not count in the tests.
  fetch.mockClear();
});
afterEach(() => {
  vi.unstubAllGlobals();
  vi.clearAllMocks();
});

test.each<[text: string, look: Partial<TextStyle>, files: string[]]>([
  ["a一", {}, ["noto/a-500.woff2"]],
  ["一蜗", {}, ["noto/a-500.woff2", "noto/b-500.woff2"]],
  ["蟀", {}, ["noto/b-500.woff2"]],
  ["一", { bold: true, font: "Noto Sans SC" }, ["noto/a-700.woff2"]],
  // Without the strongest weight the next one serves.
  ["一", { bold: true, outlineWidth: 2, font: "'Noto Sans SC'" }, ["noto/a-700.woff2"]],
  ["一", { font: "KuaiLe, Noto Sans SC" }, ["noto/a-500.woff2"]],
  // The first source that holds a face is taken.
  ["1", { font: '"Lilita One"' }, ["data:font/woff2;base64,AA", "https://cdn/l.woff2"]],
  // What that one has needs no other, but its range says little of rarer signs.
  ["1", { bold: true }, ["data:font/woff2;base64,AA", "https://cdn/l.woff2"]],
  ["一", { bold: true }, ["noto/a-700.woff2", "data:font/woff2;base64,AA", "https://cdn/l.woff2"]],
  ["蛙", { font: "Arial" }, []],
])("for %s in %o these files are fetched: %j", async (text, look, files) => {
  textWidth(text, style(look));
  // Asks for the same characters again, which must not add a request.
  textWidth(text, style(look));
  await pass();
  expect(asked()).toEqual(files);
});

test("when a face arrives, only the texts that waited for it are measured again", async () => {
  const widths = (): number[] => ["a", "蜗"].map((text) => textWidth(text, style()));
  textWidth("a", style());
  await pass();
  // Otherwise the face of "a" would already give 蜗 its wide measure.
  added = [];
  measureText.mockClear();

  expect(widths()).toEqual([10, 10]);
  await pass();
  expect(widths()).toEqual([10, 20]);
  // "a" is measured anew because its face came after the first call, 蜗 once before its own face
  // and once after.
  expect(measureText.mock.calls.flat()).toEqual(["a", "蜗", "蜗"]);
});

test("a face that the line loses holds up no other, and comes at a further try", async () => {
  // Serves a single call, so only the file for "a" hangs.
  fetch.mockImplementationOnce(() => new Promise(() => {}));
  textWidth("a蜗", style());
  await pass();
  expect(added).toHaveLength(1);
  await pass(8000);
  await pass(100);
  expect(added).toHaveLength(2);
  expect(asked()).toEqual(["noto/a-500.woff2", "noto/b-500.woff2", "noto/a-500.woff2"]);
  expect(clock.pending).toBe(0);
});

test("after the last try a face waits for the next text that needs it", async () => {
  fetch.mockRejectedValue(new TypeError("Failed to fetch"));
  textWidth("a", style());
  for (const milliseconds of [0, 500, 1000, 2000, 4000, 8000]) await pass(milliseconds);
  fetch.mockClear();
  fetch.mockImplementation(async (address) => new Response(address));
  // No face came, so the width known for "a" still holds and nothing is asked.
  textWidth("a", style());
  await pass();
  expect(asked()).toEqual([]);
  // A new text has to be measured, and the failure took "a" out of the characters asked for. Both
  // letters lie in one file, hence one fetch.
  textWidth("ba", style());
  await pass();
  expect(asked()).toEqual(["noto/a-500.woff2"]);
  expect(added).toHaveLength(1);
});
