import type { PieceName } from "../../pictures/pieces.ts";
import { type ButtonColor, buttonInk, colors } from "../../theme/theme.ts";
import { type BoxOptions, box, piece, pieceSprite, row, sprite } from "./boxes.ts";
import { component, linkTo, type Part, type Place, part } from "./part.ts";
import { label, type Text, textPart } from "./texts.ts";

export interface ButtonOptions extends Place {
  /** In rows, in windows, or the one button of a screen. */
  size?: "small" | "huge";
  /** Path of a picture before the text. */
  icon?: string;
}

const kinds = {
  small: { suffix: "Small", height: 54, width: 124, font: 23 },
  normal: { suffix: "", height: 70, width: 230, font: 29 },
  huge: { suffix: "Huge", height: 100, width: 356, font: 48 },
} as const;

function colored(name: ButtonColor) {
  return (text: Text = "", options: ButtonOptions = {}): Part => {
    const { suffix, height, width, font } = kinds[options.size ?? "normal"];
    const ground = `button${name[0]!.toUpperCase()}${name.slice(1)}${suffix}` as PieceName;
    const { w = width, h = height, icon } = options;
    // The face's middle lies above the middle of the picture, which has a lip and a shadow below.
    const y = Math.round(h * 0.045);
    const iconSize = Math.round(h * 0.62);
    const shift = icon ? iconSize / 2 + 4 : 0;
    const children = [
      textPart(text, options.size === "huge" ? "banner" : "label", {
        size: font,
        outline: buttonInk[name],
        w: w - 28 - shift * 2,
        h: Math.round(font * 1.3),
        x: shift,
        y,
      }),
    ];
    if (icon) children.unshift(sprite(icon, { w: iconSize, h: iconSize, left: 24, y }));
    return pressed(part("Button", { ...options, w, h }, [pieceSprite(ground)], children));
  };
}

export const pressed = (target: Part): Part => {
  target.components.push(component("Button", { transition: "scale", target: linkTo(target) }));
  return target;
};

/** Whatever it holds becomes something to tap. */
const area = (options: BoxOptions = {}, children: Part[] = []): Part => pressed(box(options, children));

/** The red cross at the corner of a window. */
const close = (options: Place = {}): Part => pressed(piece("close", { right: -7, top: -11, ...options }));

/** The question mark that opens the rules. A finger gets more room than the picture takes. */
const help = (options: Place = {}): Part => area({ w: 56, h: 56, ...options }, [piece("help")]);

/** A tappable picture. */
const picture = (path: string, options: Place = {}): Part => pressed(sprite(path, options));

/** A round button of the main screen with its name on the lower edge. */
const round = (path: string, text: Text, options: Place = {}): Part =>
  pressed(
    box({ w: 68, h: 72, ...options }, [
      piece("functionRing", { top: 0 }),
      sprite(path, { w: 38, h: 38, top: 9 }),
      textPart(text, "label", { size: 18, bottom: 0 }),
    ]),
  );

/** A small piece of the theme as a button: plus, minus, arrows. */
const sign = (name: PieceName, options: Place = {}): Part => pressed(piece(name, options));

export const button = Object.assign(area, {
  gold: colored("gold"),
  green: colored("green"),
  red: colored("red"),
  grey: colored("grey"),
  wood: colored("wood"),
  close,
  help,
  picture,
  round,
  sign,
});

/**
 * The place of the button that offers an ad. It is a prefab of its own, and its window gives it its work:
 * `this.nested("adBtn", AdBtnController).onInitView(slot)`.
 */
export const adButton = (options: Place = {}): Part =>
  part("AdBtn#", options, [], [], { prefab: "uiprefab/AdBtn", natural: [230, 100] });

/** A tick box, with a text at its right when one is given. */
function tickBox(text: Text = "", options: Place & { checked?: boolean } = {}): Part {
  const tick = piece("tick", { x: 2, y: 4, name: "CheckMark" });
  const children = [piece("toggle", {}, [tick])];
  if (text !== "") children.push(textPart(text, "text", { align: "left" }));
  const checked = options.checked ?? false;
  if (!checked) tick.place.hidden = true;
  // As wide as its text is in the player's language.
  const box = row({ gap: 10, live: text !== "", ...options, h: 40 }, children);
  box.name = options.name ?? "Toggle";
  box.components.push(toggle(checked, tick));
  return box;
}

/** One of several answers, in a row of its own. */
function choice(text: Text, options: Place & { checked?: boolean } = {}): Part {
  const { w = 380, checked = false } = options;
  const tick = piece("tick", { x: 2, y: 4, name: "CheckMark", hidden: !checked });
  const children = [piece("toggle", { left: 22 }, [tick]), textPart(text, "heading", { left: 74, align: "left" })];
  return part("Toggle", { ...options, w, h: 72 }, [pieceSprite("row"), toggle(checked, tick)], children);
}

/** One of a row of tabs; the selected one rises over its neighbours and opens on the content below. */
function tab(text: Text, options: Place & { checked?: boolean } = {}): Part {
  const { w = 190, checked = false } = options;
  const selected = piece("tabSelected", { left: 0, right: 0, top: -6, bottom: 0, name: "CheckMark" }, [
    label.rowTitle(typeof text === "object" ? "" : text, { size: 25, color: colors.text, y: -2 }),
  ]);
  if (!checked) selected.place.hidden = true;
  const children = [piece("tab", { fill: true }), textPart(text, "label", { size: 22, color: "#F3DDB4" }), selected];
  return part("Toggle", { ...options, w, h: 52 }, [toggle(checked, selected)], children);
}

const toggle = (isChecked: boolean, checkMark: Part) =>
  component("Toggle", { isChecked, checkMark: linkTo(checkMark), transition: "none" });

/** Whatever it holds becomes a toggle; the mark is one of the children, and shows while it is on. */
const marked = (options: Place, children: Part[], mark: Part): Part =>
  part("Toggle", options, [toggle(false, mark)], children);

export const check = Object.assign(tickBox, { choice, tab, marked });

/** Tabs on their brass rail; one of them is selected. `live` ones close the gaps of those that are hidden. */
export function tabs(children: Part[], { live = false, ...options }: Place & { live?: boolean } = {}): Part {
  const group = box.row({ gap: 2, left: 8, right: 8, bottom: 7, h: 52, justify: "start", live }, children);
  group.components.push(component("ToggleGroup"));
  return box({ h: 60, ...options }, [piece("tabRail", { left: 0, right: 0, bottom: 0 }), group]);
}
