import { expect, test } from "vitest";
import { inSight } from "./inSight.ts";
import { silhouette } from "./silhouette.ts";
import { clipped, moved, path, rect } from "./svg.ts";

const square = "M0 0H10V10H0Z";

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
])("an outline: %s", (_, body, width) => {
  const widths = silhouette(body, 3, "#000000").match(/width="\d+"(?=\/>)/g);
  expect(widths ?? []).toEqual(width ? [width] : []);
});

test("a cut of a drawing leaves out what lies beside it, wherever that was moved, with its clips", () => {
  const box = { x: 0, y: 0, width: 100, height: 100 };
  const seen = moved(50, 50, path(square, "red"));
  const turned = `<g transform="translate(300 50) rotate(180) translate(250 0)">${path(square, "blue")}</g>`;
  const hidden = moved(300, 50, path(square, "red") + clipped("c", square, rect(0, 0, 9, 9, 0, "red")));
  expect(inSight(seen + hidden + turned, box)).toBe(seen + turned);
});
