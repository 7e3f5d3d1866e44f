import type { AppearanceEnum as Slot } from "../../../src/config/openEnums.ts";
import { Appearance_AppearanceItemResult_SubCMD } from "../../../src/net/commands/appearance.ts";
import { PlayerPart, playerPart } from "../game/Player.ts";
import { push } from "../game/serve.ts";

declare module "../game/Player.ts" {
  interface Player {
    readonly worn: Worn;
  }
}

/** The looks that the player has chosen. A slot without an entry follows its default: the class, or the piece in use. */
class Worn extends PlayerPart {
  readonly chosen = new Map<Slot, number>();

  /** Tells the client, if the slot had a look of its own. */
  backToDefault(type: Slot): void {
    if (this.chosen.delete(type)) push(this.player, Appearance_AppearanceItemResult_SubCMD, { type, useDefault: true });
  }
}
playerPart("worn", Worn);
