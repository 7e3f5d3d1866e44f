import { HomeParkAdornEnum as Kind } from "../../../config/openEnums.ts";
import { byKey, DataCache, ResHelper } from "../../../game/kit.ts";
import type { HomeParkAdornPosDto } from "../../../net/messages/index.ts";

export const MINUTE_MS = 60_000;
export const HOUR_MS = 60 * MINUTE_MS;

/** A car park: its owner and 0, or 0 and a public car park. */
export interface ParkPair {
  readonly playerId: bigint;
  readonly publicId: number;
}

/** Where one id stands for a car park: a player's, or the small number of a public one. */
export type CarParkId = bigint | number;
export const isPublic = (id: CarParkId): boolean => id < 100;
export const idOf = ({ playerId, publicId }: Partial<ParkPair>): bigint => playerId || BigInt(publicId ?? 0);
/** The 0 in the field that a record doesn't use matches nothing. */
export const isAt = (record: Partial<ParkPair>, id: CarParkId): boolean => id > 0 && idOf(record) === BigInt(id);

/** Totals by `HomeParkAdornEffectEnum`, in ten-thousandths. */
export type Bonuses = ReadonlyMap<number, number>;
export const bonusesOf = (propertyMap?: ReadonlyMap<number, bigint>): Bonuses =>
  new Map([...(propertyMap ?? [])].map(([effect, total]) => [effect, Number(total)]));
export const asPercent = (tenThousandths = 0): string => `${tenThousandths / 100}%`;

export type Adorns = ReadonlyMap<number, HomeParkAdornPosDto> | undefined;
export const ADORN_KINDS = [Kind.SCENE, Kind.GATE, Kind.FENCE, Kind.LAMP] as const;
export const adornRows = (adorns: Adorns) =>
  byKey(adorns).flatMap(([id]) => DataCache.tables.TbHomeParkAdorn.get(id) ?? []);
/** What the names of a kind's pictures end with. */
export const modelOf = (adorns: Adorns, kind: Kind): string =>
  adornRows(adorns).find(({ type }) => type === kind)?.model ?? "1";

type Scenery = "Gate" | "Fence" | "Lamppost" | "ParkingSpace" | "ReminderBoard" | "ModificationTable";
export const scenery = (thing: Scenery, model: string): string =>
  ResHelper.getHomeParkAtlasPath(`scene_HomeParking_${thing}${model}`);
