// Follows the red dots as a player does: he taps where one is lit, and looks for the next in what has opened.
import { expect, test } from "vitest";
import { BMapMgr } from "../../../src/battle/world/BMapMgr.ts";
import { MapEnum } from "../../../src/battle/world/mapKinds.ts";
import type { Component } from "../../../src/engine/core/Component.ts";
import { director } from "../../../src/engine/core/Director.ts";
import type { Node } from "../../../src/engine/core/Node.ts";
import { Sprite } from "../../../src/engine/draw/Sprite.ts";
import { middleOf } from "../../../src/engine/testing.ts";
import { Toggle } from "../../../src/engine/widgets/Toggle.ts";
import { VirtualList } from "../../../src/engine/widgets/VirtualList.ts";
import { redMarks } from "../../../src/framework/mvc/redMarks.ts";
import { RedDef } from "../../../src/framework/redDots/RedDef.ts";
import { plugForTest } from "../../../src/framework/slots/testing.ts";
import { GameEvent, ProxyRewards, vemo } from "../../../src/game/kit.ts";
import { RedDotManager } from "../../../src/game/redDots/RedDotManager.ts";
import { wholeGame } from "../../testkit/wholeGame.ts";
import { REFUSAL } from "../../tour/randomTaps.ts";
import { isOnScreen, lineOf, nameOf, openWindows, shownIn, touchedAt, windowOf } from "../../tour/screen.ts";

/** What a dot asks for may take as many: a level each. */
const MOST_TAPS = 25;
/** Seconds: what is paid for has come by then, and the wheel has stopped. */
const DELIVERY = 6;
/** Of the main screen's dots, every eighth. `SWEEP=all` follows all that are lit anywhere. */
const SHARE = process.env.SWEEP === "all" ? 1 : 8;
/** The prizes of its draws and steps lie open on the window's first page. */
const withoutDots: readonly string[] = [RedDef.Red_LuckyGachapon_Icon];

const keys = new WeakMap<Node, string>();
const keyOf = (dot: Node): string => keys.get(dot) ?? "";
const isDot = (node: Node): boolean => /^badge(Number)?$/.test(node.getComponent(Sprite)?.spriteFrame?.name ?? "");

/** Those that a finger reaches. */
const dots = (): Node[] =>
  shownIn(director.scene).filter((node) => {
    if (!isDot(node) || !isOnScreen(middleOf(node))) return false;
    const touched = touchedAt(middleOf(node));
    return touched !== undefined && windowOf(touched) === windowOf(node);
  });

const isOn = (dot: Node, kind: typeof Toggle | typeof VirtualList): boolean =>
  lineOf(touchedAt(middleOf(dot))).some((node) => node.getComponent<Component>(kind));

const counts = (): string =>
  Object.values(RedDef)
    .map((key) => RedDotManager.instance.GetRedDotNum(key))
    .join();

test("a lit dot leads by taps to what it stands for, and goes out when that is done", async () => {
  const { bind } = redMarks;
  plugForTest(redMarks, {
    bind(node, key) {
      keys.set(node, key);
      return bind!(node, key);
    },
  });
  const { wait, visitor, player } = await wholeGame({ allow: [REFUSAL] });
  const goHome = async (): Promise<void> => {
    vemo.gui.clearUi();
    vemo.message.dispatchEvent(GameEvent.NavigationCloseAll);
    vemo.message.dispatchEvent(GameEvent.JumpToBox);
    await visitor.closePopUps();
  };
  const state = (): string =>
    `${openWindows().map(({ name }) => name)} ${dots().map(nameOf)} ${counts()} ${[...player.backpack.items]}`;

  const lost: string[] = [];
  const done = new Set<string>();

  /** Follows one way from there to its end, which counts as done. */
  const follow = async (start: string): Promise<void> => {
    await goHome();
    const known = new Set(dots());
    const way = [start];
    let at = dots().find((dot) => nameOf(dot) === start);
    for (let taps = 0; at?.isValid && dots().includes(at); taps++) {
      const before = state();
      const key = keyOf(at);
      const isTab = isOn(at, Toggle);
      // The chosen tab or row stays so, and its dot is about what shows beside it.
      const mayRest = isTab || isOn(at, VirtualList);
      await visitor.tapAt(middleOf(at));
      await wait(0.6);
      if (!BMapMgr.instance.IsMap(MapEnum.HANGUP)) break;
      if (state() === before && !mayRest) await wait(DELIVERY);
      const isIdle = state() === before;
      if (isIdle && !mayRest) lost.push(`${way.join(" > ")}: a tap does nothing`);
      ProxyRewards.Close();
      await wait(0.2);
      const fresh = dots().filter((dot) => !known.has(dot));
      const next = fresh.find((dot) => !done.has(`${start} ${nameOf(dot)}`));
      if (next) {
        known.add(next);
        way.push(nameOf(next));
        at = next;
        continue;
      }
      const isLit = RedDotManager.instance.GetRedDotNum(key) > 0;
      const sumsUp = (RedDotManager.instance.GetRedDot(key)?.ChildrenCount() ?? 0) > 0;
      if (isLit && sumsUp && !mayRest && fresh.length === 0 && way.length === 1 && !withoutDots.includes(key))
        lost.push(`${way.join(" > ")}: no dot shows in ${openWindows().at(-1)?.name}`);
      if (isIdle || isTab || sumsUp || fresh.length > 0) break;
      if (taps > MOST_TAPS) {
        lost.push(`${way.join(" > ")}: stays lit`);
        break;
      }
    }
    done.add(`${start} ${way.at(-1)}`);
  };

  await goHome();
  for (const start of dots()
    .map(nameOf)
    .filter((_, index) => index % SHARE === 0)) {
    for (let ways = 0; ways < 30 && !done.has(`${start} ${start}`); ways++) await follow(start);
  }
  expect(lost).toEqual([]);
}, 900_000);
