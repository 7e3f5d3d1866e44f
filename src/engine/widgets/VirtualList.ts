import { instantiate } from "../assets/Prefab.ts";
import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import type { Node } from "../core/Node.ts";
import { capture } from "../core/route.ts";
import { type TouchEvent, TouchType } from "../input/TouchEvent.ts";
import { arrangement } from "./arrangement.ts";
import { ListGrid } from "./ListGrid.ts";
import { ScrollView } from "./ScrollView.ts";

/** Stands on every cell of a list; a prefab adds it where it wants to show the selection. */
export class ListItem extends Component {
  /** Shown while the cell is selected. */
  selectedMark: Node | null = null;
  /** The index that the cell shows now, negative when none. */
  index = -1;
  /** Whether it shows what its index stands for; else it waits to be rendered. */
  rendered = false;
}

/**
 * A scrolling list or grid of any length, of which only the visible cells exist as nodes. They are copies of the template
 * and are filled by `onItemRender`, again and again for other indexes. Setting the number of items renders all that is
 * visible, at once and also on a detached node.
 */
export class VirtualList extends ScrollView {
  /** What a cell looks like: a node below the content that isn't active itself. */
  template: Node | null = null;
  /** Cells side by side, across the way in which the list scrolls; 0 takes as many as fit. */
  columns = 1;
  spacingX = 0;
  spacingY = 0;
  padding: readonly [left: number, top: number, right: number, bottom: number] = [0, 0, 0, 0];
  /** Switched off, all cells exist at once, for lists that must be measured first. Counts from the next layout on. */
  virtual = true;
  selectMode: "none" | "single" | "multiple" = "single";
  /** A tap on a button of a cell counts as a tap on the cell too; the list hears it first. */
  hearsButtons = false;

  onItemRender: ((index: number, cell: Node) => void) | null = null;
  /** A cell was tapped, or selected by code; then the cell is missing when it isn't visible. */
  onItemClicked: ((index: number, cell: Node | undefined) => void) | null = null;
  /** The list dies: for what the owner has put on its cells. */
  onItemDisposed: ((cell: Node) => void) | null = null;

  private count = 0;
  private grid: ListGrid | undefined;
  private gridStale = false;
  private readonly sizes = new Map<number, number>();
  private readonly selected = new Set<number>();
  /** All cells; one that has left the view keeps its index until another needs the node. */
  private readonly cells: ListItem[] = [];
  private rendering = false;
  private fullSize: { height: number; rim: number } | undefined;

  override onEnable(): void {
    super.onEnable();
    this.node.on(capture(TouchType.end), this.onTapAnywhere, this);
    this.node.on(TouchType.end, this.onTapBesideButtons, this);
    arrangement.addGrowing(this);
  }
  override onDisable(): void {
    super.onDisable();
    arrangement.remove(this);
  }
  override onDestroy(): void {
    this.disposeItems();
  }

  get numItems(): number {
    return this.count;
  }
  set numItems(value: number) {
    this.count = Math.max(0, Math.floor(value) || 0);
    if (this.count === 0) this.sizes.clear();
    for (const index of this.selected) if (index >= this.count) this.selected.delete(index);
    this.refresh();
  }

  /** Renders all visible cells again. */
  refresh(): void {
    for (const cell of this.cells) cell.rendered = false;
    this.arrange();
  }
  /** Renders one item again if it is visible. */
  updateItem(index: number): void {
    const cell = this.cellAt(index);
    if (!cell) return;
    cell.rendered = false;
    this.showCells();
  }
  /** Gives one item another size along the way; the cells move before the next drawing. */
  updateItemCustomSize(index: number, size: number): void {
    if (this.sizes.get(index) === size) return;
    this.sizes.set(index, size);
    this.gridStale = true;
  }

  /** Makes an upright list as high as its rows, but never higher than it was at first. Its view must follow its edges. */
  shrinkToContent(): void {
    const box = this.node.transform!;
    this.fullSize ??= { height: box.height, rim: box.height - (this.area?.height ?? box.height) };
    box.height = Math.min(this.fullSize.height, (this.content?.transform?.height ?? 0) + this.fullSize.rim);
  }

  /** Brings an item to the beginning of the view, or as many units further on as `offset` says. */
  scrollTo(index: number, seconds = 0, offset = 0): void {
    if (this.gridStale || !this.grid) this.arrange();
    const { grid } = this;
    if (!grid || this.count === 0) return;
    const at = Math.max(0, Math.min(this.count - 1, index));
    const place = grid.startOf(at) - grid.startOf(0) + offset;
    this.scrollToOffset(this.horizontal ? { x: place } : { y: place }, seconds);
  }

  /** The selected item of a list with single selection, negative when none. Setting it does what a tap does. */
  get selectedIndex(): number {
    for (const index of this.selected) return index;
    return -1;
  }
  set selectedIndex(index: number) {
    if (index >= 0 && index < this.count) this.choose(index);
    else this.selectedIndexes = [];
  }
  /** All selected items. Setting them calls nobody. */
  get selectedIndexes(): number[] {
    return [...this.selected].sort((a, b) => a - b);
  }
  set selectedIndexes(indexes: readonly number[]) {
    this.selected.clear();
    for (const index of indexes) if (index >= 0 && index < this.count) this.selected.add(index);
    this.showSelection();
  }

  /** The index that a cell shows, negative when none. */
  indexOf(cell: Node): number {
    return this.cells.find(({ node }) => node === cell)?.index ?? -1;
  }
  /** The cell that shows an index, if there is one. */
  itemAt(index: number): Node | undefined {
    return this.cellAt(index)?.node;
  }

