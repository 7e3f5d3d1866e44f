import { vemo } from "../../framework/vemo.ts";

/** One badge. A leaf's count is set by its feature, an inner one's is the sum of its children's. */
export class RedDotNode {
  Parent: RedDotNode | undefined;
  readonly Childrens: RedDotNode[] = [];
  RedDotNum = 0;

  constructor(
    readonly Name: string,
    /** Tells everybody that the count of this key has changed. */
    private readonly changed: (key: string) => void,
  ) {}

  SetRedDotNum(count: number): void {
    if (this.ChildrenCount() > 0) vemo.log.logBusiness(`${this.Name}-->只能配置叶子节点-->`);
    else this.store(count);
  }

  CalcRedPointNum(): void {
    if (this.ChildrenCount() === 0) return;
    let sum = 0;
    for (const child of this.Childrens) sum += child.RedDotNum;
    this.store(sum);
  }

  AddChild(child: RedDotNode | undefined): void {
    if (!child) return;
    if (this.Childrens.some((other) => other.Name === child.Name)) {
      vemo.log.logBusiness(`${this.Name}下已有子节点${child.Name}, 不能继续添加-->`);
      return;
    }
    this.Childrens.push(child);
  }

  SetParent(parent: RedDotNode): void {
    if (this.Parent && this.Parent.Name !== parent.Name) {
      vemo.log.logBusiness(`${this.Name}配置了多个父节点，注意检查-->`);
    }
    this.Parent = parent;
  }

  ChildrenCount(): number {
    return this.Childrens.length;
  }

  /** Everybody hears of this count before the parent's is worked out. */
  private store(count: number): void {
    if (count === this.RedDotNum) return;
    this.RedDotNum = count;
    this.changed(this.Name);
    this.Parent?.CalcRedPointNum();
  }
}
