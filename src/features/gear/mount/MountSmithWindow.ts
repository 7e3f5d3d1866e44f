/*
 * Shows the smithing that the normal mounts share: the current and next step, the stage bonus, and
 * a walk through the stages with their mounts. SmithPage is given the progress through step, while
 * turnTo and browse move the walk. The browsed stage and the player's stage are separate: stars
 * and bonus follow the player's, the mount and its ride buttons follow the browsed one.
 */
import type { Mount, MountUpgrade } from "../../../config/records/mounts.ts";
import { putMount } from "../../../game/common/gear/putMount.ts";
import { Button, DataCache, models, Node, proxyOf, RedDef, ResHelper, texts, viewOf } from "../../../game/kit.ts";
import type { Level } from "../shared/levelBlock.ts";
import { SmithPage, type SmithStep, smithFields } from "../shared/SmithPage.ts";
import { bonusText } from "../shared/wording.ts";
import { MountType, mountsOf } from "./MountSeniorModel.ts";

const SMITH_ITEM = 26;
const Text = { STAGE: 900020091, BONUS: 900020093, STAR: 900020094, BONUS_NOW: 900020097 } as const;

export class MountSmithView extends viewOf("MountSmithView", {
  ...smithFields,
  spineContent: Node,
  starLayout: Node,
  leftBtn: Button,
  rightBtn: Button,
}) {}

/** The first step of every stage. It holds the stage's bonus. */
const stages = (): MountUpgrade[] => DataCache.tables.TbMountUpgrade.getDataList().filter(({ star }) => star === 1);

/**
 * Takes the last mount whose unlockStage isn't above the stage. With mounts at 1, 3 and 6, stage 5
 * gives the one of 3. This needs the table's normal mounts in rising order of unlockStage.
 */
const mountOfStage = (stage: number): Mount | undefined =>
  mountsOf(MountType.NORMAL).findLast(({ unlockStage }) => unlockStage <= stage);

/** The number stands before its unit, unless the unit's text has a place for it. */
const counted = (number: number, unit: number): string =>
  texts.get(unit).includes("%s") ? texts.fill(unit, number) : `${number}${texts.get(unit)}`;

const levelOf = ({ stage, star, properties }: MountUpgrade): Level => ({
  title: counted(stage, Text.STAGE) + counted(star, Text.STAR),
  properties,
});

/** Raises the stage and star that the normal mounts share. The arrows walk through the stages, each with its mount. */
export class MountSmithController extends SmithPage<MountSmithView> {
  protected readonly kind = {
    model: () => models.MountModel,
    currencyId: SMITH_ITEM,
    redKey: RedDef.Mount_SmithOneKey,
  };
  private browsed: Mount | undefined;
  /**
   * A position in stages(), counted from 0, not a stage number.
   */
  private index = 0;
  /**
   * The player's stage at the last redraw, kept so that onSmithed can notice a rise.
   */
  private shownStage = 0;

  protected get step(): SmithStep | undefined {
    const { upgradeRow: row, info } = models.MountModel;
    if (!row) return undefined;
    // The steps have consecutive ids, so the next one is found by adding 1. After the last step
    // there is no row and next is undefined.
    const next = DataCache.tables.TbMountUpgrade.get(row.id + 1);
    const paid = info?.upgradeInfo?.smithCount ?? 0;
    return { current: levelOf(row), next: next && levelOf(next), cost: row.upgradeItem, paid };
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const redraw = this.ifOpen(() => this.initView());
    this.view.currTagLabel.string = texts.get(Text.BONUS_NOW);
    this.tap("rideBtn", () => this.browsed && models.MountModel.rideReq(this.browsed.id, redraw));
    this.tap("cancelRideBtn", () => this.browsed && models.MountModel.cancelRideReq(this.browsed.id, redraw));
    this.tap("leftBtn", () => this.browse(-1));
    this.tap("rightBtn", () => this.browse(1));
  }

