/*
 * Lists the owned partners and makes one of them the guard. The choice is made either by the sure
 * button, which takes the best, or by a tap on a cell, which opens the partner's details with one
 * confirming button. Both ways meet in choose, which asks the server and closes the windows once
 * it agrees.
 */
import { showFace } from "../../../game/common/showFace.ts";
import {
  Button,
  Label,
  models,
  Node,
  proxyOf,
  Sprite,
  say,
  TipsManager,
  UIController,
  VirtualList,
  viewOf,
  whenTrue,
} from "../../../game/kit.ts";
import { levelText } from "../collection/faces.ts";
import { partnerTwin } from "../collection/twins.ts";
import { PartnerDetailsShowType, ProxyPartnerDetails } from "../details/PartnerDetailsWindow.ts";
import type { PartnerItemData } from "../PartnerModel.ts";

export class SimplePartnerItem extends viewOf("SimplePartnerItem", {
  qualityBorderSprite: Sprite,
  clickBtn: Button,
  iconSprite: Sprite,
  levelLabel: Label,
  select: Node,
}) {}

export class SimplePartnerItemController extends UIController<SimplePartnerItem> {
  static override readonly View = SimplePartnerItem;

  initData(partner: PartnerItemData): void {
    const { view } = this;
    // Worked out when the cell is filled; the cell doesn't listen for a later change of guard.
    view.select.active = models.CopyModel.guardPartnerId === partner.id;
    view.levelLabel.string = levelText(partner);
    showFace(this, partnerTwin, [view.qualityBorderSprite, view.iconSprite], partner);
  }
}

export class SelectPartnerView extends viewOf("SelectPartnerView", {
  BlockBg: Button,
  listView: VirtualList,
  sureButton: Button,
  closeBtn: Button,
}) {}

/** Chooses the guard partner among all that are owned, also those that no screen lists. */
export class SelectPartnerController extends UIController<SelectPartnerView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("BlockBg", "Close");
    this.tap("closeBtn", "Close");
    this.tap("sureButton", () => this.chooseBest());
  }

  initData(_guardCfgId?: number): void {
    const partnerList = models.PartnerModel.owned;
    const onTap = ({ cfgId, id }: PartnerItemData): void =>
      ProxyPartnerDetails.OpenWithData({
        cfgId,
        showType: PartnerDetailsShowType.OneBtn,
        partnerList,
        // Uses the id of the tapped partner and ignores the cfgId it is given. The two can't
        // differ, as this mode hides the arrows.
        sureCallback: () => this.choose(id),
        sureLabelStr: say("设置为护卫同伴"),
      });
    this.fillList("listView", partnerList, SimplePartnerItemController, (cell, one) => cell.initData(one), { onTap });
  }

  private chooseBest(): void {
    // Level counts only between equal qualities: quality 3 at level 5 comes before quality 2 at
    // level 9. With no partner owned, best is undefined and a toast says so.
    const [best] = models.PartnerModel.owned.sort((a, b) => b.quality - a.quality || b.level - a.level);
    if (best) this.choose(best.id);
    else TipsManager.toast(say("没有同伴"));
  }

  private choose(id: bigint): void {
    const { CopyModel } = models;
    // Closes the details too, which are open if the choice was made there.
    const close = this.ifOpen(() => {
      ProxyPartnerDetails.Close();
      this.Close();
    });
    CopyModel.changePartnerReq(
      id,
      whenTrue(() => {
        // Runs on a yes alone; after a no the guard stays and the windows remain open. The model
        // comes first, so it is up to date when they close.
        CopyModel.changeData_setPartner(id);
        close();
      }),
    );
  }
}

export class ProxySelectPartner extends proxyOf({
  view: SelectPartnerView,
  controller: SelectPartnerController,
  prefab: "uiprefab/SelectPartnerView",
}) {}
