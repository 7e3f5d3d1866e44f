/*
 * Registers the player's card and its two pages, one for the hero and one for the settings. The
 * card holds the title, the tabs and the cross, and the pages are separate prefabs laid over the
 * whole of it. That is why both pages begin their content at the same distance below the tabs.
 * Small helpers build the repeated lines, tiles and rows, and take the view's own parts as
 * arguments where these differ. Names and hints are passed as numbers, the ids that `text` gives.
 */
import { BaseInfoPanelRole } from "../../../../src/game/common/card/BaseInfoPanelRole.ts";
import { BaseInfoPanelSetting } from "../../../../src/game/common/card/BaseInfoPanelSetting.ts";
import { BaseInfoPanelView } from "../../../../src/game/common/card/BaseInfoPanelWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import {
  box,
  column,
  grid,
  label,
  panel,
  piece,
  prefab,
  row,
  sprite,
  tabs,
} from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import { GENDERS } from "./changes.ts";

/**
 * Leaves 32 free at either side of a page that is 656 wide.
 */
const WIDTH = 592;
/** A page has the card's own size and middle, so that the panels which it opens stand in the middle of the screen. */
const page = { w: 656, h: 1000 } as const;
/**
 * The tabs belong to the card and not to the page, so a page has to keep this much free at its
 * top.
 */
const BELOW_TABS = 124;

// The hero's tab is checked and the settings page is hidden, so tab and page agree before the view
// does anything. Change both together.
prefab("uiprefab/BaseInfoPanelView", BaseInfoPanelView, (v) => {
  const card = panel({ ...page, title: text("我的名片", "我的名片", "My card") }, [
    tabs(
      [
        v.ToggleRole.tab(text("角色", "角色", "Hero"), { checked: true }),
        v.ToggleSetting.tab(text("设置", "設定", "Settings")),
      ],
      { w: WIDTH },
    ),
  ]);
  // After the title and the cross, which a page's panels cover too.
  card.children.push(v.BtnClose.close(), v.RolePage({ fill: true }), v.SettingPage({ fill: true, hidden: true }));
  return card;
});

/**
 * Called once for each of the two buttons, which need parts of their own. Scaled by 0.76, the
 * plate is about 55 by 41 and fits a button of 56.
 */
const pencil = (): Part[] => [
  piece("buttonGoldSmall", { w: 72, h: 54, scale: 0.76 }),
  sprite("icon/emoji/pencil", { w: 26, h: 26, y: 2 }),
];
const small = { right: 6, w: 56, h: 56 } as const;

/** A line of the card: what it is at the left, then what it says. */
const fact = (name: number, parts: Part[]): Part =>
  box({ w: 424, h: 52, ground: "inset" }, [label.caption(name, { left: 14, size: 19, w: 76, h: 26 }), ...parts]);

/**
 * Takes an entry of GENDERS, so the card shows the same sign and name as the dialog in which the
 * gender is chosen.
 */
const genderMark = ({ sign, name }: (typeof GENDERS)[keyof typeof GENDERS]): Part[] => [
  sprite(sign, { left: 0, w: 30, h: 30 }),
  label.rowTitle(name, { left: 38 }),
];

/**
 * Four tiles and three gaps fill the page: 4 × 142 + 3 × 8 = 592. A change of either number needs
 * the other.
 */
const tile = { w: 142, h: 104 } as const;
/**
 * The plate comes first so that icon and name are drawn on it.
 */
const named = (icon: string, name: number): Part[] => [
  piece("row", { fill: true }),
  sprite(`icon/emoji/${icon}`, { top: 13, w: 48, h: 48 }),
  label.strong(name, { bottom: 12, w: 124, h: 26, size: 19 }),
];

