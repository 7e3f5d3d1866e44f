/*
 * Puts the main screen together from its layers: the fight, the transition that covers it, the top
 * block with title, player and side columns, the skill row, the bottom panel and the chat line.
 * Each function takes the view's builders and returns one detached branch, and the prefab call at
 * the end joins them. Their order there is the drawing order, so moving a branch changes what
 * covers what. The columns and the bottom panel come from neighbouring modules.
 */
import { MainView } from "../../../src/game/main/MainView.ts";
import { text } from "../../tables/rows.ts";
import { AvatarFramePrefab } from "../common/avatarFrame.ts";
import { CurrencyPrefab } from "../common/items.ts";
import { box, label, piece, prefab, screen, sprite } from "../vocabulary/index.ts";
import { asset, type Part } from "../vocabulary/part.ts";
import { leftColumn, rightColumn } from "./columns.ts";
import { bottomNode } from "./panel.ts";
import { held, type MainWords, TIME_GREEN } from "./words.ts";

/** The fight's area while the box panel is hidden. */
const fight = { left: 0, right: 0, top: 0, bottom: 130 } as const;

/** A text of one line that grows to the right. */
const fromLeft = (part: Part): Part => Object.assign(part, { anchor: [0, 0.5] as const });

/**
 * The cover for a change of fight: a dark sheet with a mask over it that holds the notes, a place
 * for the role and a text. The mask starts hidden and takes the same area as the fight.
 */
function transition(v: MainWords): Part {
  // Five notes stand 70 apart around the centre, from x -140 to 140, and alternate between two
  // pictures: odd numbers take note1, even ones note0.
  const notes = v.AllNotes(
    { x: 0, y: 90, w: 360, h: 120 },
    [1, 2, 3, 4, 5].map((number) =>
      sprite(`uiimage/main/note${number % 2}`, { name: `Note${number}`, x: (number - 3) * 70, y: 0, w: 44, h: 44 }),
    ),
  );
  // The clip is set on the last component that the AllNotes builder added, so push nothing onto
  // `notes` before this.
  Object.assign(notes.components.at(-1)!, { clips: [asset("anim/main/note_move")] });
  const mask = v.GuochangMask({ ...fight, hidden: true }, [
    piece("glow", { w: 520, h: 420, y: 0, opacity: 60 }),
    notes,
    v.GuochangRolePos({ y: -50, w: 0, h: 0 }),
    v.GuochangText.label("", { y: -150, w: 400, h: 34, size: 24 }),
  ]);
  return v.BattleBlackScreen({ fill: true }, [held(sprite("ui/white", { fill: true, tint: "#0D0A1C" })), held(mask)]);
}

function playerBlock(v: MainWords): Part {
  // Gives two siblings, the currency cell and its plus sign 101 further right, so callers spread
  // the result. With cells at 0, 131 and 262 the last plus starts at 363, inside the 392 wide
  // layout.
  const currency = (cell: MainWords["goldItem"], left: number): Part[] => [
    cell.nested(CurrencyPrefab, { left }),
    piece("plusSmall", { left: left + 101, y: 0, scale: 0.85 }),
  ];
  // Head and menu places are constants because the red dot is a child of the head but must lie on
  // the menu. Its right distance is 8 + 88 - (720 - 8) - 5 = -621 and its top 5 - 8 - 5 = -8,
  // which puts it 5 beyond the menu's right and top edges. Move either box here and the dot
  // follows.
  const head = { left: 8, top: 8, w: 88, h: 96 };
  const menu = { right: 8, top: 5, w: 56, h: 56 };
  return box({ name: "bg_name", top: 0, w: 720, h: 110 }, [
    box({ name: "UserNameLayout", left: 102, top: 4, w: 154, h: 28 }, [
      v.userNameLabel.label("", { left: 0, w: 154, h: 28 }),
    ]),
    v.userExpBar.experience({ left: 100, top: 34, w: 152, text: v.userExpLabel.small("", { w: 140, h: 20 }) }),
    sprite("uiimage/main/powerPlate", { name: "FightLayout", left: 100, top: 60, w: 152, h: 34 }, [
      sprite("uiimage/item/gear_crossed-swords_steel", { left: 4, w: 30, h: 30 }),
      v.fightingLabel.number("", { x: 15, w: 108, h: 30, size: 24, color: "#FFD75A" }),
    ]),
    box({ name: "PropertyLayout", left: 260, top: 4, w: 392, h: 44 }, [
      ...currency(v.goldItem, 0),
      ...currency(v.diamondItem, 131),
      ...currency(v.starDiamondItem, 262),
    ]),
    v.featureBtn(menu, [piece("menu")]),
    // The head's dot stands for the menu, and so lies on that button's corner.
    box({ name: "UserHead", ...head }, [
      v.avatarFrame.nested(AvatarFramePrefab, { top: 0 }),
      sprite("uiimage/main/levelTag", { name: "UserLvBg", bottom: 0, w: 64, h: 24 }, [
        v.userLvLabel.number("", { size: 16, w: 54, h: 21 }),
      ]),
      v.redDot.badge({ right: head.left + head.w - (720 - menu.right) - 5, top: menu.top - head.top - 5 }),
    ]),
  ]);
}

