/*
 * Lays out the windows of the red packets: the list with its rows, the opened envelope with its
 * receivers, and the one for choosing the number of shares and sending. `Row` and `Receiver` are
 * made first, because the lists of the windows take them as their row prefabs. Where two states
 * share a place, both nodes are built with the same position and the view's code switches between
 * them.
 */
import { RedPacketOpenView, RedPacketReceiver } from "../../../src/features/redPacket/RedPacketOpenWindow.ts";
import { RedPacketSendView } from "../../../src/features/redPacket/RedPacketSendWindow.ts";
import { RedPacketItem, RedPacketView } from "../../../src/features/redPacket/RedPacketWindow.ts";
import { viewOf } from "../../../src/framework/mvc/viewOf.ts";
import { AvatarFramePrefab } from "../../prefabs/common/avatarFrame.ts";
import { overgrown } from "../../prefabs/common/sparse.ts";
import {
  box,
  closeHint,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  skeleton,
  sprite,
  tabs,
} from "../../prefabs/vocabulary/index.ts";
import { component, linkTo, type Part } from "../../prefabs/vocabulary/part.ts";
import { text } from "../../tables/rows.ts";

const gem = (size: number, place = {}): Part => sprite("uiimage/item/diamond", { w: size, h: size, ...place });
/**
 * One text for the button in a row and the one in the sending window.
 */
const SEND = text("发红包", "發紅包", "Send");

const Row = prefab("uiprefab/redPacket/RedPacketItem", RedPacketItem, (v) => {
  // Both buttons get this place, so a row has room for one of them at a time.
  const action = { right: 16, w: 124, h: 54 };
  const caption = { w: 100, h: 30, y: 2, size: 23 };
  const [open, send] = [v.typeOpen.piece("buttonGoldSmall", action), v.typeSend.piece("buttonGreenSmall", action)];
  // The captions are added afterwards, as both pieces are made in one line without children. Their
  // outlines differ to suit gold and green.
  open.children.push(label.label(text("打开", "打開", "Open"), { ...caption, outline: "#7A3C0C" }));
  send.children.push(label.label(SEND, { ...caption, outline: "#2C4A17" }));
  return box({ w: 596, h: 118, ground: "row" }, [
    piece("plate", { w: 84, h: 84, left: 14 }),
    sprite("uiimage/item/redPacket", { w: 64, h: 64, left: 24 }),
    v.nameLabel.rowTitle("", { left: 116, top: 20, w: 320, h: 34, size: 25 }),
    v.typeLabel.strong("", { left: 116, bottom: 22, w: 130, h: 26, size: 18, color: "bad" }),
    v.timeLabel.caption("", { left: 254, bottom: 22, w: 190, h: 26 }),
    open,
    send,
  ]);
});

prefab("uiprefab/redPacket/RedPacketView", RedPacketView, (v) => {
  // The two notices lie on the same spot under the picture: one for the list of packets to open,
  // the other for the player's own.
  const notice = { w: 520, h: 30, bottom: 0 };
  // In the bottom box the two buttons and the caption share the middle. The caption is 240 wide
  // and comes first, so a button of 270 hides it completely.
  return panel({ w: 672, h: 840, title: text("红包", "紅包", "Red packets") }, [
    tabs(
      [
        v.listToggle.tab(text("抢红包", "搶紅包", "To open"), { checked: true }),
        v.myToggle.tab(text("我的红包", "我的紅包", "Mine")),
      ],
      { w: 624 },
    ),
    box({ grow: true, w: 624 }, [
      overgrown(v.listViewNode({ rows: Row, fill: true })),
      v.notHasRed({ w: 520, h: 200, y: 50 }, [
        piece("glow", { w: 250, h: 250, y: 30 }),
        sprite("uiimage/item/redPacket", { w: 130, h: 130, top: 0, angle: 8 }),
        v.openNode(notice, [
          label.strong(text("都被抢光了，再等等吧", "都被搶光了，再等等吧", "All gone. More will come.")),
        ]),
        v.sendNode(notice, [
          label.strong(text("升级或充值可获得红包", "升級或儲值可獲得紅包", "Levels and purchases earn packets.")),
        ]),
      ]),
    ]),
    box({ w: 624, h: 70 }, [
      // It shows where there is no packet, and so no button.
      label.caption(text("红包过期不候", "紅包過期不候", "Packets expire"), { w: 240, h: 30, size: 21 }),
      v.OneKeyOpen.gold(text("一键领取", "一鍵領取", "Open all"), { w: 270 }),
      v.OneKeySend.green(text("一键发送", "一鍵發送", "Send all"), { w: 270 }),
    ]),
  ]);
});

/**
 * Laid out from the right edge: the count takes 14 to 72, and the gem starts at 76. A wider count
 * would run into it.
 */
