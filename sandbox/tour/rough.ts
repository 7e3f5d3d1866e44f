/** A stop under rough hands: random taps, then more of them on a failing line, then a logout. */
import type { Vec2 } from "../../src/engine/base/math.ts";
import { director } from "../../src/engine/core/Director.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { view } from "../../src/engine/core/view.ts";
import { RichText } from "../../src/engine/text/RichText.ts";
import { BlockInputEvents } from "../../src/engine/widgets/BlockInputEvents.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import { GameEvent } from "../../src/framework/events/GameEvent.ts";
import { type Generator, seeded } from "../../src/framework/random/RandomManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import { Login_Verify_SubCMD } from "../../src/net/commands/login.ts";
import { ErrorCode } from "../server/game/errorCodes.ts";
import type { Fault } from "../server/game/Faults.ts";
import { isTownsmanId } from "../server/town/townsfolk.ts";
import { held } from "../testkit/framework.ts";
import { untilLogin } from "./launch.ts";
import { failureOf, type Outing } from "./Outing.ts";
import { lineOf, nameOf, openWindows, shownIn, spotOf, touchedAt, windowOf } from "./screen.ts";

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
/** In what is typed and in the townsfolk's names. A rich text that holds it as it is takes players' words for markup. */
const TAG = "<x>";
const TYPED = ["", "7", "Snail", `${TAG}蜗牛`, "9".repeat(40)];
const VERIFICATION = `${Login_Verify_SubCMD.main}-${Login_Verify_SubCMD.sub}`;

/** What the client rightly logs of a server that fails. A lost connection may find a fight decided, and too late to pause. */
const LINES_OF_FAULTS = [/^Answer \d+-\d+ of the server can't be read/, /错误码\[?\d+/, /已有战斗结果.*无法暂停/];
/** The random taps ask for what a player may not have or do; the server's refusal is logged with its code. */
const REFUSAL = new RegExp(`错误码\\[?(?!${ErrorCode.failed}\\b)\\d+`);
/** So is a skill that is tapped between two fights, while it cools down, or beside a townsman who hears the tap and lacks it. */
const UNTIMELY = /不允许放技能|无可用目标|正在冷却技能|\[2\d{10}\]不存在技能/;
/** After this tap the client logs in again by itself, and no login window waits. */
const CHANGE_OF_SERVER = "SelectServerView/BtnRestart";
/** Models and managers stay from login to login, and may go on listening, once; windows may not. */
const LASTING = /^listener: \w+(?:Model|Mgr|Manager) /;

export async function roughUp(outing: Outing, faults: readonly FaultName[]): Promise<string[]> {
  const { stop, visitor, stage, complaints } = outing;
  const random = seeded([...`${stop.name}${faults}`].reduce((seed, sign) => (seed * 31 + sign.codePointAt(0)!) | 0, 0));
  const taps: string[] = [];
  const hasLeft = (): boolean =>
    stage.host.calls.some((call) => call === "exit" || call === "restart") || taps.includes(CHANGE_OF_SERVER);
  let atLogin: string[] = [];

  const tapAround = async (count: number): Promise<void> => {
    for (let left = count; left > 0 && !hasLeft(); left--) {
      for (const node of shownIn(director.scene).filter(obeysTag)) complaints.add(`${nameOf(node)} ${UNESCAPED}`);
      await tapSomething(outing, random, taps);
    }
  };
  tagTownsfolk(outing);
  const findings = await outing.judge(async () => {
    if (!stop.page) {
      await untilLogin(visitor);
      atLogin = held();
    }
    await outing.arrive();
    const tookInput = takesInput();
    const onTheWay = complaints.take();
    await tapAround(CALM_TAPS);
    const heal = trouble(outing, () => (random() < 0.6 ? FAULTS[pick(faults, random)] : undefined));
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

const UNESCAPED = "takes a player's words for markup: they need escapeRichText";
const obeysTag = (node: Node): boolean => node.getComponent(RichText)?.string.includes(TAG) ?? false;

function tagTownsfolk({ stage }: Outing): void {
  const { players } = stage.server;
  const { add } = players;
  players.add = (role, state) =>
    add.call(players, isTownsmanId(role.id) ? { ...role, name: TAG + role.name } : role, state);
}

/** Each of the others takes one equal line away. */
function without(lines: readonly string[], others: readonly string[]): string[] {
  const left = [...others];
  return lines.filter((line) => !left.includes(line) || !left.splice(left.indexOf(line), 1));
}

const pick = <T>(list: readonly T[], random: Generator): T => list[Math.floor(random() * list.length)]!;

/** Mostly what a player would aim at, and that mostly without leaving the window. */
async function tapSomething({ visitor, stop }: Outing, random: Generator, taps: string[]): Promise<void> {
  const all = listeners().filter((node) => !isTestersDoor(node));
  const staying = all.filter((node) => windowOf(node)?.name !== stop.window || !closes(nameOf(node)));
  const aimed = anySpot(random() < 0.85 ? staying : all, random);
  const { width, height } = view.designSize;
  const anywhere: Vec2 = { x: random() * width, y: random() * height };
  const spot = aimed && random() < 0.95 ? aimed : anywhere;
  const touched = touchedAt(spot);
  if (isTestersDoor(touched)) return;
  taps.push(touched ? nameOf(touched) : "nothing");
  await visitor.tapAt(spot, random() < 0.25);
  const box = touched?.isValid && touched.getComponent(EditBox);
  if (box) {
    box.type(pick(TYPED, random));
    box.blur();
  }
  if (random() < 0.5) await visitor.wait(0.3);
}

/** The debug menu is there to break the game, for the rest of the run. The testers' windows have stops of their own. */
const isTestersDoor = (node: Node | undefined): boolean =>
  lineOf(node).some(({ name }) => /^EasyDebug$|@(?:gm|debug|battleTool)Btn$/.test(name));

const closes = (name: string): boolean => /(?:close|mask|block|back|return)\w*$/i.test(name);

const listeners = (): Node[] =>
  shownIn(director.scene).filter(
    (node) => node.getComponent(Button) || (node.hasListener("touch-end") && !node.getComponent(BlockInputEvents)),
  );

/** Of one of the nodes that a finger reaches. Finding that out is dear, so they are tried one by one. */
function anySpot(nodes: Node[], random: Generator): Vec2 | undefined {
  while (nodes.length > 0) {
    const spot = spotOf(nodes.splice(Math.floor(random() * nodes.length), 1)[0]!);
    if (spot) return spot;
  }
}

const takesInput = (): boolean => listeners().findLast(spotOf) !== undefined;

function blocker(): string {
  const node = touchedAt({ x: view.designSize.width / 2, y: view.designSize.height / 2 });
  return node ? nameOf(node) : "nothing that shows";
}

/** Lets the game server's answers meet faults, until the answer is called. Whoever connects again is let in. */
function trouble({ stage }: Outing, next: () => Fault | undefined): () => void {
  const { faults } = stage.server;
  const { take } = faults;
  faults.take = (request) => (/^\d/.test(request) && request !== VERIFICATION && next()) || take.call(faults, request);
  return () => {
    faults.take = take;
  };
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
