// The debug menu looks like the tool that it is: flat, dark and small.
import "../../../../src/debug/testers/index.ts";
import { loginComponents } from "../../../prefabs/boot/login.ts";
import { exportNode } from "../../../prefabs/vocabulary/exportNode.ts";
import { box, label, piece, sprite } from "../../../prefabs/vocabulary/index.ts";
import { asset, component, linkTo, type Part, type Place } from "../../../prefabs/vocabulary/part.ts";
import { plainPrefab } from "../../../prefabs/vocabulary/prefab.ts";
import { WHITE } from "../assets.ts";

/**
 * The size of a menu row. The widths inside the items below are reckoned from its 200.
 */
const ROW = { w: 200, h: 30 };
const BLUE = "#0082B4";
const INK = { size: 12, color: "#EEEEEE" };

/**
 * One white picture serves for all plain areas, since a tint on white gives the tint itself. It is
 * written after the place and so wins over a tint in there.
 */
const flat = (tint: string, place: Place, children: Part[] = []): Part => sprite(WHITE, { ...place, tint }, children);

/**
 * Changes the part and returns the same object, so calls can be nested and links to the part stay
 * valid.
 */
function having(part: Part, type: string, fields: Record<string, unknown> = {}): Part {
  part.components.push(component(type, fields));
  return part;
}

/** It keeps its distance from the edges that it names, since the menu resizes its rows. */
function held(part: Part): Part {
  const { left, right, top, bottom } = part.place;
  // Compares with undefined, because a distance of 0 is a real edge and must be kept.
  const edges = Object.entries({ left, right, top, bottom }).filter(([, distance]) => distance !== undefined);
  return having(part, "Widget", { ...Object.fromEntries(edges), alignMode: "always" });
}

/**
 * Registers the part under its name and returns a reference to it, so that a prefab can be named
 * as a field of another. The root is copied to carry the name; the part passed in keeps its own.
 */
function enter(name: string, root: Part) {
  plainPrefab(`uiprefab/debug/${name}`, exportNode({ ...root, name }));
  return asset(`uiprefab/debug/${name}`);
}

// Items

function item(
  kind: string,
  namePlace: Place,
  more: Part[] = [],
  fields: Record<string, unknown> = {},
  size = ROW,
): Part {
  // Ends 1 above the bottom, which leaves a thin line between stacked rows.
  const ground = held(flat("#282828", { left: 0, right: 0, top: 0, bottom: 1 }));
  const side = held(flat(BLUE, { left: 0, w: 3, top: 0, bottom: 1 }));
  // The caller's place comes last, so it can replace the left edge and the height or add a top
  // edge.
  const name = held(label.night("", { ...INK, left: 8, h: 16, ...namePlace }));
  const links = {
    BgSprite: linkTo(ground, "Sprite"),
    SideSprite: linkTo(side, "Sprite"),
    NameLable: linkTo(name, "Label"),
  };
  // The fields come after the links and would win where both use a key. The extra parts come last
  // and are drawn over the name.
  return having(box({ ...size, solid: true }, [ground, side, name, ...more]), kind, { ...links, ...fields });
}

function editBox(w: number): Part {
  const text = label.night("", { ...INK, w: w - 4, h: 16, name: "Text" });
  // Reaches for the first component, so it relies on the label part having its Label there.
  Object.assign(text.components[0]!, { overflow: "clamp" });
  const ground = flat("#4A4A4A", { right: 4, w, h: 22, name: "editbox" }, [text]);
  return held(having(ground, "EditBox", { textLabel: linkTo(text, "Label") }));
}

/**
 * From the right: 4 free, the edit box of 36, 8 free, then the track of 68, which begins at 84.
 * The name ends at 78, so widening one part means narrowing another.
 */
function sliderItem(): Part {
  const handle = flat("#FFD27A", { w: 10, h: 20, name: "Handle" });
  const track = box({ right: 48, w: 68, h: 30, name: "slider" }, [flat(BLUE, { w: 68, h: 4 }), handle]);
  const slider = held(having(track, "Slider", { handle: linkTo(handle) }));
  const editbox = editBox(36);
  return item("eSlider", { w: 70 }, [slider, editbox], {
    slider: linkTo(slider, "Slider"),
    editbox: linkTo(editbox, "EditBox"),
  });
}

