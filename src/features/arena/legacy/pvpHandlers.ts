// How each kind of fight on the older screen ends.
import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { VideoResult } from "../../../battle/manager/battleKinds.ts";
import { showHeroSkills } from "../../../battle/view/skillBar/showHeroSkills.ts";
import { PvPBattleTypeEnum } from "../../../config/openEnums.ts";
import { globalParam, models, texts } from "../../../game/kit.ts";
import type { ArenaCompleteResult } from "../../../net/messages/arena.ts";
import { openChallengeEnd } from "../results/ChallengeResultWindow.ts";
import type { ArenaBattleController, ArenaBattleData } from "./ArenaBattleWindow.ts";

const Title = { arena: 900003211, ladder: 900006327 } as const;
const POP_UP_DELAY = 1;

/**
 * Holds what the endings share. A result from the director and a tap on skip both lead to final,
 * which each kind of fight implements, and the controller disposes the handler when it closes or
 * receives another fight.
 */
export abstract class BasePVPBattleHandler {
  protected static readonly title: number = Title.arena;
  /** From then on the screen is closed, or another fight's. */
  protected isDisposed = false;

  constructor(
    protected readonly data: ArenaBattleData,
    protected readonly controller: ArenaBattleController,
  ) {
    // new.target is the class being constructed, so a subclass's own static title is used although
    // the constructor runs here.
    controller.view.titleLabel.string = texts.get(new.target.title);
  }

  /** `None` leaves the verdict to the server. */
  protected abstract final(result: VideoResult): void;

  /** After the 3-2-1. */
  updateView(): void {}

  onPVP_BattleResultEvent(result: VideoResult): void {
    this.controller.hideTimeLimit();
    this.final(result);
  }

  pass(): void {
    this.final(VideoResult.None);
  }

  OnDispose(): void {
    this.isDisposed = true;
  }

  /** Never that of a newer fight. */
  protected readonly closeScreen = (): void => {
    // An arrow function keeps its handler when it is handed on as a callback, so the check
    // concerns the fight it was made for.
    if (!this.isDisposed) this.controller.Close();
  };
}

class TestPvPHandler extends BasePVPBattleHandler {
  override updateView(): void {
    showHeroSkills();
  }

  /**
   * Reports nothing and shows no result: either ending just closes the screen.
   */
  protected final(): void {
    this.closeScreen();
  }
}

class ArenaPvPHandler extends BasePVPBattleHandler {
  private hasReported = false;

  /** Only a completion that was refused may be sent again. */
  protected final(result: VideoResult): void {
    if (this.hasReported) return;
    const { serverWin, battlePlayer } = this.data;
    // A skip with serverWin true reports true. A result from the director overrides serverWin:
    // Ateam reports true, and any other result except None reports false.
    const win = result === VideoResult.None ? serverWin : result === VideoResult.Ateam;
    // Set before the request, so that a second tap is ignored while the answer is pending and a
    // refusal can clear it afterwards.
    this.hasReported = true;
    models.ArenaModel.completeReq(
      battlePlayer.briefPlayer?.id ?? 0n,
      win,
      0n,
      (answer) => this.showEnd(answer),
      () => (this.hasReported = false),
    );
  }

  private showEnd(answer: ArenaCompleteResult): void {
    const open = (): void => openChallengeEnd(answer, globalParam().arenaBattleReward, this.closeScreen);
    // A disposed handler opens the pop-up at once, because its screen may be gone or showing
    // another fight. Otherwise the screen stays in view for POP_UP_DELAY seconds first.
    if (this.isDisposed) open();
    else this.controller.scheduleOnce(open, POP_UP_DELAY);
  }
}

class LadderArenaPvPHandler extends BasePVPBattleHandler {
  protected static override readonly title = Title.ladder;

  /** The ladder has settled with its answer to the challenge, whatever the director decides. */
  protected final(): void {
    // Skip has already stopped the director, but a result event arrives here without that.
    BattleManager.instance.stop();
    const { battlePlayerResult, ...scores } = models.LadderArenaModel.ladderArenaData.challengeInfoResult ?? {};
    // win comes after the spread, so the fight's own serverWin replaces the one in the answer.
    // Without an answer the scores and the player are simply absent.
    const end = { ...scores, win: this.data.serverWin, player: battlePlayerResult?.briefPlayer };
    openChallengeEnd(end, globalParam().ladderArenaBattleReward, this.closeScreen);
  }
}

/**
 * setData looks up the class by the fight's type and constructs it, so a new kind of fight needs
 * an entry here.
 */
export const pvpHandlers = {
  [PvPBattleTypeEnum.TEST]: TestPvPHandler,
  [PvPBattleTypeEnum.ARENA]: ArenaPvPHandler,
  [PvPBattleTypeEnum.LADDER_ARENA]: LadderArenaPvPHandler,
};
