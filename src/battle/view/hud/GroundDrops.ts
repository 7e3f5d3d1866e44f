import { BattlePropertyType, type GeneralItemId } from "../../../config/enums.ts";
import { type Vec2, type Vec3, vec3 } from "../../../engine/base/math.ts";
import { Node } from "../../../engine/core/Node.ts";
import { LayerType } from "../../../framework/layers/ViewParams.ts";
import { Logger } from "../../../framework/log/Logger.ts";
import "../../../framework/motion/quickTweens.ts";
import { VPoolManager } from "../../../framework/pools/VPoolManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import type { BattleLayers } from "../../manager/BattleLayers.ts";
import { BattleOptimize } from "../../manager/BattleOptimize.ts";
import { cosmeticRandom } from "../../manager/chance.ts";
import { BOXES, COINS, fly, flyAnyItem, flyFromGround } from "./flights.ts";
import { GroundList, placeIn } from "./GroundList.ts";
import { fromScreen, toScreen } from "./screenPoints.ts";

type Point = Readonly<Vec2>;

interface Drop {
  readonly prefab: string;
  /** The height of its jump. */
  readonly hop: number;
  readonly hasRoom?: (count: number) => boolean;
}

export const drops = {
  coin: { prefab: "prefab/UnderCoinItem", hop: 200, hasRoom: (count) => count < BattleOptimize.DYN_UNDERCOINMAXSIZE },
  // One more than the cap may lie.
  box: { prefab: "prefab/UnderBoxItem", hop: 100, hasRoom: (count) => count <= BattleOptimize.DYN_UNDERBOXMAXSIZE },
  // The pickups of plots: a golden pill, a feather and a lightning.
  jindan: { prefab: "prefab/UnderJindan", hop: 200 },
  yumao: { prefab: "prefab/UnderYumao", hop: 200 },
  shandian: { prefab: "prefab/UnderShandian", hop: 200 },
} as const satisfies Record<string, Drop>;
type DropKind = keyof typeof drops;

const ballNames: Partial<Record<BattlePropertyType, string>> = {
  [BattlePropertyType.HP]: "hp",
  [BattlePropertyType.ATK]: "atk",
  [BattlePropertyType.DEF]: "def",
  [BattlePropertyType.SPEED]: "speed",
};

const JUMP_SECONDS = 0.5;
const BOX_SCALE = 0.8;
const MOST_BOXES = 10;
const BALL = { growSeconds: 1, bobHeight: 20, bobSeconds: 4, flightSeconds: 0.5 };

/**
 * The part of the HUD that belongs to no unit: what falls to the ground, and flies from there to a counter or to the hero.
 * All points are the world's. When the governor switches the movements off, everything appears and goes at once.
 */
export abstract class GroundDrops {
  private layers: BattleLayers | undefined;
  private _propBallRootNode: Node | undefined;

  readonly ground: Readonly<Record<DropKind, GroundList>> = {
    coin: new GroundList(drops.coin.hasRoom),
    box: new GroundList(drops.box.hasRoom),
    jindan: new GroundList(),
    yumao: new GroundList(),
    shandian: new GroundList(),
  };
  readonly _propballList = new GroundList((count) => count < BattleOptimize.DYN_UNDERPROPBALLMAXSIZE);

  Setup(layers: BattleLayers): void {
    // A login that was given up while it loaded has had no disposal.
    this.Dispose();
    this.layers = layers;
    if (this._propBallRootNode?.parent !== layers.layer_topShow) {
      this._propBallRootNode = new Node("_propBallRootNode");
      layers.layer_topShow.addChild(this._propBallRootNode);
    }
    VPoolManager.instance.setPool(drops.coin.prefab, true, 1);
    VPoolManager.instance.setPool(drops.box.prefab, true);
  }

  Dispose(): void {
    this.clearGround();
    this.DisposePropBall();
  }

  /** Everything but the property balls. */
  clearGround(): void {
    for (const list of Object.values(this.ground)) list.clear();
  }

  // Coins

  TryAddUnderCoin(at: Point): void {
    this.drop("coin", at);
  }
  /** The icons start around the point, wherever the coins lie. */
  AbsorbUnderCoin(from: Point, sound: boolean): void {
    this.DisposeUnderCoin();
    fly(COINS, from, cosmeticRandom.getRandomInt(5, 10), sound);
  }
  DisposeUnderCoin(): void {
    this.ground.coin.clear();
  }

  // Boxes. They lie on the screen and not in the world, so no camera move takes them along.

