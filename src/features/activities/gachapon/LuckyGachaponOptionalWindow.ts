/*
 * Shows up to three options from the first row of the reward config and lets the player tick one
 * of them. A tick goes straight into LuckyGachaponModel, while the request waits until the window
 * is disposed of. The event sent after it makes the main window redraw its big prize icon.
 */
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
  texts,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";

export const OPTIONS = [0, 1, 2] as const;

export class LuckyGachaponOptionalView extends viewOf("LuckyGachaponOptionalView", {
  blockBtn: Button,
  optionalBg0: Node,
  optionalBg1: Node,
  optionalBg2: Node,
  itemSprite0: Sprite,
  itemSprite1: Sprite,
  itemSprite2: Sprite,
  itemName0: Label,
  itemName1: Label,
  itemName2: Label,
  optionalToggle0: Toggle,
  optionalToggle1: Toggle,
  optionalToggle2: Toggle,
}) {}

/** The choice of the big prize. The server hears of it whenever the window closes. */
export class LuckyGachaponOptionalController extends UIController<LuckyGachaponOptionalView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const { view } = this;
    const model = models.LuckyGachaponModel;
    const [row] = model.rewardCfg;
    this.tap("blockBtn", "Close");
    // Without a first row there is nothing to pick, so the window can still be closed but sends
    // neither request nor event.
    if (!row) return;
    for (const index of OPTIONS) {
      const option = row.selectRewards[index];
      const item = option && DataCache.tables.TbGeneralItem.get(option.itemId);
      const toggle = view[`optionalToggle${index}`];
      // An index the row has no option for hides both background and toggle: with two select
      // rewards, index 2 is undefined and the third place disappears.
      view[`optionalBg${index}`].active = toggle.node.active = option !== undefined;
      view[`itemName${index}`].string = item ? texts.get(item.nameId) : "";
      this.setPicture(`itemSprite${index}`, item?.icon);
      // Showing the stored choice must not count as a pick, hence the silent setter.
      toggle.setIsCheckedWithoutNotify(index === model.optionalSelectIndex(row));
      // The toggle that loses its tick reports too; only the one turned on may change the choice.
      this.whenToggled(toggle, (on) => on && model.pick(row, index));
    }
    this.onDispose(() => {
      model.luckyGachaponSelectRewardReq(row);
      vemo.message.dispatchEvent(GameEvent.LuckyGachaponOptionalSelect);
    });
  }
}

export class ProxyLuckyGachaponOptional extends proxyOf({
  view: LuckyGachaponOptionalView,
  controller: LuckyGachaponOptionalController,
  prefab: "uiprefab/LuckyGachaponOptionalView",
  close: "destroyRelease",
}) {}
