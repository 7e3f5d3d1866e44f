/*
 * Checks how HttpSource gets files over a line that loses them, with `fetch` stubbed and time in
 * the hands of a manual clock, so that long waits pass at once. The tests before the last two
 * start their loads through `ask`, which scripts answers by the order of requests, or `serve`,
 * which picks them by file name. They then call `pass`, which moves the clock and lets promises
 * settle, before looking at what came and what was asked for. The last two run the platforms' own
 * request code as well.
 */
import { afterEach, beforeEach, expect, type Mock, test, vi } from "vitest";
import { lineIsBack } from "../assets/Pauses.ts";
import { ManualClock, useClock } from "../base/clock.ts";
import { HttpSource } from "./HttpSource.ts";

let clock: ManualClock;
// Each test gets a clock of its own, so `clock.pending` counts only the timers that this test has
// left running.
beforeEach(() => useClock((clock = new ManualClock())));
afterEach(() => void vi.unstubAllGlobals());

/** Asks for a file of a server that answers one request after the other so; the answer is a list of one, once it is there. */
function ask(...answers: (() => Promise<Response>)[]) {
  // HEAD requests draw from the same list as the tries. Once it is used up, JSON comes with status
  // 200: `ask(noLine)` means one loss, then success.
  const fetch = vi.fn((_address: string, _how: RequestInit) => (answers.shift() ?? content)());
  vi.stubGlobal("fetch", fetch);
  const answer: unknown[] = [];
  new HttpSource("assets", () => Promise.reject()).load("resources", "config", (error, found) =>
    answer.push(error?.message ?? found?.kind),
  );
  const pass = async (milliseconds = 0): Promise<unknown[]> => {
    clock.advance(milliseconds);
    // A timer that fires only starts a chain of promises, from the request through the body to the
    // callback. Ten turns of the real event loop let it run out before anything is checked.
    for (let i = 0; i < 10; i++) await new Promise((done) => setTimeout(done));
    return answer;
  };
  return { fetch, pass };
}

/**
 * Makes a new Response at each call, because a body can be read only once.
 */
const reply =
  (type: string, status = 200) =>
  () =>
    Promise.resolve(new Response("{}", { status, headers: { "Content-Type": type } }));
const content = reply("application/json");
const noLine = (): Promise<Response> => Promise.reject(new TypeError("Failed to fetch"));
/**
 * Stays open even when its signal is aborted, so a try ends only if the code under test stops
 * waiting by itself.
 */
const silence = (): Promise<Response> => new Promise(() => {});
/**
 * Status and headers come at once, but the stream neither gives bytes nor closes, so reading the
 * body hangs.
 */
const standstill = async (): Promise<Response> => new Response(new ReadableStream());

// `Downloads` retries only 408, 429 and statuses from 500 up. A 404, or a web page with status
// 200, is therefore final: one request and no timer left.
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
  { lost: "to a server with too many guests", answer: reply("text/plain", 429), wait: 500 },
  { lost: "in silence", answer: silence, wait: 8000 },
  { lost: "when half of it had come", answer: standstill, wait: 8000 },
])("a file that was lost $lost is asked for again after $wait ms", async ({ answer, wait }) => {
  const { fetch, pass } = ask(answer);
  await pass();
  expect(await pass(wait - 1)).toEqual([]);
  expect(fetch).toHaveBeenCalledTimes(1);
  await pass(1);
  // After a silence, HEAD requests go out first and the second try follows within these 100 ms.
  // They aren't tries, so the count below leaves them out.
  expect(await pass(100)).toEqual(["json"]);
  const tries = fetch.mock.calls.filter(([, { method }]) => method !== "HEAD");
  expect(tries).toHaveLength(2);
  expect(tries[1]![1].signal!.aborted).toBe(false);
  expect(clock.pending).toBe(0);
});

test("after a silence the idle connections that a dead line has left are ended first", async () => {
  // One silence is for the file and six are for the HEAD requests; the eighth request finds the
  // list empty and gets JSON.
  const { fetch, pass } = ask(...Array<typeof silence>(7).fill(silence));
  await pass();
  await pass(8000);
  const [first, ...heads] = fetch.mock.calls.map(([, { method, signal }]) => ({ method, signal }));
  expect(first!.signal!.aborted).toBe(true);
  expect(heads.map(({ method, signal }) => [method, signal!.aborted])).toEqual(Array(6).fill(["HEAD", false]));
  expect(await pass(100)).toEqual(["json"]);
  // `heads` holds the signals themselves, so this sees what was aborted since the check above.
  expect(heads.every(({ signal }) => signal!.aborted)).toBe(true);
  expect(clock.pending).toBe(0);
});

