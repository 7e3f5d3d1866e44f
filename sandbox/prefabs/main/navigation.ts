/*
 * Builds the navigation bar at the screen's bottom: six tabs in one toggle group, and speech
 * bubbles that overlap them. A table lists each tab's name, icon, words and badge, and one loop
 * turns every row into a button with a plain face, a selected face, a lock and the badge. The
 * tab's name also picks its fields on the view, so the table and the view's field names must
 * agree.
 */
import { NavigationView } from "../../../src/game/main/navigation/NavigationView.ts";
import type { TabName } from "../../../src/game/main/navigation/tabs.ts";
import { text } from "../../tables/rows.ts";
import { box, label, piece, prefab, screen, sprite } from "../vocabulary/index.ts";
import { component, type Part, type Place } from "../vocabulary/part.ts";

prefab("uiprefab/NavigationView", NavigationView, (v) => {
  const dot = { right: 14, top: 10 } as const;
  // The Box tab carries a count where the other tabs carry a plain dot. It starts hidden.
  const keyCount = v.RedNode_box.piece("badgeNumber", { right: 4, top: 6, w: 40, hidden: true }, [
    v.BoxRedNumLabel.small(),
  ]);
  // The order here is the order on screen, because a row's index sets its left edge.
  const faces: readonly (readonly [name: TabName, icon: string, words: number, badge: Part])[] = [
    ["Role", "uiimage/main/heroHead", text("角色", "角色", "Hero"), v.RedNode_role.badge(dot)],
    ["Partner", "uiimage/item/partner", text("伙伴", "夥伴", "Partners"), v.RedNode_partner.badge(dot)],
    ["Box", "figure/treasureBox", text("宝箱", "寶箱", "Box"), keyCount],
    ["Uncharted", "uiimage/item/dungeon", text("秘境", "秘境", "Wilds"), v.RedNode_uncharted.badge(dot)],
    ["Home", "uiimage/item/home", text("家园", "家園", "Home"), v.RedNode_home.badge(dot)],
    ["Family", "uiimage/item/family", text("家族", "家族", "Family"), v.RedNode_family.badge(dot)],
  ];
  const tabs = faces.map(([name, icon, words, badge], index) => {
    // The selected face is larger than the plain one, with an icon of 72 by 70 against 62 by 60,
    // and starts hidden.
    const selected = piece("navigationTab", { name: "CheckMark", bottom: 0, hidden: true }, [
      sprite(icon, { top: 12, w: 72, h: 70 }),
      label.label(words, { bottom: 10, w: 100, h: 34, size: 26, color: "#FFF3B8", outline: "#2C4A17" }),
    ]);
    // It rises from the screen's edge.
    selected.anchor = [0.5, 0];
    const lock = v[`lockFlag${name}`]({ fill: true }, [sprite("uiimage/item/lock", { x: 26, y: -4, w: 30, h: 30 })]);
    const plain = [
      sprite(icon, { top: 12, w: 62, h: 60 }),
      label.label(words, { bottom: 12, w: 104, h: 30, size: 22 }),
    ];
    // Six tabs of 120 fill the 720 wide layout, the last starting at 600. `selected` is passed
    // twice on purpose: as a child, so that it is in the tree, and as the mark that belongs to
    // this button.
    return v[`menuBtnItem${name}`].marked(
      { left: index * 120, w: 120, h: 117 },
      [...plain, selected, lock, badge],
      selected,
    );
  });
  const layout = box({ name: "MenuBtnLayout", w: 720, h: 117 }, tabs);
  layout.components.push(component("ToggleGroup", { allowSwitchOff: true }));

  // The bubbles sit on their tabs' shoulders, clear of the mission's text.
  const shoulder = (left: number, w = 52): Place => ({ left, bottom: 72, w, h: 58 });
  const speech = "uiimage/main/speech";
  // The five grooves start at 118, 238 and so on to 598, two units before each border between
  // neighbouring tabs.
  return screen({}, [
    box({ name: "Bottom", bottom: 0, w: 720, h: 117, ground: "navigationBar", solid: true }, [
      ...[1, 2, 3, 4, 5].map((index) => piece("navigationGroove", { left: index * 120 - 2, bottom: 12 })),
      layout,
      v.equipOpen(shoulder(230), [v.equipBg(speech, { fill: true }), v.equipSprite("", { top: 7, w: 36, h: 36 })]),
      v.familyJoin(shoulder(586), [
        sprite(speech, { name: "bg_qipao", fill: true }, [
          v.familyJoinItem("", { top: 4, w: 32, h: 32 }),
          v.familyJoinLabel.small("", { top: 28, w: 46, h: 19 }),
        ]),
      ]),
      v.familyHelp({ ...shoulder(672, 46), bottom: 38, h: 50 }, [
        sprite("uiimage/main/speechLeft", { fill: true }),
        sprite("uiimage/item/friend", { top: 6, w: 30, h: 30 }),
      ]),
    ]),
  ]);
});
