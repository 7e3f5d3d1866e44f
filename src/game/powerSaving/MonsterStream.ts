import type { Node } from "../../engine/core/Node.ts";
import { Skeleton } from "../../engine/skeleton/Skeleton.ts";
import { stopAllByTarget, tween } from "../../engine/tween/index.ts";
import { PooledSpot } from "../../framework/mvc/PooledSpot.ts";
import { VTimer } from "../../framework/timers/VTimer.ts";

const MONSTER = "effect/eff_monster_coming";
const TIMER = "PowerSaving.CreateMonster";
const SCALE = 0.8;
/** Monsters follow each other at this distance and this many seconds; a new one takes the last of the places. */
const GAP = 145;
const BEAT = 0.89;
const LAST_PLACE = 3;
/** Where the first in line ends, how long it takes him, and when the hero swings. */
const END_X = 435;
const ARRIVAL = 0.62;
const SWING = 0.3;

/** An endless line of monsters that walk into the hero's blows. */
export class MonsterStream {
  private readonly monsters = new Map<PooledSpot, Node | undefined>();

  constructor(
    private readonly host: Node,
    private readonly onStrike: () => void,
  ) {}

  start(): void {
    for (let place = 0; place <= LAST_PLACE; place++) this.spawn(place);
    VTimer.instance.SetTimer(TIMER, () => this.spawn(LAST_PLACE), BEAT);
  }

  clear(): void {
    VTimer.instance.CancelTimer(TIMER);
    for (const spot of this.monsters.keys()) this.remove(spot);
  }

  private spawn(place: number): void {
    const spot = new PooledSpot(this.host);
    this.monsters.set(spot, undefined);
    spot.showEffect(MONSTER, { clip: "move", onShown: (monster) => this.walk(spot, monster, place) });
  }

  private walk(spot: PooledSpot, monster: Node, place: number): void {
    this.monsters.set(spot, monster);
    monster.setScale(SCALE, SCALE);
    monster.setPosition(GAP * (2 - place), 0);
    const wait = BEAT * place;
    tween(monster)
      .delay(wait + SWING)
      .call(this.onStrike)
      .start();
    tween(monster)
      .to(wait + ARRIVAL, { x: END_X })
      .call(() => this.fall(spot, monster))
      .start();
  }

  private fall(spot: PooledSpot, monster: Node): void {
    const skeleton = monster.getComponentInChildren(Skeleton);
    if (!skeleton) return this.remove(spot);
    skeleton.playAnimation(0, "dead", false);
    skeleton.listeners.complete = () => this.remove(spot);
  }

  private remove(spot: PooledSpot): void {
    const monster = this.monsters.get(spot);
    if (monster) stopAllByTarget(monster);
    this.monsters.delete(spot);
    spot.clear();
  }
}
