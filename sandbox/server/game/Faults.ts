/** What may go wrong with one answer. */
export interface Fault {
  /** The game server's status, or that of the HTTP answer. */
  readonly status?: number;
  /** Milliseconds before the answer leaves. */
  readonly delay?: number;
  /** No answer comes. */
  readonly silent?: boolean;
  /** The request isn't carried out: the connection ends instead. */
  readonly drop?: boolean;
  /** The request is carried out, but the connection ends before the answer. */
  readonly cut?: boolean;
  /** The same, but the pushes before the answer are lost as well. */
  readonly lost?: boolean;
  /** The connection ends right after the answer, before the pushes that follow it. */
  readonly curt?: boolean;
  /** The answer comes twice. */
  readonly twice?: boolean;
  /** The body can't be read. */
  readonly broken?: boolean;
}

/** The switches by which tests make the server's life, and so the client's, hard. */
export class Faults {
  /** Nothing leaves the game server any more. */
  silent = false;
  /** New connections are refused. */
  away = false;
  /** Empty values are left out, as some peers do. */
  withoutZeros = false;
  private readonly waiting = new Map<string, Fault[]>();

  /** For the next answer: to a command, "6-2", or of the login service, "account/login". */
  next(request: string, fault: Fault): void {
    const faults = this.waiting.get(request);
    if (faults) faults.push(fault);
    else this.waiting.set(request, [fault]);
  }

  take(request: string): Fault {
    return this.waiting.get(request)?.shift() ?? {};
  }
}
