/** One request, one thing that comes in between, and what the client then knows otherwise than one that logs in anew. */
import { DataCache } from "../../src/config/DataCache.ts";
import { BuyEnum } from "../../src/config/openEnums.ts";
import { ApplicationEvent, application } from "../../src/engine/core/application.ts";
import { Sprite } from "../../src/engine/draw/Sprite.ts";
import { Skeleton } from "../../src/engine/skeleton/Skeleton.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { TopWindowOnly } from "../../src/framework/window/TopWindowOnly.ts";
import { RedDotManager } from "../../src/game/redDots/RedDotManager.ts";
import { NetNode } from "../../src/net/connection/NetNode.ts";
import "../../src/features/index.ts";
import { portrait } from "../monkey/portrait.ts";
import { HOUR, midnight, SECOND } from "../server/index.ts";
import { failureOf } from "../tour/Outing.ts";
import { REFUSAL } from "../tour/randomTaps.ts";
import { lineOf, nameOf, openWindows, shownIn } from "../tour/screen.ts";
import type { Stop } from "../tour/stop.ts";
import type { Request } from "./explore.ts";
import { DEAF_SERVER, fitting, LOST_REQUEST } from "./fates.ts";
import { isMeantAfterRequests, isUntold } from "./meant.ts";
import { isFighting, type Trail, Way } from "./Way.ts";

const FAILURE = "It fails:";
/** How a portrait names one. */
const RED_DOT = "red dot ";
const NOT_ANEW = "anew missing";
/** For orders only: before the first is delivered. */
const SECOND_PURCHASE = "a second purchase";

/** The townsfolk steal, park, write, give and join. */
const OTHERS = "the others' doings";
const ROUNDS = 6;

/** What may happen while a window is open. */
const EVENTS: Readonly<Record<string, (way: Way) => unknown>> = {
  "a new day": ({ outing }) => {
    const { server } = outing.stage;
    const now = server.clock.date();
    const left = midnight(now, 1) + 15 * SECOND - now;
    server.skip(left);
    // The client was there, and has gone on counting.
    models.HookModel.onlineTime += left / SECOND;
  },
  "three hours of sleep": async ({ outing }) => {
    application.emit(ApplicationEvent.hide);
    outing.stage.server.drop();
    outing.stage.clock.sleep(3 * HOUR);
    await outing.visitor.wait(0.1);
    application.emit(ApplicationEvent.show);
  },
  [OTHERS]: ({ outing }) => {
    for (let round = 0; round < ROUNDS; round++) outing.stage.server.routines.playAll();
  },
};

/**
 * Without anything in between, what differs comes from the taps: a tab was chosen, a fight has begun. That is left out of the
 * findings, and is one itself only for who asks for it.
 */
const CALM = "nothing in between";

/** Whether a fate that fits the pattern comes over a request. */
export const strikesRequests = (word = ""): boolean =>
  fitting({ ...LOST_REQUEST, ...DEAF_SERVER, [SECOND_PURCHASE]: {}, [CALM]: {} }, word).length > 0;

/** A stop alone, for what may happen there at any time, or with a request. */
export interface Case extends Partial<Request> {
  readonly stop: Stop;
}

export interface Finding {
  readonly fate: string;
  readonly differences: readonly string[];
}

/** Nothing when the request never came. Only those fates are tried whose name fits the pattern. */
export async function tryOut(it: Case, word = ""): Promise<Finding[] | undefined> {
  const all = Object.keys(it.command ? LOST_REQUEST : EVENTS).concat(it.change?.pays ? SECOND_PURCHASE : []);
  // The idle battle would go on earning.
  const stop = { ...it.stop, battle: false };
  const fates = all.filter((fate) => new RegExp(word).test(fate));
  const isCalmAsked = word !== "" && new RegExp(word).test(CALM);
  if (fates.length === 0 && !isCalmAsked) return [];
  const found = it.command
    ? ((await spoilt({ ...it, stop }, it.trail, fates)) ?? (await spoilt({ ...it, stop }, it.taps, fates)))
    : await interrupted(stop, fates);
  const calm = found?.get(CALM);
  if (!found || !calm || calm.has(FAILURE)) return;
  const usual = new Set([...calm.keys()].map(withoutIndices));
  if (!isCalmAsked) found.delete(CALM);
  return [...found].flatMap(([fate, differences]) => {
    const lines = [...differences].filter(([path]) => fate === CALM || !usual.has(withoutIndices(path)));
    return lines.length === 0 ? [] : { fate, differences: lines.map(([path, text]) => `${path} ${text}`) };
  });
}

const withoutIndices = (path: string): string => path.replace(/\d+/g, "#");

type Differences = Map<string, string>;

/** The same way to the same request, each time with another fault. */
async function spoilt({ stop, command, trail }: Case, taps: Trail = [], fates: readonly string[]) {
  const found = new Map<string, Differences>();
  for (const fate of [CALM, ...fates]) {
    const way = new Way(stop);
    // Earlier taps may have chosen something else in the window.
    way.isSpoilt = taps !== trail;
    let isSent = false;
    way.onRequest = (asked) => {
      if (asked !== command || isSent) return;
      isSent = true;
      way.isTroubled = fate in LOST_REQUEST;
      return LOST_REQUEST[fate];
    };
    const differences = await failing(way, async () => {
      await way.outing.arrive().catch((error) => {
        // A reward or a result that goes with the answer may be missing.
        if (!isSent || fate === CALM) throw error;
      });
      await way.follow(taps);
      if (fate === SECOND_PURCHASE) buyAnother(way);
      return isSent ? compareAnew(way) : new Map();
    });
    if (fate === CALM && !isSent) return;
    found.set(fate, differences);
  }
  return found;
}

