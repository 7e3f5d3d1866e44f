/*
 * Adds the `qt…` methods to the prototypes of `Node`, `UIOpacity` and `Sprite` when it is loaded,
 * so an import for its effect alone is enough. The simple ones turn their arguments into one or
 * two tween steps. Punches and shakes get a list of stations from `vibrations.ts`, which `through`
 * chains into one tween. A jump runs three tweens side by side that share the node's position, and
 * there the order in which they work within a frame matters.
 */
import type { Color } from "../../engine/base/Color.ts";
import type { Quat, Vec2, Vec3 } from "../../engine/base/math.ts";
import { Node } from "../../engine/core/Node.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import { UIOpacity } from "../../engine/draw/UIOpacity.ts";
import { easingOf } from "../../engine/tween/easings.ts";
import { type Tween, tween } from "../../engine/tween/index.ts";
import type { TweenOptions } from "../../engine/tween/steps.ts";
import { calcPunchData, calcShakeData, type Stations } from "./vibrations.ts";

/**
 * Movements in one call, on nodes, opacities and sprites themselves. Each answers a tween that its caller starts. Where a
 * part of a value stays as it is, the value of the call counts, not that of the start.
 */
declare module "../../engine/core/Node.ts" {
  // Gives the compiler the types alone; the functions come from `Object.assign` below.
  // `nodeTweens` is declared as `NodeTweens`, so a method that is listed but not written doesn't
  // compile.
  interface Node extends NodeTweens {}
}
declare module "../../engine/draw/UIOpacity.ts" {
  interface UIOpacity {
    qtOpacity(value: number, duration: number, opts?: TweenOptions<UIOpacity>): Tween<UIOpacity>;
  }
}
declare module "../../engine/draw/Sprite.ts" {
  interface Sprite {
    qtColor(color: Color, duration: number, opts?: TweenOptions<Sprite>): Tween<Sprite>;
    /** Moves only the alpha of the colour. */
    qtOpacity(alpha: number, duration: number, opts?: TweenOptions<Sprite>): Tween<Sprite>;
  }
}

type Place = Vec2 & { z?: number };
type Options = TweenOptions<Node>;
type Move = (value: number, duration: number, opts?: Options) => Tween<Node>;
type Punch = (punch: Vec3, duration: number, opts: PunchOptions) => Tween<Node>;
type Shake = (strength: number | Vec3, duration: number, opts: ShakeOptions) => Tween<Node>;

/** Of a punch and a shake: calls at the beginning and the end of the whole. */
type Ends = Pick<Options, "onStart" | "onComplete">;
export interface PunchOptions extends Ends {
  /** Swings a second. */
  vibrato?: number;
  /** How far it swings to the other side, 0 to 1. */
  elasticity?: number;
}
export interface ShakeOptions extends Ends {
  vibrato?: number;
  /** Degrees by which a swing may miss the direction opposite to the last one. */
  randomness?: number;
  /**
   * When false, the stations keep their full strength up to the last one, which is the start: 50,
   * 50, 50, 50, 0 in place of 50, 40, 30, 20, 0.
   */
  fadeOut?: boolean;
}

export interface NodeTweens {
  qtPosition(position: Place, duration: number, opts?: Options): Tween<Node>;
  qtPositionX: Move;
  qtPositionY: Move;
  qtPositionZ: Move;
  qtWorldPosition(position: Place, duration: number, opts?: Options): Tween<Node>;
  qtWorldPositionDelay(position: Place, duration: number, delay: number, opts?: Options): Tween<Node>;
  qtWorldPositionX: Move;
  qtWorldPositionY: Move;
  qtWorldPositionZ: Move;
  /** Up and back, for ever. */
  qtBounce(height: number, duration: number, opts?: Options): Tween<Node>;
  qtRotation(euler: Vec3, duration: number, opts?: Options): Tween<Node>;
  qtRotationBy(euler: Vec3, duration: number, opts?: Options): Tween<Node>;
  qtRotationQuat(rotation: Quat, duration: number, opts?: Options): Tween<Node>;
  qtScale(scale: number | Place, duration: number, opts?: Options): Tween<Node>;
  qtScaleX: Move;
  qtScaleY: Move;
  qtScaleZ: Move;
  /** From one scale to the other and back, for ever. */
  qtBounceScale(scaleA: number | Place, scaleB: number | Place, duration: number, opts?: Options): Tween<Node>;
  qtPunchPosition: Punch;
  qtPunchRotation: Punch;
  qtPunchScale: Punch;
  qtShakePosition: Shake;
  qtShakeRotation: Shake;
  qtShakeScale: Shake;
  /** Hops to the place in so many arcs. */
  qtJumpPosition(target: Vec3, height: number, jumps: number, duration: number, opts: Options): Tween<Node>;
  /**
   * The delay comes second here, but after the duration in `qtWorldPositionDelay`. As these are
   * plain numbers, the compiler doesn't notice a mix-up.
   */
  qtJumpPositionDelay(
    target: Vec3,
    delay: number,
    height: number,
    jumps: number,
    duration: number,
    opts: Options,
  ): Tween<Node>;
}

