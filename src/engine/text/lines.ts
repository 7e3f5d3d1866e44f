import type { TextStyle } from "../draw/commands.ts";
import { textWidth } from "./measurer.ts";

/** A stretch of text in one style, or something of a fixed width that stands in the text. */
export interface Run {
  text: string;
  style: TextStyle;
  fixedWidth?: number;
}

export interface Segment<R extends Run> {
  run: R;
  text: string;
  /** From the line's left end. */
  x: number;
  width: number;
}

export interface Line<R extends Run> {
  segments: Segment<R>[];
  width: number;
}

/** The least that is kept together: a word, a blank, a line's end, or one character of a script that writes no blanks. */
interface Unit<R extends Run> {
  run: R;
  text: string;
  kind: "word" | "character" | "blank" | "end";
  width: number;
}

const UNITS =
  /(\n)|([^\S\n]+)|(\p{Extended_Pictographic}(?:[\u200d\ufe0f\u{1f3fb}-\u{1f3ff}]+\p{Extended_Pictographic}?)*|[\u2e80-\ud7ff\uf900-\ufaff\ufe30-\ufe4f\uff00-\uffef\u{20000}-\u{3ffff}])|(?:(?!\p{Extended_Pictographic})[^\s\u2e80-\ud7ff\uf900-\ufaff\ufe30-\ufe4f\uff00-\uffef\u{20000}-\u{3ffff}]|[\d#*])+/gu;
/** A word may end a line at a hyphen between letters. */
const AT_HYPHENS = /[^-]*\p{L}-(?=\p{L})|.+/gu;
/** These never begin a line, and the ones below never end one. */
const CLOSING = /^[，。、；：？！）】》」』〉〕”’…—·～％,.;:?!)\]}%]/;
const OPENING = /[（【《「『〈〔“‘([{]$/;

/** Breaks texts into lines no wider than `most`. */
export function breakLines<R extends Run>(runs: readonly R[], most = Number.POSITIVE_INFINITY): Line<R>[] {
  const [only] = runs;
  if (runs.length === 1 && !only!.text.includes("\n")) {
    const width = widthOf(only!, only!.text);
    if (width <= most) return [{ segments: [{ run: only!, text: only!.text, x: 0, width }], width }];
  }
  return new LineBreaker<R>(most).lay(runs.flatMap(unitsOf));
}

/** Leaves out the characters at the end of a line that don't fit. */
export function cutLine<R extends Run>(line: Line<R>, most: number): void {
  while (line.width > most + 0.01) {
    const last = line.segments.at(-1)!;
    const characters = Array.from(last.text);
    characters.pop();
    line.width -= last.width;
    last.text = characters.join("");
    last.width = characters.length > 0 ? widthOf(last.run, last.text) : 0;
    line.width += last.width;
    if (characters.length === 0) line.segments.pop();
    if (line.segments.length === 0) return;
  }
}

const widthOf = (run: Run, text: string): number => run.fixedWidth ?? textWidth(text, run.style);

function unitsOf<R extends Run>(run: R): Unit<R>[] {
  if (run.fixedWidth !== undefined) return [{ run, text: run.text, kind: "character", width: run.fixedWidth }];
  return Array.from(run.text.matchAll(UNITS)).flatMap(([text, end, blank, character]) => {
    const kind = end ? "end" : blank ? "blank" : character ? "character" : "word";
    const parts = kind === "word" && text.includes("-") ? (text.match(AT_HYPHENS) ?? []) : [text];
    return parts.map((part) => ({ run, text: part, kind, width: end ? 0 : widthOf(run, part) }));
  });
}

/** Whether a line may end between two units. In one style, words that meet are parted by a hyphen; otherwise they are one. */
function mayPart(before: Unit<Run>, after: Unit<Run>): boolean {
  if (isSpace(before) || isSpace(after)) return true;
  if (before.kind === "word" && after.kind === "word") return before.run === after.run;
  return !CLOSING.test(after.text) && !OPENING.test(before.text);
}

const isSpace = (unit: Unit<Run>): boolean => unit.kind === "blank" || unit.kind === "end";

class LineBreaker<R extends Run> {
  private line: Line<R> = { segments: [], width: 0 };
  private readonly lines = [this.line];
  /** The line began because the one before was full: blanks at its start go. */
  private wrapped = false;

  constructor(private readonly most: number) {}

  lay(units: readonly Unit<R>[]): Line<R>[] {
    for (let from = 0, to = 0; from < units.length; from = to) {
      to = from + 1;
      while (to < units.length && !mayPart(units[to - 1]!, units[to]!)) to++;
      const first = units[from]!;
      if (first.kind === "end") this.begin(false);
      else if (first.kind === "blank") this.addBlank(first);
      else this.addGroup(units.slice(from, to));
    }
    return this.lines;
  }

  private addBlank(unit: Unit<R>): void {
    if (!this.wrapped || this.line.segments.length > 0) this.add(unit.run, unit.text, unit.width);
  }

  private addGroup(units: readonly Unit<R>[]): void {
    const width = units.reduce((sum, unit) => sum + unit.width, 0);
    if (!this.fits(width)) this.begin(true);
    for (const unit of units) {
      if (width <= this.most || unit.run.fixedWidth !== undefined) this.add(unit.run, unit.text, unit.width);
      else this.addCharacters(unit);
    }
  }

  /** What is wider than a whole line is parted wherever the line is full. */
  private addCharacters({ run, text }: Unit<R>): void {
    for (const character of text) {
      const width = widthOf(run, character);
      if (!this.fits(width)) this.begin(true);
      this.add(run, character, width);
    }
  }

  private fits(width: number): boolean {
    return this.line.segments.length === 0 || this.line.width + width <= this.most + 0.01;
  }

  private begin(wrapped: boolean): void {
    if (wrapped) this.dropLastBlank();
    this.wrapped = wrapped;
    this.line = { segments: [], width: 0 };
    this.lines.push(this.line);
  }

  private dropLastBlank(): void {
    const last = this.line.segments.at(-1);
    if (!last || last.run.fixedWidth !== undefined) return;
    const text = last.text.trimEnd();
    if (text === last.text) return;
    const blank = widthOf(last.run, last.text.slice(text.length));
    last.text = text;
    last.width -= blank;
    this.line.width -= blank;
  }

  private add(run: R, text: string, width: number): void {
    const last = this.line.segments.at(-1);
    if (last?.run === run) {
      last.text += text;
      last.width += width;
    } else {
      this.line.segments.push({ run, text, x: this.line.width, width });
    }
    this.line.width += width;
  }
}
