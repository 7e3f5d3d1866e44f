import type { Node } from "../../engine/core/Node.ts";
import { tween } from "../../engine/tween/index.ts";
import { GameEvent } from "../events/GameEvent.ts";
import type { UICallbacks } from "../layers/ViewParams.ts";
import { LocalizationManager } from "../text/LocalizationManager.ts";
import { vemo } from "../vemo.ts";

const SMALL = 0.1;
const POP_SECONDS = 0.2;

/** What the player is told in passing: toasts, and the busy sign while the game waits. */
export const TipsManager = {
  /** Between an opening of the busy sign from here and the next closing. */
  _CircleStateFlag: false,

  /** With `useI18n` the text is a key of the language pack. */
  toast(text: string, useI18n = false): void {
    vemo.gui.toast(text, useI18n);
  },
  /** A text of the language table, with the values in place of its "%s". */
  toastText(textId: number, ...values: readonly unknown[]): void {
    TipsManager.toast(LocalizationManager.instance.fill(textId, ...values));
  },
  addTips(text: string): void {
    TipsManager.toast(text);
  },

  /** Keeps touches away, and after so many seconds shows why. */
  netInstableOpen(delay = 3, text?: string): void {
    vemo.log.logView("打开转圈");
    TipsManager._CircleStateFlag = true;
    vemo.message.dispatchEvent(GameEvent.GameNetChange, { b: true, delay, ...(text !== undefined && { text }) });
  },
  netInstableClose(): void {
    TipsManager._CircleStateFlag = false;
    TipsManager.checknetInstable();
  },
  /** Closes the sign unless it was opened from here. */
  checknetInstable(): void {
    if (!TipsManager._CircleStateFlag) vemo.message.dispatchEvent(GameEvent.GameNetChange, { b: false, delay: 3 });
  },

  /** Lets a window pop in and out. Callbacks that are given run before each of their halves; the record is changed. */
  getPopCommonEffect(effect?: UICallbacks): UICallbacks {
    if (!effect) return { onAdded: popIn, onBeforeRemove: popOut };
    const { onAdded, onBeforeRemove } = effect;
    if (onAdded) {
      effect.onAdded = (node, params) => {
        onAdded(node, params);
        popIn(node);
      };
    }
    if (onBeforeRemove) {
      effect.onBeforeRemove = (node, next) => {
        onBeforeRemove(node, next);
        popOut(node, next);
      };
    }
    return effect;
  },
};

function popIn(node: Node): void {
  node.setScale(SMALL, SMALL, SMALL);
  tween(node)
    .to(POP_SECONDS, { scale: { x: 1, y: 1, z: 1 } })
    .start();
}

function popOut(node: Node, next: () => void): void {
  tween(node)
    .to(POP_SECONDS, { scale: { x: SMALL, y: SMALL, z: SMALL } })
    .call(() => next())
    .start();
}
