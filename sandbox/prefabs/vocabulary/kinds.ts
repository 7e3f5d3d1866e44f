import type { Component } from "../../../src/engine/core/Component.ts";
import type { ComponentType } from "../../../src/engine/core/classes.ts";
import type { Node } from "../../../src/engine/core/Node.ts";
import { Sprite } from "../../../src/engine/draw/Sprite.ts";
import { Skeleton } from "../../../src/engine/skeleton/Skeleton.ts";
import { Label } from "../../../src/engine/text/Label.ts";
import { RichText } from "../../../src/engine/text/RichText.ts";
import { Button } from "../../../src/engine/widgets/Button.ts";
import { EditBox } from "../../../src/engine/widgets/EditBox.ts";
import { ProgressBar } from "../../../src/engine/widgets/ProgressBar.ts";
import { ScrollView } from "../../../src/engine/widgets/ScrollView.ts";
import { Toggle } from "../../../src/engine/widgets/Toggle.ts";
import { VirtualList } from "../../../src/engine/widgets/VirtualList.ts";
import { MySlider } from "../../../src/framework/widgets/MySlider.ts";
import { MySwitch } from "../../../src/framework/widgets/MySwitch.ts";
import { VButton } from "../../../src/framework/widgets/VButton.ts";
import { VToggle } from "../../../src/framework/widgets/VToggle.ts";
import { box, piece, sprite } from "./boxes.ts";
import { adButton, button, check } from "./buttons.ts";
import { bar, input, skeleton, slider, slideSwitch } from "./controls.ts";
import { dropDown, option, options } from "./dropDowns.ts";
import { list, nested, scroll } from "./lists.ts";
import { label, rich } from "./texts.ts";

/** A node may be a whole prefab, which has a view of its own. */
const node = Object.assign(box, { nested, adButton, dropDown, options, option });
const tappable = Object.assign(button, { dropDown });

/** With which words a field of each kind is written. The first class that the kind is, or extends, counts. */
const families = [
  [VirtualList, list],
  [ScrollView, scroll],
  [Skeleton, skeleton],
  [Toggle, check],
  [VToggle, check],
  [Button, tappable],
  [VButton, tappable],
  [ProgressBar, bar],
  [MySlider, slider],
  [MySwitch, slideSwitch],
  [EditBox, input],
  [Label, label],
  [RichText, rich],
  [Sprite, Object.assign(sprite, { piece })],
] as const;

type Families = typeof families;

type Find<C, L extends readonly unknown[]> = L extends readonly [
  readonly [ComponentType<infer K extends Component>, infer Family],
  ...infer Rest,
]
  ? C extends K
    ? Family
    : Find<C, Rest>
  : typeof node;

/** The words for a binding of a view; nodes, and components without words of their own, take those of a box. */
export type FamilyOf<B> = B extends typeof Node
  ? typeof node
  : B extends ComponentType<infer C>
    ? Find<C, Families>
    : B extends { kind: infer K }
      ? FamilyOf<K>
      : never;

export function familyOf(kind: unknown): unknown {
  const found = families.find(([type]) => kind === type || (kind as ComponentType).prototype instanceof type);
  return found?.[1] ?? node;
}
