/*
 * Registers one slot of the skill bar and the bar that holds the slots, with its automatic switch
 * and its fold arrow. A slot is a pile of layers of equal size, of which the view shows those that
 * fit its state. Cooldown and casting share one kind of radial mask and differ in picture and
 * direction.
 */
import { BattleSkillBox } from "../../../../src/battle/view/skillBar/BattleSkillBox.ts";
import { BattleSkillItem } from "../../../../src/battle/view/skillBar/BattleSkillItem.ts";
import { box, label, piece, prefab, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component, linkTo, type Part } from "../../../prefabs/vocabulary/part.ts";
import { text } from "../../../tables/rows.ts";

const SLOT = { w: 74, h: 74 };
const picture = (name: string): string => `battle/skillBar/${name}`;

/** A wedge that begins at the top. What runs down to 0 clears clockwise; a `reverse` one fills that way. */
function wedge(name: string, path: string, reverse: boolean): Part {
  const mask = sprite(path, { ...SLOT, name: `ProgressBar@${name}`, hidden: true });
  // A radial fill counts its start in turns, counter-clockwise from the right, so 0.25 is the top.
  Object.assign(mask.components[0]!, { _type: "filled", fillType: "radial", fillStart: 0.25 });
  // The bar drives the sprite on its own node, hence the link to itself. It is pushed behind the
  // sprite, which keeps index 0.
  mask.components.push(component("ProgressBar", { barSprite: linkTo(mask), mode: "filled", reverse }));
  return mask;
}

// The masks lie over the icon and the flags, while the class rim and the red dot stay clear above
// them. The click area comes last and covers the whole slot.
prefab("uiprefab/BattleSkillItem", BattleSkillItem, (v) =>
  box(SLOT, [
    sprite(picture("empty"), SLOT),
    v.Ground("", SLOT),
    v.Bg2.sprite(picture("rim"), SLOT),
    v.Bg2_off.sprite(picture("locked"), SLOT),
    v.Icon("", { w: 46, h: 46 }),
    v.AddFlag.piece("plus", { w: 32, h: 32 }),
    v.LockFlag.sprite("uiimage/item/lock", { w: 36, h: 36 }),
    wedge("CdMask", "ui/cooldown", false),
    wedge("DoingMask", picture("casting"), true),
    v.Bg.sprite(picture("classRim"), SLOT),
    v.RedNode.badge({ right: 0, top: 0 }),
    v.ClickBtn(SLOT),
  ]),
);

prefab("uiprefab/BattleSkillBox", BattleSkillBox, (v) => {
  // Drawn over the "off" state. It spans -34 to 34, and the other knob, 32 wide at -17, spans -33
  // to -1, so it is covered completely.
  const on = box({ w: 68, h: 36, y: 14, name: "Checkmark" }, [
    piece("switchOn"),
    piece("knob", { x: 17 }, [sprite("ui/white", { w: 12, h: 12, tint: "#FAF1DA" })]),
    v.AutoSkillBtnEffect.sprite(picture("wheel"), { w: 21, h: 21, x: 17 }),
  ]);
  const auto = box({ w: 80, h: 80, right: 0, name: "Toggle@autoSkillToggle" }, [
    piece("switchOff", { y: 14 }),
    piece("knob", { w: 32, h: 32, x: -17, y: 14 }),
    on,
    label.label(text("自动", "自動", "Auto"), { y: -20 }),
  ]);
  // The toggle shows and hides just the `on` part. The "off" pieces stay put beneath it and appear
  // when it goes.
  auto.components.push(component("Toggle", { isChecked: true, checkMark: linkTo(on), transition: "none" }));
  // Trough, gap and toggle take 490 + 6 + 80 = 576, the width of the row before padding.
  return box({ w: 610, h: 84 }, [
    box({ fill: true, name: "content" }, [
      v.layoutH.row({ w: 576, h: 84, right: 0, gap: 6, padding: [8, 0, 0, 2], justify: "start", live: true }, [
        sprite(picture("trough"), { left: 0, w: 490, h: 84 }),
        auto,
      ]),
      v.FoldArrow({ left: -6, w: 44, h: 84 }, [
        v.Arrow_left.piece("arrowNext", { angle: 180 }),
        v.Arrow_right.piece("arrowNext", { hidden: true }),
        v.FoldRedPoint.badge({ right: -2, top: 12 }),
      ]),
    ]),
  ]);
});
