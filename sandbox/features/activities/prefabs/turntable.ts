/*
 * Lays out the lucky wheel: a stand, the disc with its prizes, and a plate with the buttons. The
 * hub and the pointer are siblings of turnBg and turnNode, so they stay still when those two turn.
 */
import { LuckyTurnView } from "../../../../src/features/activities/turntable/LuckyTurnWindow.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { box, closeHint, nested, prefab, screen, sprite, titlePlate } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { buttonInk } from "../../../theme/theme.ts";

/**
 * Equals the size of the disc picture, so the wedges and whatever is put in turnNode share one
 * centre.
 */
const DISC = { w: 620, h: 620 } as const;
/**
 * Used by both the spin button and the grey countdown button, which replace each other in one
 * place; the countdown starts hidden.
 */
const ACTION = { y: -18, w: 280, h: 76 } as const;

prefab("uiprefab/LuckyTurnView", LuckyTurnView, (v) =>
  screen({ behind: v.blockBg.piece("dimReward") }, [
    sprite("uiimage/wheels/stand", { w: 520, h: 556, y: -160 }),
    box({ ...DISC, y: 90, solid: true }, [
      v.turnBg.sprite("uiimage/wheels/disc", DISC),
      v.turnNode(DISC),
      v.propItem({ w: 0, h: 0, hidden: true }, [nested(PropItem2Prefab, { y: 192 })]),
      sprite("uiimage/wheels/hub", { w: 130, h: 130 }),
      sprite("uiimage/wheels/pointer", { w: 76, h: 104, top: -38 }),
    ]),
    titlePlate(text("幸运转盘", "幸運轉盤", "Lucky wheel"), { top: undefined, y: 490 }),
    box({ w: 508, h: 172, y: -348, solid: true }, [
      v.remainLabel.rowTitle("", { top: 16, w: 380, h: 30 }),
      v.rewardBtn.gold(text("转一转", "轉一轉", "Spin"), ACTION),
      v.cdBtn.grey(v.cdLabel.number("", { size: 32, outline: buttonInk.grey }), { ...ACTION, hidden: true }),
      v.adBtn.adButton({ y: -16, hidden: true }),
      v.RedNode.badge({ right: 109, top: 61 }),
    ]),
    closeHint({ w: 250, y: -490 }),
  ]),
);
