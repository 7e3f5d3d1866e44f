import { type summonButtonFields, summonButtons } from "../../../../src/features/summon/cards/SummonButtons.ts";
import { box, row } from "../../../prefabs/vocabulary/index.ts";
import { asset, component, type Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { type ButtonColor, buttonInk } from "../../../theme/theme.ts";

export const BUTTON = { w: 196, h: 94 } as const;
export const COIN = { w: 30, h: 30 } as const;

function playing(clip: string, part: Part): Part {
  part.components.push(component("Animation", { defaultClip: asset(clip), playOnLoad: true }));
  return part;
}
export const turning = (part: Part): Part => playing("common/anim/rays_turn", part);
export const floating = (parts: Part[]): Part => playing("summon/anim/float", box({ w: 0, h: 0 }, parts));

/** The place of a button's text, above its price. */
export const upperLine = (colour: ButtonColor) => ({ size: 23, y: 22, w: 172, h: 30, outline: buttonInk[colour] });

/** Gives a button a dark capsule on its lower half. */
export function priced(button: Part, price: Part[]): Part {
  button.children.push(box({ w: 168, h: 32, y: -13, ground: "capsule" }, [row({ gap: 8, live: true }, price)]));
  return button;
}

export const threeButtons = (v: Builders<typeof summonButtonFields>): Part[] =>
  summonButtons.map(({ button, tickets, diamonds }, index) => {
    const colour = index === 0 ? "green" : "gold";
    return priced(v[`${button}Btn`][colour](v[`${button}Label`].label("", upperLine(colour)), BUTTON), [
      v[`${tickets}Node`].row({ gap: 2 }, [v[`${tickets}Sprite`]("", COIN), v[`${tickets}Label`].number("")]),
      v[`${diamonds}Node`].row({ gap: 2 }, [
        v[`${diamonds}Sprite`]("icon/diamond", COIN),
        v[`${diamonds}Label`].number(""),
      ]),
    ]);
  });
