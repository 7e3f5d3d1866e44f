/*
 * Shows the player's own details, with his stage, the rules and the way to the search for new
 * retainers. RetainerDetails loads and draws the common part; this class adds its buttons and the
 * stage label. When the retainers change, it draws from the model first and then repeats the
 * request.
 */
import { ProxyTips2 } from "../../../../framework/dialogs/Tips2.ts";
import { Button, GameEvent, Label, proxyOf, UITweenType, viewOf } from "../../../../game/kit.ts";
import type { HomeSlaveBriefPlayerDto } from "../../../../net/messages/index.ts";
import { stageText } from "../playerEntry.ts";
import { ProxyHomeSlaveSearchSlave } from "../search/HomeSlaveSearchSlaveWindow.ts";
import { detailFields, RetainerDetails } from "./RetainerDetails.ts";

const RULES = 900005711;

export class HomeSlavePlayerDetailView extends viewOf("HomeSlavePlayerDetailView", {
  ...detailFields,
  titleTipsBtn: Button,
  searchBtn: Button,
  tollgateLabel: Label,
}) {}

export class HomeSlavePlayerDetailController extends RetainerDetails<HomeSlavePlayerDetailView> {
  /**
   * Selects the player's own details in the model, and gives the rows their release button and
   * countdown.
   */
  protected readonly isOwn = true;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("titleTipsBtn", () => ProxyTips2.OpenRules(RULES));
    this.tap("searchBtn", () => ProxyHomeSlaveSearchSlave.Open());
    this.hear(GameEvent.HomeSlaveUpdateSlaveInfo, () => {
      // A released retainer is gone at once, whatever becomes of the request.
      this.draw();
      // The field is read when the event comes, so this is the request initData stored; before
      // that it is an empty function.
      this.askUntilAnswered(this.reload);
    });
  }

  protected showPlayer({ cfgId }: HomeSlaveBriefPlayerDto): void {
    this.view.tollgateLabel.string = stageText(cfgId);
  }
}

export class ProxyHomeSlavePlayerDetail extends proxyOf({
  view: HomeSlavePlayerDetailView,
  controller: HomeSlavePlayerDetailController,
  prefab: "uiprefab/HomeSlavePlayerDetailView",
  tween: UITweenType.scale,
}) {}
