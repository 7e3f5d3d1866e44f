/*
 * Builds one foldable group of the debug menu. The add methods all go through add(), which makes
 * the row from its prefab, sizes it, hangs it below the title and sets it up; they return the
 * group, so calls can be chained. The title must stay the first child, since everything after it
 * counts as an item. One visible flag rules the items already there as well as those added later.
 */
import { instantiate, type Prefab } from "../../../../engine/assets/Prefab.ts";
import { clock } from "../../../../engine/base/clock.ts";
import type { Size } from "../../../../engine/base/math.ts";
import { Component } from "../../../../engine/core/Component.ts";
import { type ComponentType, registerComponents } from "../../../../engine/core/classes.ts";
import type { Node } from "../../../../engine/core/Node.ts";
import { type TouchEvent, TouchType } from "../../../../engine/input/TouchEvent.ts";
import type { Label } from "../../../../engine/text/Label.ts";
import { Layout } from "../../../../engine/widgets/Layout.ts";
import type { eMenu } from "./eMenu.ts";
import { eEdit, eGraph, eItem, eList, eSlider, eToggle } from "./items.ts";
import { MenuRow } from "./MenuRow.ts";

const LIST_HEIGHT = 50;
/** A tap wobbles; only a finger that stays for so long drags. */
const DRAG_AFTER_MS = 90;

/** A title, and below it the items, which a tap on the title shows and hides. The menu's first title also drags it. */
export class eGroup extends Component {
  arrow!: Node;
  tittle!: Node;
  nameLabel!: Label;
  menuItem!: Prefab;
  sliderItem!: Prefab;
  toggleItem!: Prefab;
  groupItem!: Prefab;
  editItem!: Prefab;
  listItem!: Prefab;
  graphItem!: Prefab;
  visibleChangedCallback: ((visible: boolean) => void) | undefined;
  /**
   * Nested groups get the same menu, so getParent() gives it at any depth.
   */
  private parentComp: eMenu | undefined;
  private itemSize: Size = { width: 200, height: 30 };
  private lastItem: MenuRow | undefined;
  private visible = true;
  private touchedAt = 0;
  /**
   * The place among the menu's groups; only 0 may drag. Nested groups keep -1.
   */
  private index = -1;

  set size(size: Size) {
    this.itemSize = size;
    // Sets all children alike, the title included. List rows get no extra height here, so use it
    // before adding items.
    for (const node of [this.node, ...this.node.children]) node.transform!.contentSize = size;
  }

  set groupName(name: string) {
    this.node.name = this.nameLabel.string = name;
  }

  init(menu: eMenu | undefined, index = -1): void {
    this.parentComp = menu;
    this.index = index;
  }

  getParent(): eMenu | undefined {
    return this.parentComp;
  }

  override onEnable(): void {
    this.tittle.on(TouchType.start, this.touchStart, this);
    this.tittle.on(TouchType.move, this.dragPos, this);
    this.tittle.on(TouchType.end, this.changeVisible, this);
  }
  override onDisable(): void {
    // Takes off all three title listeners at once, so enabling the group again doesn't double
    // them.
    this.tittle.targetOff(this);
  }

  // Items

  addItem(label: string, action: () => void): this {
    return this.add(this.menuItem, eItem, (item) => item.init(label, action));
  }
  addSlider(label: string, callback: (value: number) => void, initial = 0, scale = 1): this {
    return this.add(this.sliderItem, eSlider, (item) => {
      item.init(label, callback, scale);
      item.setProgress(initial);
    });
  }
  addToggle(label: string, callback: (on: boolean) => void, initial = true): this {
    return this.add(this.toggleItem, eToggle, (item) => {
      item.toggle.isChecked = initial;
      item.init(label, callback);
    });
  }
  addEdit(label: string, callback: (text: string) => void, initial?: string): this {
    return this.add(this.editItem, eEdit, (item) => item.init(label, callback, initial));
  }
  addList(label: string, provider: () => string): this {
    return this.add(this.listItem, eList, (item) => item.init(label, provider));
  }
  addGraph(label: string, provider: () => string, perMinute = 60, fontSize = 10): this {
    return this.add(this.graphItem, eGraph, (item) => item.init(label, provider, perMinute, fontSize));
  }
  addGroup(name: string, fill?: (group: eGroup) => void): this {
    return this.add(this.groupItem, eGroup, (group) => {
      // A prefab can't name itself.
      group.groupItem ??= this.groupItem;
      // Set before fill runs, as the rows made there take their size from the group.
      group.size = this.itemSize;
      group.groupName = name;
      group.init(this.parentComp);
      fill?.(group);
    });
  }

  private add<Item extends Component>(prefab: Prefab, kind: ComponentType<Item>, init: (item: Item) => void): this {
    const node = instantiate(prefab);
    const item = node.getComponent(kind)!;
    resize(node, this.itemSize);
    // An item added to a closed group stays hidden until the group opens.
    node.active = this.visible;
    this.node.addChild(node);
    // A nested group isn't a MenuRow and looks after its own rows.
    if (item instanceof MenuRow) node.on(TouchType.start, () => this.resetItem(item));
    init(item);
    return this;
  }

  resetItem(item: MenuRow): void {
    // Touching row B after row A sets A back to normal, even if A never got the end of its touch.
    // Touching A again leaves its pressed look alone.
    if (this.lastItem !== item) this.lastItem?.onNormal();
    this.lastItem = item;
  }

  resetSizeChild(width: number, height: number): void {
    for (const node of this.items) resize(node, { width, height });
    // The heights have changed, so the rows must be placed anew.
    this.getComponent(Layout)!.updateLayout();
  }

  // The title

  changeVisible(): void {
    // Runs whenever a touch ends on the title, so a drag toggles the group too. The callback comes
    // last and finds the items already switched.
    this.visible = !this.visible;
    this.arrow.angle = this.visible ? -90 : 0;
    for (const node of this.items) node.active = this.visible;
    this.visibleChangedCallback?.(this.visible);
  }

  private get items(): Node[] {
    return this.node.children.slice(1);
  }

  /** By the host's clock: the game's own may stand. */
  private touchStart(): void {
    this.touchedAt = clock.now();
  }

  private dragPos({ touch }: TouchEvent): void {
    // Touched at 1000 ms, a move at 1080 is ignored and one at 1090 drags.
    if (this.index !== 0 || clock.now() - this.touchedAt < DRAG_AFTER_MS) return;
    // Moves the parent, and with it all groups, to the finger.
    this.node.parent!.worldPosition = { x: touch.x, y: touch.y };
  }
}

function resize(item: Node, { width, height }: Size): void {
  // A graph keeps the given height even if it also counts as a list. With the default size a list
  // row is 200 by 50, other items 200 by 30.
  const isList = item.getComponent(eList) && !item.getComponent(eGraph);
  item.transform!.setSize(width, isList ? LIST_HEIGHT : height);
}

registerComponents(eGroup);
