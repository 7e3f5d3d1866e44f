import { GameEvent } from "../../../framework/events/GameEvent.ts";
import type { UIController } from "../../../framework/mvc/UIController.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import type { MainView } from "../MainView.ts";

export type Screen = UIController<MainView>;

/** One topic of the main screen. Whatever it begins through the screen's helpers ends with the screen. */
export abstract class ScreenPart {
  constructor(protected readonly screen: Screen) {}

  abstract setUp(): void;

  protected get view(): MainView {
    return this.screen.view;
  }

  /** Draws now, and again after each of the events, and in every new language. */
  protected follow(draw: () => void, ...events: string[]): void {
    for (const event of [...events, GameEvent.LanguageChanged]) this.screen.hear(event, () => draw.call(this));
    draw.call(this);
  }

  /** Starts the timer of that name, or starts it afresh. */
  protected every(seconds: number, name: string, tick: () => void): void {
    this.screen.belongings.replace(name, () => {
      VTimer.instance.SetTimer(name, tick, seconds);
      return () => VTimer.instance.CancelTimer(name);
    });
  }

  /** The same for a countdown. */
  protected after(seconds: number, name: string, onEnd: () => void): void {
    this.screen.belongings.replace(name, () => {
      VTimer.instance.SetCd(name, seconds, null, onEnd);
      return () => VTimer.instance.CancelCd(name);
    });
  }

  protected cancel(name: string): void {
    this.screen.belongings.replace(name);
  }
}
