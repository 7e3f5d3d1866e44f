import type { Node } from "../core/Node.ts";
import type { RoutedEvent } from "../core/route.ts";

export const TouchType = {
  start: "touch-start",
  move: "touch-move",
  end: "touch-end",
  /** The touch is over without counting: it ended outside the node, or somebody else took it over. */
  cancel: "touch-cancel",
} as const;
export type TouchType = (typeof TouchType)[keyof typeof TouchType];

/** One finger, or the mouse, at one moment, in interface coordinates. */
export interface Touch {
  readonly id: number;
  readonly x: number;
  readonly y: number;
  readonly startX: number;
  readonly startY: number;
  /** The way since the last event of this touch. */
  readonly deltaX: number;
  readonly deltaY: number;
}

export class TouchEvent implements RoutedEvent {
  target: Node | undefined;
  propagationStopped = false;
  /** Set by a listener of the start: what lies beneath gets the touch too. */
  passThrough = false;
  /** The finger has left the screen: this tells a release outside the node from a touch that was taken away. */
  lifted = false;

  constructor(
    readonly type: TouchType,
    readonly touch: Touch,
    public bubbles = true,
    /** It doesn't stand for a movement of the finger, but for a touch that was taken away. */
    readonly simulated = false,
  ) {}
}

/** The wheel of a mouse was turned; positive values move the view down. */
export class WheelEvent implements RoutedEvent {
  static readonly type = "mouse-wheel";
  readonly type = WheelEvent.type;
  target: Node | undefined;
  bubbles = true;
  propagationStopped = false;

  constructor(
    readonly x: number,
    readonly y: number,
    readonly deltaY: number,
  ) {}
}
