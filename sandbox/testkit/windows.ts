import { afterEach, expect } from "vitest";
import { endGame } from "../../src/boot/endGame.ts";
import "../../src/boot/login/index.ts";
import { askForMore, feedModels } from "../../src/boot/playerInfo.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import "../../src/engine/index.ts";
import { touches } from "../../src/engine/input/touches.ts";
import { middleOf, seen, tap as touch } from "../../src/engine/testing.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { AudioManager } from "../../src/framework/audio/AudioManager.ts";
import "../../src/framework/components.ts";
import "../../src/framework/dialogs/index.ts";
import { ModelManager } from "../../src/framework/models/ModelManager.ts";
import { LOGIN_MODELS, OTHER_MODELS } from "../../src/framework/models/modelNames.ts";
import type { UIController } from "../../src/framework/mvc/UIController.ts";
import { persistNode } from "../../src/framework/persist.ts";
import { GameManager } from "../../src/framework/start/GameManager.ts";
import { vemo } from "../../src/framework/vemo.ts";
import type { ProxyBase } from "../../src/framework/window/proxyOf.ts";
import { UIModuleManager } from "../../src/framework/window/UIModuleManager.ts";
import { ActivityManager } from "../../src/game/activities/ActivityManager.ts";
import { FunctionManager } from "../../src/game/gate/FunctionManager.ts";
import type { Command, Place, Request } from "../../src/net/commands/command.ts";
import { commands } from "../../src/net/commands/names.ts";
import { MyExternalMessage } from "../../src/net/messages/envelope.ts";
import type { TypeOf } from "../../src/net/schema/message.ts";
import { contentOf, folderOf } from "../content.ts";
import type { Player, PlayerPart, Role } from "../server/game/Player.ts";
import { AT_THE_TILL, grantQuietly, item, SECOND } from "../server/index.ts";
import { featuresAt, useFeatures } from "./features.ts";
import { held, leftSince, live, pass } from "./framework.ts";
import { enter, type PlayedStage, startServer } from "./player.ts";
import { useWorldTables } from "./tables.ts";

/*
 * For tests of windows, which read like somebody playing:
 *
 *   const player = { mails: { list: [letter] } };
 *   await openWindow(ProxyMail, { player });
 *   tap("receiveAllBtn");
 *   expect([sent(), text("titleLabel")]).toEqual([[Mail_MailReceiveAll_CMD.label], "..."]);
 *
 * After each test all windows are closed, and the test fails when one of them has left something running, or
 * when anything complained that the test didn't announce with `expectComplaint`.
 */

export { expectComplaint } from "./noComplaints.ts";

await useFeatures(...featuresAt(expect.getState().testPath ?? ""));

/** Parts of the player as the server keeps them: `{ role: { level: 30 }, mails: { list: [] } }`. */
export type PlayerState = {
  readonly [K in keyof Player as Player[K] extends PlayerPart | Role ? K : never]?: Partial<Player[K]>;
};

let stage: PlayedStage | undefined;
let heldBefore: readonly string[] = [];
let looked = 0;
let mayLast: RegExp | undefined;

function playing(): PlayedStage {
  if (!stage) throw new Error("Nobody plays: open a window first");
  return stage;
}

/** Puts a player into the game, with the sandbox's whole world, and no window open. The server's side is the answer. */
export async function enterGame(state: PlayerState = {}): Promise<Player> {
  stage = startServer();
  stage.assets.fallback = contentOf;
  stage.assets.list = (_bundle, folder, done) => done(undefined, folderOf(folder));
  vemo.audio = persistNode("Sounds").addComponent(AudioManager);
  vemo.audio.load();
  GameManager.instance.setup();
  await useWorldTables();

  // A model that is made only now would bring its listeners while the window is open.
  for (const name of [...LOGIN_MODELS, ...OTHER_MODELS]) ModelManager.instance.take(name);
  ModelManager.instance.Setup();
  FunctionManager.instance.Setup();
  ActivityManager.instance.Setup();
  const player = enter(stage);
  for (const [part, fields] of Object.entries(state)) Object.assign(player[part as keyof PlayerState], fields);
  ModelManager.instance.LoginModel.onPlayerInfoReq((info) => {
    vemo.storage.setUser(`${player.role.serverId}_${player.role.id}`);
    feedModels(info);
    askForMore();
  });
  await step(1);
  heldBefore = held();
  sent();
  return player;
}

