/*
 * Shows how much of a currency the player owns, in a full cell and a light one, both built on
 * CurrencyCell. The full cell keeps count and limit apart and writes them together, so either may
 * be set first. Coins from the idle battle take a longer way: the ordinary backpack update is held
 * back, the battle HUD is asked to let coins fly, and the number changes when the event for the
 * end of the flight is heard.
 */
import { gameParts } from "../../boot/gameParts.ts";
import { GeneralItemId } from "../../config/enums.ts";
import type { GeneralItem } from "../../config/records/items.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { Label } from "../../engine/text/Label.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { vemo } from "../../framework/vemo.ts";
import type { BackpackDataPush } from "../../net/messages/index.ts";
import { CurrencyCell } from "./CurrencyCell.ts";
import { ItemTraceEnum } from "./itemTrace.ts";

/**
 * This only adds a type: it makes the event's payload a number for those who send or hear it.
 */
declare module "../../framework/events/MessageManager.ts" {
  interface EventData {
    /** The item whose flight into its counter has ended. */
    [GameEvent.ToChangNumAfterShow]: number;
  }
}

const CLICK_SOUND = "audio/sound/sound_click";

/** What the idle battle drops lies on the ground first, and is counted when it has flown to its counter. */
const isBattleLoot = (traceId = 0): boolean =>
  traceId === ItemTraceEnum.HOOK_TOLLGATE_WAVE_REWARD || traceId === ItemTraceEnum.HOOK_TOLLGATE_REWARD;

export class CurrencyItem extends viewOf("CurrencyItem", { currencyLabel: Label, currencyIcon: Sprite }) {}
export class Currency2Item extends viewOf("Currency2Item", {
  currencyLabel: Label,
  currencyIcon: Sprite,
  propertyAdd: Node,
}) {}

/** The full cell: with a limit where there is one, and with coins that fly in from the battlefield. */
export class CurrencyItemController extends CurrencyCell<CurrencyItem> {
  static override readonly View = CurrencyItem;
  _isNeedClickSound = false;
  count: string | undefined;
  countLimit: number | string | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.hear(GameEvent.OnBackpackDataAdd, (_event, gain) => {
      if (gain && this.isCoin(gain.itemId) && isBattleLoot(gain.traceId)) this.letCoinsFly();
    });
    this.hear(GameEvent.ToChangNumAfterShow, (_event, itemId) => {
      if (this.isCoin(itemId)) this.showCount();
    });
  }

  override OnDispose(): void {
    super.OnDispose();
    // Both are dropped together, or an old limit would be written beside the next count.
    this.count = this.countLimit = undefined;
  }

  setNum(text: string): void {
    this.count = text;
    this.write();
  }
  setNumLimit(limit?: number | string): void {
    this.countLimit = limit;
    this.write();
  }
  setNeedClickSound(needed: boolean): void {
    this._isNeedClickSound = needed;
  }

  override onAdd(): void {
    if (this._isNeedClickSound) vemo.audio.playOneShoot(CLICK_SOUND);
    super.onAdd();
  }

  /**
   * A coin cell leaves its number alone for battle loot and also for a null push, and waits for
   * the end of the flight. A coin push with another trace id, or any push to a cell of another
   * currency, refreshes at once.
   */
  protected override onBackpackUpdate(push: BackpackDataPush | null): void {
    const waits = this.isCoin(this.nItemId) && (!push || isBattleLoot(push.traceId));
    if (!waits) this.showCount();
  }

  /**
   * Both the cell and the given item must be coins, so a cell of another currency ignores the coin
   * events. Given the cell's own id, it simply asks whether this is a coin cell.
   */
  private isCoin(itemId: number): boolean {
    return this.nItemId === GeneralItemId.COIN && itemId === GeneralItemId.COIN;
  }

  private letCoinsFly(): void {
    const hud = gameParts.BattleHudManager?.instance;
    // Without a HUD there is no flight to wait for, so the count is shown straight away.
    if (!hud) return this.showCount();
    const hero = gameParts.BSoliderMgr?.instance.HeroSolider;
    const advance = gameParts.BMapMgr?.instance.GetHangUpMap()?.HUData.targetPos ?? 0;
    // The coins are taken up 400 ahead of the hero, or 100 past the map's target when there is no
    // hero. With neither hero nor map the target counts as 0, which gives x = 100.
    hud.AbsorbUnderCoin(hero ? { x: hero.node.worldPosition.x + 400, y: -100 } : { x: advance + 100, y: 0 }, true);
  }

  private write(): void {
    // Values set while there is no view stay in the fields and appear with the next write.
    if (!this.isValid || !this.view) return;
    const { count = "", countLimit } = this;
    // A count of "50" with a limit of 100 reads "50/100". A limit of 0 counts as none and leaves
    // "50".
    this.view.currencyLabel.string = countLimit ? `${count}/${countLimit}` : count;
  }
}

/** The light cell; a plus tells that there are places where more is to be had. */
export class Currency2ItemController extends CurrencyCell<Currency2Item> {
  static override readonly View = Currency2Item;
  setNum(text: string): void {
    this.view.currencyLabel.string = text;
  }

  protected override showItem(item: GeneralItem): void {
    super.showItem(item);
    // Set both ways, so that the plus of an earlier item goes when the next one has no sources.
    this.view.propertyAdd.active = item.obtainSourceIds.length > 0;
  }
}

registerComponents(CurrencyItemController, Currency2ItemController);