function buyAnother({ orders }: Way): void {
  const { ShopModel: shop } = models;
  const goods = DataCache.tables.TbShopGoods.getDataList().find(
    (row) =>
      row.buyEnum === BuyEnum.INTER_BUY &&
      !row.ifStarInterBuy &&
      row.belongShopId > 0 &&
      !orders.includes(row.id) &&
      shop.checkShopGoods(row),
  );
  if (goods) shop.buy(goods);
}

/** One life of a client, which is a fresh one again after each comparison. */
async function interrupted(stop: Stop, fates: readonly string[]) {
  const found = new Map<string, Differences>();
  const way = new Way(stop);
  await failing(way, async () => {
    await way.outing.arrive();
    for (const fate of [CALM, ...fates]) {
      await EVENTS[fate]?.(way);
      found.set(fate, new Map());
      const differences = await compareAnew(way);
      found.set(fate, fate === OTHERS ? new Map([...differences].filter(([path]) => !isUntold(path))) : differences);
    }
    return new Map();
  }).then((failure) => {
    const last = [...found.keys()].at(-1) ?? CALM;
    if (failure.size > 0) found.set(last, failure);
  });
  return found;
}

async function failing({ outing }: Way, play: () => Promise<Differences>): Promise<Differences> {
  try {
    return await play();
  } catch (error) {
    return new Map([[FAILURE, failureOf(error)]]);
  } finally {
    outing.end();
  }
}

async function compareAnew(way: Way): Promise<Differences> {
  const { complaints } = way.outing;
  const { window } = way.stop;
  await way.recover();
  if (!NetNode.IS_LOGIN) return new Map([["The connection", "doesn't come back"]]);
  const before = known(window);
  const wasFighting = isFighting();
  complaints.allow(REFUSAL, /错误码/);
  const lines = complaints.take();
  await way.goAgain();
  if (!models.LoginModel.loadingFinish) return new Map([["A new login", "fails"]]);
  const found = new Map(lines.filter((line) => !isMeantAfterRequests(line)).map((line) => ["It complains:", line]));
  // During a fight the world goes on.
  if (wasFighting || isFighting() || way.hasActed) return found;
  // Who went less far was told less, and has put out fewer dots.
  const isFair = ([path, text]: [string, string]): boolean =>
    !isScreen(path) && !path.startsWith(RED_DOT) && !text.endsWith(NOT_ANEW);
  const differences = [...compared(before, known(window))];
  return new Map([...found, ...(way.isSpoilt ? differences.filter(isFair) : differences)]);
}

/** Models, red dots, and the texts and pictures of that window, by their names. Empty values are as good as none. */
function known(window: string): Map<string, string> {
  const found = new Map<string, string>();
  for (const line of [...portrait(new Map()).known, ...picturesIn(window)]) {
    const [, path, value] = /^(.*?) = (.*)$/s.exec(line)!;
    if (isSum(path!) || /^(?:false|0|null|)$/.test(value!) || (isScreen(path!) && !path!.startsWith(`${window}/`)))
      continue;
    found.set(path!, found.has(path!) ? `${found.get(path!)} | ${value}` : value!);
  }
  return found;
}

/** With figures and effects. Without what only the top window has, and the red dots, which are compared by their keys. */
function picturesIn(window: string): string[] {
  const root = openWindows().find(({ name }) => name === window);
  return (root ? shownIn(root) : []).flatMap((node) => {
    const sprite = node.getComponent(Sprite);
    const picture = sprite?.spriteFrame?.name ?? node.getComponent(Skeleton)?.skeletonData?.path;
    if (!picture || picture === "badge" || lineOf(node).some((at) => at.getComponent(TopWindowOnly))) return [];
    return `${nameOf(node)}/picture = ${sprite?.grayscale ? "grey " : ""}${picture}`;
  });
}

/** A red dot counts those beneath it. */
const isSum = (path: string): boolean =>
  Boolean(RedDotManager.instance.GetRedDot(path.slice(RED_DOT.length))?.ChildrenCount());
const isScreen = (path: string): boolean => path.includes("/");

function compared(before: ReadonlyMap<string, string>, anew: ReadonlyMap<string, string>): Differences {
  const found: Differences = new Map();
  // A tap may have closed the window, and a day may have.
  const bothShow = [before, anew].every((lines) => [...lines.keys()].some(isScreen));
  for (const path of new Set([...before.keys(), ...anew.keys()])) {
    const [mine, right] = [before.get(path), anew.get(path)];
    if (mine === right || isMeantAfterRequests(path) || (isScreen(path) && !bothShow)) continue;
    found.set(path, `is ${mine ?? "missing"}, ${right === undefined ? NOT_ANEW : `anew ${right}`}`);
  }
  return found;
}
