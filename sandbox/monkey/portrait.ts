/** All that a client knows and holds at one moment, as lines that can be compared with those of another. */

import { Component } from "../../src/engine/core/Component.ts";
import { director } from "../../src/engine/core/Director.ts";
import { Node } from "../../src/engine/core/Node.ts";
import { Label } from "../../src/engine/text/Label.ts";
import { RichText } from "../../src/engine/text/RichText.ts";
import { EditBox } from "../../src/engine/widgets/EditBox.ts";
import { BaseModel } from "../../src/framework/models/BaseModel.ts";
import { ModelManager, models } from "../../src/framework/models/ModelManager.ts";
import { LOGIN_MODELS, OTHER_MODELS } from "../../src/framework/models/modelNames.ts";
import { RedDef } from "../../src/framework/redDots/RedDef.ts";
import { ActivityManager } from "../../src/game/activities/ActivityManager.ts";
import { FunctionManager } from "../../src/game/gate/FunctionManager.ts";
import { GuideManager } from "../../src/game/guide/GuideManager.ts";
import { RedDotManager } from "../../src/game/redDots/RedDotManager.ts";
import { countsOf, without } from "../testkit/framework.ts";
import { nameOf, shownIn } from "../tour/screen.ts";
import { census, withoutSerial } from "./census.ts";

export interface Portrait {
  /** Models, managers, red dots, the storage and the screen's texts. */
  readonly known: readonly string[];
  readonly held: readonly string[];
}

/** A countdown's label is drawn once a second, from when its window opened. The deadlines themselves are in the models. */
const TIME_LEFT = /\d+(?::\d\d)+|\d+(?=[天时時分秒]|[dhms]\b)/g;

export function portrait(storage: ReadonlyMap<string, string>): Portrait {
  const known: string[] = [];
  for (const name of [...LOGIN_MODELS, ...OTHER_MODELS]) describe(models[name], name, known);
  for (const { name, instance } of [ActivityManager, FunctionManager, GuideManager]) describe(instance, name, known);
  describe(storage, "storage", known);
  for (const key of Object.values(RedDef)) known.push(`red dot ${key} = ${RedDotManager.instance.GetRedDotNum(key)}`);
  for (const node of shownIn(director.scene))
    if (textOf(node)) known.push(`${nameOf(node)} = ${textOf(node)?.replace(TIME_LEFT, "#")}`);
  return { known: known.map(withoutSerial), held: census() };
}

export const textOf = (node: Node): string | undefined =>
  (node.getComponent(Label) ?? node.getComponent(RichText) ?? node.getComponent(EditBox))?.string;

/** A line for each value below this one. What has a life of its own is only named. */
function describe(value: unknown, path: string, lines: string[], above: readonly unknown[] = []): void {
  if (value === undefined || value instanceof ModelManager || above.includes(value)) return;
  if (typeof value === "function") lines.push(`${path} = a function`);
  else if (typeof value !== "object" || value === null) lines.push(`${path} = ${value}`);
  else if (above.length > 0 && [BaseModel, Node, Component].some((kind) => value instanceof kind))
    lines.push(`${path} = a ${value.constructor.name}`);
  else {
    const parts = value instanceof Map ? value : Object.entries(value instanceof Set ? [...value] : value);
    for (const [key, part] of parts) describe(part, `${path}.${key}`, lines, [...above, value]);
  }
}

const MOST_LINES = 400;

/** What either has and the other lacks; nothing when they are alike. */
export function differences(title: string, lines: readonly string[], expected: readonly string[]): string[] {
  const all = [...tally("+", without(lines, expected)), ...tally("-", without(expected, lines))];
  const more = all.length > MOST_LINES ? [`and ${all.length - MOST_LINES} more`] : [];
  return all.length === 0 ? [] : [[title, ...all.slice(0, MOST_LINES), ...more].join("\n    ")];
}

function tally(sign: string, lines: readonly string[]): string[] {
  return [...countsOf(lines)].map(
    ([line, count]) =>
      `${sign}${count > 1 ? count : ""} ${line.length > 200 ? `${line.slice(0, 100)}…${line.slice(-100)}` : line}`,
  );
}
