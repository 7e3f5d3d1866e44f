/*
 * Shows a panel with one row for each configured obtain source that is open to the player. The
 * panel's controller filters the ids and gives each row its id and a callback. The row looks the
 * source up in the table, fills itself, and hands the source back on a tap. The panel then closes
 * and has the guide lead there. Opening goes through the proxy, which first asks whether the
 * panel's own function is open.
 */
import { gameParts } from "../../../boot/gameParts.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { FunctionOpenEnum } from "../../../config/enums.ts";
import { globalParam } from "../../../config/globalParam.ts";
import type { ObtainSource } from "../../../config/records/system.ts";
import { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { Label } from "../../../engine/text/Label.ts";
import { VirtualList } from "../../../engine/widgets/VirtualList.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { UITweenType } from "../../../framework/mvc/BaseController.ts";
import { UIController } from "../../../framework/mvc/UIController.ts";
import { viewOf } from "../../../framework/mvc/viewOf.ts";
import { texts } from "../../../framework/text/LocalizationManager.ts";
import { VButton } from "../../../framework/widgets/VButton.ts";
import { proxyOf, type Proxy as WindowProxy } from "../../../framework/window/proxyOf.ts";
import { isSourceOpen } from "../../../game/common/sources/isSourceOpen.ts";
import { FunctionManager } from "../../../game/gate/FunctionManager.ts";

export class BattleFailedItem extends viewOf("BattleFailedItem", {
  recommendFlag: Node,
  gotoButton: VButton,
  functionSprite: Sprite,
  descLabel: Label,
  nameLabel: Label,
}) {}

export class BattleFailedItemController extends UIController<BattleFailedItem> {
  static override readonly View = BattleFailedItem;

  /**
   * Replaced by every `onInitView`, while the tap is registered just once: a row that is filled
   * again leads to its latest source.
   */
  private onGoto: (() => void) | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("gotoButton", () => this.onGoto?.());
  }

  /**
   * An id without a table row still gives a row: its texts are empty, its flag is hidden, and a
   * tap passes `undefined` on.
   */
  onInitView(sourceId: number, onGoto: (source: ObtainSource | undefined) => void): void {
    const source = DataCache.tables.TbObtainSource.get(sourceId);
    const { nameLabel, descLabel, recommendFlag } = this.view;
    this.onGoto = () => onGoto(source);
    nameLabel.string = source ? texts.get(source.nameId) : "";
    descLabel.string = source ? texts.get(source.descId) : "";
    recommendFlag.active = source?.recommend ?? false;
    this.setPicture("functionSprite", source && ResHelper.getFunctionPreviewIconPath(source.icon));
  }
}

export class BattleFailedView extends viewOf("BattleFailedView", { Bg_Mask: VButton, failedListView: VirtualList }) {}

/** The player may be tapping at something else when the panel comes up. */
const GUARD = "freezeCloseCd";
const GUARD_SECONDS = 0.5;

/** After a lost fight: the ways to grow stronger that are open to the player. */
export class BattleFailedController extends UIController<BattleFailedView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.SetCd(GUARD, GUARD_SECONDS);
    // While the cooldown runs, `hasCd` is true and `||` stops there: a tap after 0.3 seconds does
    // nothing, one after 0.6 closes.
    this.tap("Bg_Mask", () => this.hasCd(GUARD) || this.Close());
    const ways = globalParam().battleFailedObtainSourceIds.filter(isSourceOpen);
    this.fillList("failedListView", ways, BattleFailedItemController, (row, id) => {
      row.onInitView(id, (source) => this.goTo(source));
    });
  }

  /**
   * The panel closes even if the source is unknown; just the guiding is left out then.
   */
  private goTo(source: ObtainSource | undefined): void {
    this.Close();
    if (source) gameParts.GuideManager?.instance.onGoto(source.id);
  }
}

export class ProxyBattleFailed extends proxyOf({
  view: BattleFailedView,
  controller: BattleFailedController,
  prefab: "uiprefab/BattleFailedView",
  tween: UITweenType.scale,
  close: "destroyRelease",
  isOutcome: true,
}) {
  /**
   * While the function is closed the call ends here silently, so a caller can't count on the
   * panel, or on a callback among `values`.
   */
  static override Open(...values: Parameters<WindowProxy<BattleFailedController>["Open"]>): void {
    if (FunctionManager.instance.checkFunctionOpen(FunctionOpenEnum.LOSER)) super.Open(...values);
  }
}
