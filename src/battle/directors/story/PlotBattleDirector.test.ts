/*
 * Plays one plot, `RAID`, in a running game and checks what the screen shows and which events are
 * heard. `stage` prepares the game, collects the battle results and adds `read`, which taps
 * through dialogues until a condition holds. The tests cover a full run to the last node, skipping
 * by the button, and pausing, stopping or replacing the battle at awkward moments. The last two
 * expect an empty list of results, since only a plot that reaches its end reports one.
 */
import { expect, test } from "vitest";
import { VETERAN } from "../../../../sandbox/server/index.ts";
import { RAID } from "../../../../sandbox/tables/world/battle/raid.ts";
import { idleGame } from "../../../../sandbox/testkit/idleGame.ts";
import { leftByLogout } from "../../../../sandbox/testkit/leftByLogout.ts";
import { complaints } from "../../../../sandbox/testkit/noComplaints.ts";
import { nodeNamed } from "../../../../sandbox/tour/screen.ts";
import { playStory } from "../../../../sandbox/tour/story.ts";
import { RichText } from "../../../engine/text/RichText.ts";
import { BattleEvent } from "../../../framework/events/BattleEvent.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { BattleManager } from "../../manager/BattleManager.ts";
import { battleType, SoliderTeamType, VideoResult } from "../../manager/battleKinds.ts";
import { ConvertPlotVideo } from "../../manager/directorRecords.ts";
import { BMapMgr } from "../../world/BMapMgr.ts";
import { MapEnum } from "../../world/mapKinds.ts";
import { ProxyPlotBattle } from "./PlotBattleWindow.ts";

const manager = () => BattleManager.instance;
/**
 * Strips the rich text tags, so `<b>1/2</b>` reads as `1/2`. Without the node or its text the
 * answer is undefined, not an empty string.
 */
const words = (name: string) =>
  nodeNamed(name)
    ?.getComponent(RichText)
    ?.string.replace(/<[^>]*>/g, "");
/**
 * Both are needed: the idle map is back and the plot screen is closed.
 */
const isIdle = () => BMapMgr.instance.IsMap(MapEnum.HANGUP) && !ProxyPlotBattle.IsOpened();

async function stage() {
  const game = await idleGame({ account: VETERAN });
  // Lets two log messages pass: that no plot node is left, and that there is no battle information
  // at present.
  complaints.allow(/已无可用剧情节点|当前没有战斗信息/);
  const results = game.heard(BattleEvent.Plot_BattleResultEvent);
  /** Reads every dialogue. */
  async function read(done: () => unknown, { fells = false } = {}): Promise<void> {
    const goesOn = () => {
      // Repeated at each poll, so monsters that come later are hit too, and a node that waits for
      // their end can finish.
      if (fells) manager().soliderMgr?.TestInjure(SoliderTeamType.M);
      return done() || nodeNamed("GuideDialogue");
    };
    // `done` is asked again after every wait, so a dialogue that is open when the condition comes
    // true stays untapped.
    for (await game.until(goesOn); !done(); await game.until(goesOn)) {
      await game.visitor.tap("GuideDialogue");
      await game.wait(0.3);
    }
  }
  return Object.assign(game, { results, read });
}

test("a plot shows its titles, counters and warnings, takes a cast from the bar, and ends by its last node", async () => {
  const game = await stage();
  // The listeners are set up before `playStory`, so that no early event is missed.
  const closings = game.heard(GameEvent.NewbiePlotBattle);
  const casts = game.heard(BattleEvent.SoliderSkillInFullCdEvent);
  playStory(RAID);
  await game.until(() => nodeNamed("TitleNameBg"));
  expect([words("TitleNameText"), nodeNamed("NewbieFont"), nodeNamed("SkipBtn")]).toEqual([
    "平静的早晨",
    undefined,
    undefined,
  ]);
  await game.read(() => nodeNamed("topEffect")?.children.length);
  await game.read(() => manager().soliderMgr?.SelfHero?.allowSkill);
  expect([words("WaveText"), words("GroupText")]).toEqual(["1/2", "2/2"]);
  // Forgets earlier casts, so that only one made after the tap can satisfy the wait.
  casts.length = 0;
  await game.visitor.tap("PlotBattleView/BattleSkillItem0");
  await game.until(() => casts.length, 2);

  await game.read(() => nodeNamed("BossComingRoll"), { fells: true });
  // This title is shown as a picture, so its text is empty.
  expect([words("TitleNameText"), Boolean(nodeNamed("NewbieFont"))]).toEqual(["", true]);
  // Listening starts only now, which leaves the fades of the opening out of the count.
  const fades = game.heard(BattleEvent.Plot_BlackScreen);
  await game.read(() => fades.length, { fells: true });
  // A pause before the end doesn't tell it twice.
  manager().pause();
  manager().resume();
  await game.until(isIdle, 2.5);
  // A second telling of the end would add another fade to the 2. The result is `None` because
  // nobody wins a plot.
  expect([game.results, fades.length, closings]).toEqual([[{ result: VideoResult.None, progress: 1 }], 2, [false]]);
});

test("skip asks first, then stops the battle and closes the screen", async () => {
  const game = await stage();
  playStory(RAID);
  await game.read(() => nodeNamed("WaveBg") && nodeNamed("SkipBtn"));
  // The first round cancels and must leave the battle open; the second confirms.
  for (const button of ["SkipBtn", "cancelButton"]) await game.visitor.tap(button);
  expect(isIdle()).toBe(false);
  for (const button of ["SkipBtn", "sureButton"]) await game.visitor.tap(button);
  await game.until(isIdle, 1);
  // Longer than the 2 seconds between the last node and the result, so a late result would be
  // noticed.
  await game.wait(4);
  expect([game.results, nodeNamed("GuideDialogue")]).toEqual([[], undefined]);
});

test("it may be paused, stopped and given a new record at any time", async () => {
  const game = await stage();
  const play = () => manager().play(battleType.Plot, ConvertPlotVideo(RAID));
  const fighting = () => game.read(() => manager().soliderMgr?.GetNowMonsterCount());
  // Returns when the ending has begun to darken the screen but `end` is still waiting for its
  // delay.
  const ending = async (): Promise<void> => {
    playStory(RAID);
    await game.until(() => nodeNamed("TitleNameBg"));
    const fades = game.heard(BattleEvent.Plot_BlackScreen);
    await game.read(() => fades.length, { fells: true });
  };
  const again = async (): Promise<void> => {
    play();
    await fighting();
    play();
    // The old monsters must be gone before those of the second record are awaited, or the first
    // fight would pass for the second.
    await game.until(() => manager().soliderMgr?.GetNowMonsterCount() === 0);
    await fighting();
  };
  for (const moment of [play, again, ending]) {
    await moment();
    manager().pause();
    manager().stop();
    await game.until(isIdle, 1);
    // Outlasts the director's end delay, so a timer that survived the stop would show up in the
    // results.
    await game.wait(3);
    expect([game.results, manager().soliderMgr]).toEqual([[], undefined]);
  }
  playStory(RAID);
  await fighting();
  expect([await leftByLogout(game), game.results, ProxyPlotBattle.IsOpened()]).toEqual([[], [], false]);
});
