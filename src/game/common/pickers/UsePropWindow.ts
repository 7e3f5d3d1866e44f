import { UITweenType } from "../../../framework/mvc/BaseController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { DateHelper } from "../../../framework/time/DateHelper.ts";
import { proxyOf } from "../../../framework/window/proxyOf.ts";
import type { PickerData } from "./CountPicker.ts";
import { ItemCountPicker, itemPickerFields } from "./ItemCountPicker.ts";
import { ProxyPropTransform } from "./PropTransform.ts";

const TITLE = 900010000;

export interface UsePropData extends PickerData {
  /** What the cell says after `showItemCount`. */
  readonly itemCount?: number | bigint;
  /** Gets the time, the amount or else the count: in place of "%s", or at its end. */
  readonly descContent?: string;
  /** Seconds that one unit is worth. */
  readonly nTime?: number;
  /** The amount that one unit is worth. */
  readonly times?: number;
}

export class UsePropView extends viewOf("UsePropView", itemPickerFields) {}

/** How many of an item to use. */
export class UsePropController extends ItemCountPicker<UsePropView, UsePropData> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.view.titleLabel.string = texts.get(TITLE);
    this.propItemCtrl.hideCount();
  }

  onData(data: UsePropData): void {
    this.beginWithItem(data, data.itemCount ?? 0);
  }

  showItemCount(): void {
    this.propItemCtrl.showCount();
  }

  protected describe({ descContent, nTime, times }: UsePropData, count: number): void {
    if (!descContent) return;
    const worth = nTime ? DateHelper.secondsFormatHoursOrMinutes(nTime * count) : String(count * (times || 1));
    this.view.descLabel.string = descContent.includes("%s") ? descContent.replace("%s", worth) : descContent + worth;
  }
}

const useProp = { view: UsePropView, controller: UsePropController, prefab: "uiprefab/UsePropView" };

export class ProxyUseProp extends proxyOf({ ...useProp, tween: UITweenType.scale }) {
  /** Unlike `Open`, without a tween. */
  static override readonly OpenAsync = proxyOf(useProp).OpenAsync;

  static readonly OpenPropTransform = ProxyPropTransform.Open.bind(ProxyPropTransform);
  static readonly OpenPropTransformAsync = ProxyPropTransform.OpenAsync.bind(ProxyPropTransform);
  static readonly ClosePropTransform = (): void => ProxyPropTransform.Close();
}
