/** What may happen to whatever the client asks for, a request to the game server or a file, by the names that `--fate` knows. */

import { ErrorCode } from "../server/game/errorCodes.ts";
import type { Fault } from "../server/game/Faults.ts";
import { SECOND } from "../server/index.ts";

export type Fates<F extends Fault = Fault> = Readonly<Record<string, F>>;

/** To one request that changes something, once. */
export const LOST_REQUEST: Fates = {
  "the request lost": { drop: true },
  "answer and pushes lost": { lost: true },
  "answer lost": { cut: true },
  "later pushes lost": { curt: true },
  "an error": { status: ErrorCode.failed },
  "an answer after 8 s": { delay: 8 * SECOND },
  "an answer twice": { twice: true },
};

/** To each file, when it is first asked for. */
export const LOST_FILES: Fates = {
  "files without a line": { drop: true },
  "files with a 503": { status: 503 },
  "files without an answer": { silent: true },
};

/** What happens each time, however often the client asks. */
export interface Lasting extends Fault {
  /** The player goes elsewhere as soon as he can. Otherwise he first stays for a minute. */
  readonly isLeft?: true;
}

/** To one request, look-ups included. */
export const DEAF_SERVER: Fates<Lasting> = {
  "no answer": { silent: true },
  "an answer after 11 s": { delay: 11 * SECOND, isLeft: true },
};

/** To a window's files. */
export const MISSING_FILES: Fates<Lasting> = {
  "files never with a line": { drop: true, isLeft: true },
  "files always with a 503": { status: 503 },
  "files never with an answer": { silent: true },
};

/** Those whose name fits the pattern. */
export const fitting = <F extends Fault>(fates: Fates<F>, word = ""): [fate: string, fault: F][] =>
  Object.entries(fates).filter(([fate]) => new RegExp(word).test(fate));
