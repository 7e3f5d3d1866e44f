import { assetManager } from "../../engine/assets/AssetManager.ts";
import { instantiate, Prefab } from "../../engine/assets/Prefab.ts";
import { ApplicationEvent, application } from "../../engine/core/application.ts";
import { director } from "../../engine/core/Director.ts";
import { Node } from "../../engine/core/Node.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { view } from "../../engine/core/view.ts";
import { SampleView } from "./SampleView.ts";

/** A window that shows what the engine and the theme can do, without any game behind it. */
export function showSample(): void {
  const root = new Node("Root");
  root.addComponent(UITransform);
  director.scene.addChild(root);
  fitScreen(root);
  application.on(ApplicationEvent.resize, () => fitScreen(root));
  assetManager.loadBundle("resources", undefined, (_error, bundle) => {
    bundle?.load("uiprefab/SampleView", Prefab, (_missing, prefab) => {
      if (!prefab) return;
      const node = instantiate(prefab);
      const window = new SampleView();
      window.InitElement(node);
      root.addChild(node);
    });
  });
}

/** As wide as the design, as high as the window's shape asks for. */
function fitScreen(root: Node): void {
  const { width, height } = view.windowSize;
  const fitted = Math.round((720 * height) / width);
  view.setDesignSize(720, fitted);
  root.transform!.setSize(720, fitted);
  root.setPosition(360, fitted / 2);
}
