// What the maps of copies and bosses and the copy screen tell each other.
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import type { GameEvent } from "../../../framework/events/GameEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { WaveState } from "../../../game/common/waves/WaveBox.ts";
import { VideoResult } from "../../manager/battleKinds.ts";

export interface CopyBattleResult {
  readonly result: VideoResult;
  readonly progress: number;
}

export interface Health {
  hp: number;
  max: number;
}

/** These copies are won as a whole or not at all. */
export const WHOLE_PROGRESS = 1;

/** The copy screen turns this into a claim, or into the defeat panel. */
export function announceResult(won: boolean): void {
  const result = won ? VideoResult.Ateam : VideoResult.Bteam;
  vemo.message.dispatchEvent(BattleEvent.COPY_BattleResultEvent, { result, progress: WHOLE_PROGRESS });
}

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.COPY_BattleTimeLimitUpdate]: readonly [remaining: number, total: number];
    /** The wave that begins, counted from 0. */
    [BattleEvent.COPY_WaveIndexStart]: readonly [index: number, count: number];
    /** The wave that was cleared, counted from 1. */
    [BattleEvent.COPY_WaveIndexEnd]: number;
    [BattleEvent.COPY_BattleResultEvent]: CopyBattleResult;
    [BattleEvent.QZ_DB_WaveUpdate]: WaveState;
    /** A passive skill, or 0 for none. */
    [GameEvent.CopySelectPassiveSkill]: number;
    /** The floor that was passed; none after a defeat. */
    [GameEvent.SoulChallengeFinish]: number | undefined;
    [BattleEvent.Family_StartLevelEvent]: number;
    [BattleEvent.Family_Boss_HpChanged]: Health;
    /** What a hit took, and whose it was. */
    [BattleEvent.Family_Boss_Injure]: { readonly hp: number; readonly uid: bigint };
    [BattleEvent.Family_Player_HpChanged]: Health & { readonly uid: bigint };
    /** A map tells the level that was being fought, a director the last one passed. */
    [BattleEvent.Family_BattleResultEvent]: { readonly id: number; readonly result?: VideoResult };
  }
}
