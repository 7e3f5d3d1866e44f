/*
 * Cuts a text into parts and shows each in its own copy of a template label, added to the
 * template's parent in order. Subclasses call showText, which first removes the copies of the
 * previous text; disposal removes them too.
 */
import { instantiate } from "../../engine/assets/Prefab.ts";
import type { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import type { BaseView } from "../../framework/mvc/viewOf.ts";
import { splitText } from "./agreements.ts";

/** Shows a text of any length as a column of labels, all copies of the hidden one in the layout. */
export class LongTextController<V extends BaseView & { LabelContent: Label }> extends UIController<V> {
  labelNodes: Node[] = [];

  override OnDispose(): void {
    super.OnDispose();
    this.clearText();
  }

  protected showText(text: string): void {
    this.clearText();
    const template = this.view.LabelContent.node;
    for (const part of splitText(text)) {
      const node = instantiate(template);
      node.getComponent(Label)!.string = part;
      node.active = true;
      template.parent!.addChild(node);
      this.labelNodes.push(node);
    }
  }

  private clearText(): void {
    // splice(0) empties the list while handing out its nodes, so no destroyed node stays in
    // labelNodes and a second call does nothing.
    for (const node of this.labelNodes.splice(0)) node.destroy();
  }
}
