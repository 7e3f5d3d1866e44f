/*
 * Names the parts of the battle page: the sprite it draws into, a title, a host for the skill bar
 * and a close button.
 */
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";

export class DirectorTrialView extends viewOf("DirectorTrialView", {
  canvas: Sprite,
  titleLabel: Label,
  skillHost: Node,
  closeBtn: Button,
}) {}
