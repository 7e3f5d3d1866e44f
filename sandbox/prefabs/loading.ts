/*
 * Lays out the first screen, shown while the game loads: scene, logo, age notice, progress and
 * version. The bar starts at 0 and carries the acorn in a bound node, handed over in place of a
 * text.
 */
import { InitLoadView } from "../../src/boot/loading/InitLoadView.ts";
import { column, label, prefab, screen, sprite } from "./vocabulary/index.ts";

/** It rolls as long as something loads. */
const acorn = sprite("icon/coin", { w: 46, h: 46 });

// At 1680 the scene is higher than the 1280 of the design, so a taller screen still has picture
// above and below.
prefab("initialize/uiprefab/InitLoadView", InitLoadView, (v) =>
  screen({}, [
    sprite("scene/login", { w: 720, h: 1680 }),
    sprite("initialize/uiimage/logo", { w: 640, h: 236, top: 104 }),
    v.AgeTipButton({ left: 18, top: 28, w: 72, h: 72, ground: "boxMoss" }, [
      label.number("8+", { size: 26, top: 8 }),
      label.small(900020606, { size: 15, bottom: 8, w: 64, h: 18 }),
    ]),
    column({ left: 40, right: 40, bottom: 150, h: 230, gap: 12 }, [
      v.LoadingPrecLabel.strong("", { size: 22, color: "cream", outline: "#2B1A12" }),
      v.LoadingProgress.time({ w: 560, h: 26, progress: 0, text: v.effect({ left: -14, w: 46, h: 46 }, [acorn]) }),
      label.caption(900020023, { color: "cream" }),
      label.caption(900020024, { color: "cream" }),
      v.ClearCache.wood(900020025, { size: "small", w: 170 }),
    ]),
    v.VersionInfo("", { bottom: 50, w: 640, size: 14, align: "center", color: "#A9B2DA" }),
    v.versionLabel.caption("", { right: 14, bottom: 10, size: 14, color: "#A9B2DA" }),
  ]),
);
