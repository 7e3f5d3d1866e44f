import { KeyType, tellKey } from "../input/keyboard.ts";

/** Hands the page's keys to the engine. One that a listener takes does nothing else: F11 doesn't fill the screen. */
export function openKeys(): void {
  const pass = (type: KeyType) => (event: KeyboardEvent) => {
    if (tellKey(type, event.code, event.repeat)) event.preventDefault();
  };
  window.addEventListener("keydown", pass(KeyType.down));
  window.addEventListener("keyup", pass(KeyType.up));
}
