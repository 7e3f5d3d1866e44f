/*
 * Shows the placement phase: the fights left, the opponents, and the player's dan beside the next
 * one. A tap on an opponent or on the random button only sends a request through the model.
 * `updateData` draws from what the model holds at that moment, so it can be repeated after each
 * change.
 */
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  globalParam,
  Label,
  models,
  Node,
  RedDef,
  Sprite,
  texts,
  UIController,
  VButton,
  viewOf,
} from "../../../game/kit.ts";
import type { LadderArenaMatchDto } from "../../../net/messages/arena.ts";
import { danPicture, NONE } from "./ladderLooks.ts";
import { FightPanel, fightFields, playerFields, showPlayer } from "./SeasonPanel.ts";

const BATTLES_LEFT = 900006310;

export class LadderPlacementItem extends viewOf("LadderPlacementItem", {
  ...playerFields,
  AvatarFrame: Node,
  levelSprite: Sprite,
  sureBtn: VButton,
}) {}

class LadderPlacementItemController extends UIController<LadderPlacementItem> {
  static override readonly View = LadderPlacementItem;
  private playerId = 0n;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The handler is registered once and reads the id when tapped, so it challenges the opponent
    // that `setData` showed last.
    this.tap("sureBtn", () => models.LadderArenaModel.C2SLadderArenaDecideChallenge(this.playerId));
  }

  setData({ player, dan }: LadderArenaMatchDto): void {
    this.playerId = player?.id ?? 0n;
    this.nested(this.view.AvatarFrame, AvatarFrameController).showPlayer(player);
    showPlayer(this.view, player);
    this.setPicture("levelSprite", danPicture(dan));
  }
}

export class LadderArenaItem_classification extends viewOf("LadderArenaItem_classification", {
  ...fightFields,
  levelLabel: Label,
  selfLevelSprite: Sprite,
  nextLevelSprite: Sprite,
}) {}

/** The placement battles, which give a newcomer his dan. */
export class LadderArenaItem_classificationController extends FightPanel<LadderArenaItem_classification> {
  static override readonly View = LadderArenaItem_classification;
  static readonly ViewPath = "ladderArena/LadderArenaItem_classification";
  protected readonly redKey = RedDef.Red_Ladder_Arena_Classification;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("randomChallengeButton", () => this.model.C2SLadderArenaDecideRandomChallenge());
  }

  updateData(): void {
    const { view } = this;
    const { infoResult, matchInfoReslut, placementsLeft, danRow } = this.model.ladderArenaData;
    // Stands before the return, because the badge does not wait for the first info answer.
    this.showBadge();
    if (!infoResult) return;
    this.showCount(BATTLES_LEFT, placementsLeft, globalParam().ladderArenaMaxDecide);
    const opponents = matchInfoReslut?.matchList ?? [];
    this.fillList("list_view", opponents, LadderPlacementItemController, (cell, entry) => cell.setData(entry));
    // Also shown while the opponents have not arrived yet, as the list is empty then too.
    view.noNode.active = opponents.length === 0;
    this.showBattleReward();

    view.levelLabel.string = texts.get(NONE);
    // The label and the picture exclude each other: without a dan the text for none takes the
    // picture's place.
    view.levelLabel.node.active = !danRow;
    view.selfLevelSprite.node.active = Boolean(danRow);
    this.setPicture("selfLevelSprite", danPicture(infoResult.dan));
    // A player without a dan counts as 0, so the next one is 1. Where there is no picture for the
    // next dan, the sprite is left as it is.
    const next = danPicture((infoResult.dan ?? 0) + 1);
    if (next) this.setPicture("nextLevelSprite", next);
  }
}
