/*
 * Shows the outcome of a guard fight: the progress as a percentage, the rewards, and a card for
 * each of the three party places. The window's data comes in through one call, which picks a
 * container for the rewards and then builds the cards from the match list in CopyModel. Each card
 * draws its player through PartyMember and adds a button that sends a friend request. That button
 * turns grey after a positive answer.
 */
import {
  Button,
  type ItemAmount,
  Label,
  models,
  Node,
  PropItemController,
  proxyOf,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { CopyGuardMatchPlayerInfo } from "../../../net/messages/copies.ts";
import { memberFields, PartyMember } from "./PartyMember.ts";

/**
 * Up to this many rewards go into the plain row; one more moves them all to the virtual list.
 */
const ROW_LENGTH = 5;

export class Copy4RewardsPlayerItem extends viewOf("Copy4RewardsPlayerItem", { ...memberFields, sureButton: Button }) {}

/** A member of the party, who can be asked for his friendship. */
export class Copy4RewardsPlayerItemController extends PartyMember<Copy4RewardsPlayerItem> {
  static override readonly View = Copy4RewardsPlayerItem;

  /**
   * 0n stands for no player to ask, which covers the player's own card and an empty place.
   */
  private get mateId(): bigint {
    return this.mate?.battlePlayer?.briefPlayer?.id ?? 0n;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("sureButton", "onSureButtonHandler");
  }

  override init(isSelf: boolean, mate?: CopyGuardMatchPlayerInfo): void {
    // This stores the mate that mateId reads below, so it has to come first.
    super.init(isSelf, mate);
    // The button is hidden for an id of 0n and for somebody who is already a friend.
    this.view.sureButton.node.active = this.mateId !== 0n && !models.FriendModel.isFriendById(this.mateId);
    // Clears the grey state that an earlier request may have left on this card.
    this.showAsked(false);
  }

  onSureButtonHandler(): void {
    models.FriendModel.onAddApplyReq(
      this.mateId,
      this.ifOpen(({ value }) => value && this.showAsked(true)),
    );
  }

  private showAsked(isAsked: boolean): void {
    this.setGray("sureButton", isAsked, { deaf: true });
  }
}

export class Copy4RewardView extends viewOf("Copy4RewardView", {
  blockBg: Node,
  playerContent: Node,
  rewardsScrollView: Node,
  rewardsGridView: VirtualList,
  progressLabel: Label,
}) {}

export class Copy4RewardController extends UIController<Copy4RewardView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
  }

  /** A finished fight has a progress of 1. */
  initeData(rewards: readonly ItemAmount[], progress: number): void {
    const { progressLabel, rewardsScrollView, rewardsGridView } = this.view;
    // Number drops the trailing zeros that toFixed leaves: 0.5 becomes "50.00" and then 50%, while
    // one third becomes 33.33%.
    progressLabel.string = `${Number((100 * progress).toFixed(2))}%`;
    const fitsRow = rewards.length <= ROW_LENGTH;
    const show = (cell: PropItemController, reward: ItemAmount): void => cell.onSetData(reward, undefined, true);
    rewardsScrollView.active = fitsRow;
    rewardsGridView.node.active = !fitsRow;
    // Both containers are filled on every call, the hidden one with an empty list, so that it
    // holds no rewards of its own.
    this.fillChildren("rewardsScrollView", fitsRow ? rewards : [], PropItemController, show);
    this.fillList("rewardsGridView", fitsRow ? [] : rewards, PropItemController, show);

    // The match list holds only the mates. If one is absent, his card gets an undefined mate and
    // shows the placeholder texts.
    const [second, third] = models.CopyModel.matchList;
    const party = [{ isSelf: true }, { mate: second }, { mate: third }];
    this.fillChildren("playerContent", party, Copy4RewardsPlayerItemController, (card, { isSelf = false, mate }) =>
      card.init(isSelf, mate),
    );
  }
}

export class ProxyCopy4Reward extends proxyOf({
  view: Copy4RewardView,
  controller: Copy4RewardController,
  prefab: "uiprefab/Copy4RewardView",
  isOutcome: true,
}) {}
