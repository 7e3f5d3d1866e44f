/*
 * Ties the names of nodes in the sample prefabs to the component types that code expects on them.
 * SampleView is bound once by the sample scene, and a SampleItemView is bound to each cell of its
 * luggage list. The drawing and theme scenes instantiate their prefabs directly, without creating
 * a view from here.
 */
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { Label } from "../../engine/text/Label.ts";
import { RichText } from "../../engine/text/RichText.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { EditBox } from "../../engine/widgets/EditBox.ts";
import { ProgressBar } from "../../engine/widgets/ProgressBar.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";
import { VirtualList } from "../../engine/widgets/VirtualList.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { MySlider } from "../../framework/widgets/MySlider.ts";
import { MySwitch } from "../../framework/widgets/MySwitch.ts";

export class SampleView extends viewOf("SampleView", {
  closeBtn: Button,
  walker: Skeleton,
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

/**
 * One cell of the luggage list. The list reuses cells for other pieces, so each render must set
 * every field that differs between pieces.
 */
export class SampleItemView extends viewOf("SampleItemView", {
  border: Sprite,
  icon: Sprite,
  nameLabel: Label,
  textLabel: Label,
  countLabel: Label,
  weightLabel: Label,
  packBtn: Button,
}) {}

/** Each field is a place whose colour tells whether the canvas draws as it should. */
export class DrawingView extends viewOf("DrawingView", {
  tinted: Node,
  half: Node,
  gray: Node,
  inside: Node,
  outside: Node,
  middle: Node,
  corner: Node,
  rim: Node,
  field: Node,
  story: RichText,
}) {}

/**
 * The theme stop taps "friends" by this name, so renaming the field's node also affects that stop.
 */
export class ThemeView extends viewOf("ThemeView", {
  closeBtn: Button,
  system: Toggle,
  friends: Toggle,
  friends_redDot: Node,
  amount: MySlider,
  automatic: MySwitch,
}) {}
