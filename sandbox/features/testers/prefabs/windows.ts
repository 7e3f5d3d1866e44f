/*
 * Lays out the testers' windows: one to choose and send a GM command, one to set up a test battle
 * and one in which a battle is shown. The set-up window is put together from small helpers that
 * give its lines one shape, with the two sides built by the same function. Its three modes are
 * panels on the same spot, of which the first starts visible. As elsewhere, parts taken from v
 * carry the names that the component class is paired with, so renaming one here means renaming it
 * there.
 */
import { TestBattleTool2View } from "../../../../src/debug/testers/battle/TestBattleTool2Window.ts";
import { TestBattleToolView } from "../../../../src/debug/testers/battle/TestBattleToolWindow.ts";
import { GmView } from "../../../../src/debug/testers/gm/GmWindow.ts";
import {
  box,
  label,
  panel,
  piece,
  prefab,
  row,
  screen,
  scroll,
  spacer,
  sprite,
  tabs,
} from "../../../prefabs/vocabulary/index.ts";
import type { Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

// The row for a command isn't a prefab of its own but stands inside the list. Its label and its
// tick are plain parts with written names, not taken from v, and the tick starts hidden. The list
// grows to take the height that the row with the parameter and the button leaves.
prefab("uiprefab/GmView", GmView, (v) =>
  screen({ behind: v.blockBg.piece("dim") }, [
    panel({ w: 660, h: 780, title: text("GM 指令", "GM 指令", "GM commands") }, [
      scroll({ w: 612, grow: true, ground: "list", padding: 8 }, [
        v.gmContent.column({ w: 590, gap: 8, live: true, justify: "start" }, [
          v.gmItem({ w: 590, h: 84, ground: "row" }, [
            label.strong("", { name: "descLabel", left: 20, w: 500, h: 62, wrap: true, lines: "center" }),
            piece("tick", { name: "chosenMark", right: 20, hidden: true }),
          ]),
        ]),
      ]),
      row({ gap: 12 }, [
        v.gmEditBox({ w: 420, h: 62, maxLength: 200, plain: true, placeholder: "参数 Parameter" }),
        v.sendBtn.gold(text("发送", "發送", "Send"), { w: 180 }),
      ]),
    ]),
  ]),
);

/**
 * The lines fit into a side's box: 632 less 12 of padding left and right leaves 608.
 */
const LINE = { w: 604, h: 52, gap: 8 };
/**
 * The fixed width keeps the inputs of different lines in one column. Of a line's 604, they leave
 * 218 for the name and the spacer, after two gaps of 8.
 */
const input = (placeholder: string) => ({ w: 370, h: 50, maxLength: 500, placeholder });
/**
 * The spacer between them pushes the name to the left end and the control to the right. Where a
 * line has no control, an empty box takes its place.
 */
const line = (name: Part, control: Part): Part => row(LINE, [name, spacer(), control]);
/**
 * The name is a number because text() registers the wording and hands back its id.
 */
const named = (name: number, control: Part): Part => line(label.text(name), control);

prefab("uiprefab/TestBattleToolView", TestBattleToolView, (v) => {
  // The letter becomes part of the names asked from v, such as A_PropInput and B_PropInput, so
  // both sides must have the same set of fields. Its type is limited to the two letters, which
  // lets the compiler check the names that are put together.
  const side = (side: "A" | "B", title: number): Part =>
    box.column({ w: 632, ground: "inset", padding: 12, gap: 2 }, [
      row({ ...LINE, h: 44 }, [
        label.heading(title),
        spacer(),
        v[`${side}_PropExtendsToggle`](text("保留原有属性", "保留原有屬性", "Keep own attributes")),
      ]),
      line(
        v[`${side}_ActiveSkillOpenToggle`](text("主动技能", "主動技能", "Active skills")),
        v[`${side}_ActiveSkillInput`](input("id:level  101:1,201:5")),
      ),
      line(
        v[`${side}_PassiveSkillOpenToggle`](text("被动技能", "被動技能", "Passive skills")),
        v[`${side}_PassiveSkillInput`](input("id:level  101:1,102:3")),
      ),
      line(
        v[`${side}_PropOpenToggle`](text("属性", "屬性", "Attributes")),
        v[`${side}_PropInput`](input("id:value  1:50000,2:800")),
      ),
    ]);
  // The height equals that of the box around the panels. The first panel needs 5 × 52 for its
  // lines, 90 for its buttons and 5 × 2 for the gaps, 360 of 364 in all, so another line needs a
  // larger height here and in the box. The PvP panel comes to 360 as well, with its caption of
  // 160.
  const section = { w: 632, h: 364, gap: 2, justify: "start" } as const;
  // Made once and used by both play buttons, so they share one text id.
  const play = text("开始", "開始", "Play");
  // The checked tab and the panel without hidden must belong together, or the window would open
  // with a tab that doesn't match what is shown. The PvP panel has no input for the tollgate and
  // points to the one in the first panel.
  return panel({ w: 680, title: text("战斗测试", "戰鬥測試", "Battle test"), gap: 10 }, [
    side("A", text("A 方：自己", "A 方：自己", "Side A: you")),
    side("B", text("B 方：对手", "B 方：對手", "Side B: the other")),
    tabs(
      [
        v.LongBattleToggle.tab(text("关卡", "關卡", "Tollgate"), { checked: true }),
        v.PVPToggle.tab("PvP"),
        v.CopyBattleToggle.tab(text("副本", "副本", "Copy")),
      ],
      { w: 632 },
    ),
    box({ w: 632, h: 364 }, [
      v.SwitchLongBattlePanel.column(section, [
        named(text("关卡编号", "關卡編號", "Tollgate id"), v.SwitchLongBattlePanel_ByTollgateId_IdInput(input("101"))),
        line(
          v.SwitchLongBattlePanel_ByCustom_Open(text("自定义地图和怪物", "自訂地圖和怪物", "Custom map and waves")),
          box(),
        ),
        named(
          text("地图编号", "地圖編號", "Scene map id"),
          v.SwitchLongBattlePanel_ByCustom_SceneMapIdInput(input("1001")),
        ),
        named(
          text("怪物波次", "怪物波次", "Waves"),
          v.SwitchLongBattlePanel_ByCustom_WaveDatasInput(input("split-ids  0-10101010:10101011")),
        ),
        named(
          text("首领波次", "首領波次", "Boss wave"),
          v.SwitchLongBattlePanel_ByCustom_BossWaveInput(input("split-ids  0-10101019")),
        ),
        row({ gap: 24, h: 90 }, [
          v.ContinueLong.wood(text("继续挂机", "繼續掛機", "Continue")),
          v.SwitchLongBattlePanel_ByTollgateId_PlayBtn.gold(play),
        ]),
      ]),
      v.SwitchPVPBattlePanel.column({ ...section, hidden: true }, [
        named(
          text("玩家编号", "玩家編號", "Player id"),
          v.SwitchPVPBattlePanel_ByUserUid_IdInput(input("20000000040")),
        ),
        line(v.PvpUid16Open(text("十六进制", "十六進位", "Hexadecimal")), box()),
        label.caption(text("还需要填好关卡编号。", "還需要填好關卡編號。", "The tollgate id must be filled in too."), {
          h: 160,
          w: 600,
          size: 20,
        }),
        row({ h: 90 }, [v.SwitchPVPBattlePanel_ByUserUid_PlayBtn.gold(play)]),
      ]),
      v.SwitchCopyBattlePanel({ w: 632, h: 364, hidden: true }, [
        label.caption(text("副本没有测试选项。", "副本沒有測試選項。", "Copies have no test settings."), { size: 20 }),
      ]),
    ]),
    v.CloseBtn.close(),
  ]);
});

// The canvas comes after the meadow and the notice so that a fight covers them, and the bar comes
// after the canvas so that the skills and the way out stay on top. In the bar of 250, the skills
// end 106 below the top and the button keeps 30 from the bottom.
prefab("uiprefab/TestBattleTool2View", TestBattleTool2View, (v) =>
  screen({ behind: v.CanvasBtn({ ground: "wood" }) }, [
    // Both show until a fight is drawn over them.
    sprite("scene/meadow", { w: 880, h: 1564, y: 40 }),
    label.label(text("这里没有正在进行的战斗", "這裡沒有正在進行的戰鬥", "No fight is running here"), {
      y: 120,
      size: 26,
    }),
    v.LongBattleCanvas("", { fill: true }),
    v.bottom({ w: 720, h: 250, bottom: 0, ground: "navigationBar" }, [
      v.skillContent({ w: 610, h: 84, top: 22 }),
      v.CloseBtn.red(text("离开", "離開", "Leave"), { w: 220, bottom: 30 }),
    ]),
  ]),
);
