/*
 * Builds the tower's screen and its ranking window. Storeys and tiers are prefabs registered
 * first, because the screen uses them as the rows of its two lists. The storey takes its size from
 * the assets that draw it, so picture, row and list height stay in step. Models have no size here:
 * they hang from points placed by hand to match the pictures, and those offsets must follow any
 * change to the drawing.
 */
import { SoulCopyItem, SoulCopyTierItem } from "../../../../src/features/soul/tower/SoulCopyItem.ts";
import { SoulCopy } from "../../../../src/features/soul/tower/SoulCopyWindow.ts";
import { SoulRank } from "../../../../src/features/soul/tower/SoulRankWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { PropItem2Prefab } from "../../../prefabs/common/items.ts";
import { RankItemPrefab } from "../../../prefabs/common/ranks.ts";
import {
  box,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { STOREY } from "../assets.ts";

const RANKING = text("排行", "排行", "Ranking");

/**
 * The keeper's point matches the drawn arch. The arch runs from 235 to 415, so its middle is 325,
 * which is 80 right of the storey's middle at 245. Going 72 down from the centre gives 167, right
 * at the ledge, whose top is at 166. The glow uses the same 80.
 */
const Storey = prefab("uiprefab/SoulCopyItem", SoulCopyItem, (v) =>
  box(STOREY, [
    sprite("uiimage/soul/storey", { fill: true }),
    v.currFloor({ fill: true }, [piece("glow", { w: 260, h: 190, x: 80 }), piece("arrowNext", { x: -120, y: -20 })]),
    box({ w: 0, h: 0, x: 80, y: -72, scale: 0.6 }, [v.monsterModel({ w: 0, h: 0 })]),
    box({ w: 170, h: 36, left: 24, top: 22, ground: "capsule" }, [
      v.copyFloorLabel.label("", { w: 150, h: 26, size: 21 }),
    ]),
  ]),
);

/**
 * Ten tiers fit the list without scrolling: 10 × 48, nine gaps of 6 and padding of 9 at both ends
 * make 552 of its 562.
 */
const Tier = prefab("uiprefab/SoulCopyTierItem", SoulCopyTierItem, (v) =>
  box({ w: 56, h: 48 }, [v.tierBg("", { w: 56, h: 48 }), v.tierLabel.rowTitle("", { size: 24 })]),
);

// Exactly four storeys show, 4 × 190 = 760, from 166 down to 926, just above the panel at 930. The
// gap must stay 0 or the masonry would break between floors. The separate ledge spans 156 to 180,
// across the upper edge of the list. The night picture is 1680 high against 1280 for the content,
// so taller screens still have something behind them.
prefab("uiprefab/SoulCopy", SoulCopy, (v) =>
  screen({ behind: box({ solid: true }, [sprite("uiimage/soul/night", { w: 720, h: 1680 })]) }, [
    box({ w: 720, h: 1280 }, [
      titlePlate(text("魂塔", "魂塔", "Soul Tower"), { top: 24 }),
      v.tipBtn.help({ left: 20, top: 28 }),
      v.closeBtn.close({ right: 20, top: 28 }),
      v.currencyLayout.row({ w: 280, h: 44, top: 106, gap: 16, live: true }, []),
      v.recoverTimeLabel.number("", { left: 510, top: 114 }),
      v.copyListView({ rows: Storey, w: STOREY.w, h: 4 * STOREY.h, top: 166, gap: 0, ground: "" }),
      sprite("uiimage/soul/ledge", { w: STOREY.w, h: 24, top: 156 }),
      v.soulTierListView({ rows: Tier, w: 80, h: 562, left: 14, top: 270, gap: 6, padding: 9 }),
      v.rankBtn.round("icon/emoji/trophy", RANKING, { right: 22, top: 190 }),
      v.rewardBtn.round("icon/emoji/wrapped-gift", text("每日", "每日", "Daily"), { right: 22, top: 290 }),
      box({ w: 672, h: 320, top: 930, ground: "panel" }, [
        row({ top: 30, gap: 10, live: true }, [
          label.heading(text("推荐战力", "推薦戰力", "Recommended power")),
          v.fightingLabel.rowTitle(""),
        ]),
        label.strong(text("首通奖励", "首通獎勵", "First clear"), { left: 40, top: 120, w: 110, h: 30 }),
        v.rewardsListView({ rows: PropItem2Prefab, horizontal: true, left: 156, top: 74, w: 476, h: 124, gap: 16 }),
        v.challengeBtn.gold(text("挑战", "挑戰", "Challenge"), { w: 260, bottom: 36 }),
        row({ x: 190, bottom: 52, gap: 4, live: true }, [
          v.currencyIcon("", { w: 40, h: 40 }),
          v.currencyLabel.rowTitle("", { color: "good" }),
        ]),
      ]),
    ]),
  ]),
);

// Podium, figure and click area all stand at -140 across and have to move together. The click area
// has no picture, being just a 220 by 260 field over the figure. The hall picture is 450 high and
// the clipped box cuts it to 330. As the panel has a fixed height, the table can grow into what
// the top box and the player's own row leave.
prefab("uiprefab/SoulRank", SoulRank, (v) =>
  panel({ w: 672, h: 1120, title: text("魂塔排行", "魂塔排行", "Tower ranking") }, [
    box({ w: 624, h: 330, clip: 14 }, [
      sprite("ui/rank/hall", { w: 624, h: 450 }),
      sprite("ui/rank/podium", { w: 260, h: 90, x: -140, bottom: 0 }),
      box({ w: 0, h: 0, x: -140, y: -96, scale: 0.64 }, [
        v.FoundationSpineParent({ w: 0, h: 0 }),
        v.PlayerSpineNode({ w: 0, h: 0 }),
      ]),
      v.SpineNodeBtn1({ w: 220, h: 260, x: -140 }),
      box({ w: 260, h: 200, right: 24, ground: "boxNight" }, [
        v.TopAvatarFrame1.nested(AvatarFramePrefab, { top: 16 }),
        v.TopUserName1.label("", { top: 116, w: 236, h: 32, size: 24 }),
        v.TopRankPower1.night("", { top: 152, w: 236, h: 28 }),
      ]),
    ]),
    v.TableView({ rows: RankItemPrefab, w: 624, grow: true }),
    box({ w: 624, h: 100, ground: "boxMoss" }, [
      v.MyRank.label("", { left: 12, w: 84, h: 56, size: 26, align: "center", wrap: true, lines: "center" }),
      v.MyAvatarFrame.nested(AvatarFramePrefab, { left: 100, scale: 0.92 }),
      v.MyUserName.label("", { left: 196, w: 220, h: 32 }),
      v.MyRankPower.label("", { right: 32, w: 160, h: 30 }),
    ]),
  ]),
);
