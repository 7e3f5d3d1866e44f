/*
 * Shows a small text overlay whose figures are renewed about twice a second. Each update counts a
 * frame, and once the sample time is over the count becomes a rate and starts again. The overlay
 * is found by its node's name in the current scene, so showing, hiding and asking share no
 * variable.
 */
import { Color } from "../base/Color.ts";
import { clock } from "../base/clock.ts";
import { Component } from "../core/Component.ts";
import { director } from "../core/Director.ts";
import { Node } from "../core/Node.ts";
import { drawCounts } from "../draw/drawCounts.ts";
import { Label } from "../text/Label.ts";
import { LabelOutline } from "../text/LabelOutline.ts";

/** Counting walks the whole tree, and figures that change in every frame can't be read. */
const SAMPLE_MS = 500;
const MARGIN = 12;

/** Frame rate, nodes and draw commands, in the lower left corner and over everything else. */
class Stats extends Component {
  private label!: Label;
  private frames = 0;
  private since = clock.now();

  override onLoad(): void {
    this.label = this.node.addComponent(Label);
    Object.assign(this.label, { fontSize: 22, bold: true, horizontalAlign: "left", color: Color.hex("#FFFFFF") });
    Object.assign(this.node.addComponent(LabelOutline), { color: Color.hex("#000000"), width: 3 });
    Object.assign(this.node.transform!, { anchorX: 0, anchorY: 0 });
    this.node.setPosition(MARGIN, MARGIN);
    this.show("-");
  }

  override update(): void {
    this.frames++;
    const passed = clock.now() - this.since;
    if (passed < SAMPLE_MS) return;
    // Divides by the time that really passed, since a sample ends with the first frame beyond the
    // limit: 16 frames in 520 ms give 31.
    this.show(((this.frames * 1000) / passed).toFixed(0));
    this.frames = 0;
    // Moves on to the clock reading taken above, so the time spent in `show` counts towards the
    // next sample.
    this.since += passed;
  }

  private show(frameRate: string): void {
    const { nodes, commands } = drawCounts();
    this.label.string = `FPS ${frameRate}\nNodes ${nodes}\nDraws ${commands}`;
    // Repeated with each sample, as nodes added since may stand behind it in the order of
    // children.
    this.node.siblingIndex = director.scene.children.length - 1;
  }
}

const shown = (): Stats | null => director.scene.getChildByName(Stats.name)?.getComponent(Stats) ?? null;

export const isShowingStats = (): boolean => shown() !== null;

export function showStats(): void {
  if (isShowingStats()) return;
  const node = new Node(Stats.name);
  // Comes before `addComponent`, as `show` places the node among the scene's children.
  director.addPersistRootNode(node);
  node.addComponent(Stats);
}

export function hideStats(): void {
  shown()?.node.destroy();
}
