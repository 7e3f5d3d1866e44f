import { Animation } from "../../engine/animation/Animation.ts";
import type { Size, Vec2 } from "../../engine/base/math.ts";
import type { GuideView } from "./GuideWindow.ts";

interface Pointing {
  /** In the overlay's own coordinates. */
  readonly at: Vec2;
  readonly hole: Size;
  readonly tipAtRight: boolean;
  readonly hasTip: boolean;
  readonly highlights: boolean;
}

const OUT_OF_SIGHT = -500;
const SCREEN_EDGE = 8;

/** The hole in the dark, the hand and its tip. */
export class GuidePointer {
  /** Where the prefab has the tip, seen from the hand. */
  private readonly tipOffset: Vec2;

  constructor(private readonly view: GuideView) {
    this.tipOffset = { x: view.guideTip.x, y: view.guideTip.y };
  }

  /** Also leaves the nodes as the prefab had them: they are kept for the next opening. */
  hide(): void {
    const { maskNode, maskAnimNode, guideContent, guideTip } = this.view;
    maskAnimNode.active = guideContent.active = guideTip.active = false;
    guideTip.setPosition(this.tipOffset.x, this.tipOffset.y);
    this.cutHole({ width: 0, height: 0 }, { x: OUT_OF_SIGHT, y: maskNode.y });
  }

  show({ at, hole, tipAtRight, hasTip, highlights }: Pointing): void {
    const { maskAnimNode, guideContent, guideTip } = this.view;
    this.moveTo(at, hole, tipAtRight);
    guideContent.active = true;
    guideTip.active = hasTip;
    maskAnimNode.active = highlights;
    if (highlights) maskAnimNode.getComponent(Animation)?.play();
  }

  moveTo(at: Vec2, hole: Size, tipAtRight: boolean): void {
    this.cutHole(hole, at);
    this.view.guideContent.setPosition(at.x, at.y);
    this.placeTip(at, tipAtRight);
  }

  private cutHole({ width, height }: Size, { x, y }: Vec2): void {
    for (const node of [this.view.maskNode, this.view.maskAnimNode]) {
      node.transform!.setSize(width, height);
      node.setPosition(x, y);
    }
  }

  /** Where the tip would leave the screen it moves in, or goes below the hand. */
  private placeTip(hand: Vec2, atRight: boolean): void {
    const { guideTip, guideTipLabel, nod: root } = this.view;
    const screen = root!.transform!;
    const tip = guideTip.transform!;
    const reachX = (screen.width - tip.width) / 2 - SCREEN_EDGE;
    const reachY = (screen.height - tip.height) / 2 - SCREEN_EDGE;
    const x = hand.x + Math.abs(this.tipOffset.x) * (atRight ? 1 : -1);
    const { y } = this.tipOffset;
    guideTip.setPosition(Math.max(-reachX, Math.min(reachX, x)) - hand.x, Math.abs(hand.y + y) > reachY ? -y : y);
    // The text is mirrored with its bubble, and once more to be readable.
    for (const node of [guideTip, guideTipLabel.node]) node.setScale(atRight ? -1 : 1, 1);
  }
}
