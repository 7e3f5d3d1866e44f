import type { HostGlobal } from "./HostGlobal.ts";

/** The platform's global object as the client's shell needs it: screen, sound, touches and keyboard. */
export interface MiniGameGlobal extends HostGlobal {
  /** The first one is the screen. */
  createCanvas(): HTMLCanvasElement;
  createImage(): HTMLImageElement;
  createPath2D(): Path2D;
  createWebAudioContext(): AudioContext;
  getWindowInfo(): { windowWidth: number; windowHeight: number; pixelRatio: number; safeArea?: { top: number } };
  onWindowResize(listener: () => void): void;

  onTouchStart(listener: (event: ScreenTouch) => void): void;
  onTouchMove(listener: (event: ScreenTouch) => void): void;
  onTouchEnd(listener: (event: ScreenTouch) => void): void;
  onTouchCancel(listener: (event: ScreenTouch) => void): void;

  showKeyboard(options: { defaultValue: string; maxLength: number; multiple: boolean; confirmHold: boolean }): void;
  updateKeyboard(options: { value: string }): void;
  hideKeyboard(options: object): void;
  onKeyboardInput(listener: (typed: { value: string }) => void): void;
  onKeyboardConfirm(listener: (typed: { value: string }) => void): void;
  onKeyboardComplete(listener: (typed: { value: string }) => void): void;

  arrayBufferToBase64(buffer: ArrayBuffer): string;
}

export interface ScreenTouch {
  /** In points of the window, from its upper left corner. */
  readonly changedTouches: readonly { identifier: number; clientX: number; clientY: number }[];
}

declare const wx: MiniGameGlobal;

export const miniGame = wx;