/**
 * The monster count and the time limit both start hidden. The effect node has no size and only
 * marks a point below the box.
 */
const titleBox = (v: MainWords): Part =>
  v.TollgateTitleBox({ top: 168, w: 220, h: 72 }, [
    v.MonGroupBg({ top: 0, w: 124, h: 36, ground: "capsuleWood", hidden: true }, [
      sprite("icon/monster/mushroom", { left: -4, w: 42, h: 42 }),
      v.MonGroupText.number("", { x: 14, w: 70, h: 28, size: 22 }),
    ]),
    v.TimeLimitProgress.time({
      top: 44,
      w: 200,
      hidden: true,
      text: v.TimeLimitText.small("", { color: "badBright", size: 17 }),
    }),
    v.MonGroupTipsEffectNode({ y: -96, w: 0, h: 0 }),
  ]);

/** Its wood reaches down behind the box panel, whichever way that stands. */
const skillRow = (v: MainWords): Part =>
  v.bottomSkillNode({ bottom: 200, w: 720, h: 96 }, [
    sprite("uiimage/main/planks", { top: 90, w: 720, h: 520 }, [box({ fill: true, solid: true })]),
    sprite("uiimage/main/beam", { fill: true }, [box({ fill: true, solid: true })]),
    v.BattleSkillBackground({ x: 50, y: 1, w: 610, h: 84 }),
    v.onlineRewardsBtn({ left: 4, y: 1, w: 92, h: 86 }, [
      v.hookIcon("", { top: 0, w: 70, h: 66 }),
      sprite("uiimage/main/timeTag", { name: "bg_hook_time", bottom: 1, w: 92, h: 22 }, [
        v.hookTimeLabel.number("", { size: 15, w: 80, h: 20, color: TIME_GREEN }),
      ]),
      v.hook_redDot.badge({ right: 2, top: 2 }),
    ]),
    v.optionalBtn({ left: 12, top: -52, w: 60, h: 52 }, [
      piece("glow", { w: 76, h: 76, opacity: 150 }),
      sprite("icon/emoji/wrapped-gift", { w: 42, h: 42, top: 0 }),
      label.small(text("自选", "自選", "Pick"), { bottom: 0, w: 60, h: 20 }),
    ]),
    forTesters(v),
  ]);

/**
 * The chat text is anchored at its left edge, so a long message grows to the right until the bar's
 * clip cuts it. The red packet button lies outside the bar, 64 past its right edge, and therefore
 * is a child of the button and not of the clipped background.
 */
const chatLine = (v: MainWords): Part =>
  v.chatBtn({ x: 0, bottom: 303, w: 552, h: 32 }, [
    v.chatBtnBg({ fill: true, ground: "capsule", clip: 16 }, [
      sprite("uiimage/item/chat", { left: 8, w: 26, h: 26 }),
      fromLeft(v.chatLabel1("", { left: 40, size: 18, lineHeight: 24, color: "cream" })),
    ]),
    v.chat_redDot.piece("badge", { left: 20, top: -9, hidden: true }),
    v.redPacketBtn({ right: -64, w: 56, h: 40, hidden: true }, [sprite("uiimage/item/redPacket", { w: 42, h: 42 })]),
  ]);

/** One faint row above the chat, out of the way of the fight and of all that a player taps. */
function forTesters(v: MainWords): Part {
  // Buttons of 56 stand 60 apart, so the third ends at 176, just before the first figure at 186.
  const tool = (button: MainWords["gmBtn"], name: string, nth: number): Part =>
    button({ left: nth * 60, w: 56, h: 26, ground: "capsule", opacity: 170 }, [label.small(name)]);
  // Anchored at the left, so a figure that gains digits does not shift its start.
  const figure = (part: MainWords["fpsText"], left: number): Part =>
    fromLeft(part("", { left, size: 13, lineHeight: 16, color: "cream", opacity: 170 }));
  // The place is relative to the skill row, whose top is 200 + 96 = 296 above the screen's bottom.
  // A top of -68 puts this row between 338 and 364, just above the chat line, which ends at 303 +
  // 32 = 335.
  return box({ name: "TestersRow", left: 112, top: -68, w: 400, h: 26 }, [
    tool(v.gmBtn, "GM", 0),
    tool(v.debugBtn, "Debug", 1),
    tool(v.battleToolBtn, "Battle", 2),
    figure(v.fpsText, 186),
    figure(v.fpsText2, 286),
  ]);
}

// The transition follows the fight but precedes the top block, so it darkens the fight and leaves
// the player's data readable. The skill row must come before the bottom node, or its planks would
// cover the box panel.
prefab("uiprefab/MainView", MainView, (v) =>
  screen({}, [
    v.LongBattleCanvas("", fight),
    v.LongBattleTopNode(fight),
    transition(v),
    box({ name: "topNode", top: 0, w: 720, h: 560 }, [
      titleBox(v),
      playerBlock(v),
      ...leftColumn(v),
      ...rightColumn(v),
    ]),
    skillRow(v),
    bottomNode(v),
    chatLine(v),
  ]),
);
