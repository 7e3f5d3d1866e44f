/*
 * Binds the parts of the trial window that its controller uses: sprites for the picture, hosts for
 * skills and passives, a label and the buttons.
 */
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";

export class BattleTrialView extends viewOf("BattleTrialView", {
  mapSp: Sprite,
  soliderSp: Sprite,
  skillHost: Node,
  passives: Node,
  stateLabel: Label,
  meadowBtn: Button,
  arenaBtn: Button,
  shakeBtn: Button,
  speedBtn: Button,
}) {}