  /** Destroys all cells, for an owner that is disposed before the list dies. Out of a pool it comes back as new. */
  disposeItems(): void {
    this.count = 0;
    this.sizes.clear();
    this.selected.clear();
    this.gridStale = true;
    this.rewind();
    for (const { node } of this.cells.splice(0)) {
      this.onItemDisposed?.(node);
      node.destroy();
    }
  }

  isStale(): boolean {
    return this.gridStale || (this.grid !== undefined && this.grid.shape.room !== this.room);
  }
  arrange(): void {
    const box = this.content?.transform;
    const cell = this.template?.transform;
    if (!box || !cell) return;
    this.gridStale = false;
    this.template!.active = false;
    const { count, horizontal, columns, spacingX, spacingY, padding, sizes, room } = this;
    const size = { width: cell.width * cell.node.scale.x, height: cell.height * cell.node.scale.y };
    this.grid = new ListGrid({ count, horizontal, columns, spacingX, spacingY, padding, cell: size, room, sizes });
    box.setSize(horizontal ? this.grid.length : box.width, horizontal ? box.height : this.grid.length);
    this.updateRange();
    this.retire();
    for (const item of this.cells) if (item.index >= 0) this.placeCell(item);
    this.showCells();
  }

  protected override onScrolled(): void {
    this.showCells();
    super.onScrolled();
  }
  protected override updateRange(): void {
    super.updateRange();
    this.showCells();
  }

  /** What the content offers across the way. */
  private get room(): number {
    const box = this.content?.transform;
    return (this.horizontal ? box?.height : box?.width) ?? 0;
  }

  private get shown(): [first: number, end: number] {
    const { grid, area } = this;
    if (!grid || !area) return [0, 0];
    if (!this.virtual) return [0, this.count];
    const from = this.horizontal ? this.offset.x : this.offset.y;
    return grid.between(from, from + (this.horizontal ? area.width : area.height));
  }

  private showCells(): void {
    // A render callback may change the list itself: that waits for the next layout.
    this.gridStale ||= this.rendering;
    if (this.gridStale || !this.grid) return;
    this.rendering = true;
    try {
      const [first, end] = this.shown;
      for (let index = first; index < end; index++) {
        const item = this.cellAt(index) ?? this.reuse(index, first, end);
        if (!item) break;
        if (!item.rendered) this.render(item);
      }
    } finally {
      this.rendering = false;
    }
  }

  private render(item: ListItem): void {
    item.rendered = true;
    item.node.active = true;
    this.placeCell(item);
    this.mark(item);
    this.onItemRender?.(item.index, item.node);
    // The callback may have given the cell another size.
    this.placeCell(item);
  }

  private cellAt(index: number): ListItem | undefined {
    return index < 0 ? undefined : this.cells.find((cell) => cell.index === index);
  }

  /** A cell that isn't needed where it stands, or a new one. */
  private reuse(index: number, first: number, end: number): ListItem | undefined {
    const item = this.cells.find((cell) => cell.index < first || cell.index >= end) ?? this.create();
    if (!item) return undefined;
    item.index = index;
    item.rendered = false;
    return item;
  }

  private create(): ListItem | undefined {
    if (!this.template || !this.content) return undefined;
    const node = instantiate(this.template);
    const item = node.getComponent(ListItem) ?? node.addComponent(ListItem);
    this.cells.push(item);
    this.content.addChild(node);
    return item;
  }

  /** Puts away the cells that a changed list has no use for. */
  private retire(): void {
    const [first, end] = this.shown;
    for (const item of this.cells) {
      if (item.index >= first && item.index < end) continue;
      item.index = -1;
      item.node.active = false;
    }
  }

  private placeCell({ index, node }: ListItem): void {
    const box = this.content!.transform!;
    const cell = node.transform!;
    const [along, across] = [this.grid!.startOf(index), this.grid!.columnOf(index)];
    const [x, y] = this.horizontal ? [along, across] : [across, along];
    const { x: scaleX, y: scaleY } = node.scale;
    node.setPosition(
      box.left + x - cell.left * scaleX,
      box.bottom + box.height - y - (cell.bottom + cell.height) * scaleY,
    );
  }

  // Selection

  /** The end of a drag has been stopped by now. */
  private onTapAnywhere(event: TouchEvent): void {
    if (this.hearsButtons && !event.propagationStopped) this.onTap(event);
  }
  private onTapBesideButtons(event: TouchEvent): void {
    if (!this.hearsButtons) this.onTap(event);
  }

  private onTap(event: TouchEvent): void {
    const { x, y } = event.touch;
    const item = this.cells.find(({ index, node }) => index >= 0 && node.transform?.contains(x, y));
    if (item) this.choose(item.index);
  }

  private choose(index: number): void {
    if (this.selectMode === "multiple" && this.selected.has(index)) this.selected.delete(index);
    else {
      if (this.selectMode !== "multiple") this.selected.clear();
      if (this.selectMode !== "none") this.selected.add(index);
    }
    this.showSelection();
    this.onItemClicked?.(index, this.itemAt(index));
  }

  private showSelection(): void {
    for (const item of this.cells) this.mark(item);
  }
  private mark({ selectedMark, index }: ListItem): void {
    if (selectedMark) selectedMark.active = this.selected.has(index);
  }
}

registerComponents(ListItem, VirtualList);
