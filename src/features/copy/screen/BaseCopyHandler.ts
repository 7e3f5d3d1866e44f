import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { vemo } from "../../../game/kit.ts";
import { CopyFightHandler } from "./CopyFightHandler.ts";
import type { CopyMainController } from "./CopyMainWindow.ts";

/** The handler of a fight that a map plays. */
export class BaseCopyHandler extends CopyFightHandler<CopyMainController> {
  UpdateView(): void {}

  /** The map's units stand still until this. */
  protected startFight(): void {
    vemo.message.dispatchEvent(BattleEvent.COPY_BattleStarted);
  }

  onWaveIndexStart([index, count]: readonly [index: number, count: number]): void {
    this.view.waveGroup.active = true;
    this.view.waveLabel.string = `${index + 1} / ${count}`;
  }

  /** The screen goes back to the idle battle and closes after this. */
  GiveUp(): void {}
}
