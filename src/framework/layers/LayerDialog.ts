import { clock } from "../../engine/base/clock.ts";
import { LayerPopUp } from "./LayerPopUp.ts";
import type { UICallbacks, UIConfig, ViewData, ViewParams } from "./ViewParams.ts";

interface Waiting {
  config: UIConfig;
  params: ViewData | null | undefined;
  callbacks: UICallbacks | undefined;
}

/** Dialogs: one at a time, the others wait for their turn. */
export class LayerDialog extends LayerPopUp {
  private waiting: Waiting[] = [];
  private current: ViewParams | null = null;

  override add(config: UIConfig, params?: ViewData | null, callbacks?: UICallbacks): string {
    this.active = true;
    if (this.current?.valid) this.waiting.push({ config, params, callbacks });
    else this.show(config, params, callbacks);
    return this.getUuid(config.prefab);
  }

  override clear(destroy: boolean): void {
    this.waiting = [];
    super.clear(destroy);
    this.current = null;
  }

  override dropLoading(): void {
    this.waiting = [];
    super.dropLoading();
  }

  protected override setBlackDisable(): void {
    this.black.enabled = this.waiting.length > 0;
  }

  private show(config: UIConfig, params: ViewData | null | undefined, callbacks: UICallbacks | undefined): void {
    const uuid = this.getUuid(config.prefab);
    const record = this.ui_nodes.get(uuid) ?? this.createRecord(uuid, config);
    this.current = record;
    this.open(record, config, params, {
      ...callbacks,
      onRemoved: (node, data) => {
        callbacks?.onRemoved?.(node, data);
        // Later, so that whoever closed this dialog finishes first.
        clock.after(0, () => this.next());
      },
    });
    if (record.loading) this.black.enabled = false;
  }

  private next(): void {
    if (this.current?.valid) return;
    const next = this.waiting.shift();
    if (next) this.show(next.config, next.params, next.callbacks);
  }
}
