import type { TypeOf } from "../schema/message.ts";
import type { Command, Push, Request } from "./command.ts";
import { commandTable } from "./commandTable.ts";

type Table = typeof commandTable;

/** The commands as the protocol writes them: "6_48" is sub command 48 of main command 6. */
export type CommandName = { [Main in keyof Table]: `${Main}_${keyof Table[Main] & number}` }[keyof Table];

export type CommandOf<Name extends CommandName> =
  Name extends `${infer Main extends keyof Table}_${infer Sub extends number}`
    ? Sub extends keyof Table[Main]
      ? Table[Main][Sub]
      : never
    : never;

export type RequestName = { [Name in CommandName]: CommandOf<Name> extends Request ? Name : never }[CommandName];
export type PushName = { [Name in CommandName]: CommandOf<Name> extends Push ? Name : never }[CommandName];

export const commands: readonly Command[] = Object.values(commandTable).flatMap((rows) => Object.values<Command>(rows));

/** A merged id that knows the type of its answers; `answer` is never there. */
export type CommandId<Answer = unknown> = number & { readonly answer?: Answer };

/** The merged ids by name: `ProtoCmdData.CMD_6_48`. */
export const ProtoCmdData = Object.fromEntries(commands.map(({ main, sub, id }) => [`CMD_${main}_${sub}`, id])) as {
  readonly [Name in CommandName as `CMD_${Name}`]: CommandId<TypeOf<CommandOf<Name>["answer"]>>;
};
