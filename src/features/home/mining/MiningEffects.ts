/*
 * Plays the effects and sounds of the mine over its grid. Effects loaded by path run through play,
 * which keeps track of them until they end; finds, fossils and points are copies of template nodes
 * that launch moves and destroys. Delays and movements go through the owning window's own
 * scheduling and animation. When fossils have arrived, an event tells the counter to show the new
 * number.
 */
import { HomeMiningOptEnum as Tool } from "../../../config/openEnums.ts";
import { instantiate } from "../../../engine/assets/Prefab.ts";
import type { Vec2 } from "../../../engine/base/math.ts";
import type { Tween } from "../../../engine/tween/index.ts";
import { PooledSpot } from "../../../framework/mvc/PooledSpot.ts";
import type { BaseView, BoundFields } from "../../../framework/mvc/viewOf.ts";
import {
  DataCache,
  GameEvent,
  GeneralItemId as Id,
  Label,
  Node,
  Sprite,
  type UIController,
  vemo,
} from "../../../game/kit.ts";
import { bombRange, COLUMNS, VISIBLE_ROWS } from "./ground.ts";
import { BURST, type CellEffect } from "./MiningItem.ts";
import { CELL_SIZE, cellPosition } from "./MiningItemData.ts";
import type { Find } from "./MiningModel.ts";

const Effect = {
  stroke: "effect/ui_eff_mining_01",
  blast: "effect/ui_eff_mining_02",
  drill: "effect/ui_eff_mining_03",
  burst: "effect/ui_eff_mining_04",
};
const FLYING_FOSSILS = 5;

/** Both layers have the grid's coordinates. */
export const effectFields = {
  effectLayerNode: Node,
  rockNode: Node,
  bombNode: Node,
  fossilEffLayerBg: Node,
  fossilNode: Node,
  addLabel: Label,
} as const;

const sound = (path: string): void => vemo.audio.playOneShoot(path);
const fossilsHaveLanded = (): void => vemo.message.dispatchEvent(GameEvent.HomeMiningFossilAnimFinish);

/** All that flies, bursts and rises over the grid. None of it outlives the window. */
export class MiningEffects {
  /**
   * Spots whose effect hasn't ended. play adds them, the end of the effect takes them out, and
   * disposing of the owner clears the rest.
   */
  private readonly playing = new Set<PooledSpot>();

  constructor(private readonly owner: UIController<BaseView & BoundFields<typeof effectFields>>) {
    owner.onDispose(() => {
      for (const spot of this.playing) spot.clear();
    });
  }

  playOperateEffect(effect: CellEffect, { x, y }: Vec2): void {
    switch (effect) {
      case BURST:
        return this.play(Effect.burst, { x: x + 10, y: y - 20 });
      case Tool.DIG:
        sound("audio/sound/sound_mining");
        return this.play(Effect.stroke, { x, y: y - 20 });
      case Tool.BOMB: {
        sound("audio/sound/sound_blast");
        // The range around cell 0, 0 gives distances from the bomb in cells, here turned into
        // lengths; blast adds the middle to them.
        const offsets = bombRange(0, 0).map(([row, col]) => ({ x: col * CELL_SIZE, y: row * CELL_SIZE }));
        return this.blast({ x, y: y - 50 }, offsets, 0.1);
      }
      case Tool.DRILL:
        sound("audio/sound/sound_drillBit");
        // The drill ignores the height of the cell: it starts at 400 in the cell's column and
        // drops to -450 within 0.8 seconds.
        return this.play(Effect.drill, { x, y: 400 }, (bit) =>
          this.owner.animate(bit).by(0.8, { y: -850 }, { easing: "quadIn" }).start(),
        );
    }
  }

  /**
   * Swings for 0.4 seconds in all and ends upright, so the next shake starts from the same angle.
   */
  shakeBomb(): void {
    const { bombNode } = this.owner.view;
    bombNode.active = true;
    this.owner
      .animate(bombNode)
      .to(0.1, { angle: -15 })
      .to(0.2, { angle: 30 })
      .to(0.1, { angle: 0 })
      .call(() => (bombNode.active = false))
      .start();
  }

  blastWholeGrid(): void {
    // The index runs row by row: the quotient by COLUMNS is the row, the remainder the column.
    const cells = Array.from({ length: VISIBLE_ROWS * COLUMNS }, (_, index) =>
      cellPosition(Math.floor(index / COLUMNS), index % COLUMNS),
    );
    sound("audio/sound/sound_blast");
    this.blast({ x: 0, y: -50 }, cells, 0.05);
  }

