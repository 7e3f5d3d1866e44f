import type { CopyTagEnum, CopyTypeEnum } from "../../../config/openEnums.ts";
import type { BattlePlayerResult } from "../../../net/messages/battle.ts";

/** What the copy screen knows of its fight. */
export interface CopyUIData {
  /** Of the tollgate, the boss or the floor. */
  readonly id: number;
  /** The title's text; `level` takes the place of its first "%s". */
  readonly name: number;
  readonly type: CopyTypeEnum;
  readonly level: number;
  /** The enemy of the intro. */
  readonly modelId: number;
  readonly tag: CopyTagEnum;
  /** The text at the bottom. */
  readonly des: number;
}

/** The members of a world boss's fight, or who assists against a family boss. */
export type CopyArgs = readonly BattlePlayerResult[] | BattlePlayerResult | undefined;
