/** A bad line: each file fails when it is first asked for, and then all is well. What shows in the end has to be whole. */
import { assetManager } from "../../src/engine/assets/AssetManager.ts";
import { clock } from "../../src/engine/base/clock.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { textOf } from "../monkey/portrait.ts";
import type { Fault } from "../server/game/Faults.ts";
import { without } from "../testkit/framework.ts";
import { failureOf } from "../tour/Outing.ts";
import { nameOf, pathIn, shownIn, windowOf } from "../tour/screen.ts";
import type { Step, Stop, Visit } from "../tour/stop.ts";
import { FileLine, playOver } from "./FileLine.ts";
import { fitting, LOST_FILES } from "./fates.ts";
import { FLEETING, isMeant } from "./meant.ts";
import type { Finding } from "./trial.ts";
import { isWayIn, leave } from "./Way.ts";

/** What shows at the stop, and what shows there once its windows were closed and opened again. */
type Looks = readonly [first: readonly string[], again: readonly string[]];

/** Seconds for a window, with all that it asks for once it shows. */
const SETTLING = 2;
/** Of what only came in the way at first. */
const MISSED = 2;
/** Milliseconds of silence. What loads one by one would else take minutes. */
const SILENCE = 20_000;
/** As long as a client with lost files needs more. */
const DELAY = 4;

/**
 * Of a stop on the main screen itself, all files of the way in get lost; of the others, those since then. What comes and goes by
 * itself is told from the rest by a second look on a good line, some seconds later.
 */
export async function loseFiles(stop: Stop, word = ""): Promise<Finding[]> {
  const fates = fitting(LOST_FILES, word);
  // A fight looks otherwise each time.
  if (fates.length === 0 || (stop.battle && !isWayIn(stop)) || FLEETING.test(stop.window)) return [];
  const usual = [await looksAt(stop), await looksAt(stop, undefined, DELAY)];
  const failure = usual.find((looks) => typeof looks === "string");
  if (failure) return [{ fate: "a good line", differences: [failure] }];
  const [now, later] = usual as [Looks, Looks];
  const lasting = now.map((lines, time) => without(lines, without(lines, later[time]!)));
  const findings: Finding[] = [];
  for (const [fate, fault] of fates) {
    const looks = await looksAt(stop, fault);
    const differences =
      typeof looks === "string"
        ? [looks]
        : TIMES.flatMap((time, index) => without(lasting[index]!, looks[index]!).map((line) => `${time}${line}`));
    if (differences.length > 0) findings.push({ fate, differences });
  }
  return findings;
}

const TIMES = ["missing: ", "missing the second time: "];

async function looksAt(stop: Stop, fault?: Fault, delay = 0): Promise<Looks | string> {
  const line = new FileLine();
  const asked = new Set<string>();
  let since = isWayIn(stop) ? 0 : Number.POSITIVE_INFINITY;
  line.onRequest = (path) => {
    const passed = clock.now() - since;
    if (passed < 0 || asked.has(path) || (fault?.silent && passed > SILENCE)) return undefined;
    asked.add(path);
    return fault;
  };
  let visit: Visit | undefined;
  const begin = async (begun: Visit): Promise<void> => {
    visit = begun;
    if (!isWayIn(stop)) since = clock.now();
    await begun.wait(delay);
  };
  const outing = playOver(line, { ...stop, way: [begin, ...(stop.way ?? [])] });
  const { visitor } = outing;
  const look = async (): Promise<string[]> => {
    for (let times = 0; times < 2; times++) {
      await visitor.wait(SETTLING);
      await visitor.until(() => !assetManager.loading);
    }
    return shownIn(director.scene).flatMap(lookOf);
  };
  try {
    await outing.arrive();
    const first = await look();
    leave();
    await visitor.closePopUps();
    for (const step of stop.way ?? []) await goAgain(step, visit!);
    // The guide has been sent away, and comes back when it likes.
    return [first, (await look()).filter((seen) => !seen.startsWith("GuideView"))];
  } catch (error) {
    return failureOf(error);
  } finally {
    outing.end();
    line.close();
  }
}

async function goAgain(step: Step, visit: Visit): Promise<void> {
  try {
    if (typeof step === "string") await visit.until(step, MISSED);
    await (typeof step === "string" ? visit.tap(step) : step(visit));
  } catch {
    // It was for what only came at first.
  }
}

/** Of the fight, which goes on, only what stays: the place and the party. */
const STAYS = /^(?:scene|actor\/(?!monster|sequence)|uiimage)\//;
const NUMBER = /\d[\d.,:]*[KMB]?/g;

function lookOf(node: Node): string | [] {
  const picture = pathIn(node);
  const name = windowOf(node) ? nameOf(node) : "the fight";
  if (isMeant(name) || (name === "the fight" && !STAYS.test(picture ?? ""))) return [];
  return `${name} = ${picture ?? textOf(node) ?? "shows"}`.replace(NUMBER, "#");
}
