/*
 * Shows one hero in three figures and lets a tap change each part of the outfit. The wardrobe
 * turns config tables into lists of options, and chosen holds one index per list. Taps change
 * chosen, gender, flip or mountAlone and then call dress, which derives the looks again and pushes
 * them to the figures and the choice cells. The battle figure and the widget arrive later through
 * callbacks, so each arrival dresses again. Clips are played on the figures without changing this
 * state.
 */
import { type FigureLooks, NO_WEAPON } from "../../battle/view/figure/looks.ts";
import { putHero } from "../../battle/view/figure/putHero.ts";
import { RoleSpineHelper } from "../../battle/view/figure/RoleSpineHelper.ts";
import type { RoleSpineNodeController } from "../../battle/view/figure/RoleSpineNodeController.ts";
import { RoleSpineWidgetNodeController } from "../../battle/view/figure/RoleSpineWidgetNodeController.ts";
import { DataCache } from "../../config/DataCache.ts";
import { EquipPartEnum, GenderType } from "../../config/openEnums.ts";
import { Node } from "../../engine/core/Node.ts";
import { Label } from "../../engine/text/Label.ts";
import { Button } from "../../engine/widgets/Button.ts";
import { LayerType } from "../../framework/layers/ViewParams.ts";
import { UIController } from "../../framework/mvc/UIController.ts";
import { viewOf } from "../../framework/mvc/viewOf.ts";
import { texts } from "../../framework/text/LocalizationManager.ts";
import { proxyOf } from "../../framework/window/proxyOf.ts";

export class DressingView extends viewOf("DressingView", {
  windowHero: Node,
  battleHero: Node,
  widgetHero: Node,
  choices: Node,
  genderBtn: Button,
  turnBtn: Button,
  aloneBtn: Button,
  idleBtn: Button,
  moveBtn: Button,
  atkBtn: Button,
  deadBtn: Button,
}) {}

export class DressingChoice extends viewOf("DressingChoice", { nextBtn: Button, kindLabel: Label, nameLabel: Label }) {}

class DressingChoiceController extends UIController<DressingChoice> {
  static override readonly View = DressingChoice;
  /**
   * Does nothing until dress assigns it. The tap handler reads the field at the time of the tap,
   * so a cell that is filled again needs no new registration.
   */
  onNext: () => void = () => {};

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("nextBtn", () => this.onNext());
  }
}

interface Option {
  readonly id: number;
  readonly name: string;
}

/** What can be chosen for each field of the looks, the first at first. */
function wardrobe(): (readonly [field: keyof FigureLooks, options: readonly Option[]])[] {
  const { TbFaction, TbFashion, TbEquipHandbook, TbArtifact, TbBack, TbSoul, TbMount } = DataCache.tables;
  const named = (rows: readonly { id: number; nameId: number }[]) =>
    rows.map(({ id, nameId }) => ({ id, name: texts.get(nameId) }));
  // Puts a choice with id 0 in front, so index 0 means nothing worn and the first table row is
  // reached by one tap.
  const orNone = (rows: readonly { id: number; nameId: number }[]) => [{ id: 0, name: "–" }, ...named(rows)];
  const worn = (part: EquipPartEnum) => TbEquipHandbook.getDataList().filter((row) => row.equipPartEnum === part);
  // The order of these rows fixes the index of each choice cell. The dressing stops tap nextBtn by
  // that index, so their list must follow the same order.
  return [
    ["factionId", named(TbFaction.getDataList())],
    ["fashionId", orNone(TbFashion.getDataList())],
    ["weaponId", [{ id: 0, name: "default" }, { id: NO_WEAPON, name: "–" }, ...named(worn(EquipPartEnum.WEAPON))]],
    ["artifactId", orNone(TbArtifact.getDataList())],
    ["headId", orNone(worn(EquipPartEnum.HEAD))],
    ["faceId", orNone(worn(EquipPartEnum.FACE))],
    ["backId", orNone(TbBack.getDataList())],
    ["soulId", orNone(TbSoul.getDataList().map(({ id, name }) => ({ id, nameId: name })))],
    ["mountId", orNone(TbMount.getDataList())],
  ];
}

const HERO_NAME = "Acorn";

