import { LayerUI } from "./LayerUI.ts";
import type { UICallbacks, UIConfig, ViewData, ViewParams } from "./ViewParams.ts";

/** Any number of copies of a window; each has a record of its own and goes alone. */
export class LayerTips extends LayerUI {
  private copies = 0;

  override add(config: UIConfig, params?: ViewData | null, callbacks?: UICallbacks): string {
    const uuid = `${this.getUuid(config.prefab)}_${++this.copies}`;
    this.open(this.createRecord(uuid, config), { ...config, bundle: "" }, params, callbacks);
    return uuid;
  }

  /** The next opening makes a new copy. */
  protected override keep(record: ViewParams): void {
    this.forget(record);
  }
}
