/*
 * Puts one animated hero on the ground and lets its owner steer him before his spine has loaded.
 * The constructor adds an empty node at once and asks for the widget, which arrives later through
 * a callback. Until then `play` and `look` do nothing, while the node can already be moved.
 * `dispose` ends it all, even a load that is still under way.
 */
import type { SoliderAnimType } from "../../../battle/units/ISolider.ts";
import type { FigureLooks } from "../../../battle/view/figure/looks.ts";
import { RoleSpineHelper } from "../../../battle/view/figure/RoleSpineHelper.ts";
import type { RoleSpineWidgetNodeController } from "../../../battle/view/figure/RoleSpineWidgetNodeController.ts";
import type { GenderType } from "../../../config/openEnums.ts";
import { stopAllByTarget } from "../../../engine/tween/index.ts";
import { Node } from "../../../game/kit.ts";

export const FIGURE_SCALE = 0.43;
const NAME_SCALE = 1.6;

export interface Point {
  readonly x: number;
  readonly y: number;
}

/** A named hero on the ground. His node is there at once, so he can be placed, moved and taken away while he is loading. */
export class Figure {
  readonly node = new Node("Figure");
  private widget: RoleSpineWidgetNodeController | undefined;
  /**
   * The clip asked for last, which is set only once there is a widget to play it.
   */
  private clip: SoliderAnimType | undefined;
  private isDisposed = false;

  constructor(parent: Node, looks: FigureLooks, gender: GenderType | undefined, name: string | undefined) {
    parent.addChild(this.node);
    const onReady = (widget: RoleSpineWidgetNodeController): void => {
      // The figure went while he was loading: the widget is given back instead of being kept.
      if (this.isDisposed) return RoleSpineHelper.onDeleteSpineWidget(widget.node);
      this.widget = widget;
      widget.scaleName(NAME_SCALE);
    };
    void RoleSpineHelper.onAddSpineWidget(this.node, onReady, looks, gender, name);
  }

  /** One that plays already goes on undisturbed. */
  play(clip: SoliderAnimType): void {
    // A clip asked for before the widget is there is dropped, not remembered, so the caller has to
    // ask again.
    if (!this.widget || clip === this.clip) return;
    this.clip = clip;
    this.widget.playRoleAnimation(clip);
    this.widget.playSoulAnimation();
  }

  look(toTheLeft: boolean): void {
    if (toTheLeft) this.widget?.lookLeft();
    else this.widget?.lookRight();
  }

  dispose(): void {
    this.isDisposed = true;
    this.widget = undefined;
    // A walk still running would go on moving the destroyed node.
    stopAllByTarget(this.node);
    // Over a copy, as deleting may take the child out of the list that is being walked.
    for (const child of [...this.node.children]) RoleSpineHelper.onDeleteSpineWidget(child);
    this.node.destroy();
  }
}
