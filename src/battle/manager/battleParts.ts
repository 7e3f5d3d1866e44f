import type { ComponentClass } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { slot, slots, slotTable } from "../../framework/slots/slots.ts";
import type { SoliderMgr } from "../directors/SoliderMgr.ts";
import type { BattleLayers } from "./BattleLayers.ts";
import { battleType } from "./battleKinds.ts";
import type { ClientVideo } from "./records.ts";

/** Starts the fights of copies and bosses. The copies add their entries to this interface by merging. */
export interface CopyEnterHelper {
  Dispose(): void;
}

/** What the battle's world drives without knowing it. */
export const battleParts = slots("battleParts", {
  /** Bars, numbers, shadows and drops. It is set up at every login and disposed at logout. */
  hud: slot<{ Setup(layers: BattleLayers): Promise<void> | void; Dispose(): void }>(),
  /** Bullets, the projectiles of skills and their hit areas. */
  shots: slot<{
    Setup(layers: BattleLayers): Promise<void> | void;
    update(dt: number): void;
    /** Takes away all that flies, and hides the effects and bars that a fight has left. */
    ClearAllItems(): void;
    /** The roots and pictures of the bullets of a map that is left. */
    releaseAssets(): void;
  }>(),
  /** A unit has come under this root of a side: the lower ones must be drawn in front again. */
  sortSide: slot<(root: Node) => void>(),
  /** A map is left: the sequence frames of its units are no longer needed. */
  releaseSequenceFrames: slot<() => void>(),
  CopyEnterHelper: slot<new () => CopyEnterHelper>(),
  /** The copy screen, which the maps of copies and bosses close when their fight is over. */
  ProxyCopyMain: slot<{ Close(): void }>(),
  /** The keys by which a developer steers a battle. */
  TestKW: slot<ComponentClass>(),
});

/** What a kind of battle needs besides its record. */
export type DirectorParam = readonly number[] | undefined;

/** Plays the battle records of one kind. */
export interface BattleDirector {
  readonly soliderManager: SoliderMgr | undefined;
  Setup(root: Node, unitLayer: Node): void;
  registerEvent(): void;
  Play(record: ClientVideo, param?: DirectorParam): Promise<void>;
  Stop(onStopped: () => void): void;
  /** Both answer whether there was a battle to act on. */
  Pause(cancelResultCheck: boolean): boolean;
  Continue(): boolean;
  Dispose(): void;
}

/** The kinds that have a director, in the order in which the directors are made. */
export const DIRECTED_KINDS = [
  battleType.PVP,
  battleType.Plot,
  battleType.COPY1,
  battleType.COPY2,
  battleType.COPY3,
  battleType.COPY4,
  battleType.COPY5,
  battleType.SOUL_TOWER,
  battleType.FAMILY_BOSS,
  battleType.FAMILY_MULTI_BOSS,
  battleType.MULTI_BOSS,
  battleType.FARM_PVP,
  battleType.SLAVE_PVP,
  battleType.PARK_PVP,
  battleType.LadderPvp,
  battleType.FACTION_TRANSFER_BOSS,
] as const;

export const directorClasses = slotTable(
  "directorClasses",
  slot<new () => BattleDirector>(),
  [battleType.LONG, ...DIRECTED_KINDS],
  {
    names: battleType,
    emptyForGood: { [battleType.LONG]: "The idle battle is fought on its map, and never played from a record" },
  },
);
