/*
 * Fills the equipment panel with widgets taken from `panelWidgets`: the box, a slot for each
 * numbered part, and the cells listed in `specialPlaces`. Widgets arrive through callbacks, so
 * each is brought up to date on arrival and by events from then on. Slots are kept by part number
 * in a map that the event handlers consult, and a part missing from it is skipped. When a new
 * piece has been obtained, the box and its slot also serve as the ends of a flight of light.
 */
import { gameParts } from "../../../boot/gameParts.ts";
import { AppearanceEnum, EquipPartEnum } from "../../../config/openEnums.ts";
import { director } from "../../../engine/core/Director.ts";
import { Node } from "../../../engine/core/Node.ts";
import { ResHelper } from "../../../framework/assets/ResHelper.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import type { BaseController } from "../../../framework/mvc/BaseController.ts";
import type { CellClass } from "../../../framework/mvc/UIController.ts";
import { RedDef } from "../../../framework/redDots/RedDef.ts";
import type { MainField } from "../MainView.ts";
import { mainModels } from "../mainModels.ts";
import { type BoxWidget, type EquipmentSlot, panelWidgets, type SpecialCell } from "../mainSlots.ts";
import { flyPicture } from "./flyPicture.ts";
import { ScreenPart } from "./ScreenPart.ts";

/**
 * Parts are numbered from 1, and the number is also in the name of the host node: equipmentPart1
 * to equipmentPart10.
 */
const PARTS = 10;

/** The parts that can wear the look of another piece. */
const dressedParts: Readonly<Record<number, EquipPartEnum>> = {
  [AppearanceEnum.WEAPON]: EquipPartEnum.WEAPON,
  [AppearanceEnum.HEAD]: EquipPartEnum.HEAD,
  [AppearanceEnum.FACE]: EquipPartEnum.FACE,
};

/**
 * One row for each cell beside the ordinary slots: where it goes, how it is drawn and which events
 * call for drawing it again. Another cell of this kind needs only another row.
 */
interface SpecialPlace {
  readonly node: MainField<Node>;
  readonly tall?: boolean;
  readonly draw: (cell: SpecialCell) => void;
  readonly events: readonly string[];
  /**
   * Without a key the cell never listens for red dots.
   */
  readonly redKey?: string;
}

const specialPlaces: readonly SpecialPlace[] = [
  {
    node: "mountNode",
    tall: true,
    draw: (cell) => cell.onMountRideChange(),
    events: [GameEvent.MountRideChange, GameEvent.MountUseSkillUpdate],
    redKey: RedDef.Mount_Main,
  },
  {
    node: "artifact",
    tall: true,
    draw: (cell) => cell.onArtifactChange(),
    events: [GameEvent.ArtifactChange, GameEvent.ArtifactUseSkillUpdate],
    redKey: RedDef.Red_Main_Artifact,
  },
  { node: "halidom", draw: showHalidom, events: [GameEvent.HalidomInfoUpdate], redKey: RedDef.Red_Main_Halidom },
  { node: "soul", draw: (cell) => cell.onSoul(), events: [GameEvent.SoulChange], redKey: RedDef.Red_Main_Soul },
  { node: "future", draw: (cell) => cell.onWing(), events: [GameEvent.BackChange], redKey: RedDef.Red_Main_Back },
  { node: "future2", draw: (cell) => cell.onFuture(), events: [] },
];

/** The last relic of the plan in use stands for all. */
function showHalidom(cell: SpecialCell): void {
  // Zeros are empty places in the plan: for the ids 5, 7, 0 the cell gets 7. With no plan, or
  // nothing but zeros, it gets 0.
  const info = mainModels.HalidomModel.halidomInfoResult;
  const ids = info?.planMap?.get(info.curPlan ?? 0)?.halidomConfigId;
  cell.onHalidom(ids?.findLast((id) => id !== 0) ?? 0);
}

/** What the hero wears, and the treasure box from which it comes. The widgets are the equipment's own. */
export class EquipmentPanel extends ScreenPart {
  readonly equipmentItemControllers = new Map<number, EquipmentSlot>();
  boxNodeController: BoxWidget | undefined;

