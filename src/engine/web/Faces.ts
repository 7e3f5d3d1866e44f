import { output } from "../base/console.ts";
import { Downloads } from "./Downloads.ts";

type Download = (address: string) => Promise<Uint8Array<ArrayBuffer>>;

/** A rule of the style sheet: characters that are often needed together, in one weight and a file of their own. */
class Part {
  /** It has come, or no face lies there. */
  isSettled = false;
  readonly family: string;
  private readonly weights: readonly number[];
  private coming: Promise<void> | undefined;

  constructor(
    private readonly rule: string,
    readonly characters: RegExp,
  ) {
    this.family = unquoted(valueIn(rule, "font-family") ?? "");
    const weight = valueIn(rule, "font-weight") ?? "normal";
    this.weights = weight.replace("normal", "400").replace("bold", "700").split(/\s+/).map(Number);
  }

  /** As browsers choose: a strong text rather takes what is stronger still, others what is lighter. */
  distanceTo(weight: number): number {
    const [least, most] = [this.weights[0]!, this.weights.at(-1)!];
    const isStrong = weight > 500;
    if (weight < least) return least - weight + (isStrong ? 0 : 1000);
    return weight > most ? weight - most + (isStrong ? 1000 : 0) : 0;
  }

  load(download: Download): Promise<void> {
    return (this.coming ??= this.fetch(download).finally(() => (this.coming = undefined)));
  }

  private async fetch(download: Download): Promise<void> {
    const names = ["font-weight", "font-style", "unicode-range", "size-adjust"];
    const [weight, style, unicodeRange, sizeAdjust] = names.map((name) => valueIn(this.rule, name));
    // Not every browser knows the last one.
    const looks: FontFaceDescriptors & { sizeAdjust?: string } = { weight, style, unicodeRange, sizeAdjust };
    for (const [source, kind, , address] of this.rule.matchAll(/(local|url)\(\s*(["']?)(.*?)\2\s*\)/g)) {
      const content = kind === "url" ? await download(address!) : source;
      const face = await new FontFace(this.family, content, looks).load().catch(output.warn);
      if (!face) continue;
      document.fonts.add(face);
      break;
    }
    this.isSettled = true;
  }
}

/**
 * The faces that a style sheet lists, in parts that come when a text first needs them. A browser that is left alone with the
 * sheet asks for each part only once, and waits for minutes where no answer comes.
 */
export class Faces {
  private readonly downloads = new Downloads();
  private readonly sheet: string;
  private parts: readonly Part[] | undefined;
  private opening: Promise<void> | undefined;
  /** By font, the parts that its texts are written with. */
  private readonly chosen = new Map<string, readonly Part[]>();
  private requests = 0;

  constructor(address: string) {
    this.sheet = new URL(address, document.baseURI).href;
  }

  get areComing(): boolean {
    return this.requests > 0;
  }

  /** Reads the sheet, so that the first text needn't wait for it. When the line loses it, that text asks again. */
  open(): Promise<void> {
    return (this.opening ??= this.read().then(
      (parts) => void (this.parts = parts),
      () => (this.opening = undefined),
    ));
  }

  /**
   * Gets what a character lacks in a font, which is written as for a canvas, and tells of each part that comes. Fails when the
   * line has lost one; the next call asks for it again.
   */
  async bring(font: string, character: string, tell?: () => void): Promise<void> {
    this.requests++;
    try {
      if (!this.parts) await this.open();
      if (!this.parts) throw new Error("nothing says which faces there are");
      const listed = this.choose(font, this.parts).filter((part) => part.characters.test(character));
      // A face that lists Latin letters has them. Of other signs it may lack some, which are then in one of the rest.
      const needed = character <= "~" ? listed.filter(({ family }) => family === listed[0]!.family).slice(-1) : listed;
      const lacking = needed.filter((part) => !part.isSettled);
      await Promise.all(lacking.map((part) => part.load(this.download).then(tell)));
    } finally {
      this.requests--;
    }
  }

  private choose(font: string, parts: readonly Part[]): readonly Part[] {
    let chosen = this.chosen.get(font);
    if (!chosen) {
      const [, weight, names] = /(\d+) \S+ (.*)/.exec(font)!;
      chosen = names!.split(",").flatMap((name) => {
        const family = parts.filter((part) => part.family === unquoted(name));
        const distances = family.map((part) => part.distanceTo(Number(weight)));
        const least = Math.min(...distances);
        return family.filter((_part, index) => distances[index] === least);
      });
      this.chosen.set(font, chosen);
    }
    return chosen;
  }

  private async read(): Promise<readonly Part[]> {
    const css = new TextDecoder().decode(await this.download(this.sheet));
    /** By range: the weights share them. */
    const patterns = new Map<string, RegExp>();
    const rules = css.replace(/\/\*.*?\*\//gs, "").matchAll(/@font-face\s*\{([^}]*)/g);
    return Array.from(rules, ([, rule]) => {
      const range = valueIn(rule!, "unicode-range") ?? "U+0-10FFFF";
      let characters = patterns.get(range);
      if (!characters) patterns.set(range, (characters = patternOf(range)));
      return new Part(rule!, characters);
    });
  }

  private readonly download: Download = async (address) => {
    try {
      return (await this.downloads.get(new URL(address, this.sheet).href)).bytes;
    } catch (error) {
      output.warn(`${address} can't be loaded: ${error}`);
      throw error;
    }
  };
}

const unquoted = (name: string): string => name.trim().replace(/^["']|["']$/g, "");

const valueIn = (rule: string, name: string): string | undefined =>
  new RegExp(`${name}\\s*:\\s*([^;]*)`).exec(rule)?.[1]?.trim();

/** "U+4E00-4E0F, U+9F??" as a pattern. */
function patternOf(unicodeRange: string): RegExp {
  const spans = unicodeRange.replace(
    /U\+([\da-f]*)(\?*)-?([\da-f]*)[,\s]*/gi,
    (_span, first: string, open: string, last: string) =>
      `\\u{${first}${open.replaceAll("?", "0")}}-\\u{${last || first}${open.replaceAll("?", "f")}}`,
  );
  return new RegExp(`[${spans}]`, "u");
}
