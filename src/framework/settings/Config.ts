import { output } from "../../engine/base/console.ts";
import { host } from "../../platform/Host.ts";
import type { GameConfig } from "./GameConfig.ts";
import type { GameQueryConfig } from "./GameQueryConfig.ts";

/** The settings that the start-up fills before anything else runs. */
export class Config {
  btc!: BuildTimeConstants;
  game!: GameConfig;
  query!: GameQueryConfig;
}

/** Tells the log for which place this client was built. */
export class BuildTimeConstants {
  constructor() {
    const flags = Object.entries(host.flags).sort(([a], [b]) => (a < b ? -1 : 1));
    const width = Math.max(...flags.map(([name]) => name.length));
    output.log(flags.map(([name, value]) => `\n${name.padStart(width)} : ${value}`).join());
  }
}

/** Whether windows and list cells play their decorative effects; the battle switches them off when frames come too slowly. */
export class GameOptimize {
  static DYN_USE_UIEFFECT = true;
}
