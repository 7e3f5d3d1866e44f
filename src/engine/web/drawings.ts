import { output } from "../base/console.ts";
import type { Rect, Size } from "../base/math.ts";
import type { Drawable } from "./Pixels.ts";
import { Shelves } from "./Shelves.ts";
import type { TextKeeper } from "./SpareText.ts";

/** An SVG text, and the size of the image that is wanted of it, in pixels. */
export interface Order {
  readonly source: TextKeeper;
  /** The drawing's own size. What is awaited goes first. */
  readonly units: Size & { readonly isAwaited: boolean };
  readonly width: number;
  readonly height: number;
}

interface Waiting extends Order {
  done(image: Drawable): void;
  failed(error: unknown): void;
}

type Placed = Waiting & Rect;

/** Of a common sheet, in pixels. A larger drawing has one for itself. */
const SIDE = 1024;
/**
 * Drawings, and characters of their texts, unless a frame waits for them. The page stands still while a sheet is read and painted, and
 * nobody shall see that.
 */
const [MOST, MOST_TEXT] = [24, 25_000];
/** Between two drawings. */
const GAP = 2;
/** What could reach into others, or names its parts in another way than `together` knows. */
const ALONE = /<(?:style|script|!)|=\s*'|url\(["']/;

/** One is read while another is painted. */
const MOST_SHEETS = 2;
/** In milliseconds: files that come one by one shall share a sheet, too, unless a frame waits for them. */
const PATIENCE = 10;

/**
 * Bytes of the empty buffer that an image holds. The document behind an image takes a megabyte until the next garbage collection,
 * and a browser that doesn't count it when it decides about one would let hundreds wait. Nobody writes into the buffer, so it
 * takes no memory itself.
 */
const WEIGHT = 4 * 1024 * 1024;
/** A collection would hold up the way into the game, so the images that are read on it have none. */
const FIRST_IMAGES = 100;
let images = 0;

const waiting: Waiting[] = [];
let sheets = 0;

/** Whether one gets its pixels at this moment. */
export const isDrawing = (): boolean => sheets > 0;

/**
 * Turns a drawing into pixels. The browser makes a whole document of every SVG image, which costs ten times the time and the
 * memory of a small drawing's pixels: so all that are asked for together become one.
 */
export function draw(order: Order): Promise<Drawable> {
  return new Promise((done, failed) => {
    waiting.push({ ...order, done, failed });
    if (sheets < MOST_SHEETS) void work();
  });
}

async function work(): Promise<void> {
  sheets++;
  // Whoever asks for one mostly asks for more at once.
  await undefined;
  while (waiting.length > 0) {
    if (waiting.length < MOST && !isUrgent()) await new Promise((resolve) => setTimeout(resolve, PATIENCE));
    const sheet = nextSheet();
    if (sheet.length === 0) break;
    // One that is broken breaks its sheet, and so does one that has to be alone.
    if (!(await paint(sheet))) for (const drawing of sheet) await paintAlone(drawing);
  }
  sheets--;
}

const isUrgent = (): boolean => waiting.some(({ units }) => units.isAwaited);

/** The first that waits, and others that fit beside it. */
function nextSheet(): Placed[] {
  const shelves = new Shelves(SIDE);
  const sheet: Placed[] = [];
  const onlyAwaited = isUrgent();
  let text = 0;
  for (let i = 0; i < waiting.length && (onlyAwaited || sheet.length < MOST); i++) {
    const drawing = waiting[i]!;
    const { length = 0 } = drawing.source;
    if (onlyAwaited ? !drawing.units.isAwaited : sheet.length > 0 && text + length > MOST_TEXT) continue;
    const place = shelves.take(drawing.width + GAP, drawing.height + GAP);
    if (!place && sheet.length > 0) continue;
    sheet.push({ ...drawing, ...(place ?? { x: 0, y: 0 }) });
    waiting.splice(i--, 1);
    text += length;
    if (!place) break;
  }
  return sheet;
}

/** Answers whether the browser could read the sheet. */
async function paint(sheet: readonly Placed[]): Promise<boolean> {
  const size = {
    width: Math.max(...sheet.map(({ x, width }) => x + width)),
    height: Math.max(...sheet.map(({ y, height }) => y + height)),
  };
  try {
    const texts = await Promise.all(sheet.map(({ source }) => source.read()));
    if (texts.some((text) => ALONE.test(text))) return false;
    const whole = await pixelsOf(await readImage(together(sheet, texts, size)), size);
    if (sheet.length === 1) {
      sheet[0]!.done(whole);
      return true;
    }
    const parts = sheet.map(({ x, y, width, height }) => createImageBitmap(whole, x, y, width, height));
    for (const [index, part] of (await Promise.all(parts)).entries()) sheet[index]!.done(part);
    if ("close" in whole) whole.close();
    return true;
  } catch (error) {
    if (sheet.length > 1) output.warn(`Drawings can't share a sheet, so each gets one of its own: ${error}`);
    return false;
  }
}

async function paintAlone(drawing: Placed): Promise<void> {
  try {
    drawing.done(await pixelsOf(await readImage(await drawing.source.read()), drawing));
  } catch (error) {
    drawing.failed(error);
  }
}

/** Through a canvas it takes half as long again: only for another size, or where the browser needs it. */
async function pixelsOf(image: HTMLImageElement, { width, height }: Size): Promise<Drawable> {
  if (image.width === width && image.height === height) {
    const bitmap = await createImageBitmap(image, 0, 0, width, height).catch(() => undefined);
    if (bitmap) return bitmap;
  }
  const canvas = document.createElement("canvas");
  canvas.width = width;
  canvas.height = height;
  canvas.getContext("2d")!.drawImage(image, 0, 0, width, height);
  return canvas;
}

/** Each drawing keeps to its own box, and its names begin with a sign of its own. */
function together(sheet: readonly Placed[], texts: readonly string[], { width, height }: Size): string {
  const parts = sheet.map(({ units, x, y, width, height }, index) => {
    const text = texts[index]!;
    const body = text.slice(text.indexOf("<svg")).replace(/(\sid="|url\(#|href="#)/g, `$1p${index}-`);
    const place = `x="${x}" y="${y}" width="${width}" height="${height}"`;
    return `<svg ${place} viewBox="0 0 ${units.width} ${units.height}" preserveAspectRatio="none">${body}</svg>`;
  });
  return `<svg xmlns="http://www.w3.org/2000/svg" width="${width}" height="${height}">${parts.join("")}</svg>`;
}

/** By the address of a blob: one that holds the text itself would stay in the browser's memory as long as the page. */
export function readImage(text: string): Promise<HTMLImageElement> {
  const image = new Image();
  try {
    if (++images > FIRST_IMAGES) Object.assign(image, { weight: new ArrayBuffer(WEIGHT) });
  } catch {
    // Where not even an address is left for it, the browser collects anyway.
  }
  const address = URL.createObjectURL(new Blob([text], { type: "image/svg+xml" }));
  return new Promise<HTMLImageElement>((resolve, reject) => {
    image.onload = () => resolve(image);
    image.onerror = () => reject(new Error("the drawing can't be read"));
    image.src = address;
  }).finally(() => URL.revokeObjectURL(address));
}
