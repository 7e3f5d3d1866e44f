import type { SoulInfoResult } from "../../../../src/net/messages/souls.ts";
import { ErrorCode, type Player, PlayerPart, playerPart, refuse } from "../../../server/index.ts";

declare module "../../../server/game/Player.ts" {
  interface Player {
    readonly souls: Souls;
  }
}

export interface OwnedSoul {
  readonly id: bigint;
  readonly cfgId: number;
  level: number;
  extProperty: number[];
  tempProperty: number[];
}

/** The first slot is open from the start; each of these floors opens one more. */
const SLOT_FLOORS = [1, 2, 4, 8, 14];

export class Souls extends PlayerPart {
  list: OwnedSoul[] = [];
  lastId = 0n;
  /** Slot to soul. */
  readonly worn = new Map<number, bigint>();
  shownId = 0n;
  wish = 0;
  /** The highest floor passed, and the one that has been paid for. */
  floor = 0;
  fighting = 0;
  hasClaimed = false;

  get openSlots(): number {
    return 1 + SLOT_FLOORS.filter((floor) => floor <= this.floor).length;
  }
  get wornSouls(): OwnedSoul[] {
    return this.list.filter(({ id }) => this.isWorn(id));
  }

  isWorn(id: bigint): boolean {
    return [...this.worn.values()].includes(id);
  }

  add(cfgId: number, more: Partial<OwnedSoul> = {}): OwnedSoul {
    const soul = { level: 1, extProperty: [], tempProperty: [], ...more, id: ++this.lastId, cfgId };
    this.list.push(soul);
    return soul;
  }

  owned(id = 0n): OwnedSoul {
    return this.list.find((soul) => soul.id === id) ?? refuse(ErrorCode.notOwned);
  }

  /** Takes souls out of the list. One that is named twice isn't owned the second time. */
  spend(ids: readonly bigint[]): OwnedSoul[] {
    return ids.map((id) => {
      const soul = this.owned(id);
      if (this.isWorn(id)) refuse(ErrorCode.inUse);
      this.list = this.list.filter((other) => other.id !== id);
      return soul;
    });
  }
}
playerPart("souls", Souls);

export const infoOf = ({ souls }: Player): SoulInfoResult => ({
  towerId: souls.floor,
  dailyReward: souls.hasClaimed,
  wishExp: souls.wish,
  position: souls.openSlots,
  wearMap: souls.worn,
  hasList: souls.list,
  soulShowId: souls.shownId,
});
