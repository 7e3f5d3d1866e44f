/*
 * Shows the world boss in the copy list. The card draws the hours and the leader from the shared
 * boss model, asks the server for fresh data, and draws again whenever the boss's status changes.
 */
import type { CopyType } from "../../../config/records/copies.ts";
import { GameEvent, Label, models, viewOf } from "../../../game/kit.ts";
import { ProxyCopyMultiBoss } from "../worldBoss/CopyMultiBossWindow.ts";
import { leaderFields, showLeader } from "../worldBoss/showLeader.ts";
import { CopyCard, cardFields } from "./CopyCard.ts";

export class CopyItem6 extends viewOf("CopyItem6", { ...cardFields, ...leaderFields, timeLabel: Label }) {}

/** The world boss, with its hours and who leads the ranking. */
export class CopyItem6Controller extends CopyCard<CopyItem6> {
  static override readonly View = CopyItem6;

  /**
   * Listens and draws before asking, so the card shows what is already known while the answer is
   * on its way.
   */
  override initData(row: CopyType): void {
    super.initData(row);
    this.hear(GameEvent.CopyMultiBossStatusChange, this.updateTop);
    this.updateTop();
    this.askUntilAnswered(() => models.CopyMultiBossModel.C2SCopyMultiBossInfo());
  }

  updateTop(): void {
    const { bossData } = models.CopyMultiBossModel;
    // Without boss data there are no hours to format, so the label is emptied.
    this.view.timeLabel.string = bossData.bossInfoDto ? bossData.getBossActivityTimeStr() : "";
    showLeader(this, this.view);
  }

  /**
   * Asks again before entering. `ifOpen` keeps the window from appearing if the card has been
   * closed in the meantime.
   */
  protected onTap(): void {
    models.CopyMultiBossModel.C2SCopyMultiBossInfo(this.ifOpen(() => ProxyCopyMultiBoss.Open()));
  }
}
