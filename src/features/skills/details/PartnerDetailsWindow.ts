/*
 * Shows one partner with its values and figure, in one of three modes: only to be read, with
 * controls and arrows, or with a single button that confirms a choice. The opener's data object is
 * the state: initData stores it, item looks the partner up by its cfgId, and refresh draws
 * everything from there. The arrows write another cfgId into that object and refresh again, so no
 * second window is opened.
 */
import { SoliderAnimType } from "../../../battle/units/ISolider.ts";
import { output } from "../../../engine/base/console.ts";
import {
  BaseModel,
  Button,
  GameEvent,
  Label,
  LayerType,
  models,
  Node,
  proxyOf,
  RichText,
  registerModel,
  say,
  TipsManager,
  texts,
  UITweenType,
  viewOf,
} from "../../../game/kit.ts";
import type { PartnerItemData } from "../PartnerModel.ts";
import { DetailsController, detailsFields } from "./DetailsController.ts";

export class PartnerDetailsModel extends BaseModel {
  cfgId = 0;
}
registerModel(PartnerDetailsModel);

export enum PartnerDetailsShowType {
  NoBtn,
  /**
   * Brings the shared buttons and also the arrows.
   */
  ControlBtn,
  /** Only the button that confirms a choice. */
  OneBtn,
}

export interface PartnerDetailsData {
  /**
   * Not readonly, because browsing overwrites it in the very object that the opener handed over.
   */
  cfgId: number;
  readonly showType: PartnerDetailsShowType;
  /** Through these the arrows lead. */
  readonly partnerList: readonly PartnerItemData[];
  readonly sureCallback?: (cfgId: number) => void;
  /**
   * If absent or empty, the button keeps the text it has.
   */
  readonly sureLabelStr?: string;
}

export class PartnerDetailsView extends viewOf("PartnerDetailsView", {
  ...detailsFields,
  figureNameLabel: Label,
  typeLabel: Label,
  damageLabel: Label,
  speedLabel: Label,
  passiveLabel: RichText,
  spineHolder: Node,
  leftBtn: Button,
  rightBtn: Button,
  sureBtn: Button,
  sureLabel: Label,
}) {}

/** A partner in full, with its figure. */
export class PartnerDetailsController extends DetailsController<PartnerDetailsView, PartnerItemData> {
  protected readonly model = models.PartnerModel;
  data: PartnerDetailsData | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.act(this.view.leftBtn, () => this.browse(-1));
    this.act(this.view.rightBtn, () => this.browse(1));
    this.act(this.view.sureBtn, ({ cfgId }) => this.data?.sureCallback?.(cfgId));
    // May be heard before initData; refresh then returns, as there is no data.
    this.hear(GameEvent.BackpackDataUpdate, this.refresh);
  }

  initData(data: PartnerDetailsData): void {
    this.data = data;
    this.refresh();
  }

  protected get item(): PartnerItemData | undefined {
    return this.data && this.model.byCfgId(this.data.cfgId);
  }

  protected leadsToSummon(item: PartnerItemData): boolean {
    return !item.comesFromActivities;
  }

  protected override compose(item: PartnerItemData): void {
    // Asked before the fragments are counted, so a partner that can't be composed further gets
    // this toast and not a number of missing fragments.
    if (item.cfg.composeConsume <= 0) TipsManager.toast(say("已达最高级了"));
    else super.compose(item);
  }

  protected refresh(): void {
    const { item, data, view } = this;
    // No data means that the window isn't filled yet, and it stays open. Data whose partner the
    // model doesn't know closes it.
    if (!data) return;
    if (!item) return this.Close();
    this.showHead(item);
    this.showValues(item);
    const hasControls = data.showType === PartnerDetailsShowType.ControlBtn;
    this.showButtons(item, hasControls);
    // An arrow vanishes at its end of the list: the first partner has no left one, the last no
    // right one.
    view.leftBtn.node.active = hasControls && this.neighbour(-1) !== undefined;
    view.rightBtn.node.active = hasControls && this.neighbour(1) !== undefined;
    view.sureBtn.node.active = data.showType === PartnerDetailsShowType.OneBtn;
    if (data.sureLabelStr) view.sureLabel.string = data.sureLabelStr;

    const figure = item.cfg.characterId_ref?.modelId_ref;
    // Without a figure the holder keeps its scale, and putSkeleton below is called with no path.
    if (figure) view.spineHolder.setScale(figure.uiAssetScale, figure.uiAssetScale);
    this.putSkeleton("spineHolder", figure?.assetPath, { clip: SoliderAnimType.Idle });
  }

  private showValues(item: PartnerItemData): void {
    const { view } = this;
    const { cfg, addition } = item;
    view.figureNameLabel.string = texts.get(cfg.nameId);
    view.typeLabel.string = texts.get(cfg.typeId);
    view.levelLabel.string = `Lv.${item.level}`;
    // Stored as whole multiples: a damage of 12500 reads 1.250, and a speed of 1500 reads 1.50.
    view.damageLabel.string = (item.getDamageAttr() / 10_000).toFixed(3);
    view.speedLabel.string = (item.getSpeedAttr() / 1000).toFixed(2);
    // Just the first passive skill is shown. An empty list is logged and the label stays as it
    // was; the rest is still drawn.
    const [passive] = cfg.passiveSkills;
    if (passive === undefined) output.error("配置错误，检查Partner.passiveSkills");
    else view.passiveLabel.string = texts.getPassiveSkillDesc(passive, 1);
    if (addition === undefined) output.error("配置错误，检查Partner.propertyFormula");
    else this.showBonus(addition);
  }

  private neighbour(way: -1 | 1): PartnerItemData | undefined {
    const { partnerList = [], cfgId } = this.data ?? {};
    const place = partnerList.findIndex((partner) => partner.cfgId === cfgId);
    // The check for -1 matters: a partner outside the list would otherwise find the first entry as
    // its right neighbour. Past either end the lookup itself gives undefined.
    return place < 0 ? undefined : partnerList[place + way];
  }

  private browse(way: -1 | 1): void {
    const next = this.neighbour(way);
    if (!next || !this.data) return;
    // The item and its neighbours are derived from this id, so it has to change before the redraw.
    this.data.cfgId = next.cfgId;
    this.refresh();
  }
}

export class ProxyPartnerDetails extends proxyOf({
  view: PartnerDetailsView,
  controller: PartnerDetailsController,
  prefab: "uiprefab/partnerDetails/PartnerDetailsView",
  layer: LayerType.PopUp,
  tween: UITweenType.animation,
}) {
  /** With its buttons, and all partners to browse through. */
  static OpenFor(cfgId: number): void {
    const { partnerList } = models.PartnerModel;
    ProxyPartnerDetails.OpenWithData({ cfgId, showType: PartnerDetailsShowType.ControlBtn, partnerList });
  }

  /** Only to be read. */
  static Show(cfgId: number): void {
    ProxyPartnerDetails.OpenWithData({ cfgId, showType: PartnerDetailsShowType.NoBtn, partnerList: [] });
  }

  static OpenWithData(data: PartnerDetailsData): void {
    ProxyPartnerDetails.Open((window) => window.initData(data));
  }
}
