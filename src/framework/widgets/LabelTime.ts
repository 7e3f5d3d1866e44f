import { registerComponents } from "../../engine/core/classes.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { StringUtil } from "../text/StringUtil.ts";

/** Counts seconds down on game time: "2 days 3", or "03:25:07" on the last day. */
export class LabelTime extends Label {
  /** Seconds that are left. */
  countDown = 1000;
  /** Days and the hours beside them; the hours' part, with the letter before it, goes when there are none. */
  dayFormat = "{0} day";
  timeFormat = "{0}:{1}:{2}";
  /** Gives each part of the time two digits. */
  zeroize = true;
  /** Counts days as hours. */
  dateDisable = false;
  onSecond: ((node: Node) => void) | null = null;
  onComplete: ((node: Node) => void) | null = null;

  setTime(seconds: number): void {
    this.countDown = seconds;
    this.startCount();
  }
  setDateDisable(flag: boolean): void {
    this.dateDisable = flag;
  }

  override start(): void {
    this.startCount();
  }

  private startCount(): void {
    this.unschedule(this.tick);
    if (this.countDown > 0) this.schedule(this.tick, 1);
    this.show();
  }

  private readonly tick = (): void => {
    // A fraction of a second ends as a whole one does.
    this.countDown = Math.max(0, this.countDown - 1);
    this.show();
    this.onSecond?.(this.node);
    if (this.countDown !== 0) return;
    this.unschedule(this.tick);
    this.onComplete?.(this.node);
  };

  private show(): void {
    const days = Math.floor(this.countDown / 86400);
    const hours = Math.floor((this.countDown % 86400) / 3600);
    if (days > 0 && !this.dateDisable) {
      this.string = StringUtil.stringFormat(this.dayText(days, hours), days, hours);
      return;
    }
    const parts = [hours + 24 * days, Math.floor((this.countDown % 3600) / 60), Math.floor(this.countDown % 60)];
    const shown = parts.map((part) => (this.zeroize ? String(part).padStart(2, "0") : part));
    this.string = StringUtil.stringFormat(this.timeFormat, ...shown);
  }

  private dayText(days: number, hours: number): string {
    let text = this.dayFormat;
    const place = text.indexOf("{1}");
    if (hours === 0 && place >= 0) text = text.slice(0, Math.max(0, place - 1));
    if (days < 2) return text.replace("days", "day");
    return text.includes("days") ? text : text.replace("day", "days");
  }
}

registerComponents(LabelTime);
