/*
 * Puts up the ladder's page: a row of buttons that open other windows, and one child panel chosen
 * by the season type in the ladder model. Server answers and map changes arrive as events, and
 * these lead to the same draw method, which either refreshes the present panel or swaps it when
 * the phase has changed. Panels load later than they are asked for, so the page remembers the
 * phase it has drawn and the panel that has reported ready. The fund button is redrawn with a
 * change of phase and when its function opens or closes.
 */
import { BBattleMgr } from "../../../battle/world/BBattleMgr.ts";
import { MapEnum, MapEvent } from "../../../battle/world/mapKinds.ts";
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import {
  Button,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  models,
  Node,
  proxyOf,
  RedDef,
  TipsManager,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import { ProxyArenaCrossFund } from "../funds/ArenaCrossFundWindow.ts";
import { LadderSeasonType } from "./LadderArenaData.ts";
import { LadderArenaItem_classificationController } from "./LadderArenaItem_classification.ts";
import { LadderArenaItem_offController } from "./LadderArenaItem_off.ts";
import { LadderArenaItem_qualifyingController } from "./LadderArenaItem_qualifying.ts";
import { ProxyLadderArenaRank } from "./LadderArenaRankWindow.ts";
import { ProxyLadderArenaReward } from "./LadderArenaRewardWindow.ts";
import { ProxyLadderArenaShop } from "./LadderArenaShopWindow.ts";

const RULES = 900006308;
const FUND_AFTER_PLACEMENT = 900005807;
const FUND_CLOSED = 900005815;

const { SEASON_CLASSIFICATION, SEASON_OFF } = LadderSeasonType;

export class LadderArenaPageView extends viewOf("LadderArenaPageView", {
  contentNode: Node,
  tipBtn: Button,
  rewardBtn: Button,
  ladderFundBtn: Button,
  RedNode_crossFund: Node,
  shopBtn: Button,
  rankBtn: Button,
}) {}

/** The ladder's buttons, and the panel of the phase that the player is in. */
export class LadderArenaPageController extends UIController<LadderArenaPageView> {
  private readonly model = models.LadderArenaModel;
  /**
   * The phase that was last drawn, not necessarily the one in the model. It is undefined before
   * the first draw and after a new day, which makes the next draw build a panel instead of
   * refreshing one.
   */
  private phase: LadderSeasonType | undefined;
  /** None while it loads. */
  private panel: { updateData(): void } | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("tipBtn", () => ProxyTips2.OpenRules(RULES));
    this.tap("rewardBtn", () => ProxyLadderArenaReward.Open());
    this.tap("ladderFundBtn", "onFundBtnHandler");
    this.tap("shopBtn", () => ProxyLadderArenaShop.Open());
    this.tap("rankBtn", () => ProxyLadderArenaRank.Open());
    this.redMark("RedNode_crossFund", RedDef.Red_Arena_CrossFundBtn);
    this.hear(
      GameEvent.ActivityOpenChanged,
      (_event, id) => id === FunctionOpenEnum.FUND_ARENA_CROSS && this.showFund(),
    );
    // The map event belongs here because draw does nothing on the PVP map. Changes that came in
    // during a fight would otherwise stay unseen after the return.
    for (const event of [GameEvent.LadderArenaInfoChange, GameEvent.LadderArenaMatchChange, MapEvent.OnLoaded])
      this.hear(event, this.draw);
    // Tickets are sold anew, and everybody can be challenged again: the panel is put up again with the answer.
    this.hear(GameEvent.GameNewDay, () => {
      // With the phase forgotten, the answer's draw takes the rebuilding path even when the season
      // type is the same as yesterday. The old panel stays up until then.
      this.phase = undefined;
      this.model.C2SLadderArenaInfo(undefined, true);
    });
    this.draw();
  }

  onFundBtnHandler(): void {
    if (models.ArenaCrossFundModel.IsOpen()) ProxyArenaCrossFund.Open();
    else TipsManager.toastText(this.phase === SEASON_CLASSIFICATION ? FUND_AFTER_PLACEMENT : FUND_CLOSED);
  }

  /**
   * Two separate conditions: the function's opening decides whether the button is there, the
   * fund's own state whether it is grey. A tap on the grey button is answered with a text in
   * onFundBtnHandler.
   */
  private showFund(): void {
    this.view.ladderFundBtn.node.active = FunctionManager.instance.IsOpen(FunctionOpenEnum.FUND_ARENA_CROSS);
    this.setGray("ladderFundBtn", !models.ArenaCrossFundModel.IsOpen());
  }

  private draw(): void {
    // How a fight has ended is known before it is shown. Here it shows when the idle battle is back.
    if (BBattleMgr.instance.IsMap(MapEnum.PVP)) return;
    const phase = this.model.ladderArenaData.seasonType;
    // While the panel loads there is nothing to refresh, and the call is skipped. No change is
    // lost by that, since ready calls updateData as soon as the panel exists.
    if (phase === this.phase) return this.panel?.updateData();
    this.phase = phase;
    // The reference goes before the new panel is asked for, so an event in between can't update a
    // panel of the former phase.
    this.panel = undefined;
    this.putChild("contentNode", undefined);
    this.showFund();

    // Shared by the three phases. The last of them waits for a server answer first and compares
    // the phase again when it comes, because the season may have moved on meanwhile and a late
    // answer must not put up the wrong panel.
    const ready = (panel: { updateData(): void }): void => {
      this.panel = panel;
      panel.updateData();
    };
    if (phase === SEASON_CLASSIFICATION)
      return this.putChild("contentNode", LadderArenaItem_classificationController, ready);
    if (phase === SEASON_OFF) return this.putChild("contentNode", LadderArenaItem_offController, ready);
    // The price of a ticket depends on how many were bought.
    this.askUntilAnswered(() =>
      this.model.C2SLadderArenaBuyInfo(
        this.ifOpen(
          () => this.phase === phase && this.putChild("contentNode", LadderArenaItem_qualifyingController, ready),
        ),
      ),
    );
  }
}

export class ProxyLadderArenaPage extends proxyOf({
  view: LadderArenaPageView,
  controller: LadderArenaPageController,
  prefab: "uiprefab/ladderArena/LadderArenaPageView",
  isPage: true,
}) {}
