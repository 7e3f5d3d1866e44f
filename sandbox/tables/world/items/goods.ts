import type { GeneralQuality } from "../../../../src/config/openEnums.ts";
import { type RowOf, rows } from "../../rows.ts";
import { named, type Words } from "../words.ts";

type Goods = readonly [
  id: number,
  icon: string,
  quality: GeneralQuality,
  name: Words,
  description: Words,
  more?: Omit<RowOf<"GeneralItem">, "id">,
];

/** Adds things that a backpack can hold. Their pictures go by a name of the catalogue, or of one of the icon sets. */
export function goods(list: readonly Goods[]): void {
  rows(
    "GeneralItem",
    list.map(([id, icon, quality, name, description, more]) => ({
      id,
      ...named(name, description),
      icon: `uiimage/item/${icon}`,
      quality,
      ...more,
    })),
  );
}

/** The icon of a thing with a small sign in its corner, for an item that is only a part of that thing. */
export const marked = (sign: string, icon: string): string => `marked/${sign}/${icon}`;
