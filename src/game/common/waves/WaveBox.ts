import { instantiate } from "../../../engine/assets/Prefab.ts";
import { registerComponents } from "../../../engine/core/classes.ts";
import { Node } from "../../../engine/core/Node.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { vemo } from "../../../framework/vemo.ts";

export class WaveBox extends viewOf("WaveBox", {
  WaveGroup: Node,
  WaveBlackPoint: Node,
  blackPoint: Node,
  WaveBg: Node,
  bg: Node,
  blackBg: Node,
  greenBg: Node,
  WaveGreenPoint: Node,
  point: Node,
  greenPoint: Node,
  bossPoint: Node,
}) {}

export interface WaveState {
  readonly isShow: boolean;
  /** The points before that of the boss. */
  readonly max: number;
  /** Counted from 1. */
  readonly cur: number;
  readonly isBoss: boolean;
}

const POINT_DISTANCE = 52;
const FIRST_POINT_X = -20;
const SHIFT_PER_POINT = 20;

/** How far a fight has come: a point for each wave and one for the boss. The row stays where the prefab has it. */
export class WaveBoxController2 extends UIController<WaveBox> {
  static override readonly View = WaveBox;
  static readonly ViewPath = "copy/WaveBox";

  /** Each begins with its template. They only grow: what a shorter row doesn't need is hidden. */
  private basePoints: Node[] = [];
  private segments: Node[] = [];
  private markers: Node[] = [];

  override OnInit(): void {
    super.OnInit();
    const { WaveGroup, blackPoint, bg, greenBg, point, greenPoint, bossPoint } = this.view;
    this.basePoints = [blackPoint];
    this.segments = [bg];
    this.markers = [point];
    // The node goes back to the pool, and must do so as the prefab made it.
    for (const node of [WaveGroup, blackPoint, bg, greenBg, point, greenPoint, bossPoint]) {
      const { active } = node;
      this.onDispose(() => {
        node.active = active;
      });
    }
    const { x, y } = WaveGroup.position;
    this.onDispose(() => WaveGroup.setPosition(x, y));
  }

  override OnDispose(): void {
    super.OnDispose();
    for (const nodes of [this.basePoints, this.segments, this.markers]) {
      for (const copy of nodes.splice(0).slice(1)) {
        copy.removeFromParent();
        copy.destroy();
      }
    }
  }

  UpdateWaveState(state: WaveState): void {
    const { isShow, max, cur, isBoss } = state;
    this.view.WaveGroup.active = isShow;
    if (!isShow) return;
    vemo.log.logBattle2(state, "波次状态:");
    showFirst(this.basePoints, max + 1, (point, index) => {
      if (index > 0) point.setPosition(FIRST_POINT_X + POINT_DISTANCE * index, 0);
    });
    showFirst(this.segments, max, (segment, index) => {
      const leadsToBoss = isBoss && cur === max && index === max - 1;
      segment.getChildByName("Node@greenBg")!.active = index < cur - 1 || leadsToBoss;
    });
    showFirst(this.markers, max + 1, (marker, index) => {
      marker.getChildByName("Node@greenPoint")!.active = index < cur;
      marker.getChildByName("Node@bossPoint")!.active = index === max;
    });
  }
}

/** The same row, moved to the left as it grows, so that it stays near the middle. */
export class WaveBoxController extends WaveBoxController2 {
  override UpdateWaveState(state: WaveState): void {
    super.UpdateWaveState(state);
    if (!state.isShow) return;
    const points = state.max + 1;
    this.view.WaveGroup.setPosition(points <= 2 ? SHIFT_PER_POINT : SHIFT_PER_POINT * (1 - points), 0);
  }
}

/** Shows so many of the nodes and hides the rest. Those that are lacking are copied from the first. */
function showFirst(nodes: Node[], count: number, draw: (node: Node, index: number) => void): void {
  const [template] = nodes;
  while (template && nodes.length < count) {
    const copy = instantiate(template);
    template.parent!.addChild(copy);
    nodes.push(copy);
  }
  nodes.forEach((node, index) => {
    node.active = index < count;
    if (node.active) draw(node, index);
  });
}

registerComponents(WaveBoxController, WaveBoxController2);
