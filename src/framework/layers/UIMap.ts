import type { LayerManager } from "./LayerManager.ts";

/** Windows by number, each with the number of the window above it. */
export type UIMapData = Readonly<Record<string, { parent: number; name: string; panel: string }>>;

export interface UIMapNode {
  readonly id: number;
  readonly pid: number;
  readonly name: string;
  readonly panel: string;
  parent: UIMapNode | undefined;
  readonly child: UIMapNode[];
}

/** Windows as a tree: to go from one to another closes the branch of the first and opens that of the second. */
export class UIMap {
  private readonly nodes = new Map<number, UIMapNode>();
  private manager!: LayerManager;

  init(manager: LayerManager, data: UIMapData): void {
    this.manager = manager;
    for (const [key, { parent: pid, name, panel }] of Object.entries(data)) {
      const id = Number.parseInt(key, 10);
      this.nodes.set(id, { id, pid, name, panel, parent: undefined, child: [] });
    }
    for (const node of this.nodes.values()) {
      node.parent = this.nodes.get(node.pid);
      node.parent?.child.push(node);
    }
  }

  pathFinding(fromId: number, toId: number): { paths_close: UIMapNode[]; paths_open: UIMapNode[] } {
    const paths_close = this.findUp(this.nodes.get(fromId));
    const paths_open = this.findUp(this.nodes.get(toId));
    for (const { id } of paths_close) this.manager.remove(String(id), true);
    for (const { id } of paths_open) this.manager.open(String(id));
    return { paths_close, paths_open };
  }

  /** The node and those above it, without the topmost. */
  findUp(node: UIMapNode | undefined): UIMapNode[] {
    const path: UIMapNode[] = [];
    for (let at = node; at?.parent; at = at.parent) path.push(at);
    return path;
  }

  release(): void {
    this.nodes.clear();
  }
}
