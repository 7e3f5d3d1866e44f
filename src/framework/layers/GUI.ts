/*
 * Works out the design resolution from two shapes, that of the design and that of the window, and
 * gives the root node the same size. The component keeps the design's two sides in both
 * orientations as it loads, then calls resize, which can run again whenever the window changes.
 * The portrait flag it leaves behind is what LayerManager reports.
 */
import type { Size } from "../../engine/base/math.ts";
import { Component } from "../../engine/core/Component.ts";
import { registerComponents } from "../../engine/core/classes.ts";
import { UITransform } from "../../engine/core/UITransform.ts";
import { view } from "../../engine/core/view.ts";
import { vemo } from "../vemo.ts";

const MAX_WIDTH = 720;

/** Fits the interface to the window: as much of it as the window's shape shows, never wider than the design. */
export class GUI extends Component {
  static readonly requires = [UITransform];
  portrait = true;
  private portraitDrz: Size = { width: 720, height: 1280 };
  private landscapeDrz: Size = { width: 1280, height: 720 };

  override onLoad(): void {
    const { width, height } = view.designSize;
    const [long, short] = [Math.max(width, height), Math.min(width, height)];
    this.landscapeDrz = { width: long, height: short };
    this.portraitDrz = { width: short, height: long };
    this.resize();
  }

  resize(): void {
    const design = view.designSize;
    const window = view.windowSize;
    const reference = design.width > design.height ? this.landscapeDrz : this.portraitDrz;
    const shape = window.width / window.height;
    // A window narrower than the reference keeps the full width and gains height: 1080 by 2400 has
    // shape 0.45, below 720 / 1280 = 0.5625, so it gets 720 by 1600.
    this.portrait = shape <= reference.width / reference.height;
    const fitted = this.portrait
      ? { width: reference.width, height: reference.width / shape }
      : { width: reference.height * shape, height: reference.height };
    // A square window against 720 by 1280 would come to 1280 by 1280; the width is cut to 720 and
    // the height stays. The change is made in place, so the node below takes the cut width too.
    if (fitted.width > MAX_WIDTH) {
      fitted.width = MAX_WIDTH;
      view.setDesignSize(fitted.width, fitted.height, "exactFit");
    } else view.setDesignSize(fitted.width, fitted.height);
    this.node.transform!.contentSize = fitted;
    this.node.setPosition(fitted.width / 2, fitted.height / 2);
    vemo.log.logView2(reference, "设计尺寸");
    vemo.log.logView2(window, "屏幕尺寸");
  }
}

registerComponents(GUI);
