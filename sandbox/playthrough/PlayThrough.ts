/** A new hero follows the main missions: he asks each where to go, does it, and claims it. */
import { DataCache } from "../../src/config/DataCache.ts";
import type { MainMission } from "../../src/config/records/missions.ts";
import type { Node } from "../../src/engine/core/Node.ts";
import { models } from "../../src/framework/models/ModelManager.ts";
import { VToggle } from "../../src/framework/widgets/VToggle.ts";
import { GuideManager } from "../../src/game/guide/GuideManager.ts";
import { shownWidget } from "../../src/game/guide/shownWidget.ts";
import { PLAIN } from "../server/rules/gm.ts";
import type { KeptTown } from "../server/town/Town.ts";
import { START } from "../server/town/time.ts";
import { inNode } from "../tour/inNode.ts";
import { untilGame } from "../tour/launch.ts";
import { Outing } from "../tour/Outing.ts";
import { nodeNamed, touchedAt } from "../tour/screen.ts";
import type { Language } from "../tour/stop.ts";
import { growStronger } from "./chores.ts";
import { Hero, LedAway } from "./Hero.ts";
import { canClaim, describeScreen, isOpen, mission, standing, titleOf, windows } from "./sight.ts";
import { wayOf } from "./ways.ts";

/** The hours that he stays away after each attempt that has got him no further. A mission that needs more is a wall. */
const HOURS_AWAY = [0, 0.5, 1, 2, 4, 8, 8];
/** Seconds of play. */
const LONGEST_MISSION = 30 * 60;
/** Seconds: a slow phone, but not so slow that the battle begins to save on its effects. */
const FRAME = 0.035;

/** How often a guide has pointed, what lay under its hand, and the windows that were open meanwhile. */
interface Guidance {
  readonly hands: number;
  readonly widgets: ReadonlySet<Node | undefined>;
  readonly through: ReadonlySet<string>;
}

export class PlayThrough {
  readonly outing: Outing;
  readonly hero: Hero;

  constructor(language: Language, world?: KeptTown) {
    this.outing = new Outing({ name: "LoginView", window: "LoginView", from: "launch", world }, language, {
      ...inNode,
      frameSeconds: FRAME,
    });
    this.hero = new Hero(this.outing);
  }

  /** As it is now. A run begins at the same date each time, so the time that has passed is kept as a shift. */
  get world(): KeptTown {
    const { town, clock } = this.outing.stage.server;
    return { ...town.state(), shift: clock.date() - START };
  }

  async logIn(): Promise<void> {
    const { visitor } = this.outing;
    await this.outing.arrive();
    // From this account the server takes no GM command but the test payment.
    await visitor.type("AccountInput", PLAIN);
    await this.hero.tap("LoginBtn", "privacyToggle", "enterBtn");
    await untilGame(visitor);
    await this.hero.wait(1);
  }

  /** Plays the current mission. If he is stuck, or anything complains, the error says where, and what he sees. */
  async playMission(): Promise<void> {
    const played = mission();
    this.hero.givesUpAt = this.hero.now + LONGEST_MISSION;
    const findings = await this.outing.judge(async () => {
      await this.askTheWay(played);
      await this.fulfil(played);
      await this.claim(played);
      return [];
    });
    if (findings.length === 0) return;
    throw new Error(
      [
        `Stuck at ${titleOf(played)}, with ${standing()}`,
        ...findings,
        `Last touched: ${this.hero.touched.slice(-12).join(", ")}`,
        describeScreen(),
      ].join("\n"),
    );
  }

  /** The mission's guide has to show all its steps, and to end where the mission is done. A lesson begins by itself. */
  private async askTheWay(task: MainMission): Promise<void> {
    const { hero } = this;
    const { place } = wayOf(task);
    const spots = spotsOf(task.guideId);
    const hasLed = ({ hands, widgets, through }: Guidance): boolean => {
      // The guide passes over tabs that are open already.
      const owed = spots.filter((spot) => !isOpenTab(spot) || widgets.has(shownWidget(spot))).length;
      return canClaim() || (hands >= owed && (!place || through.has(place.window)));
    };
    if (hasLed(await this.followGuide()) && (canClaim() || spots.length > 0)) return;
    await hero.backToTheBox();
    await hero.tap("missionBtn");
    if (mission() !== task) return;
    if (!GuideManager.instance.checkGuideShow()) throw new Error("A tap on the mission starts no guide");
    if (!hasLed(await this.followGuide())) throw new Error(`Its guide doesn't lead to ${place?.window ?? "its end"}`);
  }

  /** Taps wherever the hand points, until it is gone. */
  private async followGuide(): Promise<Guidance> {
    const { hero } = this;
    const led = { hands: 0, widgets: new Set<Node | undefined>(), through: new Set<string>() };
    for (let glances = 0; glances < 100; glances++) {
      await hero.tidyUp();
      for (const { name } of windows()) led.through.add(name);
      if (!isOpen("GuideView")) return led;
      const hand = nodeNamed("guideContent");
      if (hand) {
        led.hands++;
        led.widgets.add(touchedAt(hand.worldPosition));
        await hero.tapAt(hand.worldPosition);
      }
      await hero.wait(0.3);
    }
    throw new Error("The guide doesn't let him go");
  }

  private async fulfil(task: MainMission): Promise<void> {
    const { hero } = this;
    const isDone = (): boolean => canClaim() || mission() !== task;
    for (let failures = 0; !isDone(); ) {
      const hoursAway = HOURS_AWAY[failures];
      if (hoursAway === undefined) throw new Error("Nothing that he does gets him on");
      try {
        const before = progress();
        await wayOf(task).play(hero, isDone);
        if (await hero.watch(isDone, 1)) return;
        if (progress() !== before) continue;
        failures++;
        await growStronger(hero, isDone, hoursAway);
      } catch (error) {
        if (!(error instanceof LedAway)) throw error;
        await this.followGuide();
      }
    }
  }

  private async claim(task: MainMission): Promise<void> {
    const { hero } = this;
    const isClaimed = (): boolean => mission() !== task || !canClaim();
    for (let taps = 0; !isClaimed(); taps++) {
      if (taps === 3) throw new Error("It can't be claimed");
      await hero.backToTheBox();
      await hero.tap("missionBtn");
    }
  }
}

/** The paths of the widgets at which a guide's steps point. */
function spotsOf(guideId: number): string[] {
  const step = DataCache.tables.TbGuide.get(guideId);
  if (!step) return [];
  const spot = DataCache.tables.TbViewConfig.get(step.viewConfigId);
  return [...(spot ? [spot.widgetName] : []), ...spotsOf(step.nextId)];
}

const isOpenTab = (spot: string): boolean => shownWidget(spot)?.getComponent(VToggle)?.isChecked === true;

/** Changes when an attempt has been of use. */
const progress = (): string =>
  [
    models.HookModel.getHookTollgateId(),
    models.EquipmentModel.equipBoxInfo?.boxLevel,
    models.TitleModel.getTitleId(),
    models.MissionModel.mainMissionInfo.count,
  ].join();
