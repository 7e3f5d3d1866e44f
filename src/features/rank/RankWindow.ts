/*
 * Shows one ranking board at a time, picked by a scope and a subject, with its leader, its rows
 * and the player's own place. A tap becomes a choice, the choice is loaded through RankModel, and
 * only a board that arrives for the latest choice is drawn and marked. Two fields carry this: the
 * choice asked for and the choice that the toggles show, which differ while an answer is under
 * way. The friends' scope is the exception, as it is marked at once and handed to the SDK without
 * loading a board.
 */
import { SdkManager } from "../../boot/sdk/SdkManager.ts";
import { MyToggle } from "../../framework/widgets/MyToggle.ts";
import { AvatarFrameController } from "../../game/common/looks/AvatarFrame.ts";
import { putFlag } from "../../game/common/looks/putFlag.ts";
import { openPlayerCard } from "../../game/common/openPlayerCard.ts";
import { putLeader } from "../../game/common/ranks/putLeader.ts";
import { RankItemController } from "../../game/common/ranks/RankItem.ts";
import { SELECTSUBTYPE, SELECTTYPE } from "../../game/common/ranks/rankKinds.ts";
import { NOBODY_LEADS, placeText, scoreText, serverTag, valueText } from "../../game/common/ranks/rankRows.ts";
import {
  Button,
  FunctionManager,
  FunctionOpenEnum,
  Label,
  models,
  Node,
  proxyOf,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import type { RankBoard } from "./RankModel.ts";

const NO_FAMILY = 900002024;
const NOT_YET_BUILT = 900010005;

export class RankView extends viewOf("RankView", {
  TopDisplay1: Node,
  SpineNodeBtn1: Button,
  FoundationSpineParent: Node,
  PlayerSpineNode: Node,
  TopUserName1: Label,
  TopRankPower1: Label,
  TopQizhiNode1: Node,
  TopAvatarFrame1: Node,
  TableView: VirtualList,
  MyRankNode: Node,
  MyRankPower: Label,
  MyRank: Label,
  MyQizhiNode: Node,
  MyAvatarFrame: Node,
  MyServerName: Label,
  MyUserName: Label,
  ToggleTollgate: MyToggle,
  ToggleFamily: MyToggle,
  ToggleArena: MyToggle,
  WechatRank: Node,
  ToggleLocal: MyToggle,
  ToggleCross: MyToggle,
  ToggleWechat: MyToggle,
  BtnExit: Button,
}) {}

/**
 * A force-banned gate hides its toggle at the opening; whether the function is open is checked
 * only at the tap.
 */
const scopes = [
  { scope: SELECTTYPE.LOCAL, toggle: "ToggleLocal", gate: FunctionOpenEnum.RANKING_LOCAL },
  { scope: SELECTTYPE.CROSS, toggle: "ToggleCross", gate: FunctionOpenEnum.RANKING_CROSS },
  { scope: SELECTTYPE.WECHAT, toggle: "ToggleWechat", gate: FunctionOpenEnum.RANKING_WECHAT },
] as const;

/**
 * The number of rows here is a factor in the board number that load works out, so a fourth subject
 * would shift the boards of the later scopes.
 */
const subjects = [
  { subject: SELECTSUBTYPE.TOLLGATE, toggle: "ToggleTollgate" },
  { subject: SELECTSUBTYPE.FAMILY, toggle: "ToggleFamily" },
  { subject: SELECTSUBTYPE.ARENA, toggle: "ToggleArena" },
] as const;

type ChoiceToggle = (typeof scopes)[number]["toggle"] | (typeof subjects)[number]["toggle"];

interface Choice {
  readonly scope: SELECTTYPE;
  readonly subject: SELECTSUBTYPE;
}

/** One board at a time. A tap chooses at once, but the marks move only when the board has come. */
export class RankController extends UIController<RankView> {
  private chosen: Choice = { scope: SELECTTYPE.LOCAL, subject: SELECTSUBTYPE.TOLLGATE };
  /**
   * Choices are compared by reference, so this must start as the very same object. An equal copy
   * would pass for a choice still under way.
   */
  private marked = this.chosen;
  private selectRankData: RankBoard | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    this.mark(this.chosen);
    for (const { scope, toggle, gate } of scopes) {
      view[toggle].node.active = !FunctionManager.instance.checkFunctionForceBan(gate);
      this.whenChosen(toggle, () => this.setCurSelectType(scope, gate));
    }
    for (const { subject, toggle } of subjects) {
      this.whenChosen(toggle, () => this.setCurSelectSubType(subject));
    }
    this.tap("BtnExit", "Close");
    this.tap("SpineNodeBtn1", "showLeaderInfo");
    // The leader and the own row stay hidden until the first board is drawn.
    view.TopDisplay1.active = view.MyRankNode.active = false;
    // Each opening starts without kept boards, while a switch back and forth within it uses those
    // that have come.
    models.RankModel.clearRankData();
    this.askFor(this.chosen);
    this.askAfterBreaks(() => {
      models.RankModel.clearRankData();
      // The friends' scope has no board to load here; the emptied map makes the next other choice
      // ask anew.
      if (this.chosen.scope !== SELECTTYPE.WECHAT) this.load(this.chosen);
    });
  }

  showLeaderInfo(): void {
    openPlayerCard(this.selectRankData?.rankingList?.[0]?.player);
  }

  private whenChosen(toggle: ChoiceToggle, choose: () => void): void {
    this.whenToggled(toggle, (on) => on && choose());
    // A tap on what is still marked takes back a choice whose board hasn't come yet.
    this.tap(toggle, () => this.view[toggle].isChecked && this.chosen !== this.marked && choose());
  }

  /**
   * A closed function only sets the toggles back. For the friends' scope, mark also replaces the
   * pending choice, so a board still under way is dropped when it comes.
   */
  private setCurSelectType(scope: SELECTTYPE, gate: FunctionOpenEnum): void {
    if (!FunctionManager.instance.checkFunctionOpen(gate, true)) return this.showMarks();
    if (scope !== SELECTTYPE.WECHAT) return this.askFor({ ...this.chosen, scope });
    this.mark({ ...this.marked, scope });
    SdkManager.instance.postMessage();
  }

  private setCurSelectSubType(subject: SELECTSUBTYPE): void {
    this.askFor({ ...this.chosen, subject });
  }

  private askFor(choice: Choice): void {
    // Until the board comes the toggles stay where they were, so that the tap can be repeated if it never does.
    this.showMarks();
    this.chosen = choice;
    // The load is bound to this choice object, so an attempt repeated after a newer tap ends at
    // once.
    this.inNextFrame(() => this.askUntilAnswered(() => this.load(choice)));
  }

  /**
   * The choice is checked twice, before asking and again on arrival, because another tap may come
   * in between. A late board is still kept by the model, but not drawn.
   */
  private load(choice: Choice): void {
    if (this.chosen !== choice) return;
    const arrived = (board: RankBoard): void => {
      if (this.chosen === choice) this.show(board, choice);
    };
    // For the stage board of all servers, scope 2 and subject 1 give 3 * (2 - 1) + 1 = 4, which is
    // CROSSTOLLGATE.
    const id = subjects.length * (choice.scope - 1) + choice.subject;
    models.RankModel.onRankDataReq(id, this.ifOpen(arrived));
  }

  /** The toggles say this choice, and it is the one that the next tap changes. */
  private mark(choice: Choice): void {
    this.chosen = this.marked = choice;
    this.showMarks();
  }

  /**
   * Sets the toggles without notifying, since a notified change would come back through
   * whenToggled as a new choice.
   */
  private showMarks(): void {
    const { view, marked } = this;
    const set = (toggle: MyToggle, on: boolean): void => {
      toggle.setIsCheckedWithoutNotify(on);
      toggle.setMark(on);
    };
    for (const { scope, toggle } of scopes) set(view[toggle], scope === marked.scope);
    for (const { subject, toggle } of subjects) set(view[toggle], subject === marked.subject);
    view.WechatRank.active = marked.scope === SELECTTYPE.WECHAT;
  }

  private show(board: RankBoard, choice: Choice): void {
    const { top3Player, rankingList, self } = board;
    if (!top3Player && !rankingList && !self) {
      TipsManager.toastText(NOT_YET_BUILT);
      // Takes the choice back to the marked one, so the board on show remains and the same tap can
      // be made again.
      return this.mark(this.marked);
    }
    // Must be read before mark makes the two equal. A reload of the same choice after a break
    // gives false, and the list keeps its scroll position.
    const isAnother = this.marked !== choice;
    this.selectRankData = board;
    this.mark(choice);
    this.showLeader(board, choice);
    this.showOwnRow(board, choice);
    this.fillList("TableView", rankingList ?? [], RankItemController, (cell, row) =>
      cell.renderUI(row, choice.scope, choice.subject),
    );
    if (isAnother) this.view.TableView.scrollTo(0);
  }

  private showLeader({ top3Player, rankingList }: RankBoard, { scope, subject }: Choice): void {
    const { view } = this;
    // Without top3Player nobody is shown as leader, even if the list has rows. Flag, frame and
    // figure are still handled before the early return below.
    const row = top3Player && rankingList?.[0];
    const isFamily = subject === SELECTSUBTYPE.FAMILY;
    view.TopDisplay1.active = true;
    view.TopQizhiNode1.active = isFamily;
    view.TopAvatarFrame1.active = !isFamily;
    putFlag(this, view.TopQizhiNode1, row?.family);
    const head = this.nested("TopAvatarFrame1", AvatarFrameController);
    head.onInitView("", row?.player?.avatarFrameId, () => this.showLeaderInfo());
    putLeader(this, { hero: view.PlayerSpineNode, foundation: view.FoundationSpineParent }, row && top3Player[0]);
    if (!row) {
      view.TopUserName1.string = texts.get(NOBODY_LEADS);
      view.TopRankPower1.string = "0";
      return;
    }
    const server = scope === SELECTTYPE.CROSS ? serverTag((row.player ?? row.family)?.serverId) : "";
    view.TopUserName1.string = server + (row.player?.userName ?? row.family?.name ?? "");
    view.TopRankPower1.string = subject === SELECTSUBTYPE.TOLLGATE ? scoreText(row) : valueText(row, subject);
  }

  /**
   * A board without an own entry is drawn from an empty row. The player's name comes from the
   * login, so it is there even then, while a missing family gets its own text.
   */
  private showOwnRow({ self = {} }: RankBoard, { scope, subject }: Choice): void {
    const { view } = this;
    const isFamily = subject === SELECTSUBTYPE.FAMILY;
    const owner = self.player ?? self.family;
    view.MyRankNode.active = true;
    view.MyRank.string = placeText(self.rank);
    view.MyRankPower.string = valueText(self, subject);
    view.MyUserName.string = isFamily ? (self.family?.name ?? texts.get(NO_FAMILY)) : models.LoginModel.userName;
    // The server is named only on boards of all servers, and only if the entry has a player or a
    // family to take it from.
    view.MyServerName.node.active = scope === SELECTTYPE.CROSS && owner !== undefined;
    view.MyServerName.string = serverTag(owner?.serverId);
    view.MyQizhiNode.active = isFamily;
    view.MyAvatarFrame.active = !isFamily;
    putFlag(this, view.MyQizhiNode, self.family);
    this.nested("MyAvatarFrame", AvatarFrameController);
  }
}

export class ProxyRank extends proxyOf({ view: RankView, controller: RankController, prefab: "uiprefab/RankView" }) {}
