/*
 * Builds the parts that show or take a value: bars, sliders, switches, text fields, figures, slots
 * and amounts. Where a component works on children, those are made first, then the component gets
 * links to them, and both go into one part. The links hold the parts themselves until exportNode
 * turns them into paths, so a linked child must also be among the children. Sizes that a control
 * settles itself are written after the caller's options and win over them.
 */
import { MySwitchDirection } from "../../../src/framework/widgets/MySwitch.ts";
import type { PieceName } from "../../pictures/pieces.ts";
import { colors } from "../../theme/theme.ts";
import { box, piece, pieceSprite, sprite } from "./boxes.ts";
import { asset, component, linkTo, type Part, type Place, part } from "./part.ts";
import { label } from "./texts.ts";

export interface BarOptions extends Place {
  /** 0 to 1. */
  progress?: number;
  text?: string | Part;
}

/** Heights of the tracks: over a monster, in a row, on a card. */
const tracks = { barSmall: 10, bar: 20, barLarge: 26 } as const;

/**
 * The name of the fill is put together from this word and the size of the track, and the cast
 * hides a wrong one from the compiler. A new colour therefore needs its piece in all three sizes.
 */
function colored(fill: string) {
  return (options: BarOptions = {}): Part => {
    const { w = 200, h = 20, progress = 0.5, text } = options;
    // The height asked for just picks a track, and the bar then takes that track's height: 10
    // gives barSmall, 22 gives bar at 20, and 24 already gives barLarge at 26.
    const track: keyof typeof tracks = h < 16 ? "barSmall" : h < 24 ? "bar" : "barLarge";
    const size = { barSmall: "Small", bar: "", barLarge: "Large" }[track];
    // Leaves 2 free on each side inside the track. With w 200 and progress 0.5 the fill is 196 *
    // 0.5 = 98 wide, and 16 high in a track of 20. The same w - 4 is the totalLength below; change
    // both together.
    const filled = piece(`fill${fill}${size}` as PieceName, { left: 2, h: tracks[track] - 4, w: (w - 4) * progress });
    filled.name = "Fill";
    // Anchored at its left end, so that a change of width moves the right end alone.
    filled.anchor = [0, 0.5];
    // A string becomes a number label of at least 15: size 15 on tracks of 10 and 20, and 20 on
    // one of 26. A ready part is taken as it is.
    const caption = typeof text === "string" ? label.number(text, { size: Math.max(15, tracks[track] - 6) }) : text;
    const progressBar = component("ProgressBar", {
      barSprite: linkTo(filled),
      mode: "horizontal",
      totalLength: w - 4,
      progress,
    });
    const children = caption ? [filled, caption] : [filled];
    return part("ProgressBar", { ...options, w, h: tracks[track] }, [pieceSprite(track), progressBar], children);
  };
}

export const bar = {
  hp: colored("Hp"),
  experience: colored("Experience"),
  time: colored("Time"),
  blue: colored("Blue"),
};

/** Its handle is dragged, and the bar follows. Buttons beside it are the window's, since they have work of their own. */
export function slider(options: Place & { progress?: number } = {}): Part {
  // With w 220 and progress 0.25 the fill is 54 wide and ends 56 from the left, while the knob
  // sits at x -55 from the middle, which is 55 from the left. The knob's middle thus runs from
  // edge to edge, the fill inside a margin of 2.
  const { w = 220, progress = 0 } = options;
  const filled = piece("sliderFill", { left: 2, w: (w - 4) * progress, h: 12, name: "Fill" });
  filled.anchor = [0, 0.5];
  const handle = piece("knob", { x: (progress - 0.5) * w, name: "Handle" });
  const fields = { progress, handle: linkTo(handle), barSprite: linkTo(filled, "Sprite"), length: w - 4 };
  const track = piece("sliderTrack", { left: 0, right: 0 });
  return part("Slider", { ...options, w, h: 40 }, [component("MySlider", fields)], [track, filled, handle]);
}

/** A switch whose knob slides between its ends. */
export function slideSwitch(options: Place & { open?: boolean } = {}): Part {
  const { open = false } = options;
  // Both pictures are in the tree and one of them starts hidden. The same open decides the knob's
  // side and isOpen, so that the first look agrees with the component.
  const on = piece("switchOn", { name: "On", hidden: !open });
  const off = piece("switchOff", { name: "Off", hidden: open });
  const knob = piece("knob", { x: open ? 17 : -17, name: "Knob" });
  const fields = {
    handler: linkTo(knob),
    openDirect: MySwitchDirection.LEFT,
    _time: 0.12,
    isOpen: open,
    showSwitchState: true,
    activeNode: linkTo(on),
    positiveNode: linkTo(off),
  };
  // The size is fixed, because the knob's offset of 17 counts on it: its middle lies at 17 or 51
  // of the 68.
  return part("Switch", { ...options, w: 68, h: 36 }, [component("MySwitch", fields)], [off, on, knob]);
}

