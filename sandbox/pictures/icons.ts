/** Icons of both sets, made one family by an ink outline of the same weight. All are squares. */
import { type Contour, contoursOf } from "./contours.ts";
import { fluentIcon, gameIcon } from "./iconSets.ts";
import { cream, ink, type Material, materials } from "./palette.ts";
import { down, line, moved, outlined, path } from "./svg.ts";

export const iconSize = 80;

/** A one-coloured icon, its parts painted by size with up to three materials. Box of `iconSize`. */
export function gearIcon(name: string, chosen: readonly Material[]): string | undefined {
  const data = gameIcon(name);
  if (!data) return undefined;
  const parts = contoursOf(data);
  const largest = parts[0]?.area ?? 0;
  // What shows through a ring or a necklace is open; thin gaps are drawn lines.
  const isOpen = (hole: { area: number }) => hole.area > Math.max(9000, 0.12 * largest);
  const outer = parts
    .map(
      (part) =>
        part.d +
        part.holes
          .filter(isOpen)
          .map((hole) => hole.d)
          .join(""),
    )
    .join("");
  const whole = ({ d, holes }: Contour): string => d + holes.map((hole) => hole.d).join("");
  const painted = parts.map((part) => {
    const share = part.area / largest;
    const material = chosen[share >= 0.32 ? 0 : share >= 0.06 ? 1 : 2] ?? chosen.at(-1) ?? "steel";
    return path(whole(part), down(...materials[material]), 'fill-rule="evenodd"');
  });
  // One for all parts, and the gaps between them keep it from the next.
  const lit = parts.filter(({ area }) => area >= 700);
  const shine =
    `<clipPath id="lit-${name}"><path clip-rule="evenodd" d="${lit.map(whole).join("")}"/></clipPath>` +
    `<g clip-path="url(#lit-${name})">${moved(0, 8, line(lit.map(({ d }) => d).join(""), "#FFFFFF8C", 20))}</g>`;
  const silhouette = `<path d="${outer}" fill="${ink}" fill-rule="evenodd" stroke="${ink}" stroke-width="46" stroke-linejoin="round"/>`;
  return moved(4, 4, silhouette + painted.join("") + shine, (iconSize - 8) / 512);
}

/** A coloured icon in its own colours. Box of `iconSize`, though it may show in another size. */
export function emojiIcon(name: string, outline = 2.8, size = iconSize): string | undefined {
  const body = fluentIcon(name, size);
  return body && outlined(outline, moved(5, 5, body, (iconSize - 10) / 32));
}

/** An empty place's picture: the icon as a pale print in the ground. */
export function printedIcon(name: string): string | undefined {
  const data = gameIcon(name);
  return data && moved(8, 8, path(data, "#3F2A1D70") + moved(0, 9, path(data, "#FFF8E430")), (iconSize - 16) / 512);
}

export const questionMark = ((): string => {
  const hook = line("M29 31Q29 18 41 18Q53 18 53 30Q53 37 46 41Q41 44 41 50", cream, 9);
  const dot = '<circle cx="41" cy="63" r="5.6" fill="#FFF8E4"/>';
  return outlined(3, hook + dot);
})();
