import { BattleEvent } from "../../framework/events/BattleEvent.ts";

/** The cover that the main screen lays over the idle battle between two tollgates, and after a lost boss. */
export interface BlackScreen {
  readonly open: boolean;
  /** Seconds. */
  readonly dur: number;
  /** The transition with its flying bird, in place of plain black. */
  readonly effect: boolean;
  readonly tips: string;
}

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.Long_BlackScreen]: BlackScreen;
  }
}
