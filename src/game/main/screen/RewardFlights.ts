import type { ItemFlight } from "../../../battle/view/hud/flights.ts";
import { BCameraMgr } from "../../../battle/world/BCameraMgr.ts";
import { DataCache } from "../../../config/DataCache.ts";
import { GeneralItemId } from "../../../config/enums.ts";
import { type Vec2, type Vec3, vec3 } from "../../../engine/base/math.ts";
import type { Node } from "../../../engine/core/Node.ts";
import { Sprite } from "../../../engine/draw/Sprite.ts";
import { GameEvent } from "../../../framework/events/GameEvent.ts";
import "../../../framework/motion/quickTweens.ts";
import { LocalizationManager } from "../../../framework/text/LocalizationManager.ts";
import { vemo } from "../../../framework/vemo.ts";
import { PassingEffects } from "../../common/PassingEffects.ts";
import { type Screen, ScreenPart } from "./ScreenPart.ts";

/** Where each kind of loot is counted, in the world; nowhere while that widget is on its way. */
export type Counters = Record<"coins" | "diamonds" | "boxKeys" | "potential", () => Vec2 | undefined>;

/** `start` and `origin`, the middle of the battle's world, count in the screen's root; `target` in the world. */
interface Course extends ItemFlight {
  readonly start: Vec3;
  readonly origin: Vec3;
  readonly target: Vec2;
  readonly seconds: number;
}

interface Kind {
  readonly prefab: string;
  /** The prefab has no picture of its own. */
  readonly showsIcon: boolean;
  readonly scale: number;
  readonly seconds: number;
  readonly counter: keyof Counters;
  readonly move: (node: Node, course: Course) => void;
}

const COIN = "prefab/UI_FlyCoinItem";

/** Nothing else flies. */
const kinds: Readonly<Record<number, Kind>> = {
  [GeneralItemId.COIN]: { prefab: COIN, showsIcon: true, scale: 0.6, seconds: 0.6, counter: "coins", move: spill },
  [GeneralItemId.DIAMOND]: {
    prefab: COIN,
    showsIcon: true,
    scale: 0.38,
    seconds: 0.8,
    counter: "diamonds",
    move: rise,
  },
  [GeneralItemId.RADISH]: {
    prefab: "prefab/UI_FlyBoxItem",
    showsIcon: false,
    scale: 0.8,
    seconds: 1.8,
    counter: "boxKeys",
    move: toss,
  },
  [GeneralItemId.POTENTIAL]: {
    prefab: "prefab/UI_FlyItem_POTENTIAL",
    showsIcon: true,
    scale: 0.8,
    seconds: 2,
    counter: "potential",
    move: toss,
  },
};

/** Loot leaves the battle's world where it lay, and crosses the screen to its counter. */
export class RewardFlights extends ScreenPart {
  constructor(
    screen: Screen,
    private readonly counters: Counters,
  ) {
    super(screen);
  }

  setUp(): void {
    this.screen.hear(GameEvent.BattleItemCollect, (_event, flight) => this.onBattleCollect(flight));
  }

  private onBattleCollect(flight: ItemFlight): void {
    const kind = kinds[flight.itemId];
    const item = DataCache.tables.TbGeneralItem.get(flight.itemId);
    const start = flight.worldPosition && this.onScreen(flight.worldPosition);
    const target = kind && this.counters[kind.counter]();
    if (!kind || !item || !start || !target) return;
    const { prefab, seconds } = kind;
    const origin = this.onScreen(vec3()) ?? start;
    PassingEffects.of(this.screen).show(prefab, flight.delay + seconds + 0.2, (node) => {
      if (kind.showsIcon) {
        LocalizationManager.instance.setSpriteFrame(node.getComponent(Sprite) ?? node.addComponent(Sprite), item.icon);
      }
      node.angle = 0;
      node.position = start;
      node.setScale(kind.scale);
      kind.move(node, { ...flight, start, origin, target, seconds });
    });
  }

  /** Through the sprite that really shows the map, which moves with the box panel. */
  private onScreen(place: Vec2): Vec3 | undefined {
    const camera = BCameraMgr.instance.GetMapCamera();
    const canvas = camera?.canvas ?? this.view.LongBattleCanvas;
    return camera?.Camera.convertToUINodeWithTexture(place, this.screen.node, canvas.node);
  }
}

/** Hops to its place on the ground first. */
function spill(node: Node, course: Course): void {
  node.position = course.origin;
  node
    .qtJumpPosition(course.start, 100, 1, 0.2, { onComplete: () => spinAndLeave(node, course, course.sound) })
    .start();
}

function rise(node: Node, course: Course): void {
  node.qtWorldPositionY(node.worldPosition.y + 10, 0.3).start();
  spinAndLeave(node, course);
}

function spinAndLeave(node: Node, { target, seconds, delay }: Course, sound = false): void {
  const spin = node
    .qtRotationBy(vec3(0, 0, -360), 0.2)
    .repeatForever()
    .start();
  const onStart = (): void => {
    spin.stop();
    if (sound) vemo.audio.playOneShootForBattle("audio/sound/sound_gold");
  };
  node.qtWorldPositionDelay(target, seconds, delay, { easing: "quadInOut", onStart }).start();
}

/** One after the other, in a high arc. */
function toss(node: Node, { target, index, seconds }: Course): void {
  node.qtJumpPositionDelay(node.parent!.transform!.toLocal(target), 0.1 * index, 800, 1, seconds, {}).start();
}
