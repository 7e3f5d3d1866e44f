import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { ProgressBar } from "../../engine/widgets/ProgressBar.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";

export class InitLoadView extends viewOf("InitLoadView", {
  LoadingProgress: ProgressBar,
  /** A glow that turns on the bar. */
  effect: Node,
  LoadingPrecLabel: Label,
  AgeTipButton: Button,
  AgeTipButton_Sprite: Sprite,
  /** What the authorities want to be read before one plays. */
  VersionInfo: RichText,
  versionLabel: Label,
  ClearCache: Button,
}) {}
