import type { BaseView } from "../../../framework/mvc/viewOf.ts";
import { type Sprite, UIController } from "../../../game/kit.ts";
import type { ChatMessageResult } from "../../../net/messages/chat.ts";

export interface Row {
  ShowContentRedPacketTop(): void;
  /** For an item that has changed its size. */
  measureAgain(): void;
}

/** A head, bubble or card of a row. It comes from a pool, and goes back as its prefab has it. */
export abstract class RowItem<V extends BaseView = BaseView> extends UIController<V> {
  /** Called once each time it is taken from the pool. */
  abstract updateData(message: ChatMessageResult, row: Row): void;

  /** Sets a property until the item goes back. */
  protected change<T, K extends keyof T>(target: T, key: K, value: T[K]): void {
    const before = target[key];
    this.onDispose(() => {
      target[key] = before;
    });
    target[key] = value;
  }

  /** The same for a picture; without a path the prefab's stays. */
  protected changePicture(sprite: Sprite, path: string | undefined): void {
    if (!path) return;
    this.change(sprite, "spriteFrame", sprite.spriteFrame);
    this.setPicture(sprite, path);
  }
}
