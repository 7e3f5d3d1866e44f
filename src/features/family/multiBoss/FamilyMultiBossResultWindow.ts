/*
 * Shows what a finished round has paid. The end reward push is split into its parts, and those
 * present give both the captions and the items of the list.
 */
import { amountsOf } from "../../../game/common/itemAmounts.ts";
import {
  Label,
  Node,
  PropItem2Controller,
  proxyOf,
  say,
  texts,
  UIController,
  VirtualList,
  viewOf,
} from "../../../game/kit.ts";
import type { FamilyMultiBossEndRewardPush } from "../../../net/messages/family.ts";

const Text = { boss: 900005655, register: 900005659, join: 900005660, damage: 900005661, kill: 900005662 };
/**
 * These names are keys of the push and of Text alike, and their order is the order of captions and
 * items.
 */
const PARTS = ["register", "join", "damage", "kill"] as const;

export class FamilyMultiBossResultView extends viewOf("FamilyMultiBossResultView", {
  blockBg: Node,
  nameLabel: Label,
  rewardLabel: Label,
  listView: VirtualList,
}) {}

/** What the round has paid, and for what. */
export class FamilyMultiBossResultController extends UIController<FamilyMultiBossResultView> {
  override OnRegisterEvent(): void {
    super.OnRegisterEvent();
    this.tap("blockBg", "Close");
  }

  UpdateView(push: FamilyMultiBossEndRewardPush): void {
    const { lv = 0, damageRank = 0 } = push;
    // Parts missing from the push drop out. With register and kill present there are two captions,
    // and the items for registering come before those for the kill.
    const earned = PARTS.filter((part) => push[part]);
    const captions = earned.map((part) =>
      part === "damage" ? texts.fill(Text.damage, damageRank) : texts.get(Text[part]),
    );
    // Amounts are strung together and not added up across parts, so an item paid for two reasons
    // takes two cells.
    const items = earned.flatMap((part) => amountsOf(push[part]?.list));
    this.view.nameLabel.string = texts.fill(Text.boss, lv);
    this.view.rewardLabel.string = captions.join(say("、"));
    this.fillList("listView", items, PropItem2Controller, (cell, item) => cell.onSetData(item, null));
  }
}

export class ProxyFamilyMultiBossResult extends proxyOf({
  view: FamilyMultiBossResultView,
  controller: FamilyMultiBossResultController,
  prefab: "uiprefab/FamilyMultiBoss/FamilyMultiBossResultView",
  isOutcome: true,
}) {}