test("it is asked for at once when the line is back, and the pauses begin anew", async () => {
  // The first request and four pauses make five. The return of the line cuts the fifth pause short
  // for the sixth request, and five full pauses, 500 to 8000 ms, lead to the eleventh, whose error
  // is passed on.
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

/** A server that answers by the file's name and whether it was asked for it before; and what it was asked for, in turn. */
function serve(answerTo: (name: string, isAgain: boolean) => Promise<Response>) {
  const asked: string[] = [];
  vi.stubGlobal("fetch", (address: string, { method }: RequestInit) => {
    const name = address.replace("assets/resources/", "");
    // Looked up before the name is added, so a file's first request counts as new.
    const isAgain = asked.includes(name);
    if (method !== "HEAD") asked.push(name);
    return answerTo(name, isAgain);
  });
  const source = new HttpSource("assets", () => Promise.reject());
  const [come, lost]: string[][] = [[], []];
  const load = (name: string): void =>
    source.load("resources", name, (error) => void (error ? lost! : come!).push(name));
  const pass = async (milliseconds = 0): Promise<void> => {
    clock.advance(milliseconds);
    for (let i = 0; i < 10; i++) await new Promise((done) => setTimeout(done));
  };
  return { source, asked, come: come!, lost: lost!, load, pass };
}

const late = (milliseconds: number) => () =>
  new Promise<Response>((resolve) => clock.after(milliseconds, () => content().then(resolve)));

// All three fall silent at 8000 ms, and by 8100 only "a" is asked for again. On the slow server,
// "b" and "c" still come at 9000 from their first requests, and the second answer for "a" is due
// at 17,100. On the dead line, the new "a" answers at 8150, which shows that the others are lost:
// they are asked for by 8250 and come by 8300.
test.each([
  { way: "the server is slow", first: late(9000), again: late(9000), passed: [900, 8100], asked: "abca" },
  { way: "the line has died", first: silence, again: late(50), passed: [50, 100, 50], asked: "abcabc" },
])("of files that fall silent together only one is asked for again until it's clear that $way", async (row) => {
  const { load, come, asked, pass } = serve((_name, isAgain) => (isAgain ? row.again() : row.first()));
  for (const name of "abc") load(name);
  await pass(8000);
  await pass(100);
  expect(asked.join("")).toBe("abca");
  for (const milliseconds of row.passed) await pass(milliseconds);
  expect(come.sort().join("")).toBe("abc");
  expect(asked.join("")).toBe(row.asked);
  expect(clock.pending).toBe(0);
});

test("a file that fell silent a moment after another one is asked for again as soon, also when the other has come by then", async () => {
  const { load, come, asked, pass } = serve((_name, isAgain) => (isAgain ? content() : silence()));
  load("a");
  await pass(1000);
  load("b");
  for (const milliseconds of [7000, 100]) await pass(milliseconds);
  expect(come).toEqual(["a"]);
  // "b" began at 1000 ms, so its silence ends at 9000 and its second try follows by 9100, though
  // "a" came at 8100.
  for (const milliseconds of [900, 100]) await pass(milliseconds);
  expect(come).toEqual(["a", "b"]);
  expect(asked.join("")).toBe("abab");
});

test("a file that can't be had gets all tries once, and then a single one, until the line is back", async () => {
  const { load, lost, asked, pass } = serve((name) => (name === "blocked" ? noLine() : content()));
  // A file that has come gives the line a `lastFile`. A failure is remembered only when the server
  // proves well.
  load("another");
  const tries = async (): Promise<number> => {
    const before = asked.length;
    load("blocked");
    for (const milliseconds of [0, 500, 1000, 2000, 4000, 8000]) await pass(milliseconds);
    return asked.length - before;
  };
  expect(await tries()).toBe(6);
  // Lets the first rest run out. Before that, `get` would hand back the old failure without any
  // request.
  await pass(2000);
  expect(await tries()).toBe(1);
  expect(lost).toEqual(["blocked", "blocked"]);
  lineIsBack();
  expect(await tries()).toBe(6);
});

test("while the whole server is away, each file keeps all its tries", async () => {
  let isAway = false;
  const { load, asked, pass } = serve(() => (isAway ? noLine() : content()));
  load("a");
  await pass();
  // From here HEAD requests fail too, so the line doesn't count as well and no failure is noted:
  // "b" gets six tries each time.
  isAway = true;
  for (const name of ["b", "b"]) {
    load(name);
    for (const milliseconds of [0, 500, 1000, 2000, 4000, 8000]) await pass(milliseconds);
  }
  expect(asked.join("")).toBe(`a${"b".repeat(12)}`);
});

test("where nothing lies, the server is asked ever more rarely", async () => {
  const { load, lost, asked, pass } = serve(reply("text/plain", 404));
  for (let seconds = 0; seconds < 180; seconds += 3) {
    load("missing");
    await pass(3000);
  }
  // Every load is answered, mostly with the remembered 404. Rests of 2, 4, 8, 16, 32 and then 60
  // seconds leave room for about seven requests in these 180 seconds.
  expect(lost).toHaveLength(60);
  expect(asked.length).toBeLessThan(9);
});

test("after its first try a pack may be done without, and still bring what is waited for", async () => {
  const pack = new Response('[["uiprefab/Login","application/json",2]]\n{}');
  const { source, load, come, pass } = serve((name, isAgain) => {
    if (name === "packs/login" && isAgain) return Promise.resolve(pack);
    return name === "packs/login" ? noLine() : silence();
  });
  const onLoss = vi.fn();
  source.loadPack("resources", "packs/login", () => {}, onLoss);
  await pass();
  expect(onLoss).toHaveBeenCalledTimes(1);
  // A request for this file itself would stay silent, so it can only come out of the pack, whose
  // second try is due after 500 ms.
  load("uiprefab/Login");
  await pass(500);
  expect(come).toEqual(["uiprefab/Login"]);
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
  // Imported only now, so that whatever the module reads from the stubbed globals is in place.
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
  // The HEAD requests go to the server's root, not to the address with its one-time code, and are
  // aborted after 100 ms.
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
  // Both must come from the same page module, so that aborting a signal reaches the `abort` of the
  // mini-game's request.
  for (const name of ["fetch", "AbortController"] as const) vi.stubGlobal(name, page[name]);
  new HttpSource("https://cdn", () => Promise.reject()).load("resources", "config", () => {});
  for (const milliseconds of [8000, 100]) {
    // The clock moves before any promise can settle, so the first request and its timer have to
    // start within `load` itself.
    clock.advance(milliseconds);
    await new Promise((done) => setTimeout(done));
  }
  expect(calls.map(({ method, abort }) => [method, abort.mock.calls.length])).toEqual([
    ["GET", 1],
    ...Array(6).fill(["HEAD", 1]),
    ["GET", 0],
  ]);
});
