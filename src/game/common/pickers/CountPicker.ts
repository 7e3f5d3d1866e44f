import { Node } from "../../../engine/core/Node.ts";
import { Label } from "../../../engine/text/Label.ts";
import { Button } from "../../../engine/widgets/Button.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";

/** What every picker is told. In all of their records, 0 and "" count as not given. */
export interface PickerData {
  readonly itemId: number;
  readonly nMax?: number;
  readonly nMin?: number;
  /** The count at the opening. */
  readonly nUseCount?: number;
  readonly suerCallBack?: (count: number) => void;
  /** The player has tapped beside the window. */
  readonly cancelCallBack?: () => void;
}

export const pickerFields = {
  blockBg: Node,
  propItem: Node,
  numLabel: Label,
  addBtn1: Button,
  addBtn10: Button,
  subBtn1: Button,
  subBtn10: Button,
  descLabel: Label,
  sureButton: Button,
  sureButtonLabel: Label,
} as const;

/**
 * A count between two limits, stepped by one and by ten, for the caller to act on. A picker sends nothing and checks no cost;
 * its kinds differ in how they describe the count.
 */
export abstract class CountPicker<
  V extends BaseView & BoundFields<typeof pickerFields>,
  Data extends PickerData,
> extends UIController<V> {
  nMax = 0;
  nMin = 0;
  useCount = 1;
  usePropData: Data | undefined;

  protected abstract describe(data: Data, count: number): void;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { addBtn1, addBtn10, subBtn1, subBtn10, sureButton, blockBg } = this.view;
    this.tap(addBtn1, () => this.add(1));
    this.tap(addBtn10, () => this.add(10));
    this.tap(subBtn1, () => this.subtract(1));
    this.tap(subBtn10, () => this.subtract(10));
    this.tap(sureButton, () => {
      this.usePropData?.suerCallBack?.(this.useCount);
      this.Close();
    });
    this.tap(blockBg, () => {
      this.usePropData?.cancelCallBack?.();
      this.Close();
    });
  }

  /** The first count is shown as it is, also outside of the limits: each step looks at the one limit that it goes towards. */
  protected begin(data: Data, { absentLimit, count }: { absentLimit: number; count: number }): void {
    this.usePropData = data;
    this.nMax = data.nMax || absentLimit;
    this.nMin = data.nMin || absentLimit;
    this.show(count);
  }

  private add(step: number): void {
    this.show(Math.min(this.useCount + step, this.nMax));
  }
  private subtract(step: number): void {
    this.show(Math.max(this.useCount - step, this.nMin));
  }

  private show(count: number): void {
    this.useCount = count;
    this.view.numLabel.string = String(count);
    if (this.usePropData) this.describe(this.usePropData, count);
  }
}
