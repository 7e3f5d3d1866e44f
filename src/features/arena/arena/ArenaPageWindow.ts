/*
 * Shows the arena's top list and the player's own standing, and opens the windows for opponents,
 * records, rewards, fund and rules. draw works from the information that ArenaModel already holds,
 * while refresh asks for it anew and draws when the answer comes. The countdown and the ticket
 * count have events of their own, so they change without a request or a redraw of the list.
 */
import { ProxyTips2 } from "../../../framework/dialogs/Tips2.ts";
import { AvatarFrameController } from "../../../game/common/looks/AvatarFrame.ts";
import {
  Button,
  FunctionManager,
  FunctionOpenEnum,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  RedDotManager,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { NetEvent } from "../../../net/connection/NetEvent.ts";
import { arenaParts } from "../arenaParts.ts";
import { NOT_RANKED, weekCountdown } from "../arenaTexts.ts";
import { ArenaItemController, showStanding, standingFields } from "./ArenaItem.ts";
import { ProxyArenaMatch } from "./ArenaMatchWindow.ts";
import { ProxyArenaRecord } from "./ArenaRecordWindow.ts";
import { ProxyArenaReward } from "./ArenaRewardWindow.ts";

const RULES = 900003216;
const NO_RECORDS = 900020066;
const MOST_COUNTED = 99;

export class ArenaPageView extends viewOf("ArenaPageView", {
  ...standingFields,
  listView: VirtualList,
  sureBtn: Button,
  RedNode_sure: Node,
  challengeNumLabel: Label,
  recordBtn: Button,
  rewardBtn: Button,
  fundBtn: Button,
  RedNode_fund: Node,
  tipBtn: Button,
  timeLabel: Label,
}) {}

/** The top list, the player's own standing, and the ways on. */
export class ArenaPageController extends UIController<ArenaPageView> {
  private readonly model = models.ArenaModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("sureBtn", () => ProxyArenaMatch.Open());
    this.tap("recordBtn", "onRecordBtnHandler");
    this.tap("rewardBtn", () => ProxyArenaReward.Open());
    // The entry is optional, so a tap does nothing as long as no one has set openFund.
    this.tap("fundBtn", () => arenaParts.openFund?.());
    this.tap("tipBtn", () => ProxyTips2.OpenRules(RULES));
    this.hear(GameEvent.ArenaComplete, this.refresh);
    // Tickets are sold anew.
    this.hear(GameEvent.GameNewDay, this.refresh);
    // The connection has just come back, so this request goes through askUntilAnswered, unlike the
    // refreshes after a fight or on a new day.
    this.hear(NetEvent.GameServerReconnected, () => this.askUntilAnswered(() => this.refresh()));
    this.hear(GameEvent.ArenaRewardCD, this.showTimeLeft);
    this.hear(GameEvent.OnRedDotNumUpdate, this.showTickets);
    this.redMark("RedNode_sure", RedDef.Arena_EnterBtn);
    this.redMark("RedNode_fund", RedDef.Red_Arena_FundBtn);
    this.nested("head", AvatarFrameController);
    this.view.fundBtn.node.active = FunctionManager.instance.IsOpen(FunctionOpenEnum.FUND_ARENA);
    // Both calls show what is already held; opening sends no request from here. The ticket count
    // needs its own call because draw doesn't touch it.
    this.showTickets();
    this.draw();
  }

  onRecordBtnHandler(): void {
    this.model.recordReq(
      this.ifOpen((records) => {
        // A missing or empty list brings the toast, and the window opens all the same with no
        // rows.
        if (!records.infoList?.length) TipsManager.toastText(NO_RECORDS);
        ProxyArenaRecord.Open((window) => window.setData(records));
      }),
    );
  }

  private refresh(): void {
    // ifOpen keeps a late answer from drawing on a window that has been closed in the meantime.
    this.model.infoReq(this.ifOpen(() => this.draw()));
  }

  private draw(): void {
    // Before the first answer info is undefined. The defaults then give an empty top list, no
    // score and no rank.
    const { rank, score, top = [] } = this.model.info ?? {};
    const { userName, serverId, playerLevel, fightPower } = models.LoginModel;
    // A rank of 0 counts as none, just like a missing one, and shows the text for players without
    // a rank.
    this.view.rankLabel.string = rank ? String(rank) : texts.get(NOT_RANKED);
    // Rank and score come from the arena's information, but name, server, level and fight power
    // from the login data, which is there even before any arena answer.
    showStanding(this.view, { score, player: { userName, serverId, playerLevel, fightPower } });
    this.fillList("listView", top, ArenaItemController, (row, entry) => row.setData(entry));
    this.showTimeLeft();
  }

  private showTimeLeft(): void {
    this.view.timeLabel.string = weekCountdown(this.model.getSeasonRewardRemainTime());
  }

  private showTickets(): void {
    const count = RedDotManager.instance.GetRedDotNum(RedDef.Arena_EnterBtn);
    // 120 shows as "99+", 99 as "99", and 0 leaves the label empty. The number is that of the
    // button's red dot, so the two agree.
    this.view.challengeNumLabel.string = count > MOST_COUNTED ? `${MOST_COUNTED}+` : count > 0 ? String(count) : "";
  }
}

export class ProxyArenaPage extends proxyOf({
  view: ArenaPageView,
  controller: ArenaPageController,
  prefab: "uiprefab/ArenaPageView",
  isPage: true,
  close: "destroyRelease",
}) {}
