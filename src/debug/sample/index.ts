/*
 * Starts one demonstration scene by name and holds the luggage window that serves as the default.
 * showScene makes a root node, fits it to the window, loads the resources bundle and hands both to
 * the chosen scene. The sample scene packs 1000 pieces, preloads their pictures and binds a
 * virtual list whose cells are filled on demand. The search box and the toggle share one function
 * that filters the pieces and updates the list and the counter.
 */
import { SpriteFrame } from "../../engine/assets/Asset.ts";
import { assetManager, type Bundle } from "../../engine/assets/AssetManager.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { ApplicationEvent, application } from "../../engine/core/application.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { view } from "../../engine/core/view.ts";
import { WidgetEvent } from "../../engine/widgets/EventHandler.ts";
import { showBattle } from "../battle/index.ts";
import { showItems } from "../common/index.ts";
import { showDialogs } from "../dialogs/index.ts";
import { showDressing } from "../dressing/index.ts";
import { showDrawing } from "./drawing.ts";
import { borderPath, type Luggage, pack } from "./luggage.ts";
import { SampleItemView, SampleView } from "./SampleView.ts";

/** Scenes that show what the engine and the theme can do, without any game behind them. */
const scenes: Record<string, (root: Node, bundle: Bundle) => void> = {
  battle: showBattle,
  dialogs: showDialogs,
  drawing: showDrawing,
  dressing: showDressing,
  items: showItems,
  sample: showSample,
  theme: showPrefab("uiprefab/ThemeView"),
};

export function showScene(name: string): void {
  const root = new Node("Root");
  root.addComponent(UITransform);
  director.scene.addChild(root);
  fitScreen(root);
  // The root is fitted once before loading and again on each resize, since its size and position
  // depend on the window's shape.
  application.on(ApplicationEvent.resize, () => fitScreen(root));
  assetManager.loadBundle("resources", undefined, (_error, bundle) => {
    // An unknown name falls back to the sample scene. Without the bundle the root stays empty.
    if (bundle) (scenes[name] ?? showSample)(root, bundle);
  });
}

/**
 * Returns a scene function. It is a hoisted declaration, so the scenes table above can call it
 * while the module loads.
 */
function showPrefab(path: string) {
  return (root: Node, bundle: Bundle): void => {
    bundle.load(path, Prefab, (_error, prefab) => {
      if (prefab) root.addChild(instantiate(prefab));
    });
  };
}

function showSample(root: Node, bundle: Bundle): void {
  const luggage = pack(1000);
  // The pieces repeat a few pictures and borders, so the set reduces 2000 paths to the distinct
  // ones.
  const pictures = new Set(luggage.flatMap(({ picture, quality }) => [picture, borderPath(quality)]));
  // The frames are loaded before the window opens because rendering a cell fetches them with
  // bundle.get, which does not wait.
  bundle.loadAll([...pictures], SpriteFrame, undefined, () => {
    bundle.load("uiprefab/SampleView", Prefab, (_error, prefab) => {
      if (prefab) root.addChild(open(instantiate(prefab), bundle, luggage));
    });
  });
}

/** As wide as the design, as high as the window's shape asks for. */
function fitScreen(root: Node): void {
  const { width, height } = view.windowSize;
  // The width is fixed at 720 and the height follows: a window of 1080 by 1920 gives 720 * 1920 /
  // 1080 = 1280. A width of zero would leave no finite height.
  const fitted = Math.round((720 * height) / width);
  view.setDesignSize(720, fitted);
  root.transform!.setSize(720, fitted);
  root.setPosition(360, fitted / 2);
}

function open(node: Node, bundle: Bundle, luggage: readonly Luggage[]): Node {
  const window = new SampleView();
  window.InitElement(node);
  // Remembers the view bound to each cell node, so a reused cell is only refilled and not bound
  // again.
  const rows = new Map<Node, SampleItemView>();
  let shown = luggage;
  window.luggage.onItemRender = (index, cell) => {
    const row = rows.get(cell) ?? new SampleItemView();
    if (!row.nod) row.InitElement(cell);
    rows.set(cell, row);
    const { name, text, picture, quality, count, weight } = shown[index]!;
    row.icon.spriteFrame = bundle.get(picture, SpriteFrame) ?? null;
    row.border.spriteFrame = bundle.get(borderPath(quality), SpriteFrame) ?? null;
    row.nameLabel.string = name;
    row.textLabel.string = text;
    row.countLabel.string = String(count);
    // Up to 999 the weight stays in grams. From 1000 it is shown in kilograms with one decimal, so
    // 1200 becomes "1.2 kg".
    row.weightLabel.string = weight < 1000 ? `${weight} g` : `${(weight / 1000).toFixed(1)} kg`;
  };
  const show = (): void => {
    const wanted = window.searchBox.string.toLowerCase();
    const least = window.rareToggle.isChecked ? 5 : 1;
    // Both conditions must hold. An empty search matches each name, and the ticked toggle lets
    // through quality 5 and above.
    shown = luggage.filter(({ name, quality }) => quality >= least && name.toLowerCase().includes(wanted));
    // shown must already be replaced here, since onItemRender looks pieces up in it by index.
    window.luggage.numItems = shown.length;
    window.countLabel.string = `行李 ${shown.length}/1000`;
  };
  show();
  window.rareToggle.node.on(WidgetEvent.toggle, show);
  window.searchBox.node.on(WidgetEvent.textChanged, show);
  window.takeBtn_redDot.active = true;
  return node;
}
