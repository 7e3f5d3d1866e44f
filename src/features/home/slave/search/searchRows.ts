/*
 * Draws the rows of the search, friend and rank lists. A common base fills the shared parts from
 * the player and his entry and opens his details on a tap; the two concrete rows only unpack their
 * own kind of entry, and the rank row adds its place. The base must be given its data by initData
 * before a tap has any effect.
 */
import type { BaseView, BoundFields } from "../../../../framework/mvc/viewOf.ts";
import { AvatarFrameController } from "../../../../game/common/looks/AvatarFrame.ts";
import { showRank } from "../../../../game/common/ranks/RankItem.ts";
import {
  Button,
  DateHelper,
  globalParam,
  Label,
  models,
  Node,
  Sprite,
  UIController,
  viewOf,
} from "../../../../game/kit.ts";
import type {
  BriefPlayerResult,
  HomeSlaveBriefPlayerDto,
  HomeSlaveRankItemDto,
} from "../../../../net/messages/index.ts";
import { ProxyHomeSlaveOtherPlayerDetail } from "../details/HomeSlaveOtherPlayerDetailWindow.ts";
import { HOUR, showNameAndPower, stageText } from "../playerEntry.ts";

/**
 * Both row views spread these fields, which lets the base class work with either of them.
 */
export const searchRowFields = {
  avatarFrame: Node,
  nameLabel: Label,
  figthPowerLabel: Label,
  tollgateLabel: Label,
  cdTimeNode: Node,
  goBtn: Button,
} as const;

type RowView = BaseView & BoundFields<typeof searchRowFields>;

/**
 * A missing or zero time means no protection. With an interval of 2, somebody released an hour ago
 * is still protected, and after exactly two hours no longer.
 */
const isProtected = (releaseTime = 0n): boolean =>
  releaseTime > 0n && DateHelper.getTime() - Number(releaseTime) < globalParam().homeSlaveArrestInterval * HOUR;

/** Somebody who might be captured, and the way to his details. */
abstract class SearchRow<V extends RowView> extends UIController<V> {
  private playerId: bigint | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.goBtn, () => {
      // Copied before the window opens, so its callback uses the player that was tapped even if
      // the row is given another entry meanwhile.
      const { playerId } = this;
      if (playerId) ProxyHomeSlaveOtherPlayerDetail.Open((details) => details.initData(playerId));
    });
  }

  /**
   * Sets each shared part anew, including the two that are switched on and off, so a row can be
   * filled again with another entry.
   */
  protected show(
    player: BriefPlayerResult | undefined,
    { cfgId, releaseTime }: Pick<HomeSlaveRankItemDto, "cfgId" | "releaseTime">,
  ): void {
    const { view } = this;
    this.playerId = player?.id;
    this.nested(view.avatarFrame, AvatarFrameController).showPlayer(player);
    showNameAndPower(view.nameLabel, view.figthPowerLabel, player);
    view.tollgateLabel.string = stageText(cfgId);
    view.cdTimeNode.active = isProtected(releaseTime);
    // The player may meet himself in a list, but can't go to his own details from there.
    view.goBtn.node.active = player?.id !== models.LoginModel.id;
  }
}

export class HomeSlaveSearchSlaveItem extends viewOf("HomeSlaveSearchSlaveItem", searchRowFields) {}

export class HomeSlaveSearchSlaveItemController extends SearchRow<HomeSlaveSearchSlaveItem> {
  static override readonly View = HomeSlaveSearchSlaveItem;

  initData(entry: HomeSlaveBriefPlayerDto): void {
    this.show(entry.briefPlayer, entry);
  }
}

export class HomeSlaveSearchSlaveRankItem extends viewOf("HomeSlaveSearchSlaveRankItem", {
  ...searchRowFields,
  IconRank: Sprite,
  Rank: Label,
}) {}

export class HomeSlaveSearchSlaveRankItemController extends SearchRow<HomeSlaveSearchSlaveRankItem> {
  static override readonly View = HomeSlaveSearchSlaveRankItem;

  initData(entry: HomeSlaveRankItemDto): void {
    const { view } = this;
    // An entry without a rank counts as rank 0.
    const { player, rank = 0 } = entry;
    this.show(player, entry);
    showRank(this, view, rank);
  }
}
