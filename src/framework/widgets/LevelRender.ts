import { Component } from "../../engine/core/Component.ts";
import { countChange } from "../../engine/core/changes.ts";
import { registerComponents } from "../../engine/core/classes.ts";

const all = (): boolean => true;
const waiting = new Set<LevelRender>();

/** Marks a container whose items are drawn together once `BatchExtend.init` has switched that on for all of them. */
export class LevelRender extends Component {
  override onLoad(): void {
    waiting.add(this);
    if (BatchExtend.on) BatchExtend.init();
  }
  override onDestroy(): void {
    waiting.delete(this);
  }
}

export const BatchExtend = {
  on: false,
  init(): void {
    BatchExtend.on = true;
    for (const { node } of waiting) {
      node.drawsTogether = all;
      countChange(node);
    }
    waiting.clear();
  },
};

registerComponents(LevelRender);