/** One hero three times: as windows show him, as the battle does, and with his name. Each tap puts the next thing on. */
export class DressingController extends UIController<DressingView> {
  private readonly wardrobe = wardrobe();
  /**
   * Runs parallel to wardrobe and is built from it, so it must stay declared after it.
   */
  private readonly chosen = this.wardrobe.map(() => 0);
  private gender = GenderType.MAN;
  private flip = false;
  private mountAlone = false;
  private inWindow: RoleSpineNodeController | undefined;
  private inBattle: RoleSpineNodeController | undefined;
  private widget: RoleSpineWidgetNodeController | undefined;

  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    // Wraps a change of state so that dress always follows it. The value returned by the
    // assignment is dropped.
    const change = (what: () => unknown) => (): void => {
      what();
      this.dress();
    };
    this.tap(
      "genderBtn",
      change(() => (this.gender = this.gender === GenderType.MAN ? GenderType.WOMAN : GenderType.MAN)),
    );
    this.tap(
      "turnBtn",
      change(() => (this.flip = !this.flip)),
    );
    this.tap(
      "aloneBtn",
      change(() => (this.mountAlone = !this.mountAlone)),
    );
    for (const clip of ["idle", "move", "atk", "dead"] as const) this.tap(`${clip}Btn`, () => this.play(clip));

    const { battleHero, widgetHero } = this.view;
    // dress has usually run before the figure exists, so the figure is stored first and then
    // dressed with whatever has been chosen meanwhile.
    const arrived = (figure: RoleSpineNodeController): void => {
      this.inBattle = figure;
      this.dress();
    };
    void RoleSpineHelper.onAddSpine(battleHero, undefined, this.ifOpen(arrived), true);
    const widgetArrived = (widget: RoleSpineWidgetNodeController): void => {
      this.widget = widget;
      this.dress();
    };
    void RoleSpineHelper.onAddSpineWidget(widgetHero, this.ifOpen(widgetArrived), this.looks, this.gender, HERO_NAME);
    // The figures added here are deleted on dispose. The battle figure may never have arrived,
    // hence the optional access, and the widget is found through its holder node.
    this.onDispose(() => {
      RoleSpineHelper.onDeleteSpine(this.inBattle?.node);
      RoleSpineHelper.onDeleteSpineWidget(widgetHero.getComponentInChildren(RoleSpineWidgetNodeController)?.node);
    });
    // Fills the window hero and the choice cells at once, without waiting for the other two
    // figures.
    this.dress();
  }

  private get looks(): FigureLooks {
    // Takes the id of the chosen option in each row, so with nothing tapped factionId is that of
    // the first faction and mountId is 0.
    const all: FigureLooks = Object.fromEntries(
      this.wardrobe.map(([field, options], index) => [field, options[this.chosen[index]!]!.id]),
    );
    // A lone mount needs a real id. When none is chosen, mountId is 0 and falls back to 1, and the
    // other fields are left out.
    return this.mountAlone ? { mountId: all.mountId || 1 } : all;
  }

  private dress(): void {
    const { looks, gender, flip } = this;
    // putHero hands the figure over in onReady, and play depends on that reference. Until then
    // inWindow is undefined and clips skip it.
    putHero(this, this.view.windowHero, looks, { gender, flip, onReady: (figure) => (this.inWindow = figure) });
    this.inBattle?.onInitSpine(looks, true, gender);
    this.widget?.updateSpine(looks, gender);
    // The direction is applied after the looks on each pass, to the battle figure and the widget.
    // The window hero gets its flip through putHero's options.
    for (const figure of [this.inBattle, this.widget]) figure?.[flip ? "lookLeft" : "lookRight"]();
    this.fillChildren("choices", this.wardrobe, DressingChoiceController, (cell, [field, options], index) => {
      // Cuts the ending from the field name, so "factionId" is labelled "faction".
      cell.view.kindLabel.string = field.replace(/Id$/, "");
      cell.view.nameLabel.string = options[this.chosen[index]!]!.name;
      cell.onNext = () => {
        // Wraps round after the last option: with 4 options, index 3 becomes (3 + 1) % 4 = 0.
        this.chosen[index] = (this.chosen[index]! + 1) % options.length;
        this.dress();
      };
    });
  }

  /** As in a fight: a rider sits still while his mount walks, and it stands while he does anything else. */
  private play(clip: string): void {
    const walks = clip === "move";
    for (const figure of [this.inWindow, this.inBattle]) {
      // For "move" with a mount the rider gets "idle" and the mount "move". For "atk" the rider
      // gets "atk" and the mount "idle", unless the mount is alone and takes the clip itself.
      figure?.playRoleAnimation(walks && figure.hasMount() ? "idle" : clip, 1, clip === "atk");
      figure?.playMountAnimation(walks || this.mountAlone ? clip : "idle");
    }
    this.widget?.playAllAnimation(clip);
  }
}

export class ProxyDressing extends proxyOf({
  view: DressingView,
  controller: DressingController,
  prefab: "uiprefab/DressingView",
  layer: LayerType.UI,
}) {}
