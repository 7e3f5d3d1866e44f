/*
 * Frames the tollgate list of one copy type and passes everything that varies by type to a
 * handler. The opener calls UpdateData, which picks the handler class, lets it draw the fixed
 * parts and then the changing ones, and scrolls on a later tick. The handler holds this controller
 * and draws into its view, while the controller turns events for wins and key changes into calls
 * of updateView. Until a handler exists, taps that need one and redraws do nothing.
 */
import type { CopyTypeEnum } from "../../../config/openEnums.ts";
import { StringUtil } from "../../../framework/text/StringUtil.ts";
import { CurrencyItemController } from "../../../game/common/CurrencyItem.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  Toggle,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { showRules } from "../list/CopyCard.ts";
import { ProxyCopyTollgateGift } from "./CopyTollgateGiftWindow.ts";
import { ProxyCopyTollgateMission } from "./CopyTollgateMissionWindow.ts";
import { type BaseCopyReadyEnterHandler, entryHandlers } from "./entryHandlers.ts";

export class CopyReadyEnterView extends viewOf("CopyReadyEnterView", {
  bgSprite: Sprite,
  nameLabel: Label,
  toggleNode: Node,
  toggle: Toggle,
  doubleNode: Node,
  doubleLabel: Label,
  listView: VirtualList,
  targetBtn: Button,
  RedNode_target: Node,
  giftBtn: Button,
  RedNode_gift: Node,
  exitBtn: Button,
  fightingLabel: Label,
  /** The keys. */
  diamondItem: Node,
  tipsBtn: Button,
}) {}

/** The tollgates of one type of copy. What depends on the type is its handler's. */
export class CopyReadyEnterController extends UIController<CopyReadyEnterView> {
  private handler: BaseCopyReadyEnterHandler | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("exitBtn", "Close");
    this.tap("tipsBtn", () => this.handler && showRules(this.handler.config));
    this.tap("targetBtn", () => this.openForType(ProxyCopyTollgateMission));
    this.tap("giftBtn", () => this.openForType(ProxyCopyTollgateGift));
    this.hear(GameEvent.UserPropertyUpdate, this.onFightPower);
    this.hear(GameEvent.CopyWin, this.updateView);
    // An event without a push redraws at once. One with a push redraws only if the key item is
    // among its new data, so other backpack changes don't refill the list. A type without a key
    // item ignores the event.
    this.hear(GameEvent.BackpackDataUpdate, (_event, push) => {
      const key = this.handler?.config.item;
      if (key && (!push || push.newData?.has(key.itemId))) this.updateView();
    });
    // The event reports later changes only, so the first value is drawn here.
    this.onFightPower();
  }

  UpdateData(copyType: CopyTypeEnum): void {
    const config = DataCache.tables.TbCopyType.get(copyType);
    const Handler = entryHandlers[copyType];
    // Without a config or a handler class the result is undefined, and the optional calls below
    // are skipped.
    this.handler = config && Handler && new Handler(config, this);
    // This must come before updateView: it switches the gift button on, and updateView may switch
    // it off again.
    this.handler?.initView();
    this.updateView();
    // The opener calls before the window is on the screen, where its list has no height yet.
    this.scheduleOnce(() => this.handler?.scrollTo(), 0);
  }

  updateView(): void {
    this.handler?.updateView();
  }

  SetCurrencyItem(itemId: number, limit: number): void {
    const keys = this.nested("diamondItem", CurrencyItemController);
    keys.setItemID(itemId, true);
    keys.setNumLimit(limit);
  }

  onFightPower(): void {
    this.view.fightingLabel.string = StringUtil.numberToThousand(Number(models.LoginModel.fightPower));
  }

  private openForType(proxy: {
    Open(onOpened: (window: { UpdateView(type: CopyTypeEnum): void }) => void): void;
  }): void {
    // The type is read at the tap and kept for the callback, so the opened window gets that type
    // even if the page has changed meanwhile.
    const type = this.handler?.config.id;
    if (type) proxy.Open((window) => window.UpdateView(type));
  }
}

export class ProxyCopyReadyEnter extends proxyOf({
  view: CopyReadyEnterView,
  controller: CopyReadyEnterController,
  prefab: "uiprefab/CopyReadyEnterView",
  close: "destroyRelease",
}) {}
