import { Gm_Execute_SubCMD, Gm_ExecutePushResult_SubCMD } from "../../../src/net/commands/login.ts";
import { ErrorCode } from "../game/errorCodes.ts";
import type { Player } from "../game/Player.ts";
import { refuse } from "../game/Refusal.ts";
import { pushAfter, serve } from "../game/serve.ts";

/** The one account that is no tester. */
export const PLAIN = "plain";

export const isGm = ({ role }: Player): boolean => role.accountId !== PLAIN;

/** It gets the numbers of the parameter, "1011001 1", and answers a line about what it did; false if they make no sense. */
type GmCommand = (player: Player, numbers: readonly number[]) => string | false;

const gmCommands = new Map<number, { readonly run: GmCommand; readonly forEverybody: boolean }>();

export function serveGm(id: number, run: GmCommand, { forEverybody = false } = {}): void {
  if (gmCommands.has(id)) throw new Error(`The GM command ${id} is served already`);
  gmCommands.set(id, { run, forEverybody });
}

serve(Gm_Execute_SubCMD, (player, { gmCommandId, param }) => {
  const command = gmCommands.get(gmCommandId);
  if (!isGm(player) && !command?.forEverybody) refuse(ErrorCode.locked);
  const words = param.match(/\S+/g) ?? [];
  const result = words.every((word) => /^\d{1,15}$/.test(word)) && command?.run(player, words.map(Number));
  if (result) pushAfter(player, Gm_ExecutePushResult_SubCMD, { value: result });
  return { value: Boolean(result) };
});
