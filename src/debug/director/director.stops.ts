import { Drill } from "../../../sandbox/tables/world/battle/drills.ts";
import { Cast, PROLOGUE } from "../../../sandbox/tables/world/battle/plots.ts";
import { nodeNamed } from "../../../sandbox/tour/screen.ts";
import { type Step, stop } from "../../../sandbox/tour/stop.ts";
import { BattleConvert } from "../../battle/manager/BattleConvert.ts";
import { BattleManager } from "../../battle/manager/BattleManager.ts";
import { battleType } from "../../battle/manager/battleKinds.ts";
import { BSoliderMgr } from "../../battle/world/BSoliderMgr.ts";
import { watch } from "./DirectorTrial.ts";
import { playTrial, soloRecord } from "./TrialDirector.ts";

const { COPY2, Plot } = battleType;
const units = () => BattleManager.instance.soliderMgr;

const waves = [[Drill.FAN, Drill.ANYWHERE, Drill.ROUND, Drill.ROUND_BACK, Drill.IN_LINE], [Drill.BOSS]];

/** The side holds its fire, and each monster stays where it has come. */
const layouts: Step[] = [
  () => watch(() => playTrial(COPY2, soloRecord(COPY2), { waves })),
  ({ until }) =>
    until(() => {
      if (units()?.MonsterLoadLines.length) units()?.stopAllSolider(true);
      return units()?.GetNowMonsterCount() === 16;
    }),
  () => units()?.stopAllSolider(true),
];

stop("DirectorTrialView layouts", { battle: true, way: layouts });

stop("MainView after a director's battle", {
  battle: true,
  way: [...layouts, "DirectorTrialView/closeBtn", ({ until }) => until(() => BSoliderMgr.instance.GetMonsterNum())],
});

const readUntilTheRival: Step = async ({ tap, wait }) => {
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
