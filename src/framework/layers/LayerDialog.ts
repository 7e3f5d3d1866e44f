import { clock } from "../../engine/base/clock.ts";
import { LayerPopUp } from "./LayerPopUp.ts";
import type { UICallbacks, UIConfig, ViewData, ViewParams } from "./ViewParams.ts";

interface Waiting {
  config: UIConfig;
  params: ViewData | null | undefined;
  callbacks: UICallbacks | undefined;
}
interface Line {
  waiting: Waiting[];
  current: ViewParams | null;
}

/** Dialogs: one at a time, the others wait for their turn. What is urgent waits for its like alone, and lies above. */
export class LayerDialog extends LayerPopUp {
  private readonly usual: Line = { waiting: [], current: null };
  private readonly urgent: Line = { waiting: [], current: null };

  override add(config: UIConfig, params?: ViewData | null, callbacks?: UICallbacks): string {
    this.active = true;
    const line = config.isUrgent ? this.urgent : this.usual;
    const next = { config, params, callbacks };
    if (line.current?.valid) line.waiting.push(next);
    else this.show(next, line);
    return this.uuidOf(config);
  }

  override clear(destroy: boolean): void {
    this.forgetWaiting();
    super.clear(destroy);
    this.usual.current = this.urgent.current = null;
  }

  override dropLoading(): void {
    this.forgetWaiting();
    super.dropLoading();
  }

  protected override setBlackDisable(): void {
    this.black.enabled = this.usual.waiting.length + this.urgent.waiting.length > 0;
  }

  private forgetWaiting(): void {
    this.usual.waiting = [];
    this.urgent.waiting = [];
  }

  /** A usual dialog may show the same prefab. */
  private uuidOf({ prefab, isUrgent }: UIConfig): string {
    return this.getUuid(prefab) + (isUrgent ? "_urgent" : "");
  }

  private show({ config, params, callbacks }: Waiting, line: Line): void {
    const uuid = this.uuidOf(config);
    const record = this.ui_nodes.get(uuid) ?? this.createRecord(uuid, config);
    line.current = record;
    this.open(record, config, params, {
      ...callbacks,
      onRemoved: (node, data) => {
        callbacks?.onRemoved?.(node, data);
        // Later, so that whoever closed this dialog finishes first.
        clock.after(0, () => this.next(line));
      },
    });
    if (record.loading) this.black.enabled = false;
  }

  private next(line: Line): void {
    if (line.current?.valid) return;
    // Its record would keep the closed dialog's nodes.
    line.current = null;
    const next = line.waiting.shift();
    if (next) this.show(next, line);
  }
}