export interface InputOptions extends Place {
  /** As it stands, or the id of a text. */
  placeholder?: string | number;
  string?: string;
  maxLength?: number;
  mode?: "text" | "number" | "password" | "multiline";
  /** In the face of running text, where blanks matter: the bold face's are hardly seen. */
  plain?: boolean;
}

export function input(options: InputOptions = {}): Part {
  const { w = 300, h = 54, placeholder = "", string = "", maxLength = 0, mode = "text" } = options;
  // Text and hint share this place, so that typed text starts where the hint stood. In a field of
  // 300 by 54 it measures 268 by 42.
  const inner = { left: 16, right: 16, w: w - 32, h: h - 12, align: "left" } as const;
  const text = label[options.plain ? "text" : "strong"](string, { ...inner, name: "Text", color: colors.strong });
  const hint = label.text(placeholder, { ...inner, color: colors.faint });
  // A placeholder given as an id keeps the name that label.text gave its part, and its number
  // isn't passed to the EditBox below.
  if (typeof placeholder === "string") hint.name = "Placeholder";
  // Changes the first component of each part in place, so the label must stay first in both.
  for (const { components } of [text, hint]) Object.assign(components[0]!, { overflow: "clamp" });
  const edit = component("EditBox", {
    string,
    ...(typeof placeholder === "string" && { placeholder }),
    inputMode: mode,
    ...(maxLength > 0 && { maxLength }),
    textLabel: linkTo(text, "Label"),
    placeholderLabel: linkTo(hint, "Label"),
  });
  return part("EditBox", { ...options, w, h }, [pieceSprite("editBox"), edit], [hint, text]);
}

export interface SkeletonOptions extends Place {
  animation?: string;
  skin?: string;
  loop?: boolean;
}

/** The node is a point on which the figure stands. */
export function skeleton(path = "", options: SkeletonOptions = {}): Part {
  const { animation = "", skin, loop = true } = options;
  // A skin or path that isn't given leaves its field out altogether, while the animation's name is
  // written even when empty.
  const fields = { defaultAnimation: animation, ...(skin && { defaultSkin: skin }), loop };
  return part(
    "Skeleton",
    options,
    [component("Skeleton", { ...fields, ...(path && { skeletonData: asset(path) }) })],
    [],
    {
      natural: [0, 0],
    },
  );
}

export interface SlotOptions extends Place {
  /** 1 to 9. */
  quality?: number;
  count?: string;
  level?: string;
}

/** A thing in the frame of its quality. */
export function slot(picture: string, options: SlotOptions = {}): Part {
  const { w = 96, quality = 1, count = "", level = "" } = options;
  const size = w < 60 ? 15 : w < 90 ? 18 : 20;
  const children = [sprite(picture, { w: w * 0.64, h: w * 0.64, y: 3, name: "Icon" })];
  // Tests the text, not a number: an empty count adds no label, but "0" would show.
  if (count) children.push(label.number(count, { size, right: w * 0.08, bottom: w * 0.04, name: "Count" }));
  if (level) children.push(label.number(level, { size, bottom: w * 0.05, name: "Level" }));
  // Takes just the components of the sprite, so the frame is drawn by the slot's own node and adds
  // no child.
  const ground = sprite(`uiatlas/atlas_common/icon_border_${quality}`).components;
  return part("Slot", { ...options, w, h: w }, ground, children);
}

/** An amount of something with its picture, on the dark capsule of the upper edge. */
export function amount(icon: string, text: string | Part = "", options: Place = {}): Part {
  // A ready part goes in as a copy with x set to 8, which leaves the caller's part unchanged.
  // Links find parts by identity, so one made to the original wouldn't find the copy.
  const number = typeof text === "string" ? label.number(text, { align: "left" }) : text;
  return box({ w: 116, h: 32, ground: "capsule", ...options }, [
    sprite(icon, { w: 34, h: 34, left: -6 }),
    { ...number, place: { ...number.place, x: 8 } },
  ]);
}
