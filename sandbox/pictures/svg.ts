/**
 * Small words to write SVG with. A paint's or filter's id spells what it is ("v_FFE98F_F8BD3C-42_E08F22"), so shapes
 * are plain text without state, and `svg` writes the definitions of whatever its body mentions.
 */
import type { Slice } from "../../src/engine/draw/commands.ts";
import { ink } from "./palette.ts";
import { silhouette } from "./silhouette.ts";

export interface Picture {
  svg: string;
  width: number;
  height: number;
  slice?: Slice;
}

/** A stop is a colour, alpha included when needed, with its place in percent: "#F8BD3C 42". */
function paint(kind: string, stops: readonly string[]): string {
  return `url(#${kind}_${stops.map((stop) => stop.replace("#", "").replace(" ", "-")).join("_")})`;
}

/** Colours that run down a shape's own height. */
export const down = (...stops: readonly string[]): string => paint("v", stops);
/** From the upper left to the lower right. */
export const slant = (...stops: readonly string[]): string => paint("d", stops);
/** From left to right. */
export const across = (...stops: readonly string[]): string => paint("h", stops);
/** From the middle outwards. */
export const round = (...stops: readonly string[]): string => paint("o", stops);

/** The colour with which a paint begins. */
export const firstColour = (fill: string): string => fill.replace(/^url\(#\w_([\dA-F]+).*/, "#$1");

/** An ink line of this width round whatever the group shows, gaps included. */
export const outlined = (width: number, body: string, colour = ink): string => silhouette(body, width, colour) + body;

export const blurred = (radius: number, body: string): string =>
  `<g filter="url(#blur_${String(radius).replace(".", "-")})">${body}</g>`;

export function rect(x: number, y: number, width: number, height: number, radius: number, fill: string, more = "") {
  return `<rect x="${n(x)}" y="${n(y)}" width="${n(width)}" height="${n(height)}" rx="${n(radius)}" fill="${fill}"${more && ` ${more}`}/>`;
}

export const circle = (x: number, y: number, radius: number, fill: string, more = ""): string =>
  `<circle cx="${n(x)}" cy="${n(y)}" r="${n(radius)}" fill="${fill}"${more && ` ${more}`}/>`;

export const ellipse = (x: number, y: number, rx: number, ry: number, fill: string, more = ""): string =>
  `<ellipse cx="${n(x)}" cy="${n(y)}" rx="${n(rx)}" ry="${n(ry)}" fill="${fill}"${more && ` ${more}`}/>`;

export const path = (d: string, fill: string, more = ""): string =>
  `<path d="${d}" fill="${fill}"${more && ` ${more}`}/>`;

export const line = (d: string, colour: string, width: number, more = ""): string =>
  `<path d="${d}" fill="none" stroke="${colour}" stroke-width="${n(width)}" stroke-linecap="round" stroke-linejoin="round"${more && ` ${more}`}/>`;

export const moved = (x: number, y: number, body: string, scale = 1): string =>
  `<g transform="translate(${n(x)} ${n(y)})${scale === 1 ? "" : ` scale(${n(scale)})`}">${body}</g>`;

export const turned = (degrees: number, body: string): string => `<g transform="rotate(${n(degrees)})">${body}</g>`;

export const faint = (opacity: number, body: string): string => `<g opacity="${opacity}">${body}</g>`;

export const times = (count: number, draw: (index: number) => string): string =>
  Array.from({ length: count }, (_, index) => draw(index)).join("");

/** The attributes of a shape's own ink line. */
export const inkLine = (width: number): string => `stroke="${ink}" stroke-width="${width}" stroke-linejoin="round"`;

/** Shows only what lies inside the path. The id has to be the only one of its name in the picture. */
export const clipped = (id: string, d: string, body: string): string =>
  `<clipPath id="${id}"><path d="${d}"/></clipPath><g clip-path="url(#${id})">${body}</g>`;

/** A number as short as it can be written. */
export function n(value: number): string {
  return String(Math.round(value * 100) / 100);
}

export function svg(width: number, height: number, body: string, viewBox = `0 0 ${n(width)} ${n(height)}`): Picture {
  const ids = new Set(Array.from(body.matchAll(/url\(#((?:[vdho]|blur)_[\w-]+)\)/g), (match) => match[1]!));
  const definitions = Array.from(ids, define).join("");
  // An icon that is there several times has named its colours each time.
  const known = new Set<string>();
  const once = body.replaceAll(/<defs>.*?<\/defs>/g, (icon) => (known.has(icon) ? "" : known.add(icon) && icon));
  const head = `<svg xmlns="http://www.w3.org/2000/svg" width="${n(width)}" height="${n(height)}" viewBox="${viewBox}">`;
  return { svg: `${head}${definitions && `<defs>${definitions}</defs>`}${once}</svg>`, width, height };
}

/** The picture with borders that keep their size, in whatever sprite it is pulled out of its shape. */
export const sliced = (picture: Picture, slice: Slice): Picture => ({
  ...picture,
  slice,
  svg: picture.svg.replace("<svg ", `<svg data-slice="${slice.join(" ")}" `),
});

const directions: Record<string, string> = { v: 'x2="0" y2="1"', d: 'x2="1" y2="1"', h: 'x2="1" y2="0"' };

function define(id: string): string {
  const [kind, ...parts] = id.split("_") as [string, ...string[]];
  if (kind === "blur") {
    const radius = Number(parts[0]!.replace("-", "."));
    return `<filter id="${id}" x="-50%" y="-50%" width="200%" height="200%"><feGaussianBlur stdDeviation="${radius}"/></filter>`;
  }
  const stops = parts.map((part, index) => {
    const [colour, place = (index / (parts.length - 1)) * 100] = part.split("-") as [string, string?];
    return `<stop offset="${n(Number(place) / 100)}" stop-color="#${colour}"/>`;
  });
  if (kind === "o") return `<radialGradient id="${id}">${stops.join("")}</radialGradient>`;
  return `<linearGradient id="${id}" x1="0" y1="0" ${directions[kind]}>${stops.join("")}</linearGradient>`;
}
