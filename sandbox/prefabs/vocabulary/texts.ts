import type { ComponentData } from "../../../src/engine/assets/Prefab.ts";
import { world } from "../../tables/index.ts";
import { type ColorName, colors, outlineWidth, type RoleName, roles, type TextRole } from "../../theme/theme.ts";
import { color, component, type Part, type Place, part } from "./part.ts";

/** A text as it stands, the id of a text that the game sets in the player's language, or a part that shows one. */
export type Text = string | number | Part;

export interface TextOptions extends Place {
  size?: number;
  /** A colour of the theme or a hex text. */
  color?: ColorName | (string & {});
  /** The line around the letters; "" leaves it out. */
  outline?: string;
  align?: "left" | "center" | "right";
  /** With a width: goes on in the next line, instead of becoming smaller. */
  wrap?: boolean;
  /** Where wrapped lines stand that are lower than the height given. */
  lines?: "top" | "center";
}

const fixedTexts = new Map<number, string>();

/** Places are worked out with the Chinese text of an id; the game replaces it by the language's own. */
function textOf(id: number): string {
  if (!fixedTexts.has(id)) {
    for (const row of world.of("Language").slice(fixedTexts.size)) fixedTexts.set(row.id, row.cn ?? "");
  }
  return fixedTexts.get(id) ?? "";
}

const hexOf = (name: string): string => (name in colors ? colors[name as ColorName] : name);

function makeLabel(text: string | number, role: TextRole, options: TextOptions = {}): Part {
  const string = typeof text === "number" ? textOf(text) : text;
  const size = options.size ?? role.size;
  const align =
    options.align ?? (options.left !== undefined ? "left" : options.right !== undefined ? "right" : "center");
  const outline = options.outline ?? role.outline;
  const fields: Record<string, unknown> = {
    string,
    fontSize: size,
    ...(role.font && { font: role.font }),
    color: color(hexOf(options.color ?? role.color)),
    horizontalAlign: align,
    ...(role.bold && { bold: true }),
    ...overflowOf(options),
  };
  const components: ComponentData[] = [component("Label", fields)];
  if (outline) components.push(component("LabelOutline", { color: color(outline), width: outlineWidth(size) / 2 }));
  const name = typeof text === "number" ? `${text}_Label` : "Label";
  return part(name, options, components, [], {
    natural: [estimateWidth(string, size), Math.round(size * 1.3)],
    // A text that is set later grows away from the side on which it stands.
    ...((align !== "center" || options.align) && { anchor: [{ left: 0, center: 0.5, right: 1 }[align], 0.5] as const }),
  });
}

function overflowOf({ w, wrap, h, lines = "top" }: TextOptions): Record<string, unknown> {
  if (w === undefined) return {};
  if (!wrap) return { overflow: "shrink" };
  return h === undefined ? { overflow: "resizeHeight" } : { overflow: "shrink", wrap: true, verticalAlign: lines };
}

/** Near enough to place neighbours; the engine measures with the real letters. */
function estimateWidth(text: string, size: number): number {
  let width = 0;
  for (const letter of text) width += letter.charCodeAt(0) > 0x2e7f ? 1 : /[\s.,:;!'|il]/.test(letter) ? 0.3 : 0.58;
  return Math.ceil(width * size);
}

type LabelFamily = Record<RoleName, (text?: string | number, options?: TextOptions) => Part>;

/** Texts by what they are: `label.rowTitle("…")`. */
export const label = Object.fromEntries(
  Object.entries<TextRole>(roles).map(([name, role]) => [
    name,
    (text: string | number = "", options?: TextOptions) => makeLabel(text, role, options),
  ]),
) as LabelFamily;

/** A part for a text that a piece shows in its own way, unless the caller brings one. */
export function textPart(text: Text, role: RoleName, options: TextOptions): Part {
  if (typeof text !== "object") return label[role](text, options);
  const own = text.components.find(({ type }) => type === "Label");
  if (own && text.place.w === undefined && options.w !== undefined) {
    // It gets the room that the piece has for a text, and stays inside.
    Object.assign(own, overflowOf(options), options.left !== undefined && { horizontalAlign: "left" });
  }
  // The part itself, since others may be linked to it.
  text.place = { ...options, ...text.place };
  return text;
}

export interface RichOptions extends TextOptions {
  /** Distance of two lines. */
  lineHeight?: number;
}

/** Running text with marks for colours, sizes, pictures and links. */
export function rich(text = "", options: RichOptions = {}): Part {
  const { size = roles.text.size, w = 0, align = "left" } = options;
  const fields = {
    string: text,
    fontSize: size,
    lineHeight: options.lineHeight ?? Math.round(size * 1.45),
    maxWidth: w,
    horizontalAlign: align,
    color: color(hexOf(options.color ?? roles.text.color)),
  };
  const plain = text.replace(/<[^>]*>/g, "");
  const lines = w ? Math.ceil(estimateWidth(plain, size) / w) : 1;
  return part("RichText", options, [component("RichText", fields)], [], {
    natural: [w || estimateWidth(plain, size), Math.max(1, lines) * fields.lineHeight],
  });
}
