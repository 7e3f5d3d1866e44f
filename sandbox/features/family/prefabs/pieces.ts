/*
 * Holds the measures, words and parts that the family's prefabs have in common. The functions
 * return parts for a caller to put among its own children; those that take `v` place the caller's
 * own nodes, so the view class must have the fields named in their parameter's type. Only
 * withJoystick changes a part it is given.
 */
import type { memberFields, standingFields } from "../../../../src/features/family/standing.ts";
import { AvatarFramePrefab } from "../../../prefabs/common/avatarFrame.ts";
import { goalBanner, ON_THE_GROUND } from "../../../prefabs/common/goals.ts";
import { box, label, scroll, sprite } from "../../../prefabs/vocabulary/index.ts";
import { component, linkTo, type Part } from "../../../prefabs/vocabulary/part.ts";
import type { Builders } from "../../../prefabs/vocabulary/prefab.ts";
import { text } from "../../../tables/rows.ts";

/**
 * A row leaves 14 free on either side within INNER, and INNER leaves 24 on either side within a
 * panel of 672.
 */
export const ROW = 596;
export const INNER = 624;
export const small = { size: "small" } as const;
export const Words = {
  level: text("等级", "等級", "Level"),
  members: text("成员", "成員", "Members"),
  weekActive: text("本周活跃", "本週活躍", "This week"),
} as const;

/** Makes an area the joystick's: its base jumps to wherever that is touched. */
export function withJoystick(area: Part): Part {
  // Knob and base are made before the component, since it links to both.
  const knob = sprite("uiatlas/atlas_family/stickKnob", { w: 80, h: 80 });
  const base = sprite("uiatlas/atlas_family/stickBase", { w: 180, h: 180, y: -400, hidden: true }, [knob]);
  // The area itself is changed and returned, so call this once for an area: a second call would
  // add another base.
  area.children.push(base);
  // An earlier Rocker is dropped, so that one remains and points to the nodes made here.
  area.components = [
    ...area.components.filter(({ type }) => type !== "Rocker"),
    component("Rocker", { rockerBg: linkTo(base), rocker: linkTo(knob) }),
  ];
  return area;
}

/**
 * A function, so that each use gets a part of its own.
 */
export const heroMarker = (): Part => sprite("uiatlas/atlas_family/marker", { w: 64, h: 56 });

/** The inside of the hall, with a hook in its middle. */
export const room = (parts: Part[]): Part =>
  box({ w: INNER, h: 280 }, [sprite("uiimage/family/room", { fill: true }), ...parts]);
export const ON_THE_HOOK = { w: 100, h: 100, y: 24, scale: 1.8 } as const;

/** One of the family's houses, and what is said at its door. */
export const doorstep = (house: "hall" | "store", emoji: string, slogan: number): Part =>
  goalBanner("scene/meadow", [`uiimage/family/family_${house}`, `icon/emoji/${emoji}`], slogan, ON_THE_GROUND);

/** Name, level, size and experience, in a box of 150 from `left` on. */
export const standing = (v: Builders<typeof standingFields>, left: number): Part[] => [
  v.familyName.heading("", { left, top: 10, w: 280, h: 40, size: 30, align: "left" }),
  label.caption(Words.level, { left, top: 62, w: 56, h: 28, size: 19 }),
  v.familyLevel.strong("", { left: left + 60, top: 62, w: 80, h: 28, align: "left" }),
  label.caption(Words.members, { left: left + 160, top: 62, w: 90, h: 28, size: 19, align: "right" }),
  v.familyNum.strong("", { left: left + 260, top: 62, w: 90, h: 28, align: "left" }),
  v.levelExpBar.experience({
    left,
    top: 104,
    w: INNER - left - 24,
    h: 26,
    text: v.levelExpLabel.number("", { size: 19 }),
  }),
];

export const notice = (v: Builders<typeof standingFields>, h: number): Part =>
  scroll({ w: INNER, h, ground: "inset", padding: [20, 16, 20, 16] }, [
    v.Notify.text("", { w: 570, wrap: true, align: "left", size: 21 }),
  ]);

/**
 * `left` moves only the week's column, 110 wide. The name ends at 298, so `left` shouldn't be
 * smaller, and whatever is in `more` has to keep clear of the column.
 */
export const memberRow = (v: Builders<typeof memberFields>, more: Part[] = [], left = 304): Part =>
  box({ w: ROW, h: 104, ground: "row" }, [
    v.avatarFrame.nested(AvatarFramePrefab, { left: 12 }),
    v.playerName.rowTitle("", { left: 108, top: 18, w: 190, h: 30 }),
    v.playerPosition.text("", { left: 108, top: 56, w: 190, h: 28, color: "good" }),
    label.caption(Words.weekActive, { left, top: 20, w: 110, h: 26, align: "center" }),
    v.weakValue.strong("", { left, top: 52, w: 110, h: 32, size: 24, align: "center" }),
    ...more,
  ]);
