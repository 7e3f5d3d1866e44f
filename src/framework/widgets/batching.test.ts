/*
 * Checks the order in which the sprites of a list are drawn once equal parts of its items are
 * grouped. Trees are built from plain node data; show gives each sprite a picture of its own and
 * puts the list into the scene, then drawn runs a frame and turns the director's commands into
 * text. The names map links the two: show fills it and drawn reads it.
 */
import { beforeEach, expect, test } from "vitest";
import { instantiate, type NodeData, Prefab } from "../../engine/assets/Prefab.ts";
import { director } from "../../engine/core/Director.ts";
import type { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { Sprite } from "../../engine/draw/Sprite.ts";
import "../../engine/draw/Mask.ts";
import "../../engine/draw/UIOpacity.ts";
import { SpriteFrame, Texture } from "../../engine/assets/Asset.ts";
import { BatchItems } from "./BatchItems.ts";
import { BatchExtend, LevelRender } from "./LevelRender.ts";

const names = new Map<object, string>();
beforeEach(() => director.reset());

/**
 * The fields of more come last and replace whole values, so an item that passes components has to
 * list its Sprite again.
 */
const part = (name: string, children: NodeData[] = [], more: Partial<NodeData> = {}): NodeData => ({
  name,
  size: [10, 10],
  components: [{ type: "Sprite" }],
  children,
  ...more,
});
const item = (more: Partial<NodeData> = {}): NodeData =>
  part("back", [{ name: "group", children: [part("icon")] }, part("text")], more);

/** Each sprite shows a picture of its node's name. */
function show(items: NodeData[]): Node {
  const list = instantiate(new Prefab("list", { name: "list", size: [10, 10], children: items }));
  for (const sprite of list.getComponentsInChildren(Sprite)) {
    // Map keys compare by identity, so each sprite needs a new object even where node names are
    // equal.
    const picture = { width: 1, height: 1 };
    names.set(picture, sprite.node.name);
    sprite.spriteFrame = new SpriteFrame("", new Texture("", picture));
  }
  director.scene.addChild(list);
  return list;
}

function drawn(): string {
  // A step of 0 draws a frame without letting time pass.
  director.step(0);
  return director.commands
    .map((command) => {
      if (command.kind !== "picture") return command.kind;
      return names.get(command.picture) + (command.alpha === 1 ? "" : ` ${command.alpha * 100}%`);
    })
    .join(", ");
}

test("the same parts of all items are drawn together; a mask keeps what it holds, and the tree stays as it is", () => {
  const masked = part("back", [
    { name: "hole", size: [9, 9], components: [{ type: "Mask" }], children: [part("icon")] },
  ]);
  const list = show([item(), masked, item()]);
  const inOrder = "back, icon, text, back, clip, icon, unclip, back, icon, text";
  expect(drawn()).toBe(inOrder);
  const batch = list.addComponent(BatchItems);
  // The clip, icon and unclip of the masked item stay together and in this order; its icon doesn't
  // join the other two.
  expect(drawn()).toBe("back, back, back, clip, icon, unclip, icon, icon, text, text");
  expect(list.children[2]!.getChildByPath("group/icon")).toBeTruthy();
  // What is drawn apart from its parent still moves with it.
  list.children[0]!.children[0]!.x = 40;
  drawn();
  expect(director.commands.find((command) => command.kind === "picture" && command.matrix.tx === 40)).toBeDefined();
  batch.enabled = false;
  expect(drawn()).toBe(inOrder);
});

test("fading reaches parts that are drawn apart; hidden parts and items outside the culling box are left out", () => {
  // 127.5 of 255 is exactly a half, which drawn prints as 50%.
  const faded = { components: [{ type: "Sprite" }, { type: "UIOpacity", opacity: 127.5 }] };
  const list = show([item(faded), item({ position: [100, 0] }), item()]);
  // Hides the group of the third item and with it the icon, so only two icons remain.
  list.children[2]!.children[0]!.active = false;
  const batch = list.addComponent(BatchItems);
  expect(drawn()).toBe("back 50%, back, back, icon 50%, icon, text 50%, text, text");
  // The text is drawn at 50%, yet its own opacity must stay 1: the fade isn't written into the
  // node.
  expect(list.children[0]!.children[1]!.localOpacity).toBe(1);
  batch.culling = list.getComponent(UITransform);
  expect(drawn()).toBe("back 50%, back, icon 50%, text 50%, text");
  // Boxes 10 wide overlap at a distance of 5 but not of 50, so the second item comes back and the
  // faded one drops out.
  list.children[1]!.x = 5;
  list.children[0]!.x = -50;
  expect(drawn()).toBe("back, back, icon, text, text");
});

test("marked containers follow once the mechanism is switched on", () => {
  const list = show([item(), item()]);
  list.addComponent(LevelRender);
  expect(drawn()).toBe("back, icon, text, back, icon, text");
  // Comes after the component was added, to show that containers already in the scene follow too.
  BatchExtend.init();
  expect(drawn()).toBe("back, back, icon, icon, text, text");
});
