// Chooses the entry or exit of a director's battle by its kind, and tells when it is over. One runs at a time.
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { battleType } from "../../manager/battleKinds.ts";
import type { BlackScreen } from "../../maps/blackScreen.ts";
import { Dirty } from "../../rules/collision/Dirty.ts";
import {
  dontshow,
  dontshowPvp,
  type Fighter,
  type Run,
  type Start,
  showIn2,
  showInPvp2,
  showOut2,
} from "./variants.ts";
import { Walk } from "./Walk.ts";

type OnBlackScreen = ((request: BlackScreen) => void) | null;

const END_TIMER = "COMMON_SHOWINOUT_DELAY";
const BLACK_SCREEN_TIMER = "COMMON_SHOWINOUT_DELAY_BLACKSCREEN";
const BLACK_SCREEN_SECONDS = 0.5;
/** The two sides face each other while the versus panel shows. */
const PVP_RUN: Run = { runTime: 1, wait: 3.5 };

const twoSided: ReadonlySet<battleType> = new Set([
  battleType.PVP,
  battleType.FARM_PVP,
  battleType.SLAVE_PVP,
  battleType.PARK_PVP,
  battleType.LadderPvp,
  battleType.MULTI_BOSS,
  battleType.FAMILY_MULTI_BOSS,
]);

function startOf(kind: battleType): Start {
  const isMainLine = kind === battleType.LONG;
  return {
    // The player may flip his switch while the hero runs in.
    get autoSkill() {
      return isMainLine ? BattleConst.LONGBATTLE_AUTOSKILL : !BattleConst.BAN_AUTOSKILL;
    },
    autoAttack: !BattleConst.BAN_SHOOT,
    arrow: !isMainLine,
  };
}

/** Without `show` the fighters begin where they stand, and `onDone` runs within the call. Only the main line has an exit to show. */
export function showInOut2(
  kind: battleType,
  show: boolean,
  isOut: boolean,
  onDone?: () => void,
  onBlackScreen?: OnBlackScreen,
  extraDelay = 0.5,
): void {
  clearInOutTween();
  const isMainLine = kind === battleType.LONG;
  const run = kind === battleType.PVP ? PVP_RUN : { runTime: BattleConst.SOLIDER_OUTINT_DUR_MOVE };
  let total = show ? run.runTime + (run.wait ?? 0) + extraDelay : 0;
  let units: readonly Fighter[] = [];

  if (!isOut && show) units = (twoSided.has(kind) ? showInPvp2 : showIn2)(run, startOf(kind));
  else if (!isOut) units = (isMainLine ? dontshow : dontshowPvp)(startOf(kind));
  else if (show && isMainLine) {
    units = showOut2(run);
    const cover = (): void => onBlackScreen?.({ open: true, dur: BLACK_SCREEN_SECONDS, effect: true, tips: "" });
    VTimer.instance.SetCd(BLACK_SCREEN_TIMER, run.runTime, undefined, cover);
    total = Math.max(total, run.runTime) + BLACK_SCREEN_SECONDS;
  }

  VTimer.instance.SetCd(END_TIMER, total, undefined, () => {
    Walk.finishAll();
    for (const unit of units) unit.isDirty |= Dirty.T;
    onDone?.();
  });
}

/** Who awaits one that is abandoned stays suspended. */
export function showInOutAsync(
  kind: battleType,
  show: boolean,
  isOut: boolean,
  onBlackScreen?: OnBlackScreen,
  extraDelay?: number,
): Promise<void> {
  return new Promise((resolve) => showInOut2(kind, show, isOut, resolve, onBlackScreen, extraDelay));
}

/** Abandons the entry, exit or slide that runs: it never reports. */
export function clearInOutTween(): void {
  VTimer.instance.CancelCd(END_TIMER);
  VTimer.instance.CancelCd(BLACK_SCREEN_TIMER);
  Walk.stopAll();
}
