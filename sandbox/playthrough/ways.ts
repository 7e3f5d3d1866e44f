/** For each kind of mission, where it is done and how. One call is one attempt: what is left over is tried again. */
import { DataCache } from "../../src/config/DataCache.ts";
import { MissionLogicEnum as Goal, GeneralItemId as Id } from "../../src/config/enums.ts";
import { CopyTypeEnum as Copy } from "../../src/config/openEnums.ts";
import { FactionState } from "../../src/features/classes/FactionState.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { ENERGY_BERRY } from "../features/gear/rows/mount.ts";
import { DOWN } from "../features/gear/rows/wing.ts";
import type { Goal as Task } from "../features/missions/progress.ts";
import { SOUL_CANDLE } from "../features/summon/rows.ts";
import { MINUTE } from "../server/index.ts";
import { RuneItem } from "../tables/world/items/runeGoods.ts";
import {
  collectLoot,
  feedTheBox,
  fightOn,
  type IsDone,
  lookOn,
  partners,
  raiseTheBox,
  skills,
  summon,
  tend,
} from "./chores.ts";
import { dig, donate, duel, findMates, harvest, hunt, sitThroughFight, strengthenRelic } from "./errands.ts";
import type { Hero } from "./Hero.ts";
import { cardOf, type Place, places, tabOf } from "./places.ts";
import { isOpen, shows } from "./sight.ts";

/**
 * The steps stop when `isDone` says so. Whatever the promise resolves to is ignored: success is
 * read from the mission's own state afterwards.
 */
type Play = (hero: Hero, isDone: IsDone) => Promise<unknown>;

export interface Way {
  /** Where the mission's guide has to lead. Without it, the mission is done on the main screen. */
  readonly place?: Place;
  /**
   * Must work from wherever the hero stands, since `completeTitle` calls it without going to
   * `place` first.
   */
  readonly play: Play;
}

/** Something that is done on the main screen, or finds its own way. */
const by = (play: Play, place?: Place): Way => ({ place, play });

/** Something that is done in a place: taps, or more. */
const at = (place: Place, ...steps: readonly (string | Play)[]): Way => ({
  place,
  // Goes to the place itself, then takes the steps strictly in order, because a later tap may need
  // the window that an earlier one opened.
  async play(hero, isDone) {
    await hero.goTo(place);
    for (const step of steps) await (typeof step === "string" ? hero.tap(step) : step(hero, isDone));
  },
});

/**
 * `tapWhile` wants a reason to go on, so the end condition is turned round. It is passed as a
 * function and not as a value, so that progress made by the taps can be seen.
 */
const again =
  (name: string): Play =>
  (hero, isDone) =>
    hero.tapWhile(() => !isDone(), name);

/**
 * The tab comes before the card, and the fight is sat through last, after the steps given here.
 * For GUARD_PRINCESS that makes: tab, card, challengeButton, findMates, readlyBtn, fight.
 */
const copy = (type: Copy, ...steps: readonly (string | Play)[]): Way =>
  at(places.wilds, (hero) => hero.tap(tabOf(type), cardOf(type)), ...steps, sitThroughFight);

/**
 * The type stands twice in an entry, as the key and as the argument that picks tab and card, and
 * the two must agree. Button names are those of the particular window: SOULTOWER has
 * `challengeBtn`, the others `challengeButton`.
 */
const copies: Partial<Record<number, Way>> = {
  [Copy.CHASE_THIEF]: copy(Copy.CHASE_THIEF, "challengeButton"),
  [Copy.MONSTER_INVADE]: copy(Copy.MONSTER_INVADE, "challengeButton"),
  [Copy.REFIT_FACTORY]: copy(Copy.REFIT_FACTORY, "challengeButton"),
  [Copy.MULTI_BOSS]: copy(Copy.MULTI_BOSS, "challengeButton"),
  [Copy.SOULTOWER]: copy(Copy.SOULTOWER, "challengeBtn"),
  [Copy.GUARD_PRINCESS]: copy(Copy.GUARD_PRINCESS, "challengeButton", findMates, "readlyBtn"),
};

