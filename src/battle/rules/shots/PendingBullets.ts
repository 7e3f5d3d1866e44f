import type { Node } from "../../../engine/core/Node.ts";
import { BattleTimer } from "../../manager/BattleTimer.ts";
import type { BulletComp } from "./BulletComp.ts";
import { BulletData } from "./BulletData.ts";
import type { ShotRegistry } from "./ShotRegistry.ts";

/** Where bullets come from, and what becomes of them. */
interface Launcher {
  readonly registry: ShotRegistry<BulletComp>;
  parentFor(data: BulletData): Node | undefined;
  start(bullet: BulletComp, data: BulletData): void;
}

/** An order with the name of its countdown and its two callbacks, all made once. */
interface Pending {
  readonly data: BulletData;
  readonly name: string;
  readonly due: () => void;
  readonly arrived: (bullet: BulletComp | undefined) => void;
  countsDown: boolean;
}

/** The bullets that wait for their moment, or for their node. The records serve again and again. */
export class PendingBullets {
  private readonly all: Pending[] = [];
  private readonly idle: Pending[] = [];

  constructor(private readonly launcher: Launcher) {}

  /** The delay is battle time. Who dies during it doesn't shoot. */
  add(data: Readonly<BulletData>, delay: number): void {
    const pending = this.idle.pop() ?? this.create();
    pending.data.copy(data);
    pending.countsDown = delay > 0;
    if (pending.countsDown) BattleTimer.instance.SetCd(pending.name, delay, undefined, pending.due);
    else this.launch(pending);
  }

  cancelAll(): void {
    for (const pending of this.all) {
      if (!pending.countsDown) continue;
      BattleTimer.instance.CancelCd(pending.name);
      this.release(pending);
    }
  }

  private launch(pending: Pending): void {
    pending.countsDown = false;
    this.launcher.registry.spawn(this.launcher.parentFor(pending.data), pending.arrived);
  }

  private release(pending: Pending): void {
    pending.countsDown = false;
    pending.data.forget();
    this.idle.push(pending);
  }

  private create(): Pending {
    const data = new BulletData();
    const pending: Pending = {
      data,
      name: `BULLET_DELAY_${this.all.length}`,
      countsDown: false,
      due: () => (data.belongTo?.isAlive ? this.launch(pending) : this.release(pending)),
      arrived: (bullet) => {
        if (bullet) this.launcher.start(bullet, data);
        this.release(pending);
      },
    };
    this.all.push(pending);
    return pending;
  }
}
