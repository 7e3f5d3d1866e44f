/*
 * Registers sandbox stops that play battles through a director and wait until the battle reaches a
 * state that can be shown. Most of the ways start a battle with playTrial, wrap it in watch when
 * the DirectorTrialView page is wanted, and then poll with until. The steps share no variables.
 * They read the running battle through BattleManager, whose soliderMgr is fetched anew on each
 * look because it may not exist yet.
 */
import { Drill } from "../../../sandbox/tables/world/battle/drills.ts";
import { Field } from "../../../sandbox/tables/world/battle/ids.ts";
import { Cast, PROLOGUE } from "../../../sandbox/tables/world/battle/plots.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { type Step, stop } from "../../../sandbox/tour/stop.ts";
import { BattleConvert } from "../../battle/manager/BattleConvert.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { battleType } from "../../battle/manager/battleKinds.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { DataCache } from "../../config/DataCache.ts";
import { watch } from "./DirectorTrial.ts";
import { appointTrial, playTrial, soloRecord } from "./TrialDirector.ts";

const { COPY2, Plot } = battleType;
const units = () => BattleManager.instance.soliderMgr;

const waves = [[Drill.FAN, Drill.ANYWHERE, Drill.ROUND, Drill.ROUND_BACK, Drill.IN_LINE], [Drill.BOSS]];

/** The side holds its fire, and each monster stays where it has come. */
const layouts: Step[] = [
  () => watch(() => playTrial(COPY2, soloRecord(COPY2), { waves, sceneMapId: Field.TRAINING_HALL })),
  ({ until }) =>
    until(() => {
      // The order to stop is repeated on each poll while load lines remain, so monsters that
      // arrive late are halted too. The step ends at exactly 16 monsters, so a change to the waves
      // must change this number.
      if (units()?.MonsterLoadLines.length) units()?.stopAllSolider(true);
      return units()?.GetNowMonsterCount() === 16;
    }),
  () => units()?.stopAllSolider(true),
];

stop("DirectorTrialView layouts", { battle: true, way: layouts });

// Reuses the layouts steps, closes the page and then waits for a monster count above zero in the
// battle behind it.
stop("MainView after a director's battle", {
  battle: true,
  way: [...layouts, "DirectorTrialView/closeBtn", ({ until }) => until(() => BSoliderMgr.instance.GetMonsterNum())],
});

/** Each call comes while the one before is still loading or running in. */
const inAHurry: Step = async ({ until, wait }) => {
  const manager = BattleManager.instance;
  // The director is appointed before PlayCopy2 is called, so the battle is started through the
  // manager and not by playTrial.
  const director = appointTrial(COPY2, { waves, sceneMapId: Field.TOWER_ROOM });
  const play = () => manager.PlayCopy2(DataCache.tables.TbCopyTollgate.getDataList()[0]!.id, true);
  const pause = () => manager.pause();
  const resume = () => manager.resume();
  watch(play);
  await until(() => director.isBusy);
  // The calls are 0.1 seconds apart and do not wait for one another. The last play follows the
  // stop and the last call is resume, so the sequence does not end paused and the fight awaited
  // below can begin.
  for (const call of [pause, play, resume, () => manager.stop(), pause, play, pause, resume]) {
    call();
    await wait(0.1);
  }
  await until(() => director.isFighting && units()?.GetNowMonsterCount());
};
stop("DirectorTrialView after calls in a hurry", { battle: true, way: [inAHurry] });

const withoutPage: Step = async ({ until }) => {
  const director = playTrial(COPY2, soloRecord(COPY2), { sceneMapId: Field.GATE });
  await until(() => director.isFighting);
};
stop("MainView under a director's battle", { battle: true, way: [withoutPage] });

const readUntilTheRival: Step = async ({ tap, wait }) => {
  // Gives up silently after 120 rounds of half a second, not counting the time spent on taps. The
  // until step that follows in the way is what insists on the rival.
  for (let seconds = 0; seconds < 60 && !units()?.getFlag(Cast.RIVAL); seconds += 0.5) {
    if (nodeNamed("GuideDialogue")) await tap("GuideDialogue");
    await wait(0.5);
  }
};

stop("DirectorTrialView plot", {
  // The end of every plot is logged in red.
  allow: [/已无可用剧情节点/],
  battle: true,
  way: [
    () => watch(() => playTrial(Plot, BattleConvert.ConvertPlotVideo(PROLOGUE))),
    readUntilTheRival,
    ({ until }) => until(() => units()?.getFlag(Cast.RIVAL)),
  ],
});