/**
 * Berries and down are spent until the mission is done; the other entries spend once per attempt
 * and leave the rest to the next one.
 */
const spendings: Partial<Record<number, Way>> = {
  [ENERGY_BERRY]: at(places.mount, "empowerToggle", again("empowerBtn")),
  [Id.MOUNT_REFIT_GUIDE]: at(places.mount, "modifiedToggle", "addBtn", "UsePropView/sureButton"),
  [SOUL_CANDLE]: at(places.summon, "smallSummonBtn[2]"),
  [DOWN]: at(places.wings, again("upgradeBtn")),
  [RuneItem.ALARM_CLOCK]: at(places.runes, "randomBtn"),
};

/** Where the parameter begins with a kind of copy or an item, there is a way for each. */
const ways: Partial<Record<number, Way | ((kind: number) => Way | undefined)>> = {
  [Goal.KILL_MONSTER]: by(lookOn),
  [Goal.TOLLGATE]: by(fightOn),
  [Goal.GRADE]: by(fightOn),
  [Goal.ONLINE_REWARD]: by((hero) => collectLoot(hero, 5 * MINUTE), places.idleLoot),
  [Goal.RECEIVE_PREDICTION]: at(places.previews, "BtnPropItem"),
  [Goal.SHOP_BUY]: at(places.groceries, (hero) => hero.tapAny("dailyRewardBtn")),

  [Goal.OPEN_TREASURE_BOX]: by(feedTheBox),
  [Goal.SELL_EQUIP]: by(feedTheBox),
  [Goal.EQUIP_QUALITY]: by(feedTheBox),
  [Goal.FIGHT_POWER]: by(feedTheBox),
  [Goal.BOX_GRADE]: at(places.boxLevel, raiseTheBox),

  [Goal.DRAW_SKILL_TOTAL]: at(places.summon, (hero) => summon(hero, skills)),
  [Goal.DRAW_PARTNER_TOTAL]: at(places.summon, (hero) => summon(hero, partners)),
  [Goal.SKILL_ON]: by((hero) => tend(hero, skills), places.skills),
  [Goal.PARTNER_ON]: by((hero) => tend(hero, partners), places.partners),
  [Goal.STRENGTHEN_SKILL]: by((hero) => tend(hero, skills), places.skills),
  [Goal.STRENGTHEN_PARTNER]: by((hero) => tend(hero, partners), places.partners),
  [Goal.TITLE_LEVEL]: by(earnTitle, places.classes),
  [Goal.FACTION_TRANSFER_STAGE]: by(earnTitle, places.classes),

  [Goal.MOUNT_UPGRADE]: at(places.mount, again("smithOneKeyBtn")),
  [Goal.ARTIFACT_LV]: at(places.artifact, again("upgradeMoreBtn")),
  [Goal.HALIDOM_LV]: at(places.relics, "searchButton", strengthenRelic),
  [Goal.SOUL_ON]: at(places.souls, "slotBtn", "soulBtn", "wearButton"),
  // An item without an entry gives undefined here, which `wayOf` turns into an error.
  [Goal.CONSUME_ITEM]: (itemId) => spendings[itemId],

  // Both goals share one table, so a new kind of copy added there serves the two of them.
  [Goal.COPY]: (type) => copies[type],
  [Goal.COPY_TIMES]: (type) => copies[type],
  [Goal.ARENA]: at(places.arena, "sureBtn", "enterBtn", duel),
  [Goal.JOIN_ADVERSARIAL]: at(places.arena, "ladderToggle", "sureBtn", duel),
  [Goal.FAMILY_CONTRIBUTE]: by(donate, places.families),
  [Goal.FAMILY_SINGLE_BOSS]: by(hunt, places.familyHunt),

  [Goal.HOME_MINING_TIME]: at(places.mine, dig),
  [Goal.HOME_INSTITUTE_COMPLET]: at(places.institute, "clickBtn", "sureButton", (hero) => hero.rest(5 * MINUTE)),
  [Goal.HOME_FARM_PLANT]: at(places.farm, "bgBtn", "HomeFarmUseSeedView/sureButton"),
  [Goal.HOME_FARM_RECEIVE]: at(places.farm, harvest),
  [Goal.HOME_ALTAR_ITEM]: at(places.altar, "clickBtn", "upgradeBtn"),
  [Goal.HOME_PARK]: at(places.park, "parkingSpotBg1", "startParkBtn"),
};

