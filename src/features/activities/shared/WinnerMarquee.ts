/*
 * Shows winners as lines of text that rise into a strip, rest there and leave upwards. On a timer,
 * `WinnerMarquee` asks its `nextWin` callback for a win, clones the template line from the owner's
 * view and animates the clone; `Ring` can supply the wins from a list. The set of live lines lets
 * a newcomer push out older ones and lets disposal remove what is left.
 */
import { instantiate } from "../../../engine/assets/Prefab.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import type { BoundFields } from "../../../framework/mvc/viewOf.ts";
import { DataCache, escapeRichText, Node, RichText, say, texts, type UIController } from "../../../game/kit.ts";

const MOVE_SECONDS = 1;
const STAY_SECONDS = 2;
const LINE_HEIGHT = 35;

export interface Win {
  readonly playerName?: string | undefined;
  readonly itemId?: number | undefined;
}

/** Reads a list round and round. It keeps its place when the list is replaced. */
export class Ring {
  private index = 0;

  next<T>(list: readonly T[] = []): T | undefined {
    if (list.length === 0) return undefined;
    // The list may have become shorter since the last call: after two reads, a new list of two
    // starts again at its first entry.
    if (this.index >= list.length) this.index = 0;
    return list[this.index++];
  }
}

export const marqueeFields = { marqueeBg: Node, marqueeRichText: RichText } as const;

type Owner = Pick<UIController, "schedule" | "onDispose"> & { readonly view: BoundFields<typeof marqueeFields> };

/** Tells who has won what, in lines that rise one after another until the owner is disposed. */
export class WinnerMarquee {
  private readonly lines = new Set<Node>();

  constructor(
    private readonly owner: Owner,
    private readonly nextWin: () => Win | undefined,
  ) {
    // Three seconds in all: the next line sets out just as the last has risen for 1 and stayed for
    // 2.
    owner.schedule(() => this.showLine(), MOVE_SECONDS + STAY_SECONDS);
    owner.onDispose(() => {
      for (const line of this.lines) this.remove(line);
    });
  }

  showLine(): void {
    const win = this.nextWin();
    const item = DataCache.tables.TbGeneralItem.get(win?.itemId ?? 0);
    // Without a win or a known item this turn stays empty, and the timer tries again.
    if (!win || !item) return;
    const { marqueeBg, marqueeRichText } = this.owner.view;
    const line = instantiate(marqueeRichText.node);
    // The name goes into markup, where its own brackets could otherwise be read as tags.
    const winner = escapeRichText(win.playerName ?? "");
    line.getComponent(RichText)!.string = say(
      "<color=#ffffff>恭喜%s获得了</color><color=#f5c825>%s</color>",
      winner,
      texts.get(item.nameId),
    );
    line.parent = marqueeBg;
    line.active = true;
    line.setPosition(0, -LINE_HEIGHT);
    // Nobody can read two lines in one place.
    for (const other of this.lines) this.sendOff(other);
    // Joins the set only after the loop, which would otherwise send the new line off too.
    this.lines.add(line);
    tween(line)
      .to(MOVE_SECONDS, { y: 0 })
      .delay(STAY_SECONDS)
      .call(() => this.sendOff(line))
      .start();
  }

  private sendOff(line: Node): void {
    // Ends the rise and its pending callback, which would pull against this move and send the line
    // off a second time.
    stopAllByTarget(line);
    tween(line)
      .to(MOVE_SECONDS, { y: LINE_HEIGHT })
      .call(() => this.remove(line))
      .start();
  }

  private remove(line: Node): void {
    this.lines.delete(line);
    stopAllByTarget(line);
    line.destroy();
  }
}
