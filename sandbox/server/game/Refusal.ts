/** Thrown while a command is served, it reaches the client as the status of the answer, and the command has changed nothing. */
export class Refusal extends Error {
  constructor(readonly status: number) {
    super(`status ${status}`);
  }
}

/** For where a value is expected: `list.find(fits) ?? refuse(ErrorCode.notOwned)`. */
export function refuse(status: number): never {
  throw new Refusal(status);
}
