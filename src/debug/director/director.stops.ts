import { Drill } from "../../../sandbox/tables/world/battle/drills.ts";
import { Cast, PROLOGUE } from "../../../sandbox/tables/world/battle/plots.ts";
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

const readOn: Step = async ({ until, tap, wait }) => {
  await until("GuideDialogue");
  await wait(2);
  await tap("GuideDialogue");
};

stop("DirectorTrialView plot", {
  battle: true,
  way: [
    () => watch(() => playTrial(Plot, BattleConvert.ConvertPlotVideo(PROLOGUE))),
    readOn,
    readOn,
    readOn,
    ({ until }) => until(() => units()?.getFlag(Cast.RIVAL), 40),
  ],
});
