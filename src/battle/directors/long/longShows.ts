// What is only seen of a long battle: the boxes that drop, and the waits between its decision and its end.

import { GeneralItemId } from "../../../config/enums.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { say } from "../../../framework/text/say.ts";
import { vemo } from "../../../framework/vemo.ts";
import { BattleConst } from "../../manager/BattleConst.ts";
import { battleType } from "../../manager/battleKinds.ts";
import { cosmeticRandom } from "../../manager/chance.ts";
import type { BlackScreen } from "../../maps/blackScreen.ts";
import type { BaseSolider } from "../../units/BaseSolider.ts";
import { showInOut2 } from "../../view/entrances/showInOut.ts";
import { BattleHudManager } from "../../view/hud/BattleHudManager.ts";
import type { Delay } from "../FightDirector.ts";

/** The director's own delays, which end with its battle. */
type After = (delay: Delay, then: () => void) => void;

/**
 * Taken once, when the module loads, and shared by all functions here.
 */
const hud = BattleHudManager.instance;
const BOX_SPREAD = 200;
const POTENTIAL_FLIGHTS = 3;

export const cover = (request: BlackScreen): void => vemo.message.dispatchEvent(BattleEvent.Long_BlackScreen, request);

/**
 * Boxes land up to 200 to either side of the start and up to 200 below it, never above: from (0,
 * 0) x lies in -200 to 200 and y in -200 to 0.
 */
function scatterBoxes(from: Readonly<Vec2>, count: number, onLanded?: () => void): void {
  for (let box = 0; box < count; box++) {
    const x = from.x + cosmeticRandom.getRandomInt(-BOX_SPREAD, BOX_SPREAD);
    const y = from.y + cosmeticRandom.getRandomInt(-BOX_SPREAD, 0);
    hud.TryAddUnderBox(from, { x, y }, onLanded);
  }
}

export function dropWaveBoxes(): void {
  scatterBoxes({ x: 0, y: 0 }, BattleConst.WAVE_UNDERBOX_COUNT, () => hud.AbsorbUnderBox());
}

export function dropBossBoxes(boss: BaseSolider): void {
  // A boss that is no longer in battle yields neither boxes nor potential.
  if (!boss.inBattle) return;
  // Without a callback for the landing, these boxes stay until something else absorbs them, as
  // `collect` does after a win.
  scatterBoxes(boss.node.worldPosition, BattleConst.BOSS_UNDERBOX_COUNT);
  hud.AbsorbUnderItem(GeneralItemId.POTENTIAL, POTENTIAL_FLIGHTS);
}

interface Victory {
  readonly overBoss: boolean;
  readonly inLoop: boolean;
  /** Of the tollgate that follows; empty without one. */
  readonly nextName: string;
  /**
   * A function, because it is asked only when the first delay has run, and the hero may be gone by
   * then.
   */
  hero(): BaseSolider | undefined;
}

/**
 * The delays are nested, so each starts when the one before has ended. With a hero, the way out
 * begins after 1.2 + 1.5 = 2.7 seconds over a boss, and after 3.2 over a wave, which adds its own
 * message and half a second. Without a hero nothing is collected and the 1.5 seconds fall away. If
 * the battle ends during a delay, `done` isn't called.
 */
export function showWin(after: After, { overBoss, inLoop, nextName, hero }: Victory, done: () => void): void {
  const tips = nextName && say("正在前往%s", nextName);
  const leave = (): void => showInOut2(battleType.LONG, overBoss, true, done, (request) => cover({ ...request, tips }));
  if (overBoss) vemo.message.dispatchEvent(BattleEvent.Long_BattleWinUIEvent);
  after({ name: "LONG_SHOWWIN_DELAY_1", seconds: 1.2 }, () => {
    const collector = hero();
    // The spread copies the point, so the flights share the target of this moment. Prop balls are
    // collected only outside the loop.
    if (collector) collect({ ...(collector.bodyCenter ?? collector.node.worldPosition) }, !inLoop);
    after({ name: "LONG_SHOWWIN_DELAY_2", seconds: collector ? 1.5 : 0 }, () => {
      if (overBoss) return leave();
      vemo.message.dispatchEvent(BattleEvent.Long_BattleWaveWinUIEvent);
      after({ name: "LONG_SHOWWIN_DELAY_3", seconds: 0.5 }, leave);
    });
  });
}

function collect(to: Vec2, withBalls: boolean): void {
  hud.AbsorbUnderCoin(to, true);
  hud.AbsorbUnderBox();
  if (withBalls) hud.AbsorbPropBall(to);
}

export function showLose(after: After, toBoss: boolean, done: () => void): void {
  // `done` follows 3.5 seconds after the start for a boss, and 2 for a wave. The second delay is
  // set before the wave's early return, so both ways reach it. Only the loss to a boss asks for
  // the black screen.
  after({ name: "LONG_SHOWLOSE_DELAY_1", seconds: 0.5 }, () => {
    hud.clearGround();
    after({ name: "LONG_SHOWLOSE_DELAY_2", seconds: toBoss ? 3 : 1.5 }, done);
    if (!toBoss) return vemo.message.dispatchEvent(BattleEvent.Long_BattleWaveLoseUIEvent);
    vemo.message.dispatchEvent(BattleEvent.Long_BattleLoseUIEvent);
    cover({ open: true, dur: 1, effect: false, tips: "" });
  });
}
