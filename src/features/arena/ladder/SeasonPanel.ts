/*
 * Holds what the ladder's phase panels have in common, in two layers. The lower one gives a panel
 * the model, the fight log button and the player's avatar; the upper one adds what a phase with
 * fights needs: a badge, a count of fights and the reward list. The field sets are exported so
 * that a concrete view can include them, and the type parameters demand that it does. Subclasses
 * supply updateData and the red dot key, and call the protected methods when they have data to
 * show.
 */
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import { outlined } from "../../../framework/text/markup.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  DataCache,
  GameEvent,
  globalParam,
  type ItemAmount,
  Label,
  models,
  Node,
  NumberHelper,
  RedDotManager,
  RichText,
  Sprite,
  say,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { BriefPlayerResult } from "../../../net/messages/players.ts";
import { shortNumber } from "../arenaTexts.ts";
import { ProxyLadderArenaPvPLog } from "./LadderArenaPvPLogWindow.ts";

export const panelFields = { MyAvatarFrame: Node, logBtn: Button } as const;

/** What the ladder's page shows of one phase. */
export abstract class SeasonPanel<V extends BaseView & BoundFields<typeof panelFields>> extends UIController<V> {
  protected readonly model = models.LadderArenaModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.logBtn, () => ProxyLadderArenaPvPLog.Open());
    this.nested(this.view.MyAvatarFrame, AvatarFrameController);
  }

  /**
   * The page calls this once when the panel is ready and again when ladder data changes within the
   * phase, so it must be able to run repeatedly.
   */
  abstract updateData(): void;
}

export const playerFields = { nameLabel: Label, levelLabel: Label, figthPowerLabel: Label } as const;

/**
 * Without a player the labels are still written: an empty name and "LV.0". That clears what a
 * reused view showed before.
 */
export function showPlayer(
  view: BoundFields<typeof playerFields>,
  { userName = "", playerLevel = 0, fightPower }: BriefPlayerResult = {},
): void {
  view.nameLabel.string = userName;
  view.levelLabel.string = say("LV.%s", playerLevel);
  view.figthPowerLabel.string = shortNumber(fightPower);
}

export class LadderBattleRewardItem extends viewOf("LadderBattleRewardItem", {
  countLabel: Label,
  iconSprite: Sprite,
}) {}

class LadderBattleRewardItemController extends UIController<LadderBattleRewardItem> {
  static override readonly View = LadderBattleRewardItem;

  setData({ itemId, itemCount }: ItemAmount): void {
    this.view.countLabel.string = NumberHelper.getNumFormat(itemCount);
    this.setPicture("iconSprite", DataCache.tables.TbGeneralItem.get(itemId)?.icon);
  }
}

export const fightFields = {
  ...panelFields,
  countLabel: RichText,
  list_view: VirtualList,
  noNode: Node,
  rewardListView: VirtualList,
  randomChallengeButton: Button,
  challengeRedNode: Node,
  challengeNumLabel: Label,
} as const;

/** A phase in which the player fights: opponents, the fights that are left, what one brings, and a random challenge. */
export abstract class FightPanel<V extends BaseView & BoundFields<typeof fightFields>> extends SeasonPanel<V> {
  /** The red dot that counts the fights left. */
  protected abstract readonly redKey: string;

  /**
   * This just subscribes. The event may not come on opening, so a subclass has to call showBadge
   * itself for the first number.
   */
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.OnRedDotNumUpdate, () => this.showBadge());
  }

  /**
   * The event isn't filtered by key; the count of the panel's own dot is read afresh each time. At
   * 0 the red node is hidden, though the label still gets "0".
   */
  protected showBadge(): void {
    const count = RedDotManager.instance.GetRedDotNum(this.redKey);
    this.view.challengeNumLabel.string = String(count);
    this.view.challengeRedNode.active = count > 0;
  }

  /**
   * The colour tells whether fights are left: 3 of 10 gives a green 3, 0 of 10 a red 0. The limit
   * is filled into the text without a colour of its own.
   */
  protected showCount(textId: number, left: number, limit: number): void {
    const coloured = `<color=${left > 0 ? "#3dd957" : "#c33f3b"}>${left}</color>`;
    this.view.countLabel.string = outlined(texts.fill(textId, coloured, limit));
  }

  /**
   * The reward is a global parameter, the same for all opponents, so it needs no data from the
   * server.
   */
  protected showBattleReward(): void {
    const items = globalParam().ladderArenaBattleReward;
    this.fillList(this.view.rewardListView, items, LadderBattleRewardItemController, (cell, item) =>
      cell.setData(item),
    );
  }
}
