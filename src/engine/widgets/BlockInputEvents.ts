import { Component } from "../core/Component.ts";
import { registerComponents } from "../core/classes.ts";
import { UITransform } from "../core/UITransform.ts";
import { type TouchEvent, TouchType } from "../input/TouchEvent.ts";

/** Swallows the touches that reach its node, so that neither its parents nor anything beneath gets them. */
export class BlockInputEvents extends Component {
  static readonly requires = [UITransform];

  override onEnable(): void {
    for (const type of Object.values(TouchType)) this.node.on(type, swallow, this);
  }
  override onDisable(): void {
    this.node.targetOff(this);
  }
}

const swallow = (event: TouchEvent): void => {
  event.propagationStopped = true;
};

registerComponents(BlockInputEvents);
