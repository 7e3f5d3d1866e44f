/*
 * Draws the rows of two lists, the parks of players and the common parks. Each controller's
 * initData turns its record into a park pair, a name and bonuses, and the shared show fills the
 * labels and keeps the pair. A tap on the go button asks for the brief info of the kept pair, and
 * the jump follows from the answer.
 */
import { HomeParkAdornEffectEnum as Effect } from "../../../../config/openEnums.ts";
import type { HomeParkPublic } from "../../../../config/records/park.ts";
import type { BaseView, BoundFields } from "../../../../framework/mvc/viewOf.ts";
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  say,
  texts,
  UIController,
  vemo,
  viewOf,
} from "../../../../game/kit.ts";
import type { HomeParkPlayerDto } from "../../../../net/messages/index.ts";
import { type Bonuses, bonusesOf, idOf, type ParkPair } from "../parkRules.ts";

export const parkRowFields = {
  nameLabel: Label,
  birdCoinLabel: Label,
  mountRefitLabel: Label,
  rewardLabel: Label,
  goBtn: Button,
  myMountTab: Node,
  cdTimeNode: Node,
} as const;

const BONUSES = [
  ["birdCoinLabel", Effect.PARK_COIN],
  ["mountRefitLabel", Effect.PARK_REFIT_POINT],
  ["rewardLabel", Effect.PARK_REWARD_RATE],
] as const;

/** A car park in a list. Its tags only tell: nothing keeps the player from a visit. */
abstract class ParkRow<V extends BaseView & BoundFields<typeof parkRowFields>> extends UIController<V> {
  /**
   * A publicId other than 0 marks a common park; with 0 the park is that of playerId. Both ids are
   * empty until show has run.
   */
  private park: ParkPair = { playerId: 0n, publicId: 0 };

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.goBtn, () => {
      // The kind is read before the request leaves, so the event still fits the tapped row if show
      // gives it another park before the answer.
      const jump = this.park.publicId ? GameEvent.HomeParkJumpToCommonPark : GameEvent.HomeParkJumpToOtherPlayerPark;
      models.HomeParkModel.homeParkGetBriefInfoReq(this.park, () => vemo.message.dispatchEvent(jump));
    });
  }

  protected show(park: ParkPair, name: string, bonuses: Bonuses): void {
    const { view } = this;
    this.park = park;
    view.nameLabel.string = name;
    // Bonuses are in hundredths of a percent and rounded down: 1250 shows as 12%. An effect that
    // the park lacks shows as 0%.
    for (const [field, effect] of BONUSES) view[field].string = `${Math.floor((bonuses.get(effect) ?? 0) / 100)}%`;
    view.myMountTab.active = models.HomeParkModel.checkParkHasMyMount(idOf(park));
    view.cdTimeNode.active = !models.HomeParkModel.getCanParkByPlayerId(idOf(park));
  }
}

export class HomeParkSearchParkItem extends viewOf("HomeParkSearchParkItem", {
  ...parkRowFields,
  lvLabel: Label,
  fullTabNode: Node,
}) {}

export class HomeParkSearchParkItemController extends ParkRow<HomeParkSearchParkItem> {
  static override readonly View = HomeParkSearchParkItem;

  /**
   * Without an owner record the row still draws, with player id 0n, an empty name and level 0.
   */
  initData({ briefPlayerResult: owner, propertyMap, full = false }: HomeParkPlayerDto): void {
    this.show({ playerId: owner?.id ?? 0n, publicId: 0 }, owner?.userName ?? "", bonusesOf(propertyMap));
    this.view.lvLabel.string = say("LV.%s", owner?.playerLevel ?? 0);
    this.view.fullTabNode.active = full;
  }
}

export class HomeParkSearchCommonParkItem extends viewOf("HomeParkSearchCommonParkItem", parkRowFields) {}

export class HomeParkSearchCommonParkItemController extends ParkRow<HomeParkSearchCommonParkItem> {
  static override readonly View = HomeParkSearchCommonParkItem;

  /**
   * Here the name is a text id to look up, and the bonuses come from the model by park id instead
   * of from a property map.
   */
  initData({ id, name }: HomeParkPublic): void {
    this.show({ playerId: 0n, publicId: id }, texts.get(name), models.HomeParkModel.getParkAddCfg(id));
  }
}
