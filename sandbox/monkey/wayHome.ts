import { BMapMgr } from "../../src/battle/world/BMapMgr.ts";
import { MapEnum } from "../../src/battle/world/mapKinds.ts";
import { middleOf } from "../../src/engine/testing.ts";
import { MySlider } from "../../src/framework/widgets/MySlider.ts";
import { NetNode } from "../../src/net/connection/NetNode.ts";
import { raise } from "../testkit/framework.ts";
import { blocker, closes, targets } from "../tour/randomTaps.ts";
import { nameOf, nodeNamed, openWindows, spotOf, windowOf } from "../tour/screen.ts";
import type { Visitor } from "../tour/Visitor.ts";

/** What the main screen is made of. */
const HOME = /^(?:MainView|NavigationView|BattleCanvesView|TollgateInfoView|GuideView)$/;
/** Half a second follows each, so that a fight which can't be left has the time to end. */
const MOST_TAPS = 300;
/** A player who wants to go back declines what he is asked; only leaving a fight has to be confirmed. */
const LEAVES = /(?:cancel|exit|quit|leave|skip|giveUp)\w*$/i;

const isTab = (name: string): boolean => name.startsWith("NavigationView/");

function isHome(): boolean {
  if (!NetNode.IS_LOGIN || !BMapMgr.instance.IsMap(MapEnum.HANGUP)) return false;
  const menu = nodeNamed("MainView/featureBtn");
  return openWindows().every(({ name }) => HOME.test(name)) && menu !== undefined && spotOf(menu) !== undefined;
}

/** Looks for the main screen as a player would: by what closes first, then by all else, the top window's first. */
export async function goHome(visitor: Visitor, taps: string[], isPlaying: () => boolean): Promise<string[]> {
  const tried = new Map<string, number>();
  for (let left = MOST_TAPS; left > 0; left--) {
    if (!isPlaying() || isHome()) return [];
    const windows = openWindows();
    const ranked = targets().map((node) => {
      const name = nameOf(node);
      const depth = windows.length - windows.indexOf(windowOf(node)!);
      const key = `${name} ${node.parent?.siblingIndex} ${node.siblingIndex}`;
      const guess = closes(name) || LEAVES.test(name) ? 0 : isTab(name) ? 1 : HOME.test(name.split("/")[0]!) ? 4 : 2;
      return { node, name, key, rank: (tried.get(key) ?? 0) + guess + depth / 100 };
    });
    const next = ranked.sort((a, b) => a.rank - b.rank).find(({ node }) => spotOf(node));
    if (next) {
      raise(tried, next.key);
      taps.push(`(${next.name})`);
      // The power-saving screen is left by a slider.
      const handle = next.node.getComponent(MySlider)?.handle;
      if (handle) await visitor.dragFrom(middleOf(handle), next.node.transform!.width, 0);
      else await visitor.tapAt(spotOf(next.node)!);
      // A page is left by its own tab, and the first tap may only have turned to that page.
      const again = isTab(next.name) && !isHome() && spotOf(next.node);
      if (again) {
        await visitor.wait(0.3);
        await visitor.tapAt(again);
      }
    }
    if (!isHome()) await visitor.wait(tried.size > 3 || !next ? 0.5 : 0.2);
  }
  const open = openWindows().map(({ name }) => name);
  const state = `${NetNode.IS_LOGIN ? "connected" : "not connected"}, on map ${BMapMgr.instance.CurMap}`;
  return [
    `A dead end (${state}): no taps lead to the main screen from ${open.join(", ")}; in the middle lies ${blocker()}`,
  ];
}
