import { type ClockTimer, clock } from "../base/clock.ts";
import { SilenceError } from "../base/within.ts";

export interface Answer {
  readonly status: number;
  readonly type: string;
  readonly bytes: Uint8Array<ArrayBuffer>;
}

/** Milliseconds by which answers to requests that were sent together may differ. */
const SCATTER = 1000;
/** Of a browser to one server. */
const MOST_CONNECTIONS = 6;
/** Milliseconds that its answer may take when the server is well. */
const PATIENCE = 8000;
/** Milliseconds until requests have their connections. */
const UNDER_WAY = 100;

/**
 * The way to one server. When it has died all requests fall silent, and just so when the server is slow. So only one of them is given
 * up, to be sent again. The others go on, unless a later one is answered before them: then they lie on dead connections.
 */
export class Line {
  /** The address of the last file that has come. */
  lastFile: string | undefined;
  /** When a second try was last answered: what had been silent since before lies on a dead connection. */
  lastRescue = Number.NEGATIVE_INFINITY;
  /** In the order in which the browser sends them. */
  private readonly requests = new Set<FileRequest>();
  private lastTest = Number.NEGATIVE_INFINITY;
  private cleaning: Promise<void> | undefined;

  constructor(private readonly address: string) {}

  begin(request: FileRequest): void {
    this.requests.add(request);
  }
  end(request: FileRequest): void {
    this.requests.delete(request);
  }

  hear(answered: FileRequest): void {
    if (!this.requests.has(answered)) return;
    if (answered.isAgain) this.lastRescue = clock.now();
    let isLater = false;
    for (const request of this.requests) {
      isLater ||= request === answered;
      // A browser holds back all but a few: this one has come closer to its turn.
      if (isLater) request.hear();
      else request.fallBehind(answered);
    }
  }

  /** Gives up the oldest that is as silent, unless that has happened since: the next try will tell. */
  test(lastSign: number): void {
    if (lastSign < this.lastTest) return;
    this.lastTest = clock.now();
    for (const request of this.requests) {
      if (request.isPatient && request.lastSign < lastSign + SCATTER) return request.lose();
    }
  }

  /** Whether it still has what it gave last: otherwise nothing is known about another file that doesn't come. */
  async isWell(): Promise<boolean> {
    if (this.lastFile === undefined) return false;
    const how = { method: "HEAD", cache: "no-store" } as const;
    const answer = await new FileRequest(this, PATIENCE, false).send(this.lastFile, how).catch(() => undefined);
    return answer !== undefined && answer.status < 400;
  }

  /** Ends the connections that a dead line has left. */
  clean(): Promise<void> {
    return (this.cleaning ??= endIdleConnections(this.address).finally(() => (this.cleaning = undefined)));
  }
}

/** One try to get a file. */
export class FileRequest {
  lastSign = clock.now();
  private readonly begun = this.lastSign;
  private readonly call = new AbortController();
  private timer!: ClockTimer;
  private fail!: (error: SilenceError) => void;
  private readonly loss = new Promise<never>((_resolve, reject) => (this.fail = reject));
  /** Its file has been asked for before. */
  readonly isAgain: boolean;
  /** Milliseconds that it may take, once it has been silent for too long and is still waited for. */
  private limit: number | undefined;

  /** It is lost when it has been silent for so many milliseconds. A patient one may take three times as long on a slow server. */
  constructor(
    private readonly line: Line,
    private silence: number,
    public isPatient: boolean,
  ) {
    this.isAgain = !isPatient;
  }

  async send(address: string, how?: RequestInit): Promise<Answer> {
    this.line.begin(this);
    this.listen();
    try {
      return await Promise.race([this.ask(address, how), this.loss]).finally(() => this.end());
    } catch (error) {
      // A browser has only a few connections, and one that is dead would hold up the next request.
      this.call.abort();
      if (error instanceof SilenceError) await this.line.clean();
      throw error;
    }
  }

  hear(): void {
    this.lastSign = clock.now();
    this.limit = undefined;
  }

  fallBehind({ age }: FileRequest): void {
    if (this.limit === undefined) return;
    this.limit = Math.min(this.limit, age + SCATTER);
    if (this.age > this.limit) this.lose();
  }

  private get age(): number {
    return clock.now() - this.begun;
  }

  private async ask(address: string, how?: RequestInit): Promise<Answer> {
    const response = await fetch(address, { ...how, signal: this.call.signal }).finally(() => this.line.hear(this));
    const { body, headers } = response;
    // The mini-game's come in one piece, and its platform ends those that stand still.
    if (!body) this.end();
    const bytes = body ? await this.read(body) : new Uint8Array(await response.arrayBuffer());
    // The mini-game learns the status with the last byte only.
    return { status: response.status, type: headers.get("Content-Type") ?? "", bytes };
  }

  private async read(body: ReadableStream<Uint8Array<ArrayBuffer>>): Promise<Uint8Array<ArrayBuffer>> {
    const reader = body.getReader();
    const parts: Uint8Array<ArrayBuffer>[] = [];
    let length = 0;
    for (;;) {
      const { value } = await reader.read();
      if (!value) break;
      this.hear();
      parts.push(value);
      length += value.length;
    }
    if (parts.length === 1) return parts[0]!;
    const bytes = new Uint8Array(length);
    let start = 0;
    for (const part of parts) {
      bytes.set(part, start);
      start += part.length;
    }
    return bytes;
  }

  lose(): void {
    this.fail(new SilenceError("no answer comes"));
  }

  private listen(): void {
    this.timer = clock.after(this.lastSign + this.silence - clock.now(), () => this.look());
  }

  private look(): void {
    if (clock.now() < this.lastSign + this.silence) return this.listen();
    if (!this.isPatient || this.lastSign < this.line.lastRescue) return this.lose();
    this.line.test(this.lastSign);
    this.isPatient = false;
    this.silence *= 3;
    this.limit = Number.POSITIVE_INFINITY;
    this.listen();
  }

  private end(): void {
    this.timer.cancel();
    this.line.end(this);
  }
}

/**
 * A line that died leaves idle connections, and each would hold up a request. The browser takes one for each of these, and closes
 * those that haven't answered when the requests end. Over HTTP/2 all share one connection, whose death the browser finds out itself.
 */
export async function endIdleConnections(address: string): Promise<void> {
  const requests = new AbortController();
  // From the cache they would need no connection, and they would wait for each other.
  const how: RequestInit = { method: "HEAD", cache: "no-store", signal: requests.signal };
  for (let i = 0; i < MOST_CONNECTIONS; i++) fetch(address, how).catch(() => {});
  await new Promise((done) => clock.after(UNDER_WAY, () => done(undefined)));
  requests.abort();
}
