import { BattleManager } from "../../../battle/manager/BattleManager.ts";
import { loadMapPicture } from "../../../battle/world/loadMapPicture.ts";
import { VTimer } from "../../../framework/timers/VTimer.ts";
import { DataCache, DateHelper, models } from "../../../game/kit.ts";
import { BaseCopyBattleHandler } from "../../copy/legacy/BaseCopyBattleHandler.ts";
import { Lobby, leaveLobby } from "../multiBoss/Lobby.ts";
import { CaptionedTimeBar } from "./CaptionedTimeBar.ts";

const TIMER = "FamilyMultiBossReadyHandler.BattleTime";
const Text = { timeLeft: 900005654 };

/** The multi boss's lobby on the older screen. No director plays it, and its end doesn't lead into the battle. */
export class FamilyMultiBossReadyHandler extends BaseCopyBattleHandler {
  private readonly timeBar = new CaptionedTimeBar(this.view, Text.timeLeft);
  private lobby: Lobby | undefined;
  /** Kept from the start: when the gathering is over, the activity's times are those of the fight. */
  private readonly gathering = models.FamilyMultiBossModel.familyBossData.GetBossTime();

  override play(): void {
    BattleManager.instance.stop();
  }

  override updateView(): void {
    const { ctrl, view } = this;
    this.showPlace();
    view.BattleBlackScreen.node.active = false;
    this.showFight(false);
    this.lobby = new Lobby(ctrl, view.bgSprite.node);
    VTimer.instance.SetTimer(TIMER, () => this.countDown());
    this.countDown();
  }

  override update(): void {
    this.lobby?.update();
  }

  override skip(): void {
    super.skip();
    leaveLobby();
  }

  override Dispose(): void {
    super.Dispose();
    VTimer.instance.CancelTimer(TIMER);
    this.lobby?.dispose();
    this.timeBar.dispose();
    this.view.bgSprite.spriteFrame = null;
    this.showFight(true);
  }

  private showPlace(): void {
    const { TbFamilyMultiBoss, TbSceneMap } = DataCache.tables;
    const place = TbSceneMap.get(TbFamilyMultiBoss.get(this.UIData.level)?.mapId ?? 0);
    if (!place) return;
    const isWanted = (): boolean => !this.isDisposed;
    loadMapPicture(place.mapAsset, isWanted, (frame) => (this.view.bgSprite.spriteFrame = frame));
  }

  /** The battle's canvas lies over the background, and would hide the lobby. */
  private showFight(shown: boolean): void {
    this.view.skillContent.active = this.view.LongBattleCanvas.node.active = shown;
  }

  private countDown(): void {
    const [begin, end] = this.gathering;
    const left = DateHelper.secondsUntil(end);
    if (left > 0) this.timeBar.show(left, (end - begin) / 1000);
    else this.closeScreen();
  }
}
