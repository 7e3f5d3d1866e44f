import { showTimeBar } from "../../../battle/view/panels/showTimeBar.ts";
import { outlined } from "../../../framework/text/markup.ts";
import { texts } from "../../../game/kit.ts";
import type { CopyBattleView } from "../../copy/legacy/CopyBattleView.ts";

const BAR = { width: 260, length: 256 };

/** The older screen's time bar as the multi boss has it: shorter, and with words before the time. */
export class CaptionedTimeBar {
  private readonly usual: typeof BAR;

  constructor(
    private readonly view: CopyBattleView,
    private readonly caption: number,
  ) {
    const bar = view.TimeLimitProgress;
    this.usual = { width: bar.node.transform!.width, length: bar.totalLength };
  }

  show(left: number, total: number): void {
    this.resize(BAR);
    showTimeBar(this.view, left, total, (time) => outlined(texts.get(this.caption) + time));
  }

  dispose(): void {
    this.resize(this.usual);
  }

  private resize({ width, length }: typeof BAR): void {
    const bar = this.view.TimeLimitProgress;
    bar.node.transform!.width = width;
    bar.totalLength = length;
    // The filling grows from its left end.
    if (bar.barSprite) bar.barSprite.x = -length / 2;
  }
}