/**
 * These names serve both to read the node and as keys of the tween's goal, so they must be spelled
 * as the node's own properties.
 */
type VectorProperty = "position" | "worldPosition" | "eulerAngles" | "scale";
type Axis = "x" | "y" | "z";

const uniform = (scale: number | Place): Place =>
  typeof scale === "number" ? { x: scale, y: scale, z: scale } : scale;

/**
 * Answers a `function` and not an arrow, so that `this` is the node on which the method is called.
 */
const along = (property: VectorProperty, axis: Axis) =>
  function (this: Node, value: number, duration: number, opts?: Options): Tween<Node> {
    // With the node at (10, 20, 5), `qtPositionY(0, …)` aims for (10, 0, 5). The goal names the
    // other axes too, so a `qtPositionX` running at the same time would pull against it.
    return tween(this).to(duration, { [property]: { ...this[property], [axis]: value } }, opts);
  };

/**
 * Needs a duration for each station. Without stations there are no steps, and neither callback
 * would be heard.
 */
function through(node: Node, property: VectorProperty, { tos, durations }: Stations, ends: Ends): Tween<Node> {
  const whole = tween(node);
  tos.forEach((to, i) => {
    const options: Options = {};
    // The callbacks belong to the whole, so the steps in between get none. A single station gets
    // both.
    if (i === 0 && ends.onStart) options.onStart = ends.onStart;
    if (i === tos.length - 1 && ends.onComplete) options.onComplete = ends.onComplete;
    whole.to(durations[i]!, { [property]: to }, options);
  });
  return whole.union();
}

const punching = (property: VectorProperty): ThisPunch =>
  function (punch, duration, opts) {
    const { vibrato = 3, elasticity = 0.5 } = opts;
    // The value at the call is the middle of the swings and the place to which the last station
    // returns.
    return through(this, property, calcPunchData(this[property], punch, duration, vibrato, elasticity), opts);
  };
type ThisPunch = (this: Node, ...args: Parameters<Punch>) => Tween<Node>;

const shaking = (property: VectorProperty): ThisShake =>
  function (strength, duration, opts) {
    return shake(this, property, strength, duration, opts);
  };
type ThisShake = (this: Node, ...args: Parameters<Shake>) => Tween<Node>;

/** A flat shake stays in the plane of the picture: a camera's does. */
export function shake(
  node: Node,
  property: VectorProperty,
  strength: number | Vec3,
  duration: number,
  opts: ShakeOptions & { flat?: boolean },
): Tween<Node> {
  const { vibrato = 10, randomness = 90, fadeOut = true, flat = false } = opts;
  // One number means the same strength on the three axes, and `calcShakeData` is told which of the
  // two forms it was given.
  const byAxis = typeof strength !== "number";
  const vector = byAxis ? strength : { x: strength, y: strength, z: strength };
  // Three booleans stand side by side at the end: flat, by axis, fading. Swapping them still
  // compiles.
  const stations = calcShakeData(node[property], duration, vector, vibrato, randomness, flat, byAxis, fadeOut);
  return through(node, property, stations, opts);
}

/** The hop sets the height and the way to the target's height is added to it, in this order each frame. */
function jump(whole: Tween<Node>, target: Vec3, height: number, jumps: number, duration: number, opts: Options): void {
  const node = whole.target;
  // The hop is tweened on an object of its own, and its height is then written to the node: `base`
  // is where a half begins, `height` the distance covered since.
  const hop = { base: 0, height: 0 };
  // A jump is one half up and one half down: 0.8 s and 2 jumps give 0.2 s. `jumps` must not be 0,
  // which would make a half endless.
  const half = duration / (2 * jumps);
  // A half begins in the frame in which the one before has written its last height, before the
  // rise is added again. So the base stays free of the rise: from 20 with a height of 100 it is
  // 20, 120, 20, 120, and the last half ends at 20.
  const begin = (): void => {
    hop.base = node.y;
  };
  // Both halves run `height` from 0 to its full value, the second one downwards from the top.
  // Without the reset between them the second would have no way to go.
  const hopping = tween(hop)
    .call(() => (hop.height = 0))
    .to(half, { height }, { easing: "quadOut", onStart: begin, onUpdate: () => (node.y = hop.base + hop.height) })
    .call(() => (hop.height = 0))
    .to(half, { height }, { easing: "quadIn", onStart: begin, onUpdate: () => (node.y = hop.base - hop.height) })
    .union()
    .repeat(jumps);

  // Measured when the jump begins, so a delay counts: from 20 to a target at 60 it is 40.
  let rise = 0;
  const ease = easingOf("quadOut");
  // The empty goal makes this a mere timer. Its ratio is eased by hand: 0.25 becomes 0.4375, which
  // adds 17.5 of a rise of 40.
  const rising = tween(node).to(
    duration,
    {},
    { onStart: () => (rise = target.y - node.y), onUpdate: (_node, ratio) => (node.y += ease(ratio) * rise) },
  );

  // `x` and `z` are those of the call, while the height is read at the start. A node moved
  // sideways during the delay returns to this place when the jump begins.
  const way = { x: node.x, z: node.z };
  const travelling = tween(way).to(
    duration,
    { x: target.x, z: target.z },
    {
      onStart: () => opts.onStart?.(node),
      onUpdate: (_way, ratio) => {
        // Takes over the height that the hop and the rise have just put together, so the caller's
        // `onUpdate` sees the finished place of this frame.
        node.setPosition(way.x, node.y, way.z);
        opts.onUpdate?.(node, ratio);
      },
      onComplete: () => opts.onComplete?.(node),
    },
  );
  // The order is that of the work in a frame. With the rise before the hop, the hop would
  // overwrite it.
  whole.parallel(hopping, rising, travelling);
}

