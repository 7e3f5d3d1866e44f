/** What the scripted player does to get on, whatever the mission: fighting, feeding the box, and spending what he has. */
import { FunctionOpenEnum as Feature, GeneralItemId as Id } from "../../src/config/enums.ts";
import { Toggle } from "../../src/engine/widgets/Toggle.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { AutoOpenBoxState } from "../../src/game/guide/guideModels.ts";
import { HOUR, SECOND } from "../server/index.ts";
import { nodeNamed } from "../tour/screen.ts";
import type { Hero } from "./Hero.ts";
import { type Place, places } from "./places.ts";
import { mayUse, owned, shows } from "./sight.ts";

export type IsDone = () => boolean;

/** Seconds that he watches the battle or the box before he thinks again. */
const A_WHILE = 90;
const TEN_DRAWS = 10;

const boxRuns = (): boolean => models.EquipmentModel.autoOpenState === AutoOpenBoxState.Opening;
const pieceWaits = (): boolean => models.EquipmentModel.tempEquipList.length > 0;

/** Lets the battle run, and feeds the box meanwhile. */
export async function lookOn(hero: Hero, isDone: IsDone): Promise<void> {
  await feedTheBox(hero, isDone);
  await hero.watch(isDone, A_WHILE);
}

/** Until the next boss is beaten, or has won. */
export async function fightOn(hero: Hero, isDone: IsDone): Promise<void> {
  const tollgate = models.HookModel.getHookTollgateId();
  await hero.backToTheBox();
  if (await hero.tapAny("KillBossBtn")) await hero.watch(() => !shows("KillBossBtn"), 5);
  await lookOn(hero, () => isDone() || models.HookModel.getHookTollgateId() !== tollgate || shows("KillBossBtn"));
}

/** By hand at first, and later by its automatic rule. Without carrots he stops. */
export async function feedTheBox(hero: Hero, isDone: IsDone): Promise<void> {
  const end = hero.now + A_WHILE;
  while (!isDone() && hero.now < end && (owned(Id.RADISH) > 0 || pieceWaits())) {
    await hero.backToTheBox();
    if (!boxRuns()) {
      if (mayUse(Feature.EQUIP_BOX_AUTO) && !pieceWaits()) await startTheBox(hero);
      else await hero.tap("openBoxBtn");
    }
    await hero.watch(isDone, 1);
  }
}

async function startTheBox(hero: Hero): Promise<void> {
  await hero.goTo(places.boxRule);
  if (!nodeNamed("fightUpToggle")?.getComponent(Toggle)?.isChecked) await hero.tap("fightUpToggle");
  await hero.tap("AutoLightingSetView/startBtn");
}

/** Buys what he can pay of the next level, and waits for it to grow. */
export async function raiseTheBox(hero: Hero): Promise<void> {
  await hero.goTo(places.boxLevel);
  await hero.tapWhile(() => shows("buyRedNode"), "buyButton");
  if (shows("upgradeRedNode")) await hero.tap("MagicLampUpgradeView/startBtn");
  if (!shows("quickBtn")) return;
  if (owned(Id.SPEED_UP_TICKET) > 0) await hero.tap("quickBtn", "UsePropView/sureButton");
  if (shows("quickBtn")) await hero.rest(models.EquipmentModel.levelRow!.upTime * SECOND);
}

export async function collectLoot(hero: Hero, after: number): Promise<void> {
  await hero.rest(after);
  await hero.goTo(places.idleLoot);
  await hero.tap("HookView/startBtn");
}

export interface Cards {
  readonly summonGate: Feature;
  readonly ticket: Id;
  readonly draw: string;
  readonly place: Place;
}
export const skills: Cards = {
  summonGate: Feature.SUMMON_SKILL,
  ticket: Id.SKILL_TICKET,
  draw: "bigSummonBtn[0]",
  place: places.skills,
};
export const partners: Cards = {
  summonGate: Feature.SUMMON_PARTNER,
  ticket: Id.PEER_TICKET,
  draw: "bigSummonBtn[1]",
  place: places.partners,
};

export async function summon(hero: Hero, { ticket, draw }: Cards): Promise<void> {
  while (owned(ticket) >= TEN_DRAWS) {
    await hero.goTo(places.summon);
    await hero.tap(draw);
    await hero.until("ShopSummonRewardView");
    await hero.tidyUp();
  }
}

/** Summons with all his tickets, strengthens the doubles and takes the best along. */
export async function tend(hero: Hero, cards: Cards): Promise<void> {
  await summon(hero, cards);
  await hero.goTo(cards.place);
  if (shows("red_strength")) await hero.tap("strengthenOneKeyBtn");
  await hero.tidyUp();
  if (shows("red_put")) await hero.tap("putOnOneKeyBtn");
}

/** For when he is too weak or too poor. The longer he has been stuck, the longer he stays away. */
export async function growStronger(hero: Hero, isDone: IsDone, hoursAway: number): Promise<void> {
  if (hoursAway > 0) await collectLoot(hero, hoursAway * HOUR);
  for (const cards of [skills, partners]) if (!isDone() && mayUse(cards.summonGate)) await tend(hero, cards);
  if (!isDone() && mayUse(Feature.EQUIP_BOX_UPGRADE)) await raiseTheBox(hero);
  await feedTheBox(hero, isDone);
}
