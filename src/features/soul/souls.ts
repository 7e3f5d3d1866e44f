/** What the tables say about a soul, whoever owns it. */
import type { Soul } from "../../config/records/souls.ts";
import { DataCache, ResHelper } from "../../game/kit.ts";
import type { SoulElementResult } from "../../net/messages/souls.ts";

/** A soul without the gaps that the wire leaves for zeros and empty lists. */
export type SoulElement = Required<SoulElementResult>;

/** A place in a list of souls: a soul, or a gift from which one can be picked. */
export type SoulEntry =
  | { readonly soulElement: SoulElement; readonly itemId?: undefined }
  | { readonly itemId: number; readonly soulElement?: undefined };

export enum SoulTipType {
  Inlay = "Inlay",
  Compose = "Compose",
  Show = "Show",
}

export const soulOf = ({
  id = 0n,
  level = 0,
  cfgId = 0,
  extProperty = [],
  tempProperty = [],
}: SoulElementResult): SoulElement => ({ id, level, cfgId, extProperty, tempProperty });

/** One that nobody owns, to be looked at. */
export const sampleSoul = (cfgId = 0): SoulElement => soulOf({ cfgId });

export const soulRow = (cfgId = 0): Soul | undefined => DataCache.tables.TbSoul.get(cfgId);

export function soulPicture(cfgId = 0): string | undefined {
  const row = soulRow(cfgId);
  return row && ResHelper.getItemPath(row.icon);
}

/** A fusion has rolled a new extra property for it, which the player has neither taken nor turned down. */
export const isPending = (soul: SoulElement): boolean => soul.tempProperty.length > 0;

export const highestFirst = (a: SoulElement, b: SoulElement): number => b.cfgId - a.cfgId;
