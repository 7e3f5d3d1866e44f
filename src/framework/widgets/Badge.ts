/*
 * Builds a small badge out of nodes once, when the component loads, and hangs it on a corner of
 * its own node. A rounded mask holds a background and, above it, a label. Size, radius, box
 * colour, picture and corner are read only during that build, so they must be set before it. The
 * text can change later through setText, which also applies the text colour anew.
 */
import type { SpriteFrame } from "../../engine/assets/Asset.ts";
import { Color } from "../../engine/base/Color.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { Graphics } from "../../engine/draw/Graphics.ts";
import { Mask } from "../../engine/draw/Mask.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { RoundRectMask } from "./RoundRectMask.ts";

export enum Position {
  TOP_LEFT = 0,
  TOP_RIGHT = 1,
}

/** A short text on a small coloured box, in a corner of its node. */
export class Badge extends Component {
  static readonly requires = [UITransform];
  /** Without a picture the box is plain. */
  bg: SpriteFrame | null = null;
  string = "6";
  width = 30;
  height = 26;
  radius = 6;
  position = Position.TOP_LEFT;
  color = new Color(214, 30, 30, 240);
  textColor = Color.white;
  badgeNode: Node | null = null;
  labelNode: Node | null = null;

  get text(): string {
    return this.string;
  }
  set text(value: string) {
    this.setText(value);
  }

  /**
   * Before onLoad there is no label yet, so the text is only kept, and onLoad shows it.
   */
  setText(text: string): this {
    this.string = text;
    const label = this.labelNode?.getComponent(Label);
    if (label) {
      label.string = text;
      label.color = this.textColor;
    }
    return this;
  }

  override onLoad(): void {
    const badge = this.box("BadgeNode");
    badge.addComponent(Mask);
    badge.addComponent(RoundRectMask).radius = this.radius;
    badge.addChild(this.background());

    const text = this.box("labelNode");
    const label = text.addComponent(Label);
    label.fontSize = 18;
    label.bold = true;
    badge.addChild(text);
    this.badgeNode = badge;
    this.labelNode = text;
    // Needs the labelNode set just above; without it the text would be stored but not shown.
    this.setText(this.string);

    const { width, height } = this.node.transform!;
    // The middle of the badge sits on the corner: a node of 100 by 60 gives (-50, 30) for the top
    // left. This counts from the node's origin, so it meets the corner only if the anchor is in
    // the middle.
    badge.setPosition((this.position === Position.TOP_LEFT ? -width : width) / 2, height / 2);
    this.node.addChild(badge);
  }

  private background(): Node {
    const node = this.box("backgroundNode");
    if (this.bg) {
      const sprite = node.addComponent(Sprite);
      sprite.spriteFrame = this.bg;
      sprite.color = this.color;
    } else {
      const shape = node.addComponent(Graphics);
      shape.fillColor = this.color;
      shape.rect(-this.width / 2, -this.height / 2, this.width, this.height);
      shape.fill();
    }
    return node;
  }

  private box(name: string): Node {
    const node = new Node(name);
    node.addComponent(UITransform).setSize(this.width, this.height);
    return node;
  }
}

registerComponents(Badge);
