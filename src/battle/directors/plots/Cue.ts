// What all kinds of track are written with.
import type { BaseTrack } from "../../../config/records/plots.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { hasLook } from "../../rules/unitKinds.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import type { SoliderExtra } from "../../units/SoliderExtra.ts";
import type { SoliderMgr } from "../SoliderMgr.ts";
import type { BattlePlotMgr } from "./BattlePlotMgr.ts";

/** A track whose time has come. */
export interface Cue {
  readonly plot: BattlePlotMgr;
  readonly units: SoliderMgr;
  /** Reports the track as complete. Only the first call counts. */
  readonly done: () => void;
  /** Reports it after so many seconds of the node's clock. */
  readonly wait: (seconds: number) => void;
}

/** A kind answers this when it reports by itself. With any other answer the track is complete at once. */
export const LATER = Symbol("later");

type Kinds = typeof BaseTrack.subtypes;
export type TrackName = keyof Kinds;
export type Track<Name extends TrackName> = InstanceType<Kinds[Name]>;
export type TrackKinds = { readonly [Name in TrackName]: (track: Track<Name>, cue: Cue) => unknown };

/** Holds the node's clock until the answer is called. That tells whether the plot still plays. */
export function hold({ plot }: Cue, reason = "DEFAULT"): () => boolean {
  plot.addloadingFlag(reason);
  return () => !plot.isDisposed && plot.removeLoadingFlag(reason);
}

export function flagged({ units }: Cue, flag: number): SoliderExtra | undefined {
  const unit = units.getFlag(flag);
  if (!unit) Logger.logBattleError(`剧情轨道找不到士兵 flag:${flag}`);
  return unit;
}

/** A kind that acts on the unit with its flag, if that is one of those that can. */
export function on<Unit extends BaseSolider>(can: (unit: BaseSolider) => unit is Unit) {
  return <T extends { readonly flag: number }>(act: (unit: Unit, track: T, cue: Cue) => void) =>
    (track: T, cue: Cue): void => {
      const unit: BaseSolider | undefined = flagged(cue, track.flag);
      if (unit && can(unit)) act(unit, track, cue);
      else if (unit) Logger.logBattleError(`剧情轨道不支持该士兵 flag:${track.flag}`);
    };
}

export const onUnit = on(hasLook);
