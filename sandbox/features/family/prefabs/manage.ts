/*
 * Lays out the windows for managing a family: applications, members, the menu for one member, and
 * the log. Each list row is built first and kept in a constant, because the window after it hands
 * that constant to its list as `rows`; the windows themselves are built for the call alone and
 * kept nowhere. A builder places the nodes of its view class through `v`, and adds plain boxes,
 * labels and sprites around them. Widths follow ROW and INNER from pieces.ts, so a change there
 * moves these windows too.
 */
import {
  FamilyApplyListItem,
  FamilyApplyListView,
  FamilyConditionItem,
} from "../../../../src/features/family/manage/FamilyApplyListWindow.ts";
import {
  FamilyAppointItem,
  FamilyAppointManagerView,
} from "../../../../src/features/family/manage/FamilyAppointManagerWindow.ts";
import { FamilyLogItem, FamilyLogView } from "../../../../src/features/family/manage/FamilyLogWindow.ts";
import {
  FamilyMemberItem,
  FamilyMemberListView,
} from "../../../../src/features/family/manage/FamilyMemberListWindow.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { NOTHING_HERE, overgrown, pictured } from "../../../prefabs/common/sparse.ts";
import { box, label, option, panel, prefab, row, screen, sprite, tabs } from "../../../prefabs/vocabulary/index.ts";
import { text } from "../../../tables/rows.ts";
import { doorstep, INNER, memberRow, ROW, small, Words } from "./pieces.ts";

/**
 * Counted from the left of the 596, the name ends at 328, the red button takes 346 to 460 and the
 * green one 468 to 582, so a wider name would run under the buttons.
 */
const Applicant = prefab("uiprefab/Family/FamilyApplyListItem", FamilyApplyListItem, (v) =>
  box({ w: ROW, h: 104, ground: "row" }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 12 }),
    v.name.rowTitle("", { left: 108, top: 18, w: 220, h: 30 }),
    label.caption(Words.level, { left: 108, top: 56, w: 52, h: 28, size: 19 }),
    v.level.strong("", { left: 164, top: 56, w: 80, h: 28, align: "left" }),
    v.btn_refuse.red(text("拒绝", "拒絕", "No"), { ...small, right: 136, w: 114 }),
    v.btn_agree.green(text("同意", "同意", "Yes"), { ...small, right: 14, w: 114 }),
  ]),
);

const Condition = prefab("uiprefab/Family/FamilyConditionItem", FamilyConditionItem, (v) =>
  option(v.nameLabel.night(""), { mark: v.selectSprite.piece("optionChosen"), h: 56 }),
);

// The list and the tip share one growing box, so they lie in the same place. The drop-down sits 62
// above the bottom of a row only 60 high and thus opens upwards; five conditions of 56 take 280 of
// its 294. Its block is far larger than the panel, to cover what lies around the open list, and
// comes before the background and the rows.
prefab("uiprefab/Family/FamilyApplyListView", FamilyApplyListView, (v) =>
  screen({ behind: v.mask.piece("dim") }, [
    panel({ w: 672, h: 900, title: 900002002 }, [
      doorstep(
        "hall",
        "bell",
        text(
          "不管谁来敲门，\n开不开由你决定。",
          "不管誰來敲門，\n開不開由你決定。",
          "Whoever knocks, you decide who comes in.",
        ),
      ),
      box({ grow: true, w: INNER }, [
        overgrown(v.contentParent({ rows: Applicant, fill: true })),
        pictured(
          "fallen-leaf",
          v.tipsLabel.strong(
            text("门口没有人，只有几片落叶", "門口沒有人，只有幾片落葉", "Nobody at the door but some leaves"),
            NOTHING_HERE,
          ),
        ),
      ]),
      box({ w: INNER, h: 60 }, [
        v.toggle(text("自动同意", "自動同意", "Accept automatically"), { left: 12 }),
        v.settingBtn.dropDown(v.conditionLabel.night(""), {
          right: 0,
          h: 56,
          arrow: v.settingArrow.piece("arrowOpen"),
        }),
        v.conditionNode({ right: 0, bottom: 62, w: 240, h: 294, hidden: true }, [
          v.blockNode({ w: 2000, h: 4000, solid: true }),
          box({ fill: true, ground: "dropDown", solid: true }),
          v.conditionScrollView({ rows: Condition, fill: 6, ground: "", gap: 0 }),
        ]),
      ]),
    ]),
  ]),
);

