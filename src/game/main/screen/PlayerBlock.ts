/*
 * Keeps the player's block in step with LoginModel. setUp fills the nested cells first, then ties
 * three drawing methods to the events that can change their figures. The level is also remembered
 * as it is drawn, so that a real rise can be told from a repeated message.
 */
import { DataCache } from "../../../config/DataCache.ts";
import { GeneralItemId } from "../../../config/enums.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import { models } from "../../../framework/models/ModelManager.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import { say } from "../../../framework/text/say.ts";
import { vemo } from "../../../framework/vemo.ts";
import { CurrencyItemController } from "../../common/CurrencyItem.ts";
import { AvatarFrameController } from "../../common/looks/AvatarFrame.ts";
import { PassingEffects } from "../../common/PassingEffects.ts";
import { ScreenPart } from "./ScreenPart.ts";

const currencies = [
  ["goldItem", GeneralItemId.COIN],
  ["diamondItem", GeneralItemId.DIAMOND],
  ["starDiamondItem", GeneralItemId.STAR_DIAMOND],
] as const;

/** Who plays: head, name, level, experience, power and the three currencies. */
export class PlayerBlock extends ScreenPart {
  /**
   * Set by showPlayer, which setUp runs at once, so the level the player arrives with is not
   * celebrated.
   */
  private shownLevel = 0;

  setUp(): void {
    const { screen } = this;
    screen.nested("avatarFrame", AvatarFrameController);
    screen.redMark("redDot", RedDef.Red_Main_Role_Head);
    for (const [cell, itemId] of currencies) screen.nested(cell, CurrencyItemController).setItemID(itemId, true);
    // Has to hear the event before showPlayer does: that one overwrites shownLevel, and the new
    // level would no longer look higher.
    screen.hear(GameEvent.PlayerLvUpdate, () => this.celebrateLevel());
    this.follow(this.showPlayer, GameEvent.PlayerLvUpdate, GameEvent.BaseInfoPanelUpdateUserName, GameEvent.CaughtUp);
    // Experience lies in the backpack as an item, hence the backpack event.
    this.follow(this.showExperience, GameEvent.PlayerLvUpdate, GameEvent.BackpackDataUpdate);
    this.follow(this.showPower, GameEvent.UserPropertyUpdate);
  }

  /** The server also tells the level again. */
  private celebrateLevel(): void {
    // From 3 to 4 the sound plays; a second 4 finds shownLevel at 4 and stays silent.
    if (models.LoginModel.playerLevel <= this.shownLevel) return;
    vemo.audio.playOneShoot("audio/sound/sound_lvup");
    PassingEffects.of(this.screen).play("effect/player_lvup", 1);
  }

  private showPlayer(): void {
    const { playerLevel, userName } = models.LoginModel;
    this.shownLevel = playerLevel;
    this.view.userLvLabel.string = `Lv.${playerLevel}`;
    this.view.userNameLabel.string = userName;
  }

  private showExperience(): void {
    const player = models.LoginModel;
    // The row of the level above holds the goal: at level 4, with 30 of 120 needed for level 5,
    // the bar stands at 0.25. At the last level there is no such row.
    const next = DataCache.tables.TbGrade.get(player.playerLevel + 1);
    const experience = player.getBackItemById(GeneralItemId.EXP);
    const { userExpLabel, userExpBar } = this.view;
    userExpLabel.string = next
      ? `${player.getNumFormat(experience)}/${player.getNumFormat(next.needExp)}`
      : say("满级");
    // Converted first, because dividing big integers would drop the fraction and leave the bar at
    // 0 until the goal.
    userExpBar.progress = next ? Number(experience) / Number(next.needExp) : 1;
  }

  private showPower(): void {
    const player = models.LoginModel;
    this.view.fightingLabel.string = player.getNumFormat(player.fightPower);
  }
}
