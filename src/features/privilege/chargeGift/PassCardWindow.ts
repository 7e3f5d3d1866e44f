/*
 * Lists the passes and funds as banners whose content comes from passCardEntries. listedKinds
 * chooses and orders the kinds, and each banner takes its name, pictures, dot and the action of
 * its tap from the entry of its kind. The list is filled once, in OnInit, so a kind that opens
 * later isn't added while the window stays.
 */
import {
  Button,
  DataCache,
  Label,
  Node,
  proxyOf,
  ResHelper,
  Sprite,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { PassCardEnum } from "../../passcard/PassCardEnum.ts";
import { listedKinds, passCardEntries } from "./passCardEntries.ts";

export class PassCardSummaryItem extends viewOf("PassCardSummaryItem", {
  summaryButton: Button,
  bgSprite: Sprite,
  nameSprite: Sprite,
  nameLabel: Label,
  redDot: Node,
}) {}

/** The banner of a pass or a fund. */
export class PassCardSummaryItemController extends UIController<PassCardSummaryItem> {
  static override readonly View = PassCardSummaryItem;
  private kind: PassCardEnum | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // The kind is read at the tap, not at the registration, so a banner that is given another kind
    // opens that one.
    this.tap("summaryButton", () => this.kind && passCardEntries[this.kind].open());
  }

  updateItem(kind: PassCardEnum): void {
    this.kind = kind;
    const { feature, picture, redKey } = passCardEntries[kind];
    // Without a row or a name the label is emptied, or a banner used again would keep its former
    // name.
    const name = DataCache.tables.TbFunctionOpen.get(feature)?.nameId;
    this.view.nameLabel.string = name ? texts.get(name) : "";
    this.setPicture("bgSprite", ResHelper.getPassCardFundImagePath(`card_${picture}`));
    this.setPicture("nameSprite", ResHelper.getPrivilegeCardAtlasPath(`name_${picture}`));
    this.redMark("redDot", redKey);
  }
}

export class PassCardView extends viewOf("PassCardView", { listView: VirtualList }) {}

/** The passes and funds that are open when it is. It lies over the frame of the perks, which opens and closes it. */
export class PassCardController extends UIController<PassCardView> {
  override OnInit(): void {
    super.OnInit();
    this.fillList("listView", listedKinds(), PassCardSummaryItemController, (entry, kind) => entry.updateItem(kind));
  }
}

export class ProxyPassCard extends proxyOf({
  view: PassCardView,
  controller: PassCardController,
  prefab: "uiprefab/PassCardView",
  isPage: true,
}) {}
