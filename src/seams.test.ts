/* Where the parts of the game meet: what one of them counts on, another one has to bring. */
import { readdirSync, readFileSync } from "node:fs";
import { expect, test } from "vitest";
import { served } from "../sandbox/server/game/serve.ts";
import { wholeGame } from "../sandbox/testkit/wholeGame.ts";
import { nodeNamed } from "../sandbox/tour/screen.ts";
import "./boot/Main.ts";
import type { Node } from "./engine/core/Node.ts";
import { RedDef } from "./framework/redDots/RedDef.ts";
import { allSlots } from "./framework/slots/slots.ts";
import { RedDotManager } from "./game/redDots/RedDotManager.ts";
import { Login_Verify_SubCMD } from "./net/commands/login.ts";
import { commands } from "./net/commands/names.ts";
import { GameNetManager } from "./net/connection/GameNetManager.ts";
import { NetRegisterManager, services } from "./net/services/NetRegisterManager.ts";

/** The code that players get, without its comments. */
const code = readdirSync(new URL(".", import.meta.url), { recursive: true, encoding: "utf8" })
  .filter((file) => /(?<!\.test|\.stops)\.ts$/.test(file) && !/^debug.(?!testers)/.test(file))
  .map((file) => readFileSync(new URL(file, import.meta.url), "utf8").replace(/^\s*(\/\/|\/?\*).*/gm, ""))
  .join("\n");
const found = (pattern: RegExp, text = code): string[] => [...text.matchAll(pattern)].map(([, first]) => first!);

const rows = Object.values(services).flat();

test("every slot is plugged in, unless it is declared empty for good", () => {
  expect([...allSlots()].filter(([, isFilled]) => !isFilled).map(([name]) => name)).toEqual([]);
});

test("every named command has its handler on the connection, and no handler displaces another", () => {
  const files = import.meta.glob<Record<string, { id: number }>>(["./net/commands/*.ts", "!**/*.test.ts"], {
    eager: true,
  });
  const named = Object.values(files).flatMap((file) => Object.entries(file).filter(([name]) => name.endsWith("CMD")));
  NetRegisterManager.instance.registerCmd();
  const node = GameNetManager.instance.tryCreate();
  const heard = rows.filter(({ id, hear }) => node.getNetListenersIndex(String(id), hear) === 0).map(({ id }) => id);
  expect(heard).toHaveLength(rows.length);
  expect(heard.length).toBeGreaterThanOrEqual(288);
  expect(named.filter(([, { id }]) => !heard.includes(id)).map(([name]) => name)).toEqual([]);
});

test("the sandbox serves every request that the client can send", () => {
  // A sender whose sub command is put in at run time, as the chat's are, stands for all that aren't merely reserved.
  const [senders, wholeMains] = [found(/\bC2S_(\d+_\d+)/g), found(/\bC2S_(\d+)_\$\{/g)];
  const sendable = commands.filter(
    ({ kind, id, main, sub, description }) =>
      kind === "request" &&
      (rows.some((row) => row.id === id) ||
        senders.includes(`${main}_${sub}`) ||
        (wholeMains.includes(String(main)) && !description.includes("预留"))),
  );
  expect(sendable.length).toBeGreaterThan(rows.length);
  // The session answers the login itself, before there is a player.
  expect(sendable.filter(({ id }) => !served.has(id)).map(({ label }) => label)).toEqual([Login_Verify_SubCMD.label]);
});

test("every event that somebody hears is raised by somebody", () => {
  const EVENT = /\b((?:(?:Game|Battle|QZBattle|Map|Net|UIModule|Language)Event|EventMessage)\.[A-Z]\w+)\b(?!\]\??:|")/g;
  // Raised on the spot, or entered in the record of a twin's or a director's own events, from which shared code raises it.
  const RAISING = /((?:dispatchEvent2?|raise|showFight)\(\s*[^,;]+|planChanged: \[.*|[\w\]](?::| =) \w+Event\.\w+)/g;
  const raised = new Set([
    ...found(EVENT, found(RAISING).join("\n")),
    ...found(/BattleEvent\[`\$\{family\}(\w+)`\]/g).flatMap((end) => [
      `BattleEvent.PVP${end}`,
      `BattleEvent.COPY${end}`,
    ]),
  ]);
  // Their windows listen, but nothing in the game has a reason to raise these.
  expect([...new Set(found(EVENT))].filter((event) => !raised.has(event)).sort()).toEqual([
    "BattleEvent.Plot_BlackScreen",
    "GameEvent.HotUpdatePercentUpdate",
    "GameEvent.HotUpdateTextUpdate",
    "GameEvent.LoadingCloseAgeTips",
  ]);
});

test("every red dot shows on the main screen", async () => {
  await wholeGame();
  const dots = RedDotManager.instance;
  const screens = [nodeNamed("MainView")!, nodeNamed("NavigationView")!];
  // Each node counts by itself: a dot on an entry that the veteran hasn't got just now is switched on all the same.
  const switchedOn = (nodes: readonly Node[]): number =>
    nodes.reduce((sum, node) => sum + Number(node.active && node.localOpacity > 0) + switchedOn(node.children), 0);
  const unseen = Object.values(RedDef).filter((key) => {
    if (dots.GetRedDot(key)!.ChildrenCount() > 0) return false;
    dots.Reset();
    const before = switchedOn(screens);
    dots.SetRedDotNum(key, 1);
    return switchedOn(screens) <= before;
  });
  // The main screen has no slot for the magic net, and the soul tower's daily reward lights only its own button.
  expect(unseen.filter((key) => !/^(Red_Test|MagicNet_)/.test(key))).toEqual([RedDef.Red_Soul_Copy_Daily_Reward]);
});
