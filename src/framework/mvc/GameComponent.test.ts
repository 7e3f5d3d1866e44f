/*
 * Checks in one run that a GameComponent finds a child by name, rests its listener while its node
 * is inactive, and gives up listener and asset when the node is destroyed.
 */
import { expect, test } from "vitest";
import { startFramework } from "../../../sandbox/testkit/framework.ts";
import { JsonAsset } from "../../engine/assets/Asset.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { vemo } from "../vemo.ts";
import { GameComponent } from "./GameComponent.ts";

test("listeners and assets end with their component, and may rest with its node", () => {
  startFramework();
  const node = new Node("owner");
  const part = new Node("part");
  node.addChild(part);
  director.scene.addChild(node);
  const component = node.addComponent(GameComponent);
  const asset = new JsonAsset("asset", {});
  component.addAutoReleaseAssets([asset]);
  const heard: string[] = [];
  component.on("Tested", (_event, data) => heard.push(data));
  component.bindMessageActive();
  for (const active of [false, true]) {
    node.active = active;
    component.dispatchEvent("Tested", String(active));
  }
  // The first dispatch came while the node was inactive and was dropped, not kept for later, so
  // just "true" was heard.
  expect([heard, component.get("part")]).toEqual([["true"], part]);
  node.destroy();
  expect([vemo.message.events.has("Tested"), asset.isValid]).toEqual([false, false]);
});
