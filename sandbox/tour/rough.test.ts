/*
 * Gives an outing to the main screen one defect per case and checks that the rough run reports it.
 * The step is the outing's whole way, so it runs before the random taps, and what it leaves on the
 * notify layer or among the listeners is there for the taps and the logout to meet.
 */
import { expect, test } from "vitest";
import { Node } from "../../src/engine/core/Node.ts";
import { RichText } from "../../src/engine/text/RichText.ts";
import { BlockInputEvents } from "../../src/engine/widgets/BlockInputEvents.ts";
import { Button } from "../../src/engine/widgets/Button.ts";
import { WidgetEvent } from "../../src/engine/widgets/EventHandler.ts";
import { fill } from "../../src/framework/layers/LayerUI.ts";
import { vemo } from "../../src/framework/vemo.ts";
import "./allStops.ts";
import { roughOuting, roughUp } from "./rough.ts";
import type { Step } from "./stop.ts";

/** A button over the whole screen, so that the first random tap finds it. */
function trap(onTap: (node: Node) => void): Step {
  return () => {
    const node = fill(new Node("trap"));
    node.addComponent(Button);
    node.on(WidgetEvent.click, () => onTap(node));
    vemo.gui.notify.addChild(node);
  };
}

/**
 * With the button gone and the blocker added, `targets` passes over the node, while it still
 * covers all that lies below.
 */
const jam = (node: Node): void => {
  node.getComponent(Button)!.destroy();
  node.addComponent(BlockInputEvents);
};

/**
 * The name must not end in Model, Mgr or Manager, or the logout check would let its listener stay.
 */
class Forgetful {}

const greet: Step = ({ server }) => {
  const node = fill(new Node("greeting"));
  node.addComponent(RichText).string = `<b>${server.town.folk[0]!.role.name}</b>`;
  vemo.gui.notify.addChild(node);
};

test.each<[string, Step, RegExp]>([
  ["an error that is thrown", trap((node) => node.children[0]!.destroy()), /TypeError/],
  ["input that stays blocked", trap(jam), /Input stays blocked by .*trap/],
  ["a listener that stays", () => vemo.message.on("Never", () => {}, new Forgetful()), /logout: listener: Forgetful/],
  ["a name that acts as markup", greet, /greeting takes a player's words for markup/],
  ["a way that leads nowhere", "noSuchBtn", /Nobody sees noSuchBtn .*open: .*MainView/],
])("rough hands find %s", { timeout: 120_000 }, async (name, step, finding) => {
  const outing = roughOuting({ name, window: "MainView", way: [step] });
  const findings = await roughUp(outing, ["error"]);
  outing.end();
  expect(findings).toContainEqual(expect.stringMatching(finding));
});