  setUp(): void {
    const { screen, equipmentItemControllers: slots } = this;
    // Waits for the director, and `ifOpen` drops the call if the screen has been closed by then.
    director.onceBuilt(screen.ifOpen(() => this.putWidgets()));
    screen.hear(GameEvent.EquipPutOnSuccess, (_event, part: number) => this.onEquipUpdate(part));
    screen.hear(GameEvent.FactionIdUpdate, () => this.onEquipUpdate(EquipPartEnum.WEAPON));
    screen.hear(GameEvent.EquipmentObtainClose, (_event, part: number) => this.onEquipmentObtainClose(part));
    screen.hear(GameEvent.AppearanceWearSuccess, (_event, kind: number) => {
      // Kinds of appearance outside the table have no slot here and are ignored.
      const part = dressedParts[kind];
      if (part !== undefined) slots.get(part)?.onDressFlag(part);
    });
  }

  private putWidgets(): void {
    this.place(this.view.BoxNode, panelWidgets.box, (box) => {
      this.boxNodeController = box;
    });
    for (let part = 1; part <= PARTS; part++) {
      this.place(this.view.equipmentLayout.getChildByName(`equipmentPart${part}`)!, panelWidgets.slot, (slot) => {
        this.equipmentItemControllers.set(part, slot);
        // Updates that came before the slot was in the map were dropped, so the present piece is
        // fetched as soon as it is there.
        this.onEquipUpdate(part);
      });
    }
    for (const special of specialPlaces) this.setUpSpecial(special);
  }

  private setUpSpecial({ node, tall, draw, events, redKey }: SpecialPlace): void {
    this.place(this.view[node], tall ? panelWidgets.tallCell : panelWidgets.smallCell, (cell) => {
      this.follow(() => draw(cell), ...events);
      if (!redKey) return;
      // The listener below hears only later changes, so the present state of the dot is drawn once
      // by hand, with an empty event name.
      cell.onRedDotNumUpdate("", redKey);
      this.screen.hear(GameEvent.OnRedDotNumUpdate, (_event, key: string) => {
        if (key === redKey) cell.onRedDotNumUpdate("", key);
      });
    });
  }

  /** Until its widget has come, a place shows the outline of what belongs there. */
  private place<C extends BaseController>(
    host: Node,
    widget: CellClass<C> | undefined,
    onReady: (made: C) => void,
  ): void {
    // The outline is hidden before `onReady` runs, and that order matters: for a slot, `onReady`
    // leads to `onEquipUpdate`, which brings the outline back if nothing is worn.
    this.screen.putChild(host, widget, (made) => {
      made.node.setPosition(0, 0);
      host.getChildByName("Empty")!.active = false;
      onReady(made);
    });
  }

  private onEquipUpdate(part: number): void {
    const piece = mainModels.EquipmentModel.equipPardMap.get(part);
    const slot = this.equipmentItemControllers.get(part);
    if (!slot) return;
    slot.onEquipmentInfo(piece, true, true);
    // The widget stays in its host even without a piece, so the outline is switched on every
    // update and not just on arrival.
    slot.node.parent!.getChildByName("Empty")!.active = !piece;
  }

  /** A ball of light carries the new piece from the box to its slot, which shines if the hero has gained anything. */
  private onEquipmentObtainClose(part: number): void {
    const equipment = mainModels.EquipmentModel;
    const slot = this.equipmentItemControllers.get(part);
    const box = this.boxNodeController?.view.boxSprite;
    // Needs both ends of the flight and at least one recorded change of a property; otherwise no
    // light is sent.
    if (!slot || !box || equipment.getTempPropertyMap().size === 0) return;
    flyPicture(this.screen, {
      name: "LightBall",
      picture: ResHelper.getBoxLightPath(),
      size: 48,
      scale: 2,
      parent: this.screen.node,
      from: (box instanceof Node ? box : box.node).worldPosition,
      to: slot.node.worldPosition,
      seconds: 1,
      // Runs about a second later, so the hero is looked up now and not at the start. With no
      // living hero the slot doesn't shine and the recorded changes are kept.
      onLanded: () => {
        const hero = gameParts.BSoliderMgr?.instance.HeroSolider;
        if (!hero?.isAlive) return;
        // One gain is enough: changes of +5 and -3 make the slot shine, -3 alone doesn't.
        if ([...equipment.getTempPropertyMap().values()].some((change) => change > 0)) slot.addEff();
        // Cleared only after it has been read, so that the changes just shown don't count again
        // for the next piece.
        equipment.clearTempPropertyMap();
      },
    });
  }
}
