/*
 * Registers tour stops that each start the story of the same raid, wait for its title node and
 * then walk their own way through the battle. Two step builders do the work: one reads on through
 * the dialogue until a condition holds, the other waits for the hero once the plot window has
 * closed.
 */
import { RAID } from "../../../../sandbox/tables/world/battle/raid.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { type Step, stop } from "../../../../sandbox/tour/stop.ts";
import { playStory } from "../../../../sandbox/tour/story.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { SoliderTeamType } from "../../manager/battleKinds.ts";
import { BSoliderMgr } from "../../world/BSoliderMgr.ts";
import { ProxyPlotBattle } from "./PlotBattleWindow.ts";

/** The end of every plot is logged in red, and so is the stop of a director that has stopped itself. */
const allow = [/已无可用剧情节点|当前没有战斗信息/];

/**
 * Each round taps the dialogue if it is there and pauses a quarter second, so 60 seconds make at
 * most 240 rounds. Running out of rounds throws nothing: the way simply goes on with its next
 * step.
 */
const readUntil =
  (done: () => unknown, { fells = false } = {}): Step =>
  async ({ tap, wait }) => {
    for (let seconds = 0; seconds < 60 && !done(); seconds += 0.25) {
      if (nodeNamed("GuideDialogue")) await tap("GuideDialogue");
      if (fells) BattleManager.instance.soliderMgr?.TestInjure(SoliderTeamType.M);
      await wait(0.25);
    }
  };

const story = (name: string, ...way: Step[]): void =>
  stop(name, {
    battle: true,
    allow,
    way: [() => playStory(RAID), ({ until }) => until(() => nodeNamed("TitleNameBg")), ...way],
  });
const toFirstWave = readUntil(() => nodeNamed("WaveBg"));
const idleAgain: Step = ({ until }) => until(() => !ProxyPlotBattle.IsOpened() && BSoliderMgr.instance.HeroSolider);

story("PlotBattleView", toFirstWave);
story(
  "PlotBattleView boss",
  readUntil(() => nodeNamed("BossComingRoll"), { fells: true }),
);
story("TipsView skip the plot", toFirstWave, "SkipBtn");
story("MainView after a skipped plot", toFirstWave, "SkipBtn", "sureButton", idleAgain);
story(
  "MainView after a plot",
  readUntil(() => !ProxyPlotBattle.IsOpened(), { fells: true }),
  idleAgain,
);