/**
 * Time and button are both centred at 507 of 596, clear of the week's column, which memberRow puts
 * at 304 to 414.
 */
const Member = prefab("uiprefab/Family/FamilyMemberItem", FamilyMemberItem, (v) =>
  memberRow(v, [
    v.playerTime.caption("", { right: 14, top: 10, w: 150, h: 26, align: "center" }),
    v.managerBtn.wood(text("管理", "管理", "Manage"), { ...small, right: 22, bottom: 10, w: 134 }),
  ]),
);

prefab("uiprefab/Family/FamilyMemberListView", FamilyMemberListView, (v) =>
  screen({ behind: v.blockBgBtn.sign("dim") }, [
    panel({ w: 672, h: 1020, title: text("家族成员", "家族成員", "Members") }, [
      row({ w: INNER, h: 56, gap: 12, justify: "end" }, [
        label.strong(text("排序", "排序", "Sort"), { w: 120, h: 30, align: "right" }),
        v.positionBtn.wood(text("按职位", "按職位", "By rank"), { ...small, w: 170 }),
        v.livenessBtn.wood(text("按活跃", "按活躍", "By activity"), { ...small, w: 170 }),
      ]),
      v.memberList({ rows: Member, grow: true, w: INNER }),
    ]),
  ]),
);

/**
 * Both buttons fill the same place and neither starts hidden, so whoever fills the row has to
 * choose the one that shows.
 */
const Action = prefab("uiprefab/Family/FamilyAppointItem", FamilyAppointItem, (v) =>
  box({ w: 290, h: 70 }, [
    v.bg_green.green(v.label_green.label("", { size: 25 }), { w: 290 }),
    v.bg_red.red(v.label_red.label("", { size: 25 }), { w: 290 }),
  ]),
);

// Two actions of 290 and a gap of 16 make exactly ROW. The height of 158 holds two lines (70 + 16
// + 70 = 156), enough for the four actions a chief has towards a member.
prefab("uiprefab/Family/FamilyAppointManagerView", FamilyAppointManagerView, (v) =>
  screen({ behind: v.mask.piece("dim") }, [
    panel({ w: 644, title: text("成员管理", "成員管理", "Member"), gap: 20 }, [
      memberRow(v, [
        label.caption(text("总活跃", "總活躍", "All time"), { right: 34, top: 20, w: 120, h: 26, align: "center" }),
        v.allActive.strong("", { right: 34, top: 52, w: 120, h: 32, size: 24, align: "center" }),
      ]),
      v.listView({ rows: Action, columns: 2, gap: 16, w: ROW, h: 158, ground: "" }),
    ]),
  ]),
);

/**
 * The badge's right edge falls at 70 from the left, just past the memo, which ends at 60.
 */
const Entry = prefab("uiprefab/Family/FamilyLogItem", FamilyLogItem, (v) =>
  box({ w: ROW, h: 84, ground: "row" }, [
    sprite("icon/emoji/memo", { left: 16, w: 44, h: 44 }),
    v.flagIcon.badge({ right: ROW - 70, top: 12 }),
    v.logLabel.text("", { left: 78, w: 366, h: 60, wrap: true, lines: "center" }),
    v.timeLabel.caption("", { right: 20, w: 126, h: 26, align: "right" }),
  ]),
);

// Here the tip starts hidden; `hidden` stands after the spread so that it wins over whatever
// NOTHING_HERE holds.
prefab("uiprefab/Family/FamilyLogView", FamilyLogView, (v) =>
  panel({ w: 672, h: 980, title: 900002004, gap: 4 }, [
    tabs(
      [
        v.eventToggle.tab(text("事件", "事件", "Events"), { w: 303 }),
        v.memberToggle.tab(Words.members, { w: 303, checked: true }),
      ],
      {
        w: INNER,
      },
    ),
    box({ grow: true, w: INNER }, [
      overgrown(v.contentParent({ rows: Entry, fill: true })),
      pictured(
        "open-book",
        v.tipsLabel.strong(text("什么都没发生，挺好", "什麼都沒發生，挺好", "Nothing has happened. Good."), {
          ...NOTHING_HERE,
          hidden: true,
        }),
      ),
    ]),
  ]),
);
