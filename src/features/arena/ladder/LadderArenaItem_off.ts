/*
 * Shows the player's last standing and lets him enrol for the next season, with a countdown to its
 * beginning. The two buttons follow `isRegistered`. When the countdown ends, the info is requested
 * again together with the opponents of the new phase.
 */
import { Button, DateHelper, Label, models, Sprite, texts, viewOf } from "../../../game/kit.ts";
import { ENDED } from "../arenaTexts.ts";
import { LadderSeasonType } from "./LadderArenaData.ts";
import { danPicture, NONE } from "./ladderLooks.ts";
import { panelFields, SeasonPanel } from "./SeasonPanel.ts";

const SCORE = 900006320;
const LAST_RANK = 900006321;

export class LadderArenaItem_off extends viewOf("LadderArenaItem_off", {
  ...panelFields,
  levelSprite: Sprite,
  registerBtn: Button,
  registeredBtn: Button,
  timeLabel: Label,
  nameLabel: Label,
  scoreLabel: Label,
  rankLabel: Label,
  selfLevelSprite: Sprite,
}) {}

/** Between seasons, or beside one: the last standing, and the enrolment for the next. */
export class LadderArenaItem_offController extends SeasonPanel<LadderArenaItem_off> {
  static override readonly View = LadderArenaItem_off;
  static readonly ViewPath = "ladderArena/LadderArenaItem_off";

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The model sets `nextEnrolled` before it calls back, so this redraw swaps the two buttons.
    this.tap("registerBtn", () => this.model.C2SLadderArenaRegister(this.ifOpen(() => this.updateData())));
  }

  updateData(): void {
    const { view, model } = this;
    const data = model.ladderArenaData;
    // Without a dan there is no standing to show, and no countdown is started either.
    if (!data.danRow) return;
    const { dan, score = 0, lastRank = 0 } = data.infoResult ?? {};
    for (const sprite of [view.levelSprite, view.selfLevelSprite]) this.setPicture(sprite, danPicture(dan));
    view.registeredBtn.node.active = data.isRegistered;
    view.registerBtn.node.active = !data.isRegistered;
    view.nameLabel.string = models.LoginModel.userName;
    view.scoreLabel.string = texts.fill(SCORE, score);
    // Rank 0 means that there was none, and the text for none is shown instead.
    view.rankLabel.string = texts.fill(LAST_RANK, lastRank > 0 ? `${lastRank} ` : texts.get(NONE));
    // For a phase other than the ranked one the stamp is the next beginning of a season.
    this.showCountdown("timeLabel", data.getEndStamp(LadderSeasonType.SEASON_OFF), {
      // One second is added before formatting, so 59 seconds left are written as 60.
      format: (seconds) => DateHelper.secondsFormatBriefTime(seconds + 1),
      endText: texts.get(ENDED),
      onEnd: () => model.C2SLadderArenaInfo(undefined, true),
    });
  }
}
