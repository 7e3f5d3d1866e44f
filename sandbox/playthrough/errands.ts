/** What takes the scripted player more than a row of taps. */
import { MiningItemController } from "../../src/features/home/mining/MiningItem.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { DAY, HOUR } from "../server/index.ts";
import { nodeNamed } from "../tour/screen.ts";
import type { IsDone } from "./chores.ts";
import type { Hero } from "./Hero.ts";
import { places } from "./places.ts";
import { isOpen, shows } from "./sight.ts";

/** Seconds. */
const LONGEST_FIGHT = 300;

export async function sitThroughFight(hero: Hero): Promise<void> {
  // Without this wait the watch below could find the window not yet open, take that for the end of
  // the fight, and go on at once.
  await hero.until("CopyMainView");
  if (!(await hero.watch(() => !isOpen("CopyMainView"), LONGEST_FIGHT))) throw new Error("The fight never ends");
}

export async function findMates(hero: Hero): Promise<void> {
  await hero.tap("addMatchBtn");
  // The answer is dropped: he goes on after 30 seconds even if the button still shows.
  await hero.watch(() => !shows("cancelMatchBtn"), 30);
}

export async function harvest(hero: Hero): Promise<void> {
  await hero.rest(HOUR);
  await hero.tap("bgBtn");
  // Half a minute instead of the usual ten seconds; if the label still doesn't come, this throws
  // and the second tap is not made.
  await hero.until("receiveCountLabel", 30);
  await hero.tap("bgBtn");
}

export async function duel(hero: Hero): Promise<void> {
  await hero.until("PvpView");
  // Victory and defeat both end the wait. Unlike in sitThroughFight, running out of time raises no
  // error.
  await hero.watch(() => isOpen("ChallengeSuccessView") || isOpen("ChallengeFailView"), LONGEST_FIGHT);
}

export async function donate(hero: Hero): Promise<void> {
  if (!models.FamilyModel.familyData?.myFamilyId) {
    await hero.goTo(places.families);
    await hero.tap("joinAllBtn");
  }
  await hero.goTo(places.familyHall);
  await hero.tap("donatedBtn", "FamilyContributeView/sureButton");
}

export async function hunt(hero: Hero): Promise<void> {
  await hero.goTo(places.familyHunt);
  // Nobody hunts on the day on which he has joined.
  if (!shows("challenge_redDot")) {
    // goTo returns at once if its window is already on top, so he has to leave it first for the
    // second goTo to open it anew.
    await hero.backToTheBox();
    await hero.rest(DAY);
    await hero.goTo(places.familyHunt);
  }
  await hero.tap("challengeButton", "TipsView/sureButton");
  await sitThroughFight(hero);
}

/** Straight down, below the deepest place that he can get to. */
export async function dig(hero: Hero, isDone: IsDone): Promise<void> {
  for (let strokes = 0; !isDone() && strokes < 30; strokes++) {
    // Gathered afresh for every stroke, because each one may change which cells are open or
    // masked.
    const cells = nodeNamed("MiningView")!.getComponentsInChildren(MiningItemController);
    const lit = cells.filter(
      ({ cell, view }) => !cell.isOpen && !view.mask.active && view.click.node.activeInHierarchy,
    );
    // The highest row number wins: of lit cells in rows 3, 7 and 5 he taps the one in row 7.
    await hero.tapAt(lit.sort((a, b) => b.cell.row - a.cell.row)[0]!.node.worldPosition);
    await hero.wait(1);
  }
}

export async function strengthenRelic(hero: Hero): Promise<void> {
  // popUps has an answer that closes this window, but watch checks its condition before it answers
  // anything, so the window is noticed first. The next tap then puts it away if it still lies on
  // top.
  await hero.until("HalidomFindNew");
  // A place opens only if he has a relic for it.
  for (let place = 1; !isOpen("HalidomInfo"); place++) await hero.tap(`halidomItem0${place}`);
  await hero.tap("strengthenBtn");
}