// The hero's page, from top to bottom: avatar and facts, the forest stage, the tiles. Three facts
// of 52 with two gaps of 8 make 172, the height of the row that holds them. Seven tiles in four
// columns give rows of four and three, and `start` keeps the shorter one at the left.
prefab("uiprefab/BaseInfoPanelRole", BaseInfoPanelRole, (v) => {
  // Built ahead of the tree because the button still gets a red dot as a child. It is placed last
  // on the stage, over the forest, the rim and the hero.
  const looks = v.BtnChangeFaction.green(text("换装", "換裝", "Looks"), {
    size: "small",
    right: 16,
    bottom: 14,
    w: 140,
  });
  looks.children.push(v.figureBtn_redDot.badge());
  // The forest picture is 1052 high and its stage 420, so the box around it clips it. The rim
  // follows the clipped box and hides its edge.
  return box(page, [
    column({ top: BELOW_TABS, w: WIDTH, gap: 14 }, [
      row({ w: WIDTH, h: 172, justify: "between" }, [
        box({ w: 156, h: 172 }, [
          v.avatarFrame.nested(AvatarFramePrefab, { y: 16, scale: 1.55 }),
          v.LbUID.caption("", { bottom: 2, w: 156, h: 24 }),
        ]),
        column({ w: 424, gap: 8 }, [
          fact(text("名字", "名字", "Name"), [
            v.UserName.rowTitle("", { left: 98, w: 262, h: 32, size: 24 }),
            v.BtnChangeName(small, pencil()),
          ]),
          fact(text("性别", "性別", "Gender"), [
            v.Gender1({ left: 98, w: 200, h: 40 }, genderMark(GENDERS.man)),
            v.Gender2({ left: 98, w: 200, h: 40, hidden: true }, genderMark(GENDERS.woman)),
            v.BtnChangeGender(small, pencil()),
          ]),
          fact(text("等级", "等級", "Level"), [v.UserLevel.rowTitle("", { left: 98, size: 26 })]),
        ]),
      ]),
      box({ w: WIDTH, h: 420 }, [
        box({ fill: 3, clip: 14 }, [sprite("scene/forest", { w: 592, h: 1052, y: 40 })]),
        sprite("ui/card/stageRim", { fill: true }),
        v.SpineNode({ y: -164, scale: 0.9 }),
        box({ left: 14, top: 14, w: 230, h: 40, ground: "capsule" }, [
          sprite("icon/emoji/globe-with-meridians", { left: 8, w: 28, h: 28 }),
          v.ServerId.night("", { left: 44, w: 174, h: 28, size: 19 }),
        ]),
        v.BtnRefresh({ right: 8, top: 8, w: 56, h: 56 }, [
          piece("functionRing", { w: 50, h: 50 }),
          sprite("ui/card/refresh", { w: 28, h: 28 }),
        ]),
        looks,
      ]),
      grid({ w: WIDTH, columns: 4, gap: 8, justify: "start", live: true }, [
        v.BtnChooseServer(tile, named("globe-with-meridians", text("切换区服", "切換區服", "Servers"))),
        v.BtnNotice(tile, named("megaphone", text("公告", "公告", "News"))),
        v.BtnRedeemCode(tile, named("wrapped-gift", text("兑换码", "兌換碼", "Gift code"))),
        v.BtnCustomService(tile, named("headphone", text("客服", "客服", "Support"))),
        v.BtnLanguage(tile, named("input-latin-letters", text("语言", "語言", "Language"))),
        v.BtnClearCache(tile, named("broom", text("清理缓存", "清理快取", "Clear cache"))),
        v.BtnLogout(tile, named("door", text("退出登录", "退出登入", "Log out"))),
      ]),
    ]),
  ]);
});

/**
 * Shared by the switches, so that they stand in one line at the right of their rows.
 */
const knob = { right: 34, scale: 1.25 } as const;
/**
 * The width leaves out the list's padding of 10 at either side. Texts end at 120 + 320 = 440 of
 * 572, which keeps 132 free for the widget.
 */
const setting = (icon: string, name: number, hint: number, widget: Part): Part =>
  box({ w: WIDTH - 20, h: 128, ground: "row" }, [
    box({ left: 18, w: 84, h: 84, ground: "inset" }, [sprite(`icon/emoji/${icon}`, { w: 58, h: 58 })]),
    label.heading(name, { left: 120, y: 18, w: 320, h: 34 }),
    label.caption(hint, { left: 120, y: -18, w: 320, h: 26, size: 18 }),
    widget,
  ]);

// The list is sized for five visible rows: 5 × 128 + 4 × 18 = 712, and 20 of padding make 732.
// Offering one of the two hidden rows, or adding another, needs more height or a smaller gap.
prefab("uiprefab/BaseInfoPanelSetting", BaseInfoPanelSetting, (v) =>
  box(page, [
    column({ top: BELOW_TABS, w: WIDTH, h: 732, ground: "list", padding: 10, justify: "start", gap: 18 }, [
      setting(
        "violin",
        text("音乐", "音樂", "Music"),
        text("蟋蟀乐队全天候演奏", "蟋蟀樂隊全天候演奏", "The cricket band plays all day"),
        v.SwitchMusic(knob),
      ),
      setting(
        "speaker-high-volume",
        text("音效", "音效", "Sounds"),
        text("叮、咚，还有啪", "叮、咚，還有啪", "Ding, dong and splat"),
        v.SwitchMusicEffect(knob),
      ),
      setting(
        "battery",
        text("自动省电", "自動省電", "Save power"),
        text("一阵子没动静就熄灯", "一陣子沒動靜就熄燈", "Lights out when you are away"),
        v.SwitchPowerSaving(knob),
      ),
      setting(
        "rabbit",
        text("高帧率", "高幀率", "High frame rate"),
        text("更流畅，也更耗电", "更流暢，也更耗電", "Smoother, and hungrier"),
        v.SwitchHighFrameModel(knob),
      ),
      setting(
        "collision",
        text("屏幕震动", "螢幕震動", "Screen shake"),
        text("重击时地动山摇", "重擊時地動山搖", "Heavy blows rock the forest"),
        v.SwitchShake(knob),
      ),
      unoffered(
        setting(
          "zipper-mouth-face",
          text("屏蔽聊天", "封鎖聊天", "Block chat"),
          text("耳根清净", "耳根清淨", "Peace and quiet"),
          v.SwitchChat(knob),
        ),
      ),
      unoffered(
        setting(
          "envelope",
          text("屏蔽邀请", "封鎖邀請", "Block invitations"),
          text("今天不见客", "今天不見客", "No visitors today"),
          v.SwitchShield(knob),
        ),
      ),
    ]),
    row({ bottom: 46, gap: 40 }, [
      v.BtnPrivacy.wood(text("隐私政策", "隱私政策", "Privacy Policy")),
      v.BtnProtocol.wood(text("用户协议", "使用者協議", "User Agreement")),
    ]),
  ]),
);

/** A row that is hidden, and takes no room. */
function unoffered(part: Part): Part {
  // The overrides follow the spread, so they win over what the place held before. The copy is
  // shallow: `part` itself keeps its place, while children and components are shared. The switch
  // stays in the tree as a part of the view.
  return { ...part, place: { ...part.place, hidden: true, y: 0 } };
}
