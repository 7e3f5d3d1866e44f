import type { Fields } from "../schema/field.ts";
import type { Message } from "../schema/message.ts";

export type AnyMessage = Message<Fields>;

/** What the client asks of the server: the body it sends, if any, and the body of the answer. */
export interface Request<Body extends AnyMessage | null = AnyMessage | null, Answer extends AnyMessage = AnyMessage> {
  readonly kind: "request";
  readonly description: string;
  readonly body: Body;
  readonly answer: Answer;
}

/** What the server sends on its own. */
export interface Push<Answer extends AnyMessage = AnyMessage> {
  readonly kind: "push";
  readonly description: string;
  readonly answer: Answer;
}

/** Where a row stands in the command table. */
export interface Place {
  readonly main: number;
  readonly sub: number;
  /** Main and sub command in one number, as it travels. */
  readonly id: number;
  /** How log lines name the command. */
  readonly label: string;
}

export type Command = (Request | Push) & Place;

export const request = <Body extends AnyMessage | null, Answer extends AnyMessage>(
  description: string,
  body: Body,
  answer: Answer,
): Request<Body, Answer> => ({ kind: "request", description, body, answer });

export const push = <Answer extends AnyMessage>(description: string, answer: Answer): Push<Answer> => ({
  kind: "push",
  description,
  answer,
});

/** Gives the rows of one main command their numbers and labels. */
export function commandsOf<Rows extends Record<number, Request | Push>>(
  main: number,
  rows: Rows,
): { readonly [Sub in keyof Rows]: Rows[Sub] & Place } {
  const numbered = Object.entries(rows).map(([sub, row]) => {
    const description = row.kind === "request" ? `【${row.description}】` : row.description;
    const place = {
      main,
      sub: Number(sub),
      id: main * 0x10000 + Number(sub),
      label: `[${main}-${sub}] 协议 ${description}`,
    };
    return [sub, { ...row, ...place }];
  });
  return Object.fromEntries(numbered);
}
