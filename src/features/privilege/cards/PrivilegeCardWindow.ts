/*
 * Shows the privilege cards as a list, with one button that claims for all of them at once. The
 * list is filled when the window opens, after such a claim and when the game has caught up, each
 * time from the ids in the model's current order. Between these fills a timer refreshes just the
 * times of the entries.
 */
import {
  Button,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { PrivilegeCardSummaryItemController } from "./PrivilegeCardSummaryItem.ts";

const CLAIM_ALL = 900001808;
const TIME_TASK = "privilegeCardTimeTask";

export class PrivilegeCardView extends viewOf("PrivilegeCardView", {
  listView: VirtualList,
  OneKeyBtn: Button,
  OneKeyLabel: Label,
  OneKey_RedDot: Node,
}) {}

/** The list of the cards. It lies over the frame of the perks, which opens and closes it. */
export class PrivilegeCardController extends UIController<PrivilegeCardView> {
  private readonly model = models.PrivilegeCardModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The answer may come after the window has closed, so the refill goes through ifOpen.
    this.tap("OneKeyBtn", () => this.model.receiveRewardOneKey(this.ifOpen(() => this.showCards())));
    this.redMark("OneKey_RedDot", RedDef.Red_Privilege_Card_OneKey_Button);
    this.view.OneKeyLabel.string = texts.get(CLAIM_ALL);
    this.hear(GameEvent.CaughtUp, this.showCards);
    this.showCards();
    this.SetTimer(TIME_TASK, () => {
      // The entries are looked up anew at each tick, because the list may have made or dropped
      // some.
      for (const entry of this.node.getComponentsInChildren(PrivilegeCardSummaryItemController)) entry.updateTimer();
    });
  }

  private showCards(): void {
    const cardIds = this.model.getPrivileCardIdList();
    this.fillList("listView", cardIds, PrivilegeCardSummaryItemController, (entry, id) => entry.updateItem(id));
  }
}

export class ProxyPrivilegeCard extends proxyOf({
  view: PrivilegeCardView,
  controller: PrivilegeCardController,
  prefab: "uiprefab/PrivilegeCardView",
  isPage: true,
}) {}
