// What all three cards have: a body that makes an entrance, a lock, a bar and an ad.
import type { AdProfitEnum } from "../../../config/enums.ts";
import { UIOpacity } from "../../../engine/draw/UIOpacity.ts";
import { stopAllByTarget, tween } from "../../../engine/tween/index.ts";
import type { BoundFields } from "../../../framework/mvc/viewOf.ts";
import { ProxyAd } from "../../../game/common/ads/AdWindow.ts";
import {
  Button,
  DataCache,
  FunctionManager,
  type FunctionOpenEnum,
  Label,
  models,
  Node,
  ProgressBar,
  say,
  TipsManager,
} from "../../../game/kit.ts";

/**
 * Each card view spreads these fields into its own, which is why the helpers below can take any of
 * them. A field added here must exist in every card's prefab.
 */
export const cardFields = {
  Bg: Node,
  Bg_UIOpacity: UIOpacity,
  ui_eff_callskill: Node,
  advertBtn: Button,
  adCountLabel: Label,
  TipsBtn: Button,
  progressLabel: Label,
  levelProgressBar: ProgressBar,
  lockNode: Node,
  lockLabel: Label,
} as const;

type CardView = BoundFields<typeof cardFields>;

export function showLock(view: CardView, gate: FunctionOpenEnum): void {
  view.lockNode.active = !FunctionManager.instance.checkFunctionOpen(gate);
  // The condition is written even when the gate is open; it is then hidden only if the label lies
  // within the lock node.
  view.lockLabel.string = FunctionManager.instance.getFunctionOpenConditionDesc(gate);
}

export function showProgress(view: CardView, value: number, full: number): void {
  view.progressLabel.string = `${value}/${full}`;
  // The test for a full value above 0 avoids a division by zero. 27 of 50 gives 0.54; a value
  // above full gives more than 1, as nothing is capped here.
  view.levelProgressBar.progress = full > 0 ? value / full : 0;
}

/** The body fades in while it goes from where, and how large, it is told to be to its own place and size. */
export function playEntrance(view: CardView, duration: number, { x = 0, scale = 1 }): void {
  // An entrance still under way would pull at the same nodes, so it is stopped before the start
  // values are set.
  stopEntrance(view);
  view.Bg.setPosition(x, 0);
  view.Bg.setScale(scale, scale);
  view.Bg_UIOpacity.opacity = 0;
  tween(view.Bg)
    .to(duration, { position: { x: 0 }, scale: { x: 1, y: 1 } })
    .start();
  // Body and opacity are separate tween targets, so stopEntrance has to stop both.
  tween(view.Bg_UIOpacity).to(duration, { opacity: 255 }).start();
}

export function stopEntrance(view: CardView): void {
  stopAllByTarget(view.Bg);
  stopAllByTarget(view.Bg_UIOpacity);
}

/**
 * A slot without a row has a limit of 0, so no ad is left and offerAd answers with the toast.
 */
const dailyLimit = (slot: AdProfitEnum): number => DataCache.tables.TbAdProfit.get(slot)?.dailyLimit ?? 0;
const residueAdCount = (slot: AdProfitEnum): number => dailyLimit(slot) - models.AdModel.getAdCount(slot);

/** "(2/3)" */
export const adsLeftText = (slot: AdProfitEnum): string => `(${residueAdCount(slot)}/${dailyLimit(slot)})`;

export function offerAd(slot: AdProfitEnum): void {
  if (residueAdCount(slot) > 0) ProxyAd.OpenAdView(slot);
  else TipsManager.toast(say("广告观看次数已达上限"));
}
