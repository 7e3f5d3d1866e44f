import type { Node } from "../../../engine/core/Node.ts";
import { Widget } from "../../../engine/widgets/Widget.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { MainField } from "../MainView.ts";
import { ScreenPart } from "./ScreenPart.ts";

type Margin = readonly [part: MainField<Node | { node: Node }>, edge: "top" | "bottom", shown: number, hidden: number];

/** Parents come before their children. The prefab begins with the hidden margins. */
const margins: readonly Margin[] = [
  ["bottomNode", "bottom", 117, -360],
  ["bottomView_Node", "top", 130, 230],
  ["missionBtn", "top", 504, 46],
  ["LongBattleTopNode", "bottom", 578, 130],
  ["GuochangMask", "bottom", 578, 130],
  ["LongBattleCanvas", "bottom", 490, 130],
  // The fight sinks when the panel goes, and would stand behind these two if they stayed.
  ["bottomSkillNode", "bottom", 595, 200],
  ["chatBtn", "bottom", 698, 303],
];

/** Makes room for the panel with the treasure box, or gives that room back to the fight. */
export class BoxPanelLayout extends ScreenPart {
  setUp(): void {
    this.view.bottomView.opacity = 0;
    this.screen.hear(GameEvent.MainBoxShowState, (_event, shown: boolean) => this.onMainBoxShowState(shown));
  }

  private onMainBoxShowState(isShown: boolean): void {
    for (const [field, edge, shown, hidden] of margins) {
      const part = this.view[field];
      const widget = ("node" in part ? part.node : part).getComponent(Widget)!;
      widget[edge] = isShown ? shown : hidden;
      widget.updateAlignment();
    }
    this.view.bottomView.opacity = isShown ? 255 : 0;
    vemo.message.dispatchEvent(BattleEvent.Battle_Canvas_Changed, this.view.LongBattleCanvas);
  }
}
