/*
 * Lists the adorns of one kind at a time, with a tab for each of four kinds, and opens the upgrade
 * window for the one tapped. Choosing a tab calls `show`, which notes the kind in `HomeParkModel`
 * and refills the list. A successful upgrade calls it again with the noted kind, so the player
 * stays on the same tab while order, locks and dots are brought up to date.
 */
import { HomeParkAdornEnum as Kind } from "../../../../config/openEnums.ts";
import type { HomeParkAdorn } from "../../../../config/records/park.ts";
import {
  Button,
  DataCache,
  GameEvent,
  isDotLit,
  Label,
  models,
  Node,
  RedDef,
  ResHelper,
  Sprite,
  texts,
  UIController,
  VirtualList,
  VToggle,
  viewOf,
} from "../../../../game/kit.ts";
import { PlaceTab, tabFields } from "../../shared/PlaceTab.ts";
import { ProxyHomeParkAdornUpgrade } from "./HomeParkAdornUpgradeWindow.ts";

/**
 * The tabs don't follow the numbers of the kinds, so this table is what ties a toggle to its kind.
 */
const TABS = [
  ["toggle1", Kind.GATE],
  ["toggle2", Kind.SCENE],
  ["toggle3", Kind.FENCE],
  ["toggle4", Kind.LAMP],
] as const;

export class HomeParkAdornItem extends viewOf("HomeParkAdornItem", {
  bgBtn: Button,
  iconSprite: Sprite,
  nameLabel: Label,
  lockNode: Node,
  redDot: Node,
}) {}

class HomeParkAdornItemController extends UIController<HomeParkAdornItem> {
  static override readonly View = HomeParkAdornItem;
  private adorn: HomeParkAdorn | undefined;

  /**
   * The key goes by kind, so all rows of one tab share it. Before `initData` there is no kind in
   * it, and it matches no real one.
   */
  private get redKey(): string {
    return `Home_Park_Adorn_Item${this.adorn?.type}`;
  }

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("bgBtn", () => {
      const { adorn } = this;
      if (adorn) ProxyHomeParkAdornUpgrade.Open((window) => window.initData(adorn));
    });
    this.hear(GameEvent.OnRedDotNumUpdate, (_event, key) => key === this.redKey && this.showDot());
  }

  initData(adorn: HomeParkAdorn): void {
    // A locked adorn is greyed, yet its tap isn't held back here, since the window it opens is
    // also the place to unlock it.
    const isLocked = !models.HomeParkModel.hasAdorn(adorn.id);
    this.adorn = adorn;
    this.view.nameLabel.string = texts.get(adorn.name);
    this.view.lockNode.active = isLocked;
    this.setGray("bgBtn", isLocked);
    this.setPicture("iconSprite", ResHelper.getHomeParkAtlasPath(`${adorn.icon}_m`));
    this.showDot();
  }

  private showDot(): void {
    // The shared key alone would light every row of the kind, so the row's own adorn must be ready
    // to rise as well.
    const canRise = !!this.adorn && models.HomeParkModel.getAdornCanUpgrade(this.adorn);
    this.view.redDot.active = canRise && isDotLit(this.redKey);
  }
}

/** A red dot goes by its kind's number, not by that of its tab. */
export class HomeParkAdornView extends viewOf("HomeParkAdornView", {
  ...tabFields,
  toggle1: VToggle,
  toggle2: VToggle,
  toggle3: VToggle,
  toggle4: VToggle,
  redDot1: Node,
  redDot2: Node,
  redDot3: Node,
  redDot4: Node,
  listView: VirtualList,
}) {}

export class HomeParkAdornController extends PlaceTab<HomeParkAdornView> {
  static override readonly View = HomeParkAdornView;
  private readonly model = models.HomeParkModel;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    for (const [toggle, kind] of TABS) {
      this.addTab(toggle, { onSelect: () => this.show(kind) });
      this.redMark(`redDot${kind}`, RedDef[`Home_Park_Adorn_Toggle${kind}`]);
    }
    this.hear(GameEvent.HomeParkAdornUpgradeSuccess, () => this.show(this.model.adornToggleSelectType));
    // The tabs have to be added before one can be selected.
    this.selectTab("toggle1");
  }

  private show(kind: Kind): void {
    const { model } = this;
    // The list runs from the highest rank down, so at equal weight the lower id comes first:
    // weight 100 gives 97 for id 3 and 95 for id 5. A heavier adorn leads only if its weight is
    // ahead by more than its id is: weight 102 with id 9 gives 93 and comes after both.
    const rank = ({ id }: HomeParkAdorn): number => model.getAdornSortWeight(id) - id;
    // `filter` makes a new array, so the sorting below leaves the order of the config table alone.
    const adorns = DataCache.tables.TbHomeParkAdorn.getDataList().filter(({ type }) => type === kind);
    model.adornToggleSelectType = kind;
    this.fillList(
      "listView",
      adorns.sort((a, b) => rank(b) - rank(a)),
      HomeParkAdornItemController,
      (cell, adorn) => cell.initData(adorn),
    );
  }
}
