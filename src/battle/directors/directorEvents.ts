// What the directors tell their screens.
import { BattleEvent } from "../../framework/events/BattleEvent.ts";
import type { VideoResult } from "../manager/battleKinds.ts";
import type { Health } from "../maps/copies/copyEvents.ts";

/** The events under which one family of directors tells of the moments that all battles have. */
export interface Announcements {
  readonly blackScreen?: string;
  readonly started?: string;
  readonly timeUpdate?: string;
  readonly timeOut?: string;
  readonly paused?: string;
  readonly stopped?: string;
}

export const announcementsOf = (family: "COPY" | "PVP"): Announcements => ({
  blackScreen: BattleEvent[`${family}_BlackScreen`],
  started: BattleEvent[`${family}_BattleStarted`],
  timeUpdate: BattleEvent[`${family}_BattleTimeLimitUpdate`],
  timeOut: BattleEvent[`${family}_BattleTimeOut`],
  paused: BattleEvent[`${family}_BattlePaused`],
  stopped: BattleEvent[`${family}_BattleStopped`],
});

export type Fade = readonly [covers: boolean, seconds: number];

declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    [BattleEvent.COPY_BlackScreen]: Fade;
    [BattleEvent.PVP_BlackScreen]: Fade;
    [BattleEvent.COPY4_NPC_HpChanged]: Health;
    [BattleEvent.BOSSHpChangeEvent]: readonly [hp: number, max: number];
    [BattleEvent.PVP_BattleResultEvent]: VideoResult;
    /** `hp` is what the defender has left. */
    [BattleEvent.PARKPVP_BattleResultEvent]: { readonly VideoResult: VideoResult; readonly hp: number };
  }
}
