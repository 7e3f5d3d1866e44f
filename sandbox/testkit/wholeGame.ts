/*
 * The whole game without a screen, for journeys that cross several windows. It begins as a stop of the tour does, with the
 * same options:
 *
 *   const { tap, until, player } = await wholeGame({ account: "newcomer", popUps: true });
 */
import { expect, onTestFinished, vi } from "vitest";
import "../../src/battle/standStill.stops.ts";
import { output } from "../../src/engine/base/console.ts";
import { Label } from "../../src/engine/text/Label.ts";
import "../../src/features/index.ts";
import "../../src/debug/testers/index.ts";
import { inNode } from "../tour/inNode.ts";
import "../features/index.ts";
import { VETERAN } from "../server/index.ts";
import { Outing } from "../tour/Outing.ts";
import { nodeNamed } from "../tour/screen.ts";
import type { StopOptions } from "../tour/stop.ts";

vi.setConfig({ testTimeout: 60_000 });

/** A complaint that the options don't allow fails the test. */
export async function wholeGame(options: StopOptions = {}) {
  vi.spyOn(output, "log").mockImplementation(() => {});
  const outing = new Outing({ name: "MainView", window: "MainView", ...options }, "cn", inNode);
  onTestFinished(async () => {
    const complaints = await outing.judge(async () => []);
    outing.end();
    expect(complaints).toEqual([]);
  });
  await outing.arrive();
  const { visitor, stage } = outing;
  const { tap, drag, wait, until } = visitor;
  const player = stage.server.prepare(options.account ?? VETERAN);
  /** The connection breaks, and the client hears nothing of the change. Goes on when it is back and has caught up. */
  const cutOff = async <Result>(change: () => Result): Promise<Result> => {
    stage.server.drop();
    const result = player.town.change(change);
    await wait(5);
    return result;
  };
  return { tap, drag, wait, until, cutOff, visitor, stage, player };
}

export const shows = (name: string): boolean => nodeNamed(name) !== undefined;
export const text = (name: string): string | undefined => nodeNamed(name)?.getComponentInChildren(Label)?.string;
