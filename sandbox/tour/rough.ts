/** A stop under rough hands: random taps, then more of them on a failing line, then a logout. */
import type { Vec2 } from "../../src/engine/base/math.ts";
import { director } from "../../src/engine/core/Director.ts";
import { GameEvent } from "../../src/framework/events/GameEvent.ts";
import { type Generator, seeded } from "../../src/framework/random/RandomManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { ErrorCode } from "../server/game/errorCodes.ts";
import type { Fault } from "../server/game/Faults.ts";
import { held, without } from "../testkit/framework.ts";
import { inNode } from "./inNode.ts";
import { untilLogin } from "./launch.ts";
import { failureOf, Outing } from "./Outing.ts";
import {
  anySpot,
  blocker,
  closes,
  hasEnded,
  obeyedTags,
  pick,
  RandomFinger,
  REFUSAL,
  TOO_LATE_TO_PAUSE,
  tagTownsfolk,
  takesInput,
  targets,
  trouble,
  UNTIMELY,
} from "./randomTaps.ts";
import { nameOf, openWindows, shownIn, windowOf } from "./screen.ts";
import { startingWorld } from "./startingWorld.ts";
import type { Stop } from "./stop.ts";

export const FAULTS = {
  error: { status: ErrorCode.failed },
  broken: { broken: true },
  drop: { drop: true },
} satisfies Record<string, Fault>;
export type FaultName = keyof typeof FAULTS;

const CALM_TAPS = 10;
const TROUBLED_TAPS = 14;
/** Seconds in which the client has connected again and taken its blockers away. */
const RECOVERY = 30;

/** What the client rightly logs of a server that fails. */
const LINES_OF_FAULTS = [/^Answer \d+-\d+ of the server can't be read/, /错误码\[?\d+/, TOO_LATE_TO_PAUSE];
/** After this tap the client logs in again by itself, and no login window waits. */
const CHANGE_OF_SERVER = "SelectServerView/BtnRestart";
/** Models and managers stay from login to login, and may go on listening, once; windows may not. */
const LASTING = /^listener: \w+(?:Model|Mgr|Manager) /;

/** One that roughs up the stop, where the townsfolk's names would act as markup. */
export const roughOuting = (stop: Stop): Outing =>
  new Outing({ ...stop, world: startingWorld(stop, tagTownsfolk) }, "en", inNode);

export async function roughUp(outing: Outing, faults: readonly FaultName[]): Promise<string[]> {
  const { stop, visitor, stage, complaints } = outing;
  const random = seeded([...`${stop.name}${faults}`].reduce((seed, sign) => (seed * 31 + sign.codePointAt(0)!) | 0, 0));
  const finger = new RandomFinger(visitor, random);
  const { taps } = finger;
  const hasLeft = (): boolean => hasEnded(stage.host) || taps.includes(CHANGE_OF_SERVER);
  let atLogin: string[] = [];

  const tapAround = async (count: number): Promise<void> => {
    for (let left = count; left > 0 && !hasLeft(); left--) {
      for (const finding of obeyedTags(shownIn(director.scene))) complaints.add(finding);
      await finger.tap(aim(stop.window, random));
    }
  };
  tagTownsfolk(stage.server);
  const findings = await outing.judge(async () => {
    if (!stop.page) {
      await untilLogin(visitor);
      atLogin = held();
    }
    await outing.arrive();
    const tookInput = takesInput();
    const onTheWay = complaints.take();
    await tapAround(CALM_TAPS);
    const heal = trouble(stage.server, () => (random() < 0.6 ? FAULTS[pick(faults, random)] : undefined));
    const calm = [...onTheWay, ...complaints.take().filter((line) => !REFUSAL.test(line) && !UNTIMELY.test(line))];
    complaints.allow(...LINES_OF_FAULTS, UNTIMELY);
    await tapAround(TROUBLED_TAPS).finally(heal);
    if (hasLeft() || stop.page) return calm;
    const recovers = visitor.until(() => !tookInput || takesInput(), RECOVERY);
    if (await recovers.catch(() => true)) return [...calm, `Input stays blocked by ${blocker()}`];
    return [...calm, ...(await leftByLogout(outing, atLogin).catch((error) => [`At the logout: ${failureOf(error)}`]))];
  });
  return findings.length > 0 && taps.length > 0 ? [...findings, `The random taps were: ${taps.join(", ")}`] : findings;
}

/** Mostly what a player would aim at, and that mostly without leaving the window. */
function aim(window: string, random: Generator): Vec2 | undefined {
  const all = targets();
  const staying = all.filter((node) => windowOf(node)?.name !== window || !closes(nameOf(node)));
  return anySpot(random() < 0.85 ? staying : all, random);
}

async function leftByLogout({ visitor }: Outing, atLogin: readonly string[]): Promise<string[]> {
  vemo.message.dispatchEvent(GameEvent.LogoutSuccess);
  await visitor.answered();
  await untilLogin(visitor);
  // What ends by itself may do so, such as a toast.
  const left = (): string[] => {
    const more = without(held(), [
      ...atLogin,
      ...new Set(without(held(), atLogin).filter((line) => LASTING.test(line))),
    ]);
    const windows = openWindows().filter(({ name }) => name !== "LoginView");
    return [...more, ...windows.map(({ name }) => `window: ${name}`)];
  };
  await visitor.until(() => left().length === 0, 5).catch(() => {});
  return [
    ...left().map((line) => `Left after the logout: ${line}`),
    ...(takesInput() ? [] : ["The login takes no tap"]),
  ];
}
