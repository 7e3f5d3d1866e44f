import { Node } from "../../../engine/core/Node.ts";
import { UITweenType } from "../../../framework/mvc/BaseController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import { PropItemController } from "../PropItem.ts";
import { CountPicker, type PickerData, pickerFields } from "./CountPicker.ts";

export interface PropTransformData extends PickerData {
  /** What the item is turned into, and how many of that one unit gives. */
  readonly transformId: number;
  readonly transformCount: number;
  readonly descContent?: string;
}

export class PropTransform extends viewOf("PropTransform", { ...pickerFields, transformItem: Node }) {}

/** How many of one item to turn into another. Limits and a start that aren't given are 0, which can be confirmed too. */
export class PropTransformController extends CountPicker<PropTransform, PropTransformData> {
  onInitView(data: PropTransformData): void {
    if (data.descContent) this.view.descLabel.string = data.descContent;
    this.begin(data, { absentLimit: 0, count: Math.min(data.nUseCount ?? 0, data.nMax ?? 0) });
  }

  protected describe({ itemId, transformId, transformCount }: PropTransformData, count: number): void {
    const result = { itemId: transformId, itemCount: count * transformCount };
    this.nested("propItem", PropItemController).onSetData({ itemId, itemCount: count });
    this.nested("transformItem", PropItemController).onSetData(result);
  }
}

export class ProxyPropTransform extends proxyOf({
  view: PropTransform,
  controller: PropTransformController,
  prefab: "uiprefab/PropTransform",
  tween: UITweenType.scale,
}) {}
