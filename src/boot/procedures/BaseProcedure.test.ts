/*
 * Checks how procedures follow each other: the order of leaving and entering, the regular update,
 * the end of listeners, late answers and failures. A `Stage` gets its step as a function and opens
 * the protected `change` and `wait` to the tests. Their trace lines gather in `lines`, which
 * `taken` empties as it reads, so each check sees only what has been logged since the last one.
 */
import { beforeEach, expect, test, vi } from "vitest";
import { ManualClock, useClock } from "../../engine/base/clock.ts";
import { output } from "../../engine/base/console.ts";
import { vemo } from "../../framework/vemo.ts";
import { BaseProcedure } from "./BaseProcedure.ts";
import { ProcedureManager } from "./ProcedureManager.ts";

class Stage extends BaseProcedure {
  ticks = 0;
  heard = 0;
  constructor(
    readonly p_name: string,
    private readonly work: (stage: Stage) => void | Promise<void> = () => {},
  ) {
    super();
  }
  protected play(): void | Promise<void> {
    return this.work(this);
  }
  override update(): void {
    this.ticks++;
  }
  goTo(next: Stage): void {
    this.change(next);
  }
  until<T>(answer: Promise<T>): Promise<T> {
    return this.wait(answer);
  }
}

let clock: ManualClock;
const lines: string[] = [];
const taken = (): string => lines.splice(0).join(" ");
const manager = ProcedureManager.instance;

beforeEach(() => {
  clock = new ManualClock();
  useClock(clock);
  // The manager is shared by all tests, so what the previous one left running has to go, and its
  // log lines after it.
  manager.dispose();
  taken();
  vi.spyOn(vemo.log, "trace").mockImplementation((line) => void lines.push(String(line)));
  vi.spyOn(output, "error").mockImplementation(() => {});
  // `fail` asks this function for the next procedure, so a failure shows up in the log as
  // Start-error.
  BaseProcedure.errorRoad = () => new Stage("error");
});

test("a procedure that moves on while it is entered is left before its successor begins", () => {
  manager.change(new Stage("first"));
  // `play` runs inside `enter`, so the request for the third stage arrives while the manager is
  // still busy with the change to the second.
  manager.change(new Stage("second", (stage) => stage.goTo(new Stage("third"))));
  expect(taken()).toBe("Start-first End-first Start-second End-second Start-third");
  expect((manager.last_IProcedure as unknown as Stage).p_name).toBe("third");
});

test("the current procedure is updated twice a second, until there is none", () => {
  const [first, second] = [new Stage("first"), new Stage("second")];
  manager.change(first);
  // 1100 milliseconds hold two beats, at 500 and at 1000. The second after the change to null adds
  // none, and no timer is left pending.
  clock.advance(1100);
  manager.change(null);
  clock.advance(1000);
  expect([first.ticks, clock.pending, first.vaild]).toEqual([2, 0, false]);
  manager.change(second);
  taken();
  // Disposing writes no End line, yet it makes the procedure invalid and removes the timer.
  manager.dispose();
  expect([taken(), second.vaild, clock.pending]).toEqual(["", false, 0]);
});

test("what a procedure hears ends with it", () => {
  const stage = new Stage("listener", () => stage.on("Some.Event", () => stage.heard++));
  manager.change(stage);
  vemo.message.dispatchEvent("Some.Event");
  manager.change(null);
  vemo.message.dispatchEvent("Some.Event");
  expect(stage.heard).toBe(1);
});

test.each([
  ["moves on", false, "Start-asker End-asker Start-next"],
  ["does nothing once the procedure has been left", true, "Start-asker End-asker Start-other"],
])("a late answer %s", async (_name, isLeft, log) => {
  // Already resolved, but the code after an `await` runs only once the current synchronous code is
  // done. The change to the other stage therefore gets in first, and `wait` then never settles.
  const answer = Promise.resolve();
  manager.change(
    new Stage("asker", async (stage) => {
      await stage.until(answer);
      stage.goTo(new Stage("next"));
    }),
  );
  if (isLeft) manager.change(new Stage("other"));
  // By the time this callback runs, the pending promise reactions have been worked off.
  await new Promise(setImmediate);
  expect(taken()).toBe(log);
});

test.each([
  [
    "at once",
    () => {
      throw new Error("broken");
    },
  ],
  ["later", () => Promise.reject(new Error("broken"))],
])("a step that throws %s leads to the error road", async (_name, work) => {
  // The error thrown at once is caught by the `try` in `ifCurrent`, the rejected promise by the
  // `catch` attached there. Both reach `fail`, which leaves the broken stage.
  manager.change(new Stage("broken", work));
  await new Promise(setImmediate);
  expect(taken()).toBe("Start-broken End-broken Start-error");
});
