import type { Component } from "../../engine/core/Component.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";

export class UINodeHelper {
  /** Takes the colour from a picture, a text, or all of them in a tree; with `alsoButtons` its buttons stop working too. */
  static setGray(target: Node | Component, gray: boolean, alsoButtons = false): void {
    if (target instanceof Node) {
      target.walk((node) => {
        for (const component of node.components) UINodeHelper.setGray(component, gray, alsoButtons);
      });
    } else if (target instanceof Sprite || target instanceof Label) target.grayscale = gray;
    else if (target instanceof Button && alsoButtons) target.interactable = !gray;
  }
}
