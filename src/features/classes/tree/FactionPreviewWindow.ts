import { GenderType } from "../../../config/openEnums.ts";
import type { Faction } from "../../../config/records/classes.ts";
import { ScrollView } from "../../../engine/widgets/ScrollView.ts";
import {
  Button,
  DataCache,
  Label,
  models,
  Node,
  proxyOf,
  Toggle,
  texts,
  UIController,
  VButton,
  viewOf,
} from "../../../game/kit.ts";
import { AWAKENED_STAGE } from "../FactionState.ts";
import { FactionPreviewItemController } from "./FactionPreviewItem.ts";

const AWAKENED = 900000921;

export class FactionPreviewView extends viewOf("FactionPreviewView", {
  blockBg: VButton,
  closeBtn: Button,
  previewScrollView: ScrollView,
  /** Holds `FactionPreviewItem1` and its like, one for each class in the order of the table. */
  cells: Node,
  /** Holds `factionLv1` and its like, one for each stage. It scrolls with the cells. */
  previewScrollBar: Node,
  changeGenderToggle: Toggle,
  changeGenderToggle2: Toggle,
}) {}

/** The tree of all classes, opened at the hero's own. */
export class FactionPreviewController extends UIController<FactionPreviewView> {
  private readonly classes = DataCache.tables.TbFaction.getDataList();
  private readonly fromPath = models.FactionModel.getFactionList().map(({ id }) => id);

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
    this.tap("closeBtn", "Close");
    this.whenToggled("changeGenderToggle", (on) => this.onChangeGender(AWAKENED_STAGE - 1, on));
    this.whenToggled("changeGenderToggle2", (on) => this.onChangeGender(AWAKENED_STAGE, on));
    for (const faction of this.classes) this.showClass(faction, GenderType.NONE);
    this.nameStages();
    // The view has its size only once it is on the screen.
    this.scheduleOnce(() => this.scrollToOwnClass());
  }

  private cellOf(faction: Faction): Node | undefined {
    return this.view.cells.children[this.classes.indexOf(faction)];
  }

  private showClass(faction: Faction, gender: GenderType): void {
    const cell = this.cellOf(faction);
    if (cell) this.nested(cell, FactionPreviewItemController).onInitView(faction, gender, this.fromPath);
  }

  private onChangeGender(stage: number, isWoman: boolean): void {
    for (const faction of this.classes)
      if (faction.awakenId === stage) this.showClass(faction, isWoman ? GenderType.WOMAN : GenderType.MAN);
  }

  /** A stage goes by the title that opens it. */
  private nameStages(): void {
    const { classes } = this;
    const firsts = classes.filter((row) => row === classes.find(({ unlockTitle }) => unlockTitle === row.unlockTitle));
    for (const [index, { awakenSign, unlockTitle }] of firsts.entries()) {
      const label = this.view.previewScrollBar.children[index]?.getComponentInChildren(Label);
      if (label)
        label.string = texts.get(awakenSign ? AWAKENED : (DataCache.tables.TbTitle.get(unlockTitle)?.name ?? 0));
    }
  }

  private scrollToOwnClass(): void {
    const { faction } = models.FactionModel;
    const cell = faction && this.cellOf(faction);
    if (cell) ScrollView.show(cell);
  }
}

export class ProxyFactionPreview extends proxyOf({
  view: FactionPreviewView,
  controller: FactionPreviewController,
  prefab: "uiprefab/FactionPreviewView",
}) {}
