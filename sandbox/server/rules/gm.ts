import { Gm_Execute_SubCMD } from "../../../src/net/commands/login.ts";
import type { Player } from "../game/Player.ts";
import { serve } from "../game/serve.ts";

/** The words are those of the parameter, "1011001 1". */
type GmCommand = (player: Player, words: readonly string[]) => void;

const gmCommands = new Map<number, GmCommand>();

export function serveGm(id: number, command: GmCommand): void {
  if (gmCommands.has(id)) throw new Error(`The GM command ${id} is served already`);
  gmCommands.set(id, command);
}

serve(Gm_Execute_SubCMD, (player, { gmCommandId, param }) => {
  const command = gmCommands.get(gmCommandId);
  command?.(player, param.match(/\S+/g) ?? []);
  return { value: command !== undefined };
});
