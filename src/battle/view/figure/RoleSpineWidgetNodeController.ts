/*
 * Shows a hero figure with a name label over it. The figure comes later through `onAddSpine`, and
 * `wanted` keeps the latest looks until then, so the figure is dressed by the last request and not
 * the first. `wanted` also marks the widget as in use: `dispose` empties it, and a figure that
 * arrives afterwards is handed straight back. `onPlaced` has to run before the other calls, since
 * it binds the view's nodes.
 */
import type { GenderType } from "../../../config/openEnums.ts";
import { Component } from "../../../engine/core/Component.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Label } from "../../../engine/text/Label.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { onAddSpine, onDeleteSpine } from "./figureNodes.ts";
import type { FigureLooks } from "./looks.ts";
import type { RoleSpineNodeController } from "./RoleSpineNodeController.ts";

export class RoleSpineWidgetNode extends viewOf("RoleSpineWidgetNode", {
  shadowNode: Node,
  roleSpineNode: Node,
  nameLabel: Label,
  titleNode: Node,
}) {}

const NAME_HEIGHT = { standing: 200, riding: 300 };

/** A hero with his name above him, for screens that show a team. */
export class RoleSpineWidgetNodeController extends Component {
  private readonly view = new RoleSpineWidgetNode();
  private figure: RoleSpineNodeController | undefined;
  /** What he is to look like, from the moment that his figure is asked for. */
  private wanted: { looks: FigureLooks; gender: GenderType | undefined } | undefined;

  override onPlaced(): void {
    this.view.InitElement(this.node);
    this.view.nameLabel.string = "";
    this.scaleName(1);
  }

  /** A widget that has its figure keeps it as it is: `updateSpine` dresses it anew. */
  onInitWidget(looks: FigureLooks | null | undefined, onDone?: () => void, gender?: GenderType, name = ""): void {
    if (!looks) return;
    this.view.nameLabel.string = name;
    this.view.titleNode.active = false;
    // A repeated call still changes the name, but its looks, gender and `onDone` are dropped here.
    if (this.wanted) return;
    this.wanted = { looks, gender };
    void onAddSpine(this.view.roleSpineNode, undefined, (figure) => {
      // Either the widget was disposed meanwhile, or it was disposed and asked again, so that two
      // requests were under way and the first to arrive has taken the place.
      if (!this.wanted || this.figure) return onDeleteSpine(figure.node);
      this.figure = figure;
      this.updateSpine(this.wanted.looks, this.wanted.gender);
      onDone?.();
    });
  }

  updateSpine(looks: FigureLooks, gender?: GenderType): void {
    if (!this.wanted) return;
    this.wanted = { looks, gender };
    // While the figure is still loading only `wanted` changes; the callback in `onInitWidget`
    // reads it on arrival.
    this.figure?.onInitSpine(looks, false, gender);
    this.updateWidgetPostion();
  }

  /** Keeps the name of a small figure readable. */
  scaleName(scale: number): void {
    this.view.nameLabel.node.setScale(scale, scale);
  }

  hasMount(): boolean {
    return (this.wanted?.looks.mountId ?? 0) > 0;
  }
  playAllAnimation(name: string): void {
    this.figure?.playAllAnimation(name);
  }
  playRoleAnimation(name: string): void {
    this.figure?.playRoleAnimation(name);
  }
  playSoulAnimation(): void {
    this.figure?.playSoulAnimation();
  }
  lookLeft(): void {
    this.figure?.lookLeft();
  }
  lookRight(): void {
    this.figure?.lookRight();
  }

  dispose(): void {
    // The node may have been destroyed already, together with its parent.
    if (this.figure?.isValid) onDeleteSpine(this.figure.node);
    this.figure = this.wanted = undefined;
  }

  private updateWidgetPostion(): void {
    const { nameLabel, titleNode } = this.view;
    // Looks with `mountId: 1` put the name at 300; a missing or zero `mountId` gives 200.
    nameLabel.node.setPosition(titleNode.x, this.hasMount() ? NAME_HEIGHT.riding : NAME_HEIGHT.standing);
  }
}
