import { afterEach, beforeEach, expect, type Mock, test, vi } from "vitest";
import { lineIsBack } from "../assets/Pauses.ts";
import { ManualClock, useClock } from "../base/clock.ts";
import { HttpSource } from "./HttpSource.ts";

let clock: ManualClock;
beforeEach(() => useClock((clock = new ManualClock())));
afterEach(() => void vi.unstubAllGlobals());

/** Asks for a file of a server that answers one request after the other so; the answer is a list of one, once it is there. */
function ask(...answers: (() => Promise<Response>)[]) {
  const fetch = vi.fn((_address: string, _how: RequestInit) => (answers.shift() ?? content)());
  vi.stubGlobal("fetch", fetch);
  const answer: unknown[] = [];
  new HttpSource("assets", () => Promise.reject()).load("resources", "config", (error, found) =>
    answer.push(error?.message ?? found?.kind),
  );
  const pass = async (milliseconds = 0): Promise<unknown[]> => {
    clock.advance(milliseconds);
    for (let i = 0; i < 10; i++) await new Promise((done) => setTimeout(done));
    return answer;
  };
  return { fetch, pass };
}

const reply =
  (type: string, status = 200) =>
  () =>
    Promise.resolve(new Response("{}", { status, headers: { "Content-Type": type } }));
const content = reply("application/json");
const noLine = (): Promise<Response> => Promise.reject(new TypeError("Failed to fetch"));
const silence = (): Promise<Response> => new Promise(() => {});
const standstill = async (): Promise<Response> => new Response(new ReadableStream());

test.each([
  ["application/json; kind=prefab", 200, "prefab"],
  ["application/octet-stream", 200, "bytes"],
  ["application/json", 404, "the server answers 404"],
  ["text/html; charset=utf-8", 200, "a web page came in its place"],
])("an answer of %s with status %i gives: %s", async (type, status, expected) => {
  const { fetch, pass } = ask(reply(type, status));
  expect(await pass()).toEqual([expected]);
  expect(fetch).toHaveBeenCalledTimes(1);
  expect(clock.pending).toBe(0);
});

test.each([
  { lost: "without a line", answer: noLine, wait: 500 },
  { lost: "to a server in trouble", answer: reply("text/plain", 503), wait: 500 },
  { lost: "in silence", answer: silence, wait: 8000 },
  { lost: "when half of it had come", answer: standstill, wait: 8000 },
])("a file that was lost $lost is asked for again after $wait ms", async ({ answer, wait }) => {
  const { fetch, pass } = ask(answer);
  await pass();
  expect(await pass(wait - 1)).toEqual([]);
  expect(fetch).toHaveBeenCalledTimes(1);
  await pass(1);
  expect(await pass(100)).toEqual(["json"]);
  const tries = fetch.mock.calls.filter(([, { method }]) => method !== "HEAD");
  expect(tries.map(([, { signal }]) => signal!.aborted)).toEqual([true, false]);
  expect(clock.pending).toBe(0);
});

test("after a silence the idle connections that a dead line has left are ended first", async () => {
  const { fetch, pass } = ask(...Array<typeof silence>(7).fill(silence));
  await pass();
  await pass(8000);
  const heads = fetch.mock.calls.slice(1).map(([, { method, signal }]) => ({ method, signal }));
  expect(heads.map(({ method, signal }) => [method, signal!.aborted])).toEqual(Array(6).fill(["HEAD", false]));
  expect(await pass(100)).toEqual(["json"]);
  expect(heads.every(({ signal }) => signal!.aborted)).toBe(true);
  expect(clock.pending).toBe(0);
});

test("it is asked for at once when the line is back, and the pauses begin anew", async () => {
  const { fetch, pass } = ask(...Array<typeof noLine>(11).fill(noLine));
  await pass();
  for (const milliseconds of [500, 1000, 2000, 4000]) await pass(milliseconds);
  expect(fetch).toHaveBeenCalledTimes(5);
  lineIsBack();
  await pass();
  expect(fetch).toHaveBeenCalledTimes(6);
  for (const milliseconds of [500, 1000, 2000, 4000]) await pass(milliseconds);
  expect(await pass(7999)).toEqual([]);
  expect(await pass(1)).toEqual(["Failed to fetch"]);
  expect(fetch).toHaveBeenCalledTimes(11);
});

test("so are they after a host's request without an answer, which itself isn't sent again", async () => {
  const calls: { ontimeout(): void }[] = [];
  const fetch = vi.fn((_address: string, _how: RequestInit) => silence());
  vi.stubGlobal("fetch", fetch);
  vi.stubGlobal("navigator", { maxTouchPoints: 0 });
  vi.stubGlobal("location", { href: "https://game/below/" });
  vi.stubGlobal(
    "XMLHttpRequest",
    class {
      ontimeout = (): void => {};
      open = (): void => {};
      send = (): void => void calls.push(this);
    },
  );
  const { BrowserHost } = await import("../../platform/BrowserHost.ts");
  const onTimeout = vi.fn();
  const address = "https://login/account/login?code=once";
  new BrowserHost().request({ method: "GET", address }, { onLoad: vi.fn(), onError: vi.fn(), onTimeout });
  calls[0]!.ontimeout();
  clock.advance(100);
  await new Promise((done) => setTimeout(done));
  expect([calls.length, onTimeout.mock.calls.length]).toEqual([1, 1]);
  // Nor does any of these ask for the same.
  const heads = fetch.mock.calls.map(([asked, { method, signal }]) => [method, asked, signal!.aborted]);
  expect(heads).toEqual(Array(6).fill(["HEAD", "https://login/", true]));
});

test("a mini-game's requests end as a page's do, which leaves the few at a time to others", async () => {
  const calls: { method: string; abort: Mock }[] = [];
  const request = ({ method }: { method: string }) => {
    const call = { method, abort: vi.fn(), onHeadersReceived: () => {} };
    calls.push(call);
    return call;
  };
  vi.stubGlobal("wx", { request });
  const page = await import("../../platform/minigame/page.ts");
  for (const name of ["fetch", "AbortController"] as const) vi.stubGlobal(name, page[name]);
  new HttpSource("https://cdn", () => Promise.reject()).load("resources", "config", () => {});
  for (const milliseconds of [8000, 100]) {
    clock.advance(milliseconds);
    await new Promise((done) => setTimeout(done));
  }
  expect(calls.map(({ method, abort }) => [method, abort.mock.calls.length])).toEqual([
    ["GET", 1],
    ...Array(6).fill(["HEAD", 1]),
    ["GET", 0],
  ]);
});
