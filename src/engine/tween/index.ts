export { type Easing, type EasingName, easingOf, isEasing } from "./easings.ts";
export type { TweenOptions } from "./steps.ts";
export { Tween, type TweenPart, type TweenProps, tween } from "./Tween.ts";
export { stopAllByTarget, tweens } from "./tweens.ts";
