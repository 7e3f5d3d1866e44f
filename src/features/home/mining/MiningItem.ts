import { HomeMiningOptEnum as Tool } from "../../../config/openEnums.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import {
  Button,
  GameEvent,
  models,
  Node,
  ProgressBar,
  ResHelper,
  Sprite,
  say,
  TipsManager,
  UIController,
  vemo,
  viewOf,
} from "../../../game/kit.ts";
import { CellKind } from "./ground.ts";
import { type MiningItemData, RoomPiece } from "./MiningItemData.ts";

/** The effect of a cell that breaks; the others go by their tools. */
export const BURST = 0;
export type CellEffect = typeof BURST | Tool;

const DRILL_SECONDS_A_ROW = 0.13;

export class MiningItem extends viewOf("MiningItem", {
  borderSprite: Sprite,
  iconSprite: Sprite,
  mask: Node,
  click: Button,
  redNode: Node,
  greenNode: Node,
  bloodProgressBar: ProgressBar,
}) {}

/** Why the tool is of no use on this cell. Whether it is within reach is for the server to say. */
function objection(tool: Tool, cell: MiningItemData): string | undefined {
  if (tool !== Tool.DIG) return cell.isOpen ? undefined : say("只能对空地使用");
  if (cell.cfgId === CellKind.OPEN_ROOM) return say("不可对密室使用洛阳铲");
  return cell.isEmpty ? say("不可对空地使用洛阳铲") : undefined;
}

/** One cell of the grid. The model changes at the answer; the picture follows when the tool has struck. */
export class MiningItemController extends UIController<MiningItem> {
  static override readonly View = MiningItem;

  cell!: MiningItemData;
  private readonly model = models.MiningModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("click", "onClickEventHandler");
    this.hear(GameEvent.HomeMiningCheckLight, this.checkLight);
    this.hear(GameEvent.HomeMiningUpdateView, this.updateView);
    this.hear(GameEvent.HomeMiningShowBaoEffect, (_event, cell) => {
      if (cell === this.cell) this.burstAfter(DRILL_SECONDS_A_ROW * Math.max(0, cell.row - this.model.beginRow));
    });
    this.hear(GameEvent.HomeMiningOptionItemMove, (_event, point) => this.isUnder(point) && this.preview());
    this.hear(GameEvent.HomeMiningUseProp, (_event, point) => this.isUnder(point) && this.onClickEventHandler());
    this.hear(GameEvent.HomeMiningShowPropRange, (_event, { itemDatas, isCanUse }) => {
      const isInRange = itemDatas.includes(this.cell);
      this.view.greenNode.active = isInRange && isCanUse;
      this.view.redNode.active = isInRange && !isCanUse;
    });
  }

  initData(cell: MiningItemData): void {
    this.cell = cell;
    this.view.greenNode.active = this.view.redNode.active = false;
    this.view.mask.active = true;
    this.node.setPosition(cell.position.x, cell.position.y);
    this.updateView();
  }

  onClickEventHandler(): void {
    const { cell, model } = this;
    if (!model.getIsInScreen(cell)) return;
    const { isFossilInAdytum } = cell;
    const tool = isFossilInAdytum ? Tool.DIG : model.option;
    const refusal = objection(tool, cell);
    if (refusal) return TipsManager.toast(refusal);
    const show = (broken: MiningItemData[]): void =>
      tool === Tool.DIG ? this.showDig(broken.length > 0, isFossilInAdytum) : this.showSweep(tool, broken);
    model.operateReq(tool, cell, this.ifOpen(show));
  }

  private updateView(): void {
    const { cell, view } = this;
    const isCracked = cell.cfgId === CellKind.ROCK && cell.digCount === 1;
    const isMirrored = cell.adytumType === RoomPiece.upperRight || cell.adytumType === RoomPiece.lowerRight;
    view.bloodProgressBar.node.active = isCracked;
    view.bloodProgressBar.progress = 0.5;
    view.borderSprite.node.setScale(isMirrored ? -1 : 1, 1, 1);
    this.setPicture("borderSprite", isCracked ? ResHelper.getHomeMiningIconPath("icon_rock_2") : cell.borderePath);
    this.setPicture("iconSprite", cell.iconPath);
    this.checkLight();
  }

  private checkLight(): void {
    if (this.model.getIsInScreen(this.cell)) this.view.mask.active = !this.model.checkLightByItemData(this.cell);
  }

  private isUnder({ x, y }: Vec2): boolean {
    return this.model.getIsInScreen(this.cell) && this.node.transform!.contains(x, y);
  }

  private preview(): void {
    const { cell, model } = this;
    vemo.message.dispatchEvent(GameEvent.HomeMiningShowPropRange, {
      itemDatas: model.rangeOf(model.option, cell),
      isCanUse: !objection(model.option, cell) && model.checkLightByItemData(cell),
    });
  }

  private showDig(hasBroken: boolean, wasFossil: boolean): void {
    const redraw = (): void => {
      this.updateView();
      this.model.checkAllLight();
    };
    this.play(undefined);
    if (!wasFossil) this.play(Tool.DIG);
    if (hasBroken && !this.cell.isEmpty) return redraw();
    if (hasBroken) this.burstAfter(0.3);
    this.scheduleOnce(redraw, 0.6);
  }

  private showSweep(tool: Tool, broken: readonly MiningItemData[]): void {
    this.play(tool);
    if (tool === Tool.DRILL)
      for (const cell of broken) vemo.message.dispatchEvent(GameEvent.HomeMiningShowBaoEffect, cell);
    this.scheduleOnce(() => this.model.updateAllItemDataView(), tool === Tool.BOMB ? 0.3 : 0.8);
  }

  private burstAfter(seconds: number): void {
    this.scheduleOnce(() => {
      this.updateView();
      this.play(BURST);
    }, seconds);
  }

  private play(effect: CellEffect | undefined): void {
    vemo.message.dispatchEvent(GameEvent.HomeMiningOperateSuccess, { effect, cell: this.cell });
  }
}

declare module "../../../framework/events/MessageManager.ts" {
  interface EventData {
    [GameEvent.HomeMiningOperateSuccess]: { effect: CellEffect | undefined; cell: MiningItemData };
    [GameEvent.HomeMiningShowBaoEffect]: MiningItemData;
    [GameEvent.HomeMiningShowPropRange]: { itemDatas: readonly MiningItemData[]; isCanUse: boolean };
    /** Where the finger is. */
    [GameEvent.HomeMiningOptionItemMove]: Vec2;
    [GameEvent.HomeMiningUseProp]: Vec2;
  }
}
