/*
 * Lays out the loading screen, with progress at 0 and empty labels for its words. Scene and logo
 * have the same size and place as on the login screen, so they needn't move when one follows the
 * other.
 */
import { HotUpdateView } from "../../../src/boot/updates/HotUpdateWindow.ts";
import { column, prefab, screen, sprite } from "../vocabulary/index.ts";

prefab("initialize/uiprefab/HotUpdateView", HotUpdateView, (v) =>
  screen({}, [
    sprite("scene/login", { w: 720, h: 1680 }),
    sprite("initialize/uiimage/logo", { w: 640, h: 236, top: 104 }),
    column({ left: 40, right: 40, bottom: 150, h: 230, gap: 12 }, [
      v.LoadingPrecLabel.strong("", { size: 22, color: "cream", outline: "#2B1A12" }),
      v.LoadingProgress.time({ w: 560, h: 26, progress: 0, text: v.effect.sprite("ui/white", { w: 0, h: 0 }) }),
    ]),
    v.versionLabel.caption("", { right: 14, bottom: 10, size: 14, color: "#A9B2DA" }),
  ]),
);
