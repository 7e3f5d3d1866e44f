/*
 * Checks that a player who starts a fight on a bad line gets into it and pays exactly once. Each
 * entry of `starts` names the way to a button, the request that it sends and the price. The test
 * walks there, notes what has been spent, lays a fault on the request and taps. It then waits for
 * the fight to show, and a little longer, before it counts again.
 */
import { expect, test } from "vitest";
import type { Fault } from "../../sandbox/server/game/Faults.ts";
import type { Player } from "../../sandbox/server/index.ts";
import { shows, wholeGame } from "../../sandbox/testkit/wholeGame.ts";
import { toCopyPage, toCopyTab } from "../../sandbox/tour/copies.ts";
import type { Step } from "../../sandbox/tour/stop.ts";
import { GeneralItemId as Id } from "../config/enums.ts";
import { CopyTypeEnum as Copy } from "../config/openEnums.ts";
import { Arena_Challenge_CMD, ladderArenaCommands } from "../net/commands/arena.ts";
import type { Command } from "../net/commands/command.ts";
import { copyCommands } from "../net/commands/copies.ts";
import { familyCommands } from "../net/commands/family.ts";
import { Soul_Challenge_SubCMD } from "../net/commands/souls.ts";

/**
 * `spent` has to rise by `price` when a fight is paid for, whichever way the server counts. A
 * stock that shrinks is therefore negated.
 */
interface Start {
  readonly request: Command;
  readonly way: readonly Step[];
  readonly button: string;
  /** What the server counts. */
  spent(player: Player): number;
  /** How many of it one fight costs at its start. */
  readonly price: number;
  /**
   * False while the request hangs, true once the fight or its outcome is on the screen.
   */
  isSeen(): boolean;
}

const isFighting = (): boolean => shows("CopyMainView");
/** A duel whose beginning was missed shows how it has ended. */
const isDuelSeen = (): boolean => ["PvpView", "ChallengeSuccessView", "ChallengeFailView"].some(shows);
const starts: Record<string, Start> = {
  "the world boss": {
    request: copyCommands[23],
    way: toCopyPage(Copy.MULTI_BOSS),
    button: "challengeButton",
    spent: ({ worldBoss }) => worldBoss.tries,
    price: 1,
    isSeen: isFighting,
  },
  "the soul tower": {
    request: Soul_Challenge_SubCMD,
    way: [...toCopyTab(Copy.SOULTOWER), "CopySoulItem"],
    button: "challengeBtn",
    // Keys are used up: going from 5 to 4 turns -5 into -4, which is 1 more spent.
    spent: ({ backpack }) => -Number(backpack.count(Id.SOUL_KEY)),
    price: 1,
    isSeen: isFighting,
  },
  "a family's single boss": {
    request: familyCommands[32],
    way: ["menuBtnItemFamily", "Funtion6", "addBtn", "contentNode"],
    button: "challengeButton",
    // Beginning this fight costs no try, so the price is 0 and the count must stay as it was.
    spent: ({ hunt }) => -hunt.tries,
    price: 0,
    isSeen: isFighting,
  },
  "the arena": {
    request: Arena_Challenge_CMD,
    way: ["arenaBtn", "sureBtn"],
    button: "enterBtn",
    spent: ({ backpack }) => -Number(backpack.count(Id.CHALLENGE)),
    price: 1,
    isSeen: isDuelSeen,
  },
  "the ladder": {
    request: ladderArenaCommands[11],
    way: ["arenaBtn", "ladderToggle"],
    button: "randomChallengeButton",
    // Fights fought are counted upwards, so this needs no minus sign.
    spent: ({ ladder }) => ladder.fights,
    price: 1,
    isSeen: isDuelSeen,
  },
};

/** The last is a server that is slow. */
const faults: readonly Fault[] = [{ drop: true }, { lost: true }, { delay: 12_000 }];

test.each(Object.keys(starts).flatMap((name) => faults.map((fault) => [name, fault] as const)))(
  "%s: who has paid for a fight gets it, and pays once (%o)",
  async (name, fault) => {
    const { request, way, button, spent, price, isSeen } = starts[name]!;
    // The way stops short of the button, so the fault can be laid before the tap that sends the
    // request.
    const { player, stage, tap, until, wait } = await wholeGame({ way });
    const before = spent(player);
    stage.server.faults.next(`${request.main}-${request.sub}`, fault);
    await tap(button);
    // The fault has held the start back; were the fight already there, it would have missed its
    // request.
    expect(isSeen()).toBe(false);
    // The limit lies above the slowest fault, whose answer takes 12 seconds.
    await until(isSeen, 14);
    // Time for a repeated request to arrive, so that a second payment would show in the count.
    await wait(3);
    expect(spent(player)).toBe(before + price);
  },
);
