import type { BaseView } from "../../../framework/mvc/viewOf.ts";
import { readGoodsLabel, yuanText } from "../../../game/common/goodsTexts.ts";
import { Button, Label, Node, UIController } from "../../../game/kit.ts";
import { cardRow, goodsOfCard, perksOf } from "../cardRows.ts";
import { PrivilegeCardDetailItemController } from "./PrivilegeCardDetailItem.ts";

export const cardOfferFields = {
  nameLabel: Label,
  simpleLayout: Node,
  tip2: Node,
  tip2TitleLabel: Label,
  tip2Label: Label,
  buyBtn: Button,
  buyLabel: Label,
};

type Fields = typeof cardOfferFields;
type CardOfferView = BaseView & { readonly [K in keyof Fields]: InstanceType<Fields[K]> };

/** What a card's own window and its small offer have in common. */
export class CardOfferController<V extends CardOfferView> extends UIController<V> {
  /** The card that is shown; 0 before the first. */
  confId = 0;

  /** The price, and the tag that praises it. */
  protected showGoods(): void {
    const { tip2, tip2TitleLabel, tip2Label, buyLabel } = this.view;
    const { label = "", payPrice = 0 } = goodsOfCard(this.confId) ?? {};
    const { title = "", des = "" } = readGoodsLabel(label);
    tip2.active = label !== "";
    tip2TitleLabel.string = title;
    tip2Label.string = des;
    buyLabel.string = yuanText(payPrice);
  }

  /** The short list begins with the card's name. */
  protected showMainPerks({ short }: { short: boolean }): void {
    const [name = "", ...perks] = perksOf(cardRow(this.confId)?.cardSimple);
    this.view.nameLabel.string = name;
    this.fillChildren(this.view.simpleLayout, perks, PrivilegeCardDetailItemController, (line, perk, index) => {
      line.node.name = `PrivilegeCardDetailItem_Simple${index + 1}`;
      line.updateDesc(short, perk);
    });
  }
}
