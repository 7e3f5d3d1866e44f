import { DamageHudEnum } from "../../../../src/battle/view/battleView.ts";
import { damageStyles, HudPrefab } from "../../../../src/battle/view/hud/BattleHudManager.ts";
import { HpBarView } from "../../../../src/battle/view/hud/HpBarComp.ts";
import { SKILL_MASK_PREFAB } from "../../../../src/battle/view/hud/SkillMaskMgr.ts";
import { ink } from "../../../pictures/palette.ts";
import { exportNode } from "../../../prefabs/vocabulary/exportNode.ts";
import { box, label, piece, plainPrefab, prefab, row, sprite } from "../../../prefabs/vocabulary/index.ts";
import { color, component, linkTo, type Part, type Place } from "../../../prefabs/vocabulary/part.ts";

const plain = (path: string, root: Part): void =>
  plainPrefab(path, { ...exportNode(root), name: path.slice(path.lastIndexOf("/") + 1) });

// Bars

/** A picture that grows from its left end, and keeps its round ends at any length. */
function growing(path: string, w: number, h: number, radius: number): Part {
  const fill = sprite(path, { left: 0, w, h, name: "Fill" });
  Object.assign(fill.components[0]!, { _type: "sliced", slice: [radius, radius - 1, radius, radius - 1] });
  fill.anchor = [0, 0.5];
  return fill;
}

function gauge(name: string, fill: Part, place: Place, children = [fill]): Part {
  const { w, h } = fill.place;
  const part = box({ w, h, ...place, name: `ProgressBar@${name}` }, children);
  part.components.push(component("ProgressBar", { barSprite: linkTo(fill), totalLength: w, progress: 1 }));
  return part;
}

function hpBar(path: string, w: number, isBoss = false): void {
  const [length, h] = [w - 4, isBoss ? 12 : 6];
  // A boss wears a crown.
  const y = isBoss ? 42 : 0;
  prefab(path, HpBarView, (v) => {
    const fill = growing(isBoss ? "ui/fillTime" : "uiatlas/atlas_battle/hp_progress_red", length, h, isBoss ? 6 : 3);
    return box({ w, h: h + 4 }, [
      gauge("MainProgressBar", fill, { y }, [
        piece(isBoss ? "bar" : "barSmall", { w, h: h + 4 }),
        gauge("SubHpProgressBar", growing("battle/hud/trail", length, h, 3), {}),
        fill,
        gauge("ShieldProgress", growing("battle/hud/shield", w, 8, 4), { y: h / 2 + 4, hidden: true }),
      ]),
      ...(isBoss ? [sprite("icon/emoji/angry-face-with-horns", { w: 34, h: 34, left: -22, y })] : []),
      v.arrow.sprite("battle/hud/ownArrow", { w: 28, h: 22, y: 26, hidden: true }),
    ]);
  });
}

hpBar(HudPrefab.bar, 60);
hpBar(HudPrefab.bossBar, 130, true);
hpBar(HudPrefab.selfHidingBar, 48);

// Numbers. They are seen at about half their size, so their outlines are twice as thick as usual.

const numbers = [
  [DamageHudEnum.Default, "#FFFFFF", ink, 6],
  [DamageHudEnum.Crit, "#FFD75A", "#7A2A0C", 8],
  [DamageHudEnum.Green, "#9FE35E", "#1F3A10", 6],
  [DamageHudEnum.Text, "#8CEBFF", "#173F70", 6],
  [DamageHudEnum.Partner, "#E7C6FF", "#3E1E6B", 6],
] as const;

for (const [style, fill, outline, width] of numbers) {
  const { prefab: path, fontSize } = damageStyles[style];
  const text = label.number("", { size: fontSize, color: fill, outline: "" });
  text.components.push(component("LabelOutline", { color: color(outline), width }), component("UIOpacity"));
  // It begins where the HP bar is, which is drawn over it. A hero's bar is higher still, and his damage looks like a critical hit.
  plain(path, { ...text, anchor: [0.5, style === DamageHudEnum.Crit ? -0.7 : -0.15] });
}

// The rest

plain(HudPrefab.shadow, sprite("battle/hud/shadow", { w: 76, h: 20 }));
plain(HudPrefab.circle, sprite("battle/hud/bossCircle", { w: 190, h: 58 }));

const speech = row({ h: 40, y: 30, padding: [14, 0, 14, 0] }, [label.strong("", { size: 18, color: "strong" })]);
speech.components.unshift(...growing("battle/hud/speech", 60, 40, 16).components);
plain(HudPrefab.bubble, box({ w: 0, h: 0 }, [speech, sprite("battle/hud/speechTail", { w: 22, h: 15, x: 4, y: 5 })]));

// The camera may travel for a second before the veil is brought after it.
plain(SKILL_MASK_PREFAB, sprite("ui/white", { w: 4000, h: 2400, tint: "#0D0A1C", opacity: 0 }));