  override initData(): void {
    const { currId, stage } = models.MountModel;
    const ridden = mountsOf(MountType.NORMAL).find(({ id }) => id === currId);
    // Opens on the ridden mount's stage. A player who rides a senior mount, or none, starts at the
    // stage reached so far.
    this.turnTo(ridden?.unlockStage ?? stage);
    // turnTo picks a mount by stage alone and may settle on another that belongs to the same
    // stage, so the ridden one is put back.
    this.browsed = ridden ?? this.browsed;
    this.initView();
  }

  override initView(): void {
    super.initView();
    const { browsed, view } = this;
    const { stage, upgradeRow } = models.MountModel;
    this.shownStage = stage;
    this.showBrowsed();
    // The arrows leave this picture alone: it stands beside the bonus, which is that of the player's stage.
    this.setPicture("frameSprite", browsed && ResHelper.getSkillBorderPath(browsed.quality));
    this.setPicture("iconSprite", browsed && ResHelper.getItemPath(browsed.icon));
    this.showBonus(stage);
    // A step without an upgrade item ends the smithing, and all stars are lit. Otherwise star 4
    // lights the cells 0 to 3, and a missing row lights none.
    const lit = upgradeRow && !upgradeRow.upgradeItem ? Number.POSITIVE_INFINITY : (upgradeRow?.star ?? 0);
    // Each child of starLayout must have a node named star2; a child without one would throw here.
    for (const [index, cell] of view.starLayout.children.entries()) cell.getChildByName("star2")!.active = index < lit;
  }

  protected override onSmithed(): void {
    const { stage } = models.MountModel;
    // The walk moves only on a rise in stage, so after a mere star the player stays at the stage
    // browsed to. This has to come before initView, which overwrites shownStage.
    if (stage > this.shownStage) this.turnTo(stage);
    this.initView();
  }

  private turnTo(stage: number): void {
    // An unknown stage gives -1 from findIndex, which becomes 0, the first stage.
    this.index = Math.max(
      0,
      stages().findIndex((row) => row.stage === stage),
    );
    this.browsed = mountOfStage(stages()[this.index]?.stage ?? 0);
  }

  private browse(step: number): void {
    // A step past either end finds no row, and the walk stays where it is.
    const row = stages()[this.index + step];
    if (row) this.turnTo(row.stage);
    this.showBrowsed();
  }

  private showBrowsed(): void {
    const { view, browsed, index } = this;
    const model = models.MountModel;
    const id = browsed?.id ?? 0;
    // The stage is written as index + 1, which holds as long as the stages run from 1 without
    // gaps.
    view.nameLabel.string = browsed ? `${texts.get(browsed.nameId)}·${counted(index + 1, Text.STAGE)}` : "";
    view.leftBtn.node.active = index > 0;
    view.rightBtn.node.active = index < stages().length - 1;
    // A locked mount shows neither button, an unlocked one just one of the two.
    view.rideBtn.node.active = model.checkUnlock(id) && model.currId !== id;
    view.cancelRideBtn.node.active = model.checkUnlock(id) && model.currId === id;
    putMount(this, view.spineContent, id);
  }

  private showBonus(stage: number): void {
    const { view } = this;
    const firstStepOf = (wanted: number) => stages().find((row) => row.stage === wanted);
    // The very last row may be no more than the end of the stage before it.
    const lastStage = DataCache.tables.TbMountUpgrade.getDataList().at(-2)?.stage;
    // If the last two rows are of stages 10 and 11, lastStage is 10, so a player at stage 10 sees
    // no next bonus although a row for 11 exists. The arrow and the next tag then go too.
    const next = stage === lastStage ? undefined : firstStepOf(stage + 1);
    view.currDesLabel.string = bonusText(firstStepOf(stage)?.stageProperties[0]);
    view.nextDesLabel.string = bonusText(next?.stageProperties[0]);
    view.nextTagLabel.string = next ? counted(next.stage, Text.STAGE) + texts.get(Text.BONUS) : "";
    view.arrow.active = next !== undefined;
  }
}

export class ProxyMountSmith extends proxyOf({
  view: MountSmithView,
  controller: MountSmithController,
  prefab: "uiprefab/MountSmithView",
  isPage: true,
}) {}