  TryAddUnderBox(from: Point, to: Point, onLanded?: () => void): void {
    const parent = this.parentOfDrops();
    if (!parent) return;
    const jumps = BattleOptimize.DYN_PERFOR_UNDERCOINORBOX_TWEEN;
    const [seenFrom, seenTo] = [toScreen(from), toScreen(to)];
    const [start, end] = [seenFrom ?? vec3(from.x, from.y), seenTo ?? vec3(to.x, to.y)];
    this.ground.box.add(drops.box.prefab, parent, (node) => {
      if (seenFrom) vemo.gui.AddTempNode(LayerType.UIMiddle, node);
      const place = (point: Point): Vec3 => placeIn(node.parent ?? parent, point);
      node.setScale(BOX_SCALE);
      node.position = place(jumps ? start : end);
      if (jumps) jump(node, place(end), drops.box.hop, onLanded);
      else onLanded?.();
    });
  }
  AbsorbUnderBox(): void {
    const places = this.ground.box.nodes.map(({ worldPosition }) => fromScreen(worldPosition) ?? worldPosition);
    this.DisposeUnderBox();
    flyFromGround(BOXES, places);
  }
  /** For boxes that have come into the backpack. It is the coins that it takes off the ground. */
  AbsorbUnderBox2(from: Point, count = 1): void {
    this.DisposeUnderCoin();
    fly(BOXES, from, Math.min(MOST_BOXES, count));
  }
  DisposeUnderBox(): void {
    this.ground.box.clear();
  }

  AbsorbUnderItem(itemId: GeneralItemId, count: number): void {
    flyAnyItem(itemId, count);
  }

  // Pickups

  TryAddUnderJindan(at: Point): void {
    this.drop("jindan", at);
  }
  AbsorbUnderJindan(target: Point): void {
    this.pickUp("jindan", target);
  }
  DisposeUnderJindan(): void {
    this.ground.jindan.clear();
  }

  TryAddUnderYumao(at: Point): void {
    this.drop("yumao", at);
  }
  AbsorbUnderYumao(target: Point): void {
    this.pickUp("yumao", target);
  }
  DisposeUnderYumao(): void {
    this.ground.yumao.clear();
  }

  TryAddUnderShandian(at: Point): void {
    this.drop("shandian", at);
  }
  AbsorbUnderShandian(target: Point): void {
    this.pickUp("shandian", target);
  }
  DisposeUnderShandian(): void {
    this.ground.shandian.clear();
  }

  // Property balls

  getPropBallPath(type: BattlePropertyType): string {
    return `prefab/PropBall_${ballNames[type] ?? "other"}`;
  }

  TryAddPropBall(type: BattlePropertyType, at: Point): void {
    const root = this._propBallRootNode;
    if (!root?.isValid || this._propballList.isFull) return;
    Logger.logBattle(`创建属性球，属性:${type}`);
    const place = placeIn(root, at);
    this._propballList.add(this.getPropBallPath(type), root, (ball) => {
      ball.position = place;
      if (!BattleOptimize.DYN_PERFOR_PROPBALL_TWEEN) return;
      const bob = ball.qtBounce(BALL.bobHeight, BALL.bobSeconds / 2, { easing: "sineInOut" });
      ball.setScale(0);
      ball.qtScale(1, BALL.growSeconds, { easing: "backOut", onComplete: () => bob.start() }).start();
    });
  }

  /** Without balls it never calls back. */
  AbsorbPropBall({ x, y }: Point, onAllArrived?: () => void): void {
    if (this._propballList.nodes.length === 0) return;
    if (BattleOptimize.DYN_PERFOR_PROPBALL_TWEEN) {
      this._propballList.sendOff(
        (ball, delay) => ball.qtWorldPositionDelay({ x, y }, BALL.flightSeconds, delay, { easing: "backIn" }),
        onAllArrived,
      );
      return;
    }
    this.DisposePropBall();
    onAllArrived?.();
  }

  DisposePropBall(): void {
    this._propballList.clear();
  }

  /** Without a battle to draw into, nothing is drawn. */
  protected get live(): BattleLayers | undefined {
    return this.layers?.isValid ? this.layers : undefined;
  }

  /** What jumps is above the units until it has landed. */
  private parentOfDrops(): Node | undefined {
    return BattleOptimize.DYN_PERFOR_UNDERCOINORBOX_TWEEN ? this.live?.layer_topShow : this.live?.layer_under;
  }

  private drop(kind: DropKind, { x, y }: Point): void {
    const parent = this.parentOfDrops();
    const floor = this.live?.layer_under;
    if (!parent || !floor) return;
    this.ground[kind].add(drops[kind].prefab, parent, (node) => {
      node.position = placeIn(parent, { x, y });
      if (parent !== floor) jump(node, node.position, drops[kind].hop, () => moveUnder(floor, node));
    });
  }

  private pickUp(kind: DropKind, target: Point): void {
    const above = this.live?.layer_topShow;
    if (!above || !BattleOptimize.DYN_PERFOR_UNDERCOINORBOX_TWEEN) return this.ground[kind].clear();
    this.ground[kind].sendOff((node, delay) => {
      moveUnder(above, node);
      return node.qtJumpPositionDelay(placeIn(above, target), delay, drops[kind].hop, 1, JUMP_SECONDS, {});
    });
  }
}

function jump(node: Node, to: Vec3, height: number, onLanded: (() => void) | undefined): void {
  node
    .qtJumpPosition(to, height, 1, JUMP_SECONDS, {})
    .call(() => onLanded?.())
    .start();
}

/** It stays where it is seen. */
function moveUnder(parent: Node, node: Node): void {
  const place = placeIn(parent, node.worldPosition);
  parent.addChild(node);
  node.position = place;
}
