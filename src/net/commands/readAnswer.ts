import { output } from "../../engine/base/console.ts";
import type { TypeOf } from "../schema/message.ts";
import type { Command } from "./command.ts";

/** The status with which a caller hears of an answer that can't be decoded. No server sends it. */
export const UNREADABLE = -1;

/** The message, or nothing and a line in the log: bytes from outside never throw. */
export function decoded<T>(
  message: { decode(bytes: Uint8Array): T },
  bytes: Uint8Array,
  what = "A message",
): T | undefined {
  try {
    return message.decode(bytes);
  } catch (error) {
    output.error(`${what} of the server can't be read:`, error);
    return undefined;
  }
}

/** What arrived for a command: its message, or the status of a failure. */
export function readAnswer<C extends Command>(command: C, data: Uint8Array | number): TypeOf<C["answer"]> | number {
  if (typeof data === "number") return data;
  const answer = decoded(command.answer, data, `Answer ${command.main}-${command.sub}`);
  return (answer as TypeOf<C["answer"]> | undefined) ?? UNREADABLE;
}
