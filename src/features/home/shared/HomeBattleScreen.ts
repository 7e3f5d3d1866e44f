import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { VideoResult } from "../../../battle/manager/battleKinds.ts";
import { DuelScreen } from "../../../battle/view/panels/DuelScreen.ts";
import { showHeroSkills } from "../../../battle/view/skillBar/showHeroSkills.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import { models } from "../../../game/kit.ts";
import type { BattlePlayerResult } from "../../../net/messages/index.ts";
import "../../arena/index.ts";

/** Between the server's answer and the result. */
const REST_SECONDS = 1;

export interface HomeBattleOptions {
  /** In the place of the window's own call of a director. */
  readonly startFight?: () => void;
  /** The fight is only played: nothing is reported, and no result shows. */
  readonly isTest?: boolean;
}

/** What makes the screen a farm's, a car park's or a retainer's. */
interface HomeBattle extends HomeBattleOptions {
  readonly opponent: BattlePlayerResult | undefined;
  readonly serverWin: boolean;
  /** In seconds; it shows until the fight tells its own. */
  readonly timeLimit: number;
  readonly timerName: string;
  readonly model: { isChatHelpBattle: boolean };
  play(): void;
  /** Sends the done request. Answered or refused, it hands `end` what shows the result. */
  report(win: boolean, end: (showResult: () => void) => void): void;
}

/** A home fight that a director plays. It is won only when the server and the director both say so. */
export abstract class HomeBattleScreen extends DuelScreen {
  /** Until its end has begun. */
  private running: HomeBattle | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("skipButton", () => {
      if (!this.running) return;
      BattleManager.instance.stop();
      this.final(VideoResult.None);
    });
  }

  protected run(battle: HomeBattle): void {
    const { opponent, startFight = battle.play, timerName, isTest } = battle;
    this.unscheduleAllCallbacks();
    this.running = battle;
    models.HomeModel.isNeedContinueTollgate = true;
    this.prepare(battle.timeLimit);
    this.playIntro(opponent, startFight, () => {
      this.startSkipWait(timerName);
      if (isTest) showHeroSkills();
    });
  }

  /** Runs once for a fight. `None` leaves the verdict to the server. */
  protected final(result: VideoResult): void {
    const battle = this.running;
    if (!battle) return;
    this.running = undefined;
    this.hideTimeLimit();
    if (battle.isTest) return this.Close();
    const { serverWin, model } = battle;
    const clientWin = result === VideoResult.None ? serverWin : result === VideoResult.Ateam;
    const win = serverWin && clientWin;
    Logger.logBattle(`server: ${serverWin}, client: ${clientWin}, win: ${win}`);
    const complete = (showResult: () => void): void => {
      if (this.running) return;
      this.Close();
      showResult();
      if (!model.isChatHelpBattle) return;
      model.isChatHelpBattle = false;
      BattleManager.instance.ContinueTollgate_LONG();
    };
    battle.report(
      win,
      this.ifOpen((showResult) => this.scheduleOnce(() => complete(showResult), REST_SECONDS)),
    );
  }
}
