/*
 * Runs the page that raises the net's level and lets the player ride the normal ball. SmithPage
 * does the smithing with what kind and step give it; initView fills in the ball's name, pictures,
 * bonus and orbit. All values come from MagicNetModel and the tables, and the page keeps none of
 * its own. Riding is checked against the net's level before a request is sent.
 */
import type { MagicNetBall, MagicNetUpgrade } from "../../../config/records/magicNets.ts";
import { putNet } from "../../../game/common/gear/putNet.ts";
import {
  DataCache,
  Label,
  models,
  Node,
  proxyOf,
  RedDef,
  ResHelper,
  say,
  TipsManager,
  texts,
  viewOf,
} from "../../../game/kit.ts";
import type { Level } from "../shared/levelBlock.ts";
import { SmithPage, type SmithStep, smithFields } from "../shared/SmithPage.ts";
import { bonusText, MAX_LEVEL } from "../shared/wording.ts";
import { NET_SMITH_ITEM } from "./MagicNetModel.ts";

/**
 * The table id of the one ball on this page. It is compared with the ridden id as well.
 */
const NORMAL_BALL = 1;
const ORBIT_RADIUS = 150;
const NEEDS_LEVEL = 900020116;
const FROM_LEVEL = 900000314;

export class MagicNetSmithView extends viewOf("MagicNetSmithView", {
  ...smithFields,
  spineNet: Node,
  spineBall: Node,
  progressLvLabel: Label,
  currRide: Node,
}) {}

const levelOf = ({ id, properties }: MagicNetUpgrade): Level => ({ title: say("LV.%s", id), properties });
/**
 * Only the first of the high properties is compared; a level that has none counts as 0.
 */
const bonusOf = (row: MagicNetUpgrade): number => row.propertiesHigh[0]?.v ?? 0;

/** Raises the net's level, and shows the one ball that comes with it. */
export class MagicNetSmithController extends SmithPage<MagicNetSmithView> {
  protected readonly kind = {
    model: () => models.MagicNetModel,
    currencyId: NET_SMITH_ITEM,
    redKey: RedDef.MagicNet_SmithOneKey,
  };

  private get ball(): MagicNetBall | undefined {
    return DataCache.tables.TbMagicNetBall.get(NORMAL_BALL);
  }

  protected get step(): SmithStep | undefined {
    const { upgradeRow: row, smithCount: paid } = models.MagicNetModel;
    if (!row) return undefined;
    // The row after this one, as from level 3 to 4. A row without upgradeItem is the top level, so
    // next and cost are both undefined there.
    const next = row.upgradeItem ? DataCache.tables.TbMagicNetUpgrade.get(row.id + 1) : undefined;
    return { current: levelOf(row), next: next && levelOf(next), cost: row.upgradeItem, paid };
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("rideBtn", () => this.ride());
    // A ball is taken off in the looks window only.
    this.view.cancelRideBtn.node.active = false;
  }

  override initView(): void {
    super.initView();
    const { view, ball } = this;
    const { upgradeRow } = models.MagicNetModel;
    // Without a ball row or a level row the page keeps what the base has drawn, and the ball isn't
    // shown.
    if (!ball || !upgradeRow) return;
    view.nameLabel.string = view.currTagLabel.string = texts.get(ball.nameId);
    view.progressLvLabel.string = levelOf(upgradeRow).title;
    this.setPicture("iconSprite", ResHelper.getItemPath(ball.icon));
    this.setPicture("frameSprite", ResHelper.getSkillBorderPath(ball.quality));
    this.showBonus(upgradeRow);
    this.updateRideBtn();
    putNet(this, ball, ORBIT_RADIUS);
  }

  /** The next one is that of the first level that gives more. */
  private showBonus(current: MagicNetUpgrade): void {
    const { view } = this;
    // Levels may share a bonus, so the search goes past equal ones: if levels 3 and 4 give the
    // same and 5 gives more, the label names 5. find takes the first match, so the rows have to be
    // in the order of their levels.
    const next = DataCache.tables.TbMagicNetUpgrade.getDataList().find((row) => bonusOf(row) > bonusOf(current));
    view.currDesLabel.string = bonusText(current.propertiesHigh[0]);
    // When no level gives more, the current bonus stands in for the next, and the tag says that
    // the top is reached.
    view.nextDesLabel.string = bonusText((next ?? current).propertiesHigh[0]);
    view.nextTagLabel.string = next ? texts.fill(FROM_LEVEL, next.id) : texts.get(MAX_LEVEL);
    // These three are hidden by the level's own end, not by that of the bonus: while the net can
    // still rise they stay, even if the bonus no longer grows.
    for (const node of [view.arrow, view.nextTagLabel.node, view.nextDesLabel.node])
      node.active = !!current.upgradeItem;
  }

  private updateRideBtn(): void {
    // The ride button and the ridden mark are never shown together.
    const isRidden = models.MagicNetModel.currId === NORMAL_BALL;
    this.view.rideBtn.node.active = !isRidden;
    this.view.currRide.active = isRidden;
  }

  private ride(): void {
    const model = models.MagicNetModel;
    // Below the ball's level the player gets a message that names the level needed, and no request
    // is sent.
    if (!model.checkUnlock(NORMAL_BALL)) return TipsManager.toast(texts.fill(NEEDS_LEVEL, this.ball?.unlockLevel ?? 0));
    // The reply may come after the page has been closed, so the redraw goes through ifOpen.
    model.rideReq(
      NORMAL_BALL,
      this.ifOpen(() => this.updateRideBtn()),
    );
  }
}

export class ProxyMagicNetSmith extends proxyOf({
  view: MagicNetSmithView,
  controller: MagicNetSmithController,
  prefab: "uiprefab/MagicNetSmithView",
  isPage: true,
}) {}
