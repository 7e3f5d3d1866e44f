import { registerComponents } from "../../engine/core/classes.ts";
import { Toggle } from "../../engine/widgets/Toggle.ts";

/** A toggle whose mark only code moves, for tabs that look selected once their data has arrived. */
export class MyToggle extends Toggle {
  override playEffect(): void {}

  setMark(shown: boolean): void {
    if (this.checkMark) this.checkMark.active = shown;
  }
}

registerComponents(MyToggle);
