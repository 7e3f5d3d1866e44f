/*
 * Lays out the copy that three players fight together: the window in which the team gathers, and
 * the screen that pays out after a win. Both show a player through member, which places the
 * figure, partner, name and level alike in a waiting slot and on the reward screen. The slot
 * prefab is kept in a constant because the window nests it three times. The reward screen starts
 * with an empty row for its players instead, and that row is as high as one player item.
 */
import { CopyTypeEnum as Copy } from "../../../../src/config/openEnums.ts";
import { Copy4RewardsPlayerItem, Copy4RewardView } from "../../../../src/features/copy/guard/Copy4RewardWindow.ts";
import { CopyMatchPlayerItem } from "../../../../src/features/copy/guard/CopyMatchPlayerItem.ts";
import { CopyMatchView } from "../../../../src/features/copy/guard/CopyMatchWindow.ts";
import type { memberFields } from "../../../../src/features/copy/guard/PartyMember.ts";
import { ResHelper } from "../../../../src/framework/assets/ResHelper.ts";
import { PropItemPrefab } from "../../../prefabs/common/items.ts";
import {
  box,
  closeHint,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  sprite,
  titlePlate,
} from "../../../prefabs/vocabulary/index.ts";
import { POINT } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { rowOf } from "../../../server/index.ts";
import { text } from "../../../tables/rows.ts";
import { modes } from "../../../tables/world/battle/fieldLevels.ts";
import { WAX } from "../../../tables/world/items/currencies.ts";
import { buttonInk } from "../../../theme/theme.ts";
import { keyOf } from "../rows.ts";
import { TAP_TO_GO_ON } from "./worldBoss.ts";

/**
 * Shared by the waiting slot and the plate of the reward item. Three slots placed 212 apart leave
 * gaps of 12 and span 624, the width of the picture above them.
 */
const SLOT = { w: 200, h: 340 };
/**
 * The path comes from the icon in the item's row, so that row has to exist before this is called.
 */
const iconOf = (itemId: number): string => ResHelper.getItemPath(rowOf("GeneralItem", itemId).icon);

/**
 * Positions count from the top, so the same parts fit the slot of 340 and the taller reward item,
 * whose plate also begins at the top. The builders are typed by the member fields alone, so any
 * view class that has those fields can use this.
 */
const member = (v: Builders<typeof memberFields>) => [
  v.spineContent({ ...POINT, x: 6, top: 196, scale: 0.42 }),
  v.partnerContent({ ...POINT, x: -52, top: 246, scale: 0.8 }),
  v.nameLabel.label("", { top: 264, w: 180, h: 30, size: 22 }),
  v.lvLabel.label("", { top: 296, w: 180, h: 26, size: 19, color: "gold" }),
];

/**
 * The silhouette comes first and roleContent after it, so a player's figure stands over the empty
 * slot's shadow. The partner button comes last, over both, so the figure doesn't cover it.
 */
const Slot = prefab("uiprefab/CopyMatchPlayerItem", CopyMatchPlayerItem, (v) =>
  box({ ...SLOT, ground: "boxNight" }, [
    v.shadow({ w: 130, h: 130, top: 70, opacity: 110 }, [sprite("icon/emoji/bust-in-silhouette", { fill: true })]),
    v.roleContent({ fill: true }, member(v)),
    v.partnerBtn({ w: 150, h: 90, left: 6, top: 168 }, [
      v.changeIcon({ w: 46, h: 46, right: 0, bottom: -2 }, [
        piece("functionRing", { fill: true }),
        sprite("icon/emoji/owl", { w: 30, h: 30 }),
        piece("plusSmall", { right: -10, bottom: -4, scale: 0.8 }),
      ]),
    ]),
  ]),
);