/**
 * The toggle fills the row instead of just the small square. The square begins at 174 and the name
 * ends at 168.
 */
function toggleItem(): Part {
  const mark = flat("#7BE05A", { w: 12, h: 12 });
  const toggle = box({ fill: true, name: "toggle" }, [held(flat("#4A4A4A", { right: 8, w: 18, h: 18 }, [mark]))]);
  having(held(toggle), "Toggle", { checkMark: linkTo(mark), transition: "none" });
  return item("eToggle", { w: 160 }, [toggle], { toggle: linkTo(toggle, "Toggle") });
}

/**
 * The box begins at 96 and the name ends at 92.
 */
function editItem(): Part {
  const editbox = editBox(100);
  return item("eEdit", { w: 84 }, [editbox], { editbox: linkTo(editbox, "EditBox") });
}

/**
 * The name moves to the top edge and the text takes the height less 17: 33 for the list, 13 for
 * the graph.
 */
function readOut(kind: string, h: number): Part {
  const text = held(label.night("", { left: 8, bottom: 2, w: 188, h: h - 17, wrap: true, size: 10, color: "#9FDCFF" }));
  return item(kind, { top: 0, w: 188 }, [text], { textLabel: linkTo(text, "Label") }, { ...ROW, h });
}

/**
 * The keys are the fields under which a group receives these prefabs, as the whole object is
 * spread into its component.
 */
const items = {
  menuItem: enter("EasyItem", item("eItem", { w: 188 })),
  sliderItem: enter("EasySlider", sliderItem()),
  toggleItem: enter("EasyToggle", toggleItem()),
  editItem: enter("EasyEdit", editItem()),
  listItem: enter("EasyList", readOut("eList", 50)),
  graphItem: enter("EasyGraph", readOut("eGraph", 30)),
};

// Groups and the menu

const stacked = (part: Part, top = 0): Part => having(part, "Layout", { _type: "vertical", padding: [0, top, 0, 0] });

/**
 * The title is the first child of a vertical layout, so what is added later lines up beneath it.
 * The outer group gets its inner one through the fields.
 */
function group(tint: string, fields: Record<string, unknown> = {}): Part {
  const arrow = held(piece("arrowNext", { left: 8, w: 10, h: 14, angle: -90 }));
  const name = held(label.night("", { ...INK, left: 26, w: 90, h: 18, size: 13 }));
  const title = box({ ...ROW, name: "tittle" }, [
    held(flat(tint, { left: 0, right: 0, top: 0, bottom: 1 })),
    arrow,
    name,
  ]);
  const links = { arrow: linkTo(arrow), tittle: linkTo(title), nameLabel: linkTo(name, "Label") };
  return having(stacked(flat("#000000", ROW, [title])), "eGroup", { ...links, ...items, ...fields });
}

/**
 * The inner group is registered first, as its reference is an argument of the outer one. It has no
 * groupItem itself, so groups nest one level deep.
 */
const GroupPrefab = enter("EasyGroup", group("#0B5876", { groupItem: enter("EasyInnerGroup", group("#1C3C4A")) }));

// Its position is the middle of the first title, by which a finger drags it.
const menu = having(stacked(box({ ...ROW, name: "menu", scale: 1.5 }), -ROW.h / 2), "eMenu", { GroupPrefab });
// Anchored at its top, the menu grows downwards. The padding of −15 lifts the first title by half
// its height of 30, which puts the title's middle on the anchor.
menu.anchor = [0.5, 1];
const root = having(box({ w: 0, h: 0 }, [menu]), "CommonDebug", { menu: linkTo(menu, "eMenu") });

// Loading this module is what adds the menu to the login components.
loginComponents.push(component("refEaseMenu", { easyMenuPrefab: enter("EasyDebug", root) }));
