import { Emitter } from "../base/Emitter.ts";

export const KeyType = { down: "key-down", up: "key-up" } as const;
export type KeyType = (typeof KeyType)[keyof typeof KeyType];

export interface KeyEvent {
  /** The key by its place, as the web names it: "F9", "KeyA". */
  readonly code: string;
  /** The key is being held, and has gone down before. */
  readonly repeat: boolean;
  /** Set by a listener: the host's own use of the key is held back. */
  taken: boolean;
}

/** Keys belong to no node: whoever wants them listens here. A host without a keyboard tells of none. */
export const keyboard = new Emitter();

/** Answers whether somebody has taken the key. */
export function tellKey(type: KeyType, code: string, repeat = false): boolean {
  const event: KeyEvent = { code, repeat, taken: false };
  keyboard.emit(type, event);
  return event.taken;
}
