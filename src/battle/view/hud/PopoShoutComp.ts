/*
 * Shows a line of text above a unit's head for a set number of seconds, then hands itself to the
 * callback it was given. `setdata` starts the clock, `update` runs it, and `follow` places the
 * bubble once the units have moved. The clock and the placing don't depend on each other, so a
 * bubble whose unit has died still runs out its time.
 */
import { type Vec2, vec3 } from "../../../engine/base/math.ts";
import { view } from "../../../engine/core/view.ts";
import { Label } from "../../../engine/text/Label.ts";
import { BCameraMgr } from "../../world/BCameraMgr.ts";
import { UnitDecoration } from "./UnitDecoration.ts";

const MARGIN = 8;
const TAIL_ROOM = 26;

const point = vec3();
const within = (value: number, most: number): number => Math.max(-most, Math.min(most, value));

/** The speech bubble over a unit's head. */
export class PopoShoutComp extends UnitDecoration {
  private _label: Label | null = null;
  private _stayTime = 0;
  private _curTime = 0;
  private _recycleCallback: ((bubble: PopoShoutComp) => void) | undefined = undefined;
  private _offset: Readonly<Vec2> | undefined = undefined;

  setdata(text: string, staySeconds: number, recycle: (bubble: PopoShoutComp) => void, offset?: Readonly<Vec2>): void {
    this._label ??= this.node.getComponentInChildren(Label);
    if (this._label) this._label.string = text;
    this._stayTime = staySeconds;
    this._curTime = 0;
    this._recycleCallback = recycle;
    this._offset = offset;
  }

  override dispose(): void {
    super.dispose();
    // Without the callback, a later `update` can't give the same bubble back a second time.
    this._recycleCallback = undefined;
    this._curTime = 0;
  }

  override update(dt: number): void {
    this._curTime += dt;
    if (this._curTime > this._stayTime) this._recycleCallback?.(this);
  }

  override follow(): void {
    const unit = this.bindedSolider;
    const speaks = unit?.isAlive && unit.body;
    // It hides by its opacity: an inactive node would stop counting, and never go back.
    this.node.localOpacity = speaks ? 1 : 0;
    if (!speaks) return;
    this.node.position = unit.getHeadPoint(this._offset?.x, this._offset?.y, point);
    this.keepInView();
  }

  /** The balloon moves aside at the picture's edge, as far as it still touches its tail. */
  private keepInView(): void {
    const balloon = this._label?.node.parent;
    const camera = BCameraMgr.instance.GetSoliderCamera()?.node;
    if (!balloon?.transform || balloon === this.node || !camera) return;
    const half = balloon.transform.width / 2;
    const x = this.node.x - camera.worldMatrix.tx;
    // With a view 720 wide and a balloon of 200, the centre may lie 360 - 100 - 8 = 252 from the
    // camera. At x = 300 the shift is -48; at x = 340 it would be -88, but the tail stops it at
    // -74.
    const shift = within(x, view.designSize.width / 2 - half - MARGIN) - x;
    balloon.x = within(shift, half - TAIL_ROOM);
  }
}
