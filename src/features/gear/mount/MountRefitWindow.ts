/*
 * Lets the player choose an owned mount, see what it earns in the park, and spend guides to refit
 * it. MountRefitModel holds the chosen position, and setting it dispatches an event on which the
 * page redraws. The position is an index into the list gathered by initData, so it means nothing
 * without that list. A refit goes through the item picker to MountModel, whose own event brings
 * the next redraw.
 */
import type { Mount } from "../../../config/records/mounts.ts";
import { ownedMounts, showEncounters } from "../../../game/common/gear/mountChoice.ts";
import { putMount } from "../../../game/common/gear/putMount.ts";
import { ProxyUseProp } from "../../../game/common/pickers/UsePropWindow.ts";
import {
  Button,
  DataCache,
  GameEvent,
  GeneralItemId,
  Label,
  models,
  Node,
  PlayerHelper,
  ProgressBar,
  proxyOf,
  ResHelper,
  Sprite,
  TipsManager,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import { type Level, type LevelLine, LINES, levelHeadFields, showLevels, showProgress } from "../shared/levelBlock.ts";

const GUIDE = GeneralItemId.MOUNT_REFIT_GUIDE;
/**
 * In milliseconds, the unit in which the park time is counted.
 */
const MINUTE = 60_000;
const Text = {
  LEVEL: 900001203,
  NO_FURTHER: 900020103,
  ADDS_PROGRESS: 900020104,
  TOO_FEW_GUIDES: 900020105,
  TOP_LEVEL: 900020106,
  PARKED: 900020107,
} as const;

export class MountRefitItem extends viewOf("MountRefitItem", {
  qualityBorderSprite: Sprite,
  iconSprite: Sprite,
  select: Node,
  clickBtn: Button,
}) {}

/** Only mounts that the player has are listed. */
export class MountRefitItemController extends UIController<MountRefitItem> {
  static override readonly View = MountRefitItem;

  /**
   * The mark is set only while the cell is being filled, so a new selection shows once initView
   * has filled the list again.
   */
  setData(index: number, row: Mount): void {
    this.setPicture("qualityBorderSprite", ResHelper.getBorderPath(row.quality));
    this.setPicture("iconSprite", ResHelper.getItemPath(row.icon));
    this.view.select.active = index === models.MountRefitModel.curSelectIndex;
  }
}

export class MountRefitView extends viewOf("MountRefitView", {
  ...levelHeadFields,
  mountListView: VirtualList,
  leftBtn: Button,
  rightBtn: Button,
  nameLabel: Label,
  spineContent: Node,
  rewardListView: VirtualList,
  coinSpeedLabel: Label,
  parkTime: Label,
  attrNameLabel1: Label,
  attrNameLabel2: Label,
  attrNameLabel3: Label,
  currAttrLabel1: Label,
  currAttrLabel2: Label,
  currAttrLabel3: Label,
  nextAttrLabel1: Label,
  nextAttrLabel2: Label,
  nextAttrLabel3: Label,
  lastAttrNameLabel1: Label,
  lastAttrNameLabel2: Label,
  lastAttrNameLabel3: Label,
  progressBar: ProgressBar,
  progressLabel: Label,
  addBtn: Button,
}) {}

/**
 * Spells out twelve names, such as nextAttrLabel2, so a label that is renamed in the view no
 * longer compiles here.
 */
type LineField = `${"attrName" | "currAttr" | "nextAttr" | "lastAttrName"}Label${1 | 2 | 3}`;

/**
 * Turns the flat labels into one group for each line: for n = 2 the name, current, next and
 * last-level name labels that end in 2. The order within a group is fixed by LevelLine.
 */
export const refitLines = <T>(view: Readonly<Record<LineField, T>>): LevelLine<T>[] =>
  LINES.map((n) => [
    view[`attrNameLabel${n}`],
    view[`currAttrLabel${n}`],
    view[`nextAttrLabel${n}`],
    view[`lastAttrNameLabel${n}`],
  ]);

/**
 * Gives undefined for a level without a row. The callers rely on this to tell that there is no
 * further level.
 */
function refitLevel(level: number): Level | undefined {
  const row = DataCache.tables.TbMountRefitUpdate.get(level);
  return row && { title: `${level}`, properties: row.properties };
}

/** Spends refit guides on one mount, and shows what that mount earns in the car park. */
export class MountRefitController extends UIController<MountRefitView> {
  private mounts: readonly Mount[] = [];

  /**
   * Undefined while the list is empty, so users of it must test first.
   */
  private get selected(): Mount | undefined {
    return this.mounts[models.MountRefitModel.curSelectIndex];
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    const redraw = this.ifOpen(() => this.initView());
    // Neither arrow tests for the ends of the list, because select keeps the index inside it.
    this.tap("leftBtn", () => this.select(models.MountRefitModel.curSelectIndex - 1));
    this.tap("rightBtn", () => this.select(models.MountRefitModel.curSelectIndex + 1));
    this.tap("addBtn", () => this.selected && this.askHowMany(this.selected));
    for (const event of [
      GameEvent.MountRefitSelectChange,
      GameEvent.MountRefitInfoUpdate,
      GameEvent.MountUseSkillUpdate,
    ])
      this.hear(event, redraw);
    // The page doesn't wait: a park that isn't open yet never answers.
    if (!models.HomeParkModel.homeParkInfo) models.HomeParkModel.homeParkInfoReq(redraw);
  }

  initData(): void {
    this.mounts = ownedMounts(models.MountModel);
    // Selecting the same position again isn't idle: the setter dispatches the event that draws the
    // page, so the listeners must be registered by now. It also pulls in a position that lies
    // beyond the end of a shorter list.
    this.select(models.MountRefitModel.curSelectIndex);
  }

  initView(): void {
    const { view, mounts, selected: mount } = this;
    // With no mounts the index is 0 and nothing lies there, so the page is left as it was.
    if (!mount) return;
    view.nameLabel.string = texts.get(mount.nameId);
    // A list of one mount hides both arrows, as that mount is the first and the last.
    view.leftBtn.node.active = mount !== mounts[0];
    view.rightBtn.node.active = mount !== mounts.at(-1);
    putMount(this, view.spineContent, mount.id);
    this.showPark(mount);
    this.showLevel(mount);
    this.fillList("mountListView", mounts, MountRefitItemController, (cell, row, index) => cell.setData(index, row), {
      // A tap on the mount already shown is ignored, which saves a full redraw.
      onTap: (row, index) => row !== mount && this.select(index),
    });
  }

  private select(index: number): void {
    // With 12 mounts, 12 becomes 11 and -1 becomes 0. The outer Math.max also turns the -1 of an
    // empty list into 0.
    const inList = Math.max(0, Math.min(index, this.mounts.length - 1));
    models.MountRefitModel.curSelectIndex = inList;
    // Scrolls to two places before the selection, so its neighbours on that side stay in view:
    // index 5 scrolls to 3.
    this.view.mountListView.scrollTo(Math.max(0, inList - 2));
  }

  private showPark(mount: Mount): void {
    const { id, parkReward } = mount;
    const { view } = this;
    // Whole minutes only: 150,000 milliseconds give 2.
    view.parkTime.string = texts.fill(Text.PARKED, Math.floor(models.HomeParkModel.getMountParkTime(id) / MINUTE));
    // The speed is taken from the first reward alone; a mount without rewards shows 0/min.
    view.coinSpeedLabel.string = `${parkReward[0]?.item.itemCount ?? 0}/min`;
    showEncounters(this, view.rewardListView, mount);
  }

  private showLevel({ id }: Mount): void {
    const { view } = this;
    const { level, exp } = models.MountModel.refitOf(id);
    const current = refitLevel(level);
    const next = refitLevel(level + 1);
    if (!current) return;
    showLevels(view, refitLines(view), { current, next });
    view.lastCurrLvLabel.string = `${texts.get(Text.LEVEL)}${level}`;
    // The price of the next level stands in the row of the current one. Without a next level need
    // must be undefined, whatever that row says, as there is nothing left to pay for.
    const need = next && DataCache.tables.TbMountRefitUpdate.get(level)?.count;
    showProgress([view.progressBar, view.progressLabel], { paid: exp, need, topText: Text.TOP_LEVEL });
  }

  private askHowMany({ id }: Mount): void {
    // Stops before the picker opens, so no guides can be chosen for a mount at its last level.
    if (!refitLevel(models.MountModel.refitOf(id).level + 1)) return TipsManager.toastText(Text.NO_FURTHER);
    ProxyUseProp.Open((picker) => {
      picker.onData({
        itemId: GUIDE,
        itemCount: PlayerHelper.countOf(GUIDE),
        nUseCount: 1,
        nMax: PlayerHelper.countOf(GUIDE),
        descContent: texts.get(Text.ADDS_PROGRESS),
        times: DataCache.tables.TbGlobalParam.get(0)?.mountRefitGuideExp ?? 1,
        // The stock is counted again, because it may have changed while the picker was open. The
        // request needs no callback: refitRet dispatches the event that redraws the page.
        suerCallBack(count) {
          if (count > PlayerHelper.countOf(GUIDE)) TipsManager.toastText(Text.TOO_FEW_GUIDES);
          else models.MountModel.reftiReq([id, count]);
        },
      });
      picker.showItemCount();
    });
  }
}

export class ProxyMountRefit extends proxyOf({
  view: MountRefitView,
  controller: MountRefitController,
  prefab: "uiprefab/MountRefitView",
  isPage: true,
  close: "destroyRelease",
}) {}
