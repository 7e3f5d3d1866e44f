/*
 * Checks the conversions between window points and design units under both policies, and that
 * listeners hear only real changes of size.
 */
import { expect, test } from "vitest";
import { ApplicationEvent, application } from "./application.ts";
import { View } from "./view.ts";

test("the design area is stretched over the window, or shown whole in its middle", () => {
  const view = new View();
  view.resize(360, 800);
  // 360 / 720 = 0.5 beats 800 / 1280 = 0.625; the area is then 640 points high, leaving 80 above
  // and below.
  expect([view.scaleX, view.scaleY, view.viewport.y]).toEqual([0.5, 0.5, 80]);
  expect(view.toDesign(180, 80)).toEqual({ x: 360, y: 1280 });

  view.setDesignSize(720, 1280, "exactFit");
  expect([view.scaleX, view.scaleY]).toEqual([0.5, 0.625]);
  expect(view.toWindow(720, 0)).toEqual({ x: 360, y: 800 });

  view.setDesignSize(720, 1600);
  // The height scale alone would not tell the policies apart here.
  expect([view.policy, view.scaleY]).toEqual(["exactFit", 0.5]);
});

test("a new window size is told once", () => {
  const view = new View();
  const told: number[][] = [];
  application.on(ApplicationEvent.resize, (...size: number[]) => told.push(size), told);
  view.resize(400, 700);
  view.resize(400, 700);
  application.offTarget(told);
  expect(told).toEqual([[400, 700]]);
});
