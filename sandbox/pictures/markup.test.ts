/*
 * Checks the steps that work on finished markup, with small drawings whose results can be told by
 * hand. One table is for the outline that silhouette lays round a drawing, two are for inSight,
 * which first cuts a drawing to a box and then gathers shapes of one paint into common paths. The
 * last test reads real icons from the installed set and compares their markup for two sizes.
 */
import { expect, test } from "vitest";
import { fluentIcon } from "./iconSets.ts";
import { inSight } from "./inSight.ts";
import { silhouette } from "./silhouette.ts";
import { circle, clipped, moved, path, rect } from "./svg.ts";

const square = "M0 0H10V10H0Z";
/**
 * In hex, since inSight gathers only shapes whose colours are written so; a named colour would
 * keep each apart.
 */
const [RED, BLUE] = ["#FF0000", "#0000FF"];
const box = { x: 0, y: 0, width: 100, height: 100 };

// An outline of 3 needs a stroke of 6, half of it on either side. A line of 4 adds its own width,
// which makes 10, and a drawing enlarged by 2 needs only 3.
test.each([
  ["a line grows with its own width", '<path d="M0 0H9" fill="none" stroke="red" stroke-width="4"/>', 'width="10"'],
  ["what is enlarged gets the same margin", moved(5, 5, path(square, "red"), 2), 'width="3"'],
  ["inherited colours count", '<g fill="none"><path d="M0 0H9"/></g>', undefined],
  ["a shape that is named counts", `<defs><path id="a" d="${square}"/></defs><use href="#a" fill="red"/>`, 'width="6"'],
  ["a shape that is painted twice is there once", path(square, "red") + path(square, "url(#shade)"), 'width="6"'],
  [
    "a shine stays within its shape",
    path(square, "red") + clipped("c", square, rect(0, 0, 99, 9, 0, "red")),
    'width="6"',
  ],
  ["what lies within another shape is left out", path(square, RED) + circle(5, 5, 2, BLUE), 'width="6"'],
])("an outline: %s", (_, body, width) => {
  const widths = silhouette(body, 3, "#000000").match(/width="\d+"(?=\/>)/g);
  // The whole list is compared, so a second outline, for a hidden or repeated shape, fails too.
  expect(widths ?? []).toEqual(width ? [width] : []);
});

test.each([
  ["what lies beside it", moved(300, 50, path(square, RED)), ""],
  ["with its clips", moved(300, 50, clipped("c", square, rect(0, 0, 9, 9, 0, RED))), ""],
  ["wherever it was moved", `<g transform="translate(300 50) rotate(180)">${path(square, RED)}</g>`, ""],
])("a cut of a drawing leaves out %s", (_, body, left) => {
  // Nothing at all may be left, neither an empty group nor a clip that no shape uses any more.
  expect(inSight(body, box)).toBe(left);
});

test.each([
  ["things of one colour", moved(5, 5, path("M0 0H1V1z", RED), 2) + circle(50, 50, 5, RED), ["M5 5l2 0l0 2zM45 50a"]],
  ["and not those of others", path(square, RED) + moved(50, 50, path(square, BLUE)), ["M0 0l10", "M50 50l10"]],
  [
    "though others came between",
    path(square, RED) + path(square, BLUE) + moved(50, 50, path(square, RED)),
    ["M0 0l10 0l0 10l-10 0zM50 50l10", "M0 0l10"],
  ],
  [
    "unless they lie on these",
    path(square, RED) + path("M0 0H60V60H0Z", BLUE) + moved(50, 50, path(square, RED)),
    ["M0 0l10", "M0 0l60", "M50 50l10"],
  ],
  [
    "mirrored arcs turn the other way",
    `<g transform="scale(-1 1) translate(-50 0)">${path("M0 0A5 5 0 0 1 10 0z", RED)}</g>`,
    ["M50 0a5 5 0 0 0-10 0z"],
  ],
  [
    "smooth curves go on from those of their kind, and outlines from the start of a closed one",
    path("M0 0q5 5 10 0t10 0s5 5 10 0zl0 9", RED),
    ["M0 0q5 5 10 0q5-5 10 0c0 0 5 5 10 0zM0 0l0 9"],
  ],
])("a cut of a drawing gathers in one path: %s", (_, body, starts) => {
  const paths = Array.from(inSight(body, box).matchAll(/ d="([^"]*)"/g), (match) => match[1]!);
  // Only the beginnings are compared, but a path too many is taken whole and one too few shortens
  // the list, so their number counts as well.
  expect(paths.map((data, index) => data.slice(0, starts[index]?.length))).toEqual(starts);
});

test("an icon keeps fewer lights in a small picture than in a large one, and all that those need", () => {
  for (const name of ["handshake", "raccoon", "face-screaming-in-fear"]) {
    const [small, large] = [fluentIcon(name, 40)!, fluentIcon(name, 400)!];
    expect(small.length, name).toBeLessThan(0.8 * large.length);
    for (const icon of [small, large]) {
      // Whatever a fill, a clip or a link refers to must still be there after the icon was made
      // plainer.
      for (const [, id] of icon.matchAll(/(?:url\(|href=")#([^)"]+)/g)) expect(icon, name).toContain(` id="${id}"`);
    }
  }
});
