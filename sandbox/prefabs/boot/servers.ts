/*
 * Lays out the choice of a server, with its row, and two prompts that can follow from it. The row
 * is made first, because the window nests it. Rows and group tabs are each laid out once and
 * hidden, as patterns for the real ones. A row carries every status it may need, hidden, and its
 * class decides what shows.
 */
import { SelectServerExit } from "../../../src/boot/windows/SelectServerExit.ts";
import { SelectServerView } from "../../../src/boot/windows/SelectServerWindow.ts";
import { ServerItem } from "../../../src/boot/windows/ServerItem.ts";
import { SelectServerUnavailPrompt } from "../../../src/boot/windows/UnavailPrompt.ts";
import { text } from "../../tables/rows.ts";
import { overgrown } from "../common/sparse.ts";
import { box, button, label, panel, piece, prefab, row, scroll, sprite } from "../vocabulary/index.ts";
import { component, fromLeft, type Part } from "../vocabulary/part.ts";

/** A light and what it means. */
const state = (light: number, meaning: number): Part[] => [
  sprite(`uiatlas/atlas_login/icon_state${light}`, { left: 0, w: 30, h: 30 }),
  label.strong(meaning, { left: 38, size: 18 }),
];

/**
 * 44 by 20, to stay inside a sign of 52 by 28; a longer translation has to fit there too.
 */
const tag = (meaning: number): Part[] => [label.small(meaning, { size: 16, outline: "", w: 44, h: 20 })];

/**
 * `StateRecommend` and `StateRecomment` differ by one letter and are two slots: the first is a
 * sign beside the name, the second the light for a calm server.
 */
const Item = prefab("uiprefab/ServerItem", ServerItem, (v) => {
  // The four lights share this one spot, so no more than one may be shown at a time, or they cover
  // each other.
  const place = { left: 92, bottom: 16, w: 200, h: 30, hidden: true };
  // Signs stand side by side in the name's row, so unlike the lights several can show together.
  const sign = { w: 52, h: 28, hidden: true };
  // The whole row is the button. `serverTimeLabel` and the `timeLabel` inside `role` end at the
  // same spot, 24 from the right and 20 from the bottom, so a row should show one or the other.
  return button({ w: 586, h: 96, ground: "row" }, [
    piece("plate", { left: 14, w: 68, h: 68 }, [sprite("icon/emoji/mushroom", { w: 52, h: 52 })]),
    fromLeft(
      row({ live: true, left: 96, top: 14, w: 330, h: 32, gap: 10 }, [
        v.serverNameLabel.heading("", { size: 25 }),
        v.StateNewOpen({ ...sign, ground: "tag" }, tag(text("新服", "新服", "New"))),
        v.StateRecommend({ ...sign, ground: "boxMoss" }, tag(text("推荐", "推薦", "Best"))),
        v.SignSelf({ ...sign, ground: "boxNight" }, tag(text("当前", "目前", "Here"))),
      ]),
    ),
    v.StateRecomment(place, state(4, text("顺畅", "順暢", "Calm"))),
    v.StateCrowded(place, state(1, text("爆满", "爆滿", "Crowded"))),
    v.StateExpected(place, state(2, text("即将开放", "即將開放", "Opening soon"))),
    v.StateUnavail(place, state(3, text("维护中", "維護中", "Maintenance"))),
    v.serverTimeLabel.strong("", { right: 24, bottom: 20, size: 18, color: "good", hidden: true }),
    v.role({ right: 0, top: 0, bottom: 0, w: 180 }, [
      row({ live: true, right: 22, top: 14, w: 100, h: 32, gap: 6 }, [
        label.strong(900020036, { size: 19 }),
        v.lvLabel.heading("1", { size: 24 }),
      ]),
      v.timeLabel.caption("", { right: 24, bottom: 20 }),
    ]),
  ]);
});

prefab("uiprefab/SelectServerView", SelectServerView, (v) => {
  // Kept in a variable because it needs one more component before it goes into the scroll. Its
  // single tab is the hidden pattern.
  const groups = v.serverGroupLayout.row({ live: true, h: 60, gap: 2 }, [
    v.serverGroupItem.tab("", { w: 196, hidden: true }),
  ]);
  // Lets the tabs exclude one another, so that one group is chosen at a time.
  groups.components.push(component("ToggleGroup"));
  // The rail is listed before the scroll so that the tabs lie over it. The list of servers grows
  // into the height that banner and tabs leave of the 640.
  return panel({ w: 656, h: 640, title: text("选择服务器", "選擇伺服器", "Servers"), gap: 0 }, [
    v.BtnClose.close(),
    sprite("uiimage/login/servers", { w: 608, h: 180 }, [
      label.label(
        text(
          "每片森林都有自己的邻居。\n今天去哪一片？",
          "每片森林都有自己的鄰居。\n今天去哪一片？",
          "Every forest has its own folk.\nWhere to, today?",
        ),
        { left: 28, w: 380, h: 80, size: 26, wrap: true, align: "left" },
      ),
    ]),
    box({ h: 78 }, [
      piece("tabRail", { left: 0, right: 0, bottom: 0 }),
      scroll({ horizontal: true, left: 8, right: 8, bottom: 7, h: 68, padding: [0, 8, 0, 0] }, [groups]),
    ]),
    overgrown(
      v.serverScroll({ grow: true, ground: "list", padding: [0, 8, 0, 8] }, [
        v.serverLayout.column({ live: true, gap: 8 }, [v.serverItem.nested(Item, { hidden: true })]),
      ]),
    ),
  ]);
});

/**
 * Two buttons of 226 and the gap of 36 make 488, exactly the width of the text above them in both
 * prompts. Change the three numbers together.
 */
const answers = { w: 226 } as const;

// The message is an empty slot to be filled by the prompt's class, and the height is left `live`
// to suit its length.
prefab("uiprefab/SelectServerUnavailPrompt", SelectServerUnavailPrompt, (v) =>
  panel({ w: 568, live: true, gap: 28, padding: [32, 62, 32, 34], title: text("稍等一下", "稍等一下", "Not yet") }, [
    v.prompt.heading("", { size: 24, w: 488, wrap: true, align: "center" }),
    row({ gap: 36, h: 70 }, [
      v.BtnSure.wood(text("退出游戏", "退出遊戲", "Quit"), answers),
      v.BtnRefresh.gold(text("重新启动", "重新啟動", "Restart"), answers),
    ]),
  ]),
);

// Here the question is fixed, so it is a plain label and not a slot. Gold marks the answer that
// goes ahead with the change, wood the one that stays.
prefab("uiprefab/SelectServerExit", SelectServerExit, (v) =>
  panel(
    { w: 568, live: true, gap: 28, padding: [32, 62, 32, 34], title: text("更换服务器", "更換伺服器", "New server") },
    [
      label.heading(
        text(
          "换到这个服务器需要重新进入游戏，\n现在就出发吗？",
          "換到這個伺服器需要重新進入遊戲，\n現在就出發嗎？",
          "The game has to start again on that server. Leave now?",
        ),
        { size: 24, w: 488, wrap: true, align: "center" },
      ),
      row({ gap: 36, h: 70 }, [
        v.BtnExit.wood(text("留在这里", "留在這裡", "Stay"), answers),
        v.BtnRestart.gold(text("出发", "出發", "Go"), answers),
      ]),
    ],
  ),
);
