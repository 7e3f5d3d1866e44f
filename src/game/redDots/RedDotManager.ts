import { output } from "../../engine/base/console.ts";
import type { Node } from "../../engine/core/Node.ts";
import { GameEvent } from "../../framework/events/GameEvent.ts";
import { redMarks } from "../../framework/mvc/redMarks.ts";
import { type RedKey, redDotChildren } from "../../framework/redDots/RedDef.ts";
import { vemo } from "../../framework/vemo.ts";
import { RedDotNode } from "./RedDotNode.ts";

/** A key of the vocabulary, or one that is put together at run time. */
type Key = RedKey | (string & {});

/** Keeps the counts of all badges. Features set the leaves whenever their data changes; setting the same again costs nothing. */
export class RedDotManager {
  private static singleton: RedDotManager | undefined;
  static get instance(): RedDotManager {
    RedDotManager.singleton ??= new RedDotManager();
    return RedDotManager.singleton;
  }

  private readonly nodes = new Map<string, RedDotNode>();

  private constructor() {
    for (const [parent, children] of Object.entries(redDotChildren)) {
      this.take(parent);
      for (const child of children) this.AddRedDot(child, { parent });
    }
  }

  SetRedDotNum(key: Key, count: number): void {
    const node = this.nodes.get(key);
    if (node) node.SetRedDotNum(count);
    else vemo.log.logBusiness(`红点数不包括节点：${key} -->`);
  }

  GetRedDotNum(key: Key): number {
    return this.nodes.get(key)?.RedDotNum ?? 0;
  }

  GetRedDot(key: Key): RedDotNode | undefined {
    return this.nodes.get(key);
  }

  /** The parent's count follows at the next change beneath it. */
  AddRedDot(key: Key, { parent }: { parent?: Key }): void {
    const node = this.take(key);
    if (!parent) return;
    const above = this.take(parent);
    for (let at: RedDotNode | undefined = above; at; at = at.Parent) {
      // Counts that sum up one another would grow for ever.
      if (at === node) return vemo.log.logBusiness(`${key}节点与 ${key}节点造成死循环，注意检查`);
    }
    node.SetParent(above);
    above.AddChild(node);
  }

  /** No badge of one player may show for the next one. */
  Reset(): void {
    for (const node of this.nodes.values()) if (node.ChildrenCount() === 0) node.SetRedDotNum(0);
  }

  /** Writes what is lit, as a tree. */
  PrintLog(): void {
    const lit = (node: RedDotNode): object => ({
      allRedNum: node.RedDotNum,
      ...Object.fromEntries(
        node.Childrens.filter((child) => child.RedDotNum > 0).map((child) => [child.Name, lit(child)]),
      ),
    });
    const roots = [...this.nodes.values()].filter((node) => !node.Parent && node.RedDotNum > 0);
    output.log("kw-->红点数据", Object.fromEntries(roots.map((root) => [root.Name, lit(root)])));
  }

  private take(key: string): RedDotNode {
    let node = this.nodes.get(key);
    if (!node) {
      node = new RedDotNode(key, (name) => vemo.message.dispatchEvent(GameEvent.OnRedDotNumUpdate, name));
      this.nodes.set(key, node);
    }
    return node;
  }
}

redMarks.bind = (node: Node, key: string) => {
  const show = (): void => {
    if (node.isValid) node.active = RedDotManager.instance.GetRedDotNum(key) > 0;
  };
  const heard = (_event: string, changed: string): void => {
    if (changed === key) show();
  };
  show();
  return vemo.message.listen(GameEvent.OnRedDotNumUpdate, heard);
};