/**
 * `ThisType` makes `this` a `Node` inside the methods, which holds for methods and `function`s but
 * not for arrows.
 */
const nodeTweens: NodeTweens & ThisType<Node> = {
  qtPosition(position, duration, opts) {
    return tween(this).to(duration, { position }, opts);
  },
  qtPositionX: along("position", "x"),
  qtPositionY: along("position", "y"),
  qtPositionZ: along("position", "z"),
  qtWorldPosition(worldPosition, duration, opts) {
    return tween(this).to(duration, { worldPosition }, opts);
  },
  qtWorldPositionDelay(worldPosition, duration, delay, opts) {
    return tween(this).delay(delay).to(duration, { worldPosition }, opts);
  },
  qtWorldPositionX: along("worldPosition", "x"),
  qtWorldPositionY: along("worldPosition", "y"),
  qtWorldPositionZ: along("worldPosition", "z"),
  qtBounce(height, duration, opts) {
    // The way back leads to this stored place and not down by the same height, so small errors
    // don't add up over the rounds. Both halves get `opts`, so its callbacks run for each half.
    const { position } = this;
    return tween(this)
      .by(duration, { position: { y: height } }, opts)
      .to(duration, { position }, opts)
      .union()
      .repeatForever();
  },
  qtRotation(eulerAngles, duration, opts) {
    return tween(this).to(duration, { eulerAngles }, opts);
  },
  qtRotationBy(eulerAngles, duration, opts) {
    return tween(this).by(duration, { eulerAngles }, opts);
  },
  qtRotationQuat(rotation, duration, opts) {
    return tween(this).to(duration, { rotation }, opts);
  },
  qtScale(scale, duration, opts) {
    return tween(this).to(duration, { scale: uniform(scale) }, opts);
  },
  qtScaleX: along("scale", "x"),
  qtScaleY: along("scale", "y"),
  qtScaleZ: along("scale", "z"),
  // The first step leads from the node's present scale to `scaleA`; from the second round on it
  // comes from `scaleB`.
  qtBounceScale(scaleA, scaleB, duration, opts) {
    return tween(this)
      .to(duration, { scale: uniform(scaleA) }, opts)
      .to(duration, { scale: uniform(scaleB) }, opts)
      .union()
      .repeatForever();
  },
  qtPunchPosition: punching("position"),
  qtPunchRotation: punching("eulerAngles"),
  qtPunchScale: punching("scale"),
  qtShakePosition: shaking("position"),
  qtShakeRotation: shaking("eulerAngles"),
  qtShakeScale: shaking("scale"),
  qtJumpPosition(target, height, jumps, duration, opts) {
    return this.qtJumpPositionDelay(target, 0, height, jumps, duration, opts);
  },
  qtJumpPositionDelay(target, delay, height, jumps, duration, opts) {
    const whole = tween(this);
    // The builder changes `whole` itself, so the answer can be dropped. The delay must be added
    // before `jump` appends its steps.
    if (delay > 0) whole.delay(delay);
    jump(whole, target, height, jumps, duration, opts);
    return whole;
  },
};
Object.assign(Node.prototype, nodeTweens);

UIOpacity.prototype.qtOpacity = function (opacity, duration, opts) {
  return tween<UIOpacity>(this).to(duration, { opacity }, opts);
};

Sprite.prototype.qtColor = function (color, duration, opts) {
  return tween<Sprite>(this).to(duration, { color }, opts);
};
Sprite.prototype.qtOpacity = function (alpha, duration, opts) {
  // Red, green and blue are held as they are at the call, so a colour set while the tween runs is
  // overwritten at its next update.
  const from = this.color;
  return tween<Sprite>(this).to(
    duration,
    {},
    {
      ...opts,
      // Stands after `...opts` and so replaces the caller's `onUpdate`, which is therefore called
      // from here, once the new alpha is set.
      onUpdate: (sprite, ratio) => {
        sprite.color = from.withAlpha(from.a + (alpha - from.a) * ratio);
        opts?.onUpdate?.(sprite, ratio);
      },
    },
  );
};
