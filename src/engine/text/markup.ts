import { Color } from "../base/Color.ts";
import type { TextStyle } from "../draw/commands.ts";
import type { Run } from "./lines.ts";

/** What a tap on a stretch of text hands to whoever listens. */
export interface Link {
  param: string;
}

export interface RichRun extends Run {
  link?: Link | undefined;
  picture?: { path: string; width: number; height: number };
}

type Attributes = Record<string, string>;

interface Tag {
  name: string;
  apply(run: RichRun): void;
}

const TAG = /<(\/?)(color|size|b|i|u|outline|img|br|on)((?:\s|=)[^<>]*)?\/?>/gi;
const ATTRIBUTE = /([a-z]+)\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s"'/>]+(?:\/+[^\s"'/>]+)*))/gi;
const ENTITIES: Record<string, string> = { lt: "<", gt: ">", amp: "&", quot: '"', apos: "'" };

/**
 * Reads the markup. Texts come from tables and servers, so nothing in them is an error: what is no known tag stays text, an
 * end without a beginning is ignored, and what is never closed holds to the end.
 */
export function parseMarkup(text: string, style: TextStyle): RichRun[] {
  const runs: RichRun[] = [];
  const open: Tag[] = [];
  const add = (content: string, attributes?: Attributes): void => {
    if (content === "") return;
    const run: RichRun = { text: content, style };
    for (const tag of open) tag.apply(run);
    if (attributes) placePicture(run, attributes);
    runs.push(run);
  };
  let end = 0;
  for (const match of text.matchAll(TAG)) {
    add(readEntities(text.slice(end, match.index)));
    end = match.index + match[0].length;
    const name = match[2]!.toLowerCase();
    if (match[1]) {
      const index = open.findLastIndex((tag) => tag.name === name);
      if (index >= 0) open.splice(index, 1);
      continue;
    }
    const attributes = readAttributes(name + (match[3] ?? ""));
    if (name === "br") add("\n");
    else if (name === "img") add("\ufffc", attributes);
    else open.push({ name, apply: (run) => applyTag(run, name, attributes) });
  }
  add(readEntities(text.slice(end)));
  return runs;
}

const readEntities = (text: string): string =>
  text.replace(/&(lt|gt|amp|quot|apos);/g, (_entity, name: string) => ENTITIES[name]!);

function readAttributes(tag: string): Attributes {
  const attributes: Attributes = {};
  for (const [, name, double, single, bare] of tag.matchAll(ATTRIBUTE)) {
    attributes[name!.toLowerCase()] = readEntities(double ?? single ?? bare ?? "");
  }
  return attributes;
}

function applyTag(run: RichRun, name: string, attributes: Attributes): void {
  run.style = { ...run.style, ...styleOf(name, attributes, run.style) };
  // A text comes from outside: it may name this one handler, but none of the other methods around it.
  if (attributes.click === "onClicked") run.link = { param: attributes.param ?? "" };
}

function styleOf(name: string, attributes: Attributes, outer: TextStyle): Partial<TextStyle> {
  switch (name) {
    case "color":
      return { color: readColor(attributes.color, outer.color) };
    case "size":
      return { size: Number(attributes.size) || outer.size };
    case "b":
      return { bold: true };
    case "i":
      return { italic: true };
    case "u":
      return { underline: true };
    case "outline":
      return {
        outlineColor: readColor(attributes.color, Color.black),
        outlineWidth: Number(attributes.width ?? 1) || 0,
      };
    default:
      return {};
  }
}

/** A colour that is missing or no colour leaves things as they are. */
const readColor = (text: string | undefined, otherwise: Color): Color =>
  text && /^#?([\da-f]{3}|[\da-f]{6}|[\da-f]{8})$/i.test(text) ? Color.hex(text) : otherwise;

function placePicture(run: RichRun, attributes: Attributes): void {
  const width = Number(attributes.width) || 0;
  const height = Number(attributes.height) || 0;
  run.picture = { path: attributes.src ?? "", width, height };
  run.fixedWidth = width || height || run.style.size;
}
