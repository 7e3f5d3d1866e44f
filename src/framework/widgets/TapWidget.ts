import { Component } from "../../engine/core/Component.ts";
import { type TouchEvent, TouchType } from "../../engine/input/index.ts";
import { vemo } from "../vemo.ts";

/** When a touch counts as a tap. */
export enum VButtonType {
  TouchDown = 0,
  TouchUp = 1,
  /** At the end of a short press. */
  Click = 2,
}

/** In seconds. A longer frame, as while a window is built, says nothing about how long the finger stayed. */
const LONGEST_FRAME = 0.1;

/** What buttons and toggles share: which touches are taps, how soon the next one counts, and how a tap sounds and feels. */
export abstract class TapWidget extends Component {
  /** Of a click: the press is shorter than so many seconds. */
  clickVaildTime = 0.5;
  /** Seconds between two taps that count, so that nothing is bought twice by accident. */
  safeInterval = 0.2;
  useVibration = false;
  useClickSound = true;
  abstract clickSound: string;
  protected abstract _type: VButtonType;
  /** Seconds since the last tap that counted; no more is added once the next one may come. */
  protected _ccd = 999;
  private _touching = false;
  private _touchTime = 0;

  get type(): VButtonType {
    return this._type;
  }
  set type(value: VButtonType) {
    this._type = value;
  }

  /** Removes all handlers. */
  abstract unRegAll(): void;

  isValidTap(): boolean {
    return this._ccd >= this.safeInterval;
  }

  override onLoad(): void {
    this.node.on(TouchType.start, this.onTouchStart, this);
    this.node.on(TouchType.end, this.onTouchEnd, this);
  }
  override onDestroy(): void {
    this.node.off(TouchType.start, this.onTouchStart, this);
    this.node.off(TouchType.end, this.onTouchEnd, this);
  }

  override update(dt: number): void {
    if (this._ccd < this.safeInterval) this._ccd += dt;
    if (this._touching) this._touchTime += Math.min(dt, LONGEST_FRAME);
  }

  protected abstract tap(event: TouchEvent): void;

  protected giveFeedback(): void {
    if (this.useClickSound) vemo.audio.playOneShoot(this.clickSound);
    if (this.useVibration) vemo.audio.vibrate(0);
  }

  private onTouchStart(event: TouchEvent): void {
    if (this._type === VButtonType.TouchDown) this.tap(event);
    this._touching = this._type === VButtonType.Click;
    this._touchTime = 0;
  }

  private onTouchEnd(event: TouchEvent): void {
    const isClick = this._touching && this._touchTime < this.clickVaildTime;
    this._touching = false;
    if (this._type === VButtonType.TouchUp || (this._type === VButtonType.Click && isClick)) this.tap(event);
  }
}