interface OpenOptions {
  player?: PlayerState;
  /** What a model may rightly go on with when the window has closed, such as a countdown: "timer: ArenaSeason". */
  outlasting?: RegExp;
}

/** Opens a window and lets it come to rest. The first one of a test puts the player into the game. */
export async function openWindow<C extends UIController>(
  proxy: ProxyBase<C>,
  { player, outlasting }: OpenOptions = {},
): Promise<C> {
  mayLast = outlasting;
  if (!stage) await enterGame(player);
  let opened: C | undefined;
  void proxy.OpenAsync((controller) => {
    opened = controller;
  });
  await step(0.6);
  if (!opened) throw new Error(`${proxy.PATH} doesn't open`);
  return opened;
}

/** Spoils the server's answers: `faults().next("6-2", { status })`. */
export const faults = () => playing().server.faults;

/** Lets time go by, frame by frame, with everything that was promised by then. */
export const step = (seconds = 0.1): Promise<void> => live(playing(), seconds);

/** Lets come what was just paid for. */
export const delivery = (): Promise<void> => step(AT_THE_TILL / SECOND + 0.5);

/**
 * Taps what a player sees under the name of a node or of a view's field; in a list, the index is the row. What lies above
 * gets the touch, as it would from a finger. The server has answered when this returns.
 */
export function tap(name: string, index = 0): void {
  touch(shown(name, index));
  pass(playing(), 0.3);
}

/** Puts items into the backpack without a pop-up, and waits until the client knows. */
export async function give(player: Player, itemId: number, count: number): Promise<void> {
  grantQuietly(player, [item(itemId, count)], 0);
  await step();
}

/** Taps one after the other, each time waiting for the answer and for a window to open or close. */
export async function press(...names: string[]): Promise<void> {
  for (const name of names) await pressAt(name, 0);
}

export async function pressAt(name: string, index: number): Promise<void> {
  tap(name, index);
  await step(0.6);
}

/** Taps near the screen's lower left corner, beside any panel. */
export function tapBeside(): void {
  const { x, y } = middleOf(vemo.gui.root);
  touches.start(0, x - 350, y - 630);
  touches.end(0, x - 350, y - 630);
  pass(playing(), 0.3);
}

/** The text that stands there. */
export function text(name: string, index = 0): string {
  const label = shown(name, index).getComponentInChildren(Label);
  if (!label) throw new Error(`${name} has no text`);
  return label.string;
}

export const isShown = (name: string, index = 0): boolean => seen(name, index) !== undefined;

/** What the client has sent since the last look: the labels of the commands, or the bodies of one of them. */
export function sent(): string[];
export function sent<R extends Request & Place>(command: R): BodyOf<R>[];
export function sent(command?: Command): unknown[] {
  const all = playing().host.sent.map((bytes) => MyExternalMessage.decode(bytes));
  const fresh = all.slice(looked).filter(({ cmdMerge }) => cmdMerge);
  looked = all.length;
  if (!command) return fresh.map(({ cmdMerge }) => commands.find(({ id }) => id === cmdMerge)?.label);
  const body = command.kind === "request" ? command.body : null;
  return fresh
    .filter(({ cmdMerge }) => cmdMerge === command.id)
    .map(({ dataContent }) => body?.decode(dataContent ?? new Uint8Array()));
}
type BodyOf<R extends Request> = R["body"] extends null ? undefined : TypeOf<NonNullable<R["body"]>>;

/** No window's: any reward may bring the level at which an activity opens. */
const ACTIVITY_ALARM = /^timer: Activity_(Open|Close)_/;

/** Closes all windows and tells what they have left behind. */
export async function closeWindows(): Promise<string[]> {
  UIModuleManager.Dispose();
  vemo.gui.clear(true);
  // What ends by itself may do so: pauses between requests, returns to the pools.
  await step(1);
  return leftSince(heldBefore).filter((line) => !ACTIVITY_ALARM.test(line) && !mayLast?.test(line));
}

afterEach(async () => {
  if (!stage) return;
  const left = await closeWindows();
  endGame();
  stage = undefined;
  looked = 0;
  if (left.length > 0) throw new Error(`The closed windows have left behind:\n${left.join("\n")}`);
});

function shown(name: string, index: number): Node {
  const node = seen(name, index);
  if (!node) throw new Error(`Nobody sees ${name}${index > 0 ? ` ${index}` : ""}`);
  return node;
}
