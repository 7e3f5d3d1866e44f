import { BlockInputEvents } from "../../engine/widgets/BlockInputEvents.ts";
import { LayerUI } from "./LayerUI.ts";
import type { ViewParams } from "./ViewParams.ts";

/** Windows that keep touches from everything below them. */
export class LayerPopUp extends LayerUI {
  readonly black = this.addComponent(BlockInputEvents);

  constructor(name: string) {
    super(name);
    this.black.enabled = false;
  }

  override remove(prefabPath: string, destroy: boolean, id?: string): void {
    super.remove(prefabPath, destroy, id);
    this.setBlackDisable();
  }

  override removeByUuid(uuid: string, destroy: boolean): void {
    super.removeByUuid(uuid, destroy);
    this.setBlackDisable();
  }

  override clear(destroy: boolean): void {
    super.clear(destroy);
    this.black.enabled = false;
    this.active = false;
  }

  /** Not before: who has tapped for it is kept waiting anyway, but not as long as a bad line takes. */
  protected override createNode(record: ViewParams): void {
    this.black.enabled = true;
    super.createNode(record);
  }

  /** A window that never came lifts no block that another one needs. */
  protected override settle(): void {
    if (![...this.ui_nodes.values()].some(({ valid }) => valid)) this.setBlackDisable();
  }

  /** Lifts the block, even while another pop-up stays. */
  protected setBlackDisable(): void {
    this.black.enabled = false;
  }
}
