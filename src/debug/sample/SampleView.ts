import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { EditBox } from "../../engine/widgets/EditBox.ts";
import { ProgressBar } from "../../engine/widgets/ProgressBar.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";

export class SampleView extends viewOf("SampleView", {
  closeBtn: Button,
  story: RichText,
  journey: ProgressBar,
  journeyLabel: Label,
  searchBox: EditBox,
  rareToggle: Toggle,
  luggage: VirtualList,
  countLabel: Label,
  discardBtn: Button,
  takeBtn: Button,
  takeBtn_redDot: Node,
}) {}

export class SampleItemView extends viewOf("SampleItemView", {
  border: Sprite,
  icon: Sprite,
  nameLabel: Label,
  textLabel: Label,
  countLabel: Label,
  weightLabel: Label,
  packBtn: Button,
}) {}