// The invite buttons stand under the second and third slots, at x 0 and 212, and the first slot
// has none. Finding a team and cancelling share one place, and the cancel button begins hidden, so
// the view has to show one and hide the other. The ad button likewise starts hidden at the same x
// as the ready button.
prefab("uiprefab/CopyMatchView", CopyMatchView, (v) => {
  // Both invite buttons use this one text and style, and just their positions differ. The constant
  // assertion keeps the size a literal and the pair a tuple, so that each half can be taken by its
  // index.
  const invite = [text("邀请好友", "邀請好友", "Invite"), { size: "small", w: 164 } as const] as const;
  const figure = { size: 24, color: "gold" } as const;
  // Two places for the buttons at the bottom. Each is 260 wide and their middles are 300 apart,
  // which leaves 40 between them.
  const [left, right] = [-150, 150].map((x) => ({ x, bottom: 44, w: 260, h: 76 }));
  return panel(
    { w: 680, h: 880, title: label.title(text(...modes.guard.name), { w: 300, h: 46, outline: buttonInk.green }) },
    [
      box({ w: 624, h: 223, top: 66, clip: 16 }, [
        sprite(`uiimage/copy/card_copy${Copy.GUARD_PRINCESS}`, { fill: true }),
        v.diffLabel.title("", { left: 26, top: 24, size: 36, outline: "#2B1A12" }),
        label.label(text("三人各守一条路", "三人各守一條路", "Three of you, a path each"), {
          left: 26,
          top: 84,
          size: 22,
        }),
      ]),
      v.role1CopyMatchPlayerItem.nested(Slot, { x: -212, top: 304 }),
      v.role2CopyMatchPlayerItem.nested(Slot, { top: 304 }),
      v.role3CopyMatchPlayerItem.nested(Slot, { x: 212, top: 304 }),
      v.inviteFriendBtn.green(invite[0], { ...invite[1], top: 560 }),
      v.inviteFriendBtn2.green(invite[0], { ...invite[1], x: 212, top: 560 }),
      row({ x: -150, top: 672, h: 48, gap: 10, padding: [24, 0, 24, 0], ground: "capsuleWood", live: true }, [
        label.label(text("奖励", "獎勵", "Reward"), { size: 21 }),
        sprite(iconOf(WAX), { w: 38, h: 38 }),
        v.rewardLabel.number("", figure),
      ]),
      row({ x: 150, top: 672, h: 48, gap: 10, padding: [24, 0, 24, 0], ground: "capsuleWood", live: true }, [
        label.label(text("持有", "持有", "You have"), { size: 21 }),
        sprite(iconOf(keyOf(Copy.GUARD_PRINCESS)), { w: 38, h: 38 }),
        v.currKeyLabel.number("", figure),
      ]),
      v.addMatchBtn.green(text("寻找队友", "尋找隊友", "Find a team"), left),
      v.cancelMatchBtn({ ...left, ground: "buttonRed", hidden: true }, [
        label.label(text("取消", "取消", "Cancel"), { x: -34, y: 2, size: 28, outline: buttonInk.red }),
        v.downTimeLabel.label("", { x: 66, y: 2, w: 76, size: 26, outline: buttonInk.red }),
      ]),
      v.readlyBtn({ ...right, ground: "buttonGold" }, [
        v.readlyBtnLabel.label("", { y: 2, size: 28, outline: buttonInk.gold }),
      ]),
      v.adBtn.adButton({ x: 150, bottom: 34, hidden: true }),
    ],
  );
});

// The 70 added to the height makes room below the plate for the friend button: 340 + 70 gives 410,
// the height of the row that holds these items. Change the two together.
prefab("uiprefab/Copy4RewardsPlayerItem", Copy4RewardsPlayerItem, (v) =>
  box({ w: SLOT.w, h: SLOT.h + 70 }, [
    piece("boxNight", { ...SLOT, top: 0 }),
    ...member(v),
    v.sureButton.green(text("加好友", "加好友", "Add friend"), { size: "small", w: 180, bottom: 0 }),
  ]),
);

// Three items of 200 with gaps of 14 make 628, which is also the width of the reward box below
// them. The reward row and the reward grid take the same part of that box, so just one of them can
// be in use at a time. The grid is 210 high and stands 12 from the bottom, so it begins 68 from
// the top, clear of the progress line that ends at 60.
prefab("uiprefab/Copy4RewardView", Copy4RewardView, (v) =>
  screen({}, [
    v.blockBg({ fill: true, ground: "dimReward" }),
    // It hides the lobby, where the same three stand.
    sprite("scene/meadow", { left: 0, right: 0, top: 0, bottom: 0, tint: "#585880" }),
    sprite("ui/rays", { w: 900, h: 900, y: 330, opacity: 170 }),
    sprite("icon/emoji/crown", { w: 130, h: 130, y: 530 }),
    box({ w: 460, h: 80, y: 440 }, [titlePlate(text("护送成功", "護送成功", "All safe"), { top: 0 })]),
    v.playerContent.row({ y: 170, h: 410, gap: 14, live: true }, []),
    box({ w: 628, h: 290, y: -205, ground: "boxNight" }, [
      row({ top: 20, h: 40, gap: 12, live: true }, [
        label.label(text("完成度", "完成度", "Progress"), { size: 25 }),
        v.progressLabel.number("", { size: 30, color: "gold" }),
      ]),
      v.rewardsScrollView.row({ y: -24, h: 96, gap: 16, live: true }, []),
      v.rewardsGridView({ rows: PropItemPrefab, columns: 5, w: 560, h: 210, bottom: 12, ground: "" }),
    ]),
    closeHint({ y: -410 }, TAP_TO_GO_ON),
  ]),
);
