/*
 * Lets the player pick unworn souls by quality, previews what taking them apart returns and sends
 * the request. Choosing a quality goes through filter, which rebuilds the list and passes the
 * surviving selection to choose; choose redraws the cells and the preview. The quality picker is a
 * shared window that answers through global events, so a flag records whether this page opened it.
 * After a request succeeds or the game catches up, the same filter runs again on fresh data.
 */
import { GeneralQuality } from "../../config/openEnums.ts";
import {
  Button,
  DataCache,
  GameEvent,
  Label,
  models,
  Node,
  PropItemController,
  ProxyTips,
  TipsManager,
  Toggle,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../game/kit.ts";
import { ProxySkillSettingList } from "../skills/delays/SkillSettingListWindow.ts";
import { SoulItemController } from "./cells/SoulItem.ts";
import { highestFirst, type SoulElement, soulRow } from "./souls.ts";

const [BELOW_GOLD, UP_TO, NONE_CHOSEN, PRECIOUS] = [900001434, 900001435, 900001436, 900001437];
const PICKER = { width: 200, offset: { x: 0, y: 305 } };

/**
 * A soul without a table row counts as quality 0, so it never triggers the question about precious
 * souls.
 */
const qualityOf = ({ cfgId }: SoulElement): number => soulRow(cfgId)?.quality ?? 0;

function qualityFilters(): { name: string; quality: number }[] {
  const { TbGlobalParam, TbQualityResource } = DataCache.tables;
  // Without the parameter row there are no filters at all, and a quality without a resource row is
  // left out. Quality 0 takes a fixed text; the others put their own name into the pattern.
  return (TbGlobalParam.get(0)?.soulDecomposeQualityList ?? []).flatMap((quality) => {
    const row = TbQualityResource.get(quality);
    if (!row) return [];
    return { quality, name: quality ? texts.fill(UP_TO, texts.get(row.nameId)) : texts.get(BELOW_GOLD) };
  });
}

export class SoulDecompose extends viewOf("SoulDecompose", {
  decomposeListView: VirtualList,
  noSoul: Node,
  preViewNode: Node,
  propItem: Node,
  allToggle: Toggle,
  qualityButton: Button,
  triangle: Node,
  qualityLabel: Label,
  decomposeButton: Button,
}) {}

/** Takes spare souls apart, for what raises the others. */
export class SoulDecomposeController extends UIController<SoulDecompose> {
  static override readonly View = SoulDecompose;
  private readonly model = models.SoulModel;
  private readonly qualityList = qualityFilters();
  private qualityIndex = 0;
  private decomposeList: SoulElement[] = [];
  private chosen = new Set<SoulElement>();
  /** Other windows have the same picker, and hear of it by the same events. */
  private isPicking = false;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("qualityButton", () => this.openPicker());
    this.tap("decomposeButton", () => this.onDecompose());
    this.whenToggled("allToggle", (all) => this.choose(all ? this.decomposeList : []));
    // Catching up may change the souls, so the list is built anew, but the filter and the
    // selection are kept.
    this.hear(GameEvent.CaughtUp, () => this.filter(this.qualityIndex, this.chosen));
    this.hear(GameEvent.PlanClose, () => this.setPicking(false));
    this.hear(GameEvent.PlanSwitchSuccess, (_event, { selectIndex }) => {
      // The event may answer another window's picker; without this check its index would change
      // the filter here.
      if (!this.isPicking) return;
      this.setPicking(false);
      this.filter(selectIndex);
    });
  }

  onInitView(): void {
    this.setPicking(false);
    this.filter(0);
  }

  private setPicking(isPicking: boolean): void {
    this.isPicking = isPicking;
    this.view.triangle.angle = isPicking ? 0 : 180;
  }

  private openPicker(): void {
    const from = this.view.qualityButton.node.worldPosition;
    this.setPicking(true);
    ProxySkillSettingList.Open((picker) =>
      picker.onInitPlan(this.qualityList, this.qualityIndex, from, PICKER.width, "", PICKER.offset),
    );
  }

  /** Of the souls that were chosen, those stay so that are still there. */
  private filter(index: number, before: Iterable<SoulElement> = []): void {
    const { view } = this;
    // Souls are matched by id and not by object, since the new list may hold other objects for the
    // same souls.
    const ids = new Set(Array.from(before, ({ id }) => id));
    // An index outside the list gives an empty name and quality 0, so an empty configuration does
    // not fail here.
    const { name = "", quality = 0 } = this.qualityList[index] ?? {};
    this.qualityIndex = index;
    this.decomposeList = this.model.getUnWearSoulListByQuality(quality).sort(highestFirst);
    view.qualityLabel.string = name;
    view.noSoul.active = this.decomposeList.length === 0;
    const chosen = this.decomposeList.filter(({ id }) => ids.has(id));
    view.allToggle.isChecked = chosen.length > 0 && chosen.length === this.decomposeList.length;
    // This comes after the toggle is set, so the kept selection stands even if setting the toggle
    // runs its own handler.
    this.choose(chosen);
  }

  private choose(souls: Iterable<SoulElement>): void {
    // The set is copied first, so flip can safely pass in this.chosen itself.
    this.chosen = new Set(souls);
    const flip = (soul: SoulElement): void => {
      // delete returns false when the soul was not in the set, and then it is added, so one tap
      // selects and the next deselects.
      if (!this.chosen.delete(soul)) this.chosen.add(soul);
      this.choose(this.chosen);
    };
    // The cells are filled again on each change, because the selected mark is handed to them and
    // not watched.
    this.fillList("decomposeListView", this.decomposeList, SoulItemController, (cell, soulElement) =>
      cell.onInitView({ soulElement }, { selected: this.chosen.has(soulElement), onTap: flip }),
    );
    this.showReturn();
  }

  private showReturn(): void {
    const returns = [...this.chosen].flatMap(
      (soul) => this.model.getUpgradeCfg(qualityOf(soul), soul.level)?.disperseItem ?? [],
    );
    const itemId = returns.at(-1)?.itemId;
    // With nothing chosen, or no return configured for what is, the preview is hidden and not
    // filled.
    this.view.propItem.active = itemId !== undefined;
    if (itemId === undefined) return;
    // Counts are added as BigInt, so large sums stay exact: 10, 10 and 15 give 35n.
    const itemCount = returns.reduce((sum, each) => sum + BigInt(each.itemCount), 0n);
    this.nested("propItem", PropItemController).onSetData({ itemId, itemCount }, undefined, true);
  }

  private onDecompose(): void {
    const souls = [...this.chosen];
    // The ids are taken now, so the request covers what was chosen at the tap, even if the player
    // answers the question later.
    const ids = souls.map(({ id }) => id);
    // The refill passes no earlier selection, so the page starts with nothing chosen; ifOpen ties
    // it to the page still being open.
    const refill = this.ifOpen(() => this.filter(this.qualityIndex));
    const send = (): void => this.model.onSouDecomposeReq(ids, refill);
    // One soul of gold quality or above is enough to ask first, and the request then goes out
    // through the question's callback.
    if (souls.length === 0) TipsManager.toastText(NONE_CHOSEN);
    else if (souls.some((soul) => qualityOf(soul) >= GeneralQuality.GOLD)) ProxyTips.Ask(texts.get(PRECIOUS), send);
    else send();
  }
}
