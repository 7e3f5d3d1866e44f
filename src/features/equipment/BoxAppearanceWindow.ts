/*
 * Lists the box skins that the player owns and lets one be put to use. UpdateView joins the
 * server's entries with their config rows and then selects one. Later taps on the list also go
 * through onSelectBox, which redraws both the list and the use button. The use button only sends
 * the request; the display follows when the update event runs UpdateView again.
 */
import { UnlockCondEnum } from "../../config/openEnums.ts";
import type { Box } from "../../config/records/equipment.ts";
import { StringUtil } from "../../framework/text/StringUtil.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  say,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";

const FOR_EVER = 900000524;
const UNTIL = 900000525;

interface OwnedSkin {
  readonly row: Box;
  /**
   * Milliseconds since the epoch, as Date takes them; read only for skins with a time condition.
   */
  readonly expireTime: bigint;
}

export class BoxAppearanceItem extends viewOf("BoxAppearanceItem", {
  selectNode: Node,
  useNode: Node,
  iconSprite: Sprite,
  nameLabel: Label,
  idLabel: Label,
  timeLabel: Label,
}) {}

class BoxAppearanceItemController extends UIController<BoxAppearanceItem> {
  static override readonly View = BoxAppearanceItem;

  setData({ row, expireTime }: OwnedSkin, selectedId: number): void {
    const { view } = this;
    view.selectNode.active = row.id === selectedId;
    view.useNode.active = row.id === idInUse();
    this.setPicture("iconSprite", row.uiSrc);
    view.nameLabel.string = texts.get(row.nameId);
    view.idLabel.string = `${row.id}`;
    view.timeLabel.string =
      row.condition === UnlockCondEnum.TIME_CON
        ? texts.fill(UNTIL, StringUtil.format(new Date(Number(expireTime)), say("yyyy.MM.dd")))
        : texts.get(FOR_EVER);
  }
}

const idInUse = (): number => models.EquipmentModel.boxAppearanceInfo.curId ?? 0;

export class BoxAppearanceView extends viewOf("BoxAppearanceView", {
  BlockBg: Button,
  closeBtn: Button,
  listView: VirtualList,
  useBtn: Button,
}) {}

/** The skins that the player owns for the box. Whoever opens it has just asked the server for them. */
export class BoxAppearanceController extends UIController<BoxAppearanceView> {
  listData: readonly OwnedSkin[] = [];
  /** The selected skin. */
  curId = 0;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("useBtn", () => models.EquipmentModel.C2SBoxAppearanceChange(this.curId));
    this.hear(GameEvent.BoxApearanceUpdate, this.UpdateView);
  }

  override OnStartShow(): void {
    this.UpdateView();
  }

  UpdateView(): void {
    const { ownBoxes = [] } = models.EquipmentModel.boxAppearanceInfo;
    // Entries without a config row, or whose row is invisible, drop out here, so a cell can rely
    // on having a row.
    this.listData = ownBoxes.flatMap(({ id = 0, expireTime = 0n }) => {
      const row = DataCache.tables.TbBox.get(id);
      return row && !row.invisible ? { row, expireTime } : [];
    });
    // News may come while the player looks at another one.
    this.onSelectBox(this.listData.some(({ row }) => row.id === this.curId) ? this.curId : idInUse());
  }

  onSelectBox(id: number): void {
    this.curId = id;
    // The skin in use needs no button, so it is shown only for another one.
    this.view.useBtn.node.active = id !== idInUse();
    // Filled again on each selection, because the cells get the selected id only through setData.
    this.fillList("listView", this.listData, BoxAppearanceItemController, (cell, skin) => cell.setData(skin, id), {
      onTap: ({ row }) => this.onSelectBox(row.id),
    });
  }
}

export class ProxyBoxAppearance extends proxyOf({
  view: BoxAppearanceView,
  controller: BoxAppearanceController,
  prefab: "uiprefab/BoxAppearanceView",
  close: "destroyRelease",
}) {}
