/*
 * Registers the stage display of the running battle, two skeleton effects and the words that
 * announce a boss. The display has a flash over the field, a title box with waves, time bar and
 * boss button, and a lower box for the boss warning and the victory sign. Much of it begins
 * hidden, and the view reveals what the moment needs. `timed` is exported because the story
 * battle's stripes use it as well.
 */
import { TollgateInfoView } from "../../../../src/battle/maps/hangUp/TollgateInfoWindow.ts";
import { viewOf } from "../../../../src/framework/mvc/viewOf.ts";
import { box, label, piece, prefab, row, screen, skeleton, sprite } from "../../../prefabs/vocabulary/index.ts";
import { asset, component, type Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

/** The middle of the room that the main screen leaves between the player's card and the activities. */
const MIDDLE = 24;
/** The battle is seen from here up, at most. */
const FIELD_BOTTOM = 290;

/** Tells a sprite what its "time" does. */
export function timed(picture: Part, timeEffect: "roll" | "flash", timeRate: number): Part {
  // Writes into the first component, which must be the sprite, and hands back the same part, so a
  // call can wrap a part in the middle of a tree.
  Object.assign(picture.components[0]!, { timeEffect, timeRate });
  return picture;
}

// Parts of the title box share their room. The boss button covers 48 to 140 from the top, the
// waves 48 to 88 and the time bar 88 to 108, so showing them together makes them overlap. The
// lower box starts at 190, while the title box reaches down to 246, and is drawn over it.
prefab("uiprefab/Tollgate/TollgateInfoView", TollgateInfoView, (v) =>
  screen({}, [
    timed(
      v.WaveLoseBackground("uiimage/tollgate/flash", { left: 0, right: 0, top: 0, bottom: FIELD_BOTTOM, hidden: true }),
      "flash",
      1 / 30,
    ),
    box({ name: "TollgateTitleBox", top: 56, w: 720, h: 190 }, [
      v.TollgateTitleNameLayout({ x: MIDDLE, top: 0, w: 228, h: 48, ground: "board" }, [
        v.TollgateTitleNameText.label("", { size: 26, w: 196, h: 36 }),
      ]),
      v.WaveGroup({ x: MIDDLE - 6, top: 48, w: 0, h: 40, scale: 0.72 }),
      barOf(
        v.TimeLimitProgress.time({
          x: MIDDLE + 10,
          top: 88,
          w: 190,
          h: 20,
          hidden: true,
          text: v.TimeLimitText.number("", { size: 16 }),
        }),
      ),
      v.TollgateCircleFlag.sprite("uiimage/tollgate/loop", { x: MIDDLE - 74, top: 68, w: 40, h: 40, hidden: true }),
      v.KillBossBtn({ x: MIDDLE, top: 48, w: 92, h: 92, hidden: true }, [
        v.KillBossEff({ w: 150, h: 150 }, [piece("rays", { fill: true })]),
        piece("functionRing", { y: 4, w: 68, h: 68 }),
        sprite("icon/emoji/angry-face-with-horns", { y: 6, w: 46, h: 46 }),
        label.label(text("挑战首领", "挑戰首領", "Boss!"), { bottom: 0, size: 20, color: "gold" }),
      ]),
    ]),
    box({ name: "LongBattleTopNode", top: 190, w: 720, h: 160 }, [
      v.BossComingBackground("uiimage/tollgate/band", { w: 1440, h: 132, hidden: true }, [
        timed(v.BossComingRoll("uiimage/tollgate/stripes", { w: 720, h: 132 }), "roll", 1 / 40),
      ]),
      v.VictoryBackground({ w: 720, h: 160, hidden: true }, [
        v.VictoryLight({ w: 460, h: 460 }, [piece("glow", { fill: 60 }), piece("rays", { fill: true })]),
        v.VictoryLogo({ w: 400, h: 160 }, [
          sprite("icon/emoji/crown", { y: 62, w: 76, h: 76 }),
          piece("titlePlate", { y: -6, w: 264 }),
          label.banner(text("胜利", "勝利", "Victory"), { y: 2, w: 150, h: 60, size: 44 }),
        ]),
      ]),
    ]),
  ]),
);

/** The boss sits on the end of its time bar. */
function barOf(bar: Part): Part {
  // Pushed last, so it is drawn over the bar. Of its 34 units, 22 hang out at the left and 12 lie
  // on the bar.
  bar.children.push(sprite("icon/emoji/angry-face-with-horns", { left: -22, w: 34, h: 34 }));
  return bar;
}

// One name serves as the prefab's path, the view's name and the skeleton's file, so a new entry
// needs a skeleton of the same name.
for (const name of ["fight_win_01", "eff_sceneCross"])
  prefab(`effect/${name}`, viewOf(name, {}), () => skeleton(`effect/skeleton/${name}`));

prefab("effect/c_eff_boss_comingtext", viewOf("c_eff_boss_comingtext", {}), () => {
  // Makes a new sprite at every call, since the row needs one at either end.
  const horns = () => sprite("icon/emoji/angry-face-with-horns", { w: 64, h: 64 });
  const words = box({ w: 420, h: 90 }, [
    row({ name: "Words", gap: 22 }, [horns(), label.banner("BOSS", { size: 64, outline: "#641A14" }), horns()]),
  ]);
  // Shared with the rush words of the story battle, so a change to the clip shows in both.
  words.components.push(component("Animation", { clips: [asset("effect/bossComing/animation")] }));
  return words;
});