  /** The find rises from its cell, and fossils fly on to their counter. */
  showFind({ itemId, itemCount, isPlaySound }: Find, cell: Vec2 | undefined, counter: Node | undefined): void {
    if (isPlaySound) sound("audio/sound/sound_reward");
    // Without a cell nothing can fly, but the event must still go out for fossils, as their
    // counter waits for it.
    if (!cell) return itemId === Id.FOSSIL ? fossilsHaveLanded() : undefined;
    const { rockNode, fossilEffLayerBg, fossilNode } = this.owner.view;
    const from = { x: cell.x - 30, y: cell.y - 50 };
    // launch returns the copy at once, so the count and the picture are set while its movement is
    // only beginning.
    const find = this.launch(rockNode, from, (way) => way.by(1, { y: 50 }));
    find.getComponentInChildren(Label)!.string = `X${itemCount}`;
    this.owner.setPicture(find.getComponent(Sprite)!, DataCache.tables.TbGeneralItem.get(itemId)?.icon);
    if (itemId !== Id.FOSSIL || !counter) return;

    // The counter isn't placed in the grid's coordinates, so its world position is converted to
    // those of the layer before it can be a target.
    const to = fossilEffLayerBg.transform!.toLocal(counter.worldPosition);
    // A short dip of 50, then the way to the counter, 0.95 seconds together.
    const flight = (way: Tween<Node>) =>
      way.by(0.15, { y: -50 }).to(0.8, { x: to.x, y: to.y - 50 }, { easing: "cubicIn" });
    for (let nth = 0; nth < FLYING_FOSSILS; nth++)
      this.owner.scheduleOnce(() => this.launch(fossilNode, from, flight), nth * 0.2);
    // The fifth fossil sets off after 4 × 0.2 = 0.8 seconds and flies for 0.95, so the last one
    // lands at 1.75. Whoever changes the number, the gap or the flight must change this too.
    this.owner.scheduleOnce(() => fossilsHaveLanded(), 1.75);
  }

  showPoints(gained: number | bigint): void {
    // The copy rises by 40 within a second; the template keeps its own text.
    const label = this.launch(this.owner.view.addLabel.node, { x: 0, y: -20 }, (way) => way.to(1, { y: 20 }));
    label.getComponent(Label)!.string = `+${gained}`;
  }

  /** A copy of the template goes its way, and is gone at the end. */
  private launch(template: Node, { x, y }: Vec2, move: (way: Tween<Node>) => Tween<Node>): Node {
    const copy = instantiate(template);
    template.parent!.addChild(copy);
    copy.setPosition(x, y);
    // The copy takes over the active state of its template, which may be hidden.
    copy.active = true;
    // The caller only adds steps to the animation. Destroying the copy comes after them, so move
    // must return the same chain.
    move(this.owner.animate(copy))
      .call(() => copy.destroy())
      .start();
    return copy;
  }

  /** In waves from the middle outwards, each two cells deep. */
  private blast(middle: Vec2, offsets: readonly Vec2[], secondsAWave: number): void {
    for (const { x, y } of offsets) {
      // Distance is counted along rows and columns, not straight. One cell away gives 1 + floor(1
      // / 2) = 1, three cells give 1 + floor(3 / 2) = 2; at 0.1 seconds a wave they burst after
      // 0.1 and 0.2 seconds.
      const wave = 1 + Math.floor((Math.abs(x) + Math.abs(y)) / (2 * CELL_SIZE));
      this.owner.scheduleOnce(() => this.play(Effect.blast, { x: middle.x + x, y: middle.y + y }), wave * secondsAWave);
    }
  }

  private play(path: string, { x, y }: Vec2, onShown?: (node: Node) => void): void {
    const spot = new PooledSpot(this.owner.view.effectLayerNode);
    // Entered before the effect is asked for, so that a window closed in the meantime clears this
    // spot as well.
    this.playing.add(spot);
    spot.showEffect(path, {
      loop: false,
      // The node is at hand only here, so its place is set now, and before onShown, whose movement
      // starts from that place.
      onShown: (node) => {
        node.setPosition(x, y);
        onShown?.(node);
      },
      // Once ended, the spot is no longer this class's to clear.
      onEnd: () => this.playing.delete(spot),
    });
  }
}
