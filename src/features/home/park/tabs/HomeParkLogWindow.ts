/*
 * Lists the log of the player's car park, where a row can show the extra rewards of its entry and
 * lead to the other player's car park. The list is filled from `HomeParkModel` at once, again when
 * the server answers, and again when the red dot of the log lights up. Each row gets its entry
 * together with the player whom the model finds for it.
 */
import { ProxyCommonReward } from "../../../../game/common/CommonReward.ts";
import {
  Button,
  GameEvent,
  type ItemAmount,
  isDotLit,
  itemAmounts,
  models,
  RedDef,
  say,
  VirtualList,
  vemo,
  viewOf,
} from "../../../../game/kit.ts";
import type { BriefPlayerResult, HomeParkLogItemDto } from "../../../../net/messages/index.ts";
import { HomeLogRow, logRowFields } from "../../shared/HomeLogRow.ts";
import { PlaceTab, tabFields } from "../../shared/PlaceTab.ts";

export class HomeParkLogItem extends viewOf("HomeParkLogItem", { ...logRowFields, rewardBtn: Button }) {}

class HomeParkLogItemController extends HomeLogRow {
  static override readonly View = HomeParkLogItem;
  /**
   * `declare` only narrows the type. A plain field here could be set to undefined after the base
   * constructor has run and so wipe out the view.
   */
  declare view: HomeParkLogItem;
  private finds: readonly ItemAmount[] = [];

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap(this.view.rewardBtn, () => {
      const { finds } = this;
      ProxyCommonReward.Open((window) => window.updateView(finds, say("奇遇奖励")));
    });
  }

  override initData(entry: HomeParkLogItemDto, player: BriefPlayerResult | undefined): void {
    // The id is all that a visit needs, so a player of whom the answer has no record loses only his name.
    super.initData(entry, player ?? { id: entry.targetPlayerId ?? 0n });
    this.finds = itemAmounts(entry.rateReward);
    // The button shows only when there is something to list, so its window never opens empty.
    this.view.rewardBtn.node.active = this.finds.length > 0;
  }

  protected titleOf(other: BriefPlayerResult | undefined): string {
    // Without another player the title names the logged-in one. A record that holds only an id has
    // no name and gives a blank title, not a level alone.
    const { userName, playerLevel = 0 } = other ?? models.LoginModel;
    return userName ? `${userName} ${say("LV.%s", playerLevel)}` : "";
  }

  protected visit({ id: playerId = 0n }: BriefPlayerResult): void {
    // The event goes out only once the brief info has arrived, so the jump finds the car park that
    // was asked for.
    models.HomeParkModel.homeParkGetBriefInfoReq({ playerId, publicId: 0 }, () =>
      vemo.message.dispatchEvent(GameEvent.HomeParkJumpToOtherPlayerPark),
    );
  }
}

export class HomeParkLogView extends viewOf("HomeParkLogView", { ...tabFields, listView: VirtualList }) {}

export class HomeParkLogController extends PlaceTab<HomeParkLogView> {
  static override readonly View = HomeParkLogView;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const model = models.HomeParkModel;
    // It reads the model each time it runs, so one function serves all three occasions. Before the
    // first answer the list is empty.
    const fill = (): void =>
      this.fillList("listView", model.homeParkLogInfo?.logItems ?? [], HomeParkLogItemController, (row, entry) =>
        row.initData(entry, model.getTargetPlayerInfoInLog(entry.targetPlayerId)),
      );
    fill();
    this.askUntilAnswered(() => model.homeParkLogInfoReq(this.ifOpen(fill)));
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key: string) => {
      // The event comes for other dots too, and also when one goes out; only the log's own dot
      // lighting up is worth a request.
      if (key === RedDef.Home_Park_Log_Btn && isDotLit(key)) model.followLog(this.ifOpen(fill));
    });
  }
}
