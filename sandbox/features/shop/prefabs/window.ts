/*
 * Lays out the shop window as a prefab whose tabs all come from one table. A tab's name picks
 * three nodes of the view: its toggle, its red dot and the content node that fills the space
 * behind the bar. A name in the table must therefore match those node names on ShopView.
 */
import { type ShopTabName, ShopView } from "../../../../src/features/shop/ShopWindow.ts";
import { barFace, barMark } from "../../../prefabs/common/bottomBar.ts";
import { stretching, TAB_BAR } from "../../../prefabs/common/goods.ts";
import { box, piece, prefab, row, screen } from "../../../prefabs/vocabulary/index.ts";
import { component } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";
import type { Words } from "../../../tables/world/words.ts";

const tabs: readonly (readonly [name: ShopTabName, picture: string, words: Words])[] = [
  ["star", "uiimage/item/star", ["星钻", "星鑽", "Stars"]],
  ["gift", "icon/emoji/wrapped-gift", ["礼包", "禮包", "Packs"]],
  ["groceries", "icon/emoji/basket", ["杂货", "雜貨", "Goods"]],
  ["timeLimit", "icon/emoji/alarm-clock", ["限时", "限時", "Limited"]],
  ["ad", "icon/emoji/television", ["广告", "廣告", "Ads"]],
  ["vip", "icon/emoji/crown", ["贵宾", "貴賓", "VIP"]],
];

prefab("uiprefab/ShopView", ShopView, (v) => {
  const toggles = tabs.map(([name, picture, words]) => {
    // The same mark is drawn as a part of the face and handed to marked, so it must be one object
    // and not two calls of barMark.
    const mark = barMark();
    const parts = [...barFace(picture, text(...words), 88, mark), v[`redNode_${name}`].badge({ right: 12, top: 12 })];
    return v[`${name}Toggle`].marked({ w: 104, h: TAB_BAR }, parts, mark);
  });
  // Six toggles of 104 take 624, and with the 96 of the exit button they fill the 720 of the bar
  // exactly. A seventh tab needs narrower toggles.
  const bar = row({ left: 96, h: TAB_BAR, gap: 0, live: true }, toggles);
  // Otherwise it would choose a tab itself, and load a page that nobody has asked for.
  bar.components.push(component("ToggleGroup", { allowSwitchOff: true }));
  const hosts = tabs.map(([name]) => v[`${name}ContentNode`]({ fill: true }));
  return screen({}, [
    box({ fill: true, ground: "wood", solid: true }),
    stretching(v.contents({ fill: true }, hosts)),
    box({ w: 720, h: TAB_BAR, bottom: 0, ground: "navigationBar", solid: true }, [
      v.exitBtn({ w: 96, h: TAB_BAR, left: 0 }, [piece("exit")]),
      bar,
    ]),
  ]);
});
