// Nothing in the game plays a plot, so tests and the tour put director and screen together here.
import { PlotBattleDirector } from "../../src/battle/directors/story/PlotBattleDirector.ts";
import { type PlotBattleController, ProxyPlotBattle } from "../../src/battle/directors/story/PlotBattleWindow.ts";
import { BattleManager } from "../../src/battle/manager/BattleManager.ts";
import { battleType } from "../../src/battle/manager/battleKinds.ts";
import { ConvertPlotVideo } from "../../src/battle/manager/directorRecords.ts";
import { BCameraMgr } from "../../src/battle/world/BCameraMgr.ts";
import { BattleEvent } from "../../src/framework/events/BattleEvent.ts";

/** Every stop closes the screen, and the idle battle comes back. */
export function playStory(stageId: number): void {
  // Both the record and its plotTollgate are needed. When either is missing, the function returns
  // before a director is appointed or a screen opened.
  const record = ConvertPlotVideo(stageId);
  const stage = record?.plotTollgate;
  if (!stage) return;
  const manager = BattleManager.instance;
  // The director's plotOverCallback and the screen's first argument share this function, so both
  // lead to the manager's stop.
  const leave = (): void => manager.stop();
  const director = new PlotBattleDirector();
  director.setBattleEvent(
    BattleEvent.Plot_BlackScreen,
    BattleEvent.Plot_BattleResultEvent,
    BattleEvent.Plot_BattleStopped,
  );
  director.plotOverCallback = leave;
  director.plotOnStopCallback = ProxyPlotBattle.Close;
  manager.appoint(battleType.Plot, director);
  // Open takes this as a callback because the last two calls need the screen. By then `appoint`
  // has run, so `play` finds the director under the same battle type.
  const onOpened = (screen: PlotBattleController): void => {
    manager.play(battleType.Plot, record);
    // Without a game camera the height is skipped and the story still plays.
    BCameraMgr.instance.gameCamera?.SetorthoHeight(stage.cameraHeight);
    screen.display();
    screen.showViewTween();
  };
  ProxyPlotBattle.Open(leave, stage.skip, stage.skipShowdelay, { onOpened });
}
