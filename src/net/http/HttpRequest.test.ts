/*
 * Plays each ending of a request by calling the answer that a recording host has kept, and
 * compares what the callbacks then get. Host and client are new for each test, but the table of
 * requests under way belongs to the module and outlives them. A test that leaves a request open
 * therefore blocks the same address for the tests after it.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { useHost } from "../../platform/Host.ts";
import { type RecordedRequest, RecordingHost } from "../../platform/RecordingHost.ts";
import { HttpEvent, HttpRequest } from "./HttpRequest.ts";

const warn = vi.spyOn(output, "warn").mockImplementation(() => {});
vi.spyOn(output, "error").mockImplementation(() => {});

let host: RecordingHost;
let http: HttpRequest;
const clock = new ManualClock();
beforeEach(() => {
  host = new RecordingHost();
  useHost(host);
  useClock(clock);
  http = new HttpRequest();
  http.server = "http://login/";
});

const load = (status: number, body: string) => (request: RecordedRequest) => request.answer.onLoad(status, body);
const failed = (event: HttpEvent) => ["error", { url: "http://login/a", params: undefined, event }];

test.each([
  ["no code", load(200, `{"a":1}`), ["done", { a: 1 }]],
  ["code 0", load(200, `{"code":0}`), ["done", { code: 0 }]],
  ["code 0 as text", load(200, `{"code":"0"}`), ["done", { code: "0" }]],
  ["a refusal", load(200, `{"code":5,"msg":"no"}`), ["error", "no"]],
  ["a refusal without a word", load(200, `{"code":5}`), ["error", undefined]],
  ["what isn't JSON", load(200, "<html>"), failed(HttpEvent.UNKNOWN_ERROR)],
  ["status 404", load(404, "{}"), failed(HttpEvent.UNKNOWN_ERROR)],
  ["status 500", load(500, "{}"), failed(HttpEvent.NO_NETWORK)],
  ["no network", ({ answer }: RecordedRequest) => answer.onError(), failed(HttpEvent.NO_NETWORK)],
  ["silence", ({ answer }: RecordedRequest) => answer.onTimeout(), failed(HttpEvent.TIMEOUT)],
])("%s ends a request with one callback, and its address is free again", (_name, end, expected) => {
  // Each callback pushes two entries into this one flat list, so a second callback would make it
  // longer than expected and fail the case.
  const calls: unknown[] = [];
  const ask = () =>
    http.get(
      "a",
      (reply) => calls.push("done", reply),
      (reason) => calls.push("error", reason),
    );
  ask();
  ask();
  expect([host.requests.length, warn.mock.lastCall?.[0]]).toEqual([
    1,
    "地址【http://login/a】已正在请求中，不能重复请求",
  ]);
  expect(host.requests[0]).toMatchObject({ method: "GET", address: "http://login/a", timeout: 10_000 });
  end(host.requests[0]!);
  expect(calls).toEqual(expected);
  // Goes through only if the ending has removed the address from the table; otherwise the count
  // would stay at 1.
  ask();
  expect(host.requests).toHaveLength(2);
  // Also clears the address for the next row, whose first request would otherwise be refused as a
  // repeat.
  http.abort("a");
  expect(host.requests[1]!.aborted).toBe(true);
});

test("parameters stand in the address, or as JSON in the body of a post", () => {
  const params = { a: 1, b: { c: 2, d: 3 } };
  http.getWithParams("x?y=1", params);
  // The scheme is matched in any case, so the server is not put in front. The query flattens `b`
  // into `c=2&d=3`, while the JSON body keeps it nested.
  http.post("HTTPS://other/x", params);
  http.getByArraybuffer("file");
  expect(host.requests).toMatchObject([
    { method: "GET", address: "http://login/x?y=1&a=1&c=2&d=3", body: undefined },
    { method: "POST", address: "HTTPS://other/x", body: `{"a":1,"b":{"c":2,"d":3}}` },
    { binary: true, timeout: undefined },
  ]);
});

test("an empty address is an error, told later like all others", () => {
  const onError = vi.fn();
  http.get("", null, onError);
  expect(onError).not.toHaveBeenCalled();
  // The error waits in a timer of 0 seconds, which runs only once the clock is moved.
  clock.advance(0);
  expect(onError).toHaveBeenCalledOnce();
});