const Receiver = prefab("uiprefab/redPacket/RedPacketReceiver", RedPacketReceiver, (v) =>
  box({ w: 440, h: 76, ground: "row" }, [
    v.frame.nested(AvatarFramePrefab, { left: 2, scale: 0.72 }),
    v.nameLabel.rowTitle("", { left: 88, w: 220, h: 32 }),
    gem(32, { right: 76 }),
    v.countLabel.rowTitle("", { right: 14, w: 58, h: 32 }),
  ]),
);

/**
 * Both windows put this at -495. The taller envelope of 860 ends 430 below the middle, so the hint
 * stays clear of it.
 */
const hint = (y: number): Part => closeHint({ w: 250, y });
/**
 * Used in both windows, so that the amount sits at the same height. The flap of the envelopes ends
 * at 250, so 272 lies just below it.
 */
const share = { top: 272, h: 70, gap: 10, live: true };

// `textNode` takes the place of `rewardNode` for a player who came too late, and starts hidden.
// The list is 436 high and ends 28 above the envelope's lower edge, so it begins at 396, just
// below the line with the progress, which ends at 386.
prefab("uiprefab/redPacket/RedPacketOpenView", RedPacketOpenView, (v) =>
  screen({ behind: v.BlockBg.sign("dim") }, [
    v.effectNode({ y: 260, w: 0, h: 0 }),
    box({ w: 520, h: 860, solid: true }, [
      sprite("uiimage/redPacket/opened", { fill: true }),
      v.frameTop.nested(AvatarFramePrefab, { top: 34, scale: 1.15 }),
      v.playerNameLabel.label("", { top: 134, w: 440, h: 38, size: 28 }),
      v.descLabel.label("", { top: 176, w: 420, h: 30, color: "gold" }),
      v.rewardNode.row(share, [gem(64), v.rewardCountLabel.number("", { size: 52, color: "gold" })]),
      v.textNode({ top: 272, w: 440, h: 70, hidden: true }, [
        label.label(text("手慢了，红包抢光了", "手慢了，紅包搶光了", "Too slow: it is empty"), { size: 30 }),
      ]),
      v.countProgressLabel.label("", { left: 32, top: 358 }),
      row({ right: 32, top: 356, h: 30, gap: 4, live: true }, [gem(28), v.amountProgressLabel.number("")]),
      v.listViewNode({ rows: Receiver, w: 468, h: 436, bottom: 28, gap: 6 }),
    ]),
    hint(-495),
  ]),
);

prefab("uiprefab/redPacket/RedPacketSendView", RedPacketSendView, (v) => {
  const shares = text("红包个数", "紅包個數", "Shares");
  // The count is a child of the handle and so travels with it, 38 above its middle.
  const handle = piece("knob", { x: 0, name: "Handle" }, [v.countLabel.number("", { y: 38, size: 28 })]);
  const slider = v.progressNode.time({ w: 320, h: 26, y: -22 });
  slider.children.push(handle);
  // The handle needs both steps: as a child it is drawn within the bar, and through the link the
  // slider knows which node to move. A progress of 0.5 agrees with the handle's x of 0, the middle
  // of the bar.
  Object.assign(slider.components.find(({ type }) => type === "Slider") ?? component("Slider"), {
    progress: 0.5,
    handle: linkTo(handle),
  });
  // The envelopes for the world and for the family fill the same box, and the second starts
  // hidden. `countNode` likewise lies within the area of `sliderNode`, to show a number without a
  // slider. The bar is 320 wide and ends at 160 on either side, so the limits at 205 stand just
  // outside it.
  return screen({ behind: v.BlockBg.sign("dim") }, [
    box({ w: 520, h: 660, solid: true }, [
      v.worldNode({ fill: true }, [sprite("uiimage/redPacket/world", { fill: true })]),
      v.familyNode({ fill: true, hidden: true }, [sprite("uiimage/redPacket/family", { fill: true })]),
      sprite("icon/emoji/four-leaf-clover", { top: 26, w: 76, h: 76 }),
      v.nameLabel.title("", { top: 110, w: 440, h: 50, outline: "#641A14" }),
      v.descLabel.label("", { top: 168, w: 420, h: 30, color: "gold" }),
      row(share, [gem(64), v.rewardCountLabel.number("", { size: 52, color: "gold" })]),
      label.label(shares, { top: 366, size: 22 }),
      v.sliderNode({ top: 400, w: 460, h: 120 }, [
        slider,
        v.minLabel.number("", { x: -205, y: -22, size: 24 }),
        v.maxLabel.number("", { x: 205, y: -22, size: 24 }),
      ]),
      v.countNode({ top: 420, w: 140, h: 64, ground: "capsule", hidden: true }, [
        v.countLabel2.number("", { size: 38 }),
      ]),
      v.sendBtn.gold(SEND, { bottom: 40, w: 260 }),
    ]),
    hint(-495),
  ]);
});

// This view has no fields; its content is the skeleton, whose name has to match the one registered
// with the envelopes.
prefab("effect/ui_eff_wallet", viewOf("ui_eff_wallet", {}), () => skeleton("effect/redPacket/wallet"));
