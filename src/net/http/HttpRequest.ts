import { clock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { type HttpCall, host } from "../../platform/Host.ts";
import { maskAddress } from "./maskAddress.ts";

export enum HttpEvent {
  NO_NETWORK = "http_request_no_network",
  UNKNOWN_ERROR = "http_request_unknown_error",
  TIMEOUT = "http_request_timout",
}

export type HttpParameters = Readonly<Record<string, unknown>>;

/** A failure on the way. What the server itself refuses is told by its `msg`. */
export interface HttpFailure {
  readonly url: string;
  readonly params?: HttpParameters;
  readonly event: HttpEvent;
}

/** Whether the server itself has said no, as it would again; otherwise the line may have lost the request. */
export const isRefusal = (reason: HttpFailure | string | undefined): boolean =>
  typeof reason !== "object" || reason.event === HttpEvent.UNKNOWN_ERROR;

type OnComplete<Reply> = ((reply: Reply) => void) | null;
type OnError = ((reason: HttpFailure | string | undefined) => void) | null;

interface Options {
  readonly params?: HttpParameters;
  readonly isPost?: boolean;
  /** The reply's bytes are wanted as they are. */
  readonly binary?: boolean;
  /** Milliseconds; none means no limit. */
  readonly timeout?: number;
  readonly onComplete?: OnComplete<never>;
  readonly onError?: OnError;
}

interface InFlight {
  readonly paramText?: string;
  call?: HttpCall;
}

/** By full address; every client refuses what any of them is already asking for. */
const inFlight = new Map<string, InFlight>();

/**
 * The client's one way to talk HTTP. A request that is accepted and not aborted ends with exactly one callback; one that
 * equals a request still under way is refused and calls nothing.
 */
export class HttpRequest {
  /** The base of relative paths, with a slash at its end. The settings of the deployment replace both. */
  server = "http://127.0.0.1/";
  timeout = 10_000;

  /** Whether any request still waits for its reply. */
  get isWaiting(): boolean {
    return inFlight.size > 0;
  }

  get<Reply>(path: string, onComplete?: OnComplete<Reply>, onError?: OnError): void {
    this.sendRequest(path, { timeout: this.timeout, onComplete, onError });
  }

  getWithParams<Reply>(path: string, params: HttpParameters, onComplete?: OnComplete<Reply>, onError?: OnError): void {
    this.sendRequest(path, { params, timeout: this.timeout, onComplete, onError });
  }

  getByArraybuffer(path: string, onComplete?: OnComplete<Uint8Array>, onError?: OnError): void {
    this.sendRequest(path, { binary: true, onComplete, onError });
  }

  getWithParamsByArraybuffer(
    path: string,
    params: HttpParameters,
    onComplete?: OnComplete<Uint8Array>,
    onError?: OnError,
  ): void {
    this.sendRequest(path, { params, binary: true, onComplete, onError });
  }

  post<Reply>(path: string, params: HttpParameters, onComplete?: OnComplete<Reply>, onError?: OnError): void {
    this.sendRequest(path, { params, isPost: true, timeout: this.timeout, onComplete, onError });
  }

  /** Ends a request whose parameters all stand in its path; it calls nothing. */
  abort(path: string): void {
    const address = this.addressOf(path);
    const call = inFlight.get(address)?.call;
    inFlight.delete(address);
    call?.abort();
  }

  /** Values are written as they are: whoever needs them encoded encodes them. */
  getParamString(params: HttpParameters): string {
    return Object.entries(params)
      .flatMap(([key, value]) => (typeof value === "object" && value !== null ? Object.entries(value) : [[key, value]]))
      .map(([key, value]) => `${key}=${value}`)
      .join("&");
  }

  sendRequest(path: string, options: Options): void {
    const { params, isPost, binary, timeout, onComplete, onError } = options;
    if (!path) {
      output.error("请求地址不能为空");
      clock.after(0, () => onError?.({ url: "", params, event: HttpEvent.UNKNOWN_ERROR }));
      return;
    }
    const url = this.addressOf(path);
    const paramText = params && this.getParamString(params);
    const address = paramText === undefined ? url : `${url}${url.includes("?") ? "&" : "?"}${paramText}`;
    const twin = inFlight.get(address);
    if (twin && twin.paramText === paramText) {
      output.warn(`地址【${maskAddress(url)}】已正在请求中，不能重复请求`);
      return;
    }

    const entry: InFlight = { paramText };
    inFlight.set(address, entry);
    const end = (): void => {
      if (inFlight.get(address) === entry) inFlight.delete(address);
    };
    const fail = (event: HttpEvent): void => {
      end();
      onError?.({ url, params, event });
    };
    entry.call = host.request(
      {
        method: isPost ? "POST" : "GET",
        address: isPost ? url : address,
        headers: { "Content-Type": "application/x-www-form-urlencoded;charset=utf-8" },
        body: isPost && params ? JSON.stringify(params) : undefined,
        timeout,
        binary,
      },
      {
        onTimeout: () => fail(HttpEvent.TIMEOUT),
        onError: () => fail(HttpEvent.NO_NETWORK),
        onLoad: (status, body) => {
          if (status !== 200) return fail(status === 500 ? HttpEvent.NO_NETWORK : HttpEvent.UNKNOWN_ERROR);
          const reply = binary ? { value: body } : parse(body as string);
          if (!reply) return fail(HttpEvent.UNKNOWN_ERROR);
          end();
          const refusal = binary ? undefined : refusalOf(reply.value);
          if (refusal) onError?.(refusal.msg);
          else onComplete?.(reply.value as never);
        },
      },
    );
  }

  private addressOf(path: string): string {
    return /^http/i.test(path) ? path : this.server + path;
  }
}

function parse(body: string): { value: unknown } | undefined {
  try {
    return { value: JSON.parse(body) };
  } catch {
    return undefined;
  }
}

/** A reply is good when it has no code, or the code 0, as a number or a text. */
function refusalOf(reply: unknown): { msg?: string } | undefined {
  const { code, msg } = (reply ?? {}) as { code?: unknown; msg?: string };
  return code === undefined || code === null || String(code) === "0" ? undefined : { msg };
}
