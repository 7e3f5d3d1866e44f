/** The floors and tiers that the tower's window shows around the next floor. */
import type { SoulTower } from "../../../config/records/souls.ts";
import { DataCache } from "../../../game/kit.ts";

export const TOP_OF_THE_TOWER = 900010018;
const SHOWN = 4;
/** How far a walk goes on from a floor that names none after it. */
const BEYOND = 100;

export type Floor = Pick<SoulTower, "id" | "name" | "characterId">;

/** The next floor and those after it, the highest first. Above the last one stands the tower's cap, as often as needed. */
export function getTowerList(nextFloor: number): Floor[] {
  const { TbSoulTower } = DataCache.tables;
  const count = TbSoulTower.getDataList().length;
  const cap = { id: count + BEYOND, name: TOP_OF_THE_TOWER, characterId: TbSoulTower.get(count)?.characterId ?? 0 };
  const floors: Floor[] = [];
  for (let id = nextFloor; floors.length < SHOWN; ) {
    const row = TbSoulTower.get(id);
    floors.push(row ?? cap);
    id = row ? row.nextId || id + BEYOND : cap.id;
  }
  return floors.sort((a, b) => b.id - a.id);
}

export type TierState = "passed" | "current" | "ahead";

export function tierState(mark: number, nextFloor: number, tierLength: number): TierState {
  const place = nextFloor % tierLength || tierLength;
  return place === mark ? "current" : place > mark ? "passed" : "ahead";
}