/**
 * Finds the way for a mission or a title's mission alike; both need no more than `logicId` and
 * `logicParam`.
 */
export function wayOf({ logicId, logicParam }: Task): Way {
  const entry = ways[logicId];
  // `parseInt` reads the leading digits and stops at the first other character, so "7,3" gives 7.
  // A parameter that doesn't start with a number gives NaN, which matches no entry.
  const way = typeof entry === "function" ? entry(Number.parseInt(logicParam, 10)) : entry;
  // Reached for an unlisted goal and also for a listed one whose kind of copy or item has no
  // entry. The parameter is in the message to tell these apart.
  if (!way) throw new Error(`Nobody has told him how to do ${Goal[logicId]} ${logicParam}`);
  return way;
}

/** Completes the title, and takes the step that follows: a promotion, a trial, or the choice of a class. */
async function earnTitle(hero: Hero): Promise<void> {
  // A function, because `completeTitle` can change the state between the two checks below. Any
  // state but Mission counts as a step to take.
  const hasStep = (): boolean => models.FactionModel.getFactionState() !== FactionState.Mission;
  if (!hasStep()) await completeTitle(hero);
  // Still in the Mission state: something is left to do, so this attempt ends before the evolution
  // button is touched.
  if (!hasStep()) return;
  // The title's missions may have led the hero far away, so he comes back here first.
  await hero.goTo(places.classes);
  await hero.tap("FactionView/evolutionBtn");
  // Gives the tap time to open a window; `isOpen` looks at the present moment and would otherwise
  // be asked too early.
  await hero.wait(1);
  // The trial is no mission with progress of its own, so its `isDone` stays false.
  if (isOpen("CopyView")) await copy(Copy.FACTION_TRANSFER, "challengeButton").play(hero, () => false);
  await hero.tidyUp();
  // Asked after the trial and the tidying up, so a choice of class that is open by then gets its
  // answer in the same attempt.
  if (isOpen("FactionTransferView")) await hero.tap("FactionTransferView/sureBtn");
}

/** Does the title's missions, and spends their pay on its training. */
async function completeTitle(hero: Hero): Promise<void> {
  const { TitleModel: titles } = models;
  // Looks the mission up afresh at each call, so `isDone` sees current progress. A mission that
  // the model doesn't list counts as not done.
  const stateOf = (id: number) => titles.missions.find(({ missionId }) => missionId === id);
  for (const id of titles.title!.missionIds) {
    // Ready to be claimed is enough. Counting received ones too lets a later attempt skip what an
    // earlier one has finished.
    const isDone = (): boolean => Boolean(stateOf(id)?.canReceive || stateOf(id)?.received);
    if (!isDone()) await wayOf(DataCache.tables.TbTitleMission.get(id)!).play(hero, isDone);
    // One unfinished mission ends the attempt, so claiming and training wait until the whole list
    // is done.
    if (!isDone()) return;
  }

  // Gives the position in the model's list, or -1 if nothing can be claimed. The same number picks
  // the label in the window, so both must have the same order: with mission 0 received and mission
  // 1 ready, `descLabel[1]` is tapped.
  const due = (): number => titles.missions.findIndex(({ canReceive }) => canReceive);
  // Asks again after each claim. The loop relies on a tap clearing `canReceive`.
  while (due() >= 0) {
    await hero.goTo(places.title);
    await hero.tap(`TitleView/descLabel[${due()}]`);
  }
  await hero.goTo(places.classes);
  // The red node is both the condition and the target: training goes on as long as it shows. This
  // comes after the claims, which pay for it.
  await hero.tapWhile(() => shows("FactionView/upgradeRedNode"), "FactionView/upgradeRedNode");
}
