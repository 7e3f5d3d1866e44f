/*
 * Shows the levels before and after for each item that a one-key strengthening has raised. The
 * caller puts entries into StrengthenRewardsModel and opens the window, whose updateView takes
 * them out and lays them in rows of five. A single row is moved by hand after the layout has run;
 * several rows are left to the layout.
 */
import { instantiate } from "../../../engine/assets/Prefab.ts";
import { Layout } from "../../../engine/widgets/Layout.ts";
import { showFace } from "../../../game/common/showFace.ts";
import {
  BaseModel,
  Button,
  Label,
  models,
  Node,
  proxyOf,
  registerModel,
  Sprite,
  UIController,
  viewOf,
} from "../../../game/kit.ts";
import type { SkillStrengthenItemResult } from "../../../net/messages/index.ts";
import { partnerTwin, skillTwin } from "../collection/twins.ts";

const IN_A_ROW = 5;
/** Where a row stands that is the only one. */
const LONE_ROW_Y = 80;

export enum StrengthenKind {
  Skill,
  Partner,
}

export interface StrengthenEntry extends SkillStrengthenItemResult {
  readonly icon: string;
  readonly type: StrengthenKind;
}

export class StrengthenRewardsModel extends BaseModel {
  /** Waits here until the window takes it. */
  listData: StrengthenEntry[] = [];
}
registerModel(StrengthenRewardsModel);

declare module "../../../framework/models/ModelManager.ts" {
  interface Models {
    StrengthenRewardsModel: StrengthenRewardsModel;
  }
}

export class StrengthenRewardsItem extends viewOf("StrengthenRewardsItem", {
  borderSprite: Sprite,
  iconSprite: Sprite,
  beforeLabel: Label,
  afterLabel: Label,
}) {}

export class StrengthenRewardsItemController extends UIController<StrengthenRewardsItem> {
  static override readonly View = StrengthenRewardsItem;

  /**
   * The fields of a network result may be absent, so the numbers fall back to 0. The type decides
   * whose faces are used, which lets one cell class serve skills and partners.
   */
  updateView({ beforeLevel = 0, afterLevel = 0, quality = 0, icon, type }: StrengthenEntry): void {
    const { view } = this;
    view.beforeLabel.string = String(beforeLevel);
    view.afterLabel.string = String(afterLevel);
    const twin = type === StrengthenKind.Skill ? skillTwin : partnerTwin;
    showFace(this, twin, [view.borderSprite, view.iconSprite], { quality, cfg: { icon } });
  }
}

export class StrengthenRewardsView extends viewOf("StrengthenRewardsView", {
  blockBtn: Node,
  closeBtn: Button,
  rewardsContentH: Node,
  rewardsContentV: Node,
}) {}

/** What a one-key strengthening has raised. A tap beside it does nothing. */
export class StrengthenRewardsController extends UIController<StrengthenRewardsView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBtn", () => {});
    this.tap("closeBtn", () => {
      this.Close();
      models.StrengthenRewardsModel.listData = [];
    });
  }

  updateView(): void {
    const { rewardsContentH: template, rewardsContentV } = this.view;
    const layout = rewardsContentV.getComponent(Layout)!;
    // splice(0) takes the entries and empties the model's list in one step, so a second call finds
    // nothing and adds no rows twice.
    const entries = models.StrengthenRewardsModel.listData.splice(0);
    // Six entries give two passes, with first at 0 and 5, and so rows of five and one.
    for (let first = 0; first < entries.length; first += IN_A_ROW) {
      const row = instantiate(template);
      // The copy is switched on here because the template may be inactive, and the layout has to
      // be on to place it.
      row.active = layout.enabled = true;
      row.setPosition(0, 0);
      rewardsContentV.addChild(row);
      const inRow = entries.slice(first, first + IN_A_ROW);
      this.fillChildren(row, inRow, StrengthenRewardsItemController, (cell, entry) => cell.updateView(entry));
      // With exactly five entries this does not skip, so a full single row is placed by hand as
      // well.
      if (entries.length > IN_A_ROW) continue;
      // The order matters: the layout runs once, then is switched off, and only then is the row
      // moved. A layout still enabled could put the row back in its own place.
      this.scheduleOnce(() => {
        layout.updateLayout();
        layout.enabled = false;
        row.setPosition(0, LONE_ROW_Y);
      });
    }
  }
}

export class ProxyStrengthenRewards extends proxyOf({
  view: StrengthenRewardsView,
  controller: StrengthenRewardsController,
  prefab: "uiprefab/StrengthenRewardsView",
  isOutcome: true,
}) {}
